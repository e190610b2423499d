#include "Configs/Dialogs/DialogsConfig.h"

#include "Configs/Lookup.h"
#include "Engine/Records/Record.h"

namespace Varnholt::Common {

DESCRIBE_WITH(DialogNodeConfig, .TextKey("TextKey", "Dialogs"), CharacterType, TextKey);
DESCRIBE(DialogConfig, Id, Nodes);
DESCRIBE(DialogsConfig, Dialogs);

const DialogConfig* DialogsConfig::GetDialog(std::string_view id) const {
  return FindFirst(Dialogs, &DialogConfig::Id, id);
}

}  // namespace Varnholt::Common
