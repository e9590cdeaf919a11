// Sounds and the sheets that hold them.
#pragma once

#include "core/Ordered.h"
#include "tables/Record.h"

namespace Orvane {

// One playable sound. It points to its sheet by number and carries its mixer category as text,
// whereas SOUNDCUESHEET does the reverse: there cueSheet is text and category a number. Fields of
// the same name in the two records can't be compared directly.
struct SOUNDCUE {
    // Ids fall into ranges: SE names start at 1000000, Sys names at 2000000 and BGM names at
    // 10000000. For BGM the id is the number in the name times 1000, so BGM_bgm_battle_10101 is
    // 10101000. The VCS ids don't follow that rule and need their explicit values. The list is not
    // sorted, with Se_gvgwin = 1000026 standing after SE_bgmtrigger = 1001069, so look through the
    // whole list before giving out a new number.
    CONSTANTS(
        INVALID = 0, SE_ButtonTapDefault = 1000000, SE_error = 1000004, SE_popup = 1000005, SE_cursormove = 1000006, SE_count = 1000007,
        SE_Statusup = 1000008, SE_BattleStart = 1000009, SE_TitleTap = 1000010, SE_openmenu = 1000011, SE_closemenu = 1000012,
        SE_partychange = 1000013, SE_PartyLeave = 1000014, SE_Mrvborn = 1000015, SE_Openplace = 1000017, Se_1streward = 1000018,
        Se_putstamp = 1000019, SE_StatusupShort = 1000021, SE_SendChat = 1000022, SE_NewChat = 1000023, SE_RewardGet = 1000033,
        SE_Routeopen = 1000041, SE_Zoom = 1000042, SE_ItemGet = 1000043, SE_StarGemGet = 1000044, SE_GachaPageChange = 1000045,
        SE_Lock = 1000046, SE_SymbolMake = 1000047, SE_SymbolLevelUp = 1000048, SE_TolmekCorporateIdentity = 1000049,
        SE_SPMissionComplete = 1000050, SE_SPMissionCompleteStamp01 = 1000051, SE_SPMissionCompleteStamp02 = 1000052,
        SE_MorvaAppearBeginNormal = 1000053, SE_MorvaAppearBeginZodiac = 1000054, SE_MorvaAppearShowName = 1000055,
        SE_MorvaAppearBeginVG = 1000056, SE_success = 1000057, SE_greatSuccess = 1000058, SE_superSuccess = 1000059,
        SE_MorvaResult = 1000060, SE_Symbol_Option = 1000061, SE_GachaLuckyChance = 1000062, SE_GachaNormalResult = 1000063,
        SE_GachaGoodResult = 1000064, SE_Achievement = 1000068, SE_Sell = 1000069, SE_Fragment = 1000070, SE_Leave = 1000071,
        SE_VG_Appear01 = 1000076, SE_VG_Appear02 = 1000077, SE_TurnStart = 1001000, SE_CommandSelection = 1001001, SE_SkillUnlock = 1001002,
        SE_ElementBlastUnlock = 1001003, SE_ReverseRushLevelMax = 1001004, SE_ElementGain = 1001005, SE_CommandDetermination = 1001008,
        SE_Victory = 1001009, SE_Lose = 1001010, SE_Retreat = 1001011, SE_Flame = 1001012, SE_Frostbite = 1001014, SE_Paralysis = 1001015,
        SE_Dizziness = 1001016, SE_Poison = 1001017, SE_Sleepiness = 1001018, SE_ElementBlock = 1001019, SE_FatalWound = 1001021,
        SE_ActionCancel = 1001022, SE_Heal = 1001024, SE_Buff = 1001025, SE_Debuff = 1001026, SE_OnGLineOver = 1001028, SE_Drop = 1001029,
        SE_SoulSymbol1 = 1001045, SE_SoulSymbol2 = 1001046, SE_CountDrop = 1001047, SE_Voltage = 1001048, SE_RareDrop = 1001051,
        SE_bgmtrigger = 1001069, Se_gvgwin = 1000026, Se_gvglose = 1000027, Se_gvgphasestart = 1001052, Se_gvgposition = 1001053,
        Se_gvggranskill00 = 1001054, Se_gvggranskill01 = 1001055, Se_gvgdefeaticon00 = 1001056, Se_gvgdefeaticon01 = 1001057,
        Se_gvgdefeaticon02 = 1001058, Se_gvgdefeaticon03 = 1001059, Se_gvgdefeaticon04 = 1001060, Se_gvgdefeaticon05 = 1001061,
        Se_gvgdefeatcutin = 1001062, Se_gvgpoint = 1001063, Se_gvgbattle = 1001064, Se_gvginfo = 1001065, Se_gvgreward00 = 1001066,
        Se_gvgscorebonus = 1001067, Se_gvgreward01 = 1001068, SE_AntBattleResultWin = 1006000, SE_AntBattleResultDraw = 1006001,
        SE_AntBattleResultLose = 1006002, SE_AntBattleResultElementCount = 1006003, SE_AntBattleResultFix = 1006005,
        SE_AntSeriesOfBattleResultFix = 1006006, SE_AntBonusCardSelectStart = 1006007, SE_AntBonusCardShuffle = 1006008,
        SE_AntBonusCardSelect = 1006009, SE_AntPrePlayerBattleStart = 1006010, SE_AntBonusCard = 1006011,
        SE_AntBattleResultDecisiveWin = 1006012, SE_AntBattleResultOverwhelmingWin = 1006013, SE_AntBattleResultPerfectWin = 1006014,
        SE_AntNewRecord = 1006015, SE_AntBattleResultPartyIn = 1006016, SE_AntBattleResultDefeat = 1006017,
        SE_AntBattleResultSurvivor = 1006018, SE_AntBattleResultTurnCount = 1006019, SE_AntRecordOpen = 1006021,
        SE_AntNewRecordStamp = 1006022, SE_AntResultWin = 1006023, SE_AntResultLose = 1006024, SE_AntResultDraw = 1006025,
        SE_BattleEnd = 1006026, SE_AntBattleResultArrow = 1006020, SE_ReverseRushAbility = 1007000, SE_Complete = 1007012,
        SE_ZenbelEquip = 1007016, SE_RodMatchStart = 1008000, SE_RodBattleStart = 1008001, SE_RodFlagActivate = 1008002,
        SE_RodBattleWin = 1008003, SE_RodBattleDraw = 1008004, SE_RodBattleLose = 1008005, SE_RodDefeat1 = 1008006, SE_RodDefeat2 = 1008007,
        SE_RodDefeat3 = 1008008, SE_RodPoint = 1008009, SE_RodMatchWin = 1008010, SE_RodMatchDraw = 1008011, SE_RodMatchLose = 1008012,
        SE_RodScoreGauge = 1008013, SE_RodLeagueUp = 1008014, SE_RodLeagueDown = 1008015, SE_RodLeagueHold = 1008016,
        SysAwardDaily00 = 2000000, SysAwardDaily01 = 2000001, SysAwardCumulative00 = 2000002, SysAwardCumulative01 = 2000003,
        SysAwardLimited00 = 2000004, SysAwardLimited01 = 2000005, SysAwardGetCumulative00 = 2000006, SysAwardGetCumulative01 = 2000007,
        SysAwardGetCumulative02 = 2000008, SysAwardGetDaily00 = 2000009, SysAwardGetDaily01 = 2000010, SysAwardGetLimited00 = 2000011,
        SysAwardGetLimited01 = 2000012, EP2SysAwardDaily00 = 2000013, EP2SysAwardDaily01 = 2000014, EP2SysAwardCumulative00 = 2000015,
        EP2SysAwardCumulative01 = 2000016, EP2SysAwardGetCumulative01 = 2000017, EP2SysAwardGetCumulative00 = 2000018,
        EP2SysAwardLimited00 = 2000019, EP2SysAwardLimited01 = 2000020, EP2SysAwardGetCumulative02 = 2000021,
        EP2SysAwardGetDaily00 = 2000022, EP2SysAwardGetDaily01 = 2000023, EP2SysAwardGetLimited00 = 2000024,
        EP2SysAwardGetLimited01 = 2000025, SysBringupParty00 = 2001000, SysBringupParty01 = 2001001, SysBringupCharacter00 = 2001002,
        SysBringupCharacter01 = 2001003, SysBringupSymbol00 = 2001004, SysBringupSymbol01 = 2001005, SysBringupZenbel00 = 2001006,
        SysBringupZenbel01 = 2001007, EP2SysBringupCharacter00 = 2001008, EP2SysBringupCharacter01 = 2001009, SysShopSymbol00 = 2003000,
        SysShopSymbol01 = 2003001, SysShopExchange00 = 2003002, SysShopExchange01 = 2003003, SysShopCashPoint00 = 2003004,
        SysShopCashPoint01 = 2003005, SysShopIncrease00 = 2003006, SysShopIncrease01 = 2003007, BGM_bgm_system_10000 = 10000000,
        BGM_bgm_system_10001 = 10001000, BGM_bgm_system_10002 = 10002000, BGM_bgm_system_10003 = 10003000, BGM_bgm_system_10004 = 10004000,
        BGM_bgm_system_10005 = 10005000, BGM_bgm_system_10006 = 10006000, BGM_bgm_system_10007 = 10007000, BGM_bgm_system_10008 = 10008000,
        BGM_bgm_system_10010 = 10010000, BGM_bgm_system_10020 = 10020000, BGM_bgm_battle_10100 = 10100000, BGM_bgm_battle_10101 = 10101000,
        BGM_bgm_battle_10102 = 10102000, BGM_bgm_battle_10103 = 10103000, BGM_bgm_battle_10106 = 10106000, BGM_bgm_battle_10153 = 10153000,
        BGM_bgm_event_10200 = 10200000, BGM_bgm_event_10201 = 10201000, BGM_bgm_event_10202 = 10202000, BGM_bgm_event_10203 = 10203000,
        BGM_bgm_event_10204 = 10204000, BGM_bgm_event_10205 = 10205000, BGM_bgm_event_10206 = 10206000, BGM_bgm_event_10210 = 10210000,
        BGM_bgm_event_10211 = 10211000, BGM_bgm_event_10212 = 10212000, BGM_bgm_event_10213 = 10213000, BGM_bgm_event_10214 = 10214000,
        BGM_bgm_event_10217 = 10217000, BGM_bgm_event_10218 = 10218000, BGM_bgm_event_10223 = 10223000, BGM_bgm_event_10234 = 10234000,
        BGM_bgm_event_10236 = 10236000, BGM_bgm_event_10243 = 10243000, BGM_bgm_battle_20101 = 20101000, BGM_bgm_battle_20102 = 20102000,
        BGM_bgm_battle_20103 = 20103000, BGM_bgm_battle_20105 = 20105000, BGM_bgm_event_20200 = 20200000, BGM_bgm_jingle_90000 = 90000000,
        BGM_bgm_jingle_90001 = 90001000, BGM_bgm_jingle_90002 = 90002000, BGM_bgm_jingle_90010 = 90010000, VCS_100018_02_0602 = 100182646,
        VCS_100102_12_0602 = 101025642, VCS_100107_01_0602 = 101071600);

    uint32_t uid = 0;
    TableText cue;
    // Separate from uid, and signed. Code that needs one of the two must not take the other, since
    // nothing in the types tells them apart beyond the sign.
    int32_t cueID = 0;
    // A number and not the sheet's name; to get from a cue to its text name, the sheet's own row
    // has to be looked up.
    uint32_t cueSheet = 0;
    TableText category;
};
static_assert(sizeof(SOUNDCUE) == 20);

// Lookups by cue name, for callers that hold the text of a cue and not its uid. GetCategoryName
// returns a reference to a set of string views: the caller does not own the set, and the views do
// not own their characters, so copy the text into strings if it has to outlive the table.
template <>
struct OwnOperations<SOUNDCUE> {
    // Gives null when no cue has this name, which is the result IsRegistered tests, so check the
    // pointer before reading from it.
    const SOUNDCUE* TryGetCueData(std::string_view cue) const;
    // Does the whole lookup and throws the result away. A caller that also wants the row should
    // call TryGetCueData once and test for null instead of searching twice.
    bool IsRegistered(std::string_view cue) const { return TryGetCueData(cue) != nullptr; }
    // The mixer's categories that belong to music (0), effects (1) or voices (2).
    const OrderedSet<std::string_view>& GetCategoryName(int soundCategory) const;
    void LoadTableAdditive() const;
};

struct SOUNDCUESHEET {
    // Sheet ids share numbers with cues: 1000000 is se_system here and SE_ButtonTapDefault in
    // SOUNDCUE, and 1006000 is both se_ant and SE_AntBattleResultWin. An id passed to the wrong
    // table can therefore find a real but unrelated row instead of failing. INVALID is 0 in both.
    CONSTANTS(INVALID = 0, se_system = 1000000, se_common_b = 1001000, se_adv = 1002000, se_ant = 1006000);

    uint32_t uid = 0;
    TableText cueSheet;
    // A number, where SOUNDCUE::category is text, so it can't be looked up in the set that
    // GetCategoryName returns.
    int32_t category = 0;
    int32_t loadOption = 0;
    TableText Path;
};
static_assert(sizeof(SOUNDCUESHEET) == 20);

// Finds sheets by name. Both lookups report a miss through an ordinary value and not through a
// pointer, so callers must compare the result before they use it.
template <>
struct OwnOperations<SOUNDCUESHEET> {
    // The failure value equals SOUNDCUESHEET::INVALID, which makes that name the clearest thing to
    // compare with.
    uint32_t GetUid(std::string_view cueSheet) const;               // 0: there is none
    // The view does not own its text, and a string_view promises no terminating zero, so build a
    // std::string from it before joining paths or calling a function that takes a C string.
    std::string_view GetBuildInPath(std::string_view cueSheet) const;  // empty: the default folder
    void LoadTableAdditive() const;
};

// Names files by text only. It has neither a uid nor a link to SOUNDCUESHEET, so the file name is
// the only thing a row can be matched by.
struct SOUNDAUTODELETELIST {
    TableText fileName;
};
// With a single TableText inside, this also fixes the size of TableText itself at four bytes. The
// sizes asserted for the other records count on that: SOUNDCUE, for instance, is five fields of
// four bytes, 20 in all. If TableText grew, this would be the simplest assertion to read first.
static_assert(sizeof(SOUNDAUTODELETELIST) == 4);

namespace Accessor {
// The list of files is a RowTable because its rows have no uid; cues and sheets have one and are
// keyed. All three are declared const, so code that includes this header can read them but can't
// assign to them.
extern const RowTable<SOUNDAUTODELETELIST> SoundAutoDeleteList;
extern const KeyedTable<SOUNDCUESHEET> SoundCueSheet;
extern const KeyedTable<SOUNDCUE> SoundCue;
}  // namespace Accessor

}  // namespace Orvane
