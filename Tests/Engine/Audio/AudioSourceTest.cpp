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

  // Whether anything can be heard in the last so many seconds, once the condition is met.
  const auto isHeard = [&](double seconds, size_t atLeastBytes) {
    std::string heard;
    for (int i = 0; i < 500 && heard.size() < atLeastBytes; ++i) {
      _application->RunFrame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
      std::ifstream stream(file, std::ios::binary);
      heard.assign(std::istreambuf_iterator<char>(stream), {});
    }
    EXPECT_GE(heard.size(), atLeastBytes);
    return heard.find_first_not_of('\0', heard.size() - static_cast<size_t>(seconds * 44100) * 4) !=
           std::string::npos;
  };
  EXPECT_TRUE(isHeard(0.1, 44100));
  _application->GetMixer().SetVolume("Sounds", -80);
  EXPECT_FALSE(isHeard(0.1, std::filesystem::file_size(file) + 44100));
}

}  // namespace
}  // namespace Engine
