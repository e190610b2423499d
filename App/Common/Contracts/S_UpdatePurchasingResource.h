#pragma once

#include "Engine/Ecs/System.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

class ChangesManager;
class Inventory;
struct GameConfig;

// Keeps up to date which resource a workbench and a converter offer to those who would rather pay than
// gather. Both worlds come to the same offers.
class S_UpdatePurchasingResource final : public Engine::System {
  void OnCreate() override;
  void OnUpdate() override;

  void UpdateWorkbenches(const Inventory& hero);
  void UpdateConverters(const Inventory& hero);
  void Offer(Engine::Entity entity, const ItemAmount& byHardCurrency, const ItemAmount& byAds);

  ChangesManager* _changes = nullptr;
  const GameConfig* _config = nullptr;
};

}  // namespace Varnholt::Common
