/*
 * Lists the bonuses for sale, one cell each, and asks the server for the next tier when a cell's
 * button is pressed. The popup takes the tiers from the world, leaves out those without a price
 * and hands each cell its family and tier. A press changes nothing here: it sends a request, and
 * the cells move on only when the rift's data in the world has changed. A change of the hero's
 * items renews just the shard counter and the prices.
 */
#include "App/Client/TimeRift/TimeRiftBonusesPopup.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Bonuses/BonusUtils.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(TimeRiftBonusCell, _bonusIcon, _bonusName, _bonusDescription, _upgradeButton,
                   _upgradeMaxLabel);
DESCRIBE_COMPONENT_WITH(TimeRiftBonusesPopup, .Inherits<WindowBase>(), _shardCounter, _bonuses);

namespace {

const GameConfig& Config() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig();
}

}  // namespace

void TimeRiftBonusCell::OnCreated() {
  // The handler reads the family and the tier at the time of the press, so SetData can be called
  // again and again without a new subscription.
  _clicked = _upgradeButton->Clicked().Subscribe([this] { Upgrade(); });
}

void TimeRiftBonusCell::SetData(Engine::World& world, TieredBonusType family, int tier) {
  _world = world;
  _family = family;
  _tier = tier;

  // The tier passed in is the one the hero has, and the cell advertises the one after it. With
  // tier 3 held it looks for tier 4; if there is none, it describes tier 3 and the label for the
  // last tier takes the place of the button.
  const std::optional<BonusConfig> next = Config().BonusesConfig.GetTieredBonusForTier(family, tier + 1);
  const std::optional<BonusConfig> shown =
      next ? next : Config().BonusesConfig.GetTieredBonusForTier(family, tier);
  const auto& allSettings = ManagerFactory::Get<SettingsManager>().GetGameSettings().BonusesSettings;
  const BonusSettings& settings =
      Need(FindIn(allSettings.TieredBonuses, family), "There are no settings for {}", family);
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  _bonusIcon->SetSprite(settings.Icon);
  _bonusName->SetText(localization.GetString("Bonuses", settings.BonusNameKey));
  if (shown)
    _bonusDescription->SetText(
        localization.GetLocalizedSmartString("Bonuses", settings.DescriptionKey, {BonusValue(*shown)}));
  _upgradeButton->Object().SetActive(next.has_value());
  _upgradeMaxLabel->SetActive(!next);
  ShowPrice();
}

void TimeRiftBonusCell::ShowPrice() {
  const ItemAmount price =
      Config().FeaturesConfig.TimeRiftConfig.GetPriceFor(_family, _tier + 1).ToItemAmount();
  // Without a price the button is left as it was.
  if (price.ItemType == ItemType::None) return;
  _upgradeButton->ShowPrice(price, CanPay(*_world, price),
                            fmt::format("{} {}", Engine::EnumName(_family), _tier + 1));
}

void TimeRiftBonusCell::Upgrade() {
  // The price and the means to pay are worked out anew, as the shards may have changed since the
  // button was drawn. The tier held is not raised here, so a second press before the data changes
  // asks for the same tier and not for the one beyond.
  const int tier = _tier + 1;
  const ItemAmount price = Config().FeaturesConfig.TimeRiftConfig.GetPriceFor(_family, tier).ToItemAmount();
  if (!_world || !CanPay(*_world, price)) return;
  SendToOtherSide(*_world, RequestTimeRiftBonusUpgradeNetworkMessage{_family, tier});
}

void TimeRiftBonusesPopup::OnOpened() {
  if (!GetWorld()) return;
  const Inventory& inventory = GetHeroInventory(*GetWorld());
  _shardCounter->SetupView(ItemType::RiftShard,
                           ManagerFactory::Get<SettingsManager>().GetIconByItemType(ItemType::RiftShard),
                           inventory.GetItemAmount(ItemType::RiftShard));
  Subscriptions += ServicesOf(*GetWorld())
                       .Need<ChangesManager>()
                       .Subscribe<C_TimeRiftFeatureData>(GetWorld()->SingleEntity<C_TimeRiftTag>(),
                                                         [this] { ShowBonuses(); });
  // The prices are renewed whichever item has changed, because CanPay goes by the item that the
  // price names, and that need not be the shards.
  Subscriptions += GetHeroInventory(*GetWorld()).OnItemChange.Subscribe([this](ItemType type, int amount) {
    if (type == ItemType::RiftShard) _shardCounter->SetValue(amount);
    ShowPrices();
  });
}

// The hero may have some that are no longer for sale.
std::map<TieredBonusType, int> TimeRiftBonusesPopup::TiersForSale() const {
  // This is a copy, so taking entries out of it leaves the hero's own tiers alone.
  std::map<TieredBonusType, int> tiers = GetWorld()->Single<C_TimeRiftFeatureData>().CurrentBonusTiers;
  std::erase_if(tiers, [](const auto& tier) {
    return !Config().FeaturesConfig.TimeRiftConfig.TieredBonusPriceConfigs.contains(tier.first);
  });
  return tiers;
}

void TimeRiftBonusesPopup::ShowBonuses() {
  // The cells follow the order of the map, which sorts by family. ShowPrices finds them by index
  // and relies on that.
  _bonuses->Show<TimeRiftBonusCell>(
      TiersForSale(), [this](TimeRiftBonusCell& cell, const std::pair<const TieredBonusType, int>& bonus) {
        cell.SetData(*GetWorld(), bonus.first, bonus.second);
      });
}

void TimeRiftBonusesPopup::ShowPrices() {
  // Counts the same filtered tiers that ShowBonuses made cells for, so that each index has its
  // cell. ShowPrice reads the world that SetData has stored, so the cells must have been filled
  // before.
  const size_t count = TiersForSale().size();
  for (size_t i = 0; i < count; ++i) _bonuses->At<TimeRiftBonusCell>(i).ShowPrice();
}

}  // namespace Varnholt::Client
