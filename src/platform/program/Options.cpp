#include "platform/program/Options.h"

#include <charconv>
#include <functional>

#include "platform/base/Log.h"

namespace qv {

namespace {

template <class Number>
bool ReadNumber(const std::string& text, Number& number) {
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

bool ReadSize(const std::string& text, ivec2& size) {
  std::size_t cross = text.find('x');
  return cross != std::string::npos && ReadNumber(text.substr(0, cross), size.x) &&
         ReadNumber(text.substr(cross + 1), size.y) && size.x > 0 && size.y > 0;
}

struct Argument {
  const char* name;
  const char* value;  // what it wants to be told, or null
  const char* meaning;
  std::function<bool(Options&, const std::string&)> take;
};

const std::vector<Argument>& Arguments() {
  using Text = const std::string&;
  static const std::vector<Argument> arguments{
      {"--scene", "NAME", "begins with this scene", [](Options& o, Text t) { return o.scene = t, true; }},
      {"--headless", nullptr, "plays without a window and without sound",
       [](Options& o, Text) { return o.window = o.sound = false, true; }},
      {"--mute", nullptr, "plays without sound", [](Options& o, Text) { return o.sound = false, true; }},
      {"--size", "WxH", "the window's size, 540x960 if not said",
       [](Options& o, Text t) { return ReadSize(t, o.size); }},
      {"--seed", "N", "the same number gives the same game",
       [](Options& o, Text t) { return ReadNumber(t, o.seed.emplace()); }},
      {"--frames", "N", "ends after so many frames",
       [](Options& o, Text t) { return ReadNumber(t, o.frames) && o.frames > 0; }},
      {"--frame-time", "SECONDS", "every frame lasts so long, however fast the machine is",
       [](Options& o, Text t) { return ReadNumber(t, o.frameTime) && o.frameTime > 0; }},
      {"--touches", "FILE", "plays back a script of touches",
       [](Options& o, Text t) { return o.touches = t, true; }},
      {"--picture", "FILE", "saves what the window shows at the end as PNG",
       [](Options& o, Text t) { return o.picture = t, true; }},
      {"--tree", nullptr, "prints the tree of all objects at the end",
       [](Options& o, Text) { return o.tree = true, true; }},
      {"--help", nullptr, "prints this", [](Options& o, Text) { return o.help = true, true; }},
  };
  return arguments;
}

}  // namespace

std::optional<Options> Options::Read(const std::vector<std::string>& arguments) {
  Options options;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    const Argument* known = nullptr;
    for (const Argument& argument : Arguments())
      if (name == argument.name) known = &argument;
    if (known && !known->value) {
      known->take(options, "");
      continue;
    }
    if (name.rfind("--", 0) != 0 || i + 1 == arguments.size()) {
      LogError("What is \"{}\" supposed to mean? --help tells what there is", name);
      return std::nullopt;
    }
    const std::string& value = arguments[++i];
    if (!known) {
      options.game[name.substr(2)] = value;
    } else if (!known->take(options, value)) {
      LogError("{} wants {}, not \"{}\"", name, known->value, value);
      return std::nullopt;
    }
  }
  // Without a window nobody waits for a frame to pass.
  if (!options.window && options.frameTime == 0) options.frameTime = 1 / 60.0f;
  return options;
}

std::string Options::Help() {
  std::string text;
  for (const Argument& argument : Arguments()) {
    std::string left =
        std::string("  ") + argument.name + (argument.value ? std::string(" ") + argument.value : "");
    text += left + std::string(left.size() < 26 ? 26 - left.size() : 1, ' ') + argument.meaning + "\n";
  }
  return text;
}

}  // namespace qv
