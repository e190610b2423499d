/*
 * Gives each kind of hex its own way of opening: land that rises and settles, a bridge that builds
 * itself, and spoiled land whose cover dissolves. AHexView calls PlayUnlock after its delay and
 * learns through the callback that the change is over. Only the spoilage view keeps an object of
 * its own, the cover, which it spawns when locked and returns once open or despawned.
 */
#include "App/Client/Hexes/HexViews.h"

#include "App/Client/Settings/SettingsManager.h"
#include "Configs/Hexes/HexConfig.h"
#include "Configs/Hexes/HexViewConfig.h"
#include "Engine/App/Application.h"
#include "Engine/Motion/DissolveEffect.h"
#include "Engine/Motion/TransformTweens.h"
#include "Engine/Scene/ComponentClass.h"
#include "KW/Pooling/PrefabPool.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(DefaultHexView, .Inherits<AHexView>());
DESCRIBE_COMPONENT_WITH(BridgeHexView, .Inherits<AHexView>());
DESCRIBE_COMPONENT_WITH(SpoilageHexView, .Inherits<AHexView>());
DESCRIBE_COMPONENT(SpoilageHexHidingView);

void DefaultHexView::PlayUnlock(Callback unlocked) {
  PlaySound(Common::SoundType::HexUnlock);
  const Common::HexViewConfig& config = ViewConfig();
  Engine::SceneObject& land = Ground().ViewRoot();
  // The land is moved to its starting height before it is made visible, so it is not seen at rest
  // first.
  land.GetTransform().SetLocalPosition({0, config.RisingStartY, 0});
  land.SetActive(true);
  const glm::quat tilted = Engine::AnglesToRotation({config.RisingTilt, 0, 0});
  // Each Join runs beside the Append before it: the land rises while it tilts, then sinks to
  // height 0 while it levels out.
  Play(Engine::Sequence()
           .Append(Engine::MoveLocalTo(land, Engine::Axis::Y, config.RisingMaxY,
                                       config.HexAppearingAnimationDuration)
                       .Ease(Engine::Ease::InOutSine))
           .Join(Engine::TurnLocalTo(land, tilted, config.HexAppearingAnimationDuration))
           .Append(Engine::MoveLocalTo(land, Engine::Axis::Y, 0, config.SettlingDuration))
           .Join(Engine::TurnLocalTo(land, {1, 0, 0, 0}, config.SettlingDuration)),
       std::move(unlocked));
}

void BridgeHexView::PlayUnlock(Callback unlocked) {
  PlaySound(Common::SoundType::BridgeUnlock);
  Play(Ground().PlayBridge(ViewConfig()), std::move(unlocked));
}

void SpoilageHexHidingView::OnDespawned() {
  // A cover goes back to its pool after dissolving, so it has to be made solid again for the next
  // hex.
  Object().Find<Engine::DissolveEffect>()->MaterializeNow();
  MonoPoolableObject::OnDespawned();
}

void SpoilageHexHidingView::Dissolve(std::function<void()> dissolved) {
  Object().Find<Engine::DissolveEffect>()->Dissolve(std::move(dissolved));
}

void SpoilageHexView::Inject(Common::DiContext& services) {
  // The base class fetches the resources and the view config here, and SetData and the animations
  // need both.
  AHexView::Inject(services);
  _settings = &services.Need<SettingsManager>().GetGameSettings().MapSettings;
}

void SpoilageHexView::ShowLocked() {
  // A hex that costs nothing is never seen spoiled: it stays invisible until it comes up as clean land.
  Ground().ViewRoot().SetActive(Config().IsLocked());
  if (!Config().IsLocked()) return;
  Engine::Random& chance = Engine::Application::Current().GetLookChance();
  const Engine::Prefab* const prefab = _settings->GetHexPrefabForHidingType(Config().HidingType, chance);
  // Without a prefab the hex has no cover, and PlayUnlock then lets the land grow instead.
  if (!prefab) return;
  _cover = KW::PrefabPool::InstanceGlobal().Spawn<SpoilageHexHidingView>(*prefab, &Object());
  // A draw of 2 turns the cover by 120 degrees. Any multiple of 60 keeps the outline of a regular
  // hexagon, so covers vary and still fit.
  _cover->Object().GetTransform().SetLocalAngles({0, 60 * chance.Range(0, 6), 0});
}

void SpoilageHexView::ShowOpen() {
  Uncover();
  Ground().ViewRoot().SetActive(true);
}

void SpoilageHexView::PlayUnlock(Callback unlocked) {
  if (!_cover) return Grow(std::move(unlocked));
  _cover->Dissolve([this, unlocked = std::move(unlocked)] {
    // The cover is gone before the waiting caller is told, so whatever follows finds the hex open.
    Uncover();
    unlocked();
  });
}

void SpoilageHexView::Grow(Callback grown) {
  Engine::SceneObject& land = Ground().ViewRoot();
  land.SetActive(true);
  Play(Engine::ScaleTo(land, 1, ViewConfig().HexAppearingAnimationDuration).From(0), std::move(grown));
}

void SpoilageHexView::Uncover() {
  // The exchange empties _cover, so a later call cannot return the same cover twice. That matters
  // because opening and despawning both come through here.
  KW::PrefabPool::InstanceGlobal().Despawn(std::exchange(_cover, {}));
}

void SpoilageHexView::OnDespawned() {
  // The cover hangs under this view's object, so it is returned before the view itself goes back
  // to the pool.
  Uncover();
  AHexView::OnDespawned();
}

}  // namespace Varnholt::Client
