#include "App/Common/WorldCreation/MapObjectBuilder.h"

#include "App/Common/Bonuses/BonusManager.h"
#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Identity.h"
#include "App/Common/Components/Lockables.h"
#include "App/Common/Components/Map.h"
#include "App/Common/Components/Views.h"
#include "App/Common/Entities/EntityRegistry.h"
#include "App/Common/Requirements/RequirementsHelper.h"
#include "App/Common/Saves/GameSerializable.h"
#include "App/Common/Saves/IStorageManager.h"
#include "Configs/Colliders/ColliderConfig.h"
#include "Configs/Maps/MapConfig.h"
#include "Engine/Core/Clock.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt::Common {
namespace {

template <class Element>
std::vector<Element> ToBuffer(const std::vector<ItemAmount>& requirements) {
  std::vector<Element> buffer;
  for (const ItemAmount& requirement : requirements) buffer.push_back({requirement});
  return buffer;
}

}  // namespace

MapObjectBuilder::MapObjectBuilder(const MapEntityGeneratorParameters& parameters, std::string name)
    : EntityBuilder(parameters.World, std::move(name)), _parameters(parameters) {}

MapObjectBuilder::MapObjectBuilder(const MapEntityGeneratorParameters& parameters, Engine::Entity object)
    : EntityBuilder(parameters.World, object), _parameters(parameters) {}

int MapObjectBuilder::Register() {
  return Register({}, EntityRegistry::NoEntityId);
}

int MapObjectBuilder::Register(const Engine::ObjectId& document, int id) {
  AddObjectId(document);
  _isNew = id == EntityRegistry::NoEntityId || id == EntityRegistry::DefaultEntityId;
  return _parameters.EntityRegistry.RegisterEntity(GetWorld(), *this, id);
}

void MapObjectBuilder::SaveIfNew() {
  if (_isNew && _parameters.StorageManager) _parameters.StorageManager->SaveData(*this);
}

void MapObjectBuilder::RestoreBonuses() {
  const int id = GetWorld().At<C_EntityId>(*this).EntityId;
  const bool isRaid = _parameters.MapConfig.MapProperties.MapType == MapType::Raid;
  for (const BonusSerializable& saved : _parameters.GameSerializable.Bonuses) {
    if (saved.ParentEntityId != id) continue;
    if (saved.BonusFeatureType == BonusFeatureType::Raid && !isRaid) {
      // The bonus was given for a raid that is over.
      if (_parameters.StorageManager) _parameters.StorageManager->DeleteBonus(saved.ObjectId);
      continue;
    }
    _parameters.BonusManager.AddBonusToEntity(*this, {.BonusType = saved.BonusType,
                                                      .BonusFeatureType = saved.BonusFeatureType,
                                                      .BonusValue = saved.Value,
                                                      .BonusTargetTime = saved.TargetTime,
                                                      .ProducerEntityId = saved.ProducerEntityId,
                                                      .BonusAdditionalData = saved.GetAdditionalData(),
                                                      .ObjectId = saved.ObjectId,
                                                      .EntityId = saved.EntityId,
                                                      .IsRestored = true});
  }
}

void MapObjectBuilder::Place(const C_Transform& transform) {
  _transform = transform;
  Add(transform);
}

void MapObjectBuilder::SetColliders(const std::vector<ColliderConfig>& colliders) {
  std::vector<CS_Collider> body;
  for (const ColliderConfig& collider : colliders) body.push_back({GetColliderData(collider, _transform)});
  Add(std::move(body));
}

void MapObjectBuilder::SetInteractionArea(const InteractionAreaConfig& area) {
  Add(std::vector{CS_InteractableColliders{GetInteractionAreaColliderData(_transform, area)}});
}

void MapObjectBuilder::SetColliders(const CollidersConfig& type) {
  SetColliders(type.Colliders);
  SetInteractionArea(type.InteractionArea);
}

void MapObjectBuilder::StandOn(Engine::Entity hex) {
  GetWorld().At<CS_HexChildrenGO>(hex).push_back({*this});
  Add(C_ParentHex{hex});
}

bool MapObjectBuilder::ShowWithHex(HexCoords hex) {
  const int id = hex.ToId();
  if (IsOpen(GetWorld(), _parameters.Hexes.Find(id))) {
    Show();
    return true;
  }
  HideUntil({HexRequirement(id)});
  return false;
}

void MapObjectBuilder::Show() {
  Add(C_LockableShowState_Shown{});
}

void MapObjectBuilder::HideUntil(const std::vector<ItemAmount>& requirements) {
  GetWorld().Enable<CS_Collider>(*this, false);
  GetWorld().Enable<CS_InteractableColliders>(*this, false);
  AddOff(C_ClientShowTrackTag{});
  Add(C_LockableShowState_Hidden{}, ToBuffer<CS_ShowRequirements>(requirements));
  WaitForHexes<CS_ChildrenForShow, C_ShowTrackTag>(requirements);
}

void MapObjectBuilder::Unlock() {
  Add(C_LockableLockState_Unlocked{});
}

void MapObjectBuilder::LockUntil(const std::vector<ItemAmount>& requirements) {
  Add(C_LockableLockState_Locked{}, ToBuffer<CS_UnlockRequirements>(requirements));
  WaitForHexes<CS_ChildrenForUnlock, C_UnlockTrackTag>(requirements);
}

// The server looks at the object again whenever one of the closed hexes opens. Without any, it has to watch.
template <class Child, class TrackTag>
void MapObjectBuilder::WaitForHexes(const std::vector<ItemAmount>& requirements) {
  const std::vector<ItemAmount> closedHexes =
      GetUncompletedRequirementsByType(GetWorld(), requirements, ItemType::HexUnlocked);
  for (const ItemAmount& closed : closedHexes) {
    const Engine::Entity hex = _parameters.Hexes.Find(closed.Amount);
    if (hex) GetWorld().At<Child>(hex).push_back({*this});
  }
  if (closedHexes.empty()) Add(TrackTag{});
}

}  // namespace Varnholt::Common
