/*
 * Shows a HUD menu item whose visibility, badge and click target come from SubscriptionManager,
 * asked anew each time and not cached here. Changes of C_SubscriptionInfo and items added to the
 * hero's inventory lead to Show, while the badge is set each frame.
 */
#include "App/Client/Hud/MenuItem.h"
#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// Leads subscribers to what they get each day, and all others to the offer.
class SubscriptionPanelView final : public MenuItem {
 public:
  static const Engine::Record& Description();

 private:
  void OnWorldSet(Engine::World& world) override {
    Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_SubscriptionInfo>(
        world.SingleEntity<C_SubscriptionTag>(), [this] { Show(); });
    // The type is ignored, as Show asks the manager for the token anyway.
    Subscriptions += GetHeroInventory(world).OnDataItemAdded.Subscribe([this](ItemType, int) { Show(); });
  }

  // Hidden only if the player has no offer token while the window could be opened. When it cannot
  // be opened, the item stays without a token, because a click then leads to the daily rewards.
  void Show() { SetShown(Manager().HasOfferToken() || !Manager().CanBeOpenedSubscriptionWindow()); }

  // The next day may begin at any time.
  void OnFrame() override { SetBadge(Manager().HasReward()); }

  void OnClick() override {
    WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
    if (Manager().CanBeOpenedSubscriptionWindow()) {
      windows.Open<SubscriptionWindow>({SubscriptionWindowOpenType::HudButton});
    } else {
      windows.Open<SubscriptionDailyRewardPopup>();
    }
  }

  static SubscriptionManager& Manager() { return ManagerFactory::Get<SubscriptionManager>(); }
};

DESCRIBE_COMPONENT_WITH(SubscriptionPanelView, .Inherits<MenuItem>());

}  // namespace
}  // namespace Varnholt::Client
