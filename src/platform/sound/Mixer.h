#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qv {

// Controls the volume of groups of sounds: music, effects, voices. The groups form a tree, and each one also
// affects those below it. Two independent values determine a group's volume: its fader, which the player's
// settings control, and the mixer's snapshot, which depends on the situation. For example, some groups are
// quieter while the game is paused.
class Mixer {
 public:
  // A group at this many decibels or less is silent.
  static constexpr float MUTED = -80;

  // Starts with a single group, "Master".
  Mixer();

  // Loads the groups and snapshots from the text of content/mixer.json. If the text is invalid, logs the
  // reason, returns false, and leaves the mixer unchanged.
  bool Load(const std::string& text, const std::string& fileName);

  bool HasGroup(std::string_view group) const { return Find(group) != nullptr; }
  std::vector<std::string> Groups() const;

  // The fader of a group in decibels: 0 is full volume, and MUTED is silent. Fader returns exactly the value
  // that was set. An unknown group is logged, and nothing changes.
  void SetFader(std::string_view group, float decibels);
  float Fader(std::string_view group) const;

  // Blends from the current state to a snapshot, in this many seconds of real time. Returns false if there is
  // no snapshot with this name.
  bool BlendTo(std::string_view snapshot, float seconds);

  // The last snapshot that was requested.
  const std::string& Snapshot() const { return snapshotName; }

  // The gain factor for sounds in this group: 0 is silent, 1 is full volume. Unknown groups count as
  // "Master".
  float Gain(std::string_view group) const;

  // Advances the blend by this many seconds.
  void Advance(float seconds);

 private:
  struct Group {
    std::string name;
    int parent;  // the parent's index, which is always lower than this group's; -1 at the top
    float fader = 0;
    float snapshot = 0;  // the current value from the snapshots
    float from = 0;      // the start and the end of the blend
    float to = 0;
  };
  struct Setting {
    std::string name;
    std::vector<float> decibels;  // one value for each group
  };

  const Group* Find(std::string_view name) const;

  std::vector<Group> groups;
  std::vector<Setting> snapshots;
  std::string snapshotName;
  float blendLength = 0;
  float blendPassed = 0;
};

}  // namespace qv
