#pragma once

#include <string>
#include <vector>

#include "App/Common/Services/ManagerFactory.h"
#include "Engine/Records/Enum.h"

namespace Engine {
class KeyValueStore;
}

namespace Varnholt::Client {

// Small things that the client remembers beside the save. Each is stored under its own name, and at once: a
// killed game must not report again what is reported only once.
DESCRIBED_ENUM(ClientSaveType,
               // Frame rates that were reported once: after 120, 15 and 30 seconds.
               FPS = 0, FPS15 = 10, FPS30 = 11, InGameTime = 1, SessionId = 2,
               // Whether to sign in when the game starts, and who last did.
               NeedPlayGamesLogin = 3, LastFirebaseUserId = 4, LastGoogleUserId = 5, WasRaidStarted = 6,
               RaidMapId = 7, RaidMapTime = 8,
               // Groups of tests that the analytics know of, and those that they have yet to be told.
               ABTestGroupNames = 9, ABTestSaveRequest = 15, MaxVisitedPlanetIdxSentToAnalytics = 12,
               TimeRiftSentToAnalytics = 13, GearTutorialStartStateSend = 16,
               GearTutorialFinishStateSend = 17,
               // The player knows that his account does not answer when the game starts.
               WasSilenceTold = 18,
               // When the finger that shows once a day was seen last, in local time.
               DailyFingerDay = 19);

class ClientSaveManager final : public Common::IManager {
 public:
  // The store must outlive the manager.
  void Init(Engine::KeyValueStore& store) { _store = &store; }

  void Save(ClientSaveType what, int value);
  void Save(ClientSaveType what, float value);
  void Save(ClientSaveType what, bool value) { Save(what, value ? 1 : 0); }
  void Save(ClientSaveType what, const std::string& value);
  // Without this, C++ would take a text in quotes for a bool.
  void Save(ClientSaveType what, const char* value) { Save(what, std::string(value)); }

  int LoadInt(ClientSaveType what, int fallback = 0) const;
  float LoadFloat(ClientSaveType what) const;
  bool LoadBool(ClientSaveType what, bool fallback) const { return LoadInt(what, fallback) != 0; }
  std::string LoadString(ClientSaveType what) const;
  bool HasKey(ClientSaveType what) const;

  // Lists of texts of at most 255 bytes each. Empty ones are not added.
  void SaveToArray(ClientSaveType what, const std::string& value);
  void ClearArray(ClientSaveType what);
  std::vector<std::string> LoadStringList(ClientSaveType what) const;

 private:
  Engine::KeyValueStore* _store = nullptr;
};

}  // namespace Varnholt::Client
