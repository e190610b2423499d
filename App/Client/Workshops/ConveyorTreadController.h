#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Model;
class Record;
}  // namespace Engine

namespace Varnholt::Client {

// A belt that runs while its machine works. Its slats lie along z.
class ConveyorTreadController final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetActive(bool isActive) { _isCurrentPlaying = isActive; }

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Model> _belt;
  // Slats a second.
  float _speed = 1;
  bool _isCurrentPlaying = true;
  // Slats that have come by.
  float _currentOffset = 0;
};

}  // namespace Varnholt::Client
