/*
 * Fills, animates and resets a pooled label over the map. SetData and SetGear give it its content,
 * then PlayAnimation builds one sequence for the chosen type and calls back when it completes. The
 * animations change only the inner label, while the outer object keeps its place on the map and is
 * turned to the camera each frame. OnDespawned undoes what the animations did, so that the next
 * use starts from a neutral label.
 */
#include "App/Client/WorldPopups/WorldPopupView.h"

#include <algorithm>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Widgets/FaceCamera.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using Engine::SceneObject;
using Engine::Tween;
using Type = Common::StandardAnimationType;

DESCRIBE_COMPONENT_WITH(WorldPopupView, .Optional("_gearIcon"), _moveAnimationTransform, _icon, _gearIcon,
                        _text);

void WorldPopupView::OnDespawned() {
  // Killed first, so that a running sequence cannot write to the label again after the reset
  // below.
  _sequence.Kill();
  _moveAnimationTransform->GetTransform().SetLocalPosition({0, 0, 0});
  _moveAnimationTransform->GetTransform().SetLocalScale(1);
  _moveAnimationTransform->Find<Engine::CanvasGroup>()->SetAlpha(1);
  MonoPoolableObject::OnDespawned();
}

void WorldPopupView::SetData(const Engine::AssetRef<Engine::Sprite>& icon, const std::string& text,
                             const Engine::Color& color) {
  // A reused label may still have its icon hidden or showing an old sprite, so the active state is
  // set in both cases.
  _icon->Object().SetActive(static_cast<bool>(icon));
  if (icon) _icon->SetSprite(icon);
  _text->SetText(text);
  _text->SetColor(color);
  // Longer ones have no room between the HUD's buttons.
  constexpr float LongestLine = 560;
  // A text that prefers 300 gets a width of 301; one that prefers 900 is held at 560. The height
  // is asked for with the final width, because a narrower text needs more lines.
  const float width = std::min(_text->PreferredWidth() + 1, LongestLine);
  _text->GetRect().SetSize({width, _text->WishedLength(1, width)});
}

void WorldPopupView::SetGear(const Engine::AssetRef<Engine::Sprite>& icon) {
  // The gear icon is the one optional part in the description above, so it can be null here.
  if (_gearIcon) _gearIcon->SetSprite(icon);
}

void WorldPopupView::OnFrame() {
  FaceCamera(Object());
}

namespace {

Tween MakePrompt(SceneObject& label, const Common::StandardAnimationTypesConfig& config,
                 const StandardAnimationManager& animations) {
  // Scaling and fading in both start at 0 and run together. The delay begins after them, and the
  // fade out follows the delay.
  return Engine::Sequence()
      .Insert(0, animations.GetStandardAnimationByType(Type::DefaultScaleIn, label))
      .Insert(0, animations.GetStandardAnimationByType(Type::DefaultFadeIn, label))
      .Wait(config.AnimationPromptDelayDuration)
      .Append(animations.GetStandardAnimationByType(Type::DefaultFadeOut, label));
}

Tween MakeDamage(SceneObject& label, const Common::StandardAnimationTypesConfig& config,
                 const StandardAnimationManager& animations) {
  // The random offset is both the start and the end of x, so the label rises straight up beside
  // its spot. With an XSlideValue of 20 it may go from (-7, 0) to (-7, YMoveValue). Several hits
  // on one place are spread out this way.
  const float aside =
      Engine::Application::Current().GetLookChance().Range(-config.XSlideValue, config.XSlideValue);
  return Engine::Sequence()
      .Append(Engine::MoveLocalTo(label, {aside, config.YMoveValue, 0}, config.AnimationDamageMoveDuration)
                  .From(glm::vec3(aside, 0, 0)))
      .Join(animations.GetStandardAnimationByType(Type::GatherResourceScaleIn, label))
      .Append(animations.GetStandardAnimationByType(Type::DefaultFadeOut, label));
}

Tween MakeGear(SceneObject& label, const Common::StandardAnimationTypesConfig& config,
               const StandardAnimationManager& animations) {
  // There is no start value here, unlike in the other moves: the label rises from where it is, and
  // relies on OnDespawned having put it back to zero.
  return Engine::Sequence()
      .Append(Engine::MoveLocalTo(label, {0, config.YMoveValue, 0}, config.AnimationDamageMoveDuration))
      .Join(animations.GetStandardAnimationByType(Type::GatherResourceScaleIn, label))
      .Append(animations.GetStandardAnimationByType(Type::DefaultFadeOut, label));
}

// The label shrinks and fades at the end of its way.
Tween MakeGathered(SceneObject& label, const Common::StandardAnimationTypesConfig& config,
                   const StandardAnimationManager& animations) {
  const Tween all = Engine::Sequence()
                        .Append(Engine::MoveLocalTo(label, {0, config.GatherResourceYMoveValue, 0},
                                                    config.AnimationGatherResourceMoveUpDuration)
                                    .From(glm::vec3(0)))
                        .Insert(0, animations.GetStandardAnimationByType(Type::DefaultFadeIn, label))
                        .Insert(0, animations.GetStandardAnimationByType(Type::GatherResourceScaleIn, label));
  // Both closing animations are placed so that they end exactly at the full duration. With a full
  // duration of 1.5 and a fade of 0.3, the fade starts at 1.2. A type without a config has no
  // known length and is left out.
  for (const Type type : {Type::GatherResourceScaleOut, Type::DefaultFadeOut}) {
    const auto found = config.AnimationTypeConfigs.find(type);
    if (found == config.AnimationTypeConfigs.end()) continue;
    all.Insert(config.AnimationGatherResourceFullDuration - found->second.AnimationDuration,
               animations.GetStandardAnimationByType(type, label));
  }
  return all;
}

}  // namespace

void WorldPopupView::PlayAnimation(WorldPopupAnimationType type,
                                   const Common::StandardAnimationTypesConfig& config,
                                   const StandardAnimationManager& animations,
                                   std::function<void()> completed) {
  // Turned at once, so that the label does not depend on a later OnFrame for its first direction.
  FaceCamera(Object());
  SceneObject& label = *_moveAnimationTransform;
  switch (type) {
    case WorldPopupAnimationType::Prompt: _sequence = MakePrompt(label, config, animations); break;
    case WorldPopupAnimationType::Damage: _sequence = MakeDamage(label, config, animations); break;
    case WorldPopupAnimationType::GatherResource: _sequence = MakeGathered(label, config, animations); break;
    case WorldPopupAnimationType::Gear: _sequence = MakeGear(label, config, animations); break;
  }
  // The callback may despawn this view, which leads back to OnDespawned and kills the sequence.
  _sequence.TiedTo(Object()).OnCompleted(std::move(completed));
}

}  // namespace Varnholt::Client
