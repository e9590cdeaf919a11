/*
 * Runs the screen of one round of the war, from asking the server for its state to leaving for the
 * lobby or home. The answer fills uiData, which the pages read, and opens the map; then Begin
 * stages what is to be seen first. Stagings are coroutines in flows that wait for a Word, which
 * the animating part says when it is done. While one runs, isCovered holds back live news, tabs
 * and the back button, and a touch sets isHurried to shorten it. In a fight of one's own, live
 * brings the strikes of others, which are staged in the same way.
 */
#include "screens/granwars/GranWarsFightSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "engine/World.h"
#include "scenes/GranWarsHeaderAndChatBtnUI.h"
#include "screens/common/StartBattle.h"
#include "screens/granwars/GranSkillDialogSceneScript.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsBattleResultSceneScript.h"
#include "screens/granwars/GranWarsChatButton.h"
#include "screens/granwars/GranWarsCutIns.h"
#include "screens/granwars/GranWarsDetailPages.h"
#include "screens/granwars/GranWarsFightHeader.h"
#include "screens/granwars/GranWarsFightMapPage.h"
#include "screens/granwars/GranWarsFightPages.h"
#include "screens/granwars/GranWarsRealTimeUpdate.h"
#include "screens/menus/UICommonController.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

namespace Edge = UIElement::GranWarsHeaderAndChatBtnUI;
using War = Data::GlobalGranWarsData;
using Data::LocalSave, Data::LocalSaveKey;
using Page = GranWarsFightPageType;

SCENE_SCRIPT(GranWarsFightSceneScript);
class GranWarsHeaderAndChatBtnUISceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsHeaderAndChatBtnUISceneScript);

// The war data outlives this screen: the result of a battle waits in it until Begin has shown it
// and clears it.
static War& TheWar() { return *Global::localData().dataGranWars; }

template <class Screen = UISceneBase>
static Screen* Find(uint32_t sceneId) {
    return Global::sceneController().FindSceneBase<Screen>(sceneId);
}

GranWarsFightSceneScript::GranWarsFightSceneScript() = default;
GranWarsFightSceneScript::~GranWarsFightSceneScript() = default;

// Dereferences without a check, so it may be used only once the map page exists, which OnRound
// brings about.
GranWarsFightMapPage& GranWarsFightSceneScript::GetMap() const { return *GetPage<GranWarsFightMapPage>(Page::Map); }

// --- Coming

void GranWarsFightSceneScript::OnPreAwake() {
    // OnInEventPost dereferences the header, the edge with the chat button and the scene of the
    // cut-ins without a check, so these have to stay in the list.
    Needs({SCENES::IconSet, SCENES::EmblemSet, SCENES::GranWarsFightHeader, SCENES::GranWarsHeaderAndChatBtnUI,
           SCENES::GranwarsBattleResultDL, SCENES::GranWarsBattleResult, SCENES::GranSkillDialog});
}

void GranWarsFightSceneScript::OnInitialize() {
    // The map is the root and stays below the other pages, so GetMap still works while a list is
    // open.
    AddPage<GranWarsFightMapPage>(Page::Map, {.scene = SCENES::GranWarsFightMap, .staysBelow = true, .isRoot = true});
    AddPage<GranWarsFightTeamListPage>(Page::TeamList, {.scene = SCENES::GranWarsFightTeamList});
    AddPage<GranWarsFightBothListPage>(Page::BothList, {.scene = SCENES::GranWarsFightTeamList});
    AddPage<GranWarsPartyContentPage>(Page::PartyContent, {.scene = SCENES::GranWarsPartyContent});
    AddPage<GranWarsFightMorvaInfoPage>(Page::MorvaInfo, {.scene = SCENES::MorvaSituation});
    AddPage<GranWarsFightConfirmAttackPage>(Page::DecideAttack, {.scene = SCENES::GranWarsFightConfirmAttack, .isOver = true});
    AddPage<GranSkillListDialogPage>(Page::GranSkill, {.scene = SCENES::GranSkillListDialog, .isOver = true});

    // After a long battle the phase may be another one; this visit keeps the one that it finds.
    War& war = TheWar();
    // Must come before AskForRound, which picks its request by this phase. Without a schedule the
    // phase stays as it was.
    if (!war.phaseScheduleList.empty())
        war.SetCurrentRoundAndPhase(war.currentSeletedRound, war.GetRoundPhase(war.currentSeletedRound, false));
    AskForRound();
}

// Picks the request that fits the phase; the answer goes into uiData before OnRound reads it. A
// failed request leads back to the lobby.
void GranWarsFightSceneScript::AskForRound() {
    // entry is captured although nothing reads it: the copy in the success handler keeps it alive
    // until the answer has been dealt with. Without that capture it would end when this function
    // returns.
    auto ask = [this, entry = DelayEntry()](auto api) {
        using Api = decltype(api);
        GranWars::Connect<Api>(
            api, this,
            [this, entry](Api& done) {
                uiData.Apply(done.response->replace);
                OnRound();
            },
            [this] { LeaveScreen(); });
    };
    const auto round = uint32_t(uiData.currentRound());
    // Watching is tested before the phase, because one request with the watched team's id serves
    // every phase.
    if (uiData.GetIsWatchWars()) {
        ApiGranwarswatchFightinfo api;
        api.request = {TheWar().watchingTeamId, round};
        return ask(api);
    }
    switch (uiData.currentRoundPhase()) {
        case War::PhaseFormation: {
            ApiGranwarsfightperiodFormationinfo api;
            api.request.round_number = round;
            return ask(api);
        }
        case War::PhaseFight:
        case War::PhaseResult: {
            ApiGranwarsfightperiodFightinfo api;
            api.request.round_number = round;
            return ask(api);
        }
        // A phase with nothing to show here drops the battle data and returns to the lobby.
        default: TheWar().ClearBattleData(); LeaveScreen();
    }
}

void GranWarsFightSceneScript::OnRound() {
    // What happens while the map comes is news, too.
    if (uiData.currentRoundPhase() == War::PhaseFight && !uiData.GetIsWatchWars()) {
        // Set before the first update, so that OnUpdate leaves live alone until Begin has attached
        // its handlers and uncovered the screen.
        isCovered = true;
        live = std::make_unique<GranWarsRealTimeUpdate>(uiData);
        live->Open(uiData.chatRoomID());
    }
    ChangeState(Page::Map);
}

// Who is turned away sees nothing but why.
void GranWarsFightSceneScript::OnInEventPreStart() {
    // Without a map page no round has arrived, so the header strip is covered and OnInEventPost
    // will set up nothing.
    if (GetPage(Page::Map)) return;
    RequestOpenDetail([] {});
    if (auto* strip = Find(SCENES::GranWarsFightHeader)) strip->SetCovered(true);
}

// Builds the parts around the map, then starts Begin last, since its stagings use cutIns and the
// covering layer.
void GranWarsFightSceneScript::OnInEventPost() {
    if (!GetPage(Page::Map)) return;
    auto* edge = Find(SCENES::GranWarsHeaderAndChatBtnUI);
    header = std::make_shared<GranWarsFightHeader>(*Find(SCENES::GranWarsFightHeader), uiData, [this] { return TellPhaseOver(); });
    header->Initialize();
    header->Open();
    cutIns = std::make_shared<GranWarsCutIns>(*Find(SCENES::GranwarsBattleResultDL));
    cutIns->Initialize();
    chat = std::make_unique<GranWarsChatButton>(*this, *edge, Edge::Btn_uiGvGMenu01_BtnChat, Edge::Img_BtnChat_IconUnread);
    if (!uiData.GetIsWatchWars()) chat->Show(uiData.chatRoomID());
    // This layer lies over the screen while it is covered, so a touch anywhere on it hurries the
    // staging along.
    edge->OnClick(Edge::Btn_uiBlockScreen_Image, [this] { isHurried = true; });
    flows.Add(Begin(), true);
}

void GranWarsFightSceneScript::OnUpdate() {
    PagedScreen::OnUpdate();
    flows.Update();
    const int tab = GetFirstActiveTabIndex();
    // The exchange runs only if the menu is there; otherwise shownTab would already hold the new
    // tab and the menu would not be told later. ChangeTab is thus called once for each change.
    if (auto* menu = UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); menu && std::exchange(shownTab, tab) != tab)
        menu->ChangeTab(tab);
    const float deltaTime = GetWorld().deltaTime;
    if (header) header->Update(deltaTime);
    if (cutIns) cutIns->Update(deltaTime);
    if (!live || isCovered) return;  // what comes during a staging waits for its end
    // Worked out anew before each live update, so a strike meets the current state: the cut-in is
    // allowed only with the rival side of the map in plain view. chat needs no check, as isCovered
    // stays set until Begin, which starts after chat is made.
    uiData.canPlayDestoryCutInEffect = GetCurrentPage() == Page::Map && !GetMap().IsOwnSide() && !chat->IsInChat() && !IsBattleStarting() &&
                                       !Global::dialogManger().IsOpenDialog();
    live->Update(deltaTime);
}

void GranWarsFightSceneScript::OnRelease() {
    // The stagings hold this screen and its parts, so they are dropped before live is closed and
    // the pages are released.
    flows.Clear();
    if (live) live->Close();
    PagedScreen::OnRelease();
}

// --- What is shown first

void GranWarsFightSceneScript::Cover(bool isNowCovered) {
    // isHurried is cleared at both ends of a staging, so that a touch meant for one does not cut
    // short the next.
    isCovered = isNowCovered;
    isHurried = false;
    if (auto* edge = Find(SCENES::GranWarsHeaderAndChatBtnUI)) edge->GetElement(Edge::Canvas_uiBlockScreen).SetActive(isCovered);
}

// Counts down by frame time: half a second at 0.25 s per frame takes two frames. A touch ends it
// at the next frame, and if isHurried is already set it does not wait at all.
Steps GranWarsFightSceneScript::Wait(float seconds) {
    while (seconds > 0 && !isHurried) {
        seconds -= GetWorld().deltaTime;
        co_yield nextFrame;
    }
}

// Chooses one staging by phase: the result, then the comparison of both teams; for a watched war
// just the rival side; after a battle of one's own the strike; otherwise the opening. Each path
// ends by clearing the battle data and uncovering the screen, which also lets live news through.
Steps GranWarsFightSceneScript::Begin() {
    War& war = TheWar();
    const War::PhaseType phase = uiData.currentRoundPhase();
    const bool isWatching = uiData.GetIsWatchWars();
    Cover(true);
    // Has to happen while the screen is still covered, so that live has its handlers before its
    // first update.
    if (live) Listen();
    if (phase == War::PhaseResult) {
        GetMap().SwitchArea(false, true);
        // One letter for each round, which the lobby reads.
        std::string results = LocalSave::GetString(LocalSaveKey::GranwarsResultRound);
        const auto round = size_t(uiData.currentRound());
        // Rounds count from 1 and letters from 0: in round 2 a resultType of 0 writes '1' at index
        // 1, and 2 writes '3'. A round beyond the end of the saved string is not written, and
        // watching leaves the record alone.
        if (!isWatching && round >= 1 && round <= results.size() && uiData.resultType <= 2) {
            results[round - 1] = char('1' + uiData.resultType);
            LocalSave::SetString(LocalSaveKey::GranwarsResultRound, results);
            LocalSave::Save();
        }
        if (auto* result = Find<GranWarsBattleResultSceneScript>(SCENES::GranWarsBattleResult)) {
            // The Word lies in the coroutine's frame and so lives until the result page has said
            // it; co_yield waits for that.
            Word shown;
            result->Open(uiData, shown);
            co_yield shown;
        }
        ChangeState(Page::BothList);
    } else if (isWatching) {
        GetMap().SwitchArea(false, true);
    } else if (phase == War::PhaseFight && war.battleResultData.present && war.beforeTheBattleData && war.afterTheBattleData) {
        // A strike can be replayed only with the result and both states of the struck player; if
        // one is missing, the opening is shown instead. The attacker's ids are taken from the war
        // data.
        GranWarsSystemMessageData strike(war.battleResultData);
        strike.teamId = int32_t(war.attackTeamId);
        strike.teamMemberId = int32_t(war.attackTeamMemberId);
        auto show = ShowStrike(strike, war.beforeTheBattleData, war.afterTheBattleData);
        co_yield show;
    } else {
        auto open = ShowOpening();
        co_yield open;
    }
    // Cleared after the staging, or the next visit would show the same strike again.
    war.ClearBattleData();
    Cover(false);
    // Whatever was staged, and however hurriedly, the skills of the forces appear on the map for
    // the whole fight phase.
    if (phase == War::PhaseFight) GetMap().UseAllCorpsGranSkill();
}

// Connects news to the map's message log and strikes to a staging. onShown travels with the strike
// and is called when its staging is over.
void GranWarsFightSceneScript::Listen() {
    live->onNews = [this](const std::string& text) { GetMap().WriteMessage(text); };
    live->onStrike = [this](const GranWarsSystemMessageData& strike, std::function<void()> onShown) {
        flows.Add(ShowLiveStrike(strike, std::move(onShown)), true);
    };
    GetMap().WriteMessage(MessageManager::GetMessage(MsgId::GranwarsStartRealTime));
}

// Once in each phase of a round: what begins and, before they fight, with which skills the Morva stand there.
Steps GranWarsFightSceneScript::ShowOpening() {
    const bool isFight = uiData.currentRoundPhase() == War::PhaseFight;
    const LocalSaveKey seen = isFight ? LocalSaveKey::GranwrasCurrentBattleRound : LocalSaveKey::GranwrasCurrentFomationRound;
    // The saved number is the last round whose opening was seen: with 1 saved, round 2 is new, and
    // on a second visit 2 < 2 is false. Forming and fighting have separate keys, so each gets its
    // own opening.
    const bool isNew = int64_t(LocalSave::GetUint(seen)) < uiData.currentRound();
    // Formation starts on the own side. A fight starts on the rival side, unless own skills are
    // about to be shown, for which the map would have to move back at once.
    GetMap().SwitchArea(!isFight || (isNew && !ListForcesWithGranSkill(true).empty()), true);
    if (!isNew) co_return;
    // Saved before anything plays, so leaving halfway still counts as seen.
    LocalSave::SetUint(seen, uint32_t(uiData.currentRound()));
    LocalSave::Save();
    SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgphasestart);
    Word shown;
    cutIns->PlayOpenningCardIn(uiData.currentRound(), uiData.currentRoundPhase(), shown);
    co_yield shown;
    if (!isFight) co_return;
    for (bool isOwn : {true, false}) {
        auto show = ShowGranSkills(isOwn);
        co_yield show;
    }
    // The skills leave the map at a single force, so it returns to the whole rival side.
    GetMap().SwitchArea(false, false);
}

// Runs from the highest number down, so with three forces it gives 3, 2, 1 without those that have
// no defence skill. Both passes of ShowGranSkills follow this order.
std::vector<uint32_t> GranWarsFightSceneScript::ListForcesWithGranSkill(bool isOwn) const {
    std::vector<uint32_t> forces;
    for (auto force = uint32_t(std::min(uiData.forceAmount(), GranWarsFightMapPage::Forces)); force > 0; --force)
        if (GetMap().GetCorpsData(force, isOwn).HasDefenceSkill()) forces.push_back(force);
    return forces;
}

// Works in two passes: first the cut-in of each force, then a visit to each on the map where its
// skill is put to use. Hurrying skips the remaining pictures, but the second pass still reaches
// every listed force, only without pauses and sound.
Steps GranWarsFightSceneScript::ShowGranSkills(bool isOwn) {
    auto* dialog = Find<GranSkillDialogSceneScript>(SCENES::GranSkillDialog);
    const std::vector<uint32_t> forces = ListForcesWithGranSkill(isOwn);
    if (forces.empty() || !dialog) co_return;
    Word there;
    GetMap().SwitchArea(isOwn, false, this, there);
    co_yield there;
    // Touches made during the move to this side do not count; from here on they mean the pictures.
    isHurried = false;
    dialog->SwitchSkipButton(true);
    dialog->onClickSkipButton = [this] { isHurried = true; };
    for (uint32_t force : forces) {
        if (isHurried) break;
        SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvggranskill00);
        Word stands, gone;
        dialog->PlayGranSkillCutIn(
            GetGranSkill(uiData.currentRoundData.GetMorvaPlayerDataByForceId(int32_t(force), isOwn)->mainMorwaCharacterID), isOwn, this,
            stands);
        while (!stands && !isHurried) co_yield nextFrame;
        auto wait = Wait(0.5f);
        co_yield wait;
        // Skip may refuse for a while, so it is asked each frame until it agrees. Unhurried, the
        // picture plays out and its Word is awaited.
        if (isHurried) {
            while (!dialog->Skip()) co_yield nextFrame;  // its picture would come over the map
        } else {
            dialog->PlayOut(this, gone);
            co_yield gone;
        }
    }
    dialog->SwitchSkipButton(false);
    // The handler holds this screen while the dialog belongs to another scene, so it is taken off
    // again.
    dialog->onClickSkipButton = {};
    for (uint32_t force : forces) {
        Word arrived;
        // When hurried the map jumps instead of moving, but the arrival is awaited either way
        // before the skill is used.
        GetMap().ShowForce(force, isOwn, isHurried, this, arrived);
        co_yield arrived;
        GetMap().GetCorpsData(force, isOwn).UseGranSkill();
        if (!isHurried) SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvggranskill01);
        auto wait = Wait(2);
        co_yield wait;
    }
}

// --- A blow to the other side

// What is left of whoever was struck can be heard.
static void PlayImpact(const GranWarsPlayerData& struck) {
    SoundManager& sounds = SoundManager::Instance();
    // A Morva gives a common sound and, for three of its states, a second one on top; any other
    // state leaves just the first. A party gives a single sound that depends on whether all its
    // sides are alive.
    if (struck.isMorwa) {
        sounds.PlaySound(SOUNDCUE::Se_gvgdefeaticon00);
        if (struck.morvaStatus == MorwaStatus::SubCoreDestroyed) sounds.PlaySound(SOUNDCUE::Se_gvgdefeaticon01);
        if (struck.morvaStatus == MorwaStatus::AllSubCoreDestroyed) sounds.PlaySound(SOUNDCUE::Se_gvgdefeaticon02);
        if (struck.morvaStatus == MorwaStatus::MainCoreDestroyed) sounds.PlaySound(SOUNDCUE::Se_gvgdefeaticon03);
    } else {
        sounds.PlaySound(struck.partyStatus == PartyStatus::AllSideAlive ? SOUNDCUE::Se_gvgdefeaticon05 : SOUNDCUE::Se_gvgdefeaticon04);
    }
}

// Expects a score that already includes the strike. It steps back to the state before, shows the
// struck force and the cut-ins, then sets the final state and score. The arguments are taken by
// value, since the coroutine goes on after its caller's variables may be gone. Without points
// there are no cut-ins or sounds, just the new state.
Steps GranWarsFightSceneScript::ShowStrike(GranWarsSystemMessageData strike, std::shared_ptr<GranWarsPlayerData> before,
                                           std::shared_ptr<GranWarsPlayerData> after) {
    const GranWarsRoundData& round = uiData.currentRoundData;
    const auto gain = uint32_t(std::max(strike.GetAllPoint(), 0));
    // Copied before the score is changed for show, because round refers to the live data and the
    // real numbers are needed again at the end.
    const uint32_t own = round.ownPoint, enemy = round.enemyPoint;
    uiData.DoUpdatePlayerDataBySource(false, *before);
    // With 120 points and a gain of 30 the screen shows 90 first and 120 after the cut-ins. A gain
    // above the score stops at 0, where an unsigned subtraction would wrap round to a huge number.
    uiData.DoChangePoint(own - std::min(own, gain), enemy, true);
    OpenForce(after->forceNumber, after->isAlly);
    if (strike.HasPoints()) {
        SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgdefeatcutin);
        Word crushed;
        cutIns->PlayDestroy(*after, strike, crushed);
        co_yield crushed;
        auto look = Wait(0.5f);
        co_yield look;
        if (strike.IsSuppression()) {
            Word suppressed;
            cutIns->PlaySupperssion(suppressed);
            co_yield suppressed;
        }
    }
    // State and score change only after the cut-ins, so that the map does not give the outcome
    // away.
    uiData.DoUpdatePlayerDataBySource(strike.HasPoints(), *after);
    uiData.DoChangePoint(own, enemy, false);
    if (strike.HasPoints()) PlayImpact(*after);
}

// Stages a strike by a teammate that live reports. It looks for the struck player among the
// rivals, and if there is none, nothing is shown.
Steps GranWarsFightSceneScript::ShowLiveStrike(GranWarsSystemMessageData strike, std::function<void()> onShown) {
    const auto struck = uiData.GetTeamData(false, uint32_t(strike.teamMemberId));
    if (struck) {
        // Two separate copies: Apply changes only the later one, and the record in uiData stays as
        // it is until ShowStrike updates it.
        auto before = std::make_shared<GranWarsPlayerData>(*struck), after = std::make_shared<GranWarsPlayerData>(*struck);
        strike.Apply(*after);
        GranWarsRoundData& round = uiData.currentRoundData;
        // Added beforehand, because ShowStrike takes the gain off again to show the score from
        // before.
        round.ownPoint += uint32_t(strike.GetAllPoint());
        Cover(true);
        auto show = ShowStrike(strike, before, after);
        co_yield show;
        Cover(false);
    }
    // Called even if nothing was staged, so whoever waits for the end of this strike is not left
    // waiting.
    onShown();
}

// --- Where touches lead

void GranWarsFightSceneScript::OpenForce(uint32_t forceNumber, bool isOwn) {
    // The force is chosen before the page opens, since the list draws itself on opening from what
    // was chosen.
    if (auto* list = GetPage<GranWarsFightTeamListPage>(Page::TeamList)) list->Choose(forceNumber, isOwn);
    ChangeState(Page::TeamList);
    GetMap().ShowForce(forceNumber, isOwn, false);
}

// Allies, watched wars, other phases and a battle that is already starting are passed over
// silently. A fallen rival or a lack of attacks gets a notice; if both apply, the one about the
// fallen rival is shown. The target is handed over before the page opens.
void GranWarsFightSceneScript::Attack(std::shared_ptr<GranWarsPlayerData> player) {
    if (player->isAlly || uiData.GetIsWatchWars() || uiData.currentRoundPhase() != War::PhaseFight || IsBattleStarting()) return;
    const bool isBeaten = HasFallen(*player);
    if (isBeaten || uiData.attackRemain == 0)
        return GranWars::ShowNotice(MsgId::GranwarsDialogDecideTitle,
                                    isBeaten ? MsgId::GranwarsDialogDefeated : MsgId::GranwarsDialogNotAttackTicket);
    if (auto* page = GetPage<GranWarsFightConfirmAttackPage>(Page::DecideAttack)) page->target = std::move(player);
    ChangeState(Page::DecideAttack);
}

void GranWarsFightSceneScript::OpenParty(const Data::Party& party, bool showRealHp) {
    if (auto* page = GetPage<GranWarsPartyContentPage>(Page::PartyContent)) page->SetPartyData(party, showRealHp);
    ChangeState(Page::PartyContent);
}

// The skills and the way back are set before the page opens; without the page nothing happens.
void GranWarsFightSceneScript::OpenGranSkills(std::vector<uint32_t> granSkills) {
    auto* page = GetPage<GranSkillListDialogPage>(Page::GranSkill);
    if (!page) return;
    page->granSkills = std::move(granSkills);
    page->onReturn = [this] { Back(); };
    ChangeState(Page::GranSkill);
}

// Players who are no Morva add nothing, so a list without one opens the dialog empty.
void GranWarsFightSceneScript::OpenGranSkillsOf(const GranWarsPlayers& players) {
    std::vector<uint32_t> granSkills;
    for (const auto& player : players)
        if (player->isMorwa) granSkills.push_back(GetGranSkill(player->mainMorwaCharacterID));
    OpenGranSkills(std::move(granSkills));
}

// Asks for a party or a Morva, each with a separate request for watched wars, and opens the
// fitting page once the reply is there. A reply without the needed record opens nothing.
void GranWarsFightSceneScript::OpenDetails(const GranWarsPlayerData& player) {
    const GranWarsRoundData& round = uiData.currentRoundData;
    auto ask = [&]<class Api>(Api api, auto show) {
        api.request = {uint32_t(uiData.currentRound()), player.isAlly ? round.ownTeamId : round.enemyTeamId, player.teamMemberId};
        // The request belongs to the page that is open now, not to the screen, so a late answer is
        // tied to that page staying open. The handler takes show by copy, because ask and its
        // references end with this function.
        GranWars::Connect<Api>(api, FindPage(current)->WhileOpen(), [show](Api& done) { show(done.response->replace); });
    };
    const std::string heroName = player.isSelf ? "" : player.playerName;
    auto showParty = [this, heroName](const auto& reply) {
        if (!reply.party_info.present) return;
        Data::Party party;
        party.ApplyGranWarsParty(reply.party_info, heroName);
        OpenParty(party, true);
    };
    auto showMorva = [this, heroName](const auto& reply) {
        auto* page = GetPage<GranWarsFightMorvaInfoPage>(Page::MorvaInfo);
        if (!page || !reply.morva_info.present) return;
        page->morva = reply.morva_info;
        // A new Party each time, even if the reply has none, so the page neither keeps that of the
        // Morva seen before nor finds a null pointer.
        page->party = std::make_shared<Data::Party>();
        if (reply.morva_party.present) page->party->ApplyMorvaGranWarsParty(reply.morva_party, heroName);
        ChangeState(Page::MorvaInfo);
    };
    const bool isWatching = uiData.GetIsWatchWars();
    if (player.isMorwa) {
        if (isWatching) ask(ApiGranwarswatchMorvainfo(), showMorva);
        else ask(ApiGranwarsfightperiodMorvainfo(), showMorva);
    } else {
        if (isWatching) ask(ApiGranwarswatchPartyinfo(), showParty);
        else ask(ApiGranwarsfightperiodPartyinfo(), showParty);
    }
}

// --- The way out

bool GranWarsFightSceneScript::TellPhaseOver() {
    // The result tells the header whether the notice was opened. While a battle is starting or
    // scenes are changing it is not, and the header gets false.
    if (IsBattleStarting() || Global::transitionController().isTransitioning) return false;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonOk, MsgId::GranwarsDialogOutPhaseTitle,
                                                 MsgId::GranWarsCountDownToEndPhaseDialog, this, {},
                                                 [](DialogButton) { Global::transitionController().ChangeScene(SCENES::HomeNavi); });
    return true;
}

void GranWarsFightSceneScript::OnBackEvent() {
    // During a staging the back button acts like a touch: it hurries things along but does not
    // leave.
    if (isCovered) isHurried = true;
    else PagedScreen::OnBackEvent();
}

void GranWarsFightSceneScript::LeaveScreen() {
    // Set before the change of scene, because OnOutEventPre reads it to decide whether the watched
    // war is kept.
    isBackToLobby = true;
    Global::transitionController().ChangeScene(SCENES::GranWarsMain);
}

// The lobby goes on with whose war was watched; everywhere else it is forgotten.
void GranWarsFightSceneScript::OnOutEventPre() {
    PagedScreen::OnOutEventPre();
    if (!isBackToLobby) TheWar().isUseingWatch = false;
}

void GranWarsFightSceneScript::OnPageChanged() {
    const bool isAtMap = GetCurrentPage() == Page::Map;
    // Runs on each change of page, so the guide is there on the map alone. Returning to the map
    // keeps the side that was last looked at.
    GetMap().SetGuideActive(isAtMap);
    if (isAtMap) GetMap().SwitchArea(GetMap().IsOwnSide(), false);  // all its forces, after the one
}

BottomMenuTabs GranWarsFightSceneScript::CreateBottomMenuTabSetting() {
    static constexpr int Names[] = {MsgId::OutGameMenuGranWarsMapInfo, MsgId::OutGameMenuGranWarsTeamComparison};
    return MakeBottomMenuTabs(Names, std::identity(), [this](int tab) {
        // If the screen is covered, the page stays and OnUpdate puts the mark back: on the map, a
        // touch on tab 1 stores 1, the next update finds tab 0 and tells the menu so.
        shownTab = tab;  // the menu marks it in any case
        if (!isCovered) ChangeState(tab == 0 ? Page::Map : Page::BothList);
    });
}

}  // namespace Orvane
