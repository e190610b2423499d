/*
 * Checks effects on one object of an Application in frames of 0.1 s, so that shares, particles and
 * trail points can be counted by hand. Components get their settings from JSON, as they would from
 * data, and the object is hidden and shown between runs.
 */
#include <gtest/gtest.h>

#include "Engine/App/Application.h"
#include "Engine/Motion/DissolveEffect.h"
#include "Engine/Motion/ParticleEmitter.h"
#include "Engine/Motion/Trail.h"
#include "Engine/Records/Json.h"
#include "Engine/Render/Models/Model.h"

namespace Engine {
namespace {

class EffectsTest : public testing::Test {
 protected:
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) _application.RunFrame(0.1);
  }
  template <class T>
  T& Add(std::string_view fields) {
    T& component = _object.Add<T>();
    const JsonValue json = ParseJson(fields);
    JsonReader reader("test", json);
    reader.ReadFields(json, T::Description(), &component);
    // Turns the faults gathered while reading into an exception, so a misspelt field fails the
    // test.
    reader.ThrowFaults();
    return component;
  }

  Application _application;
  SceneObject& _object = _application.GetScene().Root().AddChild("Object");
};

TEST_F(EffectsTest, DissolvesCallBackUnlessTheOppositeBegins) {
  Model& model = _object.Add<Model>();
  DissolveEffect& effect = Add<DissolveEffect>(R"({"Duration": 0.4})");
  std::string told;
  const auto tell = [&](const char* what) { return [&told, what] { told += what; }; };
  const auto takeTold = [&] { return std::exchange(told, ""); };

  effect.Dissolve(tell("a"));
  Run(2);
  // Joins the dissolve under way: after two of four frames the share stays 0.5, and both callbacks
  // are kept, even though the object is then hidden.
  effect.Dissolve(tell("b"));
  EXPECT_FLOAT_EQ(model.VisibleShare(), 0.5f);
  _object.SetActive(false);
  Run(2);
  EXPECT_EQ(takeTold(), "ab");
  _object.SetActive(true);

  // The model is already gone, but the callback still waits for the next frame.
  effect.Dissolve(tell("gone"));
  EXPECT_EQ(takeTold(), "");
  Run(1);
  EXPECT_EQ(takeTold(), "gone");

  effect.Materialize(tell("never"));
  Run(2);
  // Turns back from the share reached, 0.5, and drops the callback of the opposite effect.
  effect.Dissolve(tell("died"));
  EXPECT_FLOAT_EQ(model.VisibleShare(), 0.5f);
  Run(4);
  EXPECT_EQ(takeTold(), "died");

  effect.Materialize(tell("never"));
  effect.MaterializeNow();
  EXPECT_FLOAT_EQ(model.VisibleShare(), 1);
  // Starts at 0 although the model was fully visible. Four frames bring it back, then the callback
  // dissolves it in four more, hence Run(8).
  effect.Materialize([&] { effect.Dissolve(tell("again")); });
  EXPECT_FLOAT_EQ(model.VisibleShare(), 0);
  Run(8);
  EXPECT_EQ(takeTold(), "again");

  effect.MaterializeNow();
  effect.Dissolve(tell("c"));
  // Finishes at once and calls the waiting callback before its own.
  effect.DissolveNow(tell("d"));
  EXPECT_EQ(takeTold(), "cd");
  EXPECT_FLOAT_EQ(model.VisibleShare(), 0);
}

TEST_F(EffectsTest, ParticlesFlyWhileTheirObjectIsShown) {
  const ParticleEmitter& emitter = Add<ParticleEmitter>(
      R"({"Duration": 0.5, "Burst": 3, "Rate": 20, "Life": 0.35, "Speed": [1, 2], "Gravity": 5, "Spread": 0})");
  ParticleEmitter::RunFrame(0);
  // Two frames at 20 per second add 4 particles to the burst of 3.
  Run(2);
  EXPECT_EQ(emitter.Particles().size(), 7u);
  EXPECT_GT(emitter.Particles()[0].Position.y, 0.05f);
  _object.SetActive(false);
  EXPECT_FALSE(emitter.IsPlaying());
  EXPECT_TRUE(emitter.Particles().empty());
  // Showing the object starts anew: 3 + 2 = 5 particles after one frame. Stop adds no more, but
  // the emitter counts as playing until the last has lived its 0.35 s.
  _object.SetActive(true);
  Run(1);
  _object.Find<ParticleEmitter>()->Stop();
  Run(1);
  EXPECT_EQ(emitter.Particles().size(), 5u);
  EXPECT_TRUE(emitter.IsPlaying());
  Run(3);
  EXPECT_FALSE(emitter.IsPlaying());
}

TEST_F(EffectsTest, ATrailThatStartsAgainDrawsNoLineFromItsOldPlace) {
  Trail& trail = Add<Trail>(R"({"Seconds": 0.35})");
  Run(2);
  trail.SetEmitting(false);
  Run(1);
  _object.GetTransform().SetPosition({9, 0, 0});
  trail.SetEmitting(true);
  Run(1);
  // Two points from before and one after the pause. The frame without emission left none, and the
  // new one is marked so that no line joins it to the old place.
  ASSERT_EQ(trail.Points().size(), 3u);
  EXPECT_FALSE(trail.Points()[1].BeginsAnew);
  EXPECT_TRUE(trail.Points()[2].BeginsAnew);
  Run(4);
  // Points at ages 0, 0.1, 0.2 and 0.3 remain, and older ones exceed 0.35 s.
  EXPECT_EQ(trail.Points().size(), 4u);
}

}  // namespace
}  // namespace Engine
