/*
 * Keeps small values in a key-value store, under the name of their enum entry. Each Save writes
 * and flushes at once. Lists go through the same text entries: SaveToArray reads the whole list,
 * adds to it and writes it back, with Pack and Unpack turning it into one text and back. Init must
 * come before all other calls, as they use the store unchecked.
 */
#include "App/Client/Saves/ClientSaveManager.h"

#include <cmath>

#include "Engine/Core/Log.h"
#include "Engine/Storage/Base64.h"
#include "Engine/Storage/KeyValueStore.h"

namespace Varnholt::Client {
namespace {

constexpr char StringArray = 3;
constexpr size_t LongestText = 255;

std::string KeyOf(ClientSaveType what) {
  return Engine::EnumName(what);
}

// A list is one text: the Base64 of its kind and of a byte for each length, a bar, and all texts in a row.
std::string Pack(const std::vector<std::string>& texts) {
  // The texts "ab" and "c" give the bytes 3, 2, 1 and so "AwIB|abc". An empty list still has its
  // kind byte.
  std::string lengths(1, StringArray);
  std::string joined;
  for (const std::string& text : texts) {
    lengths += static_cast<char>(text.size());
    joined += text;
  }
  return Engine::ToBase64(lengths) + "|" + joined;
}

std::optional<std::vector<std::string>> Unpack(const std::string& packed) {
  // Base64 has no bar, so the first one ends the lengths, and the texts themselves may contain
  // bars.
  const size_t bar = packed.find('|');
  if (bar == std::string::npos) return std::nullopt;
  const std::optional<std::string> lengths = Engine::FromBase64(packed.substr(0, bar));
  if (!lengths || lengths->empty() || lengths->front() != StringArray) return std::nullopt;
  std::vector<std::string> texts;
  size_t place = bar + 1;
  for (size_t i = 1; i < lengths->size(); ++i) {
    // Lengths above 127 would come out negative where char is signed.
    const size_t length = static_cast<unsigned char>((*lengths)[i]);
    if (place + length > packed.size()) return std::nullopt;
    texts.push_back(packed.substr(place, length));
    place += length;
  }
  return texts;
}

}  // namespace

void ClientSaveManager::Save(ClientSaveType what, int value) {
  _store->SetInt(KeyOf(what), value);
  _store->Flush();
}
void ClientSaveManager::Save(ClientSaveType what, float value) {
  _store->SetDouble(KeyOf(what), value);
  _store->Flush();
}
void ClientSaveManager::Save(ClientSaveType what, const std::string& value) {
  _store->SetText(KeyOf(what), value);
  _store->Flush();
}

int ClientSaveManager::LoadInt(ClientSaveType what, int fallback) const {
  return _store->GetInt(KeyOf(what), fallback);
}
float ClientSaveManager::LoadFloat(ClientSaveType what) const {
  const float value = static_cast<float>(_store->GetDouble(KeyOf(what)));
  // NaN and infinity, also from a double too large for a float, read as 0.
  return std::isfinite(value) ? value : 0;
}
std::string ClientSaveManager::LoadString(ClientSaveType what) const {
  return _store->GetText(KeyOf(what));
}
bool ClientSaveManager::HasKey(ClientSaveType what) const {
  return _store->Has(KeyOf(what));
}

void ClientSaveManager::SaveToArray(ClientSaveType what, const std::string& value) {
  if (value.empty()) return;
  // A length has one byte, so 256 would be stored as 0 and shift all texts after it.
  if (value.size() > LongestText) {
    Engine::Log::Error("Strings cannot be longer than 255 characters when setting {}", KeyOf(what));
    return;
  }
  std::vector<std::string> texts = LoadStringList(what);
  texts.push_back(value);
  Save(what, Pack(texts));
}

void ClientSaveManager::ClearArray(ClientSaveType what) {
  Save(what, Pack({}));
}

// A missing key is a normal empty list. A damaged one is logged and also read as empty, so the
// next SaveToArray starts it anew.
std::vector<std::string> ClientSaveManager::LoadStringList(ClientSaveType what) const {
  if (!HasKey(what)) return {};
  std::optional<std::vector<std::string>> texts = Unpack(LoadString(what));
  if (!texts) Engine::Log::Error("Corrupt preference file for {}", KeyOf(what));
  return std::move(texts).value_or(std::vector<std::string>{});
}

}  // namespace Varnholt::Client
