// Files, the store and archives.

#include "BuildSettings.h"
#include "Files.h"
#include "Store.h"
#include "Zip.h"

#include "LogCapture.h"
#include "TemporaryFolder.h"
#include "WriteZip.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;
using namespace testing;

namespace {

// Gives each test its own folder and its own record of logged problems.
struct Storage : Test {
    TemporaryFolder folder;
    LogCapture log;
};

TEST_F(Storage, AFolderInFrontWinsAndTheCachesAreTold)
{
    const auto packaged = Files::read("game.xml");
    ASSERT_TRUE(packaged);
    const unsigned before = Files::generation();

    folder.write("patch/game.xml", "patched");
    Files::addSearchFolder(folder.path("patch"));
    Files::addSearchFolder(folder.path("patch/"));

    EXPECT_EQ(Files::read("game.xml"), "patched");
    // The patch folder lacks this file, so the search must go on to the folders behind it.
    EXPECT_TRUE(Files::exists("Config.xml"));
    // The changed number is how holders of cached files learn that a name may now mean another
    // file.
    EXPECT_NE(Files::generation(), before);
    EXPECT_THAT(Files::searchFolders(), SizeIs(3));
    // Search folders are global, so the patch must not stay in front for later tests.
    Files::resetSearchFolders();
    EXPECT_EQ(Files::read("game.xml"), packaged);
}

TEST_F(Storage, OnlyOrdinaryFilesAreRead)
{
    // Opening a pipe that nobody writes to would normally block, and /dev/zero never ends, so such
    // names must be turned down before any reading.
    mkfifo(folder.path("pipe").c_str(), 0600);
    for (const std::string& name : {std::string(), std::string("Music"), std::string("nothing.png"),
                                    folder.path("pipe"), std::string("/dev/zero"), std::string("game.xml\0.png", 13)})
        EXPECT_EQ(Files::read(name), std::nullopt) << name;
    // An empty file is a success with empty contents, unlike the missing value above.
    EXPECT_EQ(Files::read(folder.write("empty", "")), "");
}

TEST_F(Storage, AWriteThatFailsSaysSo)
{
    // An ordinary file stands where the path needs a folder, so the write cannot succeed.
    folder.write("file", "kept");
    EXPECT_FALSE(Files::write("file/below", "lost"));
    EXPECT_THAT(log.problems, ElementsAre(HasSubstr("file/below")));
}

TEST_F(Storage, StoredValuesComeBackAsTheyWere)
{
    // The explicit length of 11 keeps the zero byte inside the string. The text also holds an
    // equals sign, line breaks and a backslash followed by n, which a format of key=value lines
    // has to escape.
    const std::string awkward("a=b\r\n\\n\xff \0 ", 11);
    Store::setString("Text", awkward);
    Store::setInt("Number", -2147483647);
    Store::setFloat("Share", 0.666667f);
    Store::setBool("Switch", false);
    Store::setInt("Gone", 1);
    Store::remove("Gone");
    // Makes the checks below depend on what was saved rather than on values in memory.
    Store::reload();

    EXPECT_EQ(Store::getString("Text"), awkward);
    EXPECT_EQ(Store::getInt("Number"), -2147483647);
    EXPECT_EQ(Store::getFloat("Share"), 0.666667f);
    EXPECT_FALSE(Store::getBool("Switch", true));
    EXPECT_FALSE(Store::has("Gone"));
    EXPECT_EQ(Store::getInt("Text", 7), 7);
}

TEST_F(Storage, DamagedAndUnknownSettingsCostNoOthers)
{
    // Mixes line endings, two unreadable lines, an unknown key and a number too big for an int.
    // The two bad lines share one logged problem.
    folder.write("settings.txt",
                 "Width=720\r\n\x01garbage\nFromLaterVersion=yes\nmore garbage\nHeight=99999999999\nFPS=3");
    EXPECT_EQ(Store::getInt("Width"), 720);
    EXPECT_EQ(Store::getInt("Height", 960), 960);

    // Saving one setting must carry the unknown one along, which the reload then proves.
    Store::setInt("FPS", 40);
    Store::reload();
    EXPECT_EQ(Store::getString("FromLaterVersion"), "yes");
    EXPECT_THAT(log.problems, SizeIs(1));
}

TEST_F(Storage, TheStoreSurvivesAKillInTheMiddleOfWriting)
{
    // A large value makes each save take longer, so that a kill is more likely to land inside one.
    Store::setString("Ballast", std::string(100'000, 'x'));
    for (int round = 1; round <= 10; ++round) {
        int ready[2];
        ASSERT_EQ(pipe(ready), 0);
        const pid_t writer = fork();
        if (writer == 0) {
            Store::setInt("Round", round);
            // Closing the pipe tells the parent that Round has been set. The child then saves
            // without end until it is killed, and so never returns into the test runner.
            close(ready[1]);
            for (int count = 0;; ++count)
                Store::setInt("Count", count);
        }
        // The parent must close its own copy first, or the read below would never see the end of
        // the pipe.
        close(ready[1]);
        char nothing;
        EXPECT_EQ(read(ready[0], &nothing, 1), 0);
        close(ready[0]);
        // Waits 300 microseconds in round 1 and 3 milliseconds in round 10, so the kill falls at
        // different moments of a save.
        usleep(round * 300);
        kill(writer, SIGKILL);
        // Once the child has been reaped, nothing writes to the store while it is reloaded.
        waitpid(writer, nullptr, 0);

        Store::reload();
        EXPECT_EQ(Store::getInt("Round"), round);
        EXPECT_EQ(Store::getString("Ballast").size(), 100'000u);
    }
}

TEST_F(Storage, AnArchiveIsUnpackedOverWhatIsThere)
{
    folder.write("patch/data/hero.csv", "old");
    const std::string big(300'000, 'b');
    const auto zip =
        Zip::open(writeZip(folder.path("1.zip"), {{"empty/", ""}, {"data/hero.csv", "new"}, {"a/b/c..d", big}}));
    const unsigned before = Files::generation();

    ASSERT_TRUE(zip && zip->extractTo(folder.path("patch/")));
    EXPECT_EQ(Files::read(folder.path("patch/data/hero.csv")), "new");
    EXPECT_EQ(Files::read(folder.path("patch/a/b/c..d")), big);
    EXPECT_NE(Files::generation(), before);
    EXPECT_THAT(log.problems, IsEmpty());
}

TEST_F(Storage, NoEntryLeavesTheFolder)
{
    // Three names climb out of the folder, one of them with a backslash, and are left out under a
    // single logged problem. The rooted name is taken as relative to the target, and of two equal
    // names the later wins, which leaves two entries.
    const auto zip = Zip::open(writeZip(folder.path("1.zip"), {{"../evil", "x"},
                                                               {"a/../../evil", "x"},
                                                               {"..\\evil", "x"},
                                                               {"twice", "1"},
                                                               {"/rooted", "in"},
                                                               {"twice", "2"}}));
    ASSERT_TRUE(zip && zip->extractTo(folder.path("patch/")));
    EXPECT_FALSE(Files::exists(folder.path("evil")));
    EXPECT_EQ(Files::read(folder.path("patch/rooted")), "in");
    EXPECT_EQ(Files::read(folder.path("patch/twice")), "2");
    EXPECT_THAT(zip->entries(), SizeIs(2));
    EXPECT_THAT(log.problems, SizeIs(1));
}

TEST_F(Storage, ADamagedArchiveWritesNothing)
{
    const std::string sound = *Files::read(writeZip(folder.path("1.zip"), {{"first", "fine"}, {"second", "precious"}}));
    // Overwrites as many bytes as it is given, so the archive keeps its length and its other
    // offsets stay right.
    const auto changed = [&](size_t place, std::string_view bytes) {
        return std::string(sound).replace(place, bytes.size(), bytes);
    };
    // In a ZIP file the uncompressed size stands 24 bytes into an entry's record in the central
    // directory; searching from the back finds the record of "second".
    const size_t lastSize = sound.rfind("PK\1\2") + 24;

    // The changed letter breaks the checksum, and the sizes claim about 2 GB, 3 and 48 bytes for a
    // content of 8.
    for (const std::string& bytes :
         {std::string("<html>Not found</html>"), std::string(), sound.substr(0, sound.size() - 30),
          changed(sound.find("precious"), "P"), changed(lastSize, "\xf0\xff\xff\x7f"), changed(lastSize, "\x03"),
          changed(lastSize, "\x30")}) {
        const auto zip = Zip::open(folder.write("2.zip", bytes));
        EXPECT_FALSE(zip && zip->extractTo(folder.path("patch/")));
        // The first entry is sound, so its absence shows that the archive is checked as a whole
        // before anything is written.
        EXPECT_FALSE(Files::exists(folder.path("patch/first")));
        EXPECT_THAT(log.takeProblems(), SizeIs(1));
    }
}

TEST_F(Storage, ALockedArchiveNeedsItsPassword)
{
    const std::string path = std::string(BuildSettings::sourceFolder()) + "tests/engine_base/locked.zip";
    EXPECT_EQ(Zip::open(path, "sesame")->read(0), "hidden hidden hidden hidden");
    // The archive still opens without the password; only reading the entry gives nothing.
    EXPECT_EQ(Zip::open(path)->read(0), std::nullopt);
}

} // namespace
