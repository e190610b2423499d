#pragma once

#include <functional>
#include <string>

#include "Configs/Items/ItemAmountSerializable.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Image;
class Record;
class SceneObject;
class Slider;
struct Sprite;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
class Inventory;
}

namespace Varnholt::Client {

class CellList;

// What the player is to do, and how far he has come.
class ActiveQuestView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The player wants to see where the quest leads.
  Engine::Signal<>& LookingGlassClicked() const;

  void SetData(const Engine::AssetRef<Engine::Sprite>& icon, int progress, int fullProgress,
               const std::string& description, bool showsLookingGlass);
  void SetDescription(const std::string& text);
  void SetProgress(int progress);
  // For a quest that wants a better tool, the player sees what the tool takes, or that it is being made. A
  // bar would only say whether he has it.
  void ShowNecessaryResources(bool isToolQuest, const Common::ItemAmounts& resources, bool isBeingMade,
                              const Common::Inventory& hero);

  // Fills the bar for a quest that was done before the player has seen it.
  void FakeFillAnimation(std::function<void()> completed);
  void StopAnimation() { _filling.Kill(); }

 private:
  void Bounce(Engine::SceneObject& object) const;
  float ShownProgress() const;
  void ShowProgress(float progress);

  Engine::Ref<Engine::Image> _questIcon;
  Engine::Ref<Engine::Text> _description, _progressText;
  Engine::Ref<Engine::Slider> _progressSlider;
  Engine::Ref<Engine::SceneObject> _progressArea, _lookingGlassIcon, _upgradeArrow, _beingMade;
  Engine::Ref<Engine::Button> _lookingGlassButton;
  Engine::Ref<CellList> _necessaryResources;

  int _fullProgress = 0;
  Engine::Tween _filling;
};

}  // namespace Varnholt::Client
