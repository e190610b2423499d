#pragma once

#include <deque>
#include <functional>
#include <glm/vec2.hpp>
#include <optional>
#include <string>

#include "App/Client/Ui/IUIView.h"
#include "Engine/Core/Subscription.h"
#include "Engine/Motion/Routine.h"
#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}
namespace Varnholt::Common {
struct DialogConfig;
}

namespace Varnholt::Client {

class DialogPanelView;

// Plays one dialogue at a time, a line with each tap.
class DialogViewController final : public Engine::Component, public IUIView {
 public:
  static const Engine::Record& Description();

  using Finished = std::function<void(const std::string& dialogId)>;

  // While another one is shown, the dialogue waits for its turn. The same one begins anew.
  void ShowDialog(const Common::DialogConfig& dialog, Finished finished);
  // True also while the dialogue waits to begin.
  bool IsTalking() const { return _dialog != nullptr; }
  // In pixels: where the player taps for the next line. None while there is nothing to read.
  std::optional<glm::vec2> TapPlace() const;

 private:
  void OnCreated() override;
  void SetWorld(Engine::World& world) override { _world = world; }
  void Reset() override;

  Engine::Routine Begin();
  bool IsMapInSight() const;
  void GoOn();
  void ShowNextNode();
  // The dialogue is over, and the next one begins.
  void Finish();
  void End();
  void ClearPanel();

  Engine::Ref<DialogPanelView> _dialogPanel;
  Engine::Ref<Engine::World> _world;
  const Common::DialogConfig* _dialog = nullptr;
  size_t _nextNode = 0;
  // When the first line was shown, by the game's time.
  double _began = 0;
  Finished _finished;
  std::deque<std::pair<const Common::DialogConfig*, Finished>> _waiting;
  Engine::Routine _beginning;
  Engine::Subscription _taps;
};

}  // namespace Varnholt::Client
