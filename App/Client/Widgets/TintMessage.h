#pragma once

#include <string>
#include <string_view>

namespace Engine {
class SceneObject;
}

namespace Varnholt::Client {

// A short notice that pops up over an element of the interface, such as "Not enough resources" over the
// button that was pressed, and soon leaves by itself. A new one takes the place of the old one.
void ShowTintMessage(Engine::SceneObject& anchor, const std::string& text);
void CloseTintMessage(Engine::SceneObject& anchor);
// The same over all windows, for what belongs to no element. The text is one of the table UI.
void ShowNotice(std::string_view textKey);

}  // namespace Varnholt::Client
