// Whoever becomes Orvela is promised two forms of her. The battle has both.
#include "Play.h"
#include "battle/PlayedByComputer.h"
#include "battle/SampleBattles.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "core/Global.h"
#include "sample/Morva.h"
#include "screens/morva/MorvaSheet.h"
#include "tables/Character.h"
#include "tables/Morva.h"

namespace Orvane::Battle {
namespace {

// Checks both forms of Orvela, one by playing the battle and one by the sheet that foretells her.
// This helper lists a character's skill ids in the order they are held, so comparing two lists
// compares their order, too. The battle test takes such a list before and after she turns, from
// the model that is simulated and from the view model where the player chooses.
std::vector<uint32_t> ListSkills(const Character& unit) {
    std::vector<uint32_t> uids;
    for (const Skill* skill : unit.skills) uids.push_back(skill->id());
    return uids;
}

TEST(OtherForm, OrvelaTurnsInBattle) {
    Play play;
    const NwoMorvaDetailInfo orvela = Sample::MakeMorva(MORVA::Orvela, 30);
    const MorvaSheet sheet = MorvaSheet::Of(orvela);
    ASSERT_TRUE(sheet.optional);

    SampleBattles::SetOwnParty(30);
    // The battle is given no arguments, so the party and the quest have to stand in global state
    // before it is opened.
    Global::SetBattleData(Data::Battle::MorvaQuest(1, {SampleBattles::Wave({50001500, 50001501, 50001502}, 30)}, 0, orvela));
    BattleRoot battle;
    const auto simulator = OpenBattle(battle);
    auto leader = [](const Model& model) { return model.team(TeamId::Player).membersOnField[0]; };
    const std::vector<uint32_t> before = ListSkills(*leader(*battle.model));
    const uint32_t turn = RowOrEmpty(Accessor::Morva, MORVA::Orvela).baseskill_main[2];

    Character& seen = *leader(*battle.viewModel);
    // The computer chooses for the whole team first, and its targets and skills are copied to the
    // view model. The leader's skill is replaced only after that, or the copying would undo it.
    AI::GetRoot(*battle.model)->GetTeamAIById(TeamId::Player).SelectCommands();
    ModelMediator::SynchronizeTargetSelection(static_cast<ViewModel&>(*battle.viewModel));
    ModelMediator::SynchronizeSkillSelection(static_cast<ViewModel&>(*battle.viewModel));
    const auto skill = std::ranges::find(seen.skills, turn, &Skill::id);
    // The iterator is dereferenced next, so a missing skill must end the test.
    ASSERT_NE(skill, seen.skills.end());
    seen.selectedSkill = *skill;
    simulator->SendSelection();
    simulator->UpdateAll();

    const std::vector<uint32_t> now = ListSkills(*leader(*battle.model));
    EXPECT_NE(now, before);
    EXPECT_EQ(now, std::vector(orvela.main_core_param.optional_core.skill_id_list.begin(),
                               orvela.main_core_param.optional_core.skill_id_list.end()));
    EXPECT_EQ(now, ListSkills(seen));
}

// Its blast is told once, and by its picture alone: only the server knows more.
TEST(OtherForm, ExpectationsTellABlastOnce) {
    Play play;
    const auto hero = std::make_shared<Data::Character>(CHARACTER::EP2_Hero, 30, 5, 0);
    // One hero stands on both sides and is the main character as well, so a skill gathered once
    // for each place would be counted more than once.
    const auto sheet = MorvaSheet::Expect({hero}, {hero}, *hero, nullptr, 1);
    std::map<uint32_t, int> counts;
    for (const auto& skill : sheet.usual.parts[MorvaSheet::Main].skills) ++counts[skill.uid];
    for (const auto& [uid, count] : counts) EXPECT_EQ(count, 1) << uid;
}

}  // namespace
}  // namespace Orvane::Battle
