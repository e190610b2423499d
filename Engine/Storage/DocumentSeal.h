#pragma once

#include <string>
#include <string_view>

namespace Engine {

class JsonValue;

// Stored documents end with a checksum, by which a bit that has changed on the disk is noticed. It covers the
// collection and the id as well, so that no document passes for another one. Older documents have none and
// are taken as they are.

// The text of a document as it is stored.
std::string SealDocument(std::string_view collection, std::string_view id, std::string text);

// The text as it was before.
std::string UnsealDocument(std::string stored);

// Whether this is what was stored.
bool IsDocumentWhole(std::string_view collection, std::string_view id, std::string_view stored);

// A row of a collection is a document's id, followed by its stored text. That names the id once more.
bool IsRowWhole(std::string_view collection, std::string_view row);

// The document of a row. Where damage has changed one of its two ids, the checksum tells which; if that fits
// neither, the id before the text counts. Throws JsonError when the text cannot be read.
JsonValue ReadRow(std::string_view collection, std::string row);

}  // namespace Engine
