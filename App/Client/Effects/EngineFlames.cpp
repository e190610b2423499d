#include "App/Client/Effects/EngineFlames.h"

#include "Engine/Motion/TransformTweens.h"

namespace Varnholt::Client {

void EngineFlames::Burn(Engine::SceneObject& parent,
                        const std::vector<Engine::Ref<Engine::SceneObject>>& flames, double seconds) {
  constexpr float Full = 1.8f, Low = 0.5f;
  _burning.Kill();
  parent.SetActive(true);
  _burning = Engine::Sequence().TiedTo(parent).OnCompleted([&parent] { parent.SetActive(false); });
  for (const auto& flame : flames) _burning.Insert(0, Engine::ScaleTo(*flame, Low, seconds).From(Full));
  if (seconds == 0) _burning.Complete();
}

}  // namespace Varnholt::Client
