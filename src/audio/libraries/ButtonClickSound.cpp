/*
 * Sends click sounds in two ways: a ButtonClickSound listens to its own button, while
 * UsualClickSound listens to all buttons and leaves out those with a ButtonClickSound, so that one
 * click doesn't raise two sounds.
 */
#include "audio/libraries/ButtonClickSound.h"

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "ui/input/GUIInput.h"

namespace qv {

void ButtonClickSound::Describe(ClassDescription& is) {
  is.Named("ButtonClickSound");
  is.Field("button", &ButtonClickSound::button, is.FROM_OBJECT);
  is.Field("soundEvent", &ButtonClickSound::soundEvent);
  is.Field("markAsNotInteractableAfterFirstClick", &ButtonClickSound::markAsNotInteractableAfterFirstClick);
}

void ButtonClickSound::WhenStarted() {
  if (button) button->onClick.Subscribe(this, &ButtonClickSound::playClickSound);
}

void ButtonClickSound::playClickSound() {
  AudioEventsBroadcaster::SendAudioEvent(soundEvent);
  // The subscription stays, so making the button interactable again brings the sound back for one
  // more click.
  if (markAsNotInteractableAfterFirstClick && button) button->SetInteractable(false);
}

void UsualClickSound::Describe(ClassDescription& is) {
  is.Named("UsualClickSound");
  is.Field("soundEvent", &UsualClickSound::soundEvent);
}

void UsualClickSound::WhenCreated() {
  Button::OnAnyClick.Subscribe(this, [this](Button& button) {
    const auto* input = button.Object().Find<GUIInput>();
    // A button without a GUIInput counts as accepting input; otherwise the InputManager decides.
    const bool acts = !input || InputManager::Instance()->IsOpenFor(*input);
    if (acts && !button.Object().Find<ButtonClickSound>()) AudioEventsBroadcaster::SendAudioEvent(soundEvent);
  });
}

}  // namespace qv
