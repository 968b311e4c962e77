#pragma once

#include "ui/widgets/UIObject.h"

namespace qv {

class Animator;
class EnumNames;

// The counter of a character in a level. Shows how many tiles or turns are left, as a number or a bar, with a
// picture and an arrow. Each part is a widget on a descendant of this object and may be null.
class UICounter : public UIObject {
 public:
  enum class RenderType { None, Counter, Bar, RangedCounter };

  static void Describe(ClassDescription& is);

  // The level's flow uses this event to fade the counter in once the tiles have appeared, and out before the
  // level ends.
  inline static Event<UICounter&> OnInit;

  void Init() override;
  void FadeIn() override;
  void FadeOut() override;

  // Shows the value in each of its render types: "3", a bar, or "3/10".
  void UpdateData(int value, int counterRange);
  void SetData(const Sprite* newBackground, const Sprite* newImage, const std::string& newText,
               float newProgress);
  void SetBackground(const Sprite* sprite);
  void SetImage(const Sprite* sprite);
  void SetText(const std::string& newText);
  void SetProgress(float newProgress);
  void SetArrowRotation(float degrees);
  void PlaceProgressSeparators(int counterRange);
  // While blocked, the counter doesn't change. Values that are set in the meantime are lost.
  void Block(bool blocked) { isBlocked = blocked; }

  const Sprite* background = nullptr;
  const Sprite* image = nullptr;
  std::string text;
  float progress = 0;
  std::vector<RenderType> renderTypes;
  Ref<UIPanel> uiPanel;
  Ref<UIImage> uiImage;
  Ref<UIText> uiText;
  Ref<UIBar> uiBar;
  Ref<UIArrow> uiArrow;

 private:
  std::vector<UIObject*> Parts() const;

  bool isBlocked = false;
};
const EnumNames& NamesOf(UICounter::RenderType);

// The lantern bird's counter. It pulsates from the moment the bird is hit until its jump has ended.
class UICounterFennock : public UICounter {
 public:
  static void Describe(ClassDescription& is);

  void Pulsate();
  void Idle();

  std::string pulstateBool;  // name of the animator's parameter
  Ref<Animator> animator;
};

}  // namespace qv
