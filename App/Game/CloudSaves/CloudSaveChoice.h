#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Common/Saves/QuestSaves.h"
#include "App/Server/Saves/SaveHistory.h"
#include "Engine/Core/DateTime.h"
#include "Engine/Records/Enum.h"

namespace Engine {
class Clock;
}
namespace Varnholt::Server {
class StorageManager;
}

namespace Varnholt {

// A save, as far as the choice between two needs to know it.
struct SaveSummary {
  // When the save's last backup was made, in UTC.
  Engine::DateTime Date;
  // The hero's level; 0 if the save has no hero.
  int Level = 0;
  // Empty in old saves.
  Server::SaveHistory History = {};
  // The content version that the save was last brought up to.
  int ContentVersion = 0;
  // See PlayerSerializable.
  std::string Account = {};
  // Each restart through the time rift begins the next journey.
  int Journey = 1;
  int Coins = 0;
  // See PlayerSerializable.
  bool LacksRecords = false;
  Server::SaveHistory LostAfter = {};
  std::optional<Common::StretchesSerializable> IdleSince = {};
  // The active one.
  Common::QuestSerializable Quest = {};

  // Whether this save has at some time been where `other` is now, and so holds all of its progress.
  bool Contains(const SaveSummary& other) const;
  // Whether the player would miss something of this save if he went on with `other`.
  bool IsMissedIn(const SaveSummary& other) const;
  // Whether the player goes on with this save where he cannot be asked: he has left it later, or played more.
  bool IsBetterThan(const SaveSummary& other) const;
};

// What the player who has signed in has to do with the save on this device.
enum class CloudUserKind {
  // The save is his: a later copy takes its place without a question.
  Known,
  // The save belongs to another player.
  Other,
  // Nobody has signed in with the save before, or the player has asked for this sign-in himself.
  New,
};

// What happens to the save on this device. Whichever the player goes on with, he keeps what he has bought in
// the other one.
DESCRIBED_ENUM(CloudSaveChoice, TakeRemote, KeepLocal, BeginAnew, AskPlayer);

// `remote` is the copy in the cloud, `local` the save on this device; either may be missing. When both went
// on since one was a copy of the other, only the player can tell which is the better one.
CloudSaveChoice ChooseSave(CloudUserKind user, const std::optional<SaveSummary>& remote,
                           const std::optional<SaveSummary>& local);

// Empty when nobody has played the save yet. The save of this device is opened if need be; errors are thrown.
std::optional<SaveSummary> SummarizeSave(const std::filesystem::path& file, const Engine::Clock& clock);
std::optional<SaveSummary> SummarizeSave(Server::StorageManager& storage);

// Makes a copy from the cloud ready to become the save of this account, perhaps in place of a damaged one.
void PrepareCopy(const std::filesystem::path& file, const std::string& account, bool replacesDamagedSave,
                 const Engine::Clock& clock);

}  // namespace Varnholt
