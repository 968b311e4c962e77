/*
 * Sums wheel movement as it arrives, then reports it in one event, clearing the sum before
 * subscribers run.
 */
#include "platform/touch/Wheel.h"

#include <SDL.h>

#include "platform/screen/Screen.h"

namespace qv {

Wheel::Wheel(World&) {
  Screen::Main().onSystemEvent.Subscribe(&listener, [this](const SDL_Event& event) {
    if (event.type == SDL_MOUSEWHEEL) Feed(event.wheel.preciseY);
  });
}

void Wheel::Run() {
  if (turned != 0) onTurned(std::exchange(turned, 0));
}

}  // namespace qv
