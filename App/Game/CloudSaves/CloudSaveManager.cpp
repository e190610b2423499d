#include "App/Game/CloudSaves/CloudSaveManager.h"

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Events/EventManager.h"
#include "App/Common/Events/SessionEvents.h"
#include "App/Common/Logging/CrashReports.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Storage/DocumentFiles.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {
namespace {

using Client::ClientSaveType;
using Common::EngineLoggerUtils;
using Engine::CloudAnswer;

constexpr std::string_view Tag = "RemoteStorage";
// How long a player who signs out waits until his last copy is sent.
constexpr double FarewellLimit = 30;
constexpr double UploadLimit = 300;
// How long the cloud is left alone after a failure; each further failure in a row doubles it. The next backup
// then asks again, so it is a little less than the minute between two backups.
constexpr double SecondsToNextLook = 50;
constexpr int MostDoublings = 3;

}  // namespace

void CloudSaveManager::Init(const Services& services) {
  _services = std::make_unique<Services>(services);
  _userId = services.Settings.LoadString(ClientSaveType::LastFirebaseUserId);
  _subscriptions.Clear();
  _subscriptions +=
      services.Storage.Backups().Made.Subscribe([this](const Path& file) { OnBackupMade(file); });
  _subscriptions += services.Storage.Returned.Subscribe([this] {
    // The next frame is the first that knows how long the player was away. A time limit that begins before it
    // would be over at once.
    _services->Application.GetMainThread().Post([self = Engine::Ref(*this)] {
      if (self) self->LookAgain();
    });
  });
}

bool CloudSaveManager::IsWanted() const {
  return !_isLeft && _services->Settings.LoadBool(ClientSaveType::NeedPlayGamesLogin, true);
}

// How long to wait for an answer of the cloud. The start must not keep the player long. Later he can give up
// himself, or need not wait.
double CloudSaveManager::AnswerLimit() const {
  return _search->When == Occasion::Start && !_search->IsAnswered ? 5 : 60;
}

void CloudSaveManager::Prepare() {
  if (!IsWanted()) return;
  Begin(Occasion::Start);
  SignIn();
}

void CloudSaveManager::Configure() {
  _isConfiguring = true;
  EngineLoggerUtils::Info(Tag, "Global logged in = {}", IsWanted());
  if (!_search) {
    Begin(Occasion::Start);
    IsWanted() ? SignIn() : Finish(false);
  } else if (const auto next = std::exchange(_search->Next, {})) {
    Try(next);
  }
}

void CloudSaveManager::OnceConfiguring(std::function<void()> step) {
  if (_isConfiguring) return step();
  _search->Next = std::move(step);
}

void CloudSaveManager::Login() {
  StopLooking();
  if (_search || IsLoggedIn()) return;
  Begin(Occasion::SignIn);
  _isLeft = false;
  Wait();
  Interrupt();
  // The backup writes the present time into the save, which is then compared with the copy in the cloud.
  _services->Storage.Backups().Make();
  SignIn();
}

void CloudSaveManager::Wait() {
  _services->Windows.OpenLoading(WhileSearching([this] { Fail("The player did not want to wait"); }));
}

void CloudSaveManager::Begin(Occasion when) {
  _search = std::make_shared<Search>(Search{when, _services->Storage.SaveNumber()});
}

void CloudSaveManager::SignIn() {
  const bool isSilent = _search->When != Occasion::SignIn;
  EngineLoggerUtils::Info(Tag, "Login onStart={}", _search->When == Occasion::Start);
  _services->GamesUser.Activate();
  const Engine::Future<std::string> user = _services->GamesUser.Authenticate(isSilent);
  // Only a "no" of the player himself ends the wish to sign in, and only if he was not asked again since.
  user.Then([self = Engine::Ref(*this), asked = std::weak_ptr(_search),
             question = ++_questions](const Engine::Outcome<std::string>& end) {
    if (!self || !end.IsCancelled || question != self->_questions) return;
    if (const std::shared_ptr<Search> search = asked.lock()) search->IsDeclined = true;
    self->_services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, false);
  });
  // A player who is asked may take his time.
  Await(isSilent ? user.Within(AnswerLimit()) : user, &CloudSaveManager::OnGamesUser);
}

void CloudSaveManager::OnGamesUser(const std::string& user) {
  _gamesUser = user;
  Await(_services->GamesUser.RequestServerCode().Within(AnswerLimit()), &CloudSaveManager::OnServerCode);
}

void CloudSaveManager::OnServerCode(const std::string& code) {
  if (code.empty()) return Fail("There is no code for the server");
  Await(_services->CloudUser.SignIn(code).Within(AnswerLimit()), &CloudSaveManager::OnCloudUser);
}

void CloudSaveManager::OnCloudUser(const Engine::CloudUser& user) {
  EngineLoggerUtils::Info(Tag, "User signed in successfully: {} ({})", user.DisplayName,
                          Common::CrashReports::Shorten(user.Id));
  _userId = user.Id;
  _services->Settings.Save(ClientSaveType::LastFirebaseUserId, user.Id);
  Common::CrashReports::SetKey(Common::GameKeyType::FB_id, user.Id);
  Download([this] { Choose(); });
}

void CloudSaveManager::Interrupt() {
  if (_search->When != Occasion::Start && !std::exchange(_search->IsInterrupted, true))
    _services->Game.Pause();
}

void CloudSaveManager::Try(const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    Fail(error.what());
  }
}

std::function<void()> CloudSaveManager::WhileSearching(std::function<void()> step) {
  return [this, step = std::move(step), search = std::weak_ptr(_search)] {
    if (!search.expired()) Try(step);
  };
}

void CloudSaveManager::Fail(const std::string& error, bool isLate) {
  EngineLoggerUtils::Warning(Tag, "Login Unsuccessful: {}", error);
  // The sign-in has ended before this went wrong.
  if (!_search) return;
  OnceConfiguring([this, isLate] {
    _nextLook = _services->Application.GetClock().SecondsSinceStart() +
                SecondsToNextLook * (1 << std::min(_failures++, MostDoublings));
    TellFailure(isLate);
    Finish(false);
  });
}

// A player who waits is told of each failure. That the network does not answer at the start is told only
// once, until a start has got its answer.
void CloudSaveManager::TellFailure(bool isLate) {
  if (_search->IsDeclined) return;
  if (_search->When == Occasion::SignIn && !_search->IsAnswered)
    return _services->Windows.Say("sign_in_failed");
  const bool isNews = _search->When == Occasion::Start && isLate &&
                      !_services->Settings.LoadBool(ClientSaveType::WasSilenceTold, false);
  if (isNews) _services->Settings.Save(ClientSaveType::WasSilenceTold, true);
  if (isNews || _search->IsAnswered) _services->Windows.Say("error_occured_message");
}

void CloudSaveManager::Finish(bool isSuccess) {
  const Occasion when = _search->When;
  const bool isOtherSave = _services->Storage.SaveNumber() != _search->SaveNumber;
  const bool wasInterrupted = _search->IsInterrupted;
  const bool isSignIn = isSuccess && !IsLoggedIn();
  if (isSuccess) {
    Server::StorageManager& storage = _services->Storage;
    if (storage.LoadPlayerData().Account != _gamesUser)
      storage.ChangePlayerData([this](Common::PlayerSerializable& player) { player.Account = _gamesUser; });
    _object = ObjectOfUser();
    _services->Settings.Save(ClientSaveType::LastGoogleUserId, _gamesUser);
    _services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, true);
    if (when == Occasion::Start) _services->Settings.Save(ClientSaveType::WasSilenceTold, false);
    _failures = 0;
  }
  _isSettled = isSuccess;
  WatchConnection();
  DeleteDownloads();
  _search.reset();
  EngineLoggerUtils::Info(Tag, "Finish logging process --{}", isSuccess);
  if (isSignIn) _services->Events.Publish(Common::LoggedInEvent{});
  if (when != Occasion::Play)
    _services->Events.Publish(Common::RemoteStorageConfiguredEvent{.NeedReset = isOtherSave});
  GoOnPlaying(wasInterrupted, isOtherSave);
}

void CloudSaveManager::DeleteDownloads() {
  for (Path* const file : {&_search->Download, &_search->Copy}) {
    if (!file->empty()) Engine::Guard(Tag, [&] { Engine::DeleteDocumentFile(std::exchange(*file, {})); });
  }
}

void CloudSaveManager::GoOnPlaying(bool wasInterrupted, bool isOtherSave) {
  _services->Windows.CloseLoading();
  if (!wasInterrupted) return;
  if (isOtherSave) {
    _services->Game.LoadOtherSave();
  } else {
    _services->Game.Unpause();
    // After a failed sign-in the settings stay open, with the button to try again.
    if (_isSettled) _services->Windows.CloseSettings();
  }
}

bool CloudSaveManager::IsAway() const {
  return _services->Application.IsPaused() || !_services->Application.IsFocused();
}

void CloudSaveManager::OnBackupMade(const Path& file) {
  if (!IsWanted()) return;
  if (_search || !_isSettled) {
    _services->Storage.Backups().MarkUnsent();
    if (_services->Application.GetClock().SecondsSinceStart() >= _nextLook) LookAgain();
    return;
  }
  // A player who leaves may go on with another device, so his last backup does not wait for the end of an
  // earlier upload.
  if (_upload && !IsAway()) {
    _hasNewerBackup = true;
    return;
  }
  _upload = _services->Files.Upload(_object, file);
  _upload->Within(UploadLimit).Then([self = Engine::Ref(*this), file](const auto& end) {
    if (self) self->OnUploaded(end, file);
  });
}

void CloudSaveManager::OnUploaded(const Engine::Outcome<CloudAnswer>& end, const Path& file) {
  _upload.reset();
  const bool hasNewerBackup = std::exchange(_hasNewerBackup, false);
  if (!end || *end.Value != CloudAnswer::Done) _services->Storage.Backups().MarkUnsent();
  if (end && *end.Value == CloudAnswer::Changed) {
    _isSettled = false;
    return LookAgain();
  }
  // A failed upload is not repeated: the next backup is sent in a minute, or when the player leaves.
  if (!end) EngineLoggerUtils::Warning(Tag, "Exception on remote save sending: {}", end.Error);
  if (hasNewerBackup) OnBackupMade(file);
}

void CloudSaveManager::Logout() {
  StopLooking();
  if (_search || !IsLoggedIn()) return;
  Begin(Occasion::SignIn);
  _services->Windows.OpenLoading({});
  const auto leave = [self = Engine::Ref(*this)](bool isSent) {
    if (!self) return;
    self->_search.reset();
    self->_services->Windows.CloseLoading();
    self->SignOut();
    if (!isSent) self->_services->Windows.Say("sign_out_unsent");
  };
  // The upload that is under way would only delay the newer copy that follows.
  if (_upload) _upload->Cancel();
  const std::optional<Path> file = _isSettled ? _services->Storage.Backups().Make() : std::nullopt;
  if (!file) return leave(false);
  _services->Files.Upload(_object, *file)
      .Within(FarewellLimit)
      .Then([leave](const Engine::Outcome<CloudAnswer>& end) {
        leave(end && *end.Value == CloudAnswer::Done);
      });
}

void CloudSaveManager::SignOut() {
  _services->Settings.Save(ClientSaveType::NeedPlayGamesLogin, false);
  LeaveCopy();
}

void CloudSaveManager::LeaveCopy() {
  _isLeft = true;
  _object.clear();
  _services->Events.Publish(Common::LoggedOutEvent{});
}

}  // namespace Varnholt
