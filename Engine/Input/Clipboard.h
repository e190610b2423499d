#pragma once

#include <functional>
#include <string>
#include <utility>

namespace Engine {

// A text that goes from one program to another. Without a device that has one, it stays in the game.
class Clipboard {
 public:
  struct Device {
    std::function<std::string()> Read;
    std::function<void(const std::string&)> Write;
  };

  std::string Text() const { return _device.Read ? _device.Read() : _text; }
  void SetText(const std::string& text) {
    _text = text;
    if (_device.Write) _device.Write(text);
  }
  void UseThatOf(Device device) { _device = std::move(device); }

 private:
  std::string _text;
  Device _device;
};

}  // namespace Engine
