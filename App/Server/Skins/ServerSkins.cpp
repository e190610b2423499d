#include "App/Server/Skins/ServerSkins.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/ResourceEvents.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Messages/SkinMessages.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Skins/SkinsUtils.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Skins/SkinsConfig.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"
#include "ThirdPartyIntegration/Analytics/ShopAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {

using namespace Common;

namespace {

constexpr std::string_view SkinShopTag = "Server skin purchase";

class S_Skins final : public S_MessageBase {
  void OnCreate() override {
    On(&S_Skins::Buy);
    On(&S_Skins::Select);
    _gains = Service<EventManager>().Subscribe<GetResourceEvent>([this](const GetResourceEvent& event) {
      if (event.IsTargetAndItemType(EntityRegistry::HeroEntityId, ItemType::Skin))
        TakeGift(event.ResourceItemAmount.Amount);
    });
  }

  // A reward has put the skin into the inventory as an item. The skin itself, with its bonuses, follows.
  void TakeGift(int id) {
    const ItemAmount gift = ExchangeOwnedSkin(GetWorld(), {ItemType::Skin, id});
    if (gift.ItemType != ItemType::Skin) {
      Service<ServerTransactionManager>().ApplyTransactionImmediate(Transaction::Gain(gift));
      return;
    }
    const SkinConfig* const skin = FindSkin(id);
    if (!skin || IsSkinOwned(GetWorld(), id)) return;
    AddNewSkinOnServer(GetWorld(), *skin);
    RemoveSkinPlatforms(GetWorld(), id);
  }

  void Buy(const PurchaseSkinRequestNetworkMessage& request) {
    const SkinConfig* const skin = FindSkin(request.Id);
    if (!skin) return;
    if (IsSkinOwned(GetWorld(), skin->Id)) {
      return EngineLoggerUtils::Error(SkinShopTag, "Trying purchase already purchased skin with id {}",
                                      skin->Id);
    }
    // Skins that are not for sale come with what was paid or done for them.
    if (skin->IsRealPrice || skin->ObtainMethod != ObtainType::Default)
      return EngineLoggerUtils::Error(SkinShopTag, "Skin {} is not sold for what the hero has", skin->Id);
    if (!Service<ServerTransactionManager>().Take({skin->InGamePriceUnlock.ToItemAmount()}))
      return EngineLoggerUtils::Error(SkinShopTag, "Cannot purchase {}: not enough resources", skin->Id);
    GrantSkin(GetWorld(), *skin);
  }

  void Select(const SelectSkinRequestNetworkMessage& request) {
    if (FindSkin(request.Id)) WearSkin(GetWorld(), request.Id);
  }

  const SkinConfig* FindSkin(int id) {
    const SkinConfig* const skin = GetWorld().Single<C_SkinsConfig>().Config->GetSkinConfig(id);
    if (!skin) EngineLoggerUtils::Error(SkinShopTag, "Cannot find skin config for {}", id);
    return skin;
  }

  Engine::Subscription _gains;
};

}  // namespace

void GrantSkin(Engine::World& world, const SkinConfig& skin) {
  AddNewSkinOnServer(world, skin);
  ServicesOf(world).Need<AnalyticsController>().SendEvent(SkinPurchasedEventParamContainer{.Skin = skin});
  RemoveSkinPlatforms(world, skin.Id);
}

void WearSkin(Engine::World& world, int id) {
  const Engine::Entity skins = world.SingleEntity<C_Skins>();
  world.At<C_Skins>(skins).SelectedId = id;
  ServicesOf(world).Need<EventManager>().Publish(EquipSkinEvent{id});
  ServicesOf(world).Need<IStorageManager>().SaveData(skins);
  SendToOtherSide(world, SelectedSkinNetworkMessage{id});
}

void AddSkins(Engine::World& world) {
  AddSystems<CoreLogicGroup, S_Skins>(world);
}

}  // namespace Varnholt::Server
