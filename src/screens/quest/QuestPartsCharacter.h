// Who stands beside the lists: somebody of the party, or one who belongs there.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class QuestPartsCharacter : public UIPartsBase {
public:
    QuestPartsCharacter(UISceneBase& scene, int randomLoadSize) : UIPartsBase(scene), randomLoadSize(randomLoadSize) {}  // so many of the party, one at a time

    // Where they stand, and what comes and goes with them.
    void RegisterAttachElementId(uint64_t cloneParentElementId, uint64_t animationRootElementId, bool isTower, bool isExecutedLoad);
    void Load(uint32_t characterUid) { LoadTemplate(0, characterUid); }  // in place of the first
    int LoadTowerCharacter();                                            // its index
    void SetIndex(int index) { nextIndex = index; }                      // who is there when the part opens next

    uint32_t GetCurrentCharacterUId() const;  // 0: nobody
    bool IsLoadedCurrentCharacter() const;
    void ChangePlayerCharacter(uint32_t characterUid);  // the hero looks different now

protected:
    void OnOpen() override { ChangeToNextCharacter(); }
    void OnRelease() override;

private:
    struct Storage {
        uint32_t characterUid = 0;
        bool isLoading = false;
        Ref<SceneObject> figure;
    };

    void LoadRandomTemplate();
    void LoadTemplate(int index, uint32_t characterUid);  // beyond the last one it takes a new place
    void Place(int index, const std::string& resourceName, const std::shared_ptr<class Asset>& asset, uint64_t parentElementId);
    void ChangeToNextCharacter();
    void Show(int index, bool isShown) const;
    bool Has(int index) const { return index >= 0 && index < int(storages.size()); }

    const int randomLoadSize;
    std::vector<Storage> storages;
    uint64_t cloneParent = 0;
    int currentIndex = 0, nextIndex = 0;
    std::optional<int> towerCharacterIndex;
};

}  // namespace Orvane
