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
  TextArgument(bool value) : _value(value) {}
  template <std::integral T>
  TextArgument(T value) : _value(static_cast<int64_t>(value)) {}
  TextArgument(float value) : _value(value) {}
  TextArgument(double value) : _value(value) {}
  TextArgument(const char* value) : _value(std::string(value)) {}
  TextArgument(std::string_view value) : _value(std::string(value)) {}
  TextArgument(std::string value) : _value(std::move(value)) {}
  template <DescribedEnum E>
  TextArgument(E value) : _value(EnumName(value)) {}

  // `pattern` is what stands behind the colon of "{0:00}", or empty.
  std::string Format(std::string_view pattern, std::string_view decimalSeparator = ".") const;

 private:
  std::variant<bool, int64_t, float, double, std::string> _value;
};

// Puts the arguments into "{0}", "{1:00}" and so on. The patterns, with halves rounded away from zero:
//
//   00           at least two digits
//   F0           a whole number
//   +#   +#;-#   the sign, then a whole number; zero gives the sign alone
//   +0.#;-0.#    the sign, then one decimal if there is one
//   0.0          one decimal
//   1.000  f3    three decimals
//
// A placeholder without its argument, or with another pattern, stays as it stands and is logged.
std::string FormatText(std::string_view text, std::span<const TextArgument> arguments,
                       std::string_view decimalSeparator = ".");

}  // namespace Engine
