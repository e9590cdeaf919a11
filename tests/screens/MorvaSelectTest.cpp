// Choosing the eight who become a Morva: the rules without a screen, then the screens.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/SortTypes.h"
#include "scenes/MorvaMemberSelect.h"
#include "screens/morva/MemberSelectData.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"

using namespace Orvane;
using Slot = MemberSelectData::Slot;
using enum ArmyId;

namespace {

constexpr uint32_t Tamsin = 10000300, Quillan = 10000500, Fenn = 10000211;                   // of the law
constexpr uint32_t Brannoch = 10000400, Dessa = 10000600, Varozavev = CHARACTER::Varozavev;  // of chaos
constexpr uint32_t Oswin = 10000800, Hathra = 10000900, Hero = CHARACTER::EP2_Hero;          // of neither
constexpr uint32_t Morva = 7;  // a quest

struct MorvaRules : testing::Test {
    ManagerStore client;
    Data::LocalData& player = Global::localData();
    MemberSelectData data;

    using Ids = std::vector<uint32_t>;

    MorvaRules() {
        std::vector<CHARACTER> rows;
        for (auto [army, uids] : {std::pair(Law, Ids{Tamsin, Quillan, Fenn}), {Chaos, {Brannoch, Dessa, Varozavev}}, {Neutral, {Oswin, Hathra, Hero}}})
            for (uint32_t uid : uids) rows.push_back({.uid = uid, .baseId = uid / 100, .army = uint8_t(army), .morvaChangeRestriction = uid == Oswin});
        SetRows(Accessor::Character, rows);
        for (uint32_t uid : {Tamsin, Quillan, Fenn, Brannoch, Dessa, Oswin, Hathra, Hero}) {
            auto unit = std::make_shared<Data::Character>(uid, 10, 3, 0);
            unit->serverId = int32_t(uid % 100000);
            player.characters[unit->serverId] = unit;
        }
    }
    MemberSelectData::Unit Own(uint32_t uid) { return player.GetOwnCharacter(int32_t(uid % 100000)); }
    void Select(QUEST quest) {
        quest.uid = Morva;
        quest.battleType = QUESTENUMERATION::BattleTypeMorva;
        SetRows(Accessor::Quest, {quest});
        player.SetCurrentSelectedQuestId(Morva);
    }
    void AddPreset(ArmyId leads, Ids law, Ids chaos) {
        auto preset = std::make_shared<Data::Party>();
        preset->startingSideId = leads;
        for (size_t i = 0; i < law.size(); ++i) preset->sides[0].memberData[i]->character = Own(law[i]);
        for (size_t i = 0; i < chaos.size(); ++i) preset->sides[1].memberData[i]->character = Own(chaos[i]);
        player.morvaPresetList.push_back(preset);
    }
    Ids Members() {  // law, then chaos
        Ids ids;
        for (const auto& unit : data.GetEditCharacterList(All)) ids.push_back(unit ? unit->uid : 0);
        return ids;
    }
};

}  // namespace

TEST_F(MorvaRules, WhoMayStandWhere) {
    data.Initialize(ExecType::Raid);
    struct Case {
        Slot slot;
        uint32_t uid;
        bool changes;
        uint32_t stands;
    };
    for (const Case& one : {Case{{Law, 0}, Brannoch, false, 0}, {{Law, 0}, Tamsin, true, Tamsin},
                            {{Law, 0}, Brannoch, true, 0},  // who may not stand there still sends the other one away
                            {{Chaos, 0}, Oswin, false, 0}, {{Chaos, 1}, Oswin, true, Oswin}, {{Chaos, 4}, Dessa, false, 0}, {{Neutral, 0}, Hathra, false, 0}}) {
        EXPECT_EQ(data.SetCharacterData(one.slot, Own(one.uid)), one.changes) << one.uid;
        const auto unit = data.GetEditCharacter(one.slot);
        EXPECT_EQ(unit ? unit->uid : 0, one.stands) << one.uid;
    }
}

TEST_F(MorvaRules, WhoIsInTheParty_TradesPlaces) {
    AddPreset(Law, {Tamsin, Quillan, Oswin}, {Brannoch, Hathra});
    data.Initialize(ExecType::Raid);
    EXPECT_EQ(data.selectSlot, (Slot{Law, 0}));
    data.selectSlot = {Chaos, 1};
    EXPECT_TRUE(data.SelectCharacter(Own(Oswin)));
    EXPECT_EQ(Members(), (Ids{Tamsin, Quillan, Hathra, 0, Brannoch, Oswin, 0, 0}));
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Chaos, 2}));
    data.selectSlot = {Chaos, 0};
    EXPECT_TRUE(data.SelectCharacter(Own(Hathra)));  // the other one may not go to the law
    EXPECT_EQ(Members(), (Ids{Tamsin, Quillan, 0, 0, Hathra, Oswin, 0, 0}));
    data.selectSlot = {};
    EXPECT_FALSE(data.SelectCharacter(Own(Dessa)));
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Law, 2}));

    for (uint32_t uid : {Fenn, Dessa}) {
        data.selectSlot = *data.FindNextEmptySlot();
        if (uid == Dessa) data.selectSlot = {Chaos, 2};
        data.SelectCharacter(Own(uid));
    }
    data.SetCharacterData({Law, 3}, Own(Hero));
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Chaos, 3}));
    data.SetCharacterData({Chaos, 3}, std::make_shared<Data::Character>(Varozavev, 1, 1, 0));
    EXPECT_FALSE(data.FindNextEmptySlot());
}

TEST_F(MorvaRules, AQuestsOwnLeaderKeepsTheirPlace) {
    SetRows(Accessor::QuestNpc, {{.uid = 5, .npcCharacterId = Varozavev, .level = 60}});
    Select({.transformMorvaNpcId = 5, .transformMorvaLeaderType = QUESTENUMERATION::QuestTransformMorvaLeaderTypeNpc, .transformMorvaLeaderArmy = 2});
    AddPreset(Law, {Tamsin}, {Brannoch, Dessa});
    data.Initialize(ExecType::Quest);
    EXPECT_EQ(data.leaderSide(), Chaos);
    EXPECT_EQ(data.selectSlot, (Slot{Chaos, 1}));
    EXPECT_EQ(Members(), (Ids{Tamsin, 0, 0, 0, Varozavev, Dessa, 0, 0}));
    const Slot first{Chaos, 0};
    EXPECT_FALSE(data.IsSelectable(first) || data.RemoveUnit(first) || data.SetCharacterData(first, Own(Hathra)));
    EXPECT_EQ(data.editParty->sides[1].CreateServerIdList(true)[0], 0);
    data.RemoveUnitAll();
    EXPECT_FALSE(data.IsAllowCreateDecide());
    data.SetCharacterData({Law, 2}, Own(Quillan));
    EXPECT_TRUE(data.IsAllowCreateDecide());  // the guest counts
    data.ExecAutomaticOrganize({Element::None}, CharacterSortType::AutoSetTotal, {Data::FateBranchType::None});
    EXPECT_EQ(Members()[4], Varozavev);
    EXPECT_EQ(std::ranges::count(Members(), 0u), 0);
}

TEST_F(MorvaRules, AHeroWhoMustLeadLeadsOnEitherSide) {
    Select({.transformMorvaLeaderType = QUESTENUMERATION::QuestTransformMorvaEP2_LeaderTypeHero});
    AddPreset(Law, {Tamsin}, {Brannoch});
    AddPreset(Chaos, {Quillan}, {Hero, Dessa});
    data.Initialize(ExecType::Quest);
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, 0, 0, 0, 0}));  // no preset comes by itself
    EXPECT_EQ(data.selectSlot, (Slot{Law, 1}));
    EXPECT_FALSE(data.IsSelectable({Law, 0}) || data.SelectCharacter(Own(Hero)) || data.IsPresetEnabled(*data.presetData[0]));
    EXPECT_TRUE(data.IsPresetEnabled(*data.presetData[1]));

    data.SetCharacterData({Chaos, 0}, Own(Brannoch));
    data.selectSlot = {Chaos, 0};
    data.ChangeLeaderSide();  // nobody of chaos can take the hero's place among the law
    EXPECT_EQ(Members(), (Ids{0, 0, 0, 0, Hero, 0, 0, 0}));
    EXPECT_EQ(data.selectSlot, (Slot{Chaos, 1}));
    data.SetCharacterData({Law, 0}, Own(Hathra));
    data.ChangeLeaderSide();
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, Hathra, 0, 0, 0}));
    data.RemoveUnitAll();
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, 0, 0, 0, 0}));

    player.characters.Clear();
    MemberSelectData nobody;
    nobody.Initialize(ExecType::Quest);
    EXPECT_FALSE(nobody.limitLeader || nobody.selectSlot || nobody.GetLeaderCharacter());
}

TEST_F(MorvaRules, WhenAPartyIsReady) {
    struct Case {
        ArmyId leads;
        Ids law, chaos;
        bool isReady;
    };
    for (const Case& one : {Case{Law, {Tamsin}, {Brannoch}, true}, {Chaos, {0, Tamsin}, {Brannoch}, true}, {Law, {0, Tamsin}, {Brannoch}, false},
                            {Law, {Tamsin}, {}, false}, {Law, {}, {Brannoch}, false}, {Law, {}, {}, false}}) {
        player.morvaPresetList.clear();
        AddPreset(one.leads, one.law, one.chaos);
        data.Initialize(ExecType::Raid);
        EXPECT_EQ(data.IsAllowCreateDecide(), one.isReady) << one.law.size() << one.chaos.size();
        data.SetPresetData(1);  // there is none
        EXPECT_EQ(data.presetIndex, 0);
    }
}

// --- The screens

using namespace UIElement::MorvaMemberSelect;

namespace {

struct MorvaScreen : testing::Test {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();

    void Open(uint32_t questId) {
        play.ComeHome();
        player.SetCurrentSelectedQuestId(questId);
        Global::transitionController().ChangeScene(SCENES::QuestMorvaMemberSelect);
        play.IsAt(SCENES::QuestMorvaMemberSelect);
        play.Wait(1);
    }
};

}  // namespace

TEST_F(MorvaScreen, PutsEightTogether) {
    Open(60000901);
    play.Picture("morva-select");
    std::cout << play.Screen();
    play.Tap(Btn_uiRaidChange01_BtnRely);
    play.Wait(1);
    play.Picture("morva-auto");
    std::cout << play.Screen();
}
