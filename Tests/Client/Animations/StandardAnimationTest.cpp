#include <gmock/gmock.h>

#include "App/Client/Animations/StandardAnimationManager.h"
#include "Engine/App/Application.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/VarnholtException.h"

namespace Varnholt::Client {
namespace {

using Common::StandardAnimationSubType;
using testing::ElementsAre;
using Type = Common::StandardAnimationType;
using WhenStopped = StandardAnimationManager::WhenStopped;

class StandardAnimationTest : public testing::Test {
 protected:
  StandardAnimationTest() {
    _config.AnimationTypeConfigs = {
        {Type::DefaultScaleIn, {.AnimationDuration = 0.2f, .Values = {0, 2, 1}}},
        {Type::DefaultFadeOut,
         {.AnimationDuration = 0.4f, .SubType = StandardAnimationSubType::Opaque, .Values = {1, 0}}},
        {Type::GatherResourceScaleOut, {}}};
    Animations.Init(_config);
  }

  void Run(double seconds) {
    for (int i = 0; i < std::lround(seconds * 100); ++i) App.RunFrame(0.01);
  }
  float Scale() const { return Icon.GetTransform().LocalScale().x; }
  std::function<void()> Log(const std::string& event) {
    return [this, event] { Events.push_back(event); };
  }

 private:
  Engine::TemporaryFolder _folder;
  Common::StandardAnimationTypesConfig _config;

 protected:
  Engine::Application App{{_folder.Path(), _folder.Path()}};
  StandardAnimationManager Animations;
  Engine::SceneObject& Icon = App.GetScene().Root().AddChild("Icon");
  std::vector<std::string> Events;
};

TEST_F(StandardAnimationTest, StepsThroughItsValues) {
  Animations.PlayStandardAnimationByType(Type::DefaultScaleIn, Icon, [this] {
    Events.push_back(Animations.IsHaveSequenceForTarget(Icon) ? "still running" : "over");
  });
  EXPECT_EQ(Scale(), 0);
  Run(0.1);
  EXPECT_FLOAT_EQ(Scale(), 2);
  EXPECT_TRUE(Animations.IsHaveSequenceForTarget(Icon));
  Run(0.11);
  EXPECT_FLOAT_EQ(Scale(), 1);
  EXPECT_THAT(Events, ElementsAre("over"));
}

TEST_F(StandardAnimationTest, ANewOneTakesThePlaceOfTheOld) {
  Animations.PlayStandardAnimationByType(Type::DefaultScaleIn, Icon, Log("lost"));
  Run(0.05);
  Animations.PlayStandardAnimationByType(Type::DefaultScaleIn, Icon, Log("completed early"),
                                         WhenStopped::Complete);
  Run(0.05);
  Animations.PlayStandardAnimationByType(Type::GatherResourceScaleOut, Icon, Log("nothing to do"));
  EXPECT_FLOAT_EQ(Scale(), 1);
  Run(0.02);
  EXPECT_THAT(Events, ElementsAre("completed early", "nothing to do"));

  Animations.PlayStandardAnimationByType(Type::DefaultScaleIn, Icon, Log("reset"), WhenStopped::Complete);
  Animations.Reset();
  Run(0.3);
  EXPECT_EQ(Events.size(), 2);
  EXPECT_EQ(Scale(), 0);
}

TEST_F(StandardAnimationTest, IsOverAtOnceWhenTheDataLackIt) {
  Animations.PlayStandardAnimationByType(Type::DefaultScaleOut, Icon, Log("over"));
  Run(0.02);
  EXPECT_THAT(Events, ElementsAre("over"));
}

TEST_F(StandardAnimationTest, FadesOnlyWhatCanFade) {
  EXPECT_THROW(Animations.PlayStandardAnimationByType(Type::DefaultFadeOut, Icon), Common::VarnholtException);
  const Engine::CanvasGroup& group = Icon.Add<Engine::CanvasGroup>();
  Animations.PlayParallelAnimationsByTypes({Type::DefaultFadeOut, Type::DefaultScaleIn}, Icon);
  Run(0.41);
  EXPECT_EQ(group.Alpha(), 0);
  EXPECT_EQ(Scale(), 1);
}

TEST_F(StandardAnimationTest, IconsFlyOneAfterTheOther) {
  std::vector<Engine::SceneObject*> icons;
  App.GetScene().Root().Add<Engine::CanvasGroup>();
  Common::StandardAnimationTypesConfig config;
  config.AnimationTypeConfigs = {{Type::DefaultScaleIn, {.AnimationDuration = 0.1f, .Values = {0, 1}}},
                                 {Type::DefaultScaleOut, {.AnimationDuration = 0.1f, .Values = {1, 0}}}};
  Animations.Init(config);
  Animations.GetResourcesFlyOutSequence(
      {.Count = 2,
       .Delay = 0.1,
       .FlightTime = 0.2,
       .MakeIcon = [&]() -> Engine::SceneObject& {
         return *icons.emplace_back(&App.GetScene().Root().AddChild("Coin"));
       },
       .StartPosition = [] { return glm::vec3(1, 0, 0); },
       .EndPosition = {5, 0, 0},
       .IconFinished = [this](Engine::SceneObject&) { Events.push_back("gone"); },
       .Started = Log("started"),
       .Arrived = Log("arrived"),
       .Ended = Log("ended")});
  Run(0.15);
  EXPECT_FLOAT_EQ(icons[0]->GetTransform().LocalScale().x, 1);
  EXPECT_EQ(icons[0]->GetTransform().Position().x, 1);
  Run(0.26);
  EXPECT_THAT(Events, ElementsAre("started", "arrived"));
  EXPECT_FLOAT_EQ(icons[0]->GetTransform().Position().x, 5);
  Run(0.3);
  EXPECT_THAT(Events, ElementsAre("started", "arrived", "gone", "arrived", "gone", "ended"));
}

}  // namespace
}  // namespace Varnholt::Client
