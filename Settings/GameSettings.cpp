#include "Settings/GameSettings.h"

#include <cctype>

#include "Configs/Lookup.h"
#include "Configs/Monsters/MonsterType.h"
#include "Configs/Sections.h"
#include "Engine/Assets/Assets.h"
#include "Engine/Records/Record.h"
#include "Engine/Render/Ui/Sprite.h"
#include "Engine/Scene/Prefab.h"
#include "KW/Common/RandomUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

DESCRIBE(MapSettings, ResourceMiningImpactPrefabs, HexHidingPrefabs, InteractionAreaPrefabs);
DESCRIBE(PlayerSettings, StepSounds);
DESCRIBE(MonsterViewSettings, AttackSoundType, DeathSoundType, ProjectilePrefab);
DESCRIBE(MonstersSettings, MonsterViews);
DESCRIBE(SoundSettings, MaxImpactEffectsPerAttack);
DESCRIBE(AttributionSettings, AppToken, EventTokens, AdRevenueSource);
DESCRIBE(AnalyticsSettings, BuildLogs, SendEvents, ProductAnalyticsId, AdPlatform, Attribution,
         KWAnalyticsSettings);
DESCRIBE(GameSettings, MapSettings, PlayerSettings, ToolsSettings, CameraSettings, MonstersSettings,
         UISettings, CharactersSettings, WorldPopupsSettings, ResourceAnimationSettings,
         ChestAnimationSettings, QuestPointerSettings, SoundSettings, StandardAnimationSettings, ShopSettings,
         ShopBlockAnimationSettings, RaritiesSettings, ItemsSettings, BonusesSettings, RespawnSettings,
         AnalyticsSettings);

const Engine::Prefab* MapSettings::GetResourceMiningImpactPrefab(ChipType type) const {
  const auto* const found = FindIn(ResourceMiningImpactPrefabs, type);
  return found ? found->Get() : nullptr;
}

const Engine::Prefab* MapSettings::GetHexPrefabForHidingType(HexHidingType type,
                                                             Engine::Random& chance) const {
  const auto* const found = FindIn(HexHidingPrefabs, type);
  return found && !found->empty() ? KW::GetRandomElement(chance, *found).Get() : nullptr;
}

const MonsterViewSettings& MonstersSettings::GetMonsterViewSettings(MonsterType type) const {
  const auto found = MonsterViews.find(type);
  return Need(found != MonsterViews.end() ? &found->second : nullptr, "Settings of monster '{}' not found",
              type);
}

namespace {

// Unless stated otherwise, a RiftShard is called "rift_shard" in the texts and pictured by the sprite
// "RiftShard".
void CompleteItems(ItemsSettings& items, Engine::Assets& assets) {
  for (auto& [type, item] : items.Items) {
    std::string key, sprite;
    char before = '_';
    for (const char letter : Engine::EnumName(type)) {
      if (std::isupper(letter) && before != '_' && !std::isupper(before)) key += '_';
      key += static_cast<char>(std::tolower(letter));
      if (letter != '_') sprite += letter;
      before = letter;
    }
    if (item.ItemNameKey.empty()) item.ItemNameKey = key;
    if (!item.Icon && assets.Has(Engine::Sprite::AssetKind, sprite))
      item.Icon = assets.Get<Engine::Sprite>(sprite);
  }
}

}  // namespace

std::shared_ptr<GameSettings> LoadGameSettings(Engine::Assets& assets) {
  const std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
  Faults faults;
  ReadSections(assets, "settings", *settings, faults);
  faults.Throw();
  CompleteItems(settings->ItemsSettings, assets);
  return settings;
}

}  // namespace Varnholt::Common
