#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "App/Common/Messages/Message.h"

namespace Varnholt::Common {

// All messages. The position tells a message's number, with which its bytes begin.
const std::vector<const MessageType*>& MessageCatalogue();

inline constexpr int FirstMessageId = 11;
int MessageId(const MessageType& type);

// A message as bytes, for sides that do not share their memory: its number, then all fields in order.
std::string WriteMessage(const Parcel& parcel);
// Throws when the bytes are no message.
Parcel ReadMessage(std::string_view bytes);

}  // namespace Varnholt::Common
