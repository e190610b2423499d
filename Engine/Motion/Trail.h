#pragma once

#include <glm/vec3.hpp>

#include "Engine/Core/Color.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

// A band that an object draws behind itself, for example an axe in its swing.
class Trail final : public ListedComponent<Trail> {
 public:
  static const Record& Description();

  struct Point {
    glm::vec3 Position;
    // From 0 at the object to 1 at the end of the band.
    float Age;
    // No band leads here from the point before.
    bool BeginsAnew;
  };

  // When it is switched off, the band that is there fades. Switched on again, no line leads from the old
  // place to the new one.
  void SetEmitting(bool isEmitting) { _isEmitting = isEmitting; }
  void SetColors(const Color& start, const Color& end) {
    _startColor = start;
    _endColor = end;
  }

  float Width() const { return _width; }
  const Color& StartColor() const { return _startColor; }
  const Color& EndColor() const { return _endColor; }
  // Oldest first.
  const std::vector<Point>& Points() const { return _points; }

  // Moves all active trails on.
  static void RunFrame(double seconds);

 protected:
  void OnDisabled() override;

 private:
  void Move(float seconds);

  float _seconds = 0.3f;
  float _width = 0.3f;
  Color _startColor;
  Color _endColor{1, 1, 1, 0};
  bool _isEmitting = true;
  bool _wasEmitting = false;
  std::vector<Point> _points;
};

}  // namespace Engine
