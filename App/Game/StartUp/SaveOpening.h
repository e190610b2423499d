#pragma once

#include <functional>

namespace Varnholt {

// Opens the save for play. When that does not work, the player learns why and says how to go on: the game
// never takes an empty save in place of one that it cannot use.
class SaveOpening {
 public:
  // Calls `opened` once the save is open, now or later.
  void Open(std::function<void()> opened);

 private:
  enum class Result { Opened, Unusable, Outdated, TooNew };

  static Result TryOpen();
  void Explain(Result result);
  bool TakeBack();
  void OfferCopy();
  void BeginAnew();

  std::function<void()> _opened;
  // How often bringing the save up to date has failed.
  int _refusals = 0;
};

// Brings the player the latest version of the game, or to the store that has it.
void UpdateGame();

}  // namespace Varnholt
