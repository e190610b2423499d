#pragma once

#include "App/Common/WorldCreation/EntityBuilder.h"
#include "App/Common/WorldCreation/MapEntityGeneratorParameters.h"
#include "Engine/Records/ObjectId.h"
#include "Vocabulary/C_Transform.h"
#include "Vocabulary/HexCoords.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Common {

struct ColliderConfig;
struct CollidersConfig;
struct InteractionAreaConfig;
struct UnlockerPositionConfig;

// An object of the map while its generator makes it. What all kinds have in common is done here:
//
//   MapObjectBuilder chest(parameters, "Chest_" + config.Coords.ToText());
//   chest.Register(saved);
//   chest.Add(C_ChestTag{}, C_ChestConfig{&config});
//   chest.AddOff(C_WaitViewTag{}, C_Interaction{});
//   chest.Place(config.Transform());
//   chest.SetColliders(type);
//   chest.StandOn(hex);
//   chest.ShowWithHex(config.Coords);
//   chest.SaveIfNew();
class MapObjectBuilder : public EntityBuilder {
 public:
  MapObjectBuilder(const MapEntityGeneratorParameters& parameters, std::string name = {});
  // Goes on with an object that exists.
  MapObjectBuilder(const MapEntityGeneratorParameters& parameters, Engine::Entity object);

  void SetName(std::string name) { GetWorld().SetName(*this, std::move(name)); }

  // Gives the object the ids of its save record, or new ones when it has none. Returns its number.
  template <class Record>
  int Register(const Record* saved) {
    return saved ? Register(*saved) : Register();
  }
  template <class Record>
  int Register(const Record& saved) {
    return Register(saved.ObjectId, saved.EntityId);
  }
  int Register();
  // Whether the save had no record of the object.
  bool IsNew() const { return _isNew; }
  // Has the server write a record for an object that had none.
  void SaveIfNew();
  // Only for objects that have CS_Bonuses.
  void RestoreBonuses();

  void Place(const C_Transform& transform);
  // The colliders stand where the object was placed.
  void SetColliders(const std::vector<ColliderConfig>& colliders);
  void SetInteractionArea(const InteractionAreaConfig& area);
  void SetColliders(const CollidersConfig& type);

  void StandOn(Engine::Entity hex);

  // Shows the object when the hex is open, and otherwise hides it until then. Returns whether it is shown.
  bool ShowWithHex(HexCoords hex);
  void Show();
  // Hides the object and switches its colliders off until all requirements are met.
  void HideUntil(const std::vector<ItemAmount>& requirements);
  void Unlock();
  void LockUntil(const std::vector<ItemAmount>& requirements);

 private:
  int Register(const Engine::ObjectId& document, int id);
  template <class Child, class TrackTag>
  void WaitForHexes(const std::vector<ItemAmount>& requirements);

  const MapEntityGeneratorParameters& _parameters;
  C_Transform _transform;
  bool _isNew = true;
};

}  // namespace Varnholt::Common
