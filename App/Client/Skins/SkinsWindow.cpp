#include "App/Client/Skins/SkinsWindow.h"

#include <algorithm>

#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Purchases/ProductPurchaseManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Skins/SkinBonusesSummaryPopups.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Skins/SkinOffers.h"
#include "App/Client/Subscription/SubscriptionManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Features.h"
#include "App/Common/Components/Shops.h"
#include "Configs/Features/RewardConfigs.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(UISkinView, _button, _nameText, _skinIcon, _frame, _selectedArea, _priceArea,
                   _realPriceArea, _dailyRewardArea, _vipCardArea, _priceText, _realPriceValue, _currencyIcon,
                   _bonusIcons);
DESCRIBE_COMPONENT_WITH(SkinsWindow, .Inherits<WindowBase>(), _counters, _skins, _skinBonusInfoButton);

namespace {

bool IsInCalendar(Engine::World& world, const SkinConfig& skin) {
  for (auto [entity, day] : world.Query<const C_DayReward>()) {
    if (day.ItemAmount.ItemType == ItemType::Skin && day.ItemAmount.Amount == skin.Id) return true;
  }
  return false;
}

bool IsOfClub(Engine::World& world, const SkinConfig& skin) {
  return world.Single<C_SubscriptionConfig>().SubscriptionConfig->StaticRewards.SkinId == skin.Id;
}

// A feature that the player has yet to reach keeps its outfits secret. Those that it brought once are only
// seen by who has them.
bool IsSecret(Engine::World& world, const SkinConfig& skin) {
  switch (GetSkinOffer(skin, world.Single<C_Skins>())) {
    case SkinOffer::DailyReward:
      return !world.Single<C_DailyRewardTotal>().IsAvailable || !IsInCalendar(world, skin);
    case SkinOffer::Subscription:
      return !ManagerFactory::Get<SubscriptionManager>().HasOfferToken() || !IsOfClub(world, skin);
    default: return false;
  }
}

// Whether the skin can be shown. If not, the log tells why.
bool HasModel(const SkinConfig& skin) {
  return Engine::Guard("SkinsWindow", [&] {
    Engine::Application::Current().GetAssets().Get<Engine::Prefab>(GetSkinAssetKey(skin));
  });
}

}  // namespace

std::vector<const SkinConfig*> FindKnownSkins(Engine::World& world) {
  std::vector<const SkinConfig*> skins = SortSkins(*world.Single<C_SkinsConfig>().Config);
  std::erase_if(skins, [&](const SkinConfig* skin) { return IsSecret(world, *skin) || !HasModel(*skin); });
  return skins;
}

void UISkinView::OnCreated() {
  _click = _button->Clicked.Subscribe(
      [this] { ManagerFactory::Get<UIManager>().Windows.Open<SkinInfoWindow>({.Skin = _skin}); });
}

void UISkinView::SetData(const SkinConfig& skin, const C_Skins& owned) {
  _skin = &skin;
  const auto& settings = ManagerFactory::Get<SettingsManager>();
  _nameText->SetText(ManagerFactory::Get<LocalizationManager>().GetString("Skins", skin.NameKey));
  _skinIcon->SetSprite(settings.GetIconByItemType(ItemType::Skin, skin.Id));
  _frame->SetColor(GetRarityColor(skin.Rarity));

  const SkinOffer offer = GetSkinOffer(skin, owned);
  _selectedArea->SetActive(offer == SkinOffer::Worn);
  _priceArea->SetActive(offer == SkinOffer::Price);
  _realPriceArea->SetActive(offer == SkinOffer::RealPrice);
  _dailyRewardArea->SetActive(offer == SkinOffer::DailyReward);
  _vipCardArea->SetActive(offer == SkinOffer::Subscription);
  if (offer == SkinOffer::Price) {
    _priceText->SetText(std::to_string(skin.InGamePriceUnlock.Amount));
    _currencyIcon->SetSprite(settings.GetIconByItemType(skin.InGamePriceUnlock.ItemType));
  }
  _isRealPriceMissing = offer == SkinOffer::RealPrice;
  OnFrame();
  _bonusIcons->Show<Engine::Image>(
      DescribeBonuses(skin.Bonuses),
      [](Engine::Image& image, const SkinBonusData& bonus) { image.SetSprite(bonus.Icon); });
}

void UISkinView::OnFrame() {
  if (!_isRealPriceMissing) return;
  const std::optional<std::string> price =
      ManagerFactory::Get<ProductPurchaseManager>().PriceOf(_skin->RealPriceProductId);
  _realPriceValue->SetText(price.value_or("..."));
  _isRealPriceMissing = !price;
}

void SkinsWindow::OnOpened() {
  for (const auto& counter : _counters) counter->SetWorld(*GetWorld());
  const std::vector<SkinConfig>& skins = GetWorld()->Single<C_SkinsConfig>().Config->Configs;
  const auto helps = [](const SkinConfig& skin) { return !skin.Bonuses.empty(); };
  _skinBonusInfoButton->Object().SetActive(std::ranges::any_of(skins, helps));
  Subscriptions += _skinBonusInfoButton->Clicked.Subscribe([this] { ShowBonuses(); });
  Subscriptions += ManagerFactory::Get<ChangesManager>().Subscribe<C_Skins>(
      GetWorld()->SingleEntity<C_Skins>(), [this] { ShowSkins(); });
}

void SkinsWindow::OnClosed() {
  for (const auto& counter : _counters) counter->Reset();
}

void SkinsWindow::ShowSkins() {
  const C_Skins& owned = GetWorld()->Single<C_Skins>();
  _skins->Show<UISkinView>(FindKnownSkins(*GetWorld()),
                           [&](UISkinView& view, const SkinConfig* skin) { view.SetData(*skin, owned); });
}

void SkinsWindow::ShowBonuses() {
  const std::vector<SkinBonusData> bonuses = DescribeBonuses(
      SumSkinBonuses(*GetWorld()->Single<C_SkinsConfig>().Config, GetWorld()->Single<C_Skins>()));
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (bonuses.empty()) {
    windows.Open<SkinBonusesSummaryNonePopup>();
  } else {
    windows.Open<SkinBonusesSummaryInfoPopup>(bonuses);
  }
}

}  // namespace Varnholt::Client
