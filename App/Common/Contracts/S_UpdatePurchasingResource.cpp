#include "App/Common/Contracts/S_UpdatePurchasingResource.h"

#include <cmath>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Contracts/ContractRules.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

constexpr ItemAmount Nothing{.Data = 0};

// Of what the contract takes, that of which the hero has the smallest part.
ItemAmount FindScarcest(const ContractConfig& contract, const Inventory& hero) {
  ItemAmount scarcest = Nothing;
  float smallest = 1;
  for (const ItemAmount& item : GetContractCost(contract, 1)) {
    const float part =
        static_cast<float>(hero.GetItemAmount(item.ItemType)) / static_cast<float>(item.Amount);
    if (part >= smallest) continue;
    smallest = part;
    scarcest = item;
  }
  return scarcest;
}

// 1.2 is a little more than that as a float, and 1600 times as much is still 1920.
int RoundUp(float coefficient, int amount) {
  constexpr double Inaccuracy = 1e-7;
  return static_cast<int>(std::ceil(double{coefficient} * amount * (1 - Inaccuracy)));
}

// Nobody shall pay for nothing.
ItemAmount OrNothing(const ItemAmount& goods) {
  return goods.Amount > 0 ? goods : Nothing;
}

}  // namespace

void S_UpdatePurchasingResource::OnCreate() {
  _changes = ServicesOf(GetWorld()).Get<ChangesManager>();
  _config = &ServicesOf(GetWorld()).Need<ConfigManager>().GetGameConfig();
}

void S_UpdatePurchasingResource::OnUpdate() {
  const Inventory* const hero = FindHeroInventory(GetWorld());
  if (!hero) return;
  UpdateWorkbenches(*hero);
  UpdateConverters(*hero);
}

void S_UpdatePurchasingResource::UpdateWorkbenches(const Inventory& hero) {
  const auto workbenches = GetWorld()
                               .Query<const C_CurrentContract, const C_Contracts>()
                               .With<C_WorkbenchTag, C_ResourcePurchasing>()
                               .Any<C_LockableShowState_Appearing, C_LockableShowState_Shown>();
  for (auto [workbench, current, contracts] : workbenches) {
    const bool isLast = current.Idx >= static_cast<int>(contracts.Configs.size()) - 1;
    ItemAmount offer = isLast ? Nothing : FindScarcest(*current.Config, hero);
    offer.Amount =
        RoundUp(_config->WorkbenchResourcePurchaseCoefficientsConfig.GetCoefficientByLevel(current.Idx),
                offer.Amount);
    Offer(workbench, offer, offer);
  }
}

void S_UpdatePurchasingResource::UpdateConverters(const Inventory& hero) {
  const int level = hero.GetItemAmount(ItemType::HeroLevel) - 1;
  const auto converters = GetWorld()
                              .Query<const C_ConverterTypeConfig>()
                              .With<C_ConverterTag, C_ResourcePurchasing>()
                              .Any<C_LockableShowState_Appearing, C_LockableShowState_Shown>();
  for (auto [converter, type] : converters) {
    const ItemAmount product = ToRewardItem(type.TypeConfig->Contract.Reward);
    const ConverterResourcesPurchaseConfig& purchase = type.TypeConfig->ResourcePurchasingConfig;
    const int additional = purchase.AdditionalCountPerLevel * level;
    const auto countOf = [&](int byDefault) {
      return ItemAmount{product.ItemType, byDefault + additional, product.Data};
    };
    Offer(converter, countOf(purchase.DefaultResourceCountByHardCurrency),
          countOf(purchase.DefaultResourceCountByAds));
  }
}

void S_UpdatePurchasingResource::Offer(Engine::Entity entity, const ItemAmount& byHardCurrency,
                                       const ItemAmount& byAds) {
  const C_ResourcePurchasing offer{OrNothing(byHardCurrency), OrNothing(byAds),
                                   _config->CommonPrices.AdsSkipPrice.ToItemAmount()};
  C_ResourcePurchasing& current = GetWorld().At<C_ResourcePurchasing>(entity);
  if (offer == current) return;
  current = offer;
  if (_changes) _changes->AppendChanges<C_ResourcePurchasing>(entity);
}

}  // namespace Varnholt::Common
