#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Game/CloudSaves/CloudSaveManager.h"
#include "App/Game/CloudSaves/PurchaseMerge.h"
#include "App/Server/Saves/DamagedSave.h"
#include "App/Server/Saves/SaveCollections.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Storage/DocumentImport.h"
#include "Vocabulary/EngineLoggerUtils.h"

// Which save the game goes on with, and how it takes the place of the other.
namespace Varnholt {
namespace {

using Common::EngineLoggerUtils;
using Engine::CloudAnswer;

constexpr double SecondsBetweenLooks = 1;

std::string Describe(const std::optional<SaveSummary>& save) {
  if (!save) return "none";
  std::string text = fmt::format("{:.0f}, level {}", save->Date.UnixSeconds(), save->Level);
  if (!save->History.empty())
    text += fmt::format(", {} of {}", save->History.back().v, save->History.back().k);
  return text;
}

}  // namespace

// Settles during play which save goes on. Who is not signed in is signed in first.
void CloudSaveManager::LookAgain() {
  Server::StorageManager& storage = _services->Storage;
  if (!_isConfiguring || !IsWanted() || _search || _waitsForQuiet || IsAway() || !storage.IsStorageActive())
    return;
  Begin(Occasion::Play);
  _isSettled = false;
  Try([&] {
    if (!IsLoggedIn()) return SignIn();
    Download([this] { Choose(); });
  });
}

// Gives up a search for other copies during play. The player knows nothing of it, so it must not hold him up.
void CloudSaveManager::StopLooking() {
  if (_search && _search->When == Occasion::Play && !_search->IsInterrupted) Finish(false);
}

void CloudSaveManager::WatchConnection() {
  _connection = {};
  // If the cloud fails although there is a connection, OnBackupMade asks again after a while.
  if (_isSettled || !IsWanted() || _services->Connection.IsConnected()) return;
  _connection = _services->Connection.Subscribe([this](bool isConnected) {
    if (isConnected) LookAgain();
  });
}

void CloudSaveManager::TakeCopy() {
  if (_search || !IsLoggedIn()) return;
  Begin(Occasion::SignIn);
  _search->IsAnswered = true;
  Wait();
  Interrupt();
  Download([this] {
    if (!_search->Remote) throw std::runtime_error("There is no copy");
    if (IsFromNewerGame(_search->Remote)) return LeaveToNewerGame();
    // What was bought in the save of this device goes along into the copy, so that save has to be open.
    _services->Storage.InitStorage();
    TakeRemote();
  });
}

void CloudSaveManager::Download(std::function<void()> next) {
  _search->Downloaded = std::move(next);
  DeleteDownloads();
  // Each download has its own file, because an earlier one that came too late may still be written.
  _search->Download =
      _services->Application.DataFolder() / fmt::format("RemoteSave{}.download", ++_downloads);
  const Engine::Future<CloudAnswer> answer = _services->Files.Download(ObjectOfUser(), _search->Download);
  const Engine::Future<CloudAnswer> inTime = answer.Within(AnswerLimit());
  inTime.Then([answer](const Engine::Outcome<CloudAnswer>& end) {
    if (end.IsLate) answer.Cancel();
  });
  Await(inTime, &CloudSaveManager::OnDownloaded);
}

void CloudSaveManager::OnDownloaded(const CloudAnswer& answer) {
  OnceConfiguring([this, answer] {
    try {
      ReadDownload(answer);
    } catch (const Engine::StoreError& error) {
      if (!error.IsDamage) throw;
      EngineLoggerUtils::Warning("RemoteStorage", "The copy cannot be read: {}", error.what());
      if (!_search->ReplacesDamagedCopy) return OfferReplacement();
    }
    std::exchange(_search->Downloaded, {})();
  });
}

void CloudSaveManager::OfferReplacement() {
  if (!PrepareToAsk()) return;
  const bool hasSave = FindLocalSave() != CloudUserKind::Other && _search->Local;
  const auto replace = [this] {
    _search->IsAnswered = _search->ReplacesDamagedCopy = true;
    Wait();
    // Loads the copy once more: perhaps only the download was damaged.
    Download([this] { Choose(); });
  };
  _services->Windows.OpenDamagedCopy(hasSave, WhileSearching(replace), WhileSearching([this] { Decline(); }));
}

void CloudSaveManager::ReadDownload(CloudAnswer answer) {
  Search& search = *_search;
  search.Remote.reset();
  _hasOtherCopy = false;
  if (answer != CloudAnswer::Done) return;
  const Engine::Clock& clock = _services->Application.GetClock();
  search.Copy = _services->Application.DataFolder() / "RemoteSave.db";
  Engine::ImportDocuments(search.Download, search.Copy, Server::AllCollections(), clock);
  const std::optional<SaveSummary> copy = SummarizeSave(search.Copy, clock);
  // A newer game may keep its hero in another way.
  if (!copy || (copy->Level == 0 && !IsFromNewerGame(copy))) throw Engine::StoreError("It has no hero", true);
  search.Remote = copy;
  _hasOtherCopy = true;
}

void CloudSaveManager::Choose() {
  Search& search = *_search;
  const CloudUserKind user = FindLocalSave();
  if (IsFromNewerGame(search.Local) || IsFromNewerGame(search.Remote)) return LeaveToNewerGame();
  FindLostHistory();
  const CloudSaveChoice choice = ChooseSave(user, search.Remote, search.Local);
  EngineLoggerUtils::Info("RemoteStorage", "OnStart=[{}], remote=[{}], local=[{}]: {}",
                          search.When == Occasion::Start, Describe(search.Remote), Describe(search.Local),
                          Engine::EnumName(choice));
  if (user == CloudUserKind::Other && !search.OtherAccount.empty()) return GreetStranger(choice);
  Apply(choice);
}

CloudUserKind CloudSaveManager::FindLocalSave() {
  Search& search = *_search;
  Server::StorageManager& storage = _services->Storage;
  search.Kept.clear();
  search.OtherAccount.clear();
  search.Local = SummarizeSave(storage);
  if (search.When == Occasion::Play && IsLoggedIn()) return CloudUserKind::Known;
  std::string account = search.Local ? search.Local->Account : std::string();
  // Older saves do not say whose they are.
  if (account.empty()) account = _services->Settings.LoadString(Client::ClientSaveType::LastGoogleUserId);
  // The stand-in signs in whoever was here before.
  if (_gamesUser == Engine::GamesSignIn::StandInAccount && !account.empty()) _gamesUser = account;
  const bool isOther = !account.empty() && account != _gamesUser;
  const bool isNobodys = isOther && account == Engine::GamesSignIn::StandInAccount;
  if (isOther && search.Local) search.OtherAccount = account;

  if (isOther || !search.Local) {
    if (const std::optional<Path> kept = storage.FindKeptSave(_gamesUser)) {
      std::optional<SaveSummary> own = SummarizeSave(*kept, _services->Application.GetClock());
      const bool isMissed = own && (!search.Remote || own->IsMissedIn(*search.Remote)) &&
                            (!search.Local || own->IsBetterThan(*search.Local));
      // Nobody would come back for a journey that began with the stand-in. So it makes way only for one that
      // the cloud lacks.
      if (isMissed || !isNobodys || !search.Local) {
        search.Kept = *kept;
        search.Local = std::move(own);
        return CloudUserKind::Known;
      }
      // What was bought there comes along.
      if (MergePurchasesFromFile(storage, *kept, _services->Application.GetClock()))
        RequestRestoreOfPurchases();
    }
  }
  if (isOther && !isNobodys) return CloudUserKind::Other;
  // Whoever has begun this journey, the player goes on with it.
  search.OtherAccount.clear();
  const bool isKnown = !isOther && !account.empty() && search.When != Occasion::SignIn;
  return isKnown ? CloudUserKind::Known : CloudUserKind::New;
}

// Damage may have cost the save its history. A copy that has all of its records also has all that was done in
// it.
void CloudSaveManager::FindLostHistory() {
  Search& search = *_search;
  if (!search.Remote || search.Remote->History.empty() || !search.Local ||
      std::ranges::count(search.Local->LostAfter, "", &Common::StretchesSerializable::k) == 0)
    return;
  Engine::DocumentStore copy(_services->Application.GetClock()), kept(_services->Application.GetClock());
  copy.OpenCopy(search.Copy);
  if (!search.Kept.empty()) kept.OpenCopy(search.Kept);
  const bool isInCopy =
      search.Kept.empty() ? _services->Storage.Database().IsIn(copy) : Server::HasAllRecords(copy, kept);
  if (isInCopy) search.Local->LostAfter = {search.Remote->History.back()};
}

bool CloudSaveManager::IsFromNewerGame(const std::optional<SaveSummary>& save) const {
  return save && save->ContentVersion > _services->ContentVersion;
}

// Leaves a save of a newer game as it is: this game would lose whatever it does not know of.
void CloudSaveManager::LeaveToNewerGame() {
  if (IsFromNewerGame(_search->Remote)) _services->Windows.OpenNewerSave();
  LeaveCopy();
  Finish(false);
}

void CloudSaveManager::Apply(CloudSaveChoice choice) {
  switch (choice) {
    case CloudSaveChoice::TakeRemote: return TakeRemote();
    case CloudSaveChoice::KeepLocal: return KeepLocal();
    case CloudSaveChoice::AskPlayer: return Ask();
    case CloudSaveChoice::BeginAnew:
      MakeWay();
      _services->Storage.Backups().Request();
      return Finish(true);
  }
}

// Returns whether the player can be asked now; the game then rests. During play he is asked later, unless the
// moment is quiet.
bool CloudSaveManager::PrepareToAsk() {
  if (_search->When == Occasion::Play && !_search->IsInterrupted && !_services->Game.IsQuiet()) {
    Finish(false);
    WaitForQuiet();
    return false;
  }
  Interrupt();
  _services->Windows.CloseLoading();
  return true;
}

// An account signs in here for the first time. Its player reads how the journey that makes way comes back.
void CloudSaveManager::GreetStranger(CloudSaveChoice choice) {
  if (PrepareToAsk()) _services->Windows.OpenOtherAccount(WhileSearching([this, choice] { Apply(choice); }));
}

void CloudSaveManager::Ask() {
  if (!PrepareToAsk()) return;
  _services->Windows.OpenChoice({.Remote = *_search->Remote,
                                 .Local = *_search->Local,
                                 .OnRestore = WhileSearching([this] { Answer(true); }),
                                 .OnSync = WhileSearching([this] { Answer(false); }),
                                 .OnClose = WhileSearching([this] { Decline(); })});
}

void CloudSaveManager::Decline() {
  SignOut();
  Finish(false);
}

void CloudSaveManager::WaitForQuiet() {
  _waitsForQuiet = IsWanted() && !_services->Game.IsQuiet();
  if (!_waitsForQuiet) return LookAgain();
  _services->Application.GetMainThread().PostAfter(SecondsBetweenLooks, [self = Engine::Ref(*this)] {
    if (self) self->WaitForQuiet();
  });
}

void CloudSaveManager::Answer(bool takesRemote) {
  _search->IsAnswered = true;
  Wait();
  Download([this, takesRemote, asked = *_search->Remote] {
    // Another device may have gone on while the player was thinking. Then he does not know yet what he would
    // give up.
    const std::optional<SaveSummary>& now = _search->Remote;
    if (!now || (takesRemote ? asked.IsMissedIn(*now) : now->IsMissedIn(asked))) return Choose();
    takesRemote ? TakeRemote() : PreferLocal();
  });
}

void CloudSaveManager::PreferLocal() {
  MakeWay();
  // From here on this save contains the copy in the cloud. So no device asks again, even if the game ends
  // before a new copy has replaced that one.
  _services->Storage.Database().GoBeyond(_search->Remote->History);
  KeepLocal();
}

// The save of another account is kept for its player. In its place comes the one that was kept for this
// player, or a new one: even if the copy in the cloud cannot be used, he does not go on with the other's
// hero.
void CloudSaveManager::MakeWay() {
  Search& search = *_search;
  Server::StorageManager& storage = _services->Storage;
  const bool isOther = !search.OtherAccount.empty();
  if (!isOther && search.Kept.empty()) return;
  Interrupt();
  if (isOther) {
    storage.KeepSave(std::exchange(search.OtherAccount, {}));
  } else if (search.Local && storage.LoadPlayerData().UntoldDamage != Common::SaveDamage::None) {
    // An older save of the player takes the place of one that is lost.
    PrepareCopy(search.Kept, _gamesUser, true, _services->Application.GetClock());
  }
  if (!search.Kept.empty()) {
    storage.ReplaceSave(std::exchange(search.Kept, {}));
  } else {
    storage.ResetSave(_gamesUser);
  }
}

void CloudSaveManager::TakeRemote() {
  Search& search = *_search;
  Server::StorageManager& storage = _services->Storage;
  const Engine::Clock& clock = _services->Application.GetClock();
  Interrupt();
  MakeWay();
  MergePurchasesIntoFile(storage, search.Copy, clock);
  const auto player = storage.Find<Common::PlayerSerializable>();
  // A player who has chosen the copy himself need not be told that it replaces a save with missing records.
  const bool isMended = player && player->LacksRecords && !search.Remote->LacksRecords && !search.IsAnswered;
  const bool isDamaged =
      isMended ||
      (player && (player->UntoldDamage != Common::SaveDamage::None || !player->LostAfter.empty()));
  // The copy is prepared before it replaces the save: a game that is killed in between still knows whose save
  // it has.
  PrepareCopy(search.Copy, _gamesUser, isDamaged, clock);
  storage.ReplaceSave(search.Copy);
  _hasOtherCopy = false;
  Finish(true);
}

void CloudSaveManager::KeepLocal() {
  Search& search = *_search;
  Server::StorageManager& storage = _services->Storage;
  MakeWay();
  if (search.Remote && MergePurchasesFromFile(storage, search.Copy, _services->Application.GetClock()))
    RequestRestoreOfPurchases();
  const bool isContained = !search.Remote || search.Local->Contains(*search.Remote);
  if (search.When == Occasion::Play && !search.IsInterrupted && IsLoggedIn() && isContained) {
    Finish(true);
    return storage.Backups().MakeUpToDate();
  }
  const bool isUpToDate = search.Local && search.Local->ContentVersion == _services->ContentVersion;
  Finish(true);
  // A save of an older game is copied only after it was brought up to date. If that fails, the older copies
  // are needed.
  if (isUpToDate) {
    storage.Backups().Make();
  } else {
    storage.Backups().Request();
  }
}

}  // namespace Varnholt
