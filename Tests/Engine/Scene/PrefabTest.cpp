/*
 * Loads prefabs from JSON written into a temporary folder, and checks what their copies contain
 * and which mistakes are reported. The components here exist for these tests and have a field for
 * each kind of reference. A test writes its files, loads a prefab through the assets and
 * instantiates it below the root of the scene. References are given as paths in the JSON and must
 * lead to nodes of the same copy.
 */
#include "Engine/Scene/Prefab.h"

#include <gmock/gmock.h>

#include "Engine/Assets/Assets.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/EventCall.h"
#include "Engine/Scene/Scene.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Its two operations leave traces in Switched and Word, so that a test can tell which lamp was
// called and with what.
class TestLamp : public Component {
 public:
  static const Record& Description();
  void Switch() { ++Switched; }
  void Dim(const std::string& how) { Word = how; }

  float Power = 40;
  std::string Word = "off";
  int Switched = 0;
};
// Switched is left out of the fields, so JSON cannot set it. The operations are found by the names
// given here.
DESCRIBE_COMPONENT_WITH(TestLamp, .Callable<&TestLamp::Switch>("Switch").Callable<&TestLamp::Dim>("Dim"),
                        Power, Word);

class TestSpotlight final : public TestLamp {
 public:
  static const Record& Description();
  Color Tint;
};
// Takes over the fields and operations of the lamp: JSON sets Power under TestSpotlight, and a
// reference to a TestLamp accepts this one.
DESCRIBE_COMPONENT_WITH(TestSpotlight, .Inherits<TestLamp>(), Tint);

// One of each way in which a field can refer to something.
struct TestWire {
  static const Record& Description();
  Ref<TestLamp> Lamp;
  int Length = 1;
};
DESCRIBE(TestWire, Lamp, Length);

class TestSwitch final : public Component {
 public:
  static const Record& Description();
  Ref<SceneObject> Wall;
  Ref<TestLamp> Spare;
  std::vector<TestWire> Wires;
  std::map<std::string, Ref<TestLamp>> ByName;
  std::shared_ptr<TestWire> Hidden;
  AssetRef<Prefab> Model;
  EventCalls Pressed;
  bool WasWired = false;

 private:
  // Keeps what was true at this very moment. References, also those inside of lists, must be
  // filled in and the tree active before a component hears that it was created.
  void OnCreated() override { WasWired = Wall && Wall->IsActiveInTree() && Wires.at(0).Lamp; }
};
// Wall must be given, since a reference is required unless it is named as optional. The map, the
// hidden wire and the calls may be missing without that.
DESCRIBE_COMPONENT_WITH(TestSwitch, .Optional("Spare").Optional("Model").Count("Wires", 1), Wall, Spare,
                        Wires, ByName, Hidden, Model, Pressed);

class PrefabTest : public testing::Test {
 protected:
  void Write(const std::string& key, const std::string& json) {
    _folder.Write("prefabs/" + key + ".json", json);
    // Drops the loaded assets, so that the next Load reads the files as they are now.
    _assets.reset();
  }
  AssetRef<Prefab> Load(const std::string& key) {
    if (!_assets) _assets = std::make_unique<Assets>(_folder.Path());
    return _assets->Get<Prefab>(key);
  }
  // What an author reads, one line for each mistake.
  std::string Faults(const std::string& json) {
    Write("Wrong", json);
    try {
      Load("Wrong");
    } catch (const std::exception& error) {
      std::string text = error.what();
      const std::string folder = (_folder.Path() / "prefabs/").string();
      // Takes the changing folder out of each line of the message, so that it begins with the
      // file's name. The search goes on at the place of the last cut.
      for (size_t at = 0; (at = text.find(folder)) != std::string::npos;) text.erase(at, folder.size());
      return text;
    }
    // No mistake was found, which matches none of the expected texts.
    return "";
  }

  TemporaryFolder _folder;
  std::unique_ptr<Assets> _assets;
  Scene _scene;
};

// Paths start at the top node of the file. The lamp is switched off and must be found all the
// same, and the names under "published" are those by which another prefab reaches into this one.
constexpr const char* Room = R"({
  "name": "Room",
  "TestSwitch": {
    "Wall": "Wall", "Wires": [{"Lamp": "Wall/Lamp", "Length": 3}], "ByName": {"main": "Wall/Lamp"},
    "Hidden": {"Lamp": "Wall/Lamp"},
    "Pressed": [{"target": "Wall/Lamp", "call": "Switch"}, {"target": "Wall/Lamp", "call": "Dim", "with": "low"}]
  },
  "children": [
    {
      "name": "Wall", "position": [1, 2, 3], "angles": [0, 90, 0], "scale": 2, "layer": 13, "published": "Wall",
      "children": [{"name": "Lamp", "active": false, "published": "Lamp", "TestSpotlight": {"Power": 60, "Tint": "FF0000"}}]
    }
  ]
})";

TEST_F(PrefabTest, CopiesAreWiredWithinThemselves) {
  Write("Room", Room);
  const AssetRef<Prefab> prefab = Load("Room");
  SceneObject& first = prefab->Instantiate(_scene.Root());
  // With a second copy, a reference that led to the prefab or to the first copy would show up as a
  // wrong pointer.
  SceneObject& second = prefab->Instantiate(_scene.Root());
  EXPECT_NE(first.Id(), second.Id());

  const SceneObject& wall = second.Child(0);
  EXPECT_EQ(wall.Layer(), 13);
  EXPECT_EQ(wall.GetTransform().LocalPosition(), glm::vec3(1, 2, 3));
  EXPECT_EQ(wall.GetTransform().LocalScale(), glm::vec3(2));

  const TestSwitch& copy = *second.Find<TestSwitch>();
  TestSpotlight* const lamp = wall.FindInTree<TestSpotlight>();
  EXPECT_TRUE(copy.WasWired);
  EXPECT_EQ(copy.Wall, &wall);
  EXPECT_EQ(copy.Wires[0].Lamp, lamp);
  EXPECT_EQ(copy.Wires[0].Length, 3);
  EXPECT_EQ(copy.ByName.at("main"), lamp);
  EXPECT_EQ(copy.Hidden->Lamp, lamp);
  EXPECT_EQ(lamp->Power, 60);
  EXPECT_EQ(lamp->Tint, Color(1, 0, 0));
  EXPECT_FALSE(lamp->Object().IsActive());

  // Both calls go to the lamp of the second copy. The last two lines check that neither the first
  // copy nor the prefab itself was touched.
  RunCalls(copy.Pressed);
  EXPECT_EQ(lamp->Switched, 1);
  EXPECT_EQ(lamp->Word, "low");
  EXPECT_EQ(first.FindInTree<TestLamp>()->Switched, 0);
  EXPECT_EQ(prefab->Find<TestSwitch>()->Wires[0].Lamp->Switched, 0);
}

TEST_F(PrefabTest, ContainOthersAndChangeWhatThosePublish) {
  Write("Room", Room);
  // The file gives its top node no name, so it is called after the file. Kitchen reaches into its
  // neighbour with "Bedroom/Lamp", the published name, and not by the lamp's path within Room. An
  // override changes just the settings it names.
  Write("House", R"({
    "children": [
      {"name": "Kitchen", "prefab": "Room", "position": [5, 0, 0],
       "TestSwitch": {"Spare": "Bedroom/Lamp"},
       "overrides": {"Lamp": {"TestSpotlight": {"Power": 100}, "active": true}},
       "children": [{"name": "Table"}]},
      {"name": "Bedroom", "prefab": "Room"}
    ]
  })");
  SceneObject& house = Load("House")->Instantiate(_scene.Root());
  EXPECT_EQ(house.Name(), "House");
  const SceneObject& kitchen = *house.FindByPath("Kitchen");
  const TestSpotlight& lamp = *kitchen.FindInTree<TestSpotlight>();
  EXPECT_EQ(lamp.Power, 100);
  // Not in the override, so the red of Room remains beside the new power.
  EXPECT_EQ(lamp.Tint, Color(1, 0, 0));
  EXPECT_TRUE(lamp.Object().IsActive());
  EXPECT_TRUE(kitchen.FindByPath("Table"));
  const TestSwitch& itsSwitch = *kitchen.Find<TestSwitch>();
  // The wiring within Room still holds after the override, while Spare leads across to the lamp of
  // the other copy.
  EXPECT_EQ(itsSwitch.Wires.at(0).Lamp, &lamp);
  EXPECT_EQ(itsSwitch.Spare, house.FindByPath("Bedroom")->FindInTree<TestLamp>());
}

TEST_F(PrefabTest, TellEveryMistakeOfAnAuthor) {
  // Some cases refer to Room, and it also appears among the nearest names offered for an unknown
  // prefab.
  Write("Room", Room);
  const struct {
    const char* Json;
    const char* Fault;
  } cases[] = {
      {R"({"TestFridge": {}})", "Wrong.json:1: TestFridge: there is no such component"},
      {R"({"colour": 1})", "Wrong.json:1: colour: a node has no such setting"},
      {R"({"TestLamp": {"Size": 1}})",
       "Wrong.json:1: TestLamp.Size: TestLamp has no such field; the nearest are Power, Word"},
      {R"({"children": [{"name": "A", "TestLamp": {"Power": "high"}}]})",
       "Wrong.json:1: children[A].TestLamp.Power: a number is expected"},
      {R"({"TestSwitch": {}})",
       "Wrong.json:1: TestSwitch: Wall must be given\nWrong.json:1: TestSwitch: Wires needs at least 1 "
       "entries"},
      {R"({"TestSwitch": {"Wall": ".", "Wires": [{"Length": 2}]}})",
       "Wrong.json:1: TestSwitch.Wires[0]: Lamp must be given"},
      {R"({"TestSwitch": {"Wall": "Door", "Wires": [{"Lamp": "."}]}})",
       "Wrong.json:1: TestSwitch.Wall: 0 nodes are called \"Door\"\n"
       "Wrong.json:1: TestSwitch.Wires[0].Lamp: \".\" has no TestLamp"},
      {R"({"children": [{"name": "A"}, {"name": "A", "TestSwitch": {"Wall": "A", "Wires": [{"Lamp": "Room/Wall/Lamp"}]}},
           {"prefab": "Room"}]})",
       "Wrong.json:1: children[A].TestSwitch.Wall: 2 nodes are called \"A\"\n"
       "Wrong.json:1: children[A].TestSwitch.Wires[0].Lamp: 0 nodes are called \"Room/Wall/Lamp\""},
      {R"({"TestLamp": {}, "TestSwitch": {"Wall": ".", "Wires": [{"Lamp": "."}], "Model": "Palace",
           "Pressed": [{"target": ".", "call": "Explode"}]}})",
       "Wrong.json:1: TestSwitch.Model: There is no Prefab \"Palace\" in prefabs; the nearest are "
       "Room, Wrong\n"
       "Wrong.json:2: TestSwitch.Pressed[0]: Wrong has no operation Explode"},
      {R"({"children": {"name": "A"}})", "Wrong.json:1: children: a list of nodes is expected"},
      {R"({"prefab": "Wrong"})", "Wrong.json:1: prefab: Wrong.json contains itself"},
      {R"({"prefab": "Room", "overrides": {"Door": {}}})",
       "Wrong.json:1: overrides.Door: the prefab publishes no such node"},
  };
  // Compares the whole text, so a missing line, an extra one or another order fails too.
  for (const auto& [json, fault] : cases) EXPECT_EQ(Faults(json), fault);
}

}  // namespace
}  // namespace Engine
