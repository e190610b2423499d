#include "App/Server/Offers/ServerOffersTokenTriggersManager.h"

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Shop/Offers.h"
#include "App/Server/Offers/OfferStatus.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

bool WaitsFor(const OfferConfig& offer, int token) {
  return std::any_of(offer.StartTriggersData.begin(), offer.StartTriggersData.end(),
                     [&](const auto& trigger) {
                       return trigger.TriggerType == OfferStartTriggerType::TokenAdded &&
                              TokenRegistry::GetIntToken(trigger.Value) == token;
                     });
}

void StartOffers(Engine::World& world, int token) {
  for (auto [offer, config, status] :
       world.Query<const C_OfferConfig, const C_OfferStatus>().With<C_OfferTag>()) {
    if (status.Status == OfferStatusType::WaitingForStart && WaitsFor(*config.Config, token))
      RequestOfferStatus(world, offer, OfferStatusType::InProgress);
  }
}

}  // namespace

void ServerOffersTokenTriggersManager::SetWorld(Engine::World& world) {
  Inventory& hero = GetHeroInventory(world);
  _tokens = hero.OnDataItemAdded.Subscribe([&world](ItemType type, int token) {
    if (type == ItemType::Token) StartOffers(world, token);
  });
  if (const std::vector<int>* const owned = hero.GetDataItems(ItemType::Token)) {
    for (const int token : *owned) StartOffers(world, token);
  }
}

}  // namespace Varnholt::Server
