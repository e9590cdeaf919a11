// Files that ship inside the package as they are. Flows, since some devices keep them behind a request:
//     auto licence = StreamingAssetsReader::ReadBytes("license.html", [this](std::string bytes) { … });
//     co_yield licence;
// A file that cannot be read ends the flow without a call.
#pragma once

#include "core/Steps.h"

namespace Orvane::StreamingAssetsReader {

Steps ReadBytes(std::string fileName, std::function<void(std::string)> callback);
Steps ReadText(std::string fileName, std::function<void(std::string)> callback);  // UTF-8

}  // namespace Orvane::StreamingAssetsReader
