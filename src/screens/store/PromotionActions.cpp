/*
 * Implements what the parts of a promotion's view do: choosing a logo, counting down, and opening
 * or closing windows. The first two do their setup in InitComponent, when the view is given its
 * promotion. The others ignore the promotion and act only when Activate is called, by way of the
 * window manager or the shop event.
 */
#include "screens/store/PromotionActions.h"

#include "core/files/TryGetValue.h"
#include "core/texts/TimeTexts.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Label.h"
#include "screens/store/OfferParts.h"
#include "ui/manager/WindowManager.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

void LogoSelectorAction::Choice::Describe(ClassDescription& is) {
  is.Field("language", &Choice::language);
  is.Field("index", &Choice::index);
}

void LogoSelectorAction::Describe(ClassDescription& is) {
  is.Named("LogoSelectorAction");
  is.Field("logos", &LogoSelectorAction::logos);
  is.Field("logosByLocalization", &LogoSelectorAction::logosByLocalization);
}

void LogoSelectorAction::InitComponent(const Promotion&) {
  // Logos are only switched on here, never off, so the others must already be hidden. An index
  // outside the list is skipped: with 3 logos, 0 to 2 are valid.
  for (const auto& [language, index] : logosByLocalization)
    if (NameOf(language) == Localization::Current().Language() && index >= 0 && index < std::ssize(logos))
      SetVisible(logos[static_cast<std::size_t>(index)], true);
}

void UpdateTimeAction::Describe(ClassDescription& is) {
  is.Named("UpdateTimeAction");
  is.Field("timerCounter", &UpdateTimeAction::timerCounter);
  is.Field("timerCounterShadow", &UpdateTimeAction::timerCounterShadow);
}

void UpdateTimeAction::InitComponent(const Promotion& promotion) {
  // The second entry is the end. A null promotion or a shorter list leaves the time as it was,
  // while an entry that can't be parsed resets it to the default.
  if (promotion && promotion->time.size() > 1) time = ParseTime(promotion->time[1]).value_or(UtcTime());
}

void UpdateTimeAction::EachFrame() {
  const std::string left = GetPromotionStringFromTime(time);
  PutText(timerCounter, left);
  PutText(timerCounterShadow, left);
}

void OpenInfoPopupAction::Describe(ClassDescription& is) {
  is.Named("OpenInfoPopupAction");
  is.Field("windowID", &OpenInfoPopupAction::windowID);
  is.Field("page", &OpenInfoPopupAction::page);
  is.Method("Activate", &OpenInfoPopupAction::Activate);
}

void OpenInfoPopupAction::Activate() {
  WindowManager::Instance()->NavigateTo(windowID, WindowViewConfiguration::With(page));
}

void OpenStorePopup::Describe(ClassDescription& is) {
  is.Named("OpenStorePopup");
  is.Method("Activate", &OpenStorePopup::Activate);
}

// Only raises the event; opening the shop is up to its subscribers.
void OpenStorePopup::Activate() { QuorvaneWindowLogic::OnShopOpen(); }

void ExitPopupAction::Describe(ClassDescription& is) {
  is.Named("ExitPopupAction");
  is.Field("windowID", &ExitPopupAction::windowID);
  is.Method("Activate", &ExitPopupAction::Activate);
}

void ExitPopupAction::Activate() { WindowManager::Instance()->ClosePopup(windowID); }

}  // namespace qv
