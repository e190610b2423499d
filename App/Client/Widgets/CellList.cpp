/*
 * Keeps a pool of cells that only grows: Show takes them in order, and those beyond the last item
 * are hidden, not destroyed.
 */
#include "App/Client/Widgets/CellList.h"

#include "Engine/Scene/ComponentClass.h"
#include "Engine/Scene/Prefab.h"

namespace Varnholt::Client {

DESCRIBE_COMPONENT(CellList, _cell);

Engine::SceneObject& CellList::Take(size_t index) {
  // Grows by one cell at most, so indices must come without gaps, as Show counts them.
  if (index == _cells.size()) {
    _cells.push_back(_cell->Instantiate(Object()));
    _cells.back()->SetName(std::to_string(index + 1));
  }
  _cells[index]->SetActive(true);
  return *_cells[index];
}

void CellList::HideFrom(size_t index) {
  for (; index < _cells.size(); ++index) _cells[index]->SetActive(false);
}

}  // namespace Varnholt::Client
