// Keeps a program's files to itself.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// Held until the answer goes. Nothing: another program holds it. Where the disk knows no locks, nobody is kept out.
std::shared_ptr<void> LockFile(const std::string& path);

}  // namespace Orvane
