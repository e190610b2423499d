#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Application;
struct ApplicationInfo;
class MainThread;
class Notifications;
}  // namespace Engine

namespace Varnholt {

class Host;
struct Options;

// What a desktop and a browser do each in its own way. Each has its folder, and in it a Platform.cpp.

// Fills in what the system tells of this device.
void DescribeDevice(Engine::ApplicationInfo& info);
// Shows notices while the game is closed. Null where nothing can.
std::unique_ptr<Engine::Notifications> OpenNotifications(const Engine::MainThread& thread);
// The window or page that shows the game to a player.
std::unique_ptr<Host> OpenHost(Engine::Application& application, const Options& options);
// Runs one frame after the other until one gives false. A browser calls for each of them, long after this has
// returned.
void RunFrames(std::function<bool()> runFrame);
// Begins the program anew with more arguments. Of two equal ones the later counts.
void StartAgain(char** arguments, std::vector<std::string> more);
// Tells the player why the program cannot go on.
void TellFailure(const std::string& message);

}  // namespace Varnholt
