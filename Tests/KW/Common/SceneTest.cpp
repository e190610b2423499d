#include <gmock/gmock.h>

#include "KW/Common/CheckInternetRoutine.h"
#include "KW/Common/Singletons.h"
#include "KW/Common/TransformExtensions.h"
#include "KW/Common/Ui/CameraExtensions.h"
#include "KW/Common/VectorUtils.h"
#include "Tests/Engine/Ui/UiTest.h"

namespace KW {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

MATCHER_P3(IsAt, x, y, z, "") {
  *result_listener << "is " << arg.x << " " << arg.y << " " << arg.z;
  return glm::distance(arg, glm::vec3(x, y, z)) < 1e-3f;
}

class SceneTools : public Engine::UiTest {};

TEST_F(SceneTools, ChangeOneCoordinateOrAngle) {
  Engine::Transform& parent = App.GetScene().Root().AddChild("Parent").GetTransform();
  Engine::Transform& child = At("Parent").AddChild("Child").GetTransform();
  parent.SetPosition({10, 0, 0});
  child.SetLocalPosition({1, 2, 3});
  SetLocalY(child, 5);
  EXPECT_THAT(child.LocalPosition(), IsAt(1, 5, 3));
  SetWorldX(child, 4);
  EXPECT_THAT(child.LocalPosition(), IsAt(-6, 5, 3));
  SetWorldPosition(child, {}, 0, 7);
  EXPECT_THAT(child.Position(), IsAt(4, 0, 7));
  child.SetLocalAngles({10, 20, 30});
  SetLocalRotationY(child, 90);
  EXPECT_THAT(child.LocalAngles(), IsAt(10, 90, 30));
}

TEST_F(SceneTools, WalkThroughChildren) {
  Show(R"({"name": "a", "children": [
      {"name": "b", "Rect": {}, "children": [{"name": "c", "Rect": {}}]}, {"name": "d"}, {"name": "e", "Rect": {}}]})");
  const auto names = [this](bool isRecursive) {
    std::string all;
    for (const Engine::SceneObject* const child : EnumerateChildren(At("a"), isRecursive))
      all += child->Name();
    return all;
  };
  EXPECT_EQ(names(false), "bde");
  EXPECT_EQ(names(true), "bcde");
  EXPECT_THAT(GetChildren<Engine::Rect>(At("a")), ElementsAre(&RectAt("a/b"), &RectAt("a/e")));
}

TEST_F(SceneTools, FindPlacesOnTheCanvas) {
  App.GetScreen().Resize({2160, 3840});
  ShowOnCanvas("");
  auto& camera = App.GetScene().Root().AddChild("Camera").Add<Engine::Camera>();
  RunFrames();
  const glm::vec3 ahead = camera.Object().GetTransform().Forward() * 5.0f;
  EXPECT_THAT(glm::vec3(WorldToCanvasPoint(camera, RectAt("Screen"), ahead), 0), IsAt(540, 960, 0));
  EXPECT_THAT(glm::vec3(ScreenToCanvasPoint(camera, RectAt("Screen"), {2160, 0}), 0), IsAt(1080, 0, 0));
}

TEST_F(SceneTools, CoverTheNotch) {
  ShowOnCanvas(R"({"name": "Notch", "TopNotchRectangle": {}})");
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Notch").OnScreen(), Engine::IsBox(0, 1920, 1080, 1920));
  App.GetScreen() = {.Size = {2160, 3840}, .SafeMin = {0, 60}, .SafeMax = {2160, 3740}};
  RunFrames();
  EXPECT_THAT(RectAt("Screen/Notch").OnScreen(), Engine::IsBox(0, 3740, 2160, 3840));
}

TEST_F(SceneTools, AskAllAddressesForAConnection) {
  const auto ask = [this](std::vector<std::string> addresses) {
    std::string heard;
    const auto hear = [&](bool isOnline) { heard += isOnline ? "online " : "offline "; };
    StartRoutine(CheckInternetRoutine(*App.GetServices().Reachability, std::move(addresses), hear));
    RunFrames(600);
    return heard;
  };
  EXPECT_EQ(ask({}), "online ");
  EXPECT_EQ(ask({"https://a", "https://b"}), "online ");
  App.GetServiceCalls().Set("Reachability.Request", {.How = Engine::ServiceEnding::Kind::Failure},
                            "https://a");
  EXPECT_EQ(ask({"https://b", "https://a"}), "offline ");
  EXPECT_EQ(ask({"https://a", "https://b"}), "offline ");
}

struct Names final : Singleton<Names> {};
struct Overlay final : MonoSingleton<Overlay> {};
struct Rules final : ScriptableObjectInitializableSigleton<Rules> {};

template <class Action>
std::string ErrorOf(Action action) {
  try {
    action();
  } catch (const std::exception& error) {
    return error.what();
  }
  return "";
}

TEST_F(SceneTools, KeepOneObjectOfASingleton) {
  EXPECT_EQ(&Names::Instance(), &Names::Instance());
  EXPECT_EQ(ErrorOf([] { Names second; }), "Singleton for Names already exists");

  EXPECT_THAT(ErrorOf([] { Rules::Instance(); }),
              HasSubstr("Rules has to be initialized. Use Initialize method"));
  {
    Rules rules;
    Rules::Initialize(rules);
    EXPECT_EQ(&Rules::Instance(), &rules);
    EXPECT_EQ(ErrorOf([] { Rules second; }), "It's sigleton.");
  }
  EXPECT_NE(ErrorOf([] { Rules::Instance(); }), "");
}

TEST_F(SceneTools, KeepTheFirstComponentOfASingleton) {
  std::string log;
  const Engine::Subscription listening =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { log += entry.Text; });
  Engine::SceneObject& root = App.GetScene().Root();
  Engine::SceneObject& first = root.AddChild("First");
  first.Add<Overlay>();
  root.AddChild("Second").Add<Overlay>();
  EXPECT_EQ(Overlay::Instance(), first.Find<Overlay>());
  EXPECT_THAT(log, HasSubstr("Remove component from " + At("Second").Path() + " gameobject"));
  RunFrames();
  EXPECT_EQ(root.FindByPath("Second"), nullptr);

  first.DestroyNow();
  EXPECT_EQ(Overlay::Instance(), nullptr);
  const Overlay& third = root.AddChild("Third").Add<Overlay>();
  EXPECT_EQ(Overlay::Instance(), &third);
}

TEST(VectorUtils, MeasureAgainstAnAxis) {
  const Engine::Ray ray{{1, 0, 0}, {0, 0, 4}};
  EXPECT_THAT(NearestPointOnRay(ray, {5, 5, -3}), IsAt(1, 0, -3));
  EXPECT_THAT(NearestPointOnRay({{1, 2, 3}, {0, 0, 0}}, {5, 5, 5}), IsAt(1, 2, 3));
  EXPECT_EQ(GetSignRelativeToAxis(ray, {9, 9, 0}), -1);
  EXPECT_EQ(GetSignRelativeToAxis(ray, {0, 0, -1}), 1);
  EXPECT_THAT(glm::vec3(Rotate({1, 0}, 90), 0), IsAt(0, 1, 0));
}

}  // namespace
}  // namespace KW
