#include "Configs/Checks/Roads.h"

#include <algorithm>
#include <deque>
#include <glm/common.hpp>

#include "Configs/Lookup.h"
#include "Vocabulary/ColliderOverlaps.h"
#include "Vocabulary/HexEdges.h"
#include "Vocabulary/HexGrid.h"

namespace Varnholt::Common {
namespace {

using Names = std::set<std::string_view>;

// Land that hangs together, in cells. On some of them the hero has room to stand, and those that lie side by
// side are a part.
class Roads {
 public:
  Roads(const Land& land, const Barriers& barriers, float width)
      : _land(land), _barriers(barriers), _radius((width - CellSize) / 2) {
    Measure();
    for (const HexCoords hex : land) AddHex(hex);
    for (size_t cell = 0; cell < _cells.size(); ++cell) {
      if (_cells[cell].HasRoom && _cells[cell].Part == None) AddPart(cell);
    }
  }

  // What stands too close together between the parts, for each of the gaps.
  std::vector<Names> FindGaps() const {
    std::vector<Names> gaps;
    if (_parts.size() < 2) return gaps;
    // Spreads from one part over all land, and anew from each other part that it meets.
    std::vector<size_t> before(_cells.size(), None);
    std::vector<bool> isSeen(_cells.size());
    std::deque<size_t> next;
    const auto join = [&](const std::vector<size_t>& part) {
      for (const size_t cell : part) isSeen[cell] = true;
      next.insert(next.begin(), part.begin(), part.end());
    };
    for (join(_parts.front()); !next.empty();) {
      const size_t cell = next.front();
      next.pop_front();
      for (const size_t beside : Sides(cell)) {
        if (!_cells[beside].IsLand || isSeen[beside]) continue;
        if (_cells[beside].Part == None) {
          isSeen[beside] = true;
          before[beside] = cell;
          next.push_back(beside);
        } else {
          gaps.push_back(FindBarriersOnWay(cell, before));
          join(_parts[_cells[beside].Part]);
        }
      }
    }
    return gaps;
  }

 private:
  // A road of the full width has room on a cell in each row and each column, wherever it lies.
  static constexpr float CellSize = 0.15f;
  // In cells. Nobody misses a place behind a tree that is hardly larger than the hero.
  static constexpr size_t Nook = 90;
  static constexpr size_t None = std::numeric_limits<size_t>::max();

  struct Cell {
    bool IsLand = false;
    bool HasRoom = false;
    size_t Part = None;
  };

  void Measure() {
    constexpr float Margin = HexGrid::OuterRadius + 2 * CellSize;
    glm::vec3 low(std::numeric_limits<float>::max()), high = -low;
    for (const HexCoords hex : _land) {
      low = glm::min(low, hex.ToFloat3() - Margin);
      high = glm::max(high, hex.ToFloat3() + Margin);
    }
    _corner = {low.x, 0, low.z};
    _width = CellsIn(high.x - low.x);
    _cells.resize(_width * CellsIn(high.z - low.z));
  }

  void AddHex(HexCoords hex) {
    const glm::vec3 corner = hex.ToFloat3() - HexGrid::OuterRadius - _corner;
    const size_t size = CellsIn(2 * HexGrid::OuterRadius) + 1;
    for (size_t row = 0; row < size; ++row) {
      const size_t first = (CellsIn(corner.z) + row) * _width + CellsIn(corner.x);
      for (size_t cell = first; cell < first + size; ++cell) {
        if (HexCoords::FromPoint(PlaceOf(cell)) == hex)
          _cells[cell] = {.IsLand = true, .HasRoom = FindBarriers(cell, _radius).empty()};
      }
    }
  }

  void AddPart(size_t start) {
    std::vector<size_t> part{start};
    _cells[start].Part = _parts.size();
    for (size_t i = 0; i < part.size(); ++i) {
      for (const size_t beside : Around(part[i])) {
        if (!_cells[beside].HasRoom || _cells[beside].Part != None) continue;
        _cells[beside].Part = _parts.size();
        part.push_back(beside);
      }
    }
    if (part.size() > Nook) return _parts.push_back(std::move(part));
    for (const size_t cell : part) _cells[cell] = {.IsLand = true};
  }

  Names FindBarriersOnWay(size_t cell, const std::vector<size_t>& before) const {
    Names names;
    for (; cell != None; cell = before[cell]) names.merge(FindBarriers(cell, _radius + CellSize));
    return names;
  }

  // What leaves a body of this radius no room there.
  Names FindBarriers(size_t cell, float radius) const {
    const glm::vec3 place = PlaceOf(cell);
    const HexCoords hex = HexCoords::FromPoint(place);
    Names names;
    const auto addFrom = [&](HexCoords ground) {
      const std::vector<Barrier>* const barriers = FindIn(_barriers, ground);
      if (!barriers) return;
      for (const Barrier& barrier : *barriers) {
        if (PushOut(place, radius, barrier.Shape)) names.insert(barrier.Name);
      }
    };
    addFrom(hex);
    const glm::vec3 local = place - hex.ToFloat3();
    for (const int edge : GetFacedEdges(local)) {
      if (_land.contains(hex.GetNeighbor(edge))) {
        addFrom(hex.GetNeighbor(edge));
      } else if (DoesCircleOverlapHexEdge(edge, local, radius)) {
        names.insert("the edge of the land");
      }
    }
    return names;
  }

  static size_t CellsIn(float length) { return static_cast<size_t>(length / CellSize); }
  glm::vec3 PlaceOf(size_t cell) const {
    return _corner + CellSize * glm::vec3(cell % _width, 0, cell / _width);
  }
  std::array<size_t, 4> Sides(size_t cell) const {
    return {cell - 1, cell + 1, cell - _width, cell + _width};
  }
  std::array<size_t, 8> Around(size_t cell) const {
    const size_t above = cell + _width, below = cell - _width;
    return {cell - 1, cell + 1, above - 1, above, above + 1, below - 1, below, below + 1};
  }

  const Land& _land;
  const Barriers& _barriers;
  float _radius;
  glm::vec3 _corner;
  size_t _width = 0;
  std::vector<Cell> _cells;
  std::vector<std::vector<size_t>> _parts;
};

std::vector<Land> FindIslands(Land land) {
  std::vector<Land> islands;
  while (!land.empty()) {
    Land& island = islands.emplace_back();
    for (std::vector<HexCoords> next{*land.begin()}; !next.empty();) {
      const HexCoords hex = next.back();
      next.pop_back();
      if (land.erase(hex) == 0) continue;
      island.insert(hex);
      std::ranges::copy(hex.GetNeighbours(), std::back_inserter(next));
    }
  }
  return islands;
}

}  // namespace

std::vector<Names> FindGaps(const Land& land, const Barriers& barriers, float width) {
  std::vector<Names> gaps;
  for (const Land& island : FindIslands(land))
    std::ranges::move(Roads(island, barriers, width).FindGaps(), std::back_inserter(gaps));
  return gaps;
}

}  // namespace Varnholt::Common
