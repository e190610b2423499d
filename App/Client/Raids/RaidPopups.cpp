#include "App/Client/Raids/RaidPopups.h"

#include <fmt/core.h>

#include <algorithm>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Ads/ClientAdsManager.h"
#include "App/Client/Bonuses/ClientBonusManager.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Raids/RaidPayments.h"
#include "App/Client/Raids/RaidRewardGrid.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/AdsButtonsView.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Raids.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/MessageDispatcher.h"
#include "App/Common/Messages/RaidMessages.h"
#include "App/Common/Raids/RaidRewards.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/PauseStatusManager.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(RaidRewardPopup, .Inherits<WindowBase>(), _rewards, _bonusButtonsBlock,
                        _bonusQuestion, _bonusButtonsView, _bonusGrantedBlock, _claimButton);
DESCRIBE_COMPONENT_WITH(RaidFailPopup, .Inherits<WindowBase>(), _reviveButtonsBlock, _reviveButtonsView,
                        _exitButton);
DESCRIBE_COMPONENT_WITH(LeaveRaidPopup, .Inherits<WindowBase>(), _leaveButton);
DESCRIBE_COMPONENT(RaidBonusElementView, _icon, _descriptionText, _getButton, _activatedMark);
DESCRIBE_COMPONENT_WITH(RaidBonusesPopup, .Inherits<WindowBase>(), _bonuses);
DESCRIBE_COMPONENT_WITH(RaidBonusPurchasePopup, .Inherits<WindowBase>(), _bonusNameText,
                        _bonusCommonDescriptionText, _bonusIcon, _purchaseButtons);

namespace {

const RaidsConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().FeaturesConfig.RaidsConfig;
}

// "+50% damage", and for how long, if it ends before the raid may: "+50% damage (01m 30s)".
std::string DescribeBonus(const BonusConfig& bonus, const std::string& key) {
  constexpr int MinutesAndSeconds = 2;
  constexpr float SecondsPerMinute = 60;
  const std::string text =
      ManagerFactory::Get<LocalizationManager>().GetLocalizedSmartString("Bonuses", key, {BonusValue(bonus)});
  if (bonus.BonusTime <= 0) return text;
  return fmt::format(
      "{} ({})", text,
      TimeShowFormatUtil::GetTimeString(bonus.BonusTime * SecondsPerMinute, MinutesAndSeconds));
}

bool IsIncreasedForPrice(const RaidLevelConfig& level) {
  return level.BonusPrice.ItemType != ItemType::None &&
         GrowsRaidReward(level, level.HardCurrencyBonusInPercent);
}
bool IsIncreasedForAd(const RaidLevelConfig& level) {
  return GrowsRaidReward(level, level.AdsBonusInPercent);
}

// How many percent the player can add to his reward: "50", or "100 / 25" for the price and for an ad, in the
// order of their buttons.
std::string PossibleIncrease(const RaidLevelConfig& level) {
  const int forPrice = level.HardCurrencyBonusInPercent, forAd = level.AdsBonusInPercent;
  if (!IsIncreasedForAd(level)) return std::to_string(forPrice);
  if (!IsIncreasedForPrice(level) || forPrice == forAd) return std::to_string(forAd);
  return fmt::format("{} / {}", forPrice, forAd);
}

const BonusSettings& SettingsOf(const RaidBonusConfig& bonus) {
  const auto& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings().BonusesSettings;
  return Need(FindIn(settings.RaidBonuses, bonus.Bonus.BonusType), "There are no settings for raid bonus {}",
              bonus.Bonus.BonusType);
}

void RequestBonus(Engine::World& world, const RaidBonusConfig& bonus, bool isUseAds) {
  SendToOtherSide(world, RequestPurchaseRaidBonusNetworkMessage{bonus.Bonus.BonusType, isUseAds});
}

// Calls back once the hero has got this bonus.
Engine::Subscription FollowPurchase(Engine::World& world, const RaidBonusConfig& bonus,
                                    std::function<void()> bought) {
  return ServicesOf(world).Need<AMessageDispatcher>().Subscribe<ResponsePurchaseRaidBonusNetworkMessage>(
      [type = bonus.Bonus.BonusType, bought = std::move(bought)](const auto& response) {
        if (response->Success && response->BonusType == type) bought();
      });
}

}  // namespace

const RaidLevelConfig& RaidRewardPopup::Level() const {
  return *GetWorld()->Single<C_RaidLevelConfig>().Config;
}

void RaidRewardPopup::OnOpened() {
  if (!GetWorld()) return;
  ShowRaidRewards(*GetWorld(), *_rewards, Level().Rewards);
  _bonusButtonsBlock->SetActive(IsIncreasedForPrice(Level()) || IsIncreasedForAd(Level()));
  _bonusQuestion->SetText(ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString(
      "50_reward", {PossibleIncrease(Level())}));
  _bonusButtonsView->SetData(IsIncreasedForPrice(Level()) ? Level().BonusPrice.ItemType : ItemType::None,
                             std::to_string(Level().BonusPrice.Amount), IsIncreasedForAd(Level()));
  _bonusGrantedBlock->SetActive(false);
  Subscriptions += _bonusButtonsView->PriceClicked().Subscribe([this] { IncreaseForPrice(); });
  Subscriptions += _bonusButtonsView->AdsClicked().Subscribe([this] { IncreaseForAd(); });
  Subscriptions += _claimButton->Clicked.Subscribe([this] { Claim(); });
  Subscriptions += ManagerFactory::Get<PauseStatusManager>().Subscribe(
      [this](const PauseStatus& status) { _claimButton->SetInteractable(!status.AdsPause); });
}

void RaidRewardPopup::IncreaseForPrice() {
  const RaidSpending spending{HardCurrencySpendType::RaidRewardIncrease, SkipitUseType::RaidRewardIncrease};
  if (CanPayForRaid(*GetWorld(), Level().BonusPrice.ToItemAmount(), spending))
    Increase(RaidRewardActionType::CurrencyBonus, Level().HardCurrencyBonusInPercent);
}

void RaidRewardPopup::IncreaseForAd() {
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      "raid_reward",
      WhileOpen([this] { Increase(RaidRewardActionType::AdsBonus, Level().AdsBonusInPercent); }),
      ClientAdsManager::Counts::No);
}

void RaidRewardPopup::Increase(RaidRewardActionType how, int percents) {
  SendToOtherSide(*GetWorld(), RequestRaidRewardActionNetworkMessage{how});
  ShowIncreasedRaidRewards(*_rewards, Level().Rewards, percents);
  _bonusButtonsBlock->SetActive(false);
  _bonusGrantedBlock->SetActive(true);
}

void RaidRewardPopup::Claim() {
  SendToOtherSide(*GetWorld(), RequestRaidRewardActionNetworkMessage{RaidRewardActionType::CollectReward});
  // During raids only an open window has goals for all that flies.
  ManagerFactory::Get<RewardAnimationManager>().GenerateBuyListResourcesAnimation(
      ShownRewards(*GetWorld(), Level().Rewards), _rewards->Object());
  Close();
}

void RaidFailPopup::OnOpened() {
  if (!GetWorld()) return;
  _reviveButtonsBlock->SetActive(
      !GetWorld()->IsEnabled<C_RaidRevived>(GetWorld()->SingleEntity<C_RaidTag>()));
  _reviveButtonsView->SetData(Config().RevivePrice.ItemType,
                              ValueShowFormatUtil::FormatValue(Config().RevivePrice.Amount));
  Subscriptions += _reviveButtonsView->PriceClicked().Subscribe([this] { ReviveForPrice(); });
  Subscriptions += _reviveButtonsView->AdsClicked().Subscribe([this] { ReviveForAd(); });
  Subscriptions += _exitButton->Clicked.Subscribe([this] { Answer(RaidFailActionType::Exit); });
}

void RaidFailPopup::ReviveForPrice() {
  const RaidSpending spending{HardCurrencySpendType::RaidRevive, SkipitUseType::RaidRevival};
  if (CanPayForRaid(*GetWorld(), Config().RevivePrice.ToItemAmount(), spending))
    Answer(RaidFailActionType::CurrencyRevive);
}

void RaidFailPopup::ReviveForAd() {
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      "raids_revive", WhileOpen([this] { Answer(RaidFailActionType::AdsRevive); }),
      ClientAdsManager::Counts::No);
}

void RaidFailPopup::Answer(RaidFailActionType action) {
  SendToOtherSide(*GetWorld(), RequestRaidFailActionNetworkMessage{action});
  Close();
}

void LeaveRaidPopup::OnOpened() {
  Subscriptions += _leaveButton->Clicked.Subscribe([this] {
    if (GetWorld())
      SendToOtherSide(*GetWorld(), RequestRaidFailActionNetworkMessage{RaidFailActionType::Leave});
    Close();
  });
}

void RaidBonusElementView::SetData(const RaidBonusConfig& bonus, bool isActivated) {
  const BonusSettings& settings = SettingsOf(bonus);
  _icon->SetSprite(settings.Icon);
  _descriptionText->SetText(DescribeBonus(bonus.Bonus, settings.DescriptionKey));
  ChangeActiveState(isActivated);
}

void RaidBonusElementView::ChangeActiveState(bool isActivated) {
  _getButton->Object().SetActive(!isActivated);
  _activatedMark->SetActive(isActivated);
}

Engine::Signal<>& RaidBonusElementView::GetClicked() const {
  return _getButton->Clicked;
}

void RaidBonusesPopup::OnOpened() {
  Engine::World* const world = GetWorld();
  if (!world) return;
  const auto& bonuses = ManagerFactory::Get<ClientBonusManager>();
  const Engine::Entity hero = world->SingleEntity<C_HeroTag>();
  _bonuses->Show<RaidBonusElementView>(
      Config().PossibleBonuses, [&](RaidBonusElementView& view, const RaidBonusConfig& bonus) {
        view.SetData(bonus,
                     bonuses.IsFeaturedBonusActivated(BonusFeatureType::Raid, bonus.Bonus.BonusType, hero));
        Subscriptions += view.GetClicked().Subscribe([&bonus] {
          ManagerFactory::Get<UIManager>().Windows.Open<RaidBonusPurchasePopup>({.BonusConfig = &bonus});
        });
        Subscriptions += FollowPurchase(*world, bonus, [&view] { view.ChangeActiveState(true); });
      });
}

void RaidBonusPurchasePopup::OnOpened() {
  const RaidBonusConfig* const bonus = GetData().BonusConfig;
  if (!GetWorld() || !bonus) return;
  const BonusSettings& settings = SettingsOf(*bonus);
  _bonusNameText->SetText(
      ManagerFactory::Get<LocalizationManager>().GetString("Bonuses", settings.BonusNameKey));
  _bonusCommonDescriptionText->SetText(DescribeBonus(bonus->Bonus, settings.DescriptionKey));
  _bonusIcon->SetSprite(settings.Icon);
  _purchaseButtons->SetData(bonus->Price.ItemType, ValueShowFormatUtil::FormatValue(bonus->Price.Amount),
                            bonus->IsAdsPurchaseAvailable);
  Subscriptions += _purchaseButtons->PriceClicked().Subscribe([this] { BuyForPrice(); });
  Subscriptions += _purchaseButtons->AdsClicked().Subscribe([this] { BuyForAd(); });
  Subscriptions += FollowPurchase(*GetWorld(), *bonus, [this] { Close(); });
}

void RaidBonusPurchasePopup::BuyForPrice() {
  const RaidBonusConfig& bonus = *GetData().BonusConfig;
  // Reports know no use of skipits for regeneration, so it is reported as damage.
  static const std::map<BonusType, RaidSpending> spendings{
      {BonusType::MaxHP_Absolute, {HardCurrencySpendType::RaidBonusHp, SkipitUseType::RaidBonusHp}},
      {BonusType::HPRegeneration, {HardCurrencySpendType::RaidBonusRegen, SkipitUseType::RaidBonusDamage}}};
  const RaidSpending* const spending = FindIn(spendings, bonus.Bonus.BonusType);
  const RaidSpending damage{HardCurrencySpendType::RaidBonusDamage, SkipitUseType::RaidBonusDamage};
  if (CanPayForRaid(*GetWorld(), bonus.Price.ToItemAmount(), spending ? *spending : damage))
    RequestBonus(*GetWorld(), bonus, false);
}

void RaidBonusPurchasePopup::BuyForAd() {
  // The popup may have closed when the ad ends.
  ManagerFactory::Get<ClientAdsManager>().ShowRewardedAds(
      "raid_bonus",
      [raid = Engine::Ref(*GetWorld()), bonus = GetData().BonusConfig] {
        if (raid) RequestBonus(*raid, *bonus, true);
      },
      ClientAdsManager::Counts::No);
}

}  // namespace Varnholt::Client
