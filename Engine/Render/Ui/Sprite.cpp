#include "Engine/Render/Ui/Sprite.h"

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {

DESCRIBE(Sprite, Model, Angles);

namespace {

const bool isRegistered =
    RegisterAssetKind<Sprite>("sprites", [](Assets&, const std::filesystem::path& file) {
      const std::shared_ptr<Sprite> sprite = std::make_shared<Sprite>();
      ReadJsonFile(file, *sprite);
      return sprite;
    });

}  // namespace
}  // namespace Engine
