#include <gtest/gtest.h>

#include "App/Client/Input/InputManager.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Items/InventoryUtils.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using namespace Common;

// Settings name what is only seen: numbers that rise, chips that fly, buttons that bounce.
TEST(MissingEntries, LeaveTheHeroWhatHeGathers) {
  const Engine::TemporaryFolder content, data;
  std::filesystem::copy(ProjectFile("Content"), content.Path(), std::filesystem::copy_options::recursive);
  for (const char* const file : {"settings/WorldPopupsSettings.json", "settings/MapSettings.json",
                                 "config/StandardAnimationTypesConfig.json"}) {
    content.Write(file, "{}");
  }
  GameRun run(data.Path(), 0, content.Path());
  ASSERT_TRUE(run.Play());
  const auto& input = ManagerFactory::Get<Client::InputManager>();
  ASSERT_TRUE(run.Until([&] { return input.GetJoystick()->IsAvailable(); }));

  Engine::World& client = *run.Client();
  C_Transform& hero = client.At<C_Transform>(client.SingleEntity<C_HeroTag>());
  glm::vec3 tree(1e6f);
  for (auto [deposit, type, place] : client.Query<const C_ResourceDepositTypeConfig, const C_Transform>()) {
    if (type.DepositTypeConfig->ResourceType == ItemType::Wood &&
        glm::distance(place.Position, hero.Position) < glm::distance(tree, hero.Position))
      tree = place.Position;
  }
  const glm::vec3 way = glm::normalize(tree - hero.Position);
  hero = {.Position = tree - way * 1.5f, .Rotation = *Engine::LookRotation(way)};
  EXPECT_TRUE(run.Until([&] { return GetHeroInventory(client).GetItemAmount(ItemType::Wood) > 0; }, 10));
}

}  // namespace
}  // namespace Varnholt
