/*
 * Shows, for up to five slots, what a lent unit has gained, and rolls the gauges up to it.
 * Entering the scene fills the slots from the stored lend results, then wipes these from memory
 * and the save. When the entry is over, the update moves both rolls of each slot forward every
 * frame until the last one ends. Only then are level-ups and bond-ups queued and played one after
 * the other, and the button for leaving stays disabled until the queue is empty.
 */
#include "screens/friend/FriendRewardSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "net/records/Item.h"
#include "net/records/Player.h"
#include "scenes/FriendReward.h"
#include "scenes/PartySet.h"
#include "tables/Scenes.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FriendReward;
using Data::LocalSave, Data::LocalSaveKey;

SCENE_SCRIPT(FriendRewardSceneScript);

namespace {

struct SlotElements {
    Element element;
    uint64_t nobody, place, gains, level, expGain, expFill, bondGain, bondFill, gift;
    std::array<uint64_t, 3> hearts;
};
#define SLOT(NAME, ENDING)                                                                                                                      \
    {Element::NAME, Node_##NAME##_Nobody, Node_##NAME##_Place, Node_##NAME##_Gains, TxtLabel_Level_Number##ENDING, TxtLabel_Level_Gain##ENDING, \
     Img_LevelGauge_Fill##ENDING, TxtLabel_Bond_Gain##ENDING, Img_BondGauge_Fill##ENDING, Img_Bond_Gift##ENDING,                                 \
     {Img_Bond_Heart1##ENDING, Img_Bond_Heart2##ENDING, Img_Bond_Heart3##ENDING}}
constexpr SlotElements Slots[] = {SLOT(All, ), SLOT(Fire, _1), SLOT(Water, _2), SLOT(Air, _3), SLOT(Earth, _4)};
#undef SLOT

// Those of one line share a bond.
const NwoCharacterBase& GetBond(const NwoLendResult& result) {
    return result.linked_character_base.present ? result.linked_character_base : result.character_base;
}

// Setup reads both records, so a result lacking either is passed over, also in the sum below.
bool IsWhole(const NwoLendResult& result) { return result.character.present && result.character_base.present; }

// Sums over the whole list, as units of one line fill the same gauge. If two of them gained 30 and
// 20 points, both gauges roll by 50 while each label shows its own share.
int32_t GetWholeBondGain(const NwoLendResult& result) {
    uint32_t gain = 0;
    for (const NwoLendResult& other : Global::localData().lendResultList)
        if (IsWhole(other) && GetBond(other).character_base_id == GetBond(result).character_base_id) gain += other.add_bond_point;
    return int32_t(gain);
}

// The speed is chosen so that the next level is reached after one second: with 950 points, the
// next level at 1000 and a gain of 200, it is 50 points a second. Where no level is gained it is
// 0, which GainRoll turns into the whole gain in one second.
GainRoll RollExperience(const Data::Character& unit, int32_t gain) {
    constexpr float Slowest = 100;
    // Holds its own copy of the unit, since the roll still calls this after the function has
    // returned.
    auto begins = [copy = unit](int32_t level) -> int64_t { return copy.CalculateTotalExp(level); };
    const int64_t missing = begins(unit.level + 1) - unit.characterTotalExp;  // to the next level
    const bool rises = !unit.isMaxLevel() && gain >= missing;
    return {{begins, unit.GetMaxLevel()}, unit.characterTotalExp, gain, rises ? std::max(float(missing), missing > 0 ? 1 : Slowest) : 0};
}

// Beyond the last level, each turn round the gauge brings a gift. Not everybody has a road that leads there.
bool IsBeyond(const NwoCharacterBase& bond) {
    return bond.evolution != 0 ||
           std::ranges::count(Global::localData().bondRewardList, uint32_t(bond.character_base_id), &NwoItem::parameter) > 0;
}

// Without the road beyond, the level stops at 4 and the roll may leap to its last level; with it
// there is no practical ceiling and the gauge runs through each turn. The first speed of 0 lets
// both start at the whole gain per second.
GainRoll RollBond(const NwoCharacterBase& bond, int32_t gain) {
    constexpr int32_t Highest = 4;
    const bool isBeyond = IsBeyond(bond);
    auto begins = [](int32_t level) -> int64_t { return DataUtility::GetExpForBondLevelUp(level); };
    return {{begins, isBeyond ? INT32_MAX : Highest},
            bond.total_bond_point + (isBeyond && bond.total_bond_point >= DataUtility::GetExpForMaxBondLevel() ? bond.bond_point : 0),
            gain,
            0,
            !isBeyond};
}

}  // namespace

// --- Coming

void FriendRewardSceneScript::OnPreAwake() { Needs({SCENES::PartySet, SCENES::UpProductionTimeLine}); }

void FriendRewardSceneScript::OnInEventPreStart() {
    Data::LocalData& local = Global::localData();
    for (size_t i = 0; i < SlotCount; ++i) {
        GetElement(Slots[i].gains).SetActive(false);
        const auto& results = local.lendResultList;
        const auto result = std::ranges::find_if(
            results, [&](const NwoLendResult& one) { return IsWhole(one) && one.element == uint32_t(Slots[i].element); });
        if (result != results.end()) Setup(i, *result);
    }
    OnClick(Btn_uiFriendReward01_BtnNEXT, [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
    GetElement(Btn_uiFriendReward01_BtnNEXT).SetButtonInteractable(false);
    // Setup has to be done with the list by now; emptied earlier, the shared bond gains would come
    // out as 0.
    local.lendResultList = {};  // seen once
    LocalSave::Delete(LocalSaveKey::LendResult);
    LocalSave::Save();
}

void FriendRewardSceneScript::Setup(size_t index, const NwoLendResult& result) {
    const SlotElements& ids = Slots[index];
    Slot& slot = slots[index];
    slot.unit = std::make_shared<Data::Character>();
    slot.unit->ApplyNwoCharacter(result.character);
    if (auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet)) {
        slot.panel = sets->Duplicate(int(index), GetElement(ids.place), PartySet::ViewType::FriendReword);
        ShowUnit(slot, slot.unit->level);
    }
    GetElement(ids.nobody).SetActive(false);
    // With nothing gained the rolls stay as they were built and the gains stay hidden, but the
    // unit is still shown.
    if (result.add_exp == 0 && result.add_bond_point == 0) return;
    const NwoCharacterBase& bond = GetBond(result);
    slot.exp = RollExperience(*slot.unit, int32_t(result.add_exp));
    slot.bond = RollBond(bond, GetWholeBondGain(result));
    slot.bondBefore = bond.bond;
    const std::string plus = MessageManager::GetMessage(MsgId::UICommonPlus);
    GetElement(ids.gains).SetActive(true);
    GetElement(ids.expGain).SetText(plus + std::to_string(result.add_exp));
    GetElement(ids.bondGain).SetText(plus + std::to_string(result.add_bond_point));
    GetElement(ids.gift).SetActive(IsBeyond(bond));
    Show(index);
}

// What it wore does not matter here.
void FriendRewardSceneScript::ShowUnit(const Slot& slot, int32_t level) {
    if (!slot.panel) return;
    // Works on a copy: the slot's unit must keep its old level, which is compared with the rolled
    // one when the level-ups are queued.
    Data::Character unit = *slot.unit;
    unit.level = level;
    slot.panel->SetupCharacter(&unit);
    slot.panel->GetElement(UIElement::PartySet::Img_uiPartySet01_SymbolCover).SetActive(false);
}

void FriendRewardSceneScript::Show(size_t index) const {
    const SlotElements& ids = Slots[index];
    const Slot& slot = slots[index];
    GetElement(ids.level).SetNumberToText(slot.exp.GetLevel());
    GetElement(ids.expFill).SetGauge(slot.exp.GetFill());
    GetElement(ids.bondFill).SetGauge(slot.bond.GetFill());
    // Bond 1 lights no heart, bond 2 the first, and bond 4 or more all three.
    for (size_t i = 0; i < ids.hearts.size(); ++i) GetElement(ids.hearts[i]).SetActive(slot.bond.GetLevel() > int(i) + 1);
}

// --- Counting, and what has come of it

void FriendRewardSceneScript::OnUpdate() {
    if (!isRolling) return;
    const float seconds = GetWorld().deltaTime;
    bool isUnderWay = false;
    for (size_t i = 0; i < SlotCount; ++i) {
        Slot& slot = slots[i];
        const int32_t level = slot.exp.GetLevel();
        slot.exp.Update(seconds);
        if (slot.exp.GetLevel() != level) ShowUnit(slot, slot.exp.GetLevel());
        slot.bond.Update(seconds);
        if (slot.unit) Show(i);
        isUnderWay |= !slot.exp.HasEnded() || !slot.bond.HasEnded();
    }
    if (isUnderWay) return;
    // Cleared before queueing, so the next frame can't queue the same productions again.
    isRolling = false;
    for (const Slot& slot : slots)
        if (slot.unit && slot.exp.GetLevel() > slot.unit->level)
            productions.push_back({UpProduction::LevelUp, slot.unit->level, slot.exp.GetLevel(), slot.unit});
    std::set<uint32_t> told;  // one line, one bond
    std::vector<Data::DataItem> rewards(Global::localData().bondRewardList.begin(), Global::localData().bondRewardList.end());
    // The insertion stands last, so a slot claims its line only if its bond has really risen. A
    // bond that was 0 before gets no production.
    for (const Slot& slot : slots)
        if (slot.unit && slot.bond.GetLevel() > slot.bondBefore && slot.bondBefore > 0 && told.insert(slot.unit->relatedBaseId()).second)
            productions.push_back({UpProduction::BondLevelUp, slot.bondBefore, slot.bond.GetLevel(), slot.unit, rewards});
    PlayNext();
}

void FriendRewardSceneScript::PlayNext() {
    if (productions.empty()) return GetElement(Btn_uiFriendReward01_BtnNEXT).SetButtonInteractable(true);
    // Copied, because removing it from the queue destroys the original while its values are still
    // needed.
    const UpProduction next = productions.front();
    productions.pop_front();
    PlayUpProduction(next, this, [this] { PlayNext(); });
}

}  // namespace Orvane
