/*
 * Keeps a switch for each effect in a component's list and gathers those that are on, in list
 * order within a component and one active component after the other.
 */
#include "Engine/Render/World/ScreenEffects.h"

#include "Engine/Scene/ComponentClass.h"

namespace Engine {

DESCRIBE_COMPONENT(ScreenEffects, _effects);

void ScreenEffects::SetActive(size_t number, bool isActive) {
  // Until the first call there are no switches, so Current gives nothing. Added switches start
  // off, and a number beyond the list throws.
  _areActive.resize(_effects.size());
  _areActive.at(number) = isActive;
}

std::vector<ScreenEffects::Effect> ScreenEffects::Current() const {
  std::vector<Effect> current;
  for (size_t i = 0; i < _areActive.size(); ++i) {
    if (_areActive[i]) current.push_back(_effects[i]);
  }
  return current;
}

std::vector<ScreenEffects::Effect> ScreenEffects::AllCurrent() {
  std::vector<Effect> all;
  for (const ScreenEffects* const one : AllActive()) {
    const std::vector<Effect> current = one->Current();
    all.insert(all.end(), current.begin(), current.end());
  }
  return all;
}

}  // namespace Engine
