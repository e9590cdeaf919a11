/*
 * Shows the presents waiting for the player and those already received, on two tabs split into
 * pages, and lets the player take one present or a page of them. ShowTab copies and sorts the
 * session's lists, and Fill draws the current page from these copies. Receive sends the chosen
 * ids, and Report compares them with the session's list afterwards to tell what really arrived.
 * Presents marked as new are collected while they are drawn and confirmed to the server on
 * leaving. Receiving and leaving share isWaiting, so neither can start while a receipt is under
 * way.
 */
#include "screens/present/PresentBoxSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Present.h"
#include "scenes/PresentBox.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::PresentBox;

SCENE_SCRIPT(PresentBoxSceneScript);

namespace {

// title, nothing and date are message ids; most is a key into the Constant table, not the limit
// itself.
struct TabRow {
    int name, title, nothing, date;
    uint32_t guide, most;
};
// Indexed by Tab, also for the bottom menu's buttons, so the rows must keep the order of that
// enum.
constexpr TabRow Tabs[] = {{362, 351, 355, 367, UICOMMONTITLEGUIDESETTINGS::TitleGuidePresent, CONSTANT::PresentListMax},
                           {363, 352, 356, 368, UICOMMONTITLEGUIDESETTINGS::TitleGuidePresentHistory, CONSTANT::PresentHistoryListMax}};

int GetConstant(uint32_t uid) { return int(Accessor::Constant[uid].value); }
// At least 1, because CountPages divides by it.
int RowsPerPage() { return std::max(1, GetConstant(CONSTANT::PresentPageMax)); }

IconData ToIconData(const NwoPresent& present) {
    // The other two are those of beginners.
    const int32_t level = std::max({present.character_level, present.symbol_level, present.zenbel_level});
    const auto entry = ItemUtility::ConvertToItemOrZenbedOrCharacter(present.present_item.item_id, present.present_item.num, level,
                                                                     present.character_rarelity);
    if (entry.character) entry.character->EquipSkillAutomatically();
    return Orvane::ToIconData(entry);
}

}  // namespace

// --- Coming

void PresentBoxSceneScript::OnPreAwake() {
    Needs({SCENES::IconSet});
    NetworkManager& network = Global::networkManager();
    // The history is fetched only while the session holds none, the presents on each entry. Each
    // callback carries its DelayEntry for as long as it lives.
    if (GlobalData::Instance().present_history_list.empty())
        network.Connect(ApiPresentHistory(), this, [entry = DelayEntry()](ApiPresentHistory&) {});
    network.Connect(ApiPresentList(), this, [entry = DelayEntry()](ApiPresentList&) {});
}

void PresentBoxSceneScript::OnInitialize() {
    OnClick(Btn_Presentset_BtnReceive, [this](int row) {
        const auto shown = GetPresentsOfPage();
        // On the history tab the page of presents is empty, so no row passes this check.
        if (row < int(shown.size())) Receive({shown[size_t(row)]});
    });
    // Takes the presents of the page on show, not the whole box.
    OnClick(Btn_uiPresent01_Btnall, [this] { Receive(GetPresentsOfPage()); });
    OnClick(Btn_Pageset_BtnTop, [this] { GoToPage(0); });
    // Back and next wrap around: with 3 pages, back from page 0 gives (0 + 3 - 1) % 3 = 2, and
    // next from page 2 gives 0. CountPages is at least 1, so the remainder is defined.
    OnClick(Btn_Pageset_BtnBack, [this] { GoToPage((pages[tab] + CountPages() - 1) % CountPages()); });
    OnClick(Btn_Pageset_BtnNext, [this] { GoToPage((pages[tab] + 1) % CountPages()); });
    OnClick(Btn_Pageset_BtnEnd, [this] { GoToPage(CountPages() - 1); });
}

void PresentBoxSceneScript::OnInEventPreStart() { ShowTab(Present); }

BottomMenuTabs PresentBoxSceneScript::CreateBottomMenuTabSetting() {
    return MakeBottomMenuTabs(Tabs, &TabRow::name, [this](int index) { ShowTab(Tab(index)); });
}

// --- What is shown

void PresentBoxSceneScript::ShowTab(Tab next) {
    tab = next;
    const GlobalData& session = GlobalData::Instance();
    // Both lists are copied afresh whichever tab is wanted, so calling this with the current tab
    // also serves as a refresh after a receipt. The page of each tab is kept.
    presents.assign(session.present_list.begin(), session.present_list.end());
    received.assign(session.present_history_list.begin(), session.present_history_list.end());
    // Newest first, and for equal dates the higher id first. The order must stand before Fill,
    // which cuts the list at its limit and so drops the oldest.
    std::ranges::stable_sort(presents, std::greater(),
                             [](const NwoPresent& one) { return std::pair(one.distribution_date, one.present_id); });
    std::ranges::stable_sort(received, std::greater(),
                             [](const NwoPresentHistory& one) { return std::pair(one.receipt_date, one.present_data.present_id); });
    const TabRow& row = Tabs[tab];
    OpenTitleAndGuide(row.guide);
    GetElement(TxtLabel_UpperPartSet_Texttitle).SetMessageId(row.title);
    GetElement(TxtLabel_List_Textnothing).SetMessageId(row.nothing);
    GetElement(TxtLabel_NumSet_MAXcount).SetNumberToText(GetConstant(row.most));
    Fill();
}

int PresentBoxSceneScript::CountEntries() const {
    return std::min(int(tab == Present ? presents.size() : received.size()), GetConstant(Tabs[tab].most));
}
// Rounds up: 21 entries at 10 a page give (21 + 9) / 10 = 3. An empty list still counts as one
// page.
int PresentBoxSceneScript::CountPages() const { return std::max(1, (CountEntries() + RowsPerPage() - 1) / RowsPerPage()); }

std::vector<NwoPresent> PresentBoxSceneScript::GetPresentsOfPage() const {
    if (tab != Present) return {};
    // Both ends are held to the count, so the last page may be short: with 25 entries at 10 a
    // page, page 2 runs from 20 to 25.
    const int count = CountEntries(), first = std::min(pages[tab] * RowsPerPage(), count), end = std::min(first + RowsPerPage(), count);
    return {presents.begin() + first, presents.begin() + end};
}

void PresentBoxSceneScript::GoToPage(int page) {
    // Stores the page and draws only if it changed, as when a single page wraps onto itself.
    if (std::exchange(pages[tab], page) != page) Fill();
}

void PresentBoxSceneScript::Fill() {
    const int count = CountEntries();
    // A receipt may have emptied the last page: with 20 entries left at 10 a page, page 2 becomes
    // 1. This also keeps count - first below from going negative.
    pages[tab] = std::min(pages[tab], CountPages() - 1);
    const int first = pages[tab] * RowsPerPage();
    GetElement(Btn_uiPresent01_Btnall).SetActive(tab == Present);
    GetElement(Btn_uiPresent01_Btnall).SetButtonInteractable(count > 0);
    GetElement(TxtLabel_List_Textnothing).SetActive(count == 0);
    GetElement(TxtLabel_NumSet_count).SetNumberToText(count);
    GetElement(HLayout_uiPresent01_Pageset).SetActive(CountPages() > 1);
    GetElement(TxtLabel_BtnText_Textpagenumber).SetMessageId(359, {{"PageNum", pages[tab] + 1}, {"PageMax", CountPages()}});
    FillList(Img_Content_Presentset, size_t(std::min(RowsPerPage(), count - first)), [&](int row) {
        const size_t entry = size_t(first + row);
        if (tab == Present) FillRow(row, presents[entry], presents[entry].distribution_date);
        else FillRow(row, received[entry].present_data, received[entry].receipt_date);
    });
    GetElement(ScrRect_List_ScrollView).ScrollToTop();
}

// The date comes separately because a row of the history shows when the present was received, not
// when it was handed out.
void PresentBoxSceneScript::FillRow(int row, const NwoPresent& present, int64_t date) {
    const uint32_t item = present.present_item.item_id;
    auto say = [&](uint64_t element, int message, std::string name, std::string value) {
        GetElement(element, row).SetMessageId(message, {{std::move(name), std::move(value)}});
    };
    say(TxtLabel_PresentText_TextTitle, 364, "PresentName", ItemUtility::GetItemName(item, false, true));
    say(TxtLabel_PresentText_Textnumber, 365, "PresentNum", ItemUtility::NumberToCommaSeparateMax(item, present.present_item.num));
    say(TxtLabel_PresentText_TextRule, 366, "PresentMessage", StringSurrogateUtility::BreakTags(present.message));
    say(TxtLabel_PresentText_Textday, 369, "PresentDate", StringUtility::UnixTimeToDateString(date, TimeToStringFormat::yyyyMMdd));
    GetElement(TxtLabel_PresentText_Textdistribution, row).SetMessageId(Tabs[tab].date);
    const bool isNew = tab == Present && present.is_new;
    GetElement(TxtLabel_Presentset_TextNEW, row).SetActive(isNew);
    // Only rows that are drawn get here, so presents on pages never opened are not confirmed. The
    // check keeps an id from being added twice when a page is drawn again.
    if (isNew && !ListUtility::Contains(seen, present.present_id)) seen.push_back(present.present_id);
    GetElement(Btn_Presentset_BtnReceive, row).SetActive(tab == Present);
    IconSetSceneScript::Show(GetElement(Img_Presentset_ItemSetpos, row), row, ToIconData(present));
}

// --- Receiving

void PresentBoxSceneScript::Receive(std::vector<NwoPresent> wanted) {
    constexpr size_t MostHeld = 300;
    // The empty check comes first, so that a press with nothing to take does not set isWaiting,
    // which only a reply would clear.
    if (wanted.empty() || std::exchange(isWaiting, true)) return;
    ApiPresentReceive api;
    for (const NwoPresent& present : wanted) api.request.target_present_ids.push_back(present.present_id);
    const auto& held = GlobalData::Instance().present_list;
    // Sent only when more than 300 are held, and then names the 301st in the session's own order,
    // not in the sorted copy.
    if (held.size() > MostHeld) api.request.offset_present_id = held[MostHeld].present_id;
    Global::networkManager().Connect(
        api, this,
        [this, wanted = std::move(wanted)](ApiPresentReceive& done) {
            constexpr int Header = 324, Text = 325;
            isWaiting = false;
            // isWaiting is already cleared at this point, so the player can try again after either
            // outcome.
            if (done.Result() == ApiCore::SUCCESS) Report(wanted);
            else Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Header, Text);
        },
        [this] { isWaiting = false; });
}

// The server keeps back what has no room. Only what has left the box was received.
void PresentBoxSceneScript::Report(const std::vector<NwoPresent>& wanted) {
    constexpr int Received = 371, Line = 3957, Header = 370;
    constexpr uint32_t Sound = 1000043;
    std::string text = MessageManager::GetMessage(Received);
    bool isAnything = false;
    for (const NwoPresent& present : wanted) {
        // Still in the session's list means it was kept back: of 10 asked for with 3 still there,
        // 7 get a line.
        if (std::ranges::count(GlobalData::Instance().present_list, present.present_id, &NwoPresent::present_id)) continue;
        isAnything = true;
        const NwoItem& item = present.present_item;
        text += MessageManager::GetMessageWithVariables(
            Line, {{"Name", ItemUtility::GetItemName(item.item_id)}, {"Num", StringUtility::NumberToCommaSeparateString(item.num)}});
    }
    if (!isAnything) {
        constexpr int NoRoom = 8394, StaysHere = 8395;
        // With nothing received the list is refreshed at once and no sound is played; otherwise
        // the refresh waits until the dialog is closed.
        ShowTab(tab);
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NoRoom, StaysHere);
    }
    SoundManager::Instance().PlaySound(Sound);
    Global::dialogManger().OpenDialog(CommonDialogType::ButtonClose, MessageManager::GetMessage(Header), text, this, {},
                                      [this](DialogButton) { ShowTab(tab); }, {.useScroll = true});
}

// --- Going

void PresentBoxSceneScript::OnBackEvent() {
    // Ignores the press during a receipt and any second press. The flag is not cleared again here,
    // so no receipt can start while the scene is being left.
    if (std::exchange(isWaiting, true)) return;
    auto leave = [] { Global::transitionController().ChangeScene(SCENES::HomeNavi); };
    if (seen.empty()) return leave();
    ApiPresentConfirmed api;
    api.request.target_present_ids.assign(seen.begin(), seen.end());
    // leave is also the handler for failure, so a failed confirmation does not keep the player
    // here.
    Global::networkManager().Connect(api, this, [leave](ApiPresentConfirmed&) { leave(); }, leave);
}

}  // namespace Orvane
