// The other players: named people with units and habits of their own. What they did meanwhile follows from the
// clock and from who they are, so nothing is kept and nothing runs: it is worked out whenever somebody asks.
#pragma once

#include "sample/Player.h"

namespace Orvane::Sample {

struct Person {
    struct Unit {
        uint32_t unit = 0;
        int32_t level = 0, rarity = 0;
        uint32_t weapon = 0, soul = 0;
    };

    int64_t GetLastLogin() const;
    bool IsAwake(int64_t at) const;

    Text name, comment;
    int32_t rank = 0;
    int32_t wakesAt = 0, sleepsAt = 0;  // hours of the day
    std::vector<Unit> units;            // the one they are known by first
};

constexpr uint32_t FirstPerson = 300000001;  // their player numbers

const std::vector<Person>& People();  // the first ones; sample/Rivals.h knows the others
NwoCharacter MakeUnit(const Person::Unit& source);
Maybe<NwoSymbol> MakeSymbol(uint32_t id, int32_t ownerLevel);  // nothing for 0
NwoSupportUser GetSupport(const Player& player, uint32_t profileId);
List<NwoSupportUser> GetSupports(const Player& player);  // who may help now
NwoFriendProfile GetProfile(const Player& player, uint32_t profileId);
int32_t GetPicture(const Player& player);  // the character that stands for the player
void Say(Chat& chat, const std::string& room, uint32_t who, int64_t at, std::string text, int32_t type = 1, std::string option = "");
// In a player's name.
void Say(Chat& chat, const std::string& room, const Player& player, std::string text, int32_t type, std::string option);

// The same for the same words, and like chance for others.
template <class... Words>
uint64_t Draw(Words... words) {
    uint64_t state = 0x9E3779B97F4A7C15;
    auto mix = [&](uint64_t word) {
        state = (state ^ word) * 0xBF58476D1CE4E5B9;
        state ^= state >> 29;
        state *= 0x94D049BB133111EB;
        state ^= state >> 32;
    };
    (mix(uint64_t(words)), ...);
    return state;
}

}  // namespace Orvane::Sample
