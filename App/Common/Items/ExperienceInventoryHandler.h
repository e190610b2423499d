#pragma once

#include "App/Common/Items/Inventory.h"

namespace Varnholt::Common {

class IServerAdapter;

// Turns the hero's experience into levels. What a level takes is used up; at the last level, experience stops
// where the next one would come.
class ExperienceInventoryHandler final : public IInventoryItemHandler {
 public:
  // Each new level is told to the client through `client`, which only the server has. Throws when there are
  // no levels.
  ExperienceInventoryHandler(const std::vector<int>& levelExperiences, int heroEntityId,
                             IServerAdapter* client);

  void AddItem(Inventory& inventory, ItemType type, int amount) override;

 private:
  // Whether the hero has risen by a level.
  bool ConsumeExperience(Inventory& inventory, int& experience) const;

  const std::vector<int>& _levelExperiences;
  int _heroEntityId;
  IServerAdapter* _client;
};

}  // namespace Varnholt::Common
