#pragma once

#include <mutex>
#include <nlohmann/json.hpp>

#include "app/QVManager.h"
#include "app/updates/BundlesController.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/PelmarResourcesController.h"
#include "data/config/DataConf.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/describe/Describe.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "save/QVMemoryCard.h"
#include "startup/RegisterGame.h"
#include "support/LoopbackServer.h"
#include "support/TestWorld.h"

namespace qv {

// A start-up that only has the stages that load content.
class ContentStartUp : public Component, public IStartUp {
 public:
  static void Describe(ClassDescription& is) { is.Named("ContentStartUp"); }

  Routine InitAsyncQVManager() override {
    ++runs;
    QVManager& root = *QVManager::Instance();
    co_await root.externalDataController->InitComponent();
    isRefused = !root.externalDataController->externalDataReady;
    if (isRefused) co_return;
    root.memoryCard->InitComponent();
    root.externalDataController->ListenForResources();
    co_await root.externalDataController->WaitForData();
    co_await root.CheckReady();
    Preferences::All().SetText(QVManager::APP_VERSION_KEY, QVManager::Version());
  }

  int runs = 0;
  bool isRefused = false;  // whether the game's own files could not be read
};

// Test fixture for downloading content: a QVManager with its content controllers, and a real web server with
// a copy of what the build publishes.
class ContentDownloadTest : public TestWorld {
 protected:
  using Reply = LoopbackServer::Reply;
  using Fault = std::function<void(const std::string& file, Reply& reply)>;

  ContentDownloadTest() {
    RegisterGame();
    std::filesystem::remove_all(outside);  // in case an aborted run had the same process id
    std::filesystem::create_directories(server.Folder());
    const std::filesystem::path built = std::filesystem::path(ContentFile("")) / "../server" / ROOT.substr(1);
    for (const char* folder : {"Json", "Levels", "Translation", "Pelmar"})
      std::filesystem::copy(built.lexically_normal() / folder, server.Folder() / folder,
                            std::filesystem::copy_options::recursive);
    PublishBundles();
  }
  ~ContentDownloadTest() override {
    http.reset();
    std::filesystem::remove_all(outside);
    DataConf::active = {};
  }

  // ---- The server ----

  void PublishBundles() {
    ASSERT_TRUE(PackBundles(bundles, Files(server.Folder() / "Bundles"), PLATFORM_NAME));
  }

  void Edit(const std::string& file, const std::function<void(Json&)>& change) {
    Json json = Json::parse(server.Read(file).value(), nullptr, true, true);
    change(json);
    server.Write(file, json.dump());
  }

  // Modifies all responses of the server from now on.
  void SetServerFault(Fault newFault) {
    const std::lock_guard lock(guard);
    fault = std::move(newFault);
  }

  int TimesAsked(const std::string& file) {
    const std::lock_guard lock(guard);
    return static_cast<int>(std::ranges::count(asked, file));
  }

  // ---- The game ----

  // Closes the game and starts it again. The start-up is still running when this returns.
  void Launch() {
    Restart();
    Resources::All().Clear();
    DataConf::active = {};
    world.Get<Network>().SimulateReach(Reach::LOCAL);
    if (isOffline) world.Get<Connection>().simulatedReach = Reach::NONE;
    if (!address.empty()) world.Get<ServiceSettings>().Set("contentServer", address);
    world.Get<Device>().simulatedFreeSpace = freeSpace;

    SceneObject& object = world.NewObject("QVManager");
    object.SetActive(false);
    world.KeepAcrossScenes(object);
    root = object.Add<QVManager>();
    root->memoryCard = object.Add<QVMemoryCard>();
    root->externalDataController = object.Add<ExternalDataController>();
    root->externalDataController->bundlesController = updates = object.Add<BundlesController>();
    root->externalDataController->pelmarResourcesController = object.Add<PelmarResourcesController>();
    startUp = object.Add<ContentStartUp>();
    object.SetActive(true);
  }

  // Restarts the game and waits until it is ready. Returns how many seconds this took on the game's clock.
  double Boot() {
    Launch();
    if (skipsWaitForResources) {
      Await([&] { return root->externalDataController->externalDataReady; });
      StepUntil([] { return QVManager::IsReady(); });
    }
    Await([] { return QVManager::IsReady(); });
    return world.clock.realTime;
  }

  // Runs frames until the condition holds. The game's clock is slow while the server answers, so that no
  // timeout depends on the speed of this machine, and fast once the server has left a request unanswered.
  template <class Condition>
  void Await(Condition condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!condition()) {
      ASSERT_LT(std::chrono::steady_clock::now(), end) << "the condition did not hold within 60 seconds";
      world.Step(isClockFast ? 0.05f : 0.0002f);
      usleep(200);
    }
  }

  // Waits until the level packs have been checked and the manifest has arrived or failed.
  void AwaitBackground() {
    RoutineRef again = updates->Start(updates->LoadOnlineData());
    Await([&] { return !again.IsRunning(); });
  }

  const std::string ROOT = "/qvpb/" + GameVersion() + "/Linux/Production/";
  const std::filesystem::path outside = Files::Data().Folder().string() + "-outside";
  Files server{outside / "server"};
  Files bundles{outside / "bundles"};

  Ref<QVManager> root;
  Ref<BundlesController> updates;
  Ref<ContentStartUp> startUp;
  bool isOffline = false;
  bool skipsWaitForResources = false;  // for servers that never send remote resources
  std::atomic<bool> isClockFast = false;
  std::optional<std::uint64_t> freeSpace;

 private:
  Reply Answer(const std::string& path) {
    const std::lock_guard lock(guard);
    if (!path.starts_with(ROOT)) return {404};
    const std::string file = UrlDecode(path.substr(ROOT.size()));
    asked.push_back(file);
    std::optional<std::string> content = server.Read(file);
    Reply reply{content ? 200 : 404, content.value_or("")};
    if (fault) fault(file, reply);
    if (reply.manner == Reply::SILENT) isClockFast = true;
    return reply;
  }

  std::mutex guard;
  Fault fault;
  std::vector<std::string> asked;
  std::optional<LoopbackServer> http{std::in_place, [this](auto& path, auto&) { return Answer(path); }};

 protected:
  std::string address = http->At("/qvpb");  // if empty, the game's own setting applies
};

}  // namespace qv
