#include "App/Common/Contracts/S_UpdatePurchasingResource.h"

#include <cmath>

#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

// The requirement of which the hero has the smallest part, or null when he has everything.
const ItemAmountSerializable* FindScarcest(const ItemAmounts& requirements, const Inventory& hero) {
  const ItemAmountSerializable* scarcest = nullptr;
  float smallest = 1;
  for (const ItemAmountSerializable& requirement : requirements) {
    const int owned = hero.GetItemAmount(requirement.ItemType);
    if (owned >= requirement.Amount) continue;
    const float part = static_cast<float>(owned) / static_cast<float>(requirement.Amount);
    if (part >= smallest) continue;
    smallest = part;
    scarcest = &requirement;
  }
  return scarcest;
}

constexpr ItemAmount Nothing{.Data = 0};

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
    const ItemAmountSerializable* const scarcest =
        isLast ? nullptr : FindScarcest(current.Config->Requirements, hero);
    ItemAmount offer = Nothing;
    if (scarcest) {
      const float coefficient =
          _config->WorkbenchResourcePurchaseCoefficientsConfig.GetCoefficientByLevel(current.Idx);
      offer = {scarcest->ItemType,
               static_cast<int>(std::ceil(coefficient * static_cast<float>(scarcest->Amount)))};
    }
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
    const ItemType product = type.TypeConfig->Contract.Reward.ItemType;
    const ConverterResourcesPurchaseConfig& purchase = type.TypeConfig->ResourcePurchasingConfig;
    const int additional = purchase.AdditionalCountPerLevel * level;
    Offer(converter, {product, purchase.DefaultResourceCountByHardCurrency + additional},
          {product, purchase.DefaultResourceCountByAds + additional});
  }
}

void S_UpdatePurchasingResource::Offer(Engine::Entity entity, const ItemAmount& byHardCurrency,
                                       const ItemAmount& byAds) {
  const C_ResourcePurchasing offer{byHardCurrency, byAds, _config->CommonPrices.AdsSkipPrice.ToItemAmount()};
  C_ResourcePurchasing& current = GetWorld().At<C_ResourcePurchasing>(entity);
  if (offer == current) return;
  current = offer;
  if (_changes) _changes->AppendChanges<C_ResourcePurchasing>(entity);
}

}  // namespace Varnholt::Common
