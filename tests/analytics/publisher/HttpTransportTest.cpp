/*
 * Sends publisher events over real HTTP to a loopback server and checks the raw requests it
 * receives. The fixture stores the server address and credentials in the settings before it
 * activates the automatic log, and the tests then trigger events through the binder. Because
 * sending needs both game frames and real time, AwaitPosts steps the world and polls until enough
 * posts have arrived. Posts are split into ordered form fields, which the tests pick by position
 * and use to recompute the signature.
 */
#include <mutex>
#include <nlohmann/json.hpp>

#include "analytics/Openssl.h"
#include "analytics/publisher/QELAnalytics.h"
#include "analytics/publisher/QELAnalyticsWebBinder.h"
#include "platform/services/Connection.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "startup/RegisterGame.h"
#include "support/LoopbackServer.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using ::testing::ElementsAre;
using ::testing::EndsWith;
using ::testing::HasSubstr;

class HttpTransportTest : public TestWorld {
 protected:
  HttpTransportTest() {
    RegisterGame();
    world.Get<Network>().SimulateReach(Reach::LOCAL);
    Settings().Set("biServer", server.At("/valto/bi/v1"));
    Settings().Set("biKey", "KEY");
    Settings().Set("biSecret", "SECRET");
    SceneObject& object = world.NewObject("Log");
    // The component must not become active before its two settings names are filled in.
    object.SetActive(false);
    auto& autoLog = object.Add<QELAnalyticsAutoLog>();
    autoLog.QELAnalyticsKey = "publisherKey";
    autoLog.QELAnalyticsSecret = "publisherSecret";
    object.SetActive(true);
  }

  ServiceSettings& Settings() { return world.Get<ServiceSettings>(); }

  // Gives up after 10,000 rounds of at least a millisecond each and returns what has arrived, so
  // callers must expect a shorter list. Indexing it with at() then throws.
  std::vector<std::string> AwaitPosts(std::size_t count) {
    for (int i = 0; i < 10'000 && Posts().size() < count; ++i) {
      Step();
      usleep(1000);
    }
    return Posts();
  }
  std::vector<std::string> Posts() {
    const std::lock_guard lock(guard);
    return posts;
  }

  // Reads the multipart fields in the order sent. The 6 skips name=" and the 5 skips the closing
  // quote and two line ends, so name="tag" followed by a blank line and "x" becomes the pair tag,
  // x.
  static QELRecord ParseForm(const std::string& post) {
    QELRecord form;
    for (std::size_t at = 0; (at = post.find("name=\"", at)) != post.npos;) {
      const std::size_t end = post.find("\"\r\n\r\n", at += 6);
      form.emplace_back(post.substr(at, end - at),
                        post.substr(end + 5, post.find("\r\n", end + 5) - end - 5));
    }
    return form;
  }

  // The lock and the list are declared before the server, so they are destroyed after it and its
  // handler can use them until the server is gone.
  std::mutex guard;
  std::vector<std::string> posts;
  LoopbackServer server{[this](const std::string&, const std::string& question) {
    const std::lock_guard lock(guard);
    posts.push_back(question);
    return LoopbackServer::Reply{.content = "thanks"};
  }};
  QELAnalyticsWebBinder binder{QELNetworkRequest::Instance()};
};

TEST_F(HttpTransportTest, SendsVerifiableSignature) {
  // Fields are sorted by name, so method comes before tag, and values are encoded repeatedly: a
  // space becomes "+", then %2B, then %252B.
  EXPECT_EQ(QELNetworkRequest::BaseText({{"tag", "a b(1)"}, {"method", "x"}}),
            "method%3Dx%26tag%3Da%252Bb%25281%2529");

  binder.LogAppStart();
  const std::string post = AwaitPosts(1).at(0);
  EXPECT_THAT(post, HasSubstr("POST /valto/bi/v1"));
  EXPECT_THAT(post, HasSubstr("Authorization: BI KEY:SECRET\r\n"));
  EXPECT_THAT(post, EndsWith("\r\n--EKBP-66ujb094i2486f858v6l165i56k6-CXH--\r\n"));

  QELRecord form = ParseForm(post);
  ASSERT_EQ(form.size(), 13u);
  EXPECT_EQ(form[3].second, "com.glent.player");
  EXPECT_EQ(form[10], QELRecord::value_type("is_new_user", "1"));
  // The binding copies the last field, so it remains valid after pop_back. The signature covers
  // the other fields and has to be removed before it is computed again.
  const auto [key, signature] = form.back();
  form.pop_back();
  EXPECT_EQ(key, "api_sig");
  EXPECT_EQ(signature,
            ToBase64(Openssl("dgst -sha1 -hmac 'local&' -binary", QELNetworkRequest::BaseText(form))));
  // The first start was sent with is_new_user as 1, and from then on the player no longer counts
  // as new.
  EXPECT_EQ(QELAnalyticsSysInfo::getIsNewUser(), "0");
}

TEST_F(HttpTransportTest, SendsOfflineEventsOnceAndInOrder) {
  // Events have to wait in the queue while there is no connection, and the flush made in this
  // state must not lose them. The repeated app end is kept once, which leaves four posts.
  world.Get<Connection>().simulatedReach = Reach::NONE;
  binder.LogAppBackground();
  binder.LogGameAction({{"level", 1}});
  binder.LogAppEnd();
  binder.LogAppEnd();
  binder.LogGameAction({{"level", 2}});
  binder.FlushAnalyticsQueue();
  Step(5);

  world.Get<Connection>().simulatedReach.reset();
  binder.FlushAnalyticsQueue();
  // A second flush while the first is still sending must not send anything twice.
  binder.FlushAnalyticsQueue();
  AwaitPosts(4);
  binder.FlushAnalyticsQueue();
  // Serves as an end marker: a post sent twice would arrive before it and change the list.
  binder.LogEvent("last");
  std::vector<std::string> sent;
  for (const std::string& post : AwaitPosts(5)) sent.push_back(ParseForm(post).at(6).second);
  EXPECT_THAT(sent, ElementsAre("app_background", "{\"level\":1}", "app_end", "{\"level\":2}", "last"));
}

TEST_F(HttpTransportTest, SendsSecretOnlyOverHttps) {
  int asked = 0;
  // The prefix "http" covers both schemes, so any request to either address is counted. Of the
  // three addresses, the empty one and the plain HTTP one must not cause a request.
  world.Get<Network>().SetRequestHandler("http", [&](const WebRequest&) { return ++asked, WebResponse(); });
  for (const char* address : {"", "http://bi.example:8088/", "https://bi.example/"}) {
    Settings().Set("biServer", address);
    binder.LogAppEnd();
    Step(3);
  }
  EXPECT_EQ(asked, 1);
}

TEST_F(HttpTransportTest, EncryptsTextWithConfiguredKey) {
  EXPECT_FALSE(QELAnalyticsSysInfo::encryptString("no key"));
  // The key has the 16 bytes that AES-128 needs. The text has 17, so 15 zero bytes fill it up to
  // two full blocks, which is why the command runs with -nopad.
  const std::string key = "sixteen letters!", text = "seventeen letters";
  Settings().Set("biCipherKey", key);
  EXPECT_EQ(QELAnalyticsSysInfo::encryptString(text),
            ToHex(Openssl("enc -aes-128-ecb -nopad -K " + ToHex(key), text + std::string(15, '\0'))));
}

}  // namespace
}  // namespace qv
