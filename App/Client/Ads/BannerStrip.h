#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Record;
class Rect;
}  // namespace Engine

namespace Varnholt::Client {

// Black ground under the ad banner, down to the edge of the screen. It keeps touches that miss the ad from
// what lies below.
class BannerStrip final : public Engine::Component {
 public:
  static const Engine::Record& Description();

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Rect> _strip;
};

}  // namespace Varnholt::Client
