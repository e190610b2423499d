#pragma once

#include <filesystem>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Changes/ChangesManager.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Engine/Core/Clock.h"
#include "Tests/Common/RecordedStorage.h"
#include "Tests/Common/SmallContent.h"
#include "ThirdPartyIntegration/Analytics/AnalyticsController.h"

namespace Engine {
class Assets;
}

namespace Varnholt::Common {

// One side of a TestGame.
struct TestWorld {
  TestWorld(std::string name, const Engine::Clock& clock) : World(std::move(name), clock) {}

  // Finds an entity by the name that the composition gives it: "HeroEntity", "Hex_0_1", "UnlockerForHex_0_1".
  // Throws when there is none.
  Engine::Entity Find(std::string_view name) const;
  template <class C>
  Engine::Content<C>& At(std::string_view name) {
    return World.At<C>(Find(name));
  }
  Inventory& InventoryOf(std::string_view name) { return *At<C_Inventory>(name).Inventory; }
  Inventory& HeroInventory() { return InventoryOf("HeroEntity"); }
  // The numbers of all that messages and saves can mean, by name.
  std::map<std::string, int> GetNumbers();

  ConfigManager Configs;
  AnalyticsController Analytics;
  EventManager Events;
  Common::BonusManager BonusManager;
  Engine::World World;
  // The services that shared rules use. A test adds those of what it is about.
  DiContext& Services = ServicesOf(World);
};

// Both worlds of the game in a test, without storage, views and windows:
//
//   SmallContent content;                                      // or a folder: TestGame game("Content")
//   content.Config.HeroConfig.MaxHealth = 20;
//   TestGame game(content);
//   game.Save.GameWorld.Hero.Inventory.AddToken(token);        // begins as that of a new player
//   AddSystems<CoreLogicGroup, S_GearMerge>(game.Server.World);
//   game.Step();                                               // composes both worlds
//
//   game.SendToServer(GearMergeRequestNetworkMessage{...});
//   game.Step(0.5);                                            // half a second later
//   EXPECT_EQ(game.Server.HeroInventory().GetItemAmount(ItemType::Wood), 5);
//   EXPECT_EQ(game.Client.At<C_HealthPoints>("HeroEntity").HealthPoints, 20);
//
// What a system sends is delivered in the next step. A system that throws fails the test.
class TestGame {
 public:
  explicit TestGame(SmallContent& content);
  explicit TestGame(const std::filesystem::path& contentFolder);

  void Step(double seconds = 0.02);
  // A few steps, in which rules that wait for each other all have their turn.
  void Settle() {
    for (int i = 0; i < 5; ++i) Step();
  }

  template <Message T>
  void SendToServer(T message) {
    Network.ClientAdapter().ClientSendMessage(std::move(message));
  }
  template <Message T>
  void SendToClient(T message) {
    Network.ServerAdapter().ServerSendMessage(std::move(message));
  }

  std::shared_ptr<const GameConfig> Config;
  std::shared_ptr<TileRegistry> Tiles;
  // Both worlds are composed from it in the first step.
  GameSerializable Save;
  // The map that the player comes from.
  std::string PreviousMapId;

  Engine::Clock Clock;
  NetworkAdapterFactory Network;
  RecordedStorage Storage;
  ServerEntityRegistry ServerRegistry;
  ClientEntityRegistry ClientRegistry;
  ChangesManager Changes;
  TestWorld Server{"ServerWorld", Clock};
  TestWorld Client{"ClientWorld", Clock};

 private:
  TestGame(std::shared_ptr<const GameConfig> config, std::shared_ptr<TileRegistry> tiles);
  explicit TestGame(Engine::Assets&& assets);
  void Prepare(TestWorld& side);
  void HandOutSave();

  FillableConfigsProvider _fillableConfigs;
  bool _isComposed = false;
};

}  // namespace Varnholt::Common
