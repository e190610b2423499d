#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "App/Client/Connection/GameWithInternetManager.h"
#include "App/Client/Saves/ICloudSaveManager.h"
#include "App/Common/Services/ManagerFactory.h"
#include "App/Game/CloudSaves/CloudSaveChoice.h"
#include "Engine/Core/Ref.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Services/CloudFiles.h"
#include "Engine/Services/SignIn.h"

namespace Engine {
class Application;
class World;
}  // namespace Engine

namespace Varnholt::Client {
class ClientSaveManager;
}
namespace Varnholt::Common {
class ClientEventManager;
}  // namespace Varnholt::Common

namespace Varnholt {

// What the player sees of a sign-in.
class ISignInWindows {
 public:
  // The player takes one of two saves, or neither. Exactly one of the functions is to be called.
  struct Choice {
    SaveSummary Remote, Local;
    std::function<void()> OnRestore;
    std::function<void()> OnSync;
    std::function<void()> OnClose;
  };

  virtual ~ISignInWindows() = default;
  // If `givenUp` is set, the player may stop waiting, which calls it.
  virtual void OpenLoading(std::function<void()> givenUp) = 0;
  virtual void CloseLoading() = 0;
  // The settings, from which the player has signed in.
  virtual void CloseSettings() = 0;
  virtual void OpenChoice(const Choice& choice) = 0;
  // The copy in the cloud cannot be read. The player lets his save on this device take its place, or a new
  // journey if he has none, or neither. Exactly one of the functions is to be called.
  virtual void OpenDamagedCopy(bool hasSave, std::function<void()> replace, std::function<void()> leave) = 0;
  // The journey on this device belongs to another account, and makes way once the player has read that.
  virtual void OpenOtherAccount(std::function<void()> read) = 0;
  // A text of the game, about something that went wrong.
  virtual void Say(std::string_view textKey) = 0;
  // Tells that the copy in the cloud comes from a newer game, so that this one needs an update.
  virtual void OpenNewerSave() = 0;
};

// The game around a sign-in, or another choice of the save, during play.
class IPausableGame {
 public:
  virtual ~IPausableGame() = default;
  // The player steers his hero, and nothing else waits for him: he may be asked something.
  virtual bool IsQuiet() const = 0;
  virtual void Pause() = 0;
  virtual void Unpause() = 0;
  // Another save has taken the place of the old one: brings it up to date and loads the map that it names.
  virtual void LoadOtherSave() = 0;
};

// Signs the player in and keeps a copy of his save, which follows him to his other devices.
//
// 1. Every set-up ends with one RemoteStorageConfiguredEvent, whatever fails.
// 2. Only the answer "no such object" means that there is no copy. After any other failure the save stays as
// it is and nothing is sent. A copy that cannot be read is replaced if the player agrees.
// 3. Copies are sent only once it is settled which save the game goes on with. Another device may go on
// meanwhile: it is settled anew when the player comes back from the background, when an upload finds another
// copy than the last one that was seen, and before his answer is carried out.
// 4. Who wants to be signed in and is not, because the start had no network, is signed in during play.
// 5. The save of another account is kept on this device until its player signs in again. Whoever takes
// its place for the first time is told so.
class CloudSaveManager final : public Common::IManager,
                               public Common::IClientResettableModule,
                               public Client::ICloudSaveManager,
                               public Engine::Referable {
 public:
  // All must outlive the manager.
  struct Services {
    Engine::Application& Application;
    Engine::GamesSignIn& GamesUser;
    Engine::CloudSignIn& CloudUser;
    Engine::CloudFiles& Files;
    // The newest content version that this game can play.
    int ContentVersion;
    Common::ClientEventManager& Events;
    Client::ClientSaveManager& Settings;
    Client::IConnectionWatch& Connection;
    Server::StorageManager& Storage;
    ISignInWindows& Windows;
    IPausableGame& Game;
  };

  void Init(const Services& services);
  // Asks for the copy in the cloud while the start still waits for other things. Nothing comes of it before
  // Configure().
  void Prepare();
  // At start-up, before the game loads its save: signs in if the player wants it.
  void Configure();
  void SetWorld(Engine::World& world) override;
  void Reset() override { _worldSubscriptions.Clear(); }

  bool IsLoggedIn() const override { return !_object.empty(); }
  const std::string& UserId() const override { return _userId; }
  std::string SaveOwner() const override;
  void Login() override;
  void Logout() override;
  // Whether the start has found a copy in the cloud that was not taken yet.
  bool HasOtherCopy() const { return IsLoggedIn() && _hasOtherCopy; }
  // Takes the copy in the cloud for a player who is signed in and whose own save cannot be played.
  void TakeCopy();
  // Until the next sign-in or start of the game, the copy in the cloud is neither taken nor replaced.
  void LeaveCopy();

 private:
  using Path = std::filesystem::path;
  // When it has to be decided which save the game goes on with.
  enum class Occasion { Start, SignIn, Play };

  // A sign-in, or a look for other copies, until it is decided.
  struct Search {
    Occasion When;
    // StorageManager::SaveNumber when it began.
    int SaveNumber;
    // How a search that began in Prepare() goes on in Configure().
    std::function<void()> Next = {};
    // The game rests until the search is over.
    bool IsInterrupted = false;
    // The player does not want to sign in.
    bool IsDeclined = false;
    // The player has answered a question, and waits.
    bool IsAnswered = false;
    bool ReplacesDamagedCopy = false;

    // The file that comes from the cloud, and what to do with it. What can be used of it is in `Copy`.
    Path Download = {};
    std::function<void()> Downloaded = {};
    Path Copy = {};
    std::optional<SaveSummary> Remote = {};
    // The save of this device, or the one that was kept on it for who has signed in.
    std::optional<SaveSummary> Local = {};
    // The file that was kept for who has signed in.
    Path Kept = {};
    // The account of this device's save, if it is not that of the player who has signed in.
    std::string OtherAccount = {};
  };

  // A sign-in goes through these steps. Each may end it.
  void Begin(Occasion when);
  void SignIn();
  void OnGamesUser(const std::string& user);
  void OnServerCode(const std::string& code);
  void OnCloudUser(const Engine::CloudUser& user);

  // Then it is decided which save the game goes on with.
  void LookAgain();
  void StopLooking();
  void WatchConnection();
  void Download(std::function<void()> next);
  void OnDownloaded(const Engine::CloudAnswer& answer);
  void ReadDownload(Engine::CloudAnswer answer);
  void DeleteDownloads();
  void Choose();
  CloudUserKind FindLocalSave();
  void FindLostHistory();
  void Apply(CloudSaveChoice choice);
  bool PrepareToAsk();
  void Ask();
  void WaitForQuiet();
  void Answer(bool takesRemote);
  void TakeRemote();
  void PreferLocal();
  void KeepLocal();
  void MakeWay();
  void Interrupt();
  void Wait();
  void OfferReplacement();
  void GreetStranger(CloudSaveChoice choice);
  void Decline();
  void Fail(const std::string& error, bool isLate = false);
  void TellFailure(bool isLate);
  void Finish(bool isSuccess);
  void GoOnPlaying(bool wasInterrupted, bool isOtherSave);

  template <class T>
  void Await(const Engine::Future<T>& answer, void (CloudSaveManager::*next)(const T&));
  void Try(const std::function<void()>& step);
  // A step for later, which does nothing once the search is over.
  std::function<void()> WhileSearching(std::function<void()> step);
  void OnceConfiguring(std::function<void()> step);
  bool IsWanted() const;
  bool IsAway() const;
  double AnswerLimit() const;
  bool IsFromNewerGame(const std::optional<SaveSummary>& save) const;
  void LeaveToNewerGame();
  Engine::CloudFiles::Object ObjectOfUser() const { return {"users", _userId, "TestSave.db"}; }

  void OnBackupMade(const Path& file);
  void OnUploaded(const Engine::Outcome<Engine::CloudAnswer>& end, const Path& file);
  void SignOut();
  void RequestRestoreOfPurchases();

  std::unique_ptr<Services> _services;
  std::string _userId;
  // Where the copies go; empty while nobody is signed in.
  Engine::CloudFiles::Object _object;
  std::optional<Engine::Future<Engine::CloudAnswer>> _upload;
  bool _hasNewerBackup = false;
  // Whether it is decided which save the game goes on with.
  bool _isSettled = false;

  // Null while the game looks for nothing.
  std::shared_ptr<Search> _search;
  bool _isConfiguring = false;
  // See LeaveCopy.
  bool _isLeft = false;
  bool _waitsForQuiet = false;
  bool _hasOtherCopy = false;
  // How often in a row the cloud could not be asked, and when a backup during play asks it again, in seconds
  // since the start.
  int _failures = 0;
  double _nextLook = 0;
  int _downloads = 0;
  // How often the player was asked to sign in, silently or not.
  int _questions = 0;
  // Who has signed in last.
  std::string _gamesUser;

  Engine::Ref<Engine::World> _world;
  Engine::Subscriptions _subscriptions;
  Engine::Subscriptions _worldSubscriptions;
  Engine::Subscription _connection;
};

template <class T>
void CloudSaveManager::Await(const Engine::Future<T>& answer, void (CloudSaveManager::*next)(const T&)) {
  answer.Then([this, next, search = std::weak_ptr(_search)](const Engine::Outcome<T>& end) {
    if (search.expired()) return;
    end ? Try([&] { (this->*next)(*end.Value); }) : Fail(end.Error, end.IsLate);
  });
}

}  // namespace Varnholt
