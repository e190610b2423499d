#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Button;
class Prefab;
class Record;
class SceneObject;
class Text;
}  // namespace Engine

namespace KW {

class DebugConsoleButton;

// Holds rows and other containers: the canvas, a page or a panel. Panels may have a header, which folds what
// is below it.
class DebugConsoleContainer : public Engine::Component {
 public:
  static const Engine::Record& Description();

  Engine::SceneObject& Content() const { return *_content; }

  const std::string& Label() const { return _labelText; }
  // Without a text there is no header.
  void SetLabel(const std::string& text);

  using ShownChanged = std::function<void(bool isShown)>;
  void SetFoldable(ShownChanged onShownChanged);
  // Makes the container foldable, too.
  void SetFolded(bool isFolded);

 private:
  void OnCreated() override;
  void ShowLabel();

  Engine::Ref<Engine::SceneObject> _content;
  Engine::Ref<Engine::Text> _label;
  Engine::Ref<Engine::Button> _headerButton;
  std::string _labelText;
  bool _isFoldable = false;
  bool _isShown = true;
  ShownChanged _onShownChanged;
  Engine::Subscription _headerClicks;
};

// Shows one of its pages, and a button for each page.
class DebugConsoleTabPanel final : public DebugConsoleContainer {
 public:
  static const Engine::Record& Description();

  // The first one opens by itself.
  void AddTab(DebugConsoleContainer& page);
  void ActivateTab(const DebugConsoleContainer& page);
  // Without an action there is no close button.
  void SetCloseAction(std::function<void()> action);

 private:
  struct Tab {
    DebugConsoleButton* Button;
    DebugConsoleContainer* Page;
  };

  Engine::Ref<Engine::SceneObject> _buttons;
  Engine::Ref<Engine::Button> _closeButton;
  Engine::AssetRef<Engine::Prefab> _buttonPrefab;
  std::vector<Tab> _tabs;
  Engine::Subscription _closeClicks;
};

}  // namespace KW
