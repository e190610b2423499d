#include "App/Client/Input/Joystick.h"
#include "App/Client/Quests/RewardQuestView.h"
#include "App/Client/Raids/RaidsWindow.h"
#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Saves/PlayerSaves.h"
#include "App/DebugPages/DebugCheats.h"
#include "App/DebugPages/DebugOverlays.h"
#include "App/DebugPages/DebugPages.h"
#include "App/Server/Saves/StorageManager.h"
#include "Engine/App/Application.h"
#include "Engine/Render/World/ScreenEffects.h"
#include "Engine/Ui/CanvasGroup.h"
#include "KW/DebugConsole/DebugConsoleModule.h"
#include "Vocabulary/EngineLoggerUtils.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {

using namespace Common;

namespace {

Engine::Application& Game() {
  return Engine::Application::Current();
}

// How the outside services know this device.
struct SystemIds {
  Engine::AttributionIds Attribution;
  Engine::AnalyticsIds Analytics;

  std::string ToText() const {
    const Engine::ApplicationInfo& device = Game().Info();
    return fmt::format(
        "Analytics DeviceId={}\nAnalytics UserId={}\nAnalytics Version={}\nAttribution ADID={}\n"
        "Attribution IDFA={}\nAttribution IDFV={}\nAttribution Platform ADID={}\nDevice UID={}\n"
        "Device.Model={}\nDevice.Name={}",
        Analytics.Device, Analytics.User, Analytics.Version, Attribution.Device, Attribution.Advertising,
        Attribution.Vendor, Attribution.PlatformAdvertising, device.DeviceId, device.DeviceModel,
        device.DeviceName);
  }
};

std::shared_ptr<const SystemIds> RequestIds() {
  const auto ids = std::make_shared<SystemIds>();
  const Engine::Services& services = Game().GetServices();
  services.Attribution->RequestIds().Then([ids](const Engine::Outcome<Engine::AttributionIds>& answer) {
    if (answer) ids->Attribution = *answer.Value;
  });
  services.ProductAnalytics->RequestIds().Then([ids](const Engine::Outcome<Engine::AnalyticsIds>& answer) {
    if (answer) ids->Analytics = *answer.Value;
  });
  return ids;
}

void AddSystemInfo(const KW::DebugElementsHandler& page) {
  const std::shared_ptr<const SystemIds> ids = RequestIds();
  const auto deviceId = [] { return Game().Info().DeviceId; };
  page.AddPanelVertical("SYS INFO")
      .SetFolded(true)
      .AddButton("Log Device UID", [deviceId] { Engine::Log::Error("Device UID {}", deviceId()); })
      .AddCopy("Analytics DeviceId : ", [ids] { return ids->Analytics.Device; })
      .AddCopy("Analytics UserId : ", [ids] { return ids->Analytics.User; })
      .AddInfo([ids] { return "Analytics Version : " + ids->Analytics.Version; })
      .AddCopy("Attribution ADID : ", [ids] { return ids->Attribution.Device; })
      .AddCopy("Attribution IDFA : ", [ids] { return ids->Attribution.Advertising; })
      .AddCopy("Attribution IDFV : ", [ids] { return ids->Attribution.Vendor; })
      .AddCopy("Platform ADID : ", [ids] { return ids->Attribution.PlatformAdvertising; })
      .AddInfo([ids] { return "Attribution Version : " + ids->Attribution.Version; })
      .AddCopy("Device UID : ", deviceId)
      .AddButton("Copy All IDs", [ids] { Game().GetClipboard().SetText(ids->ToText()); });
}

void ToggleHud() {
  const auto& scene = *Game().GetScene().Root().FindInTree<Client::SceneObjectsRegistry>();
  const float alpha = scene.HUD->Alpha() == 1 ? 0 : 1;
  scene.HUD->SetAlpha(alpha);
  // Seen or not, it lets the player steer, also with the keys.
  scene.Joystick->Object().Find<Engine::CanvasGroup>()->SetAlpha(alpha);
}

void ToggleScreenEffect() {
  if (auto* const effects = Game().GetScene().Root().FindInTree<Engine::ScreenEffects>())
    effects->SetActive(0, effects->Current().empty());
}

void TellCampaign() {
  Game().GetServices().Attribution->RequestCampaign().Then([](const Engine::Outcome<std::string>& campaign) {
    EngineLoggerUtils::Warning("Debug", "Campaign = {}", campaign ? *campaign.Value : campaign.Error);
  });
}

void AddCustomCommands(const KW::DebugElementsHandler& page) {
  page.AddPanelVertical("custom commands")
      .SetFolded(true)
      .AddButton("On/off frame rate", FrameRateOverlay::Toggle)
      .AddButton("On/off HUD", ToggleHud)
      .AddInputButton("Exp", WithNumber([](int n) {
                        GiveResources({ItemType::Experience, n});
                      }),
                      "100")
      .AddButton("On/off Underwater Renderer Feature", ToggleScreenEffect)
      .AddButton("Get campaign name", TellCampaign)
      .AddButton("Get ISORegionName",
                 [] { EngineLoggerUtils::Info("ISORegionName", "{}", Game().Info().Region); })
      .AddToggle(
          "Has Internet", [](bool isOn) { Game().Info().IsOnline = isOn; },
          [] { return Game().Info().IsOnline; });
}

// Writes into the log of play times as if the player had left, or come back.
std::function<void()> NoteGameTime(GameTimeType type) {
  return [type] {
    ManagerFactory::Get<Server::StorageManager>().SaveGameTime(type, Game().GetClock().UtcNow());
  };
}

void CollectQuestAndOpenRaids() {
  Client::UIManager& ui = ManagerFactory::Get<Client::UIManager>();
  auto* const reward = ui.Find<Client::RewardQuestView>();
  if (reward && reward->Object().IsActiveInTree()) reward->Collect();
  ui.Windows.Open<Client::RaidsWindow>();
}

}  // namespace

void AddMainPage(const KW::DebugElementsHandler& tabs, KW::DebugConsoleModule& console,
                 GameProgressUpdater& progress) {
  const KW::DebugElementsHandler page = tabs.AddPage("MAIN");
  AddSystemInfo(page);
  AddCustomCommands(page);
  page.AddPanelVertical("fixes cheats")
      .SetFolded(true)
      .AddButton("Collect quest and open Raids", CollectQuestAndOpenRaids)
      .AddButton("Dispose db", NoteGameTime(GameTimeType::Stop))
      .AddButton("Activate db", NoteGameTime(GameTimeType::Start));
  AddItemPanels(page);
  AddBonusPanels(page);
  AddWaitingPanels(page);
  AddPlayPanels(page, progress);
  page.AddPanelVertical("Turn off debug console")
      .SetFolded(true)
      .AddButton("Turn off debug condole", [&console] { console.SetToggleHandlers({}); });
}

}  // namespace Varnholt
