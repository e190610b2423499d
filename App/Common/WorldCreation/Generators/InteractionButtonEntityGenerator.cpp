/*
 * Builds one entity for each interaction button of the map config whose hex is found. The type
 * config gives the colliders and the area, the save record tells whether the button was used, and
 * a MapObjectBuilder puts both on the entity. ShowWithHex ties the showing to the hex, and
 * SaveIfNew ends the build.
 */
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/MapObjects.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/WorldCreation/Generators/FindMapObjects.h"
#include "App/Common/WorldCreation/Generators/MapObjectGenerators.h"
#include "App/Common/WorldCreation/MapObjectBuilder.h"
#include "Configs/GameConfig.h"
#include "Configs/Lookup.h"

namespace Varnholt::Common {

void InteractionButtonEntityGenerator::GenerateEntities(const MapEntityGeneratorParameters& parameters) {
  for (const InteractionButtonConfig& config : parameters.MapConfig.InteractionButtons) {
    const std::string& id = config.FullIdTag.Id;
    const Engine::Entity hex = FindHex(parameters, "Interaction button", id, config.Coords);
    // FindHex has already written the log line, and the buttons after this one are still built.
    if (!hex) continue;
    const InteractionButtonTypeConfig& type =
        parameters.GameConfig.GameObjectConfigs.GetInteractionButtonConfig(config.Type);
    const InteractionButtonSerializable* const saved =
        FindIn(parameters.GameSerializable.GameWorld.InteractionButtonById, id);
    // Without a record the button counts as unused.
    const bool isUsed = saved && saved->IsUsed;

    MapObjectBuilder button(parameters, "InteractionButton_" + config.Coords.ToText());
    button.Register(saved);
    button.Add(C_InteractionButtonTag{}, C_FullIdTag{config.FullIdTag}, C_InteractionButtonConfig{&config},
               C_InteractionButtonData{isUsed});
    button.AddOff(C_WaitViewTag{}, C_Interaction{});
    button.Place({config.Position(), 0, config.Rotation()});  // all its circles lie around its middle
    button.SetColliders(type.Colliders);
    // A used button is still built, with its tag and its body colliders. It only gets no area to
    // interact with.
    if (!isUsed) button.SetInteractionArea(type.InteractionArea);
    // The client switches the colliders on when the button can be seen.
    parameters.World.Enable<CS_Collider>(button, false);
    parameters.World.Enable<CS_InteractableColliders>(button, false);
    button.StandOn(hex);
    button.ShowWithHex(config.Coords);
    button.SaveIfNew();
  }
}

}  // namespace Varnholt::Common
