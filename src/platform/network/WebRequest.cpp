/*
 * Holds the state of one web request and collects its response. Send hands it to the Network of
 * the current world, whose curl transfer then calls the static Take functions with the request as
 * their target. Each ending, including Cancel, goes through Finish, which detaches the request
 * from the network before it wakes the waiting code.
 */
#include "platform/network/WebRequest.h"

#include <curl/curl.h>

#include <algorithm>

#include "platform/network/Network.h"

namespace qv {

WebRequest::WebRequest(std::string address, std::string message, std::string messageType)
    : address(std::move(address)), message(std::move(message)), isPost(true) {
  SetHeader("Content-Type", std::move(messageType));
}

void WebRequest::Send() {
  // A request runs only once: network is set while it runs, and IsDone holds afterwards.
  if (network || IsDone()) return;
  network = &World::Current().Get<Network>();
  network->Begin(*this);
}

void WebRequest::Cancel() {
  if (network) Finish("cancelled");
}

bool WebRequest::BeginWait(RunningRoutine& routine) {
  Send();
  return done.BeginWait(routine);
}

std::string WebRequest::ResponseHeader(const std::string& name) const {
  auto place = responseHeaders.find(name);
  return place == responseHeaders.end() ? "" : place->second;
}

// Code that awaits the request may destroy this object, so the call that resumes it comes last.
void WebRequest::Finish(std::string newError) {
  network->End(*this);
  network = nullptr;
  // An earlier, more precise error takes precedence, such as the one from TakeResponse over curl's
  // general write error.
  if (error.empty()) error = std::move(newError);
  done.Finish(error.empty());
}

std::size_t WebRequest::TakeResponse(char* part, std::size_t size, std::size_t count, void* target) {
  auto& request = *static_cast<WebRequest*>(target);
  if (request.response.size() + size * count > request.maxBytes) {
    request.error = "the response is too large";
    return 0;  // aborts the transfer
  }
  request.response.append(part, size * count);
  return size * count;
}

std::size_t WebRequest::TakeHeader(char* line, std::size_t size, std::size_t count, void* target) {
  auto& request = *static_cast<WebRequest*>(target);
  std::string_view text(line, size * count);
  // With redirects, each response begins with its own status line.
  if (text.starts_with("HTTP/")) request.responseHeaders.clear();  // drops the headers of a redirect
  std::size_t colon = text.find(':');
  if (colon == text.npos) return size * count;
  std::string name(text.substr(0, colon));
  std::transform(name.begin(), name.end(), name.begin(), [](unsigned char c) { return std::tolower(c); });
  // Trims the value: "Content-Type: text/html" is stored as "text/html" under "content-type".
  // Empty values are not stored, and a repeated header replaces the earlier one.
  std::size_t first = text.find_first_not_of(" \t\r\n", colon + 1), last = text.find_last_not_of(" \t\r\n");
  if (first != text.npos) request.responseHeaders[name] = text.substr(first, last + 1 - first);
  return size * count;
}

int WebRequest::TakeProgress(void* target, std::int64_t expected, std::int64_t arrived, std::int64_t,
                             std::int64_t) {
  auto& request = *static_cast<WebRequest*>(target);
  // The expected size is 0 as long as it is unknown, and progress then stays as it is.
  if (expected > 0) request.progress = static_cast<float>(arrived) / static_cast<float>(expected);
  return 0;
}

}  // namespace qv
