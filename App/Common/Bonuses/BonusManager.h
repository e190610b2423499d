#pragma once

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Bonuses/BonusCreationData.h"
#include "Configs/Bonuses/TieredBonusType.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

// Adds and removes the bonuses of a world. Each is an entity of its own, listed in its owner's CS_Bonuses.
//
// 1. What a kind of bonus does stands in BonusKinds.cpp. Removing a bonus undoes exactly what adding it did.
// 2. The same bonus added twice counts twice. Removing by feature and kind takes the oldest one.
// 3. A removed bonus is found no more, although its owner lists it until the end of the update.
//
// Each side derives its own manager, which its world finds as BonusManager.
class BonusManager : public IManager, public virtual IResettableModule {
 public:
  // Called once for each world, when it has its services and before its first bonus.
  void SetWorld(Engine::World& world) { _world = world; }
  void Reset() override { _world = nullptr; }

  // Null, with a line in the log, when the owner cannot have bonuses.
  Engine::Entity AddBonusToEntity(Engine::Entity owner, const BonusCreationData& bonus);

  // Replaces the hero's bonus of this family by that of another tier; tier 0 has none.
  void ChangeTier(TieredBonusType family, int tier, BonusFeatureType feature, int producerId);

  void RemoveBonus(Engine::Entity bonus);
  void RemoveBonus(BonusFeatureType feature, BonusType type, Engine::Entity owner);
  void RemoveAllBonusesFromProducer(int producerId);

  // Without an owner, the bonuses of the whole world are searched. Null when there is none.
  Engine::Entity TryGetFeaturedBonusActivated(BonusFeatureType feature, BonusType type,
                                              Engine::Entity owner = {}) const;
  bool IsFeaturedBonusActivated(BonusFeatureType feature, BonusType type, Engine::Entity owner = {}) const {
    return bool(TryGetFeaturedBonusActivated(feature, type, owner));
  }

 protected:
  // Null between two maps.
  Engine::World* GetWorld() const { return _world.Get(); }

  // Called after a bonus that does not come from the save has begun to work, and before any bonus is
  // destroyed.
  virtual void DoAddBonus(Engine::Entity /*bonus*/) {}
  virtual void DoRemoveBonus(Engine::Entity /*bonus*/) {}

 private:
  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Common
