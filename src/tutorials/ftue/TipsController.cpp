/*
 * Keeps the list of tips that may be shown and picks from it at random. The list starts full,
 * DisableTip removes entries, and unloading a scene refills it unless the settings list that scene
 * in scenesToIgnoreReset.
 */
#include "tutorials/ftue/TipsController.h"

#include "data/config/DataConf.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// The order must match TipsEnum, whose values index this array: MatchL is 3. ResetTips also takes
// the number of tips from here.
constexpr const char* TIP_NAMES[] = {"Match4Horizontal", "Match4Vertical", "Match6",
                                     "MatchL",           "MatchSquare",    "MatchT"};

}  // namespace

void TipsController::Describe(ClassDescription& is) { is.Named("TipsController"); }

void TipsController::InitComponent() {
  ResetTips();
  GetWorld().onSceneUnloaded.Subscribe(this, [this](const std::string& scene) {
    if (!std::ranges::count(DataConf::active.settings.tipSettings.scenesToIgnoreReset, scene)) ResetTips();
  });
}

void TipsController::ResetTips() {
  validTips.clear();
  for (int index = 0; index < std::ssize(TIP_NAMES); ++index)
    validTips.push_back(static_cast<TipsEnum>(index));
}

const SceneObject* TipsController::GetTip(TipsEnum tip) {
  return FindTemplate(Format("templates/Game/Tips/{}", TIP_NAMES[static_cast<int>(tip)]));
}

const SceneObject* TipsController::GetValidTip() {
  return validTips.empty() ? nullptr : GetTip(GetWorld().looks.Pick(validTips));
}

}  // namespace qv
