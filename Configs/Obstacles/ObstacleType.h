#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// A name is also the end of its view's key, as in "Obstacle_Sign".
DESCRIBED_ENUM(ObstacleType, SatelliteDish = 0, Bones = 1, Computer = 2, Container = 3, Generator_01 = 4,
               Generator_02 = 5, Lamp = 6, Machine = 7, Minecart = 8, Sign = 10, Captain = 12, House = 13,
               ShipWall = 14, ShipWindow = 15, ShipEngineCollider = 16, MainShipTerminal = 17,
               ShipTerminal = 18, ShipChair = 19, ShipLoungeSofa = 20, ShipTable = 21,
               ShiTableWithBonsai = 22, ShipLamp_01 = 23, ShipLamp_02 = 24, Wardrobe = 25, Robot = 26,
               PetHouse = 27, Bonfire = 28, Biome_06_BarrelAcid = 30, Biome_06_AcidCapsule = 31,
               Biome_06_LabTable = 32, Scientist = 33, Indian = 34, IndianLeader = 35, Biome_08_Pipe = 36,
               Biome_08_Flowerbed = 37, CapturedSettler = 38, CagePillar = 39, CageWall = 40,
               PlanetLandingModule = 41, p02_b03_Bridge = 42, p02_b03_PipeSewer = 43, p02_b03_MetalFence = 44,
               p02_b02_Abandoned_mine = 45, SkinPlatform = 46, Agent_Sanyago = 47,
               p02_b04_FactoryPipe_01 = 48, p02_b04_FactoryPipe_02 = 49, p02_b04_FactoryPipe_03 = 50,
               Fishman = 51, CapturedScientist = 52, DinoSkull = 53, SpiderWeb = 54, SpiderEggs = 55,
               p03_b03_Home = 56, p03_b06_Corp_Ship_Wall_Door = 57, p03_b06_Corp_Ship_Wall_1 = 58,
               p03_b06_Corp_Ship_Wall_2 = 59, p03_b01_Wheel = 60, p03_b06_CorpShipTerminal = 61,
               p03_b06_CorpMainShipTerminal = 62, AcidPuddle = 63, NPC_Slug = 64, EscapeCapsule = 65,
               FlightRecorder = 66, Truck = 67, EnemyHouse = 68, RobotHead = 69, p03_b07_GooTrail = 70,
               RaidBonusTerminal = 71, RaidLandingModule = 72, TimePortal = 73, FishmanSettler_1 = 74,
               FishmanSettler_2 = 75, FishmanSettler_3 = 76, ScientistReptiloidHolo = 77, SunkenBoat = 78,
               Crane = 79, ReptiloidTraitor = 80, p04_b07_Flowerbed = 81, p04_b07_Pipe = 82, Smuggler = 83);

// Obstacles that look and block differently from state to state.
DESCRIBED_ENUM(StateableObstacleType, CavePlant = 0, ScientistReptiloid = 1, BrokenRobot_p03 = 2);

}  // namespace Varnholt::Common
