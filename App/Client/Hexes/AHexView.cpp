/*
 * Puts a pooled hex view in its place and takes it from hidden through locked to open, while
 * subclasses supply the looks through ShowLocked, ShowOpen and PlayUnlock. SetData has to come
 * first, since it stores the config and the ground that the later calls read. Appearing, the wait
 * before unlocking and the celebration share one tween slot, which Play refills. OnDespawned gives
 * the ground and its material back.
 */
#include "App/Client/Hexes/AHexView.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Sounds/SoundManager.h"
#include "App/Common/Services/ConfigManager.h"
#include "Configs/GameConfig.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/Hexes/TileRegistry.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_WITH(AHexView, .Optional("_forSale"), _forSale, _newLand);

void AHexView::Inject(Common::DiContext& services) {
  _resources = services.GetOrLog<ResourceManager>();
  _viewConfig = &services.Need<Common::ConfigManager>().GetGameConfig().HexViewConfig;
}

void AHexView::SetData(const Common::HexConfig& config, const Common::TileConfig& tile, HexChildView& ground,
                       bool isShown, bool isLocked) {
  // Only the address is kept, so the config has to outlive the view's time on the map.
  _config = &config;
  _ground = ground;
  _materialName = tile.MaterialName;
  _resources->SpawnMaterial(_materialName, [&](const auto& material) { ground.SetMaterial(material); });
  Engine::Transform& transform = Object().GetTransform();
  transform.SetLocalPosition(config.Position());
  transform.SetLocalRotation(config.Rotation());
  transform.SetLocalScale(isShown ? 1 : 0);
  Object().SetName("Hex_" + config.Coords.ToText());
  const bool isOpen = isShown && !isLocked;
  MarkForSale(!isOpen);
  // The ground is made whole before the look is chosen, so whatever ShowLocked does to it is not
  // undone.
  ground.MakeAvailable();
  isOpen ? ShowOpen() : ShowLocked();
}

void AHexView::OnDespawned() {
  _animation.Kill();
  _newLand->SetActive(false);
  // The exchange below empties _ground, so a view that holds no ground skips this block. The
  // material is returned under the name it was spawned with.
  if (_ground) {
    _ground->SetMaterial({});
    _resources->DespawnMaterial(_materialName);
    _resources->Despawn(std::exchange(_ground, {}));
  }
  MonoPoolableObject::OnDespawned();
}

void AHexView::Appear(Callback appeared) {
  Play(Engine::ScaleTo(Object(), 1, _viewConfig->HexAppearingAnimationDuration), std::move(appeared));
}

void AHexView::Unlock(bool isAnimated, Callback unlocked) {
  // The hex may still be appearing, and somebody may wait for the end of that.
  _animation.CompleteAndKill();
  // SetData leaves a hex that is not shown at scale 0, and Unlock may be called on it without
  // Appear.
  Object().GetTransform().SetLocalScale(1);
  if (!isAnimated) {
    MarkForSale(false);
    _ground->MakeAvailable();
    ShowOpen();
    return unlocked();
  }
  const float delay = _config->HidingType == Common::HexHidingType::Bridge
                          ? _viewConfig->BridgeAppearingAnimationDelay
                          : _viewConfig->HexAppearingAnimationDelay;
  Play(Engine::Sequence().Wait(delay), [this, unlocked] {
    MarkForSale(false);
    // The inner callback has its own copy of unlocked, because PlayUnlock may start a new tween in
    // the slot whose callback is running now.
    PlayUnlock([this, unlocked] {
      if (_config->IsLocked()) Celebrate();
      unlocked();
    });
  });
}

void AHexView::Celebrate() {
  constexpr double Duration = 1.6;
  _newLand->SetActive(true);
  Play(Engine::Sequence().Wait(Duration), [this] { _newLand->SetActive(false); });
}

bool AHexView::IsCelebrated() const {
  // Both tests are needed: the same tween slot also serves appearing and unlocking, so a live
  // animation alone does not mean a celebration.
  return _newLand->IsActive() && _animation.IsAlive();
}

void AHexView::PlaySound(Common::SoundType type) {
  Common::ManagerFactory::Get<SoundManager>().PlaySound(type, "", &Object());
}

void AHexView::Play(const Engine::Tween& animation, Callback completed) {
  _animation.Kill();
  _animation = animation.TiedTo(Object()).OnCompleted(std::move(completed));
}

void AHexView::MarkForSale(bool isForSale) {
  if (_forSale) _forSale->SetActive(isForSale);
}

}  // namespace Varnholt::Client
