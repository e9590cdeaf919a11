/*
 * Reduces a set of bundle names to the title and map pictures of chapters that are cleared or
 * about to be entered. The needed names are first gathered from the quest table, then all others
 * are removed from the caller's set.
 */
#include "screens/quest/QuestDownloads.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"

namespace Orvane::QuestUtility {

void ApplyQuestDownloadFilter(OrderedSet<std::string>& bundleNames) {
    if (bundleNames.IsEmpty()) return;
    std::set<uint32_t> chapters{GetCurrentChapterIdForPreDownload()};
    for (uint32_t chapter : GetClearedChapterIdList()) chapters.insert(chapter);
    std::set<std::string> needed;
    auto need = [&](std::string_view picture) {
        std::string name(picture);
        // Names are compared exactly, so "Map_01" from a table has to become "map_01.ab".
        for (char& letter : name) letter = char(std::tolower(uint8_t(letter)));
        if (!name.empty()) needed.insert(name + ".ab");
    };
    for (const QUEST& quest : Accessor::Quest) {
        if (quest.chapter == 0 || !chapters.contains(quest.chapter)) continue;
        need(RowOrEmpty(Accessor::QuestChapter, quest.chapter).chapterTitleBgTextureName.View());
        if (quest.mapData != 0) need(Accessor::QuestMapData[quest.mapData].mapSpriteName.View());
    }
    // Removing an entry yields the position to go on from; the old one can no longer be advanced.
    for (auto name = bundleNames.begin(); name != bundleNames.end();)
        name = needed.contains(*name) ? std::next(name) : bundleNames.Remove(name);
}

uint32_t GetCurrentChapterIdForPreDownload() {
    // The chapter that the last quest completed leads to its successor; a nextChapterId of 0 falls
    // through to the current chapter.
    if (IsLastQuestClear())
        for (const QUESTCHAPTER& chapter : Accessor::QuestChapter)
            if (chapter.clearQuestId == Global::localData().temporary->currentSelectedQuestId() && chapter.nextChapterId != 0)
                return chapter.nextChapterId;
    return GetCurrentChapterId();
}

}  // namespace Orvane::QuestUtility
