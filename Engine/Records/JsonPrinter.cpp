#include <fmt/core.h>

#include <algorithm>
#include <charconv>
#include <cmath>

#include "Engine/Records/JsonValue.h"

namespace Engine {
namespace {

class JsonPrinter {
 public:
  explicit JsonPrinter(JsonLayout layout) : _isIndented(layout == JsonLayout::Indented) {
    // Enough for most documents.
    Text.reserve(250);
  }

  std::string Text;

  void Print(const JsonValue& json) {
    switch (json.Kind()) {
      case JsonKind::Null: Text += "null"; break;
      case JsonKind::Bool: Text += *json.As<bool>() ? "true" : "false"; break;
      case JsonKind::Integer: Text += std::to_string(*json.As<int64_t>()); break;
      case JsonKind::Double: PrintDouble(*json.As<double>()); break;
      case JsonKind::Text: PrintText(*json.As<std::string>()); break;
      case JsonKind::Date: PrintMarked(JsonDateMark, ToIsoText(*json.As<DateTime>())); break;
      case JsonKind::ObjectId: PrintMarked(JsonIdMark, ToText(*json.As<ObjectId>())); break;
      case JsonKind::List:
        PrintAll('[', ']', json.Elements(), [this](const JsonValue& element) { Print(element); });
        break;
      case JsonKind::Object:
        PrintAll('{', '}', json.Members(), [this](const JsonValue::Member& member) {
          PrintText(member.first);
          Text += _isIndented ? ": " : ":";
          Print(member.second);
        });
        break;
    }
  }

 private:
  // Always recognizable as a double, so that it is read as one.
  void PrintDouble(double number) {
    if (!std::isfinite(number)) throw JsonError("JSON has no infinite numbers and no NaN");
    char digits[32];
    const std::string_view text(digits, std::to_chars(digits, std::end(digits), number).ptr - digits);
    Text += text;
    if (text.find_first_of(".e") == std::string_view::npos) Text += ".0";
  }

  void PrintText(std::string_view text) {
    const auto isSpecial = [](char c) {
      return c == '"' || c == '\\' || static_cast<unsigned char>(c) < ' ';
    };
    Text += '"';
    for (auto rest = text.begin(); rest != text.end();) {
      const auto special = std::find_if(rest, text.end(), isSpecial);
      Text.append(rest, special);
      rest = special;
      if (rest != text.end()) PrintSpecial(*rest++);
    }
    Text += '"';
  }

  void PrintSpecial(char c) {
    if (c == '"' || c == '\\') {
      Text += '\\';
      Text += c;
    } else if (c == '\n') {
      Text += "\\n";
    } else {
      Text += fmt::format("\\u{:04x}", static_cast<int>(c));
    }
  }

  void PrintMarked(std::string_view mark, std::string_view text) {
    Text += "{\"";
    Text += mark;
    Text += "\":\"";
    Text += text;
    Text += "\"}";
  }

  template <class Items, class PrintItem>
  void PrintAll(char open, char close, const Items& items, const PrintItem& print) {
    Text += open;
    ++_level;
    for (size_t i = 0; i < items.size(); ++i) {
      if (i > 0) Text += ',';
      BreakLine();
      print(items[i]);
    }
    --_level;
    if (!items.empty()) BreakLine();
    Text += close;
  }

  void BreakLine() {
    if (_isIndented) Text.append("\n").append(_level * 2, ' ');
  }

  bool _isIndented;
  size_t _level = 0;
};

}  // namespace

std::string PrintJson(const JsonValue& json, JsonLayout layout) {
  JsonPrinter printer(layout);
  printer.Print(json);
  return std::move(printer.Text);
}

}  // namespace Engine
