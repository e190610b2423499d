#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// A name is also the end of its view's key, as in "Monster_Rat".
DESCRIBED_ENUM(MonsterType, MushroomMonster = 0, FlowerCrabMonster = 1, CyclopsMonster = 2, RobotMonster = 3,
               PlantMonster = 4, Rat = 5, CorpBoss = 6, Soldiar = 7, Golem = 8, Ratman = 9, Robodog = 10,
               FactoryRobot = 11, WarehouseGuard = 12, Boss_Industrion = 13, Dinosaur = 14, Spider = 15,
               SpiderBoss = 16, RockSpider = 17, Crocodile = 18, ZombieBoss = 19, Corpo_Zombie = 20,
               Lizard = 21, Mushroom = 22, RiftMonster = 23, CrabMonster = 24, CrabRobot = 25, Yeti = 26,
               ReptiloidAquaGuard = 27, FishmanMutant = 28, AnglerFish = 29, ReptiloidAquaGuardLab = 30,
               ScientistReptiloid = 31, SmallGrump = 32, Grump = 33, GrumpThrower = 34, GreatGrump = 35);

}  // namespace Varnholt::Common
