#include "App/Client/Gears/GearChestRarityChancePopup.h"

#include <algorithm>

#include "App/Client/Gears/GearChestIcons.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/GearChestPurchaseButtonsView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Windows/MessagePopup.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Shop/GearChances.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Slab.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(GearChestRarityChanceGroupItemView, _background, _icon, _chance);
DESCRIBE_COMPONENT(GearChestRarityChanceGroupView, _title, _description, _infoButton, _gears);
DESCRIBE_COMPONENT_WITH(GearChestRarityChancePopup, .Inherits<WindowBase>(), _chestName, _chestIcon, _groups,
                        _list, _purchaseButtons);

void GearChestRarityChanceGroupItemView::SetData(GearType gear, RarityType rarity, float chance) {
  _background->SetColor(GetRarityColor(rarity));
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(static_cast<ItemType>(gear)));
  _chance->SetText(
      ManagerFactory::Get<LocalizationManager>().GetUILocalizedSmartString("gear_chance", {chance * 100}));
}

void GearChestRarityChanceGroupView::OnCreated() {
  _clicks = _infoButton->Clicked.Subscribe([] {
    const auto& localization = ManagerFactory::Get<LocalizationManager>();
    ManagerFactory::Get<UIManager>().Windows.Open<TextInfoPopup>(
        {.Title = localization.GetUIText("info_title"),
         .Text = localization.GetUIText("duplicate_info_body")});
  });
}

void GearChestRarityChanceGroupView::SetData(Engine::World& world, const RarityWeight& chance) {
  const RarityType rarity = chance.Rarity;
  _title->SetText(DescribeRarityChance(rarity, chance.Weight));
  _description->SetActive(rarity == RarityType::Legendary);
  _infoButton->Object().SetActive(rarity == RarityType::Legendary);
  const GearsConfig& gears = ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig;
  _gears->Show<GearChestRarityChanceGroupItemView>(
      gears.Gears, [&](GearChestRarityChanceGroupItemView& view, const GearConfig& gear) {
        const float share = GetItemChance(GetHeroInventory(world), gear.GearType, rarity, gears);
        view.SetData(gear.GearType, rarity, chance.Weight * share);
      });
}

void GearChestRarityChancePopup::OnOpened() {
  const Engine::Entity chest = GetData().Chest;
  const GearChestConfig& config = *GetWorld()->At<C_GearChestConfig>(chest).GearChestConfig;
  _chestName->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(config.NameKey));
  _chestIcon->SetSprite(GetChestIconClosed(config.RarityType));
  _purchaseButtons->Setup(*GetWorld(), chest);

  std::vector<RarityWeight> chances = GetRarityChances(config.RarityWeights);
  std::ranges::sort(chances, std::greater(), &RarityWeight::Rarity);
  _groups->Show<GearChestRarityChanceGroupView>(
      chances, [this](GearChestRarityChanceGroupView& view, const RarityWeight& chance) {
        view.SetData(*GetWorld(), chance);
      });
  _list->SetVerticalPosition(1);
}

}  // namespace Varnholt::Client
