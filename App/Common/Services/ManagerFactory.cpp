#include "App/Common/Services/ManagerFactory.h"

#include "Engine/Core/Log.h"

namespace Varnholt::Common {

ManagerFactory& ManagerFactory::Instance() {
  static ManagerFactory factory;
  return factory;
}

void ManagerFactory::ResetWhere(IResettableModule* (*select)(IManager&)) {
  // The loop goes by index, because a reset may ask for a manager that does not exist yet.
  for (size_t i = 0; i < _managers.size(); ++i) {
    if (IResettableModule* const module = select(*_managers[i])) {
      Engine::Guard("ManagerFactory", [module] { module->Reset(); });
    }
  }
}

void ManagerFactory::Clear() {
  _byType.clear();
  while (!_managers.empty()) _managers.pop_back();
}

}  // namespace Varnholt::Common
