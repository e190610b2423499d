#include "App/Server/Session/ServerGameFSM.h"

#include <gtest/gtest.h>

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/SessionMessages.h"
#include "App/Common/Messages/TimeRiftMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DesignData.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "App/Server/Session/Session.h"
#include "Configs/Gears/GearType.h"
#include "Engine/App/Application.h"
#include "Engine/Storage/DocumentStore.h"
#include "Tests/Common/DeliverAll.h"
#include "Tests/Common/SmallContent.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Server {
namespace {

using namespace Common;

// The server from a start of the program to its end. The test is the client.
struct ServerRun {
  explicit ServerRun(const std::filesystem::path& data) : Application({.Data = data}) {
    auto& design = ManagerFactory::Get<DesignData>();
    design.GameConfig = std::shared_ptr<GameConfig>(std::shared_ptr<void>(), &Content.Config);
    design.TileRegistry = std::shared_ptr<TileRegistry>(std::shared_ptr<void>(), &Content.Tiles);
    ManagerFactory::Get<ConfigManager>().Init(Content.Config, design.FillableConfigs);
    Storage.Init(Application, Content.Config);
    Storage.InitStorage();
    States.Init();
  }
  ~ServerRun() {
    CurrentSession().Reset();
    Storage.DeactivateStorage();
    ManagerFactory::Instance().Clear();
  }

  static Session& CurrentSession() { return ManagerFactory::Get<SessionManager>().CurrentSession(); }

  template <Message T>
  void Send(T message) {
    Road.ClientAdapter().ClientSendMessage(std::move(message));
    DeliverAll(Road.ServerDispatcher());
  }
  // The save that the server answers with, or null.
  std::shared_ptr<const GameSerializable> Open(const std::string& mapId = "") {
    std::shared_ptr<const GameSerializable> save;
    const Engine::Subscription answer = Road.ClientDispatcher().Subscribe<UpdateGameDataNetworkMessage>(
        [&](const Borrowed<UpdateGameDataNetworkMessage>& message) { save = message->GameSerializable; });
    Send(UpdateGameDataRequestNetworkMessage{.MapId = mapId});
    DeliverAll(Road.ClientDispatcher());
    return save;
  }

  SmallContent Content;
  Engine::Application Application;
  NetworkAdapterFactory& Road = ManagerFactory::Get<NetworkAdapterFactory>();
  StorageManager& Storage = ManagerFactory::Get<StorageManager>();
  ServerGameFSM States;
};

TEST(ServerGameFSM, PlaysAMapUntilTheClientLeavesAndKeepsWhatHappened) {
  const Engine::TemporaryFolder folder;
  {
    ServerRun run(folder.Path());
    ASSERT_TRUE(run.Open("a map that is gone"));
    run.Application.RunFrame(0.02);
    EXPECT_FALSE(run.Application.GetWorlds().Find("ServerWorld"));

    run.Send(UnpauseNetworkMessage{});
    run.Application.RunFrame(0.02);
    ASSERT_TRUE(run.Application.GetWorlds().Find("ServerWorld"));
    run.Send(TransactionRequestNetworkMessage{
        {ItemType::Wood, 7}, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
    run.Application.RunFrame(0.02);
    run.Send(PauseNetworkMessage{});
    EXPECT_FALSE(ServerRun::CurrentSession().World);
  }
  ServerRun run(folder.Path());
  const auto save = run.Open();
  ASSERT_TRUE(save);
  EXPECT_EQ(save->GameWorld.Hero.Inventory.GetStackableItemBy(ItemType::Wood), 7);
}

TEST(ServerGameFSM, WritesNothingOfASessionIntoAnotherSave) {
  const Engine::TemporaryFolder folder;
  ServerRun run(folder.Path());
  ASSERT_TRUE(run.Open());
  run.Send(UnpauseNetworkMessage{});
  run.Application.RunFrame(0.02);
  run.States.Pause();
  run.Storage.ResetSave();
  run.Send(PauseNetworkMessage{});
  EXPECT_FALSE(ServerRun::CurrentSession().World);

  run.Storage.DeactivateStorage();
  Engine::DocumentStore save(run.Application.GetClock());
  save.OpenCopy(folder.Path() / "GameData.db");
  // A new save knows its player and his hero, and nothing else.
  for (const std::string& collection : AllCollections()) {
    const bool isKnown = collection == "Players" || collection == "Hero";
    EXPECT_EQ(save.Documents(collection).size(), isKnown ? 1 : 0) << collection;
  }
}

TEST(ServerGameFSM, BeginsANewRunWithWhatTheTimeRiftLeaves) {
  const Engine::TemporaryFolder folder;
  ServerRun run(folder.Path());
  TimeRiftConfig& timeRift = run.Content.Config.FeaturesConfig.TimeRiftConfig;
  timeRift.EnableToken = "time_rift";
  timeRift.SavableStackableItems = {ItemType::HardCurrency, ItemType::HeroLevel};
  OfferConfig& noAds = run.Content.Config.ShopConfig.NoAdsOfferConfig;
  noAds.Rewards = {{.ItemType = ItemType::Token, .Amount = 1, .Data = "offer_no_ads_trigger"}};

  const int paidToken = TokenRegistry::GetIntToken("offer_no_ads_trigger");
  EXPECT_LT(paidToken, 0);
  auto hero = run.Storage.Load<HeroSerializable>();
  hero.Inventory.StackableItems = {
      {ItemType::HeroLevel, 4}, {ItemType::HardCurrency, 30}, {ItemType::Wood, 7}};
  hero.Inventory.DataItems = {{ItemType::Skin, {0}}};
  hero.Inventory.AddToken(paidToken);
  hero.Inventory.TieredStackableItems = {{ItemType::Gum, {0, 2}}};
  hero.EquipmentInventory.Items = {{EquipType::Snack, {GearType::Gum, RarityType::Rare}}};
  run.Storage.Save(hero);
  ASSERT_TRUE(run.Open());
  run.Send(RequestStartTimeRiftNetworkMessage{});

  const auto save = run.Open();
  ASSERT_TRUE(save);
  const InventorySerializable& inventory = save->GameWorld.Hero.Inventory;
  EXPECT_EQ(inventory.GetStackableItemBy(ItemType::HeroLevel), 4);
  EXPECT_EQ(inventory.GetStackableItemBy(ItemType::HardCurrency), 30);
  EXPECT_EQ(inventory.GetStackableItemBy(ItemType::Wood), 0);
  EXPECT_TRUE(inventory.HasToken(paidToken));
  EXPECT_EQ(inventory.TieredStackableItems.size(), 1);
  EXPECT_EQ(inventory.DataItems.at(0).k, ItemType::Skin);
  EXPECT_EQ(save->GameWorld.Hero.EquipmentInventory.Items.size(), 1);
  EXPECT_TRUE(inventory.HasToken(TokenRegistry::GetIntToken("time_rift")));
  EXPECT_EQ(save->TimeRiftSerializable.RestartAmount, 1);
  EXPECT_GE(save->Player.LastAvailableEntityId, 5);
}

TEST(ServerGameFSM, PaysOutWhatWaitsBeforeANewRun) {
  const Engine::TemporaryFolder folder;
  ServerRun run(folder.Path());
  run.Content.Config.FeaturesConfig.TimeRiftConfig.SavableStackableItems = {ItemType::HardCurrency};
  run.Content.Config.PeriodicEventsConfig.TimerRewardConfig.Rewards = {{ItemType::HardCurrency, 2}};
  QuestSerializable quest{.State = QuestState::Completed,
                          .IsActiveQuest = true,
                          .DueRewards = {{ItemType::HardCurrency, 30}, {ItemType::Wood, 5}}};
  run.Storage.Save(quest);
  TimerRewardSerializable timer{.RewardTime = run.Application.GetClock().UtcNow()};
  run.Storage.Save(timer);
  for (int i = 0; i < 2; ++i) {
    ASSERT_TRUE(run.Open());
    run.Send(RequestStartTimeRiftNetworkMessage{});
    const InventorySerializable inventory = run.Storage.Load<HeroSerializable>().Inventory;
    EXPECT_EQ(inventory.GetStackableItemBy(ItemType::HardCurrency), 32);
    EXPECT_EQ(inventory.GetStackableItemBy(ItemType::Wood), 0);
  }
}

TEST(ServerGameFSM, FinishesAnInterruptedRestartBeforeItServesTheClient) {
  const Engine::TemporaryFolder folder;
  ServerRun run(folder.Path());
  run.Storage.ChangePlayerData([](PlayerSerializable& player) { player.IsTimeRiftInProcess = true; });
  const auto save = run.Open();
  ASSERT_TRUE(save);
  EXPECT_EQ(save->TimeRiftSerializable.RestartAmount, 1);
  EXPECT_FALSE(save->Player.IsTimeRiftInProcess);
}

}  // namespace
}  // namespace Varnholt::Server
