/*
 * Reads shipped files below one root folder, which is looked up beside the program at first use
 * and can be replaced.
 */
#include "engine/Resources.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include "engine/Files.h"

namespace Orvane::Resources {
namespace {

std::string BesideProgram() {
    // SDL allocates this text, so SDL_free must release it.
    std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), &SDL_free);
    return JoinPath(folder ? folder.get() : ".", "content");
}

std::string& TheRoot() {
    static std::string root = BesideProgram();
    return root;
}

}  // namespace

std::optional<std::string> Load(std::string_view path) {
    // One refused part turns the whole path away before the disk is touched.
    for (auto part : std::views::split(path, '/'))
        if (!IsPlainFileName(std::string_view(part.begin(), part.end()))) return {};
    return ReadFile(JoinPath(TheRoot(), path));
}

const std::string& Root() { return TheRoot(); }
void SetRoot(std::string folder) { TheRoot() = folder.empty() ? BesideProgram() : std::move(folder); }

}  // namespace Orvane::Resources
