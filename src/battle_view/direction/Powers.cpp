// What awakes in a party before it fights: its soul symbols, its bonus in a course or a league, its guild's skill.
#include "assets/sound/SoundManager.h"
#include "battle/Mirror.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/Stagings.h"
#include "battle_view/hud/Hud.h"
#include "tables/Battle.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {
namespace {

// --- Soul symbols: first the player's cards, then the enemy's.

class SoulSymbolDirection final : public CutInDirection {
public:
    explicit SoulSymbolDirection(BattleDirection& direction) : CutInDirection(direction), extractor(direction) {}
    enum class State { Idle, Begin, LoadScene, LoadCard, FadeIn, SlideIn, WaitTime, SlideOut, FadeOut };

    bool hasDirection() const override { return existsDirection; }
    // The command needs at least five effects: with four it is passed over.
    bool IsTargets(Command& command) override { return command.stateId == StateId::SymbolActivate && command.effectList.size() > 4; }
    void ProcessTargetCommandInternal(Command& command) override {
        extractor.ExtractParameter(&command);
        existsDirection = true;
    }

    // Does nothing unless a command was found beforehand. From here each step registers one wait
    // and `OnWaitEnd` leads on: scene, cards, fade in, then slide in, pause and slide out for each
    // side, and at last fade out.
    void Begin() override {
        if (!existsDirection || !BeginInternal()) return;
        hud().ShowCommandSelectionWithoutSelection();
        ChangeState(State::LoadScene);
        hud().LoadScene(SCENES::SymbolCard, WaitCallback("UI.SymbolAct.LoadScene"));
    }

protected:
    void OnWaitEnd() override {
        switch (GetState<State>()) {
            case State::LoadScene: return SetupCards();
            case State::LoadCard: ChangeState(State::FadeIn); return hud().FadeSymbols(true, WaitCallback("UI.SymbolAct.FadeIn"));
            case State::FadeIn: return ShowNextSide();
            case State::SlideIn:
                ChangeState(State::WaitTime);
                return WaitDuration(Constant::Rate(BATTLECONSTANT::SecondsToShowCardOnSoulSymbolActivation));
            case State::WaitTime:
                ChangeState(State::SlideOut);
                return hud().SlideSymbols(false, sides.front(), WaitCallback("UI.SymbolAct.SlideOut"));
            // The side stays at the front of `sides` from slide in to slide out, because both
            // calls read it there; only now may it go.
            case State::SlideOut: sides.pop_front(); return ShowNextSide();
            // Reached when the fade out has ended. The flag is reset so that the staging does not
            // count as found again until another command sets it.
            default:
                existsDirection = false;
                // `Begin` opened the command selection; it is closed again only in automatic play
                // and otherwise stays open.
                if (hud().isAutomatic()) hud().HideCommandSelection();
                OnDirectionEnd(false);
        }
    }

private:
    void SetupCards() {
        ChangeState(State::LoadCard);
        for (const EffectCutInActivate* effect : extractor.cutInEffects) {
            if (!effect->agent) continue;
            hud().AddSymbol(*effect->agent);
            const TeamId teamId = effect->agent->team.id;
            // Each side is entered once, however many cards it has, and the player's goes to the
            // front whatever the order of the effects. Cards of enemy, player, enemy give player,
            // then enemy.
            if (std::ranges::find(sides, teamId) == sides.end())
                teamId == TeamId::Player ? sides.push_front(teamId) : sides.push_back(teamId);
        }
        // Waits until the function returns false, that is, until no symbol is loading any more;
        // only then does the fade in begin.
        waits.Add(FunctionReturnValueWait([this] { return hud().AreSymbolsLoading(); }, false, "UI.SymbolAct.Card"));
    }

    void ShowNextSide() {
        // Also true at the first call if no effect had an agent: the scene then fades in and
        // straight out again.
        if (sides.empty()) {
            ChangeState(State::FadeOut);
            return hud().FadeSymbols(false, WaitCallback("UI.SymbolAct.FadeOut"));
        }
        ChangeState(State::SlideIn);
        hud().SlideSymbols(true, sides.front(), WaitCallback("UI.SymbolAct.SlideIn"));
    }

    CommandDirectionParameterExtractor extractor;
    std::deque<TeamId> sides;  // whose cards are still to come, or are there now
    bool existsDirection = false;
};

// --- What a whole party has: one banner, then that of the other side, if it has one, too.

struct PowerKind {
    uint32_t scene;
    // Points to the member of `Team` that holds this bonus, so one staging can serve all three
    // kinds. An empty optional means that the team has none.
    std::optional<TeamBonus> Team::* bonus;
    StateId state;
    bool isOfBothSides, offersCommands;
    float seconds;
    // 0 plays no sound.
    uint32_t sound;
};
constexpr PowerKind GranSkill{SCENES::GranSkillDialog, &Team::granSkill, StateId::GranSkillActivate, true, false, 1.2f, 1001054};
constexpr PowerKind BonusCard{SCENES::BonusCardSet, &Team::bonusCard, StateId::AntBonusActivate, false, true, 1, 0};
constexpr PowerKind BonusFlag{SCENES::BonusFlagSet, &Team::bonusFlag, StateId::RodBonusActivate, true, true, 1, 0};

// Plays any one `PowerKind`. Once the scene is loaded, `ShowNext` takes a team from the queue, and
// its banner goes in, waits and goes out; then `ShowNext` is called again, until the queue is
// empty.
class PowerDirection final : public CutInDirection {
public:
    PowerDirection(BattleDirection& direction, const PowerKind& kind) : CutInDirection(direction), kind(kind) {}
    enum class State { Idle, Begin, LoadScene, AnimationIn, WaitTime, AnimationOut };

    bool hasDirection() const override { return existsDirection; }
    bool IsTargets(Command& command) override { return command.stateId == kind.state; }
    void ProcessTargetCommandInternal(Command&) override { existsDirection = true; }

    void Begin() override {
        if (!existsDirection || !BeginInternal()) return;
        // Teams queue in the order of the view model, and only those that have the bonus. A kind
        // that is not of both sides, such as `BonusCard`, leaves the enemy out even if it has one.
        for (const Team* team : direction.viewModel().teams())
            if (team->*kind.bonus && (team->isPlayerTeam() || kind.isOfBothSides)) teams.push_back(team);
        if (kind.offersCommands) hud().ShowCommandSelectionWithoutSelection();
        ChangeState(State::LoadScene);
        hud().LoadScene(kind.scene, WaitCallback("UI.Bonus.Load"));
    }

protected:
    void OnWaitEnd() override {
        switch (GetState<State>()) {
            case State::AnimationIn: ChangeState(State::WaitTime); return WaitDuration(kind.seconds);
            case State::WaitTime: ChangeState(State::AnimationOut); return hud().HideBonus(WaitCallback("UI.Bonus.Hide"));
            // Serves both the loaded scene and a banner that has gone out: either way the next
            // team is due, or the end.
            default: ShowNext();
        }
    }

private:
    void ShowNext() {
        // If no team qualified, this is reached directly after loading, and the staging ends
        // without a banner.
        if (teams.empty()) {
            existsDirection = false;
            // Closes the selection only for a kind that opened it in `Begin`.
            if (kind.offersCommands && hud().isAutomatic()) hud().HideCommandSelection();
            return OnDirectionEnd(false);
        }
        const Team& team = *teams.front();
        teams.pop_front();
        ChangeState(State::AnimationIn);
        hud().ShowBonus(team, WaitCallback("UI.Bonus.Show"));
        if (kind.sound) SoundManager::Instance().PlaySound(kind.sound);
    }

    // A reference is enough, as the kinds passed in are constants of this file that live as long
    // as the program.
    const PowerKind& kind;
    std::deque<const Team*> teams;
    bool existsDirection = false;
};

}  // namespace

std::unique_ptr<CutInDirection> CreateSoulSymbolDirection(BattleDirection& direction) {
    return std::make_unique<SoulSymbolDirection>(direction);
}
std::unique_ptr<CutInDirection> CreateGranSkillDirection(BattleDirection& direction) {
    return std::make_unique<PowerDirection>(direction, GranSkill);
}
std::unique_ptr<CutInDirection> CreateBonusCardDirection(BattleDirection& direction) {
    return std::make_unique<PowerDirection>(direction, BonusCard);
}
std::unique_ptr<CutInDirection> CreateBonusFlagDirection(BattleDirection& direction) {
    return std::make_unique<PowerDirection>(direction, BonusFlag);
}

}  // namespace Orvane::Battle
