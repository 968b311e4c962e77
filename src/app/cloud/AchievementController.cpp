/*
 * Turns a character or planet name into an achievement, stores it as pending and reports it to the
 * games service. UnlockAchievement writes the state to the preferences first and starts Report if
 * the player is signed in; otherwise the stored entry waits for ReportPending. Report sets the
 * state to REPORTED once the service has confirmed it.
 */
#include "app/cloud/AchievementController.h"

#include "app/cloud/AsyncResult.h"
#include "app/cloud/QVGPGS.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/services/GamesService.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Preferences.h"

namespace qv {

const EnumNames& NamesOf(AchievementController::AchievementsEnum) {
  static const EnumNames names{
      "Ysmerai_LevelMax",        "Brozzel_LevelMax",    "HennorakBastrel_Old_LevelMax",
      "TibbelTelvessa_LevelMax", "Drennos_MapComplete", "Vellumor_MapComplete"};
  return names;
}

void AchievementController::Describe(ClassDescription& is) { is.Named("AchievementController"); }

void AchievementController::InitComponent() {
  if (QVGPGS::IsAuthenticated()) QVGPGS::SendPendingAchievement();
}

void AchievementController::LaunchNewAchievement(const std::string& key, AchievementsTypes type) {
  // The key plus the suffix must match an enumerator's name: "Ysmerai" with LevelMax gives
  // "Ysmerai_LevelMax". Without a match, an error is logged and nothing is stored.
  if (type == LevelMax) SearchAndLaunchAchievements(key + "_LevelMax");
  if (type == Map) SearchAndLaunchAchievements(key + "_MapComplete");
}

void AchievementController::SearchAndLaunchAchievements(const std::string& text) {
  if (const auto achievement = EnumNamed<AchievementsEnum>(text))
    UnlockAchievement(*achievement);
  else
    LogError("There is no achievement for " + text);
}

std::string AchievementController::IdOf(AchievementsEnum achievement) {
  const std::string name = NameOf(achievement);
  // The setting is found by the part before the first underscore, so HennorakBastrel_Old_LevelMax
  // is looked up as "achievementHennorakBastrel". Two achievements that share this part would get
  // the same id.
  return World::Current().Get<ServiceSettings>().Get("achievement" + name.substr(0, name.find('_')));
}

// Stores the achievement before reporting it, since the service may never respond.
void AchievementController::UnlockAchievement(AchievementsEnum achievement) {
  const std::string id = IdOf(achievement);
  if (id.empty()) return Debug::LogWarning("Id no encontrado para " + NameOf(achievement));
  if (Preferences::All().GetInt(id) == REPORTED) return;
  Preferences::All().SetInt(id, PENDING);
  Preferences::All().Save();
  if (QVGPGS::IsAuthenticated()) Start(Report(id));
}

Routine AchievementController::ReportPending() {
  static constexpr AchievementsEnum ORDER[] = {Brozzel_LevelMax,    Vellumor_MapComplete,
                                               Ysmerai_LevelMax,    TibbelTelvessa_LevelMax,
                                               Drennos_MapComplete, HennorakBastrel_Old_LevelMax};
  for (const AchievementsEnum achievement : ORDER)
    if (Preferences::All().GetInt(IdOf(achievement)) != NOT_EARNED) co_await Report(IdOf(achievement));
}

Routine AchievementController::Report(std::string id) {
  AsyncResult<bool> reported;
  World::Current().Get<GamesService>().ReportProgress(&reported, id, 100, reported.Handler());
  // There is no timeout here, so ReportPending does not move on to the next achievement until the
  // service has answered.
  co_await reported.Wait();
  // A refusal leaves the stored state unchanged, so a pending achievement is sent again by the
  // next ReportPending.
  if (reported.value) Preferences::All().SetInt(id, REPORTED);
}

}  // namespace qv
