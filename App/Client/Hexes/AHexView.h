#pragma once

#include "App/Client/Hexes/HexChildView.h"
#include "App/Common/Services/DiContext.h"
#include "Configs/Sounds/SoundType.h"

namespace Varnholt::Common {
struct HexConfig;
struct TileConfig;
}  // namespace Varnholt::Common

namespace Varnholt::Client {

class ResourceManager;

// A hex of the map: its ground, and what is seen in its place until it is unlocked.
class AHexView : public KW::MonoPoolableObject, public Common::IInjectable {
 public:
  static const Engine::Record& Description();

  using Callback = std::function<void()>;

  void OnDespawned() override;

  // Puts the hex in its place. One that is not shown yet cannot be seen until Appear or Unlock is called.
  void SetData(const Common::HexConfig& config, const Common::TileConfig& tile, HexChildView& ground,
               bool isShown, bool isLocked);
  void Appear(Callback appeared);
  void Unlock(bool isAnimated, Callback unlocked);
  // True while the player is told of his new land.
  bool IsCelebrated() const;

 protected:
  void Inject(Common::DiContext& services) override;

  virtual void ShowLocked() {}
  virtual void ShowOpen() {}
  // Plays the change from the locked look to the open one.
  virtual void PlayUnlock(Callback unlocked) = 0;

  // One animation runs at a time. It ends when the view goes back to its pool.
  void Play(const Engine::Tween& animation, Callback completed);
  void PlaySound(Common::SoundType type);
  HexChildView& Ground() const { return *_ground; }
  const Common::HexConfig& Config() const { return *_config; }
  const Common::HexViewConfig& ViewConfig() const { return *_viewConfig; }

 private:
  void MarkForSale(bool isForSale);
  void Celebrate();

  // A mark on the water while the hex is not open yet.
  Engine::Ref<Engine::SceneObject> _forSale;
  // Tells of the new land for a moment once the hex is unlocked.
  Engine::Ref<Engine::SceneObject> _newLand;

  ResourceManager* _resources = nullptr;
  const Common::HexViewConfig* _viewConfig = nullptr;

  const Common::HexConfig* _config = nullptr;
  Engine::Ref<HexChildView> _ground;
  std::string _materialName;
  Engine::Tween _animation;
};

}  // namespace Varnholt::Client
