#include <fmt/core.h>

#include <glm/geometric.hpp>
#include <stdexcept>

#include "App/Common/Items/Inventory.h"
#include "Configs/Monsters/MonsterType.h"
#include "Engine/App/Application.h"
#include "Engine/Records/NearestNames.h"
#include "Engine/Ui/Text.h"
#include "Main/Play/Errands.h"
#include "Main/Play/Listener.h"
#include "Main/Play/QuestErrand.h"
#include "Main/Play/ScriptCommands.h"
#include "Main/Play/StickHand.h"
#include "Vocabulary/ItemType.h"
#include "Vocabulary/StaticCaches.h"

namespace Varnholt::ScriptCommands {
namespace {

// The number of a finger that no real hand has.
constexpr int TapFinger = 101;

// Looks again in each frame, so that no script has to know how long a window takes to open.
class Patience {
 public:
  explicit Patience(const Engine::Clock& clock) : _clock(clock) {}

  // False as long as `look` throws. What it throws in the end is thrown here.
  bool HasSeen(const std::function<void()>& look) {
    try {
      look();
      return true;
    } catch (const std::runtime_error&) {
      if (_left <= 0) throw;
      _left -= _clock.FrameTime();
      return false;
    }
  }

 private:
  const Engine::Clock& _clock;
  // In seconds.
  double _left = 5;
};

}  // namespace

ScriptStep Stick(ScriptWords& words, ScriptPlayer& player) {
  const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
  if (!words.TakeIf("for")) throw std::runtime_error("\"for SECONDS\" is missing");
  const double seconds = words.TakeNumber("SECONDS");
  return [&clock = player.Game.GetClock(), stick = StickHand(player.Game), listener = Listener(player.Game),
          direction = glm::vec2(x, y), seconds, end = 0.0]() mutable {
    if (!listener.HearOut()) return stick.LetGo(), false;
    if (end == 0) end = clock.SecondsSinceStart() + seconds;
    if (clock.SecondsSinceStart() >= end) return stick.LetGo();
    stick.Push(direction);
    return false;
  };
}

ScriptStep Walk(ScriptWords& words, ScriptPlayer& player) {
  const double x = words.TakeNumber("X"), z = words.TakeNumber("Z");
  const double radius = words.TakeIf("within") ? words.TakeNumber("R") : 0.5;
  const double longest = words.TakeIf("for") ? words.TakeNumber("SECONDS") : 30;
  return [&clock = player.Game.GetClock(), worker = Worker(player.Game), listener = Listener(player.Game),
          target = glm::vec2(x, z), radius, longest, end = 0.0]() mutable {
    if (!listener.HearOut()) return worker.Rest(), false;
    const double now = clock.SecondsSinceStart();
    // The hero has come through a gate: the place lies on the other map.
    if (end > 0 && !worker.IsOnMap()) return worker.Rest();
    if (end == 0) end = now + longest;
    if (now > end) {
      const glm::vec2 hero = worker.HeroPlace();
      throw std::runtime_error(fmt::format("After {} s the hero is at {:.1f} {:.1f}{}", longest, hero.x,
                                           hero.y, TellOpenWindow()));
    }
    return worker.GoTo(target, radius);
  };
}

namespace {

double TakeLongest(ScriptWords& words) {
  return words.TakeIf("for") ? words.TakeNumber("SECONDS") : 3600;
}

// Names the coins and resources that the hero has.
std::string TellStock(const Common::Inventory& owned) {
  std::string stock = fmt::format("{} coins", owned.GetItemAmount(Common::ItemType::HardCurrency));
  for (const Common::ItemType type : Common::StaticCaches::ResourceItems) {
    if (const int amount = owned.GetItemAmount(type))
      stock += fmt::format(", {} {}", amount, Engine::EnumName(type));
  }
  return stock;
}

// Tells how long it took, and what the hero has by then. Throws when it takes longer than the script allows.
ScriptStep DoErrand(ScriptPlayer& player, const std::string& done, double longest,
                    std::function<bool(Worker&)> errand) {
  return [&clock = player.Game.GetClock(), worker = Worker(player.Game), listener = Listener(player.Game),
          done, errand = std::move(errand), longest, start = -1.0]() mutable {
    const double now = clock.SecondsSinceStart();
    if (start < 0) start = now;
    if (now > start + longest) {
      const glm::vec2 hero = worker.IsOnMap() ? worker.HeroPlace() : glm::vec2(0);
      throw std::runtime_error(fmt::format("Not done after {} s, with the hero at {:.1f} {:.1f}{}", longest,
                                           hero.x, hero.y, TellOpenWindow()));
    }
    if (!listener.HearOut() || !worker.IsOnMap()) return worker.Rest(), false;
    if (!worker.IsSafe() || !worker.IsBack() || !errand(worker)) return false;
    fmt::print("{} after {:.0f} s, {:.1f} min since the start, with {}\n", done, now - start, now / 60,
               TellStock(worker.Owned()));
    return true;
  };
}

}  // namespace

ScriptStep Open(ScriptWords& words, ScriptPlayer& player) {
  const std::string name = words.Take("HEX or OBJECT");
  return DoErrand(player, name + " is open", TakeLongest(words),
                  [name](Worker& worker) { return Open(worker, name); });
}

ScriptStep Fetch(ScriptWords& words, ScriptPlayer& player) {
  const int amount = static_cast<int>(words.TakeNumber("AMOUNT"));
  const std::string name = words.Take("ITEM");
  const auto type = Engine::NeedMember<Common::ItemType>(name);
  return DoErrand(player, fmt::format("{} {} are there", amount, name), TakeLongest(words),
                  [item = Common::ItemAmount{type, amount}](Worker& worker) {
                    return worker.Fetch({item}) && worker.Rest();
                  });
}

ScriptStep Improve(ScriptWords& words, ScriptPlayer& player) {
  const std::string name = words.Take("TOOL");
  const auto tool = Engine::NeedMember<Common::ToolType>(name);
  return DoErrand(player, name + " is better", TakeLongest(words), [tool, tier = 0](Worker& worker) mutable {
    if (tier == 0) tier = TierOf(worker, tool) + 1;
    return ImproveTool(worker, tool, tier);
  });
}

ScriptStep Quest(ScriptWords& words, ScriptPlayer& player) {
  const bool areAll = words.TakeIf("all");
  const std::string end = words.TakeIf("until") ? words.Take("NAME") : "";
  return [&player, areAll, end, longest = TakeLongest(words), step = ScriptStep()]() mutable {
    if (!step) {
      const std::string name = NameOfQuest(Worker(player.Game).World());
      if (name == end) return true;
      step = DoErrand(player, name + " is done", longest, [quest = QuestErrand()](Worker& worker) mutable {
        worker.TakeCare();
        return quest.Do(worker);
      });
    }
    if (!step()) return false;
    step = nullptr;
    if (!HasDoneAllQuests(Worker(player.Game).World())) return !areAll && end.empty();
    if (!end.empty()) throw std::runtime_error("No quest after this one is called " + end);
    return true;
  };
}

ScriptStep Fight(ScriptWords& words, ScriptPlayer& player) {
  const std::string name = words.Take("MONSTER");
  if (name == "all") {
    const bool isCareful = words.TakeIf("carefully");
    return DoErrand(player, "Every monster is beaten", TakeLongest(words), [isCareful](Worker& worker) {
      if (isCareful) worker.TakeCare();
      return worker.FightAll();
    });
  }
  const auto type = Engine::NeedMember<Common::MonsterType>(name);
  return DoErrand(player, name + " is beaten", TakeLongest(words),
                  [type](Worker& worker) { return worker.Fight(type); });
}

ScriptStep Touch(ScriptWords& words, ScriptPlayer& player) {
  using Touches = Engine::Touches;
  const std::string phase = words.Take("down, move or up");
  const int finger = static_cast<int>(words.TakeNumber("FINGER"));
  const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
  const auto act = phase == "down"   ? &Touches::Press
                   : phase == "move" ? &Touches::Move
                   : phase == "up"   ? &Touches::Release
                                     : throw std::runtime_error("A touch goes down, moves or goes up");
  return
      [&touches = player.Game.GetTouches(), act, finger, place = glm::vec2(x, y), wasSeen = false]() mutable {
        if (!wasSeen) (touches.*act)(finger, place);
        return std::exchange(wasSeen, true);
      };
}

ScriptStep Tap(ScriptWords& words, ScriptPlayer& player) {
  std::function<glm::vec2()> findPlace;
  if (words.IsNumberNext()) {
    const double x = words.TakeNumber("X"), y = words.TakeNumber("Y");
    findPlace = [place = glm::vec2(x, y)] { return place; };
  } else {
    findPlace = [&game = player.Game, path = words.TakeRest("PATH")] {
      return game.GetInterface().FindTapPoint(path);
    };
  }
  return [&touches = player.Game.GetTouches(), patience = Patience(player.Game.GetClock()), findPlace,
          place = glm::vec2(0), frame = 0]() mutable {
    if (frame == 0) {
      if (!patience.HasSeen([&] { place = findPlace(); })) return false;
      touches.Press(TapFinger, place);
    }
    if (frame == 1) touches.Release(TapFinger, place);
    return frame++ == 2;
  };
}

ScriptStep Expect(ScriptWords& words, ScriptPlayer& player) {
  const std::string path = words.Take("PATH");
  return [&game = player.Game, patience = Patience(player.Game.GetClock()), path,
          expected = words.TakeRest("TEXT")]() mutable {
    return patience.HasSeen([&] {
      Engine::Text* const text = game.GetInterface().FindElement(path).Find<Engine::Text>();
      if (!text) throw std::runtime_error("There is no text");
      if (text->GetText() != expected)
        throw std::runtime_error(fmt::format("It says \"{}\"", text->GetText()));
    });
  };
}

}  // namespace Varnholt::ScriptCommands
