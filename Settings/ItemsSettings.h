#pragma once

#include <map>
#include <string>

#include "Configs/Bonuses/TieredBonusType.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/OrderedMap.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Material;
struct Sprite;
}  // namespace Engine

// What things are called and how they are pictured.
namespace Varnholt::Common {

struct ItemSettings {
  static const Engine::Record& Description();

  std::string ItemNameKey;
  // Tools have one for each tier instead: the sprite of the tier's asset key.
  Engine::AssetRef<Engine::Sprite> Icon;
};
struct ItemsSettings {
  static const Engine::Record& Description();

  // In the order in which counters show them.
  Engine::OrderedMap<ItemType, ItemSettings> Items;
  // The icons of features that are given as a reward, by their token.
  std::map<std::string, Engine::AssetRef<Engine::Sprite>> FeatureIcons;

  // Null when there is none.
  const ItemSettings* GetItemSettings(ItemType type) const;
};

struct BonusSettings {
  static const Engine::Record& Description();

  // Only some bonuses have a name of their own.
  std::string BonusNameKey;
  // The text has the value's place as {0}.
  std::string DescriptionKey;
  Engine::AssetRef<Engine::Sprite> Icon;
};
struct BonusesSettings {
  static const Engine::Record& Description();

  std::map<BonusType, BonusSettings> Bonuses;
  std::map<BonusType, BonusSettings> RaidBonuses;
  std::map<TieredBonusType, BonusSettings> TieredBonuses;
  // The look of deposits that hold more than usual.
  Engine::AssetRef<Engine::Material> GoldDepositMaterial;
};
// How the bonus of a hero who got up again looks, where not as all of its kind do.
struct RespawnSettings {
  static const Engine::Record& Description();

  Engine::AssetRef<Engine::Sprite> BonusIcon;
  // The text has the value's place as {0}.
  std::string BonusDescriptionKey;
};

}  // namespace Varnholt::Common
