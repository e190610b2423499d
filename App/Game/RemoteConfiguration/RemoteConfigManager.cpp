#include "App/Game/RemoteConfiguration/RemoteConfigManager.h"

#include "App/Client/Saves/ClientSaveManager.h"
#include "App/Common/Components/Ads.h"
#include "App/Common/Saves/IStorageManager.h"
#include "App/Common/Services/DiContext.h"
#include "App/Common/Services/FillableConfigsProvider.h"
#include "App/Game/RemoteConfiguration/RemoteValues.h"
#include "Configs/Checks/LimitsCheck.h"
#include "Configs/GameConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt {

using namespace Common;
using Client::ClientSaveManager, Client::ClientSaveType;

namespace {

constexpr std::string_view Tag = "RemoteConfigManager";
constexpr double CacheExpirationInSeconds = 300;
// In seconds. Values that come later wait for the next start of the game.
constexpr double AnswerLimit = 5;

struct Target {
  GameConfig& Config;
  FillableConfigsProvider& FillableConfigs;
};

template <class T>
T Read(const std::string& value, T defaults = {}) {
  const Engine::JsonValue json = Engine::ParseJson(value);
  // Without this check, "null" would stand for a value without any content.
  if (!json.As<Engine::JsonValue::Object>()) throw Engine::JsonError("an object in braces is expected");
  Engine::FromJson(json, defaults, Engine::JsonForm::Compact);
  return defaults;
}
template <class T>
std::string Write(const T& value) {
  return Engine::ToJsonText(value, Engine::JsonForm::Compact);
}

// Keeps the test group until it can be reported.
void RememberTestGroup(const std::string& value) {
  const auto group = Read<TestGroup>(value);
  if (group.GroupName.empty()) return;
  auto& saves = ManagerFactory::Get<ClientSaveManager>();
  const std::string entry = group.TestName + "%_%_%_%" + group.GroupName;
  const std::vector<std::string> known = saves.LoadStringList(ClientSaveType::ABTestSaveRequest);
  if (std::find(known.begin(), known.end(), entry) == known.end())
    saves.SaveToArray(ClientSaveType::ABTestSaveRequest, entry);
}

// A campaign is called like "summer_cnfg7_a"; its settings go by the part with "cnfg".
void ApplyCampaign(InterstitialsConfig& config, const std::string& campaign) {
  for (size_t begin = 0; begin < campaign.size();) {
    const size_t end = std::min(campaign.find_first_of("_ ", begin), campaign.size());
    const std::string part = campaign.substr(begin, end - begin);
    begin = end + 1;
    if (part.find("cnfg") == std::string::npos) continue;
    const auto settings = config.InterstitialDynamicPartConfigsByCampaignName.find(part);
    if (settings != config.InterstitialDynamicPartConfigsByCampaignName.end())
      config.InterstitialDynamicPartConfigsList = settings->second;
    return;
  }
}

// Remembers settings that come during play. Those that came before are remembered when a map starts.
void RememberInterstitials() {
  Engine::World* const server = Engine::Application::Current().GetWorlds().Find("ServerWorld");
  if (server)
    ServicesOf(*server).Need<IStorageManager>().SaveData(server->SingleEntity<C_InterstitialsTag>());
}

template <class T>
void RefuseBrokenLimits(const T& value) {
  const std::vector<std::string> broken = FindBrokenLimits(value);
  if (!broken.empty()) throw std::runtime_error(broken.front());
}

void ApplyInterstitials(const std::string& value, const Target& target) {
  InterstitialsConfig& config = target.Config.InterstitialsConfig;
  const auto data = Read<InterstitialsRemoteConfigData>(value);
  if (!data.isOn) {
    // The other values mean nothing then, and must not pace the ads of a start without an answer.
    config.CanBeShown = false;
    return;
  }
  RefuseBrokenLimits(data);
  config.WasChanged = true;
  config.CanBeShown = true;
  config.SessionNumber = data.SessionNumber;
  config.InterstitialDynamicPartConfigsList = data.TimeSettings;
  for (const auto& [campaign, settings] : data.TimeSettingsByCampaign)
    config.InterstitialDynamicPartConfigsByCampaignName[campaign] = settings;
  const auto common = config.InterstitialDynamicPartConfigsByCampaignName.find("default");
  if (common != config.InterstitialDynamicPartConfigsByCampaignName.end())
    config.InterstitialDynamicPartConfigsList = common->second;
  // The campaign may become known at any later time, or never.
  Engine::Application::Current().GetServices().Attribution->RequestCampaign().Then(
      [&config](const Engine::Outcome<std::string>& campaign) {
        if (!campaign) return;
        ApplyCampaign(config, *campaign.Value);
        RememberInterstitials();
      });
}

void ApplyProducts(const std::string& value, const Target& target) {
  auto* const products = target.FillableConfigs.GetConfig<IAPProductConfig>();
  for (const ProductDataExtended& product : Read<IAPProductConfig>(value).Products)
    products->SetProductFromSource(product);
  products->CheckForProductIdDuplicate();
}

struct RemoteKey {
  std::string_view Name;
  // Null for a key that changes nothing until the server sends a value.
  std::string (*Default)(const GameConfig& config);
  void (*Apply)(const std::string& value, const Target& target);
  bool HasTestGroups = true;
};

constexpr RemoteKey AllKeys[] = {
    {"Interstitial", nullptr, &ApplyInterstitials},
    {"IAPProductsConfig",
     [](const GameConfig& config) { return Write(IAPProductConfig(config.DefaultIAPConfig)); },
     &ApplyProducts},
    {"MinVersion",
     [](const GameConfig&) {
       return Write(ApplicationVersionRemoteConfigData{Engine::Application::Current().Info().BuildNumber()});
     },
     [](const std::string& value, const Target& target) {
       target.FillableConfigs.GetConfig<ApplicationVersionConfig>()->MinPermittedVersion =
           Read<ApplicationVersionRemoteConfigData>(value).minv;
     },
     false},
    {"Vibration",
     [](const GameConfig& config) {
       return Write(VibrationRemoteConfigData{config.DefaultVibrationSettings.IsAvailable});
     },
     [](const std::string& value, const Target& target) {
       target.FillableConfigs.GetConfig<VibrationSettings>()->IsAvailable =
           Read<VibrationRemoteConfigData>(value).isOn;
     }},
    {"InternetConfig", nullptr,
     [](const std::string& value, const Target& target) {
       InternetConfig& config = target.Config.InternetConfig;
       const auto data = Read<InternetRemoteConfigData>(
           value, {config.PlayWithoutInternet, config.InternetTimeoutTimeInSeconds});
       config.PlayWithoutInternet = data.CanPlayWithoutInternet;
       config.InternetTimeoutTimeInSeconds = data.InternetTimeoutTimeInSeconds;
     }},
};

}  // namespace

void RemoteConfigManager::Init(GameConfig& config, FillableConfigsProvider& fillableConfigs) {
  _config = &config;
  _fillableConfigs = &fillableConfigs;
  fillableConfigs.AddConfig(IAPProductConfig(config.DefaultIAPConfig));
  fillableConfigs.AddConfig(config.DefaultApplicationVersionConfig);
  fillableConfigs.AddConfig(config.DefaultVibrationSettings);
}

Engine::RemoteConfig::Values RemoteConfigManager::Defaults() const {
  Engine::RemoteConfig::Values defaults;
  for (const RemoteKey& key : AllKeys) {
    if (key.Default) defaults[std::string(key.Name)] = key.Default(*_config);
  }
  return defaults;
}

void RemoteConfigManager::Fetch() {
  using Engine::Done, Engine::Outcome;
  EngineLoggerUtils::Info(Tag, "Fetching data start...");
  Engine::Application& application = Engine::Application::Current();
  Engine::RemoteConfig& server = *application.GetServices().RemoteConfig;
  const Engine::Promise<Done> answer(application.GetMainThread());
  server.SetDefaults(Defaults()).Then([&server, answer](const Outcome<Done>&) {
    server.Fetch(CacheExpirationInSeconds).Then([&server, answer](const Outcome<Done>& fetched) {
      if (!fetched) return answer.Fail(fetched.Error);
      server.Activate().Then([answer](const Outcome<Done>&) { answer.Succeed({}); });
    });
  });
  answer.GetFuture().Within(AnswerLimit).Then([this](const Outcome<Done>& end) {
    if (!end) EngineLoggerUtils::Warning(Tag, "FetchComplete was unsuccessful: {}", end.Error);
    Apply();
  });
}

void RemoteConfigManager::Apply() {
  for (const auto& [name, value] :
       Engine::Application::Current().GetServices().RemoteConfig->ActiveValues()) {
    const auto* const key =
        std::find_if(std::begin(AllKeys), std::end(AllKeys),
                     [&name = name](const RemoteKey& candidate) { return candidate.Name == name; });
    if (key == std::end(AllKeys)) {
      EngineLoggerUtils::Warning(
          Tag, "Remote config with key=[{}] does not have handler for applying changes", name);
      continue;
    }
    const auto attempt = [&name = name](const auto& use) {
      try {
        use();
      } catch (const std::exception& error) {
        EngineLoggerUtils::Warning(Tag, "The value of {} cannot be used: {}", name, error.what());
      }
    };
    attempt([&, &value = value] { key->Apply(value, {*_config, *_fillableConfigs}); });
    // A player belongs to his group whatever becomes of its value.
    if (key->HasTestGroups) attempt([&value = value] { RememberTestGroup(value); });
  }
  _isPrepared = true;
}

}  // namespace Varnholt
