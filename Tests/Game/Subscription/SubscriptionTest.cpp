#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Skins/SkinsWindow.h"
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/Ui/UIManager.h"
#include "Tests/Game/GameDays.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;
using Kind = Engine::ServiceEnding::Kind;

constexpr double SecondsToConnect = 2;

class Subscription : public GameDays {
 protected:
  Subscription() { _game->Wait(SecondsToConnect); }

  static Client::WindowsManager& Windows() { return ManagerFactory::Get<Client::UIManager>().Windows; }
  template <class Window>
  bool Opens() {
    return _game->Until([] { return Windows().IsOpened<Window>(); }, 5);
  }
  static bool IsMember() { return ManagerFactory::Get<Client::SubscriptionManager>().IsSubscriptionActive(); }
  void Tap(const std::string& path) {
    _game->Tap(path);
    _game->Wait(1);
  }
  void Join() {
    Tap("SubscriptionWindow/Panel/Activate");
    ASSERT_TRUE(Opens<Client::SubscriptionActivatedWindow>());
    _game->Wait(3);
    Tap("SubscriptionActivatedWindow/Shade");
    EXPECT_EQ(Windows().OpenedCount(), 0u);
  }
  // What so many days as a member bring, with the welcome.
  static int CoinsAfter(int days) {
    const auto coins = [](const ItemAmounts& gifts) {
      int sum = 0;
      for (const ItemAmountSerializable& gift : gifts)
        sum += gift.ItemType == ItemType::HardCurrency ? gift.Amount : 0;
      return sum;
    };
    const SubscriptionConfig& club = Config().SubscriptionConfig;
    return coins(club.FirstTimeRewards) + days * coins(club.DayRewards);
  }
  int CountOutfits() {
    Windows().Open<Client::SkinsWindow>();
    _game->Wait(0.5);
    const Engine::SceneObject& cards =
        *Windows().Find<Client::SkinsWindow>()->Object().FindByPath("Panel/List/Skins");
    int count = 0;
    for (size_t i = 0; i < cards.ChildCount(); ++i) count += cards.Child(i).IsActive();
    Tap("SkinsWindow/Close");
    return count;
  }
};

TEST_F(Subscription, IsNotOfferedWithoutAProduct) {
  Update("config/SubscriptionConfig.json",
         [](Engine::JsonValue& club) { club["ProductId"] = std::string(); });
  StartAfter(0);
  const int outfits = CountOutfits();
  GiveToken(Config().SubscriptionConfig.SubscriptionTokenShow);
  EXPECT_FALSE(Opens<Client::SubscriptionWindow>());
  EXPECT_EQ(CountOutfits(), outfits);
}

TEST_F(Subscription, IsOfferedUntilThePlayerJoins) {
  const int outfits = CountOutfits();
  GiveToken(Config().SubscriptionConfig.SubscriptionTokenShow);
  ASSERT_TRUE(Opens<Client::SubscriptionWindow>());
  _game->Wait(1);
  Tap("SubscriptionWindow/Close");
  EXPECT_EQ(CountOutfits(), outfits + 1);

  StartAfter(1);
  ASSERT_TRUE(Opens<Client::SubscriptionWindow>());
  _game->Wait(SecondsToConnect);
  _game->Set("ProductStore.Buy", Kind::Cancelled);
  Tap("SubscriptionWindow/Panel/Activate");
  _game->Wait(SecondsToConnect);
  EXPECT_EQ(Windows().OpenedCount(), 0u);
  EXPECT_FALSE(IsMember());

  const auto hasBanner = [this] { return _game->App.GetServices().AdMediation->BannerHeight() > 0; };
  GiveToken(Config().AdBannerConfig.Token);
  EXPECT_TRUE(_game->Until(hasBanner, 10));
  _game->Set("ProductStore.Buy", Kind::Success);
  Tap("Gifts/Subscription");
  Join();
  EXPECT_TRUE(IsMember());
  EXPECT_FALSE(hasBanner());
  Tap("Gifts/Subscription");
  Tap("SubscriptionDailyRewardPopup/Panel/Bottom/Claim");
  EXPECT_EQ(Owned(ItemType::HardCurrency), CoinsAfter(1));

  StartAfter(1);
  EXPECT_FALSE(Opens<Client::SubscriptionWindow>());
  EXPECT_TRUE(IsMember());
}

TEST_F(Subscription, LeavesItsLastGiftsAndComesBackAsAnOffer) {
  GiveToken(Config().SubscriptionConfig.SubscriptionTokenShow);
  _game->Wait(1);
  Join();
  const int days = ManagerFactory::Get<Client::ProductPurchaseManager>()
                       .DaysOf(Config().SubscriptionConfig.ProductId)
                       .value();
  StartAfter(days + 3);
  _game->Set("ProductStore.Renew", Kind::Failure);
  ASSERT_TRUE(_game->Until([] { return !IsMember(); }, 5));
  Tap("Gifts/Subscription");
  Tap("SubscriptionDailyRewardPopup/Panel/Bottom/Claim");
  EXPECT_EQ(Owned(ItemType::HardCurrency), CoinsAfter(days));
  EXPECT_FALSE(Windows().IsOpened<Client::SubscriptionWindow>());
  Tap("SubscriptionDailyRewardPopup/Close");
  EXPECT_TRUE(Opens<Client::SubscriptionWindow>());
}

TEST_F(Subscription, GoesOnWhenTheClubIsSoldAsAnotherProduct) {
  GiveToken(Config().SubscriptionConfig.SubscriptionTokenShow);
  _game->Wait(1);
  Join();
  Update("config/SubscriptionConfig.json", [](Engine::JsonValue& club) { club["ProductId"] = "guild"; });
  Update("config/DefaultIAPConfig.json", [](Engine::JsonValue& sold) {
    Engine::JsonValue guild;
    guild["InternalId"] = "guild";
    guild["ProductId"] = "varnholt.guild";
    guild["Type"] = "Subscription";
    sold["Products"].Append(guild);
  });
  StartAfter(1);
  _game->Wait(2 * SecondsToConnect);
  EXPECT_TRUE(IsMember());
}

TEST_F(Subscription, NeedsNoOutfit) {
  Update("config/SubscriptionConfig.json",
         [](Engine::JsonValue& club) { club["StaticRewards"]["SkinId"] = -1; });
  GiveToken(Config().SubscriptionConfig.SubscriptionTokenShow);
  StartAfter(1);
  ASSERT_TRUE(Opens<Client::SubscriptionWindow>());
  const Engine::SceneObject& window = Windows().Find<Client::SubscriptionWindow>()->Object();
  EXPECT_FALSE(window.FindByPath("Panel/Scene")->IsActive());
  _game->Wait(SecondsToConnect);
  Join();
  EXPECT_TRUE(IsMember());
}

}  // namespace
}  // namespace Varnholt
