/*
 * Tints the rays but keeps the alpha of each, so the alpha of the given colour has no effect.
 */
#include "App/Client/Widgets/LightRays.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Slab.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(LightRays, _rays);

void LightRays::SetColor(const Engine::Color& color) {
  for (const Engine::Ref<Engine::Slab>& ray : _rays) ray->SetColor(color.WithAlpha(ray->Alpha()));
}

}  // namespace Varnholt::Client
