/*
 * The whole file reaches the callback in one piece; the text form waits for the byte form and
 * repairs its result.
 */
#include "core/StreamingAssetsReader.h"

#include "core/Unicode.h"
#include "engine/Files.h"
#include "engine/Paths.h"

namespace Orvane::StreamingAssetsReader {

Steps ReadBytes(std::string fileName, std::function<void(std::string)> callback) {
    if (!IsPlainFileName(fileName)) co_return;
    if (auto bytes = ReadFile(JoinPath(ContentFolder(), fileName))) callback(std::move(*bytes));
}

Steps ReadText(std::string fileName, std::function<void(std::string)> callback) {
    // The reference to callback holds because this flow's frame outlives the wait.
    auto reading = ReadBytes(std::move(fileName), [&](std::string bytes) { callback(Unicode::Repair(std::move(bytes))); });
    co_yield reading;
}

}  // namespace Orvane::StreamingAssetsReader
