// Tells the player about a cleared chapter and what has been released since.
#pragma once

#include "engine/Object.h"

namespace Orvane::NoticeUtility {

// `onNoticeFinished` runs once, after the last one; at once when there is nothing to tell.
void ShowSystemReleaseInfo(bool showQuestClearMessage, Owner owner, std::function<void()> onNoticeFinished);

}  // namespace Orvane::NoticeUtility
