// The tutorial, step by step.
#pragma once

#include "tables/Record.h"

namespace Orvane {

// Only named numbers, no fields: it needs no accessor, and NamedNumbers() takes it in through
// NUMBERS instead of a line in List.inc.
struct TUTORIALENUMERATION {
    // The triggers go in steps of 1000 from 1000 to 88000, and a range does not pick out one
    // screen: Trigger_Battle_Auto is 20000, but Trigger_Battle_WaitTurnEnd is 71000. After them
    // three groups start again from 0, so a number alone does not give a name: 1 is
    // CharacterCustomize_Symbol, TutorialType_First and TutorialProgressType_Episode1NotCleared.
    // The prefix has to be known first.
    CONSTANTS(NONE = 0, Trigger_Battle_WaitWaveStart = 1000, Trigger_Battle_WaitWaveEnd = 2000, Trigger_Battle_WaitTurnStart = 3000,
              Trigger_Battle_WaitBattleEnd = 4000, Trigger_Battle_NormalAttack = 5000, Trigger_Battle_ClassSkill = 6000,
              Trigger_Battle_CharacterSkill = 7000, Trigger_Battle_ElementBlast = 8000, Trigger_Battle_ReverseRush = 9000,
              Trigger_Battle_ReverseRush_Movement = 10000, Trigger_Battle_ReverseRush_LvSet = 11000, Trigger_Battle_TargetSelection = 12000,
              Trigger_Battle_TargetSelection_Model = 13000, Trigger_Battle_StartFight = 14000, Trigger_Battle_HideBattleOption = 15000,
              Trigger_Battle_EndWave = 16000, Trigger_Battle_ElementSet = 17000, Trigger_Battle_PlayTimeline = 18000,
              Trigger_Battle_AvailabledElementBlast = 19000, Trigger_Battle_Auto = 20000, Trigger_Battle_FirstMode = 21000,
              Trigger_Battle_WaitBattleResult = 22000, Trigger_EditParty_AutoSet = 23000, Trigger_EditParty_ChangeArmy = 24000,
              Trigger_EditTop_CharacterStrengthen = 25000, Trigger_EditTop_SymbolBuild = 26000, Trigger_EditTop_SymbolCreation = 27000,
              Trigger_EditTop_SymbolDisassembly = 28000, Trigger_EditTop_FateBranch = 29000,
              Trigger_CharacterStrengthen_CharacterCard = 30000, Trigger_CharacterStrengthen_StrengthenItemList = 31000,
              Trigger_CharacterStrengthen_StrengthenItemIcon = 32000, Trigger_CharacterStrengthen_CharacterStatus = 33000,
              Trigger_CharacterStrengthen_StrengthenDecide = 34000, Trigger_CharacterStrengthen_WaitStrengthenFinish = 35000,
              Trigger_SymbolBuild_Decide = 36000, Trigger_SymbolBuild_OptionBonus = 37000, Trigger_SymbolBuild_ReturnButton = 38000,
              Trigger_SymbolBuild_WaitBuildFinish = 39000, Trigger_IconList_UnitIcon = 40000, Trigger_IconList_ItemIcon = 41000,
              Trigger_IconList_Tab_Second = 42000, Trigger_Quest_MapIconSelect = 43000, Trigger_Quest_QuestSelect = 44000,
              Trigger_Quest_MainQuestPanel = 45000, Trigger_Quest_WaitMovetoMap = 46000, Trigger_Quest_WaitFeatureReleaseFinish = 47000,
              Trigger_Quest_WaitStartQuest = 48000, Trigger_Quest_HideCharacterSprite = 49000, Trigger_FriendSelect_FriendSelect = 50000,
              Trigger_FriendSelect_Decide = 51000, Trigger_FriendSelect_DisabledPartyChange = 52000, Trigger_GachaResult_Return = 53000,
              Trigger_RaidTop_MorvaSet = 54000, Trigger_RaidCommon_StageInfo = 55000, Trigger_MorvaChange_AutoSet = 56000,
              Trigger_MorvaChange_Decide = 57000, Trigger_MorvaSituation_Decide = 58000, Trigger_RaidPreview_BattleLog = 59000,
              Trigger_RaidPreview_Reward = 60000, Trigger_Common_BottomMenuTab_First = 61000, Trigger_Common_BottomMenuTab_Second = 62000,
              Trigger_Common_ReturnButton = 63000, Trigger_Common_MenuButton = 64000, Trigger_Common_TeamButton = 65000,
              Trigger_Common_QuestButton = 66000, Trigger_AutoSetDialog_Decide = 67000, Trigger_ItemShortageDialog_Decide = 68000,
              Trigger_ConfirmationDialog_Decide = 69000, Trigger_Battle_WaitCommandSelectStart = 70000, Trigger_Battle_WaitTurnEnd = 71000,
              Trigger_Ant_BeginnerCourseSelect = 72000, Trigger_Ant_BattleStart = 73000, Trigger_Ant_TransitionToGacha = 74000,
              Trigger_Gacha_TenContinuousExecute = 75000, Trigger_Gacha_Decide = 76000, Trigger_Common_WaitDialogClose = 77000,
              Trigger_Zenbel_SettingButton = 78000, Trigger_Zenbel_GiveFoodButton = 79000, Trigger_FoodDialog_EnegummyIcon = 80000,
              Trigger_FoodDialog_EnegummyIcon2 = 81000, Trigger_FoodDialog_EnegummyIcon3 = 82000, Trigger_FoodDialog_EnegummyIcon4 = 83000,
              Trigger_FoodDialog_Decide = 84000, Trigger_FoodDialog_WaitClosed = 85000, Trigger_ZenbelList_WaitOpened = 86000,
              Trigger_ZenbelList_WaitClosed = 87000, Trigger_SelectedCharacter_Decide = 88000, CharacterCustomize_Party = 0,
              CharacterCustomize_Symbol = 1, TutorialType_Normal = 0, TutorialType_First = 1, TutorialType_Ant = 2, TutorialType_Zenbel = 3,
              TutorialType_EP2_First = 4, TutorialProgressType_None = 0, TutorialProgressType_Episode1NotCleared = 1);
};

// Has no uid, so nothing in the record keeps phaseId from repeating: several rows can carry the
// same phase, and a row is told apart by its place in the table.
struct TUTORIAL {
    CONSTANTS(NONE = 0);

    // Needs more than 16 bits if it is to hold the numbers of TUTORIALPHASEID, which go up to
    // 700300.
    uint32_t phaseId = 0;
    uint32_t command = 0;
    uint32_t controlId = 0;
    // Has the width of its neighbours, so a swap with one of them would pass the size check below
    // and still misread the rows: the bits of 1.0f, taken as a uint32_t, are 1065353216.
    float startDelay = 0;
    uint32_t progressType = 0;
};
static_assert(sizeof(TUTORIAL) == 20);

struct TUTORIALCOMMAND {
    // Related commands mostly share a ten: PlayScenario = 50 and its variants up to 54 all give 5
    // when divided by CommandDevide = 10. AddFactor_Player3 = 152 lies 2 above Command_AddFactor =
    // 150, so the offset counts players from 0. That row must end before 160, where RemoveFactor
    // begins. Some values have two names: 10 is also Start, 150 also AddFactor_Player1 and 160
    // also RemoveFactor_Player1.
    CONSTANTS(NONE = 0, Start = 10, Finish = 20, ChangeScene = 30, WaitLoadScene = 31, LoadSceneGroup = 40, PlayScenario = 50,
              PlayScenarioFade = 51, PlayScenarioIgnoreMask = 52, PlayScenarioFadeIgnoreMask = 53, PlayScenarioSkippable = 54,
              PlayDialog = 60, PlayDialogCharacterStrengthen = 61, PlayDialogEditPartyNotice = 62, PlayDialogMorvaBattleNotice = 63,
              SaveProgress = 70, SendProgress = 71, SendProgressAnt = 72, SendProgressZenbel = 73, WaitTrigger = 80, WaitTapTrigger = 81,
              BattleStart = 90, BattleStartEpTwo = 91, ChapterTitle = 100, UserCreate = 110, PrologueStart = 120, PrologueClear = 121,
              CallApiLogin = 130, PlayGameTitle = 140, AddFactor_Player1 = 150, AddFactor_Player2 = 151, AddFactor_Player3 = 152,
              AddFactor_Player4 = 153, RemoveFactor_Player1 = 160, RemoveFactor_Player2 = 161, RemoveFactor_Player3 = 162,
              RemoveFactor_Player4 = 163, ProgressBranch_BattleResult_IsWon = 170, SettingQuestId = 180, FirstGacha = 190, Download = 200,
              EnabledTutorialBackEvent = 210, DisabledTutorialBackEvent = 211, ChangeScene_CharacterCustomize = 220,
              WaitLoadScene_QuestFormBattle = 221, WaitFinishedTransition = 230, ProgressBranch_IsRaidHeld = 240,
              ProgressBranch_CheckInvalidParty = 241, CloseCommonDialog = 250, CharacterSelect = 260, SideChangeLock = 270,
              SideChangeUnLock = 271, AutoModeOFF = 280, TutorialSkipGuide = 290, TutorialFinalTimeLine = 300, TutorialGachaResult = 310,
              Wait = 1000, AddObserve_ChangedCurrentScene = 10000, CommandDevide = 10, Command_AddFactor = 150, Command_RemoveFactor = 160);

    uint32_t uid = 0;
    // A uint8_t and not a bool: a byte other than 0 or 1 in a file is still a valid value here,
    // while reading it as a bool would be undefined.
    uint8_t enabledEventSystem = 0;
};
// Five bytes of fields and three of padding, which give the uid of the next row its alignment. Up
// to three more bytes could be added after the last field without this check noticing.
static_assert(sizeof(TUTORIALCOMMAND) == 8);

struct TUTORIALPHASEID {
    // Within a hundred, a suffix counts from 1: QuestPhaseId = 600 makes QuestPhaseId_4 = 603, and
    // division by PhaseIdDevide = 100 gives 6 with 3 left over. The Ep2_ pairs differ:
    // Ep2_GachaPhaseId_2 = 400900 is a whole hundred above 400800. FirstScreenTutorial,
    // AntTutorial and ZenbelTutorial are starts of ranges, as in AntGachaPhaseId = 200000 + 300,
    // but Ep2_FirstScreen names lie from 500200 on. Some values repeat: 90 is both
    // CharacterSelectPhaseId and TutorialStartPhaseId, and 100 has three names.
    CONSTANTS(NONE = 0, CharacterSelectPhaseId = 90, GachaPhaseId = 100, RegisterAccountPhaseId = 200, BattlePhaseId = 300,
              BattlePhaseId_2 = 301, Battle2PhaseId = 302, MorvaBattlePhaseId = 400, EditPartyPhaseId = 500, QuestPhaseId = 600,
              QuestPhaseId_4 = 603, QuestPhaseId_7 = 606, QuestFinishPhaseId = 700, QuestFinishPhaseId_2 = 701, QuestFinishPhaseId_11 = 710,
              HomePhaseId = 800, Final = 900, Finished = 1000, FirstScreenBattlePhaseId = 100100, FirstScreenRaidChangePhaseId = 100200,
              FirstScreenRaidTopPhaseId = 100300, FirstScreenRaidTopPhaseId_2 = 100301, FirstScreenShopPhaseId = 100400,
              FirstScreenGranWarsPhaseId = 100500, FirstScreenGuildPhaseId = 100600, FirstScreenCharacterStrengthenPhaseId = 100700,
              FirstScreenSymbolCreationPhaseId = 100800, SymbolStrengthenPhaseId = 100900, FirstScreenRaidPreviewPhaseId = 101000,
              FirstScreenEditPartyPhaseId = 101100, FirstScreenCharacterAbilityUpPhaseId = 101200,
              FirstScreenCharacterPotentialUpPhaseId = 101300, FirstScreenCharacterRarityUpPhaseId = 101400,
              FirstScreenCharacterSalePhaseId = 101500, FirstScreenFateBranchPhaseId = 101600, FirstScreenSymbolDisassemblyPhaseId = 101700,
              FirstScreenZenbelAllocateSkillPhaseId = 101800, FirstScreenZenbelSetAbilityPhaseId = 101900,
              FirstScreenZenbelPotentialUpPhaseId = 102000, EP2_Finished = 400700, Ep2_GachaPhaseId = 400800, Ep2_GachaPhaseId_2 = 400900,
              Ep2_BattlePhaseId = 401000, Ep2_BattlePhaseId_2 = 401100, Ep2TypeChangeNotifyPhaseId = 500100,
              Ep2_FirstScreenPlayerDetailPhaseId = 500200, Ep2_FirstScreenTutorialGuideDialogPhaseId = 500300,
              Ep2_FirstScreenEditPartyPhaseId = 500400, Ep2_FirstScreenCharacterStrengthenPhaseId = 500500,
              Ep2_FirstScreenCharacterAbilityUpPhaseId = 500600, Ep2_FirstScreenCharacterPotentialUpPhaseId = 500700,
              Ep2_FirstScreenCharacterRarityUpPhaseId = 500800, Ep2_FirstScreenCharacterSalePhaseId = 500900,
              Ep2_FirstScreenSymbolCreationPhaseId = 501000, Ep2_FirstScreenSymbolStrengthenPhaseId = 501100,
              Ep2_FirstScreenFateBranch1PhaseId = 501200, Ep2_FirstScreenFateBranch2PhaseId = 501300,
              Ep2_FirstScreenRaidTopPhaseId = 501400, Ep2_FirstScreenRaidMemberSelectPhaseId = 501500, Ep2_FirstScreenShopPhaseId = 501600,
              Ep2_FirstScreenSkipPhaseId = 501700, Ep2_FirstScreenBattle1PhaseId = 501800, Ep2_FirstScreenBattle2PhaseId = 501900,
              Ep2_FirstScreenRaidBattlePhaseId = 502000, Ep2_FirstScreenQuestTopPhaseId = 502100,
              Ep2_FirstScreenMorvaEditPartyPhaseId = 502200, Ep2_FirstScreenEditPartyNoticePhaseId = 502300,
              Ep2_FirstScreenTrainingPavilionPhaseId = 502400, Ep2_FirstScreenMorvaBattleNoticePhaseId = 502500,
              Ep2_FirstScreenExpTicketPhaseId = 502600, Ep2_FirstScreenStarScrollPhaseId = 502700,
              Ep2_FirstScreenStackEnemyPhaseId = 502800, Ep2_FirstScreenSymbolFragmentPhaseId = 502900,
              Ep2_FirstScreenRodBattleTopPhaseId = 503000, Ep2_FirstScreenRodBattlePrepareTimePhaseId = 503100,
              Ep2_FirstScreenRodBattleDefenseSettingPhaseId = 503200, Ep2_FirstScreenRodBattlePlayTimePhaseId = 503300,
              Ep1_PrologueBattle1PhaseId = 600100, Ep1_PrologueBattle2PhaseId = 600200, Ep1_Scenario1PhaseId = 600300,
              Ep1_Scenario2PhaseId = 600400, Ep1_Scenario3PhaseId = 600500, Ep1_Scenario4PhaseId = 600600, AntGachaPhaseId = 200300,
              Ep2_FirstHeroFateBranchPhaseId = 700100, Ep2_FirstHeroFateBranchPhaseId_2 = 700200, Ep2_FirstScreenTypeBoostPhaseId = 700300,
              PhaseIdDevide = 100, FirstScreenTutorial = 100000, AntTutorial = 200000, ZenbelTutorial = 300000, TutorialStartPhaseId = 90,
              UserCreateAfterPhaseId = 100, PrologueLastPhase = 4);

    uint32_t uid = 0;
    // Must stay 64 bits wide and aligned to 8, which puts it at offset 8 with four bytes of
    // padding after uid. As a uint32_t it would move to offset 4, pull the fields after it forward
    // and shrink the record to 28 bytes.
    uint64_t shiftSize = 0;
    uint32_t mainPhase = 0;
    // This and the next two fields start as 0, which is NONE among the constants above and so
    // names no phase.
    uint32_t phaseIdAfterProgressReport = 0;
    uint32_t interruptedPhaseId = 0;
    uint32_t interruptedReturnPhaseId = 0;
    // One byte is enough for the TutorialType_ numbers of TUTORIALENUMERATION, which end at 4.
    uint8_t tutorialType = 0;
    uint8_t hookBackKeyEvent = 0;
};
// 4 bytes of uid and 4 of padding, 8 of shiftSize, 16 for the four uint32_t, 2 for the last two
// fields and 6 of padding make 40. The padding at the end keeps shiftSize aligned in the next row
// too.
static_assert(sizeof(TUTORIALPHASEID) == 40);

// Has no uid, so TableRows::Find has nothing to go by here; whoever wants the row of a trigger has
// to compare the index fields.
struct TUTORIALTRIGGER {
    CONSTANTS(None = 0);

    uint32_t triggerIndex = 0;
    // Signed, unlike triggerIndex: a comparison of the two without a cast would turn a negative
    // value into a large positive one.
    int32_t duplicateIndex = 0;
    float autoFinishTime = 0;
    float maskRadius = 0;
};
static_assert(sizeof(TUTORIALTRIGGER) == 16);

struct TUTORIALHELPDIALOG {
    CONSTANTS(None = 0);

    TableText spriteName;
    // This, text and nextPage are numbers, not TableText, whatever the names suggest. Of the
    // fields here only spriteName leads to characters directly.
    int32_t title = 0;
    int32_t text = 0;
    int32_t nextPage = 0;
    // Sixteen bits, so 65535 is the highest value. It comes last, after the four-byte fields, and
    // leaves two bytes of padding up to 20.
    uint16_t sortId = 0;
};
static_assert(sizeof(TUTORIALHELPDIALOG) == 20);

struct TUTORIALBATTLEDATA {
    // The numbers start at 2, so the record has no name for 0 or 1, and none that means nothing
    // was chosen.
    CONSTANTS(Ep2_TutorialBattle_First = 2, Ep2_TutorialBattle_Second = 3);

    TableText path;
};
// The size does not depend on how long the path is, because the characters lie in TextPool. A view
// taken from path stays valid when the table is reloaded or the row is gone.
static_assert(sizeof(TUTORIALBATTLEDATA) == 4);

namespace Accessor {
// The objects are defined in TableList.cpp. Only TUTORIALCOMMAND and TUTORIALPHASEID have a uid
// and so a KeyedTable; a change of template here needs the same change of Kind in List.inc, and a
// keyed record needs its uid.
extern const RowTable<TUTORIALBATTLEDATA> TutorialBattleData;
extern const KeyedTable<TUTORIALCOMMAND> TutorialCommand;
extern const RowTable<TUTORIALHELPDIALOG> TutorialHelpDialog;
extern const KeyedTable<TUTORIALPHASEID> TutorialPhaseId;
extern const RowTable<TUTORIALTRIGGER> TutorialTrigger;
extern const RowTable<TUTORIAL> Tutorial;
}  // namespace Accessor

}  // namespace Orvane
