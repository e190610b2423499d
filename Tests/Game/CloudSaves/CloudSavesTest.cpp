#include "App/Common/Saves/PlayerSaves.h"
#include "Engine/Storage/DocumentStore.h"
#include "Tests/Disasters.h"
#include "Tests/Game/CloudSaves/CloudDevice.h"
#include "Tests/ProjectFile.h"
#include "Vocabulary/ItemType.h"

namespace Varnholt {
namespace {

using Common::HeroSerializable;
using Common::PurchasesSerializable;
using Engine::DateTime;
using Engine::ServiceEnding;
using std::filesystem::path;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(CloudSaveChoices, FollowWhoSignsInAndWhichSaveIsNewer) {
  using enum CloudSaveChoice;
  using enum CloudUserKind;
  const auto save = [](int day) { return SaveSummary{DateTime::FromDate(2025, 1, day), 1}; };
  const std::optional<SaveSummary> none, older = save(1), newer = save(2);
  // Where saves have a history, their dates mean nothing.
  const auto played = [](int day, const Server::SaveHistory& history) {
    return SaveSummary{DateTime::FromDate(2025, 1, day), 1, history};
  };
  const SaveSummary before = played(2, {{"first", 3}}), phone = played(1, {{"first", 3}, {"phone", 1}}),
                    tablet = played(2, {{"first", 3}, {"tablet", 2}}), longer = played(1, {{"first", 4}}),
                    both = played(1, {{"first", 3}, {"phone", 1}, {"tablet", 2}, {"later", 1}});
  const auto damaged = [&](SaveSummary save, bool hasPlayedOn) {
    save.History = {{"loss", 1}};
    save.LacksRecords = true;
    if (hasPlayedOn) {
      save.History.push_back({"later", 1});
    } else {
      save.LostAfter = {{"phone", 1}};
    }
    return save;
  };
  const SaveSummary senseless = played(1, {{"first", 1}, {"first", 2}});
  const SaveSummary broken = damaged(phone, false), brokenAndPlayed = damaged(phone, true);
  SaveSummary restored = save(1);
  restored.LostAfter = {{}};
  const struct {
    CloudUserKind User;
    std::optional<SaveSummary> Remote, Local;
    CloudSaveChoice Expected;
  } cases[] = {
      {Other, older, newer, TakeRemote},
      {Other, older, none, TakeRemote},
      {Other, none, newer, BeginAnew},
      {Other, none, none, BeginAnew},
      {Known, older, none, TakeRemote},
      {Known, newer, older, TakeRemote},
      {Known, newer, newer, KeepLocal},
      {Known, older, newer, KeepLocal},
      {Known, none, newer, KeepLocal},
      {Known, none, none, KeepLocal},
      {New, none, newer, KeepLocal},
      {New, none, none, KeepLocal},
      {New, older, none, TakeRemote},
      {New, newer, newer, KeepLocal},
      {New, newer, older, AskPlayer},
      {New, older, newer, AskPlayer},
      {Known, before, phone, KeepLocal},
      {Known, before, longer, KeepLocal},
      {Known, phone, before, TakeRemote},
      {Known, both, tablet, TakeRemote},
      {Known, phone, tablet, AskPlayer},
      {Known, longer, tablet, AskPlayer},
      {New, before, phone, KeepLocal},
      {New, tablet, tablet, KeepLocal},
      {New, phone, before, AskPlayer},
      {Known, phone, older, KeepLocal},
      {Known, senseless, senseless, KeepLocal},
      {Known, phone, broken, TakeRemote},
      {New, phone, broken, TakeRemote},
      {New, tablet, restored, AskPlayer},
      {Known, before, broken, AskPlayer},
      {Known, older, broken, TakeRemote},
      {Known, phone, brokenAndPlayed, AskPlayer},
      {Known, none, broken, KeepLocal},
      {Known, broken, phone, KeepLocal},
      {Known, broken, broken, KeepLocal},
      {Known, brokenAndPlayed, broken, TakeRemote},
  };
  for (const auto& [user, remote, local, expected] : cases) {
    EXPECT_EQ(ChooseSave(user, remote, local), expected)
        << "user " << static_cast<int>(user) << ", remote " << (remote ? remote->Date.Calendar().Day : 0)
        << ", local " << (local ? local->Date.Calendar().Day : 0);
  }
}

TEST(CloudSaveChoices, CountTheRewardOfAQuestThatTheOtherSaveLacks) {
  SaveSummary idle{.History = {{"first", 3}, {"phone", 1}}, .IdleSince = {{"first", 3}}};
  SaveSummary other{.History = {{"first", 3}, {"tablet", 1}}};
  EXPECT_FALSE(idle.IsMissedIn(other));
  idle.Quest = {.QuestLocator = {.Key = "a"}, .DueRewards = {{Common::ItemType::Wood, 1}}};
  EXPECT_TRUE(idle.IsMissedIn(other));
  other.Quest = idle.Quest;
  EXPECT_FALSE(idle.IsMissedIn(other)) << "a saw has ended it in both";
  other.Quest = {.QuestLocator = {.Key = "b"}, .Done = {"a"}};
  EXPECT_FALSE(idle.IsMissedIn(other));
}

TEST(CloudSaveChoices, KnowTheNewerSaveAfterYearsOfPlay) {
  Common::PlayerSerializable player;
  for (int start = 0; start < 1000; ++start) Server::GoOn(player, std::to_string(start), false);
  const SaveSummary before{.History = player.Stretches};
  Server::GoOn(player, "today", false);
  const SaveSummary now{.History = player.Stretches};
  EXPECT_TRUE(now.Contains(before));
  EXPECT_FALSE(before.Contains(now));
}

TEST_F(CloudSaves, FollowThePlayerFromDeviceToDevice) {
  PlayOnce("phone", 5, "robot");
  {
    const auto tablet = Start("tablet");
    EXPECT_EQ(tablet->Level(), 5);
    tablet->Buy("ring");
    tablet->Play(9);
  }
  const auto phone = Start("phone");
  EXPECT_EQ(phone->Level(), 9);
  EXPECT_EQ(phone->Bought(), (std::set<std::string>{"robot", "ring"}));
  EXPECT_FALSE(phone->Asked);
}

TEST_F(CloudSaves, HaveAllThatWasDoneBeforeThePlayerLeft) {
  {
    const auto phone = Begin("phone");
    phone->Start();
    phone->Reach(5);
    // This copy is still under way when the player leaves.
    phone->Storage.Backups().Make();
    phone->Reach(6);
    phone->Application.SetFocused(false);
    phone->Application.SetPaused(true);
    for (int i = 0; i < 10; ++i) phone->Application.RunFrame(0.1);
  }
  {
    const auto tablet = Begin("tablet");
    tablet->Start();
    EXPECT_EQ(tablet->Level(), 6);
    tablet->Play(7);
  }
  const auto phone = Begin("phone");
  phone->Start();
  EXPECT_EQ(phone->Level(), 7);
  EXPECT_FALSE(phone->Asked);
}

TEST_F(CloudSaves, KeepWhatWasBoughtOnTheLosingSide) {
  Start("phone");
  PlayOnce("phone", 2);
  {
    const auto tablet = Start("tablet");
    tablet->Calls.Set("CloudFiles.Upload", {ServiceEnding::Kind::Failure});
    tablet->Buy("ring");
    tablet->Play(3);
  }
  PlayOnce("phone", 4, "robot");
  const auto tablet = Start("tablet");
  // Both devices have gone on.
  ASSERT_TRUE(tablet->Asked);
  tablet->Answer("cloud");
  EXPECT_EQ(tablet->Level(), 4);
  EXPECT_EQ(tablet->Bought(), (std::set<std::string>{"robot", "ring"}));
}

TEST_F(CloudSaves, ChangeNothingWhenASignInFails) {
  PlayOnce("tablet", 20);
  const std::string copy = *CloudCopy();
  using enum ServiceEnding::Kind;
  const std::pair<std::string, ServiceEnding> disasters[] = {
      {"GamesSignIn.Authenticate", {Cancelled}}, {"GamesSignIn.Authenticate", {Waiting}},
      {"GamesSignIn.ServerCode", {Failure}},     {"CloudSignIn.SignIn", {Failure}},
      {"CloudSignIn.SignIn", {Waiting}},         {"CloudFiles.Download", {Failure}},
      {"CloudFiles.Download", {Waiting}},
  };
  int number = 0;
  for (const auto& [operation, ending] : disasters) {
    SCOPED_TRACE(operation + " " + std::to_string(number));
    const std::string name = "phone" + std::to_string(++number);
    {
      const auto phone = Begin(name);
      phone->Calls.Set(operation, ending);
      phone->Start();
      EXPECT_EQ(phone->SetUps, 1);
      EXPECT_FALSE(phone->Saves.IsLoggedIn());
      phone->Play(3);
      EXPECT_EQ(phone->Level(), 3);
      EXPECT_EQ(CloudCopy(), copy);
    }
    // The newer save is not the better one now, and only the player knows.
    const auto phone = Start(name);
    if (!phone->Asked) {
      phone->Saves.Login();
      phone->RunUntil([&] { return phone->Asked.has_value(); });
    }
    EXPECT_EQ(phone->Asked->Remote.Level, 20);
    EXPECT_EQ(phone->Asked->Local.Level, 3);
    phone->Asked->OnClose();
    phone->Play(3);
    EXPECT_EQ(CloudCopy(), copy);
    EXPECT_FALSE(phone->IsPaused || phone->IsLoading);
  }
}

TEST_F(CloudSaves, ReplaceADamagedCopyOnlyIfThePlayerAgrees) {
  const ServiceEnding nonsense{ServiceEnding::Kind::Success, ProjectFile("README.md").string()};
  PlayOnce("phone", 5);
  const std::string copy = *CloudCopy();
  {
    const auto phone = Begin("phone");
    phone->Calls.Set("CloudFiles.Download", nonsense);
    phone->Start();
    ASSERT_TRUE(phone->AskedToReplace);
    phone->AskedToReplace->OnClose();
    phone->Play(6);
    EXPECT_EQ(CloudCopy(), copy);
  }
  {
    // Only the download to the tablet was damaged.
    const auto tablet = Begin("tablet");
    tablet->Calls.Set("CloudFiles.Download", nonsense);
    tablet->Start();
    tablet->Calls.Set("CloudFiles.Download", {});
    tablet->AskedToReplace->OnSync();
    tablet->RunUntil([&] { return tablet->Saves.IsLoggedIn() || tablet->Asked; });
    EXPECT_EQ(tablet->Asked ? tablet->Asked->Remote.Level : tablet->Level(), 5);
  }
  {
    const auto phone = Start("phone");
    phone->Calls.Set("CloudFiles.Download", nonsense);
    phone->Saves.Login();
    phone->RunUntil([&] { return phone->AskedToReplace.has_value(); });
    phone->AskedToReplace->OnSync();
    phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
    EXPECT_FALSE(phone->IsPaused || phone->IsLoading || phone->HasSettingsOpen);
    phone->Play(7);
  }
  EXPECT_EQ(Start("laptop")->Level(), 7);
}

TEST_F(CloudSaves, TakeACopyWithoutAHeroForDamaged) {
  PlayOnce("phone", 5);
  Engine::Clock clock;
  Engine::DocumentStore copy(clock);
  copy.Open(DataOf("cloud/users/cloud-local-player/TestSave.db"));
  copy.Drop("Hero");
  copy.Close();
  const auto phone = Start("phone");
  ASSERT_TRUE(phone->AskedToReplace);
  phone->AskedToReplace->OnSync();
  phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
  EXPECT_EQ(phone->Level(), 5);
}

TEST_F(CloudSaves, SayWhatWouldReplaceADamagedCopy) {
  const auto isSaveOffered = [this](const std::string& account) {
    const auto phone = Begin("phone");
    phone->Calls.Set("GamesSignIn.Authenticate", {ServiceEnding::Kind::Success, account});
    phone->Calls.Set("CloudFiles.Download",
                     {ServiceEnding::Kind::Success, ProjectFile("README.md").string()});
    phone->Start();
    phone->AskedToReplace->OnSync();
    phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
    return phone->IsSaveOffered;
  };
  EXPECT_FALSE(isSaveOffered("anna")) << "there is none yet";
  EXPECT_TRUE(isSaveOffered("anna"));
  EXPECT_FALSE(isSaveOffered("bert")) << "it is Anna's";
  EXPECT_TRUE(isSaveOffered("anna")) << "hers has waited for her";
}

TEST_F(CloudSaves, ArriveOnASlowNetworkDuringPlay) {
  PlayOnce("tablet", 5);
  const auto phone = Begin("phone");
  phone->Calls.Set("CloudFiles.Download", {.Seconds = 40});
  phone->Start();
  EXPECT_THAT(phone->Heard, ElementsAre("error_occured_message"));
  EXPECT_FALSE(phone->Saves.IsLoggedIn());
  phone->Connect(true);
  phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
  EXPECT_EQ(phone->Level(), 5);
  phone->Play(6);
  EXPECT_EQ(Start("tablet")->Level(), 6);
}

TEST_F(CloudSaves, AreAskedForLessOftenAfterEachFailure) {
  const auto phone = Start("phone");
  phone->Calls.Set("CloudFiles.Download", {ServiceEnding::Kind::Failure});
  phone->Calls.Set("CloudFiles.Upload", {ServiceEnding::Kind::Success, "", 1});
  const auto countLooks = [&](int minutes) {
    const auto count = [&] { return phone->Calls.Log()->Lines("CloudFiles.Download").size(); };
    const size_t before = count();
    for (int i = 0; i < minutes; ++i) {
      phone->Storage.Backups().Make();
      for (int frame = 0; frame < 60; ++frame) phone->Application.RunFrame(1);
    }
    return count() - before;
  };
  phone->Application.SetPaused(true);
  phone->Application.SetPaused(false);
  const size_t first = countLooks(10);
  EXPECT_GT(first, countLooks(10));
  const size_t inAnHour = countLooks(60);
  EXPECT_LT(inAnHour, 4 * first);
  EXPECT_GT(inAnHour, first) << "The cloud is never given up.";
  phone->Calls.Set("CloudFiles.Download", {});
  phone->Connect(true);
  phone->Play(3);
  EXPECT_EQ(Start("tablet")->Level(), 3);
}

TEST_F(CloudSaves, TellWhoWaitsThatASignInHasFailed) {
  using enum ServiceEnding::Kind;
  const auto phone = Begin("phone");
  phone->Calls.Set("GamesSignIn.Authenticate", {Cancelled});
  phone->Start();
  const auto signIn = [&](ServiceEnding::Kind how) {
    phone->Calls.Set("GamesSignIn.Authenticate", {how});
    phone->Saves.Login();
    for (int i = 0; i < 100; ++i) phone->Application.RunFrame(0.1);
    return std::exchange(phone->Heard, {});
  };
  EXPECT_THAT(signIn(Cancelled), IsEmpty()) << "it was his own wish";
  EXPECT_THAT(signIn(Failure), ElementsAre("sign_in_failed"));
  EXPECT_THAT(signIn(Waiting), IsEmpty());
  EXPECT_TRUE(phone->IsLoading);
  phone->GiveUp();
  EXPECT_THAT(phone->Heard, ElementsAre("sign_in_failed"));
  phone->Calls.End("GamesSignIn.Authenticate", {});
  for (int i = 0; i < 100; ++i) phone->Application.RunFrame(0.1);
  EXPECT_FALSE(phone->IsLoading || phone->IsPaused || phone->Saves.IsLoggedIn());
  EXPECT_TRUE(phone->HasSettingsOpen);
}

TEST_F(CloudSaves, FollowThePlayersLastWish) {
  using enum ServiceEnding::Kind;
  // The player signs in himself while the question of the start has no answer yet. That comes later: "no".
  const auto signIn = [this](const std::string& name, ServiceEnding::Kind how) {
    auto device = Begin(name);
    device->Calls.Set("GamesSignIn.Authenticate", {Waiting});
    device->Start();
    device->Calls.Set("GamesSignIn.Authenticate", {how});
    device->Saves.Login();
    device->RunUntil([&] { return !device->IsLoading; });
    EXPECT_TRUE(device->Calls.End("GamesSignIn.Authenticate", {Cancelled}));
    for (int i = 0; i < 10; ++i) device->Application.RunFrame(0.1);
    return device;
  };
  signIn("phone", Success)->Play(4);
  const auto tablet = signIn("tablet", Failure);
  tablet->Calls.Set("GamesSignIn.Authenticate", {});
  tablet->Connect(true);
  tablet->RunUntil([&] { return tablet->Saves.IsLoggedIn(); });
  EXPECT_EQ(tablet->Level(), 4);
}

TEST_F(CloudSaves, TellOnceThatTheCloudIsSilent) {
  const auto heardAtStart = [this](ServiceEnding::Kind how) {
    const auto phone = Begin("phone");
    phone->Calls.Set("CloudSignIn.SignIn", {how});
    phone->Start();
    // A sign-in that succeeds during play is no answer to the start.
    phone->Calls.Set("CloudSignIn.SignIn", {});
    phone->Connect(true);
    phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
    return phone->Heard.size();
  };
  using enum ServiceEnding::Kind;
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(heardAtStart(Waiting), 1u);
    EXPECT_EQ(heardAtStart(Waiting), 0u);
    EXPECT_EQ(heardAtStart(Success), 0u);
  }
}

TEST_F(CloudSaves, AskAgainAfterAStartWithoutTheCopy) {
  Start("phone");
  PlayOnce("phone", 2);
  PlayOnce("tablet", 20);
  {
    const auto phone = Begin("phone");
    phone->Calls.Set("CloudFiles.Download", {ServiceEnding::Kind::Failure});
    phone->Start();
    phone->Play(3);
  }
  const auto phone = Start("phone");
  ASSERT_TRUE(phone->Asked);
  phone->Answer("cloud");
  EXPECT_EQ(phone->Level(), 20);
  EXPECT_EQ(phone->SetUps, 1);
}

TEST_F(CloudSaves, ArriveWholeThoughTheGameIsKilledOnTheWay) {
  PlayOnce("phone", 2, "robot");
  PlayOnce("tablet", 9);
  for (int frames = 1; frames < 40; frames += 3) {
    SCOPED_TRACE(frames);
    Engine::RunAndKill(frames, [&](const std::function<void()>& report) {
      const auto phone = Begin("phone");
      phone->Saves.Configure();
      for (;; report()) phone->Application.RunFrame(0.02);
    });
    const auto phone = Begin("phone");
    phone->Calls.Set("GamesSignIn.Authenticate", {ServiceEnding::Kind::Failure});
    phone->Start();
    EXPECT_THAT(phone->Level(), testing::AnyOf(2, 9));
    EXPECT_EQ(phone->Bought(), std::set<std::string>{"robot"});
  }
  const auto phone = Start("phone");
  EXPECT_EQ(phone->Level(), 9);
}

TEST_F(CloudSaves, KeepWhatWasBoughtThoughTheGameIsKilledAfterTheAnswer) {
  PlayOnce("tablet", 3, "ring");
  {
    const auto phone = Begin("phone");
    phone->Connect(false);
    phone->Start();
    phone->Buy("robot");
    phone->Play(4);
  }
  std::filesystem::rename(DataOf("phone"), DataOf("whole"));
  const auto answer = [&](const std::function<void()>& report) {
    const auto phone = Start("phone");
    phone->Calls.Set("CloudFiles.Upload", {ServiceEnding::Kind::Failure});
    phone->Asked->OnSync();
    // The last look at the cloud takes three frames. In the fourth the answer is carried out.
    for (int i = 0; i < 3; ++i) phone->Application.RunFrame(0.1);
    report();
    phone->Application.RunFrame(0.1);
    EXPECT_FALSE(phone->IsLoading);
    report();
    pause();
  };
  int length = 0;
  constexpr int Kills = 20;
  for (int kill = 0; kill <= Kills; ++kill) {
    SCOPED_TRACE(kill);
    std::filesystem::remove_all(DataOf("phone"));
    std::filesystem::copy(DataOf("whole"), DataOf("phone"), std::filesystem::copy_options::recursive);
    // The first kill tells how long the answer takes.
    const int took = Engine::RunAndKill(kill == 0 ? 2 : 1, answer, length * kill / Kills);
    if (kill == 0) length = took;
    const auto phone = Start("phone");
    if (phone->Asked) phone->Answer("device");
    EXPECT_EQ(phone->Bought(), (std::set<std::string>{"robot", "ring"}));
  }
}

TEST_F(CloudSaves, AreLeftAloneByAnOlderGame) {
  {
    const auto tablet = Start("tablet");
    tablet->Storage.ChangePlayerData([](auto& player) { player.ContentVersion = 99999; });
    tablet->Play(9);
  }
  const std::string copy = *CloudCopy();
  const auto phone = Start("phone");
  EXPECT_TRUE(phone->NeedsUpdate);
  phone->Play(2);
  EXPECT_EQ(phone->Level(), 2);
  EXPECT_EQ(CloudCopy(), copy);
}

TEST_F(CloudSaves, KnowTheLevelOfAnOldHero) {
  PlayOnce("tablet", 9);
  std::vector<std::string> errors;
  const Engine::Subscription log = Engine::Log::Listen([&](const Engine::LogEntry& entry) {
    if (entry.Severity == Engine::LogSeverity::Error) errors.push_back(entry.Text);
  });
  const auto phone = Begin("phone");
  phone->Storage.InitStorage();
  phone->Storage.ChangePlayerData([](auto& player) {
    player.ContentVersion = 103;
    player.IdleSince.reset();
  });
  phone->Storage.DeleteAll<HeroSerializable>();
  phone->Storage.Database().SaveDocument(
      HeroSerializable::Description(),
      Engine::ParseJson(R"({"Inventory": {"StackableItems": {"HeroLevel": 4}}})"));
  Engine::JsonValue player =
      phone->Storage.Database().Documents(Common::PlayerSerializable::Description())[0];
  player["Stretches"] = Engine::ParseJson(R"({"phone": 3})");
  phone->Storage.Database().SaveDocument(Common::PlayerSerializable::Description(), std::move(player));
  phone->Storage.Database().SaveDocument(
      Common::QuestSerializable::Description(),
      Engine::ParseJson(R"({"IsActiveQuest": true, "State": "InProgress"})"));
  phone->Start();
  ASSERT_TRUE(phone->Asked);
  EXPECT_EQ(phone->Asked->Local.Level, 4);
  EXPECT_EQ(phone->Asked->Remote.Level, 9);
  EXPECT_THAT(errors, IsEmpty());
}

TEST_F(CloudSaves, LetAnotherPlayerBeginAnewAndTakeTheLastProgressAlong) {
  {
    const auto phone = StartAs("anna", "phone");
    phone->Play(7);
    auto hero = phone->Storage.Load<HeroSerializable>();
    hero.Inventory.StackableItems = {{Common::ItemType::HeroLevel, 8}};
    phone->Storage.Save(hero);
    phone->Saves.Logout();
    phone->RunUntil([&] { return !phone->IsLoading; });
    EXPECT_FALSE(phone->Saves.IsLoggedIn());
  }
  const auto phone = Start("phone");
  EXPECT_FALSE(phone->Saves.IsLoggedIn());
  phone->Calls.Set("GamesSignIn.Authenticate", {ServiceEnding::Kind::Success, "sister"});
  phone->Saves.Login();
  phone->RunUntil([&] { return phone->Saves.IsLoggedIn(); });
  EXPECT_EQ(phone->Level(), 1);

  const auto tablet = StartAs("anna", "tablet");
  EXPECT_EQ(tablet->Level(), 8);
}

TEST_F(CloudSaves, GoOnWithWhoeverSignsInFirstAfterTheStandIn) {
  for (const auto& [name, level] : {std::pair("phone", 7), std::pair("tablet", 3)}) {
    PlayOnce(name, level);
    // The stand-in keeps copies on their device alone.
    std::filesystem::remove_all(DataOf("cloud"));
    // Older games kept no history.
    const auto device = Begin(name);
    device->Storage.InitStorage();
    device->Storage.ChangePlayerData([](auto& player) { player.Stretches.clear(); });
  }
  {
    const auto phone = StartAs("anna", "phone");
    EXPECT_EQ(phone->Level(), 7);
    EXPECT_THAT(phone->Heard, IsEmpty());
    phone->Play(8);
  }
  {
    const auto tablet = StartAs("anna", "tablet");
    ASSERT_TRUE(tablet->Asked) << "each device has a journey of its own";
    tablet->Answer("cloud");
    EXPECT_EQ(tablet->Level(), 8);
  }
  // The real sign-in is missing for once.
  {
    const auto phone = Start("phone");
    EXPECT_EQ(phone->Level(), 8);
    EXPECT_THAT(phone->Heard, IsEmpty());
    phone->Play(9);
  }
  EXPECT_EQ(StartAs("bert", "phone")->Level(), 1);
  {
    const auto phone = StartAs("anna", "phone");
    EXPECT_EQ(phone->Level(), 9);
    phone->Play(10);
  }
  // An older game is back for a while, and begins anew because it knows only the stand-in.
  {
    const auto phone = Begin("phone");
    phone->Storage.InitStorage();
    phone->Storage.KeepSave("anna");
    phone->Storage.ResetSave(Engine::GamesSignIn::StandInAccount);
    phone->Play(2);
  }
  EXPECT_TRUE(StartAs("anna", "phone")->Asked);
}

TEST_F(CloudSaves, KeepWhatWasPlayedAndBoughtWhileTheRealSignInWasAway) {
  {
    const auto phone = StartAs("anna", "phone");
    phone->Buy("gems");
    phone->Play(7);
    // An older game is back for a while. It puts anna's save aside, and goes on with a copy from before.
    phone->Storage.KeepSave("anna");
    phone->Storage.ChangePlayerData(
        [](auto& player) { player.Account = Engine::GamesSignIn::StandInAccount; });
    Common::PurchasesSerializable nothing;
    phone->Storage.Save(nothing);
    phone->Play(9);
  }
  // Nothing of hers has ever reached the cloud.
  std::filesystem::remove_all(DataOf("cloud"));
  const auto phone = StartAs("anna", "phone");
  EXPECT_EQ(phone->Level(), 9);
  EXPECT_THAT(phone->Bought(), testing::Contains("gems"));
}

}  // namespace
}  // namespace Varnholt
