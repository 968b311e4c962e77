#pragma once

#include <vector>

#include "analytics/publisher/QELAnalyticsSysInfo.h"
#include "platform/object/Component.h"

namespace qv {

// Sends records to the publisher's server.
class IQELNetworkRequest {
 public:
  virtual ~IQELNetworkRequest() = default;

  // Sets the component that runs the coroutines. Later calls are ignored while it exists.
  virtual void SetGameObj(Component& host) = 0;
  virtual void StartCoroutine(QELRecord record) = 0;
  virtual void FlushQueue() = 0;
};

// Posts each record as a signed form. While offline, records are queued until FlushQueue is called. A record
// that the server fails to accept is lost. Requests contain the publisher's secret, so they are only sent to
// addresses that may receive secrets.
class QELNetworkRequest : public IQELNetworkRequest {
 public:
  static constexpr const char* multipartSeparator = "EKBP-66ujb094i2486f858v6l165i56k6-CXH";

  static QELNetworkRequest& Instance();

  void SetGameObj(Component& host) override;
  void StartCoroutine(QELRecord record) override;
  void FlushQueue() override;

  static std::string getHostURL() { return QELAnalyticsSysInfo::getAnalyticsURL(); }
  static std::string getTimeStamp() { return QELAnalyticsSysInfo::getTimeStamp(); }

  // BaseText returns the text to be signed, _signatureFromPostData its signature.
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
