#pragma once

#include "Engine/Records/Enum.h"

namespace Varnholt::Common {

// A name is also the end of its view's key, as in "ResourceDeposit_Tree_01_01".
DESCRIBED_ENUM(ResourceDepositType, Tree_01_01 = 0, Ore_01_01 = 1, Ore_01_02 = 2, Tree_01_02 = 3,
               Ore_01_04 = 4, Tree_01_04 = 5, Tree_01_03 = 6, Ore_01_03 = 7, Tree_01_05 = 8, Ore_01_07 = 9,
               Tree_01_06 = 10, Ore_01_05 = 11, Ore_01_06 = 12, WoodenFence = 13, LabSafe = 14,
               Ore_01_08 = 15, Tree_01_07 = 16, Tree_01_08 = 17, Ore_02_01 = 18, Ore_02_02 = 19,
               Tree_02_01 = 20, Tree_02_01_2 = 21, Tree_02_02 = 22, Ore_02_01_small = 23,
               Treee_01_01_small = 24, Ore_01_02_small = 25, Cart = 26, Container = 27, Tree_01_04_small = 28,
               LabTable = 29, LabBarrel = 30, StyleTokensBox = 31, Tree_02_03 = 32, Ore_02_03 = 33,
               Ore_02_04 = 34, Ore_02_04_2 = 35, Ore_02_05 = 36, Ore_02_06 = 37, Ore_02_07 = 38,
               Tree_02_06 = 39, Tree_02_07 = 40, Tree_02_05 = 41, Tree_03_02 = 42, Ore_03_02 = 43,
               Ore_03_03 = 44, Tree_03_03 = 45, Ore_03_04 = 46, Tree_03_04 = 47, Ore_03_05 = 48,
               Ore_03_05_2 = 49, Tree_03_05 = 50, Web_03_04 = 51, Tree_03_01 = 52, Tree_03_06 = 53,
               Ore_03_06_1 = 54, Ore_03_06_2 = 55, Ore_03_01_1 = 56, Ore_03_01_2 = 57, Ore_03_06_3 = 58,
               Ore_03_07 = 59, Tree_03_07_2 = 60, Tree_03_07_1 = 61, GoldenTree = 62, Ore_04_01 = 63,
               Tree_04_01 = 64, Ore_04_02 = 65, Tree_04_02 = 66, Ore_04_03_Pipe_1 = 67, Ore_04_03_Pipe_2 = 68,
               Ore_04_03_Ice = 69, Tree_04_03 = 70, Tree_04_04 = 71, Tree_04_04_2 = 72, Ore_04_04 = 73,
               Tree_04_01_mushroom = 74, Ore_04_02_2 = 75, Ore_04_05_anchor = 76, Ore_04_05_mine = 77,
               Tree_04_05 = 78, Ore_04_05 = 79, Tree_04_06 = 80, Ore_04_06_chest = 81,
               Ore_04_06_scarletite = 82, Ore_04_07_microscope = 83, Ore_04_07_electric_tower = 84,
               Tree_04_07_cactus = 85, Tree_04_07_flask = 86);

}  // namespace Varnholt::Common
