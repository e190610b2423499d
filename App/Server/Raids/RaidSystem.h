#pragma once

#include "App/Common/Components/Raids.h"
#include "App/Common/Systems/S_MessageBase.h"

namespace Varnholt::Common {
class IPlayTimes;
class Inventory;
struct ItemAmount;
struct MapConfig;
struct RaidLevelConfig;
struct RaidsConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Server {

// What the rules of raids share. There is one raid at a time, on the entity with C_RaidTag:
//
//   None, Finished -> InProgress -> Completed -> Collected -> Finished
//                         |  ^
//                         v  |  revived
//                        Failed -> Leaved -> Finished
//
// A failed raid is still completed if the hero's last blow lands just after his fall.
class RaidSystem : public Common::S_MessageBase {
 protected:
  void OnCreate() override { Require<Common::C_RaidTag>(); }
  Engine::Entity Raids() const { return GetWorld().SingleEntity<Common::C_RaidTag>(); }
  const Common::RaidsConfig& Config() const;
  const Common::MapConfig& CurrentMap() const;
  bool IsOnRaid() const;
  const Common::RaidLevelConfig& Level() const;
  const Common::Inventory& Owned() const;
  // Null when nobody counts play times.
  const Common::IPlayTimes* PlayTimes() const;

  void Give(const Common::ItemAmount& item) const;
  // Takes the price if the hero has it. Gives whether he had.
  bool Take(const Common::ItemAmount& price) const;

  Common::RaidState GetState() const;
  bool IsInProgress() const { return GetState() == Common::RaidState::InProgress; }
  void Save() const;
  // The new state is saved, and told to the client.
  void SetState(Common::RaidState state) const;

  // Gives the hero the reward of a raid that was won.
  void CollectReward() const;
  // Closes the raid, if there is one. Its map will begin anew.
  enum class Then { Stay, GoBack };
  void FinishRaid(Then then) const;

 private:
  void ReportEnd(Common::RaidState state) const;
};

}  // namespace Varnholt::Server
