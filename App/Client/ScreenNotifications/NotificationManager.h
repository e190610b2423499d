#pragma once

#include <deque>
#include <optional>

#include "App/Common/Services/ManagerFactory.h"
#include "Configs/Tools/ToolType.h"
#include "Engine/Core/Signal.h"
#include "Engine/Motion/Tween.h"

namespace Varnholt::Client {

struct ToolUpgradeNotificationData {
  Common::ToolType ToolType = Common::ToolType::None;
  // The tier that the tool has reached. Counted from 0.
  int Tier = 0;
};

// Good news that pop up over the map, one after the other, and leave by themselves. They wait while a scene
// is played.
class NotificationManager final : public Common::IManager, public Common::IClientResettableModule {
 public:
  void AddNotificationRequest(const ToolUpgradeNotificationData& data);
  // None while nothing is shown.
  const std::optional<ToolUpgradeNotificationData>& ActualNotification() const { return _actual; }
  // A notification has come or gone.
  Engine::Signal<> OnChanged{"Notification"};

  void Reset() override;

 private:
  void ShowNext();
  void Hide();
  void End();

  std::deque<ToolUpgradeNotificationData> _requests;
  std::optional<ToolUpgradeNotificationData> _actual;
  Engine::Tween _stay;
};

}  // namespace Varnholt::Client
