#pragma once

#include <string>

#include "data/config/Store.h"
#include "platform/object/Component.h"

// Helper functions for all views of offers. They skip references that are null.

namespace qv {

class Image;
class Label;
class Sprite;

void PutText(const Ref<Label>& label, std::string text);
// Disables the image if `picture` is null.
void PutPicture(const Ref<Image>& image, const Sprite* picture);
void SetVisible(const Ref<SceneObject>& object, bool isShown);
// Sets the text of a label on a tag, and hides the tag if the text is empty. The tag is the label's parent.
void PutOnTag(const Ref<Label>& label, const std::string& text);

// Shows the icon of the currency in which an offer is priced.
class CurrencySign : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Show(VirtualPaymentCurrencyType currency);

  const Sprite* hard = nullptr;
  const Sprite* soft = nullptr;
};

}  // namespace qv
