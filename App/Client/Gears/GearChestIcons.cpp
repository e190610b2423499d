#include "App/Client/Gears/GearChestIcons.h"

#include "Configs/Shop/GearChestsConfig.h"
#include "Engine/App/Application.h"

namespace Varnholt::Client {
namespace {

Engine::AssetRef<Engine::Sprite> Find(Common::RarityType rarity, bool isOpen) {
  const std::string key = Common::GetGearChestAssetKey(rarity, isOpen);
  return Engine::Application::Current().GetAssets().Get<Engine::Sprite>(key);
}

}  // namespace

Engine::AssetRef<Engine::Sprite> GetChestIconClosed(Common::RarityType rarity) {
  return Find(rarity, false);
}
Engine::AssetRef<Engine::Sprite> GetChestIconOpened(Common::RarityType rarity) {
  return Find(rarity, true);
}

}  // namespace Varnholt::Client
