#include "App/Client/Workshops/ContractProgressView.h"

#include "App/Client/Formatting/ValueShowFormatUtil.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Slider.h"
#include "Engine/Ui/Text.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT_WITH(ContractProgressView, .Optional("_productIcon").Optional("_maxText"), _productIcon,
                        _progress, _queue, _maxText, _queuedContractsAmount);

void ContractProgressView::SetData(const Engine::AssetRef<Engine::Sprite>& product, float duration) {
  if (_productIcon) _productIcon->SetSprite(product);
  _progress->SetMaxValue(duration);
}

void ContractProgressView::ShowProgress(std::optional<double> elapsed) {
  _progress->Object().SetActive(elapsed.has_value());
  if (elapsed) _progress->SetValue(static_cast<float>(*elapsed));
}

void ContractProgressView::SetQueuedContractsAmount(int count) {
  _queuedContractsAmount->SetText(ValueShowFormatUtil::FormatCount(count));
  _queue->SetActive(count > 0);
}

void ContractProgressView::ShowMaxText(bool isShown) {
  if (_maxText) _maxText->SetActive(isShown);
}

}  // namespace Varnholt::Client
