/*
 * Calls PelmarManager directly and examines what it hands to the marketing SDK, either as raw JSON
 * payloads or as formatted log lines. The wrapper has to be initialised or given a player before
 * it passes events on. One test decrypts the payload with its own key pair, and the others cover
 * missing platform values, the limits on events and the fields left out of reports.
 */
#include "analytics/AnalyticsLogs.h"
#include "analytics/Openssl.h"
#include "analytics/marketing/PelmarManager.h"
#include "analytics/marketing/PelmarManagerUtils.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "startup/RegisterGame.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

class WrapperTest : public TestWorld {
 protected:
  // The comma expression makes sure that RegisterGame has run before the component is added, while
  // still initialising the reference.
  PelmarManager& wrapper = (RegisterGame(), world.NewObject("Wrapper").Add<PelmarManager>());
};

TEST_F(WrapperTest, EncryptsAdvertisingIdForService) {
  Openssl("genrsa -out private.pem 1024");
  // The public half must be in the settings before initialisation, which encrypts the payload. The
  // private half stays with the test, which plays the receiving service.
  world.Get<ServiceSettings>().Set("marketingPublicKey", Openssl("rsa -in private.pem -pubout"));
  wrapper.InitWithAnalyticsKeySecretAndUserId(7, "key", "a player");

  const Json sent = MarketingSdk::Written().Lines().back()["payload"];
  EXPECT_EQ(sent["pelmar_user_id"], "a%20player");
  // The payload carries the AES key itself, encrypted with RSA and then written as Base64. The 32
  // bytes asserted next are the key length of AES-256.
  const std::string key = Openssl("pkeyutl -decrypt -inkey private.pem -pkeyopt rsa_padding_mode:oaep",
                                  *FromBase64(sent["esk"].get<std::string>()));
  ASSERT_EQ(key.size(), 32u);
  // An encrypted text starts with its 16-byte initialisation vector, and the ciphertext follows.
  // Both are Base64 together.
  const auto read = [&](const std::string& text) {
    const std::string bytes = *FromBase64(text);
    return Openssl(Format("enc -d -aes-256-cbc -K {} -iv {}", ToHex(key), ToHex(bytes.substr(0, 16))),
                   bytes.substr(16));
  };
  EXPECT_EQ(read(sent["gida"]), world.Get<Device>().Id());
  // The first argument has no influence on the key: the result can be read with the key from the
  // payload.
  EXPECT_EQ(read(PelmarManagerUtils::AESEncrypt("other salt", "same key")), "same key");
}

TEST_F(WrapperTest, ReportsUnknownValuesWithoutNativePlugin) {
  world.Get<AdvertisingIdentity>().isInstalled = false;
  ExpectError("no plugin!!");
  ExpectError("public key is not set");
  wrapper.InitWithAnalyticsKeySecret(7, "key");
  const Json sent = MarketingSdk::Written().Lines().back()["payload"];
  // These are the values for "unknown" when the native plugin is absent. Without a public key
  // there is no encrypted key either, so the field is empty.
  EXPECT_EQ(sent["jailbroken.is_jailbroken"], "-1");
  EXPECT_EQ(sent["lat.is_lat"], "2");
  EXPECT_EQ(sent["esk"], "");
}

TEST_F(WrapperTest, RespectsServiceLimits) {
  wrapper.LogAction("too early");
  wrapper.RegisterPlayer(7, "key", "me");
  // Names that begin with "PELMAR." are dropped, while "pelmarish" below gets through, as it lacks
  // the dot.
  wrapper.LogAction("PELMAR.own");
  EXPECT_THAT(MarketingLines(), IsEmpty());

  Json many;
  // The payload is cut at 500 entries, so at least 100 of these are lost.
  for (int i = 0; i < 600; ++i) many[ToText(i)] = i;
  wrapper.LogAction("pelmarish", many);
  EXPECT_EQ(MarketingSdk::Written().Lines().back()["payload"].size(), 500u);

  // Together with "pelmarish" this makes 1000 different event names. After that a new name is
  // dropped, but a known one such as "999" is still accepted.
  for (int i = 1; i < 1000; ++i) wrapper.LogAction(ToText(i));
  ClearAnalyticsLogs();
  wrapper.LogAction("one too many");
  wrapper.LogAction("999", 5);
  EXPECT_THAT(MarketingLines(), ElementsAre("999 999=5"));
}

TEST_F(WrapperTest, OmitsMissingFields) {
  wrapper.RegisterPlayer(7, "key", "me");
  // Nested objects are flattened by joining the keys with "|", so the innermost value is logged as
  // a|c|d=x.
  const Json nested{{"a", {{"b", 1}, {"c", {{"d", "x"}}}}}, {"e", 2}};
  wrapper.LogAction(ActionAnalytics("start"));
  // A level of 0 is a real value and is kept, whereas the call above has no level and logs no such
  // field. Empty strings are left out as well.
  wrapper.LogAction(ActionAnalytics("start", "level", 0));
  // The step number has two digits in the event name (05) but stays a plain 5 in its own field.
  wrapper.LogFunnelAction(FunnelStepsAnalytics("ftue", 5, "intro"));
  wrapper.LogTimingAction(TimingAnalytics(3, "map", 0));
  wrapper.LogNavigationAction(NavigationActionAnalytics("play", "", "", "", 0));
  wrapper.LogIAPAction(IAPAnalytics("pack", 1.99f, 1, "EUR", IAPAnalytics::GOOGLE, "consum"));
  wrapper.LogTestImpressionAction(TestImpressionAnalytics("lives", 2, true));
  // The extra data wins over the argument: "new" replaces "old".
  wrapper.LogErrorAction(ErrorAnalytics("old", "", "", Json{{"reason", "new"}}));
  wrapper.LogGenericAction("nested", nested);
  EXPECT_EQ(PurchaseAnalytics("Saw", 2.0f, "gems", "consum").ToString(),
            R"({"item":"Saw","cost":2.0,"currency":"gems","durability":"consum"})");
  EXPECT_EQ(PurchaseAnalytics("Saw", 2.0f, 3, "gems").Serialize()["quantity"], 3);
  // The exception leaves no line behind, so the list below has no ad event.
  EXPECT_THROW(wrapper.LogAdAction(AdActionAnalytics("a", "b", "c", "", Json{{"type", 1}})),
               std::invalid_argument);
  EXPECT_THAT(MarketingLines(), ElementsAre("action tier1=start", "action.level tier1=start level=0",
                                            "funnel.ftue.05.intro type=ftue step_number=5 step_name=intro",
                                            "timing elapsed_time=3 context=map",
                                            "navigation_action button_pressed=play order=0",
                                            "IAP_custom product_id=pack cost=1.99 quantity=1 "
                                            "local_currency=EUR app_store=google durability=consum",
                                            "test_impression test_name=lives shard_number=2 applied=1",
                                            "error reason=new", "nested a|b=1 a|c|d=x e=2"));
}

}  // namespace
}  // namespace qv
