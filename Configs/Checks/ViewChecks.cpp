#include "Configs/Checks/ViewChecks.h"

#include <algorithm>
#include <set>

#include "Configs/Checks/MapScenes.h"
#include "Configs/Checks/Problems.h"
#include "Configs/Checks/VisitMapObjects.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"
#include "Configs/Obstacles/ObstacleType.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"

namespace Varnholt::Common {
namespace {

// Names the class of components that does what the data ask for.
struct Work {
  FullIdTag Object;
  std::string_view Doer;
};

constexpr std::string_view Module = "ObstacleLandingModuleView";

// No doer when any object can do it. A template gets its landing module from the map.
Work FindWork(const IScenarioPhaseConfig& phase, const MapProperties* map) {
  if (const auto* const land = dynamic_cast<const LandModule_ScenarioPhaseConfig*>(&phase))
    return {map ? map->LandingModuleTagId : land->FullIdTag, Module};
  if (const auto* const doors = dynamic_cast<const DoorLandingModuleControl_ScenarioPhaseConfig*>(&phase))
    return {map ? map->LandingModuleTagId : doors->FullIdTag, Module};
  if (const auto* const start = dynamic_cast<const RocketTakeOff_ScenarioPhaseConfig*>(&phase))
    return {start->FullIdTag, "LockableObjectRocketView"};
  if (const auto* const fade =
          dynamic_cast<const SetMaterialAlphaOnObstacleView_ScenarioPhaseConfig*>(&phase))
    return {fade->ObstacleId, "MaterialAlphaChanger"};
  return {};
}

constexpr std::string_view Sign = "ObstacleSignView", SkinPlatform = "ObstacleSkinPlatformView";

std::string_view FindDoer(const IObstacleAdditionalConfig* config) {
  if (dynamic_cast<const InteractableObjectDamageConfig*>(config)) return "InteractableObstacleWithDamage";
  if (dynamic_cast<const SignObstacleAdditionalConfig*>(config)) return Sign;
  if (dynamic_cast<const SkinPlatformAdditionalConfig*>(config)) return SkinPlatform;
  return {};
}

class ViewCheck {
 public:
  ViewCheck(const GameConfig& config, Engine::Assets& assets) : _config(config), _assets(assets) {}

  void CheckScenes() {
    for (const std::shared_ptr<ScenarioConfig>& scene : _config.ScenariosConfig.Scenarios)
      Check("scenarios/" + scene->Id, *scene, nullptr);
    for (const MapScene& scene : FindMapScenes(_config)) {
      if (scene.IsTemplate) Check("maps/" + scene.Map->Id, *scene.Scene, &scene.Map->MapProperties);
    }
  }

  void CheckObstacles(const MapConfig& map) {
    for (const ObstacleConfig& obstacle : map.Obstacles) {
      const std::string place = PlaceOf(map, "obstacle", obstacle) + ".AdditionalConfig";
      const std::string_view doer = FindDoer(obstacle.AdditionalConfig.get());
      if (!doer.empty()) Check(place, {obstacle.FullIdTag, doer});
      for (const auto& [view, config] : {std::pair(Sign, "SignObstacleAdditionalConfig"),
                                         {SkinPlatform, "SkinPlatformAdditionalConfig"}}) {
        if (doer != view && Has(KeyOf(obstacle.Type), view))
          _problems.Add(place, "it must be a {}, or nobody knows what it shows", config);
      }
    }
  }

  // A state without a look of its own would hide the obstacle.
  void CheckStates() {
    for (const StateableObstacleTypeConfig& type : _config.GameObjectConfigs.StateableObstacles) {
      const std::string key = KeyOf(type.Type);
      Visit(key, "StateableObstacleView", [&](const Engine::Component& view) {
        const Engine::Field& looks = *Engine::ComponentClass::Of(view)->Description().Find("_states");
        const size_t count = looks.ValueType().List.Count(looks.In(dynamic_cast<const void*>(&view)));
        if (type.States.size() > count)
          _problems.Add("GameObjectConfigs.StateableObstacles: " + Engine::EnumName(type.Type),
                        "it has {} States, and {} looks in prefabs/obstacles/{}.json", type.States.size(),
                        count, key);
      });
    }
  }

  // Without the finger, the player waits for a lesson that never shows him anything.
  void CheckFingers() {
    struct Finger {
      const char* Prefab;
      const char* Id;
    };
    std::vector<Finger> fingers{{"ContractPanel", "workshop_start_finger"}};
    if (!_config.ShopConfig.GearChestsConfig.Chests.empty()) {
      fingers.insert(fingers.end(), {{"Hud", "shop_finger_id"},
                                     {"Hud", "equipment_window_finger_id"},
                                     {"GearInfoPopup", "equip_button_finger_id"}});
    }
    for (const Finger& finger : fingers) {
      bool hasIt = false;
      Visit(finger.Prefab, "TutorialFingerView", [&](const Engine::Component& view) {
        const Engine::Field& id = *Engine::ComponentClass::Of(view)->Description().Find("_id");
        hasIt |= *static_cast<const std::string*>(id.In(dynamic_cast<const void*>(&view))) == finger.Id;
      });
      if (!hasIt)
        _problems.Add(fmt::format("prefab {}", finger.Prefab),
                      "a lesson needs a TutorialFinger there, whose TutorialFingerView has the Id {}",
                      finger.Id);
    }
  }

  const std::vector<std::string>& Problems() const { return _problems.All(); }

 private:
  template <class Type>
  static std::string KeyOf(Type type) {
    return "Obstacle_" + Engine::EnumName(type);
  }

  void Check(const std::string& place, const ScenarioConfig& scene, const MapProperties* map) {
    for (const std::shared_ptr<IScenarioPhaseConfig>& phase : scene.Phases) {
      const Work work = FindWork(*phase, map);
      if (map && work.Doer == Module && work.Object.Id.empty())
        return _problems.Add(place, "MapProperties.LandingModuleTagId must name what lands with the hero");
      if (!work.Doer.empty() && !work.Object.Id.empty()) Check(place, work);
    }
  }

  void Check(const std::string& place, const Work& work) {
    if (!Has(FindKey(work.Object), work.Doer))
      _problems.Add(place, "nothing happens to {}: it needs a prefab with a {}", work.Object.ToString(),
                    work.Doer);
  }

  // The prefab of the object. Empty when nothing there has a view of its own.
  std::string FindKey(const FullIdTag& tag) const {
    for (const std::shared_ptr<MapConfig>& map : _config.MapConfigs) {
      if (const auto* const obstacle = FindFirst(map->Obstacles, &ObstacleConfig::FullIdTag, tag))
        return KeyOf(obstacle->Type);
      if (const auto* const object = FindFirst(map->LockableObjects, &LockableObjectConfig::FullIdTag, tag))
        return "LockableObject_" + Engine::EnumName(object->Type);
    }
    return {};
  }

  // Calls `visit` with the components of this class. Other checks tell of a missing prefab.
  template <class Visitor>
  void Visit(const std::string& key, std::string_view name, const Visitor& visit) {
    if (!_assets.Has(Engine::Prefab::AssetKind, key)) return;
    const Engine::AssetRef<Engine::Prefab> prefab = _assets.Get<Engine::Prefab>(key);
    prefab->Template().VisitTree<Engine::Component>([&](const Engine::Component& component) {
      const Engine::ComponentClass* const its = Engine::ComponentClass::Of(component);
      if (its && its->Name == name) visit(component);
    });
  }

  bool Has(const std::string& key, std::string_view name) {
    bool hasOne = false;
    Visit(key, name, [&](const Engine::Component&) { hasOne = true; });
    return hasOne;
  }

  const GameConfig& _config;
  Engine::Assets& _assets;
  Common::Problems _problems;
};

}  // namespace

std::vector<std::string> CheckViews(const GameConfig& config, Engine::Assets& assets) {
  ViewCheck views(config, assets);
  views.CheckScenes();
  for (const std::shared_ptr<MapConfig>& map : config.MapConfigs) views.CheckObstacles(*map);
  views.CheckStates();
  views.CheckFingers();
  return views.Problems();
}

std::vector<std::string> CheckShopBlocks(const std::vector<ShopBlockType>& order, Engine::Assets& assets) {
  // A game that sells nothing may do without the window.
  if (order.empty() && !assets.Has(Engine::Prefab::AssetKind, "ShopWindow")) return {};
  std::set<ShopBlockType> blocks;
  assets.Get<Engine::Prefab>("ShopWindow")
      ->Template()
      .VisitTree<Engine::Component>([&](const Engine::Component& component) {
        const Engine::ComponentClass* const its = Engine::ComponentClass::Of(component);
        const Engine::Field* const type = its ? its->Description().Find("_type") : nullptr;
        if (type && &type->ValueType() == &Engine::TypeOf<ShopBlockType>())
          blocks.insert(*static_cast<const ShopBlockType*>(type->In(dynamic_cast<const void*>(&component))));
      });
  Problems problems;
  for (const ShopBlockType type : order) {
    if (!blocks.contains(type))
      problems.Add("ShopConfig.ShopBlockOrder", "prefabs/windows/ShopWindow.json has no block {}",
                   Engine::EnumName(type));
  }
  for (const ShopBlockType type : blocks) {
    if (!std::ranges::count(order, type))
      problems.Add("ShopConfig.ShopBlockOrder",
                   "{} has no place: take it out of prefabs/windows/ShopWindow.json, too",
                   Engine::EnumName(type));
  }
  return problems.All();
}

}  // namespace Varnholt::Common
