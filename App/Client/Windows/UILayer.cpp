#include "App/Client/Windows/UILayer.h"

#include <algorithm>

#include "Engine/App/Application.h"

namespace Varnholt::Client {

bool IsCovered(const glm::vec2& pixel, UILayer layer) {
  return std::ranges::any_of(Engine::Application::Current().GetInterface().HitsAt(pixel),
                             [layer](const Engine::SceneObject* hit) {
                               const Engine::Canvas* const canvas = Engine::Canvas::Above(*hit);
                               return canvas && canvas->Root().SortingOrder() >= static_cast<int>(layer);
                             });
}

}  // namespace Varnholt::Client
