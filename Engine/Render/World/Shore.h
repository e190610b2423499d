#pragma once

#include <glm/vec2.hpp>

#include "Engine/Records/Enum.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

// Land that the sea breaks on: foam, rings and shallows follow its edge.
class Shore final : public ListedComponent<Shore> {
 public:
  static const Record& Description();

  DESCRIBED_INNER_ENUM(Outline, Hex, Round);

  // Where the land ends at one moment: a shore that is still growing or rising counts with what is there.
  struct Line {
    Outline Form;
    glm::vec2 Center;
    // From the middle to the water's edge, for a hex at the middle of a side.
    float Size;

    // The distance from the water's edge, negative on land.
    float DistanceTo(const glm::vec2& point) const;

    friend bool operator==(const Line&, const Line&) = default;
  };

  Outline Form = Outline::Hex;
  float Radius = 2.724f;

  Line FindLine() const;
};

}  // namespace Engine
