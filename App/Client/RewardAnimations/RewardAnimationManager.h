#pragma once

#include <optional>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Motion/Tween.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

// Little pictures of what the player has got, which fly over everything else to where it is kept. All
// sequences start by themselves, and may also become part of others.
class RewardAnimationManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // What a quest gives flies to its counter in the HUD. Nothing flies where there is none.
  Engine::Tween GetRewardAnimationSequence(const Common::ItemAmount& reward, Engine::SceneObject& start);

  // What was bought or won flies to its RewardTarget, with up to so many pictures. Call this before the hero
  // has it: a counter of money waits for what flies there, and counts it.
  Engine::Tween CreateRewardAnimation(const Common::ItemAmount& bought, Engine::SceneObject& start,
                                      std::optional<int> iconCount = {});
  // All that came at once, one after the other: outfits first, then tools, money and resources.
  Engine::Tween GenerateBuyListResourcesAnimation(const Common::ItemAmounts& bought,
                                                  Engine::SceneObject& start);

  // Everything that flies arrives at once.
  void StopAllAnimations();
  void Reset() override { StopAllAnimations(); }

 private:
  Engine::Tween Remember(const Engine::Tween& animation);

  std::vector<Engine::Tween> _animations;
};

}  // namespace Varnholt::Client
