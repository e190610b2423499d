#include <glm/geometric.hpp>

#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hexes/Walking.h"
#include "App/Client/Input/InputManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Camera.h"

namespace Varnholt::Client {

using namespace Common;

// Takes over what the player wants. Scenes run between this system and the hero's movement, and may overwrite
// it.
class S_GameInput final : public Engine::System {
  void OnUpdate() override {
    GetWorld().Single<C_PlayerMoveInput>().Value = ManagerFactory::Get<InputManager>().GetInput();
  }
};

namespace {

// Away from the camera is where the stick is pushed up, whatever way the camera looks.
glm::quat FromStickToMap() {
  const Engine::Camera* const camera = Engine::Camera::Main();
  return RotationY(camera ? camera->Object().GetTransform().Angles().y : 0);
}

}  // namespace

class S_HeroMove final : public Engine::System {
  void OnUpdate() override {
    Engine::World& world = GetWorld();
    for (auto [hero, input, speed, transform] :
         world.Query<const C_PlayerMoveInput, const C_MoveSpeed, C_Transform>()) {
      const bool isMoving = input.Value != glm::vec2(0);
      world.Enable<C_IsMovingTag>(hero, isMoving);
      if (!isMoving) continue;
      const glm::vec3 direction =
          glm::normalize(FromStickToMap() * glm::vec3(input.Value.x, 0, input.Value.y));
      transform.Rotation = *Engine::LookRotation(direction);
      const float way = speed.Value * static_cast<float>(GetClock().FrameTime());
      transform.Position = Walk(world, hero, transform.Position, way * direction);
    }
  }
};

namespace {

// Zones are tested against the body, so it has to be where the hero is.
class S_HeroMovableColliderUpdate final : public Engine::System {
 public:
  using After = Engine::Systems<S_HeroMove>;

 private:
  void OnUpdate() override {
    for (auto [hero] : GetWorld().Query<>().With<C_HeroTag, C_IsMovingTag>())
      UpdateHeroColliders(GetWorld(), hero);
  }
};

// An obstacle may step onto the hero, and a door may close on him. Where he could not slide out of it, he
// would be shut in until the next start.
class S_HeroBesideObjects final : public Engine::System {
 public:
  using After = Engine::Systems<S_HeroMovableColliderUpdate>;

 private:
  void OnUpdate() override {
    for (auto [hero, transform] : GetWorld().Query<C_Transform>().With<C_HeroTag, C_IsAlive>()) {
      const std::optional<glm::vec3> place = FindPlaceBeside(GetWorld(), hero, transform.Position);
      if (!place) continue;
      transform.Position = *place;
      UpdateHeroColliders(GetWorld(), hero);
    }
  }
};

}  // namespace

void SteerHeroTo(Engine::World& world, const glm::vec3& place) {
  const Engine::Entity hero = world.SingleEntity<C_PlayerMoveInput>();
  const glm::vec3 way = place - world.At<C_Transform>(hero).Position;
  const glm::vec3 onStick = glm::inverse(FromStickToMap()) * glm::vec3(way.x, 0, way.z);
  const glm::vec2 input(onStick.x, onStick.z);
  const float distance = glm::length(input);
  world.At<C_PlayerMoveInput>(hero).Value = distance > 0 ? input / distance : glm::vec2(0);
}

void AddHeroMovement(Engine::World& world) {
  AddSystems<PreLogicGroup, S_GameInput, S_HeroMove, S_HeroMovableColliderUpdate, S_HeroBesideObjects>(world);
}

}  // namespace Varnholt::Client
