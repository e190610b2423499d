#include "Engine/Audio/AudioSource.h"

#include <gmock/gmock.h>

#include <thread>

#include "Engine/App/Application.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

class AudioSourceTest : public testing::Test {
 protected:
  AudioSourceTest() {
    _folder.Write("sounds/Beep.json", R"({"Voices": [{"Volume": "1 1@.5"}]})");
    _application.emplace(Application::Folders{_folder.Path(), _folder.Path()});
    _source = &_application->GetScene().Root().AddChild("Source").Add<AudioSource>();
    _source->Clip = _application->GetAssets().Get<Sound>("Beep");
  }

  TemporaryFolder _folder;
  std::optional<Application> _application;
  AudioSource* _source = nullptr;
};

TEST_F(AudioSourceTest, KeepsTimeWithoutADevice) {
  _source->Play();
  _application->RunFrame(0.4);
  EXPECT_TRUE(_source->IsPlaying());
  _source->Play();
  _application->RunFrame(0.4);
  EXPECT_TRUE(_source->IsPlaying());
  _application->RunFrame(0.11);
  EXPECT_FALSE(_source->IsPlaying());

  _source->IsLooping = true;
  _source->Play();
  _application->RunFrame(10);
  EXPECT_TRUE(_source->IsPlaying());
  _source->Object().SetActive(false);
  _source->Object().SetActive(true);
  EXPECT_FALSE(_source->IsPlaying());
}

TEST_F(AudioSourceTest, IsHeardUntilItsGroupIsMuted) {
  const std::filesystem::path file = _folder.Path() / "heard.raw";
  setenv("SDL_AUDIODRIVER", "disk", true);
  setenv("SDL_DISKAUDIOFILE", file.c_str(), true);
  _application->GetMixer().OpenDevice();
  _source->IsLooping = true;
  _source->Play();

  // Whether a tenth of a second comes in which something can be heard, or nothing.
  const auto waitFor = [&](bool isHeard) {
    constexpr size_t Bytes = 4410 * 4;
    for (int i = 0; i < 2000; ++i) {
      _application->RunFrame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      std::ifstream stream(file, std::ios::binary);
      const std::string heard(std::istreambuf_iterator<char>(stream), {});
      if (heard.size() < Bytes) continue;
      if ((heard.find_first_not_of('\0', heard.size() - Bytes) != std::string::npos) == isHeard) return true;
    }
    return false;
  };
  EXPECT_TRUE(waitFor(true));
  _application->GetMixer().SetVolume("Sounds", -80);
  EXPECT_TRUE(waitFor(false));
}

}  // namespace
}  // namespace Engine
