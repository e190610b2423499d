#include "App/Common/Items/ExperienceInventoryHandler.h"

#include <stdexcept>

#include "App/Adapter/IServerAdapter.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {

ExperienceInventoryHandler::ExperienceInventoryHandler(const std::vector<int>& levelExperiences,
                                                       int heroEntityId, IServerAdapter* client)
    : _levelExperiences(levelExperiences), _heroEntityId(heroEntityId), _client(client) {
  if (levelExperiences.empty()) throw std::invalid_argument("HeroConfig.ExperienceLevels is empty");
}

void ExperienceInventoryHandler::AddItem(Inventory& inventory, ItemType type, int amount) {
  int experience = inventory.GetItemAmount(type) + amount;
  while (ConsumeExperience(inventory, experience)) {
  }
  // The inventory tells its subscribers of the change by itself.
  inventory.StackableItems().Set(type, experience);
}

bool ExperienceInventoryHandler::ConsumeExperience(Inventory& inventory, int& experience) const {
  const int level = inventory.GetItemAmount(ItemType::HeroLevel);
  const int lastLevel = static_cast<int>(_levelExperiences.size()) - 1;
  // The table may have been longer when the game was saved.
  const int needed = _levelExperiences[std::min(level, lastLevel)];
  if (experience < needed) return false;
  if (level >= lastLevel) {
    experience = needed;
    return false;
  }
  experience -= needed;
  inventory.AddItem(ItemType::HeroLevel, 1);
  if (_client) {
    _client->ServerSendMessage(SetInventoryValueNetworkMessage{
        .EntityId = _heroEntityId, .ItemType = ItemType::HeroLevel, .Amount = level + 1});
  }
  return true;
}

}  // namespace Varnholt::Common
