#pragma once

#include <gmock/gmock.h>

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Services/Local/LocalCloudFiles.h"
#include "Engine/Services/Local/LocalSignIn.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

// A device on which the game runs.
struct CloudDevice final : ISignInWindows, IPausableGame, Client::IConnectionWatch {
  CloudDevice(const std::filesystem::path& data, const std::filesystem::path& cloud,
              const Common::GameConfig& config, Engine::DateTime now)
      : Application({.Data = data}),
        Calls(Application.GetServiceCalls()),
        GamesUser(Calls),
        CloudUser(Calls),
        Files(Calls, cloud) {
    Application.GetClock().SetUtc(now);
    Settings.Init(Application.GetKeyValueStore());
    Storage.Init(Application, config);
    Saves.Init({Application, GamesUser, CloudUser, Files, config.ContentVersion, Events, Settings, *this,
                Storage, *this, *this});
    Configured = Events.Subscribe<Common::RemoteStorageConfiguredEvent>([this](const auto&) { ++SetUps; });
  }
  ~CloudDevice() override { Storage.DeactivateStorage(); }

  void OpenLoading(std::function<void()> givenUp) override {
    IsLoading = true;
    GiveUp = givenUp;
  }
  void CloseLoading() override { IsLoading = false; }
  void CloseSettings() override { HasSettingsOpen = false; }
  void OpenDamagedCopy(bool hasSave, std::function<void()> replace, std::function<void()> leave) override {
    IsSaveOffered = hasSave;
    AskedToReplace = {.OnSync = replace, .OnClose = leave};
  }
  void OpenChoice(const Choice& choice) override { Asked = choice; }
  void OpenOtherAccount(std::function<void()> read) override {
    Say("other_account");
    read();
  }
  void Say(std::string_view textKey) override { Heard.emplace_back(textKey); }
  bool IsQuiet() const override { return !IsAtWork; }
  void OpenNewerSave() override { NeedsUpdate = true; }
  void Pause() override { IsPaused = true; }
  void Unpause() override { IsPaused = false; }
  void LoadOtherSave() override { IsPaused = false; }

  // Backups are written beside the game, so frames alone do not bring them.
  void RunUntil(const std::function<bool()>& condition) {
    for (int i = 0; i < 3000 && !condition(); ++i) {
      Application.RunFrame(0.1);
      usleep(200);
    }
    ASSERT_TRUE(condition());
  }
  void Start() {
    const int before = SetUps;
    Saves.Prepare();
    // Nothing comes of it before Configure(), however long the start waits for other things.
    for (int i = 0; i < 80; ++i) Application.RunFrame(0.1);
    EXPECT_TRUE(SetUps == before && !Asked && !NeedsUpdate);
    Saves.Configure();
    RunUntil([&] { return SetUps > before || Asked || AskedToReplace; });
    Storage.InitStorage();
    Storage.LoadPlayerData();
  }
  bool IsConnected() const override { return HasConnection; }
  bool HasChecked() const override { return true; }
  Engine::Subscription Subscribe(std::function<void(bool isConnected)> callback) override {
    return ConnectionChanged.Subscribe(std::move(callback));
  }
  void RequestCommonCheck() override {}
  void Connect(bool isOnline) {
    Application.Info().IsOnline = HasConnection = isOnline;
    ConnectionChanged.Publish(isOnline);
  }
  // What the game says about the save when it opens, and the player reads.
  std::string HearOfDamage() {
    using enum Common::SaveDamage;
    const Common::SaveDamage damage = Storage.LoadPlayerData().UntoldDamage;
    Storage.ChangePlayerData([](Common::PlayerSerializable& player) { player.UntoldDamage = None; });
    switch (damage) {
      case Restored: return "restored";
      case Incomplete: return "incomplete";
      case Lost: return "lost";
      default: return "nothing";
    }
  }
  // A question: "cloud" or "device".
  void Answer(const std::string& choice) {
    const Choice asked = *std::exchange(Asked, std::nullopt);
    (choice == "cloud" ? asked.OnRestore : asked.OnSync)();
    RunUntil([&] { return !IsLoading; });
  }
  int Level() {
    return Storage.Load<Common::HeroSerializable>().Inventory.GetStackableItemBy(Common::ItemType::HeroLevel);
  }
  void Reach(int level) {
    auto hero = Storage.Load<Common::HeroSerializable>();
    hero.Inventory.StackableItems = {{Common::ItemType::HeroLevel, level},
                                     {Common::ItemType::HardCurrency, 10 * level}};
    Storage.Save(hero);
  }
  // Plays until the hero has this level, and as long as the copy takes to arrive.
  void Play(int level) {
    Reach(level);
    EXPECT_TRUE(Storage.Backups().Make());
    for (int i = 0; i < 50; ++i) Application.RunFrame(0.1);
  }
  void Buy(const std::string& product) {
    auto purchases = Storage.Load<Common::PurchasesSerializable>();
    purchases.Purchases.push_back({.ProductId = product, .ProductType = Common::ProductType::NonConsumable});
    Storage.Save(purchases);
  }
  std::set<std::string> Bought() {
    std::set<std::string> products;
    for (const auto& purchase : Storage.Load<Common::PurchasesSerializable>().Purchases)
      products.insert(purchase.ProductId);
    return products;
  }

  Engine::Application Application;
  Engine::ServiceCalls& Calls;
  Engine::LocalGamesSignIn GamesUser;
  Engine::LocalCloudSignIn CloudUser;
  Engine::LocalCloudFiles Files;
  Common::ClientEventManager Events;
  Client::ClientSaveManager Settings;
  Server::StorageManager Storage;
  CloudSaveManager Saves;
  // The device begins as if nobody had looked for a connection yet.
  bool HasConnection = false;
  Engine::Signal<bool> ConnectionChanged;
  Engine::Subscription Configured;
  int SetUps = 0;
  std::optional<Choice> Asked;
  std::optional<Choice> AskedToReplace;
  // Whether the save of this device is to take the place of the damaged copy, and not a new journey.
  bool IsSaveOffered = false;
  std::function<void()> GiveUp;
  std::vector<std::string> Heard;
  bool HasSettingsOpen = true;
  // Whether windows are open.
  bool IsAtWork = false;
  bool NeedsUpdate = false;
  bool IsLoading = false;
  bool IsPaused = false;
};

class CloudSaves : public testing::Test {
 protected:
  // Each start of the game comes an hour later.
  std::unique_ptr<CloudDevice> Begin(const std::string& name) {
    _now = _now.AddSeconds(3600);
    std::filesystem::create_directory(DataOf(name));
    return std::make_unique<CloudDevice>(DataOf(name), DataOf("cloud"), _config, _now);
  }
  std::unique_ptr<CloudDevice> Start(const std::string& name) {
    auto device = Begin(name);
    device->Start();
    return device;
  }
  std::unique_ptr<CloudDevice> StartAs(const std::string& account, const std::string& name) {
    auto device = Begin(name);
    device->Calls.Set("GamesSignIn.Authenticate", {Engine::ServiceEnding::Kind::Success, account});
    device->Start();
    return device;
  }
  // Plays from the start of the game to its end.
  void PlayOnce(const std::string& name, int level, const std::string& bought = "") {
    const auto device = Start(name);
    if (!bought.empty()) device->Buy(bought);
    device->Play(level);
  }
  std::filesystem::path DataOf(const std::string& name) const { return _folder.Path() / name; }
  std::optional<std::string> CloudCopy(const std::string& user = "cloud-local-player") {
    return Engine::ReadFile(_folder.Path() / "cloud/users" / user / "TestSave.db");
  }

 private:
  Engine::TemporaryFolder _folder;
  const Common::GameConfig _config{.ContentVersion = 510,
                                   .PlanetsConfig = {.Planets = {{.MainLocation = "map"}}}};
  Engine::DateTime _now = Engine::DateTime::FromDate(2025, 3, 7);
};

}  // namespace Varnholt
