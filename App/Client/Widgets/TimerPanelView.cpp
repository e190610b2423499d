#include "App/Client/Widgets/TimerPanelView.h"

#include "App/Client/Formatting/TimeShowFormatUtil.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(TimerPanelView, _icon, _timerText, _autoFormat);

void TimerPanelView::SetTargetTime(float seconds) {
  _timerText->SetText(TimeShowFormatUtil::GetTimeString(seconds, 2));
}

void TimerPanelView::OnCreated() {
  if (!_autoFormat) return;
  LocalizationManager& localization = Common::ManagerFactory::Get<LocalizationManager>();
  _localeChanges = localization.LocalChanged().Subscribe([this](const std::string&) { UpdateLocaleView(); });
  UpdateLocaleView();
}

void TimerPanelView::UpdateLocaleView() {
  const bool isWide = Common::ManagerFactory::Get<LocalizationManager>().IsAsiaLocale();
  _icon->SetActive(!isWide);
  Engine::Margins margins = _timerText->GetMargins();
  margins.Left = isWide ? 33 : 53;
  _timerText->SetMargins(margins);
}

}  // namespace Varnholt::Client
