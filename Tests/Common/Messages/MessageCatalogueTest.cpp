/*
 * Checks that messages survive the trip through bytes and that their numbers and layout stay
 * fixed. Filler walks a message by its record description and changes the values in place; the
 * test then writes, reads and compares the JSON of both sides. This runs over the whole catalogue,
 * so a new message is covered without a test of its own.
 */
#include "App/Common/Messages/MessageCatalogue.h"

#include <gtest/gtest.h>

#include "App/Common/Messages/LockableMessages.h"
#include "App/Common/Messages/SubscriptionMessages.h"
#include "App/Common/Messages/UnitMessages.h"
#include "Engine/Records/ByteStream.h"
#include "Engine/Records/Json.h"

namespace Varnholt::Common {
namespace {

// Gives every value another than it has by default, and no two numbers or texts the same.
class Filler {
 public:
  // Works on untyped memory: each field gives its type and its address inside the object, and
  // nested records come back here through the private overload.
  void Fill(const Engine::Record& record, void* object) {
    for (const Engine::Field& field : record.Fields()) Fill(field.ValueType(), field.In(object));
  }

 private:
  template <class T>
  void Set(void* value) {
    *static_cast<T*>(value) = static_cast<T>(++_last);
  }

  void Fill(const Engine::Type& type, void* value) {
    switch (type.Kind) {
      // Flips the value, so a field that is true by default also changes.
      case Engine::TypeKind::Bool: *static_cast<bool*>(value) ^= true; break;
      case Engine::TypeKind::Int16: Set<int16_t>(value); break;
      case Engine::TypeKind::Int32: Set<int32_t>(value); break;
      case Engine::TypeKind::Float: Set<float>(value); break;
      case Engine::TypeKind::DateTime: Set<int64_t>(value); break;
      case Engine::TypeKind::Enum: *static_cast<int32_t*>(value) = type.Names->Members().back().Value; break;
      case Engine::TypeKind::String: *static_cast<std::string*>(value) = std::to_string(++_last); break;
      case Engine::TypeKind::Vector3: *static_cast<glm::vec3*>(value) = glm::vec3(++_last); break;
      case Engine::TypeKind::ObjectId: static_cast<Engine::ObjectId*>(value)->Bytes.back() = ++_last; break;
      case Engine::TypeKind::Record: Fill(type.Description(), value); break;
      case Engine::TypeKind::Map: {
        std::string text;
        int number = 0;
        // The key must be filled before the insertion, because the map takes it by pointer. It
        // lives in a local, a string or an int, so a key of another kind has to fit into an int.
        void* const key = type.Key().Kind == Engine::TypeKind::String ? static_cast<void*>(&text) : &number;
        Fill(type.Key(), key);
        Fill(type.Element(), type.Map.Insert(value, key));
        break;
      }
      case Engine::TypeKind::List:
        // Two elements show that length and order are kept. Each is filled before the next is
        // appended, as growing the list may move the earlier ones.
        for (int i = 0; i < 2; ++i) Fill(type.Element(), type.List.Append(value));
        break;
      case Engine::TypeKind::Optional: {
        // An optional that can hold one of several record types gets the last of them and is
        // filled by that member's description; otherwise the element type is used.
        const Engine::Family::Member* const member =
            type.Members ? &type.Members().Members().back() : nullptr;
        void* const content = type.Optional.Create(value, member);
        member ? Fill(*member->Description, content) : Fill(type.Element(), content);
        break;
      }
      default: FAIL() << "a message has a value of the kind " << type.Name;
    }
  }

  int _last = 1000;
};

// Messages are handled here as void pointers that cannot be compared directly, so their printed
// JSON stands in for equality.
std::string Print(const MessageType& type, const void* message) {
  return Engine::PrintJson(Engine::ToJson(type.Description(), message, Engine::JsonForm::Typed));
}

TEST(MessageCatalogue, NumbersStayWhatTheyAre) {
  EXPECT_EQ(MessageId(TypeOfMessage<LockableUnlockNetworkMessage>()), 11);
  EXPECT_EQ(MessageId(TypeOfMessage<ChangeLockableObjectSpawnerStateNetworkMessage>()), 125);
  EXPECT_EQ(MessageId(TypeOfMessage<SubscriptionServerDataNetworkMessage>()), 139);
}

TEST(MessageCatalogue, EveryMessageReadsBackFromItsBytes) {
  for (const MessageType* type : MessageCatalogue()) {
    const std::shared_ptr<void> message = type->Create();
    // The first pass sends the defaults; the second fills the same object, so both empty and
    // filled lists, maps and optionals are written.
    for (const bool isFilled : {false, true}) {
      if (isFilled) Filler().Fill(type->Description(), message.get());
      const Parcel read = ReadMessage(WriteMessage({type, message}));
      EXPECT_EQ(read.Type, type);
      EXPECT_EQ(Print(*type, read.Message.get()), Print(*type, message.get())) << type->Name;
    }
  }
}

TEST(MessageCatalogue, BytesAreTheNumberAndTheFields) {
  const std::string bytes =
      WriteMessage(Pack(UnitSetCanRespawnNetworkMessage{.EntityId = 7, .CanRespawn = true}));
  // Four bytes for message number 16, four for the entity id 7, lowest byte first, and one for the
  // bool. The length 9 is given because the text contains zero bytes.
  EXPECT_EQ(bytes, std::string("\x10\0\0\0\x07\0\0\0\x01", 9));
  EXPECT_THROW(ReadMessage(std::string_view(bytes).substr(0, 8)), Engine::ByteStreamError);
  // The numbers 0 and 65535 belong to no message and must be refused, just like the message cut
  // short by one byte above.
  for (const std::string_view stranger :
       {std::string_view("\0\0\0\0", 4), std::string_view("\xFF\xFF\0\0", 4)})
    EXPECT_THROW(ReadMessage(stranger), Engine::ByteStreamError);
}

}  // namespace
}  // namespace Varnholt::Common
