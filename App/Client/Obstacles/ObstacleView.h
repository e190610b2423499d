#pragma once

#include "App/Client/MapObjects/MapObjectView.h"

namespace Varnholt::Common {
struct ObstacleConfig;
}

namespace Varnholt::Client {

// Something that stands in the way. This class is enough for one that does nothing, gives a bonus or begins a
// scene; what else happens when the hero comes is told by the class in its prefab.
class ObstacleView : public MapObjectView {
 public:
  static const Engine::Record& Description();

  void SetData(Engine::World& world, Engine::Entity obstacle);

 protected:
  // Called before the view hears of the hero.
  virtual void OnDataSet(const Common::ObstacleConfig& /*config*/) {}
  virtual void OnUsed() {}

 private:
  void OnHeroCame() final;
};

struct C_ObstacleView {
  Engine::Ref<ObstacleView> View;
};

}  // namespace Varnholt::Client
