/*
 * Checks a value against the limits of its field and words the complaint. FindBrokenLimit tests
 * the length of a list against Count and a number against Limits; InWords supplies the range for
 * both messages.
 */
#include "Engine/Records/Limits.h"

#include <fmt/core.h>

#include <cmath>
#include <optional>

#include "Engine/Records/Record.h"

namespace Engine {
namespace {

// A TimeSpan counts in seconds, so its limits are in seconds too. Kinds without a number give
// nullopt and skip the number check.
std::optional<double> ReadNumber(const Type& type, const void* value) {
  switch (type.Kind) {
    case TypeKind::Int16: return *static_cast<const int16_t*>(value);
    case TypeKind::Int32: return *static_cast<const int32_t*>(value);
    case TypeKind::Int64: return static_cast<double>(*static_cast<const int64_t*>(value));
    case TypeKind::Float: return *static_cast<const float*>(value);
    case TypeKind::Double: return *static_cast<const double*>(value);
    case TypeKind::TimeSpan: return static_cast<const TimeSpan*>(value)->Seconds();
    default: return std::nullopt;
  }
}

}  // namespace

std::string Limits::InWords() const {
  if (std::isfinite(Least) && std::isfinite(Most)) return fmt::format("{} to {}", Least, Most);
  std::string words;
  // Above 0 with Most 10 gives "more than 0 and at most 10". A finite Least replaces the words for
  // Above.
  if (std::isfinite(Above)) words = fmt::format("more than {}", Above);
  if (std::isfinite(Least)) words = fmt::format("at least {}", Least);
  if (std::isfinite(Most)) words += fmt::format("{}at most {}", words.empty() ? "" : " and ", Most);
  return words;
}

std::string FindBrokenLimit(const Field& field, const Type& type, const void* value) {
  // Looks only at the length. The elements are checked when the caller passes each one with the
  // element type.
  if (type.Kind == TypeKind::List && !field.Count.Allow(static_cast<double>(type.List.Count(value))))
    return fmt::format("needs {} entries", field.Count.InWords());
  const std::optional<double> number = ReadNumber(type, value);
  if (number && !field.Limits.Allow(*number)) return fmt::format("must be {}", field.Limits.InWords());
  return {};
}

}  // namespace Engine
