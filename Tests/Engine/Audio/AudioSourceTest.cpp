#include "Engine/Audio/AudioSource.h"

#include <gmock/gmock.h>

#include <fstream>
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

class HeardSourceTest : public AudioSourceTest {
 protected:
  HeardSourceTest() {
    setenv("SDL_AUDIODRIVER", "disk", true);
    setenv("SDL_DISKAUDIOFILE", _file.c_str(), true);
    _application->GetMixer().OpenDevice();
    _source->IsLooping = true;
  }

  void Pass(double seconds) {
    for (; seconds > 0; seconds -= 0.01) {
      _application->RunFrame(0.01);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
  }
  // All that the device has played so far, or only so many bytes of its end.
  std::string Heard(std::streamoff end = 0) const {
    std::ifstream stream(_file, std::ios::binary);
    if (end > 0) stream.seekg(-end, std::ios::end);
    return {std::istreambuf_iterator<char>(stream), {}};
  }
  // Whether a tenth of a second comes in which something can be heard, or nothing.
  bool WaitFor(bool isHeard) {
    for (int i = 0; i < 2000; ++i) {
      Pass(0.01);
      const std::string heard = Heard(TenthOfSecond);
      if (heard.size() < TenthOfSecond) continue;
      if ((heard.find_first_not_of('\0') != std::string::npos) == isHeard) return true;
    }
    return false;
  }

  // In bytes.
  static constexpr size_t TenthOfSecond = 4410 * 8;

  std::filesystem::path _file = _folder.Path() / "heard.raw";
};

TEST_F(HeardSourceTest, IsHeardWhileItsGroupIsOn) {
  _source->Play();
  EXPECT_TRUE(WaitFor(true));
  _application->GetMixer().SetVolume("Sounds", -80);
  EXPECT_TRUE(WaitFor(false));
  _application->GetMixer().SetVolume("Sounds", 0);
  EXPECT_TRUE(WaitFor(true));
}

TEST_F(HeardSourceTest, LeavesOutWhatBeginsInSilence) {
  _application->GetMixer().SetMuted(true);
  _source->IsLooping = false;
  _source->Play();
  Pass(0.3);
  EXPECT_TRUE(_source->IsPlaying());
  _application->GetMixer().SetMuted(false);
  Pass(0.3);
  EXPECT_EQ(Heard().find_first_not_of('\0'), std::string::npos);
  // On a busy machine a short sound would be over before anybody listens.
  _source->IsLooping = true;
  _source->Play();
  EXPECT_TRUE(WaitFor(true));
}

TEST_F(HeardSourceTest, FadesAfterItHasStopped) {
  _source->FadeSeconds = 0.5;
  _source->Play();
  Pass(0.6);
  const size_t before = Heard().size();
  // On a busy machine the last frame may be as long ago as the fade takes.
  _application->RunFrame(0.01);
  _source->Stop();
  EXPECT_FALSE(_source->IsPlaying());
  EXPECT_TRUE(WaitFor(false));
  // A sound that breaks off is gone after some 0.05 s.
  EXPECT_GT(Heard().find_last_not_of('\0'), before + TenthOfSecond);
}

}  // namespace
}  // namespace Engine
