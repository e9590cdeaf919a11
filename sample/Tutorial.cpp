// The tutorial's steps, and what it gives.
#include "net/api/Tutorial.h"
#include "net/api/Ant.h"
#include "net/api/Gacha.h"
#include "net/api/Zenbel.h"
#include "sample/Courses.h"
#include "sample/Game.h"
#include "sample/Tables.h"
#include "tables/Ant.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"

namespace Orvane::Sample {
namespace {

// Those among whom a newcomer chooses the first companion.
constexpr uint32_t Companions[] = {CHARACTER::Varozavev, CHARACTER::Mirela, CHARACTER::Corvessin};
constexpr uint32_t Quillan = 10000500;  // of Law

// Characters are handed out as items: the row whose characterId matches names the item to give,
// and gains collects what came of it. The search result is used as it is, so whoever is passed
// here must have a row in ItemCharacter.
void Bring(Player& player, uint32_t who, Gains& gains) {
    player.Give(std::ranges::find(Rows(Accessor::ItemCharacter), who, &ITEMCHARACTER::characterId)->uid, 1, gains);
}

// Either side of a party needs somebody, and the hero stands beside the companion.
bool NeedsSomebodyOfLaw(const Player& player) {
    // The first unit is the hero, skipped by starting at begin() + 1, so the list must already
    // hold the hero. With nobody else the range is empty and all_of answers true: a lone hero
    // needs somebody just as one does whose companions are all of Chaos.
    const List<NwoCharacter>& units = player.state.char_list;
    return std::all_of(units.begin() + 1, units.end(), [](const NwoCharacter& one) {
        return ArmyId(Row(Accessor::Character, uint32_t(one.char_id)).army) == ArmyId::Chaos;
    });
}

}  // namespace

static const Feature tutorial([](Game& game) {
    // Whoever chose a companion of Chaos in earlier versions stood there without anybody of Law, and could begin no quest.
    // He comes once, or nobody could be rid of him; and to a hero who is alone.
    game.atLogin.push_back([](Player& player) {
        const ApiUserLogin::Replace& state = player.state;
        List<NwoPartyMember>& law = player.state.party_list.at(0).law;
        // Free means that the side has places and each of them holds 0. A side without places is
        // not free, and then nobody is seated below.
        const bool isFree = !law.empty() && std::ranges::none_of(law, [](const NwoPartyMember& one) { return one.user_character_id != 0; });
        // This asks for the characters once known rather than those present now, so he is not
        // missed again after he has left.
        const bool isMissed = isFree && NeedsSomebodyOfLaw(player) && !std::ranges::count(state.known_character_id_list, Quillan);
        const bool isAlone = state.char_list.size() == 1;
        // Without a companion the choice is still to come, and the handler of that choice brings
        // him itself where he is needed.
        if (!player.companion || (!isMissed && !isAlone)) return;
        Gains gains;
        Bring(player, Quillan, gains);
        if (isFree) law.at(0).user_character_id = gains.units.at(0).id;
    });
    game.On<ApiTutorialProgress>([](Player* player, const ApiTutorialProgress::Request& request, ApiTutorialProgress::Response& reply) {
        const TUTORIALPHASEID* phase = Find(Accessor::TutorialPhaseId, request.progress_id);
        if (!phase) throw Refusal{ApiCore::ERROR_VALIDATION};
        // Progress is a set of bits over two 64-bit words. A shiftSize of 0 to 62 is that bit of
        // the first word; 63 gives (63 + 1) % 64 = 0, the lowest bit of the second, and 64 gives
        // its bit 1. The shift is done unsigned so that the top bit can be reached too. Reporting
        // a phase again changes nothing, as its bit is merely set once more.
        ApiUserLogin::Replace& state = player->state;
        // The first word's last bit is never used.
        if (phase->shiftSize <= 62) state.tutorial_progress_key |= int64_t(uint64_t(1) << phase->shiftSize);
        else state.tutorial_progress_key2 |= int64_t(uint64_t(1) << ((phase->shiftSize + 1) % 64));
        reply.replace.present = true;
        reply.replace.tutorial_progress_key = state.tutorial_progress_key;
        reply.replace.tutorial_progress_key2 = state.tutorial_progress_key2;
    });
    game.On<ApiAntTutorialprogress>(
        [](Player* player, const ApiAntTutorialprogress::Request& request, ApiAntTutorialprogress::Response& reply) {
            // A reference into the player's state, so the assignment further down saves the lesson
            // and tells it in one go.
            uint32_t& lesson = player->state.ant_tutorial_progress_key;
            reply.replace.present = true;
            reply.replace.tutorial_antprogress_key = lesson;
            // Whoever has finished gets the stored value back and nothing else, which keeps the
            // reward from being given twice.
            if (lesson >= ANTTUTORIAL::Finish) return;
            // This last step is stored as Finish and not as itself, so that the next request stops
            // at the check above.
            const bool isOver = request.ant_progress_id == ANTTUTORIAL::ReleaseLevelSelection;
            reply.replace.tutorial_antprogress_key = lesson = isOver ? uint32_t(ANTTUTORIAL::Finish) : request.ant_progress_id;
            if (isOver) {
                constexpr int64_t OneDraw = 20;  // from the course chest
                Gains gains;
                reply.replace.tutorial_reward_item = MakeItem(CourseCoin, OneDraw);
                player->Give(CourseCoin, OneDraw, gains);
                reply.insert.present = reply.update.present = true;
                reply.insert.insert_item_list = std::move(gains.newItems);
                reply.update.update_item_list = std::move(gains.items);
            }
        });
    game.On<ApiZenbelTutorialprogress>(
        [](Player* player, const ApiZenbelTutorialprogress::Request& request, ApiZenbelTutorialprogress::Response& reply) {
            reply.replace.present = true;
            reply.replace.zenbel_progress_id = player->state.zenbel_tutorial_progress_key;
            // Progress only moves forward: an equal or lower step is answered with the stored one.
            // The gifts below need None to be stored, and the end of this handler replaces it, so
            // they are given once.
            if (request.zenbel_progress_id <= player->state.zenbel_tutorial_progress_key) return;
        // Whoever begins has a guest to invite, and something to offer.
            if (request.zenbel_progress_id == ZENBELTUTORIAL::Start && player->state.zenbel_tutorial_progress_key == ZENBELTUTORIAL::None) {
                Gains gains;
                // The guest comes only to a player who has none yet; the gummies come either way.
                if (player->state.zenbel_list.empty()) player->Give(ZENBEL::BOW, 1, gains);
                player->Give(ITEMSPECIAL::ZenbelGummy0, 3, gains);
                reply.insert.present = reply.update.present = true;
                reply.insert.insert_zenbel_list = std::move(gains.zenbels);
                reply.insert.insert_item_list = std::move(gains.newItems);
                reply.update.update_item_list = std::move(gains.items);
            }
            reply.replace.zenbel_progress_id = player->state.zenbel_tutorial_progress_key = request.zenbel_progress_id;
        });
    game.On<ApiUserSetgender>([](Player* player, const ApiUserSetgender::Request& request, ApiUserSetgender::Response& reply) {
        reply.update.present = true;
        reply.update.update_character_list.push_back(player->SetGender(request.gender));
    });

    game.On<ApiGachaTutorialep2dischargelist>([](Player*, ApiGachaTutorialep2dischargelist::Response& reply) {
        reply.replace.present = true;
        for (uint32_t unit : Companions) {
            NwoCharacter& choice = reply.replace.character_list.emplace_back();
            choice.char_id = int32_t(unit);
            choice.level = 1;
            choice.rarelity = 3;
        }
    });
    // Asked again, it answers with the same companion: the first one is given once.
    game.On<ApiGachaTutorialep2>([](Player* player, const ApiGachaTutorialep2::Request& request, ApiGachaTutorialep2::Response& reply) {
        // A choice outside the list is not refused but becomes its first entry.
        const uint32_t chosen =
            std::ranges::count(Companions, uint32_t(request.specify_discharge_id)) ? uint32_t(request.specify_discharge_id) : Companions[0];
        ApiUserLogin::Replace& state = player->state;
        List<NwoCharacter>& units = state.char_list;
        // The companion's id is read at each call, so the same test serves before the choice and,
        // once the new id is stored, after it.
        auto isCompanion = [&](const NwoCharacter& unit) { return unit.id == player->companion; };
        Gains gains;
        if (std::ranges::none_of(units, isCompanion)) {
            if (player->companion) throw Refusal{ApiCore::ERROR_VALIDATION};  // who has left meanwhile
            // The companion has to be the first one brought: the id is taken from
            // gains.units.at(0), and Quillan may join the same gains further down.
            Bring(*player, chosen, gains);
            player->companion = gains.units.at(0).id;
            // They wait at home.
            state.user_data.first_favorite_user_character_id = state.user_profile.first_favorite_user_character_id = uint32_t(units[0].id);
            state.user_data.second_favorite_user_character_id = state.user_profile.second_favorite_user_character_id =
                uint32_t(player->companion);
        }
        if (NeedsSomebodyOfLaw(*player)) Bring(*player, Quillan, gains);  // also whoever asks again, and had chosen in an earlier version
        // Looked up only after both calls of Bring, since a list that grows may move its elements
        // and invalidate an iterator taken earlier.
        const auto unit = std::ranges::find_if(units, isCompanion);
        reply.insert.character_base_list = gains.bases;
        reply.insert.known_character_id_list = gains.knownUnits;
        player->keepsFirstParty = true;
        reply.replace.present = reply.insert.present = reply.update.present = true;
        // The others have come with them: the client forms the first party of all these.
        reply.insert.character_list.push_back(*unit);
        // The hero at units[0] is left out, and so is the companion, who already stands first in
        // the reply.
        for (const NwoCharacter& other : units)
            if (&other != &units[0] && other.id != player->companion) reply.insert.character_list.push_back(other);
        reply.update.user_profile = state.user_profile;
        NwoGachaResult& result = reply.replace.gacha_result_list.emplace_back();
        result.category = ITEMCATEGORY::Character;
        result.user_character_id = uint32_t(unit->id);
        result.num = 1;
    });
});

}  // namespace Orvane::Sample
