/*
 * Shows the missions of the selected quest and the list of dropped items, then closes on the
 * button or when a countdown runs out. ResultSpoils::Show fills in the totals, sets up the mission
 * panel and only then the item list, whose size depends on whether that panel is visible. The
 * panel puts marks for earlier successes up at once and queues those for new ones as delayed
 * actions. These, the list and the countdown advance through Update, and only while the window is
 * shown.
 */
#include "screens/result/ResultSpoils.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "scenes/Result.h"
#include "screens/quest/QuestCost.h"
#include "screens/quest/QuestMissions.h"
#include "screens/result/AutoReBattle.h"
#include "screens/result/ResultData.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::Result;
using QuestUtility::AllQuestMissions;
using QuestUtility::QuestMissionCount;

static void PlayReward() { SoundManager::Instance().PlaySound(SOUNDCUE::SE_RewardGet); }

// --- Missions

namespace {

// A text of 0 means that the view has no line for the mission's words; Setup then skips it, as for
// the reward for all missions.
struct MissionView {
    uint64_t done, icon, count, text = 0;
};
constexpr MissionView Missions[] = {
    {AnimGrp_GBMission01_Done, SAtlas_GBMission01_IconReward, TxtLabel_GBMission01_RewardNum, TxtLabel_GBMission01_TextMission},
    {AnimGrp_GBMission02_Done, SAtlas_GBMission02_IconReward, TxtLabel_GBMission02_RewardNum, TxtLabel_GBMission02_TextMission},
    {AnimGrp_GBMission03_Done, SAtlas_GBMission03_IconReward, TxtLabel_GBMission03_RewardNum, TxtLabel_GBMission03_TextMission},
};
constexpr MissionView AllMissions{AnimGrp_PanelComplete_IconAllClear, SAtlas_PanelComplete_IconComplete,
                                  TxtLabel_PanelComplete_ConpleteNum};
// New marks, their sound and the stamp for all missions share this delay, so that they start
// together.
constexpr float MarkOnDelayTime = 1.5f;

}  // namespace

UIResultQuestMissionPanel::UIResultQuestMissionPanel(UISceneBase& scene) : UIPartsBase(scene, Img_panelSet_PanelB02) {}

// The index counts from 0, while the reply numbers missions from 1: index 0 asks for number 1. An
// entry with a list decides alone, even when it says no. The stored state is asked only if there
// is no such entry for the quest.
bool UIResultQuestMissionPanel::IsQuestMissionCleared(uint32_t questId, int index) {
    if (const Data::QuestList* quests = Global::questList())
        for (const NwoQuestInfo& told : quests->updatequestList) {
            if (questId == 0 || told.quest_id != int32_t(questId) || told.clear_mission_list == nullptr) continue;
            auto isCleared = [&](int32_t number) { return std::ranges::count(told.clear_mission_list, number) > 0; };
            return index == AllQuestMissions ? isCleared(1) && isCleared(2) && isCleared(3) : isCleared(index + 1);
        }
    return QuestUtility::IsQuestMissionCleared(questId, index);
}

void UIResultQuestMissionPanel::Setup(const ResultData& data) {
    const uint32_t questId = Global::localData().temporary->currentSelectedQuestId();
    // Marks still waiting from an earlier call would otherwise land on the new quest's panel.
    delayActions.Clear();
    SetActive(QuestUtility::IsQuestMissionExist(questId));
    if (!QuestUtility::IsQuestMissionExist(questId)) return;
    const bool isAdvent = QuestUtility::IsAdventQuest(questId);
    // An advent quest shows the rewards of all its runs together: 3 runs at 5 pieces each show 15.
    // A boost count of 0 still counts as one run.
    const int64_t runs = isAdvent ? std::max<int64_t>(data.bulkStartBoostCount, 1) : 1;
    auto show = [&](const MissionView& view, int index) {
        const auto reward = QuestUtility::GetQuestMissionReward(questId, index);
        if (view.text) GetElement(view.text).SetText(QuestUtility::GetQuestMissionMessage(questId, index));
        GetElement(view.icon).ChangeAtlasSprite(ItemUtility::GetItemTextureName(reward.item));
        GetElement(view.count).SetText(MessageManager::GetMessage(MsgId::UICommonMultiply) + std::to_string(runs * reward.num));
        GetElement(view.done).SetActive(false);
    };
    for (int i = 0; i < QuestMissionCount; ++i) show(Missions[i], i);
    show(AllMissions, AllQuestMissions);
    // For an advent quest nothing counts as cleared before, so that each cleared mission is
    // stamped anew.
    SetupMarks(questId, isAdvent ? std::vector<int32_t>() : std::vector(data.clearMissionListOld.begin(), data.clearMissionListOld.end()));
    if (isAdvent && data.bulkStartBoostCount > 1) GetRoot().PlayAnimation("Red");
}

// What was done before stands there; what this battle has done is stamped on before the player's eyes.
void UIResultQuestMissionPanel::SetupMarks(uint32_t questId, const std::vector<int32_t>& clearedBefore) {
    bool isAnyNew = false;
    for (int i = 0; i < QuestMissionCount; ++i) {
        if (!IsQuestMissionCleared(questId, i)) continue;
        const UIElementObject mark = GetElement(Missions[i].done);
        if (std::ranges::count(clearedBefore, i + 1)) {
            mark.SetActive(true);
            continue;
        }
        isAnyNew = true;
        delayActions.Add(
            [mark] {
                mark.SetActive(true);
                mark.PlayAnimation("On");
            },
            MarkOnDelayTime);
    }
    // One sound serves for all new marks, however many are stamped at that moment.
    if (isAnyNew) delayActions.Add(PlayReward, MarkOnDelayTime);
    if (!IsQuestMissionCleared(questId, AllQuestMissions)) return;
    const UIElementObject stamp = GetElement(AllMissions.done);
    // Only the length of the list is looked at: with as many entries as there are missions, the
    // stamp was earned earlier and stands there without animation or sound.
    if (clearedBefore.size() >= QuestMissionCount) return stamp.SetActive(true);
    delayActions.Add(
        [this, stamp] {
            stamp.SetActive(true);
            // The panel's own animation and the second reward sound wait until the stamp has come
            // in.
            stamp.PlayAnimation("In", this, [this] {
                GetElement(AnimGrp_PanelB02_PanelComplete).PlayAnimation("On");
                PlayReward();
            });
        },
        MarkOnDelayTime);
}

// --- Items

ResultSpoils::ResultSpoils(UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiResultBootyList01),
      missions(std::make_shared<UIResultQuestMissionPanel>(scene)),
      items(scene, AnimGrp_Content_Place) {
    backKeyElementId = Btn_uiResultBootyList01_BtnNEXT;
    isModal = true;
    OnClick(Btn_uiResultBootyList01_BtnNEXT, [this] { Close(); });
}

void ResultSpoils::Show(const ResultData& data) {
    int64_t sulmet = 0;
    for (const auto& drop : data.dropItemList)
        if (drop->category() == ItemCategory::Numeric) sulmet += drop->num();
    // The sum is kept in 64 bits and cut to the largest 32-bit number for display, so many large
    // drops cannot turn it negative.
    GetElement(TxtLabel_PanelT2_count02).SetNumberToText(std::min<int64_t>(sulmet, INT32_MAX), StringUtility::MaxDigit::Digit9);
    GetElement(TxtLabel_PanelT2_unitcount).SetNumberToText(int64_t(data.dropItemList.size()));
    GetElement(Node_uiResultBootyList01_Victory).SetActive(!data.isRaidBattleAndNotWon);
    GetElement(AnimGrp_uiResultBootyList01_ScoreSet).SetActive(data.isTotalDamageAndTurnVisible);
    GetElement(TxtLabel_TextTotal_NumTotal).SetNumberToText(data.totalDamage, true);
    GetElement(TxtLabel_TextClear_NumClear).SetNumberToText(data.turnCount, true);
    // Without automatic repetition the time is infinite: subtracting frame times leaves it
    // infinite, and the window waits for the button.
    secondsToGoOn = AutoReBattle::IsRunning() ? AutoReBattle::SecondsToGoOn : std::numeric_limits<float>::infinity();
    Open();
    // This has to come before ShowItems, which reads from the panel's active flag whether to leave
    // room for it.
    missions->Setup(data);
    ShowItems(data);
}

void ResultSpoils::ShowItems(const ResultData& data) {
    const bool hasMissions = missions->GetRoot().GetSceneObject()->IsActiveSelf();
    constexpr float MissionsHeight = 168;
    if (SceneObject* list = GetElement(ScrRect_panelSet_ScrollView).GetSceneObject())
        list->Place([=](Placement& place) {
            // With missions the list loses 168 in height and its position shifts by half of that,
            // 84. For a pivot in the middle, one edge thus stays in place and the other gives way
            // by the full 168.
            place.sizeDelta.y = hasMissions ? -MissionsHeight : 0;
            place.position.y = hasMissions ? MissionsHeight / 2 : 0;
        });

    const bool isBulk = data.bulkStartBoostCount > 1;
    DropList::Marks marks{.special = data.specialDropItemList, .specialMark = isBulk ? IconMark::BulkGainEffect : IconMark::DropEffect};
    // Items and symbols go into one list of new ids, since the drop list marks both in the same
    // way.
    for (const Data::DataItem& item : data.newItemList) marks.newIds.push_back(item.itemId);
    for (const NwoSymbol& symbol : data.newSymbolList) marks.newIds.push_back(uint32_t(symbol.symbol_id));
    items.Show(data.dropItemList, std::move(marks));
    GetElement(Node_uiResultBootyList01_Nothing).SetActive(data.dropItemList.empty());
}

void ResultSpoils::Update(float deltaTime) {
    if (!IsShow()) return;
    missions->Update(deltaTime);
    items.Update(deltaTime);
    if ((secondsToGoOn -= deltaTime) < 0) Close();
}

}  // namespace Orvane
