// The program itself, beside another one on the same files.
#include <gtest/gtest.h>

#include "TestFolder.h"
#include "engine/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

using namespace Orvane;

TEST(Program, LeavesItsFilesToTheGameThatIsOpen) {
    TestFolder folder;
    // Locks the file as an open game would. O_CLOEXEC keeps the descriptor out of the programs
    // started below, so closing it here gives the lock up.
    const int file = ::open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    ASSERT_EQ(::flock(file, LOCK_EX), 0);
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "orvane";
    const std::string begins = "\"" + program + "\" --data " + folder.path + " --picture " + (folder / "picture.png") + " --frames 1";
    EXPECT_NE(std::system(begins.c_str()), 0);
    ::close(file);
    // The same command, now that the lock is free: the first failure came from the lock and not
    // from the arguments.
    EXPECT_EQ(std::system(begins.c_str()), 0);
}

TEST(Program, EndsWithItsServer) {
    TestFolder folder;
    const std::string server = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "orvane_server", game = folder / "game",
                      number = folder / "number";
    // The script writes its process id and then becomes sleep through exec, which keeps that id.
    // Asking for the number later therefore asks for the sleeping game itself.
    ASSERT_TRUE(WriteFile(game, "#!/bin/sh\nsleep 0.2\necho $$ > " + number + "\nexec sleep 60\n"));
    std::filesystem::permissions(game, std::filesystem::perms::owner_all);
    // Waits until the number is written or the server has died, so that a failed start does not
    // hang, then ends the server and waits for it.
    const std::string play = "\"" + server + "\" " + game + " --data " + folder.path + " & until [ -s " + number +
                             " ] || ! kill -0 $!; do sleep 0.01; done; kill $!; wait $!; ";
    // kill -0 sends nothing and only tells whether the process exists.
    EXPECT_EQ(std::system((play + "[ -s " + number + " ] && ! kill -0 $(cat " + number + ")").c_str()), 0)
        << "the game never came, or goes on alone";
}
