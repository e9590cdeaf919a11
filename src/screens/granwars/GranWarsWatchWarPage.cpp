/*
 * Lets the player pick a team and then one of its rounds to watch. Opening the page requests the
 * team list; the reply fills the rows and chooses one, and each choice hands the screen's shared
 * round list a callback that leads to Watch. Watch checks phase and team, notes the round in the
 * local war data and changes to the fight scene. The chosen team's id is kept in that same data,
 * so it outlasts the page.
 */
#include "screens/granwars/GranWarsWatchWarPage.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "scenes/GranWarsCommonMenu.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Scenes.h"
#include "ui/event/OutOfUse.h"

namespace Orvane {

using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;

GranWarsWatchWarPage::GranWarsWatchWarPage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGWatch01), screen(screen) {
    // A row that ShowTeams has put out of use answers a touch with a notice and never reaches
    // Choose.
    OnClick(Btn_Teams_Team, [this](int row) { Choose(row); });
    OnClick(OutOfUse(Btn_Teams_Team), [] { GranWars::ShowNotice(MsgId::GranwarsDialogCantShowTitle, MsgId::EnteringTeamInWatchWar); });
}

void GranWarsWatchWarPage::OnOpen() {
    screen.OpenTitleMessage(MessageManager::GetMessage(1911));
    // List and name stay hidden until the reply has come, so that rows of an earlier visit are not
    // seen meanwhile.
    GetElement(Node_uiGvGWatch01_GuildList).SetActive(false);
    GetElement(Img_uiGvGWatch01_TeamName).SetActive(false);
    auto back = [this] { screen.ChangeState(GranWarsPageType::CommonMenu); };
    GranWars::Connect<ApiGranwarswatchTeamlist>(
        ApiGranwarswatchTeamlist(), WhileOpen(),
        [this, back](ApiGranwarswatchTeamlist& done) {
            teams = done.response->replace.team_list;
            // With no teams there is nothing to choose, so the player gets a notice and goes back
            // to the common menu.
            if (teams.empty())
                return GranWars::ShowNotice(MsgId::GranwarsDialogEntryConditionsTitle, MsgId::GranWarsNotGuildEntryGvgDialog, WhileOpen(),
                                            back);
            ShowTeams();
        },
        back);
}

void GranWarsWatchWarPage::OnClose() {
    // The round list belongs to the screen and not to this page, so it has to be closed here by
    // hand.
    screen.rounds->Close();
    UIPartsBase::OnClose();
}

// Whose war was watched last, else the player's own team.
void GranWarsWatchWarPage::ShowTeams() {
    // An id of 0 means that nothing has been watched yet. Only then is the player's own team
    // looked for.
    const uint32_t watched = Global::localData().dataGranWars->watchingTeamId;
    chosen = -1;
    GetElement(Node_uiGvGWatch01_GuildList).SetActive(true);
    GetParent()->FillList(Btn_Teams_Team, teams.size(), [&](int row) {
        const NwoGranWarsGuildTeam& team = teams[size_t(row)];
        GranWarsView::ShowEmblem(GetElement(Node_Team_Emblem, row), team.guild_frame, team.guild_emblem, row);
        GetElement(Txt_Team_Name, row).SetText(team.guild_name);
        GetElement(TxtLabel_Team_Number, row).SetMessageId(GranWarsView::GetTeamText(team.team_number));
        GetElement(Btn_Teams_Team, row).SetButtonInteractableEx(!team.own_entry_team);
        // The first match wins. If no row matches, `chosen` stays -1 and Choose leaves the name
        // hidden.
        if (chosen < 0 && (watched ? team.team_id == watched : team.own_entry_team)) chosen = row;
    });
    Choose(chosen);
}

// Goes through all rows, so the mark leaves the old row as it reaches the new one. The player's
// own team keeps its label even when another is chosen; other teams bear theirs only while chosen.
void GranWarsWatchWarPage::Choose(int row) {
    chosen = row;
    for (int i = 0; i < int(teams.size()); ++i) {
        GetElement(Node_Team_Chosen, i).SetActive(i == chosen);
        const bool isOwn = teams[size_t(i)].own_entry_team;
        GetElement(TxtLabel_Team_State, i).SetActive(isOwn || i == chosen);
        GetElement(TxtLabel_Team_State, i).SetMessageId(isOwn ? MsgId::GranwarsEntrying : MsgId::GranwarsWatching);
    }
    GetElement(Img_uiGvGWatch01_TeamName).SetActive(chosen >= 0);
    if (chosen < 0) return;
    const NwoGranWarsGuildTeam& team = teams[size_t(chosen)];
    Global::localData().dataGranWars->watchingTeamId = team.team_id;
    GetElement(Txt_TeamName_Text)
        .SetText(std::string(team.guild_name) + MessageManager::GetMessage(GranWarsView::GetTeamText(team.team_number)) +
                 (team.own_entry_team ? MessageManager::GetMessage(2899) : ""));
    // The own team can be chosen here, by ShowTeams and not by a touch, so the round list is told
    // which case it is.
    screen.rounds->Show(int32_t(screen.uiData.roundNumberMax), team.own_entry_team, true,
                        [this](int32_t round, War::PhaseType phase) { Watch(round, phase); });
}

// Only the fight and result phases of another team can be watched. The phase is checked first, so
// its notice comes even when the team would be refused as well.
void GranWarsWatchWarPage::Watch(int32_t round, War::PhaseType phase) {
    if (phase != War::PhaseFight && phase != War::PhaseResult)
        return GranWars::ShowNotice(MsgId::GranwarsDialogDecideTitle, MsgId::OutPhaseInWatchWar);
    if (chosen < 0 || teams[size_t(chosen)].own_entry_team)
        return GranWars::ShowNotice(MsgId::GranwarsDialogCantShowTitle, MsgId::EnteringTeamInWatchWar);
    War& war = *Global::localData().dataGranWars;
    // Round, phase and the watching flag must be set before the scene changes, since the change
    // itself carries nothing but the scene's id.
    war.SetCurrentRoundAndPhase(round, phase);
    war.isUseingWatch = true;
    Global::transitionController().ChangeScene(SCENES::GranWarsFight);
}

}  // namespace Orvane
