/*
 * Remembers each different text until the list is taken and warns only the first time, so a
 * mistake repeated every frame cannot flood the log.
 */
#include "engine/Mistake.h"

#include "engine/Log.h"

namespace Orvane {

static std::vector<std::string>& TheMistakes() {
    static std::vector<std::string> mistakes;
    return mistakes;
}

void LogMistake(std::string_view text) {
    auto& mistakes = TheMistakes();
    if (std::ranges::find(mistakes, text) != mistakes.end()) return;
    mistakes.emplace_back(text);
    LogWarning(text);
}

std::vector<std::string> TakeMistakes() { return std::exchange(TheMistakes(), {}); }

}  // namespace Orvane
