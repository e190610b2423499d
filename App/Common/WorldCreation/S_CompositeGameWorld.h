#pragma once

#include <memory>
#include <string>

#include "Engine/Core/Subscription.h"
#include "Engine/Ecs/System.h"

namespace Varnholt::Common {

struct GameSerializable;

// Makes all that a map holds from the design data and the save, in the first update of its world. Another map
// needs another world.
//
//   AddSystems<InitialGroup, S_CompositeGameWorld, ...>(world);
//   world.FindSystem<S_CompositeGameWorld>()->SetGameSerializable(save, previousMapId);
//
// 1. Both worlds are composed by the same code from the same save. What is registered gets the same number in
//    both: steps of one side only must not register anything.
// 2. The save and the design data stay as they are.
// 3. A world whose services have an IStorageManager is the server's.
//
// The services must also have ConfigManager, TileRegistry, EntityRegistry and BonusManager, and the world its
// statistics containers.
class S_CompositeGameWorld final : public Engine::System {
 public:
  // `previousMapId` is where the player came from; empty when the game has just started, and on the server.
  void SetGameSerializable(std::shared_ptr<const GameSerializable> save, std::string previousMapId = {});

 private:
  void OnUpdate() override;

  std::shared_ptr<const GameSerializable> _save;
  std::string _previousMapId;
  Engine::Subscription _savedCounter;
};

}  // namespace Varnholt::Common
