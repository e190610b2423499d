#pragma once

#include <vector>

#include "Engine/Scene/ListedComponent.h"

namespace Engine {
class Record;
class SceneObject;
}  // namespace Engine

namespace Varnholt {

// Something that stands in the way. If it has pieces, an axe takes them one by one, and they grow again.
class TestBody final : public Engine::ListedComponent<TestBody> {
 public:
  static const Engine::Record& Description();

  float Radius() const { return _radius; }
  bool HasPieces() const;
  void LosePiece();

 private:
  void OnCreated() override;
  void Grow();

  float _radius = 0.65f;
  std::vector<Engine::SceneObject*> _pieces;
};

}  // namespace Varnholt
