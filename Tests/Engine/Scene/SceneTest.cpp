/*
 * Checks when a scene calls the hooks of its components, what a hook may do to the tree while it
 * runs, how long references stay readable, and how objects are found and moved. A component that
 * writes each hook into a shared list sits on a parent and on its child. A test acts on the scene,
 * takes the list, which empties it, and compares it with the expected order. Lines pile up until
 * they are taken, so a test interested only in later hooks takes the earlier ones first.
 */
#include "Engine/Scene/Scene.h"

#include <gtest/gtest.h>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

using Lines = std::vector<std::string>;

// Writes down its hooks, and can answer each with an action.
class Witness : public Component {
 public:
  Witness(Lines& lines, std::string name) : _lines(lines), _name(std::move(name)) {}

  std::map<std::string, std::function<void()>> Answers;

 private:
  // The line is written before the answer runs, so whatever the answer causes comes after it.
  // Asking first keeps the map from adding an empty function, whose call would throw.
  void Write(const std::string& hook) {
    _lines.push_back(_name + " " + hook);
    if (Answers.contains(hook)) Answers[hook]();
  }
  void OnCreated() override { Write("created"); }
  void OnEnabled() override { Write("enabled"); }
  void OnStarted() override { Write("started"); }
  void OnFrame() override { Write("frame"); }
  void OnDisabled() override { Write("disabled"); }
  void OnDestroyed() override { Write("destroyed"); }

  Lines& _lines;
  std::string _name;
};

class SceneHooks : public testing::Test {
 protected:
  // The tree is complete before it enters the scene, which is why both "created" lines come before
  // the first "enabled". Only the owning pointer moves, so Parent and Child stay valid.
  SceneHooks() {
    std::unique_ptr<SceneObject> tree = SceneObject::MakeApart("Parent");
    Parent = &tree->Add<Witness>(Written, "parent");
    Child = &tree->AddChild("Child").Add<Witness>(Written, "child");
    TheScene.Root().AddChild(std::move(tree));
  }

  Lines Take() { return std::exchange(Written, {}); }

  // Declared before the scene and so destroyed after it: the witnesses hold a reference to this
  // list and may write while the scene goes.
  Lines Written;
  Scene TheScene;
  Witness* Parent;
  Witness* Child;
};

TEST_F(SceneHooks, RunInTheirOrder) {
  SceneObject& parent = Parent->Object();
  SceneObject& child = Child->Object();
  // The steps build on each other and can't be reordered. The child's own flag goes off below an
  // inactive parent, for example, so "parent on" enables the parent alone and the child waits for
  // its own step.
  const struct {
    const char* What;
    std::function<void()> Do;
    Lines Expected;
  } steps[] = {
      {"placed", [] {}, {"parent created", "child created", "parent enabled", "child enabled"}},
      {"first frame",
       [&] { TheScene.RunFrame(); },
       {"parent started", "child started", "parent frame", "child frame"}},
      {"same flag", [&] { parent.SetActive(true); }, {}},
      {"parent off", [&] { parent.SetActive(false); }, {"parent disabled", "child disabled"}},
      {"below an inactive parent", [&] { child.SetActive(false), TheScene.RunFrame(); }, {}},
      {"parent on", [&] { parent.SetActive(true); }, {"parent enabled"}},
      {"child on", [&] { child.SetActive(true); }, {"child enabled"}},
      {"component off", [&] { Child->SwitchOn(false); }, {"child disabled"}},
      {"frame without it", [&] { TheScene.RunFrame(); }, {"parent frame"}},
      {"component on", [&] { Child->SwitchOn(); }, {"child enabled"}},
      {"destroyed later", [&] { parent.Destroy(), parent.Destroy(); }, {}},
      {"end of the frame",
       [&] { TheScene.DestroyMarked(); },
       {"parent disabled", "child disabled", "parent destroyed", "child destroyed"}},
  };
  for (const auto& step : steps) {
    step.Do();
    EXPECT_EQ(Take(), step.Expected) << step.What;
  }
}

TEST_F(SceneHooks, NeverRunForWhatNeverLived) {
  Take();
  SceneObject& hidden = TheScene.Root().AddChild("Hidden");
  // Switched off before it gets its component, so that the component never lives: neither
  // "created" nor "destroyed" may appear.
  hidden.SetActive(false);
  hidden.Add<Witness>(Written, "hidden");
  hidden.DestroyNow();
  EXPECT_EQ(Take(), Lines{});
}

TEST_F(SceneHooks, MayThrowDestroyAndMove) {
  Lines log;
  const Subscription listening = Log::Listen([&](const LogEntry& entry) { log.push_back(entry.Text); });
  Take();
  // Destroys the object whose hook is running and then throws. The scene must get over both and go
  // on to the child.
  Parent->Answers["frame"] = [&] {
    Parent->Object().DestroyNow();
    throw std::runtime_error("gone");
  };
  // The child leaves its dying parent and lives on.
  Parent->Answers["disabled"] = [&] { Child->Object().SetParent(TheScene.Root()); };
  TheScene.RunFrame();
  TheScene.DestroyMarked();
  TheScene.RunFrame();
  // The child was moved away during the parent's "disabled", so it is neither disabled nor
  // destroyed and has its frame in both runs.
  EXPECT_EQ(Take(), (Lines{"parent started", "child started", "parent frame", "parent disabled",
                           "parent destroyed", "child frame", "child frame"}));
  EXPECT_EQ(log, Lines{"[Witness on Parent] gone"});
}

TEST_F(SceneHooks, SeeEveryRefUntilAllOfThemHaveRun) {
  const Ref<SceneObject> object = Child->Object();
  const Ref<Witness> component = Child;
  // Asks both references from within the last hook: they must hold until every "destroyed" and
  // every Ending notice of the whole tree has been given.
  Child->Answers["destroyed"] = [&] { Written.push_back(object && component ? "readable" : "too late"); };
  const Subscription ending = TheScene.Ending.Subscribe(
      [&](SceneObject* gone) { Written.push_back(gone->Name() + (object ? " readable" : " too late")); });
  Take();
  Parent->Object().DestroyNow();
  EXPECT_EQ(Take(), (Lines{"parent disabled", "child disabled", "parent destroyed", "child destroyed",
                           "readable", "Parent readable", "Child readable"}));
  EXPECT_FALSE(object);
  EXPECT_FALSE(component);
  // An access to a component that is gone ends only what was being done, with a word about the class.
  const Subscription log = Log::Listen([&](const LogEntry& entry) { Written.push_back(entry.Text); });
  EXPECT_FALSE(Guard("Late", [&] { component->Object(); }));
  EXPECT_NE(Take().at(0).find("Witness"), std::string::npos);
}

TEST(SceneObjects, AreFoundByPathAndMoved) {
  Scene scene;
  SceneObject& window = scene.Root().AddChild("Window");
  window.AddChild("Panel");
  // Only the second of two panels has the button, so a search that stopped at the first child of
  // that name would miss it.
  SceneObject& button = window.AddChild("Panel").AddChild("Button");
  EXPECT_EQ(scene.Root().FindByPath("Window/Panel/Button"), &button);
  EXPECT_EQ(scene.Root().FindByPath("Window/Button"), nullptr);
  EXPECT_EQ(button.Path(), "Window/Panel/Button");

  // An object can't go below its own descendant. The refused move leaves the tree as it was, which
  // the next lines rely on.
  EXPECT_THROW(window.SetParent(button), std::logic_error);
  button.SetParent(window);
  button.SetSiblingIndex(0);
  EXPECT_EQ(window.ChildCount(), 3u);
  EXPECT_EQ(&window.Child(0), &button);
  EXPECT_EQ(window.Child(2).SiblingIndex(), 2u);
}

}  // namespace
}  // namespace Engine
