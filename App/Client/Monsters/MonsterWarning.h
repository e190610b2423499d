#pragma once

namespace Varnholt::Common {
struct MonsterTypeConfig;
}

namespace Varnholt::Client {

class MonsterView;

// Lets the ring, line or fan that warns of a blow show how far, how wide and how soon the data let the
// monster strike. Its prefab draws it for the attack for which it was made.
void FitWarning(const MonsterView& view, const Common::MonsterTypeConfig& type);

}  // namespace Varnholt::Client
