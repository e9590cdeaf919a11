/*
 * Lets the player choose fragments and gummies, shows what they would do to the bowl, and has the
 * room feed them. OnOpen builds one list of entries, fragments first and gummies after them, and
 * GetBoost and the icons rely on that order. The chooser changes the counts in items; Update turns
 * them into food and boost in each frame, asks the room for the resulting bowl and redraws the
 * gauge when it differs. Feed passes the choice to the room and closes the dialog when that has
 * succeeded. The room is reached through the owner, and without it nothing can be chosen or fed.
 */
#include "screens/zenbel/ZenbelFoodDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "data/ItemUtility.h"
#include "data/TutorialSystemManager.h"
#include "engine/World.h"
#include "net/records/Item.h"
#include "scenes/ZenbelFoodDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/zenbel/ZenbelEnegummiesPurchaseDialogSceneScript.h"
#include "screens/zenbel/ZenbelRoomSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/Zenbel.h"
#include "ui/event/SteadyFinger.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelFoodDialog;

SCENE_SCRIPT(ZenbelFoodDialogSceneScript);

namespace {

// The order matters: a gummy's position here is also the index of its buy button and its icon, and
// its offset behind the fragments in items.
constexpr std::array<uint32_t, 4> Gummies = {ITEMSPECIAL::ZenbelGummy0, ITEMSPECIAL::ZenbelGummy1, ITEMSPECIAL::ZenbelGummy2,
                                             ITEMSPECIAL::ZenbelGummy3};
constexpr uint32_t MealSound = 1007024;

// Fragments take their food value from their rarity's row, anything else from its own ItemSpecial
// row.
int32_t GetFoodOf(uint32_t itemId) {
    if (!ItemUtility::IsSymbolFragment(itemId)) return int32_t(RowOrEmpty(Accessor::ItemSpecial, itemId).optionValue[0]);
    return int32_t(RowOrEmpty(Accessor::SymbolRarelity, uint32_t(ItemUtility::GetRarity(itemId))).zenbelMeterValue);
}

// The plainest first. What is rare is too good to be eaten.
std::vector<uint32_t> FindFragments() {
    std::vector<uint32_t> found;
    for (const auto& item : ItemUtility::GetItemList())
        if (item->num > 0 && ItemUtility::IsSymbolFragment(item->itemId) && item->rarity() >= 1 && item->rarity() <= 4)
            found.push_back(item->itemId);
    // The id comes last as a tie-breaker, so items of equal rarity and sort id keep the same order
    // at each opening.
    std::ranges::sort(found, {}, [](uint32_t id) { return std::tuple(ItemUtility::GetRarity(id), ItemUtility::GetSortId(id), id); });
    return found;
}

}  // namespace

// If the dialog is already showing, it gets the room's scene id but is not opened again, so the
// choice made so far is kept.
void ZenbelFoodDialogSceneScript::Open(uint32_t roomSceneId) {
    Borrow<ZenbelFoodDialogSceneScript>(SceneId, Owner::Nobody(), [roomSceneId](ZenbelFoodDialogSceneScript& screen) {
        screen.ownerSceneId = roomSceneId;
        if (!screen.dialog->IsShow()) screen.dialog->Open();
    });
}

void ZenbelFoodDialogSceneScript::OnPreAwake() { Needs({SCENES::IconSet}); }
void ZenbelFoodDialogSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

// items is declared before chooser and so exists when the chooser is built on it. The callback
// given to the chooser is empty, as Update finds a changed choice by comparing bowls.
ZenbelFoodDialog::ZenbelFoodDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogFood01, AnimGrp_uiDialogFood01_Dialog, Btn_Dialog_BtnRETURN),
      chooser(items, [] {}, {{0.13f, 0.07f, 0.01f}, {1.2f, 0.8f}, 0.5f}),  // one, or in the end by the hundred
      gauge(scene, {.now = Img_FoodGauge_Now,
                    .after = Img_FoodGauge_After,
                    .rate = TxtLabel_Bowl_Rate,
                    .seconds = TxtLabel_Lasts_Seconds,
                    .growth = Node_Bowl_Growth,
                    .percent = TxtLabel_Growth_Percent,
                    .boost = TxtLabel_Growth_Boost}) {
    // The entry does not matter: the bowl is filled by all of them together, so all reach their
    // limit at once.
    items.isEnough = [this](const ChosenItems::Entry&) { return IsFull(); };
    OnClick(Btn_Dialog_BtnDECIDE, [this] { Feed(); });
    OnClick(Btn_Gummy_BtnBuy, [this](int gummy) {
        ZenbelEnegummiesPurchaseDialogSceneScript::Open(Gummies[size_t(gummy)], GetParent()->sceneId, this, [this] {
            // Reads the held numbers again for all entries, whether something was bought or not,
            // and leaves the chosen counts alone.
            for (ChosenItems::Entry& entry : items.entries) entry.held = ItemUtility::GetItemCount(entry.itemId);
            chooser.Refresh();
        });
    });
}

void ZenbelFoodDialog::OnOpen() {
    constexpr int Tremble = 60;
    steadyFinger = SteadyFinger(Tremble);
    // An empty value equals no pair of bowls, so the first Update after opening draws the gauge.
    shown.reset();
    isFeeding = false;
    std::vector<uint32_t> offered = FindFragments();
    // Entries and icons are numbered differently. With 3 fragments, gummy 1 is entry 3 + 1 = 4 but
    // icon 1, while fragment 0 is entry 0 but icon 4.
    fragments = offered.size();
    offered.insert(offered.end(), Gummies.begin(), Gummies.end());
    items.Offer(offered);
    GetElement(TxtLabel_Dialog_Empty).SetActive(fragments == 0);
    IconSetSceneScript::Load(this, [this](IconSetSceneScript& icons) {
        // The gummies' icons keep their numbers, however many fragments there are.
        GetParent()->FillList(Node_Gummies_Gummy, Gummies.size(), [&](int i) {
            chooser.Show(fragments + size_t(i), icons.DuplicateItem(GetElement(Node_Gummy_Place, i).GetSceneObject(), SceneId, i));
            // The same value is the price in the purchase dialog, so a gummy without a price gets
            // no buy button.
            GetElement(Btn_Gummy_BtnBuy, i).SetActive(RowOrEmpty(Accessor::ItemSpecial, Gummies[size_t(i)]).optionValue[2] > 0);
        });
        GetParent()->FillList(Node_Content_Fragment, fragments, [&](int i) {
            chooser.Show(size_t(i),
                         icons.DuplicateItem(GetElement(Node_Content_Fragment, i).GetSceneObject(), SceneId, int(Gummies.size()) + i));
        });
    });
}

void ZenbelFoodDialog::OnClose() {
    DialogPartsBase::OnClose();
    chooser.Stop();
    steadyFinger.reset();
    // Sent at each closing, whether anything was fed or not.
    Singleton<TutorialSystemManager>::Instance().TutorialTriggerFinished(TutorialSystemManager::ZenbelFoodClosed);
}

// Three fragments worth 20 and one gummy worth 500 make 560. The sum is not capped at what the
// bowl holds.
int32_t ZenbelFoodDialog::GetFood() const {
    return std::accumulate(items.entries.begin(), items.entries.end(), 0, [](int32_t sum, const ChosenItems::Entry& entry) {
        return sum + int32_t(entry.count) * GetFoodOf(entry.itemId);
    });
}

int32_t ZenbelFoodDialog::GetBoost() const {
    // At least 1, because GetBoost divides by it.
    const int32_t eaten = std::max(RowOrEmpty(Accessor::ZenbelConstant, ZENBELCONSTANT::AutoGrowthMeterConsumePerZenbel).value, 1);
    int32_t seconds = 0;
    // Starts behind the fragments, which add no boost. Each gummy is rounded down before it is
    // multiplied: 100 food at 30 eaten gives 3, so three gummies give 9 and not 10.
    for (size_t i = fragments; i < items.entries.size(); ++i)
        seconds += int32_t(items.entries[i].count) * (GetFoodOf(items.entries[i].itemId) / eaten);
    return seconds;
}

bool ZenbelFoodDialog::IsFull() const {
    const auto* screen = GetOwnerAs<ZenbelRoomSceneScript>();
    // Without the room there is no bowl to fill, and "full" keeps anything from being chosen.
    if (!screen) return true;
    const ZenbelRoom::Bowl bowl = screen->room.GetBowl(GetFood());
    return bowl.food >= float(bowl.max);
}

void ZenbelFoodDialog::Update(float deltaTime) {
    const auto* screen = GetOwnerAs<ZenbelRoomSceneScript>();
    if (!IsShow() || !screen) return;
    chooser.Update(deltaTime);
    // The icons are refreshed just when the bowl becomes full or stops being full, not in each
    // frame.
    if (const bool isFull = IsFull(); std::exchange(wasFull, isFull) != isFull) chooser.Refresh();
    // The present bowl is compared as well, so the gauge also follows changes in the room while
    // the choice stays the same.
    const std::pair bowls(screen->room.GetBowl(), screen->room.GetBowl(GetFood(), GetBoost()));
    if (shown == bowls) return;
    shown = bowls;
    gauge.Show(bowls.first, bowls.second);
    GetElement(Btn_Dialog_BtnDECIDE).SetButtonInteractable(items.Count() > 0);
}

// When it fails, everything stays as it was chosen.
void ZenbelFoodDialog::Feed() {
    auto* screen = GetOwnerAs<ZenbelRoomSceneScript>();
    // The exchange stands last, so isFeeding is set only when a request really follows; a second
    // tap then stops here.
    if (!screen || items.Count() == 0 || std::exchange(isFeeding, true)) return;
    chooser.Stop();
    // The boost is worked out now, from the choice that is sent. The dialog may be gone when the
    // answer comes, hence the check of self.
    screen->room.Feed(items.ToRecords(), [self = Ref(this), screen, hasGummies = GetBoost() > 0](bool isDone) {
        if (!self) return;
        self->isFeeding = false;
        if (!isDone) return;
        SoundManager::Instance().PlaySound(MealSound);
        // The room hears of the meal once the dialog has closed.
        self->Close(screen, [screen, hasGummies] { screen->OnFed(hasGummies); });
    });
}

}  // namespace Orvane
