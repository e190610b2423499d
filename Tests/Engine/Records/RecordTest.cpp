/*
 * Types are described once by macros, and the tests then use them through that description alone:
 * enum names, limits on values, fields, lists, owned objects and operations. Objects are handled
 * as untyped pointers there, so each step has to cast to exactly the type that the table
 * describes.
 */
#include "Engine/Records/Record.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

// Hard combines 4 and 16 into 20 and still has a name of its own.
DESCRIBED_ENUM(Ground, Grass = 3, Sand, Rock = 1 << 4, Hard = Sand | Rock);

struct Shape {
  virtual ~Shape() = default;
  static const Family& Members();
  static const Record& Description();
  std::string Name = "shape";
};
struct Circle : Shape {
  static const Record& Description();
  float Radius = 1;
  void Grow() { Radius *= 2; }
  void Rename(const std::string& name) { Name = name; }
};

struct Tile {
  static const Record& Description();
  Ground Kind = Ground::Sand;
  std::vector<int> Prices{1, 2};
  std::map<std::string, float> Weights;
  std::shared_ptr<Shape> Outline;
};

DESCRIBE(Shape, Name);
DESCRIBE_WITH(Circle, .Inherits<Shape>().Callable<&Circle::Grow>("Grow").Callable<&Circle::Rename>("Rename"),
              Radius);
DESCRIBE_FAMILY(Shape, Circle);
DESCRIBE(Tile, Kind, Prices, Weights, Outline);

TEST(Enums, KnowTheirNames) {
  EXPECT_EQ(EnumName(Ground::Sand), "Sand");
  EXPECT_EQ(static_cast<int>(Ground::Hard), 20);
  EXPECT_EQ(EnumValue<Ground>("Hard"), Ground::Hard);
  // A value without a name becomes its digits, and digits are read back as that value; other
  // unknown words give nothing.
  EXPECT_EQ(EnumName(static_cast<Ground>(99)), "99");
  EXPECT_EQ(EnumValue<Ground>("99"), static_cast<Ground>(99));
  EXPECT_EQ(EnumValue<Ground>("Mud"), std::nullopt);
}

struct Machine {
  static const Record& Description();
  float Pause = 1;
  std::vector<int> Places{1, 4};
};
// Between applies to each element of Places, Count to the number of elements.
DESCRIBE_WITH(Machine, .MoreThan("Pause", 0).Between("Places", 1, 4).Count("Places", 1, 3), Pause, Places);

TEST(Records, TellWhichLimitAValueBreaks) {
  // Without an element the field as a whole is checked, otherwise one entry against the list's
  // element type. An empty answer means that no limit is broken.
  const auto broken = [](const Machine& machine, const char* name, int element = -1) {
    const Field& field = *Machine::Description().Find(name);
    const Type& type = field.ValueType();
    return element < 0 ? FindBrokenLimit(field, type, field.In(&machine))
                       : FindBrokenLimit(field, type.Element(), &machine.Places[element]);
  };
  EXPECT_EQ(broken({}, "Pause"), "");
  EXPECT_EQ(broken({.Pause = 0}, "Pause"), "must be more than 0");
  EXPECT_EQ(broken({}, "Places"), "");
  EXPECT_EQ(broken({.Places = {}}, "Places"), "needs 1 to 3 entries");
  EXPECT_EQ(broken({}, "Places", 1), "");
  EXPECT_EQ(broken({.Places = {1, 5}}, "Places", 1), "must be 1 to 4");
}

TEST(Records, ReachEveryFieldThroughTheTable) {
  Tile tile;
  const Record& record = Tile::Description();
  const Field& prices = *record.Find("Prices");
  // Append adds an element and returns its address, which is then written through as an int.
  const ListOperations& list = prices.ValueType().List;
  *static_cast<int*>(list.Append(prices.In(&tile))) = 7;
  EXPECT_EQ(tile.Prices, (std::vector<int>{1, 2, 7}));

  const Field& outline = *record.Find("Outline");
  const Type& type = outline.ValueType();
  // Creates a Circle in the pointer field and returns the new object's address. Circle's own
  // description works on it, and finds Name there as well because Circle inherits Shape's fields.
  void* const whole = type.Optional.Create(outline.In(&tile), type.Members().Find("Circle"));
  *static_cast<std::string*>(Circle::Description().Find("Name")->In(whole)) = "round";
  (*Circle::Description().FindOperation("Grow"))(whole);
  EXPECT_EQ(tile.Outline->Name, "round");
  EXPECT_EQ(static_cast<Circle&>(*tile.Outline).Radius, 2);

  // Puts the defaults back: the appended 7 goes, and so does the outline.
  record.Reset(&tile);
  EXPECT_EQ(tile.Prices.size(), 2u);
  EXPECT_EQ(tile.Outline, nullptr);
}

}  // namespace
}  // namespace Engine
