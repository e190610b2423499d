#include "App/Client/Widgets/RewardItemView.h"

#include "App/Client/Widgets/ItemLook.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/ItemAmount.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT(RewardItemView, _icon, _text);

void RewardItemView::SetData(const ItemAmount& reward) {
  ShowPicture(*_icon, reward);
  _text->SetText(FormatCount(reward, "x"));
}

}  // namespace Varnholt::Client
