#include "analytics/publisher/QELNetworkRequest.h"

#include "analytics/OfThisRun.h"
#include "analytics/publisher/QELAnalytics.h"
#include "core/Persistent.h"
#include "data/config/AnalyticsSettings.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/network/WebRequest.h"
#include "platform/services/Connection.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"

namespace qv {

namespace {

constexpr float POST_TIMEOUT = 30;

std::optional<std::string> ValueIn(const QELRecord& record, std::string_view key) {
  const auto entry = std::ranges::find(record, key, &QELRecord::value_type::first);
  return entry == record.end() ? std::nullopt : std::optional(entry->second);
}

bool Repeats(const QELRecord& record, const QELRecord& queued) {
  const auto isSame = [&](const char* key) { return ValueIn(record, key) == ValueIn(queued, key); };
  return isSame("method") && isSame("timestamp") && (!ValueIn(record, "data") || isSame("data"));
}

// Percent-encodes a string in the same way as the server, which leaves a few more characters unescaped than
// UrlEncode does.
std::string PercentEncoded(std::string_view text) {
  std::string encoded;
  for (const char& sign : text)
    encoded +=
        std::string_view("!*'()").find(sign) != text.npos ? std::string(1, sign) : UrlEncode({&sign, 1});
  return encoded;
}

std::string FormOf(const QELRecord& record) {
  const std::string boundary = Format("--{}", QELNetworkRequest::multipartSeparator);
  std::string body;
  for (const auto& [key, value] : record)
    body += boundary + "\r\nContent-Disposition: form-data; name=\"" + key + "\"\r\n\r\n" + value + "\r\n";
  return body + boundary + "--\r\n";
}

}  // namespace

QELNetworkRequest& QELNetworkRequest::Instance() { return OfThisRun<QELNetworkRequest>(); }

void QELNetworkRequest::SetGameObj(Component& host) {
  if (!mGameObj) mGameObj = host;
}

Component& QELNetworkRequest::Host() {
  if (!mGameObj) mGameObj = World::Current().NewObject("QELAnalytics Coroutines").Add<Persistent>();
  return *mGameObj;
}

bool QELNetworkRequest::CanSend() {
  return QELAnalyticsHelper::Switches().ICanUseNetwork &&
         World::Current().Get<Connection>().CanReach(getHostURL());
}

void QELNetworkRequest::StartCoroutine(QELRecord record) {
  if (CanSend())
    Host().Start(Post(std::move(record)));
  else
    Queue(std::move(record));
}

void QELNetworkRequest::Queue(QELRecord record) {
  if (std::ranges::any_of(mEventQueue, [&](const QELRecord& queued) { return Repeats(record, queued); }))
    return QELAnalyticsHelper::Log("GameData is duplicate, no need to add again: " +
                                   ValueIn(record, "method").value_or(""));
  mEventQueue.push_back(std::move(record));
}

void QELNetworkRequest::FlushQueue() {
  if (mEventQueue.empty() || !CanSend() || flushing.IsRunning()) return;
  QELAnalyticsHelper::Log("Flush the analytics queue");
  flushing = Host().Start(PostQueue());
}

// Posts the records one after another, so that they arrive in the right order.
Routine QELNetworkRequest::PostQueue() {
  while (!mEventQueue.empty() && CanSend()) {
    QELRecord oldest = std::move(mEventQueue.front());
    mEventQueue.erase(mEventQueue.begin());
    co_await Post(std::move(oldest));
  }
}

Routine QELNetworkRequest::Post(QELRecord record) {
  const std::string address = getHostURL();
  if (address.empty()) co_return;
  if (!MayCarrySecrets(address)) co_return LogWarning("No analytics sent: the server address must use HTTPS");

  record.emplace_back("api_sig", _signatureFromPostData(record));
  WebRequest request(address, FormOf(record), Format("multipart/form-data; boundary={}", multipartSeparator));
  request.SetHeader("Authorization",
                    Format("{} {}:{}", ServiceKey("biScheme"), QELAnalyticsSysInfo::getAmbrevelKey(),
                           QELAnalyticsSysInfo::getAmbrevelSecret()));
  request.timeLimit = POST_TIMEOUT;
  QELAnalyticsHelper::Log("Connecting to Server: " + address);
  const bool hasArrived = co_await request;
  if (!hasArrived || request.Response().empty())
    QELAnalyticsHelper::Log("Errr in WWW request:" + request.Error());
  else if (!ParseNumber<int>(request.ResponseHeader("content-length")))
    QELAnalyticsHelper::Log("Errr in WWW response: missing content length");
  QELAnalyticsHelper::Log("WWW request is posted");
}

std::string QELNetworkRequest::BaseText(QELRecord record) {
  std::ranges::sort(record);
  std::string pairs;
  for (auto& [key, value] : record) {
    std::ranges::replace(value, ' ', '+');
    pairs += (pairs.empty() ? "" : "&") + key + "=" + PercentEncoded(value);
  }
  // The server escapes parentheses twice. The signature is only valid if they are escaped twice here as well.
  std::string text;
  for (char sign : PercentEncoded(pairs))
    text += sign == '(' ? "%2528" : sign == ')' ? "%2529" : std::string(1, sign);
  return text;
}

std::string QELNetworkRequest::_signatureFromPostData(const QELRecord& record) {
  return ToBase64(Hmac(Hash::SHA1, QELAnalyticsSysInfo::getAnalyticsSecret() + "&", BaseText(record)));
}

}  // namespace qv
