#pragma once

#include <memory>
#include <unordered_set>
#include <vector>

namespace Engine {

class Referable;
class SceneObject;
class TweenNode;

// Moves all tweens on, in order of starting: of two that change one value, the later wins.
class Tweens {
 public:
  Tweens() = default;
  Tweens(const Tweens&) = delete;
  Tweens& operator=(const Tweens&) = delete;
  ~Tweens();

  // Puts the tween behind all others, to move with the next frame.
  void Start(const std::shared_ptr<TweenNode>& node);

  void RunFrame(double seconds);

  // The tween ends with its owner.
  void Tie(TweenNode& node, const SceneObject& owner);
  void KillThoseTiedTo(const SceneObject& owner);

  void KillThoseOn(const Referable& target);
  bool HasAnyOn(const Referable& target) const;

 private:
  struct Entry {
    std::shared_ptr<TweenNode> Node;
    int64_t StartNumber;

    bool IsCurrent() const;
  };

  std::vector<Entry> _entries;
  int64_t _starts = 0;
  // Objects that own a tween. Whole maps end at once, and few of their objects are among these.
  std::unordered_set<const SceneObject*> _owners;
};

}  // namespace Engine
