#include "screens/result/ResultSpoils.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "data/DropItems.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "data/StringUtility.h"
#include "scenes/Result.h"
#include "screens/icons/IconSetSceneScript.h"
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

struct MissionView {
    uint64_t done, icon, count, text = 0;
};
constexpr MissionView Missions[] = {
    {AnimGrp_GBMission01_Done, SAtlas_GBMission01_IconReward, TxtLabel_GBMission01_RewardNum, TxtLabel_GBMission01_TextMission},
    {AnimGrp_GBMission02_Done, SAtlas_GBMission02_IconReward, TxtLabel_GBMission02_RewardNum, TxtLabel_GBMission02_TextMission},
    {AnimGrp_GBMission03_Done, SAtlas_GBMission03_IconReward, TxtLabel_GBMission03_RewardNum, TxtLabel_GBMission03_TextMission},
};
constexpr MissionView AllMissions{AnimGrp_PanelComplete_IconAllClear, SAtlas_PanelComplete_IconComplete, TxtLabel_PanelComplete_ConpleteNum};
constexpr float MarkOnDelayTime = 1.5f;

}  // namespace

UIResultQuestMissionPanel::UIResultQuestMissionPanel(UISceneBase& scene) : UIPartsBase(scene, Img_panelSet_PanelB02) {}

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
    const uint32_t questId = Global::localData().currentSelectedQuestId();
    delayActions.Clear();
    SetActive(QuestUtility::IsQuestMissionExist(questId));
    if (!QuestUtility::IsQuestMissionExist(questId)) return;
    const bool isAdvent = QuestUtility::IsAdventQuest(questId);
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
        delayActions.Add([mark] {
            mark.SetActive(true);
            mark.PlayAnimation("On");
        }, MarkOnDelayTime);
    }
    if (isAnyNew) delayActions.Add(PlayReward, MarkOnDelayTime);
    if (!IsQuestMissionCleared(questId, AllQuestMissions)) return;
    const UIElementObject stamp = GetElement(AllMissions.done);
    if (clearedBefore.size() >= QuestMissionCount) return stamp.SetActive(true);
    delayActions.Add([this, stamp] {
        stamp.SetActive(true);
        stamp.PlayAnimation("In", this, [this] {
            GetElement(AnimGrp_PanelB02_PanelComplete).PlayAnimation("On");
            PlayReward();
        });
    }, MarkOnDelayTime);
}

// --- Items

static constexpr float SecondsPerItem = 0.06f;

ResultSpoils::ResultSpoils(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiResultBootyList01), missions(std::make_shared<UIResultQuestMissionPanel>(scene)) {
    backKeyElementId = Btn_uiResultBootyList01_BtnNEXT;
    isModal = true;
    OnClick(Btn_uiResultBootyList01_BtnNEXT, [this] { Close(); });
}

void ResultSpoils::Show(const ResultData& data) {
    int64_t sulmet = 0;
    for (const auto& drop : data.dropItemList)
        if (drop->category() == ItemCategory::Numeric) sulmet += drop->num();
    GetElement(TxtLabel_PanelT2_count02).SetNumberToText(std::min<int64_t>(sulmet, INT32_MAX), StringUtility::MaxDigit::Digit9);
    GetElement(TxtLabel_PanelT2_unitcount).SetNumberToText(int64_t(data.dropItemList.size()));
    GetElement(AnimGrp_uiResultBootyList01_ScoreSet).SetActive(data.isTotalDamageAndTurnVisible);
    GetElement(TxtLabel_TextTotal_NumTotal).SetNumberToText(data.totalDamage, true);
    GetElement(TxtLabel_TextClear_NumClear).SetNumberToText(data.turnCount, true);
    Open();
    missions->Setup(data);
    ShowItems(data);
}

// They come one after another.
void ResultSpoils::ShowItems(const ResultData& data) {
    const bool hasMissions = missions->GetRoot().GetSceneObject()->IsActiveSelf();
    constexpr float MissionsHeight = 168;
    if (SceneObject* list = GetElement(ScrRect_panelSet_ScrollView).GetSceneObject())
        list->Place([=](Placement& place) {
            place.sizeDelta.y = hasMissions ? -MissionsHeight : 0;
            place.position.y = hasMissions ? MissionsHeight / 2 : 0;
        });

    const auto drops = Data::DropItemListUtility::DropItemListSort(data.dropItemList);
    std::vector<NwoItem> special(data.specialDropItemList.begin(), data.specialDropItemList.end());
    auto isNew = [&](const Data::DataItemAll& drop) {
        return std::ranges::count(data.newItemList, drop.itemId, &Data::DataItem::itemId) > 0 ||
               std::ranges::any_of(data.newSymbolList, [&](const NwoSymbol& symbol) { return int64_t(symbol.symbol_id) == int64_t(drop.itemId); });
    };
    itemCount = int(drops.size());
    shownCount = 0;
    shownSeconds = 0;
    GetParent()->FillList(AnimGrp_Content_Place, drops.size(), [&](int i) {
        const Data::DataItemAll& drop = *drops[size_t(i)];
        const UIElementObject place = GetElement(AnimGrp_Content_Place, i);
        place.SetActive(false);
        IconSetSceneScript* icons = IconSetSceneScript::Find();
        if (!icons) return;
        ItemIcon& icon = icons->DuplicateItem(place.GetSceneObject(), SceneId, i);
        icon.Setup(ToIconData(drop));
        icon.SetMark(IconMark::New, isNew(drop));
        const auto boosted = std::ranges::find_if(special, [&](const NwoItem& one) { return one.item_id == drop.itemId && one.num == drop.num(); });
        const bool isBoosted = boosted != special.end(), isBulk = data.bulkStartBoostCount > 1;
        icon.SetMark(IconMark::DropEffect, isBoosted && !isBulk);
        icon.SetMark(IconMark::BulkGainEffect, isBoosted && isBulk);
        if (isBoosted) special.erase(boosted);
    });
}

void ResultSpoils::Update(float deltaTime) {
    if (!IsShow()) return;
    missions->Update(deltaTime);
    shownSeconds += deltaTime;
    for (const int due = std::min(int(shownSeconds / SecondsPerItem), itemCount); shownCount < due; ++shownCount) {
        const UIElementObject place = GetElement(AnimGrp_Content_Place, shownCount);
        place.SetActive(true);
        place.PlayAnimation("In");
    }
    if (AutoReBattle::IsRunning() && shownSeconds > AutoReBattle::SecondsToGoOn) Close();
}

}  // namespace Orvane
