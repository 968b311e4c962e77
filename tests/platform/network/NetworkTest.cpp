#include <arpa/inet.h>
#include <unistd.h>

#include <thread>

#include "platform/network/Network.h"
#include "platform/network/WebRequest.h"
#include "platform/storage/Codes.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

// A web server on this machine for as long as it lives. Each path has its own behaviour.
class TinyServer {
 public:
  TinyServer() {
    listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    bind(listener, reinterpret_cast<sockaddr*>(&place), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
    listen(listener, 8);
    port = ntohs(place.sin_port);
    thread = std::thread([this] { Serve(); });
  }
  ~TinyServer() {
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    for (int open : silent) close(open);
  }

  std::string At(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

 private:
  void Serve() {
    for (int visitor; (visitor = accept(listener, nullptr, nullptr)) >= 0;) Answer(visitor);
  }

  void Answer(int visitor) {
    std::string question;
    char part[4096];
    std::size_t wanted = 0;
    for (ssize_t size; question.find("\r\n\r\n") == question.npos || question.size() < wanted;) {
      if ((size = read(visitor, part, sizeof(part))) <= 0) break;
      question.append(part, static_cast<std::size_t>(size));
      std::size_t length = question.find("Content-Length: "), end = question.find("\r\n\r\n");
      if (end != question.npos && length != question.npos)
        wanted = end + 4 + std::stoul(question.substr(length + 16));
    }
    std::string path = question.substr(question.find(' ') + 1);
    path.resize(path.find(' '));
    if (path == "/silence") return silent.push_back(visitor);
    std::string status = "200 OK", content = path, extra;
    if (path == "/echo") content = question;
    if (path == "/large") content.assign(100000, 'x');
    if (path == "/missing") status = "404 Not Found";
    if (path == "/moved") status = "302 Found", extra = "Location: /new\r\n";
    if (path == "/trap") status = "302 Found", extra = "Location: file:///etc/hostname\r\n";
    std::string answer = "HTTP/1.1 " + status + "\r\nConnection: close\r\nX-Kind: Test\r\n" + extra +
                         "Content-Length: " + std::to_string(content.size()) + "\r\n\r\n" + content;
    for (std::size_t sent = 0; sent < answer.size();) {
      ssize_t size = send(visitor, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
      if (size <= 0) break;
      sent += static_cast<std::size_t>(size);
    }
    close(visitor);
  }

  int listener = -1;
  int port = 0;
  std::vector<int> silent;
  std::thread thread;
};

class NetworkTest : public TestWorld {
 protected:
  NetworkTest() {
    setenv("no_proxy", "127.0.0.1", 1);
    network.PretendReach(Reach::LOCAL);
  }

  // Answers take real time, which frames without a window do not.
  void Await(WebRequest& request) {
    request.Send();
    for (int i = 0; i < 5000 && !request.IsDone(); ++i) {
      usleep(1000);
      Step();
    }
  }

  Network& network = world.Get<Network>();
};

struct Asker : Component {
  std::string answer;
  Routine Ask(std::string address) {
    WebRequest request(address);
    bool arrived = co_await request;
    answer = arrived ? request.Answer() : "failed: " + request.Error();
  }
};

}  // namespace

TEST_F(NetworkTest, GetsAndPosts) {
  TinyServer server;
  WebRequest get(server.At("/hello"));
  Await(get);
  EXPECT_TRUE(get.Succeeded()) << get.Error();
  EXPECT_EQ(get.Answer(), "/hello");
  EXPECT_EQ(get.Status(), 200);
  EXPECT_EQ(get.AnswerHeader("x-kind"), "Test");

  WebRequest post(server.At("/echo"), std::string("a\0b", 3), "text/plain");
  post.SetHeader("X-Player", "7");
  Await(post);
  EXPECT_TRUE(post.Answer().starts_with("POST /echo"));
  EXPECT_TRUE(post.Answer().ends_with(std::string("\r\n\r\na\0b", 7)));
  EXPECT_NE(post.Answer().find("X-Player: 7"), std::string::npos);
  EXPECT_NE(post.Answer().find("Content-Type: text/plain"), std::string::npos);

  WebRequest moved(server.At("/moved"));
  Await(moved);
  EXPECT_EQ(moved.Answer(), "/new");
}

TEST_F(NetworkTest, WhatGoesWrongIsSaid) {
  TinyServer server;
  auto errorOf = [&](const std::string& address, float timeLimit = 0, std::uint64_t mostBytes = 1000) {
    WebRequest request(address);
    request.timeLimit = timeLimit;
    request.mostBytes = mostBytes;
    Await(request);
    EXPECT_FALSE(request.Succeeded()) << address;
    return request.Error();
  };
  EXPECT_EQ(errorOf(server.At("/missing")), "404 Not Found");
  EXPECT_EQ(errorOf(server.At("/large")), "the answer is too large");
  EXPECT_EQ(errorOf(server.At("/silence"), 0.1f), "Timeout was reached");
  EXPECT_EQ(errorOf(server.At("/trap")), "Unsupported protocol");
  EXPECT_EQ(errorOf("file:///etc/hostname"), "only addresses with http or https can be asked");
  EXPECT_EQ(errorOf(""), "only addresses with http or https can be asked");
  network.PretendReach(Reach::NONE);
  EXPECT_EQ(errorOf(server.At("/hello")), "there is no network");
}

TEST_F(NetworkTest, RoutinesAwaitAnswersInTheOrderOfFinishing) {
  TinyServer server;
  auto& first = world.NewObject("First").Add<Asker>();
  auto& second = world.NewObject("Second").Add<Asker>();
  first.Start(first.Ask(server.At("/silence")));
  second.Start(second.Ask(server.At("/hello")));
  for (int i = 0; i < 5000 && second.answer.empty(); ++i) {
    usleep(1000);
    Step();
  }
  EXPECT_EQ(second.answer, "/hello");
  EXPECT_EQ(first.answer, "");
  first.Object().Destroy();  // takes the request along
  Step(2);
}

TEST_F(NetworkTest, FoldersAndFunctionsStandInForServers) {
  Files::Data().Write("server/Levels/Map 1.json", "levels");
  network.ServeFolder("https://content.test/", Files(Files::Data().Folder() / "server"));
  network.AnswerFor("https://stats.test", [](const WebRequest& request) {
    return WebAnswer{201, request.Message()};
  });
  auto& asker = world.NewObject("Asker").Add<Asker>();
  auto answerTo = [&](const std::string& address) {
    asker.Start(asker.Ask(address));
    Step(2);
    return asker.answer;
  };
  EXPECT_EQ(answerTo("https://content.test/Levels/Map%201.json?version=2"), "levels");
  EXPECT_EQ(answerTo("https://content.test/../preferences.json"), "failed: 404 Not Found");
  EXPECT_EQ(answerTo("https://content.test/%2e%2e/preferences.json"), "failed: 404 Not Found");
  WebRequest post("https://stats.test/event", "{}");
  post.Send();
  Step();
  EXPECT_EQ(post.Answer(), "{}");
}

TEST(AddressTest, TextsSurviveInAddresses) {
  EXPECT_EQ(ToAddressText("a b/ü~"), "a%20b%2F%C3%BC~");
  EXPECT_EQ(FromAddressText("a%20b%2F%C3%BC~%"), "a b/ü~%");
}
