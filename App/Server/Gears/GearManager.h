#pragma once

#include <vector>

#include "App/Common/Items/EquipmentInventory.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Server {

// Remembers that the hero has gear which the player has not looked at. Each gear that comes or goes counts,
// except for what the player has just done himself.
class GearManager final : public Common::IManager, public Common::IServerResettableModule {
 public:
  void SetWorld(Engine::World& world);
  void Reset() override;

  // The next change of this gear is no news.
  void AddGearToNotificationIgnore(Common::EquippedGear gear) { _notificationIgnoreGears.push_back(gear); }

  void SetNewGearsAvailable(bool areAvailable);

 private:
  void OnGearChange(Common::EquippedGear gear);

  Engine::Ref<Engine::World> _world;
  Engine::Subscription _changes;
  std::vector<Common::EquippedGear> _notificationIgnoreGears;
};

}  // namespace Varnholt::Server
