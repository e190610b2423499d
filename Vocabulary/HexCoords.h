#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace Varnholt::Common {

// A hex of the map's grid, by column and row. Hexes have a flat top; x grows to the right, z up the map.
//
// The six neighbours, like the sides of a hex, are numbered 0 upper left, 1 up, 2 upper right, 3 lower left,
// 4 down, 5 lower right.
struct HexCoords {
  int X = 0;
  int Y = 0;

  constexpr HexCoords() = default;
  constexpr HexCoords(int x, int y) : X(x), Y(y) {}

  // The middle of the hex in the world.
  glm::vec3 ToFloat3() const;
  static HexCoords FromPoint(const glm::vec3& point);

  // Column and row as one number, the key of hexes in saves and tables. Holds up to 32767 either way.
  int ToId() const;
  static HexCoords From(int id);

  // "3_-2", as data and requirements write it.
  std::string ToText() const;
  // None when the text is something else; From() also logs it, FromText() throws.
  static std::optional<HexCoords> Parse(std::string_view text);
  static std::optional<HexCoords> From(std::string_view text);
  static HexCoords FromText(const std::string& text);

  HexCoords GetNeighbor(int index) const;
  std::array<HexCoords, 6> GetNeighbours() const;
  // The number of the side behind which the neighbour lies. Throws when they are no neighbours.
  int GetNeighborIndex(HexCoords neighbor) const;
  bool IsNeighborOf(HexCoords other) const;

  friend HexCoords operator+(HexCoords a, HexCoords b) { return {a.X + b.X, a.Y + b.Y}; }
  friend bool operator==(HexCoords, HexCoords) = default;
};

}  // namespace Varnholt::Common

template <>
struct std::hash<Varnholt::Common::HexCoords> {
  size_t operator()(Varnholt::Common::HexCoords coords) const {
    return static_cast<uint32_t>(coords.Y) + static_cast<uint32_t>(coords.X) * 10000u;
  }
};
