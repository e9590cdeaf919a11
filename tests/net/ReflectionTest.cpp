/*
 * Turns JSON replies into typed responses, hands them to ReflectReply and compares what the
 * session's GlobalData and the player's LocalData hold afterwards. The endpoint decides how a part
 * of a reply is taken, so the same verb fills a list in one reply and merely changes known records
 * in another. State builds up from reply to reply within a test, so the order of the Apply calls
 * matters. The last test does without JSON and feeds bare replies for the listed endpoints.
 */
#include "net/Reflection.h"
#include "core/Json.h"
#include "data/LocalData.h"
#include "data/PlayerFixture.h"
#include "data/PlayerStatus.h"
#include "data/Symbol.h"
#include "net/Endpoint.h"
#include "net/api/Character.h"
#include "net/api/Home.h"
#include "net/api/Present.h"
#include "net/api/Quest.h"
#include "net/api/Shop.h"
#include "net/api/Symbol.h"
#include "net/api/Tutorial.h"
#include "net/api/User.h"

using namespace Orvane;

namespace {

struct Reflection : PlayerFixture {
    GlobalData& session = GlobalData::Instance();
    Data::LocalData& player = Data::LocalData::Instance();

    // ASSERT_TRUE needs a function that returns void, and on a failure it leaves Apply alone: the
    // test goes on with the state it had before.
    template <class Api>
    void Apply(std::string_view json) {
        std::string error;
        auto reply = JsonMapper::ToObject<typename Api::Response>(json, &error);
        ASSERT_TRUE(reply) << error;
        ReflectReply(EndpointOf<Api>(), *reply);
    }
    template <class T, class Key>
    static auto Keys(const List<T>& records, Key key) {
        // The member access on declval yields a reference, which a vector cannot hold; decay makes
        // it the plain field type.
        std::vector<std::decay_t<decltype(std::declval<T>().*key)>> keys;
        for (const T& record : records) keys.push_back(record.*key);
        return keys;
    }
};

}  // namespace

TEST_F(Reflection, ListsFollowTheVerbs) {
    Apply<ApiUserLogin>(R"({"replace":{"char_list":[{"id":1,"char_id":1},{"id":2,"char_id":1}],"symbol_list":[{"user_symbol_id":5}],
                            "known_symbol_id_list":[3],"party_list":null,"vip_days":4}})");
    EXPECT_EQ(session.vip_days, 4);
    EXPECT_TRUE(session.character_base_list != nullptr) << "none, not unknown";

    // Record 2 is known and gets its lock. Record 9 stays out of the session's list but reaches
    // the player's characters.
    Apply<ApiQuestFinish>(R"({"update":{"character_list":[{"id":2,"is_lock":true},{"id":9,"char_id":1}]}})");
    EXPECT_EQ(Keys(session.char_list, &NwoCharacter::id), (std::vector{1, 2}));
    EXPECT_TRUE(session.char_list[1].is_lock);
    EXPECT_TRUE(player.characters.Contains(9)) << "the player has it, though nobody had told of it";

    // Here "replace" works like an update: 5 rises to level 7 and 6 is left out, while the login's
    // "replace" filled the list.
    Apply<ApiSymbolConfirmed>(R"({"replace":{"symbol_list":[{"user_symbol_id":5,"level":7},{"user_symbol_id":6}]}})");
    EXPECT_EQ(Keys(session.symbol_list, &NwoSymbol::level), std::vector{7}) << "an unknown one is not added";
    // Nobody has a symbol 8, and the deletion has to pass over it.
    Apply<ApiSymbolSale>(R"({"delete":{"user_symbol_id_list":[5,8]}})");
    EXPECT_TRUE(session.symbol_list.empty());
    EXPECT_TRUE(player.symbols.IsEmpty());

    Apply<ApiUserLogin>(R"({"replace":{"char_list":null}})");
    EXPECT_EQ(session.char_list.size(), 2u) << "a missing list replaces nothing";
}

TEST_F(Reflection, SingleValuesKnowWhatNothingMeans) {
    Apply<ApiUserLogin>(R"({"replace":{"user_data":{"profile_comment":"hello"},"user_profile":{"birth_month":3},
                            "lend_character_set":{},"ant_tutorial_progress_key":40}})");
    // A month of 0 counts as not told, so 3 stays, while day 9 is taken.
    Apply<ApiUserSetprofile>(R"({"update":{"birth_month":0,"birth_day":9,"profile_comment":""}})");
    EXPECT_EQ(session.user_profile.birth_month, 3);
    EXPECT_EQ(session.user_profile.birth_day, 9);
    EXPECT_EQ(session.user_data.profile_comment, "");
    // An empty object is still an answer, different from null.
    EXPECT_FALSE(session.lend_character_set == nullptr);
    Apply<ApiUserLogin>(R"({"replace":{"ant_tutorial_progress_key":0}})");
    EXPECT_EQ(player.antTutorialProgress, 40u);
    EXPECT_EQ(session.user_profile.birth_day, 9) << "nothing was said of the profile";

    session.lend_character_set = NwoLendCharacterSet();
    // Element 255 addresses the set's "all" slot.
    Apply<ApiCharacterBifurcation>(
        R"({"update":{"lend_element_character":{"element":255,"lend_element_character":{"user_character_id":8}}}})");
    EXPECT_EQ(session.lend_character_set.all.user_character_id, 8u);
    // For this endpoint the absence of the field is itself the message, so the set becomes null.
    Apply<ApiUserLending>(R"({"update":{}})");
    EXPECT_TRUE(session.lend_character_set == nullptr) << "this one says that nobody is lent";
}

TEST_F(Reflection, NewsComesInItsOrder) {
    // Dates told as 1, 2, 3 are kept as 3, 2, 1.
    Apply<ApiPresentReceive>(R"({"insert":{"insert_present_history_list":[{"receipt_date":1},{"receipt_date":2},{"receipt_date":3}]}})");
    EXPECT_EQ(Keys(session.present_history_list, &NwoPresentHistory::receipt_date), (std::vector<int64_t>{3, 2, 1}));

    Apply<ApiHomePolling>(R"({"update":{"login_message":[{"id":1,"message":"a"}]}})");
    Apply<ApiHomePolling>(R"({"update":{"login_message":[{"id":1,"message":"b"},{"id":2}]}})");
    EXPECT_EQ(Keys(session.login_message_list, &NwoLoginMessage::id), (std::vector<uint32_t>{1, 2}));

    Data::PlayerStatus& status = Singleton<Data::PlayerStatus>::Instance();
    Apply<ApiTutorialProgress>(R"({"insert":{"release_id_list":[0,7]}})");
    // Release id 0 is passed on to the status but kept out of the session's list.
    EXPECT_EQ(session.release_id_list, std::vector{7});
    EXPECT_EQ(status.insertSystemReleaseIdList, (std::vector{0, 7}));

    Apply<ApiShopAfterpurchasegoogleplay>(R"({"insert":{"known_character_id_list":[11]}})");
    EXPECT_EQ(session.known_character_id_list, std::vector{11u});
}

// Whoever played before, and whether the login lists any.
TEST_F(Reflection, TheLastSymbolCanBeSold) {
    for (const char* before : {"null", R"([{"user_symbol_id":1,"symbol_id":200000001}])"}) {
        Apply<ApiUserLogin>(R"({"replace":{"symbol_list":)" + std::string(before) + "}}");
        // Symbol 1 must not outlive this second login: the sale below names 5 alone, and the
        // player has to end with none.
        Apply<ApiUserLogin>(R"({"replace":{}})");
        Apply<ApiSymbolCreate>(R"({"insert":{"symbol_data":{"user_symbol_id":5,"symbol_id":200000001}}})");
        Apply<ApiSymbolSale>(R"({"delete":{"user_symbol_id_list":[5]}})");
        EXPECT_TRUE(player.symbols.IsEmpty()) << before;
    }
}

TEST_F(Reflection, WhatComesTwiceIsKeptOnce) {
    Apply<ApiUserLogin>(R"({"replace":{"symbol_list":[{"user_symbol_id":5,"symbol_id":200000001,"level":1},{"user_symbol_id":6}]}})");
    Apply<ApiSymbolCreate>(R"({"insert":{"symbol_data":{"user_symbol_id":5,"symbol_id":200000001,"level":1}}})");
    // Were symbol 5 kept twice, the new level could land on one copy while the lookup finds the
    // other, still at level 1.
    Apply<ApiSymbolLock>(R"({"update":{"symbol_data":{"user_symbol_id":5,"symbol_id":200000001,"level":3}}})");
    Apply<ApiSymbolSale>(R"({"delete":{"user_symbol_id_list":[6]}})");
    EXPECT_EQ(player.GetOwnSymbol(5)->level, 3);
}

TEST_F(Reflection, EveryReplyFitsItsRules) {
    int changing = 0;
    for (const EndpointType* type : ListEndpoints()) {
        if (!type->endpoint.changesPlayer) continue;
        ++changing;
        // The concrete response type is known to the endpoint alone, so it supplies both the
        // creation and the deletion.
        const std::unique_ptr<ResponseCore, void (*)(ResponseCore*)> reply(type->newResponse(), type->deleteResponse);
        // Marks the response's direct record parts as present, so that their rules run on empty
        // contents. Offsets are in bytes, which a bool pointer steps through where a bool takes
        // one byte.
        for (const FieldInfo& part : type->response->record().fields)
            if (part.type->kind == TypeInfo::Record) *(reinterpret_cast<bool*>(reply.get()) + part.offset + part.type->presentAt) = true;
        EXPECT_NO_THROW(ReflectReply(*type, *reply)) << type->name;
    }
    // Guards against a list so short that the loop proves nothing.
    EXPECT_GT(changing, 250);
}
