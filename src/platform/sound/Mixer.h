#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qv {

// How loud the groups of sounds are: music, effects, voices. Groups stand in a tree, and each also turns down
// those below it. Two things set a group's loudness, and neither disturbs the other: its fader, which belongs
// to the player's settings, and the mixer's snapshot, which belongs to the moment, such as the hush while the
// game is paused.
class Mixer {
 public:
  // A group at this many decibels or less is silent.
  static constexpr float MUTED = -80;

  // Begins with the one group "Master".
  Mixer();

  // Takes over the groups and snapshots of content/mixer.json. False, with a line in the log, if the text is
  // damaged; the mixer then stays as it is.
  bool Load(const std::string& text, const std::string& fileName);

  bool HasGroup(std::string_view group) const { return Find(group) != nullptr; }
  std::vector<std::string> Groups() const;

  // The fader of a group in decibels: 0 is full, MUTED is silent. It reads exactly as it was set. An unknown
  // group is logged and changes nothing.
  void SetFader(std::string_view group, float decibels);
  float Fader(std::string_view group) const;

  // Goes over to a snapshot in this many seconds of real time, from wherever the mixer stands now. False if
  // there is none of that name.
  bool BlendTo(std::string_view snapshot, float seconds);

  // The last snapshot asked for.
  const std::string& Snapshot() const { return snapshotName; }

  // How much of a sound in this group is left: 0 is silent, 1 is everything. Unknown groups count as
  // "Master".
  float Gain(std::string_view group) const;

  // Lets this much time pass for the blend.
  void Advance(float seconds);

 private:
  struct Group {
    std::string name;
    int parent;  // its place in the list, before this one; -1 at the top
    float fader = 0;
    float snapshot = 0;  // what the snapshot adds now
    float from = 0;      // the blend's two ends
    float to = 0;
  };
  struct Setting {
    std::string name;
    std::vector<float> decibels;  // of each group
  };

  const Group* Find(std::string_view name) const;

  std::vector<Group> groups;
  std::vector<Setting> snapshots;
  std::string snapshotName;
  float blendLength = 0;
  float blendPassed = 0;
};

}  // namespace qv
