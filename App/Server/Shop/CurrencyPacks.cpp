/*
 * Gives the hero the contents of a currency pack. The amount goes through Give, which throws if
 * the transaction is refused, so nothing after it is saved or sent. Hard currency and style tokens
 * also have a shop component that remembers the last ad. It is updated first, then the currency is
 * given, and at the end the component is saved and its new values are sent to the client.
 */
#include "App/Server/Shop/CurrencyPacks.h"

#include <stdexcept>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Shop/ShopConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

void Give(Engine::World& world, ItemType item, int amount) {
  const Transaction gain = Transaction::Gain({item, amount});
  if (!ServicesOf(world).Need<ServerTransactionManager>().ApplyTransactionImmediate(gain))
    throw std::runtime_error("The hero could not be given " + gain.ItemAmount.ToString());
}

}  // namespace

void GrantHardCurrencyPack(Engine::World& world, const HardCurrencyPurchaseConfig& pack) {
  const Engine::Entity entity = world.SingleEntity<C_HardCurrencyShopData>();
  C_HardCurrencyShopData& shop = world.At<C_HardCurrencyShopData>(entity);
  int amount = pack.HardCurrencyCount;
  // An ad pack leaves the flag alone, so the bonus still waits for the first purchase with money.
  // std::exchange sets the flag and returns its old value: with 100 in the pack and a bonus of 50,
  // the first purchase gives 150 and the next one 100.
  if (pack.IsAds) {
    shop.LastAdsViewTime = world.GetClock().UtcNow();
  } else if (!std::exchange(shop.IsFirstNonAdsPurchaseComplete, true)) {
    amount += CalculateBonusValue(pack.HardCurrencyCount, pack.PurchasePercentBonus);
  }
  Give(world, ItemType::HardCurrency, amount);
  ServicesOf(world).Need<IStorageManager>().SaveData(entity, !pack.IsAds);
  SendToOtherSide(world, HardCurrencyShopDataChangeNetworkMessage{
                             .LastAdsViewTime = shop.LastAdsViewTime,
                             .IsFirstPurchaseComplete = shop.IsFirstNonAdsPurchaseComplete});
}

void GrantSkipitPack(Engine::World& world, const SkipitPurchaseConfig& pack) {
  Give(world, ItemType::Skipit, pack.SkipitCount);
}

void GrantStyleTokenPack(Engine::World& world, const StyleTokenPurchaseConfig& pack) {
  const Engine::Entity entity = world.SingleEntity<C_StyleTokensShopData>();
  C_StyleTokensShopData& shop = world.At<C_StyleTokensShopData>(entity);
  // The message below goes out for packs without an ad too, and then repeats the old time.
  if (pack.IsAds) shop.LastAdsViewTime = world.GetClock().UtcNow();
  Give(world, ItemType::StyleToken, pack.Amount);
  ServicesOf(world).Need<IStorageManager>().SaveData(entity, pack.IsReal);
  SendToOtherSide(world, StyleTokensShopDataChangeNetworkMessage{.LastAdsViewTime = shop.LastAdsViewTime});
}

}  // namespace Varnholt::Server
