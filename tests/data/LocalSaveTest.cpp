/*
 * Runs the saved values of a client through restarts, damaged storage and sudden death. Each
 * ManagerStore stands for one run of the client, so a value passes from one Restart to the next
 * through storage alone. Saved values go to the encrypted file at Path(); Uuid and
 * AuthentificationToken also come back from a preferences file when that one is gone. Another
 * group of tests writes file contents by hand and looks at what a fresh client makes of them.
 */
#include "data/LocalSave.h"

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "TestFolder.h"
#include "assets/FileUtility.h"
#include "engine/Files.h"
#include "engine/Settings.h"

using namespace Orvane;
using namespace Orvane::Data;
using enum LocalSaveKey;

namespace {

std::string Path() { return FileUtility::EncryptPath(Setting("application_identifier"), FileUtility::persistentDataPath()); }

// What a client that starts now reads.
template <class Play>
void Restart(Play play) {
    ManagerStore client;
    play();
}

std::string After(std::string_view file, LocalSaveKey key) {
    // Declared before the client, so it is destroyed after it. The file is written before the
    // client starts, as a client reads what it finds then.
    TestFolder folder;
    FileUtility::SaveEncryptedFile(std::string(file), Path());
    ManagerStore client;
    return LocalSave::HasKey(key) ? LocalSave::GetString(key) : "absent";
}

// Taking the array by reference keeps the zeros inside the text, where a plain pointer would end
// at the first. N - 1 drops the literal's own terminator: "Uuid@1\0old\0" gives 11 bytes.
template <size_t N>
std::string_view Bytes(const char (&text)[N]) {
    return {text, N - 1};
}

}  // namespace

TEST(LocalSave, KeepsValuesAndIdentityApart) {
    TestFolder folder;
    Restart([] {
        EXPECT_EQ(LocalSave::GetFloat(VolumeBGM), 100);
        LocalSave::SetString(Uuid, "u1");
        LocalSave::SetInt(TermsVersion, 3);
        EXPECT_TRUE(LocalSave::Save());
        // Names and values each end in a zero byte: 14 + 2 for FormatVersion and its digit, 5 + 3
        // for Uuid, 13 + 2 for TermsVersion.
        EXPECT_EQ(ReadFile(Path())->size(), 39u);
        // Zeros separate the entries of the file, so a value that kept its own could pass for
        // another Uuid entry. They are dropped and the rest stays.
        LocalSave::SetString(RodEnemyPlayerName, std::string("x\0Uuid\0evil", 11));
        LocalSave::SetString(UserProfileId, "");
        LocalSave::SetFloat(StamienaLocalPush, 0.5f);
        LocalSave::Save();
        LocalSave::SetInt(TermsVersion, 4);  // lost: not saved
    });
    Restart([] {
        EXPECT_EQ(LocalSave::GetString(Uuid), "u1");
        EXPECT_EQ(LocalSave::GetString(RodEnemyPlayerName), "xUuidevil");
        EXPECT_TRUE(LocalSave::HasKey(UserProfileId));
        EXPECT_EQ(LocalSave::GetFloat(StamienaLocalPush), 0.5f);
        EXPECT_EQ(LocalSave::GetInt(TermsVersion), 3);
        LocalSave::SetBool(TermsAgreed, true);
        EXPECT_TRUE(LocalSave::GetBool(TermsAgreed));
        LocalSave::SetString(TermsAgreed, "true");
        EXPECT_FALSE(LocalSave::GetBool(TermsAgreed));
        LocalSave::DeleteAll();
        LocalSave::Save();
    });
    DeleteFile(Path());
    Restart([] {
        EXPECT_EQ(LocalSave::GetString(Uuid), "u1");  // the preferences bring it back
        EXPECT_FALSE(LocalSave::HasKey(TermsVersion));
        LocalSave::DeleteAll();
        LocalSave::DeleteBackup();
        LocalSave::Save();
    });
    Restart([] { EXPECT_FALSE(LocalSave::HasKey(Uuid)); });
}

// The file and the copy in the preferences: each restores what the other has lost.
TEST(LocalSave, KeepsTheIdentityTwice) {
    TestFolder folder;
    const std::string copy = folder / "preferences", token(40, 'a');
    Restart([&] {
        std::filesystem::create_directory(copy + ".new");  // nothing can be written beside it
        LocalSave::SetString(AuthentificationToken, token);
        EXPECT_FALSE(LocalSave::Save());
        std::filesystem::remove(copy + ".new");
        EXPECT_TRUE(LocalSave::Save());
    });
    const std::string whole = ReadFile(copy).value_or("");
    ASSERT_FALSE(whole.empty());
    for (size_t place = 0; place < whole.size(); ++place) {
        // Odd places get one changed byte, even places a copy cut to that length, beginning with
        // an empty one. The token must then come from the main file.
        std::string damaged = whole;
        damaged[place] = damaged[place] == '0' ? '1' : '0';
        WriteFile(copy, place % 2 ? damaged : whole.substr(0, place), false);
        Restart([&] { ASSERT_EQ(LocalSave::GetString(AuthentificationToken), token) << place; });
    }
    Restart([] { LocalSave::Save(); });  // makes the copy anew
    DeleteFile(Path());
    Restart([&] { EXPECT_EQ(LocalSave::GetString(AuthentificationToken), token); });
}

TEST(LocalSave, ReadsEveryFormat) {
    EXPECT_EQ(After(Bytes("Uuid@1\0old\0"), Uuid), "old");
    // clang-format off
    EXPECT_EQ(After(Bytes("FormatVersion\0" "1\0Uuid@1\0old\0"), Uuid), "absent");
    EXPECT_EQ(After(Bytes("FormatVersion\0" "2\0Uuid\0new\0"), Uuid), "new");
    EXPECT_EQ(After(Bytes("FormatVersion\0" "1\0Uuid\0a\0Uuid\0b\0"), Uuid), "b");
    EXPECT_EQ(After(Bytes("FormatVersion\0" "1\0None\0a\0\0b\0Unknown\0c\0BattleId\0" "7"), BattleId), "7");
    // The ? stands where a zero should end the 3, so names and values no longer pair up by
    // counting. QuestId must still be found.
    EXPECT_EQ(After(Bytes("FormatVersion\0" "1\0TermsVersion\0" "3?BattleId\0" "7\0QuestId\0" "5\0"), QuestId), "5") << "behind damage";
    // clang-format on
    EXPECT_EQ(After("no save at all", Uuid), "absent");
    EXPECT_EQ(After("", Uuid), "absent");
}

// 200 clients are killed while they save. What one of them had saved is there for the next.
TEST(LocalSave, SurvivesAKillAtAnyMoment) {
    TestFolder folder;
    int32_t saved = 0;
    for (int kill = 0; kill < 200; ++kill) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        pid_t child = fork();
        if (child == 0) {
            ManagerStore client;
            for (int32_t value = saved + 1;; ++value) {
                LocalSave::SetInt(BattleId, value);
                LocalSave::SetString(LoginBonus, std::string(size_t(value % 7) * 1000, 'x') + std::to_string(value));
                LocalSave::SetInt(Uuid, value);
                LocalSave::Save();
                if (write(pipe[1], &value, sizeof value) < 0) _exit(1);
            }
        }
        // While the parent held this end open, the draining read below would wait forever after
        // the child's death.
        close(pipe[1]);
        // Blocks until the child has completed one save, so there is something to find even when
        // the kill follows at once.
        ASSERT_EQ(read(pipe[0], &saved, sizeof saved), ssize_t(sizeof saved));
        for (int moment = 0; moment < kill; ++moment) std::this_thread::yield();  // each a little later
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(pipe[0], &saved, sizeof saved) > 0) {
        }
        close(pipe[0]);

        ManagerStore client;
        int32_t found = LocalSave::GetInt(BattleId);
        // The child reports after saving, so a kill between the two leaves the file one number
        // ahead of the pipe.
        ASSERT_TRUE(found == saved || found == saved + 1) << found << " after " << saved;
        ASSERT_EQ(LocalSave::GetString(LoginBonus), std::string(size_t(found % 7) * 1000, 'x') + std::to_string(found));
        // Uuid has its second copy in the preferences, which may already hold the next number when
        // the file does not.
        ASSERT_TRUE(LocalSave::GetInt(Uuid) == found || LocalSave::GetInt(Uuid) == found + 1);
        saved = std::max(saved, found);
    }
}
