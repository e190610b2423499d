#pragma once

#include "Engine/Records/JsonValue.h"

namespace Engine {

// JSON as text, written piece by piece. Commas, lines and quotes come by themselves.
class JsonText {
 public:
  explicit JsonText(JsonLayout layout = JsonLayout::Compact);

  void Add(std::nullptr_t) { Begin() += "null"; }
  void Add(bool value) { Begin() += value ? "true" : "false"; }
  void Add(int64_t number);
  // Throws JsonError for infinite numbers and NaN.
  void Add(float number);
  void Add(double number);
  void Add(std::string_view text);
  void Add(DateTime time);
  void Add(const ObjectId& id);

  // What is added until the end of a list or object belongs to it, in an object each behind its name.
  void BeginList(size_t = 0) { Open('['); }
  void EndList() { Close(']'); }
  void BeginObject(size_t = 0) { Open('{'); }
  void EndObject() { Close('}'); }
  void Name(std::string_view name);

  std::string Take() { return std::move(_text); }

 private:
  // What stands right before the next value.
  enum class Before { Nothing, Bracket, Value };

  std::string& Begin();
  void Open(char bracket);
  void Close(char bracket);
  void BreakLine();
  void Quote(std::string_view text);
  void Escape(char c);

  std::string _text;
  bool _isIndented;
  size_t _level = 0;
  Before _before = Before::Nothing;
};

}  // namespace Engine
