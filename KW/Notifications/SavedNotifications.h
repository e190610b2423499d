#pragma once

#include "KW/Notifications/NotificationWrapper.h"

namespace KW {

// The list as a text, for the time in which the game is closed.
std::string PrintNotifications(const std::vector<Notification>& notifications);
// Throws when the text is no such list.
std::vector<Notification> ReadNotifications(const std::string& text);

}  // namespace KW
