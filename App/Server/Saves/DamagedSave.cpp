#include "App/Server/Saves/DamagedSave.h"

#include <algorithm>
#include <vector>

#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Migrations/SaveDocuments.h"
#include "App/Server/Saves/MendedValues.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/SaveHistory.h"
#include "Engine/Storage/DocumentStore.h"
#include "Vocabulary/Constants.h"

namespace Varnholt::Server {
namespace {

using Common::PlayerSerializable;
using Engine::JsonValue;

// The first version with checksums, without which hardly any damage is noticed.
constexpr int FirstSealedVersion = 510;

// No two things have one number: land whose platform has that of something else could never be opened. The
// doubtful record of the two gets another one. Returns the next free number.
int SettleEntityIds(Engine::DocumentStore& save, const std::set<std::string>& doubtful,
                    const Engine::Clock& clock) {
  std::vector<std::string> collections = AllCollections();
  std::stable_partition(collections.begin(), collections.end(),
                        [&](const auto& name) { return !doubtful.contains(name); });
  std::set<int> taken;
  int next = 0;
  std::vector<std::pair<std::string, JsonValue>> renumbered;
  for (const std::string& collection : collections) {
    for (JsonValue& document : save.Documents(collection)) {
      MendValues(document, clock);
      const int id = NumberIn(document, "EntityId").value_or(Common::Unset);
      next = std::max({next, id + 1, NumberIn(document, "LastAvailableEntityId").value_or(0)});
      const bool isNew = id < 0 || taken.insert(id).second;
      if (!isNew && doubtful.contains(collection)) renumbered.emplace_back(collection, std::move(document));
    }
  }
  for (auto& [collection, document] : renumbered) {
    document["EntityId"] = next++;
    save.SaveDocument(collection, std::move(document));
  }
  return next;
}

}  // namespace

void MendDamagedSave(Engine::DocumentStore& save, Engine::DocumentFileState state,
                     const std::set<std::string>& doubtful, const PlayerSerializable& player,
                     const Engine::Clock& clock) {
  const std::string& players = CollectionOf(PlayerSerializable::Description());
  JsonValue saved = save.FirstDocument(players).value();
  const bool isDoubtful = doubtful.contains(players);
  if (isDoubtful) {
    saved["Account"] = player.Account;
    // The other records may still be of an older game.
    saved["ContentVersion"] = FirstSealedVersion;
  }
  saved["LastAvailableEntityId"] = SettleEntityIds(save, doubtful, clock);
  ChangeHistory(saved, clock, [&](PlayerSerializable& record) {
    using enum Engine::DocumentFileState;
    if (isDoubtful) record.Stretches.clear();
    if (state == RestoredFromBackup) LoseProgress(record);
    if (state == Incomplete) LoseRecords(record);
    if (state == Lost) record.UntoldDamage = Common::SaveDamage::Lost;
  });
  save.SaveDocument(players, std::move(saved));
}

bool HasAllRecords(Engine::DocumentStore& copy, Engine::DocumentStore& save) {
  return std::ranges::all_of(AllCollections(), [&](const std::string& collection) {
    if (TellsOfPlay(collection)) return true;
    return std::ranges::all_of(save.Documents(collection), [&](const JsonValue& document) {
      const Engine::StoredDocument record = save.ToDocument(collection, document);
      const std::optional<Engine::StoredDocument> known = copy.Find(collection, record.Id);
      return known && known->HasContentOf(record);
    });
  });
}

}  // namespace Varnholt::Server
