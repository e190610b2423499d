#include "App/Client/Hud/ResourcePanel.h"

#include <algorithm>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Hud/ResourceItemView.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(ResourcePanel, _resourceItemViewPrefab);

namespace {

bool IsResource(ItemType type) {
  return StaticCaches::IsItem(StaticCaches::ResourceItems, type);
}

}  // namespace

void ResourcePanel::SetWorld(Engine::World& world) {
  Reset();
  CreateViews();
  _inventory = &GetHeroInventory(world);

  const GameSettings& settings = ManagerFactory::Get<SettingsManager>().GetGameSettings();
  for (const auto& [type, item] : settings.ItemsSettings.Items) {
    if (IsResource(type) && _inventory->GetItemAmount(type) != 0 && FindSpareView() != _views.end())
      SetUpView(type);
  }

  auto& items = _inventory->StackableItems();
  _subscriptions +=
      items.Added.Subscribe([this](ItemType type, int amount) { OnAmountChanged(type, amount, 0); });
  _subscriptions += items.Replaced.Subscribe(
      [this](ItemType type, int amount, int oldAmount) { OnAmountChanged(type, amount, oldAmount); });
}

void ResourcePanel::Reset() {
  _subscriptions.Clear();
  _inventory = nullptr;
  for (const auto& view : _views) view->Object().SetActive(false);
}

void ResourcePanel::CreateViews() {
  const int count = ManagerFactory::Get<SettingsManager>().GetGameSettings().UISettings.ShowResourceCount;
  while (std::ssize(_views) < count) {
    Engine::SceneObject& view = _resourceItemViewPrefab->Instantiate(Object());
    view.SetActive(false);
    _views.push_back(view.Find<ResourceItemView>());
  }
}

void ResourcePanel::OnAmountChanged(ItemType type, int amount, int oldAmount) {
  if (ResourceItemView* const view = FindView(type)) {
    view->SetValue(amount);
  } else if (IsResource(type) && amount >= oldAmount) {
    SetUpView(type);
  }
}

void ResourcePanel::ForceShowResourceItemViewForItemType(ItemType type) {
  const int64_t frame = Engine::Application::Current().GetClock().FrameCount();
  if (std::exchange(_askedInFrame, frame) != frame) _askedFor.clear();
  _askedFor.insert(type);
  if (ResourceItemView* const view = FindView(type)) {
    view->Object().SetSiblingIndex(0);
  } else if (_inventory && IsResource(type)) {
    SetUpView(type, _askedFor);
  }
}

Engine::SceneObject* ResourcePanel::GetResourceCounterIcon(ItemType type) const {
  const ResourceItemView* const view = FindView(type);
  return view ? &view->Icon() : nullptr;
}

ResourceItemView* ResourcePanel::FindView(ItemType type) const {
  for (const auto& view : _views) {
    if (view->Object().IsActive() && view->ItemType() == type) return view.Get();
  }
  return nullptr;
}

ResourcePanel::Views::iterator ResourcePanel::FindSpareView() {
  return std::find_if(_views.begin(), _views.end(),
                      [](const auto& view) { return !view->Object().IsActive(); });
}

void ResourcePanel::SetUpView(ItemType type, const std::set<ItemType>& others) {
  const auto icon = ManagerFactory::Get<SettingsManager>().GetIconByItemType(type);
  // The HUD may be without counters.
  if (!icon || _views.empty()) return;
  auto taken = FindSpareView();
  if (taken == _views.end())
    taken =
        std::ranges::find_if(_views, [&](const auto& view) { return !others.contains(view->ItemType()); });
  if (taken == _views.end()) taken = _views.begin();
  std::rotate(taken, taken + 1, _views.end());

  ResourceItemView& view = *_views.back();
  view.SetupView(type, icon, _inventory->GetItemAmount(type));
  view.Object().SetName("resourceItemView_" + Engine::EnumName(type));
  view.Object().SetSiblingIndex(0);
  view.Object().SetActive(true);
  view.Celebrate();
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::GatherResourceScaleIn, view.Object());
}

}  // namespace Varnholt::Client
