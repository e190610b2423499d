#include "App/Client/Assets/ResourceManager.h"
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
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {
namespace {

using namespace Common;

// What the hero has got rises over him, one after the other: together they would hide each other.
class GiftPopups {
 public:
  GiftPopups(Engine::World& world, Engine::SceneObject& place)
      : _clock(world.GetClock()), _popups(ServicesOf(world).Need<WorldPopupsManager>()), _place(place) {}

  void Show(const ItemAmount& item) {
    constexpr double Pause = 0.4;
    const double now = _clock.GameTime();
    const double start = std::max(now, _free);
    _free = start + Pause;
    Engine::Sequence().Wait(start - now).OnCompleted([&popups = _popups, place = _place, item] {
      if (place)
        popups.ShowWorldPopupForGatherResource(place->GetTransform().Position(), item.ItemType, item.Amount);
    });
  }

 private:
  const Engine::Clock& _clock;
  WorldPopupsManager& _popups;
  Engine::Ref<Engine::SceneObject> _place;
  // When the next popup may rise, in game time.
  double _free = 0;
};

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
