#pragma once

#include <glm/vec2.hpp>

#include "Engine/Scene/Component.h"

namespace Engine {

class Record;

// What an object asks of the layout group that it is in. It counts before the object's own width and height.
class LayoutElement final : public Component {
 public:
  static const Engine::Record& Description();

  void SetMinSize(const glm::vec2& size);
  void SetPreferredSize(const glm::vec2& size);

  // How much of the group's free room the object takes, or of missing room it gives up.
  float Share() const { return _share; }
  // Whether the group leaves it where its own rectangle says.
  bool IsFree() const { return _isFree; }

  bool Asks(int axis) const { return Min(axis) >= 0 || Preferred(axis) >= 0; }
  // Below 0 where nothing is asked.
  float Min(int axis) const { return axis == 0 ? _minWidth : _minHeight; }
  float Preferred(int axis) const { return axis == 0 ? _preferredWidth : _preferredHeight; }

 private:
  void OnAdded() override { MarkLayoutDue(); }
  void OnSwitched() override { MarkLayoutDue(); }
  void MarkLayoutDue();

  float _minWidth = -1, _minHeight = -1;
  float _preferredWidth = -1, _preferredHeight = -1;
  float _share = 0;
  bool _isFree = false;
};

}  // namespace Engine
