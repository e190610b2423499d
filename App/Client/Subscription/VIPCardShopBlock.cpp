/*
 * Fills a shop block with the daily rewards and the skin of the subscription, and opens
 * SubscriptionWindow or SkinInfoWindow on a click. The content is set once, in OnOpened; from then
 * on only the block's visibility follows the subscription's components.
 */
#include "App/Client/Subscription/VIPCardShopBlock.h"

#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Subscription/SubscriptionRewardCell.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(VIPCardShopBlock, .Inherits<ShopBlockBase>(), _rewards, _getButton, _skinButton,
                        _skinIcon);

void VIPCardShopBlock::OnOpened() {
  const SubscriptionConfig& config = *GetWorld().Single<C_SubscriptionConfig>().SubscriptionConfig;
  ShowRewardCells(*_rewards, config.DayRewards);
  ShowSkin(GetWorld().Single<C_SkinsConfig>().Config->GetSkinConfig(config.StaticRewards.SkinId));
  Subscriptions += _getButton->Clicked.Subscribe([] {
    ManagerFactory::Get<UIManager>().Windows.Open<SubscriptionWindow>(
        {SubscriptionWindowOpenType::ShopButton});
  });

  const auto show = [this] {
    const auto& subscription = ManagerFactory::Get<SubscriptionManager>();
    // Stricter than the HUD item, which needs only one of its two conditions. A player who has the
    // token but cannot open the window keeps the HUD item, yet does not see this block.
    Object().SetActive(subscription.HasOfferToken() && subscription.CanBeOpenedSubscriptionWindow());
  };
  const Engine::Entity entity = GetWorld().SingleEntity<C_SubscriptionTag>();
  auto& changes = ManagerFactory::Get<ChangesManager>();
  // Both components lead to the same check. Only the second subscription also runs it at once,
  // which sets the visibility for the start.
  Subscriptions += changes.SubscribeWithoutInvoke<C_SubscriptionActiveTag>(entity, show);
  Subscriptions += changes.Subscribe<C_SubscriptionInfo>(entity, show);
}

void VIPCardShopBlock::ShowSkin(const SkinConfig* skin) {
  _skinButton->Object().SetActive(skin != nullptr);
  if (!skin) return;
  _skinIcon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(ItemType::Skin, skin->Id));
  // Reached only with a skin, so the info window does not get null from here. The handler keeps
  // the bare pointer, so the config must outlive the subscription.
  Subscriptions += _skinButton->Clicked.Subscribe(
      [skin] { ManagerFactory::Get<UIManager>().Windows.Open<SkinInfoWindow>({.Skin = skin}); });
}

}  // namespace Varnholt::Client
