/*
 * Queues questions and settles them from the front, finishing one before the next begins. Ask
 * stores the conduct and due time, Run starts the work on the worker once frame and time allow,
 * and the result comes back through wentWell.
 */
#include "platform/services/Counterpart.h"

namespace qv {

Counterpart::~Counterpart() { worker.WaitUntilIdle(std::chrono::seconds(1)); }

void Counterpart::Ask(Owner* asker, Work work, Answer answer) {
  if (conduct == NEVER_ANSWERS) return;
  Question& question = questions.emplace_back();
  question.work = std::move(work);
  if (asker && answer) question.onAnswered.Subscribe(asker, std::move(answer));
  question.conduct = conduct;
  question.due = world.clock.realTime + delay;
  question.frame = world.clock.frame;
}

void Counterpart::Run() {
  while (!questions.empty()) {
    Question& question = questions.front();
    if (question.frame == world.clock.frame || question.due > world.clock.realTime) return;
    if (!question.hasBegun) Begin(question);
    // When the clock doesn't follow the wall, waiting here keeps the frame of the answer
    // independent of the worker's speed.
    if (!world.clock.followsWall) worker.WaitUntilIdle();
    if (!worker.IsIdle()) return;
    question.onAnswered(*question.wentWell && question.conduct == ANSWERS);
    questions.pop_front();
  }
}

void Counterpart::Begin(Question& question) {
  question.hasBegun = true;
  // Starts as true only if there is no work, so refused work, which the worker never gets, counts
  // as failed.
  question.wentWell = std::make_shared<bool>(!question.work);
  if (question.work && question.conduct != REFUSES)
    worker.Give([work = std::move(question.work), wentWell = question.wentWell] { *wentWell = work(); });
}

}  // namespace qv
