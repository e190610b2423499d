/*
 * Registers sprites as an asset kind while static objects are initialised: each JSON file becomes
 * a shared Sprite, read with a resolver built on the same Assets.
 */
#include "Engine/Render/Ui/Sprite.h"

#include "Engine/Assets/AssetResolver.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {

DESCRIBE(Sprite, Model, Angles);

namespace {

const bool areSpritesRegistered =
    RegisterAssetKind<Sprite>("sprites", [](Assets& assets, const std::filesystem::path& file) {
      const std::shared_ptr<Sprite> sprite = std::make_shared<Sprite>();
      AssetResolver names(assets);
      ReadJsonFile(file, *sprite, &names);
      return sprite;
    });

}  // namespace
}  // namespace Engine
