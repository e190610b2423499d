/*
 * Loads a clips file into an AnimatorClips and turns the names in it into indices and pointers.
 * ReadAnimatorClips joins the file with its chain of bases, reads the joined JSON into the
 * described records, and then lets Resolver walk records and JSON side by side, the JSON serving
 * to place the faults. Both passes note their faults in one JsonReader and are each followed by
 * ThrowFaults, so names are resolved only in records that were read without a fault.
 */
#include "Engine/Motion/AnimatorClips.h"

#include <fmt/core.h>

#include "Engine/Assets/Assets.h"
#include "Engine/Records/Json.h"

namespace Engine {
namespace {

int IndexOf(const std::vector<std::string>& names, std::string_view name) {
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

// Finds what the names of a file stand for. What it cannot find is noted at its place in the file.
class Resolver {
 public:
  Resolver(AnimatorClips& clips, JsonReader& reader) : _clips(clips), _reader(reader) {}

  // Must get the same JSON that the records were read from. Each clip, layer and transition then
  // has its place there, which is why the results of Find are used unchecked. The root stands for
  // the first layer, since AnimatorClips is a layer itself.
  void Resolve(const JsonValue& json) {
    for (auto& [name, clip] : _clips.Clips) ResolveClip(clip, *json.Find("Clips")->Find(name));
    ResolveLayer(_clips, json);
    for (size_t i = 0; i < _clips.Layers.size(); ++i) {
      ResolveLayer(_clips.Layers[i], json.Find("Layers")->Elements()[i]);
    }
  }

 private:
  void ResolveClip(AnimatorClip& clip, const JsonValue& json) {
    for (const auto& [path, channels] : clip.Nodes) {
      // Clips that move the same path share one entry, so a node index means the same node in the
      // tracks of all clips.
      int node = IndexOf(_clips.NodePaths, path);
      if (node < 0) {
        node = static_cast<int>(_clips.NodePaths.size());
        _clips.NodePaths.push_back(path);
      }
      for (const auto& [channel, values] : channels) {
        clip.Tracks.push_back({static_cast<size_t>(node), channel, values});
      }
    }
    for (size_t i = 0; i < clip.Events.size(); ++i) {
      const float at = clip.Events[i].At;
      // Equal times pass, and so does an event right at the end. With a length of 1, events at
      // 0.2, 0.2 and 1 are fine; 0.5 followed by 0.4 faults the second, and 1.2 lies beyond the
      // clip.
      const bool isInOrder = at <= clip.Length && at >= (i == 0 ? 0 : clip.Events[i - 1].At);
      if (!isInOrder) _reader.AddFault(json.Find("Events")->Elements()[i], "events go in order of time");
    }
  }

  void ResolveLayer(AnimatorLayer& layer, const JsonValue& json) {
    for (auto& [name, state] : layer.States) {
      const JsonValue& place = *json.Find("States")->Find(name);
      // Points into the Clips of the same object. The pointer holds only while that map keeps its
      // elements in place, and a copy of the whole object would still point into the first one.
      state.Playing = _clips.Clips.Find(state.Clip);
      if (!state.Playing) _reader.AddFault(place, fmt::format("there is no clip \"{}\"", state.Clip));
      if (state.Speed.empty()) continue;
      state.SpeedIndex = _clips.FindParameter(state.Speed);
      // An unknown name gives -1, which IsFloat denies, so one test catches both a missing
      // parameter and one of another kind.
      if (!_clips.IsFloat(state.SpeedIndex)) AddUnknown(place, "float", state.Speed);
    }
    layer.StartIndex = FindState(layer, layer.Start, json);
    for (size_t i = 0; i < layer.Transitions.size(); ++i) {
      ResolveTransition(layer, layer.Transitions[i], json.Find("Transitions")->Elements()[i]);
    }
  }

  void ResolveTransition(const AnimatorLayer& layer, AnimatorTransition& transition, const JsonValue& json) {
    // An empty From keeps FromIndex at -1, meaning any state. A wrong name gives -1 too, but its
    // fault stops the file from loading, so the two cannot be mixed up later.
    if (!transition.From.empty()) transition.FromIndex = FindState(layer, transition.From, json);
    transition.ToIndex = FindState(layer, transition.To, json);
    for (const auto& [name, value] : transition.When) {
      const int parameter = _clips.FindParameter(name);
      // Here the unknown name needs a test of its own, because -1 does not count as a float.
      if (parameter < 0 || _clips.IsFloat(parameter)) AddUnknown(json, "bool or trigger", name);
      transition.Conditions.emplace_back(parameter, value);
    }
  }

  int FindState(const AnimatorLayer& layer, const std::string& name, const JsonValue& place) {
    const int state = layer.FindState(name);
    if (state < 0) AddUnknown(place, "state", name);
    return state;
  }

  void AddUnknown(const JsonValue& place, std::string_view kind, const std::string& name) {
    _reader.AddFault(place, fmt::format("there is no {} \"{}\"", kind, name));
  }

  AnimatorClips& _clips;
  JsonReader& _reader;
};

// A file with a `Base` has all of that file, and states and clips of its own beside or in place of those.
JsonValue ReadWithBase(const std::filesystem::path& file) {
  // Bases may have bases: the recursion joins from the innermost file outwards, so the nearer file
  // wins. The base is looked for in the folder of the file that names it, and is named without
  // ".json".
  const JsonValue own = ParseJsonFile(file);
  const JsonValue* const base = own.Find("Base");
  if (!base || !base->As<std::string>()) return own;
  JsonValue joined = ReadWithBase(file.parent_path() / (*base->As<std::string>() + ".json"));
  for (const auto& [name, value] : own.Members()) {
    if (name == "Base") continue;
    // Other members replace those of the base whole: own Transitions drop all inherited ones.
    // States and Clips join by key: a base with Idle and Walk under a file with Walk and Run gives
    // Idle, the file's Walk, and Run.
    if (name != "States" && name != "Clips") {
      joined[name] = value;
    } else {
      for (const auto& [key, member] : value.Members()) joined[name][key] = member;
    }
  }
  return joined;
}

const bool areClipsRegistered = RegisterAssetKind<AnimatorClips>(
    "clips", [](Assets&, const std::filesystem::path& file) { return ReadAnimatorClips(file); });

}  // namespace

DESCRIBE_WITH(ClipEvent, .Json("At", "at").Json("Call", "call").Json("Argument", "with"), At, Call, Argument);
// Tracks is left out, as are the indices, Playing, Conditions and NodePaths in the records below:
// Resolver fills them.
DESCRIBE(AnimatorClip, Length, Loop, Nodes, Events);
DESCRIBE(AnimatorState, Clip, Speed);
DESCRIBE(AnimatorTransition, From, To, When, AtEnd, Blend);
DESCRIBE(AnimatorLayer, Start, States, Transitions);
DESCRIBE_WITH(AnimatorClips, .Inherits<AnimatorLayer>(), Bools, Triggers, Floats, Layers, Clips);

int AnimatorLayer::FindState(std::string_view name) const {
  const auto found =
      std::find_if(States.begin(), States.end(), [&](const auto& state) { return state.first == name; });
  return found == States.end() ? -1 : static_cast<int>(found - States.begin());
}

int AnimatorClips::FindParameter(std::string_view name) const {
  int first = 0;
  // The order of the lists fixes the numbering that IsTrigger and IsFloat rely on. With two bools,
  // one trigger and one float, the trigger is 2 and the float 3. A name in two lists means the
  // earlier one.
  for (const std::vector<std::string>* const names : {&Bools, &Triggers, &Floats}) {
    if (const int index = IndexOf(*names, name); index >= 0) return first + index;
    first += static_cast<int>(names->size());
  }
  return -1;
}

bool AnimatorClips::IsTrigger(int parameter) const {
  return parameter >= static_cast<int>(Bools.size()) && !IsFloat(parameter);
}

bool AnimatorClips::IsFloat(int parameter) const {
  // The cast keeps the comparison signed; unsigned, -1 would become a huge number and pass for a
  // float. There is no upper bound here, so the index should come from FindParameter.
  return parameter >= static_cast<int>(Bools.size() + Triggers.size());
}

std::shared_ptr<AnimatorClips> ReadAnimatorClips(const std::filesystem::path& file) {
  std::shared_ptr<AnimatorClips> clips = std::make_shared<AnimatorClips>();
  const JsonValue json = ReadWithBase(file);
  JsonReader reader(file.string(), json);
  reader.Read(json, *clips);
  reader.ThrowFaults();
  Resolver(*clips, reader).Resolve(json);
  reader.ThrowFaults();
  return clips;
}

}  // namespace Engine
