/*
 * Keeps a recent screenshot in the static screenShot, from which the cloud upload takes its cover
 * image. Watch captures the screen and CoverOf crops and scales it.
 */
#include "app/cloud/GPGSScreenshotsUtil.h"

#include <cstring>

#include "app/cloud/QVGPGS.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Picture.h"
#include "platform/screen/Screen.h"

namespace qv {

void GPGSScreenshotsUtil::Describe(ClassDescription& is) { is.Named("GPGSScreenshotsUtil"); }

Routine GPGSScreenshotsUtil::Watch() {
  while (Screen::Main().IsOpen()) {
    // This wait must come before the check, since continue would otherwise loop without giving up
    // control.
    co_await EndOfFrame();
    if (!QVGPGS::IsAuthenticated() || !GetWorld().Get<Drawing>().IsPainting()) continue;
    screenShot = std::make_shared<Picture>(CoverOf(Screen::Main().Read()));
    co_await Seconds(MIN_TIME_BETWEEN_SCREENSHOTS);
  }
}

Picture GPGSScreenshotsUtil::CoverOf(const Picture& screen) {
  Picture cover(WIDTH, HEIGHT);
  if (screen.IsEmpty()) return cover;
  // Finds the largest centred area with the cover's ratio. A 1080 x 2400 screen gives 1080 x 1920,
  // starting at row 240; 1920 x 1080 gives 607 x 1080, starting at column 656.
  const int height = std::min(screen.height, screen.width * HEIGHT / WIDTH), width = height * WIDTH / HEIGHT;
  const int left = (screen.width - width) / 2, bottom = (screen.height - height) / 2;
  std::uint8_t* target = cover.bytes.data();
  for (int y = 0; y < HEIGHT; ++y) {
    // Picks the nearest source row by integer division, without blending. Pixels take 4 bytes.
    const std::uint8_t* row = screen.bytes.data() + (bottom + y * height / HEIGHT) * screen.width * 4;
    for (int x = 0; x < WIDTH; ++x, target += 4) std::memcpy(target, row + (left + x * width / WIDTH) * 4, 4);
  }
  return cover;
}

}  // namespace qv
