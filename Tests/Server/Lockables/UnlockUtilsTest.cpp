#include "App/Server/Lockables/UnlockUtils.h"

#include <gtest/gtest.h>

#include "App/Adapter/LocalNetworkAdapter.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Services/DiContext.h"
#include "App/Server/Lockables/ILockableManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/Hero/HeroConfig.h"
#include "Configs/Hexes/HexConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Tests/Common/RecordedStorage.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

struct ShowsAtOnce final : ILockableManager {
  explicit ShowsAtOnce(Engine::World& world) : World(world) {}
  void Show(Engine::Entity lockable) override {
    World.Add<C_LockableShowState_Shown>(lockable);
    Order.push_back(World.NameOf(lockable));
  }
  Engine::World& World;
  std::vector<std::string> Order;
};

// Three hidden hexes of which each waits for the one before, and a hero of the first level.
class ForcedUnlock : public testing::Test {
 protected:
  ForcedUnlock() {
    DiContext& services = ServicesOf(World);
    services.Add(Registry);
    services.Add<IServerAdapter>(Adapter);
    services.Add(Server);
    services.Add(Events);
    services.Add<IStorageManager>(Storage);
    services.Add<ILockableManager>(Lockables);
    services.Add(Transactions);
    Transactions.SetWorld(World);
    Hero = AddOwner("Hero", EntityRegistry::HeroEntityId);
    World.Add<C_HeroTag>(Hero);
    World.Add<C_HeroConfig>(Hero, {&HeroData});
    World.At<C_Inventory>(Hero).Inventory->SetItemAmount(ItemType::HeroLevel, 1);
    World.At<C_Inventory>(AddOwner("God", EntityRegistry::GodEntityId)).Inventory->SetGodInventory();
    World.Add<C_HexesCache>(World.Create("Map"));
    for (int x = 0; x < 3; ++x) AddHex(x);
    Hexes[1].UnlockPrice = {{ItemType::Wood, 30}};
    Hexes[2].ShowRequirements = {{ItemType::HexUnlocked, 0, "1_0"}};
    Hexes[1].UnlockerPlatformParentHex = {0, 0};
  }

  Engine::Entity AddOwner(const std::string& name, int id) {
    const Engine::Entity owner = World.Create(name);
    Registry.RegisterEntity(World, owner, id);
    World.Add<C_Inventory>(owner);
    return owner;
  }
  void AddHex(int x) {
    const Engine::Entity hex = World.Create(std::to_string(x));
    World.Add<C_HexConfig>(hex, {&Hexes[x], nullptr});
    World.Add<C_UnlockerLink>(hex, {AddOwner("Platform", EntityRegistry::DefaultEntityId)});
    World.Single<C_HexesCache>().Hexes[HexCoords(x, 0).ToId()] = hex;
  }
  int Owned(Engine::Entity owner, ItemType type) {
    return World.At<C_Inventory>(owner).Inventory->GetItemAmount(type);
  }

  Engine::Clock Clock;
  Engine::World World{"Server", Clock};
  EntityRegistry Registry;
  ClientMessageDispatcher Client;
  ServerMessageDispatcher Server;
  LocalNetworkAdapter Adapter{Client, Server};
  EventManager Events;
  RecordedStorage Storage;
  ShowsAtOnce Lockables{World};
  ServerTransactionManager Transactions;
  HeroConfig HeroData{.ExperienceLevels = {0, 10, 20, 30}};
  HexConfig Hexes[3];
  Engine::Entity Hero;
};

TEST_F(ForcedUnlock, OpensFirstWhatComesBeforeAndPaysForIt) {
  // Hexes that wait for one another in a circle must not hold it up.
  Hexes[0].ShowRequirements = {{ItemType::HexUnlocked, 0, "2_0"}};
  UnlockHex(World, {2, 0});
  EXPECT_EQ(Lockables.Order, (std::vector<std::string>{"0", "1", "2"}));
  Transactions.ApplyTransactions();
  const Engine::Entity priced = World.Single<C_HexesCache>().Find(HexCoords(1, 0).ToId());
  EXPECT_EQ(Owned(World.At<C_UnlockerLink>(priced).UnlockerEntity, ItemType::Wood), 30);
  EXPECT_EQ(Owned(Hero, ItemType::Wood), 0);
}

TEST_F(ForcedUnlock, GivesTheHeroHisLevel) {
  for (const auto& [level, experience] : {std::pair{2, 30}, {3, 60}, {9, 60}}) {
    World.At<C_Inventory>(Hero).Inventory->SetItemAmount(ItemType::Experience, 0);
    Hexes[0].ShowRequirements = {{ItemType::HeroLevel, level}};
    UnlockHex(World, {0, 0});
    Transactions.ApplyTransactions();
    EXPECT_EQ(Owned(Hero, ItemType::Experience), experience);
  }
}

TEST_F(ForcedUnlock, LeavesOpenHexesAlone) {
  const Engine::Entity hex = World.Single<C_HexesCache>().Find(HexCoords(1, 0).ToId());
  World.Add<C_LockableShowState_Shown>(hex);
  World.Add<C_LockableLockState_Unlocked>(hex);
  UnlockHex(World, {2, 0});
  UnlockHex(World, {7, 7});
  EXPECT_EQ(Lockables.Order, std::vector<std::string>{"2"});
}

}  // namespace
}  // namespace Varnholt::Server
