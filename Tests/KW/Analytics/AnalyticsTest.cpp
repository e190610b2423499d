#include <gmock/gmock.h>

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

TEST(Analytics, KeepTextsAndNumbersOfOneNameApart) {
  AnalyticsParameters parameters = {{"level", "lab"}, {"level", 3}};
  EXPECT_EQ(parameters.ToString(), "level=lab|level=3");
  EXPECT_THROW(parameters.AddParam("level", 4), std::invalid_argument);
}

}  // namespace
}  // namespace KW
