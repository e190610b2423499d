#include "App/Client/Deposits/DepositRestore.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/ColliderOverlaps.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

std::vector<int>& ChangeMaximum(Engine::World& world, Engine::Entity deposit) {
  C_MaxResourceAmount& maximum = world.At<C_MaxResourceAmount>(deposit);
  maximum.IsNeedRecalculate = true;
  world.Enable<C_CalculatableValueDirtyTag>(deposit);
  return maximum.PercentModifier;
}

void EndGold(Engine::World& world, Engine::Entity deposit, const C_DepositPostProcessors& rules) {
  if (!world.IsEnabled<C_GoldDepositTag>(deposit)) return;
  world.Enable<C_GoldDepositTag>(deposit, false);
  std::vector<int>& percents = ChangeMaximum(world, deposit);
  const auto found = std::find(percents.begin(), percents.end(), rules.GoldIncreaseInPercent);
  if (found != percents.end()) percents.erase(found);
}

void BeginGoldByChance(Engine::World& world, Engine::Entity deposit, const C_DepositPostProcessors& rules) {
  if (!ServicesOf(world).Need<Engine::Random>().Percent(rules.GoldPercent)) return;
  world.Enable<C_GoldDepositTag>(deposit);
  ChangeMaximum(world, deposit).push_back(rules.GoldIncreaseInPercent);
}

}  // namespace

bool DepositRestore(Engine::World& world, Engine::Entity deposit, float heroRadius,
                    const glm::vec3& heroPosition) {
  const C_ResourceDepositTypeConfigStruct& type = world.At<C_ResourceDepositTypeConfigStruct>(deposit);
  // Who leans against it is not in the way.
  if (DoCirclesOverlap(heroPosition, heroRadius - RoundingErrorProtection,
                       world.At<C_Transform>(deposit).Position, type.ColliderDataRadius))
    return false;

  world.Enable<C_ResourceDepositLastInteractionTime>(deposit, false);
  world.At<C_HealthPoints>(deposit).HealthPoints = type.MaxHealth;
  world.At<C_ResourceDepositPartialDamage>(deposit).PartialDamage = 0;
  world.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount =
      world.At<C_MaxResourceAmount>(deposit).Value;
  world.Enable<CS_Collider>(deposit);

  const C_DepositPostProcessors& rules = world.Single<C_DepositPostProcessors>();
  for (const DepositRestorePostProcessorType rule : rules.PostProcessors.SortedTypes()) {
    switch (rule) {
      case DepositRestorePostProcessorType::GoldDefault: EndGold(world, deposit, rules); break;
      case DepositRestorePostProcessorType::GoldDeposit: BeginGoldByChance(world, deposit, rules); break;
    }
  }
  TellWhatIsLeft(world, deposit);
  return true;
}

void TellWhatIsLeft(Engine::World& world, Engine::Entity deposit) {
  if (!world.Has<C_NonRecoverableResourceDepositTag>(deposit)) return;
  SendToOtherSide(world,
                  DepositHealthPointChangedNetworkMessage{
                      world.At<C_EntityId>(deposit).EntityId, world.At<C_HealthPoints>(deposit).HealthPoints,
                      world.At<C_ResourceDepositPartialDamage>(deposit).PartialDamage,
                      world.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount});
}

}  // namespace Varnholt::Client
