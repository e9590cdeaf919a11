/*
 * Lets the player draft a change to the chosen Zenbel and hands it to the screen once a dialog has
 * been answered with yes. One page keeps a plan of skill points, the other keeps counts of three
 * candies. A press alters the draft, and Show then redraws the page together with the preview on
 * the common view. Both pages begin the draft again from screen.zenbel when they open, and also
 * when the screen fires onChange while they are shown. Show reads that record without asking
 * whether it exists, so Begin has to check it first.
 */
#include "screens/zenbel/ZenbelStrengthenPages.h"

#include "assets/sound/SoundManager.h"
#include "core/MathUtility.h"
#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "net/GlobalData.h"
#include "scenes/ZenbelStrengthen.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/zenbel/ZenbelStrengthenCommonView.h"
#include "screens/zenbel/ZenbelStrengthenDialogs.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Sound.h"
#include "tables/Zenbel.h"

namespace Orvane {

using namespace UIElement::ZenbelStrengthen;
using namespace ZenbelStrengthenUtility;
using Values = ZenbelStrengthenCommonView::Values;

// --- Skill points

static constexpr std::array ShownPaths = {ZenbelPath::Attack, ZenbelPath::Defense, ZenbelPath::Agility, ZenbelPath::Special,
                                          ZenbelPath::Level};

// The rows are built in the order of ShownPaths. Press turns the index of an event back into a
// path through the same array, so the two must keep one order.
ZenbelSkillSettingPage::ZenbelSkillSettingPage(ZenbelStrengthenSceneScript& screen)
    : UIPartsBase(screen, Canvas_uiSkillSetting01), screen(screen), paths(screen, ZENBEL_PATHS_ELEMENTS) {
    screen.FillList(Node_Paths_Path, ShownPaths.size(), [&](int row) {
        // Plus and minus share one listener and differ only in the sign that Press gets.
        for (const auto& [button, by] : {std::pair(Btn_Path_Plus, 1), {Btn_Path_Minus, -1}})
            screen.eventDistributor.AddListenerByDuplicateIndex(button, row, [this, by = by](UIEvent& event) { Press(event, by); });
    });
    OnClick(Btn_Panel_Ability, [this](int copy) {
        IconInfoDialogSceneScript::ShowDialog(std::make_shared<ZenbelAbility>(paths.GetAbility(copy)), SceneId, Owner::Nobody(), {});
    });
    OnClick(Btn_Panel_BtnAssignment, [this] {
        // This only fills the plan on the page. The server hears nothing until the decide button
        // has been pressed and its dialog confirmed.
        plan.Distribute(uint32_t(GlobalData::Instance().server_time));
        Show();
    });
    OnClick(Btn_Panel_BtnRESET, [this] {
        ZenbelResetSkillInfoDialogSceneScript::Open(*this->screen.zenbel, this, [this] { this->screen.ResetSkillPoints(); });
    });
    OnClick(Btn_Panel_BtnDECIDE, [this] {
        // The answer sends the plan as it is at that moment, not as it was when the dialog opened.
        // A hold still running behind the dialog could change the numbers in between.
        hold.Stop();
        ZenbelAllocateSkillInfoDialogSceneScript::Open(*this->screen.zenbel, plan, this,
                                                       [this] { this->screen.AllocateSkillPoints(plan); });
    });
    // A hidden page may ignore the news, because OnOpen begins again from the record anyway.
    screen.onChange.Add(this, [this] {
        if (IsShow()) Begin();
    });
}

void ZenbelSkillSettingPage::OnOpen() {
    screen.GetCommon()->Show();
    Begin();
}

// Drops what was planned and starts from the record as it now is. The hold stops first, since its
// next step would go through Change to Show and touch a Zenbel that may be gone.
void ZenbelSkillSettingPage::Begin() {
    hold.Stop();
    GetElement(Node_uiSkillSetting01_Panel).SetActive(screen.zenbel != nullptr);
    if (!screen.zenbel) return;
    plan.Begin(*screen.zenbel);
    Show();
}

void ZenbelSkillSettingPage::Press(const UIEvent& event, int by) {
    const ZenbelPath path = ShownPaths[size_t(event.index)];
    // A tap counts as one step. A long press hands over to the hold, which asks for several steps
    // at a time: minus with 3 steps asks the plan for -3.
    if (event.eventType == UIEventType::On) Change(path, by);
    if (event.eventType == UIEventType::PressExit) hold.Stop();
    if (event.eventType == UIEventType::PressLong)
        hold.Start([this, path, by](int steps) {
            // The sound goes by the free points, so a step that moves no point stays silent.
            const int32_t before = plan.free;
            const bool goesOn = Change(path, by * steps);
            if (plan.free != before) SoundManager::Instance().PlaySound(SOUNDCUE::SE_ButtonTapDefault);
            return goesOn;
        });
}

// The plan may grant less than was asked, and the result is true only if it granted all of it.
// Asked for 5 with 3 granted, the page is redrawn and false tells the hold that there is nothing
// more to get.
bool ZenbelSkillSettingPage::Change(ZenbelPath path, int by) {
    const int32_t change = plan.Change(path, by);
    if (change) Show();
    return change == by;
}

void ZenbelSkillSettingPage::Show() {
    constexpr int NextAbility = 7283;
    const Zenbel& zenbel = *screen.zenbel;
    paths.Show(zenbel, plan, ShownPaths);
    for (int row = 0; row < int(ShownPaths.size()); ++row) {
        const ZenbelPath path = ShownPaths[size_t(row)];
        const bool isLevel = path == ZenbelPath::Level;
        // Level takes no points from the player, so its row has no buttons and tells instead how
        // many levels are missing until the next threshold.
        for (const uint64_t button : {Btn_Path_Plus, Btn_Path_Minus}) GetElement(button, row).SetActive(!isLevel);
        GetElement(TxtLabel_Path_Next, row).SetActive(false);
        if (!isLevel) {
            GetElement(Btn_Path_Plus, row).SetButtonInteractable(plan.CanAdd(path));
            GetElement(Btn_Path_Minus, row).SetButtonInteractable(plan[path].added > 0);
            continue;
        }
        const auto thresholds = GetThresholds(zenbel, path);
        // This takes the first threshold strictly above the level, which is the nearest one only
        // if they come in rising order. With thresholds 10, 20 and 30 at level 20, it finds 30 and
        // the message says 10.
        const auto next = std::ranges::find_if(thresholds, [&](const auto& one) { return int64_t(one.required_point) > zenbel.level; });
        // Past the last threshold the label stays off, as it was set above.
        if (next == thresholds.end()) continue;
        GetElement(TxtLabel_Path_Next, row).SetActive(true);
        GetElement(TxtLabel_Path_Next, row).SetMessageId(NextAbility, {{"Level", int32_t(next->required_point) - zenbel.level}});
    }
    GetElement(TxtLabel_PtSet_Pt).SetNumberToText(plan.free);
    GetElement(Btn_Panel_BtnAssignment).SetButtonInteractable(std::ranges::any_of(SkillPointPaths, [this](ZenbelPath path) {
        return plan.CanAdd(path);
    }));
    GetElement(Btn_Panel_BtnRESET).SetButtonInteractable(plan.Count() == 0 && plan.free == 0);
    GetElement(Btn_Panel_BtnDECIDE).SetButtonInteractable(plan.Count() > 0);
    // Only points added in the plan count, on top of the present value, and the fraction is cut
    // off. If a point were worth 0.5, 3 added points would raise the preview by 1.
    auto after = [&](int32_t now, ZenbelPath path) { return now + Truncate(float(plan[path].added) * Zenbel::StatusBoostRateByPoint()); };
    screen.GetCommon()->ShowPreview({.attack = after(zenbel.attack(), ZenbelPath::Attack),
                                     .defence = after(zenbel.defense(), ZenbelPath::Defense),
                                     .agility = after(zenbel.agility(), ZenbelPath::Agility)});
}

// --- The highest level

ZenbelLevelLimitPage::ZenbelLevelLimitPage(ZenbelStrengthenSceneScript& screen)
    : UIPartsBase(screen, Canvas_uiLevelLimit01), screen(screen), chooser(candy, [this] { Show(); }) {
    // Reaching the cap is enough, so the last candy may carry the sum beyond it. Show cuts the
    // number back to the cap.
    candy.isEnough = [this](const ChosenItems::Entry&) { return GetNewLimit() >= Zenbel::LevelLimit(); };
    OnClick(Btn_Page_BtnDECIDE, [this] {
        chooser.Stop();
        ZenbelLevelReleaseInfoDialogSceneScript::Open(*this->screen.zenbel, GetNewLimit(), this, [this] {
            List<NwoItem> items;
            items.present = true;
            for (const ChosenItems::Entry& entry : candy.entries) {
                NwoItem& item = items.emplace_back();
                item.category = int32_t(ItemCategoryUtility::GetItemCategoryFromUid(entry.itemId));
                item.item_id = entry.itemId;
                item.num = entry.count;
            }
            this->screen.RaiseLevelLimit(items);
        });
    });
    screen.onChange.Add(this, [this] {
        if (IsShow()) Begin();
    });
}

void ZenbelLevelLimitPage::OnOpen() {
    screen.GetCommon()->Show();
    Begin();
}

void ZenbelLevelLimitPage::Begin() {
    chooser.Stop();
    GetElement(Node_uiLevelLimit01_Page).SetActive(screen.zenbel != nullptr);
    if (!screen.zenbel) return;
    candy.Offer({ITEMSPECIAL::ZenbelCandyCrescent, ITEMSPECIAL::ZenbelCandyHalf, ITEMSPECIAL::ZenbelCandyFull});
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    GetParent()->FillList(Node_Items_Item, candy.entries.size(), [&](int i) {
        // The index of the row is also the index in candy.entries, which ties each icon to its
        // count. If the icon scene is not found, the rows get no icons but the page still works.
        if (icons) chooser.Show(size_t(i), icons->DuplicateItem(GetElement(Node_Items_Item, i).GetSceneObject(), SceneId, i));
    });
    Show();
}

// Adds what each chosen candy is worth to the present limit, without regard to the cap. From 50,
// two candies worth 5 and one worth 10 give 70.
int32_t ZenbelLevelLimitPage::GetNewLimit() const {
    int64_t limit = screen.zenbel->levelMax;
    for (const ChosenItems::Entry& entry : candy.entries)
        limit += entry.count * RowOrEmpty(Accessor::ItemSpecial, entry.itemId).optionValue[0];
    return int32_t(limit);
}

void ZenbelLevelLimitPage::Show() {
    constexpr int Complete = 7372, NoCandy = 7391;
    const Zenbel& zenbel = *screen.zenbel;
    const bool hasCandy = std::ranges::any_of(candy.entries, [](const ChosenItems::Entry& entry) { return entry.held > 0; });
    // Having reached the limit outranks having no candy, and 0 means that no band is shown.
    const int band = zenbel.isLimitLevel() ? Complete : hasCandy ? 0 : NoCandy;
    GetElement(Img_Page_Band).SetActive(band != 0);
    if (band) GetElement(TxtLabel_Band_BandText).SetMessageId(band);
    GetElement(Btn_Page_BtnDECIDE).SetButtonInteractable(candy.Count() > 0);
    // From 75 with a cap of 80, a candy worth 10 gives 85 but is shown as 80.
    const int32_t limit = std::min(GetNewLimit(), Zenbel::LevelLimit());
    GetElement(TxtLabel_Limit_Now).SetNumberToText(zenbel.levelMax);
    GetElement(TxtLabel_Limit_After).SetActive(limit > zenbel.levelMax);
    GetElement(TxtLabel_Limit_After).SetNumberToText(limit);
    screen.GetCommon()->ShowPreview({.levelMax = limit});
}

}  // namespace Orvane
