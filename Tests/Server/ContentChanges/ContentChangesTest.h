#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "App/Common/Saves/GameSerializable.h"
#include "App/Server/ContentChanges/ContentChanges.h"
#include "App/Server/Quests/QuestRules.h"
#include "App/Server/Saves/EntityRecords.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Tests/Common/SmallContent.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Server {

// A phase of a quest or a scene.
template <class Phase>
std::shared_ptr<Phase> Make(const std::function<void(Phase&)>& fill = {}) {
  const auto phase = std::make_shared<Phase>();
  if (fill) fill(*phase);
  return phase;
}

// What a save knows of the active quest, if that is the one with this running number.
inline Common::QuestSerializable QuestAt(const Common::QuestTreeConfig& tree, int globalIdx,
                                         Common::QuestState state = Common::QuestState::InProgress) {
  Common::QuestLocator place{.LineIdx = 0, .GroupIdx = 0, .BlockIdx = 0};
  for (int i = 0; i <= globalIdx; ++i) tree.GetNextQuest(place);
  return {.State = state,
          .QuestLocator = ToSavedLocator(tree, place),
          .IsActiveQuest = true,
          .Done = ListDoneQuests(tree, place, state == Common::QuestState::Collected, {})};
}

// A save that was played with other design data.
class ContentChanges : public testing::Test {
 protected:
  ContentChanges() {
    Storage.Init(_application, Content.Config);
    Storage.InitStorage();
  }

  // Opens the save as the next start of the game does, and the one after that.
  Common::GameSerializable Open(const std::string& map = "map") {
    const auto open = [&] {
      const std::shared_ptr<Common::GameSerializable> save = Storage.LoadSave(map);
      SettleContentChanges(Storage, *save, Content.Config);
      return save;
    };
    open();
    Storage.Backups().Make();
    const std::shared_ptr<Common::GameSerializable> save = open();
    EXPECT_FALSE(Storage.Database().IsAheadOfBackup()) << "what fits was changed";
    return *save;
  }

  Common::SmallContent Content;

 private:
  const Engine::TemporaryFolder _folder;
  Engine::Application _application{{.Data = _folder.Path()}};

 protected:
  StorageManager Storage;
};

}  // namespace Varnholt::Server
