#include "KW/Common/CheckInternetRoutine.h"

namespace KW {

Engine::Routine CheckInternetRoutine(Engine::Reachability& reachability, std::vector<std::string> addresses,
                                     std::function<void(bool isOnline)> callback) {
  for (const std::string& address : addresses) {
    const Engine::Future<Engine::Done> answer = reachability.Request(address);
    const auto hasCome = [&answer] { return answer.End() != nullptr; };
    co_await Engine::Until(hasCome);
    if (!*answer.End()) {
      callback(false);
      co_return;
    }
  }
  callback(true);
}

}  // namespace KW
