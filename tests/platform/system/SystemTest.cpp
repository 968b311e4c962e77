/*
 * Checks the services around the game: calendar, device and the grouping of numbers. Tests based
 * on SystemTest take the services from `world`, and some call Restart to see what outlives it,
 * after which they fetch the service again instead of using the old reference. Formatting numbers
 * needs no world, so its test is a plain TEST.
 */
#include "platform/system/Calendar.h"
#include "platform/system/Device.h"
#include "platform/system/NumberFormat.h"
#include "support/TestWorld.h"

using namespace qv;
using namespace std::chrono_literals;

using SystemTest = TestWorld;

TEST_F(SystemTest, SimulatedTimeAdvancesWithFrames) {
  auto& calendar = world.Get<Calendar>();
  UtcTime day = calendar.Now() + 24h;
  calendar.SimulateTime(day);
  // The calendar runs on while game time stands still: two seconds of frames still add two seconds
  // to the day.
  world.clock.timeScale = 0;
  StepSeconds(2);
  EXPECT_NEAR(std::chrono::duration<double>(calendar.Now() - day).count(), 2, 1e-3);
  Restart();
  EXPECT_GE(world.Get<Calendar>().Now(), day + 1s);
}

TEST_F(SystemTest, ReportsDeviceLanguage) {
  auto& device = world.Get<Device>();
  device.simulatedLocale = "es_MX.UTF-8";
  EXPECT_EQ(device.Locale(), "es_MX");
  EXPECT_EQ(device.Language(), "es");
  device.simulatedLocale = "C";
  EXPECT_EQ(device.Language(), "en");
}

TEST_F(SystemTest, DeviceIdIsPersistent) {
  std::string id = world.Get<Device>().Id();
  EXPECT_EQ(id.size(), 36u);
  Restart();
  EXPECT_EQ(world.Get<Device>().Id(), id);

  // A symbolic link to itself exists, but cannot be read.
  const std::filesystem::path file = Files::Data().Folder() / "device-id", kept = file.string() + ".kept";
  // The file has to move away first, because a link cannot be created at a path that exists.
  std::filesystem::rename(file, kept);
  std::filesystem::create_symlink(file, file);
  Restart();
  ExpectError("Cannot read \"device-id\"");
  EXPECT_EQ(world.Get<Device>().Id(), "");
  // This replaces the link itself. The id then returns without a restart, so the failed attempt
  // must not be remembered.
  std::filesystem::rename(kept, file);
  EXPECT_EQ(world.Get<Device>().Id(), id);
}

TEST_F(SystemTest, DiskWithoutSizeIsNotFull) {
  EXPECT_GT(world.Get<Device>().FreeSpace(), 0u);
  const std::filesystem::path usual = Files::Data().Folder();
  Files::Data().SetFolder("/proc/quorvane");
  EXPECT_GT(world.Get<Device>().FreeSpace(), 0u);
  // The folder is changed through a static call and not through `world`, so the test puts it back
  // itself.
  Files::Data().SetFolder(usual);
}

TEST_F(SystemTest, OpensOnlyWebAddresses) {
  ExpectError("not a web address");
  auto& device = world.Get<Device>();
  for (std::string address :
       {"file:///etc/passwd", "javascript:x", "", "--help", "https://a b", "https://a\nb"})
    EXPECT_FALSE(device.OpenAddress(address)) << address;
  const std::vector<std::string> pages{"http://quorvane.example/", "https://quorvane.example/help?a=1"};
  for (const std::string& page : pages) EXPECT_TRUE(device.OpenAddress(page)) << page;
  EXPECT_EQ(openedAddresses, pages);
}

TEST(NumberFormatTest, UsesSeparatorsOfEachRegion) {
  EXPECT_EQ(FormatNumber(1234567, "en-US"), "1,234,567");
  EXPECT_EQ(FormatNumber(-123456, "es-MX"), "-123,456");
  EXPECT_EQ(FormatNumber(1234, "es-ES"), "1.234");
  EXPECT_EQ(FormatNumber(12000, "fr-FR"),
            "12\u00a0"
            "000");
  EXPECT_EQ(FormatNumber(999, "de-DE"), "999");
  EXPECT_EQ(FormatNumber(1234.5, 2, "pt-PT"), "1.234,50");
  // 0.125 is exact in binary and lies halfway between two results; the tie goes to the even digit,
  // hence not 0.13.
  EXPECT_EQ(FormatNumber(0.125, 2, ""), "0.12");
}
