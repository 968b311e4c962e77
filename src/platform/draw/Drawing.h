#pragma once

#include <memory>
#include <vector>

#include "platform/draw/Painter.h"
#include "platform/object/World.h"

namespace qv {

class BatchPainter;
class Camera;
class Renderer;

// Draws the world at the end of each frame: every camera in turn, and through each what it sees. Then tells
// the objects that came into sight or left it.
class Drawing : public WorldPart {
 public:
  explicit Drawing(World& world);
  ~Drawing() override;

  Phase When() const override { return Phase::DRAWING; }
  void Run() override;

  // Switched off, a frame only finds out what is in sight: for runs that nobody watches.
  bool paints = true;
  // Nor does a long frame paint before it is over; see Program.
  bool isBetweenFrames = false;
  bool IsPainting() const { return paints && !isBetweenFrames; }

  // Paints the last frame once more. No time passes, and nobody else notices.
  void Repaint();
  // Whoever paints over the cameras' pictures does so again.
  Event<> onRepainted;

  // Draws what this camera sees now.
  void DrawCamera(Camera& camera);

  // What the last frame cost.
  const DrawCounts& Counts() const { return lastCounts; }

  // For how many frames the window has shown the same picture.
  int StillFrames() const { return stillFrames; }

  // All cameras at work, in drawing order.
  const std::vector<Camera*>& Cameras();

  // Cameras and renderers tell when they come to work and cease to.
  void Add(Camera& camera);
  void Remove(Camera& camera);
  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);

 private:
  // A renderer that a camera sees, with all that decides its turn.
  struct Seen {
    int layer;
    int order;
    float distance;
    unsigned age;
    Renderer* renderer;
    bool operator<(const Seen& other) const;
  };

  void Look(Camera& camera);
  void Paint(Camera& camera);
  void Sort();
  void TellWhoIsSeen();

  std::unique_ptr<BatchPainter> painter;
  Owner listening;
  std::vector<Camera*> cameras;
  std::vector<Ref<Camera>> turns;
  std::vector<Renderer*> renderers;
  std::vector<Seen> seen;
  std::vector<Ref<Renderer>> shown;  // seen by some camera in the last frame
  std::vector<Ref<Renderer>> changed;
  DrawCounts lastCounts;
  std::size_t lastFingerprint = 0;
  int stillFrames = 0;
  unsigned nextAge = 0;
};

}  // namespace qv
