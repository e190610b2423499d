#include "App/Client/Raids/RaidPopups.h"

#include <gtest/gtest.h>

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Gears/EquipInventoryWindow.h"
#include "App/Client/Hero/HeroAttack.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/RaidMessages.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt {
namespace {

using namespace Common;

class RaidPopups : public testing::Test {
 protected:
  RaidPopups() {
    EXPECT_TRUE(_game.Play());
    _game.Wait(5);
    EXPECT_TRUE(_game.Travel("raid01", "landing"));
    _game.Wait(3);
  }

  // Opens the window as soon as both the hero and this monster have struck.
  template <class Window>
  void Interrupt(Engine::Entity monster) {
    SCOPED_TRACE(Window::Description().Name());
    Engine::World& world = *_game.Client();
    const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
    world.At<C_Transform>(hero).Position = world.At<C_Transform>(monster).Position + glm::vec3(0, 0, 1.6f);
    Client::UpdateHeroColliders(world, hero);
    const auto health = [&](Engine::Entity unit) { return world.At<C_HealthPoints>(unit).HealthPoints; };
    const float healthy = health(hero), healthyMonster = health(monster);
    ASSERT_TRUE(_game.Until([&] { return health(hero) < healthy && health(monster) < healthyMonster; }, 10));

    auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    windows.Open<Window>();
    const float wounded = health(hero), woundedMonster = health(monster);
    _game.Wait(6);
    EXPECT_EQ(health(hero), wounded);
    EXPECT_GE(health(monster), woundedMonster);
    windows.Close<Window>();
    EXPECT_TRUE(_game.Until([&] { return health(monster) < woundedMonster; }, 10));
  }

  Engine::TemporaryFolder _folder;
  GameRun _game{_folder.Path()};
};

TEST_F(RaidPopups, InterruptTheFight) {
  std::vector<Engine::Entity> monsters;
  for (auto [monster] : _game.Client()->Query<>().With<C_MonsterTag>()) monsters.push_back(monster);
  Interrupt<Client::LeaveRaidPopup>(monsters.at(0));
  Interrupt<Client::RaidBonusesPopup>(monsters.at(1));
  Interrupt<Client::EquipInventoryWindow>(monsters.at(2));
}

// He begins it healthy, and is revived once.
TEST(RaidDefeat, IsToldWheneverTheHeroFalls) {
  const Engine::TemporaryFolder folder;
  GameRun game(folder.Path());
  const auto hurt = [&](float damage) {
    Client::DamageHero(*game.Client(), EntityRegistry::GodEntityId, {}, damage, DamageSourceType::Obstacle);
  };
  const auto travels = [&] { return game.Until([&] { return !game.Client(); }, 10) && game.Play(); };
  ASSERT_TRUE(game.Play());
  game.Wait(12);
  hurt(5);
  game.Wait(0.1);
  SendToOtherSide(*game.Client(), StartRaidMapRequestNetworkMessage{.StartType = RaidLevelStartType::Fuel});
  ASSERT_TRUE(travels());
  const Engine::Entity hero = game.Client()->SingleEntity<C_HeroTag>();
  EXPECT_EQ(game.Client()->At<C_HealthPoints>(hero).HealthPoints, game.Client()->At<C_MaxHP>(hero).Value);
  for (const char* const answer : {"Watch", "Exit"}) {
    game.Wait(12);
    hurt(1e6f);
    const auto& windows = ManagerFactory::Get<Client::UIManager>().Windows;
    ASSERT_TRUE(game.Until([&] { return windows.IsOpened<Client::RaidFailPopup>(); }, 10)) << answer;
    game.Wait(1);
    game.Tap(std::string("RaidFailPopup/") + answer);
  }
  EXPECT_TRUE(travels());
}

}  // namespace
}  // namespace Varnholt
