/*
 * Lets members give items to what others in the guild ask for, and ask for symbols themselves. On
 * both pages a server reply replaces the records, a filter picks those of the tab, and the list
 * calls Fill with an index into them and the copy to draw on. Touches bring just the copy, which
 * GetListIndex turns back into an index. Giving sends the amount selected on the row, while asking
 * goes through a dialog first. Replies carry the whole list again, so nothing is patched by hand.
 */
#include "screens/guild/GuildTradePages.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/DataItem.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "net/GlobalData.h"
#include "net/api/Symbol.h"
#include "scenes/GuildManagerRecruitmentSymbol.h"
#include "scenes/GuildManagerSymbolConfirmDialog.h"
#include "scenes/GuildSymbolDonation.h"
#include "screens/guild/GuildManagerSceneScript.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Guild.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using Data::DataItem, Data::LocalData, Data::Symbol;
using Title = UICOMMONTITLEGUIDESETTINGS;

// These scenes add no behaviour of their own: the pages below work on their elements.
class GuildSymbolDonationSceneScript : public UISceneBase {};
class GuildManagerRecruitmentSymbolSceneScript : public UISceneBase {};
SCENE_SCRIPT(GuildSymbolDonationSceneScript);
SCENE_SCRIPT(GuildManagerRecruitmentSymbolSceneScript);

// The rows for rarities 1 to 5 follow one another from `first`, so rarity 3 reads first + 2. A
// rarity outside that range reads the first row.
static int32_t GetConstant(uint32_t first, int32_t rarity) {
    return RowOrEmpty(Accessor::GuildConstant, first + uint32_t(rarity >= 1 && rarity <= 5 ? rarity - 1 : 0)).value;
}

int32_t SymbolRecruitVO::GetNeedItemNum(int32_t rarity) { return GetConstant(GUILDCONSTANT::SymbolTradeRecruitMax1, rarity); }

// Held, it says what the item is. None: it is only looked at.
static IconBase* ShowIcon(UISceneBase& scene, uint64_t place, int copy, IconData data, uint32_t itemId = 0) {
    // Callers that use the icon must check it, since there is none while the icon scene cannot be
    // found.
    IconSetSceneScript* icons = IconSetSceneScript::Find();
    if (!icons) return nullptr;
    // A negative copy, which stands for no list row, counts as 0 here.
    IconBase& icon = icons->Duplicate(scene.GetObject(place, copy), scene.sceneId, std::max(copy, 0)).Setup(std::move(data));
    icon.SetButtonEnabled(itemId != 0);
    // Rows are filled again and again. Handlers left on an icon from an earlier filling would run
    // beside the new ones, so they go first.
    icon.onClick.Clear();
    icon.ResetLongPressEvent();
    // Captures plain values and has no owner, so it does not lean on the page or the scene object.
    icon.onLongPress.Add(Owner::Nobody(), [itemId, id = scene.sceneId](UIEvent&) {
        IconInfoDialogSceneScript::ShowDialog(itemId, id, Owner::Nobody(), {});
    });
    return &icon;
}

// Gives hour and minute without the day.
static void ShowEnd(const UIElementObject& text, int64_t time) {
    constexpr int Until = 3387;
    text.SetMessageId(Until, {{"Time", StringUtility::UnixTimeToDateString(time, TimeToStringFormat::HHmm)}});
}

// --- Giving

namespace {
using namespace UIElement::GuildSymbolDonation;

constexpr uint32_t Medal = 500'000'002;

// Parts the two tabs: whatever is not a soul fragment falls under the first.
bool IsSoul(const NwoSymbolRecruit& recruit) {
    return ItemCategoryUtility::GetItemCategoryFromUid(uint32_t(recruit.item_id)) == ItemCategory::StackSoulSymbolFragment;
}
}  // namespace

GuildSymbolDonationPage::GuildSymbolDonationPage(GuildManagerSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGuildListAssignment01),
      screen(screen),
      list(scene, {ScrRect_List_View, VLayout_Viewport_Content, Node_Content_Assignmenpanelset01},
           [this](int index, int copy) { Fill(index, copy); }) {
    OnClick(Tog_TabSet_ToggleTab01, [this] { Filter(false); });
    OnClick(Tog_TabSet_ToggleTab02, [this] { Filter(true); });
    // Despite their names, the two buttons with a 5 go to the ends: this one to nothing, the other
    // to the most that can be given. Those with a 1 may step outside the range, which Select puts
    // right.
    OnClick(Btn_Btnset_ButtonMinus5Set, [this](int copy) { Select(copy, [](const Recruit&) { return 0; }); });
    OnClick(Btn_Btnset_ButtonMinus1Set,
            [this](int copy) { Select(copy, [](const Recruit& recruit) { return recruit.selectedFragmentCount - 1; }); });
    OnClick(Btn_Btnset_ButtonPlus1Set,
            [this](int copy) { Select(copy, [](const Recruit& recruit) { return recruit.selectedFragmentCount + 1; }); });
    OnClick(Btn_Btnset_ButtonPlus5Set, [this](int copy) { Select(copy, [](const Recruit& recruit) { return recruit.GetMost(); }); });
    OnClick(Btn_Assignmenpanelset01_BtnAssignment, [this](int copy) { Give(copy); });
    OnClick(Btn_uiGuildListAssignment01_Purse,
            [this] { IconInfoDialogSceneScript::ShowDialog(Medal, GetParent()->sceneId, Owner::Nobody(), {}); });
    OnClick(Btn_uiGuildListAssignment01_BtnRecruit, [this] { this->screen.ChangeState(GuildPage::Recruit); });
}

// Begins on the first tab and asks anew at each opening, as others may have given or asked
// meanwhile.
void GuildSymbolDonationPage::OnOpen() {
    screen.OpenTitleAndGuide(Title::TitleGuideSymbolDonation);
    showsSouls = false;
    AskForRecruits();
}

// Empties the list before asking, so that no old record can be given to while the answer is on its
// way. SetRecruits shows the text for an empty list through Filter, which is why that text is
// hidden after it.
void GuildSymbolDonationPage::AskForRecruits() {
    SetRecruits({});
    GetElement(Txt_List_Nothing).SetActive(false);  // nobody knows yet
    ShowAllowance();
    screen.requests.Connect<ApiSymbolOtherrecruit>(
        ApiSymbolOtherrecruit(), this, [this](ApiSymbolOtherrecruit& done) { SetRecruits(done.response->replace.other_recruit_list); });
}

// Builds the entries anew, so amounts selected before are dropped. The tab stays.
void GuildSymbolDonationPage::SetRecruits(const List<NwoSymbolRecruit>& records) {
    recruits.clear();
    for (const NwoSymbolRecruit& record : records) recruits.push_back({record});
    Filter(showsSouls);
}

// `shown` holds indices into `recruits`: for a soul, a weapon and a soul, the soul tab gets 0 and
// 2. Selected amounts live in `recruits` and so survive a change of tab. The list hears of the new
// number last, because Fill reads `shown`.
void GuildSymbolDonationPage::Filter(bool souls) {
    showsSouls = souls;
    GetElement(souls ? Tog_TabSet_ToggleTab02 : Tog_TabSet_ToggleTab01).ToggleSilently(true);
    shown.clear();
    for (size_t i = 0; i < recruits.size(); ++i)
        if (IsSoul(recruits[i]) == souls) shown.push_back(i);
    GetElement(Txt_List_Nothing).SetActive(shown.empty());
    list.SetItemNum(int(shown.size()));
}

void GuildSymbolDonationPage::ShowAllowance() const {
    constexpr uint64_t texts[] = {TxtLabel_Star1_TextNum, TxtLabel_Star2_TextNum, TxtLabel_Star3_TextNum, TxtLabel_Star4_TextNum,
                                  TxtLabel_Star5_TextNum};
    constexpr int OfSoMany = 3928;
    const List<int32_t>& given = LocalData::Instance().symbolTransferCount;
    for (size_t i = 0; i < std::size(texts); ++i) {
        // Entry 0 of the counts belongs to rarity 1. With a limit of 10, 3 given leave 7, and 12
        // given leave 0 rather than a negative number. An entry the list does not have counts as
        // nothing given.
        const int32_t most = GetConstant(GUILDCONSTANT::SymbolTradeTransferLimit1, int32_t(i) + 1);
        GetElement(texts[i]).SetDownloadMessageId(OfSoMany,
                                                  {{"Num", std::max(0, most - (i < given.size() ? given[i] : 0))}, {"MaxNum", most}});
    }
    GetElement(TxtLabel_Purse_Medals).SetNumberToText(ItemUtility::GetItemCount(Medal), true);
}

// The smaller of what is missing and what the player owns. If 20 are needed and 12 are there, 8
// are missing: owning 5 gives 5, owning 30 gives 8. A recruit that has more than it needs gives 0,
// so the result can serve as an upper bound in Select.
int32_t GuildSymbolDonationPage::Recruit::GetMost() const {
    const int64_t missing = int64_t(SymbolRecruitVO::GetNeedItemNum(ItemUtility::GetRarity(uint32_t(item_id)))) - num;
    return int32_t(std::max<int64_t>(0, std::min(missing, ItemUtility::GetItemCount(uint32_t(item_id)))));
}

void GuildSymbolDonationPage::Fill(int index, int copy) {
    const Recruit& recruit = recruits[shown.at(size_t(index))];
    const auto id = uint32_t(recruit.item_id);
    // At least 1, as the gauges divide by it.
    const int32_t need = std::max(1, SymbolRecruitVO::GetNeedItemNum(ItemUtility::GetRarity(id))),
                  total = recruit.num + recruit.selectedFragmentCount;
    ShowIcon(*GetParent(), Node_Assignmenpanelset01_ItemIconPos, copy, std::make_shared<DataItem>(id, ItemUtility::GetItemCount(id)), id);
    GetElement(Txt_Assignmenpanelset01_TextFragmentName, copy).SetText(ItemUtility::GetItemName(id));
    GetElement(SAtlas_Asks_Face, copy)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, uint32_t(recruit.avatar_character_id)).iconTextureName);
    GetElement(Txt_Asks_Name, copy).SetText(StringSurrogateUtility::ToNameLine(recruit.name));
    // One gauge shows what is there, the other adds what is selected: with 5 of 20 there and 3
    // selected they stand at 0.25 and 0.4, and the text says 8 of 20.
    GetElement(Img_Bar_Gage, copy).SetGauge(float(recruit.num) / float(need));
    GetElement(Img_Bar_GagePlus, copy).SetGauge(float(total) / float(need));
    GetElement(TxtLabel_Progress_TextFragmentNum, copy).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", total}, {"MaxNum", need}});
    ShowEnd(GetElement(TxtLabel_Progress_TextLimit, copy), recruit.limit_time);
    GetElement(TxtLabel_Btnset_TextSelectNum, copy).SetNumberToText(recruit.selectedFragmentCount);
    // Give sends the selected amount as it is, so this is what holds back a 0.
    GetElement(Btn_Assignmenpanelset01_BtnAssignment, copy).SetButtonInteractable(recruit.selectedFragmentCount > 0);
}

// `choose` is a plain function pointer, so the lambdas handed in cannot capture. Its result is
// brought into 0 to GetMost, and only the touched row is drawn again.
void GuildSymbolDonationPage::Select(int copy, int (*choose)(const Recruit&)) {
    const int index = list.GetListIndex(copy);
    // A copy that stands for no row of the current list is passed over.
    if (index < 0 || index >= int(shown.size())) return;
    Recruit& recruit = recruits[shown[size_t(index)]];
    recruit.selectedFragmentCount = std::clamp(choose(recruit), 0, recruit.GetMost());
    Fill(index, copy);
}

void GuildSymbolDonationPage::Give(int copy) {
    const int index = list.GetListIndex(copy);
    if (index < 0 || index >= int(shown.size())) return;
    const Recruit& recruit = recruits[shown[size_t(index)]];
    ApiSymbolTransfer api;
    // Copies the values out of the recruit, as the reply clears the records that the reference
    // points into.
    api.request = {recruit.recruit_id, recruit.selectedFragmentCount};
    // The medals are counted when the request is made and again when its reply comes: 100 before
    // and 130 after make 30 won. That number is fixed as the dialog opens and shown once it is
    // closed.
    screen.requests.Connect<ApiSymbolTransfer>(
        api, this,
        [this, before = ItemUtility::GetItemCount(Medal)](ApiSymbolTransfer& done) {
            constexpr int Complete = 3926, Thanks = 3927;
            SetRecruits(done.response->replace.other_recruit_list);
            ShowAllowance();
            Global::dialogManger().OpenDialogByMessageId(
                CommonDialogType::ButtonClose, Complete, Thanks, this, {},
                [this, won = ItemUtility::GetItemCount(Medal) - before](DialogButton) { ShowWonMedals(won); });
        },
        [this](int32_t result) {
            // GivenUp leaves the list and the selected amounts as they are. Other failures ask for
            // the list again.
            if (result != GuildManagerUIApiConnect::GivenUp && IsShow()) AskForRecruits();  // it is not as the list has it
        });
}

// The handle is captured by value, since the animation ends after this method has returned. The
// text stays visible just as long as the animation runs.
void GuildSymbolDonationPage::ShowWonMedals(int64_t won) const {
    const UIElementObject text = GetElement(TxtLabel_Purse_Won);
    text.SetText(MessageManager::GetMessage(MsgId::UICommonPlus) + std::to_string(won));
    text.SetActive(true);
    text.PlayAnimation("In", this, [text] { text.SetActive(false); });
}

// --- Asking

namespace {
namespace Recruits = UIElement::GuildManagerRecruitmentSymbol;
namespace Confirm = UIElement::GuildManagerSymbolConfirmDialog;
}  // namespace

// Asks whether a symbol shall really be recruited. One dialog serves for each symbol in turn: Open
// fills it and keeps what to do, and the deciding button does it. Leaving by the other button does
// nothing, and the next Open replaces what was kept.
class GuildManagerSymbolConfirmDialogSceneScript : public UISceneBase {
public:
    void Open(std::shared_ptr<Symbol> symbol, int32_t left, std::function<void()> decide) {
        constexpr int Most = 234, Left = 236;
        ShowIcon(*this, Confirm::Node_Dialog_IconPos, OriginalObject, symbol);
        GetElement(Confirm::Txt_Dialog_TextSymbolName).SetText(symbol->name());
        GetElement(Confirm::TxtLabel_Dialog_TextContent01)
            .SetMessageId(Most, {{"Count", SymbolRecruitVO::GetNeedItemNum(symbol->rarity())}});
        GetElement(Confirm::TxtLabel_Dialog_TextContent02).SetMessageId(Left, {{"Count", left}});
        // Must be in place before the dialog opens, as the button runs whatever is held here.
        onDecide = std::move(decide);
        dialog->Open();
    }

protected:
    void OnInitialize() override {
        // Made once here and opened again for each question, so Open relies on the scene being
        // initialized.
        dialog = std::make_shared<DialogPartsBase>(*this, Confirm::Canvas_uiDialogSymbolConfirmation,
                                                   Confirm::AnimGrp_uiDialogSymbolConfirmation_Dialogset, Confirm::Btn_Dialog_BtnRETURN);
        // Takes the action out and leaves an empty one behind, so a second touch cannot send the
        // request twice. What the action captured is released after it has run.
        dialog->CloseOnClick(Confirm::Btn_Dialog_BtnDECIDE, [this] { std::exchange(onDecide, [] {})(); });
    }

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> onDecide;
};
SCENE_SCRIPT(GuildManagerSymbolConfirmDialogSceneScript);

UISymbolRecruitPage::UISymbolRecruitPage(GuildManagerSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Recruits::Canvas_uiGuildListRecruitment01),
      screen(screen),
      list(scene, {Recruits::ScrRect_List_View, Recruits::GLayout_Viewport_Content, Recruits::Btn_Content_ItemPanelSet},
           [this](int index, int copy) { Fill(index, copy); }) {
    OnClick(Recruits::Tog_TabSet_ToggleTab01, [this] { ChangeFilter(Weapons); });
    OnClick(Recruits::Tog_TabSet_ToggleTab02, [this] { ChangeFilter(Souls); });
    OnClick(Recruits::Tog_TabSet_ToggleTab03, [this] { ChangeFilter(Recruiting); });
    OnClick(Recruits::Btn_Content_ItemPanelSet, [this](int copy) { Ask(copy); });
}

// Shows what is already known on the tab last used, and draws again when the reply comes.
void UISymbolRecruitPage::OnOpen() {
    screen.OpenTitleAndGuide(Title::TitleGuideSymbolRecruit);
    ChangeFilter(tab);
    screen.requests.Connect<ApiSymbolMyrecruit>(ApiSymbolMyrecruit(), this,
                                                [this](ApiSymbolMyrecruit& done) { Take(done.response->replace); });
}

// A template because two different replies, to looking and to asking, carry the same limit and
// list.
template <class Reply>
void UISymbolRecruitPage::Take(const Reply& reply) {
    recruitLimit = reply.recruit_limit;
    recruits = reply.my_recruit_list;
    // The number on the tab is shown from the first reply on, as nothing is known before.
    GetElement(Recruits::Node_ToggleTab03_Asked).SetActive(true);
    GetElement(Recruits::TxtLabel_Asked_Number)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", recruits.size()}, {"MaxNum", recruitLimit}});
    ChangeFilter(tab);
}

void UISymbolRecruitPage::ChangeFilter(Tab next) {
    tab = next;
    constexpr uint64_t tabs[] = {Recruits::Tog_TabSet_ToggleTab01, Recruits::Tog_TabSet_ToggleTab02, Recruits::Tog_TabSet_ToggleTab03};
    // The tab serves as the index, so the enum has to keep the order of this array.
    GetElement(tabs[tab]).ToggleSilently(true);
    symbols.clear();
    // Both sides of the comparison must agree: a soul is kept on the soul tab, anything else on
    // the weapon tab. The third tab shows `recruits` itself and leaves `symbols` empty.
    if (tab != Recruiting)
        for (uint32_t uid : GlobalData::Instance().known_symbol_id_list)
            if (auto symbol = std::make_shared<Symbol>(uid, 1); (symbol->symbolType() == Data::SymbolType::Soul) == (tab == Souls))
                symbols.push_back(std::move(symbol));
    const size_t count = tab == Recruiting ? recruits.size() : symbols.size();
    GetElement(Recruits::Txt_List_Nothing).SetActive(tab == Recruiting && count == 0);
    list.SetItemNum(int(count));
}

// The index points into `recruits` or `symbols` depending on the tab. A copy carries the panels
// for both, and each filling sets the two, since the copy may have served another tab before.
void UISymbolRecruitPage::Fill(int index, int copy) {
    constexpr int Need = 3925;
    GetElement(Recruits::Node_ItemPanelSet_GoodsPanelSet, copy).SetActive(tab == Recruiting);
    GetElement(Recruits::Node_ItemPanelSet_GoodsPanelSet02, copy).SetActive(tab != Recruiting);
    if (tab != Recruiting) {
        const auto& symbol = symbols.at(size_t(index));
        // The id makes the icon a button of its own, so a touch on it has to ask just as one on
        // the panel does.
        if (IconBase* icon = ShowIcon(*GetParent(), Recruits::Node_ItemPanelSet_IconPos, copy, symbol, symbol->uid))
            icon->onClick.Add(this, [this, copy](UIEvent&) { Ask(copy); });
        GetElement(Recruits::Txt_ItemPanelSet_TextName, copy).SetText(symbol->name());
        GetElement(Recruits::TxtLabel_GoodsPanelSet02_TextNeed, copy)
            .SetMessageId(Need, {{"Count", SymbolRecruitVO::GetNeedItemNum(symbol->rarity())}});
        return;
    }
    const NwoSymbolRecruit& recruit = recruits.at(size_t(index));
    const auto id = uint32_t(recruit.item_id);
    // Kept at 1 or more for the division below.
    const int32_t need = std::max(1, SymbolRecruitVO::GetNeedItemNum(ItemUtility::GetRarity(id)));
    // No click is added here, as Ask does nothing on this tab.
    if (IconBase* icon = ShowIcon(*GetParent(), Recruits::Node_ItemPanelSet_IconPos, copy, std::make_shared<DataItem>(id, 0), id))
        icon->SetStatusText("");  // how many the player has is not asked here
    GetElement(Recruits::Txt_ItemPanelSet_TextName, copy).SetText(ItemUtility::GetItemName(id));
    GetElement(Recruits::Img_Bar_Gage, copy).SetGauge(float(recruit.num) / float(need));
    GetElement(Recruits::TxtLabel_GoodsPanelSet_TextNum, copy)
        .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", recruit.num}, {"MaxNum", need}});
    ShowEnd(GetElement(Recruits::TxtLabel_GoodsPanelSet_TextTime, copy), recruit.limit_time);
}

// Rows of the third tab are requests already made and do not index `symbols`, so they are left out
// before the index is used.
void UISymbolRecruitPage::Ask(int copy) {
    const int index = list.GetListIndex(copy);
    if (tab == Recruiting || index < 0 || index >= int(symbols.size())) return;
    // Holds the symbol itself instead of its index, because `symbols` may be filled anew before
    // the dialog is there.
    Borrow<GuildManagerSymbolConfirmDialogSceneScript>(
        SCENES::GuildManagerSymbolConfirmDialog, this,
        [this, symbol = symbols[size_t(index)]](GuildManagerSymbolConfirmDialogSceneScript& dialog) {
            // With a limit of 3 and 1 running, 2 are left. The size is made signed before
            // subtracting, so more requests than the limit give a negative number, shown as 0, and
            // not a huge one. The page may be gone when the player decides, hence the Ref that is
            // tested first.
            dialog.Open(symbol, std::max(0, recruitLimit - int32_t(recruits.size())), [self = Ref(this), uid = symbol->uid] {
                if (!self) return;
                ApiSymbolRecruit api;
                api.request.item_id = uid;
                self->screen.requests.Connect<ApiSymbolRecruit>(api, self.Get(),
                                                                [self](ApiSymbolRecruit& done) { self->Take(done.response->replace); });
            });
        });
}

}  // namespace Orvane
