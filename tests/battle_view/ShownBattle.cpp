/*
 * Carries a battle from its setup to its end on the real scene. Start stores the setup and its
 * save, Open changes to the scene and listens to the view's states, and Watch lets frames pass
 * until a condition holds. At each SelectCommand the listener compares both models and keeps a
 * description of everybody by turn. KillAndResume goes through Open again: visited begins anew,
 * but seenByTurn stays, so the resumed battle is held against what was seen before.
 */
#include "ShownBattle.h"

#include "LeaveResult.h"
#include "StartDownloads.h"
#include "battle/BattleSave.h"
#include "battle/Controller.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "core/SceneController.h"
#include "data/LocalSave.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "screens/boot/TransitionUtility.h"
#include "tables/Scenes.h"

namespace Orvane::Battle {

ShownBattle::ShownBattle() {
    // The clock stands at a fixed second, so whatever reads it is the same in every run; a test
    // that needs time to pass moves it itself.
    Clock::StopAt(1'700'000'000);
    play.SignIn();
    using enum Data::LocalSaveKey;
    // With automatic selection on, battles go on without taps. A test that wants to give the
    // commands itself switches its key off again.
    for (Data::LocalSaveKey automatic : {Battle_IsAutomaticCommandSelectionEnabled_Quest, Battle_IsAutomaticCommandSelectionEnabled_Raid,
                                         Battle_IsAutomaticCommandSelectionEnabled_Gran, Battle_IsAutomaticCommandSelectionEnabled_Ant,
                                         Battle_IsAutomaticCommandSelectionEnabled_Rod})
        Data::LocalSave::SetBool(automatic, true);
    StartDownloads(play);
    // Only paths with an entry in replies are answered here and recorded in requests, so a test
    // can compare the whole list. The lookup comes first because replies[path] would add an entry
    // for an unknown path.
    play.server.interrupt = [this](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        if (!replies.contains(path)) return std::nullopt;
        requests.push_back(path);
        return std::pair(200, replies[path]);
    };
    replies["/api/quest/battlecontinue"] = R"({"result_code":"0","update":{"continue_key":2}})";
    for (std::string_view path :
         {"/api/quest/finish", "/api/quest/retire", "/api/raid/battlefinish", "/api/raid/battleretire",
          "/api/granwarsfightperiod/battlefinish", "/api/ant/battlefinish", "/api/rod/battlefinish", "/api/rod/exercisebattlefinish"})
        replies[std::string(path)] = R"({"result_code":"0"})";
}

void ShownBattle::Start(std::shared_ptr<Data::Battle> setup) {
    // Turns of an earlier battle must not be compared with this one's. KillAndResume leaves the
    // map alone for the opposite reason.
    seenByTurn.clear();
    Global::SetBattleData(std::move(setup));
    BattleSave::Battle::SaveRequiredData();
    ASSERT_TRUE(Open());
}

bool ShownBattle::Open() {
    visited.clear();
    TransitionUtility::ChangeBattleScene({}, TransitionController::Fade);
    if (!play.Until([this] { return scene() && scene()->viewModel; })) {
        // Only a test that has set mayBeRefused accepts a refusal; otherwise a battle that does
        // not begin is a failure.
        if (mayBeRefused && IsRefused()) return false;
        ADD_FAILURE() << "The battle never begins:\n" << play.Screen();
        return false;
    }
    // The listener hears only later changes, so the state the view is already in is added by hand.
    visited.push_back(view().stateId());
    view().stateMachine->onChangeState.Add(scene(), [this](StateId state) {
        visited.push_back(state);
        if (state != StateId::SelectCommand) return;
        ExpectAgreement(battle());
        const int32_t turn = view().progress->turnCount;
        // The first visit to a turn stores its description and compares it with itself; a visit
        // after a resume finds the stored one and must match it.
        const auto [seen, isNew] = seenByTurn.try_emplace(turn, Describe(view()));
        EXPECT_EQ(seen->second, Describe(view())) << "at turn " << turn;
        // Later turns are played anew and may go otherwise. If turns 1 to 5 were seen and the
        // battle resumes at 4, entry 4 is compared and 5 is dropped.
        seenByTurn.erase(std::next(seen), seenByTurn.end());
    });
    return true;
}

bool ShownBattle::IsRefused() {
    if (!play.Shows("could not be resumed")) return false;
    play.Tap("To Title");
    play.IsAt(SCENES::Title);
    return true;
}

void ShownBattle::KillAndResume() {
    const uint32_t battleId = Global::battleSaveData().id();
    if (battleId == 0) return;  // nobody resumes a guild war
    for (uint32_t sceneId : {SCENES::BattleContinueDialog, SCENES::Battle}) Global::sceneController().UnloadScene(sceneId, {}, true);
    ASSERT_TRUE(HasClosed());
    // The order matters: the old scene must be gone, then the save is read, and only then can its
    // required data be loaded and the scene opened.
    ASSERT_TRUE(Global::LoadBattleSaveData(battleId));
    BattleSave::Battle::LoadRequiredData();
    ASSERT_TRUE(Open());
}

void ShownBattle::Watch(const std::function<bool()>& until) {
    constexpr int FramesOfAnyTurn = 60 * 60;
    int frames = 0;
    size_t seen = visited.size();
    // Counts the frames since the last change of state and is true after more than 3600 of them.
    // It is asked last in the condition below, once in each frame that goes on.
    auto isStanding = [&] {
        if (std::exchange(seen, visited.size()) != visited.size()) frames = 0;
        return ++frames > FramesOfAnyTurn;
    };
    bool hasEnded = false;
    play.Until(
        [&] {
            LeaveResult(play);
            return (hasEnded = HasFailure() || !scene() || !scene()->viewModel || (until && until())) || isStanding();
        },
        INT_MAX);
    // npos is the largest value, so the smaller of the two positions equals it only if neither
    // text is in the line.
    for (const std::string& line : TakeLog())  // nobody plays, and no staging waits, until that is ended by force
        EXPECT_EQ(line.npos, std::min(line.find("longer than anyone may"), line.find("Nobody waits any longer"))) << line;
    if (hasEnded) return;
    ADD_FAILURE() << Visited() << "\nThe battle stands at " << NameOf(view().stateId()) << ", its model at "
                  << NameOf(battle().model->stateId()) << "\n"
                  << view().loadWaits.CreateWaitString();
}

BattleSceneScript* ShownBattle::scene() const { return Global::sceneController().FindSceneBase<BattleSceneScript>(SCENES::Battle); }

// Asks the world and not the scene controller, and lets frames pass until the scene is gone there.
bool ShownBattle::HasClosed() {
    return play.Until([this] { return !play.client->world.FindScene("Battle"); });
}

// One line for the wave and one for each member, such as "name 120 on the field". The turn is left
// out, as it is the key under which the text is kept.
std::string Describe(const Model& model) {
    std::string all = "wave " + std::to_string(model.progress->waveCount());
    for (const Team* team : model.teams())
        for (const Character* member : team->members)
            all += "\n" + member->name() + " " + std::to_string(member->status->hp) + (member->isOnField ? " on the field" : "") +
                   (member->isDead ? " dead" : "");
    return all;
}

std::string ShownBattle::Visited() const {
    std::string names;
    for (StateId state : visited) names += (names.empty() ? "" : " ") + std::string(NameOf(state));
    return names;
}

void ExpectAgreement(const BattleRoot& battle) {
    const Model &model = *battle.model, &view = *battle.viewModel;
    SCOPED_TRACE("wave " + std::to_string(model.progress->waveCount()) + ", turn " + std::to_string(model.progress->turnCount));
    EXPECT_EQ(model.progress->turnCount, view.progress->turnCount);
    EXPECT_EQ(model.progress->waveIndex, view.progress->waveIndex);
    for (TeamId id : {TeamId::Player, TeamId::Enemy}) {
        const Team &team = model.team(id), &shown = view.team(id);
        // This one must stop the comparison, because the loops below use the first team's indices
        // on the second. It leaves only this function, not the test.
        ASSERT_EQ(team.members.size(), shown.members.size());
        EXPECT_EQ(team.reverseRushes.level, shown.reverseRushes.level);
        // Amounts of elements are compared with a tolerance, health and cooldowns exactly.
        for (size_t i = 0; i < team.elementsList.size(); ++i)
            for (size_t element = 0; element < size_t(ElementNum); ++element)
                EXPECT_NEAR(team.elementsList[i]->amounts[element], shown.elementsList[i]->amounts[element], 0.001);
        for (size_t i = 0; i < team.members.size(); ++i) {
            const Character &member = *team.members[i], &twin = *shown.members[i];
            EXPECT_EQ(member.status->hp, twin.status->hp) << member.name();
            EXPECT_EQ(member.isDead, twin.isDead) << member.name();
            EXPECT_EQ(member.isOnField, twin.isOnField) << member.name();
            for (size_t skill = 0; skill < member.skills.size(); ++skill)
                EXPECT_EQ(member.skills[skill]->cooldownTurn, twin.skills[skill]->cooldownTurn) << member.name();
        }
    }
}

}  // namespace Orvane::Battle
