#include "App/Server/Gears/EquipmentManager.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Messages/GearMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Server {

using namespace Common;

BonusCreationData MakeGearBonus(EquipType slot, const EquippedGear& gear, const GearConfig& config) {
  const auto data = std::make_shared<GearBonusAdditionalData>();
  data->EquipType = slot;
  data->GearType = gear.Type;
  data->RarityType = gear.Rarity;
  return {.BonusType = config.BonusType,
          .BonusFeatureType = BonusFeatureType::Equipment,
          .BonusValue = config.GetBonusValue(gear.Rarity),
          .BonusAdditionalData = data};
}

void EquipmentManager::PutOn(EquipType slot, EquippedGear gear) {
  TakeOff(slot);
  const DiContext& services = ServicesOf(*_world);
  _world->At<C_EquipmentInventory>(Hero()).EquipmentInventory->PutOn(slot, gear);
  const GameConfig& config = services.Need<ConfigManager>().GetGameConfig();
  if (const GearConfig* const found = config.GearsConfig.GetGear(gear.Type))
    services.Need<BonusManager>().AddBonusToEntity(Hero(), MakeGearBonus(slot, gear, *found));
  Save();
  SendToOtherSide(*_world, EquipmentIsEquippedNetworkMessage{slot, gear.Type, gear.Rarity});
}

void EquipmentManager::TakeOff(EquipType slot) {
  const DiContext& services = ServicesOf(*_world);
  if (const Engine::Entity bonus = FindBonus(slot)) services.Need<BonusManager>().RemoveBonus(bonus);
  _world->At<C_EquipmentInventory>(Hero()).EquipmentInventory->TakeOff(slot);
  Save();
  SendToOtherSide(*_world, EquipmentIsUnequippedNetworkMessage{slot});
}

Engine::Entity EquipmentManager::Hero() const {
  return _world->SingleEntity<C_HeroTag>();
}

Engine::Entity EquipmentManager::FindBonus(EquipType slot) const {
  for (const Engine::Entity bonus : BonusesOf(*_world, Hero())) {
    const auto* const data = dynamic_cast<const GearBonusAdditionalData*>(
        _world->At<C_BonusAdditionalData>(bonus).AdditionalData.get());
    // What a gear gives for a while, as after a kill, goes by itself.
    const bool hasEnd = _world->At<C_TargetTime>(bonus).TargetTime.IsSet();
    if (data && data->EquipType == slot && !hasEnd) return bonus;
  }
  return {};
}

void EquipmentManager::Save() const {
  ServicesOf(*_world).Need<IStorageManager>().SaveData(Hero());
}

}  // namespace Varnholt::Server
