#include "App/Client/Hero/HeroGather.h"

#include <cmath>

#include "App/Adapter/IClientAdapter.h"
#include "App/Client/Deposits/DepositRestore.h"
#include "App/Client/Hero/IHeroInteractionEffects.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Deposits.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Tools.h"
#include "App/Common/Components/Units.h"
#include "App/Common/Components/Values.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Deposits/ResourceDepositConfig.h"
#include "Engine/Core/Clock.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

struct Yield {
  int Amount = 0;
  // The gear that helped with this yield.
  std::optional<GearType> Gear;
};

class Gathering {
 public:
  Gathering(Engine::World& world, Engine::Entity tool, const std::vector<Engine::Entity>& deposits)
      : _world(world),
        _deposits(deposits),
        _adapter(ServicesOf(world).Need<IClientAdapter>()),
        _effects(ServicesOf(world).Need<IHeroInteractionEffects>()),
        _chance(ServicesOf(world).Need<Engine::Random>()),
        _rules(world.Single<C_HeroInteractionHandlersContainer>()),
        _tool(world.At<C_ToolType>(tool).ToolType),
        _toolLevel(world.At<C_Level>(tool).Level),
        _damage(static_cast<float>(world.At<C_ToolDamage>(tool).Value)) {}

  void Run() {
    for (const HeroGatherHandlerType type : _rules.PrioritizedListOfHeroGatherTypes.SortedTypes()) {
      if (Handle(type)) break;
    }
  }

 private:
  // Applies one gather rule. Returns whether it has dealt with the blow.
  bool Handle(HeroGatherHandlerType type) {
    const bool isAtOnce = type == HeroGatherHandlerType::InstantGather;
    if (isAtOnce && !_chance.Percent(_rules.InstantGather.Percent)) return false;
    for (const Engine::Entity deposit : _deposits) {
      if (!CanWork(deposit)) continue;
      if (isAtOnce) {
        Empty(deposit);
      } else {
        Hit(deposit);
      }
    }
    _effects.PlayImpacts(_tool == ToolType::Pickaxe ? SoundType::GatherOre : SoundType::GatherTree, _struck);
    return true;
  }

  bool CanWork(Engine::Entity deposit) {
    if (!_world.Has<C_ResourceDepositTag>(deposit) || Health(deposit) <= 0) return false;
    const int neededLevel = TypeOf(deposit).MinToolLevel;
    if (_toolLevel >= neededLevel) return true;
    if (!std::exchange(_wasTold, true)) _effects.ShowToolTooWeak(deposit, _tool, neededLevel);
    return false;
  }

  void Hit(Engine::Entity deposit) {
    MarkTouched(deposit);
    Health(deposit) -= _damage;
    _effects.PlayDepositHit(deposit);
    _struck.push_back(deposit);
    int& remaining = _world.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount;
    float& partialDamage = _world.At<C_ResourceDepositPartialDamage>(deposit).PartialDamage;
    int gathered = remaining;
    if (Health(deposit) <= 0) {
      MarkUsedUp(deposit);
    } else {
      const float yield =
          partialDamage + _damage / static_cast<float>(TypeOf(deposit).MaxHealth) *
                              static_cast<float>(_world.At<C_MaxResourceAmount>(deposit).Value);
      partialDamage = std::fmod(yield, 1.0f);
      gathered = std::min(static_cast<int>(std::max(0.0f, yield)), remaining);
    }
    remaining -= gathered;
    TellWhatIsLeft(_world, deposit);
    if (gathered >= 1) Collect(deposit, Improve(deposit, gathered));
  }

  void Empty(Engine::Entity deposit) {
    if (_world.Has<C_NonRecoverableResourceDepositTag>(deposit)) return;
    MarkTouched(deposit);
    Health(deposit) = 0;
    const int gathered =
        std::exchange(_world.At<C_ResourceDepositRemainingResourceAmount>(deposit).Amount, 0);
    MarkUsedUp(deposit);
    if (gathered < 1) return;
    _effects.PlayDepositHit(deposit);
    _struck.push_back(deposit);
    Yield yield = Improve(deposit, gathered);
    yield.Gear = _rules.InstantGather.GearType;
    Collect(deposit, yield);
  }

  Yield Improve(Engine::Entity deposit, int gathered) {
    Yield yield{gathered, {}};
    if (!StaticCaches::IsItem(StaticCaches::DoubleGatherExceptionsItems, TypeOf(deposit).ResourceType)) {
      const float multiplier = _world.At<C_LootMultiplier>(deposit).Value;
      yield.Amount = static_cast<int>(std::ceil(static_cast<float>(gathered) * multiplier));
    }
    for (const HeroGatherPostProcessorType type : _rules.HeroGatherPostProcessorTypesList) {
      switch (type) {
        case HeroGatherPostProcessorType::DoubleGatherPerPunch: DoubleByChance(yield); break;
        case HeroGatherPostProcessorType::InstantDepositRespawn: RegrowByChance(deposit, yield); break;
      }
    }
    return yield;
  }

  void DoubleByChance(Yield& yield) {
    const InteractionChance& chance = _rules.DoubleGatherPerPunch;
    if (!_chance.Percent(chance.Percent)) return;
    yield.Amount *= 2;
    yield.Gear = chance.GearType;
  }

  // Makes a used-up deposit grow back at once, as if it had been waiting long enough.
  void RegrowByChance(Engine::Entity deposit, Yield& yield) {
    const InteractionChance& chance = _rules.InstantDepositRespawn;
    if (Health(deposit) > 0 || !_chance.Percent(chance.Percent)) return;
    const double waitingTime = _world.At<C_ResourceDepositTypeConfigStruct>(deposit).RespawnTime + 1;
    _world.At<C_ResourceDepositLastInteractionTime>(deposit).LastTime =
        _world.GetClock().UtcNow().AddSeconds(-waitingTime);
    yield.Gear = chance.GearType;
  }

  void Collect(Engine::Entity deposit, const Yield& yield) {
    const ItemAmount item{TypeOf(deposit).ResourceType, yield.Amount};
    _effects.ShowGathered(deposit, item, yield.Gear);
    _adapter.ClientSendMessage(
        TransactionRequestNetworkMessage{item, EntityRegistry::GodEntityId, EntityRegistry::HeroEntityId});
    _adapter.ClientSendMessage(GatherDepositRequestNetworkMessage{item, IdOf(deposit)});
  }

  void MarkTouched(Engine::Entity deposit) {
    _world.Enable<C_ResourceDepositLastInteractionTime>(deposit);
    _world.At<C_ResourceDepositLastInteractionTime>(deposit).LastTime = _world.GetClock().UtcNow();
  }
  void MarkUsedUp(Engine::Entity deposit) {
    _world.Enable<CS_Collider>(deposit, TypeOf(deposit).AlwaysHasCollider);
  }

  float& Health(Engine::Entity deposit) { return _world.At<C_HealthPoints>(deposit).HealthPoints; }
  int IdOf(Engine::Entity deposit) { return _world.At<C_EntityId>(deposit).EntityId; }
  const ResourceDepositTypeConfig& TypeOf(Engine::Entity deposit) {
    return *_world.At<C_ResourceDepositTypeConfig>(deposit).DepositTypeConfig;
  }

  Engine::World& _world;
  const std::vector<Engine::Entity>& _deposits;
  IClientAdapter& _adapter;
  IHeroInteractionEffects& _effects;
  Engine::Random& _chance;
  const C_HeroInteractionHandlersContainer& _rules;
  ToolType _tool;
  int _toolLevel;
  float _damage;
  std::vector<Engine::Entity> _struck;
  // Whether the player knows which tool it takes. Two such words would lie upon each other.
  bool _wasTold = false;
};

}  // namespace

void GatherDeposits(Engine::World& world, Engine::Entity tool, const std::vector<Engine::Entity>& deposits) {
  Gathering(world, tool, deposits).Run();
}

}  // namespace Varnholt::Client
