#include "App/Client/Gears/GearChestIcons.h"

#include <fmt/core.h>

#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

Engine::AssetRef<Engine::Sprite> Find(Common::RarityType rarity, const char* state) {
  const std::string key = fmt::format("GearChest_{}{}", Engine::EnumName(rarity), state);
  return Engine::Application::Current().GetAssets().Get<Engine::Sprite>(key);
}

}  // namespace

Engine::AssetRef<Engine::Sprite> GetChestIconClosed(Common::RarityType rarity) {
  return Find(rarity, "");
}
Engine::AssetRef<Engine::Sprite> GetChestIconOpened(Common::RarityType rarity) {
  return Find(rarity, "_Open");
}

}  // namespace Varnholt::Client
