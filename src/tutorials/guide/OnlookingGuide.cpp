/*
 * Shrinks the guide robot to nothing when a tutorial starts playing, and grows it back to its
 * original scale when none plays any more.
 */
#include "tutorials/guide/OnlookingGuide.h"

#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void OnlookingGuide::Describe(ClassDescription& is) { is.Named("OnlookingGuide"); }

void OnlookingGuide::EachFrame() {
  const TutorialsManager* tutorials = TutorialsManager::Current();
  const bool teaches = tutorials && tutorials->IsPlayingTutorial();
  // Returns unless the state has just changed, because each frame would otherwise start a new
  // tween.
  if (teaches == std::exchange(isTeaching, teaches)) return;
  if (teaches)
    ScaleTo(*this, 0, 0.2f).Ease(IN_QUAD);
  else
    ScaleTo(*this, usualScale, 0.3f).Ease(OUT_BACK);
}

}  // namespace qv
