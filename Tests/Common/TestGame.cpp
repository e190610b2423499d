#include "Tests/Common/TestGame.h"

#include <fmt/core.h>

#include "App/Common/Statistics/StatisticsContainers.h"
#include "App/Common/WorldCreation/S_CompositeGameWorld.h"
#include "Configs/LoadGameConfig.h"
#include "Engine/Assets/Assets.h"
#include "Tests/Common/DeliverAll.h"

namespace Varnholt::Common {
namespace {

// A pointer that does not own the test's object, which outlives the game.
template <class T>
std::shared_ptr<T> Borrow(T& object) {
  return {std::shared_ptr<void>(), &object};
}

GameSerializable SaveOfNewPlayer(const GameConfig& config) {
  GameSerializable save;
  save.GameWorld.Map.MapName = config.PlanetsConfig.Planets.at(0).MainLocation;
  save.GameWorld.HeroSpawnPointOnStart =
      config.GetMapConfig(save.GameWorld.Map.MapName).MapProperties.SpawnPoint;
  return save;
}

void Update(Engine::World& world) {
  if (!world.Update()) throw std::runtime_error(world.Name() + " had an error, which is in the log");
}

}  // namespace

Engine::Entity TestWorld::Find(std::string_view name) const {
  for (const Engine::Entity entity : World.Entities()) {
    if (World.NameOf(entity) == name) return entity;
  }
  throw std::runtime_error(fmt::format("{} has no {}", World.Name(), name));
}

std::map<std::string, int> TestWorld::GetNumbers() {
  std::map<std::string, int> numbers;
  for (auto [entity, id] : World.Query<const C_EntityId>()) numbers[World.NameOf(entity)] = id.EntityId;
  return numbers;
}

TestGame::TestGame(SmallContent& content)
    : TestGame(Borrow<const GameConfig>(content.Config), Borrow(content.Tiles)) {}

TestGame::TestGame(const std::filesystem::path& contentFolder) : TestGame(Engine::Assets(contentFolder)) {}

TestGame::TestGame(Engine::Assets&& assets)
    : TestGame(LoadGameConfig(assets), assets.Get<TileRegistry>("TileRegistry").Share()) {}

TestGame::TestGame(std::shared_ptr<const GameConfig> config, std::shared_ptr<TileRegistry> tiles)
    : Config(std::move(config)), Tiles(std::move(tiles)), Save(SaveOfNewPlayer(*Config)) {
  _fillableConfigs.AddConfig(IAPProductConfig(Config->DefaultIAPConfig));
  Prepare(Server);
  Server.Services.Add(ServerRegistry);
  Server.Services.Add<IStorageManager>(Storage);
  Server.Services.Add(Network.ServerAdapter());
  Server.Services.Add(Network.ServerDispatcher());
  Prepare(Client);
  Client.Services.Add(ClientRegistry);
  Client.Services.Add(Changes);
  Client.Services.Add(Network.ClientAdapter());
  Client.Services.Add(Network.ClientDispatcher());
}

void TestGame::Prepare(TestWorld& side) {
  side.Configs.Init(*Config, _fillableConfigs);
  side.Services.Add(side.Configs);
  side.Services.Add(side.Analytics);
  side.Services.Add(side.Events);
  side.Services.Add(side.BonusManager);
  side.Services.Add(*Tiles);
  CreateStatisticsContainers(side.World);
  AddGroups<InitialGroup, PrepareGroup, ViewSpawnGroup, PreLogicGroup, CoreLogicGroup, PostLogicGroup,
            PreViewGroup, ViewGroup, CleanupGroup>(side.World);
  AddSystems<InitialGroup, S_CompositeGameWorld>(side.World);
}

void TestGame::HandOutSave() {
  const auto save = std::make_shared<const GameSerializable>(Save);
  Server.World.FindSystem<S_CompositeGameWorld>()->SetGameSerializable(save);
  Client.World.FindSystem<S_CompositeGameWorld>()->SetGameSerializable(save, PreviousMapId);
}

void TestGame::Step(double seconds) {
  if (!std::exchange(_isComposed, true)) HandOutSave();
  Clock.BeginFrame(seconds);
  DeliverAll(Network.ClientDispatcher());
  DeliverAll(Network.ServerDispatcher());
  Update(Server.World);
  Update(Client.World);
}

}  // namespace Varnholt::Common
