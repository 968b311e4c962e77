#pragma once

#include <functional>

#include "platform/object/Component.h"

namespace qv {

// The game's way to the games service: signing in and out, and the screen of achievements. The cloud manager
// puts it on the root.
class QVGPGS : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The preference is 1 from a sign-in to the sign-out: the next start then signs in by itself.
  static constexpr const char* AUTO_LOGIN_KEY = "GPGSAutoLogin";
  static constexpr float SIGN_IN_TIMEOUT = 20;  // real seconds
  static constexpr float UNLOCK_ACHIEVEMENTS_TIMEOUT = 10;
  static constexpr Color authenticatedColor{178 / 255.0f, 203 / 255.0f, 57 / 255.0f, 1};

  // Null before the start-up has come to the cloud.
  inline static Ref<QVGPGS> Instance;

  // Signs in, brings save and cloud copy in step, and reports what was earned meanwhile. The handler hears
  // once whether the player is signed in.
  static void LoginAndLoadSavedGameAndAchievements(std::function<void(bool)> onLogin);
  static void SendPendingAchievement();
  // Does nothing while the cloud copy is travelling.
  static void SignOut();
  static bool IsAuthenticated();
  // The callback runs once, when the screen has closed.
  static void ShowAchievementsUI(std::function<void()> callback);

  void WhenCreated() override { Instance = this; }

 private:
  Routine Login(std::function<void(bool)> onLogin);
  Routine LoadSavedGame();
  Routine ShowAchievements(std::function<void()> callback);
};

}  // namespace qv
