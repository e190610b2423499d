#include "App/Client/InteractionButtons/InteractionButtonView.h"

#include "App/Adapter/SendToOtherSide.h"
#include "App/Client/InteractionButtons/InteractionButtonUIController.h"
#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Scenarios/ScenarioManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Messages/MapObjectMessages.h"
#include "Configs/InteractionButtons/InteractionButtonConfig.h"
#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(InteractionButtonView, _uiController, _plate, _unusedMaterial, _usedMaterial);

void InteractionButtonView::SetData(Engine::World& world, Engine::Entity button,
                                    const InteractionButtonTypeConfig& type) {
  Object().GetTransform().SetLocalScale(1);
  _uiController->Reset();
  ShowPlate(world.At<C_InteractionButtonData>(button).IsUsed);
  auto& localization = ManagerFactory::Get<LocalizationManager>();
  const auto label = [this, &localization, &type] {
    _uiController->SetData(localization.GetUIText(type.UseTextKey));
  };
  label();
  Subscriptions += localization.LocalChanged().Subscribe([label](const std::string&) { label(); });
  Subscriptions += _uiController->OnInteraction.Subscribe([this] { Use(); });
  Bind(world, button);
}

void InteractionButtonView::OnHeroCame() {
  if (!GetWorld()->At<C_InteractionButtonData>(MapObject()).IsUsed) _uiController->Show();
}

void InteractionButtonView::OnHeroLeft() {
  _uiController->Hide();
}

void InteractionButtonView::Use() {
  Engine::World& world = *GetWorld();
  C_InteractionButtonData& data = world.At<C_InteractionButtonData>(MapObject());
  // The button can still be pressed while it shrinks away.
  if (std::exchange(data.IsUsed, true)) return;
  ShowPlate(true);
  _uiController->Hide();
  world.Enable<CS_InteractableColliders>(MapObject(), false);
  SendToOtherSide(world,
                  RequestInteractionWithButtonNetworkMessage{world.At<C_EntityId>(MapObject()).EntityId});
  ServicesOf(world).Need<ScenarioManager>().RequestRunScenario(
      world.At<C_InteractionButtonConfig>(MapObject()).Config->Scenario.Share());
}

void InteractionButtonView::ShowPlate(bool isUsed) {
  _plate->SetMaterials({isUsed ? _usedMaterial : _unusedMaterial});
}

}  // namespace Varnholt::Client
