/*
 * Turns the text of an enum's member list into names with values, and looks them up both ways. The
 * constructor goes through the list once from left to right; a value may be built from numbers and
 * earlier members with | and <<. Name and Value then search the members in that order, and both
 * fall back on plain numbers.
 */
#include "Engine/Records/Enum.h"

#include <fmt/core.h>

#include <charconv>
#include <stdexcept>

namespace Engine {
namespace {

std::string_view Trim(std::string_view text) {
  const size_t first = text.find_first_not_of(" \t\n");
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

// Takes everything up to the separator off the front of `text`.
std::string_view TakeUntil(std::string_view& text, std::string_view separator) {
  const size_t end = text.find(separator);
  const std::string_view part = Trim(text.substr(0, end));
  text = end == std::string_view::npos ? std::string_view{} : text.substr(end + separator.size());
  return part;
}

std::optional<int64_t> ParseNumber(std::string_view text) {
  int64_t value = 0;
  const bool isHex = text.starts_with("0x");
  if (isHex) text.remove_prefix(2);
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, isHex ? 16 : 10);
  // The whole text has to be a number: 12a gives nothing, and so does an empty text.
  if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
  return value;
}

}  // namespace

EnumNames::EnumNames(std::string_view type, std::string_view members) : _type(type) {
  const auto evaluate = [this](std::string_view expression) {
    int64_t value = 0;
    while (!expression.empty()) {
      std::string_view term = TakeUntil(expression, "|");
      const std::string_view base = TakeUntil(term, "<<");
      // Looks among the members read so far, then tries a number, so an expression can name
      // earlier members only.
      const std::optional<int64_t> number = Value(base);
      const std::optional<int64_t> shift = Trim(term).empty() ? 0 : ParseNumber(Trim(term));
      if (!number || !shift)
        throw std::logic_error(fmt::format("{}: cannot read the value of a member", _type));
      value |= *number << *shift;
    }
    return value;
  };

  int64_t next = 0;
  while (!Trim(members).empty()) {
    std::string_view member = TakeUntil(members, ",");
    const std::string_view name = TakeUntil(member, "=");
    // For A, B = 1 << 2, C the values are 0, 4 and 5: without an expression a member is one more
    // than the last.
    const int64_t value = Trim(member).empty() ? next : evaluate(Trim(member));
    _members.push_back({std::string(name), value});
    next = value + 1;
  }
}

std::string EnumNames::List() const {
  std::string names;
  for (const Member& member : _members) names += (names.empty() ? "" : ", ") + member.Name;
  return names;
}

std::string EnumNames::Name(int64_t value) const {
  for (const Member& member : _members) {
    // Of members that share a value, the first one listed gives the name.
    if (member.Value == value) return member.Name;
  }
  return std::to_string(value);
}

std::optional<int64_t> EnumNames::Value(std::string_view name) const {
  for (const Member& member : _members) {
    if (member.Name == name) return member.Value;
  }
  return ParseNumber(name);
}

}  // namespace Engine
