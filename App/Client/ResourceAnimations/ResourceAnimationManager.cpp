#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "KW/Pooling/MonoPoolableObject.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;
using Engine::SceneObject;
using Engine::Tween;

namespace {

glm::vec3 Between(const glm::vec3& low, const glm::vec3& high) {
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  return {chance.Range(low.x, high.x), chance.Range(low.y, high.y), chance.Range(low.z, high.z)};
}
glm::quat AnyRotation() {
  return Engine::AnglesToRotation(Between(glm::vec3(0), glm::vec3(360)));
}

}  // namespace

void ResourceAnimationManager::Inject(DiContext& services) {
  _settings = &services.Need<SettingsManager>().GetGameSettings().ResourceAnimationSettings;
  _resources = services.GetOrLog<ResourceManager>();
}

void ResourceAnimationManager::PlayResourceAnimation(ResourceAnimationType type, SceneObject& start,
                                                     SceneObject& end, const ItemAmount& resource,
                                                     std::function<void(int count)> arrived) {
  const FlyingResourceSettings& settings = _settings->GetResourceAnimationSettings(type);
  if (resource.Amount <= 0) return;
  const int count = std::clamp(settings.MaxResourceAmount, 0, resource.Amount);
  // A finished flight is of no use to anyone.
  std::erase_if(_flights, [](const Tween& flight) { return !flight.IsAlive(); });

  const Tween all = Engine::Sequence();
  SceneObject& scene = Engine::Application::Current().GetScene().Root();
  for (int i = 0; i < count; ++i) {
    auto* const piece = _resources->Spawn<KW::MonoPoolableObject>(Engine::EnumName(resource.ItemType), scene);
    // A resource without a prefab is not seen to fly, but counts as one that has arrived.
    if (!piece) continue;
    piece->Object().GetTransform().SetPosition(start.GetTransform().Position());
    piece->Object().GetTransform().SetRotation(AnyRotation());
    all.Insert(0, Fly(type, piece->Object(), end).OnKilled([this, piece = Engine::Ref(piece)] {
      _resources->Despawn(piece);
    }));
  }
  const double ascent = type == ResourceAnimationType::MineDeposit ? settings.AscentDuration : 0;
  all.Insert(ascent + settings.MoveToTargetDuration, [arrived = std::move(arrived), count] {
    if (arrived) arrived(count);
  });
  _flights.push_back(all);
}

Tween ResourceAnimationManager::Fly(ResourceAnimationType type, SceneObject& piece, SceneObject& end) {
  const FlyingResourceSettings& settings = _settings->GetResourceAnimationSettings(type);
  const glm::vec3 start = piece.GetTransform().Position();
  const glm::vec3 top = glm::vec3(0, settings.HighestY, 0) +
                        Between(-settings.HighestPointDeltaVector, settings.HighestPointDeltaVector);
  if (type == ResourceAnimationType::UnlockPlatform) {
    const glm::vec3 goal = end.GetTransform().Position();
    const glm::vec3 highest = glm::mix(start, goal, settings.HighestPointYFactor) + top;
    return Engine::Sequence()
        .Append(Engine::MoveThrough(piece, highest, goal, settings.MoveToTargetDuration)
                    .Ease(settings.MoveToTargetEase))
        .Join(Engine::TurnTo(piece, AnyRotation(), settings.MoveToTargetDuration));
  }
  return Engine::Sequence()
      .Append(Engine::MoveTo(piece, start + top, settings.AscentDuration).Ease(settings.AscentEase))
      .Append(Engine::MoveOnto(piece, end, settings.MoveToTargetDuration).Ease(settings.MoveToTargetEase))
      .Insert(0,
              Engine::TurnTo(piece, AnyRotation(), settings.AscentDuration + settings.MoveToTargetDuration));
}

void ResourceAnimationManager::StopAllAnimations() {
  for (const Tween& flight : std::exchange(_flights, {})) flight.CompleteAndKill();
}

}  // namespace Varnholt::Client
