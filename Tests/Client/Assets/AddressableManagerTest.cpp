#include "App/Client/Assets/AddressableManager.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Audio/AudioSource.h"
#include "Engine/Render/Models/Material.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

using testing::ElementsAre;

struct SmallFolder : Engine::TemporaryFolder {
  SmallFolder() {
    Write("prefabs/Wood.json", R"({"AudioSource": {}})");
    Write("materials/Wood.json", "{}");
    Write("prefabs/Broken.json", "?");
  }
};

class AddressableManagerTest : public testing::Test {
 protected:
  AddressableManager::Completed Note(const std::string& who) {
    return [this, who](const std::string& key) {
      _answers.push_back(who + (_addressables.HasResource(key) ? " has " : " lacks ") + key);
    };
  }

  SmallFolder _folder;
  Engine::Application _application{{.Content = _folder.Path(), .Data = _folder.Path()}};
  AddressableManager _addressables;
  std::vector<std::string> _answers;
};

TEST_F(AddressableManagerTest, AnswersAllWhoAskWhetherOrNotItLoads) {
  _addressables.RequestResource("Wood", Note("first"));
  _addressables.RequestResource("Broken", Note("first"));
  _addressables.RequestResource("Wood", Note("second"));
  EXPECT_TRUE(_answers.empty());
  _application.RunFrame(0.1);
  _addressables.RequestResource("Wood", Note("late"));
  EXPECT_THAT(_answers,
              ElementsAre("first has Wood", "second has Wood", "first lacks Broken", "late has Wood"));

  // After a failure the asset can be asked for again.
  _folder.Write("prefabs/Broken.json", R"({"name": "Mended"})");
  _addressables.RequestResource("Broken", Note("again"));
  _application.RunFrame(0.1);
  EXPECT_EQ(_answers.back(), "again has Broken");
}

TEST_F(AddressableManagerTest, KeepsWhatWasTakenUntilAllHaveGivenItBack) {
  _addressables.RequestResource("Wood");
  EXPECT_FALSE(_addressables.GetPrefab<Engine::AudioSource>("Wood"));
  _application.RunFrame(0.1);
  EXPECT_TRUE(_addressables.GetPrefab<Engine::AudioSource>("Wood"));
  _addressables.GetMaterial("Wood",
                            [](const Engine::AssetRef<Engine::Material>& wood) { EXPECT_TRUE(wood); });

  _addressables.ReleasePrefab("Wood");
  EXPECT_TRUE(_addressables.HasResource("Wood"));
  _addressables.ReleasePrefab("Wood");
  EXPECT_FALSE(_addressables.HasResource("Wood"));
  _addressables.ReleasePrefab("Wood");
}

TEST_F(AddressableManagerTest, ForgetsWhoWaitedButNotTheLoadWhenTheSessionEnds) {
  _addressables.RequestResource("Wood", Note("old"));
  _addressables.Reset();
  _addressables.RequestResource("Wood", Note("new"));
  _application.RunFrame(0.1);
  EXPECT_THAT(_answers, ElementsAre("new has Wood"));
}

}  // namespace
}  // namespace Varnholt::Client
