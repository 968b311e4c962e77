/*
 * Tests how described classes are read from JSON, written back and changed through a path. One
 * class has fields of many types, each with a default, and is written out as text so that one
 * comparison covers all fields. Strict reading reports wrong values and leaves the defaults, while
 * lenient reading first tries to convert them.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "platform/describe/Describe.h"
#include "platform/describe/Value.h"

using namespace qv;

namespace {

enum class Mood { CALM, ANGRY, ASLEEP = 10 };

const EnumNames& NamesOf(Mood) {
  // Names without a value count up from 0, so Calm is 0 and Angry is 1. Asleep needs its value
  // because of the gap in the enum.
  static const EnumNames names{"Calm", "Angry", {"Asleep", Mood::ASLEEP}};
  return names;
}

struct Step {
  float speed = 2;
  std::string sound = "none";

  static void Describe(ClassDescription& is) {
    is.Field("speed", &Step::speed);
    is.Field("sound", &Step::sound);
  }
};

// The defaults matter: a field that was wrongly reset shows up as a difference when the whole
// machine is written out.
struct Machine {
  bool isOn = true;
  int moves = 5;
  unsigned char small = 7;
  long long big = 0;
  float speed = 0.1f;
  std::string title = "untitled";
  Mood mood = Mood::CALM;
  vec3 place{1, 2, 3};
  Color color = WHITE;
  quat turn{1, 0, 0, 0};
  std::vector<Step> steps;
  std::array<int, 2> pair{1, 2};
  std::optional<int> limit;
  std::map<Mood, int> counts;
  std::vector<std::pair<std::string, int>> prizes;
  Step first;
  Json extra;

  static void Describe(ClassDescription& is) {
    is.Named("Machine");
    is.Field("isOn", &Machine::isOn);
    is.Field("moves", &Machine::moves);
    is.Field("small", &Machine::small);
    is.Field("big", &Machine::big);
    is.Field("speed", &Machine::speed);
    is.Field("title", &Machine::title);
    is.Field("mood", &Machine::mood);
    is.Field("place", &Machine::place);
    is.Field("color", &Machine::color);
    is.Field("turn", &Machine::turn);
    is.Field("steps", &Machine::steps);
    is.Field("pair", &Machine::pair);
    is.Field("limit", &Machine::limit);
    is.Field("counts", &Machine::counts);
    is.Field("prizes", &Machine::prizes);
    is.Field("first", &Machine::first);
    is.Field("extra", &Machine::extra);
  }
};

// Reads this text into a new machine. Returns all of the machine's fields as text, and optionally the
// problems.
std::string Read(const char* text, Strictness strictness, std::vector<std::string>* problems = nullptr) {
  Machine machine;
  Reading reading("test", strictness);
  reading.isSilent = true;
  ReadRecord(Json::parse(text), machine, reading);
  if (problems) *problems = reading.Problems();
  // All fields are written, even those that the text did not mention, so two results are equal
  // only if the whole machines are.
  return WriteRecord(machine).dump();
}

}  // namespace

TEST(Value, EveryTypeSurvivesRoundTrip) {
  // The big number is 2^53 + 1, which a double cannot hold, so it must be read as an integer. The
  // prizes have to keep their order, z before a, and 1.0 in the free JSON must not turn into 1.
  // The rotation is written as three angles although it is stored as a quaternion.
  const char* text =
      R"({"isOn":false,"moves":-3,"small":255,"big":9007199254740993,"speed":0.3,"title":"Ä \"x\"","mood":"Asleep",)"
      R"("place":[0.5,-2.0,3.0],"color":[1.0,0.0,0.0,1.0],"turn":[0.0,90.0,0.0],"steps":[{"speed":1.5,"sound":"a"}],)"
      R"("pair":[3,4],"limit":8,"counts":{"Calm":1,"Angry":2},"prizes":{"z":1,"a":2},)"
      R"("first":{"speed":2.0,"sound":"none"},"extra":{"z":1,"a":1.0}})";
  std::vector<std::string> problems;
  EXPECT_EQ(Read(text, Strictness::STRICT, &problems), text);
  EXPECT_EQ(problems, std::vector<std::string>{});
}

TEST(Value, ReportsInvalidValuesAndKeepsDefaults) {
  const std::string untouched = Read("{}", Strictness::STRICT);
  // Each text has a single mistake. 256 is one too many for an unsigned char, 9.3e18 exceeds the
  // 64-bit maximum of about 9.22e18, and 1e39 exceeds the float maximum of about 3.4e38.
  const std::pair<const char*, const char*> cases[]{
      {R"({"small":256})", "test: small: expected an integer within range, got 256"},
      {R"({"moves":1.5})", "test: moves: expected an integer within range, got 1.5"},
      {R"({"big":9.3e18})", "test: big: expected an integer within range, got 9.3e+18"},
      {R"({"speed":1e39})", "test: speed: expected a number within range, got 1e+39"},
      {R"({"speed":"fast"})", "test: speed: expected a number, got \"fast\""},
      {R"({"mood":"Sad"})", "test: mood: expected one of Calm, Angry, Asleep, got \"Sad\""},
      {R"({"mood":5})", "test: mood: expected one of Calm, Angry, Asleep, got 5"},
      {R"({"pair":[1]})", "test: pair: expected 2 elements, got 1"},
      {R"({"place":[1,2]})", "test: place: expected an array of 3 numbers, got [1,2]"},
      {R"({"color":"#12345"})", "test: color: expected a colour such as \"#ff8800\", got \"#12345\""},
      {R"({"steps":[{"speed":1},{"speed":null}]})", "test: steps[1].speed: expected a number, got null"},
      {R"({"first":{"sped":1}})", "test: first.sped: unknown field in this object"},
  };
  for (const auto& [text, problem] : cases) {
    std::vector<std::string> problems;
    // The list with one bad step is also compared here, so its valid first element must not remain
    // in the machine either.
    EXPECT_EQ(Read(text, Strictness::STRICT, &problems), untouched) << text;
    EXPECT_EQ(problems, std::vector<std::string>{problem});
  }
}

TEST(Value, LenientReadingConvertsTextsAndSkipsUnknownFields) {
  std::vector<std::string> problems;
  // Texts are converted to the type of the field, "1" is taken as the number of a mood, and
  // "[1,2,3]" is parsed as an array. A null keeps the default, which is why the strict text below
  // does not mention "steps" and "small".
  std::string read = Read(
      R"({"isOn":"False","moves":" 12 ","speed":"0.5","title":7,"mood":"1","place":"[1,2,3]","steps":null,"new":1,"small":null})",
      Strictness::LENIENT, &problems);
  EXPECT_EQ(read, Read(R"({"isOn":false,"moves":12,"speed":0.5,"title":"7","mood":"Angry","place":[1,2,3]})",
                       Strictness::STRICT));
  EXPECT_EQ(problems, std::vector<std::string>{});

  // Lenient reading still has limits: "nan" is not accepted as a speed, and the other number is
  // too large for an int.
  Read(R"({"speed":"nan","moves":"99999999999"})", Strictness::LENIENT, &problems);
  EXPECT_EQ(problems.size(), 2u);
}

TEST(Value, SetsFieldByPath) {
  Machine machine;
  // A path can only reach elements that exist. With two steps, index 1 works and index 2 is
  // refused below.
  machine.steps.resize(2);
  EXPECT_TRUE(SetByPath(machine, "moves", "9"));
  EXPECT_TRUE(SetByPath(machine, "steps.1.speed", "4.5"));
  // The map is still empty, so this adds an entry. Its key is written as the name of the mood.
  EXPECT_TRUE(SetByPath(machine, "counts.Angry", "3"));
  // The text could also be read as a number, but the type of the field decides, so it stays a
  // string.
  EXPECT_TRUE(SetByPath(machine, "title", "12"));
  EXPECT_TRUE(SetByPath(machine, "pair", "[5, 6]"));
  EXPECT_EQ(machine.moves, 9);
  EXPECT_EQ(machine.steps[1].speed, 4.5f);
  EXPECT_EQ(machine.steps.size(), 2u);
  EXPECT_EQ(machine.counts[Mood::ANGRY], 3);
  EXPECT_EQ(machine.title, "12");
  EXPECT_EQ(machine.pair[1], 6);
  EXPECT_FALSE(SetByPath(machine, "steps.2.speed", "1"));
  EXPECT_FALSE(SetByPath(machine, "moove", "1"));
  EXPECT_FALSE(SetByPath(machine, "", "1"));
}
