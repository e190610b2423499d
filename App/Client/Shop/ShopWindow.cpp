#include "App/Client/Shop/ShopWindow.h"

#include "App/Client/Hud/CurrencyPanel.h"
#include "App/Client/RewardAnimations/RewardAnimationManager.h"
#include "App/Client/Shop/ShopBlockBase.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "KW/Common/TransformExtensions.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(ShopWindow, .Inherits<WindowBase>(), _list, _counters, _scrollTime);
DESCRIBE_COMPONENT(ShopLink, _block);

namespace {

constexpr std::string_view Tag = "Shop window";

}  // namespace

void ShopWindow::OnOpened() {
  for (const auto& counter : _counters) counter->SetWorld(*GetWorld());
  CollectBlocks();
  OrderBlocks(ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.ShopBlockOrder);
  for (const auto& [type, block] : _blocks) block->Open(*GetWorld(), *this);
}

void ShopWindow::OnClosed() {
  for (const Engine::Tween& flight : std::exchange(_flights, {})) flight.CompleteAndKill();
  for (const auto& [type, block] : _blocks) block->Close();
  for (const auto& counter : _counters) counter->Reset();
}

void ShopWindow::CollectBlocks() {
  _blocks.clear();
  for (const Engine::SceneObject* const child : KW::EnumerateChildren(_list->Content().Object())) {
    if (auto* const block = child->Find<ShopBlockBase>()) {
      _blocks.emplace(block->Type(), block);
    } else {
      EngineLoggerUtils::Error(Tag, "{} is no block", child->Name());
    }
  }
}

void ShopWindow::OrderBlocks(const std::vector<ShopBlockType>& order) {
  const int last = static_cast<int>(_list->Content().Object().ChildCount()) - 1;
  for (const ShopBlockType type : order) {
    const auto found = _blocks.find(type);
    if (found != _blocks.end()) {
      found->second->Object().SetSiblingIndex(last);
    } else {
      EngineLoggerUtils::Error(Tag, "The shop has no block {}", Engine::EnumName(type));
    }
  }
  for (const auto& [type, block] : _blocks) {
    if (std::find(order.begin(), order.end(), type) == order.end())
      EngineLoggerUtils::Error(Tag, "ShopBlockOrder lacks {}", Engine::EnumName(type));
  }
}

void ShopWindow::ScrollToBlock(ShopBlockType type) {
  const auto found = _blocks.find(type);
  if (found == _blocks.end() || !found->second->Object().IsActive()) return;
  const float start = _list->VerticalPosition();
  _list->FocusOnItem(Engine::Rect::Of(found->second->Object()));
  const float end = _list->VerticalPosition();
  _list->SetVerticalPosition(start);
  _scrolling.Kill();
  _scrolling = Engine::Animate(*_list, &Engine::ScrollView::VerticalPosition,
                               &Engine::ScrollView::SetVerticalPosition, end, _scrollTime);
}

void ShopWindow::ShowPurchase(const ItemAmount& bought, Engine::SceneObject& from, int iconCount) {
  _flights.push_back(
      ManagerFactory::Get<RewardAnimationManager>().CreateRewardAnimation(bought, from, iconCount));
}

Engine::Tween ShopWindow::ShowPurchase(const ItemAmounts& bought, Engine::SceneObject& from) {
  return _flights.emplace_back(
      ManagerFactory::Get<RewardAnimationManager>().GenerateBuyListResourcesAnimation(bought, from));
}

void ShopLink::OnCreated() {
  _clicks = Object().Find<Engine::Button>()->Clicked.Subscribe(
      [this] { ManagerFactory::Get<UIManager>().Windows.Open<ShopWindow>({.ScrollTo = _block}); });
}

}  // namespace Varnholt::Client
