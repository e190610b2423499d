#include <fast_float/fast_float.h>
#include <fmt/core.h>

#include <charconv>
#include <cmath>

#include "Engine/Records/JsonValue.h"

namespace Engine {
namespace {

// {"$date": "..."} and {"$oid": "..."} are one value each.
JsonValue Unmark(JsonValue::Object members) {
  if (members.size() == 1) {
    const std::string* const text = members[0].second.As<std::string>();
    DateTime date;
    if (text && members[0].first == JsonDateMark && ParseIsoText(*text, date)) return date;
    if (text && members[0].first == JsonIdMark) {
      if (const std::optional<ObjectId> id = ParseObjectId(*text)) return *id;
    }
  }
  return members;
}

void AppendUtf8(std::string& text, uint32_t code) {
  if (code < 0x80) {
    text += static_cast<char>(code);
    return;
  }
  const int following = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
  constexpr int LeadBits[] = {0, 0xC0, 0xE0, 0xF0};
  text += static_cast<char>(LeadBits[following] | code >> 6 * following);
  for (int i = following - 1; i >= 0; --i) text += static_cast<char>(0x80 | (code >> 6 * i & 0x3F));
}

}  // namespace

class JsonParser {
 public:
  explicit JsonParser(std::string_view text) : _rest(text) { TakeWord("\xEF\xBB\xBF"); }

  JsonValue ParseAll() {
    JsonValue value = ParseValue(0);
    SkipSpace();
    if (!_rest.empty()) Fail("nothing more is expected after the end");
    return value;
  }

 private:
  static constexpr int DeepestLevel = 500;

  [[noreturn]] void Fail(std::string_view expectation) const {
    throw JsonError(fmt::format("{}: {}", _line, expectation));
  }

  void SkipSpace() {
    while (!_rest.empty() && std::string_view(" \t\r\n").find(_rest[0]) != std::string_view::npos) {
      if (_rest[0] == '\n') ++_line;
      _rest.remove_prefix(1);
    }
  }

  bool TakeWord(std::string_view word) {
    if (!_rest.starts_with(word)) return false;
    _rest.remove_prefix(word.size());
    return true;
  }
  bool Take(char c) { return TakeWord({&c, 1}); }
  // The same, with space before it.
  bool TakeNext(char c) { return SkipSpace(), Take(c); }

  JsonValue ParseValue(int level) {
    if (level > DeepestLevel) Fail("this is nested too deeply");
    SkipSpace();
    const int line = _line;
    JsonValue value;
    if (Take('{')) {
      value = Unmark(ParseObject(level));
    } else if (Take('[')) {
      value = ParseList(level);
    } else if (Take('"')) {
      value = ParseText();
    } else if (TakeWord("true")) {
      value = true;
    } else if (TakeWord("false")) {
      value = false;
    } else if (!TakeWord("null")) {
      value = ParseNumber();
    }
    value._line = line;
    return value;
  }

  JsonValue::Object ParseObject(int level) {
    JsonValue::Object members;
    if (TakeNext('}')) return members;
    do {
      if (!TakeNext('"')) Fail("a name in quotes is expected");
      std::string name = ParseText();
      if (!TakeNext(':')) Fail(fmt::format("a colon is expected after \"{}\"", name));
      members.emplace_back(std::move(name), ParseValue(level + 1));
    } while (TakeNext(','));
    if (!TakeNext('}')) Fail("a comma or } is expected");
    return members;
  }

  JsonValue::List ParseList(int level) {
    JsonValue::List elements;
    if (TakeNext(']')) return elements;
    do {
      elements.push_back(ParseValue(level + 1));
    } while (TakeNext(','));
    if (!TakeNext(']')) Fail("a comma or ] is expected");
    return elements;
  }

  std::string ParseText() {
    std::string text;
    while (true) {
      size_t plain = 0;
      while (plain < _rest.size() && _rest[plain] != '"' && _rest[plain] != '\\' &&
             static_cast<unsigned char>(_rest[plain]) >= ' ') {
        ++plain;
      }
      text += _rest.substr(0, plain);
      _rest.remove_prefix(plain);
      if (Take('"')) return text;
      if (!Take('\\')) Fail("a text lacks its closing quote");
      ParseEscape(text);
    }
  }

  void ParseEscape(std::string& text) {
    constexpr std::string_view Letters = "\"\\/bfnrt";
    constexpr std::string_view Meanings = "\"\\/\b\f\n\r\t";
    if (Take('u')) {
      uint32_t code = ParseHex();
      if (code >= 0xD800 && code < 0xE000) {
        // Signs beyond 0xFFFF come as two halves.
        const uint32_t second = code < 0xDC00 && TakeWord("\\u") ? ParseHex() : 0;
        if (second < 0xDC00 || second >= 0xE000) Fail("half of a sign is missing after \\u");
        code = 0x10000 + ((code & 0x3FF) << 10 | (second & 0x3FF));
      }
      AppendUtf8(text, code);
      return;
    }
    const size_t letter = _rest.empty() ? std::string_view::npos : Letters.find(_rest[0]);
    if (letter == std::string_view::npos) Fail("no such sign can follow a backslash");
    text += Meanings[letter];
    _rest.remove_prefix(1);
  }

  uint32_t ParseHex() {
    uint32_t code = 0;
    const std::string_view digits = _rest.substr(0, 4);
    const char* const end = digits.data() + digits.size();
    if (digits.size() < 4 || std::from_chars(digits.data(), end, code, 16).ptr != end)
      Fail("four hexadecimal digits are expected after \\u");
    _rest.remove_prefix(4);
    return code;
  }

  JsonValue ParseNumber() {
    const std::string_view start = _rest;
    Take('-');
    if (!Take('0')) TakeDigits();
    const bool hasFraction = Take('.');
    if (hasFraction) TakeDigits();
    const bool hasExponent = Take('e') || Take('E');
    if (hasExponent) {
      if (!Take('+')) Take('-');
      TakeDigits();
    }
    const char* const end = _rest.data();
    int64_t integer = 0;
    if (!hasFraction && !hasExponent && std::from_chars(start.data(), end, integer).ec == std::errc{})
      return integer;
    double number = 0;
    fast_float::from_chars(start.data(), end, number);
    if (std::isinf(number)) Fail("no double is that large");
    return number;
  }

  void TakeDigits() {
    const size_t count = std::min(_rest.find_first_not_of("0123456789"), _rest.size());
    if (count == 0) Fail("a value is expected");
    _rest.remove_prefix(count);
  }

  std::string_view _rest;
  int _line = 1;
};

JsonValue ParseJson(std::string_view text) {
  return JsonParser(text).ParseAll();
}

}  // namespace Engine
