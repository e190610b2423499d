#pragma once

namespace Varnholt::Client {

// For four frames, no button in a window can be pressed. For whoever pays or starts an ad: a quick second tap
// must not do it again.
void IgnoreQuickTaps();

}  // namespace Varnholt::Client
