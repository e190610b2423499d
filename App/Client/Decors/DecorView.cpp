#include "App/Client/Decors/DecorView.h"

#include "App/Client/Animations/GrowingAnimation.h"
#include "App/Client/Settings/SettingsManager.h"
#include "App/Client/World/ViewBuilder.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Systems/SystemGroups.h"
#include "Configs/Decors/DecorObjectConfig.h"
#include "Configs/Decors/DecorObjectType.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(DecorView);

void DecorView::Inject(DiContext& services) {
  _settings = &services.Need<SettingsManager>()
                   .GetGameSettings()
                   .ResourceAnimationSettings.ResourceDepositAnimationSettings
                   .ResourceDepositGrowingAnimationSettings;
}

void DecorView::OnDespawned() {
  _growing.Kill();
  MonoPoolableObject::OnDespawned();
}

void DecorView::SetAndBindData(const DecorObjectConfig& config, bool growsIn) {
  Engine::Transform& transform = Object().GetTransform();
  transform.SetPosition(config.Position());
  transform.SetRotation(config.Rotation());
  const float scale = config.Scale.y;
  transform.SetLocalScale(growsIn ? _settings->ScaleStartValue * scale : glm::vec3(scale));
  if (growsIn) _growing = GrowTo(Object(), *_settings, scale).TiedTo(Object());
}

namespace {

class S_BuildDecors final : public S_BuildViews<C_DecorView, C_DecorConfig> {
  void Build(Engine::Entity decor) override {
    const DecorObjectConfig& config = *GetWorld().At<C_DecorConfig>(decor).Config;
    DecorView* const view =
        SpawnInTurn(decor, "Decor_" + std::string(Engine::EnumName(config.Type)), MapViewKind::Decors);
    if (view) view->SetAndBindData(config, GetWorld().Has<C_LockableShowState_Appearing>(decor));
  }
};

}  // namespace

void AddDecorViewBuilder(Engine::World& world) {
  AddSystems<ViewSpawnGroup, S_BuildDecors>(world);
}

}  // namespace Varnholt::Client
