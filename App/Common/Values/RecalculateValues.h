#pragma once

#include "Engine/Ecs/Entity.h"
#include "Engine/Ecs/System.h"

namespace Engine {
class World;
}

namespace Varnholt::Common {

class ChangesManager;

// While a world is composed, health is set on its own; later it follows the maximum by the same difference.
enum class HealthFollows { No, Yes };

// Computes every value of the entity that asks for it, and reports it where there is someone to report to.
void RecalculateValues(Engine::World& world, Engine::Entity entity, ChangesManager* changes,
                       HealthFollows health);

// Base plus flat modifiers, plus the sum of their percentages. Whole numbers round each percentage up.
int CalculateValue(int base, const std::vector<int>& modifiers, const std::vector<int>& percents);
float CalculateValue(float base, const std::vector<float>& modifiers, const std::vector<float>& percents);

// Computes what has changed in this update.
class S_RecalculateBonusedValueComponentsSystem final : public Engine::System {
  void OnStartRunning() override;
  void OnUpdate() override;

  ChangesManager* _changes = nullptr;
};

// Ends the marks of new sizes, which the client's deposits have followed by now.
class S_MaxResourceAmountCalculatedCleanup final : public Engine::System {
  void OnUpdate() override;
};

// Ends the marks of what has been computed. What changed too late for this update keeps its mark for the
// next.
class S_RecalculateDirtyEntitiesCleanup final : public Engine::System {
 public:
  using After = Engine::Systems<S_MaxResourceAmountCalculatedCleanup>;

 private:
  void OnUpdate() override;
};

}  // namespace Varnholt::Common
