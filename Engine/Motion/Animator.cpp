#include "Engine/Motion/Animator.h"

#include "Engine/Core/Log.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/EventCall.h"

namespace Engine {
namespace {

// So many seconds of a long frame may go on into the next clip, or the next pass of a loop. They keep the
// pace exact; with more, a clip would end before the worlds have seen it begin.
constexpr double MostSurplus = 1.0 / 30;

bool IsMove(ClipChannel channel) {
  return channel <= ClipChannel::Z;
}
bool IsTurn(ClipChannel channel) {
  return channel >= ClipChannel::Pitch && channel <= ClipChannel::Roll;
}

}  // namespace

DESCRIBE_COMPONENT(Animator, _clips);

void Animator::Set(std::string_view parameter, float value) {
  const int index = _clips->FindParameter(parameter);
  if (index < 0) return Log::Error("[Animator] {} has no parameter \"{}\"", _clips.Key, parameter);
  Parameters()[index] = value;
}

float Animator::GetFloat(std::string_view parameter) const {
  const int index = _clips->FindParameter(parameter);
  return index < 0 ? 0 : Parameters()[index];
}

// Parameters can be set before the object is shown for the first time.
std::vector<float>& Animator::Parameters() const {
  if (_parameters.empty()) {
    _parameters.resize(_clips->ParameterCount());
    std::fill(_parameters.end() - static_cast<ptrdiff_t>(_clips->Floats.size()), _parameters.end(), 1.0f);
  }
  return _parameters;
}

const AnimatorState& Animator::StateOf(size_t layer) const {
  return _clips->Layer(layer).States.begin()[_courses[layer].State].second;
}

bool Animator::IsInState(std::string_view state, size_t layer) const {
  return layer < _courses.size() && _courses[layer].State == _clips->Layer(layer).FindState(state);
}

void Animator::Play(std::string_view state, size_t layer) {
  const int index = _clips->Layer(layer).FindState(state);
  if (index < 0) return Log::Error("[Animator] {} has no state \"{}\"", _clips.Key, state);
  if (layer < _courses.size()) Enter(layer, index, 0);
}

void Animator::OnCreated() {
  for (const std::string& path : _clips->NodePaths) {
    Node& node = _nodes.emplace_back();
    node.Object = Object().FindByPath(path);
    if (!node.Object) continue;
    const Transform& transform = node.Object->GetTransform();
    node.Position = transform.LocalPosition();
    node.Rotation = transform.LocalRotation();
    node.Scale = transform.LocalScale();
  }
  for (const auto& [name, clip] : _clips->Clips) {
    for (const AnimatorClip::Track& track : clip.Tracks) {
      Node& node = _nodes[track.Node];
      (IsMove(track.Channel) ? node.Moves : IsTurn(track.Channel) ? node.Turns : node.Scales) = true;
    }
  }
  _courses.resize(_clips->LayerCount());
  for (Course& course : _courses) course.Poses.resize(_nodes.size());
  BeginAnew();
}

void Animator::OnEnabled() {
  ListedComponent::OnEnabled();
  Show();
}

void Animator::OnDisabled() {
  ListedComponent::OnDisabled();
  if (IsSwitchedOn()) BeginAnew();
}

void Animator::BeginAnew() {
  for (size_t layer = 0; layer < _courses.size(); ++layer) {
    Enter(layer, _clips->Layer(layer).StartIndex, 0);
    ComputePoses(layer);
  }
}

void Animator::Enter(size_t layer, int state, float blend) {
  Course& course = _courses[layer];
  if (!course.IsAtEnd) course.Surplus = 0;
  course.State = state;
  course.Time = 0;
  course.Told = -1;
  course.IsAtEnd = false;
  ++course.Number;
  course.Blend = course.BlendLeft = blend;
  if (blend > 0) course.OldPoses = course.Poses;
}

void Animator::RunFrame(double seconds) {
  // Events show, hide and destroy animators; memory stays until the end of the frame.
  const std::vector<Animator*> all = AllActive();
  for (Animator* const animator : all) {
    if (animator->IsActive()) animator->Move(seconds);
  }
}

void Animator::Move(double seconds) {
  for (size_t layer = 0; layer < _courses.size(); ++layer) {
    TakeTransition(layer);
    MoveTime(layer, seconds);
    ComputePoses(layer);
  }
  // Shown first, so that events find the nodes where the clip has them.
  Show();
  for (size_t layer = 0; layer < _courses.size() && IsActive(); ++layer) RunEvents(layer);
}

void Animator::TakeTransition(size_t layer) {
  Course& course = _courses[layer];
  for (const AnimatorTransition& transition : _clips->Layer(layer).Transitions) {
    if (!Allows(transition, course)) continue;
    for (const auto& [parameter, value] : transition.Conditions) {
      if (_clips->IsTrigger(parameter)) Parameters()[parameter] = 0;
    }
    return Enter(layer, transition.ToIndex, transition.Blend);
  }
  if (course.IsAtEnd && StateOf(layer).Playing->Loop) {
    course.Time = 0;
    course.Told = -1;
    course.IsAtEnd = false;
  }
}

bool Animator::Allows(const AnimatorTransition& transition, const Course& course) const {
  const bool leavesHere =
      transition.FromIndex < 0 ? transition.ToIndex != course.State : transition.FromIndex == course.State;
  if (!leavesHere || (transition.AtEnd && !course.IsAtEnd)) return false;
  return std::all_of(transition.Conditions.begin(), transition.Conditions.end(), [&](const auto& condition) {
    return (Parameters()[condition.first] != 0) == condition.second;
  });
}

void Animator::MoveTime(size_t layer, double seconds) {
  Course& course = _courses[layer];
  course.BlendLeft = std::max(0.0, course.BlendLeft - seconds);
  const double surplus = std::exchange(course.Surplus, 0);
  if (course.IsAtEnd) return;
  const AnimatorState& state = StateOf(layer);
  const double speed = state.SpeedIndex < 0 ? 1 : Parameters()[state.SpeedIndex];
  const double length = state.Playing->Length;
  const double to = course.Time + (seconds + surplus) * speed;
  course.Time = std::min(to, length);
  course.IsAtEnd = to >= length;
  if (course.IsAtEnd && speed > 0) course.Surplus = std::min((to - length) / speed, MostSurplus);
}

void Animator::RunEvents(size_t layer) {
  Course& course = _courses[layer];
  const int number = course.Number;
  const double from = std::exchange(course.Told, course.Time), to = course.Time;
  for (const ClipEvent& event : StateOf(layer).Playing->Events) {
    if (event.At <= from || event.At > to) continue;
    Guard(event.Call, [&] { CallOperation(Object(), event.Call, event.Argument); });
    if (!IsActive() || course.Number != number) return;
  }
}

void Animator::ComputePoses(size_t layer) {
  Course& course = _courses[layer];
  std::fill(course.Poses.begin(), course.Poses.end(), Pose());
  for (const AnimatorClip::Track& track : StateOf(layer).Playing->Tracks) {
    Pose& pose = course.Poses[track.Node];
    const float value = track.Values.At(course.Time);
    const int channel = static_cast<int>(track.Channel);
    if (IsMove(track.Channel)) {
      pose.Position[channel] = value;
    } else if (IsTurn(track.Channel)) {
      pose.Angles[channel - static_cast<int>(ClipChannel::Pitch)] = value;
    } else if (track.Channel == ClipChannel::Scale) {
      pose.Scale *= value;
    } else {
      pose.Scale[channel - static_cast<int>(ClipChannel::ScaleX)] *= value;
    }
  }
  if (course.BlendLeft <= 0) return;
  const float old = glm::smoothstep(0.0f, 1.0f, static_cast<float>(course.BlendLeft / course.Blend));
  for (size_t i = 0; i < _nodes.size(); ++i) {
    Pose& pose = course.Poses[i];
    pose.Position = glm::mix(pose.Position, course.OldPoses[i].Position, old);
    pose.Angles = glm::mix(pose.Angles, course.OldPoses[i].Angles, old);
    pose.Scale = glm::mix(pose.Scale, course.OldPoses[i].Scale, old);
  }
}

void Animator::Show() {
  for (size_t i = 0; i < _nodes.size(); ++i) {
    const Node& node = _nodes[i];
    if (!node.Object) continue;
    Pose all;
    for (const Course& course : _courses) {
      all.Position += course.Poses[i].Position;
      all.Angles += course.Poses[i].Angles;
      all.Scale *= course.Poses[i].Scale;
    }
    Transform& transform = node.Object->GetTransform();
    if (node.Moves) transform.SetLocalPosition(node.Position + all.Position);
    if (node.Turns) transform.SetLocalRotation(node.Rotation * AnglesToRotation(all.Angles));
    if (node.Scales) transform.SetLocalScale(node.Scale * all.Scale);
  }
}

}  // namespace Engine
