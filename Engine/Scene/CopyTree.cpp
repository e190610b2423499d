/*
 * Copies a tree of scene objects so that references within it lead to the copies, while those to
 * anything outside stay as they were. It works in two steps: CopyNode builds all objects and
 * components, noting each original with its copy and each place that holds a reference, and
 * TurnReferences then redirects those places. Field descriptions drive the copying, so a component
 * without a registered class cannot be copied.
 */
#include <fmt/core.h>

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "Engine/Core/TypeName.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

// Whether a plain copy of a value of this type could still refer to the original tree.
bool LeadsBack(const Type& type) {
  // Optional counts without a look inside, as its value has to be copied separately in any case.
  // Lists and maps depend on their elements, so a list of numbers is finished after the plain
  // copy.
  switch (type.Kind) {
    case TypeKind::Reference:
    case TypeKind::Optional: return true;
    case TypeKind::List:
    case TypeKind::Map: return LeadsBack(type.Element());
    case TypeKind::Record: break;
    default: return false;
  }
  static std::unordered_map<const Type*, bool> known;
  // A record may contain itself: until something else is found in it, it does not lead back.
  const auto [place, isNew] = known.emplace(&type, false);
  if (!isNew) return place->second;
  const std::vector<Field>& fields = type.Description().Fields();
  // The entry is looked up again because the recursion may add others, and a rehash would make the
  // iterator invalid.
  return known[&type] = std::any_of(fields.begin(), fields.end(),
                                    [](const Field& field) { return LeadsBack(field.ValueType()); });
}

class TreeCopier {
 public:
  std::unique_ptr<SceneObject> Copy(const SceneObject& original) {
    std::unique_ptr<SceneObject> copy = CopyNode(original);
    // This has to wait for the whole tree, since a reference may lead to an object that is copied
    // later than its holder.
    TurnReferences();
    return copy;
  }

 private:
  using Pair = std::pair<const Referable*, Referable*>;
  struct Reference {
    const Type* ItsType;
    void* Place;
  };

  std::unique_ptr<SceneObject> CopyNode(const SceneObject& original) {
    std::unique_ptr<SceneObject> copy = SceneObject::MakeApart(original.Name());
    _pairs.push_back({&original, copy.get()});
    copy->SetLayer(original.Layer());
    copy->SetActive(original.IsActive());
    copy->GetTransform().SetLocalPosition(original.GetTransform().LocalPosition());
    copy->GetTransform().SetLocalRotation(original.GetTransform().LocalRotation());
    copy->GetTransform().SetLocalScale(original.GetTransform().LocalScale());
    for (const std::unique_ptr<Component>& component : original.Components())
      CopyComponent(*component, *copy);
    for (size_t i = 0; i < original.ChildCount(); ++i) copy->AddChild(CopyNode(original.Child(i)));
    return copy;
  }

  void CopyComponent(Component& original, SceneObject& object) {
    const ComponentClass* const itsClass = ComponentClass::Of(original);
    if (!itsClass) {
      throw std::logic_error(
          fmt::format("{} is not described and cannot be copied", ShortTypeName(typeid(original))));
    }
    Component& copy = itsClass->AddTo(object);
    _pairs.push_back({&original, &copy});
    copy.SwitchOn(original.IsSwitchedOn());
    CopyFields(itsClass->Description(), WholeObject(copy), WholeObject(original));
  }

  void CopyFields(const Record& record, void* copy, const void* original) {
    for (const Field& field : record.Fields()) {
      CopyValue(field.ValueType(), field.In(copy), field.In(original));
    }
  }

  void CopyValue(const Type& type, void* copy, const void* original) {
    // The plain copy comes first and gives lists their full length. Only types that can lead back
    // are then walked: a list of three references ends up with three places noted.
    type.Copy(copy, original);
    if (!LeadsBack(type)) return;
    switch (type.Kind) {
      // The address lies inside the copy, so the value must not move before TurnReferences has
      // run.
      case TypeKind::Reference: _references.push_back({&type, copy}); break;
      case TypeKind::Record: CopyFields(type.Description(), copy, original); break;
      case TypeKind::List:
        for (size_t i = 0; i < type.List.Count(original); ++i) {
          CopyValue(type.Element(), type.List.At(copy, i), type.List.At(const_cast<void*>(original), i));
        }
        break;
      case TypeKind::Map: CopyMap(type, copy, original); break;
      case TypeKind::Optional: CopyOptional(type, copy, original); break;
      default: break;
    }
  }

  void CopyMap(const Type& type, void* copy, const void* original) {
    struct Context {
      TreeCopier& Copier;
      const Type& MapType;
      void* Copy;
    } context{*this, type, copy};
    // The visitor captures nothing, so it gets the copier and the target through the opaque
    // pointer. Only values are followed; keys are passed on as they are.
    type.Map.Visit(original, &context, [](void* opaque, const void* key, const void* value) {
      const Context& visit = *static_cast<Context*>(opaque);
      visit.Copier.CopyValue(visit.MapType.Element(), visit.MapType.Map.Insert(visit.Copy, key), value);
    });
  }

  // What a pointer holds is copied, not shared, as it may refer to the tree.
  void CopyOptional(const Type& type, void* copy, const void* original) {
    const void* const value = type.Optional.Get(original);
    if (!value) return;
    const Family::Member* const member = type.Optional.Member(original);
    void* const own = type.Optional.Create(copy, member);
    // With a member, its own description lists the fields to copy; without one, the element type
    // is enough.
    if (member) {
      CopyFields(*member->Description, own, value);
    } else {
      CopyValue(type.Element(), own, value);
    }
  }

  void TurnReferences() {
    if (_references.empty()) return;
    // Sorting by the original's address allows a binary search for each reference. The null in the
    // search key serves only to find the first pair with that original.
    std::sort(_pairs.begin(), _pairs.end());
    for (const Reference& reference : _references) {
      const Referable* const target = reference.ItsType->Reference.Get(reference.Place);
      const auto found = std::lower_bound(_pairs.begin(), _pairs.end(), Pair{target, nullptr});
      // After the plain copy, the place still holds the original's target. If a door refers to a
      // hinge in the same tree, it now gets the copied hinge; a target outside the tree is not
      // found and stays.
      if (found != _pairs.end() && found->first == target) {
        reference.ItsType->Reference.Assign(reference.Place, found->second);
      }
    }
  }

  // Each original with its copy.
  std::vector<Pair> _pairs;
  std::vector<Reference> _references;
};

}  // namespace

std::unique_ptr<SceneObject> CopyTree(const SceneObject& original) {
  // Each tree gets a new copier, so pairs and places from one copy cannot mix with those of
  // another.
  return TreeCopier().Copy(original);
}

}  // namespace Engine
