/*
 * Tests a worker that runs tasks on another thread in the order in which they were given. The
 * tests cover tasks that throw, tasks that hang while the worker is destroyed, and log lines
 * written on the worker's thread. A destroyed worker does not wait for a running task, which then
 * counts as abandoned until it ends.
 */
#include <gtest/gtest.h>

#include <future>
#include <optional>
#include <stdexcept>
#include <string>
#include <thread>

#include "platform/base/Log.h"
#include "platform/base/Worker.h"

namespace qv {

TEST(Worker, RunsTasksInOrder) {
  std::string done;
  Worker worker;
  for (const char letter : std::string("in order"))
    worker.Give([&done, letter] {
      done += letter;
      if (letter == ' ') throw std::runtime_error("a pause");  // the remaining tasks still run
    });
  worker.WaitUntilIdle();
  EXPECT_EQ(done, "in order");
  EXPECT_TRUE(worker.IsIdle());
}

TEST(Worker, DoesNotWaitForHangingTasks) {
  std::promise<void> question, answer;
  std::shared_future<void> silence = answer.get_future();
  std::optional<Worker> worker(std::in_place);
  bool isBegun = false;
  // The first promise tells the test that the task is running, and the second keeps it hanging
  // until the test answers.
  worker->Give([&question, silence] {
    question.set_value();
    silence.wait();
  });
  worker->Give([&isBegun] { isBegun = true; });
  // The task must have begun before the worker is destroyed. Otherwise it could be dropped instead
  // of abandoned.
  question.get_future().wait();
  EXPECT_FALSE(worker->WaitUntilIdle(std::chrono::milliseconds(20)));
  worker.reset();
  EXPECT_TRUE(Worker::HasAbandonedTasks());
  // Only now can the abandoned task end. The test must wait for that, because the task uses local
  // variables of the test.
  answer.set_value();
  while (Worker::HasAbandonedTasks()) std::this_thread::yield();
  EXPECT_FALSE(isBegun);
}

TEST(Worker, DestructionLeavesNoWorkBehind) {
  for (int i = 0; i < 100; ++i) Worker().Give([] {});
  // The deadline makes a task that never ends fail the test instead of blocking it forever.
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
  while (Worker::HasAbandonedTasks() && std::chrono::steady_clock::now() < end) std::this_thread::yield();
  EXPECT_FALSE(Worker::HasAbandonedTasks());
}

TEST(Worker, DelaysLogLinesUntilNextFrame) {
  // A default id belongs to no thread, so it means that no line has been heard yet.
  std::thread::id hearer;
  const int listening =
      Log::Listen([&](LogKind, const std::string&) { hearer = std::this_thread::get_id(); });
  Worker worker;
  worker.Give([] { LogNote("a line from another thread"); });
  worker.WaitUntilIdle();
  EXPECT_EQ(hearer, std::thread::id());
  Log::FlushOtherThreads();
  EXPECT_EQ(hearer, std::this_thread::get_id());
  Log::StopListening(listening);
}

}  // namespace qv
