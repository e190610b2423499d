/*
 * Drives ads, store, sign-in, cloud files, remote values and notices through an application whose
 * time moves only as the tests run frames. A test may first set how a named call shall end, then
 * starts the call, runs some seconds and looks at the future or at the notices heard. A plain
 * success is asked for again with an empty ending. Products, payments, cloud objects and the log
 * of calls lie in a temporary folder, so a test can prepare them, read them, or open a second
 * application on them.
 */
#include "Engine/Services/Services.h"

#include <gmock/gmock.h>

#include "Engine/App/Application.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;
using Kind = ServiceEnding::Kind;

class ServicesTest : public testing::Test {
 protected:
  // The members are made before this body runs, so the application already exists when the product
  // file is written. Only "vip" is sold, for 7 days at a time.
  ServicesTest() {
    _folder.Write("content/services/Products.json",
                  R"({"vip": {"Price": {"Text": "$6.99", "Millionths": 6990000}, "Days": 7}})");
  }

  // Seconds of game time, not of waiting. They are rough: ten times 0.1 adds up to slightly less
  // than 1, so Run(1) makes eleven frames.
  void Run(double seconds) {
    for (double time = 0; time < seconds; time += 0.1) _game.RunFrame(0.1);
  }
  // Runs the whole time even if the future ends early. A future without an end becomes an error
  // text, so that a test fails with a message instead of reading through a null pointer.
  template <class T>
  Outcome<T> EndOf(const Future<T>& future, double seconds = 20) {
    Run(seconds);
    return future.End() ? *future.End() : Outcome<T>{.Error = "It is still running"};
  }
  // Hears what the ads tell, one word a notice.
  void FollowAds() {
    AdMediation& ads = *_services.AdMediation;
    _listening += ads.Initialized.Subscribe([this] { _heard.push_back("initialized"); });
    _listening += ads.Loaded.Subscribe([this](const AdUnit& unit) { _heard.push_back("loaded " + unit.Id); });
    _listening += ads.LoadFailed.Subscribe([this](const AdUnit& unit, const std::string& error) {
      _heard.push_back("failed " + unit.Id + ": " + error);
    });
    _listening += ads.RewardReceived.Subscribe([this](const AdReward&) { _heard.push_back("reward"); });
    _listening += ads.Hidden.Subscribe([this](const AdUnit& unit) { _heard.push_back("hidden " + unit.Id); });
    _listening += ads.DisplayFailed.Subscribe(
        [this](const AdUnit& unit, const std::string&) { _heard.push_back("not displayed " + unit.Id); });
  }
  std::vector<std::string> Heard() { return std::exchange(_heard, {}); }

  // The order of these members matters: the application takes its paths from the folder, and the
  // references below are taken from the application.
  TemporaryFolder _folder;
  Application _game{{_folder.Path() / "content", _folder.Path()}};
  Services& _services = _game.GetServices();
  ServiceCalls& _calls = _game.GetServiceCalls();
  std::vector<std::string> _heard;
  // Declared last and so destroyed first: the subscriptions end before the list they write to and
  // the services they listen to.
  Subscriptions _listening;
};

const AdUnit Rewarded{"rewarded", AdFormat::Rewarded};
const AdUnit Interstitial{"interstitial", AdFormat::Interstitial};

TEST_F(ServicesTest, AdsLoadOnceAtATimeAndTellNothingBeforeTheStart) {
  AdMediation& ads = *_services.AdMediation;
  FollowAds();
  // Asked for twice before the start, the ad stays silent now and is reported once afterwards.
  ads.Load(Rewarded);
  ads.Load(Rewarded);
  Run(3);
  EXPECT_THAT(Heard(), IsEmpty());
  // The last argument limits the failure to one unit, so the rewarded ad still loads.
  _calls.Set("AdMediation.Load", {.How = Kind::Failure, .Text = "no fill"}, "interstitial");
  ads.Start("key", "user");
  ads.Load(Interstitial);
  Run(30);
  EXPECT_THAT(Heard(), ElementsAre("initialized", "loaded rewarded", "failed interstitial: no fill"));
}

TEST_F(ServicesTest, AnAdEndsInOneWayAndIsUsedUp) {
  AdMediation& ads = *_services.AdMediation;
  ads.Start("key", "user");
  FollowAds();
  // Each round loads again, because showing uses the ad up at once, before a single frame has run.
  const auto show = [&](Kind how) {
    ads.Load(Rewarded);
    Run(20);
    _calls.Set("AdMediation.Show", {.How = how});
    ads.Show(Rewarded, "Chest");
    EXPECT_FALSE(ads.IsReady(Rewarded));
    Run(60);
    return Heard();
  };
  // The start is announced only once frames run, so the first round hears it although the
  // listeners came after Start.
  EXPECT_THAT(show(Kind::Success),
              ElementsAre("initialized", "loaded rewarded", "reward", "hidden rewarded"));
  EXPECT_THAT(show(Kind::Cancelled), ElementsAre("loaded rewarded", "hidden rewarded"));
  EXPECT_THAT(show(Kind::Failure), ElementsAre("loaded rewarded", "not displayed rewarded"));
  // A show that waits tells nothing, neither an end nor a failure, even after a minute.
  EXPECT_THAT(show(Kind::Waiting), ElementsAre("loaded rewarded"));
  // This unit was never loaded, so showing it is reported as a failure.
  ads.Show(Interstitial, "Pause");
  Run(10);
  EXPECT_THAT(Heard(), ElementsAre("not displayed interstitial"));
}

TEST_F(ServicesTest, TheBannerTakesItsPlaceWhileItIsShown) {
  AdMediation& ads = *_services.AdMediation;
  ads.CreateBanner({.Unit = "banner"});
  ads.ShowBanner();
  // The banner takes up height only after some frames, but gives it back at once when hidden.
  EXPECT_EQ(ads.BannerHeight(), 0);
  Run(1);
  EXPECT_EQ(ads.BannerHeight(), 150);
  ads.HideBanner();
  EXPECT_EQ(ads.BannerHeight(), 0);
}

TEST_F(ServicesTest, TheStoreSellsAndRemembersSubscriptions) {
  ProductStore& store = *_services.ProductStore;
  // Started without a connection, the store has no prices yet. It gets them by itself once online,
  // without a second Start.
  _game.Info().IsOnline = false;
  store.Start({{"vip", ProductKind::Subscription}});
  Run(10);
  EXPECT_FALSE(store.PriceOf("vip"));
  _game.Info().IsOnline = true;
  Run(10);
  EXPECT_EQ(store.PriceOf("vip")->Text, "$6.99");
  EXPECT_EQ(store.PriceOf("vip")->Millionths, 6990000);
  EXPECT_FALSE(store.PriceOf("gems"));
  EXPECT_THAT(EndOf(store.Buy("gems", "")).Error, HasSubstr("does not sell gems"));
  _calls.Set("ProductStore.Buy", {.How = Kind::Cancelled});
  EXPECT_TRUE(EndOf(store.Buy("vip", "")).IsCancelled);
  // A cancelled purchase leaves neither a payment nor a subscription behind.
  EXPECT_THAT(store.OpenPayments(), IsEmpty());
  EXPECT_FALSE(store.SubscriptionOf("vip"));
  _calls.Set("ProductStore.Buy", {});
  const std::string first = EndOf(store.Buy("vip", "for me")).Value->Id;
  const std::string second = EndOf(store.Buy("vip", "for you")).Value->Id;
  // Only the first payment is finished; the second stays open for the next run of the game.
  store.Finish(first);

  // A second application on the same folders plays the next start of the game. Its clock is set to
  // that of the first, as the subscription is judged by the time.
  Application next({_folder.Path() / "content", _folder.Path()});
  next.GetClock().SetUtc(_game.GetClock().UtcNow());
  ProductStore& later = *next.GetServices().ProductStore;
  later.Start({});
  for (int i = 0; i < 200; ++i) next.RunFrame(0.1);
  ASSERT_THAT(later.OpenPayments(), SizeIs(1)) << "paid, and never delivered";
  EXPECT_EQ(later.OpenPayments()[0].Id, second);
  EXPECT_EQ(later.OpenPayments()[0].Note, "for you");
  EXPECT_TRUE(later.SubscriptionOf("vip")->IsRunning);
  const DateTime paidUntil = *later.SubscriptionOf("vip")->ExpiryDate;
  next.GetClock().SetUtc(next.GetClock().UtcNow().AddDays(20));
  // Two purchases of 7 days reach day 14, so 20 days later one renewal carries the subscription to
  // day 21. No frame runs in between: it is worked out when asked.
  EXPECT_EQ(later.SubscriptionOf("vip")->ExpiryDate, paidUntil.AddDays(7)) << "it renews itself";
  next.GetServiceCalls().Set("ProductStore.Renew", {.How = Kind::Failure});
  // Expired and unknown are different answers: a refused renewal gives a subscription that is not
  // running, a missing connection gives none at all.
  EXPECT_FALSE(later.SubscriptionOf("vip")->IsRunning);
  next.Info().IsOnline = false;
  EXPECT_FALSE(later.SubscriptionOf("vip"));
}

TEST_F(ServicesTest, TheCloudIsReachedByTheCodeOfTheSignIn) {
  EXPECT_EQ(EndOf(_services.GamesSignIn->RequestServerCode()).Error, "Nobody is signed in");
  EXPECT_EQ(EndOf(_services.GamesSignIn->Authenticate(true)).Value, "local-player");
  const std::string code = *EndOf(_services.GamesSignIn->RequestServerCode()).Value;
  EXPECT_EQ(EndOf(_services.CloudSignIn->SignIn(code)).Value->Id, "cloud-local-player");
  EXPECT_FALSE(EndOf(_services.CloudSignIn->SignIn("")));
  // The code opens the cloud account, so it must not stand in the log of calls, a plain file on
  // the disk.
  EXPECT_THAT(ReadFile(_folder.Path() / "ServiceCalls.jsonl").value(), testing::Not(HasSubstr(code)));
}

TEST_F(ServicesTest, CloudFilesKeepTheirOrderAndAreWhole) {
  CloudFiles& cloud = *_services.CloudFiles;
  const CloudFiles::Object object = {"users", "anna", "TestSave.db"};
  const std::filesystem::path save = _folder.Path() / "save", copy = _folder.Path() / "copy";
  EXPECT_EQ(EndOf(cloud.Download(object, copy)).Value, CloudAnswer::NoSuchObject);

  _folder.Write("save", "old");
  // The slow deletion makes the order visible. An upload that overtook it would be deleted, and
  // the deletion would answer Done instead of NoSuchObject.
  _calls.Set("CloudFiles.Delete", {.Seconds = 5});
  const Future<CloudAnswer> deletion = cloud.Delete(object);
  const Future<CloudAnswer> upload = cloud.Upload(object, save);
  // Changed after the call but before the upload gets its turn: the cloud must receive the content
  // of the moment of the call.
  _folder.Write("save", "new");
  EXPECT_EQ(EndOf(upload).Value, CloudAnswer::Done);
  EXPECT_EQ(deletion.End()->Value, CloudAnswer::NoSuchObject);
  EXPECT_EQ(EndOf(cloud.Download(object, copy)).Value, CloudAnswer::Done);
  EXPECT_EQ(ReadFile(copy), "old");

  _calls.Set("CloudFiles.Upload", {.How = Kind::Waiting});
  const Future<CloudAnswer> cancelled = cloud.Upload(object, save);
  // Lets the upload get under way, so that the cancelling meets a running call. The object must
  // keep its old content.
  Run(1);
  cancelled.Cancel();
  EXPECT_TRUE(EndOf(cancelled).IsCancelled);
  EXPECT_EQ(ReadFile(_folder.Path() / "Cloud/users/anna/TestSave.db"), "old");

  // Another device has replaced the copy. Whoever has seen the new one may replace it, as often as he likes.
  _calls.Set("CloudFiles.Upload", {});
  _folder.Write("Cloud/users/anna/TestSave.db", "of the tablet");
  EXPECT_EQ(EndOf(cloud.Upload(object, save)).Value, CloudAnswer::Changed);
  EXPECT_EQ(EndOf(cloud.Download(object, copy)).Value, CloudAnswer::Done);
  EXPECT_EQ(ReadFile(copy), "of the tablet");
  // The second upload starts while the first is still open. It must count the first as seen, or it
  // would be refused as Changed.
  const Future<CloudAnswer> first = cloud.Upload(object, save), second = cloud.Upload(object, save);
  EXPECT_EQ(EndOf(second).Value, CloudAnswer::Done);
  EXPECT_EQ(first.End()->Value, CloudAnswer::Done);
  EXPECT_EQ(ReadFile(_folder.Path() / "Cloud/users/anna/TestSave.db"), "new");
  // The user becomes a folder below Cloud, so an empty name, a step upwards or a separator would
  // lead to another place.
  for (const char* const user : {"", "..", "a/b"}) {
    EXPECT_THAT(EndOf(cloud.Delete({"users", user, "TestSave.db"})).Error, HasSubstr("no name")) << user;
  }
}

TEST_F(ServicesTest, RemoteValuesReplaceDefaultsOnceActive) {
  RemoteConfig& remote = *_services.RemoteConfig;
  // One value is a JSON object and comes back as text without spaces; the other is a text that
  // only looks like JSON and must pass unchanged.
  _folder.Write("values.json", R"({"MinVersion": {"minv": 3}, "Broken": "{no json"})");
  _game.Info().RemoteConfig = _folder.Path() / "values.json";
  EndOf(remote.SetDefaults({{"Vibration", "on"}, {"MinVersion", "1"}}));
  EXPECT_EQ(EndOf(remote.Fetch(300)).Error, "");
  // Fetching alone changes nothing that is active. After Activate the fetched values win, and
  // defaults without a fetched value stay.
  EXPECT_THAT(remote.ActiveValues(), ElementsAre(std::pair("Vibration", "on"), std::pair("MinVersion", "1")));
  EndOf(remote.Activate());
  EXPECT_THAT(remote.ActiveValues(),
              ElementsAre(std::pair("Vibration", "on"), std::pair("MinVersion", R"({"minv":3})"),
                          std::pair("Broken", "{no json")));
  _game.Info().IsOnline = false;
  // The earlier fetch is about 40 seconds old by now: recent enough for a limit of 300 without a
  // connection, too old for one of 3.
  EXPECT_TRUE(EndOf(remote.Fetch(300)));
  EXPECT_FALSE(EndOf(remote.Fetch(3)));
  EXPECT_EQ(remote.LastFetchStatus(), RemoteConfigStatus::Failure);
}

TEST_F(ServicesTest, NothingThatStartUpWaitsForIsSilentWithoutAConnection) {
  _game.Info().IsOnline = false;
  FollowAds();
  _services.AdMediation->Start("key", "user");
  EXPECT_TRUE(EndOf(_services.BackEnd->CheckAvailability()));
  EXPECT_FALSE(EndOf(_services.Reachability->Request("https://one.example")));
  EXPECT_FALSE(EndOf(_services.GamesSignIn->Authenticate(true)));
  EXPECT_FALSE(EndOf(_services.RemoteConfig->Fetch(300)));
  // The ads announce their start even without a connection, so whoever waits for it can go on.
  EXPECT_THAT(Heard(), ElementsAre("initialized"));
  _game.Info().IsOnline = true;
  _calls.Set("Reachability.Request", {.How = Kind::Waiting}, "https://one.example");
  // The waiting request gives up by itself and says that it was late; the other address is not
  // touched by the setting.
  EXPECT_TRUE(EndOf(_services.Reachability->Request("https://one.example")).IsLate);
  EXPECT_TRUE(EndOf(_services.Reachability->Request("https://two.example")));
}

TEST_F(ServicesTest, WaitingCallsEndWhenTold) {
  const Future<std::string> campaign = _services.Attribution->RequestCampaign();
  Run(100);
  EXPECT_EQ(campaign.End(), nullptr);
  // Ending a call reports whether one was waiting: there is none of this name.
  EXPECT_FALSE(_calls.End("BackEnd.Check", {}));
  EXPECT_TRUE(_calls.End("Attribution.Campaign", {.Text = "summer_cnfg1"}));
  EXPECT_EQ(EndOf(campaign).Value, "summer_cnfg1");
  // The log holds the moment of the call, before the first frame, and the end given by hand adds
  // no line.
  EXPECT_THAT(
      _calls.Log()->Lines("Attribution"),
      ElementsAre(
          R"({"time":"2025-01-01T12:00:00.0000000Z","service":"Attribution","call":"Campaign","parameters":{}})"));
}

TEST_F(ServicesTest, NoticesArePlannedUntilTheyAreCancelled) {
  Notifications& notices = *_services.Notifications;
  EXPECT_EQ(EndOf(notices.RequestPermission()).Value, NotificationPermission::Allowed);
  EXPECT_EQ(notices.OpeningData(), std::nullopt);
  _calls.Set("Notifications.Opening", {.Text = "chest"});
  EXPECT_EQ(notices.OpeningData(), "chest");
  notices.Schedule({.Title = "Your chest is open"});
  EXPECT_THAT(notices.Planned(), SizeIs(1));
  notices.CancelAll();
  EXPECT_THAT(notices.Planned(), IsEmpty());
}

}  // namespace
}  // namespace Engine
