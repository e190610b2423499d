#include "App/Client/Gears/ItemRarityIncreasedWindow.h"

#include "App/Client/Gears/GearInventorySlot.h"
#include "App/Client/Gears/GearTexts.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Gears/GearType.h"
#include "Configs/Lookup.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::CanvasGroup;
using Engine::Rect;
using Engine::SceneObject;
using Engine::Tween;

DESCRIBE_COMPONENT_WITH(ItemRarityIncreasedWindow, .Inherits<WindowBase>(), _sourceSlot, _resultSlot, _name,
                        _description, _title, _slotsFrame, _arrow, _descriptionBlock, _celebration,
                        _continueButton, _slidingDistance);

namespace {

constexpr float HiddenScale = 0.00001f;

Tween Grow(SceneObject& part, float scale = 1, double seconds = 0.5) {
  return Engine::ScaleTo(part, scale, seconds);
}

// The part fades in while it slides to its place.
Tween SlideIn(SceneObject& part, float distance) {
  Rect& rect = Rect::Of(part);
  CanvasGroup& group = *part.Find<CanvasGroup>();
  const glm::vec2 place = rect.Position();
  return Engine::Sequence()
      .Append(Engine::Animate(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, 1, 0.5).From(0))
      .Join(Engine::Animate(rect, &Rect::Position, &Rect::SetPosition, place, 0.5)
                .From(place - glm::vec2(0, distance)));
}

}  // namespace

void ItemRarityIncreasedWindow::OnOpened() {
  const auto& [type, source, target] = GetData();
  const GearConfig& gear =
      Need(ManagerFactory::Get<ConfigManager>().GetGameConfig().GearsConfig.GetGear(type),
           "There is no gear {}", type);
  _sourceSlot->SetData({type, source}, {.ShowsEquipType = false});
  _resultSlot->SetData({type, target}, {.ShowsEquipType = false});
  _name->SetText(ManagerFactory::Get<LocalizationManager>().GetLocalizedItem(gear.NameKey));
  _description->SetText(DescribeGear(gear, target));
  Subscriptions += _continueButton->Clicked.Subscribe([this] { Close(); });
  StartAnimation();
}

void ItemRarityIncreasedWindow::StartAnimation() {
  SceneObject& button = _continueButton->Object();
  SceneObject& source = _sourceSlot->Object();
  SceneObject& result = _resultSlot->Object();
  for (SceneObject* const part : {_title.Get(), &source, _arrow.Get(), &result, &button})
    part->GetTransform().SetLocalScale(HiddenScale);
  _celebration->SetActive(false);
  _sequence = Engine::Sequence()
                  .Append(Grow(*_title))
                  .Append(SlideIn(*_slotsFrame, _slidingDistance))
                  .Append(Grow(source))
                  .Append(Grow(*_arrow, 1.2f, 0.3))
                  .Append([this] { _celebration->SetActive(true); })
                  .Append(Grow(result))
                  .Join(Engine::Sequence().Append(Grow(*_arrow, 0.9f, 0.2)).Append(Grow(*_arrow, 1, 0.1)))
                  .Append(SlideIn(*_descriptionBlock, _slidingDistance))
                  .Append(Grow(button))
                  .TiedTo(Object());
}

void ItemRarityIncreasedWindow::OnClosed() {
  _sequence.CompleteAndKill();
}

}  // namespace Varnholt::Client
