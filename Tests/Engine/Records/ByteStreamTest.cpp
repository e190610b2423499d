/*
 * A message is written, compared byte by byte with a fixed beginning, and read back through the
 * same Pass, so that both directions share one order of fields. Damaged input, either cut short or
 * with an impossible count, has to end in a ByteStreamError.
 */
#include "Engine/Records/ByteStream.h"

#include <gtest/gtest.h>

#include "Engine/Records/Record.h"

namespace Engine {
namespace {

DESCRIBED_ENUM(Side, Left = 3, Right = 4);

struct Tag {
  static const Record& Description();
  std::string Id = "a";
};
DESCRIBE(Tag, Id);

struct Message {
  bool Flag = true;
  int16_t Short = -2;
  Side Where = Side::Right;
  DateTime Time{5};
  std::string Text = "hey";
  std::optional<std::string> None;
  std::vector<int> Numbers{1, 2};
  Tag Target;

  template <class Stream>
  void Pass(Stream& stream) {
    stream(Flag, Short, Where, Time, Text, None, Numbers, Target);
  }
};

TEST(ByteStreams, ReadWhatTheyWroteAndNothingBeyond) {
  Message message;
  message.Target.Id = "b";
  ByteWriter writer;
  message.Pass(writer);
  const std::string& bytes = writer.Bytes();
  // Numbers begin with their lowest byte, and texts and lists with a count of four bytes. The
  // missing text is written as length 0, so it returns as an empty one. The length 38 is given
  // because the literal contains zeros.
  const std::string_view start(
      "\x01\xFE\xFF\x04\0\0\0\x05\0\0\0\0\0\0\0\x03\0\0\0hey\0\0\0\0\x02\0\0\0\x01\0\0\0\x02\0\0\0", 38);
  EXPECT_EQ(std::string_view(bytes).substr(0, start.size()), start);

  // Starts from other values, so that a field left unread would show.
  Message read{false, 0, Side::Left, {}, "", "x", {}, {}};
  ByteReader reader(bytes);
  read.Pass(reader);
  EXPECT_EQ(read.Short, -2);
  EXPECT_EQ(read.Numbers, message.Numbers);
  EXPECT_EQ(read.None, "");
  EXPECT_EQ(read.Target.Id, "b");

  for (size_t length = 0; length < bytes.size(); ++length) {
    ByteReader cut(std::string_view(bytes).substr(0, length));
    EXPECT_THROW(read.Pass(cut), ByteStreamError) << length;
  }
}

TEST(ByteStreams, TrustNoCount) {
  for (const std::string_view count :
       {std::string_view("\xFF\xFF\xFF\xFF", 4), std::string_view("\xFF\xFF\xFF\x7F", 4)}) {
    std::vector<int> numbers;
    ByteReader reader(count);
    EXPECT_THROW(reader(numbers), ByteStreamError);
  }
}

}  // namespace
}  // namespace Engine
