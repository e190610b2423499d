#include "App/Client/Raids/RaidQuestPanel.h"

#include <fmt/core.h>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Raids/RaidPopups.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Vibration/VibrationManager.h"
#include "App/Client/Widgets/Confetti.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/UnitEvents.h"
#include "App/Common/Raids/RaidRewards.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RaidQuestPanel, _activeQuestPanel, _progressSlider, _progressText, _completeButton,
                   _confetti);

void RaidQuestPanel::SetWorld(Engine::World& world) {
  Reset();
  const MapConfig& map = *world.Single<C_CurrentMapConfig>().MapConfig;
  if (map.MapProperties.MapType != MapType::Raid) return;
  Object().SetActive(true);
  const int total = static_cast<int>(map.Monsters.size());
  _progressSlider->SetMaxValue(static_cast<float>(total));
  const auto count = [this, &world, total] {
    const int killed = CountKilledMonsters(world);
    _progressSlider->SetValue(static_cast<float>(killed));
    _progressText->SetText(fmt::format("{}/{}", killed, total));
  };
  count();
  const DiContext& services = ServicesOf(world);
  _subscriptions += services.Need<EventManager>().Subscribe<MonsterKillEvent>(
      [count](const MonsterKillEvent&) { count(); });
  _subscriptions += services.Need<ChangesManager>().Subscribe<C_RaidState>(
      world.SingleEntity<C_RaidTag>(), [this, &world] { ShowState(world.Single<C_RaidState>().State); });
  _subscriptions += _completeButton->Clicked.Subscribe(
      [] { ManagerFactory::Get<UIManager>().Windows.Open<RaidRewardPopup>(); });
}

void RaidQuestPanel::ShowState(RaidState state) {
  const bool isWon = state == RaidState::Completed;
  // The panel leaves once the reward has been collected.
  Object().SetActive(state != RaidState::Collected);
  _activeQuestPanel->SetActive(!isWon);
  _completeButton->Object().SetActive(isWon);
  if (isWon && !_hint.IsAlive()) Celebrate();
}

void RaidQuestPanel::Celebrate() {
  constexpr int ChipCount = 120;
  constexpr double Pause = 1;
  _confetti->Throw(ChipCount);
  ManagerFactory::Get<SoundManager>().PlaySound(SoundType::QuestComplete);
  ManagerFactory::Get<VibrationManager>().PlayVibration(VibrationPlacement::QuestCompleted);
  _hint = Engine::Sequence()
              .Append(ManagerFactory::Get<StandardAnimationManager>().GetStandardAnimationByType(
                  StandardAnimationType::DefaultScaleBounce, _completeButton->Object()))
              .Wait(Pause)
              .Loops(-1)
              .TiedTo(_completeButton->Object());
}

void RaidQuestPanel::Reset() {
  _subscriptions.Clear();
  _hint.Kill();
  Object().SetActive(false);
}

}  // namespace Varnholt::Client
