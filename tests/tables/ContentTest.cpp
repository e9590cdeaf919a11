/*
 * Tests the shipped tables for broken links between their rows, and the program that builds such
 * tables from JSON and plays. The first tests load the resources through Accessor and walk over
 * rows, following uids from one table into another. Accessor's tables belong to the ManagerStore
 * in force, so a test makes its own before it loads or attaches. The ContentBuilderTest cases
 * write small sources into a folder, run the builder as a process of its own, and compare what it
 * built or what it complained about.
 */
#include "TestFolder.h"
#include "core/MessageFile.h"
#include "core/Singleton.h"
#include "data/BattleEnumerations.h"
#include "engine/Files.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Scenes.h"
#include "tables/Skill.h"
#include "tables/StoryTable.h"
#include "tables/Symbol.h"
#include "tables/TableList.h"
#include "tables/Text.h"
#include "tables/Tutorial.h"
#include "tables/Zenbel.h"

using namespace Orvane;

TEST(ContentTest, EveryTableShipsAndLoads) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    // Stops the test here, as lookups in tables that did not load would give empty rows and a
    // trail of misleading failures.
    ASSERT_TRUE(Accessor::IsLoadComplete());
    EXPECT_EQ(Accessor::Scenes[SCENES::HomeNavi].sceneName, "HomeNavi");
    for (uint32_t scene : {SCENES::BasicUI, SCENES::CommonDialog, SCENES::ErrorDialog, SCENES::CommonDialogAtText})
        EXPECT_EQ(Accessor::Scenes[scene].sceneGroup, Accessor::Scenes[SCENES::Root].sceneGroup) << scene;

    // Tips holds the number of a text, so this follows one from a table into the message file. It
    // fails when the two were not built together and their numbers have drifted apart.
    const MessageGroup texts(Resources::Load("message/ja/downloadCommon_ja.msg").value());
    EXPECT_EQ(texts.GetText(Accessor::Tips[TIPS::Default].titleId), "Four elements");
}

// Growth is read from a row up to the next pattern, so a table out of order would quietly stunt everyone.
template <class Table, class Pattern>
void ExpectRisingLevels(const Table& table, Pattern pattern) {
    // Row 0 is left out, so the first pair compared is rows 1 and 2. Within a pattern the level
    // must rise strictly: levels 1, 2, 2 fail at the third row, while 1, 2 and then 1 under
    // another pattern pass.
    for (uint32_t row = 2; row < table.GetSize(); ++row)
        EXPECT_TRUE(table[row].*pattern != table[row - 1].*pattern || table[row].level > table[row - 1].level) << "row " << row;
}

TEST(ContentTest, ChainsEndAndLevelsRise) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    ExpectRisingLevels(Accessor::CharacterGrowth, &CHARACTERGROWTH::patternID);
    ExpectRisingLevels(Accessor::CharacterTypeGrowth, &CHARACTERTYPEGROWTH::patternID);
    ExpectRisingLevels(Accessor::CharacterResistanceGrowth, &CHARACTERRESISTANCEGROWTH::patternId);
    ExpectRisingLevels(Accessor::SymbolGrowth, &SYMBOLGROWTH::patternID);
    ExpectRisingLevels(Accessor::ZenbelGrowth, &ZENBELGROWTH::patternID);

    // Counts the links of a chain, the starting one included, until a uid of 0 ends it: 3 to 4 to
    // 0 gives 2. A chain that runs in a circle stops at 30, so a caller's limit must not be above
    // 30 or circles would pass.
    auto length = [](auto next, uint32_t uid) {
        int steps = 0;
        for (; uid && steps < 30; uid = next(uid)) ++steps;
        return steps;
    };
    for (const SKILL& skill : Accessor::Skill) {
        // The skill itself counts as a step, so at most four may hang together by next, and at
        // most nine by nextLevelSkill.
        EXPECT_LT(length([](uint32_t uid) { return Accessor::Skill[uid].next; }, skill.uid), 5) << skill.uid;
        EXPECT_LT(length([](uint32_t uid) { return Accessor::Skill[uid].nextLevelSkill; }, skill.uid), 10) << skill.uid;
        // A skill whose next level has no row is passed over. Otherwise at least one of power,
        // factors and cooldown has to differ between the two levels.
        if (const SKILL* next = Accessor::Skill.Find(skill.nextLevelSkill))
            EXPECT_TRUE(next->powerOnHits != skill.powerOnHits || next->factors != skill.factors ||
                        next->cooldownTurn != skill.cooldownTurn)
                << "who pays for " << next->uid << " gets nothing";
    }
    // Events are linked by row number here, not by uid, so the walk starts from the row. Row 0 has
    // length 0 and passes; a circle reaches the cap of 30 and fails.
    for (uint32_t row = 0; row < Accessor::QuestClearEvent.GetSize(); ++row)
        EXPECT_LT(length([](uint32_t event) { return Accessor::QuestClearEvent[event].nextEvent; }, row), 30) << row;
}

// One that stands beside its map, or behind the last one of its chapter, would never be offered.
TEST(ContentTest, EachQuestOfAStoryIsOffered) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    for (const QUEST& quest : Accessor::Quest) {
        if (quest.questType != QUESTENUMERATION::TypeStory) continue;
        const auto leadsHere = [&](const QUESTMAP& place) { return std::ranges::count(place.questIds, quest.uid) > 0; };
        // A quest of another chapter that waits for this one does not count as its successor.
        const auto follows = [&](const QUEST& next) {
            return next.chapter == quest.chapter && std::ranges::count(next.releaseFlg, quest.uid) > 0;
        };
        // The quest that clears its chapter needs no successor, since the chapter itself names it.
        const bool isLast = Accessor::QuestChapter[quest.chapter].clearQuestId == quest.uid;
        // The two ways exclude each other: a quest with mapData must be listed by some QuestMap
        // row, even if another quest follows it. One without must end its chapter or release a
        // quest of the same chapter.
        EXPECT_TRUE(quest.mapData ? std::ranges::any_of(Accessor::QuestMap, leadsHere)
                                  : isLast || std::ranges::any_of(Accessor::Quest, follows))
            << quest.uid;
    }
}

// Hits that come on top have a power of their own, behind the others: also when it runs on, and those of a double, whatever its face.
TEST(ContentTest, AddedHitsHurt) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    // Looks for a factor whose category lies between first and last, both included. This leans on
    // the order of the enumeration: a category inserted between the two ends would be matched as
    // well. Uids without a row are ignored.
    const auto hasFactor = [](const SKILL& skill, uint32_t first, uint32_t last) {
        return std::ranges::any_of(skill.factors, [&](uint32_t uid) {
            const FACTOR* factor = Accessor::Factor.Find(uid);
            return factor && factor->category >= first && factor->category <= last;
        });
    };
    // A skill's own hits use powerOnHits from 0 to numberOfHits - 1, and the entry right behind
    // them is for added hits. With 3 hits, entries 0 to 2 are its own and entry 3 must be above 0.
    // Skills without hits, or whose first hit has no power, are left alone.
    const auto expectMore = [](const SKILL& skill) {
        if (skill.numberOfHits > 0 && skill.powerOnHits[0] > 0) EXPECT_GT(skill.powerOnHits[skill.numberOfHits], 0) << skill.uid;
    };
    for (const SKILL& skill : Accessor::Skill)
        if (hasFactor(skill, FACTORCATEGORY::AppendNumberOfHits, FACTORCATEGORY::AppendNumberOfHitsByStatusEffect) ||
            hasFactor(skill, FACTORCATEGORY::RepeatAttakOnKill, FACTORCATEGORY::RepeatAttakOnWeak))
            expectMore(skill);
    const auto get = [](uint32_t uid) { return Accessor::Skill.Find(uid); };
    const auto expectMoreOfAll = [&](const CHARACTER& unit) {
        for (uint32_t uid : unit.skills)
            if (get(uid)) expectMore(*get(uid));
    };
    // One skill with a Clone factor is enough to have all skills of the unit checked, since the
    // double may use the others too.
    for (const CHARACTER& unit : Accessor::Character) {
        if (std::ranges::none_of(
                unit.skills, [&](uint32_t uid) { return get(uid) && hasFactor(*get(uid), FACTORCATEGORY::Clone, FACTORCATEGORY::Clone); }))
            continue;
        expectMoreOfAll(unit);
        // The parameters of this factor are read as character uids, and the skills of those
        // characters need the extra power as well. Numbers that belong to no character are
        // skipped.
        for (const CHARACTER_FACTORS& own : unit.factors)
            if (const FACTOR* factor = Accessor::Factor.Find(own.id); factor && factor->category == FACTORCATEGORY::DownloadInformation)
                for (int64_t face : factor->parameters)
                    if (const CHARACTER* other = Accessor::Character.Find(uint32_t(face))) expectMoreOfAll(*other);
    }
}

// What nobody does alone, and what is for one friend, is for another.
TEST(ContentTest, NobodyGuardsThemselves) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    for (const CHARACTER& unit : Accessor::Character)
        for (uint32_t uid : unit.skills) {
            // Read before uid is tested, which is harmless: a uid without a row yields an empty
            // row.
            const SKILL& skill = Accessor::Skill[uid];
            if (!uid || skill.allowsOnOwnerAlone || TargetType(skill.target) != TargetType::FriendSingle) continue;
            // What is left now are skills for a single friend that their owner may not use on
            // itself when alone. The unit's AI row has to choose targets accordingly, or it would
            // pick itself.
            const CHARACTERAI& choice = Accessor::CharacterAI[unit.ai];
            EXPECT_EQ(choice.category, CHARACTERAI::Category_SingleBuffTarget) << unit.uid;
            EXPECT_EQ(choice.parameters[0], 1) << unit.uid;
        }
}

// Screens wait for the end of what they explain. (What code asks for by itself is found when a test comes there.)
TEST(ContentTest, LessonsHaveStepsAndAnEnd) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    // Later rows overwrite earlier ones, so what remains for each phase is the command of its last
    // row. The keys serve below as the list of phases that have steps at all.
    std::map<uint32_t, uint32_t> lastCommand;
    for (uint32_t row = 1; row < Accessor::Tutorial.GetSize(); ++row)
        lastCommand[Accessor::Tutorial[row].phaseId] = Accessor::Tutorial[row].command;
    for (const auto& [phase, command] : lastCommand) EXPECT_EQ(command, uint32_t(TUTORIALCOMMAND::Finish)) << "phase " << phase;

    // Phase 0 means that there is no lesson, so it passes; another number must have rows in
    // Tutorial.
    auto expectSteps = [&](uint32_t phase, const char* table, uint32_t row) {
        EXPECT_TRUE(!phase || lastCommand.contains(phase)) << table << " " << row << ": phase " << phase;
    };
    // The controlId of a Finish row is taken as the phase that comes next, so it must exist too.
    for (uint32_t row = 1; row < Accessor::Tutorial.GetSize(); ++row)
        if (Accessor::Tutorial[row].command == TUTORIALCOMMAND::Finish) expectSteps(Accessor::Tutorial[row].controlId, "Tutorial", row);
    for (const QUEST& quest : Accessor::Quest) expectSteps(quest.tutorialPhaseId, "Quest", quest.uid);
    for (const ANTTUTORIAL& step : Accessor::AntTutorial) expectSteps(step.tutorialPhaseId, "AntTutorial", step.uid);
    for (const ZENBELTUTORIAL& step : Accessor::ZenbelTutorial) expectSteps(step.tutorialPhaseId, "ZenbelTutorial", step.uid);
}

// Starts from a complete but empty set of sources, so that a test writes just the tables it is
// about and complaints come from those alone.
class ContentBuilderTest : public testing::Test {
protected:
    ContentBuilderTest() {
        for (const TableInfo& table : TableList()) Write("tables/" + std::string(table.name), "[]");
        Write("messages/uiCommon", "{}");
    }

    void Write(const std::string& name, std::string_view text) { WriteFile(folder / ("content/" + name + ".json"), text, false); }

    // What the builder says.
    std::string Build() {
        // The builder is expected beside the resource folder, not inside it.
        const std::string program = std::filesystem::path(Resources::Root()).parent_path() / "content_builder";
        const int result =
            std::system(("\"" + program + "\" " + (folder / "content") + " " + (folder / "built") + " 2> " + (folder / "log")).c_str());
        std::string log = ReadFile(folder / "log").value_or("");
        // Success and silence must go together. Thus a test that gets an empty string from Build
        // also knows that the program ended with 0.
        EXPECT_EQ(result == 0, log.empty());
        // Takes out the folder and the slash behind it, so messages begin with "content/" and can
        // be compared wherever the folder lies.
        for (size_t at; (at = log.find(folder.path)) != std::string::npos;) log.erase(at, folder.path.size() + 1);
        return log;
    }

    TestFolder folder;
};

TEST_F(ContentBuilderTest, RowsNameWhatTheyReferTo) {
    Write("tables/StatusEffect", R"([{"uid": 301, "label": "burning"}])");
    // Row 8 takes its fields from "flame" through "like" and replaces the target, so its
    // parameters and status effect still come from row 7. Labels and enumeration names become
    // numbers: "burning" ends up as 301.
    Write("tables/Factor", R"([
        {"uid": 7, "label": "flame", "target": "SameAsSkill", "parameters": ["BadConditionType.Flame", 3], "statusEffect": "burning"},
        {"like": "flame", "uid": 8, "label": "flameAll", "target": "EnemyAll"}])");
    Write("tables/Skill", R"([{"uid": 1, "name": "Ember Cut", "factors": ["flameAll", "flame"]}])");
    ASSERT_EQ(Build(), "");

    ManagerStore client;
    // Hands over the built bytes directly, without Load, so that tables other than these two stay
    // out of the test.
    auto attach = [&](const auto& table, const std::string& name) {
        return Accessor::Instance().Attach(table.number, ReadFile(folder / ("built/table/" + name)).value());
    };
    ASSERT_TRUE(attach(Accessor::Factor, "Factor") && attach(Accessor::Skill, "Skill"));
    EXPECT_EQ(Accessor::Skill[1].factors[0], 8u);
    EXPECT_EQ(Accessor::Factor[8].target, uint32_t(TargetType::EnemyAll));
    EXPECT_EQ(Accessor::Factor[8].parameters[0], int(BadConditionType::Flame));
    EXPECT_EQ(Accessor::Factor[8].statusEffect, 301u);
    EXPECT_EQ(MessageGroup(ReadFile(folder / "built/message/ja/downloadCommon_ja.msg").value()).GetText(Accessor::Skill[1].name),
              "Ember Cut");
}

TEST_F(ContentBuilderTest, StoriesAreWrittenAsPlays) {
    Write("tables/ScenarioCharacter", R"([{"uid": 10, "label": "tamsin"}])");
    Write("tables/ScenarioCharacterName", R"([{"uid": 3, "label": "tamsin"}])");
    Write("tables/ScenarioAnimation", R"([{"uid": 11, "label": "nod"}])");
    Write("tables/ScenarioAction", R"([{"uid": "NONE"}, {"uid": "Pause"}, {"uid": "Narration"}])");
    // Written without Write, since a story has no .json ending. The remark takes up no row. The
    // narration becomes row 1, the question row 2, "Stay" row 3, "Go" rows 4 and 5, and the line
    // after both answers row 6.
    WriteFile(folder / "content/stories/Dawn", R"(// A morning.
> She wakes.
Tamsin left smiling: Hello, [Tamsin nods] you.
  * Stay.
      Tamsin sad: Good.
  * Go.
      Tamsin: Oh.
      Tamsin: Very well.
Tamsin: Morning, then.
)",
              false);
    ASSERT_EQ(Build(), "");
    StoryTable story;
    ASSERT_TRUE(story.Attach(ReadFile(folder / "built/story/Dawn").value()));
    ASSERT_EQ(story.GetSize(), 7u) << "the first row is no page";
    const MessageGroup texts(ReadFile(folder / "built/message/ja/Dawn_ja.msg").value());
    EXPECT_EQ(texts.GetText(story.Find(1)->speechId), "She wakes.");
    const SCENARIOEDITORBASE& question = *story.Find(2);
    // The nod in brackets leaves the text along with one of its blanks and turns into animation
    // 11.
    EXPECT_EQ(texts.GetText(question.speechId), "Hello, you.");
    EXPECT_EQ(question.interruptProcess[0], 11u);
    EXPECT_EQ(question.nameId, 3u);
    EXPECT_EQ(question.character[0].icon, 10u);
    EXPECT_EQ(question.character[0].face, 1u);
    // Both ends of a branch belong to it: "Go" has two lines, in rows 4 and 5.
    EXPECT_EQ(question.branch[1].start, 4u);
    EXPECT_EQ(question.branch[1].end, 5u);
    // The sad face from row 3 belongs to one answer alone and must not leak into the common line.
    // Face 1 is the smile from the question.
    EXPECT_EQ(story.Find(6)->character[0].face, 1u) << "as she was when the ways parted";

    for (const auto& [text, error] :
         {std::pair("Tamsin dances: Hey.", "line 1: Tamsin cannot do \"dances\""), std::pair("\nHey.", "line 2: who says this?"),
          std::pair("  * Yes.", "line 1: there is no question")}) {
        WriteFile(folder / "content/stories/Dawn", text, false);
        EXPECT_EQ(Build(), "content/stories/Dawn: " + std::string(error) + "\n");
    }
}

TEST_F(ContentBuilderTest, SaysWhereContentIsWrong) {
    // The second key with 28 is a repetition although its name is left out, as the number alone
    // identifies a text.
    Write("messages/uiCommon", R"({"28 UIBattleWave": "Wave", "No": "No", "29 UIBattleWave": "", "5": "{wiat 5}", "28": ""})");
    // A uid may be given by name: "Default" resolves to 3, which the row before already has.
    Write("tables/BattleField", R"([{"uid": 1}, {"uid": 2, "flieName": "arena"}, {"uid": 3}, {"uid": "Default"}])");
    Write("tables/PlayBGMSceneTransition", R"([{"sceneId": "Home"}, {"sceneId": 12}])");
    Write("tables/SceneGroup", R"([{"label": "COMMON"}])");
    Write("tables/Skill", R"([{"uid": 1, "level": 256}, {"uid": 2, "factors": ["emberCut"]}, {"uid": 3, "factors": [0, 7.5]}])");

    // One run reports all mistakes, and their order is part of the expectation: uids and labels of
    // the tables come first, then their fields, then the messages. Rows count from 1.
    EXPECT_EQ(Build(),
              "content/tables/BattleField.json: row 4: uid 3 is taken\n"
              "content/tables/SceneGroup.json: row 1: COMMON belongs to row 2\n"
              "content/tables/BattleField.json: row 2: there is no field 'flieName'\n"
              "content/tables/PlayBGMSceneTransition.json: row 2: sceneId: Scenes has no row 12\n"
              "content/tables/Skill.json: row 1: level: 256 does not fit\n"
              "content/tables/Skill.json: row 2: factors: nothing is called 'emberCut'\n"
              "content/tables/Skill.json: row 3: factors: a number is expected, not 7.5\n"
              "content/messages/uiCommon.json: 'No': it does not begin with a number\n"
              "content/messages/uiCommon.json: '29 UIBattleWave': code knows no text by this number and name\n"
              "content/messages/uiCommon.json: '28': it stands there twice\n"
              "content/messages/uiCommon.json: message 5: there is no code {wiat}\n");
}
