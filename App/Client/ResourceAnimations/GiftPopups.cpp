#include "App/Client/ResourceAnimations/GiftPopups.h"

#include <algorithm>

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Hero/HeroSystems.h"
#include "App/Client/Hero/HeroView.h"
#include "App/Client/ResourceAnimations/FlyToHero.h"
#include "App/Client/WorldPopups/WorldPopupsManager.h"
#include "Engine/Core/Clock.h"
#include "Engine/Ecs/World.h"
#include "Vocabulary/ItemAmount.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

GiftPopups::GiftPopups(Engine::World& world, Engine::SceneObject& place)
    : _clock(world.GetClock()), _popups(ServicesOf(world).Need<WorldPopupsManager>()), _place(place) {}

void GiftPopups::Show(const ItemAmount& item) {
  if (item.ItemType == ItemType::Token) return;
  constexpr double Pause = 0.4;
  const double now = _clock.GameTime();
  const double start = std::max(now, _free);
  _free = start + Pause;
  Engine::Sequence().Wait(start - now).OnCompleted([&popups = _popups, place = _place, item] {
    if (place)
      popups.ShowWorldPopupForGatherResource(place->GetTransform().Position(), item.ItemType, item.Amount);
  });
}

void ShowFind(Engine::World& world, Engine::SceneObject& from, const std::vector<ItemAmount>& find) {
  const C_HeroView* const hero = world.TrySingle<C_HeroView>();
  if (!hero) return;
  GiftPopups popups(world, hero->View->ResourceAnimationTarget());
  const ResourceManager& resources = ServicesOf(world).Need<ResourceManager>();
  for (const ItemAmount& item : find) {
    if (resources.HasResource(Engine::EnumName(item.ItemType))) {
      FlyToHero(world, ResourceAnimationType::MineDeposit, from, item);
    } else {
      popups.Show(item);
    }
  }
}

}  // namespace Varnholt::Client
