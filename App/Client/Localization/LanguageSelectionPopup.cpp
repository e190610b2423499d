#include "App/Client/Localization/LanguageSelectionPopup.h"

#include <algorithm>
#include <numeric>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Widgets/CellList.h"
#include "App/Client/Windows/MessagePopup.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/LayoutElement.h"
#include "Engine/Ui/Rect.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

using Common::ManagerFactory;

DESCRIBE_COMPONENT(LanguageButtonView, _button, _flag, _nameImage, _name);
DESCRIBE_COMPONENT_WITH(LanguageSelectionPopup, .Inherits<WindowBase>().Optional("_list"), _list, _languages);

namespace {

// Shows the picture if there is one.
bool TryShow(Engine::Image& image, const std::string& sprite) {
  Engine::Assets& assets = Engine::Application::Current().GetAssets();
  const bool isThere = assets.Has(Engine::Sprite::AssetKind, sprite);
  image.Object().SetActive(isThere);
  if (isThere) image.SetSprite(assets.Get<Engine::Sprite>(sprite));
  return isThere;
}

}  // namespace

void LanguageButtonView::SetData(int localeIdx) {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  const std::string& code = localization.GetLocales().at(localeIdx);
  TryShow(*_flag, "Flag_" + code);
  _name->Object().SetActive(!TryShow(*_nameImage, "LanguageName_" + code));
  _name->SetFont(localization.GetLocaleFont(localeIdx));
  _name->SetText(localization.GetLocaleName(localeIdx));
}

void LanguageButtonView::SetInteractable(bool isInteractable) {
  _button->SetInteractable(isInteractable);
}

Engine::Signal<>& LanguageButtonView::Clicked() const {
  return _button->Clicked;
}

namespace {

void AskFor(int locale) {
  Message question = ConfirmationPopup::Question(
      [locale] { ManagerFactory::Get<ClientGameManager>().RequestChangeLocale(locale); });
  question.Text = ManagerFactory::Get<LocalizationManager>().GetUIText("language_change_warning");
  ManagerFactory::Get<UIManager>().Windows.Open<ConfirmationPopup>(std::move(question));
}

}  // namespace

void LanguageSelectionPopup::OnOpened() {
  const auto& localization = ManagerFactory::Get<LocalizationManager>();
  std::vector<int> locales(localization.GetLocales().size());
  std::iota(locales.begin(), locales.end(), 0);
  _languages->Show<LanguageButtonView>(locales, [&](LanguageButtonView& view, int locale) {
    view.SetData(locale);
    view.SetInteractable(locale != localization.GetLocaleIndex());
    Subscriptions += view.Clicked().Subscribe([locale] { AskFor(locale); });
  });
  // More of them are reached by scrolling.
  if (!_list) return;
  constexpr float LongestList = 1100;
  const float length = Engine::Rect::Of(_languages->Object()).Size().y;
  _list->SetPreferredSize({-1, std::min(length, LongestList)});
}

}  // namespace Varnholt::Client
