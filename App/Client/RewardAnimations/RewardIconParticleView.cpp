/*
 * A pooled picture whose sprite is swapped through SetIcon, so that one instance can serve
 * different rewards.
 */
#include "App/Client/RewardAnimations/RewardIconParticleView.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(RewardIconParticleView, _icon);

void RewardIconParticleView::SetIcon(const Engine::AssetRef<Engine::Sprite>& icon) {
  _icon->SetSprite(icon);
}

}  // namespace Varnholt::Client
