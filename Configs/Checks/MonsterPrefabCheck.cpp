/*
 * Compares what the configs say of monsters with the prefabs and clips they are shown with. The
 * first pass collects the calls that a monster's clips make and looks for those its AttackType
 * needs. The second looks at whatever the monsters' views throw. Both write into one list of
 * problems, which comes back as lines and is empty when all fits.
 */
#include "Configs/Checks/MonsterPrefabCheck.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/Problems.h"
#include "Configs/GameConfig.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Motion/Animator.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Settings/GameSettings.h"

namespace Varnholt::Common {
namespace {

// What the clips of a monster that strikes like this have to tell, and a file that shows how.
struct Telling {
  // Each of them must occur in some clip of the monster.
  std::vector<std::string> Calls;
  // Goes only into the message, as the name of a clips file to compare with.
  std::string_view Example;
};

// The tables are static, so the reference stays valid after the return. An attack type without a
// case of its own is held to the calls of strikes.
const Telling& TellingOf(MonsterAttackType attack) {
  static const Telling strikes{{"HitAnimationTriggerCallback", "SwingEndAnimationTriggerCallback"}, "Grump"},
      throws{{"AimStartTriggerCallback", "ShotTriggerCallback", "SwingEndAnimationTriggerCallback"},
             "GrumpThrower"},
      goesOn{{"SwingStartAnimationTriggerCallback", "OnAttackFinished"}, "GrumpRoarer"};
  switch (attack) {
    case MonsterAttackType::Ranged: return throws;
    case MonsterAttackType::Deal: return goesOn;
    default: return strikes;
  }
}

// Puts the calls of all states together, so it does not matter which clip makes a call. States
// without a clip add nothing.
std::set<std::string> ListCalls(const Engine::AnimatorClips& clips) {
  std::set<std::string> calls;
  for (const auto& [name, state] : clips.States) {
    if (!state.Playing) continue;
    for (const Engine::ClipEvent& event : state.Playing->Events) calls.insert(event.Call);
  }
  return calls;
}

void CheckClips(const MonsterTypeConfig& monster, const Engine::SceneObject& body, Problems& problems) {
  const Engine::Animator* const animator = body.FindInTree<Engine::Animator>();
  // One that notices nobody never strikes.
  if (!animator || monster.AttentionRange <= 0) return;
  const std::set<std::string> calls = ListCalls(animator->Clips());
  const Telling& telling = TellingOf(monster.AttackType);
  for (const std::string& call : telling.Calls) {
    if (calls.contains(call)) continue;
    // Stops at the first call that is missing: a Ranged monster whose clips only call
    // ShotTriggerCallback is reported for AimStartTriggerCallback alone.
    return problems.Add("UnitsTypeConfigs.Monsters: " + Engine::EnumName(monster.Type),
                        "it is {}, but its clips never call {}, as those of clips/{}.json do",
                        Engine::EnumName(monster.AttackType), call, telling.Example);
  }
}

bool CanFly(const Engine::Prefab& prefab) {
  // The component is recognised by the name of its class, and one without a known class is passed
  // over. If ProjectileView were renamed, the text here would have to follow.
  return std::ranges::any_of(prefab.Template().Components(), [](const auto& component) {
    const Engine::ComponentClass* const known = Engine::ComponentClass::Of(*component);
    return known && known->Name == "ProjectileView";
  });
}

}  // namespace

std::vector<std::string> CheckMonsterPrefabs(const GameConfig& config, const GameSettings& settings,
                                             Engine::Assets& assets) {
  Problems problems;
  for (const MonsterTypeConfig& monster : config.UnitsTypeConfigs.Monsters) {
    // The prefab is found by name alone, so the name of the enum value is part of the asset's key.
    const std::string key = "Monster_" + Engine::EnumName(monster.Type);
    // Only maps with such a monster need it.
    if (assets.Has(Engine::Prefab::AssetKind, key))
      CheckClips(monster, assets.Get<Engine::Prefab>(key)->Template(), problems);
  }
  for (const auto& [type, view] : settings.MonstersSettings.MonsterViews) {
    // A view without a ProjectilePrefab is fine, and the test for it must come before the prefab
    // is read.
    if (view.ProjectilePrefab && !CanFly(*view.ProjectilePrefab))
      problems.Add("settings/MonstersSettings.json", "{}: its ProjectilePrefab needs a ProjectileView",
                   Engine::EnumName(type));
  }
  return problems.All();
}

}  // namespace Varnholt::Common
