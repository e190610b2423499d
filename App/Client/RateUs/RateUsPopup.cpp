#include "App/Client/RateUs/RateUsPopup.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Entities/TokenRegistry.h"
#include "App/Common/Messages/InventoryMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(RateUsPopup, .Inherits<WindowBase>(), _stars, _activeStars, _rate);

void RateUsPopup::OnOpened() {
  SetStarsCount(0);
  for (int i = 0; i < static_cast<int>(_stars.size()); ++i) {
    Subscriptions += _stars[i]->Clicked.Subscribe([this, i] { SetStarsCount(i + 1); });
  }
  Subscriptions += _rate->Clicked.Subscribe([this] { Rate(); });
  Subscriptions += _rate->Refused.Subscribe([this] { StartShowingHint(); });
}

void RateUsPopup::SetStarsCount(int count) {
  _hint.CompleteAndKill();
  _starsCount = count;
  for (int i = 0; i < static_cast<int>(_activeStars.size()); ++i) _activeStars[i]->SetActive(i < count);
  _rate->SetInteractable(count > 0);
}

void RateUsPopup::StartShowingHint() {
  _hint.CompleteAndKill();
  _hint = Engine::Sequence().TiedTo(Object());
  double start = 0;
  for (const Engine::Ref<Engine::Button>& star : _stars) {
    _hint.Insert(start, Engine::PunchScale(star->Object(), {0.3f, 0.3f, 0}, 0.5, 4));
    start += 0.12;
  }
}

void RateUsPopup::Rate() {
  constexpr int FewStars = 3;
  if (_starsCount > FewStars) {
    EngineLoggerUtils::Info("RateUsPopup", "Rate us - review requested");
    Engine::Application::Current().GetLinks().Open(ManagerFactory::Get<ConfigManager>()
                                                       .GetFillableConfig<ApplicationVersionConfig>()
                                                       ->GetApplicationURLByCurrentPlatform());
  }
  SendToOtherSide(*GetWorld(), TransactionRequestNetworkMessage{
                                   {ItemType::Token, TokenRegistry::GetIntToken(RateUsConfig::DoneToken)},
                                   EntityRegistry::GodEntityId,
                                   EntityRegistry::HeroEntityId});
  Close();
}

}  // namespace Varnholt::Client
