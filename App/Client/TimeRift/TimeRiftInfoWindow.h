#pragma once

#include "App/Client/Windows/WindowBase.h"

namespace Engine {
class Button;
}

namespace Varnholt::Client {

class CellList;

// What the hero keeps and what he gives up when he begins anew.
class TimeRiftInfoWindow final : public WindowBase {
 public:
  static const Engine::Record& Description();

  bool KeepsHeroBusy() const override { return true; }

 private:
  void OnOpened() override;
  void ShowItems();
  void AskForRestart();

  Engine::Ref<CellList> _keptItems, _lostItems;
  Engine::Ref<Engine::Button> _cancelButton, _enterButton;
};

}  // namespace Varnholt::Client
