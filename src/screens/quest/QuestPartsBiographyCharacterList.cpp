/*
 * Fills a scrolling list of characters with the progress of their stories, their bond and their
 * two fates. SetupList takes character ids, filters them, joins them with the player's records,
 * sorts them and hands the result to the reusing list, whose panels draw one record through Apply.
 * The chosen filter lives in the local save and is read in Initialized, so SetupList has to come
 * after that. The affiliation animations and the clear marks both rest on IsReverse, which keeps a
 * fate and its mark on the same side.
 */
#include "screens/quest/QuestPartsBiographyCharacterList.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "scenes/QuestBiography.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestProgress.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "ui/layout/LayoutUtility.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::QuestBiography;
using Data::LocalSave;
using Data::LocalSaveKey;

static const CHARACTERBASE& BaseOf(uint32_t characterBaseId) { return RowOrEmpty(Accessor::CharacterBase, characterBaseId); }
static ArmyId ArmyOf(uint32_t characterId) { return ArmyId(RowOrEmpty(Accessor::Character, characterId).army); }

// --- One of them

void QuestBiographyCharacterListPanel::Apply(const NwoCharacterBase& characterBase) {
    if (!screen) return;
    // Name and picture belong to the root of the evolution line, while quests and fates are looked
    // up by the base itself.
    const uint32_t base = uint32_t(characterBase.character_base_id), root = BaseOf(base).evoRootCharacterID;
    Get(SAtlas_PanelCharacterSet_IconPosition).ChangeAtlasSprite(RowOrEmpty(Accessor::Character, root).iconTextureName);
    Get(TxtLabel_AnotherNameSet_TextCharaName).SetText(MessageUtility::GetCharacterName(root));
    const std::string anotherName = MessageUtility::GetCharacterAnotherName(root);
    Get(TxtLabel_AnotherNameSet_TextAnotherName).SetActive(!anotherName.empty());
    Get(TxtLabel_AnotherNameSet_TextAnotherName).SetText(anotherName);
    ApplyQuests(base);

    Get(AnimGrp_BondsSet04_BondsAffiliationSet04).PlayAnimation(GetArmyAnimationName(base, true));
    Get(AnimGrp_BondsSet04_BondsAffiliationSet05).PlayAnimation(GetArmyAnimationName(base, false));
    // The bond is read from the player's record of the related base. The argument won't do, since
    // for somebody never met it carries nothing but an id.
    const NwoCharacterBase* known = Global::localData().GetCharacterBase(Data::Character::GetCharacterRelatedBaseIdFromBaseId(base));
    int needed = 1;
    // A heart lights when the bond exceeds its number, 1, 2 or 3. Bond 1 lights none, bond 3
    // lights two (1 < 3, 2 < 3, but not 3 < 3), and bond 4 lights three. Without a record they
    // stay off.
    for (uint64_t heart : {AnimGrp_IconBondsSet_BondsSet01, AnimGrp_IconBondsSet_BondsSet02, AnimGrp_IconBondsSet_BondsSet03})
        Get(heart).PlayAnimation(known && needed++ < known->bond ? "On" : "Off");
    Get(TxtLabel_Terms_TextTerms)
        .SetMessageId(FateBranchUtility::IsFateBranchedCharacterBase(base) ? MsgId::FateBranchToFateBranchButton
                                                                           : MsgId::FateBranchBranchCheck);
}

// There are four slots but five clear marks, because the last slot holds both fate quests. The
// list of quest ids must therefore have at least five entries, with 0 for a story that does not
// exist.
void QuestBiographyCharacterListPanel::ApplyQuests(uint32_t characterBaseId) const {
    constexpr struct {
        uint64_t mask, lock;
    } Slots[] = {{Img_BondsSet01_UndeliveredBG01, Img_BondsSet01_IconLock},
                 {Img_BondsSet02_UndeliveredBG02, Img_BondsSet02_IconLock},
                 {Img_BondsSet03_UndeliveredBG03, Img_BondsSet03_IconLock},
                 {Img_BondsSet04_UndeliveredBG04, Img_BondsSet04_IconLock}};
    constexpr uint64_t Cleared[] = {Img_BondsSet01_ClearChack01, Img_BondsSet02_ClearChack02, Img_BondsSet03_ClearChack03,
                                    Img_BondsSet04_ClearChack04, Img_BondsSet04_ClearChack05};
    const uint32_t related = Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId);
    auto quests = GetBiographyQuestIds(characterBaseId);
    for (int i = 0; i < int(std::size(Slots)); ++i) {
        const bool isReleased = IsBiographyQuestReleased(related, i);
        // The mask also covers a released story that can't be played yet; the lock below shows
        // only while it is unreleased.
        Get(Slots[i].mask).SetActive(!isReleased || !IsPlayableBiographyQuest(quests[size_t(i)]));
        Get(Slots[i].lock).SetActive(!isReleased);
        // Nobody waits for a story that there is not.
        if (const SceneObject* lock = Get(Slots[i].lock).GetSceneObject()) lock->GetParent()->SetActive(quests[size_t(i)] != 0);
    }
    Get(Btn_PanelCharacterSet_BtnCampaign).SetActive(std::ranges::any_of(quests, IsNamedByCampaign));
    // From here on the order matters only for the clear marks. The swap must follow the loop
    // above, which matches slots to quests by their original index.
    if (IsFateBranchQuestOrderReverse(characterBaseId, quests[FateBranchQuestIndex]))
        std::swap(quests[FateBranchQuestIndex], quests[FateBranchQuestIndex + 1]);
    for (size_t i = 0; i < std::size(Cleared); ++i) Get(Cleared[i]).SetActive(IsClearedQuest(quests[i]));
}

// True when the pair has to change places to put law on the left and chaos on the right. Neutral
// beside Law gives true, as does Chaos beside Neutral; Law beside Chaos gives false and stays.
static bool IsReverse(uint32_t left, uint32_t right) { return ArmyOf(left) == ArmyId::Chaos || ArmyOf(right) == ArmyId::Law; }

bool QuestBiographyCharacterListPanel::IsFateBranchQuestOrderReverse(uint32_t characterBaseId, uint32_t fateBranchQuestId1) {
    uint32_t first = BaseOf(characterBaseId).evolutionToCharacterId1, second = BaseOf(characterBaseId).evolutionToCharacterId2;
    // The two evolutions are first brought into the order of the quests: unless the given quest
    // carries the bonus of the first branch, it belongs to the second evolution. Only then can the
    // armies tell whether the quests stand the wrong way round.
    if (RowOrEmpty(Accessor::Quest, fateBranchQuestId1).biographyBonusIndex != QUESTENUMERATION::BiographyBonusFateBranch1)
        std::swap(first, second);
    return IsReverse(first, second);
}

std::string_view QuestBiographyCharacterListPanel::GetArmyAnimationName(uint32_t characterBaseId, bool isLeft) {
    const uint32_t first = BaseOf(characterBaseId).evolutionToCharacterId1, second = BaseOf(characterBaseId).evolutionToCharacterId2;
    // With only one fate known neither side is named, so both show the same undecided state.
    if (first == 0 || second == 0) return "Undecided";
    // Picks the second fate for the left side of a reversed pair and for the right side of an
    // unreversed one. With Chaos first and Law second, IsReverse is true: the left takes the
    // second, Law, and the right takes the first, Chaos.
    switch (ArmyOf(isLeft == IsReverse(first, second) ? second : first)) {
        case ArmyId::Neutral: return "Neutral";
        case ArmyId::Law: return "Law";
        case ArmyId::Chaos: return "Chaos";
        default: return "Undecided";
    }
}

// --- All of them

QuestPartsBiographyCharacterList::QuestPartsBiographyCharacterList(UISceneBase& scene)
    : ReusingListBase(scene, GLayout_Viewport_Content, Btn_Content_PanelCharacterSet) {
    rootElementId = Canvas_uiQuestBio01;
    animatedElementId = AnimGrp_uiQuestBio01;
}

void QuestPartsBiographyCharacterList::Initialized() {
    SetActive(false);
    // The saved number becomes an index into FilterNames, so it is held between 0 and MAX - 1: a
    // stored 7 turns into 2, which is EP1.
    biographyType = BiographyType(std::clamp(LocalSave::GetInt(LocalSaveKey::BiographyFilter), 0, int32_t(BiographyType::MAX) - 1));
}

bool QuestPartsBiographyCharacterList::IsListed(uint32_t characterBaseId) const {
    if (DataUtility::IsHeroOfEpisode2(characterBaseId)) return false;
    // Under EP2 the test must be true, under EP1 false; comparing it with the filter covers both.
    return biographyType == BiographyType::All || DataUtility::IsEP2CharacterBase(characterBaseId) == (biographyType == BiographyType::EP2);
}

void QuestPartsBiographyCharacterList::SetupList(const std::vector<int32_t>& characterBaseIds, bool switchFilter) {
    if (switchFilter) {
        // Steps All, EP2, EP1 and back to All: (2 + 1) % 3 is 0. It is saved at once, so the
        // choice outlasts this screen.
        biographyType = BiographyType((int32_t(biographyType) + 1) % int32_t(BiographyType::MAX));
        LocalSave::SetInt(LocalSaveKey::BiographyFilter, int32_t(biographyType));
        LocalSave::Save();
    }
    // The order must follow BiographyType, whose value is the index.
    constexpr int FilterNames[] = {MsgId::FateBranchFilterAll, MsgId::FateBranchFilterEP2, MsgId::FateBranchFilterEP1};
    GetElement(TxtLabel_Filter_TextAll).SetMessageId(FilterNames[size_t(biographyType)]);

    // Whom the player has never met is listed too.
    const List<NwoCharacterBase>& known = GlobalData::Instance().character_base_list;
    std::vector<NwoCharacterBase> listed;
    for (int32_t id : characterBaseIds) {
        const auto found = std::ranges::find(known, id, &NwoCharacterBase::character_base_id);
        const bool isKnown = found != known.end();
        // Only somebody with a record is asked whether they belong in the list; without one there
        // is no is_got_character to ask about.
        if (!IsListed(uint32_t(id)) || (isKnown && !IsBiographyQuestListUpTargetCharacter(uint32_t(id), found->is_got_character))) continue;
        // An id given twice is listed once. Somebody without a record gets a blank one with just
        // the id, which is enough for Apply to look up the rest.
        if (std::ranges::count(listed, id, &NwoCharacterBase::character_base_id) == 0)
            listed.push_back(isKnown ? *found : NwoCharacterBase{.character_base_id = id});
    }
    // Characters with equal sortId keep the order in which their ids came in.
    std::ranges::stable_sort(listed, {}, [](const NwoCharacterBase& base) {
        return RowOrEmpty(Accessor::Character, BaseOf(uint32_t(base.character_base_id)).evoRootCharacterID).sortId;
    });

    GetElement(TxtLabel_UpperPartSet_TextNum).SetNumberToText(int64_t(listed.size()));
    const auto selected = std::ranges::find(listed, int32_t(Global::localData().temporary->currentSelectedBiographyCharacterId),
                                            &NwoCharacterBase::character_base_id);
    // If everything fits, the list starts at the top even when somebody is selected; otherwise it
    // starts at the selected one, or at the top if the filter has hidden them.
    const bool fits =
        LayoutGroupUtility::CalcShowableNumInGridLayout(GetElement(GLayout_Viewport_Content)).fitInMaskNum >= int(listed.size());
    // The position goes in before Apply builds the list from it. It also has to be worked out
    // before the move below, which takes away the vector that `selected` points into.
    reusingLayout.SetOverridePositionFromIndex(fits || selected == listed.end() ? 0 : int(selected - listed.begin()));
    Apply(std::move(listed), true);
}

// A list that fits stands still.
void QuestPartsBiographyCharacterList::Update(float) {
    auto* scroll = GetElement(ScrRect_List_ScrollView).GetComponent<ScrollRect>();
    const SceneObject* content = GetElement(GLayout_Viewport_Content).GetSceneObject();
    if (!scroll || !content) return;
    // Compared on every update, so a list that grows or shrinks with the filter needs no extra
    // call to gain or lose its scrollbar.
    scroll->vertical = content->GetRect().height > scroll->GetSceneObject()->GetRect().height;
    GetElement(Img_ScrollView_ScrollbarVertical).SetActive(scroll->vertical);
}

}  // namespace Orvane
