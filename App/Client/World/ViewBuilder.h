#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Scene/MapView.h"
#include "App/Common/Components/Lockables.h"
#include "Engine/Ecs/World.h"

namespace Varnholt::Client {

// The view of this object could not be made, and nobody tries again.
struct C_InvalidViewTag {};

// What all builders of views share: see S_BuildViews.
class ViewBuilder : public Engine::System {
 protected:
  void OnCreate() override;

  // Whether all these assets are loaded. Missing ones are requested, once for each object.
  bool HasAssets(Engine::Entity object, const std::vector<std::string>& keys);
  // Objects that appear in play pop up one after the other. False while others are before this one. To be
  // asked last, because only an object that can be shown takes a turn.
  bool IsTurnOf(Engine::Entity object);
  // Calls `build`. If it throws, that costs a line in the log and this one view.
  void Attempt(Engine::Entity object, const std::function<void()>& build);
  // The object counts as shown from now on. Gives whether it has appeared in play.
  bool FinishAppearing(Engine::Entity object);
  void MarkInvalid(Engine::Entity object, const std::string& key);

  Common::DiContext& Services() const { return Common::ServicesOf(GetWorld()); }
  ResourceManager& Resources() const { return *_resources; }
  MapView& Map() const { return *_map; }

 private:
  ResourceManager* _resources = nullptr;
  Engine::Ref<MapView> _map;
  // In game time.
  double _nextTurn = 0;
};

// Gives each object of a kind its view, as soon as the object is to be seen and the assets are there. Holder
// is the component that then has the view, in a field of this name; the others tell the objects.
//
//   struct C_ChestView { Engine::Ref<ChestView> View; };
//
//   class S_BuildChests final : public S_BuildViews<C_ChestView, C_ChestTag> {
//    public:
//     using After = Engine::Systems<S_BuildHexes>;
//
//    private:
//     void Build(Engine::Entity chest) override {
//       if (ChestView* const view = Spawn(chest, "ChestView", MapViewKind::Chests)) view->SetData(...);
//     }
//   };
//
// 1. Build is called in each update until it has spawned a view: it may also return to wait for something.
// 2. A view that cannot be made is logged, and the object is left alone from then on.
// 3. When the world ends, all views go back to where they came from.
template <class Holder, class... Required>
class S_BuildViews : public ViewBuilder {
 protected:
  using View = std::remove_reference_t<decltype(*std::declval<Holder>().View)>;

  virtual void Build(Engine::Entity object) = 0;

  // Null while the asset is not there, and when it has no such view.
  View* Spawn(Engine::Entity object, const std::string& key, MapViewKind kind) {
    if (!HasAssets(object, {key})) return nullptr;
    View* const view = Resources().template Spawn<View>(key, Map().ParentOf(kind), &Services());
    if (view) {
      GetWorld().template Add<Holder>(object, Holder{view});
    } else {
      MarkInvalid(object, key);
    }
    return view;
  }
  // Spawns the view of an object that pops up in its turn, one after the other.
  View* SpawnInTurn(Engine::Entity object, const std::string& key, MapViewKind kind) {
    return HasAssets(object, {key}) && IsTurnOf(object) ? Spawn(object, key, kind) : nullptr;
  }

 private:
  void OnUpdate() override {
    using namespace Common;
    const auto waiting = GetWorld()
                             .template Query<>()
                             .template With<Required...>()
                             .template Any<C_LockableShowState_Shown, C_LockableShowState_Appearing>()
                             .template None<Holder, C_InvalidViewTag>();
    for (auto [object] : waiting) Attempt(object, [this, object = object] { Build(object); });
  }
  void OnDestroy() override {
    for (auto [object, holder] : GetWorld().template Query<Holder>()) Resources().Despawn(holder.View);
  }
};

}  // namespace Varnholt::Client
