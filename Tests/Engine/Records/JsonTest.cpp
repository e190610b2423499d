/*
 * Described types are written as JSON in several forms and read back, and the texts, values and
 * error messages are compared. Filled supplies an object with awkward values, which the
 * parameterized test sends through each form. The remaining tests fix the exact stored text, what
 * a reader forgives, which numbers it leaves out and how it reports mistakes. A JsonReader gathers
 * its faults while it goes on reading, and FaultsOf turns them into one text by way of
 * ThrowFaults.
 */
#include "Engine/Records/Json.h"

#include <gmock/gmock.h>

#include <limits>

namespace Engine {
namespace {

using testing::HasSubstr;

DESCRIBED_ENUM(Ground, Grass = 3, Sand, Rock);

struct Shape {
  virtual ~Shape() = default;
  static const Family& Members();
};
struct Named {
  std::string Name = "none";
};
// The record's own part does not lie at the start of the object.
struct Circle : Named, Shape {
  static const Record& Description();
  float Radius = 1;
};
struct Square : Shape {
  static const Record& Description();
  int Side = 2;
};

struct Amount {
  static const Record& Description();
  Ground Kind = Ground::Grass;
  int Count = 1;
};

// Holds one field for each kind of value under test. The defaults matter: tests recognize by them
// a field that was left alone.
struct Everything {
  static const Record& Description();
  ObjectId Id;
  bool Flag = false;
  int Int = 1;
  int64_t Long = 2;
  float Float = 0.1f;
  double Double = 1;
  std::string Text = "default";
  std::optional<std::string> MaybeText = "default";
  Ground Kind = Ground::Sand;
  DateTime Date;
  TimeSpan Span;
  glm::vec2 Size{1, 2};
  glm::vec3 Place{1, 2, 3};
  Color Tint;
  Amount Price;
  std::shared_ptr<const Amount> Reward;
  std::vector<Amount> Tools{{Ground::Grass, 3}, {Ground::Sand, 4}};
  std::map<Ground, std::vector<int>> Weights{{Ground::Rock, {1}}};
  OrderedMap<int, std::string> Names;
  std::shared_ptr<Shape> Outline;
  // Stands in JSON as Hidden, without the underscore, as the last mistake in this file's final
  // test shows.
  int _hidden = 0;
  int Skipped = 0;
};

DESCRIBE(Circle, Name, Radius);
DESCRIBE_WITH(Square, .FullName("Game.Shapes.Square"), Side);
DESCRIBE_FAMILY(Shape, Circle, Square);
DESCRIBE_WITH(Amount, .FullName("Game.Amount"), Kind, Count);
DESCRIBE_WITH(Everything, .DocumentId("Id").Json("Long", "long").Transient("Skipped"), Id, Flag, Int, Long,
              Float, Double, Text, MaybeText, Kind, Date, Span, Size, Place, Tint, Price, Reward, Tools,
              Weights, Names, Outline, _hidden, Skipped);

// Picks values that are easily lost: the limits of the number types, a sum that needs all its
// digits to return unchanged, control characters and a character outside the first 65536.
Everything Filled() {
  Everything all;
  all.Id = {{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 255}};
  all.Flag = true;
  all.Int = std::numeric_limits<int>::min();
  all.Long = std::numeric_limits<int64_t>::min();
  all.Float = std::numeric_limits<float>::lowest();
  all.Double = 0.1 + 0.2;
  all.Text = "a \"quote\", a\\b, \n, \x01 and äöü \xF0\x9F\x8C\xB2";
  all.MaybeText = std::nullopt;
  // No member has this value, so it can only survive as a number; the same holds for the key 99
  // below.
  all.Kind = static_cast<Ground>(77);
  all.Date = DateTime{638'769'579'491'234'567};
  all.Span = TimeSpan{12'345'678};
  all.Size = {0.1f, -3e-20f};
  all.Tint = Color::Hex(0x112233, 0.2f);
  all.Price = {Ground::Rock, 9};
  all.Reward = std::make_shared<Amount>(Amount{Ground::Sand, 5});
  all.Tools = {{Ground::Rock, 1}};
  all.Weights = {{static_cast<Ground>(99), {}}, {Ground::Grass, {3, 2, 1}}};
  // Deliberately not in rising order, as an OrderedMap that sorted its keys would otherwise go
  // unnoticed.
  all.Names = {{9, "nine"}, {-2, "two"}};
  auto circle = std::make_shared<Circle>();
  circle->Name = "round";
  circle->Radius = 2.5f;
  all.Outline = circle;
  all._hidden = 4;
  all.Skipped = 5;
  return all;
}

class JsonForms : public testing::TestWithParam<JsonForm> {};

// Writing directly and writing by way of a JsonValue must give the same text, and what is read
// must write that text again. The single comparisons after it catch a value that is already lost
// in the first writing, which equal texts would hide.
TEST_P(JsonForms, KeepEveryValue) {
  const std::string text = ToJsonText(Filled(), GetParam());
  EXPECT_EQ(PrintJson(ToJson(Filled(), GetParam())), text);
  Everything read;
  FromJsonText(text, read, GetParam());
  EXPECT_EQ(ToJsonText(read, GetParam()), text);

  EXPECT_EQ(read.Id, Filled().Id);
  EXPECT_EQ(read.Float, Filled().Float);
  EXPECT_EQ(read.Double, Filled().Double);
  EXPECT_EQ(read.Text, Filled().Text);
  EXPECT_EQ(read.MaybeText, std::nullopt);
  EXPECT_EQ(read.Kind, Filled().Kind);
  EXPECT_EQ(read.Date, Filled().Date);
  EXPECT_EQ(read.Size, Filled().Size);
  EXPECT_EQ(read.Tools.size(), 1u);
  EXPECT_EQ(read.Weights, Filled().Weights);
  EXPECT_EQ(read.Names, Filled().Names);
  // The Shape part lies behind the Named part within a Circle, so the cast and the name only come
  // out right if the reader converts the pointer properly.
  const Circle* const circle = dynamic_cast<Circle*>(read.Outline.get());
  ASSERT_TRUE(circle);
  EXPECT_EQ(circle->Name, "round");
  EXPECT_EQ(circle->Radius, 2.5f);
  // Filled sets 5, but a transient field is not written, so the default remains.
  EXPECT_EQ(read.Skipped, 0);
}

INSTANTIATE_TEST_SUITE_P(All, JsonForms,
                         testing::Values(JsonForm::Design, JsonForm::Compact, JsonForm::Typed,
                                         JsonForm::Document));

TEST(StoredTexts, HaveTheirExactForm) {
  // Rock is 5, counted on from Grass = 3. As a value it is stored as that number, but as a key of
  // a map by its name.
  const Amount amount{Ground::Rock, 7};
  EXPECT_EQ(ToJsonText(amount, JsonForm::Compact), R"({"Kind":5,"Count":7})");
  const std::map<Ground, std::shared_ptr<Amount>> amounts{{Ground::Sand, nullptr},
                                                          {Ground::Rock, std::make_shared<Amount>(amount)}};
  EXPECT_EQ(ToJsonText(amounts, JsonForm::Typed),
            R"({"$type":"Map, MainAssembly","Sand":null,)"
            R"("Rock":{"$type":"Game.Amount, MainAssembly","Kind":5,"Count":7}})");
  // One unit of a TimeSpan is 100 ns, so 1234567 of them are the .1234567 s in the text.
  EXPECT_EQ(ToJsonText(DateTime::FromDate(2025, 3, 7, 14, 5, 9) + TimeSpan{1234567}, JsonForm::Document),
            R"({"$date":"2025-03-07T14:05:09.1234567Z"})");
}

TEST(StoredTexts, ForgiveWhatAnotherVersionWroteButNoForeignType) {
  Everything all;
  // An unknown field is passed over, null empties a text or a list, an enum may come by name and
  // 3.0 counts as a whole number. A $type that does not fit the target is still refused.
  FromJsonText(R"({"Gone": 1, "Text": null, "Tools": null, "Kind": "Rock", "Outline": null, "Int": 3.0})",
               all, JsonForm::Document);
  EXPECT_EQ(all.Text, "");
  EXPECT_TRUE(all.Tools.empty());
  EXPECT_EQ(all.Kind, Ground::Rock);
  EXPECT_EQ(all.Int, 3);

  Amount amount;
  EXPECT_THROW(FromJsonText(R"({"$type": "Game.Shapes.Square, MainAssembly"})", amount, JsonForm::Typed),
               JsonError);
}

TEST(StoredTexts, LeaveOutNumbersThatNoFieldCanHold) {
  // Each of the five is out of range for its field: 3000000000 exceeds an int, for example, and
  // 1e39 a float. Each leaves one fault and the default in place, so the result writes the same
  // text as a fresh object.
  const JsonValue json = ParseJson(
      R"({"Int": 3000000000, "Float": 1e300, "Double": "inf", "Date": 9223372036854775807, "Size": [1, 1e39]})");
  Everything read;
  JsonReader reader("save", json, JsonForm::Document);
  reader.ReadFields(json, Everything::Description(), &read);
  EXPECT_EQ(reader.Faults().size(), 5u);
  EXPECT_EQ(ToJsonText(read, JsonForm::Document), ToJsonText(Everything(), JsonForm::Document));
}

TEST(StoredTexts, RefuseNumbersThatJsonLacks) {
  Everything all;
  all.Size.y = INFINITY;
  EXPECT_THAT([&] { ToJson(all, JsonForm::Document); },
              testing::ThrowsMessage<JsonError>(HasSubstr("Everything.Size: inf")));
}

TEST(Json, SaysWhereATextIsBroken) {
  // The second text is a part of the expected message, with the line number in front where it
  // matters. In "[01]" the 0 is already a whole number, so a comma is missing. The thousand
  // brackets must meet a limit on depth instead of using up the stack.
  const std::pair<std::string, std::string> cases[] = {{"", "1: a value"},
                                                       {"{\n\"a\" 1}", "2: a colon"},
                                                       {"[1 2]", "1: a comma or ]"},
                                                       {"[01]", "1: a comma"},
                                                       {"[.5]", "1: a value"},
                                                       {"\"a\nb\"", "closing quote"},
                                                       {"\"\\x\"", "backslash"},
                                                       {"\"\\u12g4\"", "digits"},
                                                       {"\"\\ud83c\\u0041\"", "half"},
                                                       {"1e999", "that large"},
                                                       {"{} {}", "nothing more"},
                                                       {"{a: 1}", "a name"},
                                                       {"nul", "a value"},
                                                       {std::string(1000, '['), "nested too deeply"}};
  for (const auto& [text, error] : cases)
    EXPECT_THAT([&text = text] { ParseJson(text); }, testing::ThrowsMessage<JsonError>(HasSubstr(error)))
        << text;
  EXPECT_EQ(PrintJson(ParseJson("\xEF\xBB\xBF[-0.5e+3, 99999999999999999999, \"\\ud83c\\udf32\\u00e4\"]")),
            "[-500.0,1e+20,\"\xF0\x9F\x8C\xB2ä\"]");
}

// Returns all faults of one reading, a line for each, or an empty text if there are none.
std::string FaultsOf(std::string_view text) {
  const JsonValue json = ParseJson(text);
  JsonReader reader("map.json", json);
  Everything all;
  reader.Read(json, all);
  try {
    reader.ThrowFaults();
  } catch (const JsonError& error) {
    return error.what();
  }
  return "";
}

// A pair as stored documents write it.
template <class T>
struct Entry {
  static const Record& Description();
  int k = 0;
  T v{};
};
// The template head applies to the definition that the macro begins with, so one description
// serves each T.
template <class T>
DESCRIBE(Entry<T>, k, v);

TEST(StoredTexts, KnowTemplates) {
  EXPECT_EQ(ToJsonText(Entry<std::vector<int>>{3, {1}}, JsonForm::Document), R"({"k":3,"v":[1]})");
}

// The later entry replaces the earlier one as a whole: Count is the default 1 again, not 5.
TEST(DesignData, TakeTheLaterOfTwoEqualKeys) {
  OrderedMap<std::string, Amount> amounts;
  const JsonValue json = ParseJson(R"({"a": {"Count": 5}, "b": {}, "a": {"Kind": "Sand"}})");
  JsonReader("amounts.json", json).Read(json, amounts);
  EXPECT_EQ(amounts.size(), 2u);
  EXPECT_EQ(amounts["a"].Kind, Ground::Sand);
  EXPECT_EQ(amounts["a"].Count, 1);
}

TEST(DesignData, TellEveryMistakeWithItsPlace) {
  EXPECT_EQ(FaultsOf(R"({
    "Int": "x",
    "Tools": [{"Count": 1}, {"Kind": "Mud",
                             "Cuont": 2}],
    "Outline": {"type": "Amount"},
    "Weights": {"Lava": []},
    "Hidden": null
  })"),
            "map.json:2: Int: a whole number is expected\n"
            "map.json:3: Tools[1].Kind: Ground has no member Mud; the nearest are Sand, Rock, Grass\n"
            "map.json:4: Tools[1].Cuont: Amount has no such field; the nearest are Count, Kind\n"
            "map.json:5: Outline.type: there is no type Amount for this place; the nearest are Circle, "
            "Game.Shapes.Square\n"
            "map.json:6: Weights.Lava: Ground has no member Lava; the nearest are Sand, Grass, Rock\n"
            "map.json:7: Hidden: null is no value here");
}

}  // namespace
}  // namespace Engine
