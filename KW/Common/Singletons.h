#pragma once

#include <fmt/format.h>

#include <memory>
#include <stdexcept>

#include "Engine/Core/TypeName.h"
#include "Engine/Scene/SceneObject.h"

// Bases for classes of which there is one object. What others shall be able to replace, in a test or in
// another world, is a service instead.
namespace KW {

// Made when it is first asked for, and kept until the program ends.
//
//   class Names final : public Singleton<Names> {};
//   Names::Instance().Add("Anna");
template <class T>
class Singleton {
 public:
  Singleton(const Singleton&) = delete;
  Singleton& operator=(const Singleton&) = delete;

  static T& Instance() {
    if (!_instance) _instance = std::make_unique<T>();
    return *_instance;
  }

 protected:
  // Throws when there already is an instance.
  Singleton() {
    if (_instance) {
      throw std::logic_error(
          fmt::format("Singleton for {} already exists", Engine::ShortTypeName(typeid(T))));
    }
  }

 private:
  static inline std::unique_ptr<T> _instance;
};

// A component of which one lives at a time. A second one is destroyed with its object as soon as it is
// created.
template <class T>
class MonoSingleton : public Engine::Component {
 public:
  // Null while none lives.
  static T* Instance() { return _instance.Get(); }

 protected:
  // An override calls this one first.
  void OnCreated() override {
    if (_instance) {
      Object().Destroy();
      throw std::logic_error(
          fmt::format("It's singleton. Remove component from {} gameobject", Object().Path()));
    }
    _instance = static_cast<T*>(this);
  }

 private:
  static inline Engine::Ref<T> _instance;
};

// Settings that are handed in at the start. The caller keeps them alive.
template <class T>
class ScriptableObjectInitializableSigleton : public Engine::Referable {
 public:
  static void Initialize(T& asset) { _instance = asset; }
  // Throws before Initialize, and when the settings are gone.
  static T& Instance() {
    if (_instance) return *_instance;
    throw std::logic_error(fmt::format("{} has to be initialized. Use {} method first.",
                                       Engine::FullTypeName(typeid(T)), "Initialize"));
  }

 protected:
  ScriptableObjectInitializableSigleton() {
    if (_instance) throw std::logic_error("It's sigleton.");
  }

 private:
  static inline Engine::Ref<T> _instance;
};

}  // namespace KW
