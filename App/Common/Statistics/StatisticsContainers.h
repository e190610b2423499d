#pragma once

#include <vector>

#include "App/Common/Components/Statistics.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

// The two entities of each world that hold the totals and the changes to come.
void CreateStatisticsContainers(Engine::World& world);

// The amount of this type in a list of totals or changes. A type that is missing is added with 0.
template <class Element>
int& AmountOf(std::vector<Element>& elements, StatisticType type) {
  for (Element& element : elements) {
    if (element.Type == type) return element.Amount;
  }
  return elements.emplace_back(Element{type, 0}).Amount;
}

}  // namespace Varnholt::Common
