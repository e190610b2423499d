#pragma once

#include "Engine/Ecs/System.h"

namespace Engine {

// Systems that run one after the other. A group is a system itself, so groups are ordered like systems:
//
//   class CoreLogicGroup final : public Engine::SystemGroup {
//    public:
//     using After = Engine::Systems<PreLogicGroup>;
//   };
//
// The order: again and again the earliest added system whose predecessors have had their turn. What a system
// says of a class holds for all systems of that class in the group; absent classes count for nothing.
class SystemGroup : public System {
 public:
  // The system takes part from the next update on. Adding it again changes nothing.
  void Add(System& system);

  // Creates these systems in this order and adds each at once.
  template <class... S>
  void Create();

 private:
  bool Update() final;
  void Sort();
  // One of the waiting systems that must run before this one, or null.
  static System* FindPredecessor(const System& system, const std::vector<System*>& waiting);
  // Logs which systems wait for each other, and gives one of them.
  System* ReportCycle(const std::vector<System*>& waiting) const;

  // The systems in order of adding, and in order of running.
  std::vector<System*> _added;
  std::vector<System*> _order;
};

}  // namespace Engine
