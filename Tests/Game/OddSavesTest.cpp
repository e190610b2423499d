#include <gtest/gtest.h>

#include "App/Server/Saves/SaveCollections.h"
#include "Engine/Core/Random.h"
#include "Engine/Storage/DocumentStore.h"
#include "Tests/Game/GameRun.h"

namespace Varnholt {
namespace {

using Engine::JsonValue;

void PutOddNumbers(JsonValue& value, Engine::Random& chance) {
  const JsonValue odd[] = {-1, -2, 7, 100'000, std::numeric_limits<int64_t>::max(), 1e300};
  const bool isNumber = value.Number() || value.As<Engine::DateTime>();
  // Only some fields get odd numbers, because one often hides what another would do.
  if (isNumber && chance.Range(0, 4) == 0) value = odd[chance.Range(0, std::size(odd))];
  if (auto* const members = value.As<JsonValue::Object>()) {
    for (auto& [name, member] : *members) {
      // The save of a newer game is refused, as it should be.
      if (name != "ContentVersion") PutOddNumbers(member, chance);
    }
  }
  if (auto* const elements = value.As<JsonValue::List>()) {
    for (JsonValue& element : *elements) PutOddNumbers(element, chance);
  }
}

// Saves come from the cloud, and so from anyone. VARNHOLT_ODD_SAVES=5000 tries more of them.
TEST(OddSaves, StillOpen) {
  Engine::TemporaryFolder folder;
  const std::filesystem::path save = folder.Path() / "GameData.db", whole = folder.Path() / "whole.db";
  { GameRun(folder.Path()).Play(); }
  std::filesystem::copy_file(save, whole);
  const char* const wish = std::getenv("VARNHOLT_ODD_SAVES");
  for (int i = 0; i < (wish ? std::atoi(wish) : 20); ++i) {
    SCOPED_TRACE(i);
    std::filesystem::copy_file(whole, save, std::filesystem::copy_options::overwrite_existing);
    Engine::Random chance(i);
    const Engine::Clock clock;
    Engine::DocumentStore store(clock);
    store.Open(save);
    store.Transact([&] {
      for (const std::string& collection : Server::AllCollections()) {
        for (JsonValue& document : store.Documents(collection)) {
          PutOddNumbers(document, chance);
          store.SaveDocument(collection, document);
        }
      }
    });
    store.Close();
    GameRun game(folder.Path());
    game.App.Info().IsOnline = false;
    EXPECT_TRUE(game.Play());
    game.Wait(2);
  }
}

}  // namespace
}  // namespace Varnholt
