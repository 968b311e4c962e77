#pragma once

#include <functional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class Label;
class ParticleSystem;
class Sprite;

// Levels beyond this one are all called the top level.
inline constexpr int MAX_CHARACTER_LEVEL = 5;

void ShowCharacterName(const Ref<Label>& label, const std::string& characterKey);
void ShowCharacterLevel(const Ref<Label>& label, int level);
// From the hub's portraits; null without them.
const Sprite* FindPortrait(const std::string& name);
// The picture stays as it is if there is no such portrait.
void ShowPortrait(const Ref<Image>& image, const std::string& name);
// How full a bar of experience is; with nothing left to earn, it is full.
float ShareOfExperience(int current, int target);

// The place on a popup where a character's puppet stands. It sits beside a CanvasStage.
class CharacterStand : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Puts up the template of this name, from its bundle unless that comes with the game. Only the first call
  // counts. The puppet is not seen before its trigger "Fade In".
  void InstantiateCharacter(const std::string& bundle, const std::string& prefabName);
  SceneObject* Character() const { return character.Get(); }
  // What is asked of a puppet that is still on its way is done when it arrives.
  void Trigger(const std::string& trigger);

 private:
  void PutUp(const SceneObject* model, const std::string& name);

  Ref<SceneObject> character;
  std::vector<std::string> waitingTriggers;
  bool isLaunched = false;
};

// On the puppet of a popup: keeps it out of sight until its entrance, and lets it leave in a puff.
class CharacterDialogueController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { DisableAllRenderers(); }

  void DisableAllRenderers() { SetDrawn(false); }
  // Called by the clip.
  void EnableAllRenderers() { SetDrawn(true); }
  void Disappear();

  Ref<Animator> animator;
  Ref<ParticleSystem> particle;

 private:
  void SetDrawn(bool isDrawn);
};

}  // namespace qv
