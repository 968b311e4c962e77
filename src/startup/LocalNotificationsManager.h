#pragma once

#include <string>

#include "data/config/Settings.h"
#include "platform/object/Component.h"

namespace qv {

class QVManager;

enum LocalNotificationsIds { Lives_fulfilled = 1, Live_unlock_gate, Scheduled_temporized };

// The contents of a scheduled notification.
struct LocalNotificationRequestData {
  std::string ToString() const;

  std::string Title;
  std::string Message;
  double Delay = 0;  // in seconds
  LocalNotificationRepetitionType repeatInterval = LocalNotificationRepetitionType::NONE;
};

// Schedules notifications when the player leaves the game: one for when all lives are restored, one for when
// a gate can be unlocked, and reminders after some days. Cancels them when the player returns. Add this
// component to the root object.
class LocalNotificationsManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  static constexpr const char* DEFAULT_BRIVO_NAME = "KR-6";
  static constexpr const char* DEFAULT_MAP_NAME = "Drennos";

  // Cancels the notifications from the last run, because the player is back.
  void InitComponent() { Cancel(); }

  void WhenCreated() override;
  void WhenPaused(bool isPaused) override;

 private:
  void Schedule() const;
  void Cancel() const;
  void Send(int id, const LocalNotificationData& data, double delay) const;
  std::string MessageOf(const LocalNotificationData& data) const;
  std::string MapName() const;
  std::string BrivoName() const;

  // Stored here, because QVManager::Instance can't be called while the game is quitting.
  Ref<QVManager> root;
};

}  // namespace qv
