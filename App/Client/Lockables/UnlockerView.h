#pragma once

#include <map>
#include <vector>

#include "App/Client/Lockables/ItemRequirementView.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Services/DiContext.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Prefab;
}
namespace Varnholt::Common {
class Inventory;
struct C_Transform;
struct GameSettings;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// The platform on which the hero pays for land. It fills with gold, and the tag above it counts. Both show
// what has landed there, not what is still in the air.
class UnlockerView final : public KW::MonoPoolableObject, public Common::IInjectable {
 public:
  static const Engine::Record& Description();

  void SetAndBindData(const Common::C_Transform& place, const Common::UnlockerPositionConfig& position,
                      Common::Inventory& paid, const std::vector<Common::CS_UnlockRequirements>& price);
  // While nothing can be paid yet, a sign is seen in place of the price.
  void SetLocked(bool isLocked);
  // While the hero stands on the platform, its tag rises above his head.
  void MakeRoomForHero(bool isThere);
  // The platform waits for the resources that are still in the air, shrinks away and goes back to its pool.
  void Leave();
  void OnDespawned() override;

  // Where paid resources fly.
  Engine::SceneObject& Platform() const { return *_platform; }
  Engine::SceneObject& WorldPopupPosition() const { return *_worldPopupPosition; }

 private:
  void Inject(Common::DiContext& services) override;
  void OnFrame() override;

  void AddRequirement(const Common::ItemAmount& price, int paid);
  void OnPaid(Common::ItemType type, int amount);
  void ShowPaid(Common::ItemType type, int amount);
  float PaidShare() const;
  glm::vec3 PaidPartScale() const;
  // How long a piece is in the air.
  float FlightTime() const;

  Engine::Ref<Engine::SceneObject> _platform;
  // The part of the platform that has turned to gold.
  Engine::Ref<Engine::SceneObject> _paidPart;
  Engine::Ref<Engine::SceneObject> _tag;
  Engine::Ref<Engine::SceneObject> _requirementParent;
  Engine::Ref<Engine::SceneObject> _lockSign;
  Engine::Ref<Engine::SceneObject> _worldPopupPosition;
  // How much higher the tag is while the hero pays.
  float _raisedBy = 1.7f;
  Engine::AssetRef<Engine::Prefab> _itemRequirementView;
  Engine::AssetRef<Engine::Prefab> _paidEffect;

  const Common::GameSettings* _settings = nullptr;
  glm::vec3 _tagPosition{0};
  Engine::Tween _rise, _filling;
  std::map<Common::ItemType, Engine::Ref<ItemRequirementView>> _requirements;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
