/*
 * Fills one cell of the quest list: title, cost, lock, kind, level, first clear reward, and either
 * the rules or the missions. A cell is a numbered copy of one scene element, and Get reaches the
 * parts of that copy. Setup stores questId first, and the other methods read the quest from it, so
 * it must run before SetupRuleAndMissionText. Cells are reused: each Setup therefore sets both the
 * shown and the hidden state of the parts, and Reset hides the cell again.
 */
#include "screens/quest/QuestPanel.h"

#include "core/Global.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "scenes/Quest.h"
#include "screens/icons/ItemIcon.h"
#include "screens/quest/QuestUtility.h"
#include "screens/quest/RewardIcon.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane {

using namespace QuestUtility;
using namespace UIElement::Quest;

static std::string Downloaded(uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); }

QuestPanel::QuestPanel(QuestSceneScript& scene, int copy) : quest(scene), copy(copy) {
    // The copy starts hidden and stays so until Setup, in step with questId being 0.
    quest.DuplicateObject(Btn_Content_uiQuestPanelset, copy).SetActive(false);
}

void QuestPanel::Show(uint64_t element, std::string_view text) const {
    Get(element).SetActive(!text.empty());
    Get(element).SetText(text);
}

void QuestPanel::Reset() {
    questId = 0;
    Get(Btn_Content_uiQuestPanelset).SetActive(false);
}

void QuestPanel::Setup(const QuestInfo& info, uint32_t specialQuestType) {
    questId = info.id;
    const QUEST& row = RowOrEmpty(Accessor::Quest, questId);
    const UIElementObject cell = Get(Btn_Content_uiQuestPanelset);
    cell.SetActive(true);

    // A touch of a closed one tells why.
    const bool isReceived = IsClearedNotSelectableStatus(questId) && IsRewardQuest(questId);
    // Three things close the cell: an item that is lacking, a reward already received, and a lock.
    // Only the last two also bring up the lock plate and its text below.
    cell.SetButtonInteractableEx(ConfirmItemEnough(questId) && !isReceived && !info.isLocked);
    std::string condition;
    if (isReceived) condition = MessageManager::GetMessage(MsgId::QuestRewardCantSelectMessage);
    // This comes after the text for a received reward and overwrites it, so the lock wins when
    // both hold. The quest named is the first one in releaseFlg.
    if (info.isLocked)
        condition = MessageManager::GetMessageWithVariables(
            MsgId::QuestReleaseCondition, {{"QuestTitle", Downloaded(RowOrEmpty(Accessor::Quest, row.releaseFlg[0]).nameId)}});
    Get(Node_uiQuestPanelset_LockSet).SetActive(isReceived || info.isLocked);
    Get(TxtLabel_LockSet_TextCondition).SetText(condition);

    Get(Txt_QuestText_TextTitle).SetText(Downloaded(row.nameId));
    const int cost = GetBoostStaminaReduceRate(questId) != 0 ? MsgId::QuestUiQuest01APBoost : MsgId::QuestUiQuest01AP;
    const uint32_t stamina = GetQuestCostStamina(questId);
    const QuestItem price = GetConfirmItem(questId);
    // An item price is written only when no stamina is asked. With stamina 10 and an item price,
    // the cell shows just the 10; with stamina 0 and three of an item, it shows the item's name
    // and the number 3.
    if (stamina == 0 && price.id != 0)
        Get(TxtLabel_QuestText_TextAP)
            .SetText(ItemUtility::GetItemName(price.id) + " " +
                     MessageManager::GetMessageWithVariables(MsgId::QuestConfirmationAdventBoostMagnificationValue, {{"Num", price.num}}));
    else Get(TxtLabel_QuestText_TextAP).SetMessageId(cost, {{"cost", stamina}});
    SetupQuestType(specialQuestType);
    Get(Img_uiQuestPanelset_QuestType).SetActive(row.storyType != QUESTENUMERATION::StoryTypeNone);
    Get(Img_uiQuestPanelset_QuestType).PlayAnimation(row.storyType == QUESTENUMERATION::StoryTypeLegend ? "Legend" : "History");
    Get(AnimGrp_uiQuestPanelset_QuestNext).SetActive(IsNextQuest(questId));
    Get(TxtLabel_QuestTextClear_TextClear).SetActive(IsClearedQuest(questId));
    Get(AnimGrp_uiQuestPanelset_QuestTextNEW).SetActive(IsNewQuest(questId));
    // The animation is started after the element has been made active on the line before.
    if (IsNewQuest(questId)) Get(AnimGrp_uiQuestPanelset_QuestTextNEW).PlayAnimation("In");
    Get(Btn_uiQuestPanelset_BtnCampaign).SetActive(IsNamedByCampaign(questId));
    SetupQuestReward();
}

// What kind of quest it is, and how strong one should be.
void QuestPanel::SetupQuestType(uint32_t specialQuestType) const {
    const QUEST& row = RowOrEmpty(Accessor::Quest, questId);
    // A daily quest that uses up items is labelled "Bonus" instead of "Daily", and so also goes
    // without the daily icon below.
    const bool takesItems = GetConsumedItem(questId) != 0;
    // Only quests of TypePeriodLimit use this. Their kind comes from the caller's
    // specialQuestType, not from the row, except that bossQuest tells "Boss" from "Treasure".
    auto nameEvent = [&] {
        switch (specialQuestType) {
            case QUESTENUMERATION::SpecialQuestTypeTraining: return "Training";
            case QUESTENUMERATION::SpecialQuestTypeTreasure: return row.bossQuest == 1 ? "Boss" : "Treasure";
            case QUESTENUMERATION::SpecialQuestTypeTrial: return "Trial";
            case QUESTENUMERATION::SpecialQuestTypeBreakthrough: return "Break";
            case QUESTENUMERATION::SpecialQuestTypeAdvent: return "Advent";
            case QUESTENUMERATION::SpecialQuestTypeReward: return "Treasure2";
            default: return "Free";
        }
    };
    std::string_view label, icon;
    switch (row.questType) {
        case QUESTENUMERATION::TypeFree: label = "Free"; break;
        case QUESTENUMERATION::TypeStory: label = "Story"; break;
        case QUESTENUMERATION::TypeDaily: label = takesItems ? "Bonus" : "Daily"; break;
        case QUESTENUMERATION::TypePeriodLimit: label = nameEvent(); break;
        case QUESTENUMERATION::TypeLearning: label = "Tutorial"; break;
        case QUESTENUMERATION::TypeMaterial: label = "Daily"; break;
        case QUESTENUMERATION::TypeBeginner: label = "Beginner"; break;
        case QUESTENUMERATION::TypeBond: label = "Bond"; break;
        case QUESTENUMERATION::TypeTower: label = "Tower"; break;
        default: break;
    }
    // The test is on the label, not the type, so material quests get the icon of their row too, as
    // they share the label "Daily".
    if (label == "Daily") icon = row.dailyQuestIcon;
    const bool isStory = row.questType == QUESTENUMERATION::TypeStory;
    Get(AnimGrp_uiQuestPanelset_QuestIcon).PlayAnimation(label);
    Get(SAtlas_QuestIcon_Material).SetActive(!icon.empty());
    if (!icon.empty()) Get(SAtlas_QuestIcon_Material).ChangeAtlasSprite(icon);
    const bool isFree = label == "Free";
    Show(TxtLabel_QuestIcon_topText,
         isFree || isStory ? MessageManager::GetMessage(isFree ? MsgId::QuestTypeFree : MsgId::QuestTypeStory) : "");
    if (isFree || isStory) Get(TxtLabel_QuestIcon_topText).PlayAnimation(isFree ? "FREE" : "STORY");
    Show(TxtLabel_QuestIcon_underText, isStory ? GetChapterAndSectionMessage(questId) : "");

    // The level shown depends on two tests. A story quest without a special condition shows
    // recommended_min_lv if it has a battle and 1 if it has none; any other quest shows lv. The
    // message with the story wording goes with the first case alone.
    const bool isOfRoad = isStory && row.specialQuestCondition == 0;
    const bool hasBattle = row.battleType != QUESTENUMERATION::BattleTypeNone;
    Get(TxtLabel_QuestText_TextMatchingLv)
        .SetMessageId(isOfRoad && hasBattle ? MsgId::QuestUiQuest01MatchingLvForStoryQuest : MsgId::QuestUiQuest01MatchingLv,
                      {{"level", !isOfRoad   ? row.lv
                                 : hasBattle ? row.recommended_min_lv
                                             : 1}});
}

// For the first time; grey once it has been received.
void QuestPanel::SetupQuestReward() const {
    // Only the first of the bonuses is shown. ShowRewardIcon may give no icon, and then there is
    // nothing to turn grey.
    const QUEST_FIRSTCLEARBONUS& bonus = RowOrEmpty(Accessor::Quest, questId).firstClearBonus[0];
    if (IconBase* icon = ShowRewardIcon(Get(CanvasGroup_uiQuestPanelset_QuestIconItem), copy, bonus.itemId, bonus.num))
        icon->SetIntalactable(!IsClearedQuest(questId));
}

// --- Its rules, or its missions

std::string QuestPanel::WriteRules() const {
    // The text has up to two parts: a first line on the level or the number of clears, and then
    // the rules of the quest.
    const QUEST& row = RowOrEmpty(Accessor::Quest, questId);
    std::string first;
    if (row.questType == QUESTENUMERATION::TypeStory && row.specialQuestCondition == 0 &&
        row.battleType != QUESTENUMERATION::BattleTypeNone)
        first = MessageManager::GetMessageWithVariables(MsgId::QuestUiQuest01MatchingLvNotice, {{"level", row.recommended_max_lv}});
    // This assigns and doesn't append, so the number of clears would take the place of the level
    // notice if both applied.
    if (RowOrEmpty(Accessor::SpecialQuest, row.specialQuestCondition).type == QUESTENUMERATION::SpecialQuestTypeReward) {
        const auto& listed = Global::questList()->questList;
        auto found = std::ranges::find(listed, int32_t(questId), [](const auto& one) { return one->quest_id; });
        // A quest that isn't in the player's list counts as cleared 0 times.
        first = MessageManager::GetMessageWithVariables(MsgId::QuestUiSpecialQuestReward,
                                                        {{"Count", found != listed.end() ? (*found)->clear_count : 0}});
    }
    const std::string rules = GetRuleText(questId);
    // The line break is put in only between two parts that both have text, so neither an empty
    // first line nor a trailing one appears.
    return first.empty() || rules.empty() ? first + rules : first + "\n" + rules;
}

void QuestPanel::SetupRuleAndMissionText(bool isRuleView) {
    constexpr uint64_t Missions[][2] = {{TxtLabel_MissionSet_Textmission01, AnimGrp_MissionSet_IconMission01},
                                        {TxtLabel_MissionSet_Textmission02, AnimGrp_MissionSet_IconMission02},
                                        {TxtLabel_MissionSet_Textmission03, AnimGrp_MissionSet_IconMission03}};
    // The missions and the rule text share the space, and exactly one of them is active. A quest
    // without missions falls back to the rule text even in the mission view, where it says that
    // there are none.
    const bool showsMissions = !isRuleView && IsQuestMissionExist(questId);
    Get(CanvasGroup_QuestText_MissionSet).SetActive(showsMissions);
    Get(TxtLabel_QuestText_TextRule).SetActive(!showsMissions);
    if (!showsMissions)
        return Get(TxtLabel_QuestText_TextRule).SetText(isRuleView ? WriteRules() : MessageManager::GetMessage(MsgId::QuestMissionNone));
    int index = 0;
    for (const auto& [text, mark] : Missions) {
        Get(text).SetText(GetQuestMissionMessage(questId, index));
        // The index is raised here, in the last use of each round, so the text above and this mark
        // speak of the same mission. Moving the increment up would pair a text with the mark of
        // its neighbour.
        Get(mark).PlayAnimation(IsQuestMissionCleared(questId, index++) ? "On" : "Off");
    }
}

}  // namespace Orvane
