#include "App/Client/Camera/CameraSystems.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "App/Client/Camera/CameraRide.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Common/Components/Contracts.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Hexes/HexConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/SceneObject.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Engine::Entity;

// A point before the target, in the direction that it faces. `offset` tells how far.
glm::vec3 PointOf(const C_Transform& target, const glm::vec3& offset) {
  return target.Position + target.Forward() * offset;
}

const CameraSettings& SettingsOf(Engine::World& world) {
  return ServicesOf(world).Need<SettingsManager>().GetGameSettings().CameraSettings;
}

// Moves a point after a target that moves evenly. The point lags behind by the same distance at any frame
// rate, so that a hero who runs straight on stands still on the screen.
glm::vec3 Approach(const glm::vec3& from, const glm::vec3& oldTarget, const glm::vec3& target, float speed,
                   float seconds) {
  if (speed <= 0) return target;
  if (seconds <= 0) return from;
  const glm::vec3 lagAtSpeed = (target - oldTarget) / (seconds * speed);
  const glm::vec3 lag = oldTarget - from;
  return target - (lagAtSpeed + (lag - lagAtSpeed) * std::exp(-speed * seconds));
}

// One camera that the scene holds ready shows every map. It looks at a temporary target if there is one, else
// at a static one, else at the hero.
class S_CameraMove final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    Engine::Camera* const camera = Engine::Camera::Main();
    if (!camera) return;
    C_CameraMove& move = world.Single<C_CameraMove>();
    const CameraSettings& settings = SettingsOf(world);
    const auto seconds = static_cast<float>(GetClock().FrameTime());
    const glm::vec3 lag = FindLag(settings, seconds);
    const glm::vec3 target = ChooseTarget(settings, lag).value_or(move.Target);
    if (!_hasStarted) Start(*camera, settings, move, target);
    const glm::vec3 aim = Follow(settings, move, target, seconds);
    const glm::vec3 lean = FindLean(move.LookPoint, settings.LeanToNewLand);
    _lean = Approach(_lean, lean, lean, settings.AverageCameraSpeed, seconds);
    Engine::Transform& transform = camera->Object().GetTransform();
    transform.SetPosition(move.LookPoint + _lean + Swing(move, seconds) + settings.Framing +
                          settings.Offset());
    const glm::vec3 turn = aim - move.LookPoint;
    if (turn == glm::vec3(0)) return transform.SetAngles(settings.Rotation);
    transform.SetRotation(Engine::LookRotation(turn - settings.Offset()).value_or(transform.Rotation()));
  }

  static glm::vec3 Swing(C_CameraMove& move, float seconds) {
    constexpr float Swings = 34, Calming = 11;
    move.KickAge += seconds;
    return move.Kick * std::cos(Swings * move.KickAge) * std::exp(-Calming * move.KickAge);
  }

  void Start(Engine::Camera& camera, const CameraSettings& settings, C_CameraMove& move,
             const glm::vec3& target) {
    camera.IsOrthographic = settings.IsOrthographic;
    if (settings.FieldOfView > 0) camera.FieldOfView = settings.FieldOfView;
    move.LookPoint = move.Target = target;
    _hasStarted = true;
  }

  // Moves the look point. Returns what the camera is turned to: the same point, unless it turns ahead of its
  // move.
  glm::vec3 Follow(const CameraSettings& settings, C_CameraMove& move, const glm::vec3& target,
                   float seconds) {
    const glm::vec3 oldTarget = std::exchange(move.Target, target);
    // So long a step means that the camera follows something else now.
    const float step = glm::distance(target, oldTarget);
    const bool isSameTarget = step < LongestStep;
    // When the hero turns, the point before him leaps further than he could walk.
    constexpr float FastestWalk = 12;
    if (step > FastestWalk * seconds) _ride.Begin(move.LookPoint, target);
    const bool takesTime = settings.DependenceType == CameraAnimationDependenceType::Time;
    if (settings.CameraMovingType == CameraMovingType::Rotation &&
        _ride.Length() * _ride.Length() < settings.SquaredDelta) {
      const CameraMovingTimesSettings& times = settings.HeroCameraMoving;
      const float speed = settings.AverageRotationCameraSpeed;
      const float turning = takesTime ? times.CameraRotationTime : speed > 0 ? _ride.Length() / speed : 0;
      CameraRide turn = _ride;
      move.LookPoint = _ride.Go(target, seconds, times.CameraMovingTime, settings.CameraMovingByRotationEase);
      return turn.Go(target, seconds, turning, settings.CameraRotationEase);
    }
    move.LookPoint =
        takesTime ? _ride.Go(target, seconds, settings.PositionCameraAnimationTime, settings.CameraMovingEase)
                  : Approach(move.LookPoint, isSameTarget ? oldTarget : target, target,
                             settings.AverageCameraSpeed, seconds);
    return move.LookPoint;
  }

  std::optional<glm::vec3> ChooseTarget(const CameraSettings& settings, const glm::vec3& lag) {
    Engine::World& world = GetWorld();
    for (auto [entity, target, transform] : world.Query<C_CameraTemporaryTarget, const C_Transform>()) {
      if (!target.Sequence.IsAlive()) LookFor(entity, target);
      return PointOf(transform, target.Offset);
    }
    for (auto [entity, target, transform] :
         world.Query<const C_CameraStaticTarget, const C_Transform>().None<C_CameraTarget>())
      return PointOf(transform, target.Offset);
    // The hero has a static target of his own until his first step. Whatever a scene shows comes before it.
    for (auto [entity, target, transform] :
         world.Query<const C_CameraStaticTarget, const C_Transform>().With<C_CameraTarget>())
      return PointOf(transform, target.Offset);
    for (auto [entity, transform] : world.Query<const C_Transform>().With<C_CameraTarget>())
      return PointOf(transform, glm::vec3(settings.CameraTargetDistanceFromHero)) + lag;
    return std::nullopt;
  }

  // The camera lags behind a hero who runs. The point that it follows runs ahead of him by the same distance,
  // so that the picture shows as much of his way as it should.
  glm::vec3 FindLag(const CameraSettings& settings, float seconds) {
    constexpr float FastestRun = 20;
    for (auto [hero, transform] : GetWorld().Query<const C_Transform>().With<C_CameraTarget>()) {
      const glm::vec3 step = transform.Position - std::exchange(_heroPlace, transform.Position);
      const bool lags = settings.DependenceType == CameraAnimationDependenceType::Velocity &&
                        settings.AverageCameraSpeed > 0 && glm::length(step) < FastestRun * seconds;
      if (lags) return step / (seconds * settings.AverageCameraSpeed);
    }
    return glm::vec3(0);
  }

  glm::vec3 FindLean(const glm::vec3& lookPoint, float share) {
    for (auto [hex, config] : GetWorld().Query<const C_HexConfig>().With<C_LockableLockState_Unlocking>())
      return (config.HexConfig->Position() - lookPoint) * share;
    return glm::vec3(0);
  }

  // After a while the camera goes back by itself.
  void LookFor(Entity entity, C_CameraTemporaryTarget& target) {
    const CameraMovingTimesSettings& times = SettingsOf(GetWorld()).QuestCameraMoving;
    target.Sequence =
        Engine::Sequence()
            .Wait(std::max(0.0f, 2 * times.CameraMovingTime + target.Duration + times.CameraRotationTime))
            .OnCompleted([world = Engine::Ref(&GetWorld()), entity, finished = target.OnFinishLook] {
              if (world) world->Enable<C_CameraTemporaryTarget>(entity, false);
              if (finished) finished();
            });
  }

  void OnDestroy() override {
    for (auto [entity, target] : GetWorld().Query<C_CameraTemporaryTarget>()) target.Sequence.Kill();
  }

  // The hero never walks so far within one frame.
  static constexpr float LongestStep = 3;
  bool _hasStarted = false;
  glm::vec3 _lean{0};
  glm::vec3 _heroPlace{0};
  CameraRide _ride;
};

// The camera comes closer when there is a fight, and goes back slowly. When the hero falls, it shows at once
// him and what struck him.
class S_FightCamera final : public Engine::System {
  void OnUpdate() override {
    constexpr float ViewOfFall = 0.68f;
    constexpr float Speed = 1.6f, FallSpeed = 5;
    const bool isFalling = IsHeroFalling();
    const float wanted = isFalling                  ? ViewOfFall
                         : IsHeroHunted(GetWorld()) ? SettingsOf(GetWorld()).ViewInFights
                                                    : 1;
    const float speed = isFalling ? FallSpeed : Speed;
    const float share = 1 - std::exp(-speed * static_cast<float>(GetClock().FrameTime()));
    Show(glm::mix(_view, wanted, share));
  }
  void OnDestroy() override { Show(1); }

  bool IsHeroFalling() {
    Engine::World& world = GetWorld();
    for (auto [hero, respawn, health] :
         world.Query<const C_Respawn, const C_HealthPoints>().With<C_HeroTag>()) {
      return health.HealthPoints <= 0 && respawn.CurrentState <= RespawnState::Despawning;
    }
    return false;
  }

  // The camera's size is multiplied, not set, because other code changes it as well.
  void Show(float view) {
    if (Engine::Camera* const camera = Engine::Camera::Main()) camera->OrthographicSize *= view / _view;
    _view = view;
  }

  float _view = 1;
};

class S_HeroCameraAtStart final : public Engine::System {
  void OnUpdate() override {
    const Entity hero = GetWorld().SingleEntity<C_PlayerMoveInput>();
    if (GetWorld().At<C_PlayerMoveInput>(hero).Value == glm::vec2(0)) return;
    GetWorld().Enable<C_CameraStaticTarget>(hero, false);
    SwitchOn(false);
  }
};

// While the hero uses a workshop, the camera looks at it.
class S_CameraStaticTargetsChange final : public Engine::System {
  void OnUpdate() override {
    const auto objects = GetWorld().Query<const C_Interaction>().Any<C_WorkbenchTag, C_ConverterTag>();
    for (auto [object, interaction] : objects) {
      if (interaction.State != ProcessState::InProcess)
        GetWorld().Enable<C_CameraStaticTarget>(object, interaction.State == ProcessState::JustStarted);
    }
  }
};

}  // namespace

void KickCamera(Engine::World& world, const glm::vec3& kick) {
  C_CameraMove* const move = world.TrySingle<C_CameraMove>();
  if (!move) return;
  move->Kick = kick;
  move->KickAge = 0;
}

void AddCamera(Engine::World& world) {
  world.Add<C_CameraMove>(world.Create("Camera"));
  AddSystems<ViewGroup, S_CameraMove, S_FightCamera>(world);
}

void AddCameraSystems(Engine::World& world) {
  AddSystems<PreLogicGroup, S_HeroCameraAtStart>(world);
  AddSystems<PreViewGroup, S_CameraStaticTargetsChange>(world);
}

}  // namespace Varnholt::Client
