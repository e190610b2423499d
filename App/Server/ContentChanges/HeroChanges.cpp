#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/ExperienceInventoryHandler.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/ContentChanges/Past.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

int CountExperience(const Past& past) {
  int experience = 0;
  for (const ItemAmountSerializable& gift : past.Gifts)
    experience += gift.ItemType == ItemType::Experience ? gift.Amount : 0;
  return experience;
}

// Quests ahead may need the tools that those behind ask for. Returns whether the hero lacked one.
bool BringTools(InventorySerializable& hero, const Past& past) {
  bool isChanged = false;
  for (const IQuestPhaseConfig* const phase : past.Phases) {
    const auto* const owned = dynamic_cast<const HasResourceQuestPhaseConfig*>(phase);
    if (!owned) continue;
    for (auto& [type, tiers] : hero.TieredItems) {
      if (type != owned->Resource.ItemType || tiers.empty()) continue;
      while (tiers.back() < owned->Resource.Amount) {
        tiers.push_back(tiers.back() + 1);
        isChanged = true;
      }
    }
  }
  return isChanged;
}

// The level, and the experience towards the next one.
using Level = std::pair<int, int>;

// What experience makes of a level today.
Level LevelAfter(int level, int experience, const std::vector<int>& levels) {
  Inventory hero;
  hero.RegisterHandler(ItemType::Experience,
                       std::make_unique<ExperienceInventoryHandler>(levels, 0, nullptr));
  hero.SetItemAmount(ItemType::HeroLevel, level);
  hero.AddItem(ItemType::Experience, experience);
  return {hero.GetItemAmount(ItemType::HeroLevel), hero.GetItemAmount(ItemType::Experience)};
}

// Returns whether the level has changed. Experience comes from quests alone, so nobody could catch up by
// himself.
bool SettleLevel(InventorySerializable& hero, int experience, const std::vector<int>& levels) {
  const Level saved{hero.GetStackableItemBy(ItemType::HeroLevel),
                    hero.GetStackableItemBy(ItemType::Experience)};
  const Level due =
      std::max(LevelAfter(1, experience, levels), LevelAfter(saved.first, saved.second, levels));
  if (due == saved) return false;
  hero.SetStackableItem(ItemType::HeroLevel, due.first);
  hero.SetStackableItem(ItemType::Experience, due.second);
  return true;
}

// Returns whether the hero lacked the token.
bool BringToken(InventorySerializable& hero, const std::string& token) {
  const int id = TokenRegistry::GetIntToken(token);
  if (hero.HasToken(id)) return false;
  hero.AddToken(id);
  return true;
}

// Returns whether the hero lacked one of them.
bool BringTokens(InventorySerializable& hero, const ItemAmounts& gifts) {
  bool isChanged = false;
  for (const ItemAmountSerializable& gift : gifts)
    isChanged |= gift.ItemType == ItemType::Token && BringToken(hero, gift.Data);
  return isChanged;
}

// Returns whether the hero lacked a token.
bool BringTokens(InventorySerializable& hero, const Past& past) {
  bool isChanged = BringTokens(hero, past.Gifts);
  for (const SceneResult& result : past.Results)
    isChanged |= result.Trace == Trace::Token && BringToken(hero, result.Token);
  return isChanged;
}

bool HasBought(const PurchasesSerializable& bought, const std::string& product) {
  const PurchaseSaveData* const purchase = FindFirst(bought.Purchases, &PurchaseSaveData::ProductId, product);
  return purchase && purchase->BuyCount > 0;
}

// Returns whether the hero lacked this outfit.
bool BringOutfit(std::vector<int>& owned, int id, const SkinsConfig& outfits) {
  if (!outfits.GetSkinConfig(id) || std::ranges::count(owned, id)) return false;
  owned.push_back(id);
  return true;
}

// Returns whether the hero lacked an outfit.
bool BringOutfits(std::vector<int>& owned, const Past& past, const SkinsConfig& outfits) {
  bool isChanged = false;
  for (const ItemAmountSerializable& gift : past.Gifts)
    isChanged |= gift.ItemType == ItemType::Skin && BringOutfit(owned, gift.Amount, outfits);
  return isChanged;
}

}  // namespace

void GiveDueReward(StorageManager& storage, GameSerializable& save, const GameConfig& config,
                   const std::vector<ItemAmount>& reward) {
  HeroSerializable& hero = save.GameWorld.Hero;
  SkinsSerializable& skins = save.SkinsSerializable;
  const std::shared_ptr<Inventory> inventory = DeserializeInventory(hero.Inventory);
  inventory->RegisterHandler(ItemType::Experience, std::make_unique<ExperienceInventoryHandler>(
                                                       config.HeroConfig.ExperienceLevels, 0, nullptr));
  for (const ItemAmount& item : reward) {
    if (item.ItemType == ItemType::Skin) {
      BringOutfit(skins.Skins, item.Amount, config.SkinsConfig);
    } else {
      inventory->AddItem(item);
    }
  }
  hero.Inventory = SerializeInventory(*inventory);
  storage.Save(hero);
  storage.Save(skins);
}

void SettleHero(StorageManager& storage, GameSerializable& save, const GameConfig& config, const Past& past) {
  if (!save.ActiveQuest) return;
  HeroSerializable& hero = save.GameWorld.Hero;
  bool isChanged = SettleLevel(hero.Inventory, CountExperience(past), config.HeroConfig.ExperienceLevels);
  isChanged |= BringTools(hero.Inventory, past);
  isChanged |= BringTokens(hero.Inventory, past);
  // What was paid for once has to keep the ads away for ever.
  const OfferConfig& noAds = config.ShopConfig.NoAdsOfferConfig;
  if (HasBought(save.PurchasesSerializable, noAds.InternalId))
    isChanged |= BringTokens(hero.Inventory, noAds.Rewards);
  if (isChanged) storage.Save(hero);
  SkinsSerializable& skins = save.SkinsSerializable;
  if (BringOutfits(skins.Skins, past, config.SkinsConfig)) storage.Save(skins);
}

}  // namespace Varnholt::Server
