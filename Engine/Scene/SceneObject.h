#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "Engine/Scene/Component.h"
#include "Engine/Scene/Transform.h"

namespace Engine {

class Scene;

enum class Placement { KeepLocal, KeepWorld };

// A node of the scene's tree: a name, a place, an active flag, a render layer and components.
class SceneObject final : public Referable {
 public:
  // The root of a tree of its own, outside of every scene: a template, or a tree under construction. None of
  // its components run.
  static std::unique_ptr<SceneObject> MakeApart(std::string name);
  ~SceneObject() override;

  Scene& GetScene() const;
  // Unique among live objects and templates.
  int Id() const { return _id; }
  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }
  int Layer() const { return _layer; }
  void SetLayer(int layer) { _layer = layer; }
  void SetLayerOfSubtree(int layer);

  Transform& GetTransform() { return _transform; }
  const Transform& GetTransform() const { return _transform; }

  // Tree. Children are owned; their order is the order of drawing and of layout.
  SceneObject* Parent() const { return _parent; }
  bool IsBelow(const SceneObject& other) const;
  void SetParent(SceneObject& parent, Placement placement = Placement::KeepLocal);
  size_t ChildCount() const { return _children.size(); }
  SceneObject& Child(size_t index) const { return *_children[index]; }
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  // This object and all below it, parents first.
  std::vector<SceneObject*> Subtree();
  SceneObject& AddChild(std::string name);
  // Takes over a tree that was made apart. Its life begins here.
  SceneObject& AddChild(std::unique_ptr<SceneObject> tree);
  // "Panel/Button" below this object, or null.
  SceneObject* FindByPath(std::string_view path) const;
  // The names from the root of the tree down to this object.
  std::string Path() const;

  // The object's own flag, and whether all of its parents are active too.
  bool IsActive() const { return _isActive; }
  bool IsActiveInTree() const { return _isActiveInTree; }
  void SetActive(bool active);

  // The first destroys the object at the end of the frame, the second at once.
  void Destroy();
  void DestroyNow();

  // Components. A subclass counts as its base.
  template <std::derived_from<Component> T, class... Args>
  T& Add(Args&&... args) {
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    T& added = *component;
    Add(std::move(component));
    return added;
  }
  template <std::derived_from<Component> T>
  void Add(std::unique_ptr<T> component) {
    const bool hasFrameSteps = Component::HasFrameSteps<T>();
    Take(std::move(component), hasFrameSteps);
  }
  // Only in a tree that was made apart, where no hooks are due.
  void Remove(Component& component);
  void Remove(SceneObject& child);

  template <class T>
  T* Find() const {
    for (const std::unique_ptr<Component>& component : _components) {
      if (T* const found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  // The first T in this object or below it, inactive ones included.
  template <class T>
  T* FindInTree() const {
    if (T* const found = Find<T>()) return found;
    for (const std::unique_ptr<SceneObject>& child : _children) {
      if (T* const found = child->FindInTree<T>()) return found;
    }
    return nullptr;
  }
  // The nearest T in this object or above it.
  template <class T>
  T* FindInParents() const {
    for (const SceneObject* object = this; object; object = object->_parent) {
      if (T* const found = object->Find<T>()) return found;
    }
    return nullptr;
  }
  template <class T, class Visit>
  void VisitTree(const Visit& visit) const {
    for (size_t i = 0; i < _components.size(); ++i) {
      if (T* const found = dynamic_cast<T*>(_components[i].get())) visit(*found);
    }
    for (size_t i = 0; i < _children.size(); ++i) _children[i]->VisitTree<T>(visit);
  }
  const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

 private:
  friend class Scene;

  enum class Stage { Going, Ending, Over };

  explicit SceneObject(std::string name);

  const SceneObject& TreeRoot() const;
  void MoveBelow(SceneObject& parent);
  SceneObject& Take(std::unique_ptr<SceneObject> child);
  std::unique_ptr<SceneObject> Release(SceneObject& child);
  void NotifyChildrenChanged();
  void Take(std::unique_ptr<Component> component, bool hasFrameSteps);
  // Runs the hooks that a change of an active flag or of the parent has made due.
  void UpdateActivity();
  void SpreadActivity(std::vector<SceneObject*>& changed);
  static void VisitComponents(const std::vector<SceneObject*>& objects, void (Component::*visit)());
  void EndLives();

  // Only the root of a scene has one.
  Scene* _scene = nullptr;
  int _id;
  std::string _name;
  int _layer = 0;
  Stage _stage = Stage::Going;
  bool _isActive = true;
  bool _isActiveInTree = false;
  SceneObject* _parent = nullptr;
  Transform _transform;
  std::vector<std::unique_ptr<Component>> _components;
  std::vector<std::unique_ptr<SceneObject>> _children;
};

}  // namespace Engine
