// How a battle ends. Who has lost may fall in a staging of their own; then the victors rejoice and a banner tells it.
#include "assets/sound/Voices.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "data/CharacterResourceCache.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/Random.h"

namespace Orvane::Battle {
namespace {

using enum ProgressDirectionType;

// Both endings share this course. `LetFall` looks for a death staging on the defeated side and, if
// there is one, loads and plays it; with none, or once it has played, `Rejoice` sends the cheer
// and calls the subclass's `ShowUI`, which leads to `Show` and its banner. A subclass may also go
// straight to the banner from `Begin`.
class EndingDirection : public FieldDirection {
public:
    EndingDirection(BattleDirection& direction, TeamId defeated) : FieldDirection(direction), defeated(defeated) {}
    enum class State { Idle, Begin, WaitLoadTimeline, Timeline, ShowUI };

protected:
    virtual void ShowUI() = 0;

    void LetFall() {
        if (!LoadDeadDirection()) return Rejoice();
        ChangeState(State::WaitLoadTimeline);
    }

    // Two steps end here: the loading of the timeline, and the banner with whatever was registered
    // beside it. The end of the timeline comes through `OnTimelinePlayEnd` instead, and that
    // registers the banner's wait in the same call that closes the timeline's own.
    void OnWaitEnd() override {
        if (GetState<State>() == State::WaitLoadTimeline) BeginTimeline();
        else OnDirectionEnd(false);
    }

    // At once: its cameras have gone, and nobody else looks on.
    void OnTimelinePlayEnd() override {
        FieldDirection::OnTimelinePlayEnd();
        // `BeginTimeline` made this one visible for its staging, so it has to be hidden again. The
        // rest of the defeated side has been hidden since then and is left so.
        if (BattleActor* actor = GetActorFromCharacter(deadCharacter)) actor->SetVisible(false);
        SetTeamVisible(victorious(), true);
        if (direction.camera) direction.camera->SetActive(true);
        Rejoice();
    }

    void Show(ProgressDirectionType banner, std::string_view name) {
        ChangeState(State::ShowUI);
        hud().EndCutscene();  // one of a resumed battle has not ended yet
        hud().PlayProgressDirection(banner, WaitCallback(std::string(name)));
    }

    BattleType battleType() const { return direction.viewModel().battleType(); }

private:
    TeamId victorious() const { return defeated == TeamId::Player ? TeamId::Enemy : TeamId::Player; }

    // Takes the first member, in team order, whose resource names a death staging: if the first
    // has none but the second and third do, only the second's is loaded. False, also when there is
    // no resource cache, sends `LetFall` straight on to the cheering.
    bool LoadDeadDirection() {
        for (const Character* member : direction.viewModel().team(defeated).members) {
            const auto resource =
                direction.view.characterResources ? direction.view.characterResources->GetResource(member->data->uid) : nullptr;
            if (!resource || resource->deadResourceName.empty()) continue;
            deadCharacter = member;
            LoadTimeline(resource->GetDeadAssetBundleName(), resource->deadResourceName, direction.view.root);
            return true;
        }
        return false;
    }

    void BeginTimeline() {
        ChangeState(State::Timeline);
        // Both sides are hidden first and then the one who falls is brought back; in the other
        // order it would vanish with the rest.
        SetAllCharacterVisible(false);
        hud().BeginCutscene();
        if (direction.camera) direction.camera->SetActive(false);
        BattleActor* actor = GetActorFromCharacter(deadCharacter);
        if (actor) {
            actor->SetVisible(true);
            actor->SetStayAnimationNameOnElementBlastTimeline("");  // it rears up, also from where it lies
        }
        if (timeline) {
            timeline->actor = actor;
            timeline->isFlip = !deadCharacter->team.isPlayerTeam();
        }
        PlayTimeline();
    }

    // Sends the event itself, not through `SendEventToCharacters`, which would add a wait for each
    // actor. So the banner comes while they cheer, and the end of the staging does not hang on
    // their animations.
    void Rejoice() {
        for (const Character* survivor : direction.viewModel().team(victorious()).survivorsOnField)
            if (BattleActor* actor = GetActorFromCharacter(survivor)) actor->SendFsmEvent("Win");
        ShowUI();
    }

    const TeamId defeated;
    // Set by `LoadDeadDirection` before it returns true. `BeginTimeline` reads its team without a
    // check, so it may run only after that.
    const Character* deadCharacter = nullptr;
};

class WinDirection final : public EndingDirection {
public:
    explicit WinDirection(BattleDirection& direction) : EndingDirection(direction, TeamId::Enemy) {}

    void Begin() override {
        if (!BeginInternal()) return;
        hud().HideWithCommandButtons({});
        for (const auto& actor : direction.actorContainer->GetActorsOnField(TeamId::Player))
            if (actor) actor->effectPlayer->StopAllEffectWithoutIndividual();
        direction.actorContainer->ForceSetNormalCondition(TeamId::Player);
        // An enemy that was only driven away gets no fall, and the player's side no cheer, side
        // camera or stars: `Rejoice` and `ShowUI` are passed over, and just the voice and a
        // neutral banner remain.
        if (!HasOnlyDrivenItAway()) return LetFall();
        PlayVoice();
        Show(BattleEnd, "BattleEnd");  // no turn was too late
    }

protected:
    void ShowUI() override {
        if (direction.camera) direction.camera->SetPlayerSideCamera();
        PlayVoice();
        // `AddDelayAction` also makes the step wait for the action, so the staging cannot end
        // before the stars are started, even if the banner is done sooner.
        AddDelayAction([this] { LetStarsRise(); }, 0.4f);
        switch (battleType()) {
            case BattleType::GranWars: return Show(GvGWin, "GvGWin");
            case BattleType::Ant: return Show(AntWin, "AntWin");
            case BattleType::Rod: return Show(RodWin, "RodWin");
            default: return Show(QuestClear, "QuestClear");
        }
    }

private:
    // Vorgath's first form is not dead yet.
    bool HasOnlyDrivenItAway() const {
        const auto& enemies = direction.viewModel().team(TeamId::Enemy).members;
        // All three conditions must hold. The last one looks through the members of the enemy
        // team, not its survivors.
        return battleType() == BattleType::Quest &&
               DataUtility::IsMorvaBattleQuest(Data::LocalData::Instance().temporary->currentSelectedQuestId()) &&
               std::ranges::any_of(enemies, [](const Character* enemy) { return enemy->data->IsVorgathFirst(); });
    }

    void LetStarsRise() const {
        for (const auto& actor : direction.actorContainer->GetActorsOnField(TeamId::Player)) {
            if (!actor || actor->isDead) continue;
            const float size = actor->isMorva() ? 2.4f : 1;
            direction.effect->PlayEffect("victory", false, actor->GetHitEffectPosition(BattleActor::MainPartIndex, nullptr),
                                         {size, size, 1});
        }
    }

    void PlayVoice() const {
        const Team& team = direction.viewModel().team(TeamId::Player);
        const auto& survivors = team.survivorsOnField;
        // A Morva speaks whether or not anybody survives beside it. Without one, an empty list
        // must stop here: the draw below would run from 0 to -1 and index nothing. With three
        // survivors it runs from 0 to 2.
        if (!team.hasMorva() && survivors.empty()) return;
        const uint32_t speaker = team.hasMorva() ? team.morva->coreCharacterUid()
                                                 : survivors[size_t(RandomBetween(0, int64_t(survivors.size()) - 1))]->data->uid;
        CharacterVoiceUtility::PlayVoice(speaker, &CHARACTERVOICE::battleResult, CharacterVoiceUtility::VoiceKind::Battle);
    }
};

class LoseDirection final : public EndingDirection {
public:
    explicit LoseDirection(BattleDirection& direction) : EndingDirection(direction, TeamId::Player) {}

    void Begin() override {
        if (!BeginInternal()) return;
        hud().HideWithCommandButtons({});
        const Progress& progress = *direction.viewModel().progress;
        // When time has run out the battle was not decided by a fall, so this way leads past
        // `LetFall`: no death staging, no cheer and no fade, only banners.
        if (progress.IsDeadlineTurnMissed() || progress.IsTimeOver()) ShowTimeIsUp();
        else LetFall();
    }

protected:
    void ShowUI() override {
        if (direction.camera)
            direction.camera->SetFade({0, 0, 0, 0}, {0.02f, 0.03f, 0.1f, 0.6f}, 1.2f, BattleCamera::FadePlaneSortingLayer::Default, {});
        switch (battleType()) {
            case BattleType::GranWars: return Show(BattleEnd, "BattleEnd");
            case BattleType::Ant: return Show(AntLose, "AntLose");
            case BattleType::Rod: return Show(RodLose, "RodLose");
            default: return Show(GameOver, "GameOver");
        }
    }

private:
    void ShowTimeIsUp() {
        hud().UpdateTurnCount();
        switch (battleType()) {
            case BattleType::GranWars: return Show(GvGTimeout, "GvGTimeout");
            // The order win, draw, lose matters, as `ShowDecision` picks by index. A win can come
            // out here too, although this is the staging for a defeat.
            case BattleType::Ant: return ShowDecision({AntWin, AntDraw, AntLose});
            case BattleType::Rod: return ShowDecision({RodWin, RodDraw, RodLose});
            default: return Show(RaidTimeout, "RaidTimeout");
        }
    }

    // Whoever has more left has won. A league battle goes on later, while there are fighters on both sides.
    void ShowDecision(std::array<ProgressDirectionType, 3> results) {
        ChangeState(State::ShowUI);
        hud().EndCutscene();
        const ViewModel& viewModel = direction.viewModel();
        // Only a Rod battle with somebody alive on each side stays open; it then shows the first
        // banner and no result.
        const bool isOpen =
            battleType() == BattleType::Rod && !viewModel.team(TeamId::Player).isAllDead && !viewModel.team(TeamId::Enemy).isAllDead;
        // The result type serves as the index, so it must lie between 0 and 2: in a Rod battle 1
        // picks `RodDraw`.
        const ProgressDirectionType result = results[size_t(viewModel.progress->GetResultTypeBySurvivor())];
        // Both callbacks are registered before the first banner starts. Were the second added only
        // when the first banner ends, the step could count as finished between the two. Each way
        // through the lambda therefore has to close `hasDecided`: at once if the battle is open or
        // the staging is gone, else when the result banner ends.
        hud().PlayProgressDirection(BattleEnd, [this, self = Ref(this), isOpen, result, hasEnded = WaitCallback("BattleEnd"),
                                                hasDecided = WaitCallback("Decision")] {
            hasEnded();
            if (isOpen || !self) hasDecided();
            else hud().PlayProgressDirection(result, hasDecided);
        });
    }
};

}  // namespace

std::unique_ptr<FieldDirection> CreateWinDirection(BattleDirection& direction) { return std::make_unique<WinDirection>(direction); }
std::unique_ptr<FieldDirection> CreateLoseDirection(BattleDirection& direction) { return std::make_unique<LoseDirection>(direction); }

}  // namespace Orvane::Battle
