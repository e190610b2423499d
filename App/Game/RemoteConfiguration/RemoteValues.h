#pragma once

#include <map>
#include <string>
#include <vector>

#include "Configs/Ads/InterstitialDynamicPartConfig.h"

namespace Engine {
class Record;
}

// The values as the server sends them. What a value lacks keeps the value given here.
namespace Varnholt {

// Names the test, and the group of it that the player belongs to.
struct TestGroup {
  static const Engine::Record& Description();
  std::string GroupName;
  std::string TestName;
};

struct ApplicationVersionRemoteConfigData {
  static const Engine::Record& Description();
  int minv = 0;
};

struct VibrationRemoteConfigData {
  static const Engine::Record& Description();
  bool isOn = false;
};

struct InternetRemoteConfigData {
  static const Engine::Record& Description();
  bool CanPlayWithoutInternet = false;
  int InternetTimeoutTimeInSeconds = 0;
};

struct InterstitialsRemoteConfigData {
  static const Engine::Record& Description();
  bool isOn = false;
  int SessionNumber = 0;
  std::vector<Common::InterstitialDynamicPartConfig> TimeSettings;
  std::map<std::string, std::vector<Common::InterstitialDynamicPartConfig>> TimeSettingsByCampaign;
};

}  // namespace Varnholt
