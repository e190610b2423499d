#pragma once

#include "Configs/Items/RarityType.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Ui/Sprite.h"

namespace Varnholt::Client {

// The pictures of the chests that the shop sells.
Engine::AssetRef<Engine::Sprite> GetChestIconClosed(Common::RarityType rarity);
Engine::AssetRef<Engine::Sprite> GetChestIconOpened(Common::RarityType rarity);

}  // namespace Varnholt::Client
