#include "Engine/Services/ServiceCalls.h"

#include <fmt/ranges.h>

#include <stdexcept>

#include "Engine/App/ApplicationInfo.h"
#include "Engine/Core/Clock.h"
#include "Engine/Records/NearestNames.h"

namespace Engine {
namespace {

struct Operation {
  std::string_view Name;
  double Seconds = 0.3;
  // Some calls take longer to fail, because the game asks again at once, for ever.
  double SecondsToFail = 0.3;
  bool NeedsNetwork = true;
  // Calls about the same subject are answered one after the other.
  bool IsOrdered = false;
  ServiceEnding::Kind Usual = ServiceEnding::Kind::Success;
};

constexpr Operation AllOperations[] = {
    {.Name = "AdMediation.Start", .NeedsNetwork = false},
    {.Name = "AdMediation.Load", .Seconds = 1, .SecondsToFail = 5},
    {.Name = "AdMediation.IsReady", .NeedsNetwork = false},
    {.Name = "AdMediation.Display", .Seconds = 0.5, .NeedsNetwork = false},
    {.Name = "AdMediation.Show", .Seconds = 5, .NeedsNetwork = false},
    {.Name = "AdMediation.Revenue", .NeedsNetwork = false},
    {.Name = "AdMediation.ShowBanner", .NeedsNetwork = false},
    {.Name = "ProductStore.Start", .Seconds = 1, .SecondsToFail = 5},
    {.Name = "ProductStore.Price"},
    {.Name = "ProductStore.Buy", .Seconds = 1},
    {.Name = "ProductStore.Subscription"},
    {.Name = "ProductStore.Renew"},
    {.Name = "GamesSignIn.Authenticate"},
    {.Name = "GamesSignIn.ServerCode"},
    {.Name = "CloudSignIn.SignIn"},
    {.Name = "CloudFiles.Download", .IsOrdered = true},
    {.Name = "CloudFiles.Upload", .IsOrdered = true},
    {.Name = "CloudFiles.Delete", .IsOrdered = true},
    {.Name = "RemoteConfig.SetDefaults", .Seconds = 0, .NeedsNetwork = false},
    {.Name = "RemoteConfig.Fetch"},
    {.Name = "RemoteConfig.Activate", .Seconds = 0, .NeedsNetwork = false},
    {.Name = "BackEnd.Check", .NeedsNetwork = false},
    {.Name = "OnlineServices.Start"},
    {.Name = "Reachability.Request"},
    {.Name = "Attribution.Ids", .NeedsNetwork = false},
    {.Name = "Attribution.Campaign", .Usual = ServiceEnding::Kind::Waiting},
    {.Name = "ProductAnalytics.Ids", .NeedsNetwork = false},
    {.Name = "SocialNetwork.Start"},
    {.Name = "Notifications.Opening", .NeedsNetwork = false, .Usual = ServiceEnding::Kind::Failure},
    {.Name = "Notifications.Allowed", .NeedsNetwork = false},
    {.Name = "Notifications.Permission", .NeedsNetwork = false},
};

const Operation& Find(const std::string& name) {
  std::vector<std::string> known;
  for (const Operation& operation : AllOperations) {
    if (operation.Name == name) return operation;
    known.emplace_back(operation.Name);
  }
  throw std::invalid_argument(fmt::format("No service has an operation {}; the nearest are {}", name,
                                          fmt::join(NearestNames(name, std::move(known)), ", ")));
}

Outcome<std::string> OutcomeOf(const ServiceEnding& ending) {
  using Kind = ServiceEnding::Kind;
  if (ending.How == Kind::Cancelled) return {.Error = "It was cancelled", .IsCancelled = true};
  if (ending.How == Kind::Failure) {
    return {.Error = ending.Text.empty() ? "The service has failed" : ending.Text};
  }
  return {.Value = ending.Text};
}

}  // namespace

ServiceCalls::ServiceCalls(const Clock& clock, const MainThread& mainThread, const ApplicationInfo& info,
                           const std::filesystem::path& logFile)
    : _clock(clock), _mainThread(mainThread), _info(info), _log(std::make_shared<ServiceLog>(logFile)) {}

void ServiceCalls::Set(const std::string& operation, ServiceEnding ending, const std::string& subject) {
  Find(operation);
  _endings[{operation, subject}] = std::move(ending);
}

bool ServiceCalls::End(const std::string& operation, const ServiceEnding& ending,
                       const std::string& subject) {
  Find(operation);
  bool hasFound = false;
  for (Call& call : _calls) {
    const bool isMeant = call.Operation == operation && (subject.empty() || call.Subject == subject);
    if (!isMeant || call.Ending.How != ServiceEnding::Kind::Waiting) continue;
    hasFound = true;
    call.Ending = ending;
    call.Due = _clock.SecondsSinceStart() + ending.Seconds.value_or(0);
  }
  return hasFound;
}

void ServiceCalls::Note(const std::string& operation, Parameters parameters) {
  _log->SetTime(_clock.UtcNow());
  _log->Write(operation, std::move(parameters));
}

std::optional<std::string> ServiceCalls::Ask(const std::string& operation, const std::string& subject) const {
  return OutcomeOf(WithinReach(operation, EndingOf(operation, subject))).Value;
}

Future<Done> ServiceCalls::Answer(const std::string& operation, Parameters parameters) {
  return Answer<Done>(operation, std::move(parameters), [](const std::string&) { return Done(); });
}

void ServiceCalls::Begin(const std::string& operation, Parameters parameters, Ended ended,
                         std::function<bool()> isCancelled) {
  Call call{++_lastNumber, operation, {}, {}, 0, std::move(ended), std::move(isCancelled)};
  if (!parameters.empty()) {
    if (const std::string* const subject = parameters.front().second.As<std::string>())
      call.Subject = *subject;
  }
  Plan(call, WithinReach(operation, EndingOf(operation, call.Subject)));
  _calls.push_back(std::move(call));
  Note(operation, parameters);
  if (_calls.back().Ending.How == ServiceEnding::Kind::Asking) AskPlayer(_calls.back(), parameters);
}

ServiceEnding ServiceCalls::EndingOf(const std::string& operation, const std::string& subject) const {
  for (const std::string& about : {subject, std::string()}) {
    if (const auto found = _endings.find({operation, about}); found != _endings.end()) return found->second;
  }
  return {.How = Find(operation).Usual};
}

ServiceEnding ServiceCalls::WithinReach(const std::string& operation, ServiceEnding ending) const {
  const bool isOutOfReach = !_info.IsOnline && Find(operation).NeedsNetwork;
  if (!isOutOfReach || ending.How == ServiceEnding::Kind::Waiting) return ending;
  return {.How = ServiceEnding::Kind::Failure, .Text = "There is no connection"};
}

void ServiceCalls::Plan(Call& call, ServiceEnding ending) const {
  const Operation& operation = Find(call.Operation);
  const bool hasFailed = ending.How == ServiceEnding::Kind::Failure;
  const double usual = hasFailed ? operation.SecondsToFail : operation.Seconds;
  call.Due = _clock.SecondsSinceStart() + ending.Seconds.value_or(usual);
  call.Ending = std::move(ending);
}

void ServiceCalls::AskPlayer(const Call& call, const Parameters& parameters) {
  if (!_asker) return;
  _calls.back().Ending.How = ServiceEnding::Kind::Waiting;
  _asker(call.Operation, parameters, [this, number = call.Number](ServiceEnding ending) {
    for (Call& asked : _calls) {
      if (asked.Number == number) Plan(asked, {ending.How, ending.Text, ending.Seconds.value_or(0)});
    }
  });
}

bool ServiceCalls::IsBehindAnother(const Call& call) const {
  if (!Find(call.Operation).IsOrdered) return false;
  for (const Call& earlier : _calls) {
    if (&earlier == &call) return false;
    if (Find(earlier.Operation).IsOrdered && earlier.Subject == call.Subject) return true;
  }
  return false;
}

bool ServiceCalls::IsOver(const Call& call) const {
  if (call.IsCancelled()) return true;
  return call.Ending.How != ServiceEnding::Kind::Waiting && _clock.SecondsSinceStart() >= call.Due &&
         !IsBehindAnother(call);
}

void ServiceCalls::RunFrame() {
  _log->SetTime(_clock.UtcNow());
  std::list<Call> over;
  for (auto call = _calls.begin(); call != _calls.end();) {
    const auto next = std::next(call);
    if (IsOver(*call)) over.splice(over.end(), _calls, call);
    call = next;
  }
  for (const Call& call : over) {
    const ServiceEnding cancelled{.How = ServiceEnding::Kind::Cancelled};
    const Outcome<std::string> outcome = OutcomeOf(call.IsCancelled() ? cancelled : call.Ending);
    Guard(call.Operation, [&] { call.Ended(outcome); });
  }
}

}  // namespace Engine
