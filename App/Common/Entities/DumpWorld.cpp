#include "App/Common/Entities/DumpWorld.h"

#include <fmt/core.h>

#include <cmath>
#include <glm/trigonometric.hpp>
#include <map>

#include "App/Common/Components/Colliders.h"
#include "App/Common/Components/Hero.h"
#include "App/Common/Saves/InventorySerializable.h"
#include "Engine/Ecs/World.h"
#include "Engine/Records/Json.h"
#include "Vocabulary/C_Transform.h"

namespace Varnholt::Common {
namespace {

using Engine::JsonValue;

JsonValue DumpPlace(const C_Transform& place) {
  const glm::vec3 forward = place.Forward();
  return JsonValue::Object{
      {"Position", JsonValue::List{place.Position.x, place.Position.y, place.Position.z}},
      {"Angle", std::round(glm::degrees(std::atan2(forward.x, forward.z)))}};
}

JsonValue DumpCollider(const ColliderData& collider) {
  JsonValue dump = DumpPlace(collider.Transform);
  dump["Type"] = Engine::EnumName(collider.ColliderType);
  dump["Size"] = JsonValue::List{collider.WidthOrRadius, collider.HeightOrAngle};
  return dump;
}

// Components that are no records, but worth seeing.
const std::map<std::string, JsonValue (*)(const void*)> Dumps{
    {Engine::ShortTypeName(typeid(C_Transform)),
     [](const void* object) { return DumpPlace(*static_cast<const C_Transform*>(object)); }},
    {Engine::ShortTypeName(typeid(CS_Collider)),
     [](const void* object) { return DumpCollider(static_cast<const CS_Collider*>(object)->Collider); }},
    {Engine::ShortTypeName(typeid(CS_InteractableColliders)),
     [](const void* object) {
       return DumpCollider(static_cast<const CS_InteractableColliders*>(object)->Collider);
     }},
    {Engine::ShortTypeName(typeid(C_Inventory)),
     [](const void* object) {
       return ToJson(SerializeInventory(*static_cast<const C_Inventory*>(object)->Inventory),
                     Engine::JsonForm::Design);
     }},
    {Engine::ShortTypeName(typeid(C_EquipmentInventory)),
     [](const void* object) {
       return ToJson(
           SerializeInventory(*static_cast<const C_EquipmentInventory*>(object)->EquipmentInventory),
           Engine::JsonForm::Design);
     }},
};

JsonValue DumpObject(const Engine::ComponentType& type, const void* object) {
  if (const auto dump = Dumps.find(type.Name); dump != Dumps.end()) return dump->second(object);
  return type.Description ? ToJson(*type.Description(), object, Engine::JsonForm::Design) : JsonValue();
}

// The objects of a component: null for a tag, a list for a buffer.
JsonValue DumpObjects(const Engine::World::Component& component) {
  const Engine::ComponentObjects& objects = component.Objects;
  if (component.Type.Size == 0) return {};
  if (!Includes(component.Type.Kind, Engine::Buffer)) return DumpObject(component.Type, objects[0]);
  JsonValue::List elements;
  for (size_t i = 0; i < objects.Count; ++i) elements.push_back(DumpObject(component.Type, objects[i]));
  return elements;
}

}  // namespace

void SpellOutInfinities(JsonValue& json) {
  if (const double* const number = json.As<double>(); number && !std::isfinite(*number)) {
    json = fmt::format("{}", *number);
  } else if (JsonValue::List* const list = json.As<JsonValue::List>()) {
    for (JsonValue& element : *list) SpellOutInfinities(element);
  } else if (JsonValue::Object* const object = json.As<JsonValue::Object>()) {
    for (auto& [name, value] : *object) SpellOutInfinities(value);
  }
}

JsonValue DumpWorld(Engine::World& world) {
  JsonValue entities = JsonValue::List{};
  for (const Engine::Entity entity : world.Entities()) {
    JsonValue& dump = entities.Append(JsonValue::Object{});
    dump["index"] = entity.Index;
    dump["name"] = world.NameOf(entity);
    if (!world.IsAlive(entity)) dump["destroyed"] = true;
    JsonValue& components = dump["components"] = JsonValue::Object{};
    for (const Engine::World::Component& component : world.ComponentsOf(entity)) {
      JsonValue& shown = components[component.Type.Name] = DumpObjects(component);
      if (!component.IsEnabled) shown = JsonValue::Object{{"enabled", false}, {"fields", std::move(shown)}};
    }
  }
  SpellOutInfinities(entities);
  return entities;
}

}  // namespace Varnholt::Common
