#include "App/Client/Sounds/SoundManager.h"

#include <gtest/gtest.h>

#include "Configs/Sounds/SoundsConfig.h"
#include "Engine/App/Application.h"
#include "KW/Pooling/PrefabPool.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {
namespace {

using Common::SoundType;

struct SmallFolder : Engine::TemporaryFolder {
  SmallFolder() {
    // Each sound lasts a second.
    for (const char* const key : {"Background", "GatherTree", "ResourceContract"}) {
      Write(std::string("sounds/") + key + ".json",
            R"({"Voices": [{"Pitch": "440", "Volume": "0 1@.5 0@1"}]})");
    }
  }
};

class SoundManagerTest : public testing::Test {
 protected:
  SoundManagerTest() {
    KW::PrefabPool::InstanceGlobal().Initialize(_application.GetScene().Root().AddChild("Pool"));
    _config.MapSoundsByMapId[""] = {.SoundType = SoundType::Background};
    for (const SoundType type : {SoundType::GatherTree, SoundType::ResourceContract, SoundType::Explosion}) {
      _config.SoundsData.push_back({.SoundType = type});
    }
    _sounds.Init(_config);
  }

  size_t Playing() {
    size_t count = 0;
    _application.GetScene().Root().VisitTree<Engine::AudioSource>(
        [&](const Engine::AudioSource& source) { count += source.IsPlaying(); });
    return count;
  }
  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.1) _application.RunFrame(0.1);
  }

  SmallFolder _folder;
  Engine::Application _application{{.Content = _folder.Path(), .Data = _folder.Path()}};
  Common::SoundsConfig _config;
  SoundManager _sounds;
};

TEST_F(SoundManagerTest, EndsWhatHasBeenHeardAndKeepsWorkshopsGoing) {
  _sounds.PlaySound(SoundType::GatherTree);
  _sounds.PlaySound(SoundType::ResourceContract, "7");
  _sounds.PlaySound(SoundType::ResourceContract, "8");
  EXPECT_EQ(Playing(), 3u);
  Pass(1.2);
  EXPECT_FALSE(_sounds.IsSoundPlaying(SoundType::GatherTree, ""));
  _sounds.StopSoundsByType(SoundType::ResourceContract, "7");
  EXPECT_FALSE(_sounds.IsSoundPlaying(SoundType::ResourceContract, "7"));
  EXPECT_TRUE(_sounds.IsSoundPlaying(SoundType::ResourceContract, "8"));
  EXPECT_EQ(Playing(), 1u);
}

TEST_F(SoundManagerTest, PlaysOneMusicThatOutlivesTheMap) {
  _sounds.PlaySound(SoundType::Background, "planet02");
  _sounds.PlaySound(SoundType::Background, "lab");
  _sounds.PlaySound(SoundType::ResourceContract, "7");
  EXPECT_EQ(Playing(), 2u);
  _sounds.Reset();
  EXPECT_EQ(Playing(), 1u);
  EXPECT_TRUE(_sounds.IsSoundPlaying(SoundType::Background, "lab"));
}

TEST_F(SoundManagerTest, PlaysCombosOneAfterTheOther) {
  _config.ComboSoundPlaybackDelayOffset = 0.2f;
  _sounds.PlaySoundCombo(SoundType::GatherTree, "", 3);
  Pass(0.1);
  EXPECT_EQ(Playing(), 1u);
  Pass(0.4);
  EXPECT_EQ(Playing(), 3u);
}

TEST_F(SoundManagerTest, PlaysSeveralClipsInTurn) {
  _config.SoundsData[0].MoreClipKeys = {"ResourceContract", "Background"};
  std::vector<std::string> played;
  for (int i = 0; i < 4; ++i) {
    _sounds.PlaySound(SoundType::GatherTree);
    _application.GetScene().Root().VisitTree<Engine::AudioSource>([&](const Engine::AudioSource& source) {
      if (source.IsPlaying()) played.push_back(source.Clip.Key);
    });
    _sounds.StopAllSounds();
  }
  EXPECT_EQ(played, (std::vector<std::string>{"GatherTree", "ResourceContract", "Background", "GatherTree"}));
}

TEST_F(SoundManagerTest, StaysSilentWhereSomethingIsMissing) {
  // The first of these sounds has no file, the second no entry in the settings.
  _sounds.PlaySound(SoundType::Explosion);
  _sounds.PlaySound(SoundType::GatherOre);
  EXPECT_EQ(Playing(), 0u);
  // The sound's place is destroyed while it is heard.
  Engine::SceneObject& tree = _application.GetScene().Root().AddChild("Tree");
  _sounds.PlaySound(SoundType::GatherTree, "", &tree);
  tree.DestroyNow();
  Pass(1.2);
  _sounds.StopAllSounds();
}

}  // namespace
}  // namespace Varnholt::Client
