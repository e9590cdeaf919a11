#include "screens/quest/QuestPartsCharacter.h"

#include "assets/CharacterResource.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "data/DataUtility.h"
#include "screens/quest/QuestRules.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

static constexpr uint32_t TowerCharacterUid = 10006300;
static constexpr uint32_t Heroes[] = {CHARACTER::EP2_Hero,    CHARACTER::EP2_Hero_law,    CHARACTER::EP2_Hero_chaos,
                                      CHARACTER::EP2_Heroine, CHARACTER::EP2_Heroine_law, CHARACTER::EP2_Heroine_chaos};

void QuestPartsCharacter::RegisterAttachElementId(uint64_t cloneParentElementId, uint64_t animationRootElementId, bool isTower, bool isExecutedLoad) {
    cloneParent = cloneParentElementId;
    rootElementId = animationRootElementId;
    inAnimationKey = isTower ? "In2" : "In";
    outAnimationKey = isTower ? "Out2" : "Out";
    if (isExecutedLoad && randomLoadSize > 0) LoadRandomTemplate();
}

// A small party shows somebody twice.
void QuestPartsCharacter::LoadRandomTemplate() {
    std::vector<uint32_t> picked;
    for (int i = 0; i < randomLoadSize; ++i) {
        const uint32_t one = QuestUtility::GetRandomCharacterUIdFromParty(picked);
        if (!ListUtility::Contains(picked, one)) picked.push_back(one);
    }
    for (int i = 0; i < randomLoadSize; ++i) LoadTemplate(i, i < int(picked.size()) ? picked[size_t(i)] : picked[0]);
}

int QuestPartsCharacter::LoadTowerCharacter() {
    if (!towerCharacterIndex) {
        LoadTemplate(int(storages.size()), TowerCharacterUid);
        towerCharacterIndex = int(storages.size()) - 1;
    }
    return *towerCharacterIndex;
}

void QuestPartsCharacter::LoadTemplate(int index, uint32_t characterUid) {
    if (DataUtility::IsTutorial() || characterUid == 0) return;
    if (!Has(index)) {
        index = int(storages.size());
        storages.emplace_back();
    }
    Storage& storage = storages[size_t(index)];
    const std::string name(RowOrEmpty(Accessor::Character, characterUid).topResourceName);
    if (storage.isLoading || storage.characterUid == characterUid || name.empty()) return;
    storage.characterUid = characterUid;
    storage.isLoading = true;
    Global::resourceSystem().RequestAsset(this, name, [this, index, name, parent = cloneParent](std::shared_ptr<Asset> asset, const std::string&) {
        if (!Has(index)) return;  // it was released
        storages[size_t(index)].isLoading = false;
        Place(index, name, asset, parent);
    });
}

// A picture that was delivered stands still; those whom the client knows itself are alive.
void QuestPartsCharacter::Place(int index, const std::string& resourceName, const std::shared_ptr<Asset>& asset, uint64_t parentElementId) {
    Ref<SceneObject>& figure = storages[size_t(index)].figure;
    SceneObject* place = GetElement(parentElementId).GetSceneObject();
    if (!place) return;
    if (figure) figure->Destroy();
    figure = &place->AddChild("Character");
    figure->Place([](Placement& at) { at.anchorMin = {0, 0}, at.anchorMax = {1, 1}; });
    if (!LivingFigure::Show(*figure, asset ? "" : CharacterResource::GetModelName(resourceName), false))
        CharacterResource::CreateWholeTextureObject(CharacterResource::GetPictureOf(asset, resourceName), figure.Get());
    Show(index, index == currentIndex);
}

void QuestPartsCharacter::Show(int index, bool isShown) const {
    if (Has(index) && storages[size_t(index)].figure) storages[size_t(index)].figure->SetActive(isShown);
}

void QuestPartsCharacter::ChangeToNextCharacter() {
    if (!Has(nextIndex)) nextIndex = 0;
    if (nextIndex != currentIndex) Show(currentIndex, false);
    currentIndex = nextIndex;
    Show(currentIndex, true);
}

uint32_t QuestPartsCharacter::GetCurrentCharacterUId() const { return Has(currentIndex) ? storages[size_t(currentIndex)].characterUid : 0; }
bool QuestPartsCharacter::IsLoadedCurrentCharacter() const { return Has(currentIndex) && storages[size_t(currentIndex)].figure; }

void QuestPartsCharacter::ChangePlayerCharacter(uint32_t characterUid) {
    for (int i = 0; i < int(storages.size()); ++i)
        if (std::ranges::count(Heroes, storages[size_t(i)].characterUid) > 0) LoadTemplate(i, characterUid);
    ChangeToNextCharacter();
}

void QuestPartsCharacter::OnRelease() {
    for (const Storage& storage : storages)
        if (storage.figure) storage.figure->Destroy();
    storages.clear();
}

}  // namespace Orvane
