#pragma once

#include "Engine/Assets/AssetRef.h"
#include "Engine/Motion/AnimatorClips.h"
#include "Engine/Scene/ListedComponent.h"

namespace Engine {

class Record;

// Plays the clips of a model on the nodes below its object, and tells the components beside it what happens
// in them.
//
// 1. It moves after the worlds' update. What its events change, the worlds answer in the next frame, and only
// then
//    the next state or the next pass of a loop begins.
// 2. However long the frame, every event of a clip comes, once and in order.
// 3. Clips and tweens that move one node overwrite each other.
class Animator final : public ListedComponent<Animator> {
 public:
  static const Record& Description();

  void SetBool(std::string_view parameter, bool value) { Set(parameter, value ? 1.0f : 0.0f); }
  bool GetBool(std::string_view parameter) const { return GetFloat(parameter) != 0; }
  void SetFloat(std::string_view parameter, float value) { Set(parameter, value); }
  float GetFloat(std::string_view parameter) const;
  // The trigger stays set until a transition takes it.
  void SetTrigger(std::string_view parameter) { Set(parameter, 1); }

  bool IsInState(std::string_view state, size_t layer = 0) const;
  // Plays the state from its start, whatever the transitions say.
  void Play(std::string_view state, size_t layer = 0);

  const AnimatorClips& Clips() const { return *_clips; }

  // Moves all active animators on, one after the other.
  static void RunFrame(double seconds);

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  // What the clips add to a node's place in the prefab.
  struct Pose {
    glm::vec3 Position{0}, Angles{0}, Scale{1};
  };
  struct Node {
    Ref<SceneObject> Object;
    glm::vec3 Position{0}, Scale{1};
    glm::quat Rotation{1, 0, 0, 0};
    bool Moves = false, Turns = false, Scales = false;
  };
  // Where a layer stands.
  struct Course {
    int State = 0;
    double Time = 0;
    // The time in the clip up to which its events have run.
    double Told = -1;
    bool IsAtEnd = false;
    // Seconds of the last frame that went beyond the end of the clip.
    double Surplus = 0;
    // Counts the states that were entered.
    int Number = 0;
    double Blend = 0, BlendLeft = 0;
    std::vector<Pose> Poses, OldPoses;
  };

  void Set(std::string_view parameter, float value);
  std::vector<float>& Parameters() const;
  const AnimatorState& StateOf(size_t layer) const;

  void BeginAnew();
  void Enter(size_t layer, int state, float blend);
  void Move(double seconds);
  void TakeTransition(size_t layer);
  bool Allows(const AnimatorTransition& transition, const Course& course) const;
  void MoveTime(size_t layer, double seconds);
  void RunEvents(size_t layer);
  void ComputePoses(size_t layer);
  void Show();

  AssetRef<AnimatorClips> _clips;
  mutable std::vector<float> _parameters;
  std::vector<Node> _nodes;
  std::vector<Course> _courses;
};

}  // namespace Engine
