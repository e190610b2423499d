#pragma once

#include <gmock/gmock.h>

#include "App/Client/Scene/SceneObjectsRegistry.h"
#include "App/Client/Ui/UIManager.h"
#include "Engine/App/Application.h"
#include "Engine/Scene/Prefab.h"
#include "Tests/ProjectFile.h"
#include "Tests/TemporaryFolder.h"

namespace Varnholt::Client {

// The game's scene with its windows, without a map.
class InterfaceTest : public testing::Test {
 protected:
  InterfaceTest()
      : Registry(*App.GetAssets()
                      .Get<Engine::Prefab>("GameScene")
                      ->Instantiate(App.GetScene().Root())
                      .Find<SceneObjectsRegistry>()),
        UI(Common::ManagerFactory::Get<UIManager>()) {
    UI.Init(Registry, App.GetAssets());
    RunFrames(2);
  }
  ~InterfaceTest() override { Common::ManagerFactory::Instance().Clear(); }

  // A test with a world lets that go on, too.
  virtual void RunFrame() { App.RunFrame(1.0 / 60); }
  void RunFrames(int count) {
    for (int i = 0; i < count; ++i) RunFrame();
  }
  // False when it never comes true.
  bool Until(const std::function<bool()>& condition) {
    for (int i = 0; i < 1200 && !condition(); ++i) RunFrame();
    return condition();
  }
  // Long enough for windows and all else that moves, should they take more time one day.
  void Settle() { RunFrames(300); }
  // Throws where a player could not press it.
  void Tap(const std::string& path) {
    const glm::vec2 point = App.GetInterface().FindTapPoint(path);
    App.GetTouches().Press(0, point);
    App.GetTouches().Release(0, point);
    RunFrames(2);
  }

 private:
  Engine::TemporaryFolder _folder;

 protected:
  Engine::Application App{{ProjectFile("Content"), _folder.Path()}};
  SceneObjectsRegistry& Registry;
  UIManager& UI;
};

}  // namespace Varnholt::Client
