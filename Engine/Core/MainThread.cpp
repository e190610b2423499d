#include "Engine/Core/MainThread.h"

#include <map>
#include <mutex>
#include <utility>

#include "Engine/Core/Log.h"

namespace Engine {

struct MainThread::Queue {
  std::mutex Lock;
  std::vector<Function> Posted;
  bool IsClosed = false;

  // These two belong to the main thread.
  std::multimap<double, Function> Later;
  double Now = 0;
};

MainThread::MainThread() : _queue(std::make_shared<Queue>()) {}

void MainThread::Post(Function function) const {
  const std::lock_guard lock(_queue->Lock);
  if (!_queue->IsClosed) _queue->Posted.push_back(std::move(function));
}

void MainThread::PostAfter(double seconds, Function function) const {
  if (!_queue->IsClosed) _queue->Later.emplace(_queue->Now + seconds, std::move(function));
}

void MainThread::RunBatch(double now) const {
  std::vector<Function> batch;
  {
    const std::lock_guard lock(_queue->Lock);
    batch.swap(_queue->Posted);
  }
  _queue->Now = now;
  const auto due = _queue->Later.upper_bound(now);
  for (auto later = _queue->Later.begin(); later != due; ++later) batch.push_back(std::move(later->second));
  _queue->Later.erase(_queue->Later.begin(), due);
  for (const Function& function : batch) Guard("Posted function", function);
}

void MainThread::Close() const {
  // Destroyed outside the lock: a function may hold something that posts again in its destructor.
  std::vector<Function> dropped;
  const std::multimap<double, Function> droppedLater = std::exchange(_queue->Later, {});
  const std::lock_guard lock(_queue->Lock);
  dropped.swap(_queue->Posted);
  _queue->IsClosed = true;
}

}  // namespace Engine
