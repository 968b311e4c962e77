/*
 * Shows developer windows with ImGui. Between frames, listeners collect keys, text, wheel movement
 * and touches. Run hands them to ImGui, raises onDraw so that subscribers describe their windows,
 * adds the world-space lines and renders. Window and the controls record in windows and inReach
 * what they cover; this decides whether a touch goes to the panels and answers PixelOf, until the
 * next BeginFrame clears both. The finished draw data is painted from Run or when Drawing reports
 * a repaint. ImGui measures y downwards and the rest of this code upwards, so positions are
 * flipped on the way in and out.
 */
#include "platform/panels/Panels.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>
#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include <algorithm>

#include "platform/draw/Camera.h"
#include "platform/draw/Drawing.h"
#include "platform/interface/Pointers.h"
#include "platform/panels/PanelPainter.h"
#include "platform/screen/Screen.h"
#include "platform/text/InstalledFont.h"
#include "platform/touch/Touch.h"

namespace qv {

namespace {

// The font size in the atlas is twice the usual one, so that text stays sharp on large screens.
constexpr float LETTER_PIXELS = 32;
constexpr float LINES_ON_SCREEN = 60;

#if IMGUI_VERSION_NUM < 18700
// Before version 1.87, ImGui used the program's own key codes.
constexpr ImGuiKey ImGuiKey_KeypadEnter = ImGuiKey_KeyPadEnter;
void SetHeld(ImGuiKey key, bool isHeld) {
  ImGuiIO& io = ImGui::GetIO();
  // The old API looks keys up through KeyMap. Mapping each key to itself lets KeysDown be indexed
  // by the ImGuiKey value.
  io.KeyMap[key] = key;
  io.KeysDown[key] = isHeld;
}
#else
void SetHeld(ImGuiKey key, bool isHeld) { ImGui::GetIO().AddKeyEvent(key, isHeld); }
#endif

// The keys that BeginFrame passes on to ImGui. Typed characters don't need an entry, because they
// arrive as text events.
constexpr std::pair<ImGuiKey, SDL_Scancode> EDITING_KEYS[] = {
    {ImGuiKey_LeftArrow, SDL_SCANCODE_LEFT}, {ImGuiKey_RightArrow, SDL_SCANCODE_RIGHT},
    {ImGuiKey_Home, SDL_SCANCODE_HOME},      {ImGuiKey_End, SDL_SCANCODE_END},
    {ImGuiKey_Delete, SDL_SCANCODE_DELETE},  {ImGuiKey_Backspace, SDL_SCANCODE_BACKSPACE},
    {ImGuiKey_Enter, SDL_SCANCODE_RETURN},   {ImGuiKey_KeypadEnter, SDL_SCANCODE_KP_ENTER}};

void LoadLetters(ImFontAtlas& fonts) {
  // ImGui reads this as inclusive pairs of first and last character, ended by 0, which is why the
  // single sign √ appears twice. ImGui keeps the pointer, so the list is static.
  static constexpr ImWchar SIGNS[] = {u'↑', u'→', u'√', u'√', 0};
  const std::string usual = InstalledFont("Play-Regular.otf"),
                    rare = InstalledFont("NotoSansCJK-Regular.ttc");
  ImFontConfig config;
  config.SizePixels = LETTER_PIXELS;
  config.OversampleH = 1;
  usual.empty() ? fonts.AddFontDefault(&config)
                : fonts.AddFontFromFileTTF(usual.c_str(), LETTER_PIXELS, &config);
  // Adds the signs to the font loaded just before instead of creating a second font, so the order
  // of the two calls matters.
  config.MergeMode = true;
  if (!rare.empty()) fonts.AddFontFromFileTTF(rare.c_str(), LETTER_PIXELS, &config, SIGNS);
  fonts.Build();
}

void SetLook(float scale) {
  // Starts from the default style each time, because ScaleAllSizes multiplies the current values.
  // Without the reset, the sizes would grow or shrink further in every frame.
  ImGuiStyle& style = ImGui::GetStyle() = ImGuiStyle();
  style.WindowPadding = {6, 4};
  style.WindowMinSize = {8, 8};
  style.FramePadding = {6, 5};
  style.ItemSpacing = {5, 5};
  style.FrameRounding = style.WindowRounding = 5;
  style.Colors[ImGuiCol_WindowBg] = {0.04f, 0.07f, 0.2f, 0.94f};
  style.Colors[ImGuiCol_TitleBg] = style.Colors[ImGuiCol_TitleBgActive] = {0.07f, 0.23f, 0.45f, 1};
  style.ScaleAllSizes(scale);
}

ImVec4 ColorOf(Panels::Tint tint) {
  // Indexed by the value of Tint, so the colours must stay in the order of that enumeration.
  static const ImVec4 COLORS[] = {{1, 1, 1, 1}, {1, 0.85f, 0.3f, 1}, {1, 0.45f, 0.48f, 1}};
  return COLORS[static_cast<int>(tint)];
}

// ImGui's y axis points down.
vec2 Flipped(ImVec2 point) { return {point.x, ImGui::GetIO().DisplaySize.y - point.y}; }
ImVec2 FromLowerLeft(vec3 point) { return {point.x, ImGui::GetIO().DisplaySize.y - point.y}; }

// The width of a button with this label: the text plus the padding on both sides. Place needs it
// before the button exists, to decide whether it still fits on the line.
float WidthOf(const std::string& label) {
  return ImGui::CalcTextSize(label.c_str()).x + 2 * ImGui::GetStyle().FramePadding.x;
}

}  // namespace

Panels::Panels(World& world) : world(world), context(ImGui::CreateContext()) {
  ImGuiIO& io = ImGui::GetIO();
  // Keeps ImGui from writing window positions to a file.
  io.IniFilename = nullptr;
  LoadLetters(*io.Fonts);
  // World::Get also creates Drawing if necessary, so that it runs before this part in each frame.
  world.Get<Drawing>().onRepainted.Subscribe(&listener, [this] { Paint(); });
  TakeFingers();
  Screen::Main().onSystemEvent.Subscribe(&listener,
                                         [this](const SDL_Event& event) { TakeSystemEvent(event); });
}

Panels::~Panels() { ImGui::DestroyContext(context); }

// ---- Input ----

void Panels::TakeFingers() {
  cover = world.NewObject("Panels");
  cover->MakeRect();
  world.KeepAcrossScenes(*cover);
  world.Get<Pointers>();
  Touch& touch = world.Get<Touch>();
  // The capture copies the previous function before the new one replaces it. Pixels outside all
  // panel windows are still answered by that function.
  touch.interfaceAt = [this, behind = touch.interfaceAt](vec2 pixel) {
    return Covers(pixel) ? cover.Get() : behind(pixel);
  };
  touch.onDown.Subscribe(&listener, [this](const FingerRecord&) { wasTouched = true; });
}

bool Panels::Covers(vec2 pixel) const {
  return std::ranges::any_of(windows, [=](const Rect& window) { return window.Contains(pixel); });
}

void Panels::TakeSystemEvent(const SDL_Event& event) {
  if (event.type == SDL_TEXTINPUT) ImGui::GetIO().AddInputCharactersUTF8(event.text.text);
  if (event.type == SDL_MOUSEWHEEL) ImGui::GetIO().MouseWheel += event.wheel.preciseY;
  // A released key leaves keysHeld but stays in keysPressed, so a quick tap between two frames
  // still reaches ImGui.
  if (event.type == SDL_KEYUP) std::erase(keysHeld, event.key.keysym.scancode);
  if (event.type != SDL_KEYDOWN || event.key.repeat) return;
  const SDL_Scancode key = event.key.keysym.scancode;
  keysPressed.push_back(key);
  keysHeld.push_back(key);
  if (key >= SDL_SCANCODE_F1 && key <= SDL_SCANCODE_F12) onFunctionKey(key - SDL_SCANCODE_F1 + 1);
}

bool Panels::IsTyping() const { return ImGui::GetIO().WantTextInput; }

// ---- The frame ----

void Panels::BeginFrame() {
  ImGuiIO& io = ImGui::GetIO();
  const vec2 size(Screen::Main().Size());
  const float line = std::max(size.y / LINES_ON_SCREEN, 13.0f);
  io.DisplaySize = {size.x, size.y};
  // ImGui requires a time step above 0, which a stopped or very short frame wouldn't provide.
  io.DeltaTime = std::max(world.clock.realFrameTime, 0.001f);
  // On a screen 1080 pixels high, a line is 1080 / 60 = 18 pixels and the scale 18 / 32 = 0.5625.
  // Below 780 pixels, the minimum of 13 applies. The style is meant for letters of half the atlas
  // size, hence the factor 2 in the next step.
  io.FontGlobalScale = line / LETTER_PIXELS;
  SetLook(2 * io.FontGlobalScale);

  // A touch or key that was pressed and released between two frames counts as held for one frame.
  const Touch& touch = world.Get<Touch>();
  io.MousePos = {touch.PointerPosition().x, size.y - touch.PointerPosition().y};
  // The exchange has to come first: if a finger were checked before it, the short circuit could
  // leave wasTouched set and hold the button for one frame too long.
  io.MouseDown[0] = std::exchange(wasTouched, false) || !touch.Fingers().empty();
  keysPressed.insert(keysPressed.end(), keysHeld.begin(), keysHeld.end());
  for (const auto& [key, code] : EDITING_KEYS) SetHeld(key, std::ranges::count(keysPressed, code) > 0);
  keysPressed.clear();

  // These lists describe the previous frame up to this point. The label in wanted is kept, because
  // the controls still have to compare themselves with it in this frame.
  windows.clear();
  timesLabelled.clear();
  inReach.clear();
  ImGui::NewFrame();
  // Only activate text input while a text field is used, because an input method may swallow the game's keys.
  if (IsTyping() != SDL_IsTextInputActive()) IsTyping() ? SDL_StartTextInput() : SDL_StopTextInput();
}

void Panels::Run() {
  BeginFrame();
  onDraw();
  // Comes after onDraw, so that lines added by its subscribers appear in the same frame, and
  // before Render, which closes ImGui's draw lists.
  DrawLines();
  wanted.clear();
  ImGui::Render();
  if (world.Get<Drawing>().IsPainting()) Paint();
}

void Panels::Paint() {
  // There is no draw data before the first Render. Later, a repaint can reuse the data of the last
  // frame.
  if (!Screen::Main().IsOpen() || !ImGui::GetDrawData()) return;
  if (!painter || !painter->FitsScreen()) painter = std::make_unique<PanelPainter>(*ImGui::GetIO().Fonts);
  painter->Paint(*ImGui::GetDrawData());
}

// ---- Lines ----

void Panels::Line(vec3 from, vec3 to, const Color& color, float seconds) {
  lines.push_back({from, to, color, world.clock.realTime + seconds});
}

void Panels::DrawLines() {
  const Camera* eye = Camera::Main();
  const float thickness = ImGui::GetFontSize() / 8;
  for (const WorldLine& line : lines) {
    // Without a camera nothing is drawn, but the loop is left instead of the method, so that old
    // lines still expire below.
    if (!eye) break;
    const vec3 from = eye->WorldToScreen(line.from), to = eye->WorldToScreen(line.to);
    if (from.z <= 0 || to.z <= 0) continue;  // behind the camera
    const ImU32 color = ImGui::GetColorU32({line.color.r, line.color.g, line.color.b, line.color.a});
    const ImVec2 begin = FromLowerLeft(from), end = FromLowerLeft(to);
    ImGui::GetBackgroundDrawList()->AddLine(begin, end, color, thickness);
    ImGui::GetBackgroundDrawList()->AddCircleFilled(begin, 2 * thickness, color);
  }
  // Runs after drawing. A line with 0 seconds has until equal to the time of its own frame, so it
  // is drawn once and then removed.
  std::erase_if(lines, [this](const WorldLine& line) { return line.until <= world.clock.realTime; });
}

// ---- Windows ----

void Panels::Window(const std::string& title, const Placement& place, const std::function<void()>& content) {
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  const float width = place.width * screen.x;
  // The pivot is the point of the window that is put at this position. For example, at {1, 0} with
  // pivot {1, 0} places the window's upper right corner in that of the screen.
  ImGui::SetNextWindowPos({place.at.x * screen.x, place.at.y * screen.y}, ImGuiCond_Always,
                          {place.pivot.x, place.pivot.y});
  // Equal limits force the width: 0.25 on a screen of 1920 pixels gives exactly 480. With 0, the
  // window may grow with its content up to the full screen width.
  ImGui::SetNextWindowSizeConstraints({width, 0}, {width > 0 ? width : screen.x, place.maxHeight * screen.y});
  constexpr int FIXED =
      ImGuiWindowFlags_AlwaysAutoResize | ImGuiWindowFlags_NoMove | ImGuiWindowFlags_NoCollapse;
  ImGui::Begin(title.c_str(), nullptr, FIXED | (place.showsTitle ? 0 : ImGuiWindowFlags_NoTitleBar));
  const vec2 top = Flipped(ImGui::GetWindowPos()), size(ImGui::GetWindowWidth(), ImGui::GetWindowHeight());
  // Rect starts at the lower left. On a screen 1080 pixels high, a window 100 pixels from the top
  // and 200 high has its top at 980 and its corner at 780.
  windows.push_back({{top.x, top.y - size.y}, size});
  inReach[title] = top;
  // A Beside left over from an earlier window must not affect the first control of this one.
  isBeside = false;
  CatchAndLog("a developer panel", content);
  ImGui::End();
}

void Panels::Scroll(const std::string& name, vec2 size, const std::function<void()>& content) {
  const ImVec2 screen = ImGui::GetIO().DisplaySize;
  // Called for its effect on the layout. The area itself keeps the plain name as its ImGui
  // identifier.
  Place(name, size.x * screen.x);
  ImGui::BeginChild(name.c_str(), {size.x * screen.x, size.y * screen.y}, true);
  CatchAndLog("a developer panel", content);
  isBeside = false;
  ImGui::EndChild();
}

// ---- Controls ----

// Positions the next control, and returns a unique name for it.
std::string Panels::Place(const std::string& label, float width) {
  // Beside applies to one control, so the flag is taken back here. SameLine has to come before the
  // measurement, which then gives the room left on that line.
  if (std::exchange(isBeside, false)) {
    ImGui::SameLine();
    if (ImGui::GetContentRegionAvail().x < width) ImGui::NewLine();
  }
  // Counts across all windows of the frame: the first "Blink" keeps its label and the second
  // becomes "Blink#2".
  const int times = ++timesLabelled[label];
  return times == 1 ? label : label + "#" + ToText(times);
}

// Reads the rectangle of ImGui's last item, so it must follow directly after the control. A
// control whose middle is clipped away isn't recorded, but is scrolled into view if PixelOf has
// asked for it.
void Panels::Note(const std::string& name) {
  const ImVec2 low = ImGui::GetItemRectMin(), high = ImGui::GetItemRectMax();
  const ImVec2 middle{(low.x + high.x) / 2, (low.y + high.y) / 2};
  if (ImGui::IsRectVisible(middle, {middle.x + 1, middle.y + 1}))
    inReach[name] = Flipped(middle);
  else if (name == wanted)
    ImGui::SetScrollHereY();
}

std::optional<vec2> Panels::PixelOf(const std::string& label) {
  const auto found = inReach.find(label);
  if (found != inReach.end()) return found->second;
  // Takes effect when the next Run draws the control, so the caller has to ask again in later
  // frames. A newer request replaces an older one.
  wanted = label;
  return std::nullopt;
}

void Panels::Text(const std::string& text, Tint tint) {
  const std::string name = Place(text, 0);
  ImGui::AlignTextToFramePadding();
  ImGui::PushStyleColor(ImGuiCol_Text, ColorOf(tint));
  // The text is passed as an argument, so that percent signs in it aren't read as a format.
  ImGui::TextWrapped("%s", text.c_str());
  ImGui::PopStyleColor();
  Note(name);
}

bool Panels::Button(const std::string& label, Tint tint) {
  const std::string name = Place(label, WidthOf(label));
  ImGui::PushStyleColor(ImGuiCol_Text, ColorOf(tint));
  // ImGui shows the part before "##" but derives the identifier from the whole string. Two buttons
  // with the same label thus remain distinct.
  const bool isPressed = ImGui::Button((label + "##" + name).c_str());
  ImGui::PopStyleColor();
  Note(name);
  return isPressed;
}

bool Panels::Toggle(const std::string& label, bool& isOn) {
  const std::string name = Place(label, WidthOf(label));
  ImGui::PushStyleColor(ImGuiCol_Button,
                        isOn ? ImVec4(0.04f, 0.48f, 0.27f, 1) : ImVec4(0.2f, 0.22f, 0.3f, 1));
  ImGui::PushStyleColor(ImGuiCol_ButtonHovered,
                        isOn ? ImVec4(0.08f, 0.6f, 0.35f, 1) : ImVec4(0.3f, 0.32f, 0.4f, 1));
  const bool isPressed = ImGui::Button((label + "##" + name).c_str());
  ImGui::PopStyleColor(2);
  Note(name);
  // Flips the value after drawing, so the new colour appears in the next frame.
  isOn ^= isPressed;
  return isPressed;
}

bool Panels::Toolbar(const std::vector<std::string>& entries, int& chosen) {
  const int before = chosen;
  for (int entry = 0; entry < std::ssize(entries); ++entry) {
    if (entry > 0) Beside();
    // Compares with before, not chosen, so that a press doesn't light up two entries in one frame.
    // Toggle flips a temporary copy, and pressing the entry that is already chosen changes
    // nothing.
    if (bool isOn = entry == before; Toggle(entries[entry], isOn)) chosen = entry;
  }
  return chosen != before;
}

bool Panels::Field(const std::string& name, std::string& text, float letters) {
  const float width = letters * ImGui::GetFontSize() * 0.6f;
  Place(name, width);
  ImGui::SetNextItemWidth(width);
  ImGui::InputText(("##" + name).c_str(), &text, ImGuiInputTextFlags_AutoSelectAll);
  Note(name);
  // Editing also ends when the developer clicks elsewhere. Checking the key separates that case
  // from Return; the text has been changed in both.
  return ImGui::IsItemDeactivated() &&
         (ImGui::IsKeyDown(ImGuiKey_Enter) || ImGui::IsKeyDown(ImGuiKey_KeypadEnter));
}

void Panels::Separator() {
  isBeside = false;
  ImGui::Separator();
}

}  // namespace qv
