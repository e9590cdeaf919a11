// The program itself, beside another one on the same files.
#include <gtest/gtest.h>

#include "TestFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

using namespace Orvane;

TEST(Program, LeavesItsFilesToTheGameThatIsOpen) {
    TestFolder folder;
    const int file = ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    ASSERT_EQ(::flock(file, LOCK_EX), 0);
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "orvane";
    const std::string begins = "\"" + program + "\" --data " + folder.path + " --picture " + (folder / "picture.png") + " --frames 1";
    EXPECT_NE(std::system(begins.c_str()), 0);
    ::close(file);
    EXPECT_EQ(std::system(begins.c_str()), 0);
}
