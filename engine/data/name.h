#pragma once
#include <functional>
#include <string>
#include <string_view>

// An interned string that compares in constant time: names and tags of scene objects. Making one costs a hash lookup,
// so code that compares every frame keeps its names: static const Name player("player");
class Name {
 public:
  Name() : text_(&Empty()) {}
  Name(std::string_view text);
  Name(const std::string& text) : Name(std::string_view(text)) {}
  Name(const char* text) : Name(std::string_view(text)) {}

  const std::string& str() const { return *text_; }
  operator const std::string&() const { return *text_; }
  bool empty() const { return text_->empty(); }
  friend bool operator==(Name a, Name b) { return a.text_ == b.text_; }
  friend bool operator==(Name a, const char* b) { return *a.text_ == b; }

 private:
  static const std::string& Empty();

  const std::string* text_;
  friend struct std::hash<Name>;
};

template <>
struct std::hash<Name> {
  size_t operator()(Name name) const { return std::hash<const void*>()(name.text_); }
};
