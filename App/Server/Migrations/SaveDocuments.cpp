#include "App/Server/Migrations/SaveDocuments.h"

#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Quests/QuestUtils.h"
#include "App/Common/Saves/GameSerializable.h"
#include "Configs/GameConfig.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/HexCoords.h"

namespace Varnholt::Server {

using namespace Common;
using Engine::JsonValue;

void EditAt(JsonValue& value, std::string_view path, const std::function<void(JsonValue&)>& edit) {
  if (auto* const list = value.As<JsonValue::List>()) {
    for (JsonValue& element : *list) EditAt(element, path, edit);
    return;
  }
  if (path.empty()) return edit(value);
  const size_t end = std::min(path.find('/'), path.size());
  JsonValue* const member = value.Find(path.substr(0, end));
  if (member != nullptr) EditAt(*member, path.substr(std::min(end + 1, path.size())), edit);
}

std::optional<int> NumberIn(const JsonValue& document, std::string_view member) {
  const JsonValue* const value = document.Find(member);
  if (value == nullptr || !value->Number()) return {};
  return static_cast<int>(*value->Number());
}

std::string TextIn(const JsonValue& document, std::string_view member) {
  const JsonValue* const value = document.Find(member);
  return value != nullptr && value->As<std::string>() ? *value->As<std::string>() : "";
}

bool HasText(const JsonValue& document, std::string_view member, std::string_view text) {
  const JsonValue* const value = document.Find(member);
  return value != nullptr && value->As<std::string>() && *value->As<std::string>() == text;
}

std::optional<int> GlobalIdxOf(const JsonValue& quest, const GameConfig& config) {
  const JsonValue* const names = quest.Find("QuestLocator");
  if (names == nullptr) return {};
  constexpr int MostQuests = 9999;
  if (NumberIn(*names, "QuestIdx").value_or(MostQuests + 1) > MostQuests) return {};
  QuestLocatorSerializable place;
  Engine::DocumentStore::Read(*names, place);
  const QuestLocator locator = ResolveQuestLocator(config.QuestTreeConfig, place);
  if (!locator.IsValid()) return {};
  return locator.GlobalIdx;
}

void GiveTokenOnUnlockedHex(StorageManager& storage, std::span<const HexToken> tokens,
                            void (*addToken)(JsonValue& inventory, int token)) {
  const Engine::Record& heroKind = HeroSerializable::Description();
  std::vector<JsonValue> heroes = storage.Database().Documents(heroKind);
  if (heroes.size() != 1) return;
  // A hero without an inventory gets that of a new one. An inventory made here would prevent that.
  const JsonValue* const inventory = heroes.front().Find("Inventory");
  if (inventory == nullptr || inventory->IsNull()) return;
  for (const JsonValue& hex : storage.Database().Documents(HexSerializable::Description())) {
    const JsonValue* const isUnlocked = hex.Find("IsUnlocked");
    if (isUnlocked == nullptr || *isUnlocked != JsonValue(true)) continue;
    for (const HexToken& token : tokens) {
      if (HasText(hex, "MapId", token.MapId) &&
          NumberIn(hex, "HexId") == HexCoords::FromText(token.Hex).ToId()) {
        addToken(heroes.front()["Inventory"], TokenRegistry::GetIntToken(token.Token));
      }
    }
  }
  storage.Database().SaveDocument(heroKind, std::move(heroes.front()));
}

void AddToken(JsonValue& inventory, int token) {
  InventorySerializable items;
  Engine::DocumentStore::Read(inventory, items);
  items.AddToken(token);
  inventory = Engine::ToJson(items, Engine::JsonForm::Document);
}

}  // namespace Varnholt::Server
