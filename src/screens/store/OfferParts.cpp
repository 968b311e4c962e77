/*
 * Sets labels, pictures and visibility for views of offers, so that callers needn't check optional
 * references themselves. CurrencySign uses the same picture helper to switch its own image between
 * two icons.
 */
#include "screens/store/OfferParts.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void PutText(const Ref<Label>& label, std::string text) {
  if (label) label->SetText(std::move(text));
}

void PutPicture(const Ref<Image>& image, const Sprite* picture) {
  if (!image) return;
  image->sprite = picture;
  image->SetEnabled(picture != nullptr);
}

void SetVisible(const Ref<SceneObject>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

void PutOnTag(const Ref<Label>& label, const std::string& text) {
  if (!label) return;
  label->SetText(text);
  label->Object().Parent()->SetActive(!text.empty());
}

void CurrencySign::Describe(ClassDescription& is) {
  is.Named("CurrencySign");
  is.Field("hard", &CurrencySign::hard);
  is.Field("soft", &CurrencySign::soft);
}

void CurrencySign::Show(VirtualPaymentCurrencyType currency) {
  // Any currency other than SOFT_CURRENCY gets the hard icon, and an icon that isn't set disables
  // the image.
  PutPicture(Object().Find<Image>(), currency == VirtualPaymentCurrencyType::SOFT_CURRENCY ? soft : hard);
}

}  // namespace qv
