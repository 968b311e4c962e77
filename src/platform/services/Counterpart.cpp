#include "platform/services/Counterpart.h"

namespace qv {

void Counterpart::Ask(Owner* asker, std::function<bool()> work, Answer answer) {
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
    bool isDone = false;
    if (question.conduct != REFUSES) Contain("a service", [&] { isDone = question.work(); });
    question.onAnswered(isDone && question.conduct == ANSWERS);
    questions.pop_front();
  }
}

}  // namespace qv
