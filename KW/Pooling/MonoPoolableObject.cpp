#include "KW/Pooling/MonoPoolableObject.h"

#include "Engine/Scene/ComponentClass.h"

namespace KW {

DESCRIBE_COMPONENT(MonoPoolableObject);

void MonoPoolableObject::OnSpawned() {
  Object().SetActive(true);
}
void MonoPoolableObject::OnDespawned() {
  Object().SetActive(false);
}

}  // namespace KW
