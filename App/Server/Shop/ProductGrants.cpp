/*
 * Maps the id of each product to what the hero gets for it and, where needed, to a check whether
 * it would still bring him anything. The constructor fills the map from the config: offers, the
 * golden pass, packs for money, skins, subscriptions and the offer against ads. IsOfUse runs the
 * stored check for one product. The functions above the constructor do the granting, through
 * transactions, skins or components, and some of them save the change, tell the client or send an
 * analytics event.
 */
#include "App/Server/Shop/ProductGrants.h"

#include <stdexcept>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/RewardMessages.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Shop/Offers.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Server/Shop/CurrencyPacks.h"
#include "App/Server/Skins/ServerSkins.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Shop/Products.h"
#include "Engine/Ecs/World.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

// A refused transaction throws, so the rest of the grant does not run as if the item had arrived.
void Give(Engine::World& world, const ItemAmount& item) {
  if (!ServicesOf(world).Need<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(item)))
    throw std::runtime_error("The hero could not be given " + item.ToString());
}

// A skin that is given a second time would double its bonuses.
void GrantSkinOnce(Engine::World& world, const SkinConfig& skin) {
  if (!IsSkinOwned(world, skin.Id)) GrantSkin(world, skin);
}

// An unknown skin is logged and passed over, so the other rewards of the same offer are still
// given. A skin that the hero owns is left as it is.
void GrantSkinOfOffer(Engine::World& world, int skinId) {
  const SkinConfig* const skin = world.Single<C_SkinsConfig>().Config->GetSkinConfig(skinId);
  if (!skin) {
    return EngineLoggerUtils::Error("Receive Offer Purchase System", "Cannot find skin config for {}",
                                    skinId);
  }
  if (IsSkinOwned(world, skinId)) return;
  AddNewSkinOnServer(world, *skin);
  ServicesOf(world).Need<AnalyticsController>().SendEvent(
      SkinPurchasedEventParamContainer{.Skin = *skin, .OverridePurchaseType = "Offer"});
}

void GrantReward(Engine::World& world, const ItemAmountSerializable& reward) {
  // The exchange comes first because it may turn a skin into another item. If a skin remains, its
  // amount is the skin's id: an amount of 12 means skin 12 and not twelve skins.
  const ItemAmount gift = ExchangeOwnedSkin(world, ToRewardItem(reward));
  gift.ItemType == ItemType::Skin ? GrantSkinOfOffer(world, gift.Amount) : Give(world, gift);
}

// An offer that was paid for is granted even if it has ended since.
void GrantOffer(Engine::World& world, const OfferConfig& offer) {
  for (const ItemAmountSerializable& reward : offer.Rewards) GrantReward(world, reward);
  // The offer's entity may be gone by now. The rewards are given all the same, and just the tag is
  // left out.
  if (const Engine::Entity entity = FindOffer(world, offer.InternalId))
    world.Enable<C_PurchasedOfferTag>(entity);
}

// The player may have got all of it elsewhere since he ordered it. Then his payment stays with the store.
bool BringsAnything(Engine::World& world, const OfferConfig& offer) {
  // One useful reward is enough. An offer without rewards brings nothing.
  return std::ranges::any_of(offer.Rewards,
                             [&](const auto& reward) { return IsOfUse(world, ToRewardItem(reward)); });
}

void GrantNoAds(Engine::World& world, const OfferConfig& offer) {
  for (const ItemAmountSerializable& reward : offer.Rewards) {
    // Rewards other than tokens are ignored here. The token's number is found through the text in
    // Data, and one that the hero has already is not given again, so a repeated grant changes
    // nothing.
    if (reward.ItemType != ItemType::Token) continue;
    const int token = TokenRegistry::GetIntToken(reward.Data);
    if (!GetHeroInventory(world).HasDataItem(ItemType::Token, token)) Give(world, {ItemType::Token, token});
  }
}

void GrantGoldenPass(Engine::World& world) {
  const Engine::Entity calendar = world.SingleEntity<C_DailyRewardConfig>();
  C_DailyRewardCurrentCycle& cycle = world.At<C_DailyRewardCurrentCycle>(calendar);
  cycle.CurrentCyclePurchased = true;
  ServicesOf(world).Need<IStorageManager>().SaveData(calendar, true);
  // PaidCyclesPassed does not count the cycle that was just bought, so 1 is added: after two paid
  // cycles, this is the third.
  ServicesOf(world).Need<AnalyticsController>().SendEvent(BoughtGoldenPassForDailyRewardParamContainer{
      .Count = world.At<C_DailyRewardTotal>(calendar).PaidCyclesPassed + 1, .DayIdx = cycle.CycleDay});
  SendToOtherSide(world, DailyRewardGoldenPassPurchasedNetworkMessage{});
}

// The days of the calendar that the first golden pass is for have to pass before another one can begin.
bool IsGoldenPassOfUse(Engine::World& world) {
  return !world.Single<C_DailyRewardCurrentCycle>().CurrentCyclePurchased;
}

// Only the store knows how long the subscription runs.
void AskForSubscription(Engine::World& world) {
  SendToOtherSide(world, SubscriptionSynchronizeDataRequestedNetworkMessage{});
}

}  // namespace

// The stored functions hold references to the entries of `config` and copy none of them. The
// config must therefore outlive this object, and its lists must not be changed or reallocated
// meanwhile.
ProductGrants::ProductGrants(const GameConfig& config) {
  const ShopConfig& shop = config.ShopConfig;
  for (const OfferConfig& offer : shop.Offers) {
    Add(
        offer.InternalId, [&offer](Engine::World& world) { GrantOffer(world, offer); },
        [&offer](Engine::World& world) { return BringsAnything(world, offer); });
  }
  // The flag of the current cycle decides whether a golden pass is of use, so a second one is
  // refused until that flag is cleared.
  Add(std::string(GoldenPassProductId), &GrantGoldenPass, &IsGoldenPassOfUse);
  for (const HardCurrencyPurchaseConfig& pack : shop.HardCurrencyShopBlockConfig.HardCurrencyPurchases) {
    // Packs for an ad are left to S_HardCurrencyShop, which gives them without a product id.
    if (!pack.IsAds) Add(pack.IAPId, [&pack](Engine::World& world) { GrantHardCurrencyPack(world, pack); });
  }
  for (const StyleTokenPurchaseConfig& pack : shop.StyleTokensShopBlockConfig.StyleTokenPurchaseConfigs) {
    if (pack.IsReal)
      Add(pack.RealPriceProductId, [&pack](Engine::World& world) { GrantStyleTokenPack(world, pack); });
  }
  for (const SkinConfig& skin : config.SkinsConfig.Configs) {
    if (skin.IsRealPrice) {
      Add(
          skin.RealPriceProductId, [&skin](Engine::World& world) { GrantSkinOnce(world, skin); },
          [&skin](Engine::World& world) { return !IsSkinOwned(world, skin.Id); });
    }
  }
  for (const SkipitPurchaseConfig& pack : shop.SkipitShopBlockConfig.Configs) {
    // The counterpart of the check in S_SkipitShop: a pack with a hard currency price is sold
    // there, the others are sold here for money. Both conditions have to change together.
    if (pack.HardCurrencyPrice <= 0)
      Add(pack.IAPId, [&pack](Engine::World& world) { GrantSkipitPack(world, pack); });
  }
  for (const ProductData& product : config.DefaultIAPConfig.Products) {
    // Other types in this list are skipped, because their products come from the configs above.
    // Adding them here too would register an id twice.
    if (product.Type == ProductType::Subscription) Add(product.InternalId, &AskForSubscription);
  }
  const OfferConfig& noAds = shop.NoAdsOfferConfig;
  Add(noAds.InternalId, [&noAds](Engine::World& world) { GrantNoAds(world, noAds); });
}

// A product without a check is always of use. The id has to be registered, since `at` throws
// std::out_of_range for an unknown one.
bool ProductGrants::IsOfUse(Engine::World& world, const std::string& productId) const {
  const Grant& grant = _grants.at(productId);
  return !grant.IsOfUse || grant.IsOfUse(world);
}

void ProductGrants::Add(std::string productId, std::function<void(Engine::World&)> apply,
                        std::function<bool(Engine::World&)> isOfUse) {
  // A product without an id is not sold.
  if (productId.empty()) return;
  // `emplace` does not overwrite an existing entry, so an id shared by an offer and a skin, for
  // example, stops the construction here. The id is copied and not moved, because the error text
  // still needs it.
  if (!_grants.emplace(productId, Grant{std::move(apply), std::move(isOfUse)}).second)
    throw std::logic_error("The product " + productId + " would be two things at once");
}

}  // namespace Varnholt::Server
