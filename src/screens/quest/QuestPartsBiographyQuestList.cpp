/*
 * Shows the stories of one character as cells, with a separate panel for the fate branch, and
 * answers touches on them. Setup only stores the character; OnOpen then works out which quests to
 * list, keeps them in `quests` and fills the cells in that order. A cell's copy number is thus its
 * index in `quests`, and OnUIEvent relies on this to find the quest that was touched. Touches
 * check release first, then whether the quest can be played, and only then hand over to the quest
 * screen.
 */
#include "screens/quest/QuestPartsBiographyQuestList.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/MessageManager.h"
#include "scenes/QuestBiography.h"
#include "screens/icons/ItemIcon.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/quest/QuestPartsQuestList.h"
#include "screens/quest/QuestUtility.h"
#include "screens/quest/RewardIcon.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::QuestBiography;

static constexpr uint64_t Cell = Btn_Content_uiQuestPanelset, FateBranchPanel = Btn_Content_BranchPanelset;
static constexpr size_t PlacesShown = 3;  // also when there are fewer

static const QUEST& Row(uint32_t questId) { return RowOrEmpty(Accessor::Quest, questId); }

QuestPartsBiographyQuestList::QuestPartsBiographyQuestList(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiQuestBio02) {
    animatedElementId = AnimGrp_uiQuestBio02;
}

// Both panels start hidden, since there is nothing to put in them before OnOpen has a character.
void QuestPartsBiographyQuestList::Initialize() {
    UIPartsBase::Initialize();
    for (uint64_t element : {Cell, FateBranchPanel}) GetElement(element).SetActive(false);
}

void QuestPartsBiographyQuestList::OnOpen() {
    // Who must change their type first sees nothing beyond that.
    const auto all = GetBiographyQuestIds(characterBaseId);
    std::vector<uint32_t> listed;
    bool hasChanged = false, mustChange = false;
    // The order of the ids counts: a type change not yet cleared hides the quests after it, not
    // those before it. Places with 0 are kept even then, and show as locked cells.
    for (uint32_t quest : all) {
        const bool isChange = quest != 0 && Row(quest).biographyBonusIndex == QUESTENUMERATION::BiographyBonusUnlockTypeChange;
        if (isChange) (IsClearedQuest(quest) ? hasChanged : mustChange) = true;
        if (quest == 0 || isChange || !mustChange) listed.push_back(quest);
    }
    // Highest sortId first. Places with 0 share one key, so they keep their order among
    // themselves.
    std::ranges::stable_sort(listed, std::greater(), [](uint32_t quest) { return Row(quest).sortId; });

    quests.clear();
    // `i` counts sorted places, including those left out. From A, B, 0, 0, 0 the first 0 has index
    // 2 and may fill the third place, while the other two are dropped; a real quest may stand at
    // any place. The status has to allow it in either case.
    for (size_t i = 0; i < listed.size(); ++i)
        if ((i < PlacesShown || listed[i] != 0) && IsSelectableStatus(GetQuestStatus(listed[i]))) quests.push_back(listed[i]);
    // `quests` must be complete by now, because the callback reads it by copy number.
    if (UISceneBase* screen = GetParent())
        screen->FillList(Cell, quests.size(), [this](int copy) {
            if (const uint32_t quest = quests[size_t(copy)]) SetupQuestPanel(copy, quest);
            else SetupLockedPanel(copy);
        });
    // Once the type has been changed the panel has served its purpose and is hidden.
    SetupFateBranchPanel(!hasChanged);
    GetElement(TxtLabel_TitleBG_TitleText)
        .SetDownloadMessageId(int(RowOrEmpty(Accessor::CharacterBase, characterBaseId).biographyMainTitleId));
}

// Fills a cell for a quest that exists. The lock is switched off explicitly, because
// SetupLockedPanel switches it on for a cell without one. The new mark needs a playable quest as
// well, so it does not draw the eye to a disabled cell.
void QuestPartsBiographyQuestList::SetupQuestPanel(int copy, uint32_t questId) {
    auto get = [&](uint64_t element) { return GetElement(element, copy); };
    const QUEST& row = Row(questId);
    const bool isPlayable = IsPlayableBiographyQuest(questId);
    get(Cell).SetButtonInteractableEx(isPlayable);
    get(Txt_QuestText_TextTitle).SetText(MessageManager::GetMessage(int(row.nameId), MessageType::Download));
    get(TxtLabel_QuestText_TextMatchingLv).SetMessageId(MsgId::QuestUiQuest01MatchingLv, {{"level", row.lv}});
    // A boost changes only the wording; the cost itself comes from GetQuestCostStamina either way.
    const int cost = GetBoostStaminaReduceRate(questId) != 0 ? MsgId::QuestUiQuest01APBoost : MsgId::QuestUiQuest01AP;
    get(TxtLabel_QuestText_TextAP).SetMessageId(cost, {{"cost", GetQuestCostStamina(questId)}});
    get(TxtLabel_QuestText_TextRule).SetText(GetRuleText(questId));
    get(Img_uiQuestPanelset_QuestType).SetActive(row.storyType != QUESTENUMERATION::StoryTypeNone);
    get(Img_uiQuestPanelset_QuestType).PlayAnimation(row.storyType == QUESTENUMERATION::StoryTypeLegend ? "Legend" : "History");
    get(AnimGrp_uiQuestPanelset_QuestNext).SetActive(IsNextQuest(questId));
    get(TxtLabel_QuestTextClear_TextClear).SetActive(IsClearedQuest(questId));
    get(CanvasGroup_uiQuestPanelset_QuestTextNEW).SetActive(IsNewQuest(questId) && isPlayable);
    get(Img_uiQuestPanelset_IconLock).SetActive(false);
    get(Btn_uiQuestPanelset_BtnCampaign).SetActive(IsNamedByCampaign(questId));
    // Only the first of the first-clear bonuses has room in the cell.
    const QUEST_FIRSTCLEARBONUS& bonus = row.firstClearBonus[0];
    if (IconBase* icon = ShowRewardIcon(get(CanvasGroup_uiQuestPanelset_QuestIconItem), copy, bonus.itemId, bonus.num))
        icon->SetIntalactable(!IsClearedQuest(questId));
}

// Fills a cell whose quest id is 0. There is no row to read, so level and cost get a hyphen, and
// whatever would describe a quest is hidden.
void QuestPartsBiographyQuestList::SetupLockedPanel(int copy) {
    auto get = [&](uint64_t element) { return GetElement(element, copy); };
    const std::string nothing = MessageManager::GetMessage(MsgId::UICommonHyphen);
    get(Cell).SetButtonInteractableEx(false);
    get(Txt_QuestText_TextTitle).SetMessageId(MsgId::QuestTitleNotReleased);
    get(TxtLabel_QuestText_TextMatchingLv).SetMessageId(MsgId::QuestUiQuest01MatchingLv, {{"level", nothing}});
    get(TxtLabel_QuestText_TextAP).SetMessageId(MsgId::QuestUiQuest01AP, {{"cost", nothing}});
    get(TxtLabel_QuestText_TextRule).SetText("");
    get(Img_uiQuestPanelset_IconLock).SetActive(true);
    for (uint64_t element :
         {Img_uiQuestPanelset_QuestType, AnimGrp_uiQuestPanelset_QuestNext, TxtLabel_QuestTextClear_TextClear,
          CanvasGroup_uiQuestPanelset_QuestTextNEW, Btn_uiQuestPanelset_BtnCampaign, CanvasGroup_uiQuestPanelset_QuestIconItem})
        get(element).SetActive(false);
}

// It leads to the fate branch until its first quest can be played, which then stands in the list.
void QuestPartsBiographyQuestList::SetupFateBranchPanel(bool isShown) {
    const uint32_t related = Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId);
    // Playability is asked only after release, so an unreleased branch counts as not playable.
    const bool isReleased = IsFateBranchQuestReleased(related), isPlayable = isReleased && IsFateBranchQuestPlayable(related);
    const UIElementObject panel = GetElement(FateBranchPanel);
    panel.SetActive(isShown && !isPlayable);
    panel.SetButtonInteractableEx(isPlayable);
    GetElement(Img_BranchPanelset_IconLock).SetActive(!isReleased);
    SceneObject* object = panel.GetSceneObject();
    // Puts the panel behind its siblings: with five children it gets index 4. OnOpen calls this
    // after FillList, so that cells added beside the panel are already counted.
    if (object && object->GetParent()) object->SetSiblingIndex(int(object->GetParent()->GetChildren().size()) - 1);
}

// --- Touches

static QuestSceneScript* FindQuestScreen() { return Global::sceneController().FindSceneBase<QuestSceneScript>(SCENES::Quest); }
static void TellNotReleased() {
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::QuestNotReleasedHeader,
                                                 MsgId::QuestNotReleasedMessage);
}

void QuestPartsBiographyQuestList::OnUIEvent(UIEvent& event) {
    // A press may carry other flags besides On. Such a press still gets its explanation in a
    // dialog, but only an event that is exactly On may start something.
    const bool isPress = (event.eventType & UIEventType::On) == UIEventType::On, isStart = event.eventType == UIEventType::On;
    if (!isPress) return;
    // The index comes from the event, so it is checked against `quests` before a cell or its
    // campaign button uses it.
    const bool isListed = event.index >= 0 && size_t(event.index) < quests.size();
    if (event.uniqueId == FateBranchPanel) TouchFateBranch(isStart);
    else if (event.uniqueId == Cell && isListed) TouchQuest(event.index, isStart);
    else if (event.uniqueId == Btn_uiQuestPanelset_BtnCampaign && isListed)
        BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryQuest, GetQuestType(quests[size_t(event.index)]));
}

void QuestPartsBiographyQuestList::TouchQuest(int copy, bool isStart) {
    const uint32_t quest = quests[size_t(copy)];
    const auto ids = GetBiographyQuestIds(characterBaseId);
    // Release is asked by place in the character's own list, not by cell, since OnOpen has sorted
    // and thinned out the cells. The third id gives 2, whichever cell shows it; an empty place
    // gives -1.
    const int32_t place = quest != 0 ? int32_t(std::ranges::find(ids, quest) - ids.begin()) : -1;
    if (!IsBiographyQuestReleased(Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId), place)) return TellNotReleased();
    QuestSceneScript* screen = FindQuestScreen();
    // ConfirmQuestPlayable stands first so that it runs for every press that gets this far, even
    // one that must not start the quest.
    if (ConfirmQuestPlayable(quest, true) && isStart && screen) screen->questList->SelectQuest(quest, CommonDialogType::ButtonOk);
}

void QuestPartsBiographyQuestList::TouchFateBranch(bool isStart) {
    // Release is asked of the related base, but the quest to confirm is looked up by the
    // character's own.
    if (!IsFateBranchQuestReleased(Data::Character::GetCharacterRelatedBaseIdFromBaseId(characterBaseId))) return TellNotReleased();
    QuestSceneScript* screen = FindQuestScreen();
    if (ConfirmQuestPlayable(GetFateBranchQuestId(characterBaseId), false) && isStart && screen) screen->ChangeSceneToFateBranch();
}

}  // namespace Orvane
