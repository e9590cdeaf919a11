/*
 * Lets the player choose friends, guilds or guests to call for help in a raid, and sends the
 * request. For each tab there is a list of ids offered and one of ids chosen; the toggles change
 * the second, and ShowChoice then brings ticks, marks and buttons into line with it. A successful
 * request shows a band that sums up who was asked, and touching it leaves the screen. Some errors
 * leave it too, after a dialog, while others let the player try again. Every way out runs through
 * ExitScene, which unloads the scene and calls back.
 */
#include "screens/result/CallRescueSceneScript.h"

#include "battle_view/flow/Result.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataGuild.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Raid.h"
#include "scenes/CallRescue.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/System.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::CallRescue;

SCENE_SCRIPT(CallRescueSceneScript);

namespace {

// Indexed by Tab, so the entries must stand in the order of that enumeration.
constexpr struct {
    int32_t rescueType;
    uint64_t tab, mark, row, checkBox;
} Tabs[] = {
    {MORVAENUMERATION::RescueTypeFriend, Tog_TabSet_ToggleFriend, Img_ToggleFriend_onCheck, Img_panelSet_Setfriend,
     Tog_ToggleCheckBox_CheckBox},
    {MORVAENUMERATION::RescueTypeGuild, Tog_TabSet_ToggleGuild, Img_ToggleGuild_onCheck, Img_panelSet_SetGuild,
     Tog_ToggleCheckBox_CheckBox_1},
    {MORVAENUMERATION::RescueTypeRandom, Tog_TabSet_ToggleGuest, Img_ToggleGuest_onCheck, Img_panelSet_SetGuest,
     Tog_ToggleCheckBox_CheckBox_2},
};

}  // namespace

void CallRescueSceneScript::Open(const Battle::Result& result, Owner owner, std::function<void()> onEnd) {
    // Cleared at the start, so that it cannot carry over from an earlier call; OnAnswered sets it
    // again if the raid's term is over.
    Global::localData().temporary->isRaidElapsedForRescue = false;
    auto end = Promised(std::move(owner), std::move(onEnd));
    // The lists are copied into the closure, as the scenes may finish loading after the result has
    // gone.
    auto open = [end, profiles = result.rescueProfileList, guilds = result.guildRescueDataList](CallRescueSceneScript& screen) {
        screen.onEnd = end;
        screen.profiles = profiles;
        screen.guilds = guilds;
        for (const auto& profile : profiles) screen.offered[Friend].push_back(profile.profile_id);
        for (const auto& guild : guilds) screen.offered[Guild].push_back(guild.guild_id);
        // Guests are one row to tick, not a list of persons. The 0 merely fills that row and is
        // not sent as an id.
        screen.offered[Guest] = {0};
        // Everybody offered is chosen at first; the player takes away rather than adds.
        screen.chosen = screen.offered;
        screen.ChangeTab(Friend);
        screen.panel->Open();
        screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideResultCallRescue);
    };
    EmblemSetSceneScript::Load(Owner::Nobody(), [open] { Borrow<CallRescueSceneScript>(SceneId, Owner::Nobody(), open); });
}

void CallRescueSceneScript::OnInitialize() {
    panel = std::make_shared<DialogPartsBase>(*this, AnimGrp_uiRescue01, 0, Btn_uiRescue01_BtnCANCEL);
    panel->OnClick(Btn_uiRescue01_BtnCANCEL, [this] { ExitScene(); });
    panel->OnClick(Btn_uiRescue01_BtnNEXT, [this] { CallRescue(); });
    band = std::make_shared<DialogPartsBase>(*this, AnimGrp_uiRescue01_Band, 0, Btn_uiRescue01_BtnScreenTouch);
    band->CloseOnClick(Btn_uiRescue01_BtnScreenTouch, [this] { ExitScene(); });
    GetElement(Tog_TabSet_ToggleGuild).SetActive(GlobalData::Instance().IsUnlockFlag(SYSTEMRELEASEFLAG::ReleaseGuild));
}

// --- Whom to ask

void CallRescueSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (UIEvent& event : events) {
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::Off) OnToggled(event);
        eventDistributor.Distribute(event);
    }
}

// Tabs react just to being switched on, and the current one is skipped, so its rows are not filled
// again for nothing. A check box reports the row by its index.
void CallRescueSceneScript::OnToggled(const UIEvent& event) {
    const bool isOn = event.eventType == UIEventType::On;
    for (int tab = Friend; tab < TabCount; ++tab) {
        if (event.uniqueId == Tabs[tab].tab && isOn && tab != currentTab) ChangeTab(Tab(tab));
        if (event.uniqueId == Tabs[tab].checkBox && event.index >= 0) Select(Tab(tab), size_t(event.index), isOn);
    }
    // The bulk toggle acts on the open tab alone; choices in the other tabs stay as they are.
    if (event.uniqueId == Tog_panelSet_ToggleBulk)
        for (size_t i = 0; i < offered[currentTab].size(); ++i) Select(currentTab, i, isOn);
}

// An index outside the list is ignored. An id is added once at most, which ShowChoice relies on
// when it compares the sizes of the two lists.
void CallRescueSceneScript::Select(Tab tab, size_t index, bool isOn) {
    if (index >= offered[tab].size()) return;
    const uint32_t id = offered[tab][index];
    std::vector<uint32_t>& ids = chosen[tab];
    if (!isOn) std::erase(ids, id);
    else if (std::ranges::count(ids, id) == 0) ids.push_back(id);
    ShowChoice();
}

void CallRescueSceneScript::ChangeTab(Tab newTab) {
    currentTab = newTab;
    GetElement(Tabs[newTab].tab).ToggleSilently(true);
    // The rows of the other tabs are filled with 0 entries, which empties them; what was chosen
    // there remains.
    for (int tab = Friend; tab < TabCount; ++tab)
        FillList(Tabs[tab].row, tab == newTab ? offered[tab].size() : 0, [&](int index) { ShowRow(Tab(tab), index); });
    ShowChoice();
}

// Rows of guests have nothing to fill in, so neither branch covers them. For the other two tabs
// the row index is also the index into the records, since offered was built from them in the same
// order.
void CallRescueSceneScript::ShowRow(Tab tab, int index) {
    auto element = [&](uint64_t id) { return GetElement(id, index); };
    if (tab == Friend) {
        constexpr int Rank = 3862;
        const NwoMorvaRescueProfile& profile = profiles[size_t(index)];
        // The character is a passing one, made from the id just to reach its table row and the
        // name of its icon.
        element(SAtlas_IconBG_CharaFace).ChangeAtlasSprite(Data::Character(profile.avator_character_id, 1, 1, 0).Row().iconTextureName);
        element(Txt_FriendText_TextPlayerName).SetText(StringSurrogateUtility::ToNameLine(profile.name));
        element(TxtLabel_FriendText_TextRank).SetText(MessageManager::GetMessage(Rank) + std::to_string(profile.rank));
        element(TxtLabel_FriendText_Textlogintime).SetText(ConvertFromTime::LastTimeToString(profile.last_login_at));
        // A negative rank is raised to 0 first, because the cast would otherwise turn -1 into
        // 4294967295.
        const std::string degree = UI::Utility::GetMorvaStageRankIconName(uint32_t(std::max(profile.morva_rank, 0)));
        element(SAtlas_Degree_IconStage).SetActive(!degree.empty());
        if (!degree.empty()) element(SAtlas_Degree_IconStage).ChangeAtlasSprite(degree);
    }
    if (tab == Guild) {
        const NwoMorvaRescueGuildData& guild = guilds[size_t(index)];
        element(Txt_GuildText_TextName).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
        element(TxtLabel_GuildText_TextNun01).SetNumberToText(Data::DataGuild::guildMemberMaxCount());
        element(TxtLabel_GuildText_TextNun02).SetNumberToText(guild.membership);
        GuildUtility::SetEmblem(SceneId, element(Node_SetGuild_PositionEmblemSet),
                                {guild.frame_id, guild.picture_id, guild.frame_param_1, std::to_string(guild.frame_param_2)}, index);
    }
}

// Run after each change, and also to give the button back once a request has failed.
void CallRescueSceneScript::ShowChoice() {
    for (int tab = Friend; tab < TabCount; ++tab) GetElement(Tabs[tab].mark).SetActive(!chosen[size_t(tab)].empty());
    const std::vector<uint32_t>& ids = offered[currentTab];
    // Set silently, because a tick that raised an event would come back through OnToggled into
    // Select and from there to here.
    for (size_t i = 0; i < ids.size(); ++i)
        GetElement(Tabs[currentTab].checkBox, int(i)).ToggleSilently(std::ranges::count(chosen[currentTab], ids[i]) > 0);
    const UIElementObject all = GetElement(Tog_panelSet_ToggleBulk);
    all.SetActive(currentTab != Guest);
    all.SetToggleInteractable(!ids.empty());
    // As chosen ids are unique and come from those offered, equal sizes mean that everybody is
    // chosen: 5 of 5 ticks the box, 4 of 5 does not. The test for an empty list is needed, as 0 of
    // 0 would tick it as well.
    all.ToggleSilently(!ids.empty() && chosen[currentTab].size() == ids.size());
    // Looks at all three tabs: a friend chosen earlier keeps the button usable while the guild tab
    // is open and empty.
    const bool asksAnybody = std::ranges::any_of(chosen, [](const auto& some) { return !some.empty(); });
    GetElement(Btn_uiRescue01_BtnNEXT).SetButtonInteractable(asksAnybody);
}

// --- Asking

void CallRescueSceneScript::CallRescue() {
    ApiRaidMorvarescue api;
    for (int tab = Friend; tab < TabCount; ++tab) {
        // A tab without a choice adds no target, so the request does not name that type at all.
        if (chosen[size_t(tab)].empty()) continue;
        NwoMorvaRescueTarget& target = api.request.target_data_list.emplace_back();
        target.rescue_type = Tabs[tab].rescueType;
        if (tab != Guest) target.target_id_list = chosen[size_t(tab)];
    }
    // Off until the answer comes, so that a second press cannot send the request twice. ShowChoice
    // turns it on again if the connection fails.
    GetElement(Btn_uiRescue01_BtnNEXT).SetButtonInteractable(false);
    Global::networkManager().Connect(api, this, [this](ApiRaidMorvarescue& done) { OnAnswered(done); }, [this] { ShowChoice(); });
}

void CallRescueSceneScript::OnAnswered(ApiRaidMorvarescue& api) {
    const int32_t result = api.Result();
    if (result == ApiCore::SUCCESS) {
        GetElement(Txt_Bandbg_TextRequest).SetText(GetSummary());
        GetElement(Btn_uiRescue01_BtnScreenTouch).SetActive(true);
        CloseTitleAndGuide();
        band->Open();
        return;
    }
    // The choice is still in place, so the player could send it again. That is where results
    // outside the range below end; those within it show a dialog and then leave the screen.
    ShowChoice();
    // Relies on the numeric order of the error codes: those from the first to the last named here
    // are handled together.
    if (result < ApiRaidMorvarescue::ERROR_OUT_OF_TERM_EVENT || result > ApiRaidMorvarescue::ERROR_RESCUE_COUNT_UPPER_LIMIT) return;
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose, this, [this, result](DialogButton) {
        Global::localData().temporary->isRaidElapsedForRescue = result == ApiRaidMorvarescue::ERROR_OUT_OF_TERM_EVENT;
        ExitScene();
    });
}

// One line for each kind asked. Two friends, one guild and guests give three lines: the count 2,
// the guild's name, and the text for guests. From two guilds on, their number replaces the name.
std::string CallRescueSceneScript::GetSummary() const {
    constexpr int Players = 3873, OneGuild = 3874, Guests = 3876, Guilds = 3877;
    std::string text;
    auto add = [&](int message, const std::vector<Variable>& variables) {
        text += (text.empty() ? "" : "\n") + MessageManager::GetMessageWithVariables(message, variables);
    };
    if (!chosen[Friend].empty()) add(Players, {{"Count", chosen[Friend].size()}});
    if (chosen[Guild].size() == 1) {
        // The search needs no check for a miss: chosen ids come from offered, which was filled
        // from these same guilds.
        const auto guild = std::ranges::find(guilds, chosen[Guild][0], &NwoMorvaRescueGuildData::guild_id);
        add(OneGuild, {{"Name", std::string(guild->guild_name)}});
    } else if (!chosen[Guild].empty()) {
        add(Guilds, {{"Count", chosen[Guild].size()}});
    }
    if (!chosen[Guest].empty()) add(Guests, {});
    return text;
}

void CallRescueSceneScript::ExitScene() {
    CloseTitleAndGuide();
    // The scene is unloaded once the panel has finished closing, and the caller hears of it last.
    panel->Close(this, [this] {
        Global::sceneController().UnloadScene(SceneId);
        // Taken out before the call, so that it runs once even if the exit is reached twice.
        if (const auto end = std::exchange(onEnd, nullptr)) end();
    });
}

}  // namespace Orvane
