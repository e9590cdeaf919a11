/*
 * Runs the league match over the lobby, from loading the scene to handing the player back. Opening
 * borrows the scene and calls `Begin`, which resets what the last visit left, binds parts to
 * states and starts `AskForAll`; `OnUpdate` then advances those steps until event, guilds and log
 * are there and the first state can open. As the lobby may move on during the waits, the steps
 * check that the screen is still wanted. The parts read both guilds from the shared model, and the
 * header refills when the model says they have changed. Leaving closes the header too and picks
 * the lobby's state from the phase.
 */
#include "screens/rod/RodBattlePhaseSceneScript.h"

#include "assets/CharacterResource.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodBattlePhase.h"
#include "screens/friend/PlayerDetailView.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/menus/CommonGlobalMenuSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "screens/menus/UICommonController.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodTopPanels.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Tutorial.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::RodBattlePhase;

SCENE_SCRIPT(RodBattlePhaseSceneScript);

namespace {

OutGameBottomMenuSceneScript* Menu() { return UICommonController::Instance().GetAs<OutGameBottomMenuSceneScript>(); }

// --- The guilds

struct GuildElements {
    uint64_t emblem, name, leagueIcon, rank;
    // Differs for each emblem shown here: the header uses 1000 and 1001, the opening 0 and 1.
    int emblemNumber;
};

void ShowGuild(UISceneBase& screen, const GuildElements& elements, const NwoRodGuildInfo& guild) {
    screen.GetElement(elements.name).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
    screen.GetElement(elements.leagueIcon).ChangeAtlasSprite(RowOrEmpty(Accessor::RodLeague, uint32_t(guild.league)).leagueIcon);
    // A rank below 1 means that there is none yet to show, so a text without a number takes its
    // place.
    if (guild.rank < 1) screen.GetElement(elements.rank).SetMessageId(MsgId::UIRodBattlePhaseRankingNone);
    else screen.GetElement(elements.rank).SetMessageId(MsgId::UIRodBattlePhaseRanking, {{"rank", guild.rank}});
    // The emblems may come after this function has returned, so the elements and the guild are
    // captured by value; `elements` refers to a temporary of the caller.
    EmblemSetSceneScript::Load(&screen, [&screen, elements, guild] {
        const UIElementObject place = screen.GetElement(elements.emblem);
        FitInto(place, GuildUtility::SetEmblem(screen.sceneId, place,
                                               {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1),
                                                std::to_string(guild.frame_param_2)},
                                               elements.emblemNumber));
    });
}

// What each guild has won so far.
class MatchHeader : public UIPartsBase {
public:
    explicit MatchHeader(RodBattlePhaseSceneScript& match) : UIPartsBase(match, AnimGrp_uiRODHeader_uiRODHeader02), match(match) {
        match.model->updateView.Add(this, [this] { Fill(); });
    }

protected:
    void OnOpen() override {
        // While the header is kept, only its first opening plays "In". `hasCome` is false then and
        // `exchange` sets it, so a later change from Main to Log finds it true and the header
        // stands still. With `keepsHeader` false the exchange is not reached and `hasCome` stays
        // as it was.
        inAnimationKey = match.keepsHeader && std::exchange(hasCome, true) ? "" : "In";
        outAnimationKey = match.keepsHeader ? "" : "Out";
        if (!inAnimationKey.empty()) GetElement(AnimGrp_uiRODHeader02_VS).PlayAnimation("In_VS");
        Fill();
    }
    void OnClose() override {
        // Worked out again, because `CloseWithHeader` may have cleared `keepsHeader` since the
        // header opened. Forgetting `hasCome` lets the next visit play "In" again.
        outAnimationKey = match.keepsHeader ? "" : "Out";
        if (!match.keepsHeader) hasCome = false;
    }

private:
    // A guild's points are the sum of what its members have won by attacking; nothing is kept, so
    // a refill follows the new records.
    static int GetPoints(const Data::RodGuild& guild) {
        int points = 0;
        for (const auto& member : guild.members) points += member->attack_defeat_point;
        return points;
    }
    void Fill() {
        const auto &own = match.model->playerGuild, &enemy = match.model->enemyGuild;
        const int ownPoints = own ? GetPoints(*own) : 0, enemyPoints = enemy ? GetPoints(*enemy) : 0;
        // Called once for each side with the two sums swapped, so that each sees its own as `won`.
        // With 12 against 9 the player's guild gets the win icon and the enemy the one for a loss;
        // equal sums give both a draw. The icon is seen only when a past match is shown. A missing
        // guild still shows its 0 points, but its name and emblem are left alone.
        auto show = [&](const GuildElements& elements, uint64_t points, uint64_t result, const auto& guild, int won, int lost) {
            GetElement(result).SetActive(match.isPreviousResultMode);
            GetElement(result).ChangeAtlasSprite(won > lost   ? "ui_ROD_IconText_Win"
                                                 : won < lost ? "ui_ROD_IconText_Lose"
                                                              : "ui_ROD_IconText_DRAW");
            GetElement(points).SetNumberToText(won);
            if (guild) ShowGuild(match, elements, guild->info);
        };
        show({Node_Own_Emblem, Txt_Own_Name, SAtlas_Own_LeagueIcon, Txt_Own_Rank, 1000}, Txt_Own_Points, SAtlas_Own_Result, own, ownPoints,
             enemyPoints);
        show({Node_Opponent_Emblem, Txt_Opponent_Name, SAtlas_Opponent_LeagueIcon, Txt_Opponent_Rank, 1001}, Txt_Opponent_Points,
             SAtlas_Opponent_Result, enemy, enemyPoints, ownPoints);
    }

    RodBattlePhaseSceneScript& match;
    bool hasCome = false;
};

// Who meets whom, once for each match.
class FirstDirection : public UIPartsBase {
public:
    explicit FirstDirection(RodBattlePhaseSceneScript& match)
        : UIPartsBase(match, AnimGrp_uiRODBattleBegin_uiRODBattleBegin01), match(match) {
        inAnimationKey = "Wait", outAnimationKey = "";
        // The back key acts as the skip button, so it is held to the same condition below.
        backKeyElementId = Btn_uiRODBattleBegin01_BtnSkip;
        OnClick(Btn_uiRODBattleBegin01_BtnSkip, [this] {
            // A press before the opening animation has ended does nothing.
            if (IsShowAnimationEnd()) this->match.ChangeState(RodBattlePhaseState::Main);
        });
    }

    void Update(float) override {  // the menus come by themselves
        // Repeated in each frame while this is shown, since hiding them once would not last.
        if (IsShow()) SetMenusSeen(false);
    }

protected:
    void OnOpen() override {
        if (const auto& own = match.model->playerGuild) Fill(own->info, false);
        if (const auto& enemy = match.model->enemyGuild) Fill(enemy->info, true);
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_RodMatchStart);
    }
    void OnClosed() override { SetMenusSeen(true); }

private:
    void Fill(const NwoRodGuildInfo& guild, bool isOpponent) {
        // Picks the element of one side or the other, so that both guilds go through the same
        // code.
        auto pick = [&](uint64_t own, uint64_t opponent) { return isOpponent ? opponent : own; };
        ShowGuild(
            match,
            {pick(Node_Own2_Emblem3, Node_Opponent2_Emblem3), pick(Txt_Own2_Name3, Txt_Opponent2_Name3),
             pick(SAtlas_Own2_LeagueIcon3, SAtlas_Opponent2_LeagueIcon3), pick(Txt_Own2_Rank3, Txt_Opponent2_Rank3), isOpponent ? 1 : 0},
            guild);
        GetElement(pick(Txt_Own2_League3, Txt_Opponent2_League3))
            .SetText(RowOrEmpty(Accessor::RodLeague, uint32_t(guild.league)).leagueName);
        GetElement(pick(Txt_Own2_Points3, Txt_Opponent2_Points3))
            .SetMessageId(MsgId::UIRodFirstDirectionPoint, {{"point", StringUtility::NumberToCommaSeparateString(guild.score)}});
        RodTopPanels::ShowAvatar(GetElement(pick(Node_Own2_Portrait, Node_Opponent2_Portrait)), uint32_t(guild.avator_character_id),
                                 isOpponent);
    }
    // The profile is left by the bottom menu. Until then it must not go even for a moment, or its clicks would never end.
    static void SetMenusSeen(bool isSeen) {
        if (auto* menu = Menu()) menu->SetActive(isSeen || PlayerDetailView::IsAnyShown());
        if (auto* menu = UICommonController::Instance().GetAs<CommonGlobalMenuSceneScript>()) menu->SetActive(isSeen);
    }

    RodBattlePhaseSceneScript& match;
};

// --- The states

struct StateMain : UIStateBase {
    explicit StateMain(RodBattlePhaseSceneScript& match) : UIStateBase(match), match(match) {
        requiredSubSceneIds = {SCENES::IconSet, SCENES::CommonGlobalMenu, SCENES::OutGameBottomMenu, SCENES::BonusFlagSet};
    }
    void OnBegin() override {
        // The tutorial speaks of a match being fought, so it stays away from results and other
        // phases. The second part opens from the callback of the first, so they follow one
        // another.
        if (match.model->GetPhase() != RodPhase::Battle) return;
        using TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase;
        OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattleTopPhaseId, Owner::Nobody(),
                             [](bool) { OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattlePlayTimePhaseId); });
    }
    void OnBackEvent() override {
        // Back undoes the innermost thing first. With a guild party open, that view may take a
        // step back by itself; if it has none to take, it is closed. Only without one does the
        // player leave the match.
        if (!RodGuildPartySceneScript::IsOpened()) match.Leave();
        else if (!RodGuildPartySceneScript::GoBack()) RodGuildPartySceneScript::CloseGuildParty();
    }

    RodBattlePhaseSceneScript& match;
};

struct StateFirstDirection : UIStateBase {
    explicit StateFirstDirection(RodBattlePhaseSceneScript& match) : UIStateBase(match) {}
};

}  // namespace

// --- Coming and going

void RodBattlePhaseSceneScript::OpenOverLobby(bool isPreviousResult) {
    // The lock is held by the callback, so it spans the loading of the scene up to `Begin`.
    Borrow<RodBattlePhaseSceneScript>(SCENES::RodBattlePhase, Owner::Nobody(),
                                      [isPreviousResult, lock = EventSystemController::Instance().Lock("RodBattlePhase")](
                                          RodBattlePhaseSceneScript& match) { match.Begin(isPreviousResult); });
}
void RodBattlePhaseSceneScript::Open() { OpenOverLobby(false); }
void RodBattlePhaseSceneScript::OpenPreviousResult() { OpenOverLobby(true); }

void RodBattlePhaseSceneScript::OnPreAwake() { Needs({SCENES::IconSet, SCENES::BonusFlagSet, SCENES::EmblemSet}); }

// Only what is defined in this file is added directly. The three calls at the end are handed the
// screen so that the party lists, the log and the preparation can add their own.
void RodBattlePhaseSceneScript::OnInitialize() {
    AddState<StateMain>(State::Main);
    AddState<StateFirstDirection>(State::FirstDirection);
    AddParts<MatchHeader>(Parts::Header);
    AddParts<FirstDirection>(Parts::FirstDirection);
    AddRodPartyLists(*this);
    AddRodLog(*this);
    AddRodPreBattle(*this);
}

// Runs at each opening. The screen and its model may still hold an earlier visit, and
// `keepsHeader` is false after `CloseWithHeader`, so all of it is set anew.
void RodBattlePhaseSceneScript::Begin(bool isPreviousResult) {
    isPreviousResultMode = isPreviousResult;
    keepsHeader = true;
    auto* lobby = RodTopSceneScript::Find();
    // Takes the lobby's wish and clears it, so it counts for one opening. Without a lobby the view
    // starts with the attacks.
    model->defenseView = lobby && std::exchange(lobby->showsDefence, false);
    model->isPreBattle = model->isLog = false;
    Bind(State::Main, {Parts::Main, Parts::Header});
    Bind(State::FirstDirection, {Parts::FirstDirection});
    Bind(State::SubScenePreBattle, {});  // both parties take its place
    Bind(State::Log, {Parts::Log, Parts::Header});
    // Takes the place of steps that may still be waiting from an earlier opening.
    asking = AskForAll();
}

// The lobby's tabs may have led elsewhere meanwhile.
static bool IsAwaited() {
    // Without a lobby nobody waits for this screen. Either of the two states that lead here will
    // do, whichever mode was asked for.
    const auto* lobby = RodTopSceneScript::Find();
    return lobby && (lobby->GetNextState() == RodTopSceneScript::State::BattlePhase ||
                     lobby->GetNextState() == RodTopSceneScript::State::PreviousResult);
}

// Each word is given to a request as its callback, and yielding it holds the steps until the
// request has ended. As that happens on failure too, the steps look at what is in the model and
// not at how a request went.
Steps RodBattlePhaseSceneScript::AskForAll() {
    Word event, guilds, log;
    model->playerGuild = model->enemyGuild = nullptr;  // those of the match that was seen before
    model->battleLog.clear();
    model->logCount = 0;
    model->CallApiRodEventinfo(event);
    co_yield event;
    // Read only after the wait, since the phase comes from the event info just asked for.
    const RodPhase phase = model->GetPhase();
    const auto* lobby = RodTopSceneScript::Find();
    const bool isTold = lobby && lobby->rodInfo.rewardResult.present;  // the lobby knows how the last match went
    // The lobby's copy of the result spares a request, both for a look back and in Preparation.
    // Otherwise a look back asks for the previous match, and Matching and Battle ask for the
    // present one. Any other phase asks for nothing, so the guilds stay null and the check below
    // leads back to the lobby.
    if (isTold && (isPreviousResultMode || phase == RodPhase::Preparation)) {
        model->Show(lobby->rodInfo.rewardResult.result);
    } else if (isPreviousResultMode) {
        // Set before the log is asked for; when the result arrives, `Show` sets it again from the
        // result itself.
        model->currentScheduleId = model->prevScheduleId;
        model->CallApiPreviousResult(guilds);
        co_yield guilds;
    } else if (phase == RodPhase::Matching || phase == RodPhase::Battle) {
        model->currentScheduleId = model->eventInfo.schedule_id;
        model->CallApiGuildMatchingInfo(guilds);
        co_yield guilds;
    }
    // Checked before anything else is touched: if the player has gone elsewhere, changing the
    // lobby's state would pull them back.
    if (!IsAwaited()) co_return;
    if (!model->playerGuild) {
        ReturnToLobby();
        co_return;
    }
    // The empty query asks for page 0 of all kinds and reads no further.
    model->CallApiRodBattlelog({}, log);
    co_yield log;
    while (PlayerDetailView::IsAnyShown()) co_yield nextFrame;  // which the header has opened meanwhile; it needs its menu
    // The log and an open profile may both have taken time, so the question is asked again.
    if (IsAwaited()) Show();
}

void RodBattlePhaseSceneScript::Show() {
    const int64_t end = model->eventInfo.state_finished_at;
    // The end of the battle phase marks the match. With 1000 stored and an end of 2000 the match
    // is new and the opening plays; next time both are 2000 and Main opens directly.
    const bool isNew = !isPreviousResultMode && model->GetPhase() == RodPhase::Battle && end != Global::localData().rodStateFinishedAt();
    // Stored before the opening plays, so breaking it off does not bring it back for the same
    // match.
    if (isNew) Global::localData().SetRodStateFinishedAt(end);
    ChangeState(isNew ? State::FirstDirection : State::Main);
    if (auto* menu = Menu()) menu->Open(sceneId);
}

// Only raises a flag, and only while the lists of a running battle are in front; in other states
// the notice is dropped.
void RodBattlePhaseSceneScript::NotifyRodSystemCommand() {
    const auto* match = Global::sceneController().FindSceneBase<RodBattlePhaseSceneScript>(SCENES::RodBattlePhase);
    if (match && match->GetCurrentState() == State::Main && match->model->GetPhase() == RodPhase::Battle)
        match->model->requestViewUpdate = true;
}

void RodBattlePhaseSceneScript::CloseWithHeader(std::function<void()> callback) {
    // Has to come before `CloseAll`, because the header reads it while closing to choose its "Out"
    // animation.
    keepsHeader = false;
    CloseAll([this, callback = std::move(callback)] {
        ClearStateController();
        callback();
    });
}

void RodBattlePhaseSceneScript::Leave() {
    CloseWithHeader([this] {
        if (auto* menu = Menu()) menu->RestoreBeforeSceneWithoutCloseAnime(sceneId);
        ReturnToLobby();
    });
}

// Without a lobby there is nothing to change, and a result that the lobby shows by itself takes
// precedence. A player without a guild record, or one who does not take part, gets Wait whatever
// the phase: a null guild during Battle leads to Wait, not to Battle.
void RodBattlePhaseSceneScript::ReturnToLobby() {
    using Lobby = RodTopSceneScript::State;
    auto* lobby = RodTopSceneScript::Find();
    if (!lobby) return;
    if (lobby->ShowRewardResult()) return;
    const RodPhase phase = model->GetPhase();
    const bool isMatched = model->playerGuild && !lobby->isNonParticipation;
    lobby->ChangeState(!isMatched                     ? Lobby::Wait
                       : phase == RodPhase::Battle    ? Lobby::Battle
                       : phase == RodPhase::Matching  ? Lobby::Matching
                       : phase == RodPhase::Aggregate ? Lobby::Aggregate
                                                      : Lobby::Wait);
}

bool RodBattlePhaseSceneScript::RequestOpenDetail(std::function<void()> openDetail) {
    // Nothing has to make room here, so the detail opens at once and the request is always
    // granted.
    openDetail();
    return true;
}

void RodBattlePhaseSceneScript::OnUpdate() {
    UIFramework::OnUpdate();
    // The copy keeps the steps alive while they run, even if `asking` is replaced meanwhile.
    // Finished steps are dropped only if they are still the current ones, so a run that `Begin`
    // has just started is not lost.
    if (const Steps now = asking; now && !now.Advance() && asking == now) asking = {};
}

}  // namespace Orvane
