/*
 * Fills the subscription offer from the world's SubscriptionConfig and the store's data, and keeps
 * it current while it is open. OnOpened shows the outfit, rewards and terms, connects the buttons,
 * and finally reports the show to the server and to analytics. After that, OnFrame fills in a late
 * price, an active membership closes the window, and a click on the activate button hands the
 * purchase to SubscriptionManager.
 */
#include "App/Client/Subscription/SubscriptionWindow.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Purchases/PurchaseRealMoneyButton.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Skins/SkinBonusesSummaryPopups.h"
#include "App/Client/Skins/SkinRenderView.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Subscription/SubscriptionRewardCell.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(SubscriptionWindow, .Inherits<WindowBase>(), _outfitBlock, _outfit, _outfitName,
                        _terms, _renewal, _bonuses, _dayRewards, _firstRewards, _firstRewardsBlock,
                        _activateButton, _termsOfUseButton, _privacyPolicyButton);

namespace {

const SubscriptionConfig& ConfigOf(Engine::World& world) {
  return *world.Single<C_SubscriptionConfig>().SubscriptionConfig;
}

}  // namespace

void SubscriptionWindow::OnOpened() {
  ShowOutfit();
  ShowRewards();
  // The button gets its product here because OnFrame later asks it, and not the purchase manager,
  // whether a price has come.
  _activateButton->Setup(ConfigOf(*GetWorld()).ProductId);
  ShowTerms();
  ListenToButtons();
  // The player may be a member already, and the store tells so only now.
  Subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_SubscriptionActiveTag>(
      GetWorld()->SingleEntity<C_SubscriptionTag>(), [this] {
        // The tag can change in both directions, so the manager is asked, and only an active
        // subscription closes the offer.
        if (ManagerFactory::Get<SubscriptionManager>().IsSubscriptionActive()) Close();
      });
  CountShow();
}

void SubscriptionWindow::ShowOutfit() {
  const SkinConfig* const skin =
      GetWorld()->Single<C_SkinsConfig>().Config->GetSkinConfig(ConfigOf(*GetWorld()).StaticRewards.SkinId);
  // Without a skin the whole block is switched off, and its texture, name and bonuses are left
  // untouched.
  _outfitBlock->SetActive(skin != nullptr);
  if (!skin) return;
  _outfit->SetTexture(SkinStage().Show(*GetWorld(), *skin));
  _outfitName->SetText(ManagerFactory::Get<LocalizationManager>().GetString("Skins", skin->NameKey));
  _bonuses->Show<SkinBonusElementView>(
      DescribeBonuses(skin->Bonuses),
      [](SkinBonusElementView& view, const SkinBonusData& bonus) { view.SetData(bonus); });
}

void SubscriptionWindow::ShowRewards() {
  ShowRewardCells(*_dayRewards, ConfigOf(*GetWorld()).DayRewards);
  const ItemAmounts first = GetFirstRewards(*GetWorld());
  // An empty list is passed on as well; the block around the cells is hidden just below.
  ShowRewardCells(*_firstRewards, first);
  _firstRewardsBlock->SetActive(!first.empty());
}

void SubscriptionWindow::ShowTerms() {
  const std::string& product = ConfigOf(*GetWorld()).ProductId;
  const auto& purchases = ManagerFactory::Get<ProductPurchaseManager>();
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const std::optional<std::string> price = purchases.PriceOf(product);
  const std::optional<int> days = purchases.DaysOf(product);
  // The texts name the days and the price together, so one without the other is not enough: the
  // terms then fall back to a general text and the renewal line stays empty.
  const bool areKnown = price && days;
  // The tag keeps a price with a space in it, such as "5 EUR", on one line. Without a price it
  // encloses nothing, but then the amount is not used.
  const std::string amount = fmt::format("<nobr>{}</nobr>", price.value_or(""));
  _terms->SetText(areKnown ? localization.GetLocalizedSmartString("Subscription", "terms", {*days, amount})
                           : localization.GetString("Subscription", "terms_unknown"));
  _renewal->SetText(
      areKnown ? localization.GetLocalizedSmartString("Subscription", "renewal", {*days, amount}) : "");
  // Set on each call, so a window that opens again starts from what the store knows at that time.
  // Once it is true, OnFrame leaves the terms alone.
  _hasPrice = price.has_value();
}

// The store may tell the price late.
void SubscriptionWindow::OnFrame() {
  // The flag is tested first, so that frames after the price has been shown cost almost nothing.
  // The world is tested because ShowTerms dereferences it.
  if (!_hasPrice && GetWorld() && _activateButton->HasPrice()) ShowTerms();
}

void SubscriptionWindow::ListenToButtons() {
  // The offer closes whatever becomes of the purchase.
  Subscriptions += _activateButton->Clicked.Subscribe([this] {
    Close();
    ManagerFactory::Get<SubscriptionManager>().BuySubscription(GetData().OpenType);
  });
  Engine::Links& links = Engine::Application::Current().GetLinks();
  const UISettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings;
  // Both handlers keep references to the links and the settings, not copies, so these must outlive
  // the subscriptions.
  Subscriptions += _termsOfUseButton->Clicked.Subscribe([&] { links.Open(settings.TermsLink); });
  Subscriptions += _privacyPolicyButton->Clicked.Subscribe([&] { links.Open(settings.PrivacyPolicyLink); });
}

void SubscriptionWindow::CountShow() {
  // Raised in the world first, then sent as a total and not as a step: the third show sends 3 to
  // the server and the same 3 to analytics.
  const int shows = ++GetWorld()->Single<C_SubscriptionShowCounter>().ShowCounter;
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      SetSubscriptionShowCounterNetworkMessage{shows});
  ManagerFactory::Get<AnalyticsController>().SendEvent(
      SubscriptionWindowOpenEventParamContainer{.Source = GetData().OpenType, .ShowsCount = shows});
}

void SubscriptionWindow::OnClosed() {
  // Matches the Show in ShowOutfit, but runs even if there was no skin to show.
  SkinStage().Hide();
}

}  // namespace Varnholt::Client
