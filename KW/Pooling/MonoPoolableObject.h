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

  // The object was taken from the pool, but is not yet at its place. The base activates it.
  virtual void OnSpawned();
  // The object was given back. This is also the first call for copies that are made ahead, so it must work
  // for an object that nobody has used. The base deactivates the object.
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
