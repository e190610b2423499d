#include "App/Client/Shop/ToolUpgradeShopBlockView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Inventory/ToolUpgrades.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Shop/ShopReports.h"
#include "App/Client/Shop/ShopWindow.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Widgets/PriceButtonView.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Messages/ShopMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ToolUpgradeShopCellView, _icon, _level, _buyButton);
DESCRIBE_COMPONENT_WITH(ToolUpgradeShopBlockView, .Inherits<ShopBlockBase>(), _tools);

namespace {

const std::vector<ToolConfig>& Tools() {
  return ManagerFactory::Get<ConfigManager>().GetGameConfig().ToolsConfig.Tools;
}

}  // namespace

std::optional<int> GetToolTierForSale(Engine::World& world, const ToolConfig& tool) {
  const ItemType item = ToItemType(tool.ToolType);
  int tier = GetHeroInventory(world).GetLastObtainedItemTier(item) + 1;
  if (IsBeingMade(world, item, tier)) ++tier;
  return tool.IsMaxTierIdx(tier) ? std::nullopt : std::optional(tier);
}

void ToolUpgradeShopCellView::SetData(Engine::World& world, const ToolConfig& tool) {
  const ItemType item = ToItemType(tool.ToolType);
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const std::optional<int> tier = GetToolTierForSale(world, tool);
  const int shown = tier.value_or(tool.ClampTier(static_cast<int>(tool.Tiers.size()) - 1));
  _icon->SetSprite(ManagerFactory::Get<SettingsManager>().GetIconByItemType(item, shown));
  _level->SetText(localization.GetUILocalizedSmartString("tool_level", {shown + 1}));
  if (tier) {
    const ItemAmount price = tool.Tiers[*tier].ShopPrice.ToItemAmount();
    _buyButton->ShowPrice(price, GetHeroInventory(world).HasItemAmount(price),
                          fmt::format("{} {}", Engine::EnumName(item), shown));
  } else {
    const bool isOwned = tool.IsMaxTierIdx(GetHeroInventory(world).GetLastObtainedItemTier(item));
    _buyButton->ShowText(localization.GetUIText(isOwned ? "tool_max" : "coming_soon"), false);
  }
}

void ToolUpgradeShopCellView::OnCreated() {
  _clicks += _buyButton->Clicked().Subscribe([this] { Chosen.Publish(); });
}

void ToolUpgradeShopCellView::SetInteractable(bool isInteractable) {
  _buyButton->SetInteractable(isInteractable);
}

Engine::SceneObject& ToolUpgradeShopCellView::Icon() const {
  return _icon->Object();
}

void ToolUpgradeShopBlockView::OnOpened() {
  ShowTools();
  for (size_t i = 0; i < Tools().size(); ++i) {
    Subscriptions += _tools->At<ToolUpgradeShopCellView>(i).Chosen.Subscribe([this, i] { Buy(i); });
  }
  // The inventory changes when the server has handed over a tool, and when the hero can pay more or less.
  Subscriptions +=
      GetHeroInventory(GetWorld()).OnItemChange.Subscribe([this](ItemType, int) { ShowTools(); });
}

void ToolUpgradeShopBlockView::ShowTools() {
  _tools->Show<ToolUpgradeShopCellView>(
      Tools(),
      [this](ToolUpgradeShopCellView& view, const ToolConfig& tool) { view.SetData(GetWorld(), tool); });
}

void ToolUpgradeShopBlockView::Buy(size_t index) {
  const ToolConfig& tool = Tools().at(index);
  const std::optional<int> tier = GetToolTierForSale(GetWorld(), tool);
  if (!tier) return;
  const ItemAmount price = tool.Tiers[*tier].ShopPrice.ToItemAmount();
  if (!CanPayOrGetMore(GetWorld(), price)) return;

  const ItemAmount better{ToItemType(tool.ToolType), *tier};
  TellSpent(price, HardCurrencySpendType::ToolUpgrade,
            fmt::format("{} > from {} > to {}", Engine::EnumName(better.ItemType), *tier, *tier + 1));
  AskServer(ToolUpgradePurchaseRequestNetworkMessage{better});
  ToolUpgradeShopCellView& view = _tools->At<ToolUpgradeShopCellView>(index);
  // Until the next tier is here, nothing is sold.
  view.SetInteractable(false);
  GetShop().ShowPurchase(better, view.Icon(), 1);
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::DefaultScaleXBounceFrom0, view.Icon());
}

}  // namespace Varnholt::Client
