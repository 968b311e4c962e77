#include "platform/program/Options.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/ParseNumber.h"

namespace qv {

namespace {

bool ReadSize(const std::string& text, ivec2& size) {
  std::size_t cross = text.find('x');
  return cross != std::string::npos && ParseNumber(text.substr(0, cross), size.x) &&
         ParseNumber(text.substr(cross + 1), size.y) && size.x > 0 && size.y > 0;
}

std::vector<Options::Argument> Arguments(const std::vector<Options::Argument>& ofGame) {
  using Text = const std::string&;
  std::vector<Options::Argument> arguments{
      {"--scene", "NAME", "begins with this scene", [](Options& o, Text t) { return o.scene = t, true; }},
      {"--home", "FOLDER", "keeps the player's files there",
       [](Options& o, Text t) { return o.home = t, true; }},
      {"--headless", nullptr, "plays without a window and without sound",
       [](Options& o, Text) { return o.window = o.sound = false, true; }},
      {"--mute", nullptr, "plays without sound", [](Options& o, Text) { return o.sound = false, true; }},
      {"--size", "WxH", "the window's size, 540x960 if not said",
       [](Options& o, Text t) { return ReadSize(t, o.size); }},
      {"--seed", "N", "the same number gives the same game",
       [](Options& o, Text t) { return ParseNumber(t, o.seed.emplace()); }},
      {"--frames", "N", "ends after so many frames",
       [](Options& o, Text t) { return ParseNumber(t, o.frames) && o.frames > 0; }},
      {"--frame-time", "SECONDS", "every frame lasts so long, however fast the machine is",
       [](Options& o, Text t) {
         return ParseNumber(t, o.frameTime) && o.frameTime > 0 && o.frameTime <= 60;
       }},
      {"--touches", "FILE", "plays back a script of touches",
       [](Options& o, Text t) { return o.touches = t, true; }},
      {"--start", "N", "this start of a script that has several",
       [](Options& o, Text t) { return ParseNumber(t, o.start) && o.start > 0; }},
      {"--draw-every", "N", "paints only one of so many frames, and the last",
       [](Options& o, Text t) { return ParseNumber(t, o.drawEvery) && o.drawEvery > 0; }},
      {"--picture", "FILE", "saves what the window shows at the end as PNG",
       [](Options& o, Text t) { return o.picture = t, true; }},
      {"--tree", nullptr, "prints the tree of all objects at the end",
       [](Options& o, Text) { return o.tree = true, true; }},
      {"--help", nullptr, "prints this", [](Options& o, Text) { return o.help = true, true; }},
  };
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
      LogError("What is \"{}\" supposed to mean? --help tells what there is", name);
      return std::nullopt;
    }
    const std::string value = known->value && i + 1 < arguments.size() ? arguments[++i] : "";
    if ((known->value && value.empty()) || !known->take(options, value)) {
      LogError("{} wants {}, not \"{}\"", name, known->value, value);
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
    text += left + std::string(left.size() < 26 ? 26 - left.size() : 1, ' ') + argument.meaning + "\n";
  }
  return text;
}

}  // namespace qv
