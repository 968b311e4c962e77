#pragma once

#include "core/texts/Localization.h"
#include "platform/system/Calendar.h"
#include "screens/store/PromotionViews.h"
#include "ui/windows/WindowId.h"

// Actions for the banners, buttons and pages of promotions. Their buttons call Activate.

namespace qv {

class Label;

// Shows the logo for the player's language.
class LogoSelectorAction : public AbstractPromotionAction {
 public:
  struct Choice {
    static void Describe(ClassDescription& is);

    ForceLanguagesEnum language = ForceLanguagesEnum::English;
    int index = 0;
  };
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion& promotion) override;

  std::vector<Ref<SceneObject>> logos;
  std::vector<Choice> logosByLocalization;
};

// Shows the time left until the promotion ends.
class UpdateTimeAction : public AbstractPromotionAction {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion& promotion) override;
  void EachFrame() override;

  Ref<Label> timerCounter;
  Ref<Label> timerCounterShadow;

 private:
  UtcTime time;
};

// Opens a window with a page that explains the offer.
class OpenInfoPopupAction : public AbstractPromotionAction {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion&) override {}
  void Activate();

  WindowId windowID = WindowId::GenericInfoPopup;
  Ref<SceneObject> page;
};

class OpenStorePopup : public AbstractPromotionAction {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion&) override {}
  void Activate();
};

class ExitPopupAction : public AbstractPromotionAction {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Promotion&) override {}
  void Activate();

  WindowId windowID = WindowId::None;
};

}  // namespace qv
