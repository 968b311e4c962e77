#include "tutorials/ftue/TipsController.h"

#include "data/config/DataConf.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr const char* TIP_NAMES[] = {"Match4Horizontal", "Match4Vertical", "Match6",
                                     "MatchL",           "MatchSquare",    "MatchT"};

}  // namespace

void TipsController::Describe(ClassDescription& is) { is.Named("TipsController"); }

void TipsController::InitComponent() {
  ResetTips();
  GetWorld().onSceneUnloaded.Subscribe(this, [this](const std::string& scene) {
    if (!std::ranges::count(DataConf::inPlay.settings.tipSettings.scenesToIgnoreReset, scene)) ResetTips();
  });
}

void TipsController::ResetTips() {
  validTips.clear();
  for (int tip = 0; tip < std::ssize(TIP_NAMES); ++tip) validTips.push_back(static_cast<TipsEnum>(tip));
}

const SceneObject* TipsController::GetTip(TipsEnum tip) {
  return FindTemplate(Format("templates/Game/Tips/{}", TIP_NAMES[static_cast<int>(tip)]));
}

const SceneObject* TipsController::GetValidTip() {
  if (validTips.empty()) return nullptr;
  std::vector<TipsEnum> fresh;
  const auto isFresh = [&](TipsEnum tip) { return std::ranges::count(shownTips, tip) == 0; };
  std::ranges::copy_if(validTips, std::back_inserter(fresh), isFresh);
  if (fresh.empty()) {
    fresh = validTips;
    if (fresh.size() > 1) std::erase(fresh, shownTips.back());
    shownTips.clear();
  }
  shownTips.push_back(fresh[GetWorld().looks.Range(0, static_cast<int>(fresh.size()))]);
  return GetTip(shownTips.back());
}

}  // namespace qv
