#include "App/Client/Gears/GearChestOpenWindow.h"

#include "App/Client/Gears/GearChestIcons.h"
#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::CanvasGroup;
using Engine::Rect;
using Engine::SceneObject;
using Engine::Tween;

DESCRIBE_COMPONENT_WITH(GearChestOpenWindow, .Inherits<WindowBase>(), _tapToContinueButton, _tapToOpenText,
                        _tapToContinueText, _chest, _glow, _chestIconClosed, _chestIconOpened, _chestName,
                        _itemInfo, _itemInfoDescription, _item, _itemRarity, _itemName, _itemDescription,
                        _vibrato, _shakeValue, _chestWay, _itemWay);

namespace {

constexpr float HiddenScale = 0.0001f;

void SetAlpha(SceneObject& part, float alpha) {
  part.Find<CanvasGroup>()->SetAlpha(alpha);
}
Tween Fade(SceneObject& part, float alpha, double seconds) {
  return Engine::Animate(*part.Find<CanvasGroup>(), &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha,
                         seconds);
}
void SetHeight(SceneObject& part, float y) {
  Rect::Of(part).SetPosition({0, y});
}
Tween MoveToHeight(SceneObject& part, float y, double seconds) {
  return Engine::Animate(Rect::Of(part), &Rect::Position, &Rect::SetPosition, glm::vec2(0, y), seconds);
}

}  // namespace

void GearChestOpenWindow::OnOpened() {
  ShowChest();
  ShowGear();
  Subscriptions += _tapToContinueButton->Clicked.Subscribe([this] { OnTapped(); });

  _state = State::Start;
  _tapToOpenText->SetActive(true);
  _tapToContinueText->SetActive(false);
  _chestIconClosed->Object().SetActive(true);
  _chestIconOpened->Object().SetActive(false);
  for (SceneObject* const part : {&_chestIconClosed->Object(), &_chestIconOpened->Object()})
    part->GetTransform().SetLocalScale(1);
  SetHeight(*_chest, 0);
  SetAlpha(*_chest, 1);
  _glow->GetTransform().SetLocalScale(HiddenScale);
  SetAlpha(*_itemInfo, 0);
  SetAlpha(*_itemInfoDescription, 0);
}

void GearChestOpenWindow::ShowChest() {
  const GearChestsConfig& chests =
      ManagerFactory::Get<ConfigManager>().GetGameConfig().ShopConfig.GearChestsConfig;
  const int id = GetData().ChestConfigId;
  const GearChestConfig& chest = Need(chests.GetConfig(id), "There is no gear chest {}", id);
  _chestIconClosed->SetSprite(GetChestIconClosed(chest.RarityType));
  _chestIconOpened->SetSprite(GetChestIconOpened(chest.RarityType));
  ShowRarity(*_chestName, chest.RarityType);
  _chestName->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(chest.NameKey));
}

void GearChestOpenWindow::ShowGear() {
  const EquippedGear& gear = GetData().Gear;
  const GearConfig& config =
      Need(ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig.GetGear(gear.Type),
           "There is no gear {}", gear.Type);
  _item->SetData(gear);
  ShowRarity(*_itemRarity, gear.Rarity);
  _itemName->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(config.NameKey));
  _itemDescription->SetText(DescribeGear(config, gear.Rarity));
}

void GearChestOpenWindow::OnTapped() {
  switch (_state) {
    case State::Start: OpenChest(); break;
    case State::Transition: break;
    case State::Reward: Close(); break;
  }
}

void GearChestOpenWindow::OpenChest() {
  _state = State::Transition;
  _tapToOpenText->SetActive(false);
  SceneObject& closed = _chestIconClosed->Object();
  SceneObject& opened = _chestIconOpened->Object();
  SetHeight(*_itemInfo, 0);
  _sequence = Engine::Sequence()
                  .Append(MoveToHeight(*_chest, _chestWay, 0.5))
                  .Append(Engine::ShakeRotation(*_chest, {0, 0, _shakeValue}, 1, _vibrato))
                  .Join(Engine::ScaleTo(closed, Engine::Axis::Y, 0.7f, 1))
                  .Append(Engine::ScaleTo(closed, Engine::Axis::Y, 1, 0.2))
                  .Append([&closed, &opened] {
                    closed.SetActive(false);
                    opened.SetActive(true);
                  })
                  .Append(Engine::PunchScale(opened, {0, 0.7f, 0}, 0.3, 5, 0.5f))
                  .Join(Engine::ScaleTo(*_glow, 1, 0.3))
                  .Append(Fade(*_itemInfo, 1, 0.5))
                  .Join(MoveToHeight(*_itemInfo, _itemWay, 0.5))
                  .Append(Fade(*_itemInfoDescription, 1, 0.7))
                  .Wait(0.5)
                  .Append(Engine::ScaleTo(opened, HiddenScale, 0.5))
                  .Join(Engine::ScaleTo(*_glow, HiddenScale, 0.5))
                  .Join(Fade(*_chest, 0, 0.5))
                  .Append([this] {
                    _tapToContinueText->SetActive(true);
                    _state = State::Reward;
                  })
                  .TiedTo(Object());
}

}  // namespace Varnholt::Client
