/*
 * Creates bonus entities, lists them with their owners and takes them away again. Adding builds
 * the entity, lists it, lets StartBonus apply it, calls the derived manager's hook and reports the
 * change; removing runs EndBonus and the other hook while the entity still exists, then destroys
 * it. The owner is stored in the bonus as an id and found again through the EntityRegistry.
 * SetWorld must come first, as without a world nothing is added or removed.
 */
#include "App/Common/Bonuses/BonusManager.h"

#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

// Only builds the entity; listing it with the owner and starting it is left to the caller. Without
// an id in the data, a new one is made from the world's current time.
Engine::Entity CreateBonusEntity(Engine::World& world, int ownerId, const BonusCreationData& data) {
  const Engine::Entity bonus = world.Create(
      fmt::format("bonus_{}_{}", Engine::EnumName(data.BonusFeatureType), Engine::EnumName(data.BonusType)));
  world.Add<C_BonusTag>(bonus);
  ServicesOf(world).Get<EntityRegistry>()->RegisterEntity(world, bonus, data.EntityId);
  world.Add<C_ObjectId>(
      bonus, {data.ObjectId.IsSet() ? data.ObjectId : Engine::ObjectId::Make(world.GetClock().UtcNow())});
  world.Add<C_BonusData>(bonus, {data.BonusType, data.BonusFeatureType, data.BonusValue});
  if (!data.IsSavable) world.Add<C_UnsavableBonusTag>(bonus);
  world.Add<C_BonusAdditionalData>(bonus, {data.BonusAdditionalData});
  world.Add<C_TargetTime>(bonus, {data.BonusTargetTime});
  // Added at once but switched off, so a bonus begins unpaused.
  world.Add<C_Pause>(bonus);
  world.Enable<C_Pause>(bonus, false);
  world.Add<C_ParentId>(bonus, {ownerId});
  world.Add<C_ProducerId>(bonus, {data.ProducerEntityId});
  // S_CleanupBonus takes an entity with a parent and a producer but without this tag for a
  // destroyed bonus, so a living one must carry it.
  world.Add<C_BonusCleanupTag>(bonus);
  return bonus;
}

void ReportChange(Engine::World& world, Engine::Entity entity) {
  if (auto* const changes = ServicesOf(world).Get<ChangesManager>())
    changes->AppendChanges<CS_Bonuses>(entity);
}

}  // namespace

// The owner needs both an id, which the bonus keeps as its parent, and a list to stand in. Both
// are checked before anything is created, so a refusal leaves no half-made bonus behind.
Engine::Entity BonusManager::AddBonusToEntity(Engine::Entity owner, const BonusCreationData& data) {
  const C_EntityId* const id = _world ? _world->Get<C_EntityId>(owner) : nullptr;
  if (!id || !_world->Has<CS_Bonuses>(owner)) {
    EngineLoggerUtils::Error("BonusManager", "{} cannot have a bonus {}",
                             _world ? _world->NameOf(owner) : "Nobody", Engine::EnumName(data.BonusType));
    return {};
  }
  const Engine::Entity bonus = CreateBonusEntity(*_world, id->EntityId, data);
  _world->At<CS_Bonuses>(owner).push_back({bonus});
  StartBonus(*_world, bonus, owner);
  // A restored bonus has to work again like a new one, but the hook is only for bonuses that are
  // really new.
  if (!data.IsRestored) DoAddBonus(bonus);
  ReportChange(*_world, owner);
  return bonus;
}

// The config is checked before the old bonus is touched, so an unknown family or tier leaves the
// hero as he was. Going from tier 1 to tier 2 removes the bonus with this feature and the family's
// type and adds one with tier 2's value, so the two never add up. A negative tier acts like 0.
void BonusManager::ChangeTier(TieredBonusType family, int tier, BonusFeatureType feature, int producerId) {
  if (!_world) return;
  const BonusesConfig& config = ServicesOf(*_world).Get<ConfigManager>()->GetGameConfig().BonusesConfig;
  const auto tiers = config.TieredBonuses.find(family);
  const std::optional<BonusConfig> next = config.GetTieredBonusForTier(family, tier);
  if (tiers == config.TieredBonuses.end() || (tier > 0 && !next)) {
    EngineLoggerUtils::Error("BonusManager", "{} has no tier {}", Engine::EnumName(family), tier);
    return;
  }
  const Engine::Entity hero = _world->SingleEntity<C_HeroTag>();
  const BonusType type = tiers->second.BonusConfig.BonusType;
  if (const Engine::Entity old = TryGetFeaturedBonusActivated(feature, type, hero)) RemoveBonus(old);
  if (tier <= 0) return;
  // Only tiers above 0 come this far, and for those the check above has made sure that next has a
  // value.
  AddBonusToEntity(hero, {.BonusType = type,
                          .BonusFeatureType = feature,
                          .BonusValue = next->BonusValue,
                          .ProducerEntityId = producerId});
}

// A null world, or an entity without bonus data, is passed over silently, so removing the same
// bonus twice does no harm.
void BonusManager::RemoveBonus(Engine::Entity bonus) {
  if (!_world || !_world->Has<C_BonusData>(bonus)) return;
  const Engine::Entity owner =
      ServicesOf(*_world).Get<EntityRegistry>()->GetEntity(_world->At<C_ParentId>(bonus).ParentId);
  // Must come before Destroy, because the end reads the type, value and additional data from the
  // bonus.
  EndBonus(*_world, bonus, owner);
  DoRemoveBonus(bonus);
  ReportChange(*_world, bonus);
  ReportChange(*_world, owner);
  _world->Destroy(bonus);
}

void BonusManager::RemoveBonus(BonusFeatureType feature, BonusType type, Engine::Entity owner) {
  const Engine::Entity bonus = TryGetFeaturedBonusActivated(feature, type, owner);
  if (bonus) return RemoveBonus(bonus);
  EngineLoggerUtils::Warning("BonusManager", "{} has no bonus {} of {} to lose",
                             _world ? _world->NameOf(owner) : "Nobody", Engine::EnumName(type),
                             Engine::EnumName(feature));
}

// Finding nothing is normal here and is not logged, unlike in the removal by feature and type.
void BonusManager::RemoveAllBonusesFromProducer(int producerId) {
  if (!_world) return;
  for (auto [bonus, producer] : _world->Query<const C_ProducerId>().With<C_BonusData>()) {
    if (producer.ProducerId == producerId) RemoveBonus(bonus);
  }
}

Engine::Entity BonusManager::TryGetFeaturedBonusActivated(BonusFeatureType feature, BonusType type,
                                                          Engine::Entity owner) const {
  if (!_world) {
    EngineLoggerUtils::Error("BonusManager", "Asked for a bonus without a world");
    return {};
  }
  // Returns the first match, so of several equal bonuses the one listed earliest is found.
  for (const Engine::Entity bonus : BonusesOf(*_world, owner)) {
    const C_BonusData& data = _world->At<C_BonusData>(bonus);
    if (data.BonusFeatureType == feature && data.BonusType == type) return bonus;
  }
  return {};
}

}  // namespace Varnholt::Common
