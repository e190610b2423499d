/*
 * Keeps the tree of objects: parents own their children, and activity and the end of life spread
 * downward. A tree made apart has no scene and stays inactive until AddChild puts it below an
 * active parent, which creates and enables its components. UpdateActivity settles the flags of the
 * subtree before it calls a component, so hooks see a consistent tree. An object goes from Going
 * through Ending to Over when destroyed itself, while its descendants turn Over along with it; its
 * memory waits in the scene's _gone.
 */
#include "Engine/Scene/SceneObject.h"

#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "Engine/Scene/Scene.h"

namespace Engine {
namespace {

int lastId = 0;

}  // namespace

SceneObject::SceneObject(std::string name) : _id(++lastId), _name(std::move(name)), _transform(*this) {}
SceneObject::~SceneObject() = default;

std::unique_ptr<SceneObject> SceneObject::MakeApart(std::string name) {
  return std::unique_ptr<SceneObject>(new SceneObject(std::move(name)));
}

Scene& SceneObject::GetScene() const {
  // The scene is stored on the root alone, so it is found by climbing and moving a subtree needs
  // no update of it.
  Scene* const scene = TreeRoot()._scene;
  if (!scene) throw std::logic_error(fmt::format("{} is in no scene", Path()));
  return *scene;
}

void SceneObject::SetLayerOfSubtree(int layer) {
  _layer = layer;
  for (const std::unique_ptr<SceneObject>& child : _children) child->SetLayerOfSubtree(layer);
}

const SceneObject& SceneObject::TreeRoot() const {
  const SceneObject* object = this;
  while (object->_parent) object = object->_parent;
  return *object;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  const SceneObject* object = _parent;
  while (object && object != &other) object = object->_parent;
  return object != nullptr;
}

void SceneObject::SetParent(SceneObject& parent, Placement placement) {
  if (&parent == _parent) return;
  // Refuses to move a root, to form a cycle, or to cross into another tree.
  if (!_parent || &parent == this || parent.IsBelow(*this) || &parent.TreeRoot() != &TreeRoot()) {
    throw std::logic_error(fmt::format("{} cannot be moved to {}", Path(), parent.Path()));
  }
  if (placement == Placement::KeepWorld) {
    // World values are read before the move, as they depend on the parent. An object at world x 12
    // that moves below an unrotated, unscaled parent at x 5 ends with local x 7.
    const glm::vec3 position = _transform.Position();
    const glm::quat rotation = _transform.Rotation();
    const glm::vec3 scale = _transform.Scale();
    MoveBelow(parent);
    _transform.SetPosition(position);
    _transform.SetRotation(rotation);
    _transform.SetScale(scale);
  } else {
    MoveBelow(parent);
  }
  // Comes after the placement, so hooks that the new parent's activity sets off find the object in
  // its final place.
  UpdateActivity();
}

void SceneObject::MoveBelow(SceneObject& parent) {
  parent.Take(_parent->Release(*this));
  _transform.MarkChanged();
}

// The child must be in the list, as the result of the search is used unchecked. Ownership passes
// to the caller.
std::unique_ptr<SceneObject> SceneObject::Release(SceneObject& child) {
  // Searched from the end, because many children are cleared from last to first.
  const auto found =
      std::find_if(_children.rbegin(), _children.rend(),
                   [&](const std::unique_ptr<SceneObject>& item) { return item.get() == &child; });
  std::unique_ptr<SceneObject> released = std::move(*found);
  // A reverse iterator's base lies one past its element, hence the step. For the last of three
  // children, base() is 3 and that of the next is 2, the slot to erase.
  _children.erase(std::next(found).base());
  child._parent = nullptr;
  NotifyChildrenChanged();
  return released;
}

SceneObject& SceneObject::Take(std::unique_ptr<SceneObject> child) {
  child->_parent = this;
  SceneObject& taken = *_children.emplace_back(std::move(child));
  if (Placer* const placer = taken._transform.GetPlacer()) placer->OnParentChanged();
  NotifyChildrenChanged();
  return taken;
}

void SceneObject::NotifyChildrenChanged() {
  if (Placer* const placer = _transform.GetPlacer()) placer->OnChildrenChanged();
}

// A root has no siblings and yields 0.
size_t SceneObject::SiblingIndex() const {
  size_t index = 0;
  while (_parent && &_parent->Child(index) != this) ++index;
  return index;
}

void SceneObject::SetSiblingIndex(size_t index) {
  if (!_parent) return;
  const auto first = _parent->_children.begin();
  const auto from = first + static_cast<ptrdiff_t>(SiblingIndex());
  // An index beyond the end means the last place.
  const auto to = first + static_cast<ptrdiff_t>(std::min(index, _parent->ChildCount() - 1));
  // Rotating shifts the siblings between and keeps their order. In A B C D, moving A to 2 gives B
  // C A D, and moving D to 1 gives A D B C.
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  _parent->NotifyChildrenChanged();
}

SceneObject& SceneObject::AddChild(std::string name) {
  return AddChild(MakeApart(std::move(name)));
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> tree) {
  SceneObject& child = Take(std::move(tree));
  child._transform.MarkChanged();
  child.UpdateActivity();
  return child;
}

SceneObject* SceneObject::FindByPath(std::string_view path) const {
  const size_t slash = path.find('/');
  for (const std::unique_ptr<SceneObject>& child : _children) {
    if (child->_name != path.substr(0, slash)) continue;
    if (slash == std::string_view::npos) return child.get();
    // When this child lacks the rest of the path, a later sibling of the same name is tried.
    if (SceneObject* const found = child->FindByPath(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

// An unnamed root, like that of a scene, leaves no trace: the result is "Panel/Door" without a
// leading slash.
std::string SceneObject::Path() const {
  const std::string path = _parent ? _parent->Path() : "";
  return path.empty() ? _name : path + "/" + _name;
}

void SceneObject::Take(std::unique_ptr<Component> component, bool hasFrameSteps) {
  Component& added = *_components.emplace_back(std::move(component));
  // The owner is set before OnAdded and the steps after it. On an object that is already active,
  // creating and enabling follow within this call.
  added._object = this;
  added._hasFrameSteps = hasFrameSteps;
  added.OnAdded();
  added.CreateIfDue();
  added.EnableOrDisableIfDue();
}

void SceneObject::Remove(Component& component) {
  if (TreeRoot()._scene) throw std::logic_error(fmt::format("{} cannot lose components any more", Path()));
  std::erase_if(_components,
                [&](const std::unique_ptr<Component>& item) { return item.get() == &component; });
}

void SceneObject::Remove(SceneObject& child) {
  if (TreeRoot()._scene) throw std::logic_error(fmt::format("{} lives and has to be destroyed", child.Path()));
  // The returned owner is dropped, which frees the child and its subtree at once.
  Release(child);
}

void SceneObject::SetActive(bool active) {
  if (active == _isActive) return;
  _isActive = active;
  if (_parent) _parent->NotifyChildrenChanged();
  UpdateActivity();
}

// Creates all components of the changed objects before it enables the first, so an OnEnabled can
// rely on its neighbours. Deactivated is published here for plain deactivation; in a destruction
// DestroyNow does it.
void SceneObject::UpdateActivity() {
  std::vector<SceneObject*> changed;
  SpreadActivity(changed);
  if (changed.empty()) return;
  // Saved now, because the hooks below may change the flag.
  const bool isActivated = _isActiveInTree;
  if (isActivated) VisitComponents(changed, &Component::CreateIfDue);
  VisitComponents(changed, &Component::EnableOrDisableIfDue);
  if (isActivated || _stage != Stage::Going) return;
  Scene& scene = GetScene();
  for (SceneObject* const object : changed) {
    // A hook may have reactivated or destroyed the object meanwhile, so its state is read again.
    if (!object->_isActiveInTree && object->_stage == Stage::Going) scene.Deactivated.Publish(object);
  }
}

void SceneObject::SpreadActivity(std::vector<SceneObject*>& changed) {
  const bool isParentActive = _parent ? _parent->_isActiveInTree : _scene != nullptr;
  const bool isActive = _isActive && _stage == Stage::Going && isParentActive;
  // Where the result is unchanged, the subtree is unchanged too. A child that was switched off
  // itself is therefore not reported when its parent goes inactive.
  if (isActive == _isActiveInTree) return;
  _isActiveInTree = isActive;
  changed.push_back(this);
  for (const std::unique_ptr<SceneObject>& child : _children) child->SpreadActivity(changed);
}

void SceneObject::VisitComponents(const std::vector<SceneObject*>& objects, void (Component::*visit)()) {
  for (SceneObject* const object : objects) {
    // By index, because a hook may add components to the object.
    for (size_t i = 0; i < object->_components.size(); ++i) (object->_components[i].get()->*visit)();
  }
}

// Breadth first, with the list as its own queue: a root with children A and B, and C below A,
// gives root 0, A 1, B 2, C 3. Published prefab nodes are stored as such positions, so a change of
// order must reach both uses.
std::vector<SceneObject*> SceneObject::Subtree() {
  std::vector<SceneObject*> objects{this};
  for (size_t i = 0; i < objects.size(); ++i) {
    for (const std::unique_ptr<SceneObject>& child : objects[i]->_children) objects.push_back(child.get());
  }
  return objects;
}

void SceneObject::Destroy() {
  if (_stage == Stage::Going) GetScene()._marked.push_back(this);
}

void SceneObject::DestroyNow() {
  if (_stage != Stage::Going) return;
  if (!_parent) throw std::logic_error("The root of a tree cannot be destroyed");
  Scene& scene = GetScene();
  // Set before the hooks run: SpreadActivity now finds the object inactive, and a hook that
  // destroys it again returns at the top.
  _stage = Stage::Ending;
  UpdateActivity();
  for (SceneObject* const object : Subtree()) {
    // A hook may have saved its child by moving it elsewhere.
    if (object == this || object->IsBelow(*this)) VisitComponents({object}, &Component::DestroyIfDue);
  }
  // The subtree is gathered anew, since hooks may have moved objects in or out.
  for (SceneObject* const object : Subtree()) {
    scene.Deactivated.Publish(object);
    scene.Ending.Publish(object);
  }
  // A hook may have destroyed the parent, and this object with it.
  if (_stage == Stage::Over) return;
  EndLives();
  // The scene keeps the object until DestroyMarked, because its component lists and running hooks
  // may still point to it.
  scene._gone.push_back(_parent->Release(*this));
}

// Marks the whole subtree Over, the stage by which DestroyMarked recognises components to strip
// from its lists.
void SceneObject::EndLives() {
  _stage = Stage::Over;
  for (const std::unique_ptr<Component>& component : _components) component->EndLife();
  for (const std::unique_ptr<SceneObject>& child : _children) child->EndLives();
  EndLife();
}

}  // namespace Engine
