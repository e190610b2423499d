#include "App/Client/Planets/PlanetWindow.h"

#include <fmt/core.h>

#include "App/Client/Localization/LocalizationManager.h"
#include "App/Client/Session/ClientGameManager.h"
#include "App/Common/Components/Features.h"
#include "Configs/Planets/PlanetsConfig.h"
#include "Engine/Scene/ComponentClass.h"
#include "Engine/Ui/Button.h"
#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Vocabulary/EngineLoggerUtils.h"

namespace Varnholt::Client {

using namespace Common;

DESCRIBE_COMPONENT_WITH(PlanetCellView, .Optional("_shipParent"), _planetName, _progress, _planetPreview,
                        _lockedPlanetParent, _selection, _shipParent, _cellButton, _selectedNameColor,
                        _unselectedNameColor);
DESCRIBE_COMPONENT_WITH(PlanetWindow, .Inherits<WindowBase>(), _cells);

void PlanetCellView::SetData(const PlanetConfig& planet, const C_PlanetProgress& progress, bool isCurrent) {
  Object().SetActive(true);
  _planetName->SetText(ManagerFactory::Get<LocalizationManager>().GetString("Planets", planet.NameKey));
  _planetName->SetColor(isCurrent ? _selectedNameColor : _unselectedNameColor);
  _progress->SetText(fmt::format("{}%", static_cast<int>(progress.CurrentProgress * 100)));
  _progress->Object().SetActive(progress.IsActive);
  _planetPreview->SetSprite(planet.Image);
  _planetPreview->Object().SetActive(progress.IsActive);
  _lockedPlanetParent->SetActive(!progress.IsActive);
  _cellButton->SetInteractable(progress.IsActive);
  _selection->SetActive(isCurrent);
  if (_shipParent) _shipParent->SetActive(isCurrent);
}

Engine::Signal<>& PlanetCellView::Clicked() const {
  return _cellButton->Clicked;
}

void PlanetWindow::OnOpened() {
  Engine::World* const world = GetWorld();
  if (!world) return;
  for (auto [entity, holder, progress] : world->Query<const C_PlanetConfig, const C_PlanetProgress>()) {
    const PlanetConfig& planet = *holder.Config;
    if (planet.Index >= static_cast<int>(_cells.size())) {
      EngineLoggerUtils::Error("PlanetWindow", "Planet [{}] has index [{}] higher than cells in window [{}]",
                               planet.Id, planet.Index, _cells.size());
      continue;
    }
    PlanetCellView& cell = *_cells[planet.Index];
    const bool isCurrent = world->IsEnabled<C_CurrentPlanetTag>(entity);
    cell.SetData(planet, progress, isCurrent);
    if (!progress.IsActive || isCurrent) continue;
    Subscriptions += cell.Clicked().Subscribe([&planet] {
      ManagerFactory::Get<ClientGameManager>().RequestToMoveToAnotherMap(planet.MainLocation, std::nullopt);
    });
  }
}

}  // namespace Varnholt::Client
