#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
}

namespace KW {

class PrefabPool;

// The component on the root of a prefab whose copies are used again. A copy keeps what its hooks do not
// reset.
class MonoPoolableObject : public Engine::Component {
 public:
  static const Engine::Record& Description();

  // Taken from the pool, but not yet at its place. The base activates the object.
  virtual void OnSpawned();
  // Given back. Copies that are made ahead begin with it, so it must bear an object that nobody has used. The
  // base deactivates the object.
  virtual void OnDespawned();

  // Tells callbacks that come late whether the object still is with the one who has it now:
  //
  //   assets.Load(key, [this, binding = Binding()](const AssetLoad& load) {
  //     if (binding) Show(load);
  //   });
  class BindingRef {
   public:
    explicit operator bool() const { return _object && _object->_binding == _number; }

   private:
    friend class MonoPoolableObject;

    explicit BindingRef(MonoPoolableObject& object) : _object(object), _number(object._binding) {}

    Engine::Ref<MonoPoolableObject> _object;
    int _number;
  };
  BindingRef Binding() { return BindingRef(*this); }

 private:
  friend class PrefabPool;

  // Raised whenever the object is taken or given back.
  int _binding = 0;
};

}  // namespace KW
