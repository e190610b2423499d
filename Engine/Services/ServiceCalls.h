#pragma once

#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "Engine/Core/Future.h"
#include "Engine/Services/ServiceLog.h"

namespace Engine {

class Clock;
struct ApplicationInfo;

// How a local service ends a call.
struct ServiceEnding {
  enum class Kind {
    Success,
    Failure,
    Cancelled,
    // Silent until somebody ends it.
    Waiting,
    // As the player says, where there is a screen to ask on; else a success.
    Asking,
  };

  Kind How = Kind::Success;
  // What the call gives, or why it fails. Empty for the usual.
  std::string Text = {};
  // After how many seconds, where that is not as usual.
  std::optional<double> Seconds = {};
};

// The calls that the local services have not answered yet. Tests and play scripts say how they end; unless
// told otherwise, all succeed after a short while, and fail without a connection.
//
// Operations are called "AdMediation.Load". What they are about, such as one of several ad units, is the
// value of their first parameter.
class ServiceCalls {
 public:
  using Parameters = JsonValue::Object;
  using Ended = std::function<void(const Outcome<std::string>&)>;
  using Asker = std::function<void(const std::string& operation, const Parameters& parameters,
                                   std::function<void(ServiceEnding)> answer)>;

  ServiceCalls(const Clock& clock, const MainThread& mainThread, const ApplicationInfo& info,
               const std::filesystem::path& logFile);

  // For tests and scripts. Without a `subject` it holds for all that have no ending of their own.
  void Set(const std::string& operation, ServiceEnding ending, const std::string& subject = {});
  // Ends the calls that wait now. False when there are none.
  bool End(const std::string& operation, const ServiceEnding& ending, const std::string& subject = {});
  const std::shared_ptr<ServiceLog>& Log() const { return _log; }
  void SetAsker(Asker asker) { _asker = std::move(asker); }
  void RunFrame();

  // For the services: a call that needs no answer.
  void Note(const std::string& operation, Parameters parameters = {});
  // A question that is answered at once; none when it fails.
  std::optional<std::string> Ask(const std::string& operation, const std::string& subject = {}) const;
  void Begin(const std::string& operation, Parameters parameters, Ended ended) {
    Begin(operation, std::move(parameters), std::move(ended), [] { return false; });
  }
  // The same as a future. `finish` does the work when the time has come; an exception makes it a failure.
  template <class T>
  Future<T> Answer(const std::string& operation, Parameters parameters,
                   std::function<T(const std::string& text)> finish);
  Future<Done> Answer(const std::string& operation, Parameters parameters = {});
  const MainThread& GetMainThread() const { return _mainThread; }

 private:
  struct Call {
    int64_t Number = 0;
    std::string Operation;
    std::string Subject;
    ServiceEnding Ending;
    double Due = 0;
    ServiceCalls::Ended Ended;
    std::function<bool()> IsCancelled;
  };

  void Begin(const std::string& operation, Parameters parameters, Ended ended,
             std::function<bool()> isCancelled);
  ServiceEnding EndingOf(const std::string& operation, const std::string& subject) const;
  ServiceEnding WithinReach(const std::string& operation, ServiceEnding ending) const;
  void Plan(Call& call, ServiceEnding ending) const;
  void AskPlayer(const Call& call, const Parameters& parameters);
  bool IsOver(const Call& call) const;
  bool IsBehindAnother(const Call& call) const;

  const Clock& _clock;
  MainThread _mainThread;
  const ApplicationInfo& _info;
  std::shared_ptr<ServiceLog> _log;
  Asker _asker;
  std::map<std::pair<std::string, std::string>, ServiceEnding> _endings;
  std::list<Call> _calls;
  int64_t _lastNumber = 0;
};

template <class T>
Future<T> ServiceCalls::Answer(const std::string& operation, Parameters parameters,
                               std::function<T(const std::string&)> finish) {
  const Promise<T> promise(_mainThread);
  const auto end = [promise, finish = std::move(finish)](const Outcome<std::string>& outcome) {
    if (outcome.IsCancelled) return promise.Cancel(outcome.Error);
    if (!outcome) return promise.Fail(outcome.Error);
    try {
      promise.Succeed(finish(*outcome.Value));
    } catch (const std::exception& error) {
      promise.Fail(error.what());
    }
  };
  Begin(operation, std::move(parameters), end, [promise] { return promise.IsCancelled(); });
  return promise.GetFuture();
}

}  // namespace Engine
