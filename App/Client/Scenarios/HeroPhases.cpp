#include "App/Client/Scenarios/HeroPhases.h"

#include <glm/geometric.hpp>

#include "App/Adapter/IClientAdapter.h"
#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/Hero/HeroBusyManager.h"
#include "App/Client/Hero/HeroColliders.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Hexes/Walking.h"
#include "App/Client/Scenarios/AScenarioPhaseHandler.h"
#include "App/Client/Scenarios/ScenarioPhaseHandlers.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Items/RewardItem.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "Configs/Scenarios/ScenarioPhaseConfigs.h"
#include "Engine/Core/Clock.h"
#include "Engine/Scene/Transform.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

void GiveHero(Engine::World& world, const ItemAmount& item) {
  SendToOtherSide(world, TransactionRequestNetworkMessage{item, EntityRegistry::GodEntityId,
                                                          EntityRegistry::HeroEntityId});
}

void GiveResourceFromObject(Engine::World& world, const GiveResourceFromObject_ScenarioPhaseConfig& phase) {
  // Once he has them, some would pass for what he had before.
  const ItemAmounts seen = FindSeenGifts(world, phase.Resources);
  for (const ItemAmountSerializable& resource : phase.Resources) GiveHero(world, ToRewardItem(resource));
  ServicesOf(world).Need<IClientAdapter>().ClientReceiveMessage(
      GiveResourcesFromObjectNetworkMessage{seen, phase.ObjectId});
}

void GiveToken(Engine::World& world, const GiveToken_ScenarioPhaseConfig& phase) {
  GiveHero(world, {ItemType::Token, TokenRegistry::GetIntToken(phase.Token)});
}

void SetHeroAttackable(Engine::World&, const SetHeroAttackable_ScenarioPhaseConfig& phase) {
  ManagerFactory::Get<HeroBusyManager>().SetBusyInScene(!phase.IsAttackable);
}

void SetHeroVisibility(Engine::World& world, const SetHeroVisibility_ScenarioPhaseConfig& phase) {
  world.Single<C_HeroView>().View->ShowOrHide(phase.IsVisible);
}

// Where the hero stood before a scene took him off the open land.
struct C_PlaceOnLand {
  glm::vec3 Position{0};
};

void PlaceHero(Engine::World& world, const glm::vec3& place) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  glm::vec3& position = world.At<C_Transform>(hero).Position;
  if (IsOnOpenLand(world, position)) world.Add<C_PlaceOnLand>(hero, {position});
  // A hero who is still to appear shall do so here, and not where the map begins.
  world.At<C_Respawn>(hero).SpawnPointId = {};
  position = place;
  UpdateHeroColliders(world, hero);
}

// Puts the hero into the middle of the hex, where nothing stands in his way. He goes on looking where he did.
void SetHeroPoint(Engine::World& world, const SetHeroPoint_ScenarioPhaseConfig& phase) {
  PlaceHero(world, HexCoords::FromPoint(phase.Position).ToFloat3());
}

class WalkHeroToHandler final : public AScenarioPhaseHandler<WalkHeroTo_ScenarioPhaseConfig> {
  bool ProcessPhase() override {
    const glm::vec3& place = World().At<C_Transform>(World().SingleEntity<C_HeroTag>()).Position;
    const glm::vec3 way = Phase().Position - place;
    const float distance = glm::dot(way, way);
    // Nobody comes nearer with whole steps.
    constexpr float Nearest = 0.01f;
    if (distance <= std::max(Phase().Accuracy, Nearest)) return true;
    // Nobody walks beyond the map.
    const Engine::Entity hex = World().Single<C_HexesCache>().Find(HexCoords::FromPoint(place).ToId());
    if (!hex || IsStuck(distance)) {
      ApplyPhaseResult();
      return true;
    }
    SteerHeroTo(World(), Phase().Position);
    return false;
  }
  void ApplyPhaseResult() override {
    C_Transform& hero = World().At<C_Transform>(World().SingleEntity<C_HeroTag>());
    hero.Rotation = Engine::LookRotation(Phase().Position - hero.Position).value_or(hero.Rotation);
    // Where he cannot walk, he stops on the way.
    if (IsOnOpenLand(World(), Phase().Position)) PlaceHero(World(), Phase().Position);
  }

  // Something may have come into the hero's way since the scene was written, and the player cannot help him.
  bool IsStuck(float distance) {
    constexpr double LongestStop = 1.5;
    constexpr float Progress = 0.98f;
    const double now = World().GetClock().SecondsSinceStart();
    if (distance < Progress * _nearest) {
      _nearest = distance;
      _lastStep = now;
    }
    return now - _lastStep > LongestStop;
  }

  float _nearest = std::numeric_limits<float>::max();
  double _lastStep = 0;
};

}  // namespace

void BringHeroToLand(Engine::World& world) {
  const Engine::Entity hero = world.SingleEntity<C_HeroTag>();
  const C_PlaceOnLand* const last = world.Get<C_PlaceOnLand>(hero);
  if (last && !IsOnOpenLand(world, world.At<C_Transform>(hero).Position)) PlaceHero(world, last->Position);
}

void RegisterHeroPhases(ScenarioPhaseHandlerRegistry& registry) {
  registry.Register<Act<&GiveResourceFromObject>, Act<&GiveToken>, Act<&SetHeroAttackable>,
                    Act<&SetHeroVisibility>, Act<&SetHeroPoint>, WalkHeroToHandler>();
}

}  // namespace Varnholt::Client
