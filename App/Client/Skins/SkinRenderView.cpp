#include "App/Client/Skins/SkinRenderView.h"

#include "App/Client/Assets/ResourceManager.h"
#include "App/Client/Hero/HeroSkinView.h"
#include "App/Client/Tools/ToolView.h"
#include "App/Client/Ui/UIManager.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Tools.h"
#include "Configs/Skins/SkinsConfig.h"
#include "Configs/Tools/ToolsConfig.h"
#include "Engine/Ecs/World.h"
#include "Engine/Render/RenderTexture.h"
#include "Engine/Scene/Camera.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(SkinRenderView, _selfCamera, _vfxParticles);

namespace {

// The camera of the stage sees only this layer, and no other camera sees it.
constexpr int SkinLayer = 13;

std::string KeyOfActiveTool(Engine::World& world) {
  const Engine::Entity tool = world.Single<C_HeroActiveTool>().E_activeTool;
  return GetToolAssetKey(world.At<C_ToolType>(tool).ToolType, world.At<C_Level>(tool).Level);
}

}  // namespace

SkinRenderView& SkinStage() {
  return *ManagerFactory::Get<UIManager>().Find<SkinRenderView>();
}

void SkinRenderView::OnCreated() {
  _renderTexture = std::make_shared<Engine::RenderTexture>(glm::ivec2(1024));
  _selfCamera->SetTexture(_renderTexture);
  _selfCamera->Object().SetActive(false);
}

const std::shared_ptr<Engine::RenderTexture>& SkinRenderView::Show(Engine::World& world,
                                                                   const SkinConfig& skin) {
  Hide();
  _selfCamera->Object().SetActive(true);
  _key = GetSkinAssetKey(skin);
  const auto spawn = [this, self = Engine::Ref(*this),
                      tool = KeyOfActiveTool(world)](const std::string& key) {
    if (self && key == _key) Spawn(key, tool);
  };
  ManagerFactory::Get<ResourceManager>().RequestResource(_key, spawn);
  return _renderTexture;
}

void SkinRenderView::Spawn(const std::string& skinKey, const std::string& toolKey) {
  auto& resources = ManagerFactory::Get<ResourceManager>();
  _skin = resources.Spawn<HeroSkinView>(skinKey, Object());
  if (!_skin) return;
  // The hero holds this tool at the moment, so its prefab is loaded.
  _tool = resources.Spawn<ToolView>(toolKey, _skin->ToolParent());
  _skin->Object().SetLayerOfSubtree(SkinLayer);
}

void SkinRenderView::Hide() {
  auto& resources = ManagerFactory::Get<ResourceManager>();
  // The hero on the map may get this skin from the pool, and has to be seen there.
  if (_skin) _skin->Object().SetLayerOfSubtree(0);
  resources.Despawn(std::exchange(_tool, {}));
  resources.Despawn(std::exchange(_skin, {}));
  _key.clear();
  _vfxParticles->SetActive(false);
  _selfCamera->Object().SetActive(false);
}

void SkinRenderView::ShowVFX() {
  _vfxParticles->SetActive(false);
  _vfxParticles->SetActive(true);
}

}  // namespace Varnholt::Client
