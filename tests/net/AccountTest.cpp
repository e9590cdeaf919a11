/*
 * Follows an account through creation, login, repeated requests and the move to another device,
 * against the server inside `play`. Send and Login start work that ends in callbacks and run the
 * game until there is an outcome, so the tests read like a plain sequence of calls. The identity
 * lies in the shared `session`: Create puts the uuid there, and a test becomes another device by
 * changing it between two logins.
 */
#include "Play.h"
#include "core/Global.h"
#include "data/DataGuild.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "data/QuestList.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/TolmekIDPassUtility.h"
#include "net/Utility.h"
#include "net/api/App.h"
#include "net/api/Home.h"
#include "net/api/PushNotice.h"
#include "net/api/Takeover.h"
#include "screens/title/AccountCreation.h"
#include "screens/title/LoginFunctionUtility.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "tables/Tutorial.h"

using namespace Orvane;

namespace {

struct Account : testing::Test {
    Play play{{"Loading"}};
    GlobalData& session = GlobalData::Instance();

    // The result that the caller is told; nothing when the queue deals with it.
    template <class Api>
    std::optional<int32_t> Send(Api& api) {
        std::optional<int32_t> result;
        Global::networkManager().Connect(api, Owner::Nobody(), [&](Api& done) {
            result = done.Result();
            // Hands the answered request back to the caller's object, so that its `response` can
            // be read after Send.
            api = done;
        });
        // Waits for the request to leave the queue and not for the callback, which does not run
        // when the queue deals with the result itself.
        play.Until([&] { return !Global::networkManager().HasRequestApi<Api>(); });
        return result;
    }
    // Gives "welcome", or the result and code of whichever of the two steps failed, or an empty
    // string if no callback came within the limit.
    std::string Login() {
        std::string said;
        auto fail = [&](int32_t result, std::string_view code) { said = std::to_string(result) + " " + std::string(code); };
        LoginFunctionUtility::CallApiPrelogin(
            Owner::Nobody(), [&] { LoginFunctionUtility::CallApiLogin(Owner::Nobody(), [&] { said = "welcome"; }, fail); }, fail);
        play.Until([&] { return !said.empty(); }, 100);
        return said;
    }
    // An ASSERT in here leaves just this method, so a test goes on even when its account could not
    // be created.
    void Create(const std::string& uuid, const char* name) {
        ApiAppInit init;
        ASSERT_EQ(Send(init), ApiCore::SUCCESS);
        session.uuid = uuid;
        ApiUserCreate create;
        create.request.uuid = uuid;
        create.request.name = name;
        ASSERT_EQ(Send(create), ApiCore::SUCCESS);
    }
};

}  // namespace

TEST_F(Account, LivesFromItsCreationToItsMoveToAnotherDevice) {
    // The line break tells two forms of the name apart: GetUserName drops it, while the reply to
    // the password check further down still has it.
    Create("device-1", "Mia\nNoor");
    EXPECT_EQ(Login(), "welcome");
    EXPECT_EQ(session.auth_key, WebNetwork::Utility::GetAuthKey(session.session_key, session.token_key));
    EXPECT_EQ(session.GetUserName(), "MiaNoor");
    EXPECT_EQ(Data::LocalSave::GetString(Data::LocalSaveKey::UserProfileId), "100,000,001");

    ApiHomeNotice notice;
    EXPECT_EQ(Send(notice), ApiCore::SUCCESS);
    EXPECT_EQ(notice.response->replace.polling_interval, play.server.pollingInterval);

    ApiPushnoticeSet push;
    push.request.ant_notice_flg = true;
    EXPECT_EQ(Send(push), ApiCore::SUCCESS);
    // The flag was set by a request of its own; the second login is there to bring it back into
    // the session.
    EXPECT_EQ(Login(), "welcome");
    EXPECT_TRUE(session.push_notice.ant_notice_flg);

    ApiTakeoverpasswordIssue issue;
    EXPECT_EQ(Send(issue), ApiCore::SUCCESS);
    ApiTakeoverpasswordCheck check;
    check.request = {"device-2", 100000001, "00000000"};
    EXPECT_EQ(Send(check), ApiTakeoverpasswordCheck::ERROR_PASSWORD_INCORRECT);
    // A refused password does not spoil the request: the same object succeeds once it holds the
    // issued one.
    check.request.password = issue.response->replace.password_data.password;
    EXPECT_EQ(Send(check), ApiCore::SUCCESS);
    EXPECT_EQ(check.response->replace.user_data.name, "Mia\nNoor");
    ApiTakeoverpasswordExecute execute;
    execute.request.new_uuid = "device-2";
    execute.request.session_id = check.response->replace.session_id;
    EXPECT_EQ(Send(execute), ApiCore::SUCCESS);
    EXPECT_NE(session.token_key, execute.response->replace.token_key) << "the screen takes the new identity, not the reply";

    // Does by hand what the screen would do, since executing the move leaves the session's token
    // as it was.
    session.uuid = "device-2";
    session.token_key = execute.response->replace.token_key;
    EXPECT_EQ(Login(), "welcome");
    session.uuid = "device-1";
    // Neither callback runs for the old device. The player gets a dialog instead, so Login comes
    // back empty.
    EXPECT_EQ(Login(), "");
    play.Sees("moved to another device");
}

TEST_F(Account, OneThatFindsNoRoomOnTheDeviceIsSavedWhenThereIs) {
    play.SignIn();
    const std::string obstacle = play.folder / "preferences.new";  // nothing can be written beside it
    // A directory under this name cannot be opened as a file, which makes saving fail until it is
    // removed.
    std::filesystem::create_directory(obstacle);
    CreateAccount(Owner::Nobody(), "device-2", "Lena", 1, {}, {}, {});
    play.Sees("The data could not be saved.");
    play.Tap("Retry");
    play.Sees("The data could not be saved.");
    std::filesystem::remove(obstacle);
    play.Tap("Retry");
    play.SeesNot("The data could not be saved.");
    // Read after a restart, the id has to have outlived the run that created it.
    play.Restart();
    EXPECT_EQ(Data::LocalSave::GetString(Data::LocalSaveKey::Uuid), "device-2");
}

TEST_F(Account, AReplyWithoutItsPartIsNoLogin) {
    Create("device-1", "Mia");
    // A pair replaces the server's answer and nullopt lets it answer by itself, so the prelogin
    // still succeeds and just the login gets an empty object.
    play.server.interrupt = [](const std::string& path, const std::string&) {
        return path == "/api/user/login" ? std::optional(std::pair(200, std::string("{}"))) : std::nullopt;
    };
    EXPECT_EQ(Login(), "9999 0203");
}

TEST_F(Account, ANewPlayerCanSetOut) {
    Global::UpdateDataByDateUpdate();  // before anything is known of quests
    play.SignIn();
    const Data::LocalData& player = Global::localData();
    const auto party = player.currentParty();
    // An ASSERT, because the loop below dereferences `party`.
    ASSERT_TRUE(party && party->isValid);
    for (const Data::Side& side : party->sides) {
        EXPECT_EQ(side.CreatePartyMembersWithSupport().size(), 4u);
        for (const auto& member : side.memberData) EXPECT_GT(member->character->totalHp(), 0) << member->character->name();
        EXPECT_GT(side.memberData[0]->weaponSymbol->attack(), 0);
    }
    EXPECT_TRUE(party->sides[0].zenbel);
    EXPECT_EQ(player.parties.size(), size_t(Accessor::Constant[CONSTANT::PartyNumMax].value));
    EXPECT_FALSE(Global::questList()->areaMapQuestList.empty());
    EXPECT_EQ(player.GetParticipatingGuilDataList().size(), 1u);
    EXPECT_TRUE(player.IsTutorialFinished(TUTORIALPHASEID::EP2_Finished));
}

// Its reply may have got lost on the way.
TEST_F(Account, WhatIsSentTwiceIsDoneOnce) {
    ApiAppInit init;
    ASSERT_EQ(Send(init), ApiCore::SUCCESS);
    ApiUserCreate create;
    create.request.uuid = "device-1";
    // Kept before sending, so that the repetition starts from the body of the first request.
    const std::string body = create.GetPOSTDATA();
    ASSERT_EQ(Send(create), ApiCore::SUCCESS);
    const std::string token = session.token_key;
    // Cleared so that the equal token below can only have come with the second reply.
    session.token_key.clear();
    ApiUserCreate again;
    ASSERT_TRUE(again.SetupRetransmission(body));
    EXPECT_EQ(Send(again), ApiCore::SUCCESS);
    EXPECT_EQ(session.token_key, token);
    EXPECT_EQ(Send(create), ApiCore::ERROR_VALIDATION) << "another request for the same device";
}

TEST_F(Account, BonusesOfALoginInTheTutorialComeLater) {
    Create("device-1", "Mia");
    ASSERT_EQ(Login(), "welcome");
    Data::LocalData& player = Global::localData();
    player.isCallApiToGetLoginBonusList = false;
    int ended = 0;
    // Tells how often the callback ran and sets the count back, so the second check starts from
    // zero.
    auto check = [&] {
        LoginFunctionUtility::CheckLoginBonus(Owner::Nobody(), [&] { ++ended; });
        play.Until([&] { return ended > 0; }, 50);
        return std::exchange(ended, 0);
    };
    // Throws away what creation and login have sent, so that the list below holds the requests of
    // the two checks alone.
    play.server.TakeRequests();
    EXPECT_EQ(check(), 1);
    EXPECT_EQ(check(), 1) << "once in a run";
    // Both checks ended, yet there is one request between them: the second was answered without
    // asking the server.
    EXPECT_EQ(play.server.TakeRequests(), std::vector<std::string>{"/api/user/login"});
}

TEST_F(Account, IdsAndPasswordsHaveTheirForm) {
    using namespace TolmekIDPassUtility;
    // Makes "mia77777". Among the refused ones are the same id behind a digit and with a capital
    // letter.
    const std::string id = "mia" + std::string(5, '7');
    const std::pair<std::string, bool> ids[] = {
        {id, true}, {"7" + id, false}, {"Mia77777", false}, {"", false}, {std::string(100, 'a'), false}};
    for (const auto& [text, isGood] : ids) EXPECT_EQ(CheckTolmekId(text), isGood) << text;
    const std::pair<std::string, bool> passwords[] = {{"ab1_____", true},  {"ab------", false},     {"a1111111", false},
                                                      {"ab1 ____", false}, {"x" + id + "1", false}, {"ab1", false}};
    for (const auto& [text, isGood] : passwords) EXPECT_EQ(CheckPassword(text, id), isGood) << text;
    // "xmia777771" was refused above because it contains the id; without an id to compare, it
    // passes.
    EXPECT_TRUE(CheckPassword("x" + id + "1", std::nullopt));
}
