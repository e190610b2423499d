#include "App/Client/Obstacles/MaterialAlphaChanger.h"

#include "Engine/Render/Models/Model.h"
#include "Engine/Scene/ComponentClass.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(MaterialAlphaChanger, _renderer, _changeEase, _completeOnKill, _materialAlphaPropertyName);

void MaterialAlphaChanger::SetAlpha(float value, double seconds, std::function<void()> finished) {
  _completeOnKill ? _change.CompleteAndKill() : _change.Kill();
  const int property = Engine::Material::HashOf(_materialAlphaPropertyName);
  _change = Engine::Animate(
                *_renderer, [property](Engine::Model& model) { return model.OwnMaterial().Get(property); },
                [property](Engine::Model& model, float alpha) { model.OwnMaterial().Set(property, alpha); },
                ChangeFinishValue(value), seconds)
                .Ease(_changeEase)
                .TiedTo(Object())
                .OnCompleted(std::move(finished));
}

}  // namespace Varnholt::Client
