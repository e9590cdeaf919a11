#include "data/LocalData.h"

#include "PlayerFixture.h"
#include "core/Global.h"
#include "data/AntMission.h"
#include "data/CharacterUsageChecker.h"
#include "data/DataGuild.h"
#include "data/DataItem.h"
#include "data/DataRod.h"
#include "data/DataUtility.h"
#include "data/GlobalGranWarsData.h"
#include "data/ItemUtility.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/SortData.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "data/TutorialGachaData.h"
#include "data/TutorialSystemManager.h"
#include "data/Zenbel.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/api/Ant.h"
#include "net/api/Home.h"
#include "net/api/User.h"
#include "net/records/Ant.h"
#include "net/records/GranWars.h"
#include "net/records/Guild.h"
#include "net/records/Item.h"
#include "tables/Character.h"

using namespace Orvane;
using namespace Orvane::Data;

using PlayerData = PlayerFixture;

TEST_F(PlayerData, ItemsHoldTheServersNumber) {
    LocalData& local = LocalData::Instance();
    local.UpdateItemDataList({{.item_id = ItemId::Sulmet, .num = 500}, {.item_id = 600000001, .num = 3}});
    auto held = *local.items.Find(600000001);
    local.UpdateItemData({.item_id = 600000001, .num = 8});
    EXPECT_EQ(held->num, 8);  // whoever holds it sees the change
    local.UpdateItemData({.item_id = 600000001, .num = 0});
    EXPECT_FALSE(local.items.Contains(600000001));
    EXPECT_EQ(ItemUtility::GetItemCount(600000001), 0);
    EXPECT_EQ(ItemUtility::GetGameCurrency(), 500);
    local.ReplaceItemDataAll({});
    EXPECT_EQ(ItemUtility::GetGameCurrency(), 0);
}

TEST_F(PlayerData, SymbolsGrowAndAreCounted) {
    LocalData& local = LocalData::Instance();
    NwoSymbol record{.user_symbol_id = 5,
                     .symbol_id = 200000001,
                     .level = 3,
                     .option_bonus_list = {{1, false, 15}, {1, true, 20}, {2, false, 3}, {1, true, 999}}};
    local.ReplaceSymbolDataAll({record});
    auto symbol = local.GetOwnSymbol(5);
    EXPECT_EQ(symbol->status.attack.value, 250);
    EXPECT_EQ(symbol->attack(), 250 + 37 + 20);         // a share of 15 %, cut off, and a fixed amount
    EXPECT_EQ(symbol->status.criticalRate.optionBonus, 30);  // never a share
    EXPECT_EQ(symbol->price, 30);
    EXPECT_EQ(ItemUtility::GetItemCount(200000001), 1);

    // Eight fragments to rise: three of its own, the rest from those that fit all.
    auto pay = [&](int64_t own, int64_t wild) {
        local.ReplaceItemDataAll({{.item_id = 800000001, .num = own}, {.item_id = 805000000, .num = wild}});
        auto payment = symbol->PayFragment();
        return std::tuple(payment.useFragment, payment.useWildFragment, payment.isEnough);
    };
    EXPECT_EQ(pay(3, 10), std::tuple(3u, 5u, true));
    EXPECT_EQ(pay(3, 4), std::tuple(3u, 4u, false));
    EXPECT_EQ(pay(9, 4), std::tuple(8u, 0u, true));
}

TEST_F(PlayerData, ZenbelAddTheirAbilities) {
    NwoZenbel record{.zenbel_id = 3,
                     .zenbel_type_id = 1200000001,
                     .level = 4,
                     .attack_point = 40,
                     .equip_ability_list = {{.ability_id = 2, .value = 12, .slot = 2}, {.ability_id = 1, .value = 9, .slot = 0}}};
    Zenbel zenbel;
    zenbel.ApplyNwoZenbel(record);
    EXPECT_EQ(zenbel.baseHp, 130);
    EXPECT_EQ(zenbel.hp(), 139);
    EXPECT_EQ(zenbel.attack(), 80 + 12);  // the table's 2500 counts as 2 for each point
    EXPECT_EQ(zenbel.abilities.statusAbilities[0].uid, 1u);
    EXPECT_EQ(Zenbel(1200000001, 12).baseHp, 190);
    EXPECT_EQ(Zenbel(1200000001, 1).levelMax, 50);
    EXPECT_EQ(Zenbel(0, 5).baseHp, 0);
}

TEST_F(PlayerData, TutorialBitsSpreadOverTwoWords) {
    LocalData& local = LocalData::Instance();
    local.UpdateTutorialProgress(int64_t(1) << 62);
    local.UpdateTutorialProgress2(1 | int64_t(uint64_t(1) << 63));
    for (uint32_t phase : {62u, 63u, 126u}) EXPECT_TRUE(local.IsTutorialFinished(phase)) << phase;
    EXPECT_FALSE(local.IsTutorialFinished(64));
    local.SetTutorialProgress(64);
    EXPECT_TRUE(local.IsTutorialFinished(64));

    // The server's word ends the phase that runs, and the next one is kept for a restart.
    Singleton<TutorialSystemManager>::Instance().nowPhaseId = 64;
    local.UpdateTutorialProgress2(2);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::TutorialPhaseId), 126);

    local.antTutorialProgress = 2;
    EXPECT_TRUE(local.IsAntTutorialFinished(1));
    EXPECT_FALSE(local.IsAntTutorialFinished(3));
}

TEST_F(PlayerData, StaminaComesBackOnTheServersClock) {
    auto& user = LocalData::Instance().userData();
    Singleton<PlayerStatus>::Instance();
    user.rank = 10;  // at most 50
    auto after = [&](int32_t stamina, int64_t seconds) {
        user.stamina = stamina;
        user.stamina_last_change_time = int32_t(Clock::UnixSeconds() - seconds);
        return LocalData::Instance().GetCurrentStamina();
    };
    EXPECT_EQ(after(10, 1000), 13);  // one each 300 seconds
    EXPECT_EQ(after(10, 100000), 50);
    EXPECT_EQ(after(60, 1000), 60);
    EXPECT_EQ(RaidUtility::CalcRaidStamina(2, 1900, 600), 4);
    EXPECT_EQ(RaidUtility::CalcRaidStamina(5, 0, 0), 5);
}

TEST_F(PlayerData, PartyIndexesFromOutsideAreHarmless) {
    LocalData& local = LocalData::Instance();
    LocalSave::SetInt(LocalSaveKey::CurrentPartyIndex, 99);
    local.LoadSaveData();
    EXPECT_FALSE(local.currentParty());
    local.SetCurrentPartyIndex(-5, false);
    EXPECT_EQ(local.currentPartyIndex, 0);
    local.SetCurrentPartyIndex(50, true);
    EXPECT_EQ(local.currentPartyIndex, 9);
    EXPECT_EQ(LocalSave::GetInt(LocalSaveKey::CurrentPartyIndex), 9);

    LocalSave::SetString(LocalSaveKey::IconListSortData, "{\"5\":");
    local.LoadSaveData();  // damaged: the lists start anew
    EXPECT_TRUE(local.sortDataManager->TryGetData(5, SortDialogType::Character));
}

TEST_F(PlayerData, APartyTurnsAroundAndTakesOverWhatCameMeanwhile) {
    LocalData& local = LocalData::Instance();
    local.parties = {std::make_shared<Party>(), nullptr};
    for (int32_t index : {-1, 0, 1, 2}) local.ApplyPartyFlipSide(index, ArmyId::Chaos);
    Party& party = *local.parties[0];
    EXPECT_EQ(party.startingSideId, ArmyId::Chaos);
    NwoParty update;
    update.party_name = "Newer";
    party.ApplyNwoUpdatePartyList(update);
    EXPECT_NE(party.name, "Newer");
    party.Marge();
    EXPECT_EQ(party.name, "Newer");
    EXPECT_FALSE(party.updateparty);
}

TEST_F(PlayerData, ASupportMemberTakesTheFourthSlot) {
    Party party;
    auto filled = [](int32_t id) {
        auto unit = std::make_shared<Character>();
        unit->uid = 10000101, unit->serverId = id;
        return unit;
    };
    Side& side = party.sides[0];
    for (int i = 0; i < 4; ++i) side.memberData[size_t(i)]->character = filled(i + 1);
    auto fighters = [&] {
        std::vector<int32_t> ids;
        for (auto& member : side.CreatePartyMembersWithSupport()) ids.push_back(member->character->serverId);
        return ids;
    };
    side.supportMember = std::make_shared<SupportCharacter>();
    EXPECT_EQ(fighters(), (std::vector{1, 2, 3, 4}));  // it has no unit
    auto lent = std::make_shared<PartyMember>();
    lent->character = filled(0);
    side.supportMember->SetForOtherPlayer(77, Element::Fire, lent);
    side.memberData[1]->character = nullptr;
    EXPECT_EQ(fighters(), (std::vector{1, 3, 0}));

    Party copy = party;  // an editor's
    copy.sides[0].memberData[0]->Clear();
    EXPECT_TRUE(party.sides[0].memberData[0]->isValid());
    EXPECT_FALSE(copy.Equals(party, true));
}

TEST_F(PlayerData, APartyComesBackFromItsFile) {
    Party party;
    NwoCharacter record{.id = 7, .char_id = 10000101, .rarelity = 3, .level = 40};
    auto member = party.sides[1].memberData[2];
    member->character = std::make_shared<Character>();
    member->character->ApplyNwoCharacter(record);
    member->weaponSymbol = std::make_shared<Symbol>(200000001, 3);
    party.name = "Dawn";
    ASSERT_TRUE(TutorialGachaData::Save(party));

    auto back = TutorialGachaData::Load();
    ASSERT_TRUE(back);
    EXPECT_TRUE(back->Equals(party, true));
    auto unit = back->sides[1].GetCharacter(2);
    EXPECT_EQ(unit->totalHp(), 2974);
    EXPECT_EQ(unit->equippedSkills.size(), 4u);
    EXPECT_EQ(back->sides[1].memberData[2]->weaponSymbol->attack(), 250);
    EXPECT_TRUE(back->ConvertToServerData().party_rank_list == nullptr) << "what the server left out stays absent";
    TutorialGachaData::DeleteFile();
    EXPECT_FALSE(TutorialGachaData::Load());
}

TEST_F(PlayerData, EventsBoostWhileTheyRun) {
    GlobalData::Instance().event_character_list = {
        {.event_id = 8, .start_date = 1'700'000'000, .end_date = 1'700'000'010, .growth_id = 1, .character_base_list = {100001}}};
    auto boost = [](uint32_t quest) { return CharacterTimeLimitedBoost(100001, quest).GetStatusValue(StatusType::HP); };
    EXPECT_EQ(boost(800), 0);  // it starts after its first second
    Clock::Advance(1);
    EXPECT_EQ(boost(800), 25);
    EXPECT_EQ(boost(801), 0);
    Clock::Advance(9);
    EXPECT_EQ(boost(800), 25);
    EXPECT_TRUE(DataUtility::GetBonusIconVisible(100001, 800).morva);
    Clock::Advance(1);
    EXPECT_EQ(boost(800), 0);
}

TEST_F(PlayerData, QuestsAreSortedByKind) {
    QuestList quests;
    quests.ApplyNwoQuestInfo({{.quest_id = 1}, {.quest_id = 800}, {.quest_id = 2}, {.quest_id = 3}});
    EXPECT_EQ(quests.questList.size(), 4u);
    EXPECT_EQ(quests.areaMapQuestList.size(), 1u);
    EXPECT_EQ(quests.specialQuestList.size(), 2u);  // one of them a story of an event
    quests.ApplyNwoQuestInfo({});  // a reply without the list
    EXPECT_EQ(quests.questList.size(), 4u);
    EXPECT_EQ(QuestList::lastChapterId(), 1102u);
    EXPECT_EQ(QuestList::lastChapterIdEpTwo(), 1203u);
}

TEST_F(PlayerData, LoginMakesThePlayer) {
    LocalSave::SetString(LocalSaveKey::SystemReleaseNotice, "[5,7]");
    ApiUserLogin api;
    ApiUserLogin::Response response;
    api.response = &response;
    response.replace.present = true;
    response.replace.newly_added_release_id_list = {7, 9};
    response.replace.user_profile =
        NwoUserProfile{.participating_guild_list = {{.guild_id = 1, .member_status = 1}, {.guild_id = 2, .member_status = 3}}};
    GlobalData::Instance().user_profile = response.replace.user_profile;  // as every reply's records are kept before
    Global::ApplyLocalDataByApiUserLogin(api);

    LocalData& local = LocalData::Instance();
    EXPECT_EQ(GlobalData::Instance().user_profile.participating_guild_list.size(), 2u);
    EXPECT_EQ(local.GetParticipatingGuilDataList().size(), 1u);
    EXPECT_EQ(local.GetApplyingGuilDataList().size(), 1u);
    EXPECT_EQ(LocalSave::GetString(LocalSaveKey::SystemReleaseNotice), "[5,7,9]");
    Global::playerStatus()->ForgetRelease(7);
    EXPECT_EQ(LocalSave::GetString(LocalSaveKey::SystemReleaseNotice), "[5,9]") << "nor after a restart";
    EXPECT_EQ(local.symbolTransferCount, (std::vector<int32_t>(5)));

    // The same guild again takes the place of the old record everywhere.
    local.ReplaceGuildData({.guild_id = 2, .member_status = 2});
    EXPECT_EQ(GlobalData::Instance().user_profile.participating_guild_list.size(), 2u);
    EXPECT_EQ(local.GetParticipatingGuilDataList().size(), 2u);
}

TEST_F(PlayerData, AccountsWithoutAnythingSurvive) {
    ApiUserLogin api;
    ApiUserLogin::Response response;
    api.response = &response;  // an error page's reply
    Global::ApplyLocalDataByApiUserLogin(api);
    EXPECT_FALSE(LocalData::Instance().currentParty());
    EXPECT_TRUE(DataUtility::IsInvalidCurrentPartyForAnt());
}

// Periods begin after their interval, the result at once.
TEST_F(PlayerData, TheGuildWarFollowsItsCalendar) {
    constexpr int64_t now = 1'700'000'000, hour = 3600;
    Clock::StopAt(now);
    GlobalGranWarsData& war = *LocalData::Instance().dataGranWars;
    NwoGranWarsNotice notice{
        .period = 2, .can_viewed_introduction_scenario = true, .can_viewed_ending_scenario = true, .is_entry_granwars = true};
    struct Case {
        int64_t fight, result;
        GlobalGranWarsData::GranWarsSection section;
        bool isNew, isFin;
    };
    for (auto [fight, result, section, isNew, isFin] :
         {Case{-2 * hour, hour, GlobalGranWarsData::Fight, true, false}, Case{-hour / 2, hour, GlobalGranWarsData::Registrate, true, false},
          Case{-9 * hour, -1, GlobalGranWarsData::Result, false, true}}) {
        notice.period_schedule_list = {{.period_start_date = now - 99 * hour},
                                       {.period_start_date = now + fight, .period_interval_time = hour},
                                       {.period_start_date = now + result, .period_interval_time = hour}};
        war.UpdateByNotice(notice);
        EXPECT_EQ(war.section, section);
        EXPECT_EQ(war.isNew, isNew);
        EXPECT_EQ(war.isFin, isFin);
    }
    EXPECT_EQ(war.period, GlobalGranWarsData::PeriodFight);
    war.UpdateByNotice(nullptr);
    EXPECT_EQ(war.section, GlobalGranWarsData::OutOfTerm);
    EXPECT_EQ(war.period, GlobalGranWarsData::PeriodNone);
    Clock::Run();
}

TEST_F(PlayerData, AUnitsMarkTellsWhereItIsUsed) {
    LocalData& local = LocalData::Instance();
    local.ApplyOwnCharactersByNetworkCharacterList(
        {{.id = 1, .char_id = 10000101, .level = 1}, {.id = 2, .char_id = 10000101, .level = 1}});
    NwoParty party;
    party.law = {{.number = 1, .user_character_id = 1}};
    local.ApplyPartiesByNetworkPartyList({party});
    NwoUserProfile profile;
    profile.avator_character_id = 1;
    profile.second_favorite_user_character_id = 2;
    GlobalData::Instance().user_profile = profile;

    CharacterUsageChecker checker;
    EXPECT_EQ(checker.FindFrame(1), OrganizedFrame::Party);
    EXPECT_TRUE(checker.IsUsedIn(OrganizedFrame::Avatar, 1));
    EXPECT_EQ(checker.FindFrame(2), OrganizedFrame::Home);
    EXPECT_FALSE(checker.IsUsage(0)) << "empty places are nobody's";
    GlobalData::Instance().user_profile = nullptr;
    EXPECT_TRUE(checker.IsUsage(2));
    checker.UpdateCache();
    EXPECT_FALSE(checker.IsUsage(2));
    CharacterUsageChecker editor({{OrganizedFrame::Party, [] { return std::set<uint32_t>{2}; }}});
    EXPECT_FALSE(editor.IsUsage(1)) << "taken out, though not saved yet";
    CharacterUsageChecker guests({{OrganizedFrame::Npc, [] { return std::set<uint32_t>{5}; }}});
    EXPECT_FALSE(guests.IsUsage(5));
}

TEST_F(PlayerData, MissionsThatABattleClearsAreNewOnTheirList) {
    AntMissionDataList& missions = *LocalData::Instance().antData.missionData;
    ApiAntBattlefinish::Response battle;
    battle.update.mission_list = {{.mission_id = 2, .progress = 5},
                                  {.mission_id = 9, .progress = 1},
                                  {.group_id = 6, .mission_id = 1, .progress = 1}};  // the last is of another season
    ApiAntBattlefinish finish;
    finish.response = &battle;
    missions.ApplyAntBattlefinish(finish);
    ApiAntEventinfo::Response list;
    list.replace.mission_list = {
        {.mission_id = 2, .target_value = 5, .progress = 3}, {.mission_id = 0}, {.mission_id = 1, .target_value = 1, .progress = 1}};
    ApiAntEventinfo info;
    info.response = &list;
    missions.ApplyEventinfo(info);
    ASSERT_EQ(missions.missionDataList.size(), 2u);
    EXPECT_FALSE(missions.missionDataList[0].isNewlyCleared);
    EXPECT_TRUE(missions.missionDataList[1].isNewlyCleared);
    EXPECT_TRUE(missions.isAllCleared && missions.isExistNewlyCleared && missions.completeMissionData);
    missions.ApplyEventinfo(info);
    EXPECT_FALSE(missions.isExistNewlyCleared);
}

// Everybody may bring the hero, who bears the name of whoever chose them.
TEST_F(PlayerData, RivalsHeroesBearTheirNames) {
    NwoAntParty onCourse;
    onCourse.player_name = "Bar\nin";
    onCourse.law.present = true;
    NwoAntPartyMember& member = onCourse.law.emplace_back();
    member.number = 1;
    member.character = NwoCharacter();
    member.character.id = 7;
    member.character.char_id = CHARACTER::EP2_Hero;
    member.character.level = 10;
    member.character.rarelity = 3;
    Party party;
    party.ApplyAntParty(onCourse);
    EXPECT_EQ(party.GetAllCharacters().at(0)->name(), "Barin");

    NwoGranWarsParty inWar;
    inWar.law.present = true;
    inWar.law.emplace_back().character = member.character;
    party.ApplyGranWarsParty(inWar, "Roska");
    EXPECT_EQ(party.GetAllCharacters().at(0)->name(), "Roska");
}

TEST_F(PlayerData, PracticeInTheGuildLeagueBorrowsAParty) {
    NwoRodGuildMember idle, lender, defender;
    lender.user_id = 1, lender.attack_party.present = true;
    defender.user_id = 2, defender.defense_party.present = true;
    const DataRodMockBattle practice({idle, defender, lender}, false, true);
    EXPECT_EQ(practice.attackMember->user_id, 1u);
    ASSERT_EQ(practice.defenseMemberList.size(), 1u);
    EXPECT_EQ(practice.defenseMemberList.front()->user_id, 2u);
    EXPECT_FALSE(DataRodMockBattle({idle}, true, false).attackMember);

    DataRodSeasonBattleResultNotice ended;
    NwoRodSeasonBattleResultNotice won;
    won.rewardEmblemFrame.param_1 = 12;
    ended.Apply({won});
    ASSERT_TRUE(ended.ExistsNotification());
    EXPECT_EQ(ended.results.front().seasonBattleNumber, 12u);
}
