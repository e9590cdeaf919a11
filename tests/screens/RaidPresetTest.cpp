// The raid presets: the rules without a screen, then the screen as players use it.
#include "Play.h"
#include "StartDownloads.h"
#include "TableRows.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Figure.h"
#include "net/api/User.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/EditRaidPreset.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/MorvaSituation.h"
#include "scenes/PartyNameDialog.h"
#include "scenes/PartySet.h"
#include "screens/friend/OwnProfile.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/raid/EditRaidPresetSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"

using namespace Orvane;
using namespace UIElement::EditRaidPreset;
using enum ArmyId;

namespace {

// Checks the raid presets at two levels. RaidPresetRules fills the character table and the
// player's local data by hand and drives a bare RaidPresetCache, so placement, wrapping and
// comparison are tested with no scene open. RaidPresetEdit starts a whole client, walks to the
// preset screen and records each save request in `saved`, answering some of them with failures.
// Its tests then compare three things: what the screen shows, what was sent, and what local data
// holds once the server has answered. Edits live in the screen's cache first and are sent when the
// player moves to another preset or leaves.
constexpr uint32_t Tamsin = 10000300, Quillan = 10000500, Brannoch = 10000400, Hathra = 10000900, Oswin = 10000800;

// Five characters cover the cases the placement rules tell apart: two of law, one of chaos and two
// neutral, of whom only Oswin carries morvaChangeRestriction.
struct RaidPresetRules : testing::Test {
    ManagerStore client;
    Data::LocalData& player = Global::localData();

    RaidPresetRules() {
        std::vector<CHARACTER> rows;
        for (auto [uid, army] : {std::pair(Tamsin, Law), {Quillan, Law}, {Brannoch, Chaos}, {Hathra, Neutral}, {Oswin, Neutral}})
            rows.push_back({.uid = uid, .baseId = uid / 100, .army = uint8_t(army), .morvaChangeRestriction = uid == Oswin});
        SetRows(Accessor::Character, rows);
        for (const CHARACTER& row : rows) {
            // The map key has to equal the serverId set below, since Own() looks characters up by
            // the same remainder: 10000300 gives 300.
            auto& unit = player.characters[int32_t(row.uid % 100000)] = std::make_shared<Data::Character>(row.uid, 10, 3, 0);
            unit->serverId = int32_t(row.uid % 100000);
        }
    }
    std::shared_ptr<Data::Character> Own(uint32_t uid) { return player.GetOwnCharacter(int32_t(uid % 100000)); }
    // The index in the list gives the place: i / 4 is the side and i % 4 the slot, so the sixth
    // entry (index 5) is the second slot of chaos. A zero stands for an empty slot, and a list of
    // more than eight would run past the two sides.
    void AddPreset(std::vector<uint32_t> members) {  // law, then chaos
        auto preset = player.morvaPresetList.emplace_back(std::make_shared<Data::Party>());
        preset->startingSideId = Law;
        preset->number = int32_t(player.morvaPresetList.size());
        for (size_t i = 0; i < members.size(); ++i) preset->sides[i / 4].memberData[i % 4]->character = Own(members[i]);
    }
    // Flattens the cache's current party into uids, law's four places before those of chaos, with
    // 0 for an empty one, so that a whole party can be compared with one list.
    static std::vector<uint32_t> Members(const RaidPresetCache& cache) {
        std::vector<uint32_t> uids;
        for (const auto& unit : cache.currentParty()->GetAllCharacters()) uids.push_back(unit ? unit->uid : 0);
        return uids;
    }
};

}  // namespace

TEST_F(RaidPresetRules, WhoIsChosenTradesPlaces) {
    struct Case {
        int place;
        uint32_t chosen;
        std::vector<uint32_t> members;
    };
    // Law holds places 0 to 3 with the last one empty; Brannoch leads chaos at place 4 and Oswin
    // stands at 5.
    AddPreset({Tamsin, Quillan, Hathra, 0, Brannoch, Oswin});
    for (const Case& one : {Case{0, Tamsin, {Tamsin, Quillan, Hathra, 0, Brannoch, Oswin, 0, 0}},
                            {0, Quillan, {Quillan, Tamsin, Hathra, 0, Brannoch, Oswin, 0, 0}},
                            {2, Oswin, {Tamsin, Quillan, Oswin, 0, Brannoch, Hathra, 0, 0}},
                            {1, Oswin, {Tamsin, Oswin, Hathra, 0, Brannoch, 0, 0, 0}},  // Quillan cannot stand with chaos
                            {3, Hathra, {Tamsin, Quillan, 0, Hathra, Brannoch, Oswin, 0, 0}},
                            {0, 0, {0, Quillan, Hathra, 0, Brannoch, Oswin, 0, 0}}}) {
        // A new cache for each case starts again from the stored preset, so no case sees the
        // changes of the one before.
        RaidPresetCache cache;
        cache.selectCharacterIndex = one.place;
        cache.SetCharacter(one.chosen ? Own(one.chosen) : nullptr);
        EXPECT_EQ(Members(cache), one.members) << one.place << " " << one.chosen;
        // Brannoch keeps the first place of chaos in every case here, so the answer hangs on the
        // first place of law alone.
        EXPECT_EQ(cache.IsAllowCreateDecide(), one.members[0] != 0);
        // Choosing Tamsin for the place she already holds changes nothing; each other case must
        // count as a difference from the stored preset.
        EXPECT_EQ(cache.ExistDifferentSelectParty(0), one.chosen != Tamsin);
    }
    EXPECT_EQ(player.morvaPresetList[0]->sides[0].GetCharacter(0), Own(Tamsin)) << "the stored one waits for the server";

    // Whoever may not lead leaves the first place of the other side empty.
    player.morvaPresetList.clear();
    // Hathra leads chaos and Oswin is second of law. A plain trade would make Oswin the leader of
    // chaos, which his restriction forbids, so he drops out of the party altogether.
    AddPreset({Tamsin, Oswin, 0, 0, Hathra});
    RaidPresetCache cache;
    cache.selectCharacterIndex = 1;
    cache.SetCharacter(Own(Hathra));
    EXPECT_EQ(Members(cache), (std::vector<uint32_t>{Tamsin, Hathra, 0, 0, 0, 0, 0, 0}));
    EXPECT_FALSE(cache.IsAllowCreateDecide()) << "nobody of chaos is left";
}

TEST_F(RaidPresetRules, TheirNumberMayBeAny) {
    // The index is set while the list is still empty, so it points past the end now and also after
    // three presets have been added.
    player.currentRaidPresetIndex = 4;
    EXPECT_EQ(RaidPresetCache().parties.size(), 1u) << "an empty one, so that there is something to show";
    // There is no stored preset at index 0 to compare with, and that counts as no difference.
    EXPECT_FALSE(RaidPresetCache().ExistDifferentSelectParty(0));
    for (int i = 0; i < 3; ++i) AddPreset({});
    RaidPresetCache cache;
    // A remembered index that is too high stops at the last preset: 4 becomes 2. Wrapping would
    // have given 1.
    EXPECT_EQ(cache.currentPartyIndex, 2);
    // Stepping wraps instead of stopping: with three presets, 3 leads to 0 and -1 to 2.
    EXPECT_EQ(cache.SetAdjustPartyIndex(3), 0);
    EXPECT_EQ(cache.SetAdjustPartyIndex(-1), 2);
    // An index outside the list is answered with false rather than looked up.
    EXPECT_FALSE(cache.ExistDifferentSelectParty(-1) || cache.ExistDifferentSelectParty(3));
}

// --- The screen

namespace {

struct RaidPresetEdit : testing::Test {
    Play play{{"Blank"}};
    // Each save request in the order it came, including those that are answered with a failure.
    std::vector<NwoFavoriteMorvaCreateSet> saved;
    // While true, every save is answered with result code 7, whatever name it carries.
    std::atomic<bool> isOffline = false;

    RaidPresetEdit() {
        play.ComeHome();
        StartDownloads(play);
        play.Tap("TEAM");
        play.IsAt(SCENES::CharacterCustomize);
        play.Wait(1);
        play.Picture("team");
        play.Tap("Morva Presets");
        play.IsAt(SCENES::EditRaidPreset);
        play.Wait(2);
        // Set only after the screen is reached, so `saved` starts empty for each test. Paths other
        // than the save are passed over with nullopt.
        play.server.interrupt = [this](const std::string& path, const std::string& body) -> std::optional<std::pair<int, std::string>> {
            if (path != "/api/user/favoritemorvacreateset") return std::nullopt;
            // A body that cannot be parsed still adds a default entry, so the count of requests
            // stays right.
            saved.push_back(JsonMapper::ToObject<ApiUserFavoritemorvacreateset::Request>(body)
                                .value_or(ApiUserFavoritemorvacreateset::Request())
                                .update_set_info);
            if (isOffline) return std::pair(200, std::string(R"({"result_code":"7","control_code":3})"));
            // The refusal hangs on the name alone, which lets a test choose per request whether it
            // succeeds.
            if (saved.back().name == "Rascals") return std::pair(200, std::string(R"({"result_code":"1","control_code":3})"));
            return std::nullopt;
        };
    }
    // The hook captures this fixture, and `saved` is destroyed before `play`, so it has to be
    // removed before the members go.
    ~RaidPresetEdit() override { play.server.interrupt = {}; }

    // The scene must be loaded, as the result of the search is used directly. Call this again
    // after a change of scene instead of keeping the reference.
    static RaidPresetCache& Cache() {
        return *Global::sceneController().FindSceneBase<EditRaidPresetSceneScript>(SCENES::EditRaidPreset)->dataCache;
    }
    // False both when the model scene is absent and while its actors are still loading, so it can
    // be polled with Until.
    static bool IsMorvaShown() {
        const auto* models = Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
        return models && models->IsActorLoadEnd();
    }
    std::string Name() const { return play.Text(Txt_PresetName_Name); }
    void Settle() {
        play.Reply();
        play.Wait(1);
    }
    // Expects the name dialog to be open already, and serves both naming a copy and renaming. It
    // does not check the outcome, because a refusal is a valid result for the callers.
    void Rename(std::string_view name) {
        using namespace UIElement::PartyNameDialog;
        play.Wait(0.5f);
        play.Tap(Img_Dialog_NewName);
        play.Type(name);
        play.Frames(2);
        play.Tap(Btn_Dialog_BtnDECIDE);
        Settle();
    }
    // Slots count from the side that starts: with chaos first, slot 0 is place 4. The panels are
    // found under two ranges of copy numbers, so place 4 is either -96 or 96, and the one that is
    // active gets the tap.
    void TapPanel(int slot) {
        using UIElement::PartySet::Btn_PartySetPool_uiPartySet01;
        const int place = (Cache().currentParty()->startingSideId == Chaos ? 4 : 0) + slot;
        auto* sets = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::PartySet);
        const SceneObject* first = sets->GetObject(Btn_PartySetPool_uiPartySet01, -100 + place);
        play.Tap(Btn_PartySetPool_uiPartySet01, (first && first->IsActive() ? -100 : 100) + place);
        play.Sees("Sort");
        play.Wait(0.5f);
    }
};

}  // namespace

// "First Morva" over another that has members: two saves, of a name that the server refuses and of the copied one.
TEST_F(RaidPresetEdit, CopiesAndNames) {
    play.Picture("preset");
    // The target gets a name and a member directly in the cache, because only a preset with
    // members leads to the question whether to copy anyway.
    Cache().parties[2]->name = "Third";
    Cache().parties[2]->sides[0].memberData[1]->character = Cache().currentParty()->sides[0].GetCharacter(0);
    play.Tap("Copy");
    play.Sees("Choose the preset to copy to.");
    play.Wait(0.5f);
    play.Picture("preset-copy");
    play.Tap("Third");
    play.Sees("Copy anyway?");
    play.Wait(0.5f);
    play.Tap("Confirm");
    play.Sees("Copied to Third.");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Sees("Enter a name for the copied preset.");
    // The copy is announced before anything is sent; the request waits until the naming is done.
    EXPECT_TRUE(saved.empty());
    Rename("Rascals");
    play.Sees("cannot be used");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    // The refused name is the first request. Closing the message falls back to the copied name,
    // which goes out as the second, with set number 3 for index 2.
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[0].name, "Rascals");
    EXPECT_EQ(saved[1].name, "First Morva");
    EXPECT_EQ(saved[1].create_set_number, 3);
    EXPECT_EQ(Name(), "First Morva");
    EXPECT_EQ(Global::localData().morvaPresetList[2]->name, "First Morva");

    play.Tap(Btn_uiRaidPreset01_PresetName);
    play.Sees("Enter a name for this preset.");
    Rename("Rascals");
    play.Sees("cannot be used");
    play.Wait(0.5f);
    play.Tap("Close");
    play.Wait(0.5f);
    // A refused rename leaves the old name on the screen.
    EXPECT_EQ(Name(), "First Morva");
    play.Tap(Btn_uiRaidPreset01_PresetName);
    Rename("The Hill");
    EXPECT_EQ(Name(), "The Hill");
    // Two saves from the copy, then the refused rename and the accepted one.
    ASSERT_EQ(saved.size(), 4u);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    EXPECT_EQ(saved.size(), 4u) << "all is saved";
}

// What the server could not take stays with the player, and is sent again when they leave.
TEST_F(RaidPresetEdit, SavesEveryPresetThatDiffers) {
    isOffline = true;
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);
    play.Picture("preset-chaos");
    play.Tap(Btn_Numbers_IcomArrowR);
    Settle();
    // Moving on to the next preset sends the one being left, and the failure does not keep the
    // player from getting there.
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(saved[0].side_priority, int32_t(Chaos));
    EXPECT_EQ(Name(), "Morva 2");
    play.Picture("preset-empty");

    play.Tap("Auto");
    play.Sees("Priority");
    play.Wait(0.5f);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(1);
    play.Picture("preset-auto");
    EXPECT_TRUE(Cache().IsAllowCreateDecide());
    // Slot 0 is the leader's place of the starting side, so removing its member makes the preset
    // unfit for a Morva.
    TapPanel(0);
    play.Picture("preset-list");
    play.Tap(UIElement::IconList::Btn_uiIconList_Remove);
    play.Wait(1);
    EXPECT_FALSE(Cache().IsAllowCreateDecide()) << "nobody leads";

    isOffline = false;
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    play.Reply();
    // One failed save from before, then two on leaving: preset 1, whose change never arrived, and
    // preset 2, which is sent even though it has no leader.
    ASSERT_EQ(saved.size(), 3u);
    EXPECT_EQ(saved[1].create_set_number, 1);
    EXPECT_EQ(saved[2].create_set_number, 2);
    EXPECT_EQ(saved[2].law_character_id_list[0], 0);
    EXPECT_EQ(Global::localData().morvaPresetList[0]->startingSideId, Chaos);
    // The index of the preset last shown is remembered, here the second.
    EXPECT_EQ(Global::localData().currentRaidPresetIndex, 1);
}

TEST_F(RaidPresetEdit, AChangeOutlivesALateReply) {
    // Holds back the answer to the save, so the player can leave and return while it is still
    // pending.
    Sample::Hold late(play.server, "/api/user/favoritemorvacreateset");
    play.Tap(Btn_BottomBtn_BtnChangeset);
    play.Wait(1);
    play.GoTo(SCENES::EditParty);
    ASSERT_TRUE(play.Until([&] { return late.HasCome(); }));
    play.Wait(1);
    play.GoTo(SCENES::EditRaidPreset);
    play.Wait(1);
    // The reopened screen must show the change although the server has not confirmed it yet.
    EXPECT_EQ(Cache().currentParty()->startingSideId, Chaos);
    late.End();
    Settle();
    play.GoTo(SCENES::Home);
    play.Reply();
    // Once the late answer is in, nothing differs any more, so leaving again sends no second
    // request.
    EXPECT_EQ(saved.size(), 1u);
    EXPECT_EQ(Global::localData().morvaPresetList[0]->startingSideId, Chaos);
}

TEST_F(RaidPresetEdit, ShowsWhatTheyWouldBecome) {
    EXPECT_TRUE(play.Until(IsMorvaShown));
    int cameras = 0;
    // Looks through every loaded scene, since an extra active camera could sit in any of them.
    for (const auto& scene : play.client->world.GetScenes())
        for (const SceneObject* root : scene->GetRoots())
            root->ForEach<Camera>([&](const Camera& camera) { cameras += camera.IsActive(); });
    EXPECT_EQ(cameras, 1) << "it is seen once, not on the hidden forecast as well";
    play.Tap("Forecast");
    play.Wait(2);
    play.Picture("preset-forecast");
    // One enabled figure anywhere below the actor proxy is enough to count as seen.
    auto isGiantSeen = [] {
        bool isSeen = false;
        const auto* models = Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager);
        models->actorProxy->GetSceneObject()->ForEach<FigureGraphic>([&](const FigureGraphic& giant) { isSeen |= giant.IsEnabled(); });
        return isSeen;
    };
    EXPECT_TRUE(isGiantSeen());
    play.Tap(UIElement::MorvaSituation::Tog_uiMorvaSituation_BtnLeader);
    // The answer is called by hand after the switch to the leader, and must not bring the giant
    // back.
    OwnProfile::Instance().onAnswer();  // a late one
    play.Wait(0.5f);
    EXPECT_FALSE(isGiantSeen()) << "the leader stands there now";
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.SeesNot("Other Form");  // which would shine through what the profile opens
    // The first Back closes only the profile and returns to the forecast; the second one below
    // closes the forecast.
    play.Back();
    play.Sees("Other Form");
    play.Wait(1);
    play.Back();
    play.Wait(1);
    play.IsAt(SCENES::EditRaidPreset);
    EXPECT_TRUE(IsMorvaShown());
    play.Picture("preset-back");
    play.Tap("Dissolve");
    play.Sees("Remove every member");
    play.Wait(0.5f);
    play.Tap("Confirm");
    play.Wait(1);
    play.Picture("preset-dissolved");
    EXPECT_FALSE(IsMorvaShown());
    EXPECT_TRUE(saved.empty()) << "it is saved when the player leaves it";
    // Stepping left from the first of five presets wraps to index 4 and sends the dissolved one,
    // with zeros in all four places of law.
    play.Tap(Btn_Numbers_IcomArrowL);
    Settle();
    ASSERT_EQ(saved.size(), 1u);
    EXPECT_EQ(std::ranges::count(saved[0].law_character_id_list, 0), 4);
    EXPECT_EQ(Cache().currentPartyIndex, 4);
}
