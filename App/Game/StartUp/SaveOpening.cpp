#include "App/Game/StartUp/SaveOpening.h"

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Client/Windows/WarningPopupWithConfirmation.h"
#include "App/Common/Saves/ShopSaves.h"
#include "App/Common/Services/ConfigManager.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/CloudSaves/PurchaseMerge.h"
#include "App/Server/Migrations/MigrationManager.h"
#include "App/Server/Saves/StorageManager.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"

namespace Varnholt {

using namespace Client;
using Common::ManagerFactory;
using Server::MigrationManager, Server::StorageManager;

namespace {

std::string Text(std::string_view key) {
  return ManagerFactory::Get<LocalizationManager>().GetUIText(key);
}

void Say(const std::string& textKey, std::vector<Message::Answer> answers) {
  ManagerFactory::Get<UIManager>().Windows.Open<WarningPopupWithConfirmation>({.Title = Text("error"),
                                                                               .Text = Text(textKey),
                                                                               .Answers = std::move(answers),
                                                                               .CanBeDismissed = false});
}

void SayDamage(Engine::DocumentFileState state) {
  using enum Engine::DocumentFileState;
  if (state == RestoredFromBackup) Say("save_restored_message", {});
  if (state == Incomplete) Say("save_incomplete_message", {});
  if (state == Lost) Say("save_lost_message", {});
}

// What was bought with money is the player's, whatever journey he is on.
void ResetSaveButPurchases(StorageManager& storage) {
  Common::PurchasesSerializable before;
  Engine::Guard("Save", [&] {
    storage.InitStorage();
    before = storage.Load<Common::PurchasesSerializable>();
  });
  storage.ResetSave();
  auto purchases = storage.Load<Common::PurchasesSerializable>();
  AddMissingPurchases(before.Purchases, purchases.Purchases);
  storage.Save(purchases);
}

}  // namespace

void SaveOpening::Open(std::function<void()> opened) {
  _opened = std::move(opened);
  const Result result = TryOpen();
  if (result != Result::Opened) return Explain(result);
  _refusals = 0;
  SayDamage(ManagerFactory::Get<StorageManager>().Database().TakeDamage());
  _opened();
}

SaveOpening::Result SaveOpening::TryOpen() {
  Result result = Result::Unusable;
  Engine::Guard("Save", [&] {
    auto& storage = ManagerFactory::Get<StorageManager>();
    auto& migrations = ManagerFactory::Get<MigrationManager>();
    storage.InitStorage();
    if (migrations.IsFromNewerGame()) {
      result = Result::TooNew;
    } else {
      result = migrations.TryMigrate() ? Result::Opened : Result::Outdated;
    }
    // Else it would be copied over its backup when the player leaves the game for a while.
    if (result != Result::Opened) storage.DeactivateStorage();
  });
  return result;
}

void SaveOpening::Explain(Result result) {
  if (result == Result::TooNew) return OpenForceUpdatePopup(OpenStorePage);
  if (result == Result::Outdated && TakeBack())
    return Say("save_copy_unusable", {{Text("ok"), [this] { Open(_opened); }}});
  if (result == Result::Outdated && ++_refusals > 1) return OfferCopy();
  Say("save_open_fail_message", {{Text("try_again_button"), [this] { Open(_opened); }}});
}

// One that came from the cloud gives its place back to the save that was here before.
bool SaveOpening::TakeBack() {
  bool isBack = false;
  Engine::Guard("Save", [&] { isBack = ManagerFactory::Get<StorageManager>().TakeBackSave(); });
  if (isBack) ManagerFactory::Get<CloudSaveManager>().LeaveCopy();
  return isBack;
}

// What has been refused twice will be refused for ever.
void SaveOpening::OfferCopy() {
  auto& storage = ManagerFactory::Get<StorageManager>();
  auto& cloud = ManagerFactory::Get<CloudSaveManager>();
  const Message::Answer again{Text("try_again_button"), [this] { Open(_opened); }};
  if (storage.HasBackup()) {
    Say("save_outdated_backup", {{Text("save_take_backup"),
                                  [this, &storage] {
                                    Engine::Guard("Save", [&] { storage.RestoreBackup(); });
                                    Open(_opened);
                                  }},
                                 again});
  } else if (cloud.HasOtherCopy()) {
    Say("save_outdated_cloud", {{Text("sign_in_warning_restore"), [&cloud] { cloud.TakeCopy(); }}, again});
  } else {
    Say("save_outdated_anew", {again, {Text("save_begin_anew"), [this] { BeginAnew(); }}});
  }
}

// A copy that the cloud still has does not take the place of the new journey without a question: whoever
// signs in next counts as a newcomer.
void SaveOpening::BeginAnew() {
  ManagerFactory::Get<ClientSaveManager>().Save(ClientSaveType::LastGoogleUserId, "");
  Engine::Application::Current().GetKeyValueStore().Flush();
  Engine::Guard("Save", [] { ResetSaveButPurchases(ManagerFactory::Get<StorageManager>()); });
  Open(_opened);
}

void OpenStorePage() {
  const auto* const config =
      ManagerFactory::Get<Common::ConfigManager>().GetFillableConfig<Common::ApplicationVersionConfig>();
  Engine::Application::Current().GetLinks().Open(config->GetApplicationURLByCurrentPlatform());
}

}  // namespace Varnholt
