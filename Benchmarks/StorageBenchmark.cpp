#include <benchmark/benchmark.h>
#include <fast_float/fast_float.h>
#include <fmt/ranges.h>

#include "Engine/Storage/DocumentStore.h"
#include "Engine/Storage/Files.h"
#include "Tests/TemporaryFolder.h"

// What it costs to keep a record. "Plain" writes the same texts by hand.

namespace Engine {
namespace {

struct Tree {
  static const Record& Description();

  ObjectId Id;
  std::string MapId = "planet01";
  int EntityId = 0;
  float Health = 10;
  std::vector<int> Pieces = {3, 2, 1};
  DateTime GrowsAgain = DateTime::FromDate(2025, 3, 7);
};
DESCRIBE_WITH(Tree, .DocumentId("Id"), Id, MapId, EntityId, Health, Pieces, GrowsAgain);

constexpr int PassSize = 50;

std::vector<Tree> MakeTrees(int count = PassSize) {
  std::vector<Tree> trees(count);
  for (int i = 0; i < count; ++i) trees[i].EntityId = i;
  return trees;
}

std::string WritePlain(const Tree& tree) {
  return fmt::format(
      R"({{"_id":{{"$oid":"{}"}},"MapId":"{}","EntityId":{},"Health":{},"Pieces":[{}],"GrowsAgain":{{"$date":"{}"}}}})",
      ToText(tree.Id), tree.MapId, tree.EntityId, tree.Health, fmt::join(tree.Pieces, ","),
      ToIsoText(tree.GrowsAgain));
}

void WriteJson_Plain(benchmark::State& state) {
  const std::vector<Tree> trees = MakeTrees();
  for (auto _ : state) {
    for (const Tree& tree : trees) benchmark::DoNotOptimize(WritePlain(tree));
  }
}
BENCHMARK(WriteJson_Plain);

void WriteJson(benchmark::State& state) {
  const std::vector<Tree> trees = MakeTrees();
  for (auto _ : state) {
    for (const Tree& tree : trees) benchmark::DoNotOptimize(ToJsonText(tree, JsonForm::Document));
  }
}
BENCHMARK(WriteJson);

// Takes every number out of the text, wherever it stands.
double SumNumbers(std::string_view text) {
  double sum = 0;
  for (const char* at = text.data(); at != text.data() + text.size();) {
    double number = 0;
    const auto [end, error] = fast_float::from_chars(at, text.data() + text.size(), number);
    sum += number;
    at = error == std::errc() ? end : at + 1;
  }
  return sum;
}

void ReadJson_Plain(benchmark::State& state) {
  const std::string text = ToJsonText(MakeTrees(), JsonForm::Document);
  for (auto _ : state) benchmark::DoNotOptimize(SumNumbers(text));
}
BENCHMARK(ReadJson_Plain);

void ReadJson(benchmark::State& state) {
  const std::string text = ToJsonText(MakeTrees(), JsonForm::Document);
  std::vector<Tree> trees;
  for (auto _ : state) {
    FromJsonText(text, trees, JsonForm::Document);
    benchmark::DoNotOptimize(trees);
  }
}
BENCHMARK(ReadJson);

void SavePass_Plain(benchmark::State& state) {
  const TemporaryFolder folder;
  Sqlite database(folder.Path() / "Plain.db", Sqlite::Access::Exclusive);
  database.Run("CREATE TABLE Trees (id TEXT PRIMARY KEY, doc TEXT)");
  std::vector<Tree> trees = MakeTrees();
  for (Tree& tree : trees) tree.Id = ObjectId::Make(DateTime::FromDate(2025, 1, 1));
  for (auto _ : state) {
    database.Transact([&] {
      for (Tree& tree : trees) {
        ++tree.Health;
        database.Run("INSERT INTO Trees VALUES (?, ?) ON CONFLICT DO UPDATE SET doc = excluded.doc",
                     {ToText(tree.Id), WritePlain(tree)});
      }
    });
  }
}
BENCHMARK(SavePass_Plain);

void SavePass(benchmark::State& state) {
  const TemporaryFolder folder;
  const Clock clock;
  DocumentStore store(clock);
  store.Open(folder.Path() / "Store.db");
  std::vector<Tree> trees = MakeTrees();
  for (auto _ : state) {
    store.Transact([&] {
      for (Tree& tree : trees) {
        ++tree.Health;
        store.Save("Trees", tree);
      }
    });
  }
}
BENCHMARK(SavePass);

// Makes the content of a backup. The same frame then writes it, without waiting for the disk.
void CopyForBackup(benchmark::State& state) {
  const TemporaryFolder folder;
  const Clock clock;
  DocumentStore store(clock);
  store.Open(folder.Path() / "Store.db");
  store.Transact([&] {
    for (Tree& tree : MakeTrees(20000)) store.Save("Trees", tree);
  });
  for (auto _ : state) benchmark::DoNotOptimize(store.Snapshot());
  state.SetLabel(fmt::format("{} KB", std::string_view(store.Snapshot()).size() / 1024));
}
BENCHMARK(CopyForBackup);

}  // namespace
}  // namespace Engine
