/*
 * Runs an Animator inside a whole Application, from a prefab and a clip file written to a
 * temporary folder. The tests set bools, triggers and floats, run frames of chosen lengths and
 * compare the state, the moved node and the events that the clips sent to AnimatedMonster. The
 * last tests read clip files without an application, to check inheritance from a base and the
 * messages for faulty data.
 */
#include "Engine/Motion/Animator.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Engine/App/Application.h"
#include "Engine/Motion/AnimatorNames.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

// Notes what the clips tell.
class AnimatedMonster final : public Component {
 public:
  static const Record& Description();

  // Notes the event first and calls Answer last, touching no member afterwards, because an Answer
  // may destroy this component's object.
  void Tell(const std::string& what) {
    Told += what + " ";
    if (Answer) Answer(what);
  }

  std::string Told;
  std::function<void(const std::string&)> Answer;

 private:
  Ref<Animator> _animator;
};

DESCRIBE_COMPONENT_WITH(AnimatedMonster, .Callable<&AnimatedMonster::Tell>("Tell"), _animator);
// The constant exists for its initialiser, which registers the names during static initialisation,
// before a test loads the prefab.
const bool hasNames = RegisterAnimatorNames<AnimatedMonster>({"_animator", {"IsAttacking"}, {"Attack"}});

// Body stands at height 1, so a clip that lifts it by 1 must bring it to 2. That tells an offset
// from an absolute height.
const std::string MonsterPrefab = R"({
  "name": "Monster", "Animator": {"Clips": "Monster"}, "AnimatedMonster": {"Animator": "."},
  "children": [{"name": "Body", "position": [0, 1, 0]}]
})";

// The transition to Dead has no From and so applies in Attack as well. Attack returns to Idle only
// at the end of a pass, and its last event lies exactly on its length of 0.5. The tests of faults
// search this text and name places by index, so spacing and order matter.
const std::string MonsterClips = R"({
  "Bools": ["IsAttacking", "IsDead"], "Triggers": ["Wave"], "Floats": ["AttackSpeed"],
  "Start": "Idle",
  "States": {"Idle": {"Clip": "Idle"}, "Attack": {"Clip": "Attack", "Speed": "AttackSpeed"},
             "Dead": {"Clip": "Dead"}, "Waving": {"Clip": "Wave"}},
  "Transitions": [
    {"To": "Dead", "When": {"IsDead": true}},
    {"From": "Idle", "To": "Attack", "When": {"IsAttacking": true}, "Blend": 0},
    {"From": "Attack", "To": "Idle", "When": {"IsAttacking": false}, "AtEnd": true, "Blend": 0},
    {"From": "Idle", "To": "Waving", "When": {"Wave": true}, "Blend": 0},
    {"From": "Waving", "To": "Idle", "AtEnd": true, "Blend": 0}
  ],
  "Clips": {
    "Idle": {"Length": 1, "Loop": true},
    "Attack": {"Length": 0.5, "Loop": true,
               "Nodes": {"Body": {"Y": "0 1@.4", "Pitch": "0 90@.4"}},
               "Events": [{"at": 0, "call": "Tell", "with": "begin"}, {"at": 0.3, "call": "Tell", "with": "hit"},
                          {"at": 0.5, "call": "Tell", "with": "end"}]},
    "Wave": {"Length": 0.2},
    "Dead": {"Length": 0.5, "Events": [{"at": 0.5, "call": "Tell", "with": "dead"}]}
  }
})";

class AnimatorTest : public testing::Test {
 protected:
  // The files are written before the prefab is fetched, so the application is made here in the
  // body and is optional until then. Being declared after _folder, it is also destroyed before the
  // folder is.
  AnimatorTest() {
    _folder.Write("prefabs/Monster.json", MonsterPrefab);
    _folder.Write("clips/Monster.json", MonsterClips);
    _application.emplace(Application::Folders{_folder.Path(), {}});
    _object = &_application->GetAssets().Get<Prefab>("Monster")->Instantiate(_application->GetScene().Root());
    _animator = _object->Find<Animator>();
    _monster = _object->Find<AnimatedMonster>();
  }

  void Run(double seconds, double frame) {
    // The small allowance absorbs rounding. Ten steps of 0.1 add up to slightly less than 1, so
    // without it Run(1, 0.1) would run an eleventh frame.
    for (double time = 0; time < seconds - 1e-6; time += frame) _application->RunFrame(frame);
  }
  // Empties the notes as it returns them, so each check sees only what was told since the last
  // one.
  std::string Told() { return std::exchange(_monster->Told, ""); }

  TemporaryFolder _folder;
  std::optional<Application> _application;
  SceneObject* _object;
  Animator* _animator;
  AnimatedMonster* _monster;
};

// In 2.5 s there is room for five passes of 0.5 s, whatever the frame length. With 0.08 the run
// takes 32 frames, or 2.56 s, and passes the fifth end in the last one. A sixth "begin" would come
// only in the next frame, and by then the bool is off.
TEST_F(AnimatorTest, KeepsItsPaceAndTellsEverythingOnce) {
  for (const double frame : {0.01, 1.0 / 60, 0.08, 0.125}) {
    _animator->SetBool("IsAttacking", true);
    Run(2.5, frame);
    _animator->SetBool("IsAttacking", false);
    Run(1, frame);
    std::string expected;
    for (int pass = 0; pass < 5; ++pass) expected += "begin hit end ";
    EXPECT_EQ(Told(), expected) << frame;
  }
}

// The rules end the attack only in the frame after its last event.
TEST_F(AnimatorTest, WaitsForTheAnswerBeforeItBeginsAgain) {
  _animator->SetBool("IsAttacking", true);
  // One frame now covers 0.2 * 20 = 4 s of the clip, eight times its length, yet a single pass is
  // told per frame.
  _animator->SetFloat("AttackSpeed", 20);
  for (int attack = 0; attack < 3; ++attack) {
    _application->RunFrame(0.2);
    EXPECT_EQ(Told(), "begin hit end ");
  }
  _animator->SetBool("IsAttacking", false);
  _application->RunFrame(0.2);
  EXPECT_EQ(Told(), "");
  EXPECT_TRUE(_animator->IsInState("Idle"));
}

TEST_F(AnimatorTest, DeathCutsAClipAndHoldsItsEnd) {
  _animator->SetBool("IsAttacking", true);
  // Stops after "begin" and before "hit" at 0.3, which death then prevents. Dead lasts 0.5 s and
  // does not loop, so in 2 s its event comes once.
  Run(0.2, 0.1);
  _animator->SetBool("IsDead", true);
  Run(2, 0.1);
  EXPECT_EQ(Told(), "begin dead ");
  EXPECT_TRUE(_animator->IsInState("Dead"));
}

TEST_F(AnimatorTest, TriggersStayUntilTheyAreTaken) {
  _animator->SetBool("IsAttacking", true);
  _application->RunFrame(0.1);
  // No transition leads from Attack to Waving, so the trigger must wait until the attack has ended
  // and Idle can take it.
  _animator->SetTrigger("Wave");
  _animator->SetTrigger("Wave");
  _animator->SetBool("IsAttacking", false);
  Run(0.6, 0.1);
  EXPECT_TRUE(_animator->IsInState("Waving"));
  Run(0.5, 0.1);
  EXPECT_TRUE(_animator->IsInState("Idle"));
}

TEST_F(AnimatorTest, MovesNodesFromTheirPlaceInThePrefab) {
  const Transform& body = _object->FindByPath("Body")->GetTransform();
  _monster->Answer = [&](const std::string& what) {
    // Requires that the node is moved before the event is told: at "hit" the body must already be
    // above 1.7.
    EXPECT_EQ(body.LocalPosition().y > 1.7f, what != "begin");
  };
  _animator->SetBool("IsAttacking", true);
  Run(0.4, 0.1);
  EXPECT_FLOAT_EQ(body.LocalPosition().y, 2);
  EXPECT_NEAR(body.LocalAngles().x, 90, 1e-3);
  // Switched off, the animator leaves the body where it was. Once it is on again and in Idle,
  // whose clip does not move Body, the height returns to 1 from the prefab.
  _animator->SwitchOn(false);
  Run(1, 0.1);
  EXPECT_FLOAT_EQ(body.LocalPosition().y, 2);
  _animator->SwitchOn();
  _animator->SetBool("IsAttacking", false);
  Run(0.2, 0.1);
  EXPECT_FLOAT_EQ(body.LocalPosition().y, 1);
}

TEST_F(AnimatorTest, BeginsAnewWhenItIsShownAgain) {
  _animator->SetBool("IsAttacking", true);
  Run(0.2, 0.1);
  // Hiding the object leaves the Attack state, and no event is told while it is hidden. Parameters
  // are kept, even one set in the meantime.
  _object->SetActive(false);
  _animator->SetFloat("AttackSpeed", 2);
  Run(1, 0.1);
  EXPECT_FALSE(_animator->IsInState("Attack"));
  EXPECT_EQ(Told(), "begin ");
  EXPECT_EQ(_animator->GetFloat("AttackSpeed"), 2);
}

TEST_F(AnimatorTest, EventsMayDoAnything) {
  _animator->SetBool("IsAttacking", true);
  // Changes the state from inside an event of the clip that is being left.
  _monster->Answer = [&](const std::string&) { _animator->Play("Dead"); };
  _application->RunFrame(0.2);
  // The event of Dead comes at 0.5, so the object outlives this frame and destroys itself during
  // the last Run. From then on _monster and _animator dangle, so Told must be read before it.
  _monster->Answer = [&](const std::string&) { _object->DestroyNow(); };
  _application->RunFrame(0.2);
  EXPECT_EQ(Told(), "begin ");
  Run(1, 0.2);
  EXPECT_TRUE(Animator::AllActive().empty());
}

TEST(AnimatorClipsTest, StateOnlyWhatDiffersFromTheirBase) {
  TemporaryFolder folder;
  folder.Write("Monster.json", MonsterClips);
  // Gives only a new length for Attack. The states, the event of Dead and the five transitions
  // have to come from the base.
  folder.Write("Quick.json", R"({"Base": "Monster", "Clips": {"Attack": {"Length": 0.2}}})");
  const std::shared_ptr<AnimatorClips> clips = ReadAnimatorClips(folder.Path() / "Quick.json");
  EXPECT_EQ(clips->States.Find("Attack")->Playing->Length, 0.2f);
  EXPECT_EQ(clips->States.Find("Dead")->Playing->Events.size(), 1u);
  EXPECT_EQ(clips->Transitions.size(), 5u);
}

TEST(AnimatorClipsTest, NameWhatIsWrongWithThem) {
  struct Case {
    const char* Old;
    const char* New;
    const char* Fault;
  };
  // Each case breaks one thing in MonsterClips. The faults about nodes and operations need the
  // prefab as well, since only there the clips meet a Body and a Tell.
  const Case cases[] = {
      {R"("IsAttacking", )", "", "Transitions[1]: there is no bool or trigger \"IsAttacking\""},
      {R"("Start": "Idle")", R"("Start": "Sleep")", "there is no state \"Sleep\""},
      {R"("Clip": "Dead")", R"("Clip": "Death")", "States.Dead: there is no clip \"Death\""},
      {R"("Pitch")", R"("Pich")", "ClipChannel has no member Pich"},
      {R"("at": 0.3)", R"("at": 0.6)", "Clips.Attack.Events[1]: events go in order of time"},
      {R"("Body")", R"("Boddy")", "Monster: the animator finds no node \"Boddy\""},
      {R"("call": "Tell")", R"("call": "Shout")", "Monster: the animator finds no operation \"Shout\""},
      {R"("Attack": {"Clip")", R"("Strike": {"Clip")", "there is no state \"Attack\""},
  };
  for (const Case& test : cases) {
    std::string clips = MonsterClips;
    // Only the first match is replaced, so the patterns must be exact: "Attack" followed by
    // {"Clip" finds the state and not the clip of the same name.
    const size_t place = clips.find(test.Old);
    ASSERT_NE(place, std::string::npos) << test.Old;
    clips.replace(place, std::string_view(test.Old).size(), test.New);
    TemporaryFolder folder;
    folder.Write("prefabs/Monster.json", MonsterPrefab);
    folder.Write("clips/Monster.json", clips);
    Assets assets(folder.Path());
    try {
      // Getting the prefab is enough to find the fault, without an instance. ADD_FAILURE does not
      // throw, so the handler below cannot hide a missing exception.
      assets.Get<Prefab>("Monster");
      ADD_FAILURE() << test.Fault;
    } catch (const std::exception& error) {
      EXPECT_THAT(error.what(), testing::HasSubstr(test.Fault));
      EXPECT_THAT(error.what(), testing::HasSubstr("Monster.json"));
    }
  }
}

}  // namespace
}  // namespace Engine
