// What there is to tell of a Morva: of one that is there, or of the one that a party would become.
#pragma once

#include "data/Enumerations.h"
#include "data/MorvaForecast.h"

namespace Orvane {

struct NwoMorvaDetailInfo;

struct MorvaSheet {
    enum PartIndex { Main, Law, Chaos, PartCount };
    enum { Attack, Defense, Agility, ValueCount };

    struct Skill {
        enum Look { Hidden, Unknown, OnlyIcon, Known } look = Hidden;
        uint32_t uid = 0;
    };
    struct Part {
        uint32_t characterId = 0;
        std::array<Skill, 4> skills;  // its element blast first
    };
    struct Form {
        std::array<Part, PartCount> parts;
        std::array<std::string, ValueCount> values;
    };
    Form usual;
    std::optional<Form> optional;  // the other one that it can take

    struct Core {
        Element element = Element::None;
        bool isRare = false;
        std::string hp;
        std::optional<float> life;  // how much of its HP is left; none: it is only expected
    };
    std::array<Core, PartCount> cores;
    bool isExpected = false;
    int lowestRank = 0, highestRank = 0;
    std::array<bool, ValueCount> isRaised{};  // by the raid's buff of the day
    bool isHpRaised = false;

    uint32_t GetCharacterId() const { return usual.parts[Main].characterId; }  // whose model it has

    static MorvaSheet Of(const NwoMorvaDetailInfo& morva);
    static MorvaSheet Expect(const Data::MorvaUnits& law, const Data::MorvaUnits& chaos, const Data::Character& leader,
                             const NwoRaidDailyBuff* dailyBuff, int32_t stageRank);
};

// The one that most of them have; undecided when two are as frequent.
Element GetExpectedElement(const Data::MorvaUnits& units);

}  // namespace Orvane
