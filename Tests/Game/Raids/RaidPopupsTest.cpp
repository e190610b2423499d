#include "App/Client/Raids/RaidPopups.h"

#include <gtest/gtest.h>

#include "App/Client/Gears/EquipInventoryWindow.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Units.h"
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

}  // namespace
}  // namespace Varnholt
