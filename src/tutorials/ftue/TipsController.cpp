#include "tutorials/ftue/TipsController.h"

#include "data/config/DataConf.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

constexpr const char* TIP_NAMES[] = {"Match4Horizontal", "Match4Vertical", "Match6",
                                     "MatchL",           "MatchSquare",    "MatchT",
                                     "PowerTiles",       "CrystalCarries", "ColorBombSpreads"};

}  // namespace

void TipsController::Describe(ClassDescription& is) { is.Named("TipsController"); }

void TipsController::InitComponent() {
  ResetTips();
  GetWorld().onSceneUnloaded.Subscribe(this, [this](const std::string& scene) {
    if (!std::ranges::count(DataConf::inPlay.settings.tipSettings.scenesToIgnoreReset, scene)) ResetTips();
  });
}

void TipsController::ResetTips() {
  for (int index = 0; index < std::ssize(TIP_NAMES); ++index) {
    const auto tip = static_cast<TipsEnum>(index);
    if (std::ranges::count(validTips, tip) == 0) validTips.insert(validTips.begin(), tip);
  }
}

const SceneObject* TipsController::GetTip(TipsEnum tip) {
  return FindTemplate(Format("templates/Game/Tips/{}", TIP_NAMES[static_cast<int>(tip)]));
}

const SceneObject* TipsController::GetValidTip() {
  if (validTips.empty()) return nullptr;
  // A newcomer has few, and would soon see the same again.
  const int oldest = std::max(1, static_cast<int>(validTips.size()) / 3);
  const auto chosen = validTips.begin() + GetWorld().looks.Range(0, oldest);
  std::rotate(chosen, chosen + 1, validTips.end());
  return GetTip(validTips.back());
}

}  // namespace qv
