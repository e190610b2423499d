#pragma once

#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/Sounds/SoundType.h"
#include "Settings/AnalyticsSettings.h"
#include "Settings/AnimationSettings.h"
#include "Settings/CameraSettings.h"
#include "Settings/CharactersSettings.h"
#include "Settings/ItemsSettings.h"
#include "Settings/ToolsSettings.h"
#include "Settings/UISettings.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Assets;
class Prefab;
class Random;
}  // namespace Engine

namespace Varnholt::Common {

// What flies off something when it is struck.
DESCRIBED_ENUM(ChipType, Ore = 0, Wood = 1, Damage = 2);

struct MapSettings {
  static const Engine::Record& Description();

  std::map<ChipType, Engine::AssetRef<Engine::Prefab>> ResourceMiningImpactPrefabs;
  // What covers a hex that is not hidden by water. Each takes one of them.
  std::map<HexHidingType, std::vector<Engine::AssetRef<Engine::Prefab>>> HexHidingPrefabs;
  std::map<InteractionAreaType, Engine::AssetRef<Engine::Prefab>> InteractionAreaPrefabs;

  // Both are null when there is none: then nothing is shown.
  const Engine::Prefab* GetResourceMiningImpactPrefab(ChipType type) const;
  const Engine::Prefab* GetHexPrefabForHidingType(HexHidingType type, Engine::Random& chance) const;
};

struct PlayerSettings {
  static const Engine::Record& Description();

  // Each step of the hero sounds like one of these.
  std::vector<SoundType> StepSounds{SoundType::Step_1, SoundType::Step_2, SoundType::Step_3,
                                    SoundType::Step_4};
};

struct MonsterViewSettings {
  static const Engine::Record& Description();

  SoundType AttackSoundType{};
  SoundType DeathSoundType{};
  // What ranged monsters throw.
  Engine::AssetRef<Engine::Prefab> ProjectilePrefab;
};
struct MonstersSettings {
  static const Engine::Record& Description();

  std::map<MonsterType, MonsterViewSettings> MonsterViews;

  const MonsterViewSettings& GetMonsterViewSettings(MonsterType type) const;
};

struct SoundSettings {
  static const Engine::Record& Description();

  // One swing makes no more effects than this, however many monsters it hits.
  int MaxImpactEffectsPerAttack = 3;
};

// How the game looks, moves and sounds, where no prefab tells it. Each member may have a file
// settings/<Member>.json. Only the client reads them, and never changes them.
struct GameSettings {
  static const Engine::Record& Description();

  Common::MapSettings MapSettings;
  Common::PlayerSettings PlayerSettings;
  Common::ToolsSettings ToolsSettings;
  Common::CameraSettings CameraSettings;
  Common::MonstersSettings MonstersSettings;
  Common::UISettings UISettings;
  Common::CharactersSettings CharactersSettings;
  Common::WorldPopupsSettings WorldPopupsSettings;
  Common::ResourceAnimationSettings ResourceAnimationSettings;
  GrowingAnimationSettings ChestAnimationSettings;
  Common::QuestPointerSettings QuestPointerSettings;
  Common::SoundSettings SoundSettings;
  Common::StandardAnimationSettings StandardAnimationSettings;
  Common::ShopSettings ShopSettings;
  Common::ShopBlockAnimationSettings ShopBlockAnimationSettings;
  Common::RaritiesSettings RaritiesSettings;
  Common::ItemsSettings ItemsSettings;
  Common::BonusesSettings BonusesSettings;
  Common::RespawnSettings RespawnSettings;
  Common::AnalyticsSettings AnalyticsSettings;
};

// What is wrong comes as one JsonError, a line for each mistake.
std::shared_ptr<GameSettings> LoadGameSettings(Engine::Assets& assets);

}  // namespace Varnholt::Common
