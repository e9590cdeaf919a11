/*
 * Keeps a short list of characters and shows one of them beside a screen's lists.
 * RegisterAttachElementId must name the place first; the Load methods fill the list, and SetIndex
 * chooses who appears at the next opening. ShowCurrent requests the picture, and `shown` is set
 * only when it arrives, so an answer overtaken by another choice is dropped.
 */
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

void QuestPartsCharacter::RegisterAttachElementId(uint64_t cloneParentElementId, uint64_t animationRootElementId, bool isTower,
                                                  bool isExecutedLoad) {
    placeId = cloneParentElementId;
    rootElementId = animationRootElementId;
    inAnimationKey = isTower ? "In2" : "In";
    outAnimationKey = isTower ? "Out2" : "Out";
    // Forces a new request: without this, ShowCurrent would take the same character as already
    // shown and leave the new place empty.
    shown = 0;
    if (isExecutedLoad) LoadRandomTemplate();
}

// Where the party is smaller, its first comes again.
void QuestPartsCharacter::LoadRandomTemplate() {
    if (DataUtility::IsTutorial()) return;
    std::vector<uint32_t> picked;
    for (int i = 0; i < randomLoadSize; ++i) {
        const uint32_t uid = QuestUtility::GetRandomCharacterUIdFromParty(picked);
        // With three wanted and a party of A and B, a repeated third pick becomes A. The first
        // pick meets an empty list, so front() is never called on one.
        picked.push_back(ListUtility::Contains(picked, uid) ? picked.front() : uid);
    }
    characters = std::move(picked);
    ShowCurrent();
}

void QuestPartsCharacter::Load(uint32_t characterUid) {
    if (characterUid == 0 || DataUtility::IsTutorial()) return;
    // Makes sure there is a first place to overwrite.
    if (characters.empty()) characters.push_back(0);
    characters[0] = characterUid;
    ShowCurrent();
}

int QuestPartsCharacter::LoadTowerCharacter() {
    auto found = std::ranges::find(characters, TowerCharacterUid);
    // insert may move the vector's storage, so its result replaces the old iterator. Added to
    // three characters, this one gets index 3; nothing is shown until that index is current.
    if (found == characters.end()) found = characters.insert(found, TowerCharacterUid);
    return int(found - characters.begin());
}

uint32_t QuestPartsCharacter::GetCurrentCharacterUId() const {
    return ListUtility::IsInRange(characters, currentIndex) ? characters[size_t(currentIndex)] : 0;
}

void QuestPartsCharacter::ChangePlayerCharacter(uint32_t characterUid) {
    // Replaces the hero wherever they occur, as a small party can list them twice.
    for (uint32_t& uid : characters)
        if (DataUtility::IsHeroOfEpisode2(DataUtility::CharacterUidToBaseId(uid))) uid = characterUid;
    ShowCurrent();
}

void QuestPartsCharacter::OnOpen() {
    // The index changes only on opening, so SetIndex never swaps a visible character. One out of
    // range falls back to the first.
    currentIndex = ListUtility::IsInRange(characters, nextIndex) ? nextIndex : 0;
    ShowCurrent();
}

// A picture that was delivered stands still; those whom the client knows itself are alive.
void QuestPartsCharacter::ShowCurrent() {
    const uint32_t uid = GetCurrentCharacterUId();
    const std::string picture(RowOrEmpty(Accessor::Character, uid).topResourceName);
    if (picture.empty() || IsLoadedCurrentCharacter()) return;
    shown = 0;
    Global::resourceSystem().RequestAsset(
        this, picture, [this, uid, picture, place = placeId](std::shared_ptr<Asset> asset, const std::string&) {
            SceneObject* object = GetElement(place).GetSceneObject();
            // The character or the place may have changed while the picture was loading. Returning
            // here leaves `shown` alone, so a late answer can't pass for the current one.
            if (!object || uid != GetCurrentCharacterUId() || place != placeId) return;
            shown = uid;
            // The former figure goes first, or two would stand in the same place.
            if (SceneObject* former = object->Find("Whole")) former->Destroy();
            if (!LivingFigure::Show(*object, asset ? "" : CharacterResource::GetModelName(picture), false))
                CharacterResource::CreateWholeTextureObject(CharacterResource::GetPictureOf(asset, picture), object);
        });
}

}  // namespace Orvane
