// What each category of `BATTLECONDITION` tests. One row of the table in Kinds.cpp says all of it.
#pragma once

#include "battle/conditions/Condition.h"

namespace Orvane::Battle {

constexpr int NoList = 5;
constexpr uint8_t AllParts = 0b11111;

struct ConditionKind {
    bool exists = true;
    int listFrom = NoList;    // the parameters from here on are the list; 0 means none
    uint8_t parts = 0;        // parameters that are conditions, by bit; all five: those that exist, in their order
    uint8_t numberTexts = 0;  // parameters that descriptions show as plain numbers, by bit

    // A kind answers for characters, or for factors and status effects, or for both; a character then answers
    // for what it bears.
    bool (*character)(Condition& condition, Character& character) = nullptr;
    bool (*subject)(Condition& condition, const Subject& subject) = nullptr;
    bool (*skill)(Condition& condition, Skill& skill) = nullptr;
    bool (*battle)(Condition& condition) = nullptr;  // of its own owner, target and action: no or, no not
    bool (*characterData)(Condition& condition, const Data::Character& character) = nullptr;
    std::optional<std::string> (*text)(const Condition& condition, int index) = nullptr;
};

const ConditionKind& KindOf(uint32_t category);  // one that does not exist for unknown categories

}  // namespace Orvane::Battle
