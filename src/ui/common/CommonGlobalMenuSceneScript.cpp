/*
 * Answers a call about the home screen's requests with a Pending note.
 */
#include "ui/common/CommonGlobalMenuSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void CommonGlobalMenuSceneScript::SetApiHomePollingActiveImpl(bool, std::string_view) { Pending("holds off the home screen's requests"); }

}  // namespace Orvane
