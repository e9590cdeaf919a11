// Choosing the eight who become a Morva: the rules without a screen, then the screens.
#include "../sample/SampleGame.h"
#include "LeaveResult.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "battle/BattleSave.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/QuestList.h"
#include "data/SortTypes.h"
#include "data/Temporary.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/records/GranWars.h"
#include "sample/Game.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/BattleUI.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/ConfirmationDialog.h"
#include "scenes/FeatureReleaseNotification.h"
#include "scenes/FriendSelect.h"
#include "scenes/IconSet.h"
#include "scenes/MorvaMemberSelect.h"
#include "scenes/MorvaSituation.h"
#include "scenes/PlayerSetDialog.h"
#include "scenes/RaidTop.h"
#include "scenes/Title.h"
#include "scenes/TogetherOptionDialog.h"
#include "screens/morva/MorvaMemberSelectSceneScript.h"
#include "screens/quest/QuestCost.h"
#include "screens/raid/RaidCommonSceneScript.h"
#include "screens/raid/RaidSceneBase.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/widgets/Utility.h"

using namespace Orvane;
using Data::LocalSave, Data::LocalSaveKey;
using Slot = MemberSelectData::Slot;
using enum ArmyId;

namespace {

// Two numbers are cut from these ids below: the base id is the id divided by 100, and the server
// id is its remainder by 100000. So 10000300 gives base id 100003 and server id 300, and a new id
// must differ from the others in its last five digits or it would take another unit's entry.
constexpr uint32_t Tamsin = 10000300, Quillan = 10000500, Fenn = 10000211;                   // of the law
constexpr uint32_t Brannoch = 10000400, Dessa = 10000600, Varozavev = CHARACTER::Varozavev;  // of chaos
constexpr uint32_t Oswin = 10000800, Hathra = 10000900, Hero = CHARACTER::EP2_Hero;          // of neither
constexpr uint32_t Morva = 7;  // a quest

// Gives each rule a small table of nine characters and a player who owns eight of them, so that
// MemberSelectData can be asked without any scene. A test first adds its presets and its quest and
// then calls Initialize, which is where the data takes them up.
struct MorvaRules : testing::Test {
    // Members are built in the order they are declared, so the store stands before the next line
    // asks for the global player data.
    ManagerStore client;
    Data::LocalData& player = Global::localData();
    MemberSelectData data;

    using Ids = std::vector<uint32_t>;

    MorvaRules() {
        std::vector<CHARACTER> rows;
        // Three units of each army. Oswin alone carries the restriction, which the rules below
        // show as being kept from the first place while the second is open to him.
        for (auto [army, uids] :
             {std::pair(Law, Ids{Tamsin, Quillan, Fenn}), {Chaos, {Brannoch, Dessa, Varozavev}}, {Neutral, {Oswin, Hathra, Hero}}})
            for (uint32_t uid : uids)
                rows.push_back({.uid = uid, .baseId = uid / 100, .army = uint8_t(army), .morvaChangeRestriction = uid == Oswin});
        SetRows(Accessor::Character, rows);
        // Varozavev is left out on purpose: there is a row for her but no owned unit, so she can
        // come in as a quest's guest or as a unit made by hand.
        for (uint32_t uid : {Tamsin, Quillan, Fenn, Brannoch, Dessa, Oswin, Hathra, Hero}) {
            auto unit = std::make_shared<Data::Character>(uid, 10, 3, 0);
            unit->serverId = int32_t(uid % 100000);
            player.characters[unit->serverId] = unit;
        }
    }
    // Finds the owned unit by the server id that the constructor derived from the uid. AddPreset
    // also passes 0 through here, for a place that is to stay empty.
    MemberSelectData::Unit Own(uint32_t uid) { return player.GetOwnCharacter(int32_t(uid % 100000)); }
    // Completes the given quest with its id and battle type, makes it the one row of the quest
    // table and selects it. The caller sets just the fields that concern the leader, and calls
    // this before Initialize.
    void Select(QUEST quest) {
        quest.uid = Morva;
        quest.battleType = QUESTENUMERATION::BattleTypeMorva;
        SetRows(Accessor::Quest, {quest});
        player.temporary->SetCurrentSelectedQuestId(Morva);
    }
    // Fills the places of each side from the front. Lists may be shorter than four, and the rest
    // stays as a new party has it. A longer list would run past the four places, as nothing checks
    // the index.
    void AddPreset(ArmyId leads, Ids law, Ids chaos) {
        auto preset = std::make_shared<Data::Party>();
        preset->startingSideId = leads;
        for (size_t i = 0; i < law.size(); ++i) preset->sides[0].memberData[i]->character = Own(law[i]);
        for (size_t i = 0; i < chaos.size(); ++i) preset->sides[1].memberData[i]->character = Own(chaos[i]);
        player.morvaPresetList.push_back(preset);
    }
    // Flattens the party to eight ids: 0 to 3 are the law, 4 to 7 chaos, and an empty place is 0.
    // The expectations below compare whole parties this way, so a unit left behind or standing
    // twice shows up as well.
    Ids Members() {  // law, then chaos
        Ids ids;
        for (const auto& unit : data.GetEditCharacterList(All)) ids.push_back(unit ? unit->uid : 0);
        return ids;
    }
};

}  // namespace

// The cases share one party and run in order, so each starts from what the one before it left.
// SetCharacterData answers whether anything changed, not whether the unit was accepted: Brannoch
// is refused twice among the law, with false while the place is empty and with true once Tamsin
// has to leave it.
TEST_F(MorvaRules, WhoMayStandWhere) {
    data.Initialize(ExecType::Raid);
    struct Case {
        Slot slot;
        uint32_t uid;
        bool changes;
        uint32_t stands;
    };
    for (const Case& one : {Case{{Law, 0}, Brannoch, false, 0},
                            {{Law, 0}, Tamsin, true, Tamsin},
                            {{Law, 0}, Brannoch, true, 0},  // who may not stand there still sends the other one away
                            {{Chaos, 0}, Oswin, false, 0},
                            {{Chaos, 1}, Oswin, true, Oswin},
                            {{Chaos, 4}, Dessa, false, 0},
                            {{Neutral, 0}, Hathra, false, 0}}) {
        EXPECT_EQ(data.SetCharacterData(one.slot, Own(one.uid)), one.changes) << one.uid;
        const auto unit = data.GetEditCharacter(one.slot);
        EXPECT_EQ(unit ? unit->uid : 0, one.stands) << one.uid;
    }
}

// Choosing a unit that already stands elsewhere in the party swaps it with the one in the selected
// place, as long as the other may stand where the first came from. If not, the other leaves the
// party and the place is left empty.
TEST_F(MorvaRules, WhoIsInTheParty_TradesPlaces) {
    AddPreset(Law, {Tamsin, Quillan, Oswin}, {Brannoch, Hathra});
    data.Initialize(ExecType::Raid);
    EXPECT_EQ(data.selectSlot, (Slot{Law, 0}));
    data.selectSlot = {Chaos, 1};
    // Oswin comes from {Law, 2} and Hathra stood in {Chaos, 1}. Both are neutral, so they change
    // places and nobody is lost.
    EXPECT_TRUE(data.SelectCharacter(Own(Oswin)));
    EXPECT_EQ(Members(), (Ids{Tamsin, Quillan, Hathra, 0, Brannoch, Oswin, 0, 0}));
    // The search goes on from the selected place: {Law, 3} is empty too, but {Chaos, 2} is the
    // next one after {Chaos, 1}.
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Chaos, 2}));
    data.selectSlot = {Chaos, 0};
    // Hathra comes from {Law, 2} and puts out Brannoch, who is of chaos. He cannot take her old
    // place, so it ends up empty.
    EXPECT_TRUE(data.SelectCharacter(Own(Hathra)));  // the other one may not go to the law
    EXPECT_EQ(Members(), (Ids{Tamsin, Quillan, 0, 0, Hathra, Oswin, 0, 0}));
    // With no place selected there is nowhere to put a unit, so the choice is refused, and the
    // search for an empty place begins at the first of the law.
    data.selectSlot = {};
    EXPECT_FALSE(data.SelectCharacter(Own(Dessa)));
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Law, 2}));

    for (uint32_t uid : {Fenn, Dessa}) {
        // The optional is read without a check, which holds because both sides still have empty
        // places in either round. Fenn takes {Law, 2} this way, while the place for Dessa is set
        // by hand on the next line.
        data.selectSlot = *data.FindNextEmptySlot();
        if (uid == Dessa) data.selectSlot = {Chaos, 2};
        data.SelectCharacter(Own(uid));
    }
    data.SetCharacterData({Law, 3}, Own(Hero));
    EXPECT_EQ(data.FindNextEmptySlot(), (Slot{Chaos, 3}));
    // The eighth place goes to a unit the player doesn't own. SetCharacterData takes it all the
    // same, and with the party full the search must come back empty.
    data.SetCharacterData({Chaos, 3}, std::make_shared<Data::Character>(Varozavev, 1, 1, 0));
    EXPECT_FALSE(data.FindNextEmptySlot());
}

// The quest names a guest and the side she leads, and both win over the preset. The preset is led
// by the law and has Brannoch first among chaos; after Initialize chaos leads, Varozavev stands in
// his place, and the other members of the preset remain.
TEST_F(MorvaRules, AQuestsOwnLeaderKeepsTheirPlace) {
    SetRows(Accessor::QuestNpc, {{.uid = 5, .npcCharacterId = Varozavev, .level = 60}});
    Select({.transformMorvaNpcId = 5,
            .transformMorvaLeaderType = QUESTENUMERATION::QuestTransformMorvaLeaderTypeNpc,
            .transformMorvaLeaderArmy = 2});
    AddPreset(Law, {Tamsin}, {Brannoch, Dessa});
    data.Initialize(ExecType::Quest);
    EXPECT_EQ(data.leaderSide(), Chaos);
    // The leader's place is locked, so the selection starts at the one after it.
    EXPECT_EQ(data.selectSlot, (Slot{Chaos, 1}));
    EXPECT_EQ(Members(), (Ids{Tamsin, 0, 0, 0, Varozavev, Dessa, 0, 0}));
    const Slot first{Chaos, 0};
    // A locked place refuses all three ways of changing it: selecting, removing and setting.
    // Hathra is neutral and could otherwise stand there, so it is the lock that turns her away.
    EXPECT_FALSE(data.IsSelectable(first) || data.RemoveUnit(first) || data.SetCharacterData(first, Own(Hathra)));
    // A guest has no server id of the player's, so the list for the server holds 0 in her place.
    EXPECT_EQ(data.editParty->sides[1].CreateServerIdList(true)[0], 0);
    // Clearing the party spares the guest, but she alone is not enough: the law has nobody yet.
    data.RemoveUnitAll();
    EXPECT_FALSE(data.IsAllowCreateDecide());
    data.SetCharacterData({Law, 2}, Own(Quillan));
    EXPECT_TRUE(data.IsAllowCreateDecide());  // the guest counts
    // Seven places are free and eight owned units can fill them. The law takes its own three and
    // one neutral, chaos its own two and another neutral. No place may stay empty, and the guest
    // must still be first.
    data.ExecAutomaticOrganize({Element::None}, CharacterSortType::AutoSetTotal, {Data::FateBranchType::None});
    EXPECT_EQ(Members()[4], Varozavev);
    EXPECT_EQ(std::ranges::count(Members(), 0u), 0);
}

// Here the leader is the player's own hero, who is neutral and can therefore lead either side.
// ChangeLeaderSide has to carry the hero across, and whoever stands first on the other side goes
// the opposite way if their army allows it.
TEST_F(MorvaRules, AHeroWhoMustLeadLeadsOnEitherSide) {
    Select({.transformMorvaLeaderType = QUESTENUMERATION::QuestTransformMorvaEP2_LeaderTypeHero});
    AddPreset(Law, {Tamsin}, {Brannoch});
    AddPreset(Chaos, {Quillan}, {Hero, Dessa});
    data.Initialize(ExecType::Quest);
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, 0, 0, 0, 0}));  // no preset comes by itself
    EXPECT_EQ(data.selectSlot, (Slot{Law, 1}));
    // A preset can be used for this quest when the hero leads it: the first one is without the
    // hero and stays disabled, while the second has the hero in front on its leading side.
    EXPECT_FALSE(data.IsSelectable({Law, 0}) || data.SelectCharacter(Own(Hero)) || data.IsPresetEnabled(*data.presetData[0]));
    EXPECT_TRUE(data.IsPresetEnabled(*data.presetData[1]));

    data.SetCharacterData({Chaos, 0}, Own(Brannoch));
    data.selectSlot = {Chaos, 0};
    data.ChangeLeaderSide();  // nobody of chaos can take the hero's place among the law
    EXPECT_EQ(Members(), (Ids{0, 0, 0, 0, Hero, 0, 0, 0}));
    // {Chaos, 0} was selected and has just become the hero's locked place, so the selection must
    // move on to the next one.
    EXPECT_EQ(data.selectSlot, (Slot{Chaos, 1}));
    // Hathra is neutral, so this time the switch is a real exchange and both stay in the party.
    data.SetCharacterData({Law, 0}, Own(Hathra));
    data.ChangeLeaderSide();
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, Hathra, 0, 0, 0}));
    data.RemoveUnitAll();
    EXPECT_EQ(Members(), (Ids{Hero, 0, 0, 0, 0, 0, 0, 0}));

    player.characters.Clear();
    // Uses a new object because the old one still holds the hero it found earlier. A player
    // without a hero must give no leader, no lock and no selected place, rather than a crash.
    MemberSelectData nobody;
    nobody.Initialize(ExecType::Quest);
    EXPECT_FALSE(nobody.limitLeader || nobody.selectSlot || nobody.GetLeaderCharacter());
}

// A party is ready when the first place of the leading side is filled and each side has at least
// one unit. That is why {0, Tamsin} will do for the law while chaos leads, but not when the law
// itself leads.
TEST_F(MorvaRules, WhenAPartyIsReady) {
    struct Case {
        ArmyId leads;
        Ids law, chaos;
        bool isReady;
    };
    for (const Case& one : {Case{Law, {Tamsin}, {Brannoch}, true},
                            {Chaos, {0, Tamsin}, {Brannoch}, true},
                            {Law, {0, Tamsin}, {Brannoch}, false},
                            {Law, {Tamsin}, {}, false},
                            {Law, {}, {Brannoch}, false},
                            {Law, {}, {}, false}}) {
        // Initialize takes the first preset, so the one from the previous case must go first. The
        // same data object is used again and must not keep members from the case before.
        player.morvaPresetList.clear();
        AddPreset(one.leads, one.law, one.chaos);
        data.Initialize(ExecType::Raid);
        EXPECT_EQ(data.IsAllowCreateDecide(), one.isReady) << one.law.size() << one.chaos.size();
        // An index past the end of the presets must leave the present choice as it was.
        data.SetPresetData(1);  // there is none
        EXPECT_EQ(data.presetIndex, 0);
    }
}

// --- The screens

using namespace UIElement::MorvaMemberSelect;

namespace {

// Wins a quest by sending its start and its finish to the server, without playing the battle. The
// finish must carry the battle id that the start's answer gave. A failed ASSERT leaves only this
// function, so the test that called it goes on.
void Win(Play& play, uint32_t questId) {
    ApiQuestStart start;
    start.request.quest_id = int32_t(questId);
    start.request.party_no = start.request.start_side_priority = 1;
    start.request.use_stamina = int32_t(QuestUtility::GetQuestCostStamina(questId));
    ASSERT_EQ(Send(play, start), 0) << questId;
    ApiQuestFinish finish;
    finish.request.battle_id = start.response->replace.battle_id;
    finish.request.battle_log.present = finish.request.battle_log.battle_base.present = true;
    ASSERT_EQ(Send(play, finish), 0) << questId;
}

}  // namespace

// As players do it, with all that is downloaded.
TEST(MorvaQuest, LeadsOverTheGiantToItsBattleAndBack) {
    Clock::StopAt(1'800'000'000);  // the battle takes its luck from it
    Play play;
    play.ComeHomeAsNewcomer();
    play.Wait(4);
    for (uint32_t quest : {12010100u, uint32_t(QUEST::EP2First2), 12010300u, 12010400u, 12010500u}) Win(play, quest);
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    // There may be several notices, one after another. Each is tapped away and given time to go,
    // and the loop ends when no other appears within the limit.
    while (play.Until([&] { return play.Shows("FeatureReleaseNotification"); }, 100)) {  // there is news
        play.Tap(UIElement::FeatureReleaseNotification::Btn_uiDialogLineBasis_Screen);
        play.Wait(0.5f);
    }
    play.Wait(0.5f);
    play.Tap("The Night Traveller");
    play.Tap("She Who Lights the Hills");
    play.IsAt(SCENES::QuestMorvaMemberSelect);
    play.Wait(1);
    play.Tap(Btn_uiRaidChange01_Btnusage);
    play.Sees("Usage Ranking");
    play.Wait(1);
    play.Picture("morva-ranking");
    // Holding the button rather than tapping it opens the unit's details. The key names the list
    // it belongs to and its first entry, as other lists use the same icon.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SCENES::UseRateRankingList, 0));
    play.Sees("Stats");
    play.Wait(1);
    // The first step back closes the details and the second the ranking, which must leave the
    // party screen as it was.
    play.Back();
    play.Wait(1);
    play.Back();
    play.Wait(1);
    play.Sees("Morva Party");
    play.Tap(Btn_uiRaidChange01_BtnRely);
    play.Sees("Auto Set");
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    play.Picture("morva-select");
    play.Tap("Presets");
    play.Wait(1);
    play.Picture("morva-presets");
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Wait(2);
    play.Picture("morva-situation");
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Wait(1);
    play.Picture("morva-confirm");
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Orvela");
    play.Wait(1);
    play.Picture("morva-change");

    play.SkipStory();
    play.Sees("Fight!");
    play.Picture("morva-battle");
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);  // it fights by itself
    ComeBackFromFirstWin(play);
    play.Sees("Two Roads");
    play.IsAt(SCENES::Quest);
    play.Picture("morva-back");
    // Sets the clock going again, so that whatever runs next in this process does not stand still
    // at the moment chosen above.
    Clock::Run();
}

// The list of units is hidden while a preset is chosen.
TEST(MorvaQuest, MarksWhoHasComeWithAPreset) {
    Play play;
    play.ComeHomeFromTitle();
    // The quest is put straight into the player's data instead of being tapped in the list. This
    // must come before the scene is opened, since the scene takes its quest from there.
    Global::localData().temporary->SetCurrentSelectedQuestId(12020200);
    play.GoTo(SCENES::QuestMorvaMemberSelect);
    play.Wait(1);
    play.Tap("Presets");
    play.Wait(0.5f);
    play.Tap("First Morva");
    play.Tap("Characters");
    play.Wait(0.5f);
    play.Picture("morva-of-preset");
    const std::string screen = play.Screen();
    int marked = 0;
    // The quotation marks are part of what is looked for, so only a text that is exactly Morva
    // counts and the preset's name, First Morva, does not. Moving on by one after each find keeps
    // the search from stopping at the same match for good.
    for (size_t at = 0; (at = screen.find("\"Morva\"", at)) != std::string::npos; ++at) ++marked;
    // One mark for each of the eight who came with the preset.
    EXPECT_EQ(marked, 8);
}

// The hill that walked is met by eight of whom the first is a guest.
TEST(MorvaQuest, IsLedByAGuest) {
    Clock::StopAt(1'800'000'000);
    Play play;
    // Takes this quest out of what the sample player has already done, before the game loads it.
    // The win at the end is then a first one, and HasCleared can be true because of it.
    play.furnish = [](Sample::Player& mia, Sample::Gains&) {
        std::erase_if(mia.state.quest_list,
                      [](const NwoQuestInfo& quest) { return quest.quest_id == int32_t(QUEST::QuestFirstTransformMorva); });
    };
    play.ComeHomeFromTitle();
    Global::localData().temporary->SetCurrentSelectedQuestId(QUEST::QuestFirstTransformMorva);
    play.GoTo(SCENES::QuestMorvaMemberSelect);
    play.Wait(1);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Sees("Birthday");
    // The quest decides who leads and on which side, so there must be no offer to switch the
    // leader.
    play.SeesNot("Switch Leader");
    play.Wait(0.7f);
    play.Back();
    play.Wait(1);
    play.Tap(Btn_uiRaidChange01_BtnRely);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    play.Picture("guest-select");
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Wait(2);
    play.Picture("guest-situation");
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Gorrmaw");
    play.Wait(1);
    play.Picture("guest-change");
    play.SkipStory();
    play.Sees("Fight!");
    play.Picture("guest-battle");
    play.Tap(UIElement::BattleUI::Tog_SystemSet02_BtnSystem02);
    ComeBackFromFirstWin(play);
    // Asks the server's own record of the player, not the client's copy of it.
    play.server.Change([](Sample::Game& game) { EXPECT_TRUE(game.players.front().HasCleared(QUEST::QuestFirstTransformMorva)); });
    Clock::Run();
}

// A quest's own leader on the side of chaos, and two of the law.
TEST(MorvaQuest, AnInterruptedStartIsSentAgainForTheSameEight) {
    Play play{{"Blank"}};
    Data::LocalData& player = Global::localData();
    play.ComeHome();
    play.KeepAccount();
    auto preset = std::make_shared<Data::Party>();
    preset->startingSideId = Law;
    // Place 1 is skipped, so that the request has to show an empty place between two units and not
    // just close the gap.
    for (auto [place, id, uid, level] : {std::tuple(0, 11, Tamsin, 40), {2, 12, Quillan, 50}}) {
        player.characters[id] = std::make_shared<Data::Character>(uid, level, 5, 0);
        player.characters[id]->serverId = id;
        preset->sides[0].memberData[size_t(place)]->character = player.characters[id];
    }
    player.morvaPresetList = {preset};
    SetRows(Accessor::QuestNpc, {{.uid = 5, .npcCharacterId = Varozavev, .level = 60}});
    // The average is taken over all eight places: empty ones count as nothing and the guest counts
    // with her 60. That is 150 / 8, or 18 in whole numbers.
    constexpr int64_t AverageLevel = (40 + 50 + 60) / 8;
    // Sets the quest's level so that the warning is due for any average below the given one. The
    // threshold is read from the table, so the test holds whatever its value is. With 19 an
    // average of 18 is warned about, and with 18 it is not.
    auto setQuestLevel = [](int64_t warningLevel) {
        QUEST quest{.uid = Morva, .transformMorvaNpcId = 5, .battleType = QUESTENUMERATION::BattleTypeMorva};
        quest.lv = uint16_t(warningLevel + Accessor::QuestConstant[QUESTCONSTANT::RecommendedLevelWarningThreshold].value);
        quest.transformMorvaLeaderType = QUESTENUMERATION::QuestTransformMorvaLeaderTypeNpc;
        quest.transformMorvaLeaderArmy = uint8_t(Chaos);
        SetRows(Accessor::Quest, {quest});
    };
    setQuestLevel(AverageLevel + 1);

    // What the device holds while the answer is on its way.
    const std::string device = play.folder.path + "-interrupted";
    std::vector<std::string> bodies;
    // Answers the start in the server's place with an error that sends the player back to the
    // title. Other requests pass through. On the first start the device's folder is copied before
    // any answer is given, which keeps the state of a game cut off in the middle of the request.
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/quest/morvastart") return std::nullopt;
        if (bodies.empty()) std::filesystem::copy(play.folder.path, device, std::filesystem::copy_options::recursive);
        bodies.push_back(body);
        return std::pair(200, R"({"result_code":"2","control_code":3})");
    };
    player.temporary->SetCurrentSelectedQuestId(Morva);
    play.GoTo(SCENES::QuestMorvaMemberSelect);
    play.Wait(1);
    play.Picture("morva-guest");
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    const std::string warning = MessageManager::GetMessage(MsgId::QuestConfirmationLowAverageLevel);
    play.Sees(warning);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnRETURN);
    play.Wait(1);
    // The level changes while the screen stays open, so the warning has to be worked out anew at
    // each press.
    setQuestLevel(AverageLevel);
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Wait(1);
    play.SeesNot(warning);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Returning to the title screen.");
    // After the error the running game has dropped the battle. Only the copied folder still knows
    // of the start, which is why it is put back below.
    EXPECT_EQ(Global::battleSaveData().state, BattleSave::State::Invalid);
    // An ASSERT, because the next lines read the first body and there has to be one.
    ASSERT_EQ(bodies.size(), 1u);
    // The empty place and the guest are both sent as 0, so chaos is all zeros although she leads
    // it. The side that follows in the body, 2, tells the server that chaos leads.
    const std::string members = R"("law_party_character_uid_list":[11,0,12,0],"chaos_party_character_uid_list":[0,0,0,0])";
    EXPECT_NE(bodies[0].find(members + R"(,"side_priority":2)"), std::string::npos) << bodies[0];

    // Puts the folder back as it was during the request, over what the error has written since.
    // The restart then looks like that of a game closed while it was waiting.
    std::filesystem::copy(device, play.folder.path,
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
    std::filesystem::remove_all(device);
    play.Restart();
    play.Sees("TOUCH TO START");
    play.Wait(0.5f);
    play.Tap(UIElement::Title::Btn_TitlePage_GameStart);
    play.Sees("Resume Quest");
    play.Tap("Yes");
    EXPECT_TRUE(play.Until([&] { return bodies.size() == 2; }, 3000)) << play.Screen();
    // The start sent again must name the same units in the same places, and here the body ends
    // right after the two lists. The size is asked once more because a failed EXPECT above does
    // not stop the test.
    EXPECT_TRUE(bodies.size() == 2 && bodies[1].ends_with(members + "}")) << bodies.back();
}

// The option to play a quest several times at once opens only after it has been cleared. The loop
// goes through both states, and the second round stops with the dialog open for the steps below
// it.
TEST(MorvaQuest, IsPlayedSeveralTimesAtOnce) {
    Play play{{"Agreement"}};
    play.ComeHome();
    constexpr uint32_t Free = 50010100;
    // SetRows puts in a whole table, so all rows are copied and just the one is changed. The row
    // is used without a check and must therefore exist.
    std::vector<QUEST> quests(Accessor::Quest.begin(), Accessor::Quest.end());
    std::ranges::find(quests, Free, &QUEST::uid)->battleType = QUESTENUMERATION::BattleTypeMorva;
    SetRows(Accessor::Quest, quests);
    std::string sent;
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        // Only listens: the body is kept and the sample server still gives the answer.
        if (path == "/api/quest/morvastart") sent = body;
        return std::nullopt;
    };
    for (bool isCleared : {false, true}) {
        for (const auto& quest : Global::questList()->questList)
            if (quest->quest_id == int32_t(Free))
                quest->state = isCleared ? QUESTENUMERATION::StatusClear : QUESTENUMERATION::StatusNotClear;
        Global::localData().temporary->SetCurrentSelectedQuestId(Free);
        play.GoTo(SCENES::QuestMorvaMemberSelect);
        play.Wait(1);
        play.Tap(Btn_uiRaidChange01_BtnDecision);
        play.Wait(1);
        play.Tap(UIElement::MorvaSituation::Btn_Buttons_ReBattleOrTogether);
        if (isCleared) break;
        play.Sees("Clear this quest once");
        play.Tap("Close");
        // Leaves the scene so that the second round builds it anew with the changed state.
        play.GoTo(SCENES::Blank);
    }
    play.Tap(UIElement::TogetherOptionDialog::Tog_ToggleSet_ToggleOn);
    play.Tap("Close");
    play.Wait(1);
    play.Picture("morva-several");
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Tap(UIElement::ConfirmationDialog::Btn_Dialog_BtnDECIDE);
    EXPECT_TRUE(play.Until([&] { return !sent.empty(); }));
    // Switching the option on once makes it two at a time, and the count is the last thing in the
    // body.
    EXPECT_TRUE(sent.ends_with(R"("boost_count":2})")) << sent;
}

TEST(MorvaRaid, SendsOutAGiantForItsCores) {
    Play play{{"Blank"}};
    play.ComeHome();
    // The raid's header lives in a scene of its own, and it must be there before it can be handed
    // the event's data.
    Global::sceneController().LoadSceneAdditive(SCENES::RaidCommon);
    EXPECT_TRUE(play.Until([] { return RaidCommonSceneScript::Find(); }));
    ApiRaidGeteventinfo info;
    // Takes a complete answer from the server and changes only the parts that matter here, so that
    // the rest stays as the header expects it.
    ASSERT_EQ(Send(play, info), 0);
    info.response->replace.raid_event_info = {};
    NwoRaidDailyBuff& buff = info.response->replace.raid_daily_buff;
    buff.element = 0;
    buff.army = uint32_t(Law);
    buff.detail_list = {{.param = 2, .coefficient = 20}};
    info.response->replace.total_stage_rank_exp = 150;
    RaidCommonSceneScript& header = *RaidCommonSceneScript::Find();
    header.SetApiRaidGeteventinfoResponse(info);

    // The answer below reads this variable anew for each request, so setting it to 0 later turns
    // the refusal into a success without a second handler.
    int32_t result = ApiRaidCreatemorva::ERROR_SHORTAGE_OF_MORVACORE;
    std::vector<std::string> requests;
    play.server.interrupt = [&](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/raid/createmorva") return std::nullopt;
        requests.push_back(body);
        return std::pair(200,
                         R"({"control_code":3,"result_code":")" + std::to_string(result) + R"(","replace":{"transform_morva_data":{}}})");
    };
    // Opens the question about the cores and answers it. The waits let the window come and go
    // before the next tap.
    auto call = [&](bool isSure) {
        play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
        play.Sees("Use cores to become a Morva?");
        play.Wait(0.5f);
        play.Picture("raid-cores");
        play.Tap(isSure ? "Confirm" : "Cancel");
        play.Wait(1);
    };
    play.GoTo(SCENES::RaidChange);
    play.Wait(1);
    play.SeesNot("Favoured");  // the members have a gauge of their own
    play.Sees("2/4");
    play.Picture("raid-change");
    // Opens the unit's details.
    play.Hold(UIElement::IconSet::Btn_uiIconSet01_uiUnitset01, 1, UIElement::Utility::ConvertToKey(SceneId, 10000));
    play.Wait(1);
    // The details may cover the screen beneath them, so a step back is made only if the button is
    // not to be seen.
    if (!play.Shows("Switch Leader")) play.Back();
    play.Sees("Switch Leader");
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Sees("Favoured");
    play.Wait(1);
    play.Picture("raid-forecast");

    call(false);
    play.SeesNot("Use cores to become a Morva?");
    // Changes the client's count alone. The client then believes it has enough, and the refusal
    // further down can come only from the server.
    Global::localData().UpdateItemData({.item_id = ITEMSTACK::MorvaCore, .num = 100});
    call(false);
    EXPECT_TRUE(requests.empty());
    call(true);
    play.Sees("You do not have enough Morva cores.");  // says the server
    play.Tap("Close");
    play.Wait(1);
    // A refused request must leave the player without a Morva, so that it can be tried again.
    EXPECT_FALSE(RaidSceneBase::IsOwnMorvaCreated());
    result = 0;
    call(true);
    // Four calls but two requests: the two that were cancelled sent nothing.
    EXPECT_EQ(requests.size(), 2u);
    EXPECT_TRUE(RaidSceneBase::IsOwnMorvaCreated());
    play.IsAt(SCENES::RaidProgress);
}

TEST(MorvaRaid, LeadsFromTheHuntToItsOtherScreensAndBack) {
    Play play{{"Agreement"}};
    play.ComeHome();
    play.Wait(1);
    play.Tap("RAID");
    play.IsAt(SCENES::RaidTop);
    play.Wait(1);
    play.Tap(UIElement::RaidTop::Btn_Content_Plate, 0);
    play.IsAt(SCENES::FriendSelect);
    play.Tap(UIElement::FriendSelect::Btn_PartyNameSet_IconArrowR);
    play.Wait(0.5f);
    play.Tap("Edit");
    play.IsAt(SCENES::EditParty);
    play.Back();
    play.IsAt(SCENES::FriendSelect);
    play.Sees("Recommended Lv.");
    play.Back();
    play.IsAt(SCENES::RaidTop);
    // The arrow moved on to the second party, and that choice must survive both the editing screen
    // and the way back.
    EXPECT_EQ(GlobalData::Instance().using_party_number_raid, 2);
    play.Tap("Your Morva");
    play.IsAt(SCENES::RaidChange);
    play.Wait(1);
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Sees("Favoured");
    play.Back();
    play.Sees("Switch Leader");
    play.Wait(0.5f);
    // From here back leads home and not to the raid's top, although the screen was opened from
    // there.
    play.Back();
    play.IsAt(SCENES::Home);
    EXPECT_FALSE(play.client->world.FindScene("MorvaSituation")) << "whoever was asked for it has gone";
}

// It costs a core: nobody leaves before it is there, however often they press back.
TEST(MorvaRaid, IsAwaitedWhenTheServerIsSlow) {
    Play play{{"Agreement"}};
    play.ComeHome();
    StartDownloads(play);
    play.Wait(1);
    play.Tap("RAID");
    play.IsAt(SCENES::RaidTop);
    play.Tap("Your Morva");
    play.IsAt(SCENES::RaidChange);
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    // Has to be in place before the tap, or the answer could arrive before anyone holds it.
    Sample::Hold late(play.server, "/api/raid/createmorva");
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    play.Tap("Confirm");
    // Without the request on the server there would be nothing to wait for, and the check below
    // would say nothing about waiting.
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    // Presses back and then looks whether the scene has changed. Given to Until it does so again
    // and again, as an impatient player would.
    auto leave = [&] {
        play.Back();
        return Global::sceneController().currentSceneId != SCENES::RaidChange;
    };
    EXPECT_FALSE(play.Until(leave, 100));
    play.Sees("Become a Morva");
    late.End();
    // Back is still being pressed while the answer comes in, and the game must nevertheless go on
    // to the progress screen.
    EXPECT_TRUE(play.Until(leave, 2000));
    play.IsAt(SCENES::RaidProgress);
}

// In this mode the screen gets its parties from the caller, not from the player's presets, and
// hands the chosen one back through onDecide without starting anything itself.
TEST(MorvaGuildWar, TakesAWholePartyOfTheGuild) {
    Play play{{"Blank"}};
    play.ComeHome();
    MorvaMemberSelectSceneScript* select = nullptr;
    Global::sceneController().LoadSceneAdditiveAutoUnload(SCENES::MorvaMemberSelect);
    // The screen for what would become of them is loaded along with this one. Both must be ready,
    // since the test goes from one to the other.
    EXPECT_TRUE(play.Until([&] {
        select = Global::sceneController().FindSceneBase<MorvaMemberSelectSceneScript>(SCENES::MorvaMemberSelect);
        return select && select->IsInitialized() && Global::sceneController().IsLoadComplete(SCENES::MorvaSituation, true);
    }));
    auto unit = [](uint32_t uid) {
        NwoGranWarsPartyMember member;
        member.number = 1;
        member.character.present = true;
        member.character.char_id = int32_t(uid);
        member.character.level = 30;
        member.character.rarelity = 4;
        return member;
    };
    // The numbers 7, 9 and 11 differ from the positions 0, 1 and 2, so mixing up the two would be
    // noticed. The third party has no members and is there to be refused.
    List<NwoGranWarsOrganizeMorvaParty> parties{{.morva_party_number = 7,
                                                 .morva_party_name = "Vanguard",
                                                 .leader_army = 1,
                                                 .law_core_character_list = {unit(Tamsin)},
                                                 .chaos_core_character_list = {unit(Dessa)}},
                                                {.morva_party_number = 9,
                                                 .morva_party_name = "Rear",
                                                 .leader_army = 2,
                                                 .law_core_character_list = {unit(Quillan)},
                                                 .chaos_core_character_list = {unit(Brannoch)}},
                                                {.morva_party_number = 11,
                                                 .morva_party_name = "Nobody",
                                                 .leader_army = 1,
                                                 .law_core_character_list = {},
                                                 .chaos_core_character_list = {}}};
    int decided = -1;
    // Packs both arguments into one number: position 1 and party number 9 give 109. The -1 above
    // stands for not having been called.
    select->OpenGranWarsBrigade(
        {.owner = select, .onDecide = [&](int preset, std::shared_ptr<Data::Party> party) { decided = preset * 100 + party->number; }},
        parties, 0, false);
    play.Sees("Vanguard");
    play.Sees("Select");
    play.SeesNot("Clear");
    play.Wait(1);
    play.Tap(Btn_Content_PresetPanelSet, 1);
    play.Wait(0.5f);
    play.Picture("morva-guild");
    EXPECT_FALSE(select->GetElement(Btn_Content_PresetPanelSet, 2).GetButton()->IsInteractable());
    // The second party has 2 as its leading army, which is chaos, so the tap has really changed
    // the party and not just the highlight.
    EXPECT_EQ(select->data.leaderSide(), Chaos);
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Tap(UIElement::MorvaSituation::Btn_BtnMORVASet_BtnMORVA);
    EXPECT_EQ(decided, 109);
}

// The profile lies over the eight, of whom the hero is the first, and over what would become of them.
TEST(MorvaQuest, HearsThatTheHeroHasAnotherFigure) {
    Play play;
    play.ComeHomeFromTitle();
    Global::localData().temporary->SetCurrentSelectedQuestId(12020200);
    play.GoTo(SCENES::QuestMorvaMemberSelect);
    play.Wait(1);
    const auto& units = Global::localData().characters;
    const auto hero =
        std::ranges::find_if(units, [](const auto& unit) { return DataUtility::IsHeroOfEpisode2(unit.second->baseId()); })->second;
    // Counts the pictures in an object and everything below it whose sprite name ends with the
    // given text. It is a std::function because a lambda cannot call itself by its own name while
    // that name is still being deduced by auto.
    const std::function<int(const SceneObject&, std::string_view)> count = [&](const SceneObject& object, std::string_view picture) {
        const auto* image = object.Get<Image>();
        int found = image && image->sprite && image->sprite->name.ends_with(picture);
        for (const SceneObject* child : object.GetChildren()) found += count(*child, picture);
        return found;
    };
    // Reads the icon's name from the hero's row at each call, so after the change it looks for the
    // new figure's picture. The unit was fetched before the change, so the change has to reach
    // that same object.
    const auto countFaces = [&] {
        return count(*Global::sceneController().FindSceneBase<UISceneBase>(SCENES::MorvaMemberSelect)->GetSceneObject(),
                     hero->Row().iconTextureName);
    };
    const int faces = countFaces();
    EXPECT_GE(faces, 2) << "in the party and in the list";
    play.ChangeHero(UIElement::PlayerSetDialog::Tog_Figures_Figure2);
    play.Picture("morva-other-figure");
    // The same number as before means that every place with the old face now shows the new one.
    EXPECT_EQ(countFaces(), faces);

    play.Tap(Btn_uiRaidChange01_BtnRely);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    play.Tap(Btn_uiRaidChange01_BtnDecision);
    play.Wait(2);
    play.ChangeHero(UIElement::PlayerSetDialog::Tog_Elements_Earth);
    play.Picture("morva-other-element");
    const SceneObject& core = *Global::sceneController()
                                   .FindSceneBase<UISceneBase>(SCENES::MorvaSituation)
                                   ->GetObject(UIElement::MorvaSituation::SAtlas_Main_Element);
    // Looks only below the core's element, where exactly one icon has to show the new element.
    // Other icons on the screen are not counted.
    EXPECT_EQ(count(core, UI::Utility::GetElementIconSpriteName(Element::Earth)), 1);
}
