/*
 * Fills the placeholders of a text with arguments and writes numbers by named patterns. FormatText
 * walks through the text and hands each placeholder to Fill, which finds the argument and calls
 * FormatValue. A number is turned into decimal digits by ReadDecimal, and Write then rounds, trims
 * and pads those digits as strings, without further arithmetic on the value.
 */
#include "Engine/Text/Format.h"

#include <fmt/core.h>

#include <charconv>
#include <stdexcept>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

struct NumberPattern {
  std::string_view Name;
  size_t LeastDigits;
  size_t LeastDecimals, MostDecimals;
  bool ShowsPlus;
};

// Names are compared as a whole and their signs are not interpreted: "+#;-#" is just a second name
// for "+#".
constexpr NumberPattern Patterns[] = {
    {"00", 2, 0, 0, false},    {"F0", 1, 0, 0, false},   {"0.0", 1, 1, 1, false},
    {"0.000", 1, 3, 3, false}, {"F3", 1, 3, 3, false},   {"0.##", 1, 0, 2, false},
    {"+#", 0, 0, 0, true},     {"+#;-#", 0, 0, 0, true}, {"+0.#;-0.#", 1, 0, 1, true},
};

// A number without its sign, as its digits before and after the point.
struct Decimal {
  bool IsNegative = false;
  std::string Digits, Decimals;

  bool IsZero() const { return (Digits + Decimals).find_first_not_of('0') == std::string::npos; }
};

template <class T>
Decimal ReadDecimal(T value) {
  // Holds the longest double.
  char buffer[1100];
  std::to_chars_result end;
  if constexpr (std::is_integral_v<T>) {
    end = std::to_chars(buffer, std::end(buffer), value);
  } else {
    // Without a precision this gives the fewest digits that lead back to the same T. That is why a
    // float must arrive as a float: 0.1f reads "0.1", but widened to double it would show many
    // more digits.
    end = std::to_chars(buffer, std::end(buffer), value, std::chars_format::fixed);
  }
  std::string_view text(buffer, end.ptr - buffer);
  Decimal decimal;
  decimal.IsNegative = text.starts_with('-');
  if (decimal.IsNegative) text.remove_prefix(1);
  const size_t point = std::min(text.find('.'), text.size());
  decimal.Digits = text.substr(0, point);
  if (point < text.size()) decimal.Decimals = text.substr(point + 1);
  return decimal;
}

// Works on the digits that a reader would see: in binary, 0.15 lies below its half.
void Round(Decimal& decimal, size_t decimals) {
  if (decimal.Decimals.size() <= decimals) return;
  // The sign is kept apart, so halves move away from zero on both sides: at one decimal, 0.15
  // gives 0.2 and -0.15 gives -0.2.
  const bool isUp = decimal.Decimals[decimals] >= '5';
  decimal.Decimals.resize(decimals);
  if (!isUp) return;
  // Carries leftward through the nines. For 9.96 at one decimal both parts turn to "0", the loops
  // run out, and the 1 put in front makes 10.0.
  for (std::string* const part : {&decimal.Decimals, &decimal.Digits}) {
    for (auto digit = part->rbegin(); digit != part->rend(); ++digit) {
      if (*digit != '9') {
        ++*digit;
        return;
      }
      *digit = '0';
    }
  }
  decimal.Digits.insert(0, 1, '1');
}

std::string Write(Decimal decimal, const NumberPattern& pattern, std::string_view separator) {
  Round(decimal, pattern.MostDecimals);
  // Trimming has to follow the rounding, which can create zeros: 1.999 as "0.##" rounds to 2.00
  // and shows "2".
  while (decimal.Decimals.size() > pattern.LeastDecimals && decimal.Decimals.back() == '0') {
    decimal.Decimals.pop_back();
  }
  decimal.Decimals.resize(std::max(decimal.Decimals.size(), pattern.LeastDecimals), '0');
  // A lone zero is dropped so that LeastDigits decides: "0.0" pads it back, "+#" leaves the bare
  // sign.
  if (decimal.Digits == "0") decimal.Digits.clear();
  if (decimal.Digits.size() < pattern.LeastDigits) {
    decimal.Digits.insert(0, pattern.LeastDigits - decimal.Digits.size(), '0');
  }
  // Tested on the rounded digits, so -0.04 as "0.0" gives "0.0" without a minus.
  std::string text = decimal.IsNegative && !decimal.IsZero() ? "-" : pattern.ShowsPlus ? "+" : "";
  text += decimal.Digits;
  if (!decimal.Decimals.empty()) text.append(separator).append(decimal.Decimals);
  return text;
}

const NumberPattern* FindPattern(std::string_view name) {
  const NumberPattern* const found =
      std::find_if(std::begin(Patterns), std::end(Patterns),
                   [&](const NumberPattern& pattern) { return pattern.Name == name; });
  return found != std::end(Patterns) ? found : nullptr;
}

}  // namespace

std::string FormatValue(const TextArgument& value, std::string_view pattern,
                        std::string_view decimalSeparator) {
  static constexpr NumberPattern shortest = {"", 1, 0, std::string::npos, false};
  // Looked up before the kind of the value matters, so an unknown pattern throws even for a text.
  const NumberPattern* const known = pattern.empty() ? &shortest : FindPattern(pattern);
  if (!known) {
    std::string names;
    for (const NumberPattern& other : Patterns) names += fmt::format(" {}", other.Name);
    throw std::invalid_argument(
        fmt::format("No number is written as \"{}\"; the patterns are{}", pattern, names));
  }
  return std::visit(
      [&](const auto& data) -> std::string {
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(data)>>) {
          return Write(ReadDecimal(data), *known, decimalSeparator);
        } else {
          return data;
        }
      },
      value._value);
}

namespace {

// The content of a placeholder, which is "0" or "0:00".
std::string Fill(std::string_view placeholder, std::span<const TextArgument> arguments,
                 std::string_view decimalSeparator) {
  const size_t colon = std::min(placeholder.find(':'), placeholder.size());
  size_t position = 0;
  const char* const end = placeholder.data() + colon;
  const std::from_chars_result result = std::from_chars(placeholder.data(), end, position);
  // The number must fill the whole part before the colon: "{}", "{-1}" and "{0x}" are refused, as
  // is a position past the last argument.
  if (result.ec != std::errc() || result.ptr != end || position >= arguments.size()) {
    throw std::invalid_argument("there is no such argument");
  }
  // Without a colon, the start is held at the end of the placeholder, which gives the empty
  // pattern; beyond that, substr would throw.
  return FormatValue(arguments[position], placeholder.substr(std::min(colon + 1, placeholder.size())),
                     decimalSeparator);
}

}  // namespace

std::string FormatText(std::string_view text, std::span<const TextArgument> arguments,
                       std::string_view decimalSeparator) {
  std::string result;
  while (!text.empty()) {
    const size_t end = text.find('}');
    if (!text.starts_with('{') || end == text.npos) {
      // The search begins at 1 so that a "{" without its "}" is copied and the loop advances.
      const size_t next = std::min(text.find('{', 1), text.size());
      result += text.substr(0, next);
      text.remove_prefix(next);
      continue;
    }
    try {
      // What is inserted is not searched again, so an argument that contains "{0}" keeps it.
      result += Fill(text.substr(1, end - 1), arguments, decimalSeparator);
    } catch (const std::exception& error) {
      Log::Warning("[Format] {}: {}", text.substr(0, end + 1), error.what());
      result += text.substr(0, end + 1);
    }
    text.remove_prefix(end + 1);
  }
  return result;
}

}  // namespace Engine
