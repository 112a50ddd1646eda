#pragma once
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// Invalid data. The message names the file or position, and what was expected there.
struct DataError : std::runtime_error {
  using runtime_error::runtime_error;
};

// A JSON value. Objects keep the order of their members, and integers keep all 64 bits. Code that touches the variant
// is in the .cpp file to keep this widely included header cheap.
class Json {
 public:
  struct Member;
  using List = std::vector<Json>;
  using Object = std::vector<Member>;

  Json() : Json(nullptr) {}
  Json(std::nullptr_t);
  Json(std::same_as<bool> auto value) : Json(Plain<bool>{value}) {}
  Json(std::integral auto value) requires(!std::same_as<decltype(value), bool>)
      : Json(Plain<int64_t>{int64_t(value)}) {}
  Json(std::floating_point auto value) : Json(Plain<double>{double(value)}) {}
  Json(std::string value);
  Json(std::string_view value) : Json(std::string(value)) {}
  Json(const char* value) : Json(std::string(value)) {}
  Json(List value);
  Json(Object value);
  Json(const Json& other);
  Json(Json&& other) noexcept;
  Json& operator=(const Json& other);
  Json& operator=(Json&& other) noexcept;
  ~Json();

  // Parses a whole text; a syntax error throws DataError with its line.
  static Json Parse(std::string_view text);
  // Serialises on one line, or with one member per line, indented by `indent` spaces a level.
  std::string Dump(int indent = -1) const;

  bool IsNull() const { return value_.index() == 0; }
  bool IsBool() const { return value_.index() == 1; }
  bool IsInt() const { return value_.index() == 2; }
  bool IsNumber() const { return value_.index() == 2 || value_.index() == 3; }
  bool IsText() const { return value_.index() == 4; }
  bool IsList() const { return value_.index() == 5; }
  bool IsObject() const { return value_.index() == 6; }

  // Each throws DataError when the value has another type; an integer also reads as a float.
  bool Bool() const;
  int64_t Int() const;
  double Float() const;
  const std::string& Text() const;
  const List& Items() const;
  const Object& Members() const;
  List& Items();
  Object& Members();

  // A member by name; nullptr when it is missing or this is not an object.
  const Json* Find(std::string_view name) const;
  // A member by name, or null when it is missing. The non-const overload adds a missing member.
  const Json& operator[](std::string_view name) const;
  Json& operator[](std::string_view name);

  bool operator==(const Json&) const;

 private:
  template <class T>
  struct Plain {
    T value;
  };
  explicit Json(Plain<bool> plain);
  explicit Json(Plain<int64_t> plain);
  explicit Json(Plain<double> plain);

  std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> value_;
};

struct Json::Member {
  std::string name;
  Json value;
  bool operator==(const Member&) const = default;
};
