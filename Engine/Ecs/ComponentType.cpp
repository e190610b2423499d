#include "Engine/Ecs/ComponentType.h"

#include <fmt/core.h>

#include <stdexcept>

#include "Engine/Core/TypeName.h"

namespace Engine {
namespace {

std::vector<std::unique_ptr<const ComponentType>>& AllTypes() {
  static std::vector<std::unique_ptr<const ComponentType>> types;
  return types;
}

}  // namespace

const ComponentType& Register(const std::type_info& name, ComponentType type) {
  type.Name = ShortTypeName(name);
  type.Number = static_cast<int>(AllTypes().size());
  if (type.Number == ComponentType::MostTypes) {
    throw std::length_error(fmt::format("{} is one type of component too many", type.Name));
  }
  return *AllTypes().emplace_back(std::make_unique<const ComponentType>(std::move(type)));
}

const ComponentType& ComponentAt(int number) {
  return *AllTypes()[number];
}

void RequireObject(const void* object, const ComponentType& type) {
  if (!object) throw std::invalid_argument(fmt::format("{} is added without its object", type.Name));
}

}  // namespace Engine
