#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "Configs/Sounds/SoundType.h"
#include "Configs/Tools/ToolType.h"
#include "Engine/Ecs/Entity.h"
#include "Vocabulary/EnumTypes.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

// What the player sees and hears of the hero's work and wounds. The client has it among its world's services.
class IHeroInteractionEffects {
 public:
  virtual ~IHeroInteractionEffects() = default;

  // Labels that rise from the monster.
  virtual void ShowShielded(Engine::Entity monster) = 0;
  virtual void ShowDamage(Engine::Entity monster, int damage) = 0;
  virtual void ShowKilledByGear(Engine::Entity monster, Common::GearType gear) = 0;

  // A label above the deposit.
  virtual void ShowToolTooWeak(Engine::Entity deposit, Common::ToolType tool, int neededLevel) = 0;
  virtual void PlayDepositHit(Engine::Entity deposit) = 0;
  // Pieces fly to the hero, and a label tells how many, with the gear that had a hand in it.
  virtual void ShowGathered(Engine::Entity deposit, const Common::ItemAmount& gathered,
                            std::optional<Common::GearType> gear) = 0;

  virtual void ShowHeroDamage(const glm::vec3& position, int damage) = 0;

  // Plays the effect and the sound at each target that was struck.
  virtual void PlayImpacts(Common::SoundType sound, const std::vector<Engine::Entity>& struck) = 0;
};

}  // namespace Varnholt::Client
