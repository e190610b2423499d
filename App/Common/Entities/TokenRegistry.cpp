#include "App/Common/Entities/TokenRegistry.h"

#include <filesystem>
#include <unordered_map>

#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common::TokenRegistry {
namespace {

std::unordered_map<int, std::string>& Names() {
  static std::unordered_map<int, std::string> names;
  return names;
}

// Saves hold these numbers, so the formula is fixed for good. It runs over UTF-16 code units.
int Hash(std::string_view token) {
  const std::u16string text = std::filesystem::path(token).u16string();
  uint32_t hashes[2] = {5381, 5381};
  for (size_t i = 0; i < text.size() && text[i] != u'\0'; ++i) {
    uint32_t& hash = hashes[i % 2];
    hash = ((hash << 5) + hash) ^ text[i];
  }
  return static_cast<int>(hashes[0] + hashes[1] * 1566083941u);
}

}  // namespace

int GetIntToken(std::string_view token) {
  const int number = Hash(token);
  Names()[number] = token;
  return number;
}

std::string GetStringToken(int token) {
  const auto name = Names().find(token);
  if (name != Names().end()) return name->second;
  EngineLoggerUtils::Error("TokenRegistry", "Try get unregistred token for '{0}'", token);
  return "Undefined";
}

}  // namespace Varnholt::Common::TokenRegistry
