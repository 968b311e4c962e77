#pragma once

#include <string>
#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/object/Component.h"

namespace qv {

class CharacterBehaviour;
class Image;
class Label;
class Sprite;
class UICounterPanel;

// A number with a coloured badge. It counts up or down to its new value, and can follow a point in the scene.
class CharacterScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Indexed by colour.
  std::vector<Gradient> colorGradients;
  std::vector<const Sprite*> colorSprites;

  float time = 0;  // the position in the gradient that gives the text its colour
  Ref<Label> text;
  Ref<Image> image;
  float lerpSpeed = 2;
  Ref<SceneObject> positionReference;

  void WhenStarted() override { Start(Follow()); }
  void EachFrame() override;

  // Negative values are shown as 0.
  void UpdateCounter(int count, bool inmediate);
  void SetColorGradient(int color);
  void WriteOnGUI(int value) { SetText(std::to_string(value)); }
  void SetText(const std::string& t);

 private:
  Routine Follow();

  Gradient colorGradient;
  int targetValue = 0;
  int currentValue = 0;
};

// The marks that count the moves until a character acts again. UiCharacter lights one mark for each move.
class CharacterTurnCounterTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> counts;
};

// Added to the counter of a character that acts every few moves and can be driven away. Lights one mark for
// each move, and shows how much life the character has left.
class UiCharacter : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<CharacterTurnCounterTextController> turnUi;
  Ref<CharacterScoreTextController> counterUi;

  void WhenCreated() override;

 private:
  void BindTo(CharacterBehaviour& owner);
  void ShowTurns(const UICounterPanel& panel);

  Ref<CharacterBehaviour> character;
};

}  // namespace qv
