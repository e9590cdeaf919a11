// A storage folder of its own for a test: empty at first, gone afterwards.
#pragma once

#include "engine/Paths.h"

namespace Orvane {

class TestFolder {
public:
    TestFolder() : before(Storage()) {
        std::string pattern = (std::filesystem::temp_directory_path() / "orvane-test-XXXXXX").string();
        if (!mkdtemp(pattern.data())) throw std::runtime_error("no folder for the test");
        path = pattern;
        UseStorageFolder(path);
    }
    ~TestFolder() {
        UseStorageFolders(before);
        std::filesystem::remove_all(path);
    }
    TestFolder(const TestFolder&) = delete;
    std::string operator/(std::string_view name) const { return path + "/" + std::string(name); }

    std::string path;

private:
    StorageFolders before;
};

}  // namespace Orvane
