/*
 * Builds the tweens that move, turn and scale an object. Where a first and a last value are
 * enough, Change gives Animate a getter and a setter of the transform. The others go through
 * StartMovement: its function reads the starting state when the Movement begins and returns a
 * second one, which places the object for each share of the way. Each placement is worked out from
 * that starting state and not from the step before, so rounding errors do not add up. Path and
 * Swing supply the curves for MoveThrough and for the shaking and punching tweens.
 */
#include "Engine/Motion/TransformTweens.h"

#include "Engine/App/Application.h"
#include "Engine/Scene/SceneObject.h"

namespace Engine {
namespace {

template <class T, class Get>
ValueTween<T> Change(SceneObject& object, Get get, void (Transform::*set)(const T&), const T& to,
                     double seconds) {
  return Animate(
      object, [get](SceneObject& target) { return T((target.GetTransform().*get)()); },
      [set](SceneObject& target, const T& value) { (target.GetTransform().*set)(value); }, to, seconds);
}

// Changes one component. The setter reads the whole vector anew at each step and puts back the
// other two as they are, so tweens on different axes of one object can run side by side.
template <class Get>
ValueTween<float> Change(SceneObject& object, Get get, void (Transform::*set)(const glm::vec3&), Axis axis,
                         float to, double seconds) {
  const int index = static_cast<int>(axis);
  return Animate(
      object, [get, index](SceneObject& target) { return glm::vec3((target.GetTransform().*get)())[index]; },
      [get, set, index](SceneObject& target, float value) {
        glm::vec3 all = (target.GetTransform().*get)();
        all[index] = value;
        (target.GetTransform().*set)(all);
      },
      to, seconds);
}

// A change that needs more than a first and a last value. `begin` reads what it starts from and gives the
// function that places the object for a share of the way.
class Movement final : public TweenChange {
 public:
  using Place = std::function<void(Transform& transform, float share)>;

  // The transform is held by reference, so neither Begin() nor Apply() may run once the object is
  // gone. StartMovement names the object as the tween's target for this reason.
  Movement(SceneObject& object, std::function<Place(const Transform&)> begin)
      : _transform(object.GetTransform()), _begin(std::move(begin)) {}

  // Must come before the first Apply(), since calling an empty _place throws. A further call reads
  // the start afresh from where the object is then.
  void Begin() override { _place = _begin(_transform); }
  void Apply(float share) override { _place(_transform, share); }

 private:
  Transform& _transform;
  std::function<Place(const Transform&)> _begin;
  Place _place;
};

Tween StartMovement(SceneObject& object, double seconds,
                    std::function<Movement::Place(const Transform&)> begin) {
  return StartTween(&object, std::make_shared<Movement>(object, std::move(begin)), seconds);
}

// A smooth curve through three points, measured in short pieces so that the object keeps its pace on it.
class Path {
 public:
  // The curve needs a neighbour beyond each end, so the inner point is mirrored: from 0 and via 3
  // give -3.
  Path(const glm::vec3& from, const glm::vec3& via, const glm::vec3& to)
      : _points{2.0f * from - via, from, via, to, 2.0f * to - via} {
    // _lengths[i] is the way from the start to the end of piece i, summed from straight lines;
    // _lengths[0] stays 0.
    for (int i = 1; i <= Pieces; ++i) {
      _lengths[i] = _lengths[i - 1] + glm::distance(At(Share(i - 1)), At(Share(i)));
    }
  }

  // Turns a share of the length into a share of the curve's parameter. If the distance falls
  // midway between _lengths[4] and _lengths[5], piece is 5 and inPiece 0.5, which gives 4/20 +
  // 0.5/20 = 0.225. Shares below 0 or above 1 run on past the ends, by way of the first or last
  // piece.
  glm::vec3 AtDistance(float share) const {
    const float distance = share * _lengths[Pieces];
    int piece = 1;
    while (piece < Pieces && _lengths[piece] < distance) ++piece;
    const float length = _lengths[piece] - _lengths[piece - 1];
    // A piece has no length when its ends coincide; its end is taken then, instead of dividing by
    // zero.
    const float inPiece = length > 0 ? (distance - _lengths[piece - 1]) / length : 1;
    return At(Share(piece - 1) + inPiece * Share(1));
  }

 private:
  static constexpr int Pieces = 20;

  static float Share(int piece) { return static_cast<float>(piece) / Pieces; }

  // A Catmull-Rom spline: between p[1] at t = 0 and p[2] at t = 1, with p[0] and p[3] shaping the
  // direction. Share 0.5 is the middle point itself, and 0.75 lies at t = 0.5 of the second
  // segment.
  glm::vec3 At(float share) const {
    const int segment = share < 0.5f ? 0 : 1;
    const float t = share * 2 - static_cast<float>(segment);
    const glm::vec3* const p = &_points[segment];
    return 0.5f *
           (2.0f * p[1] + (p[2] - p[0]) * t + (2.0f * p[0] - 5.0f * p[1] + 4.0f * p[2] - p[3]) * t * t +
            (3.0f * p[1] - p[0] - 3.0f * p[2] + p[3]) * t * t * t);
  }

  std::array<glm::vec3, 5> _points;
  std::array<float, Pieces + 1> _lengths{};
};

// Swings out to each vector in turn and comes to rest at zero.
glm::vec3 Swing(const std::vector<glm::vec3>& swings, float share) {
  // Rest at both ends makes one stretch more than there are swings. With two swings, share 0.5
  // gives place 1.5, midway between the first swing and the second.
  const float place = std::clamp(share, 0.0f, 1.0f) * static_cast<float>(swings.size() + 1);
  const size_t next = static_cast<size_t>(place);
  // Key 0 and all keys past the last swing are rest. At share 1 both keys asked for lie past it,
  // so the result is exactly zero.
  const auto at = [&](size_t key) {
    return key >= 1 && key <= swings.size() ? swings[key - 1] : glm::vec3(0);
  };
  const float t = place - static_cast<float>(next);
  // The smoothstep factor brings the speed to zero at each key, so the direction turns without a
  // jerk.
  return glm::mix(at(next), at(next + 1), t * t * (3 - 2 * t));
}

}  // namespace

ValueTween<glm::vec3> MoveTo(SceneObject& object, const glm::vec3& point, double seconds) {
  return Change(object, &Transform::Position, &Transform::SetPosition, point, seconds);
}

ValueTween<float> MoveTo(SceneObject& object, Axis axis, float value, double seconds) {
  return Change(object, &Transform::Position, &Transform::SetPosition, axis, value, seconds);
}

ValueTween<glm::vec3> MoveLocalTo(SceneObject& object, const glm::vec3& point, double seconds) {
  return Change(object, &Transform::LocalPosition, &Transform::SetLocalPosition, point, seconds);
}

ValueTween<float> MoveLocalTo(SceneObject& object, Axis axis, float value, double seconds) {
  return Change(object, &Transform::LocalPosition, &Transform::SetLocalPosition, axis, value, seconds);
}

// Only the offset between the two shrinks: 10 away at the start, 7.5 are left at share 0.25,
// measured from wherever the goal is now. Once the goal is gone, its last known position serves.
// If it is gone before the beginning, the offset is zero and the object stays where it is.
Tween MoveOnto(SceneObject& object, SceneObject& other, double seconds) {
  return StartMovement(object, seconds, [goal = Ref(other)](const Transform& start) {
    glm::vec3 last = goal ? goal->GetTransform().Position() : start.Position();
    return [goal, last, offset = start.Position() - last](Transform& transform, float share) mutable {
      if (goal) last = goal->GetTransform().Position();
      transform.SetPosition(last + offset * (1 - share));
    };
  });
}

Tween MoveThrough(SceneObject& object, const glm::vec3& via, const glm::vec3& point, double seconds) {
  return StartMovement(object, seconds, [via, point](const Transform& start) {
    return [path = Path(start.Position(), via, point)](Transform& transform, float share) {
      transform.SetPosition(path.AtDistance(share));
    };
  });
}

ValueTween<glm::quat> TurnTo(SceneObject& object, const glm::quat& rotation, double seconds) {
  return Change(object, &Transform::Rotation, &Transform::SetRotation, rotation, seconds);
}

ValueTween<glm::quat> TurnLocalTo(SceneObject& object, const glm::quat& rotation, double seconds) {
  return Change(object, &Transform::LocalRotation, &Transform::SetLocalRotation, rotation, seconds);
}

ValueTween<glm::vec3> SpinLocalTo(SceneObject& object, const glm::vec3& angles, double seconds) {
  return Change(object, &Transform::LocalAngles, &Transform::SetLocalAngles, angles, seconds);
}

// The angles are scaled before they become a rotation, so turns beyond 180 degrees survive: 360 is
// 180 at half the way. Multiplying on the right makes them turn about the object's own axes.
Tween TurnBy(SceneObject& object, const glm::vec3& angles, double seconds) {
  return StartMovement(object, seconds, [angles](const Transform& start) {
    return [angles, from = start.LocalRotation()](Transform& transform, float share) {
      transform.SetLocalRotation(from * AnglesToRotation(angles * share));
    };
  });
}

Tween LookAt(SceneObject& object, const glm::vec3& point, double seconds, Aim aim) {
  // Where LookRotation gives no direction, the object's present rotation is the goal.
  const auto goal = [point](const Transform& transform) {
    return LookRotation(point - transform.Position()).value_or(transform.Rotation());
  };
  return StartMovement(object, seconds, [goal, aim](const Transform& start) {
    return [goal, aim, from = start.Rotation(), first = goal(start)](Transform& transform, float share) {
      transform.SetRotation(glm::slerp(from, aim == Aim::Once ? first : goal(transform), share));
    };
  });
}

ValueTween<glm::vec3> ScaleTo(SceneObject& object, const glm::vec3& scale, double seconds) {
  return Change(object, &Transform::LocalScale, &Transform::SetLocalScale, scale, seconds);
}

ValueTween<glm::vec3> ScaleTo(SceneObject& object, float scale, double seconds) {
  return ScaleTo(object, glm::vec3(scale), seconds);
}

ValueTween<float> ScaleTo(SceneObject& object, Axis axis, float scale, double seconds) {
  return Change(object, &Transform::LocalScale, &Transform::SetLocalScale, axis, scale, seconds);
}

Tween ShakeRotation(SceneObject& object, const glm::vec3& strength, double seconds, int swings,
                    float randomness) {
  // The swings are drawn once, when the tween is made, so playing it again repeats the same shake.
  Random& chance = Application::Current().GetLookChance();
  // At least one swing, or the division below would have a zero divisor.
  std::vector<glm::vec3> angles(std::max(1, swings));
  for (size_t i = 0; i < angles.size(); ++i) {
    // Falls evenly from swing to swing: of 10, the first has full strength and the last a tenth.
    const float calm = 1 - static_cast<float>(i) / static_cast<float>(angles.size());
    for (int axis = 0; axis < 3; ++axis) {
      // Drawn for each axis separately. A randomness of 60 leaves a factor between 0.5 and 1;
      // above 90 it can also turn negative and reverse a swing.
      const float turned = std::cos(glm::radians(chance.Range(-randomness, randomness)));
      angles[i][axis] = strength[axis] * calm * turned * (i % 2 == 0 ? 1.0f : -1.0f);
    }
  }
  // Linear, because Swing already smooths each stretch; another ease would squeeze some swings and
  // stretch others.
  return StartMovement(object, seconds,
                       [angles = std::move(angles)](const Transform& start) {
                         return [angles, from = start.LocalRotation()](Transform& transform, float share) {
                           transform.SetLocalRotation(from * AnglesToRotation(Swing(angles, share)));
                         };
                       })
      .Ease(Ease::Linear);
}

Tween PunchScale(SceneObject& object, const glm::vec3& by, double seconds, int swings, float elasticity) {
  std::vector<glm::vec3> scales(std::max(1, swings));
  for (size_t i = 0; i < scales.size(); ++i) {
    const float calm = 1 - static_cast<float>(i) / static_cast<float>(scales.size());
    // Even swings go out, odd ones to the other side. With four swings, elasticity 0.5 and a
    // vector component of 1, they are 1, -0.375, 0.5 and -0.125.
    scales[i] = by * calm * (i % 2 == 0 ? 1.0f : -elasticity);
  }
  return StartMovement(object, seconds,
                       [scales = std::move(scales)](const Transform& start) {
                         return [scales, from = start.LocalScale()](Transform& transform, float share) {
                           // Added, not multiplied: a swing of 0.2 takes a scale of 2 to 2.2.
                           transform.SetLocalScale(from + Swing(scales, share));
                         };
                       })
      .Ease(Ease::Linear);
}

}  // namespace Engine
