#include "App/Client/Gears/GearChestOpenWindow.h"

#include "App/Client/Gears/GearChestIcons.h"
#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/Confetti.h"
#include "App/Client/Widgets/LightRays.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/Audio/AudioSource.h"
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
                        _tapToContinueText, _chest, _shaken, _halo, _chestIconClosed, _chestIconOpened,
                        _chestName, _chestNameGroup, _itemInfo, _itemInfoDescription, _item, _glow, _rays,
                        _itemRarity, _itemName, _itemDescription, _confetti, _flash, _trembleSound,
                        _openSound, _vibrato, _shakeValue, _chestHeight, _itemHeight, _finalItemHeight);

namespace {

constexpr float HiddenScale = 0.0001f;

Tween Fade(CanvasGroup& part, float alpha, double seconds) {
  return Engine::Animate(part, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, alpha, seconds);
}
Tween Fade(SceneObject& part, float alpha, double seconds) {
  return Fade(*part.Find<CanvasGroup>(), alpha, seconds);
}
void SetHeight(SceneObject& part, float y) {
  Rect::Of(part).SetPosition({0, y});
}
Tween MoveToHeight(SceneObject& part, float y, double seconds) {
  return Engine::Animate(Rect::Of(part), &Rect::Position, &Rect::SetPosition, glm::vec2(0, y), seconds);
}

// The better the gear, the more there is to celebrate.
int CountConfetti(RarityType rarity) {
  return 40 + 25 * static_cast<int>(rarity);
}

}  // namespace

void GearChestOpenWindow::OnOpened() {
  ShowChest();
  ShowGear();
  SetStage();
  Subscriptions += _tapToContinueButton->Clicked.Subscribe([this] { OnTapped(); });
  _state = State::Start;
  _sequence = Invite().TiedTo(Object());
}

void GearChestOpenWindow::OnClosed() {
  _sequence.Kill();
  _confetti->Throw(0);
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
  _rays->SetColor(GetRarityColor(gear.Rarity));
}

void GearChestOpenWindow::SetStage() {
  _tapToOpenText->SetActive(true);
  _tapToContinueText->SetActive(false);
  _chestIconClosed->Object().SetActive(true);
  _chestIconOpened->Object().SetActive(false);
  for (SceneObject* const part :
       {_shaken.Get(), &_chestIconClosed->Object(), &_chestIconOpened->Object(), _itemInfo.Get()}) {
    part->GetTransform().SetLocalScale(1);
    part->GetTransform().SetLocalRotation({1, 0, 0, 0});
  }
  for (SceneObject* const part : {_halo.Get(), _glow.Get()}) part->GetTransform().SetLocalScale(HiddenScale);
  SetHeight(*_chest, 0);
  SetHeight(*_itemInfo, _chestHeight);
  SetHeight(*_glow, _chestHeight);
  _chest->Find<CanvasGroup>()->SetAlpha(1);
  _chestNameGroup->SetAlpha(1);
  _itemInfo->Find<CanvasGroup>()->SetAlpha(0);
  _itemInfoDescription->Find<CanvasGroup>()->SetAlpha(0);
  _flash->SetAlpha(0);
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
  _sequence.Kill();
  _shaken->GetTransform().SetLocalScale(1);
  _shaken->GetTransform().SetLocalRotation({1, 0, 0, 0});
  _tapToOpenText->SetActive(false);
  _sequence = Engine::Sequence()
                  .Append(MoveToHeight(*_chest, _chestHeight, 0.5))
                  .Append(Tremble())
                  .Append(SpringOpen())
                  .Append(GiveGear())
                  .Wait(0.5)
                  .Append(LeaveGearAlone())
                  .Append([this] {
                    _tapToContinueText->SetActive(true);
                    _state = State::Reward;
                  })
                  .TiedTo(Object());
}

// The chest trembles until the player opens it.
Tween GearChestOpenWindow::Invite() const {
  return Engine::Sequence()
      .Wait(0.7)
      .Append(Engine::PunchScale(*_shaken, {0.08f, -0.1f, 0}, 0.5, 4, 0.6f))
      .Join(Engine::ShakeRotation(*_shaken, {0, 0, 7}, 0.5, 8))
      .Loops(-1);
}

Tween GearChestOpenWindow::Tremble() const {
  SceneObject& closed = _chestIconClosed->Object();
  return Engine::Sequence()
      .Append([this] { _trembleSound->Play(); })
      .Append(Engine::ShakeRotation(*_shaken, {0, 0, _shakeValue}, 1, _vibrato))
      .Join(Engine::ScaleTo(closed, Engine::Axis::Y, 0.7f, 1))
      .Join(Engine::ScaleTo(*_halo, 1, 1).Ease(Engine::Ease::InQuad))
      .Append(Engine::ScaleTo(closed, Engine::Axis::Y, 1, 0.2))
      .Join(Fade(*_chestNameGroup, 0, 0.2));
}

Tween GearChestOpenWindow::SpringOpen() {
  SceneObject& opened = _chestIconOpened->Object();
  return Engine::Sequence()
      .Append([this, &opened] {
        _chestIconClosed->Object().SetActive(false);
        opened.SetActive(true);
        _flash->SetAlpha(0.9f);
        _openSound->Play();
        _confetti->Throw(CountConfetti(GetData().Gear.Rarity));
        ManagerFactory::Get<VibrationManager>().PlayVibration(VibrationPlacement::SuccessUIButton);
      })
      .Append(Engine::PunchScale(opened, {0, 0.7f, 0}, 0.3, 5, 0.5f))
      .Join(Fade(*_flash, 0, 0.3));
}

Tween GearChestOpenWindow::GiveGear() const {
  return Engine::Sequence()
      .Append(Fade(*_itemInfo, 1, 0.15))
      .Join(MoveGear(_itemHeight, Engine::Ease::OutBack))
      .Join(Engine::ScaleTo(*_itemInfo, 1, 0.5).From(0.2f).Ease(Engine::Ease::OutBack))
      .Join(Engine::ScaleTo(*_glow, 1, 0.7).Ease(Engine::Ease::OutBack))
      .Append(Fade(*_itemInfoDescription, 1, 0.7));
}

Tween GearChestOpenWindow::LeaveGearAlone() const {
  return Engine::Sequence()
      .Append(Engine::ScaleTo(*_shaken, HiddenScale, 0.5))
      .Join(Fade(*_chest, 0, 0.5))
      .Join(MoveGear(_finalItemHeight, Engine::Ease::InOutSine));
}

// Moves the gear and the light behind it.
Tween GearChestOpenWindow::MoveGear(float height, const Engine::Ease& ease) const {
  return Engine::Sequence()
      .Append(MoveToHeight(*_itemInfo, height, 0.5).Ease(ease))
      .Join(MoveToHeight(*_glow, height, 0.5).Ease(ease));
}

}  // namespace Varnholt::Client
