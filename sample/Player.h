// A player as the sample game's server keeps them, and what happens to what they own.
#pragma once

#include "core/Json.h"
#include "data/BattleEnumerations.h"
#include "engine/Clock.h"
#include "net/api/Quest.h"
#include "net/api/User.h"
#include "sample/Raids.h"
#include "sample/Server.h"

#include <any>

namespace Orvane::Sample {

constexpr uint32_t FreePoints = 100000002, PaidPoints = 100000003, Coins = 100000004, HoneyCake = 700000001, OatBiscuit = 700000002;

int64_t Now();  // the game's own time (sample/Game.h); tests stop the clock for the client and its server alike
constexpr int64_t Hour = 3600, Day = 24 * Hour, Week = 7 * Day;

// The player's account at the maker, which moves the data to other devices as well.
struct MakerAccount {
    std::string id, password;
    std::string oneTimePassword;  // none: it asks for none
};

// What a client does about a refusal.
constexpr int32_t ReturnToTitle = 1, ShowError = 9, LeftToCaller = 1003;  // the last one without the error's number

// Thrown by an answer that refuses its request.
struct Refusal {
    int32_t result;
    int32_t control = LeftToCaller;
    const char* text = "";
    int32_t title = 1234;  // "Error"
};

// What a player may come to without any fault: told in plain words.
[[noreturn]] inline void Refuse(int32_t result, const char* text) {
    constexpr int32_t CannotContinue = 1070;
    throw Refusal{result, LeftToCaller, text, CannotContinue};
}

inline NwoItem MakeItem(uint32_t id, int64_t num) {
    NwoItem item;
    item.category = int32_t(id / 100000000);
    item.item_id = id;
    item.num = num;
    return item;
}

// What somebody has got, in the lists by which replies tell it.
struct Gains {
    List<NwoItem> items, newItems;  // with all that they now have of each
    List<NwoSymbol> symbols;
    List<NwoCharacter> units;
    List<NwoCharacterBase> bases;
    List<uint32_t> knownUnits, knownSymbols;
    List<NwoZenbel> zenbels;

    // Some replies have no room for units and Zenbels: what they are about gives none.
    template <class Reply>
    void Tell(Reply& reply) {
        auto& insert = reply.insert;
        reply.update.present = insert.present = true;
        reply.update.item_list = std::move(items);
        insert.item_list = std::move(newItems);
        insert.symbol_list = std::move(symbols);
        insert.known_symbol_id_list = std::move(knownSymbols);
        if constexpr (requires { insert.character_list; }) {
            insert.character_list = std::move(units);
            insert.character_base_list = std::move(bases);
            insert.known_character_id_list = std::move(knownUnits);
        }
        if constexpr (requires { insert.zenbel_list; }) insert.zenbel_list = std::move(zenbels);
    }
};

// What a battle taught those who fought in it.
struct Lessons {
    List<NwoCharacter> units;
    List<NwoCharacterBase> bases;
    List<NwoCharacterGetBondPoint> bonds;
    List<NwoItem> rewards;  // of the bonds

    template <class Reply>
    void Tell(Reply& reply) {
        reply.replace.present = reply.update.present = true;
        reply.replace.bond_reward_list = std::move(rewards);
        reply.replace.character_get_bond_point_list = std::move(bonds);
        reply.update.character_list = std::move(units);
        reply.update.character_base_list = std::move(bases);
    }
};

// The battle that a player has begun, or ended last. There is never more than one, whatever its mode.
//
//     player->LeaveOpenBattle();                                      // whose start was lost: what it took comes back first
//     …                                                               // may they fight, and can they pay?
//     player->Begin({.type = BattleType::Rod, .id = rival, .key = key});
//
//     const auto battle = player->End(BattleType::Rod, request.opponent_user_id);    // finished, retired or cancelled
//     if (!battle) Refuse(Api::ERROR_TIME_LIMIT_EXPIRED, "This battle is over already.");
//
// The login offers it again to a client that was interrupted.
struct OpenBattle {
    BattleType type = BattleType::Quest;
    uint32_t id = 0;  // 0: the next number
    bool isOver = true;
    bool hasBegun = false;  // the client has come back to it after an interruption: its start was not lost
    int32_t key = 0;  // seals the report of a battle between players
    int32_t raidStamina = 0;
    int32_t giant = 0;  // of a raid
    uint32_t quest = 0;
    int32_t party = 0, side = 0;
    int32_t runs = 1;  // paid and rewarded at once
    int32_t stamina = 0;  // that its start has taken, and what else
    List<NwoItem> price = {};
    int32_t continueKey = 0, paidKey = 0, continues = 0;  // the next one, and the last
    uint32_t helper = 0, npc = 0;  // a player's number, or a row of the quest's own helpers
    int32_t helperElement = 0;
    List<int32_t> law = {}, chaos = {};  // who fights, by their places
    List<NwoQuestWave> waves = {};       // with what they carry
};

// What a feature remembers of a player, in a record of its own. The server's file keeps it under its name.
struct PartType {
    std::string name;
    const TypeInfo* type;
    const void* (*at)(const std::any& part);
};

struct Player;

// What is no item, such as an attack or a held rival, goes back by its mode's own function.
//
//     static const GivesBack attacks(BattleType::Rod, [](Player& player, const OpenBattle&) { ++league(player).attacksLeft; });
struct GivesBack {
    GivesBack(BattleType type, void (*giveBack)(Player& player, const OpenBattle& battle));
};

struct Player {
    std::string ToJson();  // as the server's file has it

    std::string GetNumber() const { return std::to_string(state.user_data.profile_id); }
    std::string GetChatAccount() const { return GetNumber() + "@chat.orvane.example"; }
    std::string GetFriendRoom(uint32_t other) const {
        const auto [lower, higher] = std::minmax(other, state.user_data.profile_id);
        return "F" + std::to_string(lower) + ":" + std::to_string(higher);
    }

    const NwoCharacter& SetGender(uint32_t gender);  // answers the hero, who is the first unit

    int64_t Count(uint32_t itemId) const;
    NwoItem Spend(uint32_t itemId, int64_t num);  // answers what is left of it, which replies tell; refuses when there is too little
    // An item, a symbol, a unit or a Zenbel; the rarity is the unit's.
    void Give(uint32_t itemId, int64_t num, Gains& gains, int32_t rarity = 0);

    int64_t CountGems() const { return Count(FreePoints) + Count(PaidPoints); }
    void SpendGems(int64_t num, List<NwoItem>& told);  // free ones first

    // How many more there is room for: below 0 when there are too many already.
    int64_t GetRoomForUnits() const;
    int64_t GetRoomForSymbols() const;
    int64_t GetRoomForZenbels() const;
    bool HasRoomFor(uint32_t itemId, int64_t num) const;

    static constexpr int32_t MaxRaidStamina = 4;
    int32_t GetMaxStamina() const;
    int32_t GetStamina() const;
    int32_t GetRaidStamina() const;
    void AddStamina(int32_t change);
    void AddRaidStamina(int32_t change);
    void AddExperience(int32_t points);                    // of the player; a new rank fills the stamina bar
    void AddExperience(NwoCharacter& unit, int32_t points) const;  // until its stars allow no higher level

    // A unit of the battle's own level gains about one in each run. What the party's symbols and Zenbel promise counts, and
    // a campaign's bonus, in thousandths.
    Lessons Learn(std::initializer_list<const List<int32_t>*> sides, int32_t level, int32_t runs, Gains& gains, int32_t party = 0,
                  int32_t bonus = 0, int32_t bonds = 1);
    void UpdateStrengths();  // what units, symbols and Zenbels are worth, as party screens show it
    void UpdateStrengths(NwoParty& party) const;

    // Whoever begins a battle has never come to one that is still open: the answer to its start was lost. What that one
    // has taken goes back.
    void LeaveOpenBattle();
    OpenBattle& Begin(OpenBattle started);
    std::optional<OpenBattle> End(BattleType type, uint32_t id);  // none: it is over already, or another one is open
    std::optional<OpenBattle> End(BattleType type) { return End(type, battle.id); }
    bool IsIn(BattleType type, uint32_t id) const { return !battle.isOver && battle.type == type && battle.id == id; }

    const NwoQuestInfo* FindQuest(uint32_t questId) const;
    bool HasCleared(uint32_t questId) const;
    const NwoParty* FindParty(int32_t number) const;
    NwoParty* FindParty(int32_t number) { return const_cast<NwoParty*>(std::as_const(*this).FindParty(number)); }

    std::string uuid;
    std::string token;
    std::string chatPassword;
    std::string authKey;  // of the current login
    ApiUserLogin::Replace state;
    int32_t lastUnit = 0, lastSymbol = 0;  // their numbers are never given twice
    uint32_t lastBattle = 0;               // nor this one's
    std::vector<uint32_t> friends;  // who follow each other
    std::vector<uint32_t> followed;  // who have not followed back
    int32_t companion = 0;               // the unit that the tutorial gave
    bool keepsFirstParty = false;        // although the tutorial forms one: not stored
    std::vector<uint32_t> readOpenings;  // of special quests
    std::vector<NwoTowerInfo> towers;
    OpenBattle battle;
    RaidProgress raids;
    std::string transferPassword;
    int64_t transferPasswordEnd = 0;
    MakerAccount makerAccount;
    std::string transferSession, credential;  // the latter until the one-time password has come
    Map<std::string, JsonValue> parts;  // of features, as they were read
    mutable std::map<std::string, std::pair<const PartType*, std::any>> usedParts;
    std::string saved;  // all of the above
};

inline uint32_t Self(const Player& player) { return player.state.user_data.profile_id; }  // the player's number among everybody's

//     static const Part<Garden> garden("garden");
//     ++garden(*player).flowers;
template <class T>
class Part {
public:
    explicit Part(std::string name)
        : part{std::move(name), &Described::Of<T>::type, [](const std::any& value) -> const void* { return std::any_cast<T>(&value); }} {}
    T& operator()(Player& player) const { return Of(player); }
    const T& operator()(const Player& player) const { return Of(player); }

private:
    T& Of(const Player& player) const {
        auto& [type, value] = player.usedParts[part.name];
        if (!value.has_value()) {
            type = &part;
            T read;
            if (const JsonValue* kept = player.parts.Find(part.name)) JsonMapper::Read(kept->text, &read, *part.type);
            value = std::move(read);
        }
        return *std::any_cast<T>(&value);
    }

    const PartType part;
};

List<int32_t> GetPlaces(const List<NwoPartyMember>& side);  // who stands at each place of a side, or 0
uint32_t GetElement(const NwoCharacter& unit);  // the hero's can be chosen
List<uint32_t> GetStrengths(const NwoCharacter& unit);
List<uint32_t> GetStrengths(const NwoSymbol& symbol);
uint32_t GetStrength(const NwoZenbel& zenbel);
int32_t GetTotalExperience(const NwoCharacter& unit, int32_t level);  // at which it reaches the level

}  // namespace Orvane::Sample
