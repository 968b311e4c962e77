#pragma once

#include <string>

#include "data/config/Store.h"
#include "platform/object/Component.h"

// What all views of offers share. Whatever a template leaves out is skipped.

namespace qv {

class Image;
class Label;
class Sprite;

void PutText(const Ref<Label>& label, std::string text);
// Without a picture the image shows nothing.
void PutPicture(const Ref<Image>& image, const Sprite* picture);
void PutInSight(const Ref<SceneObject>& object, bool isShown);
// Writes a label that stands on a tag, and hides that tag where there is nothing to say.
void PutOnTag(const Ref<Label>& label, const std::string& text);

// The sign of the currency in which an offer is priced.
class CurrencySign : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Show(VirtualPaymentCurrencyType currency);

  const Sprite* hard = nullptr;
  const Sprite* soft = nullptr;
};

}  // namespace qv
