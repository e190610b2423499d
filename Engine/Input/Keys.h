#pragma once

#include <optional>
#include <set>
#include <string>
#include <utility>

namespace Engine {

// The keyboard, for developers and players at a desk. Keys are named by what they type or do on an English one: "w",
// "escape".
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

  // What was written in this frame, whichever keys that took. A '\b' takes a character back.
  const std::string& Written() const { return _written; }
  void Write(const std::string& text) { _waitingText += text; }

  // The text that somebody edits in this frame, if any: a phone shows its keyboard for it.
  const std::optional<std::string>& Edited() const { return _edited; }
  void Edit(const std::string& text) { _edited = text; }

  void BeginFrame() {
    _pressed = std::exchange(_waiting, {});
    _written = std::exchange(_waitingText, {});
    _edited = std::nullopt;
  }

 private:
  std::set<std::string> _held;
  std::set<std::string> _pressed;
  std::set<std::string> _waiting;
  std::string _written;
  std::string _waitingText;
  std::optional<std::string> _edited;
};

}  // namespace Engine
