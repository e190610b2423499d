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

// Waits until the player has closed what a sign-in has told him, which would lie below this message.
void Say(const std::string& textKey, std::vector<Message::Answer> answers) {
  WindowsManager& windows = ManagerFactory::Get<UIManager>().Windows;
  if (windows.IsOpened<ErrorPopup>() || windows.IsOpened<TextInfoPopup>())
    return Engine::Application::Current().GetMainThread().Post([=] { Say(textKey, answers); });
  windows.Open<WarningPopupWithConfirmation>({.Title = Text("error"),
                                              .Text = Text(textKey),
                                              .Answers = std::move(answers),
                                              .CanBeDismissed = false});
}

// Tells the player what damage has done to the save, at each start until he has closed the message.
void SayDamage() {
  using Common::SaveDamage;
  auto& storage = ManagerFactory::Get<StorageManager>();
  const SaveDamage damage = storage.LoadPlayerData().UntoldDamage;
  if (damage == SaveDamage::None) return;
  const auto forget = [&storage] {
    if (!storage.IsStorageActive()) return;
    storage.ChangePlayerData(
        [](Common::PlayerSerializable& player) { player.UntoldDamage = SaveDamage::None; });
  };
  const char* const text = damage == SaveDamage::Restored     ? "save_restored_message"
                           : damage == SaveDamage::Incomplete ? "save_incomplete_message"
                                                              : "save_lost_message";
  Say(text, {{Text("ok"), forget}});
}

struct Purchases {
  std::string Account;
  Common::PurchasesSerializable Record;

  static Purchases Load(StorageManager& storage) {
    storage.InitStorage();
    return {storage.LoadPlayerData().Account, storage.Load<Common::PurchasesSerializable>()};
  }
};

// Another save takes the place of one that cannot be played. What was bought with money goes along, unless it
// is another player's. Returns whether there was one.
bool ReplaceUnusableSave(const std::function<void(StorageManager& storage)>& replace) {
  auto& storage = ManagerFactory::Get<StorageManager>();
  const int number = storage.SaveNumber();
  Purchases before;
  Engine::Guard("Save", [&] { before = Purchases::Load(storage); });
  Engine::Guard("Save", [&] {
    replace(storage);
    if (storage.SaveNumber() == number) return;
    Purchases now = Purchases::Load(storage);
    if (!before.Account.empty() && !now.Account.empty() && before.Account != now.Account) return;
    AddMissingPurchases(before.Record.Purchases, now.Record.Purchases);
    storage.Save(now.Record);
  });
  storage.DeactivateStorage();
  return storage.SaveNumber() != number;
}

}  // namespace

void SaveOpening::Open(std::function<void()> opened) {
  _opened = std::move(opened);
  const Result result = TryOpen();
  if (result != Result::Opened) return Explain(result);
  _refusals = 0;
  SayDamage();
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
    // A save that cannot be played does not stay open, or it would be copied over its backup when the player
    // leaves the game for a while.
    if (result != Result::Opened) storage.DeactivateStorage();
  });
  return result;
}

void SaveOpening::Explain(Result result) {
  if (result == Result::TooNew) return OpenForceUpdatePopup(UpdateGame);
  if (result == Result::Outdated && TakeBack())
    return Say("save_copy_unusable", {{Text("ok"), [this] { Open(_opened); }}});
  if (result == Result::Outdated && ++_refusals > 1) return OfferCopy();
  Say("save_open_fail_message", {{Text("try_again_button"), [this] { Open(_opened); }}});
}

// A save that came from the cloud gives its place back to the save that was here before.
bool SaveOpening::TakeBack() {
  const bool isBack = ReplaceUnusableSave([](StorageManager& storage) { storage.TakeBackSave(); });
  if (isBack) ManagerFactory::Get<CloudSaveManager>().LeaveCopy();
  return isBack;
}

// Offers another copy for a save that could not be brought up to date twice, because it never will be.
void SaveOpening::OfferCopy() {
  auto& cloud = ManagerFactory::Get<CloudSaveManager>();
  const Message::Answer again{Text("try_again_button"), [this] { Open(_opened); }};
  if (ManagerFactory::Get<StorageManager>().HasBackup()) {
    Say("save_outdated_backup",
        {{Text("save_take_backup"),
          [this] {
            ReplaceUnusableSave([](StorageManager& storage) { storage.RestoreBackup(); });
            Open(_opened);
          }},
         again});
  } else if (cloud.HasOtherCopy()) {
    Say("save_outdated_cloud", {{Text("sign_in_warning_restore"), [&cloud] { cloud.TakeCopy(); }}, again});
  } else {
    Say("save_outdated_anew", {again, {Text("save_begin_anew"), [this] { BeginAnew(); }}});
  }
}

// Whoever signs in next counts as a newcomer. So a copy that the cloud still has takes the place of the new
// journey without a question only until he has done something there that he would miss.
void SaveOpening::BeginAnew() {
  ManagerFactory::Get<ClientSaveManager>().Save(ClientSaveType::LastGoogleUserId, "");
  ReplaceUnusableSave([](StorageManager& storage) { storage.ResetSave(); });
  Open(_opened);
}

void UpdateGame() {
  Engine::Application& application = Engine::Application::Current();
  if (application.Info().Update) return application.Info().Update();
  const auto* const config =
      ManagerFactory::Get<Common::ConfigManager>().GetFillableConfig<Common::ApplicationVersionConfig>();
  application.GetLinks().Open(config->GetApplicationURLByCurrentPlatform());
}

}  // namespace Varnholt
