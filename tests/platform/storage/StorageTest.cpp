/*
 * Checks the storage of files, preferences and archives, and the codes and ciphers beside them.
 * Writes made through Files can be read back at once, while a background task brings them to the
 * disk later. Tests therefore compare what Files reports with what OnDisk finds in the folder, and
 * call WaitUntilWritten where the real file matters. BusyDisk holds the background writes up and
 * FailingDisk makes flushing fail, which shows how writes are queued, retried and kept in order.
 */
#include <atomic>
#include <fstream>
#include <optional>
#include <thread>

#include "platform/storage/Cipher.h"
#include "platform/storage/Codes.h"
#include "platform/storage/FailingDisk.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"
#include "platform/storage/Zip.h"
#include "support/BusyDisk.h"
#include "support/TestWorld.h"

using namespace qv;

namespace {

class StorageTest : public TestWorld {
 protected:
  // Reads past Files, directly from the file system, and so does not see writes that are still
  // pending. A missing file gives an empty text, which lets tests join several contents into one
  // comparison.
  std::string OnDisk(const char* name) const {
    std::ifstream file(files.Folder() / name);
    return std::string(std::istreambuf_iterator(file), {});
  }
  // Counts folders as well as files: "a" and "deep/b" make 3 entries. Temporary files that were
  // left behind raise the number.
  std::ptrdiff_t EntriesOnDisk() const {
    using Entries = std::filesystem::recursive_directory_iterator;
    return std::distance(Entries(files.Folder()), Entries());
  }

  Files& files = Files::Data();
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(StorageTest, WritesReadsCopiesAndRemovesFiles) {
  // The length is given because the text contains a zero byte, at which it would otherwise end.
  std::string bytes("a\0b\xff", 4);
  EXPECT_EQ(files.Read("Levels/Drennos/1.json"), std::nullopt);
  EXPECT_TRUE(files.Write("Levels/Drennos/1.json", bytes));
  EXPECT_TRUE(files.Copy("Levels/Drennos/1.json", "Levels/2.json"));
  EXPECT_EQ(files.Read("Levels/2.json"), bytes);
  // An absolute path is accepted as long as it leads into the folder.
  EXPECT_EQ(files.Read((files.Folder() / "Levels/2.json").string()), bytes);
  EXPECT_EQ(files.List("Levels"), (Names{"Levels/2.json", "Levels/Drennos/1.json"}));
  EXPECT_TRUE(files.Remove("Levels/Drennos"));
  EXPECT_TRUE(files.Move("Levels/2.json", "3.json"));
  EXPECT_EQ(files.List(), Names{"3.json"});
}

TEST_F(StorageTest, RejectsPathsOutsideFolder) {
  ExpectError("outside the allowed folder");
  for (std::string name : {"../x", "a/../../x", "/etc/hostname", "..", "../data2/x"}) {
    EXPECT_FALSE(files.Write(name, "x")) << name;
    EXPECT_EQ(files.Read(name), std::nullopt) << name;
    EXPECT_FALSE(files.Remove(name)) << name;
  }
  // A path may contain ".." if it stays inside once resolved: this one is simply "b".
  EXPECT_TRUE(files.Write("a/../b", "x"));
  EXPECT_EQ(files.List(), Names{"b"});
}

TEST_F(StorageTest, FailedWriteIsReportedAndKeepsOldFile) {
  ExpectError("Cannot write \"saves\"");
  // This makes "saves" a folder, so no file of that name can be written afterwards.
  files.Write("saves/1.json", "old");
  EXPECT_FALSE(files.Write("saves", "new"));
  EXPECT_EQ(files.List(), Names{"saves/1.json"});
}

// A damaged file system can report such a size.
TEST_F(StorageTest, HandlesFilesOfImpossibleSize) {
  files.Write("preferences.json", "{}");
  // The size is changed on the disk itself, so the file has to be there first.
  Files::WaitUntilWritten();
  std::filesystem::resize_file(files.Folder() / "preferences.json", std::uintmax_t{1} << 40);
  // The result is an empty text rather than no value, which stands for a missing file. The
  // preferences can then treat the file as damaged.
  EXPECT_TRUE(files.Read("preferences.json").value().empty()) << "a partially read file must not be returned";
  ExpectError("is damaged, renaming it");
  EXPECT_FALSE(Preferences(files).Exists("x"));
}

TEST_F(StorageTest, PendingWritesAreVisibleImmediately) {
  files.Write("a", "old");
  Files::WaitUntilWritten();
  {
    const BusyDisk disk(files);
    // These 34 writes return at once although nothing reaches the disk. Later contents replace
    // earlier ones, so "333" is what must be read and finally stored.
    for (int i = 300; i <= 333; ++i) EXPECT_TRUE(files.Write("a", ToText(i)));
    EXPECT_TRUE(files.Write("deep/b", "4444"));
    EXPECT_FALSE(Files::IsWritten());
    EXPECT_EQ(OnDisk("a"), "old");
    EXPECT_EQ(files.Read("a"), "333");
    EXPECT_EQ(files.Size("deep/b"), 4u);
    EXPECT_TRUE(files.Exists("deep/b"));
    EXPECT_EQ(files.List(), (Names{"a", "deep/b"}));
    // Pending contents must be visible to other threads too, not just to the one that wrote them.
    std::thread([this] { EXPECT_EQ(files.Read("a"), "333"); }).join();
  }
  EXPECT_EQ(OnDisk("a"), "333");
  EXPECT_EQ(OnDisk("deep/b"), "4444");
  EXPECT_EQ(EntriesOnDisk(), 3) << "an unfinished file was left behind";
}

TEST_F(StorageTest, OperationsSeePreviousWrites) {
  // Repeated, since a wrong order between pending writes and direct changes might show up only now
  // and then.
  for (int i = 0; i < 20; ++i) {
    files.Write("a/b", "1");
    files.Remove("a");
    EXPECT_TRUE(files.List().empty());
    files.Write("a/b", "2");
    files.WriteQuickly("a/b", "3");
    // The move must take along the content of the quick write just before it, so "a/c" holds "3"
    // and the "4" written next does not end up there.
    files.Move("a/b", "a/c");
    files.Write("a/b", "4");
    EXPECT_EQ(files.List(), (Names{"a/b", "a/c"}));
    EXPECT_EQ(files.Read("a/c"), "3");
  }
  // A write from another thread is on the disk when it returns, so IsWritten holds after the join
  // without any waiting.
  std::thread([this] { EXPECT_TRUE(files.Write("a/b", "5")); }).join();
  EXPECT_TRUE(Files::IsWritten());
  EXPECT_EQ(files.Read("a/b"), "5");
}

TEST_F(StorageTest, ReadsWholeFileWhileItIsReplaced) {
  const std::string contents[] = {"short", std::string(5000, 'x')};
  // File "1" gets the long content, and "0" and "read" get the short one.
  for (const char* name : {"0", "1", "read"}) files.WriteQuickly(name, contents[*name == '1']);
  std::atomic<bool> isOver = false;
  std::thread writer([&, folder = files.Folder()] {
    for (int i = 0; i < 5000; ++i) {
      // Renaming swaps "read" in one step, so a reader sees either the one file or the other. The
      // two must alternate: renaming does nothing if both names already belong to the same file,
      // and the "next" left behind would make the following link fail.
      std::filesystem::create_hard_link(folder / ToText(i % 2), folder / "next");
      std::filesystem::rename(folder / "next", folder / "read");
    }
    isOver = true;
  });
  int damaged = 0;
  while (!isOver) {
    const std::optional<std::string> content = files.Read("read");
    // Counts a mixture of both contents, such as the size of one with the bytes of the other, and
    // also a read that finds no file.
    damaged += content != contents[0] && content != contents[1];
  }
  writer.join();
  EXPECT_EQ(damaged, 0);
}

TEST_F(StorageTest, FailedBackgroundWriteKeepsOldFile) {
  ExpectError("a\" to disk");
  files.Write("a", "old");
  Files::WaitUntilWritten();
  {
    const BusyDisk disk(files);
    EXPECT_TRUE(files.Write("a", "new"));
    // New content first goes to this temporary file. Taking it away makes the write fail after
    // Write has already returned true, so the old content must still be there.
    std::filesystem::remove(files.Folder() / "a.unfinished");
  }
  Step();
  EXPECT_EQ(files.Read("a"), "old");
}

TEST_F(StorageTest, RetriesFailedWritesInOrder) {
  files.Write("a", "old");
  Files::WaitUntilWritten();
  // In the first round newer content arrives after the failure and takes the place of the failed
  // one. In the second, the retry must store "new" without help.
  for (const bool isWrittenAgain : {true, false}) {
    std::optional<FailingDisk> disk(std::in_place);
    ExpectError("a\" to disk");
    EXPECT_TRUE(files.Write("a", "new"));
    files.FlushAll();
    // Here "b" must not reach the disk before the pending "a", or a crash could leave the later
    // file without the earlier one.
    EXPECT_TRUE(files.FlushAllBefore("b", "later"));
    Files::WaitUntilWritten();
    EXPECT_TRUE(Files::IsWritten()) << "a failing disk must not block callers that wait for writes";
    // No "b" exists yet and it adds nothing to the text, so "old" proves both that "a" is
    // unchanged and that "b" has not overtaken it.
    EXPECT_EQ(OnDisk("a") + OnDisk("b"), "old");
    EXPECT_EQ(files.Read("a"), "new");
    EXPECT_EQ(files.Read("b"), "later");

    // Ends the failures, after which the waiting writes must go through in their order.
    disk.reset();
    if (isWrittenAgain) files.Write("a", "newest");
    Files::WaitUntilWritten();
    EXPECT_EQ(OnDisk("a") + OnDisk("b"), isWrittenAgain ? "newestlater" : "newlater");
    EXPECT_EQ(EntriesOnDisk(), 2) << "an unfinished file was left behind";
    // Restores the state that the next round starts from.
    files.Write("a", "old");
    files.Remove("b");
  }
  Step();
}

TEST_F(StorageTest, FailedWriteBlocksLaterChanges) {
  files.Write("a", "old");
  files.Write("b", "old");
  Files::WaitUntilWritten();
  std::optional<FailingDisk> disk(std::in_place);
  ExpectError("a\" to disk");
  files.Write("a", "new");
  Files::WaitUntilWritten();

  for (const char* failure :
       {"Cannot write \"a\"", "Cannot write \"b\"", "Cannot move \"b\"", "Cannot remove \"b\""})
    ExpectError(failure);
  // The write of "a" is still waiting to be retried. Until it succeeds, later changes are refused
  // instead of overtaking it, even those that concern only "b".
  EXPECT_FALSE(files.WriteQuickly("a", "newer"));
  std::thread([this] { EXPECT_FALSE(files.Write("b", "new")); }).join();
  EXPECT_FALSE(files.Move("b", "c"));
  EXPECT_FALSE(files.Remove("b"));
  disk.reset();
  Files::WaitUntilWritten();
  // The retried write arrived and none of the refused changes did: "new" in "a" and "old" in "b".
  EXPECT_EQ(OnDisk("a") + OnDisk("b"), "newold");
  Step();
}

TEST_F(StorageTest, PermanentlyFailingFileIsWrittenUnderAnotherName) {
  files.Write("damaged", "old");
  Files::WaitUntilWritten();
  // Only the temporary name of this one file fails, and on every attempt. Retrying under the same
  // name could thus never succeed and would hold up "a" and "b" as well.
  const FailingDisk disk("/damaged.unfinished");
  ExpectError("damaged\" to disk");
  files.Write("damaged", "new");
  files.Write("a", "1");
  std::thread([this] { EXPECT_TRUE(files.Write("b", "2")); }).join();
  EXPECT_TRUE(files.Move("b", "c"));
  EXPECT_EQ(OnDisk("damaged") + OnDisk("a") + OnDisk("c"), "new12");
  EXPECT_EQ(EntriesOnDisk(), 3) << "an unfinished file was left behind";
  Step();
}

TEST_F(StorageTest, WritesSucceedOnUnreliableDisk) {
  files.Write("a", "old");
  Files::WaitUntilWritten();
  // The first two flushes fail and the third succeeds, so the new content gets through only by
  // retrying.
  const FailingDisk disk("", 3);
  ExpectError("a\" to disk");
  files.Write("a", "new");
  Files::WaitUntilWritten();
  EXPECT_EQ(OnDisk("a"), "new");
  EXPECT_EQ(EntriesOnDisk(), 1) << "an unfinished file was left behind";
  Step();
}

TEST_F(StorageTest, PreferencesKeepTheirTypes) {
  Preferences before(files);
  before.SetInt("drennos", 3);
  before.SetFloat("volume", 1);
  before.SetText("language", "es");
  before.SetInt("gone", 1);
  before.Delete("gone");
  EXPECT_TRUE(before.Save());

  Preferences after(files);
  EXPECT_EQ(after.GetInt("drennos"), 3);
  EXPECT_EQ(after.GetFloat("volume"), 1);
  // Types are not converted: "volume" was stored as a float, so asking for an int gives the
  // fallback of 7.
  EXPECT_EQ(after.GetInt("volume", 7), 7);
  EXPECT_EQ(after.GetText("language"), "es");
  EXPECT_FALSE(after.Exists("gone"));
  after.DeleteAll();
  EXPECT_TRUE(after.Save());
  // Each Preferences object works on its own copy, so this one learns of the deletion only by
  // reading the file again.
  before.Reload();
  EXPECT_EQ(before.GetText("language"), "");
}

TEST_F(StorageTest, DamagedPreferencesAreSetAside) {
  ExpectError("\"preferences.json\" is damaged");
  // The closing brace is missing, so not even the complete looking value may be used.
  files.Write("preferences.json", "{\"drennos\": 3");
  Preferences preferences(files);
  EXPECT_EQ(preferences.GetInt("drennos"), 0);
  preferences.SetInt("drennos", 4);
  EXPECT_TRUE(preferences.Save());
  // The damaged file is kept under a new name, which frees the old one for the next Save.
  EXPECT_EQ(files.List(), (Names{"preferences.json", "preferences.json.damaged"}));
}

TEST_F(StorageTest, UnreadablePreferencesAreNotReplaced) {
  files.MakeFolder("");
  // A symbolic link to itself exists, but cannot be read.
  std::filesystem::create_symlink("preferences.json", files.Folder() / "preferences.json");
  Preferences preferences(files);
  EXPECT_FALSE(preferences.CanBeRead());
  preferences.SetInt("drennos", 4);
  ExpectError("it will not be overwritten");
  // Saving over a file that could not be read might destroy good data, so Save refuses and the
  // link stays in place.
  EXPECT_FALSE(preferences.Save());
  EXPECT_TRUE(std::filesystem::is_symlink(files.Folder() / "preferences.json"));
  preferences.Reload();
}

TEST_F(StorageTest, ArchivesSurviveRoundTrip) {
  files.Write("pack/1.json", "one");
  files.Write("pack/sub/2.json", std::string(100000, 'x'));
  for (std::string password : {"", "secret"}) {
    ZipWriter writer(password);
    writer.AddFolder(files, "pack");
    auto bytes = writer.Finish();
    ASSERT_TRUE(bytes);
    // The large entry has 100,000 equal characters. Staying below 2000 bytes with a password too
    // means that packing comes before encryption, since encrypted bytes hardly shrink.
    EXPECT_LT(bytes->size(), 2000u);
    files.Write("pack.zip", *bytes);
    auto zip = Zip::OpenFile(files, "pack.zip", password);
    ASSERT_TRUE(zip);
    EXPECT_EQ(zip->Entries(), (Names{"1.json", "sub/2.json"}));
    EXPECT_EQ(zip->Read("1.json"), "one");
    // Extraction must replace a file that is already there.
    files.Write("out/1.json", "old");
    EXPECT_TRUE(zip->ExtractTo(files, "out"));
    EXPECT_EQ(files.List("out"), (Names{"out/1.json", "out/sub/2.json"}));
    EXPECT_EQ(files.Read("out/1.json"), "one");
    EXPECT_EQ(files.Size("out/sub/2.json"), 100000u);
  }
  ExpectError("\"1.json\" from the archive \"pack.zip\"");
  // The file is now the archive of the last round, locked with "secret". Opening it works even
  // with a wrong password; it is the extraction that fails.
  EXPECT_FALSE(Zip::OpenFile(files, "pack.zip", "wrong")->ExtractTo(files, "out"));
  EXPECT_TRUE(Zip::Open(*ZipWriter().Finish(), "empty")->Entries().empty());
}

TEST_F(StorageTest, ArchiveEntriesCannotLeaveTheirFolder) {
  ExpectError("outside the allowed folder");
  ZipWriter writer;
  for (std::string name : {"../up", "/absolute", "a/../../up", "..", "good"}) writer.Add(name, "x");
  auto zip = Zip::Open(*writer.Finish(), "hostile");
  ASSERT_TRUE(zip);
  // Skipping the four names that lead outside does not count as a failure, and "good" is still
  // extracted.
  EXPECT_TRUE(zip->ExtractTo(files, "out"));
  EXPECT_EQ(files.List(), Names{"out/good"});
}

TEST_F(StorageTest, RejectsArchivesWithLinksOrZipBombs) {
  ExpectError("\"link\" from the archive \"links\": links are not allowed");
  ExpectError("\"bomb\" from the archive \"bomb\": the compression ratio is too high");
  ExpectError("\"bomb\" from the archive \"bomb\": the entry is too large");
  // Turns the entry into a link to /etc, as archivers write it. The attributes are at offset 38 of the
  // directory entry.
  ZipWriter links;
  links.Add("link", "/etc");
  std::string bytes = *links.Finish();
  // Finds the signature of a directory entry. There is only one, as the archive has a single file.
  std::size_t directory = bytes.find("PK\1\2");
  // Says that the entry was made on Unix, so the upper half of the attributes is read as a Unix
  // file mode. The byte at offset 41 is the top of that mode, and 0xa1 marks a symbolic link
  // there.
  bytes[directory + 5] = 3;
  bytes[directory + 41] = static_cast<char>(0xa1);
  auto zip = Zip::Open(bytes, "links");
  // A link is left out without making the extraction fail, and not even its folder is created.
  EXPECT_TRUE(zip->ExtractTo(files, "out"));
  EXPECT_FALSE(files.FolderExists("out"));

  ZipWriter bomb;
  // These 8 MiB of zeros pack down to a tiny fraction, which the limit on the ratio must catch.
  bomb.Add("bomb", std::string(8 << 20, '\0'));
  zip = Zip::Open(*bomb.Finish(), "bomb");
  EXPECT_FALSE(zip->ExtractTo(files, "out"));
  // Now the size alone is too much for the same entry. Unlike a link, either finding makes the
  // extraction fail.
  zip->limits.entryBytes = 1000;
  EXPECT_FALSE(zip->ExtractTo(files, "out"));
  EXPECT_TRUE(files.List().empty());
}

TEST_F(StorageTest, RejectsDamagedArchivesWithTheirName) {
  ExpectError("the archive \"noise\"");
  ExpectError("\"1\" from the archive \"flipped\"");
  EXPECT_FALSE(Zip::Open("no archive at all", "noise"));
  ZipWriter writer;
  writer.Add("1", "some text that is long enough to be packed, packed, packed");
  std::string bytes = *writer.Finish();
  // Byte 40 lies behind the header of 30 bytes and the name of one, while the directory at the end
  // stays intact. The archive therefore opens, and the damage shows when the entry is read.
  bytes[40] = static_cast<char>(bytes[40] ^ 0x55);
  auto zip = Zip::Open(bytes, "flipped");
  ASSERT_TRUE(zip);
  EXPECT_EQ(zip->Read("1"), std::nullopt);
}

TEST(CodesTest, MatchKnownValues) {
  // Seven bytes are two groups of three and one byte left over, hence the two padding signs.
  EXPECT_EQ(ToBase64("foobar!"), "Zm9vYmFyIQ==");
  EXPECT_EQ(FromBase64("Zm9vYmFyIQ=="), "foobar!");
  // A foreign character makes the whole text invalid instead of being skipped.
  EXPECT_EQ(FromBase64("Zm9v*mFy"), std::nullopt);
  EXPECT_EQ(ToHex(HashOf(Hash::MD5, "")), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(ToHex(HashOf(Hash::SHA1, "abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
  EXPECT_EQ(ToHex(HashOf(Hash::SHA256, "abc")),
            "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(ToHex(Hmac(Hash::SHA1, "Jefe", "what do ya want for nothing?")),
            "effcdf6ae5eb2fa2d27416d5f184df9c259a7c79");
}

// The expected values come from the openssl command.
TEST(CipherTest, MatchesKnownValues) {
  std::string key =
      "\x60\x3d\xeb\x10\x15\xca\x71\xbe\x2b\x73\xae\xf0\x85\x7d\x77\x81"
      "\x1f\x35\x2c\x07\x3b\x61\x08\xd7\x2d\x98\x10\xa3\x09\x14\xdf\xf4";
  // The length is needed because the first byte is zero.
  std::string start("\0\1\2\3\4\5\6\7\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f", 16);
  // Five bytes become a full block of 16, so this function pads the text.
  EXPECT_EQ(ToHex(EncryptChained("hello", key, start)), "11567e234fd4575f682ce39def007307");
  // Here 16 bytes stay 16, or 32 hex digits. Nothing is padded, so a text that does not fill its
  // blocks must be refused.
  EXPECT_EQ(ToHex(EncryptBlocks("sixteen letters!", "another 16 bytes")).size(), 32u);
  EXPECT_THROW(EncryptBlocks("too short", "another 16 bytes"), std::invalid_argument);
  EXPECT_EQ(ToHex(KeyFromPassword("secret", "\1\2\3\4\5\6\7\x08", 1000, 32)),
            "b967a6a8784184d470a7d2e829c30fbdc6ef471273e7ad245aa38c381626accd");
  auto publicKey = FromBase64(
      "MIGfMA0GCSqGSIb3DQEBAQUAA4GNADCBiQKBgQCzoYYeqZ3+aSNa6ni9y+S/rfb/p93T/"
      "BqnYuzUbD4uSAatRu2vUWVYY67sulisg7Ha"
      "ZUGhFmLgrPh3IRXZxSDNW2pMNLCVNA/UcxQP/2gaingKuCgdrbocASuumsi1rIpw/ojSel51Xh/"
      "6kjZz27Mv3IXWZkZSZQ2vrL1Bzz/cnQID"
      "AQAB");
  // RSA output is as long as the key, here 128 bytes for 1024 bits, though only 32 bytes go in.
  EXPECT_EQ(EncryptFor(*publicKey, key)->size(), 128u);
  EXPECT_EQ(EncryptFor("no key", key), std::nullopt);
}
