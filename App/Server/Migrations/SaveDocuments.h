#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>

#include "App/Server/Saves/StorageManager.h"

// What migrations share: the documents of a save as they are.
namespace Varnholt::Server {

// Every document of a kind, which is saved with what `edit` made of it.
template <class T>
void EditDocuments(StorageManager& storage, const std::function<void(Engine::JsonValue&)>& edit) {
  for (Engine::JsonValue& document : storage.Database().Documents(T::Description())) {
    edit(document);
    storage.Database().SaveDocument(T::Description(), std::move(document));
  }
}

// The values at the end of a path such as "Items/Price/ItemType". Lists on the way are walked.
void EditAt(Engine::JsonValue& value, std::string_view path,
            const std::function<void(Engine::JsonValue&)>& edit);

// None when it is missing or no number.
std::optional<int> NumberIn(const Engine::JsonValue& document, std::string_view member);
std::string TextIn(const Engine::JsonValue& document, std::string_view member);
bool HasText(const Engine::JsonValue& document, std::string_view member, std::string_view text);

// The running number of a quest in its line. None when the document names no quest of the tree.
std::optional<int> GlobalIdxOf(const Engine::JsonValue& quest, const Common::GameConfig& config);

// Map, hex and what the hero should have got when it opened.
struct HexToken {
  const char* MapId;
  const char* Hex;
  const char* Token;
};
// The hero gets the tokens of all listed hexes that are open. How they are added depends on the age of the
// save.
void GiveTokenOnUnlockedHex(StorageManager& storage, std::span<const HexToken> tokens,
                            void (*addToken)(Engine::JsonValue& inventory, int token));
void AddToken(Engine::JsonValue& inventory, int token);

}  // namespace Varnholt::Server
