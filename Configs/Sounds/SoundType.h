#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// A name is also the key of its sound.
DESCRIBED_ENUM(SoundType, Background, GatherTree, GatherOre, UseResourceTool, UseAttackTool,
               AttackWithAttackTool, Monster_1_Attack, Monster_2_Attack, Monster_3_Attack, Monster_4_Attack,
               HexInventoryUpdate, HexUnlock, BridgeUnlock, TeleportUnlock, SpoilageUnlock, TeleportUse,
               ResourceContract, UpdateTool, DoorUse, ButtonPress, QuestComplete, QuestRewardReceive,
               LvlReceive, CloseButton, Monster_5_Attack, Monster_1_Death, Monster_2_Death, Monster_3_Death,
               Monster_4_Death, Monster_5_Death, Step_1, Step_2, Step_3, Step_4, Monster_Rat_Attack,
               Monster_Rat_Death, CorpBoss_Attack, CorpBoss_Death, Soldiar_Attack, Soldiar_Death,
               Golem_Attack, Golem_Death, Ratman_Attack, Ratman_Death, Robodog_Attack, Robodog_Death,
               landing_Module_Fire, FactoryRobot_Attack, FactoryRobot_Death, WarehouseGuard_Attack,
               WarehouseGuard_Death, Explosion, Boss_Industrion_Attack, Boss_Industrion_Death, SpiderEggBreak,
               Dinosaur_Attack, Dinosaur_Death, Spider_Attack, Spider_Death, SpiderBoss_Attack,
               SpiderBoss_Death, RockSpider_Attack, RockSpider_Death, Crocodile_Attack, Crocodile_Death,
               ZombieBoss_Attack, ZombieBoss_Death, Corpo_Zombie_Attack, Corpo_Zombie_Death, Lizard_Attack,
               Lizard_Death, Mushroom_Attack, Mushroom_Death, RiftMonster_Attack, RiftMonster_Death,
               CrabMonster_Attack, CrabMonster_Death, CrabRobot_Attack, CrabRobot_Death, Yeti_Attack,
               Yeti_Death, ReptiloidAquaGuard_Attack, ReptiloidAquaGuard_Death, FishmanMutant_Attack,
               FishmanMutant_Death, PileOfRocksExplosion, AnglerFish_Attack, AnglerFish_Death,
               ReptiloidAquaGuardLabFish_Attack, ReptiloidAquaGuardLabFish_Death, ScientistReptiloid_Attack,
               ScientistReptiloid_Death);

}  // namespace Varnholt::Common
