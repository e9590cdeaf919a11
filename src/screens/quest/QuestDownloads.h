// The pictures of chapters and maps that the quest screen needs before it opens.
#pragma once

#include "core/Ordered.h"

namespace Orvane::QuestUtility {

// Leaves those that the player can reach.
void ApplyQuestDownloadFilter(OrderedSet<std::string>& bundleNames);
uint32_t GetCurrentChapterIdForPreDownload();  // or the one that the last battle has opened

}  // namespace Orvane::QuestUtility
