#pragma once

#include <string>
#include <string_view>

namespace Engine {

// A small picture of the interface, such as an icon. It can be named, compared and assigned without graphics;
// the renderer draws it when it is first seen.
class Sprite {
 public:
  static constexpr std::string_view AssetKind = "Sprite";

  explicit Sprite(std::string key) : _key(std::move(key)) {}

  const std::string& Key() const { return _key; }

 private:
  std::string _key;
};

}  // namespace Engine
