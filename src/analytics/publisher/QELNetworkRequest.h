#pragma once

#include <vector>

#include "analytics/publisher/QELAnalyticsSysInfo.h"
#include "platform/object/Component.h"

namespace qv {

// Whatever carries records to the publisher's server.
class IQELNetworkRequest {
 public:
  virtual ~IQELNetworkRequest() = default;

  // On whom its routines run; the first one stays.
  virtual void SetGameObj(Component& host) = 0;
  virtual void StartCoroutine(QELRecord record) = 0;
  virtual void FlushQueue() = 0;
};

// Posts each record as a signed form. Offline it keeps them until it is flushed; one that the server fails to
// take is lost. The publisher's secret goes along, so it posts only where nobody can read along.
class QELNetworkRequest : public IQELNetworkRequest {
 public:
  static constexpr const char* multipartSeparator = "EKBP-66ujb094i2486f858v6l165i56k6-CXH";

  static QELNetworkRequest& Instance();

  void SetGameObj(Component& host) override;
  void StartCoroutine(QELRecord record) override;
  void FlushQueue() override;

  static std::string getHostURL() { return QELAnalyticsSysInfo::getAnalyticsURL(); }
  static std::string getTimeStamp() { return QELAnalyticsSysInfo::getTimeStamp(); }

  // The text that is signed, and its signature.
  static std::string BaseText(QELRecord record);
  static std::string _signatureFromPostData(const QELRecord& record);

 private:
  Component& Host();
  static bool CanSend();
  void Queue(QELRecord record);
  Routine PostQueue();
  static Routine Post(QELRecord record);

  std::vector<QELRecord> mEventQueue;
  Ref<Component> mGameObj;
  RoutineRef flushing;
};

}  // namespace qv
