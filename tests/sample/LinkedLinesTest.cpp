// Two stories of one person share a bond, whichever of them fights or is lent.
#include "SampleGame.h"
#include "data/CharacterTotalInfo.h"
#include "data/LocalData.h"
#include "net/api/Present.h"
#include "net/api/Quest.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"

using namespace Orvane;

namespace {

// Joins the unit with the list of character lines in the session as it stands now, so every call
// shows what the last reply left there. The id has to be in char_list, because the found iterator
// is dereferenced at once.
int32_t GetBond(int32_t id) {
    const GlobalData& session = GlobalData::Instance();
    Data::CharacterTotalInfo unit;
    unit.ApplyNwoCharacterListTotal(*std::ranges::find(session.char_list, id, &NwoCharacter::id), session.character_base_list);
    return unit.GetBondPoint();
}

TEST(LinkedLines, ShareTheirBond) {
    // The first round leaves the player both lines; the second signs in without the line of the
    // first level, which then has to appear because of the other one.
    for (bool knowsBoth : {true, false}) {
        SCOPED_TRACE(knowsBoth);
        Clock::StopAt(1'767'225'600);
        Play play({"Loading"});
        int32_t id = 0;
        // The hook has to stand before SignIn, since id is filled only in here and GetBond(id) is
        // asked right after it.
        play.furnish = [&](Sample::Player& mia, Sample::Gains& gains) {
            const uint32_t first = RowOrEmpty(Accessor::Character, CHARACTER::Mirela).baseId;
            if (!knowsBoth)
                std::erase_if(mia.state.character_base_list,
                              [&](const NwoCharacterBase& line) { return uint32_t(line.character_base_id) == first; });
            const auto second = std::ranges::find_if(Accessor::ItemCharacter,
                                                     [](const ITEMCHARACTER& item) { return item.characterId == CHARACTER::EP2_Mirela; });
            mia.Give(second->uid, 1, gains);
            // Counts on Give having put the new unit at the end of char_list. Its id then takes
            // the first Chaos place of the party that the quest below sends out as number 1, so
            // that this unit is the one to earn the bond.
            id = mia.state.char_list.back().id;
            mia.state.party_list.at(0).chaos.at(0).user_character_id = id;
        };
        play.SignIn();
        int32_t before = GetBond(id);
        ApiQuestStart start;
        start.request = {.quest_id = 11020300, .party_no = 1, .use_stamina = 9, .start_side_priority = 1};
        ASSERT_EQ(Send(play, start), 0);
        ApiQuestFinish finish;
        finish.request.battle_id = start.response->replace.battle_id;
        finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
        ASSERT_EQ(Send(play, finish), 0);
        EXPECT_GT(GetBond(id), before);
        const uint32_t shared = RowOrEmpty(Accessor::Character, CHARACTER::Mirela).baseId;
        // The same bond is read by the other way, from the line of the first level in the local
        // data. In the second round that line was erased before sign-in, so it has to be there
        // again by now.
        EXPECT_EQ(Global::localData().GetCharacterBase(shared)->bond_point, GetBond(id)) << "what the sheet shows of the first level";

        ApiUserLending lend;
        lend.request.update_lend_character_set.present = true;
        // With both known, two units of the shared line are lent and two results are due;
        // otherwise one unit and one result.
        lend.request.update_lend_character_set.all = NwoLendCharacter{uint32_t(id), 0, 0};
        if (knowsBoth)
            lend.request.update_lend_character_set.water = NwoLendCharacter{
                uint32_t(std::ranges::find(GlobalData::Instance().char_list, int32_t(CHARACTER::Mirela), &NwoCharacter::char_id)->id), 0,
                0};
        ASSERT_EQ(Send(play, lend), 0);
        // Read again, because the quest has raised the bond since the first reading.
        before = GetBond(id);
        Clock::StopAt(Clock::UnixSeconds() + 2 * 86'400);
        play.LogIn();
        const auto& results = Global::localData().lendResultList;
        ASSERT_EQ(results.size(), knowsBoth ? 2u : 1u);
        int32_t gained = 0;
        for (const NwoLendResult& result : results) {
            const NwoCharacterBase& bond = result.linked_character_base.present ? result.linked_character_base : result.character_base;
            // Both results start from the same number and only the gains add up. With 100 before
            // and gains of 5 and 5, each result has to say 100, and the unit ends at 110.
            EXPECT_EQ(bond.total_bond_point, before) << "where the screen begins to count";
            gained += int32_t(result.add_bond_point);
        }
        EXPECT_EQ(GetBond(id), before + gained);
    }
}

// What is known of a line because of the other one is told again when its own person comes.
TEST_F(SampleGame, ALineIsKnownOnceItsPersonHasCome) {
    const uint32_t first = RowOrEmpty(Accessor::Character, CHARACTER::Mirela).baseId;
    // Goes the whole way of a present: the server sends it, the list is fetched, and the last
    // entry is received, which is taken to be the one just sent.
    auto give = [&](uint32_t unit) {
        const auto item = std::ranges::find_if(Accessor::ItemCharacter, [=](const ITEMCHARACTER& one) { return one.characterId == unit; });
        play.server.Change([&](Sample::Game& game) { Sample::SendPresent(game.players.front(), item->uid, 1, ""); });
        ApiPresentList presents;
        ASSERT_EQ(Send(presents), 0);
        ApiPresentReceive receive;
        receive.request.target_present_ids = {presents.response->replace.present_list.back().present_id};
        ASSERT_EQ(Send(receive), 0);
    };
    // The line is erased on the server and, below, in the session too, so that only a reply can
    // bring it back.
    play.server.Change([=](Sample::Game& game) {
        std::erase_if(game.players.front().state.character_base_list,
                      [=](const NwoCharacterBase& line) { return uint32_t(line.character_base_id) == first; });
    });
    std::erase_if(session.character_base_list, [=](const NwoCharacterBase& line) { return uint32_t(line.character_base_id) == first; });
    // The order matters: the second story comes first and makes the line known with
    // is_got_character still false; only the unit of the line itself may turn it true.
    for (const uint32_t unit : {uint32_t(CHARACTER::EP2_Mirela), uint32_t(CHARACTER::Mirela)}) {
        give(unit);
        const auto line = std::ranges::find(session.character_base_list, int32_t(first), &NwoCharacterBase::character_base_id);
        ASSERT_NE(line, session.character_base_list.end());
        EXPECT_EQ(line->is_got_character, unit == CHARACTER::Mirela);
    }
}

}  // namespace
