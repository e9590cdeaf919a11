/*
 * Drives the Morva screens in a running client and checks what a player would see: the preview of
 * a giant, the countdown of a raid and the change of eight units into one. Each test starts with a
 * signed-in Play and the common scenes, adds a scene if it needs one, hands it data, then reads
 * texts, taps buttons and counts callbacks. Two tests need no scene of their own and compare plain
 * results, an element and lists of skills. Stopping the Clock moves the countdown, while play.Wait
 * lets scenes and timelines run on.
 */
#include "scenes/MorvaSituation.h"
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/FindRecursive.h"
#include "net/records/Raid.h"
#include "sample/Morva.h"
#include "scenes/MorvaChangeDirection.h"
#include "screens/morva/MorvaChangeDirectionSceneScript.h"
#include "screens/morva/MorvaSheet.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/UI.h"

namespace Orvane {

using namespace UIElement::MorvaSituation;
using Data::Character;
using Data::MorvaUnits;

class MorvaScreens : public testing::Test {
protected:
    // Tamsin, Brannoch, Quillan, Dessa; Oswin, Hathra, Rerirav, Mirela.
    static constexpr uint32_t People[] = {10000300, 10000400, 10000500, 10000600, 10000800, 10000900, 10000100, 10000201};
    // Makes a new object at each call, so units that share a uid can still be given different
    // elements.
    static std::shared_ptr<Character> Unit(uint32_t uid) { return std::make_shared<Character>(uid, 40, 3, 0); }

    // Stands before the units, so it is built before them and destroyed after them.
    Play play{{"Blank", "BackGroundDefault"}};
    // Null entries are free places. One lies between two units, so the screen must cope with gaps
    // and not just with a short party.
    const MorvaUnits law{Unit(People[0]), Unit(People[1]), nullptr, Unit(People[2])},
        chaos{Unit(People[3]), Unit(People[4]), nullptr, nullptr};

    MorvaScreens() {
        play.SignIn();
        StartDownloads(play);
        Global::sceneController().LoadOutGameCommon();
    }
    // The scene is looked up again at each poll, because it may not exist yet; IsInitialized is
    // asked of it once it does.
    template <class Screen>
    Screen& Load(uint32_t sceneId) {
        SceneController& scenes = Global::sceneController();
        scenes.LoadSceneAdditive(sceneId);
        Screen* screen = nullptr;
        EXPECT_TRUE(play.Until([&] { return (screen = scenes.FindSceneBase<Screen>(sceneId)) && screen->IsInitialized(); }));
        return *screen;
    }
    // Models load in a scene of their own, so a Morva screen can be initialized while its giant is
    // still on the way. Pictures are taken after this.
    void WaitForTheGiant() {
        EXPECT_TRUE(play.Until([] {
            auto* models = Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
            return models && models->IsActorLoadEnd();
        }));
    }
};

// --- What there is to tell

TEST_F(MorvaScreens, ExpectTheElementOfMost) {
    auto expected = [](std::initializer_list<Element> elements) {
        // Begins with a free place, so each case below also shows that null units are passed over;
        // for the empty list nothing else is left.
        MorvaUnits units{nullptr};
        for (Element element : elements) {
            units.push_back(Unit(People[0]));
            units.back()->overwriteElement = element;
        }
        return GetExpectedElement(units);
    };
    using enum Element;
    EXPECT_EQ(expected({Fire, Fire, Water}), Fire);
    // One against one is a tie, which gives no element.
    EXPECT_EQ(expected({Fire, Water}), Indefinite);
    // Two of four are enough: Water needs more units than each other element, not more than half.
    EXPECT_EQ(expected({Fire, Water, Water, Air}), Water);
    EXPECT_EQ(expected({}), Indefinite);
}

TEST_F(MorvaScreens, ListTheElementBlastFirst) {
    const MORVA& row = RowOrEmpty(Accessor::Morva, MORVA::Orvela);
    const uint32_t fist = row.baseskill_main[0], sweep = row.baseskill_main[1],
                   blast = RowOrEmpty(Accessor::Character, CHARACTER::Orvela).skills[2];
    NwoMorvaDetailInfo morva;
    morva.main_core_param = NwoMorvaCoreParam{.skill_id_list = {fist, sweep, fist, blast}};
    // The main list without its blast reads the same in both directions, so this shorter one shows
    // the order: fist, sweep becomes sweep, fist. The first place stays reserved for the blast,
    // and the last is filled up.
    morva.sub_law_core_param = NwoMorvaCoreParam{.skill_id_list = {fist, sweep}};
    const MorvaSheet sheet = MorvaSheet::Of(morva);
    auto list = [](const MorvaSheet::Part& part) {
        std::vector<uint32_t> uids;
        // Whatever is not Known counts as 0, so places without a skill can be compared, too.
        for (const auto& skill : part.skills) uids.push_back(skill.look == MorvaSheet::Skill::Known ? skill.uid : 0);
        return uids;
    };
    EXPECT_EQ(list(sheet.usual.parts[MorvaSheet::Main]), (std::vector{blast, fist, sweep, fist}));
    EXPECT_EQ(list(sheet.usual.parts[MorvaSheet::Law]), (std::vector{0u, sweep, fist, 0u}));
    EXPECT_FALSE(sheet.optional);
}

// --- The screen

TEST_F(MorvaScreens, TellWhatAPartyWouldBecome) {
    auto& screen = Load<MorvaSituationSceneScript>(SCENES::MorvaSituation);
    EXPECT_TRUE(play.Until([&] { return screen.HasWhatItNeeds(); }));
    // The buff has the element of the first law unit. The attack must be coloured by it and the HP
    // must not, which shows that colour is no general style of the numbers.
    const NwoRaidDailyBuff buff{.element = uint32_t(law[0]->element()), .detail_list = {{.param = 2, .coefficient = 50}}};
    // Collects the callbacks in their order. They do nothing else, so what changes on the screen
    // is not their work.
    std::string heard;
    screen.host = {.owner = &screen,
                   .onMorvaSet = [&] { heard += "create "; },
                   .onBack = [&] { heard += "back "; },
                   .titleTableId = UICOMMONTITLEGUIDESETTINGS::TitleGuideMorvaMemberSelectQuest};
    screen.SetExpectation(law, chaos, law[0], ExpectationType::Raid, &buff);
    WaitForTheGiant();
    play.Wait(1);
    play.Picture("morva-expectation");
    play.Sees("Your Morva");
    EXPECT_EQ(play.Text(Txt_Main_Name), "Orvela");
    EXPECT_NE(play.Text(TxtLabel_Attack_Num).find("<color"), std::string::npos) << "the buff shows";
    EXPECT_EQ(play.Text(TxtLabel_Main_HP).find("<color"), std::string::npos);

    play.Tap(Btn_FormSet_BtnForm);
    play.Sees("Roar");
    play.Tap(Btn_Parts_Sub1);
    play.Tap(Btn_Skill1_BtnInfo);
    play.Wait(1);
    play.Picture("morva-skill");
    play.Sees("Close");
    play.Tap("Close");
    play.Wait(1);
    play.Tap(Tog_uiMorvaSituation_BtnLeader);
    play.Sees("Tamsin Vale");
    play.Wait(1);
    play.Picture("morva-leader");
    play.Tap(Tog_uiMorvaSituation_BtnLeader);
    play.SeesNot("Tamsin Vale");

    play.Tap(Btn_BtnMORVASet_BtnMORVA);
    play.Tap("Back");
    EXPECT_EQ(heard, "create back ");
    play.Sees("Morva Party");
    play.SeesNot("Orvela");
}

TEST_F(MorvaScreens, CountDownWhileARaidGoesOn) {
    auto& screen = Load<MorvaSituationSceneScript>(SCENES::MorvaSituation);
    const int64_t now = Clock::UnixSeconds();
    Clock::StopAt(now);
    // 3 * 3600 + 60 seconds are three hours and one minute, shown as 03:01.
    NwoRaidPlateInfo raid{
        .end_date = now + 3 * 3600 + 60, .current_room_people = 7, .defeated_characters_count = 12, .creator_name = "Nils"};
    raid.detail_info = Sample::MakeMorva(140100, 20);
    raid.detail_info.main_core_character_id = People[3];
    raid.detail_info.sub_chaos_core_param.hp /= 3;
    screen.SetRaidSituation(raid, true);
    WaitForTheGiant();
    play.Sees("Players: 7");
    play.Sees("Ends in 03:01");
    play.Picture("morva-raid");
    // 10860 - 120 = 10740 seconds are left, which is 02:59. The raid is not set again: the screen
    // must read the clock by itself.
    Clock::StopAt(now + 120);
    play.Sees("Ends in 02:59");
    // Four hours are past the end, so dashes stand there instead of a negative time.
    Clock::StopAt(now + 4 * 3600);
    play.Sees("Ends in --:--");

    raid.detail_info.main_core_param.hp = 0;
    screen.SetRaidSituation(raid, false);
    play.Sees("Ends in --:--");
    play.SeesNot("Nils");
    // The same giant in a guild war has no end to count down to, so the whole line goes, dashes
    // included.
    screen.SetGranWarsSituation(raid.detail_info);
    play.SeesNot("Ends in");
    play.Wait(1);
    play.Picture("morva-guild-war");
}

// --- Eight become a giant

TEST_F(MorvaScreens, EightBecomeAGiant) {
    using UIElement::MorvaChangeDirection::Btn_uiMorvaChangeDirection_Touch;
    auto& direction = Load<MorvaChangeDirectionSceneScript>(SCENES::MorvaChangeDirection);
    Data::Party party;
    party.startingSideId = ArmyId::Law;
    // Runs on from one side to the next, so People needs an entry for each slot of the party.
    const uint32_t* next = People;
    for (Data::Side& side : party.sides)
        for (auto& slot : side.memberData) slot->character = Unit(*next++);
    int ends = 0;
    // Sets the count back before the new run, so that ends belongs to the latest Setup alone.
    auto begin = [&](const NwoMorvaDetailInfo* morva) {
        ends = 0;
        direction.Setup(party, morva, false, &direction, [&] { ++ends; });
    };
    // Asked anew each time, since a new run may bring another player; null as long as there is
    // none.
    auto getDirector = [&]() -> TimelineDirector* {
        auto* player = play.client->world.FindComponent<TimelinePlayer>();
        return player ? player->GetDirector() : nullptr;
    };

    begin(nullptr);
    EXPECT_TRUE(play.Until([&] { return ends == 1; })) << "there is nothing to show";

    const NwoMorvaDetailInfo giant = Sample::MakeMorva(MORVA::Orvela, 20);
    begin(&giant);
    EXPECT_TRUE(play.Until(getDirector));
    // Stops short of 3.7 seconds on the timeline, so that the first tap has something to skip.
    play.Wait(3.2f);
    play.Picture("change-light");
    const double before = getDirector()->GetTime();
    play.Tap(Btn_uiMorvaChangeDirection_Touch);
    EXPECT_GT(getDirector()->GetTime(), 3.7);
    EXPECT_LT(before, 3.7);
    // The first tap jumped ahead instead of ending. A second one right after it must not end the
    // scene either, until the giant has been seen.
    play.Tap(Btn_uiMorvaChangeDirection_Touch);
    EXPECT_EQ(ends, 0) << "first the giant comes";
    play.Wait(2.5f);
    play.Picture("change-giant");
    play.Sees("Orvela");
    play.Tap(Btn_uiMorvaChangeDirection_Touch);
    EXPECT_EQ(ends, 1);
    play.Wait(3);
    EXPECT_EQ(ends, 1) << "its end comes only once";
    EXPECT_TRUE(getDirector()) << "it is seen until the next screen comes";

    begin(&giant);
    EXPECT_TRUE(play.Until([&] { return ends == 1; })) << "it ends by itself";
    for (uint32_t unknown : {People[0], 999u}) {  // without a model and a picture of its own
        NwoMorvaDetailInfo other = giant;
        other.main_core_param.character_id = int32_t(unknown);
        begin(&other);
        EXPECT_TRUE(play.Until([&] { return ends == 1; })) << unknown;
    }

    // A quest's own leader stands where the party has nobody. Other free places stay free.
    using Quest = QUESTENUMERATION;
    // Quest 5 leads to row 7 of the quest's own people, and that row to the character People[0].
    SetRows(Accessor::Quest, {{.uid = 5,
                               .transformMorvaNpcId = 7,
                               .battleType = Quest::BattleTypeMorva,
                               .transformMorvaLeaderType = Quest::QuestTransformMorvaLeaderTypeNpc}});
    SetRows(Accessor::QuestNpc, {{.uid = 7, .npcCharacterId = People[0]}});
    Global::localData().temporary->SetCurrentSelectedQuestId(5);
    for (int slot : {0, 2}) party.sides[0].memberData[size_t(slot)]->Clear();
    direction.Setup(party, &giant, true, &direction, {});
    // The director of the run before may still be there with a later time; one below a second
    // belongs to the new run.
    EXPECT_TRUE(play.Until([&] { return getDirector() && getDirector()->GetTime() < 1; }));
    std::string places;
    for (const auto& scene : play.client->world.GetScenes())
        for (const SceneObject* root : scene->GetRoots())
            if (const SceneObject* members = FindRecursive(*root, "Members8"))
                for (int i = 1; i <= 8; ++i)
                    places += FindRecursive(*FindRecursive(*members, "Member" + std::to_string(i)), "Whole") ? '*' : '-';
    // Slots 0 and 2 were cleared. The quest's leader fills the first, and the third stays free.
    EXPECT_EQ(places, "**-*****");
}

}  // namespace Orvane
