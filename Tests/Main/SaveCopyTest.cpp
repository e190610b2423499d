#include "Main/Host/SaveCopy.h"

#include <gmock/gmock.h>

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/SaveHistory.h"
#include "Engine/Core/Clock.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt {
namespace {

using Common::PlayerSerializable;
using Common::PurchasesSerializable;

class SaveCopyTest : public testing::Test {
 protected:
  // The player has got so far, and has bought something that is called like the place.
  void Play(const std::string& place, int stretches = 1) {
    Engine::DocumentStore save(_clock);
    save.Open(Phone.Path() / "GameData.db");
    const std::string start = Server::MakeStretchName();
    Change<PlayerSerializable>(save, [&](PlayerSerializable& player) {
      player.ContentVersion = 1;
      for (int i = 0; i < stretches; ++i) Server::GoOn(player, start, false);
    });
    Change<PurchasesSerializable>(save, [&](PurchasesSerializable& purchases) {
      purchases.Purchases.push_back({.ProductId = place, .BuyCount = 1, .Payments = {place}});
    });
    save.Close();
    Phone.Write("Cloud/Place", place);
  }
  std::string Place() const { return Engine::ReadFile(Phone.Path() / "Cloud/Place").value_or("none"); }

  std::vector<std::string> Owed() {
    Engine::DocumentStore save(_clock);
    save.OpenCopy(Phone.Path() / "GameData.db");
    std::vector<std::string> owed;
    const auto saved =
        save.First<PurchasesSerializable>(Server::CollectionOf(PurchasesSerializable::Description()));
    for (const Common::PurchaseSaveData& purchase : saved.value().Purchases)
      owed.insert(owed.end(), purchase.Owed.begin(), purchase.Owed.end());
    return owed;
  }

  Engine::TemporaryFolder Phone;

 private:
  template <class T>
  void Change(Engine::DocumentStore& save, const std::function<void(T&)>& change) {
    const std::string& collection = Server::CollectionOf(T::Description());
    T record = save.First<T>(collection).value_or(T());
    change(record);
    save.Save(collection, record);
  }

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

TEST_F(SaveCopyTest, GoesOnWhereThePlayerHasDoneMost) {
  const struct {
    const char* Story;
    int InSave, InCopy;
    const char* Place;
    std::vector<std::string> Owed;
  } stories[] = {
      {"the browser had not kept the last hour", 0, 3, "copy", {}},
      {"he only looked around while the browser hid his last hour", 3, 0, "save", {}},
      {"he hardly played before he had his last hour back", 3, 1, "save", {"copy"}},
      {"he played on for long", 1, 3, "copy", {"save"}},
      {"he did nothing at all", 0, 0, "beach", {}},
  };
  const std::filesystem::path hidden = Phone.Path().string() + ".hidden";
  for (const auto& story : stories) {
    SCOPED_TRACE(story.Story);
    std::filesystem::remove_all(Phone.Path());
    std::filesystem::create_directory(Phone.Path());
    Play("beach");
    std::string copy = MakeSaveCopy(Phone.Path());
    if (story.InSave > 0) Play("save", story.InSave);

    std::filesystem::rename(Phone.Path(), hidden);
    EXPECT_TRUE(TakeSaveCopy(Phone.Path(), copy));
    if (story.InCopy > 0) Play("copy", story.InCopy);
    copy = MakeSaveCopy(Phone.Path());
    std::filesystem::remove_all(Phone.Path());
    std::filesystem::rename(hidden, Phone.Path());

    TakeSaveCopy(Phone.Path(), copy);
    EXPECT_EQ(Place(), story.Place);
    EXPECT_EQ(Owed(), story.Owed);
    EXPECT_EQ(Engine::IsDocumentFileSound(Phone.Path() / "GameData_Previous.db"), !story.Owed.empty());
  }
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
