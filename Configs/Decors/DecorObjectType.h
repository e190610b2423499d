#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// A name is also the end of its view's key, as in "Decor_Flower".
DESCRIBED_ENUM(DecorObjectType, Flower = 0, Stone = 1, FlowerAndStone = 2, GroundStone_01 = 3,
               GroundStone_02 = 4, GroundStone_03 = 5, Shells = 6, DryIvy = 7, Rock_01 = 8, Mushrooms_01 = 9,
               Mushrooms_02 = 10, Mushrooms_03 = 11, Mushrooms_04 = 12, Mushrooms_05 = 13, Mushrooms_06 = 14,
               Plant_5 = 15, WireBent = 16, WireShort = 17, WireStraight = 18, Ship = 19,
               Biome_01_Plant_01 = 20, Biome_01_Plant_02 = 21, Biome_02_Plant_01 = 22, Biome_02_Plant_02 = 23,
               Biome_03_Plant_02 = 24, Biome_04_Plant_01 = 25, Biome_04_Plant_02 = 26, Biome_05_Plant_02 = 27,
               Ship_exit = 28, WaterMonster = 29, Biome_06_Puddle = 30, Biome_06_Flowerbed = 31,
               Biome_07_Plant_02 = 32, Biome_07_Plant_01 = 35, p02_b03_PipeSewer_01 = 36,
               p02_b03_PipeSewer_02 = 37, p02_b02_Cactus_small = 38, p02_b02_Rails = 39,
               p02_b02_Bones_01 = 40, p02_b02_Bones_02 = 41, p02_b01_Can_01 = 42, p02_b01_Can_02 = 43,
               p02_b01_Can_03 = 44, p02_b01_DryGrass = 45, p01_b01_HexWallPlant_01 = 46,
               p01_b01_HexWallPlant_02 = 47, p01_b01_HexWallPlant_03 = 48, p01_b05_HexWallPlant_01 = 49,
               p01_b05_HexWallPlant_02 = 50, p01_b05_HexWallPlant_03 = 51, p01_b01_Road = 52,
               p01_b02_Road = 53, p01_p04_Road = 54, p01_b06_Road = 55, p01_b07_Road = 56,
               p02_b06_Icicle_01 = 57, p02_b06_Icicle_02 = 58, p02_b06_Icicle_03 = 59, p02_b06_Icicle_04 = 60,
               p02_b05_Camera = 61, p02_b05_RedPlant_01 = 62, p02_b05_RedPlant_02 = 63, p02_b04_Fan = 64,
               p02_b04_OilPuddle = 65, p02_b02_RocketPlatform = 66, p03_b04_Stone_01 = 67,
               p03_b04_Stone_02 = 68, p03_b04_Stone_03 = 69, p02_b07_WallTerminal = 70, p03_b05_Fern = 71,
               p03_b03_Grass = 72, p03_b03_HomeTreeSolar = 73, p03_b03_HomeTreeWind = 74,
               p03_b03_LilyPad = 75, p03_b01_Grass = 76, p03_b05_Volcano = 77, p03_b06_ShipWaterPuddle = 78,
               p03_b07_DryTree = 79, p03_b07_Reed_1 = 80, p03_b07_Reed_2 = 81, p03_b07_Reed_3 = 82,
               p03_b07_GooTrail = 83, p03_b04_HangingWeb = 84, p03_b01_Rock_1 = 85, p03_b01_Rock_2 = 86,
               p03_b01_Rock_3 = 87, p03_b02_Nest = 88, p03_b02_Flower_1 = 89, p03_b02_Flower_2 = 90,
               p03_b02_Flower_3 = 91, p04_b02_Starfish = 92, p04_b01_PlantEye = 93, p04_b01_Seaweed_1 = 94,
               p04_b01_Seaweed_2 = 95, p04_b03_Ice_Decor_1 = 96, p04_b03_Ice_Decor_2 = 97,
               p04_b03_Ice_Decor_Fish = 98, p04_b03_Ice_Decor_UFO = 99,
               p04_b01_Aquaterian_Rocket_Landed = 100, p04_b01_FishmanHouse = 101, IceMachinePlatform = 102,
               p04_b05_SeashellSpiral = 103, p04_b05_Pineapple = 104, p04_b06_FishmanHouseDestroyed = 105,
               p04_b07_Computer = 106, p02_b01_Road = 107, p02_b05_Road = 108, p02_b06_Road = 109,
               p03_b02_Road = 110, p03_b03_Road = 111, p03_b04_Road = 112, p03_b05_Road = 113,
               p03_b07_Road = 114, p04_b02_Road = 115, p04_b03_Road = 116, p04_b04_Road = 117);

// Whether it may stand where the map has no hex, far out in the sea.
bool IsFreeDecor(DecorObjectType type);

}  // namespace Varnholt::Common
