#include "App/Client/Offers/DynamicOfferButtonsPanel.h"

#include "App/Client/Ads/Interstitials.h"
#include "App/Client/LoadingScreen/LoadingScreenManager.h"
#include "App/Client/Offers/HUDOfferButtonView.h"
#include "App/Client/Offers/LimitedOfferManager.h"
#include "App/Client/Offers/OfferPopup.h"
#include "App/Client/Offers/RunningOffers.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Quests.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Shop/Offers.h"
#include "Configs/Lookup.h"
#include "Configs/Shop/OfferConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(DynamicOfferButtonsPanel, _buttons, _maxOfferIconsAmount);

namespace {

bool ShowsAt(const OfferConfig& offer, OfferShowTriggerType moment) {
  return FindFirst(offer.PossibleShowTriggerData, &OfferShowTriggerData::TriggerType, moment);
}

bool IsRunning(Engine::World& world, Engine::Entity offer) {
  return world.At<C_OfferStatus>(offer).Status == OfferStatusType::InProgress;
}

// Whether the player still has to take what his last quest gives.
bool IsRewardWaiting(Engine::World& world) {
  const Engine::Entity quest = world.TrySingleEntity<C_ActiveQuestTag>();
  return quest && world.At<C_QuestState>(quest).State == QuestState::Completed;
}

// Whether a popup would cover nothing that the player does, watches or still has to take. A raid is one long
// fight.
bool IsPlayerFree(Engine::World& world) {
  return !ManagerFactory::Get<LoadingScreenManager>().IsCovering() && !IsOnRaid(world) &&
         !WouldDisturb(world) && !ManagerFactory::Get<ScenarioManager>().HasActiveScenarios() &&
         !IsRewardWaiting(world);
}

}  // namespace

void DynamicOfferButtonsPanel::SetWorld(Engine::World& world) {
  Reset();
  _world = world;
  for (auto [offer] : world.Query<>().With<C_OfferTag>()) {
    _subscriptions += ManagerFactory::Get<ChangesManager>().SubscribeWithoutInvoke<C_OfferStatus>(
        offer, [this, offer = offer] { OnStatusChanged(offer); });
  }
  // Only offers that begin during play may have to wait.
  _shownOffers = GetRunningOffers(world);
  ShowRunningOffers();
}

void DynamicOfferButtonsPanel::Reset() {
  _subscriptions.Clear();
  _start.Stop();
  _isPause = false;
  _buttons->Clear();
  _shownOffers.clear();
  _world = nullptr;
}

void DynamicOfferButtonsPanel::ShowRunningOffers() {
  // On a raid the buttons would hide monsters.
  const size_t most = IsOnRaid(*_world) ? 0 : _maxOfferIconsAmount;
  std::vector<Engine::Entity> offers = GetRunningOffersByUrgency(*_world);
  if (offers.size() > most) offers.resize(most);
  std::erase_if(offers, [this](Engine::Entity offer) {
    return HasToWait(offer) && std::ranges::find(_shownOffers, offer) == _shownOffers.end();
  });
  _shownOffers = std::move(offers);
  _buttons->Show<HUDOfferButtonView>(
      _shownOffers, [this](HUDOfferButtonView& view, Engine::Entity offer) { view.SetData(*_world, offer); });
}

void DynamicOfferButtonsPanel::OnStatusChanged(Engine::Entity offer) {
  ShowRunningOffers();
  // Until the start sequence is over, that decides when popups of offers are shown.
  if (!ManagerFactory::Get<ClientGameManager>().State.IsStartSequenceFinished) return;
  const OfferConfig& config = *_world->At<C_OfferConfig>(offer).Config;
  if (IsRunning(*_world, offer) && ShowsAt(config, OfferShowTriggerType::OnStarted))
    _begun = config.InternalId;
}

void DynamicOfferButtonsPanel::OnFrame() {
  if (!_world) return;
  // Each further purchase makes the pause longer.
  if (std::exchange(_isPause, IsPause()) && !_isPause) ShowRunningOffers();
  if (!_begun.empty() && IsPlayerFree(*_world)) ShowBegunOffer();
}

void DynamicOfferButtonsPanel::ShowBegunOffer() {
  const Engine::Entity offer = FindOffer(*_world, _begun);
  if (offer && HasToWait(offer)) return;
  _begun.clear();
  if (offer && IsRunning(*_world, offer)) OpenOfferPopup(*_world, {.Offer = offer});
}

bool DynamicOfferButtonsPanel::HasToWait(Engine::Entity offer) const {
  return _world->At<C_OfferConfig>(offer).Config->IsRepeatable && IsPause();
}

bool DynamicOfferButtonsPanel::IsPause() {
  const double length = ManagerFactory::Get<SettingsManager>()
                            .GetGameSettings()
                            .StandardAnimationSettings.HUDOfferButtonViewShowDelayInSeconds;
  return Engine::Application::Current().GetClock().UtcNow() <
         ManagerFactory::Get<LimitedOfferManager>().LastPurchaseTime().AddSeconds(length);
}

void DynamicOfferButtonsPanel::ShowOfferAtStart(std::function<void()> shown) {
  _start = Engine::StartRoutine(Object(), ShowOne(std::move(shown)));
}

Engine::Routine DynamicOfferButtonsPanel::ShowOne(std::function<void()> shown) {
  for (const Engine::Entity offer : GetRunningOffersByUrgency(*_world)) {
    if (!ShowsAt(*_world->At<C_OfferConfig>(offer).Config, OfferShowTriggerType::OnLaunch)) continue;
    const auto isOpen = std::make_shared<bool>(true);
    const auto close = [isOpen] { *isOpen = false; };
    OpenOfferPopup(*_world, {.Offer = offer, .OnPurchaseAnimationEnded = close, .OnClosed = close});
    const auto isClosed = [isOpen] { return !*isOpen; };
    co_await Engine::Until(isClosed);
    break;
  }
  if (shown) shown();
}

}  // namespace Varnholt::Client
