#include "Engine/Audio/Sound.h"

#include <gmock/gmock.h>

#include <span>

#include "Engine/Assets/Assets.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

using testing::HasSubstr;

constexpr int SamplesPerSecond = 44100 * 2;

double Loudness(std::span<const int16_t> samples) {
  double sum = 0;
  for (const int16_t sample : samples) sum += static_cast<double>(sample) * sample;
  return std::sqrt(sum / static_cast<double>(samples.size())) / 32767;
}

class SoundTest : public testing::Test {
 protected:
  std::string ErrorOf(const std::string& description) {
    _folder.Write("Wrong.json", description);
    try {
      const Sound sound(_folder.Path() / "Wrong.json");
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  }

  TemporaryFolder _folder;
};

TEST_F(SoundTest, PlaysNotesInTimeAndInTune) {
  _folder.Write("Row.json", R"({
    "Instruments": {"Pipe": [{"Volume": "1 1@1", "IsHeld": true}]},
    "Tracks": [{"Instrument": "Pipe", "Step": 1, "Notes": "a4 . a5*2"}, {"Instrument": "Pipe", "Notes": "."}],
    "BeatsPerMinute": 60, "IsLoop": true, "Volume": 1
  })");
  const Sound sound(_folder.Path() / "Row.json");
  EXPECT_EQ(sound.Length(), 4);
  const std::vector<int16_t> all = sound.Samples();
  const std::span<const int16_t> samples = all;
  ASSERT_EQ(samples.size(), 4u * SamplesPerSecond);
  const auto crossings = [&](int second) {
    int count = 0;
    for (size_t i = 2; i < SamplesPerSecond; i += 2) {
      const int16_t* const sample = &samples[second * SamplesPerSecond + i];
      if (sample[-2] < 0 && sample[0] >= 0) ++count;
    }
    return count;
  };
  EXPECT_NEAR(crossings(0), 440, 1);
  EXPECT_EQ(Loudness(samples.subspan(SamplesPerSecond, SamplesPerSecond)), 0);
  EXPECT_NEAR(crossings(3), 880, 1);
}

TEST_F(SoundTest, PlaysALoopInPiecesWithoutASeam) {
  // A note in its second half, with a tone that begins after its end. All rings on, and so does the room.
  _folder.Write("Loop.json", R"({
    "Instruments": {"Bell": [{"Volume": "1 0@1.2"}, {"Pitch": "880", "Start": 0.6, "Volume": "1 0@.3"}]},
    "Tracks": [{"Instrument": "Bell", "Notes": ". a4"}],
    "BeatsPerMinute": 60, "Room": 0.5, "IsLoop": true, "Volume": 0.2
  })");
  const std::shared_ptr<const Sound> sound = std::make_shared<Sound>(_folder.Path() / "Loop.json");
  SoundStream stream(sound, true);
  std::vector<int16_t> heard(3 * SamplesPerSecond);
  for (std::span<int16_t> rest = heard; !rest.empty();) {
    const std::span<int16_t> piece = rest.first(std::min<size_t>(rest.size(), 1234));
    EXPECT_EQ(stream.Read(piece), piece.size());
    rest = rest.subspan(piece.size());
  }
  EXPECT_THAT(sound->Samples(), testing::ElementsAreArray(&heard[SamplesPerSecond], SamplesPerSecond));

  EXPECT_EQ(Loudness(std::span(heard).first(SamplesPerSecond / 20)), 0);
  EXPECT_GT(Loudness(std::span(heard).subspan(SamplesPerSecond, SamplesPerSecond / 20)), 0.05);

  SoundStream once(sound, false);
  EXPECT_EQ(once.Read(heard), SamplesPerSecond);
  EXPECT_EQ(once.Read(heard), 0);
}

TEST_F(SoundTest, TellsWhatIsWrong) {
  EXPECT_THAT(ErrorOf(R"({"Voices": [{"Pitch": "440 880"}]})"), HasSubstr("440 880"));
  EXPECT_THAT(ErrorOf(R"({"Tracks": [{"Instrument": "Oboe", "Notes": "a4"}]})"), HasSubstr("Oboe"));
  EXPECT_THAT(ErrorOf(R"({"Instruments": {"A": []}, "Tracks": [{"Instrument": "A", "Notes": "h4"}]})"),
              HasSubstr("h4"));
  EXPECT_THAT(ErrorOf("{}"), HasSubstr("no length"));
}

TEST_F(SoundTest, ReadsRecordings) {
  // Half a second of one channel, 8 bits, 8000 a second.
  std::string wav = "RIFF    WAVEfmt ";
  const auto add = [&](uint32_t number, size_t bytes) {
    wav.append(reinterpret_cast<const char*>(&number), bytes);
  };
  for (const auto& [number, bytes] :
       {std::pair{16, 4}, {1, 2}, {1, 2}, {8000, 4}, {8000, 4}, {1, 2}, {8, 2}}) {
    add(number, bytes);
  }
  wav += "data";
  add(4000, 4);
  wav += std::string(4000, '\xC0');
  _folder.Write("Tone.wav", wav);
  const Sound sound(_folder.Path() / "Tone.wav");
  EXPECT_NEAR(sound.Length(), 0.5, 0.001);
  EXPECT_NEAR(Loudness(sound.Samples()), 0.5, 0.01);

  // The file ends before both channels have a sample.
  wav[22] = 2;
  _folder.Write("Cut.wav", wav.substr(0, 45));
  EXPECT_THROW(Sound(_folder.Path() / "Cut.wav"), std::runtime_error);
}

// Nobody has to listen to hear that a sound is broken.
TEST(SoundContent, IsNeitherSilentNorClippedNorCutOff) {
  Assets assets(ProjectFile("Content"));
  for (const std::string& key : assets.Keys("Sound")) {
    SCOPED_TRACE(key);
    const AssetRef<Sound> sound = assets.Get<Sound>(key);
    // With the last two samples the sound begins anew.
    std::vector<int16_t> samples(std::lround(sound->Length() * SamplesPerSecond) + 2);
    SoundStream(sound.Share(), true).Read(samples);
    const auto [lowest, highest] = std::minmax_element(samples.begin(), samples.end());
    EXPECT_LT(std::max(-*lowest, +*highest), 32000) << "it is clipped";
    EXPECT_GT(std::max(-*lowest, +*highest), 1000) << "nobody would hear it";
    // The sound ends where it can begin again, or in silence.
    EXPECT_LT(std::abs(samples.end()[-1] - samples.end()[-3]), 1500) << "it is cut off";
  }
}

}  // namespace
}  // namespace Engine
