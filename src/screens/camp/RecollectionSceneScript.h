// Memories (scene 180): what the player has seen, to be seen once more. Four tabs lead to lists of stories and films.
#pragma once

#include "screens/camp/RecollectionData.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class RecollectionPage { Episodes, Characters, Events, Films, Chapters, List };

class RecollectionSceneScript : public PagedScreen<RecollectionPage>, public IBottomMenuTab {
public:
    Recollections recollections;
    RecollectionList chapters;  // of the chosen episode
    ResourceCacheSubdivisional spriteCache;

    // What the list shows, and what stands beside it.
    struct Shown {
        RecollectionList list;
        std::string atlasSprite{}, banner{};
        uint32_t characterId = 0;
    } shown;
    void ShowList(Shown what);
    void Replay(const RecollectionData& entry);

    void OnBackEvent() override;
    BottomMenuTabs CreateBottomMenuTabSetting() override;
    int GetFirstActiveTabIndex() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool IsInEventStart() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnPageChanged() override;
    void LeaveScreen() override;

private:
    bool IsOnTab() const { return current < int(RecollectionPage::Chapters); }
    void LoadBanners(const List<NwoSpecialQuestInfo>& list);
    void PlayStory(uint32_t scenarioId);
    void SwitchScenes(bool isActive) const;

    List<NwoSpecialQuestInfo> events;
    float waited = 0;
    bool wasOnTab = true;
    bool isPlaying = false;
};

}  // namespace Orvane
