#pragma once

#include <vector>

#include "App/Client/Windows/WindowBase.h"
#include "Engine/Core/Color.h"

namespace Engine {
class Button;
class Image;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct C_PlanetProgress;
struct PlanetConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

// A planet on the way through space, with a ship around the one on which the hero is.
class PlanetCellView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::PlanetConfig& planet, const Common::C_PlanetProgress& progress, bool isCurrent);
  Engine::Signal<>& Clicked() const;

 private:
  Engine::Ref<Engine::Text> _planetName;
  Engine::Ref<Engine::Text> _progress;
  Engine::Ref<Engine::Image> _planetPreview;
  Engine::Ref<Engine::SceneObject> _lockedPlanetParent;
  Engine::Ref<Engine::SceneObject> _selection;
  Engine::Ref<Engine::SceneObject> _shipParent;
  Engine::Ref<Engine::Button> _cellButton;
  Engine::Color _selectedNameColor;
  Engine::Color _unselectedNameColor;
};

// Where the hero can travel.
class PlanetWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

 private:
  void OnOpened() override;

  // The cells are in the order of the planets.
  std::vector<Engine::Ref<PlanetCellView>> _cells;
};

}  // namespace Varnholt::Client
