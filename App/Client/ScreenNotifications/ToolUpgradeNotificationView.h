#pragma once

#include "Engine/Scene/Component.h"

namespace Engine {
class Image;
class Record;
class Text;
}  // namespace Engine

namespace Varnholt::Client {

struct ToolUpgradeNotificationData;

// Tells that a tool has become better, and by how much.
class ToolUpgradeNotificationView final : public Engine::Component {
 public:
  static const Engine::Record& Description();

  void SetData(const ToolUpgradeNotificationData& data);

 private:
  Engine::Ref<Engine::Text> _toolTypeText;
  Engine::Ref<Engine::Image> _toolIcon;
  Engine::Ref<Engine::Text> _oldTierText, _newTierText, _oldPowerText, _newPowerText;
};

}  // namespace Varnholt::Client
