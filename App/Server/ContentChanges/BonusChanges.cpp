#include <algorithm>
#include <span>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Gears/EquipmentManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// What the hero has from outfits, gear and the time rift for as long as he owns or wears them.
bool IsLasting(const BonusSerializable& bonus) {
  using enum BonusFeatureType;
  return !bonus.TargetTime.IsSet() &&
         (bonus.BonusFeatureType == Skin || bonus.BonusFeatureType == Equipment ||
          bonus.BonusFeatureType == TimeRift);
}

bool IsSame(const BonusSerializable& a, const BonusSerializable& b) {
  return a.BonusFeatureType == b.BonusFeatureType && a.BonusType == b.BonusType && a.Value == b.Value &&
         a.AdditionalDataStr == b.AdditionalDataStr;
}

std::vector<BonusSerializable> FindDue(const GameSerializable& save, const GameConfig& config) {
  std::vector<BonusSerializable> due;
  const auto add = [&](const BonusCreationData& data, int producerId) {
    if (data.BonusTargetTime.IsSet()) return;
    BonusSerializable& bonus = due.emplace_back();
    bonus.BonusType = data.BonusType;
    bonus.BonusFeatureType = data.BonusFeatureType;
    bonus.Value = data.BonusValue;
    bonus.ParentEntityId = save.GameWorld.Hero.EntityId;
    bonus.ProducerEntityId = producerId;
    bonus.SetAdditionalData(data.BonusAdditionalData);
  };
  for (const int id : save.SkinsSerializable.Skins) {
    const SkinConfig* const skin = config.SkinsConfig.GetSkinConfig(id);
    if (!skin) continue;
    for (const BonusConfig& bonus : skin->Bonuses)
      add(BonusCreationData::From(bonus, BonusFeatureType::Skin, {}), save.SkinsSerializable.EntityId);
  }
  for (const EquipmentInventoryItemSerializable& item : save.GameWorld.Hero.EquipmentInventory.Items) {
    const GearConfig* const gear = config.GearsConfig.GetGear(item.v.Key);
    if (gear) add(MakeGearBonus(item.k, {item.v.Key, item.v.Value}, *gear), 0);
  }
  const TimeRiftSerializable& rift = save.TimeRiftSerializable;
  for (const auto& [family, tier] : rift.CurrentBonusTiers) {
    const TieredBonusConfig* const tiers = FindIn(config.BonusesConfig.TieredBonuses, family);
    // The highest tiers may be gone.
    const int best = std::min(tier, tiers ? static_cast<int>(tiers->TieredConfig.size()) : 0);
    const std::optional<BonusConfig> bonus = config.BonusesConfig.GetTieredBonusForTier(family, best);
    if (!bonus) continue;
    // As the rift sells them, they last for ever, whatever time their design data state.
    add({.BonusType = bonus->BonusType,
         .BonusFeatureType = BonusFeatureType::TimeRift,
         .BonusValue = bonus->BonusValue},
        rift.EntityId);
  }
  return due;
}

// Gear that is worn in another place today moves there, or is taken off if that place is taken.
void MoveGear(StorageManager& storage, HeroSerializable& hero, const GearsConfig& gears) {
  using Worn = EquipmentInventoryItemSerializable;
  std::vector<Worn>& worn = hero.EquipmentInventory.Items;
  const auto placeOf = [&](const Worn& item) {
    const GearConfig* const gear = gears.GetGear(item.v.Key);
    return gear ? gear->EquipType : item.k;
  };
  const auto findMisplaced = [&] {
    return std::ranges::find_if(worn, [&](const Worn& item) { return placeOf(item) != item.k; });
  };
  for (auto item = findMisplaced(); item != worn.end(); item = findMisplaced()) {
    if (FindFirst(worn, &Worn::k, placeOf(*item))) {
      worn.erase(item);
    } else {
      item->k = placeOf(*item);
    }
    storage.Save(hero);
  }
}

}  // namespace

void SettleBonuses(StorageManager& storage, GameSerializable& save, const GameConfig& config) {
  MoveGear(storage, save.GameWorld.Hero, config.GearsConfig);
  std::vector<BonusSerializable> due = FindDue(save, config);
  // clang 14 knows neither of the two for ranges.
  const auto end = save.Bonuses.end();
  const auto lasting = std::stable_partition(save.Bonuses.begin(), end, std::not_fn(&IsLasting));
  if (std::is_permutation(lasting, end, due.begin(), due.end(), &IsSame)) return;
  for (const BonusSerializable& old : std::span(lasting, end)) storage.DeleteBonus(old.ObjectId);
  save.Bonuses.erase(lasting, end);
  for (BonusSerializable& bonus : due) {
    bonus.EntityId = save.Player.LastAvailableEntityId++;
    storage.Save(bonus);
    save.Bonuses.push_back(bonus);
  }
  storage.SaveLastAvailableEntityId(save.Player.LastAvailableEntityId);
}

}  // namespace Varnholt::Server
