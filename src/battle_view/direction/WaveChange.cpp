// How a wave comes. The picture opens, the party runs in, or on to the next field under a wipe; a giant shows itself;
// then the wave is called out.
#include "assets/sound/SoundManager.h"
#include "battle/BattleSave.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/hud/MorvaAppearanceSceneScript.h"
#include "battle_view/timeline/ActorTimelineProxy.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Battle.h"
#include "data/CharacterResourceCache.h"
#include "tables/Character.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {
namespace {

enum class Party : uint8_t { Hide, StepIn, OnField, StepOut };
enum class Wipe : uint8_t { None, Out, In };
enum class Emblem : uint8_t { Hide, FadeIn, Show };  // of a giant, over the field or on the dark

// What is to be seen at one moment. Of the next one only what differs begins.
struct Moment {
    bool isDark = false;
    Wipe wipe = Wipe::None;
    Party party = Party::Hide;
    bool enemies = false;
    bool hud = true;
    bool timeline = false;  // somebody appears
    Emblem emblem = Emblem::Hide;
    bool title = false;
};
using Moments = std::span<const Moment>;

constexpr Moment Dark{.isDark = true}, WaveOver{.party = Party::OnField}, Begun{.party = Party::OnField, .enemies = true, .title = true};
constexpr Moment ComesIn{.party = Party::StepIn, .enemies = true}, HudAway{.hud = false}, EnemiesAlone{.enemies = true, .hud = false};
constexpr Moment Announced{.hud = false, .emblem = Emblem::Show};
constexpr Moment OwnGiantAppears{.party = Party::OnField, .hud = false, .timeline = true, .emblem = Emblem::Show};
constexpr Moment GiantAppears{.enemies = true, .hud = false, .timeline = true, .emblem = Emblem::Show};
constexpr Moment WipesOut{.wipe = Wipe::Out, .party = Party::StepOut}, WipesIn{.wipe = Wipe::In, .party = Party::StepIn};

// Choose takes these for wave index 0. They start from Dark, so the step to the second moment
// opens the picture.
struct First {
    static constexpr Moment Usual[] = {Dark, {.enemies = true}, ComesIn, Begun};
    static constexpr Moment EnemyHasAppearance[] = {Dark, {.hud = false, .timeline = true}, EnemiesAlone, ComesIn, Begun};
    static constexpr Moment Vorgath[] = {Dark, HudAway, EnemiesAlone, ComesIn, Begun};
    static constexpr Moment EnemyGiant[] = {Dark, Announced, GiantAppears, ComesIn, Begun};
    static constexpr Moment OwnGiant[] = {Dark, Announced, OwnGiantAppears, Begun};
    // The moment between the two appearances has no timeline. This lets the timeline change to
    // true a second time and clears isSkipped, so that skipping the first giant does not skip the
    // second.
    static constexpr Moment BothGiants[] = {
        Dark, Announced, OwnGiantAppears, {.party = Party::OnField, .hud = false, .emblem = Emblem::FadeIn}, GiantAppears, Begun};
};
struct Later {
    static constexpr Moment Usual[] = {
        WaveOver,
        {.wipe = Wipe::Out, .party = Party::StepOut, .enemies = true},
        {.wipe = Wipe::In, .party = Party::StepIn, .enemies = true},
        Begun,
    };
    static constexpr Moment EnemyHasAppearance[] = {
        WaveOver, WipesOut, {.wipe = Wipe::In}, {.enemies = true, .hud = false, .timeline = true}, Begun};
    static constexpr Moment EnemyGiant[] = {
        WaveOver, WipesOut, WipesIn, {.party = Party::OnField, .emblem = Emblem::FadeIn}, GiantAppears, Begun,
    };
};
// Used when the saved battle is already over: no title, and the HUD stays away.
constexpr Moment Finished[] = {Dark, {.party = Party::OnField, .enemies = true, .hud = false}};
constexpr Moment Resumed[] = {Dark, {.party = Party::OnField, .enemies = true}, Begun};

// Plays the list of moments that Begin has chosen. Begin loads what the list needs, and each time
// the waits have ended, OnWaitEnd steps to the next moment and starts only the aspects that differ
// from the one before. What these start may add waits of its own, and those hold the following
// step. Appearances go one side at a time through GetAppearing, and OnAppearanceEnd marks a side
// as done.
class WaveChangeDirection final : public FieldDirection {
public:
    using FieldDirection::FieldDirection;
    enum class State { Idle, Begin, Loading, Operation };

    void Begin() override {
        if (!BeginInternal()) return;
        const ViewModel& viewModel = direction.viewModel();
        const bool isResumed = !std::exchange(hasBegun, true) && viewModel.saveData->IsJustAfterSimulation(*viewModel.progress),
                   isFirst = viewModel.progress->waveIndex == 0;
        for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) SideOf(teamId) = LookAt(viewModel.team(teamId));
        // A finished battle goes before a resumed one, and only a wave that is neither asks
        // Choose.
        moments = viewModel.saveData->isBattleFinished() ? Moments(Finished) : isResumed ? Moments(Resumed) : Choose(isFirst);
        index = 0;
        isSkipped = false;
        hasLanded = isResumed && viewModel.saveData->IsInTheMiddleOfWave(*viewModel.progress);
        if (!isResumed && !isFirst) direction.UpdateMembers(TeamId::Enemy, false);
        // An empty list has no moment to step from, so it ends here before the waits below are
        // added.
        if (moments.empty()) return ShowAtOnce();
        if (std::ranges::any_of(moments, &Moment::timeline)) LoadAppearances(isFirst);
        waits.Add(LoadWait([this] { return direction.actorContainer->IsAllActorReady(); }, "ActorContainer"));
        ChangeState(State::Loading);
    }

protected:
    void OnWaitEnd() override {
        // The first moment is only the state to compare with and is never played. First::Usual has
        // four: the first three calls play moments 1 to 3, and the fourth finds index 4 and ends
        // the direction.
        if (++index == moments.size()) return OnDirectionEnd(false);
        ChangeState(State::Operation);
        const Moment &before = moments[index - 1], &now = moments[index];
        const auto changes = [&](auto Moment::* aspect) { return before.*aspect != now.*aspect; };
        if (changes(&Moment::isDark)) FadeIn(WaitCallback("FadeIn"));
        // Before the party: a wipe in changes the stage at once, and StepIn then places the
        // members outside the screen of the new one.
        if (changes(&Moment::wipe)) StartWipe(now.wipe);
        if (changes(&Moment::party)) MoveParty(now.party);
        // Under a wipe out the enemies are held back. In Later::Usual they are already true in
        // that moment, so the wipe in sees no change here, and StartWipe shows them 0.3 seconds
        // later instead. In a timeline moment they become visible without the Appear event, unless
        // that appearance was skipped.
        if (changes(&Moment::enemies) && now.wipe != Wipe::Out) ShowEnemies(now.enemies, !hasLanded && (!now.timeline || isSkipped));
        if (changes(&Moment::hud)) now.hud ? hud().EndCutscene() : hud().BeginCutscene();
        // Leaving a timeline moment uses up the skip, so the next appearance plays again.
        if (changes(&Moment::timeline)) now.timeline ? PlayAppearance() : void(isSkipped = false);
        if (changes(&Moment::emblem)) ShowEmblem(before.emblem, now.emblem);
        if (changes(&Moment::title) && now.title) PlayTitle();
    }

    void OnTimelinePlayEnd() override {
        FieldDirection::OnTimelinePlayEnd();
        if (direction.camera) direction.camera->SetActive(true);
        // Looked up before OnAppearanceEnd marks the side, since afterwards GetAppearing would
        // answer the other side or none.
        if (Side* side = GetAppearing())
            if (BattleActor* actor = GetActorFromCharacter(side->appearing)) actor->fsm.ToTransitionAgain();
        direction.isPlayingAppearanceTimeline = false;
        if (auto* screen = GetEmblemScreen()) screen->Hide();  // where the timeline has not
        OnAppearanceEnd();
    }

private:
    struct Side {
        bool hasGiant = false, hasVorgathFirst = false;
        const Character* appearing = nullptr;  // whose unit has a timeline for that
        // Set when the appearance has ended or was skipped; the new Side that LookAt makes in each
        // Begin clears it.
        bool hasAppeared = false;
    };
    Side& SideOf(TeamId teamId) { return sides[size_t(ToIndex(teamId))]; }

    Side LookAt(const Team& team) {
        Side side;
        side.hasGiant = team.hasMorva() || team.GetCharacterBehavingMorva();
        const auto isAny = [&](auto test) { return std::ranges::any_of(team.members, test); };
        side.hasVorgathFirst = isAny([](const Character* member) { return member->data->IsVorgathFirst(); }) &&
                               isAny([](const Character* member) { return member->memberData->uid() == CHARACTER::VG_First_Party; });
        // The first member whose resource names an appearance stands for the team; later ones are
        // not looked at.
        for (const Character* member : team.members) {
            const auto resource = GetResource(*member);
            if (!resource || resource->appearanceResourceName.empty()) continue;
            side.appearing = member;
            break;
        }
        return side;
    }

    std::shared_ptr<const Resource::CharacterBattleResource> GetResource(const Character& member) const {
        return direction.view.characterResources ? direction.view.characterResources->GetResource(member.data->uid) : nullptr;
    }

    void LoadAppearances(bool isFirst) {
        SideOf(TeamId::Player).hasAppeared = !isFirst;  // it stands there since the battle began
        for (const Side& side : sides)
            if (side.appearing && !side.hasAppeared) {
                const auto resource = GetResource(*side.appearing);
                LoadTimeline(resource->GetAppearanceAssetBundleName(), resource->appearanceResourceName, direction.view.root);
            }
        // The emblem's scene is only loaded for lists that show one; EnemyHasAppearance has a
        // timeline but no emblem.
        if (std::ranges::any_of(moments, [](const Moment& moment) { return moment.emblem != Emblem::Hide; }))
            hud().LoadScene(SCENES::MorvaAppearance, WaitCallback("LoadScene(MorvaAppearance)"));
    }

    // None: nobody has thought of such a meeting.
    Moments Choose(bool isFirst) {
        // Own appearances are judged first. An own giant with no appearing enemy has its scene
        // only in the first wave; later it already stands there, and the usual list does. With an
        // appearing enemy giant, a first wave plays both appearances and a later one the enemy's
        // only. Any other case with an own appearing member gets an empty list, which leads Begin
        // to ShowAtOnce.
        const Side &own = SideOf(TeamId::Player), &enemy = SideOf(TeamId::Enemy);
        if (own.appearing) {
            if (own.hasGiant && !enemy.appearing) return isFirst ? Moments(First::OwnGiant) : Moments(Later::Usual);
            if (enemy.hasGiant && enemy.appearing) return isFirst ? Moments(First::BothGiants) : Moments(Later::EnemyGiant);
            return {};
        }
        if (!enemy.appearing) return isFirst ? Moments(First::Usual) : Moments(Later::Usual);
        if (isFirst && enemy.hasVorgathFirst) return First::Vorgath;
        if (enemy.hasGiant) return isFirst ? Moments(First::EnemyGiant) : Moments(Later::EnemyGiant);
        return isFirst ? Moments(First::EnemyHasAppearance) : Moments(Later::EnemyHasAppearance);
    }

    void ShowAtOnce() {
        if (direction.viewModel().progress->waveIndex != 0) ChangeStage();
        SetAllCharacterVisible(true);
        hud().ShowMorvaSubParts();
        FadeIn({});
        OnDirectionEnd(true);
    }

    void FadeIn(std::function<void()> onEnd) {
        // Camera and field are set before the picture opens. Without an initialized transition
        // onEnd is called at once, so the step that waits for it goes on; ShowAtOnce passes an
        // empty one, hence the check.
        direction.UpdateCamera();
        direction.UpdateField();
        TransitionController& transition = Global::transitionController();
        if (transition.isInitialized) transition.FadeIn(std::move(onEnd), true);
        else if (onEnd) onEnd();
    }

    // --- On to the next field, under a wipe.

    void StartWipe(Wipe wipe) {
        if (wipe == Wipe::Out) {
            if (direction.field) direction.field->EnableWipe();
            SoundManager::Instance().PlaySound("SE_Wipe");
            WaitDuration(0.22f);
        } else if (wipe == Wipe::In) {
            ChangeStage();
            // The value of comes is taken now, since index may have moved on when the 0.3 seconds
            // are over.
            AddDelayAction(
                [this, comes = moments[index].enemies] {
                    if (direction.field) direction.field->DisableWipe();
                    if (comes) ShowEnemies(true, true);
                },
                0.3f);
        }
    }

    // Whoever stands on the stage moves with it, so it changes while only the next stage is seen.
    void ChangeStage() {
        direction.UpdateObjectReference();
        direction.UpdateCamera();
        direction.UpdateField();
        direction.OnWaveChange();
        direction.PlayMusic();
        hud().UpdateWaveCount();
        hud().UpdateTeam(TeamId::Enemy);
    }

    void MoveParty(Party party) {
        // Placed outside before the members are made visible and told WaveIn, or they would be
        // seen at their old places first.
        if (party == Party::StepIn) direction.actorContainer->MoveMembersOutOfScreen(TeamId::Player);
        if (party == Party::OnField)
            for (const auto& actor : direction.actorContainer->GetActorsOnField(TeamId::Player))
                if (actor) actor->Move(actor->GetInitialPos());
        SetTeamVisible(TeamId::Player, party != Party::Hide);
        if (party == Party::StepIn || party == Party::StepOut)
            SendEventToCharacters(direction.viewModel().team(TeamId::Player).membersOnField, party == Party::StepIn ? "WaveIn" : "WaveOut");
    }

    void ShowEnemies(bool isShown, bool landsNow) {
        SetTeamVisible(TeamId::Enemy, isShown);
        // Without landsNow the enemies are visible but get no Appear event, as when a timeline
        // shows them or they had landed before the interruption. The event goes to the survivors
        // only.
        if (!isShown || !landsNow) return;
        for (const Character* enemy : direction.viewModel().team(TeamId::Enemy).survivorsOnField)
            if (BattleActor* actor = GetActorFromCharacter(enemy)) actor->SendFsmEvent("Appear");
    }

    // --- Who appears.

    Side* GetAppearing() {
        // Takes the first side in array order that still has an appearance due. With two giants
        // this moves from one to the other when the first is marked as appeared.
        const auto found = std::ranges::find_if(sides, [](const Side& side) { return side.appearing && !side.hasAppeared; });
        return found == sides.end() ? nullptr : &*found;
    }

    static MorvaAppearanceSceneScript* GetEmblemScreen() {
        return Global::sceneController().FindSceneBase<MorvaAppearanceSceneScript>(SCENES::MorvaAppearance);
    }

    void ShowEmblem(Emblem before, Emblem now) {
        auto* screen = GetEmblemScreen();
        const Side* side = GetAppearing();
        // From FadeIn to Show the emblem is already playing, so Later::EnemyGiant does not start
        // it again with GiantAppears. The way to Hide needs nothing here: OnTimelinePlayEnd and
        // SkipAppearance deal with the screen.
        if (!screen || now == Emblem::Hide || before == Emblem::FadeIn || !side) return;
        // Kept as a member and set before the skip is offered, because SkipAppearance calls it to
        // end this wait early.
        onEmblemShown = WaitCallback("MorvaAppear.Show");
        screen->Play(*side->appearing->data, now == Emblem::Show, this, onEmblemShown);
        hud().BeginSkip(Hud::Skip::MorvaAppearance, [this] { SkipAppearance(); });
    }

    void PlayAppearance() {
        Side* side = GetAppearing();
        // After a skip during the emblem the side is already marked, so with two giants
        // GetAppearing would give the second one too early; isSkipped prevents that until the
        // moment between them.
        if (isSkipped || !side) return;
        BattleActor* actor = GetActorFromCharacter(side->appearing);
        if (actor) actor->SetVisible(true);
        if (timeline) {
            timeline->actor = actor;
            timeline->isFlip = !side->appearing->team.isPlayerTeam();
        }
        if (auto* screen = GetEmblemScreen()) screen->SetOnHideCallback(this, WaitCallback("MorvaAppear.Hide"));
        // Off while the timeline plays; OnTimelinePlayEnd switches it on again.
        if (direction.camera) direction.camera->SetActive(false);
        direction.isPlayingAppearanceTimeline = true;
        PlayTimeline();
    }

    void OnAppearanceEnd() {
        if (Side* side = GetAppearing()) side->hasAppeared = true;
        hud().EndSkip(Hud::Skip::MorvaAppearance);
    }

    void SkipAppearance() {
        if (!isPlaying()) return;
        isSkipped = true;
        if (auto* screen = GetEmblemScreen()) screen->Skip();
        onEmblemShown();
        // A running timeline is told to skip, and the rest is left to OnTimelinePlayEnd. If only
        // the emblem was showing, no timeline has started that could end, so it is removed and the
        // side is marked here.
        if (timeline && timeline->isPlaying) return timeline->Skip({});
        if (timeline) timeline->GetSceneObject()->Destroy();
        UpdateTimeline();
        OnAppearanceEnd();
    }

    void PlayTitle() {
        const ViewModel& viewModel = direction.viewModel();
        using enum ProgressDirectionType;
        // These three battle types have a title of their own in every wave; the others are given
        // the wave counts of progress and battle data.
        switch (viewModel.battleType()) {
            case BattleType::GranWars: hud().PlayProgressDirection(GvGBattleBegin, WaitCallback("UI.Prog.Play")); break;
            case BattleType::Ant: hud().PlayProgressDirection(AntBattleBegin, WaitCallback("UI.Prog.Play")); break;
            case BattleType::Rod: hud().PlayProgressDirection(RodBattleBegin, WaitCallback("UI.Prog.Play")); break;
            default: hud().PlayWave(viewModel.progress->waveCount(), viewModel.battleData->waveCount(), WaitCallback("UI.Prog.PlayWave"));
        }
        hud().ShowMorvaSubParts();
        for (const auto& enemy : direction.actorContainer->GetActorsOnField(TeamId::Enemy)) WaitActorPlay(enemy.Get());  // still landing
    }

    std::array<Side, 2> sides;
    Moments moments;
    size_t index = 0;
    bool hasBegun = false;   // only the first wave that is shown may be one that goes on
    bool isSkipped = false;  // the appearance that is due
    bool hasLanded = false;  // the enemy, before the battle was interrupted
    std::function<void()> onEmblemShown;
};

}  // namespace

std::unique_ptr<FieldDirection> CreateWaveChangeDirection(BattleDirection& direction) {
    return std::make_unique<WaveChangeDirection>(direction);
}

}  // namespace Orvane::Battle
