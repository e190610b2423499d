#include "Configs/Decors/DecorObjectConfig.h"

#include <algorithm>

#include "Configs/Decors/DecorObjectType.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(DecorObjectConfig, .Inherits<PlacementConfig>(), Scale, Type);

bool IsFreeDecor(DecorObjectType type) {
  using enum DecorObjectType;
  static constexpr DecorObjectType FreeDecors[] = {Rock_01,
                                                   p03_b07_Reed_1,
                                                   WaterMonster,
                                                   p03_b03_LilyPad,
                                                   p03_b05_Volcano,
                                                   p03_b07_DryTree,
                                                   p04_b01_PlantEye,
                                                   p04_b01_Aquaterian_Rocket_Landed,
                                                   p04_b03_Ice_Decor_1,
                                                   p04_b03_Ice_Decor_2,
                                                   p04_b03_Ice_Decor_Fish,
                                                   p04_b03_Ice_Decor_UFO};
  return std::find(std::begin(FreeDecors), std::end(FreeDecors), type) != std::end(FreeDecors);
}

}  // namespace Varnholt::Common
