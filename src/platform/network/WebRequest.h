#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "platform/routine/WaitList.h"

typedef void CURL;
struct curl_slist;

namespace qv {

class Network;

// A web request that runs in the background. Routines can await it:
//
//   WebRequest request(root + "Levels.json");
//   bool arrived = co_await request;
//   if (!arrived) LogWarning("No levels: {}", request.Error());
//
// Other code calls Send, and checks the request once a frame. Destroying this object cancels the request.
class WebRequest {
 public:
  // Requests this address with GET. Only http and https are supported, apart from the addresses of simulated
  // servers (see Network::SetRequestHandler).
  explicit WebRequest(std::string address) : address(std::move(address)) {}

  // Posts text or bytes to the address.
  WebRequest(std::string address, std::string message,
             std::string messageType = "application/x-www-form-urlencoded");

  WebRequest(const WebRequest&) = delete;
  WebRequest& operator=(const WebRequest&) = delete;
  ~WebRequest() { Cancel(); }

  // ---- Options, to be set before the request is sent ----

  void SetHeader(const std::string& name, std::string value) { headers[name] = std::move(value); }

  // Timeout in seconds for the whole request. 0 sets no limit as long as the server keeps sending data.
  float timeLimit = 0;

  // The maximum size of the response in bytes. A larger response is an error.
  std::uint64_t maxBytes = 256u << 20;

  // ---- Sending ----

  // Sends the request, unless it was sent already. co_await does this automatically.
  void Send();

  // Cancels the request. Code that awaits it sees a failure.
  void Cancel();

  bool IsDone() const { return done.IsOver(); }
  float Progress() const { return IsDone() ? 1 : progress; }  // from 0 to 1

  // ---- The response ----

  // Whether a response has arrived that isn't an error.
  bool Succeeded() const { return done.Succeeded(); }

  // The error message, such as "404 Not Found", or an empty string if there was no error.
  const std::string& Error() const { return error; }

  // The HTTP status code, such as 200, or 0 if there was no response.
  int Status() const { return status; }

  // The response body.
  const std::string& Response() const { return response; }

  // Returns a response header, or an empty string if it is missing. The name must be in lower case.
  std::string ResponseHeader(const std::string& name) const;

  // Simulated servers use these to read the request.
  const std::string& Address() const { return address; }
  const std::string& Message() const { return message; }
  const std::map<std::string, std::string>& Headers() const { return headers; }
  bool IsPost() const { return isPost; }

  bool BeginWait(RunningRoutine& routine);

 private:
  friend class Network;

  void Finish(std::string newError);
  static std::size_t TakeResponse(char* part, std::size_t size, std::size_t count, void* request);
  static std::size_t TakeHeader(char* line, std::size_t size, std::size_t count, void* request);
  static int TakeProgress(void* request, std::int64_t expected, std::int64_t arrived, std::int64_t,
                          std::int64_t);

  std::string address;
  std::string message;
  std::map<std::string, std::string> headers;
  bool isPost = false;

  std::string response;
  std::map<std::string, std::string> responseHeaders;
  std::string error;
  int status = 0;
  float progress = 0;
  Completion done;

  Network* network = nullptr;  // null unless the request is running
  CURL* transfer = nullptr;
  curl_slist* headerLines = nullptr;
};

}  // namespace qv
