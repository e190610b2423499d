#include "App/Server/ContentChanges/ContentChanges.h"

#include <gmock/gmock.h>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/SmallContent.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// A save that was played with other design data.
class ContentChanges : public testing::Test {
 protected:
  ContentChanges() {
    Storage.Init(_application, Content.Config);
    Storage.InitStorage();
  }

  // As on the next start of the game, and on the one after that.
  GameSerializable Open() {
    const auto open = [this] {
      const std::shared_ptr<GameSerializable> save = Storage.LoadSave("map");
      SettleContentChanges(Storage, *save, Content.Config);
      return save;
    };
    open();
    return *open();
  }

  SmallContent Content;

 private:
  const Engine::TemporaryFolder _folder;
  Engine::Application _application{{.Data = _folder.Path()}};

 protected:
  StorageManager Storage;
};

TEST_F(ContentChanges, GiveBackWhatLandNoLongerCosts) {
  struct Case {
    std::string Name;
    std::function<void(std::vector<HexConfig>& hexes)> Change;
    int Wood, Paid;
    bool IsOpen = false;
  };
  constexpr int OnPlatform = 4;
  const std::vector<HexConfig> before = Content.Map.HexField;
  for (const Case& c : std::vector<Case>{
           {"nothing", [](auto&) {}, 0, OnPlatform},
           {"cheaper",
            [](auto& hexes) {
              hexes[1].UnlockPrice = {{ItemType::Wood, 3}};
            },
            1, 3},
           {"costs something else",
            [](auto& hexes) {
              hexes[1].UnlockPrice = {{ItemType::Coraluma, 5}};
            },
            OnPlatform, 0},
           {"free",
            [](auto& hexes) {
              hexes[1].UnlockPrice.clear();
              hexes[1].UnlockerPlatformParentHex.reset();
            },
            OnPlatform, 0, true},
           {"gone", [](auto& hexes) { hexes.pop_back(); }, OnPlatform, 0},
       }) {
    SCOPED_TRACE(c.Name);
    Storage.ResetSave();
    HexSerializable hex;
    hex.MapId = "map";
    hex.EntityId = 7;
    hex.HexId = HexCoords(0, 1).ToId();
    Storage.Save(hex);
    UnlockerSerializable platform;
    platform.MapId = "map";
    platform.LockableEntityId = hex.EntityId;
    platform.Inventory.StackableItems = {{ItemType::Wood, OnPlatform}};
    Storage.Save(platform);

    Content.Map.HexField = before;
    c.Change(Content.Map.HexField);
    const WorldSerializable world = Open().GameWorld;
    EXPECT_EQ(world.Hero.Inventory.GetStackableItemBy(ItemType::Wood), c.Wood);
    const auto left = world.UnlockersByEntityId.find(hex.EntityId);
    EXPECT_EQ(left == world.UnlockersByEntityId.end()
                  ? 0
                  : left->second.Inventory.GetStackableItemBy(ItemType::Wood),
              c.Paid);
    EXPECT_EQ(world.HexesByHexId.at(hex.HexId).IsUnlocked, c.IsOpen);
    EXPECT_EQ(world.HexesByHexId.at(hex.HexId).IsShown, c.IsOpen);
  }
}

}  // namespace
}  // namespace Varnholt::Server
