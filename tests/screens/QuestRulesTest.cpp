// What quests open, cost and demand, without any screen; then the dialogs and the way into a battle.
#include "Play.h"
#include "TableRows.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/BattleOptions.h"
#include "data/Character.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/ConfirmationNotEnougthDialog.h"
#include "screens/quest/QuestUtility.h"
#include "story/ScenarioUtility.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "tables/System.h"

using namespace Orvane;
using namespace Orvane::QuestUtility;
using Status = QUESTENUMERATION;

namespace {

// A price in stamina alone. The id stays unset because nothing is taken from the player's items.
constexpr QUEST_CONDITIONS Stamina(uint16_t num) { return {.num = num, .type = Status::CostTypeStamina}; }
// A price in items, taken when the quest starts. By default it recurs; with ItemConsumedTypeFirst
// it falls away once the quest has been cleared, as quest 5 shows in the test of campaigns.
constexpr QUEST_CONDITIONS Item(uint32_t id, uint16_t num, uint32_t consumed = Status::ItemConsumedTypeUsually) {
    return {.id = id, .consumeType = consumed, .timing = Status::ItemConsumedTimingStart, .num = num, .type = Status::CostTypeItem};
}

// The ground for tests that need no screen: a test writes its table rows with SetRows, gives the
// quests their states with List and the player items with Own, then asks QuestUtility. Members are
// built in the order of their declaration, so client exists before quests and player are looked
// up; keep it first.
struct QuestRules : testing::Test {
    ManagerStore client;
    Data::QuestList& quests = Singleton<Data::QuestList>::Instance();
    Data::LocalData& player = Global::localData();

    // Stamina is kept with the time of its last change, so a running clock could alter what a test
    // has counted on.
    QuestRules() { Clock::StopAt(1'700'000'000); }
    // The clock is shared by the whole process. Without this, the next test would start with time
    // standing still.
    ~QuestRules() override { Clock::Run(); }

    // With the records that the server gives to each; a state of 0 is that of a quest it does not list.
    void List(const std::vector<std::pair<uint32_t, uint32_t>>& states) {
        // The full name is needed: inside this class, List alone means the method.
        Orvane::List<NwoQuestInfo> list;
        // The casts are required, since a braced initializer refuses to narrow uint32_t to
        // int32_t.
        for (auto [id, state] : states) list.push_back({.quest_id = int32_t(id), .state = int32_t(state)});
        quests.ApplyNwoQuestInfo(list);
    }
    // Sets the number held and does not add to it: after Own(id, 8) and Own(id, 2) the player has
    // 2. The test of campaigns counts on this to make an item run short.
    void Own(uint32_t itemId, int64_t num) { player.UpdateItemData({.item_id = itemId, .num = num}); }
};

}  // namespace

TEST_F(QuestRules, OneQuestOpensAnother) {
    // With releaseOperator left at 0, all quests in releaseFlg must be cleared; with 1, any of
    // them will do.
    SetRows(Accessor::Quest, {{.uid = 1},
                              {.uid = 2},
                              {.uid = 10, .releaseFlg{1, 2}},                         // after both
                              {.uid = 11, .releaseOperator = 1, .releaseFlg{1, 2}},   // after one of them
                              {.uid = 12}});
    struct Case {
        uint32_t first, second;
        bool both, one;
    };
    // The first case clears only quest 1, which is enough for quest 11 but not for quest 10. The
    // last one shows that StatusClearedNotSelectable counts as cleared too.
    for (const Case& one : {Case{Status::StatusClear, Status::StatusNew, false, true}, Case{0, 0, false, false},
                            Case{Status::StatusClear, Status::StatusClearedNotSelectable, true, true}}) {
        List({{1, one.first}, {2, one.second}});
        EXPECT_EQ(IsReleaseFlagQuestCleared(10), one.both) << one.first << one.second;
        EXPECT_EQ(IsReleaseFlagQuestCleared(11), one.one) << one.first << one.second;
        // A quest that names no others is open whatever their states are.
        EXPECT_TRUE(IsReleaseFlagQuestCleared(12));
    }
}

TEST_F(QuestRules, TheStoryGoesOnInItsChapters) {
    // Asked before this test has set a chapter or listed a quest, both episodes answer with the
    // chapter where they begin.
    EXPECT_EQ(GetCurrentChapterId(), 1100u);
    EXPECT_EQ(GetCurrentChapterIdEpTwo(), 1202u);
    // Chapter 1100 hands over to 1101 once quest 1 is cleared, and 1101 names no successor. Quest
    // 5, which would end 1202, is never listed, so the second episode stays unfinished throughout.
    SetRows(Accessor::QuestChapter, {{.uid = 1100, .chapter = 0, .nextChapterId = 1101, .clearQuestId = 1},
                                     {.uid = 1101, .chapter = 1, .clearQuestId = 3},
                                     {.uid = 1202, .chapter = 1, .clearQuestId = 5},
                                     {.uid = 2001, .clearQuestId = 8, .isSpecialChapter = 1}});
    // Quest 3 waits for 2, and 8 waits for 7. Quest 4 lies in the same chapter as 2 and 3 but has
    // no story type, so the searches for the story must pass over it.
    SetRows(Accessor::Quest, {{.uid = 1, .chapter = 1100, .questType = Status::TypeStory},
                              {.uid = 2, .chapter = 1101, .questType = Status::TypeStory},
                              {.uid = 3, .chapter = 1101, .releaseFlg{2}, .questType = Status::TypeStory},
                              {.uid = 4, .chapter = 1101},
                              {.uid = 7, .chapter = 2001, .questType = Status::TypeStory},
                              {.uid = 8, .chapter = 2001, .releaseFlg{7}, .questType = Status::TypeStory}});
    List({{1, Status::StatusClear}, {2, Status::StatusNew}, {3, Status::StatusNotClear}, {4, Status::StatusNew}, {7, Status::StatusNew}});
    // Quest 1 ends chapter 1100, so the story has moved on to 1101, whose own last quest, 3, is
    // not cleared yet.
    EXPECT_EQ(GetCurrentChapterId(), 1101u);
    EXPECT_EQ(GetLatestStoryQuestId(), 2u);  // the next one is still closed, and the fourth is no story
    EXPECT_TRUE(IsNextQuest(2) && IsNextQuest(7));
    // Each fails for a reason of its own: 1 is already cleared, 3 still waits for 2, 4 is no
    // story, and 8 still waits for 7.
    EXPECT_FALSE(IsNextQuest(1) || IsNextQuest(3) || IsNextQuest(4) || IsNextQuest(8));

    List(
        {{1, Status::StatusClear}, {2, Status::StatusClear}, {3, Status::StatusClear}, {7, Status::StatusClear}, {8, Status::StatusClear}});
    EXPECT_EQ(GetCurrentChapterId(), 1101u);  // there is no further one
    EXPECT_TRUE(IsLastChapterCleared());
    EXPECT_FALSE(IsLastChapterClearedEpTwo());
    // With the whole story cleared there is no quest to point at, and 0 says so.
    EXPECT_EQ(GetLatestStoryQuestId(), 0u);
    // No chapter 1999 exists, so the second argument comes back as the answer.
    EXPECT_EQ(GetLatestStoryQuestIdInTargetChapter(1999, 77), 77u);
    // A special chapter differs from the main story here: when all of it is cleared, its last
    // quest is returned and not 0.
    EXPECT_EQ(GetLatestSpecialStoryQuestId(2001), 8u);
    EXPECT_FALSE(IsNextQuest(8));

    EXPECT_EQ(GetEpisodeNumber(0), 1);
    EXPECT_EQ(GetEpisodeNumber(1202), 2);
    // The second episode takes in 1299 but neither 1199 nor 1300, so these pin down both of its
    // edges.
    EXPECT_TRUE(IsEpisodeTwoChapter(1299) && !IsEpisodeTwoChapter(1199) && !IsEpisodeTwoChapter(1300));
}

TEST_F(QuestRules, APointOpensWithWhatLeadsToIt) {
    // Quests 3 and 4 name the same two quests, but 3 needs both and 4 only one. The points that
    // hold them therefore open at different times.
    SetRows(Accessor::Quest, {{.uid = 1, .chapter = 1100, .questType = Status::TypeStory},
                              {.uid = 2, .chapter = 1100},
                              {.uid = 3, .chapter = 1100, .releaseFlg{1, 2}, .precondition = 1},
                              {.uid = 4, .chapter = 1100, .releaseOperator = 1, .releaseFlg{1, 2}, .precondition = 1}});
    // Point 50 holds no quest. It shows that an empty point is neither listed in a chapter nor
    // taken for a cleared one.
    SetRows(Accessor::QuestMap, {{.uid = 10, .questIds{1, 2}}, {.uid = 30, .questIds{3}}, {.uid = 40, .questIds{4}}, {.uid = 50}});
    // Clear events are referred to by their place in the table, and 0 stands for none, so an empty
    // row fills the first place.
    SetRows(Accessor::QuestClearEvent, {{},
                                        {.mapPosition = 10, .mapPosition2 = 30, .actionType = Status::QuestMapEventOpenRoad},
                                        {.mapPosition = 10, .mapPosition2 = 30, .actionType = Status::QuestMapEventOpenRoadAsync},
                                        {.mapPosition = 10, .mapPosition2 = 40, .actionType = Status::QuestMapEventOpen}});
    // A point has no chapter of its own here; it is found through its quests. Point 50 has none
    // and drops out.
    EXPECT_EQ(GetQuestMapByChapter(1100), (std::vector<uint32_t>{10, 30, 40}));
    EXPECT_EQ(GetQuestIdToQuestMapId(2), 10u);
    // Two rows lead a road from 10 to 30, yet 30 is listed once. The row for 40 opens a point and
    // not a road, so 40 is left out.
    EXPECT_EQ(SearchNextAreaMapPointList(10), std::vector<uint32_t>{30});

    List({{1, Status::StatusClear}, {2, Status::StatusNew}});
    // What counts is whether the way to the point is clear, not whether its quests are done: 10
    // passes although quest 2 is still new, and 40 passes although quest 4 is not listed. Point 30
    // lacks quest 2.
    EXPECT_TRUE(IsClearedPoint(10) && !IsClearedPoint(30) && IsClearedPoint(40) && !IsClearedPoint(50));
    EXPECT_EQ(GetQuestCountNotClearedInPoint(10), 1);
    // The point is open, but no recent change has been recorded yet, so it is not news.
    EXPECT_FALSE(IsNewlyClearPoint(40));
    // The changes of the latest update. A point is new only if one of these has opened it: quest 1
    // does so for 40, while 30 still waits for quest 2.
    quests.updatequestList = {{.quest_id = 1, .state = Status::StatusClear}};
    EXPECT_TRUE(IsNewlyClearPoint(40) && !IsNewlyClearPoint(30));
    // The other one would have opened it before.
    List({{1, Status::StatusClear}, {2, Status::StatusClear}});
    EXPECT_FALSE(IsNewlyClearPoint(40));
}

TEST_F(QuestRules, CampaignsMakeQuestsCheaper) {
    // The most runs that can be started at once. It caps the count when a campaign makes a quest
    // free.
    SetRows(Accessor::QuestConstant, {{QUESTCONSTANT::AdventQuestBulkStartMaxNum, 10}});
    SetRows(Accessor::SpecialQuest,
            {{.uid = 4, .type = Status::SpecialQuestTypeBreakthrough}, {.uid = 6, .type = Status::SpecialQuestTypeAdvent}});
    // Quests 3 and 4 are both of the limited kind. Only the type of the special quest they name, 6
    // or 4, tells them apart when it comes to playing several runs at once.
    SetRows(Accessor::Quest,
            {{.uid = 1, .conditions{Stamina(50)}, .questType = Status::TypeDaily},
             {.uid = 2, .conditions{Stamina(10)}, .questType = Status::TypeStory},
             {.uid = 3, .conditions{Item(700000001, 3), Stamina(1)}, .specialQuestCondition = 6, .questType = Status::TypePeriodLimit},
             {.uid = 4, .conditions{Stamina(10)}, .specialQuestCondition = 4, .questType = Status::TypePeriodLimit},
             {.uid = 5, .conditions{Item(700000001, 3, Status::ItemConsumedTypeFirst)}}});
    player.userData().stamina = 110;
    // Counted from the stopped present, so no time has passed in which the 110 could have grown.
    player.userData().stamina_last_change_time = int32_t(Clock::UnixSeconds());
    Data::PlayerStatus& status = Singleton<Data::PlayerStatus>::Instance();
    // Builds a campaign for one quest type, with its discount in thousandths: 300 takes off 30
    // percent. Without named quests the list of targets stays empty, and the campaign holds for
    // the whole type.
    auto campaign = [](int32_t type, int32_t less, std::vector<uint32_t> named = {}) {
        NwoBoostInfo boost{
            .boost_category = 1, .boost_category_param = type, .boost_effect_list = {{.boost_effect_category = 1, .magnification = less}}};
        boost.boost_conditions_list = {{}};
        for (uint32_t quest : named)
            boost.boost_conditions_list[0].boost_target_list.push_back({.target_category = 1, .target_category_param = quest});
        return boost;
    };
    EXPECT_EQ(GetQuestCostStamina(1), 50u);
    status.boostInfoList = {campaign(Status::TypeDaily, 300)};
    EXPECT_EQ(GetQuestCostStamina(1), 34u);  // 15 and a little more, rounded up
    // 110 stamina at 34 a run pays for three runs, which take 102.
    EXPECT_EQ(GetMaxQuestBoostCount(1), 3);
    EXPECT_EQ(GetQuestCostStamina(2), 10u);
    status.boostInfoList = {campaign(Status::TypeStory, 250, {2}), campaign(Status::TypeDaily, 600), campaign(Status::TypeDaily, 600)};
    // 250 thousandths of 10 is 2.5. The discount is rounded up to 3, which leaves 7.
    EXPECT_EQ(GetQuestCostStamina(2), 7u);
    // Discounts add up: twice 600 makes 1200 thousandths, or 60 off a price of 50. The price must
    // stop at 0 and not fall below it.
    EXPECT_EQ(GetQuestCostStamina(1), 0u);
    EXPECT_EQ(GetMaxQuestBoostCount(1), 10);  // for nothing, as often as it goes
    status.boostInfoList = {campaign(Status::TypeStory, 250, {1})};
    // The campaign fits the type of quest 2 but names only quest 1. Both have to match.
    EXPECT_EQ(GetQuestCostStamina(2), 10u);

    // Daily quests and those of an advent event can be run several times at once. Stories and
    // breakthroughs can't, and 0, which is no quest, is refused as well.
    EXPECT_TRUE(IsBoostQuest(1) && !IsBoostQuest(2) && IsBoostQuest(3) && !IsBoostQuest(4) && !IsBoostQuest(0));
    // The stamina would pay for eleven runs at 10 each, but a quest that can't be multiplied stays
    // at one.
    EXPECT_EQ(GetMaxQuestBoostCount(2), 1);
    Own(700000001, 8);
    // Eight items at 3 a run last for two runs, while the stamina at 1 a run would allow far more.
    // The scarcest part of the price sets the count.
    EXPECT_EQ(GetMaxQuestBoostCount(3), 2);  // its items decide
    EXPECT_TRUE(ConfirmItemEnough(5));
    Own(700000001, 2);
    // Two are held and three are needed, so the id of the item that falls short is returned.
    EXPECT_EQ(FindMissingItem(5), 700000001u);
    List({{5, Status::StatusClear}});
    EXPECT_TRUE(ConfirmItemEnough(5));  // only the first time
    EXPECT_FALSE(IsConsumeItem(5, Accessor::Quest[5].conditions[0]));
}

TEST_F(QuestRules, ListsHoldTheirKind) {
    SetRows(Accessor::Quest, {{.uid = 1, .specialQuestCondition = 9, .questType = Status::TypePeriodLimit},
                              {.uid = 2, .specialQuestCondition = 8, .questType = Status::TypePeriodLimit, .bossQuest = 1},
                              {.uid = 3, .conditions{Item(5, 1)}, .questType = Status::TypeDaily}});
    // Quest 2 is locked on purpose: the lists below still hold it.
    List({{1, Status::StatusNew}, {2, Status::StatusLock}, {3, Status::StatusNew}});
    EXPECT_EQ(GetQuestInfoListSpecial(9), std::vector{QuestInfo{1}});
    EXPECT_FALSE(GetQuestInfoListSpecial(9).heldBossQuest);
    // An event of 0 means no particular one. The quests of 9 and 8 come together, and the daily
    // quest stays out.
    EXPECT_EQ(GetQuestInfoListSpecial(0), (std::vector{QuestInfo{1}, QuestInfo{2, true}}));
    EXPECT_TRUE(GetQuestInfoListSpecial(8).heldBossQuest);
    // Quest 3 has no bossQuest set, yet the daily list reports one. What its row has instead is a
    // price in items.
    EXPECT_TRUE(GetQuestInfoListDaily().heldBossQuest);
}

TEST_F(QuestRules, OnlySomeMayComeAlong) {
    SetRows(Accessor::Character, {{.uid = 10000100, .element = 1}, {.uid = 10000200, .element = 2}, {.uid = 10000300, .element = 3}});
    // Admits characters of element 1 or 2, so the third character below, of element 3, is turned
    // away.
    SetRows(Accessor::MatchCondition, {{.uid = 1, .conditions{1, 2}, .category = 5, .type = 1}});
    // Quests 2 and 3 carry the same rule for the chaos side and differ only in battleType, which
    // decides whether the rule narrows the choice to one side.
    SetRows(Accessor::Quest, {{.uid = 1, .ruleCondition = 1, .battleType = 1},
                              {.uid = 2, .battleType = 1, .rules{Status::RulePartyChaos}},
                              {.uid = 3, .battleType = 2, .rules{Status::RulePartyChaos}}});
    auto unit = [](uint32_t uid, int32_t level) { return std::make_shared<Data::Character>(uid, level, 1, 0); };
    Data::Party party;
    // The party starts with Law, so quest 2 picking chaos below shows that its rule outweighs
    // this.
    party.startingSideId = ArmyId::Law;
    Data::Side &law = party.sides[0], &chaos = party.sides[1];
    law.memberData[0]->character = unit(10000100, 5);
    law.memberData[1]->character = unit(10000200, 6);
    law.memberData[3]->character = unit(10000300, 70);  // the place of the one who is lent
    EXPECT_TRUE(IsRuleConditionPassed(unit(10000200, 1).get(), 1) && !IsRuleConditionPassed(unit(10000300, 1).get(), 1));
    EXPECT_TRUE(IsRuleConditionPassedParty(&party, 1, true));
    // The last argument leaves the fourth place out of the check. Once that place counts, its
    // character of element 3 fails the whole party.
    EXPECT_FALSE(IsRuleConditionPassedParty(&party, 1, false));
    // Having no party is a failure, not a pass for want of members.
    EXPECT_FALSE(IsRuleConditionPassedParty(nullptr, 1, true));

    EXPECT_EQ(GetEnablePartySides(&party, 2), std::vector<const Data::Side*>{&chaos});
    EXPECT_EQ(GetEnablePartySides(&party, 3).size(), 2u);  // Morva fight with both
    // Nobody has been lent yet, so the fourth member's own level counts: 5 + 6 + 70.
    EXPECT_EQ(CalcSidesTotalLevel({&law, &chaos}), 81);
    law.memberData[2]->character = unit(10000100, 9);
    // Built from the outside inwards, because each step writes through the pointer that the step
    // before has set.
    law.supportMember = std::make_shared<Data::SupportCharacter>();
    law.supportMember->memberData = std::make_shared<Data::PartyMember>();
    law.supportMember->memberData->character = unit(10000100, 100);
    // 5 + 6 + 9 + 100. The 70 of the fourth member gives way to the level of the one who is lent.
    EXPECT_EQ(CalcSidesTotalLevel({&law}), 120);  // in place of the fourth
}

// With the client's own tables, texts and dialogs.

namespace {

// The ground for tests that open dialogs. Play runs the client, and SetUp brings it to the home
// screen before each test. Rows set in a test come after that, so the start itself runs on the
// client's own tables.
struct QuestDialogs : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();

    void SetUp() override { play.ComeHome(); }
    // Changes the record of a single quest, where List in QuestRules passes on a list of them.
    void SetState(uint32_t questId, uint32_t state) {
        Global::questList()->ReplaceNwoQuestInfo({.quest_id = int32_t(questId), .state = int32_t(state)});
    }
    // What the dialog says; then it closes.
    void Says(std::string_view text) {
        play.Sees(text);
        play.Back();
        // The dialog must be gone before the next one opens. Otherwise its text could satisfy the
        // next check, as with the two that look for a 7.
        play.SeesNot(text);
        play.Wait(0.5f);
    }
};

}  // namespace

TEST_F(QuestDialogs, TellWhatIsMissing) {
    // Quest 1 is what the others lack: quest 3 waits for it, and it grants the system flags 3 and
    // 4. Its section, 7, is the number that the dialogs show for it.
    SetRows(Accessor::Quest, {{.uid = 1, .chapter = 1202, .section = 7, .questType = Status::TypeStory, .functionReleaseFlagList{3, 4}},
                              {.uid = 2, .requiredPlayerRank = 99},
                              {.uid = 3, .releaseFlg{1}},
                              {.uid = 4, .conditions{Item(700000001, 900)}}});
    // With true, a refusal also opens a dialog that gives the reason.
    EXPECT_FALSE(ConfirmQuestPlayable(2, true));
    Says("99");
    EXPECT_FALSE(ConfirmQuestPlayable(3, true));
    Says("7");
    EXPECT_FALSE(ConfirmQuestPlayable(4, true));
    Says(ItemUtility::GetItemName(700000001));
    // The 900 items are still lacking, but without a dialog that shortage doesn't count against
    // the quest.
    EXPECT_TRUE(ConfirmQuestPlayable(4, false));
    EXPECT_EQ(GetQuestIdForUnlockSystemReleaseFlag(4), 1u);
    // No quest grants flag 5, and 0 says so.
    EXPECT_EQ(GetQuestIdForUnlockSystemReleaseFlag(5), 0u);
    ShowNotSystemReleasedDialog(SYSTEMRELEASEFLAG::ReleaseGuildGranWars);
    Says("7");

    // One event is still running, one ended long ago, and one has no end date.
    Global::questList()->specialQuestEventList = {
        {.event_id = 5, .end_date = Clock::UnixSeconds() + 100}, {.event_id = 6, .end_date = 1}, {.event_id = 7}};
    // True means that the player may go on. That also holds for an event without an end, 7, and
    // for one that isn't listed, 8.
    EXPECT_TRUE(ConfirmOverSpecialQuestEventPeriod(5) && ConfirmOverSpecialQuestEventPeriod(7) && ConfirmOverSpecialQuestEventPeriod(8));
    // Set so that the check below can show that an event that is over drops the selection.
    player.temporary->SetCurrentSelectedQuestId(4);
    EXPECT_FALSE(ConfirmOverSpecialQuestEventPeriod(6));
    EXPECT_EQ(player.temporary->currentSelectedQuestId(), 0u);
}

// Whatever its quests ask for, and also before the server has listed them.
TEST_F(QuestDialogs, TheMenuLeadsToTheEventThatComesFirst) {
    const int64_t later = Clock::UnixSeconds() + 100;
    SetRows(Accessor::SpecialQuest, {{.uid = 1, .linkButtonSortId = 5},
                                     {.uid = 2, .linkButtonSortId = 9},
                                     {.uid = 3, .linkButtonSortId = 9},
                                     {.uid = 4, .linkButtonSortId = 20}});
    Global::questList()->specialQuestEventList = {{.event_id = 1, .is_held_event = true, .end_date = later},
                                                  {.event_id = 2, .is_held_event = true, .end_date = later},
                                                  {.event_id = 3, .is_held_event = true, .end_date = later},
                                                  {.event_id = 4, .is_held_event = true, .end_date = 1}};
    // Event 4 has the highest sort number but has ended. Of the rest, 2 and 3 share the highest,
    // 9, and the one listed first wins.
    EXPECT_EQ(Global::questList()->GetLinkButtonQuestEventId(), 2u);
}

TEST_F(QuestDialogs, AskBeforeAQuestStarts) {
    SetRows(Accessor::Quest,
            {{.uid = 1, .conditions{Stamina(5)}, .continueLimit = 2, .battleType = 1}, {.uid = 2, .conditions{Item(700000001, 1)}}});
    auto rows = GetConfirmationParams(1);
    // Ends the test here if the list is not as expected, because the lines below read its first
    // entry.
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0].consumedNum, 5);
    EXPECT_EQ(rows[0].changeDialogType, ConfirmationParam::Change::None);
    SetState(1, Status::StatusClear);
    // The same quest gets another kind of dialog once it has been cleared.
    EXPECT_EQ(GetConfirmationParams(1)[0].changeDialogType, ConfirmationParam::Change::FixedAdventQuest);
    EXPECT_EQ(GetConfirmationParams(2).size(), 1u);  // without the stamina that it does not take

    // Stays empty until the dialog answers, so no answer can't be mistaken for a negative one.
    std::optional<DialogButton> answer;
    OpenQuestConfirmationDialog(1, Owner::Nobody(), [&](DialogButton button) { answer = button; });
    play.Sees(GetQuestCautionText(1));
    play.Picture("quest-confirmation");
    play.Wait(0.5f);
    play.Back();
    // Leaving by the back key counts as declining. The answer may come some frames later, so it is
    // waited for.
    EXPECT_TRUE(play.Until([&] { return answer == DialogButton::Negative; }));
}

// A quest is first played once. Stamina for two runs makes two of five, also where a story follows them.
TEST_F(QuestDialogs, TellHowManyRunsWillBePaid) {
    // Takes any story that plays at the end of a quest, so that quest 1 has one to follow its
    // runs.
    const auto story = std::ranges::find(Accessor::ScenarioCondition, int32_t(PlayTiming::FinishQuest), &SCENARIOCONDITION::timing);
    SetRows(Accessor::QuestConstant, {{QUESTCONSTANT::AdventQuestBulkStartMaxNum, 10}});
    SetRows(Accessor::Quest, {{.uid = 1, .conditions{Stamina(50)}, .eventId{story->uid}, .questType = Status::TypeDaily, .battleType = 1}});
    player.userData().stamina = 110;
    player.temporary->SetCurrentSelectedQuestId(1);
    // More than the stamina can pay for: 110 at 50 a run is enough for two.
    player.SetAdventQuestBoostNum(5);
    Data::LocalDataTogetherOption::SetEnableOption(true);
    // Not yet cleared, the quest is played once: 110 - 50 leaves 60. Cleared, it is played twice:
    // 110 - 100 leaves 10, and since five were wanted the other dialog opens, with its own label.
    for (const auto& [state, shown, left] :
         {std::tuple(Status::StatusNotClear, UIElement::ConfirmationDialog::TxtLabel_PossessionSet00_PossessionItemAfterNum, 60),
          {Status::StatusClear, UIElement::ConfirmationNotEnougthDialog::TxtLabel_PossessionSet02_PossessionItemAfterNum, 10}}) {
        SetState(1, state);
        OpenQuestStartDialog(1, Owner::Nobody(), {});
        play.Wait(1);
        EXPECT_NE(play.Text(shown).find(std::to_string(left)), std::string::npos) << play.Text(shown);
        // The dialog and CountRuns must agree on the price. The max lets a count of 0 stand for a
        // single run.
        EXPECT_EQ(110 - 50 * std::max(CountRuns(1), 1), left);
        play.Back();
        play.Wait(1);
    }
}

// The request is stored before it leaves: the next start-up finishes what this one may not.
TEST_F(QuestDialogs, RestartAQuestSeveralTimesAtOnce) {
    SetRows(Accessor::QuestConstant, {{QUESTCONSTANT::AdventQuestBulkStartMaxNum, 10}});
    SetRows(Accessor::Quest, {{.uid = 1, .conditions{Stamina(50)}, .questType = Status::TypeDaily, .battleType = 1}});
    SetState(1, Status::StatusClear);
    player.userData().stamina = 110;
    player.temporary->SetCurrentSelectedQuestId(1);
    player.SetAdventQuestBoostNum(5);
    Data::LocalDataTogetherOption::SetEnableOption(true);
    // Brings the price from 50 down to 34, so that the 110 stamina pays for three of the five
    // runs.
    Singleton<Data::PlayerStatus>::Instance().boostInfoList = {{.boost_category = 1,
                                                                .boost_category_param = Status::TypeDaily,
                                                                .boost_effect_list = {{.boost_effect_category = 1, .magnification = 300}}}};

    std::string sent;
    // Answers only the restart and keeps what was sent. For other paths, nullopt leaves the answer
    // to the usual server.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/quest/restart") return std::nullopt;
        sent = body;
        // The request arrives, but the result code refuses it. The client has to show the message
        // given here and take back what it had prepared.
        return std::pair(
            200,
            std::string(R"({"result_code":"11","control_code":3,"title":[0,1],"text":[0,2],"option_messages":["","It costs more now."]})"));
    };
    RestartQuest(42, {7}, {}, nullptr);
    // Checked straight after the call, before the refusal has been handled, because that resets
    // the state.
    EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::RequestQuestRestart);
    // A copy, so that it can still be compared with what was sent after the state has been reset.
    const std::string stored = Global::battleSaveData().retransApiQuestStartJson;
    play.Sees("It costs more now.");
    EXPECT_EQ(sent, stored);
    // The stamina is the price of one run, 34, and not the 102 of all three; the number of runs
    // travels beside it.
    for (const char* field : {R"("battle_id":42)", R"("use_stamina":34)", R"("boost_count":3)"})
        EXPECT_NE(sent.find(field), sent.npos) << sent;
    // After a refusal nothing may be left over, or the next start-up would send the same request
    // again.
    EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::Invalid);
    EXPECT_EQ(player.temporary->currentSelectedQuestId(), 0u);
    play.Wait(0.5f);
    play.Back();
    // Closing the message leads home, since there is no battle to go back to.
    play.IsAt(SCENES::Home);
}
