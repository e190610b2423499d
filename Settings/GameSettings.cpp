#include "Settings/GameSettings.h"

#include "Configs/Lookup.h"
#include "Configs/Sections.h"
#include "Engine/Records/Record.h"
#include "Engine/Scene/Prefab.h"

namespace Varnholt::Common {

DESCRIBE(MapSettings, ResourceMiningImpactPrefabs);
DESCRIBE(PlayerSettings, StepSounds);
DESCRIBE(MonsterViewSettings, AttackSoundType, DeathSoundType, ProjectilePrefab);
DESCRIBE(MonstersSettings, MonsterViews);
DESCRIBE(SoundSettings, MaxImpactEffectsPerAttack);
DESCRIBE(AnalyticsSettings, BuildLogs, SendEvents);
DESCRIBE(GameSettings, MapSettings, PlayerSettings, CameraSettings, MonstersSettings, UISettings,
         WorldPopupsSettings, ResourceAnimationSettings, ChestAnimationSettings, QuestPointerSettings,
         SoundSettings, StandardAnimationSettings, ShopBlockAnimationSettings, RaritiesSettings,
         ItemsSettings, BonusesSettings, AnalyticsSettings);

Engine::Prefab* MapSettings::GetResourceMiningImpactPrefab(ResourceType type) const {
  const auto found = ResourceMiningImpactPrefabs.find(type);
  return found != ResourceMiningImpactPrefabs.end() ? found->second.Get() : nullptr;
}

const MonsterViewSettings& MonstersSettings::GetMonsterViewSettings(MonsterType type) const {
  const auto found = MonsterViews.find(type);
  return Need(found != MonsterViews.end() ? &found->second : nullptr, "Settings of monster '{}' not found",
              type);
}

std::shared_ptr<GameSettings> LoadGameSettings(Engine::Assets& assets) {
  const std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
  Faults faults;
  ReadSections(assets, "settings", *settings, faults);
  faults.Throw();
  return settings;
}

}  // namespace Varnholt::Common
