/*
 * Keeps an on/off state and shows it with a sprite and a mark. A tap arrives through Act and Set,
 * which only change the state and raise the event; the visible parts follow in Arrange.
 */
#include "platform/interface/Toggle.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"

namespace qv {

void Toggle::Describe(ClassDescription& is) {
  is.Extends<Button>();
  is.Named("Toggle");
  is.Field("isOn", &Toggle::isOn);
  is.Field("picture", &Toggle::picture, ClassDescription::FROM_OBJECT);
  is.Field("onSprite", &Toggle::onSprite);
  is.Field("offSprite", &Toggle::offSprite);
  is.Field("mark", &Toggle::mark);
  is.Method("Set", &Toggle::Set);
}

void Toggle::Set(bool on) {
  if (isOn == on) return;
  isOn = on;
  onChanged(on);
}

void Toggle::Arrange() {
  Button::Arrange();
  const Sprite* sprite = isOn ? onSprite : offSprite;
  // Without a sprite for this state, the picture keeps its current one.
  if (picture && sprite) picture->sprite = sprite;
  if (mark && mark->IsActiveItself() != isOn) mark->SetActive(isOn);
}

}  // namespace qv
