#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "Engine/Records/Enum.h"

namespace Engine {

// What a text may have put into it.
class TextArgument {
 public:
  TextArgument(bool value) : _value(std::string(value ? "True" : "False")) {}
  template <std::integral T>
  TextArgument(T value) : _value(static_cast<int64_t>(value)) {}
  TextArgument(float value) : _value(value) {}
  TextArgument(double value) : _value(value) {}
  TextArgument(const char* value) : _value(std::string(value)) {}
  TextArgument(std::string_view value) : _value(std::string(value)) {}
  TextArgument(std::string value) : _value(std::move(value)) {}
  template <DescribedEnum E>
  TextArgument(E value) : _value(EnumName(value)) {}

 private:
  friend std::string FormatValue(const TextArgument& value, std::string_view pattern,
                                 std::string_view decimalSeparator);

  std::variant<int64_t, float, double, std::string> _value;
};

// Puts the arguments into "{0}", "{1:00}" and so on. A placeholder without its argument, or with an unknown
// pattern, stays as it is and is logged.
std::string FormatText(std::string_view text, std::span<const TextArgument> arguments,
                       std::string_view decimalSeparator = ".");

// A value as a placeholder with this pattern shows it. Numbers are never written with an exponent, and halves
// are rounded away from zero:
//
//                the shortest form that gives the same number again
//   00           at least two digits
//   F0           a whole number
//   0.0          one decimal
//   0.000  F3    three decimals
//   0.##         up to two decimals, as many as it needs
//   +#   +#;-#   the sign, then a whole number; zero gives the sign alone
//   +0.#;-0.#    the sign, then one decimal if it is not zero
//
// All else ignores the pattern. Throws when the pattern is none of these.
std::string FormatValue(const TextArgument& value, std::string_view pattern,
                        std::string_view decimalSeparator = ".");

}  // namespace Engine
