#pragma once

#include <memory>
#include <type_traits>
#include <typeinfo>

namespace Engine {

// An object that others may watch with a Ref. Its address stays the same for its whole life.
class Referable {
 public:
  Referable() = default;
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

 protected:
  virtual ~Referable() { EndLife(); }

  // From here on every Ref to this object reads as none. The destructor calls it; an object whose last
  // callbacks must already count as gone calls it earlier.
  void EndLife() {
    if (_alive) *_alive = false;
  }

 private:
  template <class>
  friend class Ref;

  std::shared_ptr<bool> Life() const {
    if (!_alive) _alive = std::make_shared<bool>(true);
    return _alive;
  }

  mutable std::shared_ptr<bool> _alive;
};

// Throws an error that names the class. `pointer` is the type of a pointer to it, for which the class need
// only be declared.
[[noreturn]] void FailForMissing(const std::type_info& pointer);

// A weak handle: reads as none once its object is destroyed. Using it all the same throws an error,
// which ends only the current call.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : _target(target), _alive(target ? target->Life() : nullptr) {}
  Ref(T& target) : Ref(&target) {}
  template <class Derived>
  requires std::is_convertible_v<Derived*, T*> Ref(const Ref<Derived>& other) : Ref(other.Get()) {}

  T* Get() const { return _alive && *_alive ? _target : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (T* const target = Get()) return *target;
    FailForMissing(typeid(T*));
  }
  explicit operator bool() const { return Get() != nullptr; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }

 private:
  T* _target = nullptr;
  std::shared_ptr<bool> _alive;
};

}  // namespace Engine
