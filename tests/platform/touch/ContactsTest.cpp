/*
 * Checks which boxes touch, in which order their objects hear of it, and what a ray hits. Place
 * creates objects with a Box and a ContactRecorder, whose callbacks append lines to the shared
 * Probe::trace. A test moves or changes boxes, calls Step and compares Trace() with the expected
 * lines. Reactions let a test interfere in the middle of a notification. Picking needs no Step:
 * changes to a box count at once.
 */
#include "platform/Probe.h"
#include "platform/touch/Contact.h"
#include "platform/touch/Contacts.h"

using namespace qv;

namespace {

// Records its contacts.
struct ContactRecorder : Component {
  void WhenTouched(const Contact& contact) override { Note(contact, "meets"); }
  void WhileTouching(const Contact& contact) override { Note(contact, "feels"); }
  void WhenSeparated(const Contact& contact) override { Note(contact, "leaves"); }
  // Writes a line such as "Bomb meets Tile" and then runs the reaction registered for exactly this
  // line.
  void Note(const Contact& contact, const std::string& what) {
    std::string line = Object().name + " " + what + " " + contact.object.name;
    Probe::trace += (Probe::trace.empty() ? "" : ", ") + line;
    // The reaction is called through a copy and comes last, because it may destroy the object of
    // this very recorder; no member may be used after it.
    if (auto found = reactions.find(line); found != reactions.end()) std::function(found->second)();
  }
  static inline std::map<std::string, std::function<void()>> reactions;
};

class ContactsTest : public ProbeTest {
 protected:
  // The map is static and outlives each test. Its functions refer to local variables of the test
  // that added them, so they must not remain for the next one.
  ContactsTest() { ContactRecorder::reactions.clear(); }

  // Creates an object with a box of size 0.9, like the cells of the board.
  Box& Place(const std::string& name, vec3 position, bool isVolume = false) {
    SceneObject& object = world.NewObject(name);
    object.Place().SetPosition(position);
    object.Add<ContactRecorder>().SetEnabled(false);  // disabled components also receive contacts
    Box& box = object.Add<Box>();
    box.size = vec3(0.9f);
    // Contacts need at least one trigger in the pair: two ordinary boxes may overlap without any
    // report.
    box.isTrigger = isVolume;
    return box;
  }
  Contacts& contacts = world.Get<Contacts>();
};

}  // namespace

TEST_F(ContactsTest, ReportsStartDurationAndEndOfContact) {
  Place("Tile", {0, 0, 0});
  SceneObject& bomb = Place("Bomb", {3, 0, 0}, true).Object();
  Step();
  EXPECT_EQ(Trace(), "");
  // Boxes of size 0.9 reach 0.45 to each side, so a distance of 0.95 leaves a gap of 0.05, whereas
  // 0.5 below makes them overlap by 0.4.
  bomb.Place().SetPosition({0.95f, 0, 0});
  Step();
  EXPECT_EQ(Trace(), "") << "adjacent boxes must not touch";
  bomb.Place().SetPosition({0.5f, 0, 0});
  Step();
  EXPECT_EQ(Trace(), "Bomb meets Tile, Tile meets Bomb");
  world.clock.timeScale = 2;
  Step();
  EXPECT_EQ(Trace(), "Bomb feels Tile, Tile feels Bomb, Bomb feels Tile, Tile feels Bomb")
      << "contacts must be reported once per physics step";
  // Without game time there is no physics step, so the separation is reported only when time runs
  // again.
  world.clock.timeScale = 0;
  bomb.Place().SetPosition({3, 0, 0});
  Step();
  EXPECT_EQ(Trace(), "");
  world.clock.timeScale = 1;
  Step();
  EXPECT_EQ(Trace(), "Bomb leaves Tile, Tile leaves Bomb");
}

TEST_F(ContactsTest, RespectsScaleAndRotation) {
  Place("Above", {0, 3, 0});
  Place("Beside", {3, 0, 0});
  Transform& beam = Place("Beam", {0, 0, 0}, true).Object().Place();
  beam.SetAngles({0, 90, 0});
  // The beam is 0.9 * 8 = 7.2 long and reaches 3.6 from its centre. Turned by 90 degrees it lies
  // along x and covers the box at 3.
  beam.SetLocalScale({1, 1, 8});
  Step();
  EXPECT_EQ(Trace(), "Beam meets Beside, Beside meets Beam");
  beam.SetAngles({90, 90, 0});
  Step();
  EXPECT_EQ(Trace(), "Beam meets Above, Above meets Beam, Beam leaves Beside, Beside leaves Beam");
  // On the diagonal, the beam's bounding box still reaches about 2.86 along x and y, past the
  // edges of the other boxes at 2.55, but the beam itself passes between them.
  beam.SetAngles({45, 90, 0});
  Step();
  EXPECT_EQ(Trace(), "Beam leaves Above, Above leaves Beam")
      << "overlapping bounding boxes are not enough for a contact";
}

TEST_F(ContactsTest, EnablingStartsAndDisablingForgetsContacts) {
  Box& bomb = Place("Bomb", {0, 0, 0}, true);
  Box& tile = Place("Tile", {0, 0, 0});
  bomb.SetEnabled(false);
  Step();
  EXPECT_EQ(Trace(), "");
  bomb.SetEnabled(true);
  Step();
  EXPECT_EQ(Trace(), "Bomb meets Tile, Tile meets Bomb");
  // Disabling drops the contact without a "leaves", so even when no step lies between, the boxes
  // meet anew instead of feeling each other.
  bomb.SetEnabled(false);
  bomb.SetEnabled(true);
  Step();
  EXPECT_EQ(Trace(), "Bomb meets Tile, Tile meets Bomb");
  tile.Object().SetActive(false);
  Step();
  EXPECT_EQ(Trace(), "");
  tile.Object().SetActive(true);
  Step();
  EXPECT_EQ(Trace(), "Bomb meets Tile, Tile meets Bomb");
  // Destroy takes effect later: the tile still takes part in the first of the two steps and then
  // vanishes without a "leaves".
  tile.Object().Destroy();
  Step(2);
  EXPECT_EQ(Trace(), "Bomb feels Tile, Tile feels Bomb");
}

TEST_F(ContactsTest, ReportsNearestContactFirst) {
  Place("Far", {0.6f, 0, 0});
  Place("Near", {0.1f, 0, 0});
  Place("Twin", {-0.1f, 0, 0});
  Place("First", {0, 0, 0}, true).size = vec3(1.5f);
  Place("Second", {0, 0.2f, 0}, true);
  // Contacts are grouped by trigger and sorted by distance: for First these are 0.1, 0.1, 0.2 and
  // 0.6. Near precedes Twin because it was created earlier. The pair of both triggers appears only
  // once, under First.
  Step();
  EXPECT_EQ(Trace(),
            "First meets Near, Near meets First, First meets Twin, Twin meets First, First meets Second, "
            "Second meets First, First meets Far, Far meets First, Second meets Near, Near meets Second, "
            "Second meets Twin, Twin meets Second, Second meets Far, Far meets Second");
}

TEST_F(ContactsTest, BoxesMayBeDestroyedDuringNotification) {
  Box& bomb = Place("Bomb", {0, 0, 0}, true);
  for (const char* name : {"A", "B", "C", "D"}) Place(name, {0, 0, 0});
  auto object = [this](const char* name) { return world.FindNamed(name); };
  ContactRecorder::reactions["Bomb meets A"] = [&] {
    object("A")->DestroyNow();
    object("B")->DestroyNow();
    object("C")->Find<Box>()->SetEnabled(false);
  };
  ContactRecorder::reactions["Bomb meets D"] = [&] {
    object("C")->Find<Box>()->SetEnabled(true);
    bomb.Object().DestroyNow();
  };
  // A is destroyed before its own turn, and B and C drop out before theirs. Enabling C again does
  // not bring its contact back in this step, and in the second step there is no bomb to meet. D
  // still hears of the bomb that its contact has just destroyed.
  Step(2);
  EXPECT_EQ(Trace(), "Bomb meets A, Bomb meets D, D meets Bomb");
}

TEST_F(ContactsTest, RestingBoardComparesNoPairs) {
  for (int x = 0; x < 9; ++x)
    for (int y = 0; y < 9; ++y) {
      Place("Cell", {x, y, 0});
      Place("Tile", {x, y, 0});
    }
  Step();
  // Each cell overlaps its tile, but without a trigger there is nothing to compare. The bomb below
  // is compared once with each of the 9 * 9 * 2 = 162 boxes.
  EXPECT_EQ(contacts.ComparedPairs(), 0);
  Place("Bomb", {4, 4, 0}, true).size = {2.5f, 2.5f, 1};
  Step();
  EXPECT_EQ(contacts.ComparedPairs(), 162);
}

TEST_F(ContactsTest, RayPicksNearestBoxOfItsLayers) {
  Box& back = Place("Back", {0, 0, 5});
  Box& front = Place("Front", {0, 0, 2});
  front.Object().layer = 3;
  Ray ray{{0.4f, 0, -10}, {0, 0, 1}};
  EXPECT_EQ(contacts.Pick(ray).box, &front);
  // The front face lies at 2 - 0.45 = 1.55, which is 11.55 from the origin at -10. The limit of 11
  // below therefore ends the ray before it.
  EXPECT_NEAR(contacts.Pick(ray).distance, 11.55f, 1e-4f);
  EXPECT_FALSE(contacts.Pick(ray, 11));
  EXPECT_EQ(contacts.Pick(ray, 100, 1u << 0).box, &back);
  front.Object().Place().SetAngles({0, 0, 45});
  // Turned by 45 degrees, the box reaches only points with |x| + |y| up to about 0.64; here the
  // sum is 0.8. The box behind is not turned and still covers the point.
  ray.origin = {0.4f, 0.4f, -10};
  EXPECT_EQ(contacts.Pick(ray).box, &back) << "the rotated box must not cover its former corner";
  front.Object().Place().SetLocalScale({2, 2, 0});
  EXPECT_EQ(contacts.Pick(ray).box, &back) << "a box scaled to zero thickness must not be hit";
  front.Object().Place().SetLocalScale({2, 2, 1});
  // A size of zero differs from a scale of zero: the box is flat but can still be hit.
  front.size.z = 0;
  EXPECT_EQ(contacts.Pick(ray).box, &front);
  front.SetEnabled(false);
  EXPECT_EQ(contacts.Pick(ray).box, &back);
  front.SetEnabled(true);
  front.Object().Destroy();
  EXPECT_EQ(contacts.Pick(ray).box, &back) << "boxes marked for destruction must not be hit";
  back.Object().SetActive(false);
  EXPECT_FALSE(contacts.Pick(ray));
}
