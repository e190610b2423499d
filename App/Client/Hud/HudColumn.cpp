#include "App/Client/Hud/HudColumn.h"

#include <algorithm>

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/SceneObject.h"
#include "Engine/Ui/Rect.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(HudColumn);

void HudColumn::OnFrame() {
  // The time left hangs over the lower edge of a button.
  constexpr float Overhang = 24;
  Engine::Rect& column = Engine::Rect::Of(Object());
  const float room = column.Parent()->Size().y + column.Position().y - Overhang;
  const float scale = std::min(room / std::max(column.Size().y, 1.0f), 1.0f);
  if (scale != Object().GetTransform().LocalScale().x) Object().GetTransform().SetLocalScale(scale);
}

}  // namespace Varnholt::Client
