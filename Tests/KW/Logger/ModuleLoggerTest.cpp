#include "KW/Logger/ModuleLogger.h"

#include <gtest/gtest.h>

namespace KW {
namespace {

using Engine::LogSeverity;

TEST(ModuleLoggers, WriteWhatTheirLevelLetsThrough) {
  ModuleLogger logger("[Ads] ");
  std::string written;
  const Engine::Subscription log =
      Engine::Log::Listen([&](const Engine::LogEntry& entry) { written += entry.Text + "\n"; });
  const auto writtenAt = [&](LogSeverity level) {
    written.clear();
    logger.LogLevel = level;
    logger.Log("line");
    logger.LogWarning("warning");
    logger.LogError("error");
    return written;
  };
  EXPECT_EQ(writtenAt(LogSeverity::Error), "[Ads] error\n");
  EXPECT_EQ(writtenAt(LogSeverity::Warning), "[Ads] warning\n[Ads] error\n");
  EXPECT_EQ(writtenAt(LogSeverity::Info), "[Ads] line\n[Ads] warning\n[Ads] error\n");
  EXPECT_EQ(writtenAt(LogSeverity::Exception), "[Ads] warning\n[Ads] error\n");
  logger.LogEnabled = false;
  EXPECT_EQ(writtenAt(LogSeverity::Info), "");
}

}  // namespace
}  // namespace KW
