#include "engine/data/json.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace {

using Parser = nlohmann::json;

// Builds a value from the parser's events.
class Builder : public nlohmann::json_sax<Parser> {
 public:
  Json root;
  std::string fault;

  bool null() override { return Put(nullptr); }
  bool boolean(bool value) override { return Put(value); }
  bool number_integer(int64_t value) override { return Put(value); }
  bool number_unsigned(uint64_t value) override {
    return value <= uint64_t(INT64_MAX) ? Put(int64_t(value)) : Put(double(value));
  }
  bool number_float(double value, const std::string&) override { return Put(value); }
  bool string(std::string& value) override { return Put(std::move(value)); }
  bool binary(Parser::binary_t&) override { return false; }
  bool start_object(size_t) override { return Open(Json::Object()); }
  bool start_array(size_t) override { return Open(Json::List()); }
  bool end_object() override { return Close(); }
  bool end_array() override { return Close(); }
  bool key(std::string& name) override {
    open_.back()->Members().push_back({std::move(name), {}});
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override {
    fault = error.what();
    fault.erase(0, fault.find("] ") + 2);
    if (fault.size() > kLongestFault) {  // the parser quotes the whole token that it was reading
      size_t end = kLongestFault;
      while (end > 0 && (fault[end] & 0xc0) == 0x80) --end;
      fault.replace(end, fault.npos, "...");
    }
    return false;
  }

 private:
  bool Put(Json value) { return Place(std::move(value)), true; }
  Json& Place(Json value) {
    if (open_.empty()) return root = std::move(value);
    if (open_.back()->IsObject()) return open_.back()->Members().back().value = std::move(value);
    return open_.back()->Items().emplace_back(std::move(value));
  }
  bool Open(Json value) {
    if (open_.size() == kDeepest) return fault = "nested too deeply", false;
    return open_.push_back(&Place(std::move(value))), true;
  }
  bool Close() { return open_.pop_back(), true; }

  static constexpr size_t kDeepest = 500;  // values are copied, written and destroyed recursively
  static constexpr size_t kLongestFault = 240;
  std::vector<Json*> open_;
};

void Write(const Json& json, int indent, int depth, std::string& out) {
  auto line = [&](int level) {
    if (indent >= 0) out.append(1, '\n').append(size_t(indent * level), ' ');
  };
  auto sequence = [&](char open, char close, const auto& items, auto&& each) {
    out += open;
    for (size_t i = 0; i < items.size(); ++i) {
      if (i) out += ',';
      line(depth + 1);
      each(items[i]);
    }
    if (!items.empty()) line(depth);
    out += close;
  };
  auto text = [&](const std::string& value) {
    out += Parser(value).dump(-1, ' ', false, Parser::error_handler_t::replace);
  };
  if (json.IsText()) return text(json.Text());
  if (json.IsList())
    return sequence('[', ']', json.Items(), [&](const Json& item) { Write(item, indent, depth + 1, out); });
  if (json.IsObject()) {
    return sequence('{', '}', json.Members(), [&](const Json::Member& member) {
      text(member.name);
      out += indent >= 0 ? ": " : ":";
      Write(member.value, indent, depth + 1, out);
    });
  }
  if (json.IsNull()) out += "null";
  if (json.IsBool()) out += json.Bool() ? "true" : "false";
  if (json.IsInt()) out += std::to_string(json.Int());
  if (json.IsNumber() && !json.IsInt()) out += Parser(json.Float()).dump();
}

template <class T, class Value>
T& As(Value& value, const char* expected) {
  if (auto* found = std::get_if<std::remove_const_t<T>>(&value)) return *found;
  throw DataError(std::string("expected ") + expected);
}

}  // namespace

Json::Json(std::nullptr_t) {}
Json::Json(Plain<bool> plain) : value_(plain.value) {}
Json::Json(Plain<int64_t> plain) : value_(plain.value) {}
Json::Json(Plain<double> plain) : value_(plain.value) {}
Json::Json(std::string value) : value_(std::move(value)) {}
Json::Json(List value) : value_(std::move(value)) {}
Json::Json(Object value) : value_(std::move(value)) {}
Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json& Json::operator=(const Json& other) = default;
Json& Json::operator=(Json&& other) noexcept = default;
Json::~Json() = default;

Json Json::Parse(std::string_view text) {
  Builder builder;
  if (!Parser::sax_parse(text, &builder, Parser::input_format_t::json, true, true)) throw DataError(builder.fault);
  return std::move(builder.root);
}

std::string Json::Dump(int indent) const {
  std::string out;
  Write(*this, indent, 0, out);
  return out;
}

bool Json::Bool() const { return As<const bool>(value_, "true or false"); }
int64_t Json::Int() const {
  if (auto* number = std::get_if<double>(&value_);
      number && std::floor(*number) == *number && std::abs(*number) < 9e15) {
    return int64_t(*number);
  }
  return As<const int64_t>(value_, "a whole number");
}
double Json::Float() const { return IsInt() ? double(Int()) : As<const double>(value_, "a number"); }
const std::string& Json::Text() const { return As<const std::string>(value_, "a text"); }
const Json::List& Json::Items() const { return As<const List>(value_, "a list"); }
const Json::Object& Json::Members() const { return As<const Object>(value_, "an object"); }
Json::List& Json::Items() { return As<List>(value_, "a list"); }
Json::Object& Json::Members() { return As<Object>(value_, "an object"); }

const Json* Json::Find(std::string_view name) const {
  if (auto* members = std::get_if<Object>(&value_)) {
    for (const Member& member : *members) {
      if (member.name == name) return &member.value;
    }
  }
  return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
  static const Json null;
  const Json* found = Find(name);
  return found ? *found : null;
}

Json& Json::operator[](std::string_view name) {
  if (IsNull()) value_ = Object();
  if (auto* found = const_cast<Json*>(std::as_const(*this).Find(name))) return *found;
  return Members().emplace_back(Member{std::string(name), {}}).value;
}

bool Json::operator==(const Json&) const = default;
