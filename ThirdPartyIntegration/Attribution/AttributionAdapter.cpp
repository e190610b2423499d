/*
 * Translates the game's events into the words of the attribution service and sends them there. An
 * event goes out only if the settings hold a token for its name, except ad revenue, which has a
 * call of its own. Each one starts from the current session values, and Fill then adds what the
 * event's form asks for. Initialize has to run first, because it starts the service and sets the
 * global parameters.
 */
#include "ThirdPartyIntegration/Attribution/AttributionAdapter.h"

#include "App/Client/Statistics/LocalStatisticManager.h"
#include "App/Common/Logging/CrashReports.h"
#include "Engine/App/Application.h"
#include "ThirdPartyIntegration/Analytics/AdsAnalytics.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

namespace {

// What the service calls a value, and what the event calls it.
struct Translation {
  const char* Name;
  const char* EventName;
};

// For events without a form of their own. An event that has no QuestId simply goes out without
// max_level.
constexpr Translation ForAll[] = {{"max_level", "QuestId"}};
// One value may serve two names: level_id 100012 is sent as both level_id and max_level.
constexpr Translation ForStartQuest[] = {
    {"level_id", "level_id"}, {"level_name", "level_name"}, {"max_level", "level_id"}};
// The event also has session_id and in_game_time, but they are not listed because GetSession has
// already put them in.
constexpr Translation ForCompleteQuest[] = {{"level_id", "QuestId"},
                                            {"level_name", "QuestName"},
                                            {"max_level", "QuestId"},
                                            {"level_time", "QuestTime"},
                                            {"deaths_count", "deaths_count"}};
constexpr Translation ForTestGroup[] = {
    {"max_level", "QuestId"}, {"test_group", "test_group"}, {"test_name", "test_name"}};
constexpr Translation ForPurchase[] = {{"product_id", "product_id"},
                                       {"price", "price"},
                                       {"amount", "amount"},
                                       {"currency", "currency"},
                                       {"payment_id", "payment_id"}};

struct EventForm {
  // This is only a view, so the table behind it must live as long as the form. The constant tables
  // above last for the whole run.
  std::span<const Translation> Values;
  // A name and a value that are added to each such event.
  std::optional<std::pair<const char*, const char*>> Remark = {};
};

// The forms are built once, at the first call, and stay until the program ends, so the returned
// reference remains valid. An unknown name gets the common form, never an error.
const EventForm& FormOf(const std::string& eventName) {
  static const EventForm forAll = {ForAll};
  static const std::map<std::string_view, EventForm> forms = {
      {"StartQuest", {ForStartQuest, {{"level_line", "mainline"}}}},
      {"CompleteQuest", {ForCompleteQuest, {{"level_result", "win"}}}},
      {"a_b_test_group", {ForTestGroup}},
      {"payment", {ForPurchase}},
      {"PurchaseSubscription", {ForPurchase}}};
  const auto form = forms.find(eventName);
  return form != forms.end() ? form->second : forAll;
}

void Fill(Engine::Attribution::Parameters& all, const EventForm& form,
          const KW::AnalyticsParameters& parameters) {
  for (const Translation& value : form.Values) {
    // Numbers are looked up before texts, and numbers are turned into text. A value found in
    // neither is left out, so a misspelt name in a table shows only as a missing parameter.
    if (const int* const number = parameters.IntParams().Find(value.EventName)) {
      all[value.Name] = std::to_string(*number);
    } else if (const std::string* const text = parameters.StringParams().Find(value.EventName)) {
      all[value.Name] = *text;
    }
  }
  // Written last, so the remark wins over a value of the same name.
  if (form.Remark) all[form.Remark->first] = form.Remark->second;
}

Engine::Attribution& Service() {
  return *Engine::Application::Current().GetServices().Attribution;
}

}  // namespace

void AttributionAdapter::Initialize() {
  Service().Start(_settings.AppToken);
  Service().RequestIds().Then([](const Engine::Outcome<Engine::AttributionIds>& ids) {
    // Without ids only the log line and the crash key are missing; the global parameters below do
    // not wait for the answer.
    if (!ids) return;
    EngineLoggerUtils::Info("Attribution", "device {}", CrashReports::Shorten(ids.Value->Device));
    CrashReports::SetKey(GameKeyType::Adid, ids.Value->Device);
  });
  // These are the session's values at the moment of the start. SendCustomEvent reads them anew for
  // each event, so the time in an event is current.
  for (const auto& [name, value] : GetSession()) Service().AddGlobalParameter(name, value);
  Service().AddGlobalParameter("user_id", Engine::Application::Current().Info().DeviceId);
}

void AttributionAdapter::SendCustomEvent(const std::string& eventName,
                                         const KW::AnalyticsParameters& parameters) {
  Engine::Attribution::Parameters all = GetSession();
  // Ad revenue is handled before the search for a token, since it needs none and would otherwise
  // be dropped when the settings do not list it.
  if (eventName == "AdsRevenue") {
    Fill(all, FormOf(eventName), parameters);
    Service().SendAdRevenue(_settings.AdRevenueSource, AdsRevenueEventParamContainer::ReadRevenue(parameters),
                            all);
    return;
  }
  const auto token = _settings.EventTokens.find(eventName);
  if (token == _settings.EventTokens.end()) return;
  Fill(all, FormOf(eventName), parameters);
  // The service knows the event by its token; the game's own name is not sent.
  Service().SendEvent(token->second, all);
}

// Reads the statistics at each call and returns a new map, which the caller may fill further.
Engine::Attribution::Parameters AttributionAdapter::GetSession() const {
  return {{"in_game_time", std::to_string(_statistics.InGameTime())},
          {"session_id", std::to_string(_statistics.SessionId())}};
}

}  // namespace Varnholt::Client
