#include "App/Client/Dialogs/DialogPanelView.h"

#include "App/Client/Animations/StandardAnimationManager.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Settings/SettingsManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/LayoutGroup.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/ScrollView.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(DialogPanelView, _nextNodeButton, _scroll, _lines, _leftNodePrefab, _rightNodePrefab);
DESCRIBE_COMPONENT(DialogNodeView, _avatarBlock, _speechBubble, _avatar, _text);

void DialogPanelView::OnCreated() {
  _taps = _nextNodeButton->Clicked.Subscribe([this] { NextRequested.Publish(); });
  _usualHeight = _scroll->Viewport().Size().y;
}

// A line that scrolls out of the view has faded before its letters are cut.
void DialogPanelView::OnFrame() {
  const float top = _scroll->Viewport().OnScreen().Max.y;
  for (std::size_t i = 0; i < _lines->ChildCount(); ++i) {
    const Engine::Bounds line = Engine::Rect::Of(_lines->Child(i)).OnScreen();
    const float hiddenShare = (line.Max.y - top) / (line.Max.y - line.Min.y);
    _lines->Child(i).Find<Engine::CanvasGroup>()->SetAlpha(std::clamp(1 - hiddenShare * 5, 0.0f, 1.0f));
  }
}

void DialogPanelView::ShowNode(const DialogNodeConfig& node) {
  const CharacterSettings& speaker =
      ManagerFactory::Get<SettingsManager>().GetGameSettings().CharactersSettings.GetCharacterSettings(
          node.CharacterType);
  const Engine::Prefab& line = speaker.IsHero ? *_rightNodePrefab : *_leftNodePrefab;
  Engine::SceneObject& newest = line.Instantiate(*_lines);
  newest.Find<DialogNodeView>()->SetData(
      speaker.Avatar, ManagerFactory::Get<LocalizationManager>().GetDialogText(node.TextKey),
      std::exchange(_lastCharacter, node.CharacterType) != node.CharacterType);
  // All of a long line is seen.
  const float margins = Engine::Rect::Of(*_lines).GetLayout()->Padding().Along(1);
  _scroll->Viewport().SetHeight(std::max(_usualHeight, Engine::Rect::Of(newest).Size().y + margins));
  constexpr double ScrollTime = 0.7;
  _scrolling.Kill();
  _scrolling = Engine::Animate(*_scroll, &Engine::ScrollView::VerticalPosition,
                               &Engine::ScrollView::SetVerticalPosition, 0, ScrollTime);
}

void DialogPanelView::Clear() {
  _scrolling.Kill();
  _lastCharacter.reset();
  while (_lines->ChildCount() > 0) _lines->Child(0).DestroyNow();
}

void DialogNodeView::SetData(const Engine::AssetRef<Engine::Sprite>& avatar, const std::string& text,
                             bool showsAvatar) {
  _avatarBlock->SetActive(showsAvatar);
  _avatar->SetSprite(avatar);
  _text->SetText(text);
  ManagerFactory::Get<StandardAnimationManager>().PlayStandardAnimationByType(
      StandardAnimationType::DefaultScaleIn, *_speechBubble);
}

}  // namespace Varnholt::Client
