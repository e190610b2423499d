#pragma once

#include <functional>

#include "App/Client/Session/ClientGameManager.h"
#include "App/Client/Teleports/TeleportationManager.h"
#include "App/Common/Services/DesignData.h"
#include "App/Common/Services/ManagerFactory.h"
#include "Engine/App/Application.h"
#include "Engine/Ecs/World.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/CanvasGroup.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt {

// The whole game from its start to its end, with everything but a screen and a player.
class GameRun {
 public:
  // Runs that follow one another come at different hours, as those of a player.
  explicit GameRun(const std::filesystem::path& data, double hour = 0,
                   const std::filesystem::path& content = ProjectFile("Content"))
      : App({content, data}) {
    App.GetClock().SetUtc(App.GetClock().UtcNow().AddSeconds(hour * 3600));
    // The player's day begins long before that of Greenwich.
    App.GetClock().SetZoneOffset(Engine::TimeSpan::FromHours(13));
    App.GetAssets().Get<Engine::Prefab>("Game")->Instantiate(App.GetScene().Root());
    // Nobody is there to hear what is said.
    Common::ManagerFactory::Get<Client::ClientGameManager>().State.ForcedGameplay = true;
  }
  ~GameRun() {
    App.Quit();
    Frame();
    Common::ManagerFactory::Instance().Clear();
  }

  void Frame() { App.RunFrame(1.0 / 60); }
  // False when it does not come true within so many seconds of the game.
  bool Until(const std::function<bool()>& condition, double seconds = 60) {
    for (double passed = 0; passed < seconds; passed += 1.0 / 60) {
      if (condition()) return true;
      if (App.HasQuit()) return false;
      Frame();
    }
    return condition();
  }
  void Wait(double seconds) {
    Until([] { return false; }, seconds);
  }

  // The design data, which whoever needs other ones changes before he plays.
  Common::GameConfig& Design() {
    const auto& config = Common::ManagerFactory::Get<Common::DesignData>().GameConfig;
    if (!Until([&] { return config != nullptr; })) throw std::runtime_error("There are no design data");
    return *config;
  }
  // What the store calls a product of the game.
  std::string StoreIdOf(const std::string& product) {
    return Common::IAPProductConfig(Design().DefaultIAPConfig).GetByInternalId(product)->ProductId;
  }
  Engine::World* Client() { return App.GetWorlds().Find("ClientWorld"); }
  bool Play(double seconds = 60) {
    return Until([this] { return Client() != nullptr; }, seconds);
  }
  // Goes to a spawn point of another map.
  bool Travel(const std::string& map, const std::string& place) {
    Common::ManagerFactory::Get<Client::TeleportationManager>().Teleport(
        {map, Common::ObjectType::SpawnPoint, place});
    return Until([this] { return !Client(); }) && Play();
  }
  // Touches the element as soon as a player could press it.
  void Tap(const std::string& path) {
    Until([&] { return CanPress(path); }, 5);
    // What costs something wants to be seen first.
    const auto* const button = App.GetInterface().FindElement(path).FindInParents<Engine::Button>();
    if (button && button->IsWeighty()) Wait(Engine::PressGuard::SeenTime + 0.1);
    Tap(App.GetInterface().FindTapPoint(path));
  }
  void Tap(const glm::vec2& point) {
    App.GetTouches().Press(0, point);
    Frame();
    App.GetTouches().Release(0, point);
    Frame();
  }

  // "BackEnd.Check", "fails"
  void Set(const std::string& operation, Engine::ServiceEnding::Kind how, std::string text = {},
           std::optional<double> seconds = {}) {
    App.GetServiceCalls().Set(operation, {.How = how, .Text = std::move(text), .Seconds = seconds});
  }

  Engine::Application App;

 private:
  bool CanPress(const std::string& path) {
    try {
      App.GetInterface().FindTapPoint(path);
      return Engine::CanvasGroup::IsInteractable(App.GetInterface().FindElement(path));
    } catch (const std::runtime_error&) {
      return false;
    }
  }
};

}  // namespace Varnholt
