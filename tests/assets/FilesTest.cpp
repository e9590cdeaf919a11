/*
 * Checks the small tools under the asset code: where files are kept, how contents and names are
 * enciphered and wrapped, how digests are made, and how file work is done on other threads. Most
 * tests write into a TestFolder and compare bytes, lengths or digests, and then hand the same tool
 * damaged or foreign input, which has to be refused with an empty result. The last two tests deal
 * with threads and wait on promises instead of on time.
 */
#include <future>

#include "TestFolder.h"
#include "assets/Cryption.h"
#include "assets/DataPathUtility.h"
#include "assets/FileStreamQueueManager.h"
#include "assets/FileUtility.h"
#include "assets/Hex.h"
#include "assets/MD5Creater.h"
#include "assets/NameCryptoAES.h"
#include "engine/Files.h"

using namespace Orvane;

TEST(DataPathUtility, PrefersExternalStorage) {
    TestFolder folder;
    struct Case {
        std::optional<std::string> files, cache;
        std::string persistent, temporary;
        bool isNull;
    };
    // The two folders fall back separately, as the third row shows. An empty path and an absent
    // one both lead to the fallback, but only when both are empty is the external path reported as
    // null.
    for (const Case& c : std::vector<Case>{{"x", "y", "x", "y", false},
                                           {"", "", "p", "t", true},
                                           {"x", "", "x", "t", false},
                                           {std::nullopt, std::nullopt, "p", "t", false}}) {
        UseStorageFolders({"p", "t", c.files, c.cache});
        EXPECT_EQ(DataPathUtility::ApplicationPersistentDataPath(), c.persistent);
        EXPECT_EQ(DataPathUtility::ApplicationTemporaryCachePath(), c.temporary);
        EXPECT_EQ(DataPathUtility::IsNullAndroidExternalPath(), c.isNull);
    }
}

TEST(Cryption, HeadedForm) {
    EXPECT_EQ(Cryption::CalcHash("\1\2\3"), 12u);
    EXPECT_EQ(Cryption::CalcHash(""), 0u);
    std::string headed = Cryption::EncryptBytes("\1\2\3");
    EXPECT_EQ(headed.size(), 7u);
    // The headed form begins with the hash in four bytes, highest first: 12 is 00 00 00 0c. Three
    // bytes of content make it 7. The length is given because the literal starts with zero bytes.
    EXPECT_EQ(headed.substr(0, 4), std::string("\0\0\0\x0c", 4));
    EXPECT_EQ(Cryption::DecryptBytes(headed), "\1\2\3");
    EXPECT_EQ(Cryption::DecryptBytes(Cryption::EncryptBytes("")), "");

    // One changed bit in the content no longer fits the hash in front of it. The text below is
    // shorter than the hash alone.
    headed.back() ^= 1;
    EXPECT_FALSE(Cryption::DecryptBytes(headed));
    EXPECT_FALSE(Cryption::DecryptBytes("abc"));
}

TEST(FileUtility, EncipheredFilesKeepTheirLength) {
    TestFolder folder;
    std::string text = "Uuid and other secrets, longer than a block";
    std::string path = FileUtility::EncryptPath("state", FileUtility::persistentDataPath());
    // The folder, a slash, and a name of 18 characters for "state".
    EXPECT_EQ(path.size(), folder.path.size() + 1 + 18);
    ASSERT_TRUE(FileUtility::SaveEncryptedFile(text, path));
    // The same length means that there is neither a header nor padding in the file.
    EXPECT_EQ(ReadFile(path)->size(), text.size());
    EXPECT_EQ(ReadFile(path)->find("Uuid"), std::string::npos);
    EXPECT_EQ(FileUtility::LoadEncryptedFile(path), text);
    EXPECT_FALSE(FileUtility::LoadEncryptedFile(path + "x"));
}

TEST(FileUtility, ByteArraysHaveTheirEnvelope) {
    TestFolder folder;
    ASSERT_TRUE(FileUtility::SaveByteArrayFile("ab", folder / "list"));
    std::string stream = *ReadFile(folder / "list");
    EXPECT_EQ(ToHex(stream),
              "0001000000ffffffff01000000000000000f010000000200000002"
              "61620b");
    EXPECT_EQ(FileUtility::LoadByteArrayFile(folder / "list"), "ab");
    // Bytes 22 to 25 hold the length 2, lowest byte first. With 3, the closing 0b would be read as
    // content and no end would be left.
    stream[22] = 3;  // a length that is not there
    WriteFile(folder / "list", stream);
    EXPECT_FALSE(FileUtility::LoadByteArrayFile(folder / "list"));
}

TEST(NameCryptoAES, RestoresNamesAndRefusesOthers) {
    NameCryptoAES cipher("password", "salt");
    std::string hex = cipher.Encrypt("assetmap");
    EXPECT_EQ(hex.size(), 32u);
    EXPECT_EQ(cipher.Decrypt(hex), "assetmap");
    EXPECT_EQ(cipher.Encrypt(""), "");
    // Nothing, a single digit and an odd number of digits are no cipher text. The last has the
    // right length of 32 digits but was not made with this key, and is refused as well.
    for (const char* name : {"", "0", "abc", "00112233445566778899aabbccddeeff"}) EXPECT_EQ(cipher.Decrypt(name), "") << name;
}

TEST(MD5Creater, Digests) {
    TestFolder folder;
    EXPECT_EQ(MD5Creater::GetMd5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    WriteFile(folder / "file", "abc");
    EXPECT_EQ(MD5Creater::GetFileMd5(folder / "file"), MD5Creater::GetMd5("abc"));
    EXPECT_FALSE(MD5Creater::GetFileMd5(folder / "none"));
}

TEST(FileStreamQueueManager, DeletesOnItsThreadAndCountsDown) {
    TestFolder folder;
    using enum FileDeleteQueue::FileType;
    WriteFile(folder / "asset/old", "1");
    // Lies beside the asset folder, where a name with ".." would lead.
    WriteFile(folder / "secret", "1");
    std::promise<std::string> last;
    std::atomic<int> finished = 0;
    auto count = [&] { ++finished; };

    // Declared after the promise and the counter, so that it is destroyed first, while what its
    // threads use still exists.
    FileStreamQueueManager manager;
    auto missing = std::make_shared<FileReadQueue>(folder / "none", [&](auto data) { last.set_value(data ? "read" : "none"); });
    manager.Add("old", std::make_shared<FileDeleteQueue>("old", AssetBundle, count));
    manager.Add("old", std::make_shared<FileDeleteQueue>("../secret", AssetBundle, count));
    manager.Add("old", std::make_shared<FileDeleteQueue>("never", AssetBundle, count));
    manager.Add("old", std::make_shared<FileDeleteQueue>("old", None, count));
    manager.Add("read", missing);
    manager.Add("read", missing);  // held once: a second call of its action would throw
    EXPECT_EQ(last.get_future().get(), "none");
    while (manager.ReamingQueueCount() > 0) std::this_thread::yield();
    EXPECT_TRUE(missing->Error().starts_with("ex:"));
    // Each of the four deletions reports that it is done, also the three that had nothing to
    // delete or were not allowed to.
    EXPECT_EQ(finished, 4);
    EXPECT_FALSE(ReadFile(folder / "asset/old"));
    EXPECT_TRUE(ReadFile(folder / "secret"));
}

TEST(ThreadWorker, BusyThreadsGetCompany) {
    std::promise<void> release;
    std::promise<void> second;
    ThreadWorker worker;
    worker.Start([released = release.get_future().share()] { return released.wait(), false; });
    worker.Start([&] { return second.set_value(), false; });
    // The first job holds its thread until the end of the test, so this wait can only end if the
    // worker has started another one.
    second.get_future().wait();
    EXPECT_EQ(worker.ThreadCount(), 2);
    // Lets the first job return before the worker is destroyed.
    release.set_value();
}
