#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "Engine/Core/Clock.h"
#include "Engine/Core/Log.h"
#include "Engine/Core/Random.h"
#include "Engine/Ecs/CommandBuffer.h"

// Random commands, given to a world and to a slow, plain model of what a world promises.

namespace Engine {
namespace {

struct C_Data {
  int Value = 0;
};
struct C_Switch {
  static constexpr auto Kind = Enableable;
  int Value = 0;
};
struct C_Tag {
  static constexpr auto Kind = Enableable;
};
struct C_Object {
  static constexpr auto Kind = Class | Enableable;
  int Value = 0;
  std::string Text = "long enough to be allocated somewhere";
};
struct CS_List {
  static constexpr auto Kind = Buffer | Enableable;
  int Value = 0;
};
struct C_Remains {
  static constexpr auto Kind = Cleanup | Enableable;
  int Value = 0;
};
struct CS_Remains {
  static constexpr auto Kind = Cleanup | Buffer | Enableable;
  int Value = 0;
};

// How to treat one type of component that chance has picked. Buffers hold `value` as many elements.
struct Subject {
  ComponentKind Kind;
  const ComponentType& Type;
  int (*Read)(World&, Entity);
  void (*Add)(World&, Entity, int value);
  void (*AddDefault)(World&, Entity);
  void (*Remove)(World&, Entity);
  void (*Enable)(World&, Entity, bool);
  void (*RecordAdd)(CommandBuffer&, Entity, int value);
  void (*RecordSet)(CommandBuffer&, Entity, int value);
  void (*RecordAddDefault)(CommandBuffer&, Entity);
  void (*RecordRemove)(CommandBuffer&, Entity);
  void (*RecordEnable)(CommandBuffer&, Entity, bool);
};

template <class T>
Content<T> Make(int value) {
  if constexpr (BufferComponent<T>) {
    return std::vector<T>(value);
  } else if constexpr (std::is_empty_v<T>) {
    return {};
  } else {
    return {value};
  }
}

template <class T>
int Read(World& world, Entity entity) {
  const Content<T>& content = world.At<T>(entity);
  if constexpr (BufferComponent<T>) {
    return static_cast<int>(content.size());
  } else if constexpr (std::is_empty_v<T>) {
    return 0;
  } else {
    return content.Value;
  }
}

template <class T>
Subject SubjectFor() {
  return {KindOf<T>(),
          ComponentOf<T>(),
          &Read<T>,
          [](World& world, Entity entity, int value) { world.Add<T>(entity, Make<T>(value)); },
          [](World& world, Entity entity) { world.Add<T>(entity); },
          [](World& world, Entity entity) { world.Remove<T>(entity); },
          [](World& world, Entity entity, bool on) {
            if constexpr (EnableableComponent<T>) world.Enable<T>(entity, on);
          },
          [](CommandBuffer& commands, Entity entity, int value) { commands.Add<T>(entity, Make<T>(value)); },
          [](CommandBuffer& commands, Entity entity, int value) { commands.Set<T>(entity, Make<T>(value)); },
          [](CommandBuffer& commands, Entity entity) { commands.Add<T>(entity); },
          [](CommandBuffer& commands, Entity entity) { commands.Remove<T>(entity); },
          [](CommandBuffer& commands, Entity entity, bool on) {
            if constexpr (EnableableComponent<T>) commands.Enable<T>(entity, on);
          }};
}

const std::vector<Subject>& Subjects() {
  static const std::vector<Subject> subjects = {
      SubjectFor<C_Data>(),  SubjectFor<C_Switch>(),  SubjectFor<C_Tag>(),     SubjectFor<C_Object>(),
      SubjectFor<CS_List>(), SubjectFor<C_Remains>(), SubjectFor<CS_Remains>()};
  return subjects;
}

class Model {
 public:
  struct Component {
    int Value = 0;
    bool IsOn = true;
  };
  struct Item {
    bool IsAlive = true;
    std::map<const Subject*, Component> Components;
  };

  void Create(Entity entity) { Items[entity] = {}; }
  void Destroy(Entity entity) {
    if (!Items.contains(entity)) return;
    Items[entity].IsAlive = false;
    std::erase_if(Items[entity].Components,
                  [](const auto& component) { return !Includes(component.first->Kind, Cleanup); });
    ForgetIfBare(entity);
  }
  void Add(Entity entity, const Subject& subject, int value) {
    if (!Items.contains(entity)) return;
    if (!Items[entity].IsAlive && !Includes(subject.Kind, Cleanup)) return;
    Items[entity].Components[&subject].Value = value;
  }
  void AddDefault(Entity entity, const Subject& subject) {
    if (!Has(entity, subject)) Add(entity, subject, 0);
  }
  void Set(Entity entity, const Subject& subject, int value) {
    if (Has(entity, subject)) Add(entity, subject, value);
  }
  void Remove(Entity entity, const Subject& subject) {
    if (!Has(entity, subject)) return;
    Items[entity].Components.erase(&subject);
    ForgetIfBare(entity);
  }
  void Enable(Entity entity, const Subject& subject, bool on) {
    if (Has(entity, subject)) Items[entity].Components[&subject].IsOn = on;
  }

  bool Has(Entity entity, const Subject& subject) const {
    return Items.contains(entity) && Items.at(entity).Components.contains(&subject);
  }
  bool IsOn(Entity entity, const Subject& subject) const {
    return Has(entity, subject) && Items.at(entity).Components.at(&subject).IsOn;
  }

  std::map<Entity, Item> Items;

 private:
  void ForgetIfBare(Entity entity) {
    if (!Items[entity].IsAlive && Items[entity].Components.empty()) Items.erase(entity);
  }
};

class WorldModel : public testing::TestWithParam<int> {
 protected:
  // Makes one change at once, or records it, both in the world and in the model.
  void ChangeSomething() {
    const int value = Pick(3);
    const bool on = Pick(2) == 0;
    const Entity entity = PickEntity();
    const Subject& subject = PickSubject();
    switch (Pick(12)) {
      case 0:
      case 1: return _model.Create(_entities.emplace_back(_world.Create("E")));
      case 2: return _world.Destroy(entity), _model.Destroy(entity);
      case 3:
      case 4: return subject.Add(_world, entity, value), _model.Add(entity, subject, ValueOf(subject, value));
      case 5: return subject.AddDefault(_world, entity), _model.AddDefault(entity, subject);
      case 6: return subject.Remove(_world, entity), _model.Remove(entity, subject);
      case 7: return Enable(entity, subject, on);
      case 8:
        if (Pick(4) == 0) Play();
        return;
      default: return RecordSomething(entity, subject, value, on);
    }
  }

  void RecordSomething(Entity entity, const Subject& subject, int value, bool on) {
    const int known = ValueOf(subject, value);
    switch (Pick(7)) {
      case 0: {
        const Entity created = _entities.emplace_back(_commands.Create("R"));
        return _recorded.push_back([=, this] { _model.Create(created); });
      }
      case 1: _commands.Destroy(entity); return _recorded.push_back([=, this] { _model.Destroy(entity); });
      case 2:
        subject.RecordAdd(_commands, entity, value);
        return _recorded.push_back([=, this, &subject] { _model.Add(entity, subject, known); });
      case 3:
        subject.RecordAddDefault(_commands, entity);
        return _recorded.push_back([=, this, &subject] { _model.AddDefault(entity, subject); });
      case 4:
        subject.RecordSet(_commands, entity, value);
        return _recorded.push_back([=, this, &subject] { _model.Set(entity, subject, known); });
      case 5:
        subject.RecordRemove(_commands, entity);
        return _recorded.push_back([=, this, &subject] { _model.Remove(entity, subject); });
      default:
        if (!Includes(subject.Kind, Enableable)) return;
        subject.RecordEnable(_commands, entity, on);
        return _recorded.push_back([=, this, &subject] { _model.Enable(entity, subject, on); });
    }
  }

  void Enable(Entity entity, const Subject& subject, bool on) {
    if (!Includes(subject.Kind, Enableable)) return;
    subject.Enable(_world, entity, on);
    _model.Enable(entity, subject, on);
  }

  void Play() {
    _commands.Play();
    for (const std::function<void()>& change : std::exchange(_recorded, {})) change();
  }

  // A walk during which anything may happen.
  void Walk() {
    const Subject& data = Subjects()[0];
    const Subject& filter = Subjects()[4];
    const Subject& without = Subjects()[2];
    std::vector<Entity> toCome;
    for (const auto& [entity, item] : _model.Items) {
      if (_model.IsOn(entity, data) && _model.IsOn(entity, filter) && !_model.IsOn(entity, without)) {
        toCome.push_back(entity);
      }
    }
    size_t next = 0;
    const auto skipLost = [&] {
      while (next < toCome.size() && !(_model.Has(toCome[next], data) && _model.Has(toCome[next], filter)))
        ++next;
    };
    for (auto [entity, value, list] : _world.Query<C_Data, const CS_List>().None<C_Tag>()) {
      skipLost();
      ASSERT_LT(next, toCome.size());
      ASSERT_EQ(entity, toCome[next++]);
      ASSERT_EQ(&value, _world.Get<C_Data>(entity));
      ASSERT_EQ(&list, _world.Get<CS_List>(entity));
      _visited = entity;
      for (int i = Pick(4); i > 0; --i) ChangeSomething();
    }
    _visited = {};
    skipLost();
    ASSERT_EQ(next, toCome.size());
  }

  void CompareQueries() {
    using Term = EntityQuery::Term;
    EntityQuery query(_world.Query<>());
    std::vector<std::function<bool(Entity)>> conditions;
    bool asksForPresence = false;
    for (int i = Pick(4); i > 0; --i) {
      const Subject &a = PickSubject(), &b = PickSubject();
      switch (Pick(4)) {
        case 0:
          query.Ask(Term::Enabled, a.Type);
          conditions.push_back([&](Entity entity) { return _model.IsOn(entity, a); });
          asksForPresence = true;
          break;
        case 1:
          query.Ask(Term::Present, a.Type);
          conditions.push_back([&](Entity entity) { return _model.Has(entity, a); });
          asksForPresence = true;
          break;
        case 2:
          query.Ask(Term::NotEnabled, a.Type);
          conditions.push_back([&](Entity entity) { return !_model.IsOn(entity, a); });
          break;
        case 3:
          query.Ask(Term::AnyOf, a.Type);
          query.Ask(Term::OrOf, b.Type);
          conditions.push_back(
              [&](Entity entity) { return _model.IsOn(entity, a) || _model.IsOn(entity, b); });
          break;
      }
    }
    std::vector<Entity> expected;
    for (const auto& [entity, item] : _model.Items) {
      bool matches = asksForPresence || item.IsAlive;
      for (const auto& condition : conditions) matches = matches && condition(entity);
      if (matches) expected.push_back(entity);
    }
    ASSERT_EQ(query.Entities(), expected);
    ASSERT_EQ(query.Count(), static_cast<int>(expected.size()));
    ASSERT_EQ(query.IsEmpty(), expected.empty());
  }

  void CompareAll() {
    std::vector<Entity> existing;
    for (const auto& [entity, item] : _model.Items) {
      existing.push_back(entity);
      ASSERT_EQ(_world.IsAlive(entity), item.IsAlive);
      const std::vector<World::Component> components = _world.ComponentsOf(entity);
      ASSERT_EQ(components.size(), item.Components.size());
      for (const World::Component& component : components) {
        const auto known = std::ranges::find_if(item.Components, [&](const auto& candidate) {
          return &candidate.first->Type == &component.Type;
        });
        ASSERT_NE(known, item.Components.end());
        ASSERT_EQ(component.IsEnabled, known->second.IsOn);
        ASSERT_EQ(known->first->Read(_world, entity), known->second.Value);
      }
    }
    ASSERT_EQ(_world.Entities(), existing);
  }

  int Pick(int count) { return _random.Range(0, count); }
  const Subject& PickSubject() { return Subjects()[Pick(static_cast<int>(Subjects().size()))]; }
  // Mostly one of the newest entities, which are likely to live, or one that a walk is about to visit.
  Entity PickEntity() {
    if (_entities.empty()) return {};
    const int count = static_cast<int>(_entities.size());
    if (_visited && Pick(3) == 0) return _entities[std::min(_visited.Index + Pick(20), count - 1)];
    return _entities[count - 1 - Pick(std::min(count, Pick(10) ? 150 : count))];
  }
  static int ValueOf(const Subject& subject, int value) {
    return subject.Type.Number == ComponentOf<C_Tag>().Number ? 0 : value;
  }

  const Subscription _silence = Log::Listen([](const LogEntry&) {});
  Clock _clock;
  World _world{"Model", _clock};
  CommandBuffer _commands{_world};
  Model _model;
  std::vector<std::function<void()>> _recorded;
  // All entities in the order of their creation, so that each stands at its index.
  std::vector<Entity> _entities;
  Entity _visited;
  Random _random{static_cast<uint64_t>(GetParam())};
};

TEST_P(WorldModel, DoesTheSame) {
  for (int round = 0; round < 150 && !HasFatalFailure(); ++round) {
    for (int i = 0; i < 100; ++i) ChangeSomething();
    Walk();
    CompareQueries();
    if (round % 10 == 0) CompareAll();
  }
}

INSTANTIATE_TEST_SUITE_P(Seeds, WorldModel, testing::Range(1, 5));

}  // namespace
}  // namespace Engine
