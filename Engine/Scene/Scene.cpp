/*
 * Runs the frame steps of components, ends marked objects and passes application events to enabled
 * components. The lists of components hold plain pointers, so DestroyMarked strips them of ended
 * components before it frees the objects in _gone.
 */
#include "Engine/Scene/Scene.h"

#include <utility>

namespace Engine {

Scene::Scene() : _root(SceneObject::MakeApart("")) {
  // A root counts as active only with a scene, so this precedes UpdateActivity.
  _root->_scene = this;
  _root->UpdateActivity();
}

Scene::~Scene() {
  while (_root->ChildCount() > 0) _root->Child(_root->ChildCount() - 1).DestroyNow();
  DestroyMarked();
}

void Scene::RunFrame() {
  // The list is emptied first, so what is added to it meanwhile waits for the next frame.
  for (Component* const component : std::exchange(_starting, {})) component->StartIfDue();
  const size_t count = _stepping.size();
  // An index survives when a hook makes the list grow, and the fixed count leaves newcomers out.
  for (size_t i = 0; i < count; ++i) {
    Component& component = *_stepping[i];
    if (component._wasStarted && component._isEnabled) component.Run([&] { component.OnFrame(); });
  }
}

void Scene::DestroyMarked() {
  // Hooks may mark more objects, which this loop still reaches. An object marked twice is ended
  // once, because DestroyNow ignores it the second time.
  for (size_t i = 0; i < _marked.size(); ++i) _marked[i]->DestroyNow();
  _marked.clear();
  if (_gone.empty()) return;
  const auto isGone = [](const Component* component) {
    return component->_object->_stage == SceneObject::Stage::Over;
  };
  std::erase_if(_starting, isGone);
  std::erase_if(_stepping, isGone);
  // A destructor may destroy more.
  std::exchange(_gone, {}).clear();
}

// Collects first, because hooks may change the tree. Components destroyed meanwhile remain
// readable in _gone.
void Scene::Notify(const std::function<void(Component&)>& hook) {
  std::vector<Component*> components;
  _root->VisitTree<Component>([&](Component& component) { components.push_back(&component); });
  for (Component* const component : components) {
    if (component->_isEnabled) component->Run([&] { hook(*component); });
  }
}

void Scene::NotifyPause(bool isPaused) {
  Notify([&](Component& component) { component.OnApplicationPause(isPaused); });
}

void Scene::NotifyFocus(bool hasFocus) {
  Notify([&](Component& component) { component.OnApplicationFocus(hasFocus); });
}

void Scene::NotifyQuit() {
  Notify([](Component& component) { component.OnApplicationQuit(); });
}

}  // namespace Engine
