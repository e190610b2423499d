#pragma once

#include <memory>

#include "App/Game/StartUp/GameFSM.h"
#include "Engine/Scene/Component.h"

namespace Varnholt {

// The running game. It stands at the root of the game's scene.
class ECSGameManager final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void StartUp();

  std::unique_ptr<GameFSM> _states;
};

}  // namespace Varnholt
