#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace Engine {

class KeyValueStore;

// What the game may ask about the program and its device, and what it asks of them.
struct ApplicationInfo {
  // Fills in what the device tells of itself.
  void AskDevice(KeyValueStore& memory);

  // "a.b.N", where N counts the builds.
  std::string Version = "1.0.1";
  // N, or 0 when the version ends otherwise.
  int BuildNumber() const;

  // Made up at the first start and kept from then on.
  std::string DeviceId;
  std::string DeviceModel = "Desktop";
  std::string DeviceName = "Unknown";
  // Two capital letters.
  std::string Region = "US";
  // The name, a "/", and details.
  std::string OperatingSystem = "Linux/unknown";
  bool Is64Bit = sizeof(void*) == 8;

  bool IsOnline = true;
  // Values that stand for those of a server; empty for none.
  std::filesystem::path RemoteConfig;

  // The share of the first loading that was over before the program began, as in a page that downloads it.
  float LoadedBefore = 0;

  // Begins the latest version of the game. None where a store has to bring it.
  std::function<void()> Update;

  // For how long the device has refused to keep files that were written. Disks refuse the writing itself.
  double SecondsWithoutKeeping = 0;
  // The device has not given what it keeps, and keeps nothing before the next start.
  bool AreFilesOutOfReach = false;
  // The device keeps them all the same, but not before the player leaves.
  bool KeepsFilesOnLeaving = false;
  // Whether the device has kept all files as they are now. None where whoever writes a file can wait.
  std::function<bool()> HasKeptFiles;

  // The device may end the game while it is paused, and tells nobody.
  bool MayEndWhilePaused = false;

  int TargetFrameRate = 60;
  bool ScreenNeverSleeps = false;
};

}  // namespace Engine
