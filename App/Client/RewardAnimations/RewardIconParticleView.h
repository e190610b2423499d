#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Render/Ui/Sprite.h"
#include "KW/Pooling/MonoPoolableObject.h"

namespace Engine {
class Image;
}

namespace Varnholt::Client {

// One of the pictures that fly from a reward to where it is kept.
class RewardIconParticleView final : public KW::MonoPoolableObject {
 public:
  static const Engine::Record& Description();

  void SetIcon(const Engine::AssetRef<Engine::Sprite>& icon);

 private:
  Engine::Ref<Engine::Image> _icon;
};

}  // namespace Varnholt::Client
