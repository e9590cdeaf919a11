// Battles that come back from what the device has kept of them stand as they were left.
#include "ShownBattle.h"

#include "battle/BattleSave.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/actors/BattleActor.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/SimulatedEffectActivator.h"
#include "battle_view/hud/Hud.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "scenes/BattleContinueDialog.h"
#include "scenes/BattleUI.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {
namespace {

constexpr int64_t Hour = 3600;

struct ResumedBattle : ShownBattle {
    void StartInLeague(int32_t own, int32_t rivals) {
        Global::localData().temporary->rodExpiredAt = Clock::UnixSeconds() + Hour;
        Start(Data::Battle::Rod(5, PartyOf<NwoRodParty, NwoRodPartyMember>(own), PartyOf<NwoRodParty, NwoRodPartyMember>(rivals), 1, 20,
                                false));
    }
    void WatchUntil(StateId state, int32_t turn = 0) {
        Watch([=, this] { return view().stateId() == state && view().progress->turnCount >= turn; });
        ASSERT_TRUE(IsFighting()) << Visited();
    }
    static void LetTimeRunOut() { Clock::StopAt(Clock::UnixSeconds() + 2 * Hour); }
    bool HasEnded() const { return view().stateId() == StateId::Lose || view().stateId() == StateId::Win; }
};

}  // namespace

// Its time has run out meanwhile: the turns that were played hold, and the next one is the last.
TEST_F(ResumedBattle, TheLeagueCountsWhatWasPlayedInTime) {
    StartInLeague(20, 20);
    WatchUntil(StateId::SelectCommand, 4);
    LetTimeRunOut();
    KillAndResume();
    Watch([this] { return HasEnded(); });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().progress->turnCount, 5) << Visited();

    // Where it has ended so, it stays over.
    const StateId end = view().stateId();
    KillAndResume();
    Watch([this] { return HasEnded() || view().stateId() == StateId::SelectCommand; });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().stateId(), end) << Visited();
    EXPECT_EQ(view().progress->turnCount, 5);
}

TEST_F(ResumedBattle, TheLeagueKeepsAVictoryThatWasNotToldYet) {
    StartInLeague(60, 5);
    WatchUntil(StateId::Win);
    const int32_t turn = view().progress->turnCount;
    LetTimeRunOut();
    KillAndResume();
    Watch([this] { return HasEnded(); });
    ASSERT_TRUE(IsFighting());
    EXPECT_EQ(view().stateId(), StateId::Win) << Visited();
    EXPECT_EQ(view().progress->turnCount, turn);
}

// The party no longer has the helper who came along, and whoever has just taken the turns into their own hands keeps them.
TEST_F(ResumedBattle, ShowsWhoeverFightsAndLeavesTheChoiceToThePlayer) {
    SetOwnParty(20);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200, 30000300}, 30)}, 0));
    WatchUntil(StateId::RunCommand, 2);
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);
    EXPECT_FALSE(view().hud->isAutomatic());
    WatchUntil(StateId::SelectCommand);
    Data::LocalData& player = Global::localData();
    player.parties[size_t(player.currentPartyIndex)] = std::make_shared<Data::Party>();
    KillAndResume();
    WatchUntil(StateId::WaveBegin);
    play.Wait(0.3f);
    for (const Character* enemy : view().team(TeamId::Enemy).survivorsOnField)
        EXPECT_FALSE(view().direction->GetActorFromCharacter(enemy)->isPlaying()) << enemy->name() << " lands again";
    WatchUntil(StateId::SelectCommand);
    EXPECT_FALSE(view().hud->isAutomatic());
    EXPECT_EQ(player.currentParty()->startingSideId, view().partyData->startingSideId);  // for the next time
    for (const Character* member : view().team(TeamId::Player).membersOnField)
        EXPECT_TRUE(view().direction->actorContainer->GetActorFromCharacter(member)) << member->name();
}

// They come to the field later.
TEST_F(ResumedBattle, ShowsWhatHasBefallenTheOtherSide) {
    struct Flame : BadCondition {
        using BadCondition::BadCondition;
        void BeginInternal() override {}
    };
    Start(Data::Battle::Quest(77, {Wave({30000100}, 20)}, 0));
    WatchUntil(StateId::SelectCommand);
    Character& member = *view().team(TeamId::Player).backupMembers.at(0);
    BadCondition& flame = *view().arena.New<Flame>(STATUSEFFECT::Etcetera, &member, BadConditionType::Flame);
    flame.enabled = true;
    member.status->effects().badCondition = &flame;
    SkippedLooks().Apply(*view().direction);
    const BattleActor& actor = *view().direction->GetActorFromCharacter(&member);
    EXPECT_EQ(BadConditionType::Flame, actor.condition.badCondition.badConditionType);
}

// An update may have made its enemies stronger: a quest that was won stays won.
TEST_F(ResumedBattle, KeepsAQuestsVictoryUnderNewRules) {
    SetOwnParty(30);
    Start(Data::Battle::Quest(77, {Wave({30000100}, 20)}, 0));
    WatchUntil(StateId::Win);
    BattleSave::Battle& save = Global::battleSaveData();
    save.battleData->waves = Data::Battle::Quest(77, {Wave({30000100}, 60)}, 0)->waves;
    save.Save();
    KillAndResume();
    WatchUntil(StateId::Win);
    EXPECT_TRUE(battle().model->progress->hasPlayerWon);
}

// Other battles also report what is left of the enemy: whoever had won then must be able to go on.
TEST_F(ResumedBattle, GoesOnWhereItsEndNoLongerHolds) {
    StartInLeague(60, 5);
    WatchUntil(StateId::Win);
    BattleSave::Battle& save = Global::battleSaveData();
    save.battleData->waves =
        Data::Battle::Rod(5, PartyOf<NwoRodParty, NwoRodPartyMember>(60), PartyOf<NwoRodParty, NwoRodPartyMember>(60), 1, 20, false)->waves;
    save.Save();
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Rod, false);
    KillAndResume();
    WatchUntil(StateId::SelectCommand);
    play.Wait(1);
    play.Tap(UIElement::BattleUI::Btn_Bottomset_BtnFight);
    WatchUntil(StateId::RunCommand);
}

// Whoever stood when the game was closed would have fallen by now: the turns that still hold are kept.
TEST_F(ResumedBattle, GoesOnBeforeADefeatThatIsNew) {
    SetOwnParty(20);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200, 30000300}, 45)}, 0));
    WatchUntil(StateId::SelectCommand, 3);
    BattleSave::Battle& save = Global::battleSaveData();
    save.battleData->waves = Data::Battle::Quest(77, {Wave({30000900, 30001000, 30000900, 30001000}, 99)}, 0)->waves;
    save.Save();
    Data::LocalSave::SetBool(Data::LocalSaveKey::Battle_IsAutomaticCommandSelectionEnabled_Quest, false);
    KillAndResume();
    EXPECT_TRUE(play.Until([this] { return IsFighting() && view().stateId() == StateId::SelectCommand; }, 3000)) << Visited();
    play.Wait(1);
    EXPECT_TRUE(play.Tap(UIElement::BattleUI::Btn_Bottomset_BtnFight));
}

// The answer got lost: whoever comes back is not asked again, and cannot say no to what is paid.
TEST_F(ResumedBattle, LetsThoseRiseWhoMayHavePaid) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(77, {Wave({30000900}, 60)}, 1));
    WatchUntil(StateId::WipedOut);
    play.Wait(1);
    const std::string answer = std::exchange(replies["/api/quest/battlecontinue"], "");
    play.Tap(UIElement::BattleContinueDialog::Btn_Dialog_BtnDECIDE);
    play.Tap("To Title");
    play.IsAt(SCENES::Title);
    replies["/api/quest/battlecontinue"] = answer;
    ASSERT_TRUE(Global::LoadBattleSaveData(77));
    KillAndResume();
    WatchUntil(StateId::Continue);
}

// One blow has felled both sides, the game was closed over the offer to fight on, and the party rises: the next wave is new.
TEST_F(ResumedBattle, ShowsTheWaveAfterAResumedDefeat) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(77, {Wave({30000900, 30001000, 30000900, 30001000}, 60), Wave({30000100}, 1)}, 1));
    WatchUntil(StateId::WipedOut);
    play.Wait(1);  // until that is kept
    KillAndResume();
    WatchUntil(StateId::WipedOut);
    for (Model* model : {battle().model.get(), static_cast<Model*>(&view())}) {
        for (Character* enemy : model->team(TeamId::Enemy).members) enemy->Die(nullptr);
        model->progress->isWaveEnd = true;
    }
    play.Tap(UIElement::BattleContinueDialog::Btn_Dialog_BtnDECIDE);
    WatchUntil(StateId::SelectCommand);
    EXPECT_EQ(2, view().progress->waveCount()) << Visited();
    const BattleActor* enemy = view().direction->actorContainer->GetActorFromCharacter(view().team(TeamId::Enemy).members.front());
    EXPECT_TRUE(enemy && enemy->isVisible && !enemy->isDead);
}

}  // namespace Orvane::Battle
