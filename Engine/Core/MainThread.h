#pragma once

#include <functional>
#include <memory>

namespace Engine {

// Functions that wait for the main thread. A copy posts to the same place, and may outlive the application.
class MainThread {
 public:
  using Function = std::function<void()>;

  MainThread();

  // From any thread. Runs with the next batch, in order of posting.
  void Post(Function function) const;
  // From the main thread: with the first batch that comes so many seconds later.
  void PostAfter(double seconds, Function function) const;

  // One batch a frame. What its functions post waits for the next one, so that something that fails and asks
  // again cannot spin. `now` is the clock's time since the start.
  void RunBatch(double now) const;
  // Drops what waits, and from now on whatever any copy posts.
  void Close() const;

 private:
  struct Queue;

  std::shared_ptr<Queue> _queue;
};

}  // namespace Engine
