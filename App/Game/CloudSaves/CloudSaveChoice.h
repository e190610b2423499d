#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "App/Server/Saves/SaveHistory.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Records/Enum.h"
#include "Engine/Records/JsonValue.h"

namespace Engine {
class Clock;
}
namespace Varnholt::Server {
class StorageManager;
}

namespace Varnholt {

// A save, as far as the choice between two needs to know it.
struct SaveSummary {
  // UTC, of its last backup.
  Engine::DateTime Date;
  // Of the hero; 0 if there is none.
  int Level = 0;
  // Old saves have none.
  Server::SaveHistory History = {};
  // Of the game that wrote it.
  int ContentVersion = 0;
  // See PlayerSerializable.
  std::string Account = {};
  // The time rift begins the next one.
  int Journey = 1;
  int Coins = 0;
  // See PlayerSerializable.
  bool LacksRecords = false;
  Server::SaveHistory LostAfter = {};
  // What the hero owns.
  Engine::JsonValue Inventory = {};
};

// The player who has signed in.
enum class CloudUserKind {
  // The one who also did last time, and the game has just started.
  Known,
  // Someone else did last time.
  Other,
  // Nobody did before, or the player asked for it himself.
  New,
};

// What happens to the save on this device. With purchases: both are the same person's, and what he bought for
// good in the one goes along into the other.
DESCRIBED_ENUM(CloudSaveChoice, Nothing, TakeRemote, TakeRemoteWithPurchases, KeepLocal,
               KeepLocalWithPurchases, BeginAnew, AskPlayer);

// None means that there is no such save. Where both went on since one was a copy of the other, only the
// player can tell which is the better one.
CloudSaveChoice ChooseSave(CloudUserKind user, const std::optional<SaveSummary>& remote,
                           const std::optional<SaveSummary>& local);

// Whether the save has been where the other one is now.
bool Contains(const SaveSummary& save, const SaveSummary& other);

// Whether the player would miss what he has done in between. His hero gathers by himself, so wood and ore do
// not count unless he has spent them.
bool IsWorthKeeping(const SaveSummary& before, const SaveSummary& now);

// None when nobody has played there. The local one is opened if need be; errors are thrown.
std::optional<SaveSummary> SummarizeSave(const std::filesystem::path& file, const Engine::Clock& clock);
std::optional<SaveSummary> SummarizeSave(Server::StorageManager& storage);

// For a copy that is to become somebody's save, perhaps in place of a damaged one.
void PrepareCopy(const std::filesystem::path& file, const std::string& account, bool replacesDamagedSave,
                 const Engine::Clock& clock);

}  // namespace Varnholt
