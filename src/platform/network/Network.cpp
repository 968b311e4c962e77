/*
 * Answers web requests either through a simulated server's handler or through curl. Begin puts
 * each request into one of two lists: answered if its outcome is already known, travelling if curl
 * has to transfer it. Run finishes the answered ones first, then lets curl work on the others and
 * finishes those that are complete. The lists hold bare pointers to requests that belong to other
 * code, so a request has to leave them through End before it goes away, which its destructor
 * ensures by cancelling it.
 */
#include "platform/network/Network.h"

#include <curl/curl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/network/WebRequest.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

constexpr long CONNECT_SECONDS = 15;
constexpr long SILENT_SECONDS = 30;  // a connection that receives no data for this long counts as dead
constexpr long REDIRECTIONS = 5;

// An empty result means that the status is no error. A status of 418 gives just "418", while 204
// gives nothing. So does the status 0 of a request that failed in Begin, which already has its own
// error.
std::string NameOfStatus(int status) {
  switch (status) {
    case 400:
      return "400 Bad Request";
    case 401:
      return "401 Unauthorized";
    case 403:
      return "403 Forbidden";
    case 404:
      return "404 Not Found";
    case 500:
      return "500 Internal Server Error";
    case 503:
      return "503 Service Unavailable";
  }
  return status >= 400 ? ToText(status) : "";
}

// Returns whether the response is known to be complete. An HTTP/1 server may end a response just by closing
// the connection, which can't be distinguished from a lost connection. This doesn't matter for a POST: the
// message has arrived either way.
bool HasKnownEnd(const WebRequest& request, CURL* transfer) {
  long protocol = 0;
  curl_easy_getinfo(transfer, CURLINFO_HTTP_VERSION, &protocol);
  // Protocols after HTTP/1.1 mark the end of a response themselves, and a 204 response has no
  // body.
  return request.IsPost() || protocol > CURL_HTTP_VERSION_1_1 || request.Status() == 204 ||
         !request.ResponseHeader("content-length").empty() ||
         request.ResponseHeader("transfer-encoding").ends_with("chunked");
}

// Linux names mobile interfaces ww* and ppp*.
bool IsMobile(std::string_view connection) {
  return connection.starts_with("ww") || connection.starts_with("ppp");
}

}  // namespace

// Cancel takes a request out of its list by way of Finish and End, so back() is a different one
// each time. The transfers have to be removed before the multi handle that holds them is cleaned
// up.
Network::~Network() {
  while (!travelling.empty()) travelling.back()->Cancel();
  while (!answered.empty()) answered.back()->Cancel();
  if (transfers) curl_multi_cleanup(transfers);
}

Reach Network::GetReach() const {
  if (simulatedReach) return *simulatedReach;
  ifaddrs* connections = nullptr;
  if (getifaddrs(&connections) != 0) return Reach::NONE;
  Reach reach = Reach::NONE;
  // A local connection wins regardless of the order: wwan0 followed by eth0 gives LOCAL, and so
  // does the reverse. MOBILE is only the result if no local connection is up.
  for (ifaddrs* each = connections; each; each = each->ifa_next) {
    bool isUp =
        (each->ifa_flags & IFF_UP) && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK);
    // An interface without an address has a null ifa_addr, and is skipped as family 0.
    int family = each->ifa_addr ? each->ifa_addr->sa_family : 0;
    if (!isUp || (family != AF_INET && family != AF_INET6)) continue;
    if (!IsMobile(each->ifa_name))
      reach = Reach::LOCAL;
    else if (reach == Reach::NONE)
      reach = Reach::MOBILE;
  }
  freeifaddrs(connections);
  return reach;
}

void Network::SetRequestHandler(std::string addressStart, RequestHandler handler) {
  // A new handler for the same prefix replaces the old one. This comparison has to come before
  // addressStart is moved from.
  std::erase_if(servers, [&](const Server& server) { return server.addressStart == addressStart; });
  servers.push_back({std::move(addressStart), std::move(handler)});
}

void Network::ServeFolder(std::string addressStart, const Files& folder) {
  // Taken now because addressStart is moved away in the next statement.
  std::size_t start = addressStart.size();
  SetRequestHandler(std::move(addressStart), [folder, start](const WebRequest& request) -> WebResponse {
    std::string name = request.Address().substr(start);
    // Cuts off the query before decoding, so that an encoded question mark stays part of the name.
    // "maps/a%20b.json?v=2" becomes "maps/a b.json".
    name = UrlDecode(name.substr(0, name.find('?')));
    name.erase(0, name.find_first_not_of('/'));
    if (request.IsPost() || !folder.Exists(name)) return {404};
    auto content = folder.Read(name);
    return content ? WebResponse{200, std::move(*content)} : WebResponse{500};
  });
}

// The first match wins, not the longest, so where prefixes overlap, the one that was set earlier
// is used.
const Network::Server* Network::FindServer(const std::string& address) const {
  for (const Server& server : servers)
    if (address.starts_with(server.addressStart)) return &server;
  return nullptr;
}

// Only called for requests that no simulated server takes, so these limits don't apply to
// simulated ones. A line break in a header would start another header line in the message that is
// sent.
std::string Network::ErrorOf(const WebRequest& request) const {
  if (!IsWebAddress(request.address)) return "only http and https addresses are supported";
  for (const auto& [name, value] : request.headers)
    if ((name + value).find_first_of("\r\n") != std::string::npos) return "a header contains a line break";
  if (simulatedReach == Reach::NONE) return "no network connection";
  return "";
}

void Network::Begin(WebRequest& request) {
  if (const Server* server = FindServer(request.address)) {
    CatchAndLog("a simulated server", [&] {
      // This status remains if the handler throws an exception.
      request.status = 500;
      WebResponse response = server->handler(request);
      request.status = response.status;
      request.response = std::move(response.content);
    });
  } else {
    request.error = ErrorOf(request);
    // A request that curl transfers must not get into the answered list as well.
    if (request.error.empty()) return BeginTransfer(request);
  }
  // Finishing is left to Run, even though the outcome is known. Within Send it would come too
  // early for BeginWait, which registers the waiting routine only after sending.
  answered.push_back(&request);
}

void Network::BeginTransfer(WebRequest& request) {
  if (!transfers) {
    transfers = curl_multi_init();
#if CURL_AT_LEAST_VERSION(8, 20, 0)
    // Otherwise, the game would wait for pending DNS lookups when it ends.
    curl_multi_setopt(transfers, CURLMOPT_QUICK_EXIT, 1L);
#endif
  }
  CURL* transfer = curl_easy_init();
  request.transfer = transfer;
  for (const auto& [name, value] : request.headers)
    request.headerLines = curl_slist_append(request.headerLines, (name + ": " + value).c_str());

  // Never follow a redirect from https to plain http.
  const char* protocols = request.address.starts_with("https") ? "https" : "http,https";
  curl_easy_setopt(transfer, CURLOPT_PROTOCOLS_STR, protocols);
  curl_easy_setopt(transfer, CURLOPT_REDIR_PROTOCOLS_STR, protocols);
  curl_easy_setopt(transfer, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(transfer, CURLOPT_MAXREDIRS, REDIRECTIONS);
  curl_easy_setopt(transfer, CURLOPT_URL, request.address.c_str());
  curl_easy_setopt(transfer, CURLOPT_USERAGENT, "Quorvane");
  curl_easy_setopt(transfer, CURLOPT_ACCEPT_ENCODING, "");  // all encodings that curl can decode
  curl_easy_setopt(transfer, CURLOPT_HTTPHEADER, request.headerLines);
  // Keeps curl from using signals for its timeouts, which could disturb other threads.
  curl_easy_setopt(transfer, CURLOPT_NOSIGNAL, 1L);
  // Don't wait for a pending DNS lookup when the transfer ends.
  curl_easy_setopt(transfer, CURLOPT_QUICK_EXIT, 1L);
  curl_easy_setopt(transfer, CURLOPT_CONNECTTIMEOUT, CONNECT_SECONDS);
  // Together with the next option, this aborts a transfer that stays below one byte per second for
  // SILENT_SECONDS.
  curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(transfer, CURLOPT_LOW_SPEED_TIME, SILENT_SECONDS);
  // Curl expects milliseconds, so 2.5 becomes 2500. It takes 0 as no limit, just as timeLimit
  // does.
  curl_easy_setopt(transfer, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit * 1000));
  // Curl calls TakeProgress only if this is switched off.
  curl_easy_setopt(transfer, CURLOPT_NOPROGRESS, 0L);
  // Lets Run find the request that belongs to a completed handle.
  curl_easy_setopt(transfer, CURLOPT_PRIVATE, &request);
  curl_easy_setopt(transfer, CURLOPT_WRITEDATA, &request);
  curl_easy_setopt(transfer, CURLOPT_HEADERDATA, &request);
  curl_easy_setopt(transfer, CURLOPT_XFERINFODATA, &request);
  curl_easy_setopt(transfer, CURLOPT_WRITEFUNCTION, WebRequest::TakeResponse);
  curl_easy_setopt(transfer, CURLOPT_HEADERFUNCTION, WebRequest::TakeHeader);
  curl_easy_setopt(transfer, CURLOPT_XFERINFOFUNCTION, WebRequest::TakeProgress);
  if (request.isPost) {
    // Curl doesn't copy the message, so it must stay unchanged until End. The explicit size allows
    // it to contain zero bytes.
    curl_easy_setopt(transfer, CURLOPT_POSTFIELDS, request.message.c_str());
    curl_easy_setopt(transfer, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.message.size()));
  }
  travelling.push_back(&request);
  curl_multi_add_handle(transfers, transfer);
}

// Also called for requests that never had a transfer, which only leave the lists. Otherwise the
// handle has to be detached from the multi handle before it is cleaned up, and the header lines
// have to last as long as the handle uses them.
void Network::End(WebRequest& request) {
  std::erase(answered, &request);
  std::erase(travelling, &request);
  if (!request.transfer) return;
  curl_multi_remove_handle(transfers, request.transfer);
  curl_easy_cleanup(request.transfer);
  curl_slist_free_all(request.headerLines);
  request.transfer = nullptr;
  request.headerLines = nullptr;
}

// Each Finish removes the front request from answered. The code that it resumes may cancel further
// ones, so the list can run empty before the count does.
void Network::Run() {
  // Code that awaits a request may immediately send the next one, so only handle as many as there are now.
  // New ones are handled in the next frame.
  for (std::size_t left = answered.size(); left > 0 && !answered.empty(); --left)
    answered.front()->Finish(NameOfStatus(answered.front()->status));

  // Also guards against a null multi handle, which is only created with the first transfer.
  if (travelling.empty()) return;
  int running = 0, waiting = 0;
  curl_multi_perform(transfers, &running);
  while (CURLMsg* message = curl_multi_info_read(transfers, &waiting)) {
    if (message->msg != CURLMSG_DONE) continue;
    WebRequest* request = nullptr;
    long status = 0;
    // Everything is read from the message and its handle before Finish, because End removes the
    // handle and thereby invalidates the message.
    CURLcode result = message->data.result;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
    curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
    request->status = static_cast<int>(status);
    // For curl, a 404 response is a successful transfer, so the status has to be checked
    // separately.
    std::string fault = result == CURLE_OK ? NameOfStatus(request->status) : curl_easy_strerror(result);
    if (fault.empty() && !HasKnownEnd(*request, message->easy_handle))
      fault = "the response may be incomplete";
    request->Finish(std::move(fault));
  }
}

}  // namespace qv
