#pragma once

#include <functional>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Motion/Tween.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

class CurrencyPanel;

struct RewardAnimationData {
  Common::ItemType ItemType = Common::ItemType::None;
  // Which tier of a tool, or which feature.
  int ItemData = 0;
  int IconCount = 1;
  // The pictures come out somewhere on the first, which may also be on the map, and end on the other.
  Engine::SceneObject& Start;
  Engine::SceneObject& End;
  // When the first picture comes, when each one arrives, and when all have.
  std::function<void()> Started = {}, Arrived = {}, Ended = {};
};

// Little pictures of what the player has got, which fly over everything else to where it is counted. All
// sequences start by themselves, and may also become part of others.
class RewardAnimationManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  // To the counter of the HUD. Nothing flies where none shows the item.
  Engine::Tween GetRewardAnimationSequence(const Common::ItemAmount& reward, Engine::SceneObject& start);
  // Money that the hero is about to get. From this call on the counter waits for it, and counts what arrives.
  Engine::Tween CreateCurrencyAnimation(const Common::ItemAmount& reward, int iconCount,
                                        Engine::SceneObject& start, CurrencyPanel& counter);
  Engine::Tween CreateRewardAnimation(const RewardAnimationData& data);
  // One after the other.
  Engine::Tween CreateRewardAnimation(const std::vector<RewardAnimationData>& list);
  // All that was bought at once, to the counters of the HUD.
  Engine::Tween CreateRewardAnimation(const Common::ItemAmounts& bought, Engine::SceneObject& start);

  // Everything is at once where it was to fly.
  void StopAllAnimations();
  void Reset() override { StopAllAnimations(); }

 private:
  Engine::Tween Fly(const RewardAnimationData& data) const;
  Engine::Tween Remember(const Engine::Tween& animation);

  std::vector<Engine::Tween> _animations;
};

}  // namespace Varnholt::Client
