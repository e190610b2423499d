#pragma once

#include <set>
#include <string>

namespace Engine {

// The keyboard, for developers and players at a desk. Keys are named by what they type or do: "w", "escape".
class Keys {
 public:
  bool IsHeld(const std::string& key) const { return _held.contains(key); }
  // Went down in this frame.
  bool IsPressed(const std::string& key) const { return _pressed.contains(key); }

  void Press(const std::string& key) {
    if (_held.insert(key).second) _waiting.insert(key);
  }
  void Release(const std::string& key) { _held.erase(key); }
  void ReleaseAll() { _held.clear(); }

  void BeginFrame() {
    _pressed.clear();
    _pressed.swap(_waiting);
  }

 private:
  std::set<std::string> _held;
  std::set<std::string> _pressed;
  std::set<std::string> _waiting;
};

}  // namespace Engine
