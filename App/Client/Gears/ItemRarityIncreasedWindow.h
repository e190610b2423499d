#pragma once

#include "App/Client/Windows/WindowBase.h"
#include "Configs/Items/RarityType.h"
#include "Engine/Motion/Tween.h"
#include "Vocabulary/EnumTypes.h"

namespace Engine {
class Button;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

class GearInventorySlot;

struct ItemRarityIncreasedWindowData {
  Common::GearType GearType{};
  Common::RarityType SourceRarityType = Common::RarityType::Common;
  Common::RarityType TargetRarityType = Common::RarityType::Common;
};

// Celebrates the gear that came out of a merge, piece by piece.
class ItemRarityIncreasedWindow final : public WindowWith<ItemRarityIncreasedWindowData> {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;
  // Leaves everything in its place for the next time.
  void OnClosed() override;
  // Only the button closes the window. A tap beside it shows at once all that is still to come.
  void OnCloseClicked() override { _sequence.Complete(); }
  void StartAnimation();

  Engine::Ref<GearInventorySlot> _sourceSlot, _resultSlot;
  Engine::Ref<Engine::Text> _name, _description;
  Engine::Ref<Engine::SceneObject> _title, _slotsFrame, _arrow, _descriptionBlock, _celebration;
  Engine::Ref<Engine::Button> _continueButton;
  // From where the frames slide to their places.
  float _slidingDistance = 120;

  Engine::Tween _sequence;
};

}  // namespace Varnholt::Client
