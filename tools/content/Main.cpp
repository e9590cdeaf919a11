/*
 * Runs one build from the two folders given on the command line. The tables are built before the
 * messages, because building them adds texts to `texts`, from which the message files are then
 * written. Failed reads and writes are counted, not thrown, so the run goes on and the exit code
 * tells of them at the end.
 */
#include "Content.h"
#include "engine/Files.h"

namespace Orvane {

void ContentBuild::Fail(std::string_view file, std::string_view what) {
    ++errors;
    std::fprintf(stderr, "%s: %.*s\n", JoinPath(source, file).c_str(), int(what.size()), what.data());
}

std::string ContentBuild::Read(std::string_view file) {
    auto bytes = ReadFile(JoinPath(source, file));
    if (!bytes) Fail(file, "there is no such file");
    return bytes.value_or("");
}

std::vector<std::string> ContentBuild::List(std::string_view folder) const {
    std::vector<std::string> names;
    std::error_code noFolder;
    for (auto& entry : std::filesystem::directory_iterator(JoinPath(source, folder), noFolder)) names.push_back(entry.path().stem());
    // Directories are listed in no set order; BuildMessages searches this list by halves, so it
    // must be sorted.
    std::ranges::sort(names);
    return names;
}

void ContentBuild::Write(std::string_view file, std::string_view bytes) {
    if (!WriteFile(JoinPath(target, file), bytes, false)) Fail(file, "can't be written to " + target);
}

}  // namespace Orvane

// content_builder SOURCE TARGET
int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "usage: content_builder SOURCE TARGET\n"), 2;
    Orvane::ContentBuild build;
    build.source = arguments[1];
    build.target = arguments[2];
    BuildTables(build);
    BuildMessages(build);
    return build.errors ? 1 : 0;
}
