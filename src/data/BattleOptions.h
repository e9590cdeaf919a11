// What the player chose for repeating battles. Every access goes to the local save.
#pragma once

#include "data/LocalSave.h"

namespace Orvane::Data {

// Repeating a quest by itself. This game has it switched off: only its minor choices count.
struct LocalDataReBattleOption {
    enum class SelectionValue { None, One, All };  // stop when so many members have reached their highest level
    static constexpr int PowerSaveFrameRate = 10;

    static constexpr bool enableOption = false;
    static constexpr bool isRetryOnDefeated = false;
    static bool isPowerSave() {
        return !LocalSave::HasKey(LocalSaveKey::ReBattle_PowerSave) || LocalSave::GetBool(LocalSaveKey::ReBattle_PowerSave);
    }
    static void SetPowerSave(bool enable) { LocalSave::SetBool(LocalSaveKey::ReBattle_PowerSave, enable); }
    static SelectionValue maxLevelSetting() { return SelectionValue(LocalSave::GetInt(LocalSaveKey::ReBattle_MaxLevel)); }
    static SelectionValue maxBondLevelSetting() { return SelectionValue(LocalSave::GetInt(LocalSaveKey::ReBattle_MaxBondLevel)); }
    static void SetMaxLevelSetting(SelectionValue value) { LocalSave::SetInt(LocalSaveKey::ReBattle_MaxLevel, int32_t(value)); }
    static void SetMaxBondLevelSetting(SelectionValue value) { LocalSave::SetInt(LocalSaveKey::ReBattle_MaxBondLevel, int32_t(value)); }

    bool isAutoReBattleMode = false;  // of the battle that runs
};

// Starting a quest several times at once.
struct LocalDataTogetherOption {
    static bool enableOption() { return LocalSave::GetBool(LocalSaveKey::ReBattle_Switch); }
    static void SetEnableOption(bool enable) { LocalSave::SetBool(LocalSaveKey::ReBattle_Switch, enable); }
};

}  // namespace Orvane::Data
