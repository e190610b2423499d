#include "App/Client/Effects/HitReaction.h"

#include "Engine/Motion/TransformTweens.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(HitReaction, .Optional("_eyes").Optional("_hurtEyes"), _eyes, _hurtEyes);

namespace {

constexpr glm::vec3 Squashed{1.2f, 0.84f, 1.2f};
// In seconds.
constexpr double FlashTime = 0.08;
constexpr double SpringTime = 0.22;
constexpr double SquintTime = 0.2;

}  // namespace

void HitReaction::OnCreated() {
  _size = Object().GetTransform().LocalScale();
}

void HitReaction::OnDisabled() {
  _reaction.Kill();
  SetWhite(false);
  Squint(false);
  Object().GetTransform().SetLocalScale(_size);
  _shift = glm::vec3(0);
}

void HitReaction::Play(const glm::vec3& push) {
  _reaction.Kill();
  _shift = push;
  SetWhite(true);
  Squint(true);
  Object().GetTransform().SetLocalScale(_size * Squashed);
  _reaction = Engine::Sequence()
                  .Wait(FlashTime)
                  .Append([this] { SetWhite(false); })
                  .Append(Engine::ScaleTo(Object(), _size, SpringTime).Ease(Engine::Ease::OutBack))
                  .Join(Engine::Animate(
                      *this, &HitReaction::Shift,
                      [](HitReaction& it, const glm::vec3& at) { it._shift = at; }, glm::vec3(0), SpringTime))
                  .Wait(SquintTime)
                  .Append([this] { Squint(false); })
                  .TiedTo(Object());
}

void HitReaction::SetWhite(bool isWhite) {
  constexpr float Covering = 0.85f;
  Object().VisitTree<Engine::Model>([&](Engine::Model& model) {
    Engine::Material& paint = model.OwnMaterial();
    paint.TintColor = {1, 1, 1, 1};
    paint.Tint = isWhite ? Covering : 0;
  });
}

void HitReaction::Squint(bool isHurt) {
  if (_eyes) _eyes->SetActive(!isHurt);
  if (_hurtEyes) _hurtEyes->SetActive(isHurt);
}

}  // namespace Varnholt::Client
