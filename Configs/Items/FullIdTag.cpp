/*
 * Describes an object's tag and writes it as a path, with the type by name, not number.
 */
#include "Configs/Items/FullIdTag.h"

#include <fmt/core.h>

#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE(FullIdTag, MapId, ObjectType, Id);

std::string FullIdTag::ToString() const {
  return fmt::format("{}/{}/{}", MapId, Engine::EnumName(ObjectType), Id);
}

}  // namespace Varnholt::Common
