#pragma once

#include <vector>

#include "Engine/Records/Enum.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

// What is done to the finished picture of the world, in order. Each effect has a switch.
class ScreenEffects final : public ListedComponent<ScreenEffects> {
 public:
  static const Record& Description();

  DESCRIBED_INNER_ENUM(Effect, Underwater);

  void SetActive(size_t number, bool isActive);
  // Those that are switched on.
  std::vector<Effect> Current() const;
  static std::vector<Effect> AllCurrent();

 private:
  std::vector<Effect> _effects;
  std::vector<bool> _areActive;
};

}  // namespace Engine
