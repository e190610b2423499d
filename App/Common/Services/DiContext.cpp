#include "App/Common/Services/DiContext.h"

#include <algorithm>

#include "Engine/Ecs/World.h"

namespace Varnholt::Common {

DiContext& ServicesOf(Engine::World& world) {
  return world.Service<DiContext>();
}

DiContext::DiContext() {
  static int made = 0;
  _number = ++made;
  Add(*this);
}

void DiContext::AddImplementer(Key type, void* service) {
  std::vector<void*>& implementers = _byInterface[type];
  if (std::find(implementers.begin(), implementers.end(), service) == implementers.end()) {
    implementers.push_back(service);
  }
}

const std::vector<void*>& DiContext::Implementers(Key type) const {
  static const std::vector<void*> none;
  const auto found = _byInterface.find(type);
  return found != _byInterface.end() ? found->second : none;
}

void DiContext::Inject(IInjectable& object) {
  if (object._injectedIn == _number) return;
  object.Inject(*this);
  // The mark comes last, so that an object whose injection failed gets another chance.
  object._injectedIn = _number;
}

}  // namespace Varnholt::Common
