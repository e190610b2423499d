#pragma once

namespace Engine {

class Mesh;

// What grows on a hex tile: three clumps of grass, daisies in one and pebbles in another. The rest stays
// bare.
void AddMeadow(Mesh& mesh, int variant);

}  // namespace Engine
