// Who stands beside the lists: somebody of the party, or one who belongs there.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsCharacter : public UIPartsBase {
public:
    // So many of the party, one at a time.
    QuestPartsCharacter(UISceneBase& scene, int randomLoadSize) : UIPartsBase(scene), randomLoadSize(randomLoadSize) {}

    // Where they stand, and what comes and goes with them.
    void RegisterAttachElementId(uint64_t cloneParentElementId, uint64_t animationRootElementId, bool isTower, bool isExecutedLoad);
    void Load(uint32_t characterUid);  // in place of the first
    int LoadTowerCharacter();          // its index
    void SetIndex(int index) { nextIndex = index; }  // who is there when the part opens next

    uint32_t GetCurrentCharacterUId() const;  // 0: nobody
    bool IsLoadedCurrentCharacter() const { return shown != 0 && shown == GetCurrentCharacterUId(); }
    void ChangePlayerCharacter(uint32_t characterUid);  // the hero looks different now

protected:
    void OnOpen() override;

private:
    void LoadRandomTemplate();
    void ShowCurrent();

    const int randomLoadSize;
    uint64_t placeId = 0;
    std::vector<uint32_t> characters;
    int currentIndex = 0, nextIndex = 0;
    uint32_t shown = 0;  // who has come; 0: nobody, or they are on their way
};

}  // namespace Orvane
