#pragma once

#include "App/Common/Items/EquipmentInventory.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Bonuses/BonusCreationData.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {
struct GearConfig;
}

namespace Varnholt::Server {

// What the gear does in this slot.
Common::BonusCreationData MakeGearBonus(Common::EquipType slot, const Common::EquippedGear& gear,
                                        const Common::GearConfig& config);

// Dresses the hero. What he wears in a slot, and the bonus that it gives him, come and go together.
class EquipmentManager final : public Common::IManager, public Common::IServerResettableModule {
 public:
  void SetWorld(Engine::World& world) { _world = world; }
  void Reset() override { _world = nullptr; }

  // Whatever was in the slot comes off first.
  void PutOn(Common::EquipType slot, Common::EquippedGear gear);
  // The client is told also when the slot was empty.
  void TakeOff(Common::EquipType slot);

 private:
  Engine::Entity Hero() const;
  Engine::Entity FindBonus(Common::EquipType slot) const;
  void Save() const;

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Server
