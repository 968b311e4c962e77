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

// A number with the badge of a colour, which counts to its new value and may keep over a point of the
// scenery.
class CharacterScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- By the numbers of the colours ----
  std::vector<Gradient> colorGradients;
  std::vector<const Sprite*> colorSprites;

  float time = 0;  // the point of the gradient that the text has
  Ref<Label> text;
  Ref<Image> image;
  float lerpSpeed = 2;
  Ref<SceneObject> positionReference;

  void WhenStarted() override { Start(Follow()); }
  void EachFrame() override;

  // It never shows less than 0.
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

// The marks for the moves until a character acts.
class CharacterTurnCounterTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> counts;
};

// Stands on the counter of a character that acts every few moves and can be driven off: lights a mark for
// each move, and shows the life that is left.
class UiCharacter : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<CharacterTurnCounterTextController> turnUi;
  Ref<CharacterScoreTextController> counterUi;

  void WhenCreated() override;

 private:
  void BelongTo(CharacterBehaviour& owner);
  void ShowTurns(const UICounterPanel& panel);

  Ref<CharacterBehaviour> character;
};

}  // namespace qv
