#pragma once

#include "App/Client/Hexes/AHexView.h"

namespace Varnholt::Common {
struct MapSettings;
}

// How a hex is hidden until it is unlocked. Each is a prefab that is called like its HexHidingType.
namespace Varnholt::Client {

// Land that is still under water. It rises, and the water runs off it.
class DefaultHexView final : public AHexView {
 public:
  static const Engine::Record& Description();

 private:
  void ShowLocked() override { Ground().ViewRoot().SetActive(false); }
  void ShowOpen() override { Ground().ViewRoot().SetActive(true); }
  void PlayUnlock(Callback unlocked) override;
};

// A bridge that is not built yet.
class BridgeHexView final : public AHexView {
 public:
  static const Engine::Record& Description();

 private:
  void ShowLocked() override { Ground().TakeApart(); }
  void PlayUnlock(Callback unlocked) override;
};

// What grows all over a spoiled hex, and dissolves.
class SpoilageHexHidingView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;
  void Dissolve(std::function<void()> dissolved);
};

// Spoiled land: its ground can be seen, but something grows all over it.
class SpoilageHexView final : public AHexView {
 public:
  static const Engine::Record& Description();

  void OnDespawned() override;

 private:
  void Inject(Common::DiContext& services) override;
  void ShowLocked() override;
  void ShowOpen() override;
  void PlayUnlock(Callback unlocked) override;
  void Grow(Callback grown);
  void Uncover();

  const Common::MapSettings* _settings = nullptr;
  Engine::Ref<SpoilageHexHidingView> _cover;
};

}  // namespace Varnholt::Client
