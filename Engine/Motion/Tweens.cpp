#include "Engine/Motion/Tweens.h"

#include "Engine/Motion/TweenNode.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {

Tweens::~Tweens() {
  for (const Entry& entry : _entries) entry.Node->Release();
}

// Started anew or taken into a sequence, a tween leaves its old entry behind.
bool Tweens::Entry::IsCurrent() const {
  return Node->IsAlive && !Node->IsNested && Node->StartNumber == StartNumber;
}

void Tweens::Start(const std::shared_ptr<TweenNode>& node) {
  node->StartNumber = ++_starts;
  _entries.push_back({node, _starts});
}

void Tweens::RunFrame(double seconds) {
  const size_t count = _entries.size();
  for (size_t i = 0; i < count; ++i) {
    // A map has thousands that rest. Most are tied: they end with their owner, and need not be asked for
    // their targets before they play again.
    const TweenNode& next = *_entries[i].Node;
    if (next.IsPaused && (next.IsTied || !next.IsLost())) continue;
    if (!_entries[i].IsCurrent()) continue;
    const std::shared_ptr<TweenNode> node = _entries[i].Node;
    node->Drive(seconds, !node->IsBackwards, true);
  }
  std::vector<std::shared_ptr<TweenNode>> ended;
  std::erase_if(_entries, [&](const Entry& entry) {
    if (!entry.Node->IsAlive) ended.push_back(entry.Node);
    return !entry.IsCurrent();
  });
  for (const std::shared_ptr<TweenNode>& node : ended) node->Release();
}

void Tweens::KillThoseOn(const Referable& target) {
  for (size_t i = 0; i < _entries.size(); ++i) {
    const std::shared_ptr<TweenNode> node = _entries[i].Node;
    if (_entries[i].IsCurrent() && node->Touches(target)) node->End();
  }
}

void Tweens::Tie(TweenNode& node, const SceneObject& owner) {
  node.Owner = &owner;
  node.IsTied = true;
  _owners.insert(&owner);
}

void Tweens::KillThoseTiedTo(const SceneObject& owner) {
  if (!_owners.erase(&owner)) return;
  for (size_t i = 0; i < _entries.size(); ++i) {
    if (_entries[i].Node->Owner != &owner || !_entries[i].IsCurrent()) continue;
    std::shared_ptr(_entries[i].Node)->End();
  }
}

bool Tweens::HasAnyOn(const Referable& target) const {
  return std::any_of(_entries.begin(), _entries.end(),
                     [&](const Entry& entry) { return entry.IsCurrent() && entry.Node->Touches(target); });
}

}  // namespace Engine
