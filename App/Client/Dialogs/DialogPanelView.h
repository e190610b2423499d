#pragma once

#include <optional>

#include "Configs/Dialogs/DialogsConfig.h"
#include "Engine/Assets/AssetRef.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Tween.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
class Button;
class Image;
class Prefab;
class Record;
class ScrollView;
struct Sprite;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

// The lines of a dialogue, one below the other. The hero speaks from the right, everybody else from the left.
class DialogPanelView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // The player taps anywhere.
  Engine::Signal<> NextRequested{"Next line"};

  // Throws when nobody has drawn the character.
  void ShowNode(const Common::DialogNodeConfig& node);
  void Clear();

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<Engine::Button> _nextNodeButton;
  Engine::Ref<Engine::ScrollView> _scroll;
  Engine::Ref<Engine::SceneObject> _lines;
  Engine::AssetRef<Engine::Prefab> _leftNodePrefab, _rightNodePrefab;

  float _usualHeight = 0;
  std::optional<Common::DialogCharacterType> _lastCharacter;
  Engine::Tween _scrolling;
  Engine::Subscription _taps;
};

// One line, in a bubble.
class DialogNodeView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // `showsAvatar` is false while the same character goes on speaking.
  void SetData(const Engine::AssetRef<Engine::Sprite>& avatar, const std::string& text, bool showsAvatar);

 private:
  Engine::Ref<Engine::SceneObject> _avatarBlock, _speechBubble;
  Engine::Ref<Engine::Image> _avatar;
  Engine::Ref<Engine::Text> _text;
};

}  // namespace Varnholt::Client
