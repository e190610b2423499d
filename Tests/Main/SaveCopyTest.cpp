#include "Main/Host/SaveCopy.h"

#include <gtest/gtest.h>

#include "Engine/Core/Clock.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt {
namespace {

class SaveCopyTest : public testing::Test {
 protected:
  // The player has got so far.
  void Play(const std::string& place) {
    Engine::DocumentStore save(_clock);
    save.Open(Phone.Path() / "GameData.db");
    save.SaveDocument("Player", Engine::ParseJson(R"({"Place": "somewhere"})"));
    save.Close();
    Phone.Write("Cloud/Place", place);
  }
  std::string Place() const { return Engine::ReadFile(Phone.Path() / "Cloud/Place").value_or("none"); }

  Engine::TemporaryFolder Phone;

 private:
  Engine::Clock _clock;
};

TEST_F(SaveCopyTest, BringsBackWhatTheDeviceHasLost) {
  EXPECT_EQ(MakeSaveCopy(Phone.Path()), "") << "The game has not begun";
  Play("beach");
  const std::string copy = MakeSaveCopy(Phone.Path());
  EXPECT_FALSE(TakeSaveCopy(Phone.Path(), copy));

  Play("forest");
  EXPECT_FALSE(TakeSaveCopy(Phone.Path(), copy)) << "The save has gone on";
  Phone.Write("GameData.db", "damaged");
  EXPECT_TRUE(TakeSaveCopy(Phone.Path(), copy));
  EXPECT_EQ(Place(), "beach");
  std::filesystem::remove_all(Phone.Path() / "GameData.db");
  EXPECT_TRUE(TakeSaveCopy(Phone.Path(), copy));
}

TEST_F(SaveCopyTest, TheLaterOneCounts) {
  Play("beach");
  MakeSaveCopy(Phone.Path());
  const Engine::TemporaryFolder stale;
  std::filesystem::copy(Phone.Path(), stale.Path(), std::filesystem::copy_options::recursive);
  Play("forest");
  const std::string copy = MakeSaveCopy(Phone.Path());
  EXPECT_TRUE(TakeSaveCopy(stale.Path(), copy));
  EXPECT_EQ(Engine::ReadFile(stale.Path() / "Cloud/Place"), "forest");
}

TEST_F(SaveCopyTest, IsTakenWholeOrNotAtAll) {
  Play("beach");
  std::string copy = MakeSaveCopy(Phone.Path());
  Phone.Write("GameData.db", "damaged");
  const std::string half = copy.substr(0, copy.size() / 8 * 4);
  copy[copy.size() / 2] ^= 1;
  const std::string withoutJourney = MakeSaveCopy(Phone.Path());
  for (const std::string& text : {std::string(), std::string("{}"), half, copy, withoutJourney}) {
    EXPECT_ANY_THROW(TakeSaveCopy(Phone.Path(), text));
    EXPECT_EQ(Place(), "beach");
  }

  std::filesystem::remove(Phone.Path() / "GameData.db");
  Play("forest");
  copy = MakeSaveCopy(Phone.Path());
  Phone.Write("GameData.db", "damaged");
  EXPECT_TRUE(TakeSaveCopy(Phone.Path(), copy)) << "One that could not be used has left something behind";
  EXPECT_EQ(Place(), "forest");
}

}  // namespace
}  // namespace Varnholt
