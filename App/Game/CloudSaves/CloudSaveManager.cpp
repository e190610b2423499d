#include "App/Game/CloudSaves/CloudSaveManager.h"

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Logging/CrashReports.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Game/CloudSaves/PurchaseMerge.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Engine/Storage/DocumentImport.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {
namespace {

using Client::ClientSaveType;
using Common::EngineLoggerUtils;
using Engine::CloudAnswer;

constexpr std::string_view Tag = "RemoteStorage";
constexpr double AnswerLimit = 5;
// For the last copy before signing out, while the player waits.
constexpr double FarewellLimit = 30;
constexpr double UploadLimit = 300;

std::string Describe(const std::optional<SaveSummary>& save) {
  if (!save) return "none";
  std::string text = fmt::format("{:.0f}, level {}", save->Date.UnixSeconds(), save->Level);
  if (!save->History.empty())
    text += fmt::format(", {} of {}", save->History.back().v, save->History.back().k);
  return text;
}

}  // namespace

void CloudSaveManager::Init(const Services& services) {
  _services = std::make_unique<Services>(services);
  _userId = services.Settings.LoadString(ClientSaveType::LastFirebaseUserId);
  _backups = services.Storage.Backups().Made.Subscribe([this](const Path& file) { OnBackupMade(file); });
}

bool CloudSaveManager::IsWanted() const {
  return _services->Settings.LoadBool(ClientSaveType::NeedPlayGamesLogin, true);
}

void CloudSaveManager::Prepare() {
  if (IsWanted()) SignIn(true);
}

void CloudSaveManager::Configure() {
  _isConfiguring = true;
  EngineLoggerUtils::Info(Tag, "Global logged in = {}", IsWanted());
  if (const auto next = std::exchange(_next, {})) return Try(next);
  if (_isBusy) return;
  if (IsWanted()) return SignIn(true);
  _isStart = true;
  Finish(false, false);
}

void CloudSaveManager::OnceConfiguring(std::function<void()> step) {
  if (_isConfiguring) return step();
  _next = std::move(step);
}

void CloudSaveManager::Login() {
  if (_isBusy || IsLoggedIn()) return;
  _isBusy = true;
  _services->Windows.OpenLoading();
  _services->Game.Pause();
  // Dates the save that the other one will be compared with.
  _services->Storage.Backups().Make();
  SignIn(false);
}

void CloudSaveManager::TakeCopy() {
  if (_isBusy || !IsLoggedIn()) return;
  _isBusy = true;
  _isStart = false;
  _services->Windows.OpenLoading();
  Download(&CloudSaveManager::OnCopyDownloaded);
}

void CloudSaveManager::OnCopyDownloaded(const CloudAnswer& answer) {
  ReadDownload(answer);
  if (!_remote) throw std::runtime_error("There is no copy");
  if (IsFromNewerGame(_remote)) return LeaveToNewerGame();
  TakeRemote(false);
}

void CloudSaveManager::SignIn(bool isStart) {
  EngineLoggerUtils::Info(Tag, "Login onStart={}", isStart);
  _isBusy = true;
  _isStart = isStart;
  _services->GamesUser.Activate();
  const Engine::Future<std::string> user = _services->GamesUser.Authenticate(isStart);
  // Only his own "no" ends the wish to sign in.
  user.Then([self = Engine::Ref(*this)](const Engine::Outcome<std::string>& end) {
    if (self && end.IsCancelled) self->_services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, false);
  });
  // A player who is asked may take his time.
  Await(isStart ? user.Within(AnswerLimit) : user, &CloudSaveManager::OnGamesUser);
}

void CloudSaveManager::OnGamesUser(const std::string& user) {
  _newGamesUser = user;
  Await(_services->GamesUser.RequestServerCode().Within(AnswerLimit), &CloudSaveManager::OnServerCode);
}

void CloudSaveManager::OnServerCode(const std::string& code) {
  if (code.empty()) return Fail("There is no code for the server");
  Await(_services->CloudUser.SignIn(code).Within(AnswerLimit), &CloudSaveManager::OnCloudUser);
}

void CloudSaveManager::OnCloudUser(const Engine::CloudUser& user) {
  EngineLoggerUtils::Info(Tag, "User signed in successfully: {} ({})", user.DisplayName,
                          Common::CrashReports::Shorten(user.Id));
  _userId = user.Id;
  _services->Settings.Save(ClientSaveType::LastFirebaseUserId, user.Id);
  Common::CrashReports::SetKey(Common::GameKeyType::FB_id, user.Id);

  Download(&CloudSaveManager::OnDownloaded);
}

void CloudSaveManager::Download(void (CloudSaveManager::*next)(const CloudAnswer&)) {
  // A file for each, because one that comes too late may still be written.
  _download = _services->Application.DataFolder() / fmt::format("RemoteSave{}.download", ++_downloads);
  const Engine::Future<CloudAnswer> answer = _services->Files.Download(ObjectOfUser(), _download);
  const Engine::Future<CloudAnswer> inTime = answer.Within(AnswerLimit);
  inTime.Then([answer](const Engine::Outcome<CloudAnswer>& end) {
    if (end.IsLate) answer.Cancel();
  });
  Await(inTime, next);
}

void CloudSaveManager::ReadDownload(const CloudAnswer& answer) {
  _remote.reset();
  if (answer != CloudAnswer::Done) return;
  const Engine::Clock& clock = _services->Application.GetClock();
  _copy = _services->Application.DataFolder() / "RemoteSave.db";
  Engine::ImportDocuments(_download, _copy, Server::AllCollections(), clock);
  _remote = SummarizeSave(_copy, clock);
}

void CloudSaveManager::OnDownloaded(const CloudAnswer& answer) {
  OnceConfiguring([this, answer] { Choose(answer); });
}

void CloudSaveManager::Choose(const CloudAnswer& answer) {
  ReadDownload(answer);
  _local = SummarizeSave(_services->Storage);
  if (IsFromNewerGame(_local) || IsFromNewerGame(_remote)) return LeaveToNewerGame();
  const CloudSaveChoice choice = ChooseSave(UserKind(), _remote, _local);
  EngineLoggerUtils::Info(Tag, "OnStart=[{}], remote=[{}], local=[{}]: {}", _isStart, Describe(_remote),
                          Describe(_local), Engine::EnumName(choice));
  Apply(choice);
}

bool CloudSaveManager::IsFromNewerGame(const std::optional<SaveSummary>& save) const {
  return save && save->ContentVersion > _services->ContentVersion;
}

// Whatever this game did to such a save would lose what it does not know of.
void CloudSaveManager::LeaveToNewerGame() {
  if (IsFromNewerGame(_remote)) _services->Windows.OpenNewerSave();
  Finish(false, false);
}

CloudUserKind CloudSaveManager::UserKind() const {
  const std::string previous = _services->Settings.LoadString(ClientSaveType::LastGoogleUserId);
  if (!previous.empty() && previous != _newGamesUser) return CloudUserKind::Other;
  return previous.empty() || !_isStart ? CloudUserKind::New : CloudUserKind::Known;
}

void CloudSaveManager::Apply(CloudSaveChoice choice) {
  switch (choice) {
    case CloudSaveChoice::Nothing: return Finish(true, false);
    case CloudSaveChoice::TakeRemote: return TakeRemote(false);
    case CloudSaveChoice::TakeRemoteWithPurchases: return TakeRemote(true);
    case CloudSaveChoice::KeepLocal: return KeepLocal(false);
    case CloudSaveChoice::KeepLocalWithPurchases: return KeepLocal(true);
    case CloudSaveChoice::AskPlayer: return Ask();
    case CloudSaveChoice::BeginAnew:
      _services->Storage.ResetSave();
      _services->Storage.Backups().Request();
      return Finish(true, true);
  }
}

void CloudSaveManager::Ask() {
  const auto answer = [self = Engine::Ref(*this)](void (*take)(CloudSaveManager&)) {
    return [self, take] {
      if (self && self->_isBusy) self->Try([&] { take(*self); });
    };
  };
  _services->Windows.OpenChoice({.RemoteLevel = _remote->Level,
                                 .LocalLevel = _local->Level,
                                 .RemoteDate = _remote->Date,
                                 .LocalDate = _local->Date,
                                 .OnRestore = answer([](CloudSaveManager& self) { self.TakeRemote(true); }),
                                 .OnSync = answer([](CloudSaveManager& self) { self.PreferLocal(); }),
                                 .OnClose = [self = Engine::Ref(*this)] {
                                   if (!self || !self->_isBusy) return;
                                   self->SignOut();
                                   self->Finish(false, false);
                                 }});
}

void CloudSaveManager::TakeRemote(bool withPurchases) {
  Server::StorageManager& storage = _services->Storage;
  if (withPurchases) MergePurchasesIntoFile(storage, _copy, _services->Application.GetClock());
  storage.ReplaceSave(_copy);
  _remote.reset();
  _needsRestoreOfPurchases = true;
  Finish(true, true);
}

void CloudSaveManager::PreferLocal() {
  // No device asks again, even if the game ends before the new copy has replaced the old one.
  _services->Storage.Database().GoBeyond(_remote->History);
  KeepLocal(true);
}

void CloudSaveManager::KeepLocal(bool withPurchases) {
  Server::StorageManager& storage = _services->Storage;
  if (withPurchases) {
    MergePurchasesFromFile(storage, _copy, _services->Application.GetClock());
    RequestRestoreOfPurchases();
  }
  Finish(true, false);
  // One that cannot be brought up to date must not replace the copies that would help.
  if (_local && _local->ContentVersion == _services->ContentVersion) {
    storage.Backups().Make();
  } else {
    storage.Backups().Request();
  }
}

template <class T>
void CloudSaveManager::Await(const Engine::Future<T>& answer, void (CloudSaveManager::*next)(const T&)) {
  answer.Then([self = Engine::Ref(*this), next](const Engine::Outcome<T>& end) {
    if (!self) return;
    if (end) {
      self->Try([&] { (self.Get()->*next)(*end.Value); });
    } else {
      self->Fail(end.Error, end.IsLate);
    }
  });
}

void CloudSaveManager::Try(const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    Fail(error.what());
  }
}

void CloudSaveManager::Fail(const std::string& error, bool isLate) {
  EngineLoggerUtils::Warning(Tag, "Login Unsuccessful: {}", error);
  // What went wrong came after the end.
  if (!_isBusy) return;
  OnceConfiguring([this, isLate] {
    if (isLate) _services->Windows.OpenError();
    Finish(false, false);
  });
}

void CloudSaveManager::Finish(bool isSuccess, bool isOtherSave) {
  if (isSuccess) {
    _object = ObjectOfUser();
    _services->Settings.Save(ClientSaveType::LastGoogleUserId, _newGamesUser);
    _services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, true);
  }
  _services->Application.GetKeyValueStore().Flush();
  for (Path* const file : {&_download, &_copy}) {
    if (!file->empty()) Engine::Guard(Tag, [&] { Engine::DeleteDocumentFile(std::exchange(*file, {})); });
  }
  _isBusy = false;
  EngineLoggerUtils::Info(Tag, "Finish logging process --{}", isSuccess);
  if (isSuccess) _services->Events.Publish(Common::LoggedInEvent{});
  _services->Events.Publish(Common::RemoteStorageConfiguredEvent{.NeedReset = isOtherSave});

  if (_isStart) return;
  _services->Windows.CloseLoading();
  if (isOtherSave) {
    _services->Game.LoadOtherSave();
  } else {
    _services->Game.Unpause();
    _services->Windows.CloseSettings();
  }
}

void CloudSaveManager::OnBackupMade(const Path& file) {
  if (!IsLoggedIn() || _isBusy) return;
  // Who leaves may go on elsewhere, so the last one does not wait for a game that rests.
  const bool isLeaving = _services->Application.IsPaused() || !_services->Application.IsFocused();
  if (_upload && !isLeaving) {
    _hasNewerBackup = true;
    return;
  }
  _upload = _services->Files.Upload(_object, file);
  _upload->Within(UploadLimit).Then([self = Engine::Ref(*this), file](const auto& end) {
    if (!self) return;
    // The next backup is sent in a minute.
    if (!end) EngineLoggerUtils::Warning(Tag, "Exception on remote save sending: {}", end.Error);
    self->_upload.reset();
    if (std::exchange(self->_hasNewerBackup, false)) self->OnBackupMade(file);
  });
}

void CloudSaveManager::Logout() {
  if (_isBusy || !IsLoggedIn()) return;
  _isBusy = true;
  _services->Windows.OpenLoading();
  const auto leave = [self = Engine::Ref(*this)](const auto&) {
    if (!self) return;
    self->_isBusy = false;
    self->_services->Windows.CloseLoading();
    self->SignOut();
  };
  // What follows is newer, and waits until this one has ended.
  if (_upload) _upload->Cancel();
  const std::optional<Path> file = _services->Storage.Backups().Make();
  if (!file) return leave(file);
  _services->Files.Upload(_object, *file).Within(FarewellLimit).Then(leave);
}

void CloudSaveManager::SignOut() {
  _object.clear();
  _services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, false);
  _services->Application.GetKeyValueStore().Flush();
  _services->Events.Publish(Common::LoggedOutEvent{});
}

}  // namespace Varnholt
