/*
 * Turns command-line words into an Options value by looking each option up in a table. Read and
 * Help build the same table through Arguments, so one entry there is enough for an option to be
 * both parsed and listed. Each entry carries a function that stores the value and reports whether
 * it was valid. The first error ends the parse, and the caller then gets no options at all.
 */
#include "platform/program/Options.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/ParseNumber.h"

namespace qv {

namespace {

// Splits at the first x, so 540x960 gives 540 and 960. On failure size may be half written, but
// Read then discards its options.
bool ReadSize(const std::string& text, ivec2& size) {
  std::size_t cross = text.find('x');
  return cross != std::string::npos && ParseNumber(text.substr(0, cross), size.x) &&
         ParseNumber(text.substr(cross + 1), size.y) && size.x > 0 && size.y > 0;
}

std::vector<Options::Argument> Arguments(const std::vector<Options::Argument>& ofGame) {
  using Text = const std::string&;
  std::vector<Options::Argument> arguments{
      {"--scene", "NAME", "start with this scene", [](Options& o, Text t) { return o.scene = t, true; }},
      {"--home", "FOLDER", "folder for the player's files",
       [](Options& o, Text t) { return o.home = t, true; }},
      {"--headless", nullptr, "run without a window or sound",
       [](Options& o, Text) { return o.window = o.sound = false, true; }},
      {"--mute", nullptr, "disable sound", [](Options& o, Text) { return o.sound = false, true; }},
      {"--size", "WxH", "window size (default: 540x960)",
       [](Options& o, Text t) { return ReadSize(t, o.size); }},
      {"--seed", "N", "random seed, for reproducible games",
       [](Options& o, Text t) { return ParseNumber(t, o.seed.emplace()); }},
      {"--frames", "N", "exit after N frames",
       [](Options& o, Text t) { return ParseNumber(t, o.frames) && o.frames > 0; }},
      {"--frame-time", "SECONDS", "advance the game by a fixed time per frame",
       [](Options& o, Text t) {
         // Zero is refused because in Options it means that no fixed length was set.
         return ParseNumber(t, o.frameTime) && o.frameTime > 0 && o.frameTime <= 60;
       }},
      {"--touches", "FILE", "run a scripted player (see tests/plays/README.md)",
       [](Options& o, Text t) { return o.touches = t, true; }},
      {"--start", "N", "run only the steps after the script's Nth \"start\" (default: 1)",
       [](Options& o, Text t) { return ParseNumber(t, o.start) && o.start > 0; }},
      {"--draw-every", "N", "draw only every Nth frame, and the last one",
       [](Options& o, Text t) { return ParseNumber(t, o.drawEvery) && o.drawEvery > 0; }},
      {"--picture", "FILE", "save the last frame as a PNG file",
       [](Options& o, Text t) { return o.picture = t, true; }},
      {"--tree", nullptr, "print the object tree at exit",
       [](Options& o, Text) { return o.tree = true, true; }},
      {"--help", nullptr, "show this help", [](Options& o, Text) { return o.help = true, true; }},
  };
  // The game's options come first. Read takes the first match, so the game can replace an option
  // of the platform by using its name, though Help then lists both.
  arguments.insert(arguments.begin(), ofGame.begin(), ofGame.end());
  return arguments;
}

}  // namespace

std::optional<Options> Options::Read(const std::vector<std::string>& arguments,
                                     const std::vector<Argument>& ofGame) {
  Options options;
  const std::vector<Argument> all = Arguments(ofGame);
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    const auto known = std::ranges::find(all, name, &Argument::name);
    if (known == all.end()) {
      LogError("Unknown option \"{}\", see --help", name);
      return std::nullopt;
    }
    // The index moves on only if the option takes a value and a word is left. With --scene as the
    // last word, the value stays empty and counts as missing.
    const std::string value = known->value && i + 1 < arguments.size() ? arguments[++i] : "";
    // A word that begins with two dashes is taken for the next option, so --scene --mute is an
    // error and not a scene called --mute.
    const bool isMissing = known->value && (value.empty() || value.starts_with("--"));
    if (isMissing || !known->take(options, value)) {
      LogError("{}: expected {}, got \"{}\"", name, known->value, value);
      return std::nullopt;
    }
  }
  // In headless mode, frames have a fixed length instead of following the clock.
  if (!options.window && options.frameTime == 0) options.frameTime = 1 / 60.0f;
  return options;
}

std::string Options::Help(const std::vector<Argument>& ofGame) {
  std::string text;
  for (const Argument& argument : Arguments(ofGame)) {
    std::string left =
        std::string("  ") + argument.name + (argument.value ? std::string(" ") + argument.value : "");
    // Pads to column 26: the 14 characters of "  --scene NAME" get 12 spaces. Longer left parts
    // still get one.
    text += left + std::string(left.size() < 26 ? 26 - left.size() : 1, ' ') + argument.meaning + "\n";
  }
  return text;
}

}  // namespace qv
