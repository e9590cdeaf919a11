/*
 * Plays the stagings of a battle and compares what they tell the HUD and the actors with an
 * expected line. HUD and actors write their orders into one shared string, and the HUD reports its
 * ends at once, so the waiting that remains is the staging's own. Show builds battle, stage and
 * actors, a Create function makes the staging, Begin starts it, and Play updates it to its end
 * while noting the frame of each order. Stagings that live on commands get them through
 * ProcessTargetCommand before Begin.
 */
#include "battle_view/direction/Stagings.h"

#include "battle/BattleFixture.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/hud/Hud.h"
#include "engine/World.h"

namespace Orvane::Battle {
namespace {

// What a staging tells the HUD and the actors, as one line.
std::string told;
void Tell(const std::string& what) { told += (told.empty() ? "" : ", ") + what; }
std::string TakeTold() { return std::exchange(told, {}); }

struct TellingHud : Hud {
    void UpdateWaveCount() override { Tell("wave count"); }
    void UpdateTeam(TeamId teamId) override { Tell(teamId == TeamId::Player ? "own panels" : "enemy panels"); }
    void PlayWave(int wave, int total, OnEnd onFinished) override {
        Tell("wave " + std::to_string(wave) + "/" + std::to_string(total)), End(onFinished);
    }
    void PlayProgressDirection(ProgressDirectionType type, OnEnd onFinished) override {
        Tell("banner " + std::to_string(int(type))), End(onFinished);
    }
    void AddSymbol(const Character& owner) override { Tell("card " + std::to_string(owner.memberIndex)); }
    void FadeSymbols(bool isIn, OnEnd onEnd) override { Tell(isIn ? "fade in" : "fade out"), End(onEnd); }
    void SlideSymbols(bool isIn, TeamId teamId, OnEnd onEnd) override {
        Tell(std::string(teamId == TeamId::Player ? "own " : "enemy ") + (isIn ? "in" : "out"));
        End(onEnd);
    }
};

struct TellingActor : BattleActor {
    // Takes the event as accepted but leaves the callback uncalled, so a staging that waited for
    // it would run into Play's limit.
    bool SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>&) override {
        return Tell(std::string(eventName)), true;
    }
};

struct Stagings : BattleFixture {
    // Everybody on the field has an actor that does at once what it is told.
    BattleDirection& Show(const Fight& fight) {
        battle = BattleFixture::Start(fight);
        Follow(*battle);
        SceneObject& stage = world.OpenScene("Battle").AddRoot("Stage");
        places = std::make_unique<ObjectReference>(stage);
        BattleDirection& direction = BattleDirection::CreateInstance();
        direction.view = {.viewModel = &mirror(), .objectReference = places.get(), .root = &stage, .hud = &hud};
        direction.commandExecutor = std::make_unique<DirectionCommandExecutor>(direction);
        for (Team* team : mirror().teams()) {
            direction.UpdateMembers(team->id, false);
            for (Character* member : team->members) {
                auto& side = direction.actorContainer->GetSide(team->id);
                auto& actor = stage.AddChild("Actor").Add<TellingActor>();
                actor.character = member;
                actor.isReady = true;
                (member->isOnField ? side.membersOnField : side.membersOnBackup)[size_t(member->memberIndex)] = &actor;
            }
        }
        // Throws away what was told while setting up, so that a test sees the staging's orders
        // alone.
        TakeTold();
        return direction;
    }
    // The direction is a single instance that points to the fixture's places and HUD, so it has to
    // go before these members are destroyed.
    ~Stagings() override { BattleDirection::DestroyInstance(); }
    ViewModel& mirror() const { return static_cast<ViewModel&>(*battle->viewModel); }
    Character& Shown(TeamId team, int index) const { return *mirror().team(team).members.at(size_t(index)); }

    // What was told in which update, frames of 1/64 s.
    std::string Play(FieldDirection& staging, int limit = 1000) {
        // Orders given in Begin are still in told and so count for frame 1. The limit of 1000
        // frames, about 15.6 s, turns a staging that hangs into a failed check.
        std::string all;
        for (int frame = 1; frame <= limit && staging.isPlaying(); ++frame) {
            staging.Update(1 / 64.f);
            if (!told.empty()) all += (all.empty() ? "" : "; ") + std::to_string(frame) + ": " + TakeTold();
        }
        EXPECT_FALSE(staging.isPlaying());
        return all;
    }

    World world;
    std::unique_ptr<BattleRoot> battle;
    std::unique_ptr<ObjectReference> places;
    TellingHud hud;
};

TEST_F(Stagings, TheSecondWaveComesUnderAWipe) {
    BattleDirection& direction = Show({.player{{}}, .waves{{{}}, {{}}}});
    mirror().progress->waveIndex = 1;
    const auto staging = CreateWaveChangeDirection(direction);
    staging->Begin();
    EXPECT_EQ("1: WaveOut; 16: wave count, enemy panels, WaveIn; 36: wave 2/2", Play(*staging));
}

TEST_F(Stagings, BothFieldsFallAndBothBackupsComeIn) {
    BattleDirection& direction = Show({.player{{}}, .waves{{{}}}, .playerBackup{{}}, .enemyBackup{{}}});
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) Shown(teamId, 0).Die(nullptr);
    int ends = 0;
    const auto staging = CreateSideChangeDirection(direction);
    // An end adds 1 and an abort 100, so the sum of 1 proves a single regular end.
    staging->onDirectionEnd.Add(Owner::Nobody(), [&](bool isAborted) { ends += isAborted ? 100 : 1; });
    staging->Begin();
    // The sides change one after the other, 17 frames apart, not together.
    EXPECT_EQ("16: own panels; 33: enemy panels", Play(*staging));
    EXPECT_EQ(1, ends);
    for (TeamId teamId : {TeamId::Player, TeamId::Enemy}) {
        EXPECT_FALSE(Shown(teamId, 0).isOnField);
        EXPECT_TRUE(Shown(teamId, 1).isOnField);
    }
    staging->Begin();
    EXPECT_FALSE(staging->isPlaying()) << "nobody is left to be changed";
}

// A battle that was lost may have been lost by all, by time, or by what is left of each side.
TEST_F(Stagings, EachWayToLoseHasItsBanner) {
    using enum ProgressDirectionType;
    struct Case {
        BattleType type;
        bool isTooLate;
        size_t own, enemies;  // who is left
        std::vector<ProgressDirectionType> banners;
    };
    // Without the deadline the whole own side has fallen. When it is too late, Ant compares who is
    // left: 2 against 2 is a draw and 2 against 1 a win, while Rod shows BattleEnd alone even at 1
    // against 2.
    for (const Case& lost : {Case{BattleType::Quest, false, 0, 2, {GameOver}}, Case{BattleType::Ant, false, 0, 2, {AntLose}},
                             Case{BattleType::GranWars, false, 0, 2, {BattleEnd}}, Case{BattleType::Raid, true, 2, 2, {RaidTimeout}},
                             Case{BattleType::GranWars, true, 2, 2, {GvGTimeout}}, Case{BattleType::Ant, true, 2, 2, {BattleEnd, AntDraw}},
                             Case{BattleType::Ant, true, 2, 1, {BattleEnd, AntWin}}, Case{BattleType::Rod, true, 1, 2, {BattleEnd}}}) {
        SCOPED_TRACE(int(lost.type) * 10 + lost.isTooLate);
        BattleDirection& direction = Show({.player{{}, {}}, .waves{{{}, {}}}});
        mirror().battleData->type = lost.type;
        // Turn 2 is past a deadline of 1, whereas 0 stands for no deadline, or turn 2 would be
        // past it as well.
        mirror().progress->deadlineTurn = lost.isTooLate ? 1 : 0;
        mirror().progress->turnCount = 2;
        for (size_t i = lost.own; i < 2; ++i) Shown(TeamId::Player, int(i)).Die(nullptr);
        for (size_t i = lost.enemies; i < 2; ++i) Shown(TeamId::Enemy, int(i)).Die(nullptr);
        const auto staging = CreateLoseDirection(direction);
        TakeTold();
        staging->Begin();
        std::string expected;
        for (ProgressDirectionType banner : lost.banners)
            expected += (expected.empty() ? "" : ", ") + std::string("banner ") + std::to_string(int(banner));
        std::string banners = TakeTold();
        // Drops what was told before the first banner. The banners must come from Begin itself,
        // with no update run; a second one can follow there because the HUD ends the first at
        // once.
        if (const size_t found = banners.find("banner"); found != banners.npos) banners.erase(0, found);
        EXPECT_EQ(expected, banners);
        Play(*staging);
        // The next case opens a scene of the same name and creates the direction again, so both go
        // first. The destructor calls DestroyInstance once more after the last case.
        BattleDirection::DestroyInstance();
        world.UnloadScene("Battle");
    }
}

TEST_F(Stagings, SoulSymbolsShowTheOwnSideFirst) {
    // 1500 ms are 96 frames of 1/64 s; with the frame for the next step each side stays 97, from 3
    // to 100 and from 101 to 198.
    SetConstant(BATTLECONSTANT::SecondsToShowCardOnSoulSymbolActivation, 1500);
    BattleDirection& direction = Show({.player{{}}, .waves{{{}, {}, {}}}});
    const auto staging = CreateSoulSymbolDirection(direction);
    Command command(StateId::SymbolActivate);
    // The last two effects get no agent: they count towards the number needed but bring no card.
    // Four effects make no staging, the fifth does.
    std::vector effects(5, EffectCutInActivate(EffectCutInActivate::Type::SoulSymbol));
    effects[0].agent = &Shown(TeamId::Enemy, 1);
    effects[1].agent = &Shown(TeamId::Player, 0);
    effects[2].agent = &Shown(TeamId::Enemy, 2);
    for (size_t i = 0; i < 4; ++i) command.AddEffect(&effects[i]);
    staging->ProcessTargetCommand({&command});
    EXPECT_FALSE(staging->hasDirection());
    command.AddEffect(&effects[4]);
    staging->ProcessTargetCommand({&command});
    ASSERT_TRUE(staging->hasDirection());
    staging->Begin();
    // Cards are added in the order of the effects, enemy 1, own 0, enemy 2, but the own side
    // slides in first.
    EXPECT_EQ("1: card 1, card 0, card 2; 2: fade in; 3: own in; 100: own out; 101: enemy in; 198: enemy out; 199: fade out",
              Play(*staging));
    EXPECT_FALSE(staging->hasDirection());
}

// Each command has its time on the screen. What is still under way then counts all the same.
TEST_F(Stagings, NothingIsLostOfWhatATurnBeginsWith) {
    SetConstant(BATTLECONSTANT::SecondsToWaitZenbelDirectionOnTurnBegin, 500);
    BattleDirection& direction = Show({.player{{.hp = 1000}}, .waves{{{}}}});
    const auto staging = CreateTurnBeginDirection(direction);
    Character& helped = Shown(TeamId::Player, 0);
    direction.GetActorFromCharacter(&helped)->StartAction();  // busy for ever
    std::array<EffectModifyHp, 2> effects;
    std::array<Command, 2> commands{Command(StateId::TurnBegin), Command(StateId::TurnBegin)};
    for (size_t i = 0; i < 2; ++i) {
        effects[i].Set(&helped, &helped);
        effects[i].difference = -100;
        commands[i].agent = &helped;
        commands[i].directionId = 1;
        commands[i].AddEffect(&effects[i]);
    }
    staging->ProcessTargetCommand({&commands[0], &commands[1]});
    // The first command counts as executed once it is handed over, before Begin has shown
    // anything.
    EXPECT_TRUE(staging->IsExecutedCommand(commands[0]));
    staging->Begin();
    Play(*staging);
    // 1000 - 2 * 100: both changes arrive although the actor was never free to show them.
    EXPECT_EQ(800, helped.status->hp);
}

}  // namespace
}  // namespace Orvane::Battle
