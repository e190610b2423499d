#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/Obstacles/ObstacleSystems.h"
#include "App/Client/Obstacles/ObstacleView.h"
#include "App/Client/ResourceAnimations/GiftPopups.h"
#include "App/Client/ResourceAnimations/ResourceAnimationManager.h"
#include "App/Common/Entities/FindEntity.h"
#include "App/Common/Messages/ResourceMessages.h"
#include "App/Common/Systems/S_MessageBase.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// The inventory changes by itself; this is what the player sees of a gift.
class S_ClientMessages final : public S_MessageBase {
  void OnCreate() override { On(&S_ClientMessages::Show); }

  void Show(const GiveResourcesFromObjectNetworkMessage& gift) {
    Engine::World& world = GetWorld();
    const Engine::Entity giver = FindObjectByFullIdTag<C_ObstacleView>(world, gift.ObjectFullIdTag);
    const C_HeroView* const hero = world.TrySingle<C_HeroView>();
    if (!hero) return;
    Engine::SceneObject& target = hero->View->ResourceAnimationTarget();
    const auto popups = std::make_shared<GiftPopups>(world, target);
    for (const ItemAmountSerializable& resource : gift.Resources) {
      const ItemAmount item = resource.ToItemAmount();
      // What nobody gives whom he could see is just there.
      if (giver && Service<ResourceManager>().HasResource(std::string(Engine::EnumName(item.ItemType)))) {
        Service<ResourceAnimationManager>().PlayResourceAnimation(
            ResourceAnimationType::MineDeposit, world.At<C_ObstacleView>(giver).View->Object(), target, item,
            [popups, item](int) { popups->Show(item); });
      } else {
        popups->Show(item);
      }
    }
  }
};

}  // namespace

void AddObstacleGifts(Engine::World& world) {
  AddSystems<PreLogicGroup, S_ClientMessages>(world);
}

}  // namespace Varnholt::Client
