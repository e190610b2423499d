#pragma once

namespace Engine {
class World;
}

namespace Varnholt::Client {

// What greets the player, once in each run of the program: the camera shows him where his quest leads. Until
// then nothing else takes the camera or opens windows by itself.
void AddStartSequence(Engine::World& world);

}  // namespace Varnholt::Client
