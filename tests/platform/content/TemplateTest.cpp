/*
 * Tests how JSON files become templates and scenes, and how copies of a template are made. Each
 * test writes files into a content folder of its own and looks them up by path. Two small
 * component classes have references of different kinds: to a component, to an interface, to
 * another template and to a list of objects. The checks follow these references, which must lead
 * to objects within the same copy, and compare the errors for files with mistakes.
 */
#include <gtest/gtest.h>

#include "platform/content/ContentFolder.h"
#include "platform/content/Template.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Files.h"
#include "support/TestWorld.h"

namespace qv {

namespace {

// Not a component, so a reference to it can only be filled by finding a component that also has
// this base class.
struct Turning {
  virtual ~Turning() = default;
};

struct Tyre : Component, Turning {
  float speed = 1;
  std::vector<Ref<SceneObject>> targets;
  static void Describe(ClassDescription& is) {
    is.Named("Tyre");
    is.Field("speed", &Tyre::speed);
    is.Field("targets", &Tyre::targets);
  }
};

struct Car : Component {
  Ref<Tyre> wheel;
  Ref<Tyre> own;
  Ref<Car> next;
  Ref<Turning> turning;
  int seats = 4;
  // Keeps the value that the other field has when the component is created, which shows whether
  // the fields are read before that call.
  int seatsWhenCreated = 0;
  void WhenCreated() override { seatsWhenCreated = seats; }
  static void Describe(ClassDescription& is) {
    is.Named("Car");
    is.Field("wheel", &Car::wheel);
    // No file in these tests sets this field. It is filled from the objects of the tree, and in
    // the car that is the left tyre, the same one that "wheel" names.
    is.Field("own", &Car::own, ClassDescription::FROM_TREE);
    is.Field("next", &Car::next);
    is.Field("turning", &Car::turning);
    is.Field("seats", &Car::seats);
  }
};

class TemplateTest : public TestWorld {
 protected:
  TemplateTest() {
    // "Coach" is a second name for Car. The file below uses it, while descriptions show "Car".
    ClassRegistry<Component>::All().Add<Tyre>().Add<Car>({"Coach"});
    AddContentFolder(files.Folder());
  }
  ~TemplateTest() override { RemoveContentFolder(files.Folder()); }

  // A content folder for this test. It is in the data folder, which no other test uses.
  Files files{Files::Data().Folder() / "content"};
};

// Paths start at the object that contains them: "./Axis/Left" goes down from the car, and
// "../Left" goes from the right wheel to its sibling. A single "/" is the root, here the car
// itself.
constexpr const char* CAR = R"({
  // The smallest car that drives.
  "tag": "Vehicle", "at": [1, 2], "scale": 2,
  "components": [{"is": "Coach", "seats": 5, "wheel": "./Axis/Left", "turning": "./Axis/Right"}],
  "children": [
    {"name": "Axis", "active": false, "children": [
      {"name": "Left", "angles": 90, "components": ["Tyre"]},
      {"name": "Right", "components": [{"is": "Tyre", "enabled": false, "speed": 3, "targets": ["../Left", "/"]}]}
    ]}
  ]
})";

}  // namespace

TEST_F(TemplateTest, CopiesReferToTheirOwnObjects) {
  files.Write("templates/car.json", CAR);
  Car* car = FindTemplate<Car>("templates/car");
  ASSERT_TRUE(car);
  // A second lookup must return the same object instead of building the template again.
  EXPECT_EQ(FindTemplate<Car>("templates/car"), car);
  // The tyres are on descendants, and only the root's own components count here.
  EXPECT_EQ(FindTemplate<Tyre>("templates/car"), nullptr);
  EXPECT_EQ(car->seats, 5);
  // The template itself is never told that it was created, so this is still 0. In the copy the
  // call comes after the fields have been set, which gives 5.
  EXPECT_EQ(car->seatsWhenCreated, 0);
  EXPECT_EQ(car->Object().tag, "Vehicle");
  EXPECT_EQ(car->Object().Describe(),
            "car [Car]\n  Axis (inactive) []\n    Left [Tyre]\n    Right [Tyre (off)]\n");

  SceneObject& copy = world.Instantiate(car->Object());
  Car& copied = *copy.Find<Car>();
  EXPECT_EQ(copied.seatsWhenCreated, 5);
  EXPECT_EQ(copy.Place().Position(), vec3(1, 2, 0));
  EXPECT_EQ(&copied.wheel->Object(), copy.Child("Axis/Left"));
  EXPECT_EQ(copied.own, copied.wheel);
  Tyre& right = *copy.Child("Axis/Right")->Find<Tyre>();
  EXPECT_EQ(copied.turning.Get(), &right);
  ASSERT_EQ(right.targets.size(), 2u);
  EXPECT_EQ(right.targets[0].Get(), copy.Child("Axis/Left"));
  EXPECT_EQ(right.targets[1].Get(), &copy);
}

TEST_F(TemplateTest, CanBeNestedWithOverrides) {
  files.Write("templates/car.json", CAR);
  // The keys in "with" are paths from the root of the nested template: a field of a component, a
  // field of a child, and one element of a list. "../../../car" leads from Right over Axis and
  // Last to the train, and then to its first car. The new child is added to those that Axis
  // already has.
  files.Write("templates/train.json", R"({"children": [
    "templates/car",
    {"name": "Last", "template": "templates/car", "active": false,
     "with": {"Car.seats": 9, "Axis/active": true, "Axis/Right/Tyre.targets.1": "../../../car",
              "Axis/children": [{"name": "Bell"}]}}
  ]})");
  SceneObject* train = FindTemplate("templates/train");
  ASSERT_TRUE(train);
  EXPECT_EQ(
      train->Describe(),
      "train []\n"
      "  car [Car]\n    Axis (inactive) []\n      Left [Tyre]\n      Right [Tyre (off)]\n"
      "  Last (inactive) [Car]\n    Axis []\n      Left [Tyre]\n      Right [Tyre (off)]\n      Bell []\n");
  SceneObject& last = *train->Child("Last");
  EXPECT_EQ(last.Find<Car>()->seats, 9);
  EXPECT_EQ(train->Child("car")->Find<Car>()->seats, 5);
  auto& targets = last.Child("Axis/Right")->Find<Tyre>()->targets;
  // Only element 1 was replaced. Element 0 must still lead to the left wheel of the same copy.
  EXPECT_EQ(targets[0].Get(), last.Child("Axis/Left"));
  EXPECT_EQ(targets[1].Get(), train->Child("car"));
}

TEST_F(TemplateTest, AllowsMutualReferencesButNoSelfContainment) {
  files.Write("templates/a.json", R"({"components": [{"is": "Car", "next": "templates/b"}]})");
  files.Write("templates/b.json", R"({"components": [{"is": "Car", "next": "templates/a"}]})");
  Car* a = FindTemplate<Car>("templates/a");
  // Each template refers to the other, so the first must already be available while the second is
  // being read.
  EXPECT_EQ(a->next->next.Get(), a);

  // Unlike a reference, a child is a copy, so this template would never end. The child is left out
  // and the rest stays usable.
  files.Write("templates/snake.json", R"({"children": ["templates/snake"]})");
  ExpectError(
      "templates/snake.json: children[0]: template \"templates/snake\" not found, or it contains itself");
  EXPECT_EQ(FindTemplate("templates/snake")->ChildCount(), 0);
}

TEST_F(TemplateTest, ReportsUnknownNamesWithPosition) {
  // None of these mistakes stops the reading. Each one is reported with its position, and the
  // template still gets its Car.
  files.Write("templates/bad.json", R"({"colour": 1, "components": [
    "Boat", {"is": "Car", "seets": 1, "wheel": "./Axis", "next": "templates/none"}], "layer": "Moon"})");
  ExpectError("templates/bad.json: colour: unknown field");
  ExpectError("templates/bad.json: layer: unknown render layer \"Moon\"");
  ExpectError("templates/bad.json: components[0]: unknown class \"Boat\"");
  ExpectError("templates/bad.json: components[1].seets: unknown field in Car");
  ExpectError("templates/bad.json: components[1].wheel: object \"./Axis\" not found");
  ExpectError("templates/bad.json: components[1].next: template \"templates/none\" not found");
  EXPECT_TRUE(FindTemplate<Car>("templates/bad"));

  files.Write("templates/broken.json", "{\"name\": \"x\"\n \"tag\": 1}");
  ExpectError("templates/broken.json: parse error at line 2");
  EXPECT_FALSE(FindTemplate("templates/broken"));
  ExpectError("Cannot read \"../templates/bad.json\": the path is outside the allowed folder");
  EXPECT_FALSE(FindTemplate("../templates/bad"));
}

TEST_F(TemplateTest, LoadsScenesByName) {
  files.Write("templates/car.json", CAR);
  // The sign refers to an object that comes after it in the file, so references can only be
  // resolved once the scene's objects exist. In a scene, "/First" names one of the roots.
  files.Write("scenes/1_Road.json", R"({"children": [
    {"name": "Sign", "components": [{"is": "Car", "next": "/First"}]},
    {"name": "First", "template": "templates/car"}
  ]})");
  world.LoadScene("1_Road");
  Step();
  ASSERT_EQ(world.ActiveScene().name, "1_Road");
  EXPECT_EQ(&world.FindNamed("Sign")->Find<Car>()->next->Object(), world.FindNamed("First"));

  // A scene that cannot be loaded must leave the current one active.
  ExpectError("The scene \"2_Sea\" could not be loaded");
  world.LoadScene("2_Sea");
  Step();
  EXPECT_EQ(world.ActiveScene().name, "1_Road");
}

}  // namespace qv
