// The other players: whom one follows, what they see of each other, and what they lend.
#include "Play.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "engine/Clock.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/api/User.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "scenes/AutoSetDialog.h"
#include "scenes/BirthdaySetDialog.h"
#include "scenes/CharacterForFriendUse.h"
#include "scenes/Chat.h"
#include "scenes/CommonDialog.h"
#include "scenes/CommonHeader.h"
#include "scenes/Friend.h"
#include "scenes/FriendReward.h"
#include "scenes/IconList.h"
#include "scenes/IconSet.h"
#include "scenes/PartySet.h"
#include "scenes/PlayerDetail.h"
#include "scenes/PlayerSetDialog.h"
#include "screens/chat/ChatSceneScript.h"
#include "screens/friend/GainRoll.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/element/UIElementManager.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/EventSystemController.h"

using namespace Orvane;

namespace {

// Each test gets a Play of its own that has already come home, so nothing that one of them changes
// on the server reaches the next.
struct Friends : testing::Test {
    Play play{{"Agreement"}};
    void SetUp() override { play.ComeHome(); }
    // Says yes to the common dialog and gives it half a second to go, so that the next tap does
    // not land on it.
    void Confirm() {
        play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
        play.Wait(0.5f);
    }
    // The key is down for exactly one frame. Its release is taken in with the next frame, whoever
    // asks for that, so several presses in a row count one by one.
    void Press(Key key) {
        GetInput(play.client->world).KeyDown(key);
        play.Frame();
        GetInput(play.client->world).KeyUp(key);
    }
    // Replies are fetched first, so that requests still under way are counted. Taking the list
    // empties it: a count covers what came since the last time that it was taken.
    int CountRequests(std::string_view path) {
        play.Reply();
        return int(std::ranges::count(play.server.TakeRequests(), path));
    }
};

}  // namespace

TEST_F(Friends, AreFoundFollowedAndVisited) {
    using namespace UIElement::Friend;
    play.GoTo(SCENES::Friend);
    play.Wait(1);  // the home screen's menu goes
    play.Picture("friends");
    play.Tap("Followers");
    play.Sees("Rank");
    play.Picture("friends-followers");
    play.Tap(Btn_friendpanelset_FollowBtn, 0);  // back
    play.Sees("Unfollow");
    play.Tap(Btn_friendpanelset_ChatBtn, 0);
    play.Sees("Send");
    play.Wait(0.5f);
    // The others are made lively only now, just before the message to which one of them should
    // answer.
    play.server.Change([](Sample::Game& game) { game.isLively = true; });
    play.Tap(UIElement::Chat::Img_ChatColumn_Column);
    play.Type("Thank you for following!");
    play.Tap(UIElement::Chat::Btn_ChatColumn_BtnSend);
    // The player's own message is the last one until somebody answers, so a last message by
    // another number is the answer. The chat has to be open, as its scene is used without a check.
    auto hasAnswered = [] {
        const auto* chat = Global::sceneController().FindSceneBase<ChatSceneScript>(SCENES::Chat);
        return chat->GetLastChatInfo() && chat->GetLastChatInfo()->userNo != "100000001";
    };
    // Moves the clock on by an hour at a time, for a day at most, and gives the chat a moment
    // after each step.
    for (int hour = 0; hour < 24 && !hasAnswered(); ++hour) {  // they may be asleep
        Clock::StopAt(Clock::UnixSeconds() + 3600);
        play.Wait(1.5f);
    }
    EXPECT_TRUE(hasAnswered());
    play.Picture("friends-chat");
    play.Back();
    play.SeesNot("Send");

    play.Tap("Search");
    play.Tap(Img_Search_Cord);
    // The field drops the x, which leaves the ten digits 3000000125, and keeps the first nine of
    // them: 300000012.
    play.Type("3000x000125");
    EXPECT_EQ(Global::sceneController()
                  .FindSceneBase<UISceneBase>(SCENES::Friend)
                  ->GetElement(Img_Search_Cord)
                  .GetComponent<InputField>()
                  ->GetText(),
              "300000012");
    play.Tap(Btn_Search_BtnSearch);
    play.Sees("Rank");
    play.Picture("friends-search");
    play.Tap(Btn_Content_friendpanelset, 0);
    play.Sees("300,000,012");
    play.Wait(0.5f);
    play.Picture("profile-other");
    play.Tap(UIElement::PlayerDetail::Btn_Other_BtnFollow);
    play.Sees("Unfollow");
    play.Back();
    // Back is not over until touches are taken again. The word looked for next is then that of the
    // list, which must have learned what was done on the page.
    play.Until([] { return EventSystemController::Instance().Enabled(); });
    play.Sees("Unfollow");
    play.Back();
    play.IsAt(SCENES::Home);
}

TEST_F(Friends, PlayersTellOfThemselves) {
    using namespace UIElement::PlayerDetail;
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Sees("To the next rank");
    play.Wait(0.7f);
    play.Picture("profile-own");
    // Empties the list of requests, so that the count below begins with the edits.
    play.server.TakeRequests();
    play.Tap(Btn_NameBg_BtnEdit);
    // Three presses remove the name of three letters. Of the new one the first ten characters
    // stay: "Lady Amara".
    for (int i = 0; i < 3; ++i) Press(Key::Backspace);
    play.Type("Lady Amaranth");
    play.Tap(Btn_BgComment_BtnEdit);  // ends the name
    play.Type(" 30 letters without any break.");
    play.Tap(Btn_Own_BtnBirthdaySet);
    // Days and months count from 0 here: 30 is the 31st and 1 is February. As there is no such
    // day, the 29th is kept, which makes 2 * 100 + 29 = 229.
    play.Tap(UIElement::BirthdaySetDialog::Tog_Days_Day, 30);
    play.Tap(UIElement::BirthdaySetDialog::Tog_Months_Month, 1);
    play.Picture("profile-birthday");
    play.Tap(UIElement::BirthdaySetDialog::Btn_Dialogset_BtnDECIDE);
    play.Wait(0.5f);
    play.Reply();
    const NwoUserProfile& own = GlobalData::Instance().user_profile;
    EXPECT_EQ(own.name, "Lady Amara");
    EXPECT_EQ(own.birth_month * 100 + own.birth_day, 229);
    // The comment was typed without a break, so this one was put in on the way to the profile.
    EXPECT_NE(own.profile_comment.find('\n'), std::string::npos) << own.profile_comment;
    // One for the comment and one for the birthday. The name goes to a path of its own,
    // updateusername.
    EXPECT_EQ(CountRequests("/api/user/setprofile"), 2);

    // Types at the end of the comment, closes it by turning to the name, and answers with the
    // number of requests that this took.
    auto editComment = [&](const std::string& typed) {
        play.Tap(Btn_BgComment_BtnEdit);
        play.Type(typed);
        play.Tap(Btn_NameBg_BtnEdit);  // ends the comment
        play.Wait(0.3f);
        return CountRequests("/api/user/setprofile");
    };
    // A character that markup also uses must come back from the server as it was typed.
    EXPECT_EQ(editComment("<3"), 1);
    EXPECT_TRUE(play.Until([&] { return own.profile_comment.ends_with("<3"); })) << own.profile_comment;
    EXPECT_EQ(editComment(""), 0) << "it is saved as it was written";

    // Another figure keeps the form that fate has given the hero.
    play.server.Change([](Sample::Game& game) { game.players.front().state.char_list[0].char_id = CHARACTER::EP2_Hero_law; });
    play.Tap(Btn_Own_BtnPlayerSet);
    play.Wait(0.4f);
    play.Picture("profile-figure");
    play.Tap(UIElement::PlayerSetDialog::Tog_Figures_Figure2);
    play.Tap(UIElement::PlayerSetDialog::Tog_Elements_Earth);
    play.Tap(UIElement::PlayerSetDialog::Btn_Dialogset_BtnDECIDE);
    Confirm();
    EXPECT_TRUE(play.Until([&] { return own.element == 4; }));
    const auto hero = Global::localData().GetOwnCharacter(1);
    EXPECT_EQ(hero->element(), Element::Earth);
    EXPECT_EQ(hero->uid, CHARACTER::EP2_Heroine_law);
    // The own character has changed its base along with its form, so the table of bases must know
    // the new one and have dropped the old one.
    EXPECT_NE(Global::localData().GetCharacterBase(hero->baseId()), nullptr);
    EXPECT_EQ(Global::localData().GetCharacterBase(CHARACTERBASE::EP2_Hero), nullptr) << "it would be old when the hero changes back";

    play.Tap(Btn_MySet_chIconSet);
    play.Wait(1);
    play.Picture("profile-avatar");
    play.Back();
    play.Sees("To the next rank");
    play.Back();
    play.Sees("RANK");
    EXPECT_TRUE(play.Until([] { return EventSystemController::Instance().Enabled(); }));
    EXPECT_FALSE(Global::sceneController().IsLoadComplete(SCENES::BackGroundDefault, true)) << "it covers the home screen's own";
}

// The screen below the profile shows the hero, too.
TEST_F(Friends, TheHeroBearsTheNewNameEverywhere) {
    using namespace UIElement::PlayerDetail;
    play.GoTo(SCENES::EditRaidPreset);
    play.Wait(0.5f);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Wait(0.7f);
    play.Tap(Btn_NameBg_BtnEdit);
    play.Type("belle");
    play.Tap(Btn_BgComment_BtnEdit);  // ends the name
    play.Wait(0.5f);
    play.Back();
    play.Sees("Law leads");
    play.Wait(0.5f);
    const std::string screen = play.Screen();
    // The first and the last place differ only if the name stands there at least twice. If it
    // stood there once they would be equal, and if it were missing both would be npos, so either
    // case fails.
    EXPECT_NE(screen.find("Miabelle"), screen.rfind("Miabelle")) << "on the card and in the header";
}

TEST_F(Friends, BorrowWhomThePlayerLends) {
    using namespace UIElement::CharacterForFriendUse;
    play.GoTo(SCENES::CharacterForFriendUse);
    play.Wait(0.5f);
    play.Picture("lending");
    play.Tap(Btn_uiFriendRental01_BtnReset);
    Confirm();
    play.Tap(Btn_uiFriendRental01_BtnAuto);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(0.5f);
    play.Picture("lending-auto");
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    // Reset and Auto have both changed the set, yet they cost one request between them.
    EXPECT_EQ(CountRequests("/api/user/lending"), 1);
    EXPECT_NE(GlobalData::Instance().lend_character_set.all.user_character_id, 0u);

    // A day later others have borrowed them, and each is grateful.
    play.server.Change([](Sample::Game& game) {
        for (NwoCharacterBase& line : game.players.front().state.character_base_list) {
            // The bond is full and one point short of its next round, so whatever thanks arrive
            // will complete it and bring the gift that is looked for below.
            line.bond = DataUtility::GetMaxBondLevel();
            line.total_bond_point = DataUtility::GetExpForMaxBondLevel();
            line.bond_point = DataUtility::GetExpForMaxBondLevelLoop() - 1;
        }
    });
    // The account has to be kept before the restart, or the lent characters would be gone with it.
    play.KeepAccount();
    // 25 hours lead into another day at whatever hour the test runs.
    Clock::StopAt(Clock::UnixSeconds() + 25 * 3600);
    play.Restart();
    play.StartGame();
    play.Tap("OK");  // the size of the download
    play.IsAt(SCENES::FriendReward);
    play.Picture("lent-rolls");
    EXPECT_TRUE(play.Until([&] { return play.Shows("A Gift!"); }, 5000));
    EXPECT_TRUE(play.Until(
        [] {
            const auto* screen = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::FriendReward);
            // The scene may not be there yet while Until asks, so it is checked before its button.
            // The button takes a touch only when the rolls are done, which is why it stands for
            // their end.
            return screen && screen->GetElement(UIElement::FriendReward::Btn_uiFriendReward01_BtnNEXT).GetButton()->IsInteractable();
        },
        5000));
    play.Picture("lent-end");
    play.Tap(UIElement::FriendReward::Btn_uiFriendReward01_BtnNEXT);
    play.IsAt(SCENES::Home);
}

// The hero stands in a party, too, but that does not matter here.
TEST_F(Friends, SeeInTheListWhomThePlayerLendsAlready) {
    play.GoTo(SCENES::CharacterForFriendUse);
    play.Tap(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, 0);
    Confirm();
    play.Sees("Sort");
    const IconSetSceneScript& pool = *IconSetSceneScript::Find();
    // Stays as it is if the loop does not come upon the lent character, so that a failure tells
    // this apart from a wrong label.
    std::string use = "not in the list";
    // The icons are asked for by their place until there is none. An icon without a character is
    // passed over, and the key of the right one picks its own copy of the label.
    for (int i = 0; IconSet* icon = pool.FindIcon(SCENES::IconList, i); ++i)
        if (const auto* unit = icon->GetUnitIcon().characterData();
            unit && uint32_t(unit->serverId) == GlobalData::Instance().lend_character_set.all.user_character_id)
            use = play.Text(UIElement::IconSet::TxtLabel_Organised_OrganisedText, icon->key);
    EXPECT_EQ(use, "Helper");
}

// Each element has a list of its own, which begins at its top wherever the one before was left, though it is as long.
TEST(Lending, ShowsAnotherElementFromItsTop) {
    // Two lists of the same length are needed: 60 of one for air, and 59 of the other plus the
    // hero for fire. A position kept by mistake could otherwise be hidden by a change of length.
    constexpr uint32_t Tamsin = 2110000300, Dessa = 2110000600;
    Play play{{"Blank"}};
    play.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        mia.Give(Tamsin, 60, gains);
        mia.Give(Dessa, 59, gains);  // the hero is of fire, too
    };
    play.ComeHome();
    play.GoTo(SCENES::CharacterForFriendUse);
    // A place of 1 is the top and 0 the bottom. The list for fire begins at 1 and is left at 0,
    // the one for air must still begin at 1, and fire is then found at 0, where it was left.
    for (const auto& [slot, place] : {std::pair(1, 1.0f), {3, 1.0f}, {1, 0.0f}}) {  // for fire, for air, and again for fire
        play.Tap(UIElement::PartySet::Btn_PartySetPool_uiPartySet01, slot);
        play.Tap(UIElement::CommonDialog::Btn_Dialog_BtnR02);
        play.Sees("Sort");
        play.Wait(0.5f);
        auto* list = Global::sceneController().FindSceneBase<UISceneBase>(SCENES::IconList);
        auto& view = *list->GetElement(UIElement::IconList::ScrRect_ListArea_List).GetComponent<ScrollRect>();
        EXPECT_NEAR(view.GetNormalizedPosition().y, place, 0.01f) << slot;
        // Only the list for fire is moved to its end; the one for air stays where it began.
        if (slot == 1) view.SetNormalizedPosition({0, 0});
        play.Back();
        play.Wait(1);
    }
}

// A finger that comes back while a frame takes long has clicked twice before the first question is there.
TEST_F(Friends, TwoQuestionsLeadToOneList) {
    play.GoTo(SCENES::CharacterForFriendUse);
    play.Wait(0.5f);
    const SceneObject& slot =
        *UIElementGlobalManager::Instance().GetElement(UIElement::CharacterForFriendUse::Node_All_Place).GetSceneObject();
    const Vector2 place(slot.GetWorldMatrix().TransformPoint(slot.GetRect().Center()));
    // The first release and the second touch fall between the same two frames, and nothing is
    // waited for, so both clicks are made before a dialog could cover the slot.
    for (int tap = 0; tap < 2; ++tap) {
        GetInput(play.client->world).FingerDown(0, place);
        play.Frame();
        GetInput(play.client->world).FingerUp(0, place);
    }
    Confirm();
    // Both questions are answered with yes. A single Back must then lead from the list to the
    // lending screen, which shows that the second answer opened no other list.
    Confirm();
    play.Sees("Sort");
    play.Back();
    play.Sees("Lent Characters");
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
}

// --- A slow server, and one that refuses

TEST_F(Friends, ARefusedWishTakesNoOtherWithIt) {
    using namespace UIElement::PlayerDetail;
    play.server.Change([](Sample::Game& game) {
        // Takes the place of the server's own answer: a comment with these words is refused, and
        // other wishes are answered with the birthday that they asked for.
        game.On<ApiUserSetprofile>([](auto*, const ApiUserSetprofile::Request& request, ApiUserSetprofile::Response& reply) {
            if (request.profile_comment.find("unheard of") != std::string::npos) Sample::Refuse(ApiUserSetprofile::ERROR_NGWORD, "");
            reply.update.present = true;
            reply.update.birth_month = int32_t(request.month);
            reply.update.birth_day = int32_t(request.day);
        });
    });
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Sees("To the next rank");
    play.Wait(0.5f);
    // Holds the answers back until End, so that the comment and the birthday are both under way
    // when the screen is left.
    Sample::Hold late(play.server, "/api/user/setprofile");
    play.Tap(Btn_BgComment_BtnEdit);
    play.Type(" unheard of");
    play.Tap(Btn_Own_BtnBirthdaySet);
    play.Tap(UIElement::BirthdaySetDialog::Tog_Days_Day, 4);
    play.Tap(UIElement::BirthdaySetDialog::Btn_Dialogset_BtnDECIDE);
    play.Back();  // before the server has said a word
    play.Sees("RANK");
    late.End();
    play.Sees("Close");
    const NwoUserProfile& own = GlobalData::Instance().user_profile;
    play.Tap("Close");
    // The tap on day 4, counted from 0, means the 5th. It must be kept although the comment sent
    // before it was refused, and the refused words must not stay in the profile.
    EXPECT_TRUE(play.Until([&] { return own.birth_day == 5; }));
    EXPECT_EQ(own.profile_comment.find("unheard of"), std::string::npos);
}

// A slow phone shows the profile some time after the touch. Going back until then would lead elsewhere beneath it.
TEST_F(Friends, NobodyGoesBackBeforeTheProfileIsThere) {
    constexpr float Slow = 0.1f;
    play.Tap("QUEST");
    play.IsAt(SCENES::Quest);
    play.Wait(1);
    play.Tap("The Night Traveller");
    play.Wait(1);
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    // One slow frame after the touch the profile is still on its way, and just then the Back key
    // goes down. That press must do nothing.
    play.Frame(Slow);
    GetInput(play.client->world).KeyDown(Key::Back);
    play.Frame(Slow);
    GetInput(play.client->world).KeyUp(Key::Back);
    play.Frame(Slow);
    play.Sees("Home Characters");
    play.Wait(1);
    // The same key must work once the profile is there: whatever held it back has to be lifted
    // again.
    play.Back();
    play.Wait(1);
    EXPECT_FALSE(play.Shows("Home Characters")) << "the profile cannot be left";
}

TEST_F(Friends, WhoeverHasNoCommentMayLookAndLeave) {
    using namespace UIElement::PlayerDetail;
    GlobalData::Instance().user_profile.profile_comment.clear();
    play.Tap(UIElement::CommonHeader::Btn_uiHeader01_Player01001);
    play.Sees("To the next rank");
    play.Wait(0.5f);
    play.Tap(Btn_BgComment_BtnEdit);
    // The comment was opened and closed with nothing typed. An empty one must not be taken for a
    // forbidden one.
    play.Tap(Btn_NameBg_BtnEdit);  // ends the comment
    play.Wait(0.5f);
    EXPECT_FALSE(play.Shows("cannot be used")) << play.Screen();
}

TEST_F(Friends, ALateAnswerFindsTheNameAsItIsWanted) {
    using namespace UIElement::PlayerDetail;
    using namespace UIElement::CommonHeader;
    // Nine presses are more than the names used here have letters, so the field is empty before
    // typing. Enter ends the edit.
    auto rename = [&](std::string_view typed) {
        play.Tap(Btn_NameBg_BtnEdit);
        for (int i = 0; i < 9; ++i) Press(Key::Backspace);
        play.Type(typed);
        Press(Key::Enter);
    };
    play.Tap(Btn_uiHeader01_Player01001);
    play.Sees("To the next rank");
    play.Wait(0.5f);
    {
        // Both new names are sent while the answers are held back, and the end of the block lets
        // them go. The answer to the first must not bring Wren back over the name wanted last.
        Sample::Hold late(play.server, "/api/user/updateusername");
        rename("Wren");
        rename("Mia");  // after all
    }
    play.Reply();
    EXPECT_TRUE(play.Until([] { return GlobalData::Instance().GetUserName() == "Mia"; })) << GlobalData::Instance().GetUserName();
    Sample::Hold late(play.server, "/api/user/updateusername");
    rename("Robin");
    // The screen is left before the answer, so the header must take the new name without the
    // profile being open.
    play.Back();
    play.Sees("RANK");
    late.End();
    play.Sees("Robin");
}

TEST_F(Friends, TwoPressesFollowOnce) {
    using namespace UIElement::Friend;
    play.GoTo(SCENES::Friend);
    play.Wait(1);
    play.Tap("Followers");
    play.Sees("Rank");
    {
        // While the answer is held back the button still offers to follow, so the second press
        // comes at the worst moment. The server must hear of one request.
        Sample::Hold late(play.server, "/api/friend/follow");
        play.Tap(Btn_friendpanelset_FollowBtn, 0);
        play.Tap(Btn_friendpanelset_FollowBtn, 0);
    }
    play.Sees("Unfollow");
    play.Wait(0.5f);
    EXPECT_EQ(CountRequests("/api/friend/follow"), 1);

    // On the page, which closes before the answer.
    play.Tap(Btn_Content_friendpanelset, 1);
    play.Wait(0.7f);
    Sample::Hold late(play.server, "/api/friend/follow");
    play.Tap(UIElement::PlayerDetail::Btn_Other_BtnFollow);
    play.Back();
    play.Wait(0.5f);
    // The row of the list still says what was true before the request, as the answer has not come.
    // After End it must change even though the page that asked is closed.
    EXPECT_EQ(play.Text(TxtLabel_FollowBtn_TextFollow, 1), "Follow");
    late.End();
    EXPECT_TRUE(play.Until([&] { return play.Text(TxtLabel_FollowBtn_TextFollow, 1) == "Unfollow"; }));
}

TEST_F(Friends, ThePageHearsWhatTheListHasAskedFor) {
    using namespace UIElement::Friend;
    play.GoTo(SCENES::Friend);
    play.Wait(1);
    play.Tap("Followers");
    play.Sees("Rank");
    Sample::Hold late(play.server, "/api/friend/follow");
    play.Tap(Btn_friendpanelset_FollowBtn, 0);
    // The page is opened while the request of its row is still unanswered, so it begins with
    // Follow. The answer belongs to the row, yet the page has to show it as well.
    play.Tap(Btn_Content_friendpanelset, 0);
    play.Wait(0.7f);
    EXPECT_EQ(play.Text(UIElement::PlayerDetail::TxtLabel_BtnFollow_TextFollow), "Follow");
    late.End();
    EXPECT_TRUE(play.Until([&] { return play.Text(UIElement::PlayerDetail::TxtLabel_BtnFollow_TextFollow) == "Unfollow"; }));
}

// Also between two ranks of which the table speaks.
TEST_F(Friends, CanBeAsManyAsTheListSays) {
    using namespace UIElement::Friend;
    play.server.Change([](Sample::Game& game) {
        // Follows 45 others, the numbers 1 to 45 after FirstPerson. With room for 46 there is a
        // place for exactly one more, which takes the count from 45/46 to 46/46.
        for (uint32_t number = 1; number < 46; ++number) game.players.front().followed.push_back(Sample::FirstPerson + number);
    });
    play.GoTo(SCENES::Friend);
    play.Wait(1);
    play.Sees("45/46");
    play.Tap("Followers");
    play.Sees("Follow");
    play.Tap(Btn_friendpanelset_FollowBtn, 0);
    play.Sees("Unfollow");
    play.Tap("Following");
    play.Sees("46/46");
}

TEST_F(Friends, ALateListIsNoResultOfASearch) {
    play.GoTo(SCENES::Friend);
    play.Wait(1);
    {
        Sample::Hold late(play.server, "/api/friend/getfollowerlist");
        play.Tap("Followers");
        // The request must have reached the server before the tab is changed; otherwise there
        // would be no late answer to test. It is let go at the end of the block, when the search
        // is already shown.
        play.Until([&] { return late.HasCome(); });
        play.Tap("Search");
    }
    play.Reply();
    play.Wait(0.5f);
    // A row of players would show this word, and nobody has searched for one.
    EXPECT_FALSE(play.Shows("Rank")) << play.Screen();
}

TEST_F(Friends, APageThatIsNoMoreLeadsToTheLastOne) {
    play.GoTo(SCENES::Friend);
    play.Wait(1);
    play.Tap("Followers");
    play.Sees("1/3");
    // The list on the screen still counts three pages when its last one is asked for, but with the
    // lower rank fewer pages are left. A page with players on it must be shown instead of an empty
    // one.
    play.server.Change([](Sample::Game& game) { game.players.front().state.user_data.rank = 5; });  // few know the player now
    play.Tap("Last");
    play.SeesNot("1/3");
    play.Sees("Rank");
}

TEST_F(Friends, ALateAnswerLosesNoLentCharacter) {
    using namespace UIElement::CharacterForFriendUse;
    // How many of the five lending slots, one for everybody and one for each element, hold a
    // character.
    auto count = [] {
        const NwoLendCharacterSet& set = GlobalData::Instance().lend_character_set;
        return std::ranges::count_if(std::array{&set.all, &set.fire, &set.water, &set.air, &set.earth},
                                     [](const auto* one) { return one->user_character_id != 0; });
    };
    Sample::Hold late(play.server, "/api/user/lending");
    play.GoTo(SCENES::CharacterForFriendUse);
    play.Wait(0.5f);
    play.Tap(Btn_uiFriendRental01_BtnReset);
    Confirm();
    play.Tap(Btn_uiFriendRental01_BtnAuto);
    play.Tap(UIElement::AutoSetDialog::Btn_Dialog_BtnDECIDE);
    play.Wait(0.5f);
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    // The second visit begins while the first one's changes are still unanswered. Leaving it
    // untouched must not write an older set over them.
    play.GoTo(SCENES::CharacterForFriendUse);  // only to look
    play.Back();
    play.IsAt(SCENES::CharacterCustomize);
    late.End();
    play.Wait(0.5f);  // for the second one
    play.Reply();
    // Reset had emptied the set, so more than two filled slots mean that the choice made by Auto
    // has outlived both visits.
    EXPECT_GT(count(), 2);
}

TEST(GainRoll, LeapsFromTheFirstNewLevelToTheLast) {
    // Rolls a gain in steps of half a second, eight at most, and writes down the level after each.
    // begins holds the points at which a level starts, by its number, so the last index is the
    // highest level. A full stop marks the step that ended the roll.
    auto roll = [](std::vector<int64_t> begins, int64_t start, int32_t gain, float speed) {
        GainRoll gains({[begins](int32_t level) { return begins[size_t(level)]; }, int32_t(begins.size()) - 1}, start, gain, speed);
        std::string levels;
        for (int frame = 1; !gains.HasEnded() && frame < 9; ++frame) {
            gains.Update(0.5f);
            levels += std::to_string(gains.GetLevel()) + (gains.HasEnded() ? "." : " ");
        }
        return levels;
    };
    // From 400 to 1900 at 600 a second makes 300 a step: 700 is still level 1, 1000 opens level 2,
    // and 1300, 1600 and 1900 stay below the 2200 of level 3.
    EXPECT_EQ(roll({0, 0, 1000, 2200, 9000}, 400, 1500, 600), "1 2 2 2 2.");
    // 150 lies in level 2 and 650 in level 4, which begins at 600. Level 3 is leapt over and does
    // not appear.
    EXPECT_EQ(roll({0, 0, 100, 300, 600, 1000}, 150, 500, 0), "4 4 4 4.");
    // 50 and 50 make exactly the 100 at which the highest level begins: 75 after the first step,
    // 100 after the second, and the end is told one step later.
    EXPECT_EQ(roll({0, 0, 100}, 50, 50, 50), "1 2 2.") << "nothing is left to roll there";
}
