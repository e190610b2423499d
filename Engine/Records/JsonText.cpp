/*
 * Builds JSON text from a stream of calls, and prints a JsonValue tree by walking it into such
 * calls. Begin runs before a value or a name and decides from _before, the state that the methods
 * share, whether a comma or a line break is due. In an object Name has to come before its value,
 * and Open and Close have to pair up, since _level sets the indent.
 */
#include "Engine/Records/JsonText.h"

#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

namespace Engine {
namespace {

// 32 characters hold the longest int64_t (20) and the longest double in its shortest exact form
// (24), so the error code needs no look.
template <class Number>
void AppendDigits(std::string& text, Number number) {
  char digits[32];
  text.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
}

// Writes a whole number as "2.0", so that it is read as a fraction again.
template <class Number>
void AppendFraction(std::string& text, Number number) {
  if (!std::isfinite(number)) throw JsonError("JSON has no infinite numbers and no NaN");
  // The search starts at the new digits: a dot or an e in earlier text would hide that "2" still
  // needs its ".0".
  const size_t start = text.size();
  AppendDigits(text, number);
  if (text.find_first_of(".e", start) == std::string::npos) text += ".0";
}

void Print(const JsonValue& json, JsonText& text) {
  // Kind is the index of the held type, so the As of the matching case is not null.
  switch (json.Kind()) {
    case JsonKind::Null: return text.Add(nullptr);
    case JsonKind::Bool: return text.Add(*json.As<bool>());
    case JsonKind::Integer: return text.Add(*json.As<int64_t>());
    case JsonKind::Double: return text.Add(*json.As<double>());
    case JsonKind::Text: return text.Add(std::string_view(*json.As<std::string>()));
    case JsonKind::Date: return text.Add(*json.As<DateTime>());
    case JsonKind::ObjectId: return text.Add(*json.As<ObjectId>());
    case JsonKind::List:
      text.BeginList();
      for (const JsonValue& element : json.Elements()) Print(element, text);
      return text.EndList();
    case JsonKind::Object:
      text.BeginObject();
      for (const auto& [name, value] : json.Members()) {
        text.Name(name);
        Print(value, text);
      }
      return text.EndObject();
  }
}

}  // namespace

JsonText::JsonText(JsonLayout layout) : _isIndented(layout == JsonLayout::Indented) {
  // Enough for most documents.
  _text.reserve(300);
}

void JsonText::Add(int64_t number) {
  AppendDigits(Begin(), number);
}

void JsonText::Add(float number) {
  AppendFraction(Begin(), number);
}

void JsonText::Add(double number) {
  AppendFraction(Begin(), number);
}

void JsonText::Add(std::string_view text) {
  Begin();
  Quote(text);
}

void JsonText::Add(DateTime time) {
  // Goes past Open and Name, so the wrapper stays on one line in an indented text too.
  Begin().append("{\"").append(JsonDateMark).append("\":\"").append(ToIsoText(time)).append("\"}");
}

void JsonText::Add(const ObjectId& id) {
  Begin().append("{\"").append(JsonIdMark).append("\":\"").append(ToText(id)).append("\"}");
}

void JsonText::Name(std::string_view name) {
  Begin();
  Quote(name);
  _text += _isIndented ? ": " : ":";
  // The value follows the colon directly, without a comma or a line break.
  _before = Before::Nothing;
}

std::string& JsonText::Begin() {
  if (_before == Before::Value) _text += ',';
  if (_before != Before::Nothing) BreakLine();
  _before = Before::Value;
  return _text;
}

void JsonText::Open(char bracket) {
  Begin() += bracket;
  ++_level;
  _before = Before::Bracket;
}

void JsonText::Close(char bracket) {
  // The level falls first, so that the bracket lines up with the line that opened it. An empty
  // list stays "[]", as _before is still Bracket.
  --_level;
  if (_before == Before::Value) BreakLine();
  _text += bracket;
  _before = Before::Value;
}

void JsonText::BreakLine() {
  if (_isIndented) _text.append("\n").append(_level * 2, ' ');
}

void JsonText::Quote(std::string_view text) {
  // Without the cast, a signed char would make UTF-8 bytes from 0x80 up negative, and they would
  // be escaped.
  const auto isSpecial = [](char c) { return c == '"' || c == '\\' || static_cast<unsigned char>(c) < ' '; };
  _text += '"';
  for (auto rest = text.begin(); rest != text.end();) {
    const auto special = std::find_if(rest, text.end(), isSpecial);
    _text.append(rest, special);
    rest = special;
    if (rest != text.end()) Escape(*rest++);
  }
  _text += '"';
}

void JsonText::Escape(char c) {
  if (c == '"' || c == '\\') {
    _text += '\\';
    _text += c;
  } else if (c == '\n') {
    _text += "\\n";
  } else {
    _text += fmt::format("\\u{:04x}", static_cast<int>(c));
  }
}

std::string PrintJson(const JsonValue& json, JsonLayout layout) {
  JsonText text(layout);
  Print(json, text);
  return text.Take();
}

}  // namespace Engine
