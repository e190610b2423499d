#pragma once

#include <filesystem>

#include "Engine/Core/Curve.h"
#include "Engine/Records/Record.h"

namespace Engine {

// What a clip may change of a node, counted from the node's place in the prefab: positions and angles are
// added, scales multiply.
DESCRIBED_ENUM(ClipChannel, X, Y, Z, Pitch, Yaw, Roll, Scale, ScaleX, ScaleY, ScaleZ);

// Calls an operation of a component that sits beside the animator.
struct ClipEvent {
  static const Record& Description();

  float At = 0;
  std::string Call;
  std::string Argument;
};

struct AnimatorClip {
  static const Record& Description();

  float Length = 1;
  bool Loop = false;
  // How each node moves, by its path below the animator.
  OrderedMap<std::string, OrderedMap<ClipChannel, Curve>> Nodes;
  std::vector<ClipEvent> Events;

  struct Track {
    size_t Node;
    ClipChannel Channel;
    Curve Values;
  };
  // The same as `Nodes`, with each node's index in AnimatorClips::NodePaths.
  std::vector<Track> Tracks;
};

struct AnimatorState {
  static const Record& Description();

  std::string Clip;
  // The float parameter that multiplies the speed.
  std::string Speed;

  int SpeedIndex = -1;
  const AnimatorClip* Playing = nullptr;
};

struct AnimatorTransition {
  static const Record& Description();

  // The state that the transition leaves. Empty: any.
  std::string From;
  std::string To;
  // Bools and triggers; all must hold. The transition uses up the triggers that it tests.
  OrderedMap<std::string, bool> When;
  // Waits for the end of the clip, or of this pass of a loop. Otherwise the clip is cut and its later events
  // drop.
  bool AtEnd = false;
  // Seconds that the old pose takes to fade.
  float Blend = 0.1f;

  int FromIndex = -1, ToIndex = -1;
  std::vector<std::pair<int, bool>> Conditions;
};

// States of which one plays at a time.
struct AnimatorLayer {
  static const Record& Description();

  std::string Start;
  OrderedMap<std::string, AnimatorState> States;
  // Tried in this order.
  std::vector<AnimatorTransition> Transitions;

  int StartIndex = -1;
  int FindState(std::string_view name) const;
};

// How a model moves: a file in Content/clips. It is checked as a whole when it loads, and against each prefab
// that names it. One that moves much like another states that as its `"Base"` and what differs. Further
// layers move along with the first one, each with states of its own.
struct AnimatorClips : AnimatorLayer {
  static constexpr std::string_view AssetKind = "Clips";
  static const Record& Description();

  // Bools are false and floats are 1 until someone sets them.
  std::vector<std::string> Bools;
  std::vector<std::string> Triggers;
  std::vector<std::string> Floats;
  std::vector<AnimatorLayer> Layers;
  OrderedMap<std::string, AnimatorClip> Clips;

  // All nodes that any of the clips moves.
  std::vector<std::string> NodePaths;

  // Counts through bools, triggers and floats, in this order; -1 for an unknown parameter.
  int FindParameter(std::string_view name) const;
  size_t ParameterCount() const { return Bools.size() + Triggers.size() + Floats.size(); }
  bool IsTrigger(int parameter) const;
  bool IsFloat(int parameter) const;
  size_t LayerCount() const { return Layers.size() + 1; }
  const AnimatorLayer& Layer(size_t index) const { return index == 0 ? *this : Layers[index - 1]; }
};

// Throws with all mistakes of the file.
std::shared_ptr<AnimatorClips> ReadAnimatorClips(const std::filesystem::path& file);

}  // namespace Engine
