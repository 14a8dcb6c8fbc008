#include "engine/storage/SettingsStore.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <filesystem>

#include "engine/storage/Files.h"
#include "host/ExpectedFault.h"

namespace harvale {
namespace {

using testing::HasSubstr;
using testing::Not;

class SettingsStoreTest : public testing::Test {
protected:
    void SetUp() override {
        std::string name = testing::TempDir() + "settings-XXXXXX";
        ASSERT_TRUE(mkdtemp(name.data()));
        root = name;
        folder = root + "/new/folder";
    }
    void TearDown() override { std::filesystem::remove_all(root); }
    std::string Content(const std::string& file) { return ReadFile(folder + "/" + file).value_or("no file"); }

    std::string root, folder;
    CapturedLog log;
};

TEST_F(SettingsStoreTest, KeepsValuesOfAllKinds) {
    {
        SettingsStore store(folder, {});
        EXPECT_EQ(store.GetInteger("level"), 0);
        EXPECT_EQ(store.GetInteger("level", 3), 3);
        EXPECT_EQ(store.GetText("name"), "");
        store.SetInteger("level", -5);
        store.SetDecimal("volume", 0.7f);
        store.SetDecimal("zoom", 1);
        store.SetText("name", "\"Zoë\"\n");
        store.SetText("gone", "x");
        store.Delete("gone");
        EXPECT_EQ(store.GetInteger("level"), -5);
        EXPECT_TRUE(store.Save());
    }
    SettingsStore store(folder, {});
    EXPECT_EQ(store.GetInteger("level"), -5);
    EXPECT_EQ(store.GetDecimal("volume"), 0.7f);
    EXPECT_EQ(store.GetDecimal("zoom"), 1);
    EXPECT_EQ(store.GetText("name"), "\"Zoë\"\n");
    EXPECT_EQ(store.GetInteger("name", 8), 8);
    EXPECT_FALSE(store.Has("gone"));
    EXPECT_EQ(store.Read("level"), -5);
    store.Write("name", nullptr);
    EXPECT_FALSE(store.Has("name"));
    store.DeleteAll();
    EXPECT_FALSE(store.Has("level"));
    EXPECT_TRUE(store.Save());
    EXPECT_FALSE(SettingsStore(folder, {}).Has("level"));
}

TEST_F(SettingsStoreTest, SecretsStandInAFileForTheirOwner) {
    {
        SettingsStore store(folder, {});
        store.SetText("token", "s3cret");  // an older version kept it among the plain settings
        store.SetText("uid", "u1");
    }
    ASSERT_THAT(Content("settings.json"), HasSubstr("s3cret"));
    SettingsStore store(folder, {"token"});
    EXPECT_EQ(store.GetText("token"), "s3cret");
    EXPECT_THAT(Content("settings.json"), Not(HasSubstr("s3cret")));
    store.SetText("token", "other");
    store.Save();
    EXPECT_THAT(Content("settings.json"), Not(HasSubstr("other")));
    EXPECT_THAT(Content("secrets.json"), HasSubstr("other"));
    struct stat facts;
    ASSERT_EQ(stat((folder + "/secrets.json").c_str(), &facts), 0);
    EXPECT_EQ(facts.st_mode & 0777, 0600u);
    store.DeleteAll();
    store.Save();
    EXPECT_THAT(Content("secrets.json"), Not(HasSubstr("other")));
}

TEST_F(SettingsStoreTest, ASecretThatACrashLeftInBothFilesGoesFromThePlainOne) {
    std::filesystem::create_directories(folder);
    ASSERT_TRUE(WriteFile(folder + "/settings.json", R"({"token": "old"})"));
    ASSERT_TRUE(WriteFile(folder + "/secrets.json", R"({"token": "new"})"));
    SettingsStore store(folder, {"token"});
    EXPECT_EQ(store.GetText("token"), "new");
    EXPECT_THAT(Content("settings.json"), Not(HasSubstr("old")));
}

TEST_F(SettingsStoreTest, TwoGamesOnOneFolderKeepWhatEachHasChanged) {
    SettingsStore(folder, {}).SetText("sold", "x");
    {
        SettingsStore first(folder, {"token"}), second(folder, {"token"});
        first.SetInteger("level", 5);
        first.SetText("token", "t");
        first.Delete("sold");
        ASSERT_TRUE(first.Save());
        second.SetInteger("volume", 3);
        EXPECT_EQ(second.GetInteger("level"), 0) << "each goes on as it began";
    }
    SettingsStore store(folder, {"token"});
    EXPECT_EQ(store.GetInteger("level"), 5);
    EXPECT_EQ(store.GetInteger("volume"), 3);
    EXPECT_EQ(store.GetText("token"), "t");
    EXPECT_FALSE(store.Has("sold"));
}

TEST_F(SettingsStoreTest, BrokenFilesAreKeptAside) {
    for (const char* broken : {"{\"level\": 5, \"na", "[]", ""}) {
        std::filesystem::create_directories(folder);
        ASSERT_TRUE(WriteFile(folder + "/settings.json", broken));
        SettingsStore store(folder, {});
        EXPECT_FALSE(store.Has("level"));
        store.SetInteger("level", 1);
        EXPECT_TRUE(store.Save());
    }
    EXPECT_EQ(Content("settings.json.broken-1"), "{\"level\": 5, \"na");
    EXPECT_EQ(Content("settings.json.broken-2"), "[]");
    EXPECT_EQ(Content("settings.json.broken-3"), "");
    EXPECT_THAT(log.Text(), HasSubstr("They are kept as " + folder + "/settings.json.broken-1"));
}

/// Makes writes fail beyond `bytes` bytes of a file, as on a full disk, until this object is destroyed.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes) : signalBefore(signal(SIGXFSZ, SIG_IGN)) {
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit small{bytes, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &before);
        signal(SIGXFSZ, signalBefore);
    }

private:
    rlimit before;
    sighandler_t signalBefore;
};

TEST_F(SettingsStoreTest, AWriteThatStopsInTheMiddleLeavesTheOldFile) {
    SettingsStore store(folder, {});
    store.SetInteger("level", 1);
    ASSERT_TRUE(store.Save());
    store.SetText("name", std::string(1000, 'x'));
    {
        FullDisk disk(100);
        EXPECT_FALSE(store.Save());
    }
    EXPECT_THAT(log.Text(), HasSubstr("Could not write"));
    EXPECT_EQ(SettingsStore(folder, {}).GetInteger("level"), 1);
    EXPECT_TRUE(store.Save());
    {
        FullDisk disk(100);
        SettingsStore(folder, {"name"});  // can't move the name to the secrets: the disk is full
    }
    EXPECT_EQ(SettingsStore(folder, {}).GetText("name").size(), 1000u);
}

TEST_F(SettingsStoreTest, ACrashLeavesAHalfWrittenFileBehindThatNobodyReads) {
    SettingsStore(folder, {}).SetInteger("level", 1);
    for (const char* leftover : {"/settings.json.new", "/secrets.json.new"}) {
        ASSERT_TRUE(WriteFile(folder + leftover, "{\"lev"));
    }
    SettingsStore store(folder, {"token"});
    EXPECT_EQ(store.GetInteger("level"), 1);
    store.SetText("token", "t");
    EXPECT_TRUE(store.Save());
    struct stat facts;
    ASSERT_EQ(stat((folder + "/secrets.json").c_str(), &facts), 0);
    EXPECT_EQ(facts.st_mode & 0777, 0600u);
}

TEST_F(SettingsStoreTest, AFolderThatCannotBeMadeIsNoCrash) {
    ASSERT_TRUE(WriteFile(root + "/new", "a file stands in the way"));
    SettingsStore store(folder, {});
    store.SetInteger("level", 1);
    EXPECT_EQ(store.GetInteger("level"), 1);
    EXPECT_FALSE(store.Save());
    EXPECT_THAT(log.Text(), HasSubstr("Could not create the settings folder"));
}

}  // namespace
}  // namespace harvale
