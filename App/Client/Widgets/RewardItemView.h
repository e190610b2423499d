#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class Text;
}  // namespace Engine
namespace Varnholt::Common {
struct ItemAmount;
}

namespace Varnholt::Client {

// One thing of a reward, and how much of it: "x10".
class RewardItemView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const Common::ItemAmount& reward);

 private:
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _text;
};

}  // namespace Varnholt::Client
