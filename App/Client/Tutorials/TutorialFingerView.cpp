#include "App/Client/Tutorials/TutorialFingerView.h"

#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Quests/RewardQuestView.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Canvas.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(TutorialFingerView, _id, _onlyDaily, _handler, _finger, _ring);

namespace {

std::vector<TutorialFingerView*> ActiveFingers() {
  std::vector<TutorialFingerView*> fingers;
  const auto* const scene = ManagerFactory::Get<UIManager>().Find<SceneObjectsRegistry>();
  if (!scene) return fingers;
  scene->Object().VisitTree<TutorialFingerView>([&](TutorialFingerView& finger) {
    if (finger.IsActive()) fingers.push_back(&finger);
  });
  return fingers;
}

int SortingOrderAt(const Engine::SceneObject& object) {
  const Engine::Canvas* canvas = Engine::Canvas::Above(object);
  while (!canvas->IsSorted()) canvas = Engine::Canvas::Above(*canvas->Object().Parent());
  return canvas->SortingOrder();
}

// Whether a touch at this pixel reaches what the finger points at. That may be scrolled out of its list, or
// lie below something else, such as a talk.
bool IsInReach(const Engine::SceneObject& goal, const glm::vec2& pixel) {
  const std::vector<Engine::SceneObject*> hits = Engine::Application::Current().GetInterface().HitsAt(pixel);
  return !hits.empty() && (hits.front() == &goal || hits.front()->IsBelow(goal));
}

// No finger leads away from a fight, nor from a quest's reward, which has a finger of its own. While a window
// is open, both wait.
bool HasBetterToDo() {
  const auto world = Engine::Application::Current().GetWorlds().Find("ClientWorld");
  const UIManager& ui = ManagerFactory::Get<UIManager>();
  if (!world || ui.Windows.OpenedCount() > 0) return false;
  const auto* const reward = ui.Find<RewardQuestView>();
  return IsHeroFighting(*world) || (reward && reward->IsActive());
}

// Whether the daily finger has not been seen today. From now on it has.
bool TakeTurnOfToday() {
  const std::string today = Engine::ToIsoText(Engine::Application::Current().GetClock().Now().Date());
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  if (saves.LoadString(ClientSaveType::DailyFingerDay) == today) return false;
  saves.Save(ClientSaveType::DailyFingerDay, today);
  return true;
}

}  // namespace

bool TutorialFingerView::ShowFinger(std::string_view id) {
  const std::vector<TutorialFingerView*> fingers = ActiveFingers();
  const auto found = std::find_if(fingers.begin(), fingers.end(),
                                  [&](const TutorialFingerView* finger) { return finger->_id == id; });
  if (found == fingers.end()) return false;
  (*found)->Show();
  return true;
}

void TutorialFingerView::HideAllFingers() {
  for (TutorialFingerView* const finger : ActiveFingers()) finger->Hide();
}

void TutorialFingerView::Show() {
  constexpr double TapTime = 0.2;
  Hide();
  _handler->SetActive(true);
  SetSeen(false);
  _isFree = true;
  _secondsToNextLook = _secondsSeen = 0;
  // The finger lies above all that its window shows, and below windows that open later.
  _handler->Find<Engine::Canvas>()->SetSortingOrder(SortingOrderAt(Object()));
  _fingerSequence =
      Engine::Sequence()
          .Wait(TapTime)
          .Append(Engine::TurnBy(*_finger, {0, 0, 13}, TapTime).Loops(2, Engine::LoopMode::BackAndForth))
          .Append(Engine::ScaleTo(_ring->Object(), 1.4f, 0.6).From(0.3f))
          .Join(Engine::Animate(*_ring, &Engine::CanvasGroup::Alpha, &Engine::CanvasGroup::SetAlpha, 0, 0.6)
                    .From(1))
          .Loops(-1)
          .TiedTo(Object());
}

// The finger hides while a touch would miss its goal. It looks only now and then, because that takes a walk
// through the whole interface.
void TutorialFingerView::OnFrame() {
  constexpr double TimeBetweenLooks = 0.25, Patience = 20;
  if (!_handler->IsActive()) return;
  const double time = Engine::Application::Current().GetClock().FrameTime();
  if (_finger->IsActive()) _secondsSeen += time;
  if (_secondsSeen > Patience) return Hide();
  _secondsToNextLook -= time;
  if (_secondsToNextLook > 0) return;
  _secondsToNextLook = TimeBetweenLooks;
  const bool isFree =
      !HasBetterToDo() && IsInReach(*Object().Parent(), Engine::Rect::Of(Object()).OnScreen().Center());
  // It comes back only if it is free for a while: after a last talk, the quest's reward takes a moment.
  const bool isSeen = std::exchange(_isFree, isFree) && isFree;
  if (_onlyDaily && isSeen && !_finger->IsActive() && !TakeTurnOfToday()) return Hide();
  SetSeen(isSeen);
}

void TutorialFingerView::SetSeen(bool isSeen) {
  _finger->SetActive(isSeen);
  _ring->Object().SetActive(isSeen);
}

void TutorialFingerView::Hide() {
  _fingerSequence.Kill();
  _finger->GetTransform().SetLocalRotation({1, 0, 0, 0});
  _ring->SetAlpha(0);
  _handler->SetActive(false);
}

}  // namespace Varnholt::Client
