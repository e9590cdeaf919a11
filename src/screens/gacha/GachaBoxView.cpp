/*
 * Shows the state of a box gacha: which set and step it is at, how many prizes remain, and the one
 * prize worth pointing out in the current step. Show also copies the numbers into the shared
 * GlobalData, then passes the current step to ShowPickUp. That finds the prize through FindPickUp
 * and builds a character, Zenbel or item icon for it.
 */
#include "screens/gacha/GachaBoxView.h"

#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "net/GlobalData.h"
#include "scenes/GachaSelect.h"
#include "screens/gacha/GachaRoot.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Gacha.h"

namespace Orvane {

using namespace UIElement::GachaSelect;

GachaBoxView::GachaBoxView(UISceneBase& screen) : UIPartsBase(screen, Node_uiGacha01_BoxPanel) {}

// One entry with the GachaOnechance id in any step's item list is enough; the other prize lists
// are not searched.
bool GachaBoxView::HoldsLuckyChance(const NwoGachaParam& gacha) {
    return std::ranges::any_of(gacha.box_prize_list, [](const NwoGachaBoxPrize& step) {
        return std::ranges::count(step.item_list, ItemId::GachaOnechance, &NwoGachaRatioItem::item_id) > 0;
    });
}

void GachaBoxView::Show(const NwoGachaParam& gacha) {
    constexpr int ToNextStep = 7107, ToNextChest = 7164, StepBonus = 7108;
    const int32_t last = int32_t(gacha.box_prize_list.size()), left = GachaRoot::CalucGachaRemainPrizeCount(gacha);
    GlobalData& session = GlobalData::Instance();  // for the result
    session.currentBoxNo = gacha.box_set_no;
    session.currentBoxStep = gacha.step;
    session.currentBoxStepMax = last;
    session.currentRemainPrize = left;
    SetActive(true);
    // The title with the set number needs both a schedule marked `isAntGacha` and a set number
    // above 0.
    const bool isNumbered = RowOrEmpty(Accessor::GachaSchedule, uint32_t(gacha.schedule_id)).isAntGacha && gacha.box_set_no > 0;
    GetElement(TxtLabel_StepSet_TextTile).SetActive(isNumbered);
    GetElement(TxtLabel_StepSet_TextTile).SetMessageId(MsgId::UIBoxGachaSelectTitle, {{"Count", gacha.box_set_no}});
    GetElement(TxtLabel_StepSet_TextStepNum).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", gacha.step}, {"MaxNum", last}});
    GetElement(TxtLabel_StepSet_TextbonuscountNum).SetNumberToText(left);
    // The last step leads to a new chest instead of a further step: with five steps, step 4 shows
    // ToNextStep and step 5 ToNextChest.
    GetElement(TxtLabel_StepSet_TextCenter).SetMessageId(gacha.step == last ? ToNextChest : ToNextStep);
    GetElement(TxtLabel_PickUp_TextPerBonus).SetMessageId(StepBonus, {{"Count", gacha.step}});
    // Steps count from 1, so step 3 reads index 2. The check keeps step 0, or any step of an empty
    // list, from reading outside the list.
    if (gacha.step >= 1 && gacha.step <= last) ShowPickUp(gacha.box_prize_list[size_t(gacha.step) - 1]);
}

namespace {

// The step's best prize: the one that it names, else the first that is marked.
struct PickUp {
    uint32_t id = 0;
    int64_t num = 1;
    int32_t rarity = 0, level = 1;  // the rarity is a character's
    bool isDrawn = false;
};

// Looks through characters, items, weapon symbols and soul symbols in that order, and the first
// match wins. An `id` of 0 in the result means that nothing matched.
PickUp FindPickUp(const NwoGachaBoxPrize& step) {
    PickUp found;
    auto look = [&](const auto& prizes) {
        for (const auto& prize : prizes) {
            // A step that names an id goes by that id alone, and the marks on its prizes are then
            // ignored.
            const bool isMeant = step.pickup_item_id ? uint32_t(prize.item_id) == uint32_t(step.pickup_item_id) : prize.is_pickup_item;
            // `found.id` also serves as the sign that the search is over, across all four lists.
            if (!isMeant || found.id) continue;
            found.id = uint32_t(prize.item_id);
            found.num = prize.num;
            found.isDrawn = prize.quantity == 0;
            // The record types differ in their fields. Where one has no rarity or level, the
            // defaults of 0 and 1 stay, and a level below 1 is raised to 1.
            if constexpr (requires { prize.rarelity; }) found.rarity = prize.rarelity;
            if constexpr (requires { prize.level; }) found.level = std::max(prize.level, 1);
        }
    };
    look(step.character_list);
    look(step.item_list);
    look(step.weapon_symbol_list);
    look(step.soul_symbol_list);
    return found;
}

}  // namespace

void GachaBoxView::ShowPickUp(const NwoGachaBoxPrize& step) {
    const PickUp prize = FindPickUp(step);
    GetElement(Node_StepSet_PickUp).SetActive(prize.id != 0);
    GetElement(TxtLabel_PickUp_TextGET).SetActive(prize.isDrawn);
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    // Without the icon scene or a prize there is nothing to copy into the node.
    if (!icons || !prize.id) return;
    IconSet& icon = icons->Duplicate(GetElement(Node_PickUp_ItemSetPosition).GetSceneObject(), SceneId, 0);
    // The kind of prize is worked out from what was found: a rarity other than 0 means a
    // character, then the id tells a Zenbel, and the rest goes through DataItemAll.
    if (prize.rarity) {
        auto unit = std::make_shared<Data::Character>(prize.id, prize.level, prize.rarity, 0);
        unit->EquipSkillAutomatically();
        icon.Setup(IconData(std::move(unit)));
    } else if (ItemUtility::IsZenbel(prize.id)) {
        icon.Setup(IconData(std::make_shared<Data::Zenbel>(prize.id, prize.level)));
    } else {
        icon.Setup(ToIconData(Data::DataItemAll(prize.id, prize.num, prize.level)));
        icon.GetItemIcon().detailStatusButtonActive = icon.GetItemIcon().detailStatusButtonDefaultMax = true;
    }
}

}  // namespace Orvane
