#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Obstacles/ObstacleView.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The inventory changes by itself; this is what the player sees of a gift.
class S_ClientMessages final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientMessages::Show); }

  void Show(const GiveResourcesFromObjectNetworkMessage& gift) {
    if (gift.ObjectFullIdTag.ObjectType != ObjectType::Obstacle) {
      return EngineLoggerUtils::Error(
          "S_ClientMessages.ProcessGiveResourceFromObject",
          "Requested animation for object [{}] will not playing - can't processor for this object type",
          gift.ObjectFullIdTag.ToString());
    }
    Engine::World& world = GetWorld();
    const Engine::Entity giver = FindObjectByFullIdTag<C_ObstacleView>(world, gift.ObjectFullIdTag);
    const C_HeroView* const hero = world.TrySingle<C_HeroView>();
    if (!giver || !hero) return;
    Engine::SceneObject& target = hero->View->ResourceAnimationTarget();
    for (const ItemAmountSerializable& resource : gift.Resources) {
      const ItemAmount item = resource.ToItemAmount();
      ServicesOf(world).Need<ResourceAnimationManager>()->PlayResourceAnimation(
          ResourceAnimationType::MineDeposit, world.At<C_ObstacleView>(giver).View->Object(), target, item,
          [popups = ServicesOf(world).Need<WorldPopupsManager>(), target = Engine::Ref(&target), item](int) {
            if (target) {
              popups->ShowWorldPopupForGatherResource(target->GetTransform().Position(), item.ItemType, item.Amount);
            }
          });
    }
  }
};

}  // namespace

void AddObstacleGifts(Engine::World& world) {
  AddSystems<PreLogicGroup, S_ClientMessages>(world);
}

}  // namespace Varnholt::Client
