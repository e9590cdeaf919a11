#include "assets/LocalFileManager.h"

#include "engine/Log.h"

namespace Orvane::Resource {

void LocalFileManager::LoadVersion() { Pending("reads which files are stored"); }
void LocalFileManager::Update() { Pending("writes which files are stored"); }

}  // namespace Orvane::Resource
