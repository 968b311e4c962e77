/*
 * Tests bundles from packing to use: source folders are packed into a server folder, fetched
 * through the network, cached on disk and opened to provide templates and scenes. The fixture
 * packs two bundles, of which "maps/moon" needs "shared", and reads the manifest that gives the
 * hash of each. Fetching takes several frames, so the fixture steps the world until a routine has
 * stored its result. The later tests damage the server, the cache or the disk between two fetches.
 */
#include <gtest/gtest.h>

#include <optional>

#include "platform/content/Bundle.h"
#include "platform/content/BundleManifest.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/network/Network.h"
#include "platform/storage/FailingDisk.h"
#include "platform/storage/Files.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

constexpr const char* ADDRESS = "https://server/Bundles/";

struct Fetcher : Component {
  std::unique_ptr<Bundle> bundle;
  std::string error;
  int fetched = 0;
  Routine Fetch(std::string name, std::string hash) {
    BundleRequest request(ADDRESS + name, name, hash);
    co_await request;
    // The result and the error are stored before the count goes up, because the count tells the
    // waiting test that both are ready.
    bundle = request.Take();
    error = request.Error();
    ++fetched;
  }
};

class BundleTest : public TestWorld {
 protected:
  // The template Kimara has the wheel of the other bundle as a child, which is why the moon bundle
  // declares that it needs "shared". The manifest is read back from the packed files, so the tests
  // use the hashes that a client would see.
  BundleTest() {
    Files& data = Files::Data();
    data.Write("source/shared/bundle.json", "{}");
    data.Write("source/shared/templates/wheel.json", R"({"tag": "Round"})");
    data.Write("source/maps/moon/bundle.json", R"({"needs": ["shared"]})");
    data.Write("source/maps/moon/templates/moon/Kimara.json", R"({"children": ["templates/wheel"]})");
    data.Write("source/maps/moon/scenes/Moon.json", R"({"children": ["templates/moon/Kimara"]})");
    Files server(*data.PathOf("server"));
    EXPECT_TRUE(PackBundles(Files(*data.PathOf("source")), server, "Desktop"));
    manifest = *BundleManifest::Read(server.Read("Desktop").value());
    world.Get<Network>().ServeFolder(ADDRESS, server);
  }

  std::unique_ptr<Bundle> Fetch(const std::string& name, const std::string& hash) {
    fetcher.Start(fetcher.Fetch(name, hash));
    // Comparing with a running total makes each call wait for its own request and not take an
    // earlier one for it.
    StepUntil([&] { return fetcher.fetched == expected; });
    ++expected;
    return std::move(fetcher.bundle);
  }

  BundleManifest manifest;
  Fetcher& fetcher = world.NewObject("Fetcher").Add<Fetcher>();
  int expected = 1;
};

}  // namespace

TEST_F(BundleTest, ProvidesContentUntilClosed) {
  EXPECT_EQ(manifest.AllDependencies("maps/moon"), std::vector<std::string>{"shared"});
  // The template must not be found yet, or finding it later would not show that the bundle
  // provides it.
  EXPECT_FALSE(FindTemplate("templates/moon/Kimara"));

  auto shared = Fetch("shared", manifest.Find("shared")->hash);
  auto moon = Fetch("maps/moon", manifest.Find("maps/moon")->hash);
  ASSERT_TRUE(shared && moon);
  // The file is named Kimara.json in a subfolder, so this name matches without the folder and
  // regardless of case.
  const Template* kimara = moon->Find<Template>("kimara");
  ASSERT_TRUE(kimara);
  EXPECT_EQ(kimara->Root().Child("wheel")->tag, "Round");
  // The wheel is part of Kimara, but it belongs to the other bundle, and this one must only list
  // its own content.
  EXPECT_FALSE(moon->Find<Template>("wheel"));
  world.LoadScene("Moon", LoadMode::ADDITIVE);
  Step();
  EXPECT_TRUE(world.FindNamed("Kimara"));

  moon.reset();
  // A template that was already loaded stays valid at the same address after its bundle is closed.
  // The scene has to be looked up in the bundle again and is no longer found.
  EXPECT_EQ(FindTemplate("templates/moon/Kimara"), &kimara->Root());
  ExpectError("The scene \"Moon\" could not be loaded");
  world.LoadScene("Moon", LoadMode::ADDITIVE);
  Step();
}

TEST_F(BundleTest, IgnoresEditorBackupFiles) {
  // The source now lies below a folder whose name starts with a dot. Such names must be ignored
  // only inside the source, not in the path that leads to it.
  Files::Data().Move("source", ".games/source");
  const Files source(*Files::Data().PathOf(".games/source")), server(*Files::Data().PathOf("server"));
  const std::vector<std::string> files = ListContent(source);
  EXPECT_EQ(files.size(), 5u);
  for (const char* name :
       {"maps/moon/templates/moon/.Kimara.json.swp", "maps/moon/.~lock.texts.csv#",
        "shared/templates/#wheel.json#", "shared/templates/wheel.json~", "shared/art/Thumbs.db",
        "shared/templates/wheel.json.orig", "shared/bundle.json.rej", "shared/bundle.json.bak",
        "maps/moon.bak/bundle.json", ".idea/bundle.json"})
    source.Write(name, "nonsense");
  EXPECT_EQ(ListContent(source), files);
  EXPECT_TRUE(PackBundles(source, server, "Desktop"));
  // The new manifest equals that of the fixture, so neither the move nor the ignored files have
  // changed a hash.
  EXPECT_EQ(server.Read("Desktop"), manifest.Write());
}

TEST_F(BundleTest, DownloadsEachVersionOnceAndRejectsWrongOnes) {
  std::string hash = manifest.Find("shared")->hash;
  EXPECT_TRUE(Fetch("shared", hash));
  // With the file gone from the server, the second fetch can only succeed from the cache.
  Files::Data().Remove("server/shared");
  EXPECT_TRUE(Fetch("shared", hash));

  Bundle::ClearCache();
  EXPECT_FALSE(Fetch("shared", hash));
  EXPECT_NE(fetcher.error, "");

  // The download now succeeds, but its content does not match the requested hash.
  Files::Data().Write("server/shared", "nonsense");
  ExpectError("The bundle \"shared\" is not the expected version");
  EXPECT_FALSE(Fetch("shared", hash));
  EXPECT_EQ(fetcher.error, "shared is not a valid bundle");
}

TEST_F(BundleTest, IsMarkedCompleteOnceWrittenToDisk) {
  const std::string hash = manifest.Find("shared")->hash;
  const std::filesystem::path mark = Files::Data().Folder() / "bundles" / hash / "complete";
  Files::WaitUntilWritten();
  // Writing to disk fails for as long as this object exists.
  std::optional<FailingDisk> disk(std::in_place);
  ExpectError("complete\" to disk");
  EXPECT_TRUE(Fetch("shared", hash));
  Files::WaitUntilWritten();
  EXPECT_FALSE(std::filesystem::exists(mark));
  // The fetch is not repeated after this, so the mark can only appear if the failed write is tried
  // again.
  disk.reset();
  Files::WaitUntilWritten();
  EXPECT_TRUE(std::filesystem::exists(mark));
  Step();
}

TEST_F(BundleTest, ReplacesIncompleteBundleWhileDiskFails) {
  const std::string hash = manifest.Find("shared")->hash;
  // Imitates a download that was interrupted: the JSON ends in the middle of a word, and there is
  // no "complete" file beside it.
  Files::Data().WriteQuickly("bundles/" + hash + "/templates/wheel.json", R"({"tag": "Ro)");
  Files::WaitUntilWritten();
  std::optional<FailingDisk> disk(std::in_place);
  ExpectError("other\" to disk");
  // Makes a write fail before the fetch, so that the disk is already known to be failing when the
  // bundle arrives.
  Files::Data().Write("other", "");
  Files::WaitUntilWritten();
  const auto shared = Fetch("shared", hash);
  ASSERT_TRUE(shared);
  // "Round" shows that the fetched content is used, although the cut-off file could not be
  // replaced on disk.
  EXPECT_EQ(shared->Find<Template>("wheel")->Root().tag, "Round");
  disk.reset();
  Files::WaitUntilWritten();
  Step();
}

TEST_F(BundleTest, KeepsBundleWhoseNameIsUnreadable) {
  const std::string hash = manifest.Find("shared")->hash;
  EXPECT_TRUE(Fetch("shared", hash));
  const std::string name = "bundles/" + hash + "/complete";
  Files::Data().Move(name, "kept");
  // A symbolic link to itself exists, but cannot be read.
  std::filesystem::create_symlink("complete", Files::Data().Folder() / name);
  // The empty manifest lists no bundle at all, so only the unreadable mark can keep this one from
  // being removed. Once the real mark is back in place, the bundle must open from the cache.
  Bundle::ForgetReplaced(BundleManifest());
  Files::Data().Move("kept", name);
  EXPECT_TRUE(Bundle::OpenAnyCached("shared"));
}

}  // namespace qv
