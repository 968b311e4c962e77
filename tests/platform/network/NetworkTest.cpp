/*
 * Checks web requests against a real HTTP server on the loopback interface, against a name server
 * simulated by replacing getaddrinfo, and against folders and functions that stand in for servers.
 * Await drives a request by taking turns between short sleeps and frames until it is done. The
 * atomics connect the replaced getaddrinfo, which runs on another thread, with the test that
 * silences and releases it.
 */
#include <dlfcn.h>
#include <netdb.h>
#include <unistd.h>

#include <atomic>
#include <thread>

#include "platform/network/Network.h"
#include "platform/network/WebRequest.h"
#include "platform/storage/Codes.h"
#include "support/LoopbackServer.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// Counted on entry to a lookup, while answers is counted on its way out. So answers < questions
// means that a lookup still hangs.
std::atomic<int> questions = 0;  // requests to the name server
std::atomic<int> answers = 0;
std::atomic<bool> isNameServerSilent = true;

}  // namespace

// Replaces the C library's function. For the name silence.test, it simulates a name server that doesn't
// respond for a long time.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** result) {
  if (name == std::string_view("silence.test")) {
    ++questions;
    // Waits for at most 3000 * 10 ms = 30 s, but looks at the flag in every round, so that a test
    // can release the lookup early.
    for (int i = 0; i < 3000 && isNameServerSilent; ++i) usleep(10000);
    ++answers;
    return EAI_AGAIN;
  }
  // RTLD_NEXT finds the next definition after this one. Calling getaddrinfo by its name would only
  // call this function again.
  static const auto systems = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return systems(name, service, hints, result);
}

namespace {

// Responds to each path in a different way.
struct TestServer : LoopbackServer {
  TestServer() : LoopbackServer(Answer) {}

  // The question holds the whole request from its first line to its body, which the test of /echo
  // relies on.
  static Reply Answer(const std::string& path, const std::string& question) {
    if (path == "/silence") return {.manner = Reply::SILENT};
    if (path == "/echo") return {200, question};
    if (path == "/large") return {200, std::string(100000, 'x')};
    if (path == "/missing") return {404, path};
    // The client that follows this asks for /new, which no line above the last one matches, so it
    // gets its own path back.
    if (path == "/moved") return {302, path, "Location: /new\r\n"};
    if (path == "/trap") return {302, path, "Location: file:///etc/hostname\r\n"};
    return {200, path, "X-Kind: Test\r\n"};
  }
};

class NetworkTest : public TestWorld {
 protected:
  NetworkTest() { network.SimulateReach(Reach::LOCAL); }

  // Responses take real time, but frames without a window hardly take any, so sleep between the frames.
  void Await(WebRequest& request) {
    request.Send();
    // Gives up after 5000 rounds of at least 1 ms, so a request that never ends makes the
    // expectations fail instead of hanging the test.
    for (int i = 0; i < 5000 && !request.IsDone(); ++i) {
      usleep(1000);
      Step();
    }
  }

  Network& network = world.Get<Network>();
};

struct Requester : Component {
  std::string answer;
  // The address is taken by value because the routine outlives the call: a reference to a
  // temporary string would dangle after the first co_await. The request lives in the routine too,
  // and ends with it.
  Routine Ask(std::string address) {
    WebRequest request(address);
    bool arrived = co_await request;
    answer = arrived ? request.Response() : "failed: " + request.Error();
  }
};

}  // namespace

TEST_F(NetworkTest, SendsGetAndPostRequests) {
  TestServer server;
  WebRequest get(server.At("/hello"));
  Await(get);
  EXPECT_TRUE(get.Succeeded()) << get.Error();
  EXPECT_EQ(get.Response(), "/hello");
  EXPECT_EQ(get.Status(), 200);
  EXPECT_EQ(get.ResponseHeader("x-kind"), "Test");

  // The explicit length keeps the zero byte, which would otherwise end the text after "a".
  WebRequest post(server.At("/echo"), std::string("a\0b", 3), "text/plain");
  post.SetHeader("X-Player", "7");
  Await(post);
  EXPECT_TRUE(post.Response().starts_with("POST /echo"));
  // Seven bytes: the empty line that ends the headers takes four, the body three.
  EXPECT_TRUE(post.Response().ends_with(std::string("\r\n\r\na\0b", 7)));
  EXPECT_NE(post.Response().find("X-Player: 7"), std::string::npos);
  EXPECT_NE(post.Response().find("Content-Type: text/plain"), std::string::npos);

  WebRequest moved(server.At("/moved"));
  Await(moved);
  EXPECT_EQ(moved.Response(), "/new");
}

TEST_F(NetworkTest, ReportsReasonForFailure) {
  TestServer server;
  // The limit of 1000 bytes lets the short answers through, but not the 100000 bytes of /large.
  auto errorOf = [&](const std::string& address, float timeLimit = 0, std::uint64_t maxBytes = 1000) {
    WebRequest request(address);
    request.timeLimit = timeLimit;
    request.maxBytes = maxBytes;
    Await(request);
    EXPECT_FALSE(request.Succeeded()) << address;
    return request.Error();
  };
  EXPECT_EQ(errorOf(server.At("/missing")), "404 Not Found");
  EXPECT_EQ(errorOf(server.At("/large")), "the response is too large");
  EXPECT_EQ(errorOf(server.At("/silence"), 0.1f), "Timeout was reached");
  EXPECT_EQ(errorOf(server.At("/trap")), "Unsupported protocol");
  EXPECT_EQ(errorOf("file:///etc/hostname"), "only http and https addresses are supported");
  EXPECT_EQ(errorOf(""), "only http and https addresses are supported");
  network.SimulateReach(Reach::NONE);
  EXPECT_EQ(errorOf(server.At("/hello")), "no network connection");
}

TEST_F(NetworkTest, RoutinesContinueInOrderOfCompletion) {
  TestServer server;
  auto& first = world.NewObject("First").Add<Requester>();
  auto& second = world.NewObject("Second").Add<Requester>();
  // The request that never gets an answer starts first, so the second can only finish if requests
  // don't wait for each other.
  first.Start(first.Ask(server.At("/silence")));
  second.Start(second.Ask(server.At("/hello")));
  for (int i = 0; i < 5000 && second.answer.empty(); ++i) {
    usleep(1000);
    Step();
  }
  EXPECT_EQ(second.answer, "/hello");
  EXPECT_EQ(first.answer, "");
  first.Object().Destroy();  // cancels its request, too
  Step(2);
}

TEST_F(NetworkTest, SilentNameServerDoesNotBlock) {
  // Keeps the lookup on this machine. A proxy would resolve the name itself, and the replaced
  // getaddrinfo would not be asked.
  setenv("no_proxy", "*", 1);
  isNameServerSilent = true;
  questions = answers = 0;
  // On a busy machine, the request may time out before the name server is asked.
  while (questions < 1) {
    WebRequest request("http://silence.test/");
    request.timeLimit = 0.1f;
    Await(request);
    EXPECT_EQ(request.Error(), "Timeout was reached");
  }
  // The requests have timed out after 0.1 s although the lookup still hangs, so the time limit
  // doesn't wait for the lookup.
  EXPECT_EQ(answers, 0);

  WebRequest last("http://silence.test/");
  last.Send();
  // Restarts only once the new lookup has begun, so that the world is torn down while it hangs.
  for (const int before = questions; questions == before; usleep(1000)) Step();
  Restart();
  EXPECT_EQ(answers, 0);
  // Releases the hanging lookups and waits until they have left the loop, so that none of them
  // reaches into a later test.
  for (isNameServerSilent = false; answers < questions;) usleep(1000);
}

TEST_F(NetworkTest, FoldersAndFunctionsCanReplaceServers) {
  Files::Data().Write("server/Levels/Map 1.json", "levels");
  network.ServeFolder("https://content.test/", Files(Files::Data().Folder() / "server"));
  network.SetRequestHandler("https://stats.test", [](const WebRequest& request) {
    return WebResponse{201, request.Message()};
  });
  auto& requester = world.NewObject("Requester").Add<Requester>();
  // Two frames without any sleep are enough, since no real transfer takes place.
  auto answerTo = [&](const std::string& address) {
    requester.Start(requester.Ask(address));
    Step(2);
    return requester.answer;
  };
  // The file is found only if %20 is decoded to a space and the query after the question mark is
  // ignored.
  EXPECT_EQ(answerTo("https://content.test/Levels/Map%201.json?version=2"), "levels");
  // Both addresses lead out of the served folder, the second one only after decoding %2e to a dot.
  EXPECT_EQ(answerTo("https://content.test/../preferences.json"), "failed: 404 Not Found");
  EXPECT_EQ(answerTo("https://content.test/%2e%2e/preferences.json"), "failed: 404 Not Found");
  // The handler was set for the address without a path, and must also get requests for paths below
  // it.
  WebRequest post("https://stats.test/event", "{}");
  post.Send();
  Step();
  EXPECT_EQ(post.Response(), "{}");
}

TEST(AddressTest, EncodesAndDecodesTexts) {
  // The ü becomes two escapes because it takes two bytes in UTF-8, C3 and BC.
  EXPECT_EQ(UrlEncode("a b/ü~"), "a%20b%2F%C3%BC~");
  // The last % has no digits after it and must stay as it is.
  EXPECT_EQ(UrlDecode("a%20b%2F%C3%BC~%"), "a b/ü~%");
}
