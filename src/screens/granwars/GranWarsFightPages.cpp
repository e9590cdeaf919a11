/*
 * Lists the people of a fight: those of one force beside the map, those of both teams together, or
 * one Morva up close. The two list pages keep the players they last drew and look up a touched row
 * in that same list, so fetching and drawing belong together. Touches lead back to the fight
 * screen or to the server, whose answers go into the shared uiData. Its two events make an open
 * list draw itself again, while a hidden one catches up when it opens.
 */
#include "screens/granwars/GranWarsFightPages.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/MessageManager.h"
#include "engine/ui/Controls.h"
#include "scenes/GranWarsFightTeamList.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsFightMapPage.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OutOfUse.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsFightTeamList;
using War = Data::GlobalGranWarsData;
using GranWarsView::MemberElements, GranWarsView::MemberPlace;

class GranWarsFightTeamListSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsFightTeamListSceneScript);

static constexpr MemberElements One = WAR_MEMBER_ELEMENTS(One, Member, 1), Ours = WAR_MEMBER_ELEMENTS(Ours, Friend, 2),
                                Theirs = WAR_MEMBER_ELEMENTS(Theirs, Neighbour, 3);

// --- One force

GranWarsFightTeamListPage::GranWarsFightTeamListPage(GranWarsFightSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGTeamList01), screen(screen) {
    // The row is an index into players as Show last filled it; at() throws if the rows on screen
    // and that list ever differ in length.
    OnClick(One.row, [this](int row) { this->screen.Attack(players.at(size_t(row))); });
    OnClick(One.info, [this](int row) { this->screen.OpenDetails(*players.at(size_t(row))); });
    OnClick(Btn_Panel_ArrowL, [this] { Turn(-1); });
    OnClick(Btn_Panel_ArrowR, [this] { Turn(1); });
    OnClick(Btn_Panel_BtnGranSkillInfo, [this] { this->screen.OpenGranSkillsOf(players); });
    OnClick(Btn_Panel_BtnJoin, [this] { Wish(); });
    // Show switches the join button off when the force is full; a touch on it in that state
    // explains why instead of sending a wish.
    OnClick(OutOfUse(Btn_Panel_BtnJoin),
            [] { GranWars::ShowNotice(MsgId::GranwarsDialogCantSetFormationTitle, MsgId::GranwarsEntryFullTeamFormation); });
    OnClick(Btn_Panel_BtnLeave, [this] { TakeWishBack(); });
    screen.uiData.onUpdateMapData.Add(this, [this] {
        if (IsShow()) Show();
    });
    // Changes elsewhere are skipped: with own force 2 on show, news of a rival in force 2 or of an
    // ally in force 1 draws nothing. Show has to come before ScrollTo, which searches the list
    // that Show fetches.
    screen.uiData.onUpdatePlayerData.Add(this, [this](const GranWarsPlayerData& player, bool isSeenToHappen) {
        if (!IsShow() || player.isAlly != isShowwingOwn || player.forceNumber != nowForceId) return;
        Show();
        if (isSeenToHappen) ScrollTo(player);
    });
}

void GranWarsFightTeamListPage::OnOpen() { Show(); }

// Stores the choice and scrolls up, but draws nothing: a caller must open the page or call Show
// afterwards.
void GranWarsFightTeamListPage::Choose(uint32_t force, bool isOwn) {
    nowForceId = force;
    isShowwingOwn = isOwn;
    GetElement(ScrRect_Panel_View).ScrollToTop();
}

// Fetches the players anew and draws title, rows and buttons from them. An empty force gets the
// number 0 in its title, since the number is taken from the first player.
void GranWarsFightTeamListPage::Show() {
    const GranWarsFightUIData& data = screen.uiData;
    const bool isForming = data.currentRoundPhase() == War::PhaseFormation;
    players = data.currentRoundData.GetPlayerListInSameForceId(nowForceId, isShowwingOwn);
    GetElement(TxtLabel_Panel_TextEchelon)
        .SetMessageId(MsgId::GranWarsFightTeamTitle, {{"ForceNumber", players.empty() ? 0 : players[0]->forShowForceNumber()}});
    GranWarsView::ShowMembers(*GetParent(), One, players, isForming ? MemberPlace::Number : MemberPlace::Force, !isForming);

    constexpr size_t MostInAForce = 5;
    // The wish buttons belong to the forming phase, to an own force and to a player who takes part
    // and is no Morva. Being in this force or not then decides between join and leave, so they are
    // not seen together.
    const bool canChoose = isForming && isShowwingOwn && data.GetSelf() && !data.SelfIsMorwa();
    GetElement(Btn_Panel_BtnJoin).SetActive(canChoose && !data.IsInThisForce(nowForceId));
    // The smaller limit counts. With corpsMaxParty 2 it is min(5, 3) = 3, so two players leave the
    // button usable and three do not; from 4 upwards the limit stays 5.
    GetElement(Btn_Panel_BtnJoin).SetButtonInteractableEx(players.size() < std::min<size_t>(MostInAForce, data.corpsMaxParty + 1));
    GetElement(Btn_Panel_BtnLeave).SetActive(canChoose && data.IsInThisForce(nowForceId));
}

// Position 1 is the top of the list and 0 its end: of five players, row 1 gives 1 - 1/4 = 0.75. A
// single player needs no scrolling and would mean a division by zero.
void GranWarsFightTeamListPage::ScrollTo(const GranWarsPlayerData& player) const {
    const auto row = std::ranges::find(players, player.teamMemberId, [](const auto& one) { return one->teamMemberId; }) - players.begin();
    if (auto* list = GetElement(ScrRect_Panel_View).GetComponent<ScrollRect>(); list && players.size() > 1)
        list->SetNormalizedPosition({0, 1 - float(row) / float(players.size() - 1)});
}

// Goes round in a circle. From force 1 of 3, a step of -1 gives (0 - 1 + 3) % 3 = 2, so force 3;
// without the added forces the remainder would be negative. At least one force is assumed, as a
// remainder by zero is undefined. Map and list then both follow the new nowForceId.
void GranWarsFightTeamListPage::Turn(int step) {
    const int forces = std::max(1, std::min(screen.uiData.forceAmount(), GranWarsFightMapPage::Forces));
    Choose(uint32_t((int(nowForceId) - 1 + step + forces) % forces) + 1, isShowwingOwn);
    screen.GetMap().ShowForce(nowForceId, isShowwingOwn, false);
    Show();
}

// Sends the round and the force on show. The new positions go into uiData before the sound, and
// the list is not drawn here but through the events that the constructor listens to.
void GranWarsFightTeamListPage::Wish() {
    ApiGranwarsfightperiodWishrequest api;
    api.request = {uint32_t(screen.uiData.currentRound()), nowForceId};
    GranWars::Connect<ApiGranwarsfightperiodWishrequest>(api, this, [this](ApiGranwarsfightperiodWishrequest& done) {
        screen.uiData.Apply(done.response->replace.own_team_force_positions);
        SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgposition);
    });
}

// Names just the round, not a force, unlike the wish itself.
void GranWarsFightTeamListPage::TakeWishBack() {
    ApiGranwarsfightperiodWishcancel api;
    api.request.round_number = uint32_t(screen.uiData.currentRound());
    GranWars::Connect<ApiGranwarsfightperiodWishcancel>(api, this, [this](ApiGranwarsfightperiodWishcancel& done) {
        screen.uiData.Apply(done.response->replace.own_team_force_positions);
    });
}

// --- Both teams

GranWarsFightBothListPage::GranWarsFightBothListPage(GranWarsFightSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGTeamList02), screen(screen) {
    OnClick(Ours.info, [this](int row) { this->screen.OpenDetails(*own.at(size_t(row))); });
    // Only the rival rows lead to an attack; own rows have no handler beyond their info button.
    OnClick(Theirs.row, [this](int row) { this->screen.Attack(rival.at(size_t(row))); });
    OnClick(Theirs.info, [this](int row) { this->screen.OpenDetails(*rival.at(size_t(row))); });
    OnClick(Btn_Own_BtnGranSkillOwn, [this] { this->screen.OpenGranSkillsOf(own); });
    OnClick(Btn_Rival_BtnGranSkillRival, [this] { this->screen.OpenGranSkillsOf(rival); });
    screen.uiData.onUpdateMapData.Add(this, [this] {
        if (IsShow()) OnOpen();
    });
    // Whoever has changed, both sides are fetched and drawn again, so the arguments are not
    // needed.
    screen.uiData.onUpdatePlayerData.Add(this, [this](const GranWarsPlayerData&, bool) {
        if (IsShow()) OnOpen();
    });
}

void GranWarsFightBothListPage::OnOpen() {
    const bool isForming = screen.uiData.currentRoundPhase() == War::PhaseFormation;
    GetElement(TxtLabel_Own_Title_0).SetMessageId(MsgId::GranWarsFightOwnTeamTitle);
    GetElement(TxtLabel_Rival_Title_1).SetMessageId(MsgId::GranWarsFightEnemyTeamInfo);
    // Both lists are replaced before the rows are drawn, because the click handlers index into
    // them.
    own = screen.uiData.GetBothAreaParty(true);
    rival = screen.uiData.GetBothAreaParty(false);
    const MemberPlace place = isForming ? MemberPlace::Number : MemberPlace::Force;
    GranWarsView::ShowMembers(*GetParent(), Ours, own, place, !isForming);
    GranWarsView::ShowMembers(*GetParent(), Theirs, rival, place, !isForming);
    ShowForces(SAtlas_OwnForces_OwnForce, AnimGrp_OwnForces_OwnForce, true);
    ShowForces(SAtlas_RivalForces_RivalForce, AnimGrp_RivalForces_RivalForce, false);
}

// While the teams are forming the count is 0, which leaves no marks. Otherwise the marks run
// against the force numbers: with 3 forces, copy 0 carries the sprite for 1 and shows whether
// force 3 is alive, copy 2 whether force 1 is.
void GranWarsFightBothListPage::ShowForces(uint64_t mark, uint64_t look, bool isOwn) const {
    const GranWarsFightUIData& data = screen.uiData;
    const int forces = data.currentRoundPhase() == War::PhaseFormation ? 0 : std::min(data.forceAmount(), GranWarsFightMapPage::Forces);
    GetParent()->FillList(mark, size_t(forces), [&](int copy) {
        GetElement(mark, copy).ChangeAtlasSprite(GranWarsView::GetEchelonSpriteName(copy + 1));
        const bool isAlive = data.currentRoundData.GetForceAlive(uint32_t(forces - copy), isOwn);  // players count from the front
        GetElement(look, copy).GetAnimationController().DelayPlay(isAlive ? "Whole" : "Crushed");
    });
}

// --- One as a Morva

void GranWarsFightMorvaInfoPage::OnOpen() {
    // The page has no elements of its own: its parent scene does the drawing, and with a parent of
    // another type nothing is opened or covered.
    auto* situation = dynamic_cast<MorvaSituationSceneScript*>(GetParent());
    if (!situation) return;
    CoverMap(true);
    // The scene calls back through these. The confirmation dereferences party, so it must be set
    // before opening; OpenDetails puts in an empty Party if the reply brings none.
    situation->host = {.owner = this,
                       .onConfirmation = [this] { screen.OpenParty(*party, false); },
                       .onGranSkillInfo = [this] { screen.OpenGranSkills({GetGranSkill(uint32_t(morva.main_core_param.character_id))}); },
                       .onBack = [this] { screen.Back(); }};
    situation->SetGranWarsSituation(morva);
}

// Undoes OnOpen: closes the situation and uncovers the map.
void GranWarsFightMorvaInfoPage::OnClose() {
    if (auto* situation = dynamic_cast<MorvaSituationSceneScript*>(GetParent())) situation->Close();
    CoverMap(false);
}

// It is looked at in its own light, under a title that the map does without.
void GranWarsFightMorvaInfoPage::CoverMap(bool isCovered) const {
    // Both scenes must be loaded here, since the result of the search is used without a check.
    for (uint32_t scene : {SCENES::GranWarsFightMap, SCENES::GranWarsHeaderAndChatBtnUI})
        Global::sceneController().FindSceneBase<UISceneBase>(scene)->SetCovered(isCovered);
    if (!isCovered) screen.CloseTitleAndGuide();
}

}  // namespace Orvane
