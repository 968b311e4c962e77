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

// One question to a server, asked while the game goes on. Routines await it:
//
//   WebRequest request(root + "Levels.json");
//   bool arrived = co_await request;
//   if (!arrived) LogWarning("No levels: {}", request.Error());
//
// Others send it and look at it once a frame. It ends with this object at the latest.
class WebRequest {
 public:
  // Asks for what stands at this address. Only http and https are known, besides what the network answers
  // itself.
  explicit WebRequest(std::string address) : address(std::move(address)) {}

  // Posts a text or bytes to the address.
  WebRequest(std::string address, std::string message,
             std::string messageType = "application/x-www-form-urlencoded");

  WebRequest(const WebRequest&) = delete;
  WebRequest& operator=(const WebRequest&) = delete;
  ~WebRequest() { Cancel(); }

  // ---- Before it is sent ----

  void SetHeader(const std::string& name, std::string value) { headers[name] = std::move(value); }

  // Gives up after this many seconds; 0 waits for as long as the server shows signs of life.
  float timeLimit = 0;

  // An answer of more bytes is refused.
  std::uint64_t mostBytes = 256u << 20;

  // ---- On its way ----

  // Sends it, once. Awaiting does so too.
  void Send();

  // Drops it. Whoever awaits it learns that it failed.
  void Cancel();

  bool IsDone() const { return done.IsOver(); }
  float Progress() const { return IsDone() ? 1 : progress; }  // from 0 to 1

  // ---- Afterwards ----

  // True if the server has answered and had no complaint.
  bool Succeeded() const { return done.Succeeded(); }

  // What went wrong, such as "404 Not Found"; empty if nothing did.
  const std::string& Error() const { return error; }

  // The server's own code, such as 200; 0 without an answer.
  int Status() const { return status; }

  // The text or the bytes that came.
  const std::string& Answer() const { return answer; }

  // A header of the answer, its name in small letters; empty if it did not come.
  std::string AnswerHeader(const std::string& name) const;

  // For those who answer in a server's place.
  const std::string& Address() const { return address; }
  const std::string& Message() const { return message; }
  const std::map<std::string, std::string>& Headers() const { return headers; }
  bool IsPost() const { return isPost; }

  bool BeginWait(RunningRoutine& routine);

 private:
  friend class Network;

  void Finish(std::string newError);
  static std::size_t TakeAnswer(char* part, std::size_t size, std::size_t count, void* request);
  static std::size_t TakeHeader(char* line, std::size_t size, std::size_t count, void* request);
  static int TakeProgress(void* request, std::int64_t expected, std::int64_t arrived, std::int64_t,
                          std::int64_t);

  std::string address;
  std::string message;
  std::map<std::string, std::string> headers;
  bool isPost = false;

  std::string answer;
  std::map<std::string, std::string> answerHeaders;
  std::string error;
  int status = 0;
  float progress = 0;
  Completion done;

  Network* network = nullptr;  // while it is on its way
  CURL* transfer = nullptr;
  curl_slist* headerLines = nullptr;
};

}  // namespace qv
