#pragma once

#include <string>

#include "App/Common/Statistics/IPlayTimes.h"
#include "Engine/Core/Subscription.h"

namespace Engine {
class World;
}

namespace Varnholt::Client {

class ClientSaveManager;

// What only this device counts: its sessions, the time in the game, and the time on the current raid map.
class LocalStatisticManager final : public Common::IManager, public Common::IPlayTimes {
 public:
  // Counts this start. Without saves nothing is kept. They must outlive the manager.
  void Init(ClientSaveManager& saveManager);

  // The first start ever is session 0.
  int SessionId() const override { return _sessionId; }
  // In whole seconds, loading included.
  int InGameTime() const override;
  void Remember(int inGameTime) override;
  // In whole seconds of play. It begins anew when another map was visited in between.
  int RaidDuration() const override { return static_cast<int>(_raidMapTime); }

  void SetWorld(Engine::World& world);
  // To be called with the seconds that were played.
  void WorldUpdate(double seconds);
  // For the next start.
  void Save() const;

 private:
  ClientSaveManager* _saveManager = nullptr;
  Engine::Subscription _pauses;
  int _sessionId = 0;
  double _earlierInGameTime = 0;
  // Empty while no raid is played.
  std::string _raidMapId;
  double _raidMapTime = 0;
};

}  // namespace Varnholt::Client
