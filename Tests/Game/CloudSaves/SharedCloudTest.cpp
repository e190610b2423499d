#include <fmt/ranges.h>

#include <random>

#include "App/Common/Saves/QuestSaves.h"
#include "App/Server/Saves/SaveCollections.h"
#include "Engine/Storage/DocumentStore.h"
#include "Tests/Disasters.h"
#include "Tests/Game/CloudSaves/CloudDevice.h"

namespace Varnholt {
namespace {

using Common::ChestSerializable;
using Common::PurchasesSerializable;
using Common::StartedScenariosSerializable;
using std::filesystem::path;

// Devices that share a cloud, told in sentences: "phone starts; phone plays a; phone has a". Whatever a
// player does is seen in several records, and two saves with the same deeds must be the same in all of them.
class SharedCloud : public CloudSaves {
 protected:
  using Words = std::vector<std::string>;

  static Words Split(const std::string& text, char end) {
    Words parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream >> std::ws, part, end);) parts.push_back(part);
    return parts;
  }

  void Tell(const std::string& story) {
    for (const std::string& sentence : Split(story, ';')) {
      SCOPED_TRACE(sentence);
      const size_t verb = sentence.find(' '), object = sentence.find(' ', verb + 1);
      const std::string what = object == std::string::npos ? std::string() : sentence.substr(object + 1);
      Tell(sentence.substr(0, verb), sentence.substr(verb + 1, object - verb - 1), what);
      if (HasFatalFailure()) return;
    }
  }

  using Deeds = std::set<std::string>;

  CloudDevice* Find(const std::string& name) {
    return _devices.contains(name) ? _devices.at(name).get() : nullptr;
  }
  static Deeds DeedsOn(CloudDevice& device) {
    return ListDeeds([&]<class T>(T) { return device.Storage.LoadAll<T>(); });
  }
  static Deeds DeedsIn(const path& file) {
    if (!std::filesystem::exists(file)) return {};
    const Engine::Clock clock;
    Engine::DocumentStore store(clock);
    store.OpenCopy(file);
    return ListDeeds([&]<class T>(T) { return store.All<T>(Server::CollectionOf(T::Description())); });
  }
  static Deeds ListDeeds(const auto& records) {
    Deeds deeds;
    for (const auto& scenes : records(StartedScenariosSerializable()))
      deeds.insert(scenes.ScenarioIds.begin(), scenes.ScenarioIds.end());
    for (const auto& land : records(Common::HexSerializable())) {
      if (land.IsUnlocked) deeds.insert(fmt::format("land {}", land.HexId));
    }
    for (const auto& tree : records(Common::DepositSerializable()))
      deeds.insert(Felled + std::to_string(tree.Id));
    for (const auto& purchases : records(PurchasesSerializable())) {
      for (const Common::PurchaseSaveData& purchase : purchases.Purchases) {
        for (const auto* const payments : {&purchase.Payments, &purchase.Owed}) {
          for (const std::string& payment : *payments) deeds.insert(Paid + payment);
        }
      }
    }
    return deeds;
  }
  static bool IsPaid(const std::string& deed) { return deed.starts_with(Paid); }
  static bool IsFelled(const std::string& deed) { return deed.starts_with(Felled); }

  // All devices and the cloud are new.
  void Forget() {
    _devices.clear();
    _accounts.clear();
    _isOffline.clear();
    _saves.clear();
    for (const auto& entry : std::filesystem::directory_iterator(DataOf("")))
      std::filesystem::remove_all(entry.path());
  }

  void Tell(const std::string& name, const std::string& verb, const std::string& what) {
    // What happens while the game does not run.
    if (verb == "starts") return Launch(name);
    if (verb == "ends") return void(_devices.erase(name));
    if (verb == "belongs") return void(_accounts[name] = what);
    if (verb == "loses") return LoseSave(name);
    if (verb == "damages") return Engine::DamageDocuments(DataOf(name) / what, "Inventory");
    if (verb == "garbles") return GarbleIds(DataOf(name) / what);
    if (verb == "ruins") return void(std::ofstream(DataOf(name) / what) << "nothing that anyone could read");
    if (verb == "is") return Connect(name, what == "online");
    if (verb == "becomes") {
      std::filesystem::remove_all(DataOf(what));
      return std::filesystem::copy(DataOf(name), DataOf(what), std::filesystem::copy_options::recursive);
    }
    ASSERT_TRUE(_devices.contains(name));
    CloudDevice& device = *_devices.at(name);
    if (verb == "plays") {
      Do(device, what);
      device.Storage.Backups().Make();
      Wait();
    } else if (verb == "does") {
      Do(device, what);
    } else if (verb == "sees") {
      // Changes the save, though the player does nothing.
      ChestSerializable chest;
      chest.ChestId = what;
      device.Storage.Save(chest);
    } else if (verb == "gathers") {
      auto hero = device.Storage.Load<Common::HeroSerializable>();
      hero.Inventory.SetStackableItem(Common::ItemType::Wood, std::stoi(what));
      device.Storage.Save(hero);
    } else if (verb == "fells") {
      // The record of the tree tells later that its wood is in this save.
      device.Storage.Transact([&] {
        auto hero = device.Storage.Load<Common::HeroSerializable>();
        hero.Inventory.SetStackableItem(Common::ItemType::Wood,
                                        hero.Inventory.GetStackableItemBy(Common::ItemType::Wood) + 100);
        device.Storage.Save(hero);
        Common::DepositSerializable tree;
        tree.Id = std::stoi(what);
        device.Storage.Save(tree);
      });
    } else if (verb == "owns") {
      const auto hero = device.Storage.Load<Common::HeroSerializable>();
      EXPECT_EQ(hero.Inventory.GetStackableItemBy(Common::ItemType::Wood), std::stoi(what));
    } else if (verb == "buys") {
      device.Storage.Transact([&] {
        auto purchases = device.Storage.LoadPurchases();
        purchases.Purchases.push_back({.ProductId = what, .BuyCount = 1, .Payments = {what}});
        device.Storage.Save(purchases);
        auto hero = device.Storage.Load<Common::HeroSerializable>();
        hero.Inventory.SetStackableItem(
            Common::ItemType::HardCurrency,
            hero.Inventory.GetStackableItemBy(Common::ItemType::HardCurrency) + 500);
        device.Storage.Save(hero);
      });
    } else if (verb == "bought") {
      EXPECT_TRUE(DeedsOn(device).contains(Paid + what));
    } else if (verb == "opens") {
      // With what the hero has just gathered, so that he owns as much as before.
      Common::HexSerializable land;
      land.HexId = std::atoi(what.c_str());
      device.Storage.Save(land);
      land.IsUnlocked = true;
      device.Storage.Save(land);
    } else if (verb == "waits") {
      Wait();
    } else if (verb == "rests") {
      device.Application.SetPaused(true);
      Wait();
    } else if (verb == "returns") {
      device.Application.SetPaused(false);
      device.Application.RunFrame(0.1);
    } else if (verb == "works") {
      device.IsAtWork = what != "nothing";
    } else if (verb == "has") {
      EXPECT_FALSE(device.Asked);
      ExpectWhole(device, what == "nothing" ? std::string() : what);
    } else if (verb == "asks") {
      ASSERT_TRUE(device.Asked);
      EXPECT_EQ(fmt::format("{} {}", device.Asked->Remote.Level, device.Asked->Local.Level), what);
    } else if (verb == "answers") {
      ASSERT_TRUE(device.Asked);
      device.Answer(what);
      Wait();
    } else if (verb == "closes") {
      ASSERT_TRUE(device.Asked);
      std::exchange(device.Asked, std::nullopt)->OnClose();
    } else if (verb == "learns") {
      EXPECT_EQ(device.HearOfDamage(), what);
    } else if (verb == "hears") {
      EXPECT_EQ(device.Heard, Split(what == "nothing" ? std::string() : what, ' '));
    } else if (verb == "leaves") {
      device.Saves.Logout();
      Wait();
    } else if (verb == "enters") {
      device.Calls.Set("GamesSignIn.Authenticate", {Engine::ServiceEnding::Kind::Success, what});
      device.Saves.Login();
      device.RunUntil([&] { return !device.IsLoading; });
    } else {
      FAIL() << verb;
    }
  }

 private:
  static constexpr const char* Paid = "paid ";
  static constexpr const char* Felled = "felled ";

  void Launch(const std::string& name) {
    std::unique_ptr<CloudDevice> device = Begin(name);
    device->Connect(!_isOffline[name]);
    if (_accounts.contains(name)) {
      device->Calls.Set("GamesSignIn.Authenticate",
                        {Engine::ServiceEnding::Kind::Success, _accounts.at(name)});
    }
    device->Start();
    _devices[name] = std::move(device);
  }
  // Time passes for all devices.
  void Wait() {
    for (int i = 0; i < 60; ++i) {
      for (const auto& [name, device] : _devices) device->Application.RunFrame(0.1);
    }
  }
  void Connect(const std::string& name, bool isOnline) {
    _isOffline[name] = !isOnline;
    if (_devices.contains(name)) _devices.at(name)->Connect(isOnline);
  }
  void LoseSave(const std::string& name) {
    for (const char* const file : {"GameData.db", "GameData_Backup.db", "users"})
      std::filesystem::remove_all(DataOf(name) / file);
  }

  // All records can still be read, but none knows its id.
  static void GarbleIds(const path& save) {
    std::string content = Engine::ReadFile(save).value();
    const std::string_view before = "{\"_id\":{\"$oid\":\"";
    for (size_t place = 0; (place = content.find(before, place)) != std::string::npos; ++place)
      content[place + before.size()] ^= 1;
    std::ofstream(save, std::ios::binary) << content;
  }

  static void Do(CloudDevice& device, const std::string& deed) {
    Server::StorageManager& storage = device.Storage;
    storage.Transact([&] {
      storage.LoadPurchases();
      auto scenarios = storage.Load<StartedScenariosSerializable>();
      scenarios.ScenarioIds.push_back(deed);
      storage.Save(scenarios);
      ChestSerializable chest;
      chest.ChestId = deed;
      storage.Save(chest);
      device.Reach(static_cast<int>(scenarios.ScenarioIds.size()));
    });
  }

  // All that the files hold, but for what tells whose save it is and where it has been.
  std::string ReadSave(CloudDevice& device) {
    const path copy = DataOf("copy.db");
    for (const char* const ending : {"", "-wal"}) {
      std::filesystem::copy_file((device.Application.DataFolder() / "GameData.db").string() + ending,
                                 copy.string() + ending, std::filesystem::copy_options::overwrite_existing);
    }
    Engine::DocumentStore store(device.Application.GetClock());
    store.Open(copy);
    std::string whole;
    for (const std::string& collection : Server::AllCollections()) {
      if (collection == "Players" || collection == "GameTimes") continue;
      for (const Engine::JsonValue& document : store.Documents(collection))
        whole += collection + Engine::PrintJson(document) + "\n";
    }
    return whole;
  }
  void ExpectWhole(CloudDevice& device, const std::string& deeds) {
    const Words done = device.Storage.Load<StartedScenariosSerializable>().ScenarioIds;
    EXPECT_EQ(fmt::format("{}", fmt::join(done, " ")), deeds);
    const std::string save = ReadSave(device);
    const auto& [known, isNew] = _saves.emplace(deeds, save);
    EXPECT_EQ(save, known->second);
  }

  std::map<std::string, std::unique_ptr<CloudDevice>> _devices;
  std::map<std::string, std::string> _accounts;
  std::map<std::string, bool> _isOffline;
  // The content of a save, by the deeds in it.
  std::map<std::string, std::string> _saves;
};

TEST_F(SharedCloud, NeitherMixesNorLosesWhatWasDone) {
  const std::pair<const char*, const char*> stories[] = {
      {"in turn",
       "phone starts; phone plays a; phone ends; tablet starts; tablet has a; tablet plays b; tablet ends; "
       "phone starts; phone has a b"},
      {"at the same time",
       "phone starts; phone plays a; tablet starts; tablet plays b; phone plays c; phone asks 2 2; "
       "phone answers device; phone has a c; tablet plays d; tablet asks 2 3; tablet answers cloud; "
       "tablet has a c; phone ends; phone starts; phone has a c"},
      {"while the other one rests",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; phone returns; "
       "phone sees chest; phone waits; phone has a b"},
      {"right after a rest, before the other copy is there",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; phone returns; "
       "phone does c; phone waits; phone asks 2 2; phone answers device; phone has a c"},
      {"right after a rest, while the hero gathers by himself",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; phone returns; "
       "phone gathers 5; phone waits; phone has a b"},
      {"right after a rest, in which he has opened land",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; phone returns; "
       "phone opens land; phone waits; phone asks 2 1; phone answers cloud; phone has a b"},
      {"on the other device, though he has looked around here without a network",
       "phone starts; phone plays a; phone ends; tablet starts; tablet plays b; phone is offline; phone "
       "starts; "
       "phone gathers 5; phone ends; phone is online; phone starts; phone has a b"},
      {"before he has looked at a new phone without a network",
       "tablet starts; tablet plays a; phone is offline; phone starts; phone gathers 5; phone ends; "
       "phone is online; phone starts; phone has a"},
      {"without a network, while he has looked around on the other device",
       "phone starts; phone plays a; phone ends; tablet starts; tablet is offline; tablet plays b; phone "
       "starts; "
       "phone gathers 5; phone rests; tablet is online; tablet rests; tablet returns; tablet waits; "
       "tablet has a b; phone returns; phone waits; phone has a b"},
      {"without a network, where he has gathered for an hour",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; "
       "phone is offline; phone returns; phone gathers 150; phone rests; phone returns; phone gathers 300; "
       "phone rests; phone is online; phone returns; phone waits; phone asks 2 1; phone answers cloud; "
       "phone has a b"},
      {"without a network, where he has got 300 wood at once",
       "phone starts; phone plays a; phone rests; tablet starts; tablet plays b; tablet ends; "
       "phone is offline; phone returns; phone gathers 300; phone waits; phone is online; phone waits; "
       "phone asks 2 1; phone answers cloud; phone has a b"},
      {"where he has spent what he had gathered on the phone, whose hero strikes one more log",
       "phone starts; phone plays a; phone gathers 1; phone gathers 190; phone rests; phone returns; "
       "phone waits; phone gathers 380; phone rests; tablet starts; tablet owns 380; tablet opens land; "
       "tablet gathers 20; tablet rests; phone returns; phone gathers 381; phone waits; phone owns 20"},
      {"when the hero has only gathered",
       "phone starts; phone plays a; phone ends; tablet starts; tablet ends; phone starts; phone gathers 5; "
       "phone rests; tablet starts; tablet owns 5; tablet gathers 9; tablet rests; phone returns; phone "
       "waits; "
       "phone owns 9"},
      {"after a start without a network, which comes back",
       "phone is offline; phone starts; phone plays a; phone is online; phone waits; phone ends; "
       "tablet starts; tablet has a"},
      {"after a start without a network, which comes back before the player has done anything",
       "phone starts; phone plays a; phone ends; tablet starts; tablet plays b; phone is offline; phone "
       "starts; "
       "phone sees chest; phone is online; phone waits; phone has a b"},
      {"after a start without a network, which comes back during a rest",
       "phone starts; phone plays a; phone ends; phone is offline; phone starts; phone rests; tablet starts; "
       "tablet plays b; phone is online; phone returns; phone waits; phone has a b"},
      {"of another account, that signs in when the network comes back",
       "phone belongs anna; phone starts; phone plays a; phone ends; phone belongs bert; phone is offline; "
       "phone starts; phone plays b; phone is online; phone waits; phone has nothing; phone plays c; "
       "phone ends; phone belongs anna; phone starts; phone has a b; phone ends; tablet belongs bert; "
       "tablet starts; tablet has c"},
      {"on a new journey of which the other device sees the first moment",
       "phone starts; phone rests; tablet starts; tablet has nothing"},
      {"while the other one rests, after it could send nothing",
       "phone starts; phone plays a; phone is offline; phone plays b; phone rests; tablet starts; "
       "tablet plays c; phone is online; phone returns; phone waits; phone asks 2 2; phone answers cloud; "
       "phone has a c"},
      {"while the question is open",
       "phone starts; phone plays a; tablet starts; tablet plays b; phone plays c; phone asks 2 2; "
       "tablet plays d; phone answers device; phone asks 3 2; phone answers cloud; phone has a b d"},
      {"while the network is gone before the player has answered",
       "phone starts; phone plays a; tablet starts; tablet plays b; phone plays c; phone asks 2 2; "
       "phone is offline; phone answers cloud; phone hears error_occured_message; phone has a c; "
       "phone is online; phone waits; phone asks 2 2; phone answers cloud; phone has a b"},
      {"while the player is busy",
       "phone starts; phone plays a; tablet starts; tablet plays b; phone works hard; phone plays c; "
       "phone has a c; phone does d; phone works nothing; phone waits; phone asks 2 3; phone answers device; "
       "phone waits; phone has a c d; tablet ends; tablet starts; tablet has a c d"},
      {"on a copy of the phone",
       "phone starts; phone plays a; phone ends; phone becomes laptop; laptop is offline; laptop starts; "
       "laptop plays b; laptop plays c; laptop ends; phone starts; phone plays d; phone ends; "
       "laptop is online; laptop starts; laptop asks 2 3; laptop answers device; laptop has a b c"},
      {"on a phone that was restored",
       "phone starts; phone plays a; phone ends; phone becomes old; phone starts; phone plays b; phone ends; "
       "old starts; old has a b"},
      {"after the save was lost",
       "phone starts; phone plays a; phone plays b; phone ends; phone loses all; phone is offline; "
       "phone starts; phone plays c; phone ends; phone is online; phone starts; phone asks 2 1; "
       "phone answers cloud; phone has a b"},
      {"with another account, and back",
       "phone belongs anna; phone starts; phone plays a; phone is offline; phone plays b; phone ends; "
       "phone is online; phone belongs bert; phone starts; phone hears other_account; phone has nothing; "
       "phone plays c; phone ends; phone belongs anna; phone starts; phone has a b; phone ends; "
       "phone belongs bert; phone starts; phone hears nothing; phone has c"},
      {"with a third account, while the first one goes on elsewhere",
       "phone belongs anna; phone starts; phone plays a; phone ends; phone belongs bert; phone starts; "
       "phone ends; phone belongs carl; phone starts; phone hears other_account; phone ends; "
       "tablet belongs anna; tablet starts; tablet plays b; tablet ends; phone belongs anna; phone starts; "
       "phone hears nothing; phone has a b"},
      {"with another account, and back to a save that was damaged meanwhile",
       "phone belongs anna; phone starts; phone plays a; phone is offline; phone plays b; phone ends; "
       "phone is online; phone belongs bert; phone starts; phone ends; phone damages GameData_616e6e61.db; "
       "phone belongs anna; phone starts; phone asks 1 1; phone answers cloud; phone has a"},
      {"with another account, and back to a journey that went on",
       "phone belongs anna; phone starts; phone plays a; phone is offline; phone plays b; phone ends; "
       "phone is online; phone belongs bert; phone starts; phone plays c; tablet belongs anna; "
       "tablet starts; tablet plays d; phone leaves now; phone enters anna; phone asks 2 2; "
       "phone answers device; phone has a b; phone leaves now; phone enters bert; phone has c"},
      {"with another account whose question nobody answers",
       "phone belongs anna; phone starts; phone plays a; phone is offline; phone plays b; phone ends; "
       "phone is online; phone belongs bert; phone starts; phone plays c; tablet belongs anna; "
       "tablet starts; tablet plays d; phone leaves now; phone enters anna; phone asks 2 2; "
       "phone closes it; phone has c; phone enters anna; phone asks 2 2; phone answers cloud; phone has a d"},
      {"after the last minute could not be sent",
       "phone starts; phone plays a; phone is offline; phone plays b; phone is online; phone rests; "
       "tablet starts; tablet has a b"},
      {"after the last minute could not be sent before a rest",
       "phone starts; phone plays a; phone is offline; phone plays b; phone rests; phone is online; "
       "phone returns; phone waits; phone ends; tablet starts; tablet has a b"},
      {"after signing out while the game still looks for another copy",
       "phone belongs anna; phone starts; phone plays a; phone rests; phone returns; phone leaves now; "
       "phone enters bert; phone has nothing"},
      {"after signing out, with what was bought meanwhile",
       "phone starts; phone plays a; phone leaves now; phone does b; tablet starts; tablet buys pass; "
       "tablet rests; tablet ends; phone enters local-player; phone waits; phone has a b; phone rests; "
       "phone ends; laptop starts; laptop has a b; laptop bought pass"},
      {"after signing out without a network",
       "phone starts; phone plays a; phone is offline; phone does b; phone leaves now; "
       "phone hears sign_out_unsent; phone is online; phone enters local-player; phone waits; phone has a b; "
       "tablet starts; tablet has a b"},
  };
  for (const auto& [name, story] : stories) {
    SCOPED_TRACE(name);
    Forget();
    Tell(story);
  }
}

// What three devices do by chance. Whatever the player has done must not be gone without his word, but for a
// little wood, and what he has bought not at all. He is asked only if each of two saves has something that
// the other one lacks.
class ChanceStories : public SharedCloud {
 protected:
  void TellStory(unsigned seed) {
    Forget();
    _chance.seed(seed);
    _known.clear();
    _givenUp.clear();
    _asking.clear();
    std::string story;
    for (int step = 0; step < 25 && !HasFailure(); ++step) {
      const std::string name = OneOf({"phone", "tablet", "laptop"});
      const std::string sentence = name + " " + Choose(name, std::to_string(step));
      story += sentence + "; ";
      const Deeds givenUpBefore = _givenUp;
      if (sentence.find("answers") != std::string::npos) GiveUp(name, sentence.ends_with("cloud"));
      Tell(sentence);
      for (const char* const device : {"phone", "tablet", "laptop"}) Check(device, givenUpBefore);
      Compare("cloud", DeedsInCloud());
    }
    EXPECT_FALSE(HasFailure()) << seed << ": " << story;
  }

 private:
  std::string OneOf(const Words& words) { return words[_chance() % words.size()]; }

  std::string Choose(const std::string& name, const std::string& deed) {
    const CloudDevice* const device = Find(name);
    if (!device) return OneOf({"starts", "starts", "starts", "is online", "is offline"});
    if (device->Asked) return OneOf({"answers cloud", "answers device", "ends"});
    if (device->Application.IsPaused()) return OneOf({"returns", "returns", "ends", "is online"});
    return OneOf({"does " + deed, "plays " + deed, "opens " + deed, "buys " + deed, "fells " + deed,
                  "fells " + deed, "sees it", "waits", "rests", "ends", "is online", "is offline"});
  }

  static Deeds Subtract(const Deeds& deeds, const Deeds& others) {
    Deeds rest;
    std::ranges::set_difference(deeds, others, std::inserter(rest, rest.end()));
    return rest;
  }
  // Whether the player would miss this: anything but wood, or the wood of so many trees.
  static bool IsMuch(const Deeds& deeds, size_t trees) {
    const auto felled = static_cast<size_t>(std::ranges::count_if(deeds, IsFelled));
    return felled < deeds.size() || felled >= trees;
  }
  Deeds DeedsInCloud() { return DeedsIn(DataOf("cloud/users/cloud-local-player/TestSave.db")); }
  // The copy that a question is about.
  Deeds DeedsInCopy(const std::string& name) { return DeedsIn(DataOf(name) / "RemoteSave.db"); }

  void GiveUp(const std::string& name, bool takesCopy) {
    // Without a network nothing comes of the answer.
    if (!Find(name)->HasConnection) return;
    const Deeds local = DeedsOn(*Find(name)), remote = DeedsInCopy(name);
    _givenUp.merge(takesCopy ? Subtract(local, remote) : Subtract(remote, local));
    // What he has paid for with money goes along.
    std::erase_if(_givenUp, IsPaid);
  }

  void Check(const std::string& name, const Deeds& givenUpBefore) {
    CloudDevice* const device = Find(name);
    const bool wasAsking = _asking.erase(name) > 0;
    if (!device) return;
    const Deeds local = DeedsOn(*device);
    Compare(name, local);
    if (!device->Asked) return;
    _asking.insert(name);
    if (wasAsking) return;
    const Deeds remote = DeedsInCopy(name);
    // Another device has replaced the copy meanwhile, so the answer brings the next question.
    if (remote != DeedsInCloud()) return;
    EXPECT_TRUE(IsMuch(Subtract(Subtract(local, remote), givenUpBefore), 2)) << name << " asks without need";
    EXPECT_TRUE(IsMuch(Subtract(Subtract(remote, local), givenUpBefore), 2)) << name << " asks without need";
  }
  void Compare(const std::string& name, const Deeds& now) {
    const Deeds lost = Subtract(Subtract(std::exchange(_known[name], now), now), _givenUp);
    // What was gathered right before the game ended may not be counted yet.
    EXPECT_FALSE(IsMuch(lost, 4)) << name << " loses " << fmt::format("{}", fmt::join(lost, ", "));
  }

  std::mt19937 _chance;
  // What each device and the cloud had after the last sentence.
  std::map<std::string, Deeds> _known;
  Deeds _givenUp;
  std::set<std::string> _asking;
};

// VARNHOLT_STORIES=1000 tells more of them.
TEST_F(ChanceStories, LoseNothingAndAskNothingWithoutNeed) {
  const char* const wish = std::getenv("VARNHOLT_STORIES");
  const int count = wish ? std::atoi(wish) : 10;
  for (int seed = 1; seed <= count && !HasFailure(); ++seed) TellStory(static_cast<unsigned>(seed));
}

TEST_F(SharedCloud, PutsAWholeCopyInThePlaceOfADamagedSave) {
  constexpr const char* Damaged =
      "phone starts; phone plays a; phone plays b; phone has a b; phone ends; phone damages GameData.db; "
      "phone damages GameData_Backup.db; ";
  const std::pair<const char*, std::string> stories[] = {
      {"at the start", std::string(Damaged) + "phone starts; phone has a b; phone learns restored"},
      {"after a start without a network",
       std::string(Damaged) +
           "phone is offline; phone starts; phone learns incomplete; phone rests; phone is online; "
           "phone returns; phone waits; phone has a b; phone learns restored"},
      {"after a start without a network, which comes back before he has done anything",
       std::string(Damaged) +
           "phone is offline; phone starts; phone learns incomplete; phone sees chest; phone is online; "
           "phone waits; phone has a b; phone learns restored"},
      {"after signing out",
       "phone starts; phone plays a; phone has a; phone leaves now; phone ends; phone damages GameData.db; "
       "phone damages GameData_Backup.db; phone starts; phone learns incomplete; phone enters local-player; "
       "phone has a; phone learns restored"},
      {"that comes back to its player",
       "phone belongs anna; phone starts; phone plays a; phone has a; phone ends; phone belongs bert; phone "
       "starts; "
       "phone ends; phone damages GameData_616e6e61.db; phone belongs anna; phone starts; phone has a; "
       "phone learns restored"},
      {"that can still be read",
       "phone starts; phone plays a; phone has a; phone ends; phone garbles GameData.db; "
       "phone garbles GameData_Backup.db; phone starts; phone has a; phone learns restored"},
      {"that can still be read and comes back to its player",
       "phone belongs anna; phone starts; phone plays a; phone has a; phone ends; phone belongs bert; phone "
       "starts; phone ends; phone garbles GameData_616e6e61.db; phone belongs anna; phone starts; phone has "
       "a; "
       "phone learns restored"},
      {"that can still be read, with a question if it has gone on",
       "phone belongs anna; phone starts; phone plays a; phone plays b; phone has a b; phone is offline; "
       "phone plays c; phone ends; phone is online; phone belongs bert; phone starts; phone ends; "
       "phone garbles GameData_616e6e61.db; phone belongs anna; phone starts; phone asks 2 3; "
       "phone answers cloud; phone has a b"},
      {"that is lost together with the copy, which he learns though the game ends before",
       "phone belongs anna; phone starts; phone plays a; phone ends; phone belongs bert; phone starts; "
       "phone ends; phone ruins GameData_616e6e61.db; cloud loses all; phone belongs anna; phone starts; "
       "phone ends; phone starts; phone has nothing; phone learns lost; phone ends; phone starts; "
       "phone learns nothing"},
      {"unless the only one left is that which once waited for its player",
       "phone belongs anna; phone starts; phone plays a; phone has a; phone ends; phone belongs bert; "
       "phone starts; phone ends; phone belongs anna; phone starts; phone plays b; phone ends; "
       "phone ruins GameData.db; phone ruins GameData_Backup.db; cloud loses all; phone starts; phone has a; "
       "phone learns restored"},
      {"that is told to its player, though another one signs in first",
       "phone belongs anna; phone starts; phone plays a; phone has a; phone does b; phone ends; "
       "phone damages GameData.db; phone belongs bert; phone starts; phone learns nothing; phone ends; "
       "phone belongs anna; phone starts; phone has a; phone learns restored"},
      {"unless there is none any more, which he is told once",
       std::string(Damaged) +
           "cloud loses all; phone starts; phone learns incomplete; phone plays c; phone ends; "
           "tablet starts; tablet plays d; tablet ends; phone starts; phone learns nothing"},
      {"with a question if he has played on",
       std::string(Damaged) +
           "phone is offline; phone starts; phone learns incomplete; phone plays c; phone ends; "
           "phone is online; phone starts; phone asks 2 3; phone answers device; phone ends; "
           "phone starts; phone learns nothing; tablet starts; tablet has a b c"},
      {"that had gone on",
       "phone starts; phone plays a; phone is offline; phone plays b; phone ends; phone damages GameData.db; "
       "phone damages GameData_Backup.db; phone is online; phone starts; phone asks 1 1; "
       "phone answers cloud; phone has a"},
      {"from the device of somebody who has the whole one",
       "phone starts; phone plays a; phone ends; phone becomes tablet; phone damages GameData.db; "
       "phone damages GameData_Backup.db; cloud loses all; phone starts; phone waits; phone ends; "
       "tablet starts; tablet has a"},
  };
  for (const auto& [name, story] : stories) {
    SCOPED_TRACE(name);
    Forget();
    Tell(story);
  }
}

TEST_F(SharedCloud, KeepsTheSavesOfBothPlayersThoughTheGameIsKilledBetweenThem) {
  Tell(
      "tablet belongs bert; tablet starts; tablet plays c; tablet has c; tablet ends; "
      "phone belongs anna; phone starts; phone plays a; phone is offline; phone plays b; phone has a b; "
      "phone ends");
  Tell("cloud becomes before");
  const auto exchange = [&](const std::function<void()>& report) {
    const auto victim = Begin("victim");
    victim->Calls.Set("GamesSignIn.Authenticate", {Engine::ServiceEnding::Kind::Success, "bert"});
    victim->Saves.Prepare();
    for (int i = 0; i < 80; ++i) victim->Application.RunFrame(0.1);
    report();
    victim->Saves.Configure();
    report();
    for (;;) victim->Application.RunFrame(0.1);
  };
  int length = 0;
  constexpr int Kills = 20;
  for (int kill = 0; kill <= Kills; ++kill) {
    SCOPED_TRACE(kill);
    Tell("before becomes cloud; phone becomes victim");
    // The first kill tells how long the exchange takes.
    const int took = Engine::RunAndKill(kill == 0 ? 2 : 1, exchange, length * kill / Kills);
    if (kill == 0) length = took;
    Tell(
        "victim belongs anna; victim starts; victim has a b; victim ends; "
        "victim belongs bert; victim starts; victim has c; victim ends");
  }
}

}  // namespace
}  // namespace Varnholt
