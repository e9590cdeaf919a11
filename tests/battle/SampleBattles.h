// Battles of every kind in the sample game, as the server's replies would describe them.
#pragma once

#include "core/Global.h"
#include "core/MtRandom.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/api/GranWars.h"
#include "net/records/Ant.h"
#include "net/records/Quest.h"
#include "net/records/Raid.h"
#include "net/records/Rod.h"
#include "tables/Accessor.h"
#include "tables/Symbol.h"
#include "tables/Zenbel.h"

namespace Orvane::Battle {

// Builds the records and global data that a battle is made from. MakeRandom is the way in and
// draws on the helpers above it, which need the tables in Accessor to be filled.
struct SampleBattles {
    using Units = std::array<int32_t, 4>;
    static constexpr Units Law{10000300, 10000500, 10000211, 10000800}, Chaos{10000400, 10000600, 10000712, 10000900};

    // The id is the uid without its leading part, 300 for 10000300, so it stays distinct among
    // units of the same kind.
    static NwoCharacter Unit(int32_t uid, int32_t level) {
        NwoCharacter unit;
        unit.id = uid % 10000000;
        unit.char_id = uid;
        unit.level = level;
        unit.rarelity = 4;
        unit.ability = 1;
        return unit;
    }

    // One of the table's: weapons begin at 200000000, souls at 300000000.
    static Maybe<NwoSymbol> SymbolOf(uint32_t kind, int32_t choice) {
        // The kind is told by the leading digit: 200000000 and the uid are both divided by
        // 100000000 and must give 2.
        std::vector<uint32_t> known;
        for (const SYMBOL& row : Accessor::Symbol)
            if (row.uid / 100000000 == kind / 100000000) known.push_back(row.uid);
        NwoSymbol symbol;
        // Choices beyond the end wrap around. At least one row of the kind must exist, or the
        // remainder would divide by zero.
        symbol.symbol_id = int32_t(known[size_t(choice) % known.size()]);
        // Between 1 and 10 for a choice that is not negative; 10000320 gives 1.
        symbol.level = 1 + choice % 10;
        return symbol;
    }

    static Maybe<NwoZenbel> ZenbelOf(int32_t choice) {
        NwoZenbel zenbel;
        // Wraps in the same way, so neighbouring choices give neighbouring rows and PartyOf's two
        // sides differ if the table has more than one.
        const auto& row = *(Accessor::Zenbel.begin() + choice % int32_t(Accessor::Zenbel.GetSize()));
        zenbel.zenbel_id = uint32_t(choice);
        zenbel.zenbel_type_id = row.uid;
        zenbel.level = zenbel.level_limit = 10;
        zenbel.attack_point = 5;
        return zenbel;
    }

    // One template for the member records of several modes, which do not have the same fields. The
    // requires checks fill in only those that a record has, and numbers run from 1 in the order of
    // the uids.
    template <class Member>
    static List<Member> Members(std::span<const int32_t> uids, int32_t level) {
        List<Member> members;
        for (int32_t uid : uids) {
            Member member{};
            member.number = decltype(member.number)(members.size() + 1);
            member.character = Unit(uid, level);
            member.weapon_symbol = SymbolOf(200000000, level + uid);
            member.soul_symbol = SymbolOf(300000000, level + uid);
            if constexpr (requires { member.is_Alive; }) member.is_Alive = true;
            // A record with a maximum starts at full hit points; one that has only hp gets -1
            // instead.
            if constexpr (requires { member.max_hp; }) member.hp = member.max_hp = 5000;
            else if constexpr (requires { member.hp; }) member.hp = -1;
            members.push_back(member);
        }
        return members;
    }

    // The records differ in the name of the field for the side that begins and in whether they
    // have a zenbel. A record with law_zenbel must have chaos_zenbel too, as only the first is
    // asked for.
    template <class Record, class Member>
    static Record PartyOf(int32_t level, const Units& law = Law, const Units& chaos = Chaos) {
        Record party;
        party.law = Members<Member>(law, level);
        party.chaos = Members<Member>(chaos, level);
        if constexpr (requires { party.law_zenbel; }) {
            party.law_zenbel = ZenbelOf(level);
            party.chaos_zenbel = ZenbelOf(level + 1);
        }
        if constexpr (requires { party.side_priority; }) party.side_priority = 1;
        else party.start_side_priority = 1;
        return party;
    }

    // Replaces the parties in the global data with this one and makes it current. Quest,
    // MorvaQuest, Raid and GranWars are not handed the player's party below, so this has to come
    // before them.
    static void SetOwnParty(int32_t level, const Units& law = Law, const Units& chaos = Chaos) {
        auto party = std::make_shared<Data::Party>();
        party->ApplyRodParty(PartyOf<NwoRodParty, NwoRodPartyMember>(level, law, chaos));
        party->SetDefaultReverseRush();
        Global::localData().parties = {party};
        Global::localData().currentPartyIndex = 0;
    }

    static NwoQuestWave Wave(std::initializer_list<int32_t> enemies, int32_t level) {
        NwoQuestWave wave;
        for (int32_t uid : enemies) {
            NwoQuestEnemy enemy;
            // Counts from 1 within the wave, which tells two enemies of the same kind apart.
            enemy.enemy_uid = int32_t(wave.enemy_list.size()) + 1;
            enemy.enemy_id = uid;
            enemy.enemy_level = level;
            wave.enemy_list.push_back(enemy);
        }
        return wave;
    }

    // Everything grows with strength: 100 gives each core 20000 hit points, 200 attack, 100
    // defense and a line at 8000. The uids that follow the giant's own are its law and chaos
    // cores.
    static NwoMorvaDetailInfo Giant(int32_t uid, int32_t strength) {
        auto core = [&](int32_t character, std::initializer_list<uint32_t> skills) {
            NwoMorvaCoreParam param;
            param.character_id = character;
            param.element = 1;
            param.hp = param.max_hp = 200 * strength;
            param.attack = 2 * strength;
            param.defense = strength;
            param.elementPower = param.agility = 100;
            param.elementGain = 1000;
            param.g_line = 80 * strength;
            param.skill_id_list = skills;
            return param;
        };
        NwoMorvaDetailInfo giant;
        giant.level = 20;
        giant.morva_rank = 1;
        giant.main_core_character_id = uint32_t(Law[0]);
        giant.main_core_param = core(uid, {1, 2});
        giant.sub_law_core_param = core(uid + 1, {1});
        giant.sub_chaos_core_param = core(uid + 2, {1});
        return giant;
    }

    // Of all that players may have, or meet: units begin at 10000000, enemies at 30000000.
    static std::vector<int32_t> AllOf(uint32_t kind) {
        std::vector<int32_t> known;
        for (const CHARACTER& row : Accessor::Character)
            if (row.uid / 10000000 == kind / 10000000) known.push_back(int32_t(row.uid));
        return known;
    }

    // The seed picks the kind of battle by seed % 6 and feeds all the draws, so seeds 0 to 5 cover
    // each kind once. It also changes the global party, and for the last kind an expiry time.
    static std::shared_ptr<Data::Battle> MakeRandom(uint32_t seed) {
        static constexpr int32_t giants[] = {50001400, 50001500, 50001600, 50001700};
        // Read on the first call and kept, so the tables must be filled before it; later changes
        // to them are not seen.
        static const std::vector<int32_t> units = AllOf(10000000), enemies = AllOf(30000000);
        MtRandom random(seed);
        // From 1 to most, both included, so an index needs 1 taken off. It must not be given 0.
        auto upTo = [&](size_t most) { return 1 + int32_t(random.Rand() % most); };
        auto enemy = [&] { return enemies[size_t(upTo(enemies.size()) - 1)]; };
        auto side = [&] {
            // A copy that units are removed from as they are drawn: no side has the same unit
            // twice, though two sides may share one. It takes at least four units.
            std::vector<int32_t> left = units;
            Units side;
            for (int32_t& unit : side) {
                const auto drawn = left.begin() + upTo(left.size()) - 1;
                unit = *drawn;
                left.erase(drawn);
            }
            return side;
        };
        // Each name is drawn in the order written, and the sides after them. A draw put in between
        // would change the battles that later seeds' numbers stand for.
        const int32_t own = upTo(60), level = upTo(60), giant = giants[upTo(std::size(giants)) - 1];
        const Units law = side(), chaos = side(), rivalLaw = side(), rivalChaos = side();
        SetOwnParty(own, law, chaos);
        switch (seed % 6) {
            case 0:
                // Levels 1 to 7, as own is at most 60, against a second wave of level 60. It
                // replaces the party set above.
                SetOwnParty(1 + own / 10, law, chaos);  // so that some fall, and go on
                return Data::Battle::Quest(seed, {Wave({enemy(), enemy()}, level), Wave({enemy(), enemy(), 30000900, 30001000}, 60)},
                                           upTo(2) - 1);
            case 1:
                return Data::Battle::MorvaQuest(seed, {Wave({giant, giant + 1, giant + 2}, level)}, 0,
                                                Giant(giants[upTo(std::size(giants)) - 1], 20 + upTo(100)));
            case 2: return Data::Battle::Raid(seed, Giant(giant, 20 + upTo(200)));
            case 3: {
                ApiGranwarsfightperiodBattlestart start;
                ApiGranwarsfightperiodBattlestart::Response reply;
                // Only a pointer is stored, so reply must live until GranWars has returned.
                start.response = &reply;
                reply.replace.present = true;
                reply.replace.turn_max = 15;
                reply.replace.own_granskill_id = uint32_t(upTo(3));
                reply.replace.enemy_granskill_id = uint32_t(upTo(3));
                reply.replace.enemy_party_info = PartyOf<NwoGranWarsParty, NwoGranWarsPartyMember>(level, rivalLaw, rivalChaos);
                return Data::Battle::GranWars(start);
            }
            case 4:
                return Data::Battle::Ant(seed, PartyOf<NwoAntParty, NwoAntPartyMember>(own, law, chaos),
                                         PartyOf<NwoAntParty, NwoAntPartyMember>(level, rivalLaw, rivalChaos), uint32_t(upTo(6)), 1);
            default: {
                auto attackers = PartyOf<NwoRodParty, NwoRodPartyMember>(own, law, chaos),
                     defenders = PartyOf<NwoRodParty, NwoRodPartyMember>(level, rivalLaw, rivalChaos);
                attackers.bonus_flag = uint32_t(upTo(3));
                defenders.bonus_flag = uint32_t(upTo(3));
                // Put as far off as the type allows, before Rod is called, so the battle does not
                // depend on the clock.
                Global::localData().temporary->rodExpiredAt = std::numeric_limits<int32_t>::max();
                return Data::Battle::Rod(seed, attackers, defenders, 1, 20, false);
            }
        }
    }
};

}  // namespace Orvane::Battle
