#include "Vocabulary/HexCoords.h"

#include <fmt/core.h>

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <stdexcept>

#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Common {
namespace {

using namespace HexGrid;

using Offsets = std::array<HexCoords, 6>;
constexpr Offsets OddNeighborsOffsets{{{-1, 0}, {0, 1}, {1, 0}, {-1, -1}, {0, -1}, {1, -1}}};
constexpr Offsets EvenNeighborsOffsets{{{-1, 1}, {0, 1}, {1, 1}, {-1, 0}, {0, -1}, {1, 0}}};

constexpr int CoordinateMask = 0x7FFF;
constexpr uint32_t NegativeX = 1u << 31;
constexpr uint32_t NegativeY = 1u << 30;

bool IsEven(int column) {
  return column % 2 == 0;
}
float RowShift(int column) {
  return IsEven(column) ? InnerRadius : 0;
}

int FloorToInt(float number) {
  const float floor = std::floor(number);
  const bool fits = std::abs(floor) < 0x1p31f;
  return fits ? static_cast<int>(floor) : std::numeric_limits<int>::min();
}

bool ParseNumber(std::string_view text, int& number) {
  const char* const end = text.data() + text.size();
  const std::from_chars_result result = std::from_chars(text.data(), end, number);
  return result.ec == std::errc() && result.ptr == end;
}

}  // namespace

glm::vec3 HexCoords::ToFloat3() const {
  return {static_cast<float>(X) * OuterRadius * 1.5f, 0,
          static_cast<float>(Y) * OuterRadius * 2 * 0.8660254f + RowShift(X)};
}

// The map is cut into boxes, one for each hex and as wide as the columns lie apart. The corners at a box's
// right end belong to hexes of the next column.
HexCoords HexCoords::FromPoint(const glm::vec3& point) {
  HexCoords candidate;
  candidate.X = FloorToInt((point.x - ColumnStart) / ColumnSpacing);
  const float shift = IsEven(candidate.X) ? 0 : InnerRadius;
  candidate.Y = FloorToInt((point.z + shift) / RowSpacing);

  const float fromLeft =
      std::fmod(point.x - (static_cast<float>(candidate.X) * ColumnSpacing + ColumnStart), ColumnSpacing);
  if (fromLeft < OuterRadius) return candidate;
  const float fromMiddle = std::fmod(point.z - candidate.ToFloat3().z, RowSpacing);
  const float slant = (fromLeft - OuterRadius) * EdgeSlope;
  if (fromMiddle > 0 && fromMiddle > InnerRadius - slant) return candidate.GetNeighbor(UpperRight);
  if (fromMiddle <= 0 && slant > fromMiddle + InnerRadius) return candidate.GetNeighbor(LowerRight);
  return candidate;
}

int HexCoords::ToId() const {
  const uint32_t x = static_cast<uint32_t>(std::abs(X) & CoordinateMask) << 15 | (X < 0 ? NegativeX : 0);
  const uint32_t y = static_cast<uint32_t>(std::abs(Y) & CoordinateMask) | (Y < 0 ? NegativeY : 0);
  return static_cast<int>(x | y);
}

HexCoords HexCoords::From(int id) {
  const auto bits = static_cast<uint32_t>(id);
  const int x = static_cast<int>(bits >> 15) & CoordinateMask;
  const int y = static_cast<int>(bits) & CoordinateMask;
  return {bits & NegativeX ? -x : x, bits & NegativeY ? -y : y};
}

std::string HexCoords::ToText() const {
  return fmt::format("{}_{}", X, Y);
}

std::optional<HexCoords> HexCoords::Parse(std::string_view text) {
  const size_t separator = text.find('_');
  HexCoords coords;
  if (separator == text.npos || !ParseNumber(text.substr(0, separator), coords.X) ||
      !ParseNumber(text.substr(separator + 1), coords.Y)) {
    return std::nullopt;
  }
  return coords;
}

std::optional<HexCoords> HexCoords::From(std::string_view text) {
  const std::optional<HexCoords> coords = Parse(text);
  if (!coords) EngineLoggerUtils::Error("HexCoords", "Trying get HexCoords from string '{}'", text);
  return coords;
}

HexCoords HexCoords::FromText(const std::string& text) {
  if (const std::optional<HexCoords> coords = Parse(text)) return *coords;
  throw std::runtime_error(fmt::format("\"{}\" is no hex like \"3_-2\"", text));
}

HexCoords HexCoords::GetNeighbor(int index) const {
  return *this + (IsEven(X) ? EvenNeighborsOffsets : OddNeighborsOffsets).at(static_cast<size_t>(index));
}

std::array<HexCoords, 6> HexCoords::GetNeighbours() const {
  std::array<HexCoords, 6> neighbours;
  for (int i = 0; i < 6; ++i) neighbours[static_cast<size_t>(i)] = GetNeighbor(i);
  return neighbours;
}

int HexCoords::GetNeighborIndex(HexCoords neighbor) const {
  for (int i = 0; i < 6; ++i) {
    if (GetNeighbor(i) == neighbor) return i;
  }
  throw std::runtime_error(
      fmt::format("sourceCoords {} and neighborCoords {} are not neighbor", ToText(), neighbor.ToText()));
}

bool HexCoords::IsNeighborOf(HexCoords other) const {
  const std::array<HexCoords, 6> neighbours = other.GetNeighbours();
  return std::find(neighbours.begin(), neighbours.end(), *this) != neighbours.end();
}

}  // namespace Varnholt::Common
