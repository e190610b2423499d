#pragma once

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Engine/Ui/Rect.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {

// A running game with the content's fonts, in which interfaces are written as prefabs. The screen has one
// pixel for each unit of a canvas, and nothing covers it.
class UiTest : public testing::Test {
 protected:
  UiTest() { App.GetScreen().Resize({1080, 1920}); }

  // Shows the tree below the scene's root.
  SceneObject& Show(const std::string& json) {
    _folder.Write("Test.json", json);
    _prefabs.push_back(std::make_unique<Prefab>(App.GetAssets(), _folder.Path() / "Test.json"));
    return _prefabs.back()->Instantiate(App.GetScene().Root());
  }
  // Children of a canvas that fills the screen.
  SceneObject& ShowOnCanvas(const std::string& children) {
    return Show(R"({"name": "Screen", "Canvas": {}, "children": [)" + children + "]}");
  }
  SceneObject& At(const std::string& path) {
    SceneObject* const found = App.GetScene().Root().FindByPath(path);
    if (!found) throw std::runtime_error("Nothing is at " + path);
    return *found;
  }
  Rect& RectAt(const std::string& path) { return Rect::Of(At(path)); }

  void RunFrames(int count = 1) {
    for (int i = 0; i < count; ++i) App.RunFrame(1.0 / 60);
  }
  void Tap(const glm::vec2& pixel, int finger = 0) {
    App.GetTouches().Press(finger, pixel);
    App.GetTouches().Release(finger, pixel);
    RunFrames(2);
  }
  void Drag(const std::vector<glm::vec2>& way, int finger = 0) {
    App.GetTouches().Press(finger, way.front());
    RunFrames();
    for (const glm::vec2& pixel : way) {
      App.GetTouches().Move(finger, pixel);
      RunFrames();
    }
    App.GetTouches().Release(finger, way.back());
    RunFrames();
  }

 private:
  TemporaryFolder _folder;

 protected:
  Application App{{ProjectFile("Content"), _folder.Path()}};

 private:
  std::vector<std::unique_ptr<Prefab>> _prefabs;
};

MATCHER_P4(IsBox, left, bottom, right, top, "") {
  *result_listener << "is " << arg.Min.x << " " << arg.Min.y << " " << arg.Max.x << " " << arg.Max.y;
  const Bounds wanted{{left, bottom}, {right, top}};
  return glm::all(glm::lessThan(glm::abs(arg.Min - wanted.Min), glm::vec2(0.01f))) &&
         glm::all(glm::lessThan(glm::abs(arg.Max - wanted.Max), glm::vec2(0.01f)));
}

}  // namespace Engine
