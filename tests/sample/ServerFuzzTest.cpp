// Whoever can reach the server may send it anything. It answers all of it, keeps its players sound, and is never owed anything.
#include "../Challenge.h"
#include "../Soak.h"
#include "battle/results/FinishLog.h"
#include "core/Json.h"
#include "engine/Clock.h"
#include "engine/Settings.h"
#include "net/Endpoint.h"
#include "net/api/Ant.h"
#include "net/api/App.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Rod.h"
#include "net/api/User.h"
#include "sample/Calendar.h"
#include "sample/Game.h"

using namespace Orvane;

namespace {

// Feeds the sample server with made-up requests and checks that it goes on answering, keeps its
// players storable and gives little away for nothing. Learn gathers values from replies under
// their field names, Make builds a request from an endpoint's type out of such values, and Send
// adds the keys and remembers the reply's next one. A new Game is made for every seed; after it
// come Begin, which asks that game what it knows, then the creation of a user, and then LogIn,
// which needs that user. What has succeeded is kept in done across the seeds of a test.
struct ServerFuzz : testing::Test, Soak {
    // Whatever the server itself has called so, by its name.
    void Learn(std::string_view name, const JsonValue& value) {
        // The text is still raw JSON. Fields of an object are learned under their own names, while
        // the entries of a list keep the name of the list, so [3,4] teaches two values for one
        // name.
        if (value.text.starts_with('{')) {
            for (const auto& [field, inner] : JsonMapper::ToObject<Map<std::string, JsonValue>>(value.text).value_or(nullptr))
                Learn(field, inner);
        } else if (value.text.starts_with('[')) {
            for (const JsonValue& inner : JsonMapper::ToObject<std::vector<JsonValue>>(value.text).value_or(std::vector<JsonValue>()))
                Learn(name, inner);
        } else {
            // Names with chosen values are never overwritten by what the server says under them.
            if (chosen.contains(std::string(name))) return;
            std::vector<std::string>& values = known[std::string(name)];
            // At most thirty values are kept for a name. After that a random one gives way, so
            // newer values get in and the store does not grow.
            if (values.size() < 30) values.push_back(value.text);
            else values[size_t(Draw(0, 29))] = value.text;
        }
    }

    std::string MakeNumber(std::string_view name) {
        static constexpr const char* Odd[] = {"-1", "0", "2147483647", "-2147483648", "30000100", "999"};
        const auto values = known.find(std::string(name));
        // Draw includes both of its ends, so one outcome in 41 gives an extreme value, even for
        // names with chosen values. Of the rest, one in 21 gives a small number, as do names that
        // nobody has taught yet.
        if (Draw(0, 40) == 0) return Odd[Draw(0, std::size(Odd) - 1)];
        if (values == known.end() || Draw(0, 20) == 0) return std::to_string(Draw(0, 10));
        // What comes back is JSON text as it was learned, so it may carry quotes. Make has to look
        // for them before it puts the value into a string or a number.
        return values->second[size_t(Draw(0, int32_t(values->second.size()) - 1))];
    }

    std::string Make(std::string_view name, const TypeInfo& type) {
        switch (type.kind) {
            case TypeInfo::Record: {
                std::string fields;
                // Fields of base records belong to the request too, so the chain is followed up to
                // its end. About one field in 21 is left out, which shows how the server takes
                // incomplete requests.
                for (const RecordInfo* record = &type.record(); record; record = record->base ? &record->base() : nullptr)
                    for (const FieldInfo& field : record->fields)
                        if (Draw(0, 20))
                            fields += (fields.empty() ? "\"" : ",\"") + std::string(field.name) + "\":" + Make(field.name, *field.type);
                return "{" + fields + "}";
            }
            case TypeInfo::List:
            case TypeInfo::Array: {
                std::string items;
                // Mostly 0 to 8 entries, but one draw in 21 gives 300. The entries are made under
                // the name of the list, which is also how Learn files them.
                for (int count = Draw(0, 20) ? Draw(0, 8) : 300; count > 0; --count)
                    items += (items.empty() ? "" : ",") + Make(name, *type.element);
                return "[" + items + "]";
            }
            case TypeInfo::String: {
                const std::string value = MakeNumber(name);
                // A bare 7 becomes "7", while a learned text that has its quotes already is passed
                // on unchanged.
                return value.starts_with('"') ? value : "\"" + value + "\"";
            }
            case TypeInfo::Bool: return Draw(0, 1) ? "true" : "false";
            case TypeInfo::Signed:
            case TypeInfo::Unsigned: {
                const std::string value = MakeNumber(name);
                // A learned text cannot stand where a number belongs, so 1 takes its place.
                return value.starts_with('"') ? "1" : value;
            }
            default: return "null";
        }
    }

    std::string Send(const Endpoint& endpoint, std::string fields) {
        // The key is read from the server's player for each request, so a login that changes it
        // needs no further care here.
        const std::string auth = game->players.empty() ? "" : game->players.front().authKey;
        // Noted before the request goes out, so that a failure message names the request that
        // caused it.
        last = std::string(endpoint.path) + " " + fields;
        // The opening brace becomes a comma, so that the fields continue the object begun below.
        // An empty "{}" turns into ",}", which is replaced by a plain "}" because JSON allows no
        // comma before the end. The fields must therefore begin with a brace.
        fields[0] = ',';
        const std::string body = R"({"app_ver":"1@)" + Setting("build_identity") + R"(","res_ver":"1","auth_key":")" + auth +
                                 R"(","retrans_key":")" + key + "\"" + (fields == ",}" ? "}" : fields);
        // Answer gives nothing for a path that it does not know; that reads as an empty reply
        // here. Begin uses the same sign to pick the endpoints.
        const std::string reply = game->Answer(std::string(endpoint.path), body).value_or("{}");
        // The next request carries the key from the latest reply that had one. A reply without it
        // leaves the old key in place.
        if (const auto common = JsonMapper::ToObject<Map<std::string, JsonValue>>(reply))
            if (const JsonValue* next = common->Find("retrans_key")) key = JsonMapper::ToObject<std::string>(next->text).value_or("");
        return reply;
    }
    template <class Api>
    std::string Send(const std::string& fields = "{}") {
        return Send(EndpointOf<Api>().endpoint, fields);
    }
    // What a client would mostly send; the server says other things by these names.
    void Begin() {
        // Both maps begin alike: MakeNumber draws from known, and Learn asks chosen what it must
        // not touch. Assigning them anew also forgets what the seed before has learned.
        known = chosen = {{"party_no", {"1"}},           {"start_side_priority", {"1"}},
                          {"side_priority", {"1"}},      {"use_stamina", {"0", "4", "5", "6", "8", "9", "10"}},
                          {"support_profile_id", {"0"}}, {"npc_id", {"0"}},
                          {"boost_count", {"1"}},        {"attack_type", {"1"}},
                          {"recovery_type", {"1", "2"}}, {"board_type", {"1", "2"}}};
        endpoints.clear();
        for (const EndpointType* type : ListEndpoints())
            if (game->Answer(std::string(type->endpoint.path), "{}")) endpoints.push_back(type);
    }
    void LogIn() {
        Send<ApiUserPrelogin>(R"({"uuid":")" + game->players.front().uuid + "\"}");
        const std::string reply = Send<ApiUserLogin>();
        // ASSERT leaves LogIn alone and not the test that called it. The loops of the tests stop
        // because they ask HasFailure before every step.
        ASSERT_TRUE(reply.find(R"("result_code":"0")") != reply.npos) << reply.substr(0, 400) << "\nafter " << last;
        Learn("", {reply});
    }

    // What is worth something, and could be had again and again.
    std::map<std::string, int64_t> CountWealth() const {
        const Sample::Player& mia = game->players.front();
        std::map<std::string, int64_t> wealth{{"units", std::ssize(mia.state.char_list)},
                                              {"symbols", std::ssize(mia.state.symbol_list)},
                                              {"zenbels", std::ssize(mia.state.zenbel_list)},
                                              {"stamina", mia.GetStamina()},
                                              {"raid stamina", mia.GetRaidStamina()}};
        for (const NwoItem& item : mia.state.item_list) wealth["item " + std::to_string(item.item_id)] = item.num;
        return wealth;
    }
    // Numbers and seals of battles cannot be guessed.
    std::string FightOnCourse() {
        // A course battle takes four requests: set it up, ask for it again to hear its id and key,
        // start it, and finish it with a sealed log.
        Send<ApiAntSetbattledata>(R"({"party_id":1,"bonus_card_id":1,"start_side_priority":1,"boost_count":1,"course_id":)" +
                                  std::to_string(Draw(1, 4)) + "}");
        const auto battle = JsonMapper::ToObject<ApiAntRestartbattle::Response>(Send<ApiAntRestartbattle>());
        // Without a battle the answer is an empty text, in which no result code is found, so the
        // caller counts the attempt as not done.
        if (!battle || !battle->replace.present) return "";
        const std::string id = std::to_string(battle->replace.battle_id);
        Send<ApiAntBattlestart>(R"({"battle_id":)" + id + R"(,"start_side_priority":1,"boost_count":1})");
        ApiAntBattlefinish::Request request;
        request.battle_id = uint32_t(battle->replace.battle_id);
        request.battle_log.present = true;
        request.battle_log.start_side_priority = 1;
        request.battle_log.last_turn = Draw(0, 20);
        // The key belongs to this very battle and came with the reply above. The log is filled in
        // before it is sealed.
        Battle::FinishLog::Encrypt(request.battle_log, battle->replace.encrypt_key);
        return Send<ApiAntBattlefinish>(JsonMapper::ToJson(request));
    }

    std::string FightInTheLeague() {
        const auto match = JsonMapper::ToObject<ApiRodGuildmatchinginfo::Response>(Send<ApiRodGuildmatchinginfo>());
        if (!match) return "";
        auto rivals = match->replace.opponent_guild.guild_member_list;
        // Members who are fighting already or whose defence has fallen are left out, so that the
        // draw below picks somebody who can be challenged.
        std::erase_if(rivals, [](const NwoRodGuildMember& one) { return one.in_battle || one.defense_party.is_extermination; });
        if (rivals.empty()) return "";
        const std::string rival = std::to_string(rivals[size_t(Draw(0, int32_t(rivals.size()) - 1))].user_id);
        Send<ApiRodBattlestart>(R"({"target_user_id":)" + rival + R"(,"start_side_priority":1})");
        // The result is drawn from 0 to 2, so wins and losses alike are reported.
        return Send<ApiRodBattlefinish>(R"({"opponent_user_id":)" + rival + R"(,"result_type":)" + std::to_string(Draw(0, 2)) + "}");
    }

    std::unique_ptr<Sample::Game> game;
    std::map<std::string, std::vector<std::string>> known, chosen;
    std::vector<const EndpointType*> endpoints;  // that this server knows
    // Holds views and no copies, so the names of the endpoint types have to outlive it.
    std::set<std::string_view> done;
    std::string key, last;
};

TEST_F(ServerFuzz, AnswersAnything) {
    // These four have to succeed at least once over the whole test, which is checked at its end.
    const EndpointType* const Battles[] = {&EndpointOf<ApiQuestStart>(), &EndpointOf<ApiQuestFinish>(), &EndpointOf<ApiRaidBattlestart>(),
                                           &EndpointOf<ApiRaidBattlefinish>()};
    Sample::Server server;
    ForSeeds(2, 600, [&](uint32_t) {
        Clock::StopAt(1'767'225'600 + Draw(0, 14 * 86400));
        server.beginning = Sample::Server::Beginning(Draw(0, 2));
        game = std::make_unique<Sample::Game>(server, "");
        Begin();
        Send<ApiUserCreate>(R"({"uuid":"first","name":"Mia"})");
        LogIn();
        const auto parties = game->players.front().state.party_list;
        // The more it is asked, the longer it takes until a battle is begun and ended by chance.
        const auto isDone = [&](const EndpointType* type) { return done.contains(type->name); };
        // The limit is worked out before every step. If the last of the four battles succeeds at
        // step 5000, the limit falls from 9600 to 1200 and the seed ends there; later seeds then
        // run 1200 steps from the start.
        for (int step = 0; step < (std::ranges::all_of(Battles, isDone) ? 1200 : 9600) && !HasFailure(); ++step) {
            // Three draws in four take any endpoint that the server knows, and the fourth takes
            // one of the battles, which would otherwise come up too rarely.
            const EndpointType& type =
                Draw(0, 3) ? *endpoints[size_t(Draw(0, int32_t(endpoints.size()) - 1))] : *Battles[Draw(0, std::size(Battles) - 1)];
            SCOPED_TRACE(type.name);
            const std::string reply = Send(type.endpoint, type.request ? Make("", *type.request) : "{}");
            if (reply.find(R"("result_code":"0")") != reply.npos) done.insert(type.name);
            Learn("", {reply});
            if (Draw(0, 49) == 0) Clock::Advance(Draw(60, 7 * 3600));
            Sample::Player& mia = game->players.front();
            if (Draw(0, 19) == 0) mia.state.party_list = parties;  // so that somebody can fight
            // Random requests use up stamina much faster than the clock gives it back, so now and
            // then it is filled again.
            if (Draw(0, 19) == 0) mia.state.user_data.stamina = 200, mia.state.user_data.raid_stamina = 4;
            for (const NwoItem& item : mia.state.item_list) EXPECT_GE(item.num, 0) << "of " << item.item_id << " after " << last;
            // The rest of the step runs at steps 299, 599 and so on, four times in a run of 1200.
            if (step % 300 != 299) continue;
            const std::string json = mia.ToJson();
            auto again = JsonMapper::ToObject<Sample::Player>(json);
            ASSERT_TRUE(again);
            // The player is written, read and written again, and both texts must agree. Anything
            // that reading or writing loses shows up as a difference.
            EXPECT_EQ(again->ToJson(), json) << "not kept as it is, after " << last;
            LogIn();
        }
    });
    // A failed ASSERT in the lambda above returns from that lambda only, so this line is reached
    // in any case and later tests do not find a stopped clock.
    Clock::Run();
    for (const EndpointType* type : Battles)
        EXPECT_TRUE(done.contains(type->name)) << type->name << " was never done: the requests are too wild";
}

// While the clock stands still, whatever gives something for nothing does so a few times at most.
TEST_F(ServerFuzz, GivesNothingEndlessly) {
    constexpr int Most = 40;  // presents, and rewards of all kinds
    Sample::Server server;
    server.beginning = Sample::Server::Beginning::Veteran;
    server.furnish = [](Sample::Player& mia, Sample::Gains& gains) {
        // Loops over a copy, because Give changes the very list that is being read.
        for (const NwoItem& item : List<NwoItem>(mia.state.item_list)) mia.Give(item.item_id, 1000, gains);
        MakeMember(mia);
    };
    int courseBattles = 0, leagueBattles = 0;
    ForSeeds(1, 600, [&](uint32_t) {
        // The clock is set one hour into a battle phase of the league, where FightInTheLeague can
        // find opponents. It is not advanced afterwards, so no gain can be explained by time that
        // has passed.
        Clock::StopAt(Sample::FindPhase(Sample::Mode::League, Sample::Phase::Battle, 1'767'225'600 + Draw(0, 14 * 86400)).start + 3600);
        game = std::make_unique<Sample::Game>(server, "");
        Begin();
        // This has to come after Begin, which resets both maps. Being in chosen as well keeps
        // Learn from replacing the ids.
        known["course_id"] = chosen["course_id"] = {"1", "2", "3", "4"};
        known["party_id"] = chosen["party_id"] = {"1", "2"};
        // What battles bring there, stamina has paid for. Whoever takes the account along plays no more.
        for (std::string_view folder : {"/api/quest/", "/api/raid/", "/api/user/", "/api/takeover"})
            std::erase_if(endpoints, [&](const EndpointType* type) { return type->endpoint.path.starts_with(folder); });
        Send<ApiUserCreate>(R"({"uuid":"first","name":"Mia"})");
        LogIn();
        const auto parties = game->players.front().state.party_list;
        std::map<std::string, int> gifts;
        for (int step = 0; step < 3000 && !HasFailure(); ++step) {
            // Once before the guild may be left.
            const bool isCourse = step && Draw(0, 20) == 0, isLeague = !isCourse && (step == 0 || Draw(0, 20) == 0);
            if (isCourse) game->players.front().state.party_list = parties;  // so that somebody can fight
            // For the two kinds of fights the type serves as the name under which gains are
            // counted. The requests themselves are sent by the methods below.
            const EndpointType& type = isCourse   ? EndpointOf<ApiAntBattlefinish>()
                                       : isLeague ? EndpointOf<ApiRodBattlefinish>()
                                                  : *endpoints[size_t(Draw(0, int32_t(endpoints.size()) - 1))];
            // Taken before the first request of the step, so a fight is judged as a whole, from
            // its setup to its reward.
            const auto before = CountWealth();
            const std::string reply = isCourse   ? FightOnCourse()
                                      : isLeague ? FightInTheLeague()
                                                 : Send(type.endpoint, type.request ? Make("", *type.request) : "{}");
            const bool isDone = reply.find(R"("result_code":"0")") != reply.npos;
            courseBattles += isCourse && isDone;
            leagueBattles += isLeague && isDone;
            Learn("", {reply});
            bool hasGained = false, hasPaid = false;
            for (const auto& [what, num] : CountWealth()) {
                const auto had = before.find(what);
                // Something that was not there before counts as 0. If 1000 coins become 990 and a
                // unit is added, the step has both paid and gained, and is a trade instead of a
                // gift.
                const int64_t change = num - (had == before.end() ? 0 : had->second);
                hasGained |= change > 0;
                hasPaid |= change < 0;
                // A request that was refused must leave everything as it was, so here a loss is as
                // wrong as a gain.
                EXPECT_TRUE(isDone || change == 0) << what << " changed by a refused request: " << last;
            }
            if (hasGained && !hasPaid) ++gifts[std::string(type.name)];
            // Gifts are counted for each endpoint within one seed: 39 pass, and the fortieth
            // fails.
            EXPECT_LT(gifts[std::string(type.name)], Most) << "for nothing: " << last;
        }
    });
    Clock::Run();
    // If every fight had been refused, the limits above would hold without proving anything. So at
    // least one of each kind must have gone through.
    EXPECT_GT(courseBattles, 0);
    EXPECT_GT(leagueBattles, 0);
}

}  // namespace
