/*
 * Keeps the catalogue of component classes, which is filled at registration and searched by name
 * or by the type of a living component.
 */
#include "Engine/Scene/ComponentClass.h"

#include <fmt/core.h>

#include <stdexcept>
#include <unordered_map>

namespace Engine {
namespace {

struct Catalogue {
  std::map<std::string, ComponentClass, std::less<>> ByName;
  std::unordered_map<std::type_index, const ComponentClass*> ByType;
};

// Classes register before main begins, in any order.
Catalogue& AllClasses() {
  // Made at first use, so it exists whichever file registers first.
  static Catalogue catalogue;
  return catalogue;
}

}  // namespace

bool RegisterComponentClass(ComponentClass added) {
  Catalogue& catalogue = AllClasses();
  const std::string name = added.Name;
  const auto [place, isNew] = catalogue.ByName.emplace(name, std::move(added));
  if (!isNew) throw std::logic_error(fmt::format("Two classes of components are called {}", name));
  // ByType may point into ByName because a std::map never moves its entries.
  return catalogue.ByType.emplace(place->second.Type, &place->second).second;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
  const auto found = AllClasses().ByName.find(name);
  return found != AllClasses().ByName.end() ? &found->second : nullptr;
}

const ComponentClass* ComponentClass::Of(const Component& component) {
  // typeid looks through the reference to the object's actual class, so a derived component needs
  // its own registration.
  const auto found = AllClasses().ByType.find(typeid(component));
  return found != AllClasses().ByType.end() ? found->second : nullptr;
}

}  // namespace Engine
