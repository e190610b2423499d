#include "Engine/Assets/Assets.h"

#include <gmock/gmock.h>

#include <fstream>

#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Stone {
  static constexpr std::string_view AssetKind = "Stone";
  std::string Text;
};
struct Cloud {
  static constexpr std::string_view AssetKind = "Cloud";
};

int stonesLoaded = 0;

const bool areRegistered =
    RegisterAssetKind<Stone>("stones",
                             [](Assets& assets, const std::filesystem::path& file) {
                               const std::shared_ptr<Stone> stone = std::make_shared<Stone>();
                               std::ifstream(file) >> stone->Text;
                               if (stone->Text == "wrong") throw std::runtime_error("not a stone");
                               if (stone->Text == "itself") assets.Get<Stone>("Circle");
                               ++stonesLoaded;
                               return stone;
                             }) &&
    RegisterAssetKind<Cloud>("clouds", [](Assets&, const auto&) { return std::make_shared<Cloud>(); });

class AssetsTest : public testing::Test {
 protected:
  AssetsTest() {
    _folder.Write("stones/Flint.json", "flint");
    _folder.Write("stones/river/Pebble.json", "pebble");
    _folder.Write("stones/Broken.json", "wrong");
    _folder.Write("stones/Circle.json", "itself");
    _folder.Write("aliases.json", R"({"stones": {"Gravel": "Pebble"}})");
    stonesLoaded = 0;
  }

  std::string ErrorOf(const std::string& key) {
    try {
      Assets(_folder.Path()).Get<Stone>(key);
    } catch (const std::exception& error) {
      return error.what();
    }
    return "";
  }

  TemporaryFolder _folder;
};

TEST_F(AssetsTest, AreSharedByAllWhoHoldThemAndLeaveWithTheLast) {
  Assets assets(_folder.Path());
  AssetRef<Stone> pebble = assets.Get<Stone>("Pebble");
  EXPECT_EQ(assets.Get<Stone>("Gravel").Get(), pebble.Get());
  EXPECT_EQ(stonesLoaded, 1);
  pebble = {};
  EXPECT_EQ(assets.Get<Stone>("Pebble")->Text, "pebble");
  EXPECT_EQ(stonesLoaded, 2);
  EXPECT_THAT(assets.Keys("Stone", "river"), ElementsAre("Gravel", "Pebble"));
}

TEST_F(AssetsTest, TellWhichFileIsWrong) {
  EXPECT_THAT(ErrorOf("Broken"), HasSubstr("Broken.json: not a stone"));
  EXPECT_THAT(ErrorOf("Circle"), HasSubstr("Circle.json contains itself"));
  EXPECT_THAT(ErrorOf("../aliases"), HasSubstr("There is no Stone"));
  _folder.Write("stones/other/Flint.json", "twin");
  EXPECT_THAT(ErrorOf("Flint"), HasSubstr("the same key"));
}

TEST_F(AssetsTest, AnswerInALaterFrameInOrderOfAsking) {
  Assets assets(_folder.Path());
  std::vector<std::string> answers;
  const auto note = [&](const AssetLoad& load) {
    answers.push_back(load.Key() + (load.Status() == LoadStatus::Succeeded ? "" : "!"));
    if (answers.size() == 1) assets.Load("Pebble", [&](const AssetLoad&) { answers.push_back("late"); });
  };
  const std::shared_ptr<AssetLoad> flint = assets.Load("Flint", note);
  assets.Load("Nothing", note);
  EXPECT_TRUE(answers.empty());
  EXPECT_EQ(flint->Status(), LoadStatus::None);
  assets.RunFrame(0.1);
  EXPECT_THAT(answers, ElementsAre("Flint", "Nothing!"));
  EXPECT_TRUE(flint->Get<Stone>());
  EXPECT_FALSE(flint->Get<Cloud>());
  assets.RunFrame(0.1);
  EXPECT_EQ(answers.back(), "late");
}

TEST_F(AssetsTest, CombinedLoadsShowASimulatedDownload) {
  Assets assets(_folder.Path());
  const std::shared_ptr<CombinedLoad> local = assets.LoadAll({"Flint"});
  assets.RunFrame(0.1);
  EXPECT_EQ(local->Status(), LoadStatus::Succeeded);
  EXPECT_EQ(local->TotalBytes(), 0);
  EXPECT_EQ(local->Fraction(), 1);

  assets.Simulation() = {1000, 10'000, {"Pebble"}};
  int loaded = 0;
  const std::shared_ptr<CombinedLoad> slow =
      assets.LoadAll({"Flint", "Gravel"}, [&](const auto&) { ++loaded; });
  const std::shared_ptr<CombinedLoad> failing = assets.LoadAll({"Pebble"});
  assets.RunFrame(0.1);
  EXPECT_FALSE(slow->IsDone());
  EXPECT_EQ(slow->Fraction(), 0.5f);
  EXPECT_EQ(failing->Status(), LoadStatus::Failed);
  EXPECT_THAT(failing->Error(), HasSubstr("Pebble"));
  assets.RunFrame(0.1);
  EXPECT_TRUE(slow->IsDone());
  EXPECT_EQ(loaded, 2);
}

}  // namespace
}  // namespace Engine
