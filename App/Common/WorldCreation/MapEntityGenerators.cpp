#include "App/Common/WorldCreation/MapEntityGenerators.h"

#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"

namespace Varnholt::Common {
namespace {

template <class... Generator>
std::vector<std::unique_ptr<IMapEntityGenerator>> CreateAll() {
  std::vector<std::unique_ptr<IMapEntityGenerator>> generators;
  (generators.push_back(std::make_unique<Generator>()), ...);
  return generators;
}

}  // namespace

std::vector<std::unique_ptr<IMapEntityGenerator>> CreateMapEntityGenerators() {
  return CreateAll<InteractionButtonEntityGenerator, DepositEntityGenerator, DecorEntityGenerator,
                   ObstacleEntityGenerator, UnitEntityGenerator, LockableObjectEntityGenerator,
                   TeleportEntityGenerator, ConverterEntityGenerator, ContractProviderEntityGenerator,
                   RenderedWorkbenchesEntityGenerator, ChestEntityGenerator,
                   StateableObstaclesEntityGenerator>();
}

}  // namespace Varnholt::Common
