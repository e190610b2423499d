/*
 * Turns an item amount into what a widget shows: a sprite, a ground colour for gear and a text for
 * the count.
 */
#include "App/Client/Widgets/ItemLook.h"

#include <algorithm>

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slab.h"
#include "Vocabulary/ItemAmount.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

void ShowPicture(Engine::Image& image, const ItemAmount& item) {
  const SettingsManager& settings = ManagerFactory::Get<SettingsManager>();
  image.SetSprite(settings.GetIconByItemType(item.ItemType, item.Amount));
  Engine::Slab* const ground = image.Object().Find<Engine::Slab>();
  if (!ground) return;
  const bool isGear = ItemClassOf(item.ItemType) == ItemClass::TieredStackable;
  // Data is read as the rarity, and a negative one counts as 0.
  const RaritySettings* const rarity = settings.GetGameSettings().RaritiesSettings.GetRaritySettings(
      static_cast<RarityType>(std::max(item.Data, 0)));
  // Made transparent rather than left alone, so that an image used again does not keep the colour
  // of the gear it showed before.
  ground->SetColor(isGear && rarity ? rarity->Color : Engine::Color().WithAlpha(0));
}

std::string FormatCount(const ItemAmount& item, const std::string& sign) {
  // Items without a count lose the sign too, so that it never stands alone.
  return HasCount(item.ItemType) ? sign + ValueShowFormatUtil::FormatValue(item.Amount) : "";
}

}  // namespace Varnholt::Client
