#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <unordered_map>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Animations/StandardAnimationTypesConfig.h"
#include "Engine/Motion/Tween.h"

namespace Varnholt::Client {

// Icons that come out of a place one after the other and fly to another one, such as a reward to its counter.
struct ResourcesFlyOut {
  int Count = 1;
  // Seconds from one icon to the next.
  double Delay = 0;
  double FlightTime = 0;
  std::function<Engine::SceneObject&()> MakeIcon;
  std::function<glm::vec3()> StartPosition;
  glm::vec3 EndPosition{0};
  // Called for each icon at the end of its flight: the icon may go.
  std::function<void(Engine::SceneObject&)> IconFinished;
  // Called when the first icon comes, when each icon arrives, and when all have arrived.
  std::function<void()> Started, Arrived, Ended;
};

// Pops, bounces and fades that the design data describe, at most one at a time on each object. What they
// leave out is over at once.
class StandardAnimationManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  using Type = Common::StandardAnimationType;
  enum class WhenStopped { StayThere, Complete };

  void Init(const Common::StandardAnimationTypesConfig& config) { _config = &config; }

  // Animations to build into a sequence. A target that fades needs a CanvasGroup.
  Engine::Tween GetStandardAnimationByType(Type type, Engine::SceneObject& target) const;
  Engine::Tween GetResourcesFlyOutSequence(const ResourcesFlyOut& flyOut) const;

  // Replaces the animation that runs on the target. If this one is replaced in turn, `completed` is called
  // only with `WhenStopped::Complete`.
  void PlayStandardAnimationByType(Type type, Engine::SceneObject& target,
                                   std::function<void()> completed = {},
                                   WhenStopped whenStopped = WhenStopped::StayThere) {
    PlayParallelAnimationsByTypes({type}, target, std::move(completed), whenStopped);
  }
  void PlayParallelAnimationsByTypes(const std::vector<Type>& types, Engine::SceneObject& target,
                                     std::function<void()> completed = {},
                                     WhenStopped whenStopped = WhenStopped::StayThere);
  void PlaySequenceOnTarget(const Engine::Tween& sequence, Engine::SceneObject& target,
                            std::function<void()> completed = {},
                            WhenStopped whenStopped = WhenStopped::StayThere);

  // Lets a panel pop up or shrink away, unless it is like that already. What runs on it is finished first.
  void SetShown(Engine::SceneObject& panel, bool isShown, std::function<void()> completed = {});

  void TryForceStop(const Engine::SceneObject& target);
  bool IsHaveSequenceForTarget(const Engine::SceneObject& target) const;
  // Stops all animations where they are.
  void Reset() override;

 private:
  struct Running {
    Engine::Tween Sequence;
    WhenStopped Then = WhenStopped::StayThere;
  };

  const Common::StandardAnimationConfig& ConfigOf(Type type) const;

  const Common::StandardAnimationTypesConfig* _config = nullptr;
  // The running animations by the id of their object.
  std::unordered_map<int, Running> _running;
};

}  // namespace Varnholt::Client
