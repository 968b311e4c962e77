/*
 * Follows one component through its life in a plain world: hooks and a routine append lines to a
 * shared list until the routine destroys its own object. The list is printed at the end, and the
 * expectations cover the clone's name and the reference to the destroyed component.
 */
#include <gtest/gtest.h>

#include "platform/object/World.h"

using namespace qv;

namespace {

std::vector<std::string> said;

struct Speaker : Component {
  void WhenCreated() override { said.push_back(Object().name + " created"); }
  void WhenEnabled() override { said.push_back(Object().name + " enabled"); }
  void WhenStarted() override {
    said.push_back(Object().name + " started");
    Start(Talk());
  }
  void EachFrame() override { said.push_back(Object().name + " frame"); }
  void WhenDisabled() override { said.push_back(Object().name + " disabled"); }
  void WhenDestroyed() override { said.push_back(Object().name + " destroyed"); }
  Routine Talk() {
    said.push_back("talk 0");
    co_await NextFrame();
    said.push_back("talk 1");
    co_await Frames(2);
    said.push_back("talk 3");
    co_await Seconds(0.5f);
    said.push_back("talk later");
    Object().Destroy();
    co_await EndOfFrame();
    said.push_back("never");
  }
};

}  // namespace

TEST(Smoke, LifeOfAComponent) {
  World world;
  SceneObject& object = world.NewObject("A");
  Ref<Speaker> speaker = object.Add<Speaker>();
  SceneObject& copy = world.Instantiate(object);
  EXPECT_EQ(copy.name, "A(Clone)");
  copy.DestroyNow();
  // The routine waits for 1 + 2 frames and then 0.5 seconds before it destroys its object, so
  // these steps must cover more than that.
  for (int i = 0; i < 40; ++i) world.Step();
  for (auto& line : said) printf("%s\n", line.c_str());
  EXPECT_FALSE(speaker);
  EXPECT_TRUE(speaker.Remains());
}
