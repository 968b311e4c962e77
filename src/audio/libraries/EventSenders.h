#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class SoundClip;
class SoundSource;

// Raises a sound event when its object is created, or when an animation or a button calls PlaySound.
class SendAudioEvent : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string audioEventName;
  bool playOnAwake = false;
  bool sendAs3DEvent = false;  // plays the sound at the object's position

  void PlaySound();

  void WhenCreated() override;
};

// Raises a sound event after a delay, either once or repeatedly while its object exists.
class AudioSourceEventSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string eventName;
  float startDelay = 0;  // seconds before each event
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

// BasicMusicSound and SoundPlayer only store a clip, because the game plays its sounds through events
// instead.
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
