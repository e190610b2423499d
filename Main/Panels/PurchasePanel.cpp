#include "Main/Panels/PurchasePanel.h"

#include "Engine/Scene/ComponentClass.h"
#include "KW/WindowsManager/WindowFrame.h"

namespace Varnholt {

DESCRIBE_COMPONENT_WITH(PurchasePanel,
                        .Callable<&PurchasePanel::Buy>("Buy").Callable<&PurchasePanel::Cancel>("Cancel"),
                        _product, _price);

void PurchasePanel::Open(const std::string& product, const std::string& price,
                         std::function<void(Engine::ServiceEnding)> answer) {
  Answer(Engine::ServiceEnding::Kind::Cancelled);
  _answer = std::move(answer);
  _product->SetText(product);
  _price->SetText(price);
  Object().SetActive(true);
  KW::WindowFrame& frame = *Object().Find<KW::WindowFrame>();
  frame.Hide();
  frame.Appear({});
}

void PurchasePanel::Close(Engine::ServiceEnding::Kind how) {
  Object().SetActive(false);
  Answer(how);
}

void PurchasePanel::Answer(Engine::ServiceEnding::Kind how) {
  if (_answer) std::exchange(_answer, nullptr)({.How = how});
}

}  // namespace Varnholt
