#pragma once

#include <string>

#include "Engine/Core/Log.h"

namespace Engine {
class Record;
}

namespace KW {

struct NotificationsConfig {
  static const Engine::Record& Description();

  std::string ChannelId = "TestChannel";
  std::string ChannelName = "Test";
  std::string ChannelDescription = "Channel For Test";
  std::string SmallIcon = "small_icon";
  std::string BigIcon = "big_icon";
  bool IsClearAllNotificationsWhenFocusRestored = false;
  bool LogEnabled = false;
  Engine::LogSeverity LogLevel = Engine::LogSeverity::Error;
};

}  // namespace KW
