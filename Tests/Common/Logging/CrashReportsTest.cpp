/*
 * Checks what a crash reporting service receives from the keys and log lines, depending on when it
 * is attached. The recorder writes every key, line and error into one list, so the order between
 * them is checked too.
 */
#include "App/Common/Logging/CrashReports.h"

#include <gmock/gmock.h>

#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Common {
namespace {

struct Recorder final : Engine::CrashReporter {
  std::vector<std::string> Received;

  void ReportUncaught(bool) override {}
  void SetKey(const std::string& name, const std::string& value) override {
    Received.push_back(name + "=" + value);
  }
  void AddLine(std::string_view line) override { Received.emplace_back(line); }
  void ReportError(std::string_view message) override {
    Received.push_back("error: " + std::string(message));
  }
};

// Keys set before the service is there are kept, with the last value winning, and handed over on
// SetService; earlier log lines are lost. A repeated error is reported once but still logged each
// time, and the report comes before its line.
TEST(CrashReports, TellTheKeysAndTheLogFromWhenTheyAreReady) {
  const auto service = std::make_shared<Recorder>();
  CrashReports::SetKey(GameKeyType::Language, "en");
  CrashReports::SetKey(GameKeyType::Language, "de");
  EngineLoggerUtils::Error("Net", "too early");
  CrashReports::SetService(service);
  CrashReports::SetKey(GameKeyType::FB_id, "7");
  EngineLoggerUtils::Info("Net", "ok {}", 1);
  for (int i = 0; i < 2; ++i) EngineLoggerUtils::Error("Net", "lost");
  // The service is held in static state, so detaching it also keeps later tests from writing to
  // this recorder.
  CrashReports::SetService(nullptr);
  EngineLoggerUtils::Error("Net", "too late");
  EXPECT_THAT(service->Received, testing::ElementsAre("Language=de", "FB_id=7", "[Net] message: ok 1",
                                                      "error: [Net] message: lost", "[Net] message: lost",
                                                      "[Net] message: lost"));
}

}  // namespace
}  // namespace Varnholt::Common
