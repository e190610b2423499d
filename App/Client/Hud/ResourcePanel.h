#pragma once

#include <set>
#include <vector>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Prefab;
class Record;
class SceneObject;
}  // namespace Engine
namespace Varnholt::Common {
class Inventory;
}

namespace Varnholt::Client {

class ResourceItemView;

// The counters of what the hero has gathered and made. There is a fixed number of them: what is new stands
// first, in place of what was new the longest time ago. Money, tools and gear are never shown here.
class ResourcePanel final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  void SetWorld(Engine::World& world) override;
  void Reset() override;

  // Brings the resource's counter to the first place, even when the hero has none of it. Resources that are
  // asked for in the same frame stay together.
  void ForceShowResourceItemViewForItemType(Common::ItemType type);
  // The picture that gained resources fly to. Null while no counter shows this resource.
  Engine::SceneObject* GetResourceCounterIcon(Common::ItemType type) const;

 private:
  using Views = std::vector<Engine::Ref<ResourceItemView>>;

  void CreateViews();
  void OnAmountChanged(Common::ItemType type, int amount, int oldAmount);
  ResourceItemView* FindView(Common::ItemType type) const;
  Views::iterator FindSpareView();
  // Shows the resource in a spare view, or else in the oldest one that shows none of the `others`.
  void SetUpView(Common::ItemType type, const std::set<Common::ItemType>& others = {});

  Engine::AssetRef<Engine::Prefab> _resourceItemViewPrefab;

  // The oldest comes first. Spare views are not active.
  Views _views;
  std::set<Common::ItemType> _askedFor;
  int64_t _askedInFrame = 0;
  Common::Inventory* _inventory = nullptr;
  Engine::Subscriptions _subscriptions;
};

}  // namespace Varnholt::Client
