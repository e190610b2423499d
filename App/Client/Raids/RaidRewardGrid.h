#pragma once

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Core/Ref.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class Text;
class World;
}  // namespace Engine

namespace Varnholt::Client {

class CellList;

// A reward of a raid, or the empty place for one.
class RaidRewardCell final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::ItemAmountSerializable* reward);
  // Shows how much the reward has become by a bonus.
  void SetAndEnableBonusData(int bonusValue);

 private:
  Engine::Ref<Engine::SceneObject> _content;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _mainValueText;
  Engine::Ref<Engine::SceneObject> _bonusValueBlock;
  Engine::Ref<Engine::Text> _bonusedValueText;
};

// Shows the rewards in one or two rows of three.
void ShowRaidRewards(Engine::World& world, CellList& cells, const Common::ItemAmounts& rewards);
void ShowIncreasedRaidRewards(CellList& cells, const Common::ItemAmounts& rewards, int percents);

}  // namespace Varnholt::Client
