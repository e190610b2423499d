#pragma once

#include "App/Client/Hero/IHeroInteractionEffects.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Core/Ref.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// Numbers, sounds and flying pieces for every blow.
class HeroInteractionEffects final : public Common::IManager, public IHeroInteractionEffects {
 public:
  using Interfaces = Common::Types<IHeroInteractionEffects>;

  void SetWorld(Engine::World& world) { _world = world; }

  void ShowShielded(Engine::Entity monster) override;
  void ShowDamage(Engine::Entity monster, int damage) override;
  void ShowKilledByGear(Engine::Entity monster, Common::GearType gear) override;
  void ShowToolTooWeak(Engine::Entity deposit, Common::ToolType tool, int neededLevel) override;
  void PlayDepositHit(Engine::Entity deposit) override;
  void ShowGathered(Engine::Entity deposit, const Common::ItemAmount& gathered,
                    std::optional<Common::GearType> gear) override;
  void ShowHeroDamage(const glm::vec3& position, int damage) override;
  void PlayImpacts(Common::SoundType sound, const std::vector<Engine::Entity>& struck) override;

 private:
  template <class T>
  T& Service() const {
    return Common::ServicesOf(*_world).Need<T>();
  }
  glm::vec3 PlaceOf(Engine::Entity object) const;

  Engine::Ref<Engine::World> _world;
};

}  // namespace Varnholt::Client
