/*
 * Compares the animators of a prefab with what clips and component code expect of them.
 * RegisterAnimatorNames gathers the expectations of code in one list; AnimatorCheck::Run,
 * registered as a prefab step, walks the tree once for the clips and once for those names. Faults
 * are collected on the way and thrown together at the end.
 */
#include "Engine/Motion/AnimatorNames.h"

#include <fmt/core.h>

#include "Engine/Motion/Animator.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/EventCall.h"
#include "Engine/Scene/Prefab.h"

namespace Engine {
namespace {

std::vector<AnimatorNames>& AllNames() {
  // Built on first use, because registrations run while the statics of other source files are
  // initialised, in no fixed order between files.
  static std::vector<AnimatorNames> names;
  return names;
}

// What clips and code expect of a prefab that has an animator.
class AnimatorCheck {
 public:
  static void Run(SceneObject& root) {
    AnimatorCheck check;
    root.VisitTree<Animator>([&](const Animator& animator) { check.CheckClips(animator); });
    root.VisitTree<Component>([&](Component& component) { check.CheckNames(component); });
    if (!check._faults.empty()) throw std::runtime_error(check._faults);
  }

 private:
  void CheckClips(const Animator& animator) {
    const SceneObject& object = animator.Object();
    for (const std::string& path : animator.Clips().NodePaths) {
      if (!object.FindByPath(path)) AddFault(animator, "node", path);
    }
    for (const auto& [name, clip] : animator.Clips().Clips) {
      for (const ClipEvent& event : clip.Events) {
        if (!HasOperation(object, event.Call)) AddFault(animator, "operation", event.Call);
      }
    }
  }

  void CheckNames(Component& component) {
    for (const AnimatorNames& names : AllNames()) {
      if (!names.IsFor(component)) continue;
      // The registered Field must be one that the component's description has, as the result is
      // used unchecked.
      const Field* const field = ComponentClass::Of(component)->Description().Find(names.Field);
      Referable* const target = field->ValueType().Reference.Get(field->In(WholeObject(component)));
      // The cast gives null for an empty reference or a target of another type, and such a
      // component is passed over.
      if (const Animator* const animator = dynamic_cast<Animator*>(target)) CheckNames(*animator, names);
    }
  }

  void CheckNames(const Animator& animator, const AnimatorNames& names) {
    for (const std::string& parameter : names.Parameters) {
      if (animator.Clips().FindParameter(parameter) < 0) AddFault(animator, "parameter", parameter);
    }
    for (const std::string& state : names.States) {
      // AnimatorClips has this FindState from its own layer part, so the state must be in the
      // first layer; those of further layers do not count.
      if (animator.Clips().FindState(state) < 0) AddFault(animator, "state", state);
    }
  }

  void AddFault(const Animator& animator, std::string_view kind, const std::string& name) {
    _faults += fmt::format("{}{}: the animator finds no {} \"{}\"", _faults.empty() ? "" : "\n",
                           animator.Object().Path(), kind, name);
  }

  std::string _faults;
};

const bool isCheckRegistered = RegisterPrefabStep(&AnimatorCheck::Run);

}  // namespace

bool RegisterAnimatorNames(AnimatorNames names) {
  AllNames().push_back(std::move(names));
  return true;
}

}  // namespace Engine
