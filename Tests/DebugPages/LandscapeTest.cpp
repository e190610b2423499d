#include <regex>

#include "Engine/Motion/Animator.h"
#include "Engine/Records/Json.h"
#include "Engine/Render/Models/Model.h"
#include "Tests/DebugPages/PlayedGame.h"

namespace Varnholt {
namespace {

class Landscape : public PlayedGame {
 protected:
  // All that is drawn, but for what follows the hero.
  Lines Look() {
    static const std::regex passing("/(Hero|QuestPointers|WorldPopups)/");
    Lines seen;
    for (Engine::SceneObject* const object :
         _run->App.GetScene().Root().FindByPath("Game/Scene")->Subtree()) {
      auto* const model = object->Find<Engine::Model>();
      const std::string path = object->Path();
      if (!model || !object->IsActiveInTree() || std::regex_search(path, passing)) continue;
      // What a clip moves may have any size at the moment.
      const auto* const animator = object->FindInParents<Engine::Animator>();
      const Engine::SceneObject& sized = animator ? animator->Object() : *object;
      // Whoever breathes changes less than that.
      const glm::vec3 size = glm::round(sized.GetTransform().Scale());
      seen.push_back(fmt::format("{} {} x {}", path, size.x, size.y));
      const Engine::JsonValue look = ToJson(Engine::Model::Description(), model, Engine::JsonForm::Design);
      for (const Engine::JsonValue& material : look.Find("Materials")->Elements())
        if (const std::string& name = *material.As<std::string>(); !name.empty()) seen.back() += " " + name;
    }
    return seen;
  }
};

// What was felled, mined and beaten is there again, and nothing is left of the places where the hero was.
TEST_F(Landscape, LooksAsAfterANewStart) {
  Start(0);
  // The hero rests where nothing stands that he would fell or beat again and again.
  const std::vector<std::string> journeys[] = {{"quest until find_chest", "walk 0.6 4.9 within 0.3"},
                                               {"cheat Maps/raid01", "until playing", "cheat Maps/planet03"}};
  for (const std::vector<std::string>& journey : journeys) {
    for (const std::string& step : journey) Do(step);
    Do("until playing");
    Wait(300);
    const Lines before = Look();
    EXPECT_GT(before.size(), 50u);
    Start(1);
    EXPECT_THAT(Changes(before, Look()), testing::IsEmpty()) << "after " << journey.back();
  }
}

}  // namespace
}  // namespace Varnholt
