/*
 * Follows asset bundles from publishing to download, cache, use and closing. Publish packs the
 * folder source into the folder server, Connect offers that folder under an address and
 * initializes the manager, and Load steps the world until one bundle is done. StartAgain restarts
 * the world but leaves the downloaded files in place, so a test connects again afterwards to see
 * what the cache provides. Most tests tell versions apart by the tag of the tree, "Old" or "New".
 */
#include "core/Persistent.h"
#include "core/RegisterCore.h"
#include "core/bundles/BundleAssets.h"
#include "core/bundles/DevelopmentBundleServer.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using Manager = AssetBundleDownloadManager;

// The bundle "maps/ice world" contains a scene and a tree. The tree's trunk is in the bundle "shared".
class BundlesTest : public TestWorld {
 protected:
  static constexpr const char* MAP = "maps/ice world";
  static constexpr const char* ADDRESS = "https://server.example/";

  // The fixture publishes a first version, so a test can connect at once.
  BundlesTest() {
    RegisterCore();
    source.Write("shared/bundle.json", "{}");
    source.Write("shared/templates/shared/Trunk.json", "{}");
    source.Write("maps/ice world/bundle.json", R"({"needs": ["shared"]})");
    source.Write("maps/ice world/scenes/Ice.json", R"({"children": ["templates/ice/Tree"]})");
    Publish("Old");
    Manager::OnAssetBundleDownloaded.Subscribe(&listener, [this](auto& name) { arrived.push_back(name); });
  }
  // The content folder is a global setting that OpensLocalBundlesWithoutServer changes, so it must
  // not remain for the next test.
  ~BundlesTest() override { SetContentFolder(""); }

  void Publish(const std::string& tag) {
    source.Write("maps/ice world/templates/ice/Tree.json",
                 R"({"children": ["templates/shared/Trunk"], "tag": ")" + tag + "\"}");
    ASSERT_TRUE(PackBundles(source, server, PLATFORM_NAME));
  }

  // Sets up the network on each call, because a test also calls this after a restart. Returns the
  // answer of the initialization, or false if none came while stepping.
  bool Connect() {
    world.Get<Connection>().simulatedReach = reach;
    world.Get<Network>().ServeFolder(ADDRESS, server);
    std::optional<bool> answer;
    Facade().Start(Facade().Initialize(ADDRESS, false, [&](bool is) { answer = is; }));
    StepUntil([&] { return answer.has_value(); });
    // Downloads that were reported during the initialization do not count for the test.
    arrived.clear();
    return answer.value_or(false);
  }

  void StartAgain() {
    Restart();
    // The resources are not part of the world. Templates left there could be found without opening
    // a bundle again.
    Resources::All().Clear();
  }

  BundleHandle Load(const std::string& name) {
    BundleHandle bundle = Manager::LoadAssetBundle(name);
    StepUntil([&] { return bundle.IsDone(); });
    return bundle;
  }

  static std::string TagOfTree(const BundleHandle& bundle) {
    // The file is named Tree, so this also shows that the lookup ignores case.
    const Template* tree = bundle.Find<Template>("tree");
    return tree ? tree->Root().tag : "no tree";
  }
  // The files of a bundle can be read as content just while it is open, so one of its files tells
  // the state.
  static bool IsOpen() { return ReadContent("scenes/Ice.json").has_value(); }
  static TobrinAssetBundleManager& Facade() { return *TobrinAssetBundleManager::Instance(); }

  // The folder above this one can serve as a content folder with local bundles, which
  // OpensLocalBundlesWithoutServer makes use of.
  Files source{Files::Data().Folder() / "game/bundles"};
  Files server{Files::Data().Folder() / "server"};
  Reach reach = Reach::LOCAL;
  std::vector<std::string> arrived;
  // Owns the subscription that fills arrived. It is declared after that list and therefore
  // destroyed before it.
  Owner listener;
};

TEST_F(BundlesTest, DownloadsOnceAndClosesWithLastHandle) {
  ASSERT_TRUE(Connect());
  // The queue closes its handle after the download, while the two handles below are still open.
  Facade().Start(Facade().LoadAssetBundlesIfNeeded({MAP}, {}));
  BundleHandle first = Manager::LoadAssetBundle(MAP);
  EXPECT_FALSE(first.IsDone());
  BundleHandle second = Load(MAP);
  Step(3);
  // Three requests for the map lead to one event per bundle, and the needed bundle is reported
  // too.
  EXPECT_EQ(arrived, (std::vector<std::string>{MAP, "shared"}));
  EXPECT_EQ(TagOfTree(first), "Old");
  first = {};
  EXPECT_TRUE(IsOpen());
  second = {};
  // The bundle shared was opened for the map alone, so it closes together with it.
  EXPECT_FALSE(IsOpen() || ReadContent("templates/shared/Trunk.json"));
}

TEST_F(BundlesTest, ReportsFailedDownloadAndCanRetry) {
  ASSERT_TRUE(Connect());
  // The map itself can still be downloaded, but it fails because a bundle that it needs is
  // missing.
  server.Move("shared", "aside");
  std::optional<bool> isThere;
  const auto note = [&](bool is) { isThere = is; };
  Facade().Start(Facade().LoadLevelAsync(MAP, "Ice", true, {}, note));
  StepUntil([&] { return isThere.has_value(); });
  EXPECT_EQ(isThere, false);
  EXPECT_FALSE(Facade().Downloading());

  server.Move("aside", "shared");
  isThere.reset();
  Facade().Start(Facade().LoadLevelAsync(MAP, "Ice", true, {}, note));
  StepUntil([&] { return isThere.has_value(); });
  EXPECT_TRUE(*isThere && world.FindNamed("Trunk") && IsOpen());
  world.UnloadScene("Ice");
  // The scene held the last handle, so unloading it closes the bundle.
  EXPECT_FALSE(IsOpen());
}

TEST_F(BundlesTest, LoadsCachedBundlesOffline) {
  reach = Reach::NONE;
  // Nothing is cached yet, so without a network there is neither a manifest nor a bundle.
  EXPECT_FALSE(Connect() || Facade().ManifestDownloaded() || Load(MAP).IsLoaded());
  reach = Reach::LOCAL;
  ASSERT_TRUE(Connect() && Load(MAP).IsLoaded());

  StartAgain();
  reach = Reach::NONE;
  // Connecting fails offline, yet the manifest is available because the previous run stored it.
  EXPECT_FALSE(Connect());
  EXPECT_TRUE(Facade().ManifestDownloaded());
  EXPECT_EQ(BundleAssets::GetAssetFromBundleSync<Template>(MAP, "Tree"), nullptr)
      << "the preferences do not list the bundle as downloaded yet";
  Preferences::All().SetInt(MAP, 1);
  EXPECT_NE(BundleAssets::GetAssetFromBundleSync<Template>(MAP, "Tree"), nullptr);
}

TEST_F(BundlesTest, KeepsOldVersionUntilNewOneIsComplete) {
  ASSERT_TRUE(Connect() && Load(MAP).IsLoaded());
  Preferences::All().SetInt(MAP, 1);
  Publish("New");
  // The manifest already announces the new version, but the bundle behind it is unusable. The
  // cached old version has to serve until a complete one arrives.
  server.Write(MAP, "garbage");
  ExpectError("not the expected version");
  StartAgain();
  ASSERT_TRUE(Connect());
  EXPECT_EQ(TagOfTree(Load(MAP)), "Old");

  Publish("New");
  StartAgain();
  ASSERT_TRUE(Connect());
  EXPECT_EQ(TagOfTree(Load(MAP)), "New");
  // One more start, after which the files of the replaced version must be gone: 3 content files
  // and 2 markers for each of the 2 bundles make 7.
  StartAgain();
  ASSERT_TRUE(Connect());
  EXPECT_EQ(Files::Data().List("bundles").size(), 7u)
      << "expected 3 content files and 2 marker files per bundle, without the old version";
}

TEST_F(BundlesTest, SwitchesToVersionPublishedDuringPlay) {
  ASSERT_TRUE(Connect() && Load("shared").IsLoaded());
  source.Write("shared/templates/shared/Trunk.json", R"({"tag": "New"})");
  // The manager still holds the manifest from before this publication, so the new map does not
  // match it at first. The error is expected, and the manager then has to fetch the new manifest
  // and succeed.
  Publish("New");
  ExpectError("not the expected version");
  const BundleHandle map = Load(MAP);
  EXPECT_EQ(TagOfTree(map), "New");
  // The old version of this bundle was loaded before, so it must be replaced together with the
  // map.
  EXPECT_EQ(Resources::All().Find<Template>("templates/shared/Trunk")->Root().tag, "New");
  StartAgain();
  reach = Reach::NONE;
  // The result is false without a network and does not matter. The point is that the new version
  // was stored.
  Connect();
  EXPECT_EQ(TagOfTree(Load(MAP)), "New");
}

TEST_F(BundlesTest, LimitsRequestsToFailingServer) {
  ASSERT_TRUE(Connect());
  std::vector<std::string> asked;
  int status = 200;
  // Answers with the real manifest but with garbage for the bundles, and notes each requested
  // name. The address arrives encoded, so it is decoded before the comparison.
  world.Get<Network>().SetRequestHandler(ADDRESS, [&](const WebRequest& request) -> WebResponse {
    const std::string name = UrlDecode(request.Address().substr(std::string(ADDRESS).size()));
    asked.push_back(name);
    return {status, name == PLATFORM_NAME ? server.Read(name).value() : "garbage"};
  });
  ExpectError("not the expected version");
  EXPECT_FALSE(Load("shared").IsLoaded());
  // Leaves time for further requests, which would then show up in the list.
  Step(5);
  // After the failed bundle, the manifest is requested once. It has not changed, so the bundle is
  // not tried again.
  EXPECT_EQ(asked, (std::vector<std::string>{"shared", PLATFORM_NAME}));

  // Status 0 stands for a server that does not answer. One more bundle request brings the count
  // from 2 to 3.
  status = 0;
  EXPECT_FALSE(Load("shared").IsLoaded());
  Step(5);
  EXPECT_EQ(asked.size(), 3) << "the manifest must not be requested from an unreachable server";
}

TEST_F(BundlesTest, DetectsDamagedBundleAndDownloadsItAgain) {
  ASSERT_TRUE(Connect() && Load(MAP).IsLoaded());
  // Changes the content but not the marker files, so the bundle still looks complete and the
  // damage has to be found by a check of the content.
  for (const std::string& file : Files::Data().List("bundles"))
    if (file.ends_with("Tree.json")) Files::Data().Write(file, R"({"tag": "Damaged"})");
  StartAgain();
  ASSERT_TRUE(Connect());
  // The damage is reported within two steps, before the test asks for the bundle.
  Step(2);
  EXPECT_TRUE(std::ranges::count(log, "The bundle maps/ice world is damaged"));
  EXPECT_EQ(TagOfTree(Load(MAP)), "Old");
}

TEST_F(BundlesTest, StoppedDownloadsRaiseNoEventAndCanRestart) {
  ASSERT_TRUE(Connect());
  const BundleHandle stopped = Manager::LoadAssetBundle(MAP);
  Facade().StopDownloads();
  Step(3);
  // A stopped handle counts as done, so code that waits for it does not wait forever, but it is
  // not loaded.
  EXPECT_TRUE(stopped.IsDone() && !stopped.IsLoaded() && arrived.empty());
  EXPECT_TRUE(Load(MAP).IsLoaded());
}

TEST_F(BundlesTest, ChoosesActiveVariantOrFirst) {
  source.Write("music.high/bundle.json", "{}");
  source.Write("music.low/bundle.json", "{}");
  Publish("Old");
  ASSERT_TRUE(Connect());
  // Without active variants the first one is taken, here high before low.
  EXPECT_EQ(Manager::Current().RemapVariantName("music"), "music.high");
  // The order is the priority. No bundle has the variant tiny, so low wins, even over a request
  // that names high.
  Manager::Current().ActiveVariants = {"tiny", "low", "high"};
  EXPECT_EQ(Manager::Current().RemapVariantName("music.high"), "music.low");
}

TEST_F(BundlesTest, OpensLocalBundlesWithoutServer) {
  SetContentFolder(source.Folder().parent_path());
  Component& stays = Facade();
  Component& leaves = world.NewObject("Asker").Add<Persistent>();
  const Template* tree = nullptr;
  BundleAssets::GetAssetFromBundleAsync<Template>(stays, MAP, "Tree", [&](auto* found) { tree = found; });
  // The object that asks is destroyed before the answer, so its callback must not run. An unknown
  // bundle does not call back either.
  BundleAssets::GetAssetFromBundleAsync<Template>(leaves, MAP, "Tree", [](auto*) { ADD_FAILURE(); });
  BundleAssets::GetAssetFromBundleAsync<Template>(stays, "unknown", "Tree", [](auto*) { ADD_FAILURE(); });
  leaves.Object().DestroyNow();
  // The answer comes in a later step, even for a local bundle.
  EXPECT_EQ(tree, nullptr);
  Step(2);
  EXPECT_TRUE(tree && IsOpen());

  Files(source.Folder().parent_path()).Write("scenes/Next.json", R"({"children": []})");
  world.LoadScene("Next");
  Step();
  // The bundle stays open for the scene in which it was requested and closes with the change to
  // the next.
  EXPECT_FALSE(IsOpen());
}

TEST_F(BundlesTest, UsesDevelopmentServerOnlyIfSet) {
  ASSERT_TRUE(Connect());
  ExpectError("Development Server URL could not be found.");
  SetDevelopmentAssetBundleServer();
  // Without the setting, the error is reported and the address from Connect stays in use.
  EXPECT_EQ(Manager::Current().BaseDownloadingURL(), ADDRESS);

  world.Get<Network>().ServeFolder("https://own.example/", server);
  // The space, the line break and the missing slash at the end are intended: the address must be
  // trimmed and completed.
  world.Get<ServiceSettings>().Set("bundleTrialServer", " https://own.example\n");
  SetDevelopmentAssetBundleServer();
  EXPECT_EQ(Manager::Current().BaseDownloadingURL(), "https://own.example/");
  EXPECT_EQ(TagOfTree(Load(MAP)), "Old");
}

}  // namespace
}  // namespace qv
