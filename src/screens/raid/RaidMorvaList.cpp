/*
 * Shows the session's raid plates in two tabs, lets them be marked while several are chosen, and
 * opens the history of one. Load copies the records into shared plates, and from then on a plate
 * is recognised by its pointer: the chosen one, the one in the window and the one an answer
 * belongs to. ChangeTab redraws everything for a tab. The index in the list is also the index on
 * the screen, so plates whose time is over are hidden and not removed, which would shift the
 * others.
 */
#include "screens/raid/RaidMorvaList.h"

#include "core/Global.h"
#include "core/MathUtility.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/RaidTop.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "screens/raid/RaidMorvaLog.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/UISprite.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RaidTop;

RaidMorvaList::RaidMorvaList(UISceneBase& scene) : UIPartsBase(scene), log(std::make_shared<RaidMorvaLog>(scene)) {
    OnClick(Btn_LogSet_BtnClose, [this] { CloseLogWindow(); });
    OnClick(Btn_Plate_BtnDetail, [this](int plate) { OpenMorvaSituation(plate); });
    OnClick(Btn_Plate_BtnHistory, [this](int plate) { SetMorvaListSelectedItem(plate); });
}

// --- Which there are

void RaidMorvaList::Load(MorvaListTab tab) {
    const GlobalData& session = GlobalData::Instance();
    // Each record gets a plate of its own, so a callback that holds one can still use it after the
    // session's lists have been replaced.
    auto take = [](const List<NwoRaidPlateInfo>& records) {
        std::vector<RaidPlate> plates;
        for (const NwoRaidPlateInfo& record : records) plates.push_back(std::make_shared<NwoRaidPlateInfo>(record));
        return plates;
    };
    // The order has to match MorvaListTab, whose values serve as the index: the player's own finds
    // at 0, calls for help at 1.
    morva = {take(session.normal_morva_list), take(session.rescue_morva_list)};
    // The plates are new objects, so an earlier choice would match none of them. Clearing it also
    // makes ShowLog drop an answer that is still on its way.
    told = {};
    ChangeTab(tab);
}

RaidPlate RaidMorvaList::GetMorvaInfo(int listIndex) const {
    const auto& shown = GetMorvaInfoList(selectedListTab);
    // An index outside the shown tab gives null, which the click handlers take as nothing to do.
    return listIndex >= 0 && size_t(listIndex) < shown.size() ? shown[size_t(listIndex)] : nullptr;
}

// Exactly 0 seconds left still counts as present; UpdateMorvaTime draws the same line.
bool RaidMorvaList::HasLeft(const NwoRaidPlateInfo& plate) { return GeneralUtility::CalculateTimeDifference(plate.end_date, false) < 0; }

// What the player fights tells its history by itself.
void RaidMorvaList::ChangeTab(MorvaListTab tab) {
    // Has to come first, because the steps below read the tab from this field and not from the
    // parameter.
    selectedListTab = tab;
    const auto& shown = GetMorvaInfoList(tab);
    ShowTab();
    GetParent()->FillList(Btn_Content_Plate, shown.size(), [&](int i) {
        if (HasLeft(*shown[size_t(i)])) GetElement(Btn_Content_Plate, i).SetActive(false);
        else ShowPlate(i, *shown[size_t(i)]);
    });
    // This holds for an empty list too, so the notice appears both when there are no plates and
    // when the time of each is over.
    GetElement(Txt_RightSide_NoContent).SetActive(std::ranges::all_of(shown, [](const RaidPlate& plate) { return HasLeft(*plate); }));
    ShowChoices();
    // A reference, so a plate picked below is remembered as this tab's choice, just as if the
    // player had pressed it.
    RaidPlate& open = told[size_t(tab)];
    // Only the player's own finds open by themselves, and only if no history is chosen yet and no
    // selection of several is going on. The first fought plate with time left is taken.
    if (tab == MorvaListTab::Discover && !open && !getChoice)
        if (auto fought = std::ranges::find_if(shown, [](const RaidPlate& plate) { return plate->is_attack && !HasLeft(*plate); });
            fought != shown.end())
            open = *fought;
    ShowSelected();
    // Each tab keeps its own choice, so coming back to a tab asks the server for that plate's
    // history again.
    if (open) ShowLog(open);
    else log->Close();
}

void RaidMorvaList::ShowTab() {
    // Silently, so that setting the toggle from code does not count as a change made by the
    // player.
    GetElement(selectedListTab == MorvaListTab::Discover ? Tog_Tabs_Discover : Tog_Tabs_Relief).ToggleSilently(true);
}

std::string RaidMorvaList::GetPlayerName(const NwoRaidPlateInfo& plate) const {
    // A find is shown with the name of its creator, a call for help with the name of the one who
    // called.
    const Text& name = selectedListTab == MorvaListTab::Discover ? plate.creator_name : plate.rescue_name;
    return StringSurrogateUtility::ToNameLine(name);
}

void RaidMorvaList::ShowPlate(int index, const NwoRaidPlateInfo& plate) {
    enum { Participants = 451, Rate = 452, Creator = 467, Caller = 468 };
    const bool isOwn = selectedListTab == MorvaListTab::Discover;
    auto get = [&](uint64_t element) { return GetElement(element, index); };
    const NwoMorvaDetailInfo& detail = plate.detail_info;
    const auto character = uint32_t(detail.main_core_param.character_id);
    get(SAtlas_Plate_Ground)
        .ChangeAtlasSprite(
            UI::Utility::GetTextureSpriteName(isOwn ? TEXTURE::RaidTopMorvaDiscoverPanel : TEXTURE::RaidTopMorvaReliefPanel));
    get(SAtlas_Plate_Body).ChangeAtlasSprite(UI::Utility::GetMorvaUpperBodySpriteName(character));
    get(SAtlas_Plate_Rank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(detail.morva_rank, false));
    get(Txt_Plate_Name).SetText(MessageUtility::GetCharacterName(character));
    get(Txt_Plate_Player).SetMessageId(isOwn ? Creator : Caller, {{"PlayerName", GetPlayerName(plate)}});
    get(TxtLabel_Plate_People).SetMessageId(Participants, {{"ParticipantsCount", plate.current_room_people}});
    get(Node_Plate_Challenged).SetActive(plate.is_attack != 0);

    const NwoMorvaCoreParam& main = detail.main_core_param;
    // A maximum of 0 gives an empty gauge instead of a division by zero. The percentage is cut off
    // but never falls below 1: 12 of 5000 is 0.24 %, shown as 1, while the gauge gets 0.0024.
    const float rate = main.max_hp ? float(main.hp) / float(main.max_hp) : 0;
    get(Img_Gauge_Fill).SetGauge(rate);
    get(TxtLabel_Plate_HP).SetMessageId(Rate, {{"HpRate", std::max(1, Truncate(rate * 100))}});

    bool isRare = false;
    // Besides playing the element's animation this gathers rarity: one rare core of the three is
    // enough to mark the plate.
    auto showPart = [&](uint64_t element, const NwoMorvaCoreParam& part) {
        // The element's number is its place in this table, so 3 plays Air. The check keeps a
        // number past the end from reading outside it, and a negative one too, which becomes huge
        // as size_t.
        constexpr std::string_view Elements[] = {"", "Fire", "Water", "Air", "Earth"};
        get(element).PlayAnimation(size_t(part.element) < std::size(Elements) ? Elements[part.element] : "");
        isRare |= part.rare;
    };
    showPart(AnimGrp_Elements_Main, main);
    showPart(AnimGrp_Elements_Law, detail.sub_law_core_param);
    showPart(AnimGrp_Elements_Chaos, detail.sub_chaos_core_param);
    get(Img_Plate_Rare).SetActive(isRare);
    get(Img_Law_Broken).SetActive(detail.sub_law_core_param.hp == 0);
    get(Img_Chaos_Broken).SetActive(detail.sub_chaos_core_param.hp == 0);
    get(Img_BtnDetail_Effect).SetActive(false);
    get(TxtLabel_Plate_Time)
        .SetText(StringUtility::SecondsToString(GeneralUtility::CalculateTimeDifference(plate.end_date, false), TimeToStringFormat::HHmm));
}

void RaidMorvaList::UpdateMorvaTime() {
    const auto& shown = GetMorvaInfoList(selectedListTab);
    for (size_t i = 0; i < shown.size(); ++i) {
        const int32_t left = GeneralUtility::CalculateTimeDifference(shown[i]->end_date, false);
        // A plate that runs out while it is on the screen keeps its last text; it is hidden when
        // ChangeTab fills the list again.
        if (left >= 0) GetElement(TxtLabel_Plate_Time, int(i)).SetText(StringUtility::SecondsToString(left, TimeToStringFormat::HHmm));
    }
}

void RaidMorvaList::ShowChoices() {
    const auto& shown = GetMorvaInfoList(selectedListTab);
    for (size_t i = 0; i < shown.size(); ++i) {
        // Without getChoice each plate is None and offers the fight. Other answers put the check
        // box in its place: Selected adds the mark, Closed lays the cover over the plate.
        const Choice choice = getChoice ? getChoice(shown[i]) : Choice::None;
        const int plate = int(i);
        GetElement(Node_Plate_Fight, plate).SetActive(choice == Choice::None);
        GetElement(Node_Plate_CheckBox, plate).SetActive(choice != Choice::None);
        GetElement(Img_CheckBox_Mark, plate).SetActive(choice == Choice::Selected);
        GetElement(Txt_Plate_Choice, plate).SetActive(choice == Choice::Free);
        GetElement(Img_Plate_Chosen, plate).SetActive(choice == Choice::Selected);
        GetElement(CanvasGroup_Plate_Cover, plate).SetActive(choice == Choice::Closed);
    }
}

// --- What has happened to one

void RaidMorvaList::SetMorvaListSelectedItem(int listIndex) {
    const RaidPlate plate = GetMorvaInfo(listIndex);
    // Pressing the plate whose history is open does nothing. The window is asked as well because
    // logged keeps its plate after closing, and the same history must be able to open again.
    if (!plate || (plate == logged && log->IsShow())) return;
    // Has to be set before the request, as ShowLog accepts an answer only for the plate that is
    // entered here.
    told[size_t(selectedListTab)] = plate;
    GetElement(Btn_Plate_BtnHistory, listIndex).PlayAnimation("Decide");
    ShowLog(plate);
}

// The answer counts if the player still wants it.
void RaidMorvaList::ShowLog(const RaidPlate& plate) {
    ApiRaidMorvahistory api;
    api.request.morva_id = plate->morva_id;
    Global::networkManager().Connect(api, this, [this, plate](ApiRaidMorvahistory& done) {
        // If A is pressed and then B before A's answer is there, the choice is B and A's answer is
        // dropped. Changing the tab or closing the window has the same effect.
        if (done.Result() != ApiCore::SUCCESS || told[size_t(selectedListTab)] != plate) return;
        // Set only on success, so after a failed request the same plate can be pressed again to
        // repeat it.
        logged = plate;
        ShowSelected();
        log->Show(done.response->replace.log_list, GetPlayerName(*plate), uint32_t(plate->detail_info.main_core_param.character_id));
    });
}

void RaidMorvaList::ShowSelected() {
    const auto& shown = GetMorvaInfoList(selectedListTab);
    for (size_t i = 0; i < shown.size(); ++i)
        for (uint64_t mark : {Img_Plate_SelectedFrame, Img_Plate_Arrow, Img_BtnHistory_Effect})
            GetElement(mark, int(i)).SetActive(shown[i] == told[size_t(selectedListTab)]);
}

void RaidMorvaList::CloseLogWindow() {
    // Only the shown tab forgets its choice. It is cleared before ShowSelected, which then finds
    // no plate to mark.
    told[size_t(selectedListTab)] = nullptr;
    log->Close();
    ShowSelected();
}

// --- A closer look

void RaidMorvaList::OpenMorvaSituation(int listIndex) {
    // The plate itself is held until the animation ends, so a reload in between cannot put another
    // one at this index.
    const RaidPlate plate = GetMorvaInfo(listIndex);
    if (!plate) return;
    GetElement(Img_BtnDetail_Effect, listIndex).SetActive(true);
    GetElement(Btn_Plate_BtnDetail, listIndex).PlayAnimation("Decide", this, [this, plate, listIndex] {
        GetElement(Img_BtnDetail_Effect, listIndex).SetActive(false);
        // Asked at the end of the animation, because a change of scene may have begun while it
        // played.
        if (onSituation && !Global::transitionController().isTransitioning) onSituation(*plate);
    });
}

}  // namespace Orvane
