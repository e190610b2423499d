#include <algorithm>
#include <glm/geometric.hpp>
#include <vector>

#include "App/Client/Deposits/BuildDeposits.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Camera.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// Whether somebody who stands there is behind the crown of a tree.
bool Covers(const glm::vec3& tree, const glm::vec3& somebody, const glm::vec3& view) {
  constexpr glm::vec3 Crown{0, 1.9f, 0}, Body{0, 1.1f, 0};
  constexpr float CrownRadius = 1.2f, LeastDistance = 0.7f;
  const glm::vec3 way = somebody + Body - (tree + Crown);
  const float behind = glm::dot(way, view);
  return behind > LeastDistance && glm::distance(way, behind * view) < CrownRadius;
}

// Deposits turn to glass while they hide the hero or monsters that hunt him.
class S_GlassDeposits final : public Engine::System {
  void OnUpdate() override {
    constexpr float Glass = 0.4f, FadeTime = 0.2f;
    const Engine::Camera* const camera = Engine::Camera::Main();
    if (!camera) return;
    const glm::vec3 view = camera->Object().GetTransform().Forward();
    const float step = static_cast<float>(GetClock().FrameTime()) / FadeTime;
    std::vector<glm::vec3> fighters = FindHunters(GetWorld());
    for (auto [hero, place] : GetWorld().Query<const C_Transform>().With<C_HeroTag>())
      fighters.push_back(place.Position);
    for (auto [deposit, holder, place] : GetWorld().Query<const C_DepositView, const C_Transform>()) {
      const auto isHidden = [&tree = place.Position, &view](const glm::vec3& fighter) {
        return Covers(tree, fighter, view);
      };
      const bool isInTheWay =
          holder.View->CurrentStage() > 0 && std::any_of(fighters.begin(), fighters.end(), isHidden);
      holder.View->FadeTowards(isInTheWay ? Glass : 1, step);
    }
  }
};

}  // namespace

void AddGlassDeposits(Engine::World& world) {
  AddSystems<ViewGroup, S_GlassDeposits>(world);
}

}  // namespace Varnholt::Client
