/*
 * Tests three ways to reach an object without passing it around: singletons that Instance()
 * creates on demand, pointers stored by type in Service, and classes that RegisterHelper creates
 * by name. The singleton tests drive the lifetime of a Captain through scene changes, destruction
 * and a restart of the world.
 */
#include "core/Persistent.h"
#include "core/RegisterHelper.h"
#include "core/Service.h"
#include "core/Singleton.h"
#include "platform/describe/Describe.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

struct Captain : Singleton<Captain> {
  std::function<void()> atTheEnd;
  // The callback runs before the instance is released, so it sees what other code would see in the
  // middle of the destruction.
  void WhenDestroyed() override {
    if (atTheEnd) atTheEnd();
    ReleaseInstance();
  }
};

class SingletonTest : public TestWorld {
 protected:
  SingletonTest() {
    // Reports success without building anything, so a scene of any name can be loaded and is
    // empty.
    world.buildScene = [](Scene&) { return true; };
  }
  void ChangeScene() {
    world.LoadScene("elsewhere");
    // The requested scene change is carried out during this step.
    Step();
  }
};

TEST_F(SingletonTest, IsCreatedOnceAndDestroyedWithScene) {
  EXPECT_FALSE(Captain::IsInstanceValid());
  Captain* first = Captain::Instance();
  EXPECT_EQ(first->Object().name, "Captain");
  EXPECT_EQ(Captain::Instance(), first);
  EXPECT_TRUE(Captain::IsInstanceValid());
  // A Ref turns false when its object is destroyed, which the plain pointer could not show.
  Ref<Captain> old = first;
  ChangeScene();
  EXPECT_FALSE(old);
  EXPECT_FALSE(Captain::IsInstanceValid());
  EXPECT_NE(Captain::Instance(), nullptr);
}

TEST_F(SingletonTest, SurvivesSceneChangeIfPersistent) {
  SceneObject& object = world.NewObject("Bridge");
  object.Add<Persistent>();
  Ref<Captain> captain = object.Add<Captain>();
  ChangeScene();
  ASSERT_TRUE(captain);
  EXPECT_EQ(Captain::Instance(), captain.Get());
}

TEST_F(SingletonTest, ReportsDuplicateAndFallsBackToRemainingInstance) {
  SceneObject& first = world.NewObject("First");
  first.Add<Captain>();
  Captain& second = world.NewObject("Second").Add<Captain>();
  // The first call that meets two instances throws. The next one returns the first instance, and
  // after its destruction the second takes over.
  EXPECT_THROW(Captain::Instance(), std::logic_error);
  EXPECT_EQ(Captain::Instance(), first.Find<Captain>());
  first.DestroyNow();
  EXPECT_EQ(Captain::Instance(), &second);
}

TEST_F(SingletonTest, IsNotCreatedDuringShutdown) {
  Captain* captain = Captain::Instance();
  bool wasTold = false, couldComeBack = false;
  captain->OnBeforeApplicationQuit.Subscribe(captain, [&] { wasTold = Captain::Instance() == captain; });
  // Asks for the instance too, because that call would normally create a new one. Neither way may
  // succeed during shutdown.
  captain->atTheEnd = [&] { couldComeBack = Captain::IsInstanceValid() || Captain::Instance(); };
  Restart();
  EXPECT_TRUE(wasTold);
  EXPECT_FALSE(couldComeBack);
  EXPECT_FALSE(Captain::IsInstanceValid());
}

TEST(ServiceTest, StoresOneObjectPerType) {
  int number = 3;
  Service::Set(&number);
  EXPECT_EQ(Service::Get<int>(), &number);
  EXPECT_FALSE(Service::IsSet<float>());
  // A second object of the same type is refused, even if it is the same pointer. ResetAll makes
  // the type free again.
  EXPECT_THROW(Service::Set(&number), std::logic_error);
  Service::ResetAll();
  EXPECT_FALSE(Service::IsSet<int>());
  Service::Set(&number);
  // Service must not keep the address of a local variable after the test.
  Service::ResetAll();
}

struct Robot {
  virtual ~Robot() = default;
};
struct Digger : Robot {
  static void Describe(ClassDescription& is) { is.Named("Digger"); }
};

TEST(RegisterHelperTest, InstantiatesOnlyRegisteredClasses) {
  using Robots = RegisterHelper<Robot>;
  ClassRegistry<Robot>::All().Add<Digger>();
  // Turns a family into a class name: "Digg" becomes "Digger", the name given in Describe, while
  // "Fly" becomes "Flyer", which no class has.
  auto digger = [](const std::string& family) { return family + "er"; };
  // An entry in the ClassRegistry is not enough. The class can be created after AutoRegister has
  // taken it over, until UnRegister removes it.
  EXPECT_THROW(Robots::Instantiate("Digg", digger), std::logic_error);
  Robots::AutoRegister();
  EXPECT_NE(dynamic_cast<Digger*>(Robots::Instantiate("Digg", digger).get()), nullptr);
  EXPECT_THROW(Robots::Instantiate("Fly", digger), std::logic_error);
  Robots::UnRegister("Digger");
  EXPECT_THROW(Robots::Instantiate("Digg", digger), std::logic_error);
}

}  // namespace
}  // namespace qv
