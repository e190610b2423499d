#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "KW/Analytics/AbstractAdapter.h"
#include "KW/Analytics/AnalyticsStorableData.h"
#include "KW/Analytics/ManualSessionAnalyzeModule.h"

namespace KW {
namespace {

using testing::ElementsAre;

std::vector<std::string> heard;

class TestAdapter final : public IAnalyticsAdapter {
 public:
  explicit TestAdapter(std::string name) : _name(std::move(name)) {}
  void Initialize() override {
    if (_name == "broken") throw std::runtime_error("no such service");
  }
  void SendCustomEvent(const std::string& eventName, const AnalyticsParameters& parameters) override {
    heard.push_back(_name + ": " + eventName + " " + parameters.ToString());
  }

 private:
  std::string _name;
};

class TestController final : public AbstractAnalyticsController<IAnalyticsAdapter> {
  std::vector<std::unique_ptr<IAnalyticsAdapter>> GetAdapters() override {
    std::vector<std::unique_ptr<IAnalyticsAdapter>> adapters;
    for (const char* const name : {"first", "broken", "last"}) {
      adapters.push_back(std::make_unique<TestAdapter>(name));
    }
    return adapters;
  }
  AnalyticsParameters GetDefaultParameters() const override { return {{"device", 5}}; }
};

TEST(Analytics, TellAllServicesThatCouldStart) {
  TestController controller;
  controller.Initialize();
  heard.clear();
  controller.SendCustomEvent("moved", {{"map", "lab"}, {"mode", "raid"}, {"quest", 3}});
  ManualSessionAnalyzeModule(controller, {}).GameRestart();
  EXPECT_THAT(heard, ElementsAre("first: moved map=lab| mode=raid|quest=3| device=5",
                                 "last: moved map=lab| mode=raid|quest=3| device=5",
                                 "first: game.restart device=5", "last: game.restart device=5"));
}

struct Visits : AnalyticsStorableData<Visits> {
  static constexpr const char* AnalyticsDataPrefsKey = "analytics_visits";
  static const Engine::Record& Description();
  int Count = 0;
  std::string LastMap;
};
DESCRIBE(Visits, Count, LastMap);

TEST(Analytics, RememberSmallRecords) {
  Engine::Application application;
  Engine::KeyValueStore& store = application.GetKeyValueStore();
  Visits visits;
  visits.ReloadData(store);
  EXPECT_EQ(visits.Count, 0);
  visits.Count = 3;
  visits.LastMap = "lab";
  visits.SaveData(store);
  Visits later;
  later.ReloadData(store);
  EXPECT_EQ(later.Count, 3);
  EXPECT_EQ(later.LastMap, "lab");
  store.SetText(Visits::AnalyticsDataPrefsKey, R"({"Count": 8, "LastMap": )");
  later.ReloadData(store);
  EXPECT_EQ(later.Count, 3);
}

class TalkingAdapter final : public AbstractAdapter {
 public:
  void Initialize() override {}
  void SendCustomEvent(const std::string& eventName, const AnalyticsParameters& parameters) override {
    Log(GetEventLogString(eventName, parameters));
  }
};

TEST(Analytics, LogWhatTheSettingsAllow) {
  Engine::Application application;
  application.RunFrame(1.5);
  std::string log;
  const Engine::Subscription listening =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { log += entry.Text; });
  for (const KWAnalyticsSettings& settings :
       {KWAnalyticsSettings{}, {.LogLevel = Engine::LogSeverity::Info}, {false, Engine::LogSeverity::Info}}) {
    settings.Apply();
    TalkingAdapter().SendCustomEvent("moved", {{"map", "lab"}});
  }
  KWAnalyticsSettings().Apply();
  EXPECT_EQ(log, "[KWAnalytics] 1.5:1 moved params : map=lab");
}

TEST(Analytics, KeepTextsAndNumbersOfOneNameApart) {
  AnalyticsParameters parameters = {{"level", "lab"}, {"level", 3}};
  EXPECT_EQ(parameters.ToString(), "level=lab|level=3");
  EXPECT_THROW(parameters.AddParam("level", 4), std::invalid_argument);
}

}  // namespace
}  // namespace KW
