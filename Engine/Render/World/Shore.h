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

  Outline Form = Outline::Hex;
  // From the middle to the water's edge, for a hex at the middle of a side.
  float Radius = 2.724f;

  // From the edge, negative on land. A shore that is still growing or rising counts with what is there.
  float DistanceTo(const glm::vec2& point) const;
  glm::vec2 Center() const;
  float Size() const;
};

}  // namespace Engine
