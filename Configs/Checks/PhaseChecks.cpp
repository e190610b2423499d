#include "Configs/Checks/PhaseChecks.h"

#include <algorithm>
#include <functional>
#include <set>

#include "Configs/Checks/DataWalk.h"
#include "Configs/Checks/MapScenes.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Configs/Quests/QuestPhaseConfigs.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"

namespace Varnholt::Common {
namespace {

// Calls `visit` with the object, if a map has it in the list.
template <class T>
void VisitObject(const GameConfig& config, std::vector<T> MapConfig::*list, const FullIdTag& tag,
                 const std::function<void(const T&)>& visit) {
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) {
    if (const T* const object = FindFirst((*map).*list, &T::FullIdTag, tag)) visit(*object);
  }
}

// Why the object cannot become what the phase makes of it; empty when it can.
std::string FaultOf(const GameConfig& config, const SceneResult& result) {
  const ObjectType type = result.Object.ObjectType;
  std::string fault;
  const auto needPlace = [&](const ObstaclePlacementConfig& obstacle) {
    const auto* const others =
        dynamic_cast<const TransformsAdditionalConfig*>(obstacle.AdditionalConfig.get());
    const int count = others ? static_cast<int>(others->Transforms.size()) : 0;
    fault = result.Place >= -1 && result.Place < count
                ? ""
                : fmt::format("its TransformsAdditionalConfig has no place {}", result.Place);
  };
  switch (result.Trace) {
    case Trace::MonsterAwake:
    case Trace::MonsterPeaceful: return type == ObjectType::Monster ? "" : "only monsters do that";
    case Trace::ObstaclePlace:
      fault = "only obstacles have other places";
      VisitObject<ObstacleConfig>(config, &MapConfig::Obstacles, result.Object, needPlace);
      VisitObject<StateableObstacleConfig>(config, &MapConfig::StateableObstacles, result.Object, needPlace);
      return fault;
    case Trace::ObstacleState:
      fault = "only stateable obstacles have states";
      VisitObject<StateableObstacleConfig>(
          config, &MapConfig::StateableObstacles, result.Object, [&](const auto& obstacle) {
            const auto& states =
                config.GameObjectConfigs.GetStateableObstacleTypeConfig(obstacle.Type).States;
            fault = result.State < std::ssize(states) ? "" : fmt::format("it has no state {}", result.State);
          });
      return fault;
    case Trace::AreaShown:
      if (type == ObjectType::Obstacle || type == ObjectType::StateableObstacle) return {};
      fault = "only obstacles and lockable objects have an area in which the hero uses them";
      // Its platform waits until the area is hidden again.
      VisitObject<LockableObjectConfig>(
          config, &MapConfig::LockableObjects, result.Object, [&](const auto& object) {
            fault =
                !result.IsOn || object.InteractionAreaScenario ? "" : "it needs an InteractionAreaScenario";
          });
      return fault;
    case Trace::TurnedOn:
      return type == ObjectType::LockableObject
                 ? ""
                 : "only lockable objects and stateable obstacles can leave the map";
    case Trace::None:
    case Trace::Unsaved:
    case Trace::Token: return {};
  }
  return {};
}

// Whether the phase only reaches objects of the map that the hero is on. What quests and opened things have
// done to others is made up for when he gets there.
bool IsForThisMap(const SceneResult& result) {
  return result.Trace == Trace::MonsterPeaceful || result.Trace == Trace::AreaShown ||
         result.Trace == Trace::TurnedOn || (result.Trace == Trace::ObstacleState && result.State < 0);
}

// Whether it works when the hero comes near.
bool IsForWhoComes(const IObstacleAdditionalConfig* config) {
  return dynamic_cast<const InteractableObjectDamageConfig*>(config) ||
         dynamic_cast<const ObstacleBonusAdditionalConfig*>(config) ||
         dynamic_cast<const RunScenarioObstacleAdditionalConfig*>(config);
}

class PhaseCheck {
 public:
  PhaseCheck(const GameConfig& config, Problems& problems) : _config(config), _problems(problems) {
    for (const std::shared_ptr<MapConfig>& map : config.MapConfigs)
      VisitTags(*map, [&](const FullIdTag& tag, const PlacementConfig&) { _tags.insert(tag); });
  }

  void CheckQuests() {
    WalkData(QuestTreeConfig::Description(), &_config.QuestTreeConfig, "QuestTreeConfig", _visit);
  }

  // After the quests, which begin some of them.
  void CheckScenes() {
    for (const MapScene& scene : FindMapScenes(_config)) {
      // Scenes that fit many maps get their objects from the map.
      if (!scene.IsTemplate) _begun.insert(scene.Scene->Id);
      CheckMeeting(scene);
    }
    for (const std::shared_ptr<ScenarioConfig>& scene : _config.ScenariosConfig.Scenarios) {
      _isForThisMap = _begun.contains(scene->Id);
      WalkData(ScenarioConfig::Description(), scene.get(), "scenarios/" + scene->Id, _visit);
    }
  }

  // After the scenes, which may let the hero use them.
  void CheckObstacles() {
    for (const std::shared_ptr<MapConfig>& map : _config.MapConfigs) {
      for (const ObstacleConfig& obstacle : map->Obstacles) {
        const bool isPortal = obstacle.Type == ObstacleType::TimePortal;
        const bool isForgotten =
            !obstacle.IsInteractionEnable && IsForWhoComes(obstacle.AdditionalConfig.get());
        if ((isPortal || isForgotten) && !IsAreaShownAtFirst(obstacle) &&
            !_shown.contains(obstacle.FullIdTag))
          _problems.Add(PlaceOf(*map, "obstacle", obstacle),
                        "{} without \"IsInteractionEnable\": true, or a SetInteractionAreaVisibilityOnObject",
                        isPortal ? "nobody can step through it" : "its AdditionalConfig does nothing");
      }
    }
  }

 private:
  void Visit(const std::string& place, const Engine::Field& field, const Engine::Type& type,
             const void* value) {
    if (&type == &Engine::TypeOf<std::shared_ptr<IQuestPhaseConfig>>()) {
      const auto& phase = *static_cast<const std::shared_ptr<IQuestPhaseConfig>*>(value);
      // What nobody in particular gives is the hero's, too.
      _needsObject = !dynamic_cast<const GiveResourceFromObjectQuestPhaseConfig*>(phase.get());
      CheckResult(place, phase->Result());
    } else if (&type == &Engine::TypeOf<std::shared_ptr<IScenarioPhaseConfig>>()) {
      const auto& phase = *static_cast<const std::shared_ptr<IScenarioPhaseConfig>*>(value);
      _needsObject =
          _isForThisMap && !dynamic_cast<const GiveResourceFromObject_ScenarioPhaseConfig*>(phase.get());
      CheckResult(place, phase->Result());
      const auto* const look =
          dynamic_cast<const SetCameraStaticTargetActivity_ScenarioPhaseConfig*>(phase.get());
      if (look && IsNameless(look->FullIdTag.ObjectType))
        _problems.Add(place, "the camera cannot find {}: name the hex on which it stands",
                      look->FullIdTag.ToString());
    } else if (&type == &Engine::TypeOf<FullIdTag>()) {
      CheckTag(place, *static_cast<const FullIdTag*>(value));
    } else if (field.Name == "Token") {
      if (static_cast<const std::string*>(value)->empty()) _problems.Add(place, "it must be stated");
    } else if (field.Name == "DialogId") {
      const std::string& id = *static_cast<const std::string*>(value);
      _dialogs.insert(id);
      if (!_config.DialogsConfig.GetDialog(id)) _problems.Add(place, "there is no dialogue {}", id);
    } else if (field.Name == "ScenarioId") {
      const std::string& id = *static_cast<const std::string*>(value);
      _begun.insert(id);
      if (!_config.ScenariosConfig.GetScenarioById(id)) _problems.Add(place, "there is no scenario {}", id);
    }
  }

  void CheckTag(const std::string& place, const FullIdTag& tag) {
    if (_tags.contains(tag)) return;
    if (!tag.Id.empty() && tag.ObjectType == ObjectType::ContractProvider) {
      _problems.Add(place, "nothing can name a trader: he comes with his land, and stays");
    } else if (!tag.Id.empty()) {
      _problems.Add(place, "there is no {}", tag.ToString());
    } else if (_needsObject) {
      _problems.Add(place, "it must be stated");
    }
  }

  void CheckResult(const std::string& place, const SceneResult& result) {
    if (result.Trace == Trace::AreaShown && result.IsOn) _shown.insert(result.Object);
    if (!_tags.contains(result.Object)) return;
    _problems.Try(place, [&] {
      if (const std::string fault = FaultOf(_config, result); !fault.empty())
        _problems.Add(place, "{}: {}", result.Object.ToString(), fault);
    });
  }

  // No save knows that the hero has been there, unless a quest waits for it.
  void CheckMeeting(const MapScene& scene) {
    const bool isKnown = !scene.Area || scene.Source.ObjectType == ObjectType::InteractionButton ||
                         std::ranges::any_of(_dialogs, [&](const std::string& dialog) {
                           return scene.Scene->ShowsDialog(dialog);
                         });
    if (isKnown) return;
    for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Scene->Phases) {
      const SceneResult result = phase->Result();
      if (IsForThisMap(result) && result.Object.MapId != scene.Map->Id && _tags.contains(result.Object))
        _problems.Add("scenarios/" + scene.Scene->Id,
                      "{} is out of reach from {}: let a button or a quest begin the scene",
                      result.Object.ToString(), scene.Source.ToString());
    }
  }

  const GameConfig& _config;
  Problems& _problems;
  const VisitValue _visit = std::bind_front(&PhaseCheck::Visit, this);
  std::set<FullIdTag> _tags;
  // The scenes that play with the objects that they name.
  std::set<std::string> _begun;
  std::set<std::string> _dialogs;
  // What the hero can use once a scene or a quest has said so.
  std::set<FullIdTag> _shown;
  bool _isForThisMap = false;
  // Whether the phase does nothing, or waits for ever, without its object.
  bool _needsObject = false;
};

}  // namespace

void CheckPhases(const GameConfig& config, Problems& problems) {
  PhaseCheck check(config, problems);
  check.CheckQuests();
  check.CheckScenes();
  check.CheckObstacles();
}

}  // namespace Varnholt::Common
