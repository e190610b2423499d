#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

class TimerPanelView;

// How long the hero still gathers twice as much. It stands still while the game does.
void ShowDoubleGatherTime(Engine::World& world, TimerPanelView& timer);

}  // namespace Varnholt::Client
