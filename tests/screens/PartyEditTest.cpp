// Putting parties together, as players do.
#include "Play.h"
#include "TableRows.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/api/Party.h"
#include "sample/Game.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/EditPartyTopSubScene.h"
#include "scenes/FriendSelect.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/PartyNameDialog.h"
#include "scenes/PartySet.h"
#include "scenes/PlayerSetDialog.h"
#include "scenes/SortDialog.h"
#include "scenes/ZenbelRoom.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party/EditPartyDataCache.h"
#include "screens/party/PartyTopParts.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

using namespace Orvane;
using namespace UIElement::EditPartyTopSubScene;

namespace {

// These are server ids. In the sample the character with id n stands at index n - 1 of the
// server's list, so Tamsin is char_list[1].
constexpr int32_t Tamsin = 2, Brannoch = 5, Hathra = 7;  // of the law, of chaos, of neither
constexpr int32_t LostLantern = 5, OldSoldier = 6;       // soul symbols that fit everyone

struct PartyEdit : testing::Test {
    Play play{{"Blank"}};
    // What was sent to be stored, in order. A body that cannot be read still adds an empty
    // request, so the count stays right.
    std::vector<ApiPartySet::Request> saved;

    // Walks from home to the party screen as a player would. The hook is set last, so requests on
    // the way there are not counted in saved.
    PartyEdit() {
        play.ComeHome();
        play.Tap("TEAM");
        play.Tap("Parties");
        play.IsAt(SCENES::EditParty);
        play.Wait(1);
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path == "/api/party/set")
                saved.push_back(JsonMapper::ToObject<ApiPartySet::Request>(body).value_or(ApiPartySet::Request()));
            // No answer from the hook leaves the request to the sample server, so the party is
            // really stored.
            return std::nullopt;
        };
    }
    // The hook holds this object and writes into saved, which is destroyed before play. Without
    // this, a request that comes while play ends would write into a vector that is gone.
    ~PartyEdit() override { play.server.interrupt = {}; }

    static EditPartyDataCache& Cache() { return *EditPartyDataCache::Instance(); }
    // The party that is being edited now. It changes with the arrows, so it is asked for anew at
    // each use.
    static const Data::Party& Party() { return *Cache().currentEditParty(); }
    // The text as shown, not a number. Tests ask whether it is there and whether it has changed.
    std::string Strength() const { return play.Text(TxtLabel_Strength_Number); }

    // The panel of a slot in the side that begins, in whichever view is shown.
    void TapPanel(int slot, uint64_t part = UIElement::PartySet::Btn_PartySetPool_uiPartySet01) {
        // Law has places 0 to 3 and chaos 4 to 7. The two views use keys of their own, from -100
        // and from 100. With chaos first, slot 1 is place 5 and has key -95 in one view and 105 in
        // the other.
        const int place = (Party().startingSideId == ArmyId::Chaos ? 4 : 0) + slot;
        auto* sets = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::PartySet);
        // Asks which view is shown by its object at that place. If it is absent or inactive, the
        // other view gets the tap.
        const SceneObject* first = sets->GetObject(part, -100 + place);
        play.Tap(part, (first && first->IsActive() ? -100 : 100) + place);
        play.Sees("Sort");
        play.Wait(0.5f);
    }
    // What the player owns, in the list that is open.
    void Pick(int32_t serverId) {
        const IconSetSceneScript& pool = *IconSetSceneScript::Find();
        for (int i = 0; IconSet* icon = pool.FindIcon(SCENES::IconList, i); ++i) {
            const IconData& data = icon->GetIcon(icon->currentViewType).GetData();
            const auto* unit = GetIf<Data::Character>(data);
            const auto* symbol = GetIf<Data::Symbol>(data);
            // Inactive icons are skipped, since a tap on them would not be one that a player can
            // make. An icon that holds neither a unit nor a symbol counts as 0.
            if ((unit ? unit->serverId : symbol ? symbol->serverId : 0) != serverId || !icon->node.GetSceneObject()->IsActive()) continue;
            // Units and symbols have different buttons, and the key tells which icon of the pool
            // is meant.
            play.Tap(unit ? UIElement::IconSet::Btn_uiIconSet01_uiUnitset01 : UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, icon->key);
            return;
        }
        // Marks the test as failed but lets it go on, so later messages may merely follow from
        // this one.
        ADD_FAILURE() << "not in the list: " << serverId;
    }
    // Lets the answers come first and then gives the screen a second to show them.
    void Settle() {
        play.Reply();
        play.Wait(1);
    }
    // Who has taken another form since, has left the party.
    void LoseTheFirst() {
        // Empties the first law place and notes there who stood in it and which form that unit has
        // now. Client and server get the same record, as an answer from the server would otherwise
        // bring the hero back. Going to the next party and back shows the change.
        const Data::Character& hero = *Global::localData().characters[1];
        NwoParty record = Party().ConvertToServerData();
        record.law[0].user_character_id = 0;
        record.law[0].restore_info.present = true;
        record.law[0].restore_info.user_character_id = hero.serverId;
        record.law[0].restore_info.character_id = Accessor::CharacterBase[hero.baseId()].evolutionToCharacterId1;
        Cache().currentEditParty()->Apply(record);
        play.server.Change([&](Sample::Game& game) { game.players.front().state.party_list[0].law[0] = record.law[0]; });
        play.Tap(Btn_uipartyTop01_IcomArrowR);
        Settle();
        play.Tap(Btn_uipartyTop01_IcomArrowL);
        Settle();
    }
};

}  // namespace

TEST_F(PartyEdit, MarksSymbolsThatAreWorthMoreNow) {
    // A shared pointer to the player's own symbol, not a copy, so the mark set here reaches the
    // list and the icon can be recognised by its address.
    const auto soldier = *Data::LocalData::Instance().symbols.Find(OldSoldier);
    soldier->status.hasAntBonus = true;
    TapPanel(0, UIElement::PartySet::Btn_uiPartySet01_Soul);
    const IconSetSceneScript& pool = *IconSetSceneScript::Find();
    // Stays false if no icon shows the symbol, so a list without it fails as well.
    bool isMarked = false;
    for (int i = 0; IconSet* icon = pool.FindIcon(SCENES::IconList, i); ++i)
        if (const auto* symbol = GetIf<Data::Symbol>(icon->GetIcon(icon->currentViewType).GetData()); symbol == soldier.get())
            isMarked = pool.GetObject(UIElement::IconSet::Node_Marks_AntBonus, icon->key)->IsActive();
    EXPECT_TRUE(isMarked);
}

// Also after a visit to another one.
TEST_F(PartyEdit, LightsWhatThePartyIsUsedFor) {
    auto getLight = [](uint64_t use) {
        const SceneObject* mark = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::EditPartyTopSubScene)->GetObject(use);
        // Multiplies the alpha of the picture with that of the groups around it, so a mark hidden
        // in either way gives 0.
        return mark->Find("Here")->Get<Graphic>()->color.a * CombineGroups(*mark).alpha;
    };
    // Attack comes twice, because coming back to a use must light it again.
    for (uint64_t use : {Btn_InUse_RodAttack, Btn_InUse_RodDefence, Btn_InUse_RodAttack}) {
        play.Tap(use);
        play.Wait(1);
        // mark == use is 1 or 0, so after a second the lights must be fully on or fully off, not
        // halfway through a fade.
        for (uint64_t mark : {Btn_InUse_RodAttack, Btn_InUse_RodDefence}) EXPECT_EQ(getLight(mark), mark == use);
    }
}

// The taps are the test: after the party screen has been left, the list of characters must still
// open its sorting and take another order.
TEST_F(PartyEdit, LeavesListsToTheNextScreenThatCanStillBeSorted) {
    play.GoTo(SCENES::CharacterList);
    play.Tap(UIElement::IconList::Btn_uiIconList_Sort);
    play.Tap(UIElement::SortDialog::Tog_Orders_ID);
}

// Whoever or whatever has come since is looked for at every place, not only at the first.
TEST_F(PartyEdit, MarksNewcomersUntilItIsLeft) {
    using namespace UIElement::PartySet;
    // Set on both sides, so that an answer from the server does not take the mark away during the
    // test.
    Global::localData().characters[Tamsin]->isNew = true;
    play.server.Change([](Sample::Game& game) { game.players.front().state.char_list[Tamsin - 1].is_new = true; });
    // Opens the list of a place, waits for pending answers, looks for the mark and closes the list
    // again. Looking must not use up the mark, as the next place is asked for the same one.
    auto look = [this](uint64_t part, int slot) {
        TapPanel(slot, part);
        play.Reply();
        const bool isMarked = play.Shows("NEW");
        play.Back();
        play.Wait(1);
        return isMarked;
    };
    for (uint64_t part : {Btn_PartySetPool_uiPartySet01, Btn_uiPartySet01_Soul})  // "Old Soldier" is new from the start
        for (int slot : {0, 1}) EXPECT_TRUE(look(part, slot)) << part << " " << slot;
    // Leaving for another screen is what ends the marks, not the visits to the lists before.
    play.GoTo(SCENES::Camp);
    play.GoTo(SCENES::EditParty);
    play.Wait(1);
    for (uint64_t part : {Btn_PartySetPool_uiPartySet01, Btn_uiPartySet01_Soul}) EXPECT_FALSE(look(part, 0)) << part;
}

TEST_F(PartyEdit, SwapsThoseWhoStandInThePartyAlready) {
    play.Picture("party-top");
    play.Tap(Btn_uipartyTop01_IcomArrowR);
    play.Wait(1);
    play.Picture("party-empty");
    EXPECT_EQ(Cache().selectPartyIndex, 1);

    // Compares the unit and the soul symbol of one place together, since the swaps below move them
    // separately.
    auto stands = [](const NwoPartyMember& member, int32_t unit, int32_t soul) {
        return member.user_character_id == unit && member.user_soul_symbol_id == soul;
    };
    TapPanel(0);
    play.Picture("party-list");
    Pick(Tamsin);
    // A single frame, without waiting for an answer: the strength must be worked out in the
    // client.
    play.Frame();
    const std::string alone = Strength();
    EXPECT_FALSE(alone.empty()) << "it is known before the server answers";
    Settle();
    TapPanel(0, UIElement::PartySet::Btn_uiPartySet01_Soul);
    Pick(LostLantern);
    Settle();
    EXPECT_NE(Strength(), alone);
    // Turns the sides round, so slot 0 of TapPanel now means the first place of chaos. The same
    // button turns them back further below.
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);
    TapPanel(0);
    Pick(Hathra);
    Settle();
    TapPanel(0, UIElement::PartySet::Btn_uiPartySet01_Soul);
    Pick(OldSoldier);
    Settle();
    play.Picture("party-chaos");
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);

    // Drops the requests from building the party, so the indices below count the swaps alone.
    saved.clear();
    TapPanel(0);
    // Hathra already stands in chaos and moves over to law, where Tamsin was. He belongs to law
    // and cannot take her place, so that becomes 0. The symbols belong to the places and stay: the
    // Lost Lantern in law, the Old Soldier in chaos.
    Pick(Hathra);
    Settle();
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_TRUE(stands(saved[0].update_party_info.law[0], Hathra, LostLantern));
    EXPECT_TRUE(stands(saved[0].update_party_info.chaos[0], 0, OldSoldier)) << "Tamsin cannot stand there; the symbol stays";
    EXPECT_TRUE(saved[0].remove_member_index_list.empty());

    TapPanel(0, UIElement::PartySet::Btn_uiPartySet01_Soul);
    // This symbol is in use at the chaos place, so the two change places, even though nobody
    // stands there now.
    Pick(OldSoldier);
    Settle();
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_TRUE(stands(saved[1].update_party_info.law[0], Hathra, OldSoldier));
    EXPECT_TRUE(stands(saved[1].update_party_info.chaos[0], 0, LostLantern));

    TapPanel(0);
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    Settle();
    ASSERT_EQ(saved.size(), 3u);
    EXPECT_TRUE(stands(saved[2].update_party_info.law[0], 0, OldSoldier));
    // The first law place is sent as 4 here, and the third of chaos as 10 in
    // ALateRefusalLosesNoRemovedMember. Both fit four places a side, counted from 4 for law and
    // from 8 for chaos.
    EXPECT_EQ(std::vector<int32_t>(saved[2].remove_member_index_list.begin(), saved[2].remove_member_index_list.end()),
              std::vector<int32_t>{4});
}

TEST_F(PartyEdit, CopiesAndNames) {
    using namespace UIElement::PartyNameDialog;
    auto rename = [&](std::string_view name) {
        play.Tap(Img_Dialog_NewName);
        play.Type(name);
        // Lets the typed text reach the field before the button reads it.
        play.Frames(2);
        play.Tap(Btn_Dialog_BtnDECIDE);
        play.Reply();
        play.Wait(1);
    };
    play.Tap("Copy");
    play.Sees("Choose the party to copy to.");
    play.Wait(0.5f);
    play.Picture("party-copy");
    play.Tap("Party 3");
    play.Sees("Copied to Party 3.");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Sees("Enter a name for the copied party.");
    play.Wait(0.5f);
    play.Picture("party-name");
    rename("Twice as many");
    // Cut to ten characters: "Twice as many" has 13, and "Twice as m" is what remains. "Party 3"
    // is at index 2, as numbers begin at 1 and indices at 0.
    EXPECT_EQ(Global::localData().parties[2]->name, "Twice as m");
    EXPECT_TRUE(Global::localData().parties[2]->FindCharacter([](const Data::Character& unit) { return unit.serverId == Brannoch; }));

    // The server knows more forbidden names than the client.
    play.server.interrupt = [](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        // This hook replaces that of the fixture, so saved no longer grows from here on.
        if (path != "/api/party/set") return std::nullopt;
        return std::pair(200, std::string(R"({"result_code":"1","control_code":3})"));
    };
    play.Tap(Btn_uipartyTop01_PartyName);
    play.Sees("Enter a name for this party.");
    play.Wait(0.5f);
    rename("Rascals");
    play.Sees("cannot be used");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    // The refused name must not stay on the screen. It also shows that copying did not lead the
    // player away from the first party.
    EXPECT_EQ(play.Text(Txt_PartyName_Name), "First party");
}

TEST_F(PartyEdit, IsFilledWithOneTouchAndDissolved) {
    const std::string before = Strength();
    play.Tap("Dissolve");
    play.Sees("Remove every member");
    play.Wait(0.5f);
    play.Tap("Confirm");
    Settle();
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_TRUE(saved[0].dissolution);
    // The condition accepts anybody, so this says that nobody at all is left.
    EXPECT_FALSE(Party().IsExistCharacter([](const Data::Character&) { return true; }));
    play.Tap("Auto");
    play.Sees("Priority");
    play.Wait(0.5f);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    Settle();
    play.Wait(1);
    play.Picture("party-auto");
    ASSERT_EQ(saved.size(), 2u);
    // Filling is an ordinary save. If the mark for dissolving were still set, the server would be
    // told to empty the party again.
    EXPECT_FALSE(saved[1].dissolution);
    EXPECT_EQ(Party().GetAllCharacters().size(), 8u);
    EXPECT_FALSE(Strength().empty());
    EXPECT_NE(Strength(), before);
}

// Those stay away only while the player prepares for the league: the party that attacks there fights quests, too.
TEST_F(PartyEdit, IsFilledAlsoWhenEverybodyDefendsInTheLeague) {
    GlobalData& session = GlobalData::Instance();
    // The defence now uses party 1, where the units stand, and the attack gets the number that the
    // defence had.
    session.using_party_number_rod_attack = std::exchange(session.using_party_number_rod_defence, 1);
    play.Tap(Btn_uipartyTop01_IcomArrowR);
    Settle();
    // Quests come first and fill the empty second party. For the league the defenders are kept
    // out, too few remain and the message appears; the party must then stay as the first round
    // left it, so its places are checked both times.
    for (bool isForLeague : {false, true}) {
        Global::localData().SetSceneBackTarget(SCENES::EditParty, isForLeague ? SCENES::RodTop : 0);
        Global::localData().temporary->isAttackParty = isForLeague;
        play.Tap("Auto");
        play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
        Settle();
        EXPECT_EQ(play.Shows("Somebody Is Missing"), isForLeague);
        for (const auto& unit : Party().GetAllCharacters()) EXPECT_TRUE(unit) << isForLeague;
    }
}

// All would leave, and only one come.
TEST_F(PartyEdit, IsNotFilledWithTooFew) {
    // Everybody becomes the same character, and a party takes each character once, so a single
    // unit would be left to choose.
    for (const auto& [id, unit] : Global::localData().characters) unit->uid = CHARACTER::Mirela;
    play.Tap("Auto");
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Sees("Somebody Is Missing");
    play.Wait(0.5f);
    play.Picture("party-missing");
    play.Tap("Close");
    Settle();
    // A filling that fails must change nothing: no request goes out, and both sides keep their
    // first member.
    EXPECT_TRUE(saved.empty());
    for (const Data::Side& side : Party().sides) EXPECT_TRUE(side.GetCharacter(0));
}

TEST_F(PartyEdit, KeepsWhatTheServerHasNotTaken) {
    // Shared with the hook, which stays in the server after this function has ended. Atomic, so it
    // can be changed here while a request is being answered.
    auto isOffline = std::make_shared<std::atomic<bool>>(true);
    play.server.interrupt = [isOffline](const std::string& path, const std::string&) -> std::optional<std::pair<int, std::string>> {
        // Once the server is back, requests pass through and are stored as usual.
        if (path != "/api/party/set" || !*isOffline) return std::nullopt;
        return std::pair(200, std::string(R"({"result_code":"7","control_code":3})"));
    };
    TapPanel(3);
    Pick(Hathra);
    Settle();
    // The refusal does not undo the player's choice: Hathra stays in place, and the strength is
    // still shown.
    EXPECT_EQ(Party().sides[0].memberData[3]->character->serverId, Hathra);
    EXPECT_FALSE(Strength().empty());
    *isOffline = false;
    play.Tap(Btn_uipartyTop01_IcomArrowL);  // which saves the party that is left
    Settle();
    // Going left from the first of ten parties leads to the last, index 9.
    EXPECT_EQ(Cache().selectPartyIndex, 9);
    EXPECT_EQ(Global::localData().parties[0]->sides[0].memberData[3]->character->serverId, Hathra);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    // The party looked at last is taken over when the screen is left.
    EXPECT_EQ(Global::localData().currentPartyIndex, 9);
}

TEST_F(PartyEdit, GivesBackTheFormThatThePartyKnew) {
    LoseTheFirst();
    play.Picture("party-lost");
    play.Tap("Restore");
    play.Wait(0.5f);
    play.Tap("Confirm");
    Settle();
    play.Picture("party-restored");
    ASSERT_TRUE(Party().sides[0].memberData[0]->isValid());
    // The restored form belongs to law like the one before; otherwise it could not stand in this
    // place.
    EXPECT_EQ(Party().sides[0].memberData[0]->character->armyId(), ArmyId::Law);
    EXPECT_FALSE(Party().ExistsRestoreInfo());
}

// A side that has changed is saved with the next change, which must not be an older party.
TEST_F(PartyEdit, ARestoredFormOutlivesALateReply) {
    LoseTheFirst();
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);
    // Holds back the answer to the restoring alone, and has to be set before the tap that asks for
    // it.
    Sample::Hold late(play.server, "/api/party/restore");
    play.Tap("Restore");
    play.Wait(0.5f);
    play.Tap("Confirm");
    // The request must have reached the server before the player leaves, or there would be no late
    // answer to test.
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Back();
    play.Wait(1);
    // Lets the answer go when the party screen has already been left.
    late.End();
    Settle();
    EXPECT_TRUE(Global::localData().parties[0]->sides[0].memberData[0]->isValid());
}

TEST_F(PartyEdit, TakesAnotherZenbel) {
    // Without this release the Zenbel could not be chosen in the sample game.
    GlobalData::Instance().release_id_list.push_back(SYSTEMRELEASEFLAG::ReleaseZenbel);
    const auto former = Party().sides[0].zenbel;
    play.Tap(Btn_Zenbel_ZenbelLaw);
    play.Sees("Sort");
    play.Wait(0.5f);
    // Two icons are enough: at most one of them is the Zenbel that the side has now, so the other
    // can be taken. They are compared by address, not by name.
    for (int i = 0; i < 2; ++i) {
        IconSet* icon = IconSetSceneScript::Find()->FindIcon(SCENES::IconList, i);
        const auto* zenbel = GetIf<Data::Zenbel>(icon->GetItemIcon().GetData());
        if (zenbel == former.get()) continue;
        play.Tap(UIElement::IconSet::Btn_uiIconSet01_uiItemSet01, icon->key);
        break;
    }
    Settle();
    play.Wait(1);
    EXPECT_NE(Party().sides[0].zenbel, former);
    EXPECT_FALSE(Strength().empty());
    play.Tap(Btn_BottomBtn_BtnChangeset);  // it can go on
    play.Wait(1);
    EXPECT_EQ(Party().startingSideId, ArmyId::Chaos);
}

TEST_F(PartyEdit, NamesAZenbelAsItsPlayerWroteIt) {
    // Changed directly in the data, so the way to the next party and back is needed to write the
    // label anew.
    Party().sides[0].zenbel->givenName = "<b>Rex";
    for (uint64_t arrow : {Btn_uipartyTop01_IcomArrowR, Btn_uipartyTop01_IcomArrowL}) {
        play.Tap(arrow);
        Settle();
    }
    // The tag must be shown as the player typed it, not make the name bold.
    EXPECT_EQ(play.Text(TxtLabel_ZenbelLaw_Name), StringSurrogateUtility::BreakTags("<b>Rex"));
}

// What the server has not answered yet counts for every screen, also for those that come meanwhile.
TEST_F(PartyEdit, AChangeOutlivesALateReply) {
    constexpr int Slot = 1;
    // Must be there before the removal, so that its answer is the one held back. HasCome then
    // shows that the request has arrived.
    Sample::Hold late(play.server, "/api/party/set");
    TapPanel(Slot);
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(0.5f);
    play.GoTo(SCENES::EditRaidPreset);
    play.GoTo(SCENES::EditParty);
    play.Wait(1);
    // The screen has been built anew while the answer is still held, so the empty place can only
    // come from what the client remembers.
    EXPECT_FALSE(Party().startingSide()->memberData[Slot]->character);
    late.End();
    Settle();
    play.GoTo(SCENES::Home);
    play.Reply();
    // Leaving for home after the answer must not send the party once more: the removal is the one
    // request in saved.
    EXPECT_EQ(saved.size(), 1u) << "the old party has been stored again";
    EXPECT_FALSE(Global::localData().parties[0]->startingSide()->memberData[Slot]->character);
}

// What is refused while the player looks at another party is still missing there.
TEST_F(PartyEdit, ALateRefusalLosesNoRemovedMember) {
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);
    saved.clear();
    play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
        if (path != "/api/party/set") return std::nullopt;
        saved.push_back(JsonMapper::ToObject<ApiPartySet::Request>(body).value_or(ApiPartySet::Request()));
        // Refuses the first request and lets the later ones pass, so saved[0] is the refused one
        // and saved[1] the next attempt.
        return saved.size() == 1 ? std::optional(std::pair(200, std::string(R"({"result_code":"7","control_code":3})"))) : std::nullopt;
    };
    Sample::Hold late(play.server, "/api/party/set");
    TapPanel(2);
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(1);
    // The player looks at the second party before the refusal arrives. It must be put down to the
    // first party all the same.
    play.Tap(Btn_uipartyTop01_IcomArrowR);
    play.Wait(1);
    late.End();
    Settle();
    play.Tap(Btn_uipartyTop01_IcomArrowL);
    Settle();
    ASSERT_EQ(saved.size(), 2u);
    // The new attempt must name the first party and the place that was emptied. Without the index
    // the server would not learn of the removal.
    EXPECT_EQ(saved[1].party_no, 1);
    EXPECT_EQ(std::vector<int32_t>(saved[1].remove_member_index_list.begin(), saved[1].remove_member_index_list.end()),
              std::vector<int32_t>{10});
}

// The screen behind learns of it, too.
TEST_F(PartyEdit, ALatePartyIsShownWhenItComes) {
    constexpr uint64_t Worth = UIElement::FriendSelect::TxtLabel_BtnStrength_StrengthNum;
    Global::localData().temporary->SetCurrentSelectedQuestId(12010100);
    play.GoTo(SCENES::FriendSelect);
    play.Wait(1);
    // Taken before the edit, as the number on the screen behind is what has to change.
    const std::string before = play.Text(Worth);
    play.Tap("Edit");
    play.IsAt(SCENES::EditParty);
    play.Wait(1);
    Sample::Hold late(play.server, "/api/party/set");
    TapPanel(1);
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(1);
    play.Back();
    play.IsAt(SCENES::FriendSelect);
    play.Wait(1);
    // The answer comes when the player is already back at the choice of friends, so that screen
    // must renew its number without being opened again.
    late.End();
    Settle();
    EXPECT_NE(play.Text(Worth), before);
}

// As the marks beside its name say.
TEST_F(PartyEdit, TheFirstPartyGoesWhereNoneWasChosen) {
    const GlobalData& session = GlobalData::Instance();
    // Numbers count from 1, so this is the party at index 0.
    for (int32_t number : {session.using_party_number_quest, session.using_party_number_raid, session.using_party_number_ant})
        EXPECT_EQ(number, 1);
}

TEST_F(PartyEdit, BeginsWithTheFirstPartyWhereTheRememberedOneIsMissing) {
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    // Ten parties have the indices 0 to 9, so 11 points to none. The screen must begin with the
    // first instead.
    Global::localData().currentPartyIndex = 11;  // of a player who had more
    play.Tap("Parties");
    play.IsAt(SCENES::EditParty);
    EXPECT_EQ(Cache().selectPartyIndex, 0);
}

// The courses have their own, which is the last one that was looked at.
TEST_F(PartyEdit, BeginsWithTheQuestsPartyAfterAVisitToTheCourses) {
    // The third button chooses index 2. The session counts from 1 and so holds 3, as checked
    // below.
    play.Tap(Tog_Numbers_Number3);
    play.Wait(1);
    play.GoTo(SCENES::Home);
    play.GoTo(SCENES::AntTop);
    play.GoTo(SCENES::Home);
    play.GoTo(SCENES::EditParty);
    EXPECT_EQ(Cache().selectPartyIndex, 2);
    play.GoTo(SCENES::AntTop);
    EXPECT_EQ(GlobalData::Instance().using_party_number_quest, 3);
    play.GoTo(SCENES::ZenbelRoom);  // which waits for the player, but has no party either
    play.Tap(UIElement::ZenbelRoom::Btn_Ways_BtnParty);
    // The party of the courses must not become the one for quests, whether the player comes by way
    // of home or from the Zenbel's room.
    play.IsAt(SCENES::EditParty);
    EXPECT_EQ(Cache().selectPartyIndex, 2);
}

// The profile lies over the party. Another figure of the hero puts the sword down, there and here.
TEST_F(PartyEdit, HearsThatTheHeroHasAnotherFigure) {
    // The hero must hold a weapon at first, or the last check would pass without anything having
    // happened.
    ASSERT_TRUE(Party().sides[0].memberData[0]->weaponSymbol);
    const std::string before = Strength();
    play.ChangeHero(UIElement::PlayerSetDialog::Tog_Figures_Figure2);
    play.Picture("party-other-figure");
    EXPECT_NE(Strength(), before);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    // The change of figure is no edit of the party, so leaving the screen sends nothing, though
    // the weapon is gone from the local party.
    EXPECT_TRUE(saved.empty());
    EXPECT_FALSE(Global::localData().parties[0]->sides[0].memberData[0]->weaponSymbol);
}

TEST(PartyElements, BeginWithWhatEverybodyBrings) {
    // Needs no running game: the rows below are all that the sum reads from the tables, so the
    // expected numbers can be worked out from them.
    ManagerStore client;
    SetRows(Accessor::BattleConstant, {BATTLECONSTANT{.uid = BATTLECONSTANT::ElementAmountDefault, .value = 2}});
    SetRows(Accessor::ZenbelAbilityBase, {ZENBELABILITYBASE{.uid = 1, .category = ZENBELENUMERATION::AbilityCategoryElementAmountAll},
                                          ZENBELABILITYBASE{.uid = 2, .category = ZENBELENUMERATION::AbilityCategoryElementAmountFire}});
    SetRows(Accessor::Character, {CHARACTER{.uid = 100, .baseId = 1, .element = uint8_t(Element::Fire)}});
    using Amounts = PartyInfo::ElementAmounts;
    Data::Side side(ArmyId::Law, 4);
    // An empty side already has the default of 2 for each element.
    EXPECT_EQ(PartyInfo::GetTotalInitialElementAmount(side), (Amounts{2, 2, 2, 2}));
    for (size_t i = 0; i < 2; ++i) {
        side.memberData[i]->character = std::make_shared<Data::Character>(100u, 1, 1, 0);
        side.memberData[i]->character->initialElementAmount = 5;
    }
    side.zenbel = std::make_shared<Data::Zenbel>();
    side.zenbel->abilities.statusAbilities = {Data::ZenbelAbility(1, 5), Data::ZenbelAbility(2, 15)};
    // Fire: 2 from the start and 5 from each of two units would be 12, but stops at 10. The Zenbel
    // counts in tenths and comes on top: 5 for all and 15 for fire give 0.5 + 1.5, so 12. The
    // others have 2 + 0.5 = 2.5.
    EXPECT_EQ(PartyInfo::GetTotalInitialElementAmount(side), (Amounts{12, 2.5f, 2.5f, 2.5f})) << "units bring 10 at most, a Zenbel more";
}
