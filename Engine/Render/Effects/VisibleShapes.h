#pragma once

namespace Engine {

class BlendedShapes;
class Camera;

// Add what the camera sees of the marks, of what emitters have thrown, and of what trails have left behind.
void AddMarks(const Camera& camera, bool onGround, BlendedShapes& shapes);
void AddParticles(const Camera& camera, BlendedShapes& shapes);
void AddTrails(const Camera& camera, BlendedShapes& shapes);

}  // namespace Engine
