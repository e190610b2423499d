/*
 * Turns names in data into assets and colours through Assets.
 */
#include "Engine/Assets/AssetResolver.h"

#include "Engine/Assets/Assets.h"
#include "Engine/Render/Palette.h"

namespace Engine {

void AssetResolver::ResolveAsset(const std::string& key, const Type& type, AssetReference& asset) {
  _assets.Fill(asset, type.Name, key);
}

Color AssetResolver::ResolveColor(const std::string& text) {
  // Written colours go first, so the palette is only asked about text that ParseColor refuses.
  if (const std::optional<Color> color = ParseColor(text)) return *color;
  return _assets.Get<Palette>("Common")->Mix(text);
}

}  // namespace Engine
