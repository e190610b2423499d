/*
 * Gives and takes skins on the server, where a skin shows in three places: the id list in C_Skins,
 * the hero's inventory, and a bonus on the hero for each bonus entry of its config.
 * AddNewSkinOnServer and RemoveSkinOnServer change the first two, save, tell the client and then
 * see to the bonuses. ExchangeOwnedSkin relies on the id list to trade a gift that the hero
 * already has for its price.
 */
#include "App/Common/Skins/SkinsUtils.h"

#include "App/Adapter/IServerAdapter.h"
#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Bonuses/BonusKinds.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Obstacles/ObstacleConfig.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// The hero's inventory names his skins, too.
void Save(Engine::World& world) {
  IStorageManager& storage = *ServicesOf(world).Get<IStorageManager>();
  storage.SaveData(world.SingleEntity<C_Skins>());
  storage.SaveData(world.SingleEntity<C_HeroTag>());
}

// A bonus with the skin's kind and value. Several skins may give the same; then any of these bonuses will do.
Engine::Entity FindSkinBonus(Engine::World& world, Engine::Entity hero, const BonusConfig& config) {
  for (const Engine::Entity bonus : BonusesOf(world, hero)) {
    const C_BonusData& data = world.At<C_BonusData>(bonus);
    // The feature is compared as well, because a bonus from elsewhere may have the same kind and
    // value.
    if (data.BonusFeatureType == BonusFeatureType::Skin && data.BonusType == config.BonusType &&
        data.Value == config.BonusValue)
      return bonus;
  }
  return {};
}

}  // namespace

bool IsSkinOwned(Engine::World& world, int skinId) {
  const std::vector<int>& owned = world.Single<C_Skins>().Ids;
  return std::find(owned.begin(), owned.end(), skinId) != owned.end();
}

ItemAmount ExchangeOwnedSkin(Engine::World& world, const ItemAmount& gift) {
  // For a skin, Amount is its id and not a count.
  if (gift.ItemType != ItemType::Skin || !IsSkinOwned(world, gift.Amount)) return gift;
  const SkinConfig* const skin = world.Single<C_SkinsConfig>().Config->GetSkinConfig(gift.Amount);
  // A skin without a config or without an in-game price cannot be exchanged. The gift then comes
  // back as it was, although the hero owns the skin.
  return skin && skin->InGamePriceUnlock.Amount > 0 ? skin->InGamePriceUnlock.ToItemAmount() : gift;
}

void AddNewSkinOnServer(Engine::World& world, const SkinConfig& skin) {
  const Engine::Entity skins = world.SingleEntity<C_Skins>();
  world.At<C_Skins>(skins).Ids.push_back(skin.Id);
  GetHeroInventory(world).AddItem(ItemType::Skin, skin.Id);
  // Comes after both changes, so that the saved list and the saved inventory agree.
  Save(world);
  SendToOtherSide(world, PurchasedSkinNetworkMessage{skin.Id});
  for (const BonusConfig& config : skin.Bonuses) {
    BonusCreationData bonus =
        BonusCreationData::From(config, BonusFeatureType::Skin, world.GetClock().UtcNow());
    // The producer is the entity that keeps the list of skins, not the hero.
    bonus.ProducerEntityId = world.At<C_EntityId>(skins).EntityId;
    ServicesOf(world).Get<BonusManager>()->AddBonusToEntity(world.SingleEntity<C_HeroTag>(), bonus);
  }
}

void RemoveSkinOnServer(Engine::World& world, const SkinConfig& skin) {
  IServerAdapter& adapter = *ServicesOf(world).Get<IServerAdapter>();
  const Engine::Entity skins = world.SingleEntity<C_Skins>();
  C_Skins& owned = world.At<C_Skins>(skins);
  std::erase(owned.Ids, skin.Id);
  // Has to happen before Save, or the save would name a worn skin that is no longer owned.
  if (owned.SelectedId == skin.Id) {
    owned.SelectedId = world.At<C_SkinsConfig>(skins).Config->DefaultSkinId;
    adapter.ServerSendMessage(SelectedSkinNetworkMessage{owned.SelectedId});
  }
  GetHeroInventory(world).RemoveItem(ItemType::Skin, skin.Id);
  Save(world);
  adapter.ServerSendMessage(RemovedSkinNetworkMessage{skin.Id});
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  // The bonuses are found again by kind and value, so the config must still say what it said when
  // the skin was added.
  for (const BonusConfig& config : skin.Bonuses) {
    ServicesOf(world).Get<BonusManager>()->RemoveBonus(FindSkinBonus(world, hero, config));
  }
}

void RemoveSkinPlatforms(Engine::World& world, int skinId) {
  for (auto [platform, config] : world.Query<const C_ObstacleConfig>().With<C_SkinPlatformTag>()) {
    // Null for a platform whose additional config is of another kind; such a platform stays.
    const auto* const shown =
        dynamic_cast<const SkinPlatformAdditionalConfig*>(config.Config->AdditionalConfig.get());
    if (shown && shown->SkinId == skinId) world.Add<C_RemoveTag>(platform);
  }
}

}  // namespace Varnholt::Common
