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

// The highest level that is shown as a number. Any higher level is shown as the maximum level.
inline constexpr int MAX_CHARACTER_LEVEL = 5;

void ShowCharacterName(const Ref<Label>& label, const std::string& characterKey);
void ShowCharacterLevel(const Ref<Label>& label, int level);
// Returns the portrait from the hub's atlas. Returns null if there is none or the atlas hasn't loaded.
const Sprite* FindPortrait(const std::string& name);
// Keeps the current picture if there is no such portrait.
void ShowPortrait(const Ref<Image>& image, const std::string& name);
// Returns the fill of an experience bar, from 0 to 1. The bar is full if there is nothing left to earn.
float ExperienceFraction(int current, int target);

// Shows an animated character in a popup. Needs a CanvasStage on the same object.
class CharacterStand : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Creates the character from the template with this name, which is loaded from its bundle unless it is
  // built in. Only the first call has an effect. The character is invisible until the trigger "Fade In".
  void InstantiateCharacter(const std::string& bundle, const std::string& prefabName);
  SceneObject* Character() const { return character.Get(); }
  // Triggers that arrive before the character has loaded are stored and applied later.
  void Trigger(const std::string& trigger);

 private:
  void ShowModel(const SceneObject* model, const std::string& name);

  Ref<SceneObject> character;
  std::vector<std::string> waitingTriggers;
  bool isLaunched = false;
};

// Added to an animated character in a popup. Hides the character until their entrance, and plays particles
// when they disappear.
class CharacterDialogueController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override { DisableAllRenderers(); }

  void DisableAllRenderers() { SetDrawn(false); }
  // Called by the animation clip.
  void EnableAllRenderers() { SetDrawn(true); }
  void Disappear();

  Ref<Animator> animator;
  Ref<ParticleSystem> particle;

 private:
  void SetDrawn(bool isDrawn);
};

}  // namespace qv
