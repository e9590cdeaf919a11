/*
 * Plays whole battles and checks what the player sees on the way, in which order the view's states
 * come, and what the server is told at the end. A test starts its battle, watches up to the moment
 * it cares about, reads or changes the models and often watches on until the scene is gone. Many
 * conditions given to Watch also gather evidence in each frame, such as falls, strikes or
 * pictures, which is judged afterwards. Watch may end early because the battle is over, so several
 * tests assert IsFighting before they look at the view.
 */
#include "ShownBattle.h"

#include "assets/sound/SoundManager.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/camera/BattleCamera.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/FieldDirection.h"
#include "battle_view/flow/CharacterPictures.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "core/DialogManager.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "core/SimpleScramble.h"
#include "data/GranSkill.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Graphics.h"
#include "net/api/Rod.h"
#include "scenes/BattleContinueDialog.h"
#include "scenes/BattleUI.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/element/UIElementManager.h"

namespace Orvane::Battle {

TEST_F(ShownBattle, AQuestIsWon) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100, 30000200}, 5), Wave({30000900}, 10)}, 0));
    Watch();
    // Only the first turn and the end are fixed; how many turns lie between is left open.
    EXPECT_TRUE(Visited().starts_with("Initialize Begin WaveBegin TurnBegin SymbolActivate SelectCommand RunCommand TurnEnd")) << Visited();
    EXPECT_TRUE(Visited().ends_with("TurnEnd WaveEnd Win Result End")) << Visited();
    // The whole list is compared: one report of the end and no retirement.
    EXPECT_EQ(std::vector<std::string>{"/api/quest/finish"}, requests);
}

TEST_F(ShownBattle, AVictoryThatWasInterruptedCountsOnce) {
    SetOwnParty(60);
    Start(Data::Battle::Quest(78, {Wave({30000100}, 1)}, 0));
    Watch([this] { return view().stateId() == StateId::Win; });
    KillAndResume();
    Watch([this] { return view().stateId() == StateId::Win; });
    // Gives the buttons some time in which they could appear.
    play.Wait(0.1f);
    EXPECT_FALSE(play.Shows("Auto")) << "the battle is over, and its buttons come back";
    Watch();
    // Opening the scene clears visited, so this is the resumed run alone: it goes from WaveBegin
    // straight to Win, without a turn. The list of requests is not cleared, so its single entry
    // covers both runs.
    EXPECT_EQ("Initialize Begin WaveBegin Win Result End", Visited());
    EXPECT_EQ(std::vector<std::string>{"/api/quest/finish"}, requests);
}

// Who was fought, and the key that locks the log, outlive the game.
TEST_F(ShownBattle, ARivalIsRememberedAfterAKill) {
    Global::localData().temporary->encryptKey = 77;
    // The limit lies far beyond the stopped clock, so time cannot end this battle.
    Global::localData().temporary->rodExpiredAt = INT32_MAX;
    std::string sent;
    // Takes the place of the fixture's own handler: other paths are no longer answered from
    // replies, and nothing is added to requests. What is kept is the body of the battlefinish
    // call.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path.find("battlefinish") == path.npos) return std::nullopt;
        sent = body;
        return std::pair(200, replies[path]);
    };
    SetOwnParty(60);
    Start(Data::Battle::Rod(42, PartyOf<NwoRodParty, NwoRodPartyMember>(60), PartyOf<NwoRodParty, NwoRodPartyMember>(30), 1, 10, false));
    Watch([this] { return view().progress->turnCount == 2; });
    // With the key wiped from memory, the 77 expected below can only come from what the device has
    // kept.
    Global::localData().temporary->encryptKey = 0;
    KillAndResume();
    Watch();
    EXPECT_NE(sent.find(R"("opponent_user_id":42,"log":{)"), sent.npos) << sent;
    EXPECT_TRUE(sent.ends_with(R"(},"encrypt_key":77})")) << sent;
    const auto request = JsonMapper::ToObject<ApiRodBattlefinish::Request>(sent);
    ASSERT_TRUE(request);
    // The log is scrambled with the same key, so reading the value back with 77 shows that the
    // right one was used and not merely sent along.
    EXPECT_EQ(SimpleScramble::Decode(request->log.own_battle_log_base.start_side_priority, 77), 1);
    ASSERT_TRUE(HasClosed());
}

// The reply to a victory tells of new data, and the player wants them at once.
TEST_F(ShownBattle, MayBeLeftWhileItsVictoryIsShown) {
    replies["/api/quest/finish"] = R"({"result_code":"0","res_version":"2"})";
    SetOwnParty(60);
    Start(Data::Battle::Quest(78, {Wave({30000100}, 1)}, 0));
    Watch([] { return Global::dialogManger().IsOpenDialog(); });
    play.Wait(0.5f);
    play.Tap("Confirm");
    play.IsAt(SCENES::Title);
}

TEST_F(ShownBattle, WhoeverGivesUpHasLost) {
    SetOwnParty(1);
    Start(Data::Battle::Quest(79, {Wave({30000900}, 60)}, 0));
    // This must have no effect: the battle still has to reach RunCommand below.
    view().progress->Resign();  // it has not even begun
    Watch([this] { return view().stateId() == StateId::RunCommand; });
    view().progress->Resign();
    // Giving up twice must still lead to a single retire request.
    view().progress->Resign();
    Watch();
    EXPECT_TRUE(Visited().ends_with("RunCommand Resign End")) << Visited();
    EXPECT_EQ(std::vector<std::string>{"/api/quest/retire"}, requests);
}

// Not for what an earlier battle had brought.
TEST_F(ShownBattle, TheFallenMayRiseForWhatTheyHaveFound) {
    using namespace UIElement::BattleContinueDialog;
    // Only its address is handed to the view's progress, so it is declared outside the loop and
    // outlives both battles.
    const DropItem biscuits{ITEMCONSUMABLE::StaminaHealHalf, 3};
    // The second round finds nothing, and its list must be empty although the first round showed
    // an icon.
    for (bool hasFound : {true, false}) {
        SetOwnParty(1);
        Start(Data::Battle::Quest(80, {Wave({30000900}, 60)}, 1));
        // The find is put straight into the view's progress, so no enemy has to fall for it.
        if (hasFound) view().progress->OnItemDropped(&biscuits);
        Watch([this] { return play.Shows("Rewards so far"); });
        play.Wait(1);
        const SceneObject* list = UIElementGlobalManager::Instance().GetElement(GLayout_Viewport_List).GetSceneObject();
        EXPECT_EQ(hasFound, list->Find("uiIconSet01") != nullptr);
        play.Tap(Btn_Dialog_BtnRETURN);
        Watch();
        // The first battle must be gone before the next round opens its own.
        EXPECT_TRUE(HasClosed());
    }
}

// The server may know of fewer gems, such as after another device has spent them.
TEST_F(ShownBattle, WhoeverCannotPayToRiseHearsWhy) {
    using namespace UIElement::BattleContinueDialog;
    SetOwnParty(1);
    // Replaces the successful reply that the fixture has set for this path.
    replies["/api/quest/battlecontinue"] =
        R"({"result_code":"1","control_code":1003,"title":[0,1070],"text":[0,1236],"option_messages":["","You don't have enough gems."]})";
    Start(Data::Battle::Quest(80, {Wave({30000900}, 60)}, 1));
    Watch([this] { return play.Shows("Rewards so far"); });
    play.Tap(Btn_Dialog_BtnDECIDE);
    play.Sees("You don't have enough gems.");
    play.Tap("Confirm");
    // After the refusal the offer is open again, so the player can still decline.
    play.Sees("Rewards so far");
    play.Tap(Btn_Dialog_BtnRETURN);
    Watch();
    // One attempt to pay, and then the retirement that follows from declining.
    EXPECT_EQ((std::vector<std::string>{"/api/quest/battlecontinue", "/api/quest/retire"}), requests);
}

// At the highest speed. Units have a short blast of their own.
TEST_F(ShownBattle, NobodyInAHurryWaitsForTheEndOfAGiantsBlast) {
    // No battle is needed: the table's time to skip is held against the timeline's length, for
    // each row. The timeline is asserted first because the loop reads its duration.
    const auto blast = GetTimeline("BlastGiant");
    ASSERT_TRUE(blast);
    for (const CHARACTER& row : Accessor::Character) EXPECT_LT(row.secondsToSkipElementBlastAutomatically, blast->duration) << row.uid;
}

// Its first form fights in parts. The second one raises whoever has climbed it, and they look like themselves.
TEST_F(ShownBattle, TheLastGiantIsMetInBothItsForms) {
    Start(Data::Battle::MorvaQuest(81, {Wave({60000100, 60000102, 60000103}, 5)}, 0, Giant(50001500, 200)));
    Watch();
    EXPECT_TRUE(Visited().ends_with("Win Result End")) << Visited();
    ASSERT_TRUE(HasClosed());
    SetOwnParty(20);
    Start(Data::Battle::Quest(82, {Wave({60000200, 30002400}, 20)}, 0));
    // Names the model that the second enemy is shown with, by shownUid and not by who it is. While
    // it is missing or not visible the name is empty, which no ending matches, so the watch goes
    // on.
    const auto looksOfIllusion = [] {
        const auto& actor = BattleDirection::Instance()->actorContainer->GetActorsOnField(TeamId::Enemy)[1];
        return actor && actor->isVisible ? RowOrEmpty(Accessor::Character, actor->shownUid).modelResourceName.View() : "";
    };
    // The instance is asked first, since the lambda reads it unchecked.
    Watch([&] { return BattleDirection::Instance() && looksOfIllusion().ends_with("Chaos"); });
    ASSERT_TRUE(IsFighting()) << Visited();
    EXPECT_EQ(MaterialType::Phantom,
              BattleDirection::Instance()->actorContainer->GetActorsOnField(TeamId::Enemy)[1]->GetActor()->materialType)
        << "it seems to live";
    Watch();
    EXPECT_TRUE(Visited().ends_with("Win Result End")) << Visited();
}

// Its stone climbers bring it down with them. Whoever strikes it then finds it lying.
TEST_F(ShownBattle, TheLastGiantFallsOnce) {
    SetOwnParty(40);
    Start(Data::Battle::Quest(88, {Wave({60000200, 30002400}, 20)}, 0));
    std::string former;
    int falls = 0, blows = 0;
    int32_t health = 0;
    Watch([&] {
        const BattleDirection* direction = BattleDirection::Instance();
        const BattleActor* giant = direction ? direction->actorContainer->GetActorsOnField(TeamId::Enemy)[0].Get() : nullptr;
        if (!giant) return false;
        const std::string now = giant->fsm.GetStateName();
        // Counts entries into the state: a change to "Topple" adds one, staying in it adds
        // nothing.
        falls += std::exchange(former, now) != now && now == "Topple";
        // The exchange runs in each frame, so health is up to date before the giant falls, but a
        // loss counts only afterwards. With health at 900, a frame that shows 850 is one blow. The
        // first frame compares with 0 and counts nothing.
        blows += std::exchange(health, giant->character->status->hp) > giant->character->status->hp && falls > 0;
        // Two blows on the fallen giant give a second fall the occasion to show itself.
        return blows == 2;
    });
    EXPECT_EQ(1, falls);
}

// Once its line is crossed, the battle ends with the giant on its feet. That is a victory: nobody was too late.
TEST_F(ShownBattle, AGiantIsDrivenOff) {
    Global::localData().temporary->SetCurrentSelectedQuestId(12020200);
    NwoQuestWave wave = Wave({60000100, 60000102, 60000103}, 20);
    // Crossing the line is now the wave's only condition to win, so it can be won while the giant
    // lives.
    wave.win_conditions = {int32_t(WinCondition::OverMainGLine)};
    Start(Data::Battle::MorvaQuest(79, {wave}, 0, Giant(50001400, 400)));
    Watch([&] { return view().stateId() == StateId::Win; });
    ASSERT_TRUE(IsFighting()) << Visited();
    EXPECT_FALSE(view().team(TeamId::Enemy).morva->mainPart->character.isDead);
    play.Sees("Battle over");
}

TEST_F(ShownBattle, WhoBecomesSomebodyElseLooksLikeThemUntilItDies) {
    Start(Data::Battle::Quest(83, {Wave({30001300, 30000200}, 30)}, 0));
    Watch([this] { return view().stateId() == StateId::SelectCommand; });
    // Gives the character in the view's model other data, plays one frame so that its actor can
    // follow, and returns the kind that is then shown.
    const auto becomes = [&](Character& character, uint32_t uid) {
        character.OverwriteData(std::make_shared<Data::Character>(uid, 1, 1, 0), false);
        play.Frame();
        return std::string(view().direction->GetActorFromCharacter(&character)->GetKind());
    };
    const auto& enemies = view().team(TeamId::Enemy).membersOnField;
    EXPECT_EQ("float", becomes(*enemies[1], 30001300)) << "who stands beside it";
    EXPECT_EQ("toad", becomes(*enemies[0], 30000400)) << "one of those whom it may become";
    // Its whole picture must be there already, though this character was not part of the wave.
    EXPECT_TRUE(view().characterPictures->GetWhole(30000400)) << "for its element blast";
    BattleActor& actor = *view().direction->GetActorFromCharacter(enemies[0]);
    // Death alone is not the end of the borrowed look here: both calls and a frame go by before
    // the actor must show its own kind and uid again.
    actor.OnDead();
    actor.OnFinalHit();
    play.Frame();
    EXPECT_EQ("float", actor.GetKind());
    EXPECT_EQ(30001300u, actor.shownUid);
}

// A knight of the brambles calls its side to arms, and all of them charge at the end of the turn.
TEST_F(ShownBattle, ACommanderLetsItsWholeSideCharge) {
    SetOwnParty(20);
    Start(Data::Battle::Quest(80, {Wave({30000700, 30000700, 30000700}, 45)}, 0));
    const auto charges = [] { return BattleDirection::Instance() && BattleDirection::Instance()->commanderDirection->isPlaying(); };
    Watch(charges);
    ASSERT_TRUE(IsFighting()) << Visited();
    // The sum over the whole party, so a loss shows whichever member was struck.
    const auto health = [this] {
        int64_t sum = 0;
        for (const Character* member : view().team(TeamId::Player).members) sum += member->status->hp;
        return sum;
    };
    int strikes = 0;
    double latest = 0;
    int64_t former = health();
    Watch([&] {
        // A strike is a frame in which the sum has dropped; members hit in the same frame make one
        // strike.
        if (std::exchange(former, health()) > health()) {
            const double now = play.client->world.time;
            // latest begins at zero, so the first strike is measured from time zero and each later
            // one from the strike before it.
            EXPECT_LT(0.3, now - std::exchange(latest, now)) << "one after another";
            ++strikes;
        }
        return !charges();
    });
    EXPECT_LT(1, strikes) << "its followers only pretend to strike";
    // Goes on to the next choice of commands, where both models are compared, unless the charge
    // has finished the battle.
    Watch([this] { return view().stateId() == StateId::SelectCommand || view().progress->isBattleFinished; });
}

// The giant's parts come once, no card hides what a turn has just told, and the picture is never empty when it falls.
TEST_F(ShownBattle, AGiantIsSeenFromItsFirstMomentToItsLast) {
    using namespace UIElement::BattleUI;
    Start(MakeRandom(2));
    const auto getElement = [](uint64_t element) { return UIElementGlobalManager::Instance().GetElement(element).GetSceneObject(); };
    float seen = 0;
    bool hasTold = false, hasCards = false;
    Watch([&] {
        // Relies on the order of StateId: whatever comes before WaveBegin is not judged.
        if (view().stateId() < StateId::WaveBegin) return false;
        const float part = CombineGroups(*getElement(Node_EnemySet_Giant2)).alpha;
        // The opacity may only grow. The exchange hands back the former value while storing the
        // new one, so 0, 0.4, 1 passes and a step back to 0.4 fails.
        EXPECT_GE(part, std::exchange(seen, part));
        const bool isRead = view().hud->IsTelling();
        hasTold |= isRead;
        // True only in the frame in which the cards appear: the exchange returns the former value,
        // and hasCards, read after it, is already the new one. Nothing may be told in that frame.
        if (!std::exchange(hasCards, getElement(AnimGrp_uiBattlePowers_Dark)->IsActive()) && hasCards) EXPECT_FALSE(isRead);
        return hasCards;
    });
    // Without this the checks in the loop could have passed for want of anything to see. The parts
    // must also have become fully opaque.
    EXPECT_TRUE(hasTold && hasCards && seen == 1) << Visited();
    // Both models are changed alike, as they must still agree at the next choice of commands. With
    // one point left, the next damage fells the giant.
    for (Model* model : {battle().model.get(), static_cast<Model*>(&view())})
        model->team(TeamId::Enemy).morva->mainPart->character.status->hp = 1;
    BattleActor& giant = *view().direction->actorContainer->GetActorsOnField(TeamId::Enemy)[0];
    // The giant is laid down first, so that its last roar has to begin from there.
    giant.condition.ChangeCondition(ActorCondition::Condition::Down);
    bool hasReared = false;
    // Stops at Result, which leaves the whole of Win to be searched for the roar; the map's camera
    // must be active in each frame until then.
    Watch([&] {
        EXPECT_TRUE(view().direction->camera->GetCurrentMapCamera()->IsActive()) << NameOf(view().stateId());
        hasReared |= view().stateId() == StateId::Win && giant.GetAnimator(false)->IsInState("Roar");
        return view().stateId() == StateId::Result;
    });
    EXPECT_TRUE(hasReared) << "a last time, from where it lies";
    EXPECT_TRUE(Visited().ends_with("Win Result")) << Visited();
}

TEST_F(ShownBattle, AGuildsMorvaShowsWhomItHelps) {
    constexpr uint32_t ForAttackers = 1, ForDefenders = 2, ForBoth = 3;
    ApiGranwarsfightperiodBattlestart start;
    ApiGranwarsfightperiodBattlestart::Response reply;
    // The call is given its reply by address, so the changes made in beginsWith reach each battle
    // that is set up from it.
    start.response = &reply;
    reply.replace.present = true;
    reply.replace.turn_max = 15;
    reply.replace.enemy_party_info = PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(10);
    auto beginsWith = [&](uint32_t own, uint32_t enemy) {
        reply.replace.own_granskill_id = own;
        reply.replace.enemy_granskill_id = enemy;
        SetOwnParty(10);
        Start(Data::Battle::GranWars(start));
        std::set<uint32_t> seen;
        // Collects each description that shows up before the first choice of commands. A plain
        // Until is used, so the check below has to tell arrival from running out of time.
        play.Until(
            [&] {
                for (uint32_t skill : {ForAttackers, ForDefenders, ForBoth})
                    if (play.Shows(Data::GranSkill(skill).description())) seen.insert(skill);
                return view().stateId() == StateId::SelectCommand;
            },
            3000);
        EXPECT_EQ(StateId::SelectCommand, view().stateId());
        // The battle is not fought to its end: it is unloaded, and must be gone before the next
        // one begins.
        Global::sceneController().UnloadScene(SCENES::Battle, {}, true);
        EXPECT_TRUE(HasClosed());
        return seen;
    };
    // The own side attacks and the other defends. A skill for both helps the attackers and one for
    // defenders helps the others, so both are shown.
    EXPECT_EQ((std::set{ForDefenders, ForBoth}), beginsWith(ForBoth, ForDefenders));
    EXPECT_EQ((std::set{ForAttackers}), beginsWith(ForAttackers, ForAttackers)) << "it helps no defenders";
}

// The device may have kept it with a stage of its own.
TEST_F(ShownBattle, ABattleWhoseStageIsGoneTakesAnother) {
    const auto battle = MakeRandom(1);
    // Overwrites the stage that the sample battle came with. Leaving Initialize is enough to show
    // that the battle could be loaded without it.
    battle->stageResourceId = 99'999;
    Start(battle);
    EXPECT_TRUE(play.Until([this] { return view().stateId() != StateId::Initialize; })) << play.Screen();
}

// Whoever speaks first need not be waited for; afterwards nothing of it stays.
TEST_F(ShownBattle, VoicesAreThereBeforeAnybodySpeaks) {
    const uint32_t voices = Accessor::SoundCueSheet.GetUid("voice_unit_bright");
    auto areLoaded = [voices] { return SoundManager::Instance().IsLoadedCueSheetBySheetID(voices); };
    // If the sheet were loaded already, finding it at WaveBegin would prove nothing.
    ASSERT_FALSE(areLoaded());
    SetOwnParty(40);
    Start(Data::Battle::Quest(77, {Wave({30000100}, 1)}, 0));
    Watch([this] { return view().stateId() == StateId::WaveBegin; });
    EXPECT_TRUE(areLoaded());
    Global::sceneController().UnloadScene(SCENES::Battle, {}, true);  // as when an error leads to the title
    // The sheet may take some frames to go, so this waits for it.
    EXPECT_TRUE(play.Until([&] { return !areLoaded(); }));
    // The second battle runs to its regular end, so the voices have to go both after an abrupt
    // unload and after a result.
    Start(Data::Battle::Quest(78, {Wave({30000100}, 1)}, 0));
    Watch();
    EXPECT_TRUE(play.Until([&] { return !areLoaded(); }));
}

}  // namespace Orvane::Battle
