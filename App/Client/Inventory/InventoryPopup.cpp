#include "App/Client/Inventory/InventoryPopup.h"

#include <algorithm>

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Inventory/ToolRequirementView.h"
#include "App/Client/Inventory/ToolUpgrades.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(InventoryToolView, _toolName, _toolLevel, _nextToolLevel, _toolIcon, _requirementPanel,
                   _maxPanel, _requirements, _button);
DESCRIBE_COMPONENT_WITH(InventoryPopup, .Inherits<WindowBase>(), _tools, _items);

namespace {

Engine::AssetRef<Engine::Sprite> IconOf(ItemType item, int tier = 0) {
  return ManagerFactory::Get<SettingsManager>().GetIconByItemType(item, tier);
}

// Workbenches may stop before the last tier.
bool IsBestTier(ItemType tool, int tier) {
  const ToolsConfig& tools = ManagerFactory::Get<ConfigManager>().GetGameConfig().ToolsConfig;
  return tools.GetTool(static_cast<ToolType>(tool)).IsMaxTierIdx(tier);
}

}  // namespace

void InventoryToolView::SetData(ItemType tool, const Inventory& inventory) {
  const int tier = inventory.GetLastObtainedItemTier(tool);
  const ContractConfig* const next = HasWorkbench(tool) ? FindToolUpgrade(tool, tier) : nullptr;
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  _toolName->SetText(localization.GetLocalizedItem(tool));
  _toolIcon->SetSprite(IconOf(tool, tier));
  _toolLevel->SetText(localization.GetUILocalizedSmartString("tool_level", {tier + 1}));
  _requirementPanel->SetActive(next);
  _maxPanel->SetActive(IsBestTier(tool, tier) && FindWorkbenchType(tool));
  if (!next) return;
  _nextToolLevel->SetText(localization.GetUILocalizedSmartString("next_tool_level", {tier + 2}));
  _requirements->Show<ToolRequirementView>(
      next->Requirements, [&](ToolRequirementView& view, const ItemAmountSerializable& requirement) {
        view.SetData(requirement.ItemType, ValueShowFormatUtil::FormatValue(requirement.Amount),
                     inventory.HasItemAmount(requirement.ToItemAmount()));
      });
}

Engine::Signal<>& InventoryToolView::Clicked() const {
  return _button->Clicked;
}

void InventoryPopup::OnOpened() {
  _inventory = &GetHeroInventory(*GetWorld());
  ShowTools();
  for (size_t i = 0; i < StaticCaches::ToolItems.size(); ++i) {
    const ItemType tool = StaticCaches::ToolItems[i];
    Subscriptions +=
        _tools->At<InventoryToolView>(i).Clicked().Subscribe([this, tool] { ShowWorkbench(tool); });
  }

  _shownItems.clear();
  std::copy_if(StaticCaches::ResourceItems.begin(), StaticCaches::ResourceItems.end(),
               std::back_inserter(_shownItems), [&](ItemType item) {
                 return _inventory->GetItemAmount(item) > 0 &&
                        ManagerFactory::Get<SettingsManager>().IsShown(item);
               });
  ShowItems();

  Subscriptions += _inventory->OnItemChange.Subscribe([this](ItemType item, int) {
    ShowTools();
    OnAmountChanged(item, _inventory->GetItemAmount(item));
  });
  Subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_LastTakenDamage>(
      GetWorld()->SingleEntity<C_HeroTag>(), [this] { Close(); });
}

void InventoryPopup::ShowTools() {
  _tools->Show<InventoryToolView>(StaticCaches::ToolItems, [this](InventoryToolView& view, ItemType tool) {
    view.SetData(tool, *_inventory);
  });
}

void InventoryPopup::ShowItems() {
  _items->Show<ResourceItemView>(_shownItems, [this](ResourceItemView& view, ItemType item) {
    view.SetupView(item, IconOf(item), _inventory->GetItemAmount(item));
  });
}

void InventoryPopup::OnAmountChanged(ItemType item, int amount) {
  const auto shown = std::find(_shownItems.begin(), _shownItems.end(), item);
  if (shown != _shownItems.end()) {
    _items->At<ResourceItemView>(shown - _shownItems.begin()).SetValue(amount);
  } else if (StaticCaches::IsItem(StaticCaches::ResourceItems, item)) {
    _shownItems.push_back(item);
    ShowItems();
  }
}

void InventoryPopup::ShowWorkbench(ItemType tool) {
  Engine::World& world = *GetWorld();
  if (!world.Query<const C_CameraTemporaryTarget>().IsEmpty()) return;
  const glm::vec3 hero = world.At<C_Transform>(world.SingleEntity<C_HeroTag>()).Position;
  Engine::Entity nearest;
  float shortest = std::numeric_limits<float>::max();
  for (auto [entity, type, transform] : world.Query<const C_WorkbenchTypeConfig, const C_Transform>()
                                            .With<C_WorkbenchTag, C_LockableShowState_Shown>()) {
    const float distance = glm::distance(hero, transform.Position);
    if (ToItemType(type.TypeConfig->ToolType) != tool || distance >= shortest) continue;
    nearest = entity;
    shortest = distance;
  }
  if (!nearest) return;
  world.Enable<C_CameraTemporaryTarget>(nearest, true);
  Close();
}

}  // namespace Varnholt::Client
