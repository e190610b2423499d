/*
 * Completes a scene so that it ends with the player having everything back. For each kind of phase
 * that can take something away, GiveBack finds what is still taken after the last phase and
 * appends a phase that returns it. The work is done on a copy of the scene.
 */
#include "App/Client/Scenarios/SceneReturns.h"

#include <algorithm>

#include "Configs/Scenarios/ScenarioConfig.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

using Phases = std::vector<std::shared_ptr<IScenarioPhaseConfig>>;

// The camera may look at one object after the other.
template <class Config>
bool AreOfSameThing(const Config& one, const Config& other) {
  // Kinds with a tag are told apart by it. For the others there is just one thing to take, so any
  // later phase replaces the earlier one.
  if constexpr (requires { one.FullIdTag; }) return one.FullIdTag == other.FullIdTag;
  return true;
}

// The player has what phases of this kind take as long as their `flag` is `isGiven`.
template <class Config>
void GiveBack(Phases& phases, bool Config::*flag, bool isGiven) {
  std::vector<std::shared_ptr<Config>> taken;
  for (const auto& phase : phases) {
    const auto* const config = dynamic_cast<const Config*>(phase.get());
    if (!config) continue;
    // The latest phase about a thing decides. Camera on A, on B, then off A leaves only B in the
    // list, and one phase that switches B off is appended.
    std::erase_if(taken, [&](const auto& earlier) { return AreOfSameThing(*earlier, *config); });
    if (config->*flag != isGiven) taken.push_back(std::make_shared<Config>(*config));
  }
  // Appending waits until the loop over the phases has ended, since push_back may invalidate its
  // iterators. The flag is changed on copies, not on phases shared with the original scene.
  for (const std::shared_ptr<Config>& phase : taken) {
    (*phase).*flag = isGiven;
    phases.push_back(phase);
  }
}

}  // namespace

std::shared_ptr<const ScenarioConfig> GiveAllBackAtEnd(const ScenarioConfig& scene) {
  const auto whole = std::make_shared<ScenarioConfig>(scene);
  GiveBack(whole->Phases, &SetHeroVisibility_ScenarioPhaseConfig::IsVisible, true);
  GiveBack(whole->Phases, &SetCameraStaticTargetActivity_ScenarioPhaseConfig::IsActive, false);
  GiveBack(whole->Phases, &Fade_ScenarioPhaseConfig::FadeIn, false);
  GiveBack(whole->Phases, &SetHUDVisibility_ScenarioPhaseConfig::IsVisible, true);
  GiveBack(whole->Phases, &SetHeroAttackable_ScenarioPhaseConfig::IsAttackable, true);
  // The appended phases play in the order of these calls, so the touches come back last, after the
  // picture and the HUD.
  GiveBack(whole->Phases, &SetUserInputEnabled_ScenarioPhaseConfig::IsEnabled, true);
  return whole;
}

}  // namespace Varnholt::Client
