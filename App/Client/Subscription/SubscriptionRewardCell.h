#pragma once

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class SceneObject;
class Text;
class World;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// A reward of the subscription, and how much of it some days bring together.
class SubscriptionRewardCell final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // With zero days the reward is marked as taken, and the cell shows what one day brings.
  void SetData(const Common::ItemAmountSerializable& reward, int days = 1);
  const Common::ItemAmount& Reward() const { return _reward; }
  Engine::SceneObject& Checkmark() const { return *_checkmark; }

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _amount;
  Engine::Ref<Engine::SceneObject> _checkmark;

  Common::ItemAmount _reward;
};

// A cell for each reward that the player sees.
void ShowRewardCells(CellList& cells, const Common::ItemAmounts& rewards, int days = 1);
// What greets a new member, and so nobody who has been one before.
Common::ItemAmounts GetFirstRewards(Engine::World& world);

}  // namespace Varnholt::Client
