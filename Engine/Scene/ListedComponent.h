#pragma once

#include <vector>

#include "Engine/Scene/Component.h"

namespace Engine {

// A component whose active ones are visited together, for example to be drawn. T is the class that derives
// from this one; an override of its hooks calls these too.
template <class T>
class ListedComponent : public Component {
 public:
  // In no particular order.
  static const std::vector<T*>& AllActive() { return List(); }

 protected:
  void OnEnabled() override {
    _place = List().size();
    List().push_back(static_cast<T*>(this));
  }
  void OnDisabled() override {
    T* const last = List().back();
    List()[_place] = last;
    last->ListedComponent::_place = _place;
    List().pop_back();
  }

 private:
  static std::vector<T*>& List() {
    static std::vector<T*> list;
    return list;
  }

  size_t _place = 0;
};

}  // namespace Engine
