#include <glm/geometric.hpp>

#include "App/Client/Hud/HudCover.h"
#include "App/Client/Monsters/MonsterViews.h"
#include "App/Client/Monsters/UnitStates.h"
#include "App/Client/Quests/QuestPointerView.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// While a monster hunts the hero, nothing that floats over the map hides either of them.
class S_RoomForFights final : public Engine::System {
  void OnUpdate() override {
    std::vector<glm::vec3> fighters = FindHunters(GetWorld());
    if (!fighters.empty())
      fighters.push_back(GetWorld().At<C_Transform>(GetWorld().SingleEntity<C_HeroTag>()).Position);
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
  }
};

}  // namespace

void AddRoomForFights(Engine::World& world) {
  AddSystems<ViewGroup, S_RoomForFights>(world);
}

}  // namespace Varnholt::Client
