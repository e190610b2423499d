#include "Engine/Ecs/SystemGroup.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "Engine/Core/Log.h"

namespace Engine {
namespace {

bool Contains(const std::vector<ClassKey>& classes, ClassKey key) {
  return std::find(classes.begin(), classes.end(), key) != classes.end();
}

}  // namespace

void SystemGroup::Add(System& system) {
  if (std::find(_added.begin(), _added.end(), &system) == _added.end()) _added.push_back(&system);
}

bool SystemGroup::Update() {
  if (_order.size() != _added.size()) Sort();
  bool allWell = true;
  for (System* const system : _order) allWell &= system->Run();
  return allWell;
}

void SystemGroup::Sort() {
  _order.clear();
  std::vector<System*> waiting = _added;
  while (!waiting.empty()) {
    auto next = std::find_if(waiting.begin(), waiting.end(),
                             [&](System* system) { return !FindPredecessor(*system, waiting); });
    if (next == waiting.end()) next = std::find(waiting.begin(), waiting.end(), ReportCycle(waiting));
    _order.push_back(*next);
    waiting.erase(next);
  }
}

System* SystemGroup::FindPredecessor(const System& system, const std::vector<System*>& waiting) {
  const SystemClass& later = system._class;
  for (System* const other : waiting) {
    const SystemClass& earlier = other->_class;
    if (earlier.Key == later.Key) continue;
    if (Contains(later.After, earlier.Key) || Contains(earlier.Before, later.Key)) return other;
  }
  return nullptr;
}

System* SystemGroup::ReportCycle(const std::vector<System*>& waiting) const {
  std::vector<System*> path = {waiting.front()};
  std::vector<System*>::iterator start;
  do {
    path.push_back(FindPredecessor(*path.back(), waiting));
    start = std::find(path.begin(), path.end() - 1, path.back());
  } while (start == path.end() - 1);

  std::vector<std::string> names;
  for (; start != path.end(); ++start) names.push_back((*start)->Name());
  Log::Error("[{}] Each of these wants to run after the next: {}", Name(), fmt::join(names, ", "));
  return path.back();
}

}  // namespace Engine
