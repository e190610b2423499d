/*
 * Builds the "UI" page, which opens dialogs and windows directly, without playing up to the moment
 * that shows them. Most buttons end in Open, which needs a client world. The helpers around it
 * differ in where the window's data comes from: AddWindows passes none, Show keeps a prepared
 * value, and OpenText looks up two texts at the press. Data that belongs to the running world,
 * such as a chest or an offer, is sought inside the handler, while samples from the config may be
 * taken as the page is built.
 */
#include "App/Client/DailyRewards/DailyRewardLastDayPopUp.h"
#include "App/Client/DailyRewards/DailyRewardPurchasePopUp.h"
#include "App/Client/DailyRewards/DailyRewardWindow.h"
#include "App/Client/Dialogs/DialogManager.h"
#include "App/Client/DoubleGather/DoubleGatherPopup.h"
#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Gears/ChestKeyInfoPopup.h"
#include "App/Client/Gears/EquipInventoryWindow.h"
#include "App/Client/Gears/GearChestOpenWindow.h"
#include "App/Client/Gears/GearChestRarityChancePopup.h"
#include "App/Client/Gears/GearInfoPopup.h"
#include "App/Client/Gears/ItemRarityIncreasedWindow.h"
#include "App/Client/Gears/MergeWindow.h"
#include "App/Client/Inventory/InventoryPopup.h"
#include "App/Client/Localization/LanguageSelectionPopup.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Planets/PlanetWindow.h"
#include "App/Client/Quests/ContentEndPopup.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Settings/SettingsPopup.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Skins/SkinBonusesSummaryPopups.h"
#include "App/Client/Skins/SkinInfoWindow.h"
#include "App/Client/Skins/SkinsWindow.h"
#include "App/Client/Subscription/SubscriptionActivatedWindow.h"
#include "App/Client/Subscription/SubscriptionDailyRewardPopup.h"
#include "App/Client/Subscription/SubscriptionWindow.h"
#include "App/Client/TimeRift/TimeRiftBonusesPopup.h"
#include "App/Client/TimeRift/TimeRiftInfoWindow.h"
#include "App/Client/TimerReward/TimerRewardPopup.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Shop/Offers.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugPages.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Engine/App/Application.h"
#include "Engine/Core/TypeName.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;
using namespace Client;

namespace {

// Between two maps there is no world that a window could show.
template <class T, class... Data>
void Open(Data... data) {
  if (FindClientWorld()) ManagerFactory::Get<UIManager>().Windows.Open<T>(std::move(data)...);
}

// Keeps the two pointers and not the text behind them, so the keys must outlive the button, as
// string literals do.
template <class T>
std::function<void()> OpenText(const char* titleKey, const char* textKey) {
  return [titleKey, textKey] {
    // The texts are fetched at the press, so they are in the language of that moment and not of
    // the time when the page was built.
    const auto& texts = ManagerFactory::Get<LocalizationManager>();
    Open<T>(Client::Message{.Title = texts.GetUIText(titleKey), .Text = texts.GetUIText(textKey)});
  };
}

// T cannot be deduced from T::Data, so the window has to be named. In return the caller can write
// the data as a plain braced list.
template <class T>
std::function<void()> Show(typename T::Data data) {
  // The stored data is copied for each opening and not moved out, so the same button can be
  // pressed again.
  return [data = std::move(data)] { Open<T>(data); };
}

// Only for windows that open without being told anything.
template <class... Windows>
void AddWindows(const KW::DebugElementsHandler& panel) {
  (panel.AddButton(Engine::ShortTypeName(typeid(Windows)), [] { Open<Windows>(); }), ...);
}

// Needs at least one skin in the config, as front has no meaning on an empty list. AddOfferWindows
// calls this while the page is being built, not at a press.
const SkinConfig& BestSkin() {
  return *SortSkins(ManagerFactory::Get<ConfigManager>().GetGameConfig().SkinsConfig).front();
}

// Needs at least one possible bonus. It is called only when its button is pressed.
const RaidBonusConfig& FirstRaidBonus() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().FeaturesConfig.RaidsConfig.PossibleBonuses.at(
      0);
}

void AddGearWindows(const KW::DebugElementsHandler& panel) {
  // One epic knife serves as the sample for the gear windows. The rarity window takes only its
  // type and shows it going from rare to epic.
  static const EquippedGear Gear{GearType::RitualKnife, RarityType::Epic};
  panel.AddButton("ChestKeyInfoPopup", Show<ChestKeyInfoPopup>({ItemType::EpicChestKey}))
      .AddButton("GearChestOpenWindow", Show<GearChestOpenWindow>({.ChestConfigId = 1, .Gear = Gear}))
      .AddButton(
          "GearChestRarityChancePopup", OnClient([](Engine::World& client) {
            // The chest is an entity of the present world, so it can be chosen only at the press;
            // the first one found will do, and there must be one. Show returns a handler, and the
            // last pair of brackets runs it at once.
            Show<GearChestRarityChancePopup>({client.Query<>().With<C_GearChestConfig>().Entities().at(0)})();
          }))
      .AddButton("GearDismantlePopup", Show<GearDismantlePopup>({.Gear = Gear}))
      .AddButton("GearInfoPopup", Show<GearInfoPopup>({.Gear = Gear}))
      .AddButton("ItemRarityIncreasedWindow",
                 Show<ItemRarityIncreasedWindow>({Gear.Type, RarityType::Rare, RarityType::Epic}));
}

void AddOfferWindows(const KW::DebugElementsHandler& panel) {
  for (const OfferConfig& offer : ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.Offers) {
    // The offer is held by reference, so the config must stay in place as long as the button.
    panel.AddButton("OfferPopup " + offer.InternalId, OnClient([&offer](Engine::World& client) {
                      // An offer from the config need not exist in this world; then nothing opens.
                      if (const Engine::Entity entity = FindOffer(client, offer.InternalId))
                        OpenOfferPopup(client, {.Offer = entity});
                    }));
  }
  // The raid bonus is looked up inside the handler, while both skin samples are worked out here
  // and stored in their buttons.
  panel
      .AddButton("RaidBonusPurchasePopup",
                 [] { Show<RaidBonusPurchasePopup>({.BonusConfig = &FirstRaidBonus()})(); })
      .AddButton("SkinBonusesSummaryInfoPopup",
                 Show<SkinBonusesSummaryInfoPopup>(DescribeBonuses(BestSkin().Bonuses)))
      .AddButton("SkinInfoWindow", Show<SkinInfoWindow>({.Skin = &BestSkin()}));
}

}  // namespace

void AddUIPage(const KW::DebugElementsHandler& tabs) {
  const KW::DebugElementsHandler page = tabs.AddPage("UI");
  const KW::DebugElementsHandler dialogs = page.AddPanelGrid("Dialogs").SetFolded(true);
  for (const DialogConfig& dialog :
       ManagerFactory::Get<ConfigManager>().GetGameConfig().DialogsConfig.Dialogs) {
    // An entry without an id could be neither labelled nor asked for, so it gets no button.
    if (dialog.Id.empty()) continue;
    dialogs.AddButton(dialog.Id, [id = dialog.Id] { ManagerFactory::Get<DialogManager>().ShowDialog(id); });
  }

  const KW::DebugElementsHandler windows = page.AddPanelGrid("Windows").SetFolded(true);
  // These buttons take their labels from the type names; the ones added by hand below bring their
  // own label or data.
  AddWindows<RaidRewardPopup, RaidFailPopup, RateUsPopup, TimeRiftInfoWindow>(windows);
  windows.AddButton("ErrorPopup_load_level", OpenText<ErrorPopup>("error", "level_load_fail_message"))
      .AddButton("ErrorPopup_description", OpenText<ErrorPopup>("error", "error_description"))
      .AddButton("ErrorPopup_occured_message", OpenText<ErrorPopup>("error", "error_occured_message"))
      .AddButton("TextInfoPopup", OpenText<TextInfoPopup>("info_title", "duplicate_info_body"))
      .AddButton("SignInWarningPopup",
                 [] {
                   // The service name and the date are read at the press, so the popup shows
                   // today's date however long the page has been open.
                   const std::string service =
                       ManagerFactory::Get<LocalizationManager>().GetUIText("sign_in_service");
                   const std::string today =
                       TimeShowFormatUtil::GetDateString(Engine::Application::Current().GetClock().Now());
                   // The two saves are made to disagree: the remote one has level 3 and 1250
                   // coins, the local one level 12, 60 coins and the damage mark. Both bear the
                   // same date, so the date does not tell them apart.
                   Open<SignInWarningPopup>(SignInWarningPopup::Question(
                       {.Remote = {.Number = 2, .Level = 3, .Coins = 1250, .Date = today},
                        .Local = {.Number = 1, .Level = 12, .Coins = 60, .Date = today, .IsDamaged = true},
                        .AuthServiceName = service}));
                 })
      .AddButton("ConfirmationPopup", [] { Open<ConfirmationPopup>(ConfirmationPopup::Question({})); })
      .AddButton("DailyRewardLastDayPopUp", [] { Open<DailyRewardLastDayPopUp>(); })
      .AddButton("WarningPopupWithConfirmation",
                 [] {
                   // The popup is given its own closing as the action. This call does not pass
                   // through Open, so the check for a client world is not made here.
                   OpenForceUpdatePopup([] {
                     ManagerFactory::Get<UIManager>().Windows.Close<WarningPopupWithConfirmation>();
                   });
                 })
      .AddButton("Equipment inventory", [] { Open<EquipInventoryWindow>(); })
      .AddButton("Subscription Activated", [] { Open<SubscriptionActivatedWindow>(); });
  // A window may join this list only if it can be opened with no arguments, since AddWindows calls
  // Open with the type alone.
  AddWindows<ContentEndPopup, DailyRewardPurchasePopUp, DailyRewardWindow, DoubleGatherPopup,
             GetMoreHardCurrencyPopup, GetMoreSkipitsPopup, GetMoreStyleTokensPopup, InventoryPopup,
             LanguageSelectionPopup, LeaveRaidPopup, MergeWindow, PlanetWindow, RaidBonusesPopup,
             RaidRulePopup, RaidUnlockPopup, RaidsWindow, RevivePopup, SettingsPopup, ShopWindow,
             SkinBonusesSummaryNonePopup, SkinsWindow, SubscriptionDailyRewardPopup, SubscriptionWindow,
             TimeRiftBonusesPopup, TimerRewardPopup>(windows);
  AddGearWindows(windows);
  AddOfferWindows(windows);
}

}  // namespace Varnholt
