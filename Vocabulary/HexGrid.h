#pragma once

#include <array>

// The measures of the hex grid. Everything on a map stands where these put it.
namespace Varnholt::Common::HexGrid {

// From the middle of a hex to a corner, and to the middle of a side.
inline constexpr float OuterRadius = 3.315f;
inline constexpr float InnerRadius = 2.8708742f;
inline constexpr float ColumnSpacing = 4.9725f;
inline constexpr float RowSpacing = 5.7417483f;
// The left border of the boxes by which HexCoords::FromPoint searches, counted from the middle of the first
// column.
inline constexpr float ColumnStart = -1.6575f;
// How steep the sides are that are not level.
inline constexpr float EdgeSlope = 1.7320508f;

// Numbers of neighbours and sides, see HexCoords.
inline constexpr int UpperRight = 2;
inline constexpr int LowerRight = 5;

// The yaw that faces each side.
inline constexpr std::array<float, 6> SideAngles{300, 0, 60, 240, 180, 120};

}  // namespace Varnholt::Common::HexGrid
