#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Raises one event when its object is made, or when a clip or a button calls PlaySound.
class SendAudioEvent : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string audioEventName;
  bool playOnAwake = false;
  bool sendAs3DEvent = false;  // from where its object stands

  void PlaySound();

  void WhenCreated() override;
};

// Lets an object be heard while it is there: raises one event a while after its start, once or over and over.
class AudioSourceEventSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string eventName;
  float startDelay = 0;  // before each time
  bool loop = false;
  bool playOnStart = true;
  bool stopOnDestry = false;
  bool sendAs3DSound = false;

  void SendEvent() { Send(eventName); }

  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  Routine SendInTime();
  void Send(const std::string& name);

  Ref<SoundSource> audioSource;
};

// Two that only keep a clip with an object; sounds are raised as events.
class BasicMusicSound : public Component {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* musicClip = nullptr;
};

class SoundPlayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  const SoundClip* beepSound = nullptr;

  void PlaySound() {}
};

}  // namespace qv
