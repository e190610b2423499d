#include <glm/geometric.hpp>

#include "App/Client/Chests/ChestView.h"
#include "App/Client/Hud/HudCover.h"
#include "App/Client/Monsters/BuildMonsters.h"
#include "App/Client/Monsters/MonsterView.h"
#include "App/Client/Monsters/MonsterViewController.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Quests/QuestPointerView.h"
#include "App/Client/Widgets/HealthBar.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Raids/RaidLevels.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Ui/Rect.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// While a monster hunts the hero, nothing that floats over the map hides either of them. Nor does it hide him
// while he lies knocked out.
class S_RoomForFights final : public Engine::System {
  void OnUpdate() override {
    std::vector<glm::vec3> fighters = FindHunters(GetWorld());
    const Engine::Entity hero = GetWorld().SingleEntity<C_HeroTag>();
    if (!fighters.empty() || !GetWorld().IsEnabled<C_IsAlive>(hero))
      fighters.push_back(GetWorld().At<C_Transform>(hero).Position);
    const auto isNear = [&fighters](const Engine::Component& thing) {
      constexpr float Room = 5;
      const glm::vec3 place = thing.Object().GetTransform().Position();
      return std::any_of(fighters.begin(), fighters.end(), [&place](const glm::vec3& fighter) {
        return glm::distance(glm::vec2(place.x, place.z), glm::vec2(fighter.x, fighter.z)) < Room;
      });
    };
    for (LabelBelowHud* const label : LabelBelowHud::AllActive()) label->MakeRoomForFight(isNear(*label));
    for (auto [pointer, holder] : GetWorld().Query<const C_QuestPointerView>()) {
      holder.View->MakeRoomForFight(isNear(*holder.View));
    }
    for (auto [chest, holder] : GetWorld().Query<const C_ChestView>()) {
      holder.View->MakeRoomForFight(isNear(*holder.View));
    }
  }
};

// The HUD's buttons make way for a fight, for a hero who lies knocked out, and for the buttons of what he
// stands before. On a raid, the few buttons only uncover the health of monsters, and not before a fight
// begins: the hero may still want to put on his gear.
class S_RoomInHud final : public Engine::System {
  void OnUpdate() override {
    const bool isOnRaid = IsOnRaid(GetWorld());
    std::vector<Engine::Bounds> health;
    if (isOnRaid && IsHeroFighting(GetWorld())) health = FindHealthBars();
    const bool isNeeded = !isOnRaid && IsMapNeeded();
    for (HudCover* const panel : HudCover::AllActive()) {
      const Engine::Bounds area = panel->OnScreen();
      if (isNeeded || std::any_of(health.begin(), health.end(),
                                  [&area](const Engine::Bounds& bar) { return !area.And(bar).IsEmpty(); }))
        panel->MakeWay();
    }
  }

  bool IsMapNeeded() const {
    return !GetWorld().IsEnabled<C_IsAlive>(GetWorld().SingleEntity<C_HeroTag>()) ||
           !UsedByHero::AllActive().empty() || IsHeroFighting(GetWorld());
  }

  // Where they are on the screen.
  std::vector<Engine::Bounds> FindHealthBars() const {
    std::vector<Engine::Bounds> areas;
    for (auto [monster, holder] : GetWorld().Query<const C_MonsterViewController>()) {
      Engine::SceneObject& bar = holder.ViewController->View().HealthBar().Object();
      if (bar.IsActive()) areas.push_back(Engine::Rect::Of(bar).OnScreen());
    }
    return areas;
  }
};

}  // namespace

void AddRoomForFights(Engine::World& world) {
  AddSystems<ViewGroup, S_RoomForFights, S_RoomInHud>(world);
}

}  // namespace Varnholt::Client
