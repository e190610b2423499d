#include "App/Common/Skins/SkinsUtils.h"

#include <gmock/gmock.h>

#include "App/Adapter/LocalNetworkAdapter.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Bonuses.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Shops.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Bonuses/BonusType.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Engine/Core/Clock.h"
#include "Tests/Common/RecordedStorage.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

TEST(Skins, TakeTheirOwnBonusesWithThem) {
  Engine::Clock clock;
  Engine::World world("Server", clock);
  EntityRegistry registry;
  ClientMessageDispatcher client;
  ServerMessageDispatcher server;
  LocalNetworkAdapter adapter(client, server);
  RecordedStorage storage;
  BonusManager bonuses;
  ServicesOf(world).Add(registry);
  ServicesOf(world).Add<IServerAdapter>(adapter);
  ServicesOf(world).Add<IStorageManager>(storage);
  ServicesOf(world).Add(bonuses);
  bonuses.SetWorld(world);
  const SkinsConfig config{.DefaultSkinId = 1};
  const Engine::Entity hero = world.Create("Hero"), skins = world.Create("Skins");
  registry.RegisterEntity(world, hero, EntityRegistry::HeroEntityId);
  registry.RegisterEntity(world, skins, EntityRegistry::DefaultEntityId);
  world.Add<C_HeroTag>(hero);
  world.Add<C_Inventory>(hero);
  world.Add<CS_Bonuses>(hero);
  world.Add<C_MaxHP>(hero);
  world.Add<C_SkinsConfig>(skins, {&config});
  C_Skins& owned = *world.Add<C_Skins>(skins, {{1}, 1});

  const auto armour = [](int id, float health) {
    return SkinConfig{
        .Id = id,
        .Bonuses = {{.BonusType = BonusType::MaxHP_Absolute, .BonusTime = -1, .BonusValue = health}}};
  };
  AddNewSkinOnServer(world, armour(7, 10));
  AddNewSkinOnServer(world, armour(8, 20));
  EXPECT_THAT(owned.Ids, testing::ElementsAre(1, 7, 8));
  EXPECT_EQ(owned.SelectedId, 1);
  owned.SelectedId = 8;
  storage.Saved.clear();
  RemoveSkinOnServer(world, armour(8, 20));
  EXPECT_THAT(storage.Saved, testing::UnorderedElementsAre(skins, hero));
  EXPECT_EQ(owned.SelectedId, 1);
  EXPECT_FALSE(world.At<C_Inventory>(hero).Inventory->HasDataItem(ItemType::Skin, 8));
  EXPECT_THAT(world.At<C_MaxHP>(hero).BaseModifier, testing::ElementsAre(10));
  RemoveSkinOnServer(world, armour(7, 10));
  EXPECT_THAT(world.At<C_MaxHP>(hero).BaseModifier, testing::IsEmpty());
}

}  // namespace
}  // namespace Varnholt::Common
