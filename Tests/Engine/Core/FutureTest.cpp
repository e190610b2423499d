#include "Engine/Core/Future.h"

#include <gtest/gtest.h>

#include <thread>

#include "Engine/App/Application.h"

namespace Engine {
namespace {

TEST(PostedFunctions, RunInOneBatchAFrameWhateverOneOfThemDoes) {
  Application application;
  std::string order;
  const MainThread& thread = application.GetMainThread();
  thread.PostAfter(0.25, [&] { order += "late "; });
  thread.Post([&] {
    order += "a ";
    thread.Post([&] { order += "c "; });
    throw std::runtime_error("broken");
  });
  std::thread([&] { thread.Post([&] { order += "b "; }); }).join();
  EXPECT_EQ(order, "");
  application.RunFrame(0.1);
  EXPECT_EQ(order, "a b ");
  application.RunFrame(0.1);
  EXPECT_EQ(order, "a b c ");
  application.RunFrame(0.1);
  EXPECT_EQ(order, "a b c late ");
}

TEST(Futures, EndExactlyOnceOnEveryPath) {
  struct Case {
    const char* Name;
    std::function<void(std::optional<Promise<int>>&)> Work;
    const char* Expected;
  };
  const Case cases[] = {
      {"answers", [](auto& promise) { promise->Succeed(3); }, "3"},
      {"fails", [](auto& promise) { promise->Fail("offline"); }, "offline"},
      {"throws", [](auto& promise) { promise.reset(); }, "The operation ended without an answer"},
      {"answers twice",
       [](auto& promise) {
         promise->Succeed(4);
         promise->Fail("too late");
       },
       "4"},
      {"is silent", [](auto&) {}, "There was no answer in time"},
      {"answers late",
       [](auto& promise) {
         Application::Current().GetMainThread().PostAfter(2, [promise] { promise->Succeed(5); });
       },
       "There was no answer in time"},
  };
  for (const Case& test : cases) {
    Application application;
    std::optional<Promise<int>> promise(application.GetMainThread());
    std::vector<std::string> ends;
    const Future<int> future = promise->GetFuture().Within(1);
    future.Then(
        [&](const Outcome<int>& end) { ends.push_back(end ? std::to_string(*end.Value) : end.Error); });
    std::thread([&] { test.Work(promise); }).join();
    EXPECT_TRUE(ends.empty()) << test.Name;
    for (int i = 0; i < 30; ++i) application.RunFrame(0.1);
    EXPECT_EQ(ends, std::vector<std::string>{test.Expected}) << test.Name;
  }
}

TEST(Futures, EndWithTheApplicationEvenIfTheirListenersHoldThem) {
  const std::shared_ptr<int> held = std::make_shared<int>();
  {
    Application application;
    const Future<int> future = Promise<int>(application.GetMainThread()).GetFuture();
    future.Within(1).Then([future, held](const Outcome<int>&) {});
  }
  EXPECT_EQ(held.use_count(), 1);
}

}  // namespace
}  // namespace Engine
