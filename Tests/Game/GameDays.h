#pragma once

#include <gmock/gmock.h>

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/Inventory.h"
#include "App/Common/Items/InventoryUtils.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Server/Transactions/ServerTransactionManager.h"
#include "Configs/GameConfig.h"
#include "Engine/Records/Json.h"
#include "Engine/Storage/Files.h"
#include "Tests/Game/GameRun.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

// One player's game, which is closed and started again on other days.
class GameDays : public testing::Test {
 protected:
  GameDays() { StartAfter(0); }

  void StartAfter(int days) {
    _now = _now.AddDays(days);
    _game.reset();
    _game.emplace(_folder.Path(), 0, _content);
    _game->App.GetClock().SetUtc(_now);
    // The cloud must not get a copy from a day that has not come yet.
    _game->Set("CloudFiles.Upload", Engine::ServiceEnding::Kind::Failure);
    ASSERT_TRUE(_game->Play());
    _game->Wait(0.2);
  }

  // The next start is that of a version with other design data.
  void Update(const std::string& file, const std::function<void(Engine::JsonValue& data)>& change) {
    const std::filesystem::path updated = _folder.Path() / "Content";
    if (_content != updated)
      std::filesystem::copy(_content, updated, std::filesystem::copy_options::recursive);
    _content = updated;
    Engine::JsonValue data = Engine::ParseJsonFile(updated / file);
    change(data);
    Engine::ReplaceFile(updated / file, Engine::PrintJson(data));
  }

  void Give(const Common::ItemAmount& item) {
    Common::ManagerFactory::Get<Server::ServerTransactionManager>().AddTransaction(
        Server::Transaction::Gain(item));
    _game->Wait(0.2);
  }
  void GiveToken(const std::string& token) {
    Give({Common::ItemType::Token, Common::TokenRegistry::GetIntToken(token)});
  }
  int Owned(Common::ItemType item) { return Common::GetHeroInventory(*_game->Client()).GetItemAmount(item); }
  static const Common::GameConfig& Config() {
    return Common::ManagerFactory::Get<Common::ConfigManager>().GetGameConfig();
  }

  Engine::TemporaryFolder _folder;
  std::filesystem::path _content = ProjectFile("Content");
  Engine::DateTime _now = Engine::DateTime::FromDate(2025, 3, 1, 12);
  std::optional<GameRun> _game;
};

}  // namespace Varnholt
