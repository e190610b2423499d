/*
 * Ties a scene to an entity world. At creation it copies the tiles and bodies into TestLand and
 * makes a walker where the hero stands. In each frame the stick's value becomes the walker's
 * direction, the walker's position moves the hero, and the camera follows him. Chopping runs apart
 * from that: a body in reach starts the swing, and the hero's Hit signal then takes a piece and
 * counts a log.
 */
#include "Main/TestScene/TestIsland.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "Engine/App/Application.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Render/Models/HexTile.h"
#include "Engine/Scene/ComponentClass.h"
#include "Main/TestScene/TestBody.h"
#include "Main/TestScene/TestLand.h"
#include "Main/TestScene/TestWalking.h"

namespace Varnholt {

using Engine::Application;
using Engine::AudioSource;
using Engine::Camera;
using Engine::SceneObject;
using Engine::Slider;
using Engine::Text;

DESCRIBE_COMPONENT_WITH(TestIsland,
                        .Callable<&TestIsland::OpenSettings>("OpenSettings")
                            .Callable<&TestIsland::CloseSettings>("CloseSettings")
                            .Callable<&TestIsland::SpeakLanguage>("SpeakLanguage"),
                        _camera, _hero, _stick, _chop, _logs, _settings, _music);

namespace {

// From the hero to the point that the camera looks at, and from there back to the camera.
constexpr glm::vec3 ViewOffset{0.44f, 0, 3.35f};
// Sets how far back along its line of sight the camera stands from the point it looks at.
constexpr float CameraDistance = 60;
constexpr float AxeReach = 1.2f;

// Drops the height: the scene's z becomes y on the ground, the reverse of what TestHero::Show
// does.
glm::vec2 OnGround(const glm::vec3& place) {
  return {place.x, place.z};
}

glm::vec2 OnGround(const Engine::Component& component) {
  return OnGround(component.Object().GetTransform().Position());
}

}  // namespace

// The world must come first, as OnFrame reads the walker from it.
void TestIsland::OnCreated() {
  MakeWorld();
  TellWhatIsPlayed();
  _subscriptions += _hero->Hit.Subscribe([this] { Chop(); });
  // Turns the slider's linear value into decibels: 1 gives 0 dB and 0.5 about -6 dB. Zero has no
  // logarithm, so it gets -80 dB instead.
  const auto setVolume = [](float volume) {
    Application::Current().GetMixer().SetVolume("Background", volume > 0 ? 20 * std::log10(volume) : -80);
  };
  // Applied once by hand, so that the mixer agrees with the slider before anybody moves it.
  setVolume(_music->Value());
  _subscriptions += _music->Changed.Subscribe(setVolume);
  // Counting goes on from the number that the scene's text shows. Text that doesn't start with a
  // number counts as 0.
  _logCount = std::atoi(_logs->GetText().c_str());
}

// Positions and radii are copied here once, so a tile or body that moves later does not change
// where the walker can go.
void TestIsland::MakeWorld() {
  Application& application = Application::Current();
  _world = std::make_unique<Engine::World>("ClientWorld", application.GetClock());
  TestLand& land = _world->Service<TestLand>();
  Object().VisitTree<Engine::HexTile>(
      [&](const Engine::HexTile& tile) { land.Hexes.push_back(OnGround(tile)); });
  Object().VisitTree<TestBody>([&](const TestBody& body) {
    land.Bodies.push_back({OnGround(body), body.Radius()});
  });
  _world->Root().Create<S_TestWalking>();
  _walker = _world->Create("Hero");
  _world->Add<C_TestWalker>(_walker, {OnGround(*_hero)});
  application.GetWorlds().Append(*_world);
}

// The functions hold copies of the references, not this island, and read the current values
// whenever they are called.
void TestIsland::TellWhatIsPlayed() {
  Engine::PlayedGame& game = Application::Current().GetPlayedGame();
  game.IsPlaying = [] { return true; };
  game.HeroPosition = [hero = _hero] { return hero->Object().GetTransform().Position(); };
  game.JoystickPlace = [stick = _stick] { return stick->Place(); };
  game.JoystickReach = [stick = _stick] { return stick->Reach(); };
}

// The functions given out in TellWhatIsPlayed refer to this scene's hero and stick, so they are
// taken back when it goes.
void TestIsland::OnDestroyed() {
  Application::Current().GetPlayedGame() = {};
  _world.reset();
}

void TestIsland::OnFrame() {
  const Engine::Transform& view = _camera->Object().GetTransform();
  // The camera's right, flattened and made 1 long again, and the same turned by a quarter: (1, 0)
  // gives (0, 1). Pushing the stick up thus leads away along the picture, however the camera is
  // turned around the vertical.
  const glm::vec2 right = glm::normalize(OnGround(view.Right())), up(-right.y, right.x);
  C_TestWalker& walker = _world->At<C_TestWalker>(_walker);
  // Both axes are 1 long and at right angles, so the direction is no longer than the stick's
  // value, as C_TestWalker requires.
  walker.Direction = right * _stick->Value().x + up * _stick->Value().y;
  const bool isWalking = walker.Direction != glm::vec2(0);
  const TestBody* const body = FindBodyInReach();
  _hero->Show(walker.Position, isWalking, body != nullptr);
  // Only a standing hero turns to the body he chops. While he walks, he faces where he goes, even
  // if he swings.
  _hero->TurnTo(body && !isWalking ? OnGround(*body) - walker.Position : walker.Direction);
  MoveCamera();
}

void TestIsland::MoveCamera() {
  Engine::Transform& view = _camera->Object().GetTransform();
  // Going back along the line of sight from the point looked at keeps that point in the middle of
  // the picture. The camera's rotation stays as it is.
  const glm::vec3 goal =
      _hero->Object().GetTransform().Position() + ViewOffset - view.Forward() * CameraDistance;
  // Closes a part of the gap, about 0.08 at 60 frames a second. Frames of 0.2 seconds or more
  // reach the goal at once.
  const float share = std::min(1.0f, static_cast<float>(Application::Current().GetClock().FrameTime()) * 5);
  view.SetPosition(glm::mix(view.Position(), goal, share));
}

// Gives the first match in the list, which need not be the nearest, or null. Bodies without active
// pieces are passed over, so the swing stops once a tree is used up.
TestBody* TestIsland::FindBodyInReach() const {
  const std::vector<TestBody*>& bodies = TestBody::AllActive();
  const auto found = std::find_if(bodies.begin(), bodies.end(), [&](const TestBody* body) {
    return body->HasPieces() && glm::distance(OnGround(*body), OnGround(*_hero)) < body->Radius() + AxeReach;
  });
  return found != bodies.end() ? *found : nullptr;
}

// Looks for the body anew, since the hero may have walked away between the start of the swing and
// the hit. Then nothing is chopped or counted.
void TestIsland::Chop() {
  TestBody* const body = FindBodyInReach();
  if (!body) return;
  body->LosePiece();
  _chop->Play();
  _logs->SetText(std::to_string(++_logCount));
}

void TestIsland::OpenSettings() {
  _settings->SetActive(true);
  Engine::ScaleTo(*_settings, 1, 0.22).From(glm::vec3(0.85f)).Ease(Engine::Ease::OutQuad);
}

void TestIsland::CloseSettings() {
  _settings->SetActive(false);
}

void TestIsland::SpeakLanguage(const std::string& code) {
  Engine::Localization& localization = Application::Current().GetLocalization();
  const std::vector<std::string>& codes = localization.Codes();
  localization.Select(std::find(codes.begin(), codes.end(), code) - codes.begin());
}

}  // namespace Varnholt
