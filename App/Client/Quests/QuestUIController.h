#pragma once

#include <set>

#include "App/Client/Ui/IUIView.h"
#include "App/Common/Components/Quests.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Record;
}  // namespace Engine
namespace Varnholt::Common {
struct QuestConfig;
}

namespace Varnholt::Client {

class ActiveQuestView;
class RewardQuestView;

// The player's quest in the HUD: first what he is to do, then what he gets for it, and at the very end that
// there is no other one.
class QuestUIController final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

 private:
  void OnCreated() override;
  // The quest and its progress may change in every frame, and several times in one.
  void OnFrame() override;

  const Common::QuestConfig& Quest() const;
  Common::QuestState State() const;

  void OnActiveQuestChanged();
  void UpdateViewsVisibilityByQuestState();
  void ShowReward();
  void ShowNecessaryResources();
  void CollectQuestReward();
  void OnActiveQuestClick();

  Engine::Ref<ActiveQuestView> _questView;
  Engine::Ref<RewardQuestView> _rewardQuestView;
  Engine::Ref<Engine::Button> _noQuestsLeft;

  Engine::Ref<Engine::World> _world;
  Engine::Entity _quest;
  Common::QuestLocator _shownQuestLocator;
  Common::QuestState _shownState = Common::QuestState::None;
  int _shownProgress = 0;
  // Quests that the player has seen before they were done.
  std::set<int> _progressShownIds;
  Engine::Subscriptions _clicks, _changes;
};

}  // namespace Varnholt::Client
