#include "App/Client/Dialogs/DialogManager.h"

#include "App/Adapter/NetworkAdapterFactory.h"
#include "App/Client/Dialogs/DialogViewController.h"
#include "App/Client/Hero/HeroBusyManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/QuestEvents.h"
#include "App/Common/Messages/ScenarioMessages.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"

namespace Varnholt::Client {

using namespace Common;

void DialogManager::SetWorld(Engine::World&) {
  _requests = ManagerFactory::Get<NetworkAdapterFactory>().ClientDispatcher().Subscribe<ShowDialogNetworkMessage>(
      [this](const Borrowed<ShowDialogNetworkMessage>& request) { ShowDialog(request->DialogId); });
}

void DialogManager::ShowDialog(const std::string& dialogId) {
  const GameConfig& config = ManagerFactory::Get<ConfigManager>().GetGameConfig();
  const DialogConfig* const dialog = config.DialogsConfig.GetDialog(dialogId);
  auto* const view = ManagerFactory::Get<UIManager>().Find<DialogViewController>();
  if (!dialog || !view) return;
  ManagerFactory::Get<HeroBusyManager>().SetBusy(true);
  view->ShowDialog(*dialog, [this](const std::string& finished) { OnFinishDialog(finished); });
}

void DialogManager::OnFinishDialog(const std::string& dialogId) {
  ManagerFactory::Get<HeroBusyManager>().SetBusy(false);
  ManagerFactory::Get<NetworkAdapterFactory>().ClientAdapter().ClientSendMessage(
      DialogFinishedNetworkMessage{dialogId});
  ManagerFactory::Get<ClientEventManager>().Publish(DialogFinishEvent{dialogId});
}

}  // namespace Varnholt::Client
