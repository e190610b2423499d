#include <gtest/gtest.h>

#include "App/Client/Input/InputManager.h"
#include "App/Client/RateUs/RateUsManager.h"
#include "App/Client/RateUs/RateUsPopup.h"
#include "App/Client/Revive/RevivePopup.h"
#include "App/Client/Shop/GetMorePopups.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Shops.h"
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

TEST(MissingEntries, PromiseThePlayerNothing) {
  const Engine::TemporaryFolder content, data;
  std::filesystem::copy(ProjectFile("Content"), content.Path(), std::filesystem::copy_options::recursive);
  for (const char* const file : {"AdsConfig", "ShopConfig", "RateUsConfig"})
    std::filesystem::remove(content.Path() / "config" / (std::string(file) + ".json"));
  GameRun run(data.Path(), 0, content.Path());
  ASSERT_TRUE(run.Play());
  run.Wait(1);
  Client::WindowsManager& windows = ManagerFactory::Get<Client::UIManager>().Windows;
  windows.Open<Client::RevivePopup>();
  run.Wait(1);
  EXPECT_THROW(run.Tap("RevivePopup/Panel/Here/Watch"), std::exception) << "There are no ads";
  run.Tap("RevivePopup/Panel/Here/Pay");
  run.Wait(1);
  EXPECT_FALSE(windows.IsOpened<Client::GetMoreHardCurrencyPopup>()) << "Nobody sells coins";
  windows.Close<Client::RevivePopup>();
  // As at the end of the story.
  ManagerFactory::Get<Client::RateUsManager>().Ask();
  EXPECT_FALSE(windows.IsOpened<Client::RateUsPopup>());
  EXPECT_TRUE(run.Client()->Single<C_ShopDailyDeals>().ItemContainers.empty());
}

}  // namespace
}  // namespace Varnholt
