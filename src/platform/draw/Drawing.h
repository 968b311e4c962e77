#pragma once

#include <memory>
#include <vector>

#include "platform/draw/Painter.h"
#include "platform/object/World.h"

namespace qv {

class BatchPainter;
class Camera;
class Renderer;

// Draws the world at the end of each frame: all cameras in order, each with the renderers that it sees. Then
// notifies the objects that have come into view or left it.
class Drawing : public WorldSubsystem {
 public:
  explicit Drawing(World& world);
  ~Drawing() override;

  Phase When() const override { return Phase::DRAWING; }
  void Run() override;

  // If false, frames only determine what is in view, without drawing it.
  bool paints = true;
  // True during the intermediate steps of a long frame, which don't paint; see Program.
  bool isBetweenFrames = false;
  bool IsPainting() const { return paints && !isBetweenFrames; }

  // Paints the last frame again, without advancing the clock. The only event that it raises is onRepainted.
  void Repaint();
  // Raised by Repaint, for code that draws on top of the cameras' pictures and must do so again.
  Event<> onRepainted;

  // Draws what this camera currently sees.
  void DrawCamera(Camera& camera);

  // Returns the draw counts of the last frame.
  const DrawCounts& Counts() const { return lastCounts; }

  // Returns for how many frames the window has shown the same picture.
  int StillFrames() const { return stillFrames; }

  // Returns all active cameras in drawing order.
  const std::vector<Camera*>& Cameras();

  // Called by cameras and renderers when they become active or inactive.
  void Add(Camera& camera);
  void Remove(Camera& camera);
  void Add(Renderer& renderer);
  void Remove(Renderer& renderer);

 private:
  // A renderer that a camera sees, with everything that determines the drawing order.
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
  void NotifyVisibility();

  std::unique_ptr<BatchPainter> painter;
  Owner listening;
  std::vector<Camera*> cameras;
  std::vector<Ref<Camera>> turns;
  std::vector<Renderer*> renderers;
  std::vector<Seen> seen;
  std::vector<Ref<Renderer>> shown;  // seen by any camera in the last frame
  std::vector<Ref<Renderer>> changed;
  DrawCounts lastCounts;
  std::size_t lastFingerprint = 0;
  int stillFrames = 0;
  unsigned nextAge = 0;
};

}  // namespace qv
