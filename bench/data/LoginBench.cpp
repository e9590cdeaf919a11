// A login reply with 2,000 units, 3,000 symbols and 1,000 items: reading and applying it, beside the JSON
// reader alone. The ratio must stay at 4 or below.
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include "core/Json.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/LocalData.h"
#include "data/LoginData.h"
#include "data/Symbol.h"
#include "net/Endpoint.h"
#include "net/Reflection.h"
#include "net/api/User.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Symbol.h"

using namespace Orvane;

namespace {

// Built at the first call and kept for the rest of the program, so all benchmarks read the same
// text. The tables are needed only while it is built.
const std::string& Reply() {
    static const std::string json = [] {
        ManagerStore client;
        Accessor::Load(Accessor::LoadType::Resources);
        // The uids come from the loaded tables, so that every unit and symbol in the reply has its
        // row there.
        std::vector<uint32_t> units, symbols;
        for (const CHARACTER& row : Accessor::Character) units.push_back(row.uid);
        for (const SYMBOL& row : Accessor::Symbol) symbols.push_back(row.uid);

        ApiUserLogin::Replace reply;
        reply.char_list = std::vector<NwoCharacter>(2000);
        // Ids count from 1 without a gap, while the uids start over when the table is used up, so
        // that table must not be empty. Levels run from 1 to 60 and begin again: i = 60 has level
        // 1.
        for (int32_t i = 0; i < 2000; ++i) {
            NwoCharacter& unit = reply.char_list[size_t(i)];
            unit.id = i + 1;
            unit.char_id = int32_t(units[size_t(i) % units.size()]);
            unit.level = 1 + i % 60;
            unit.rarelity = 3;
            unit.potential = i % 5;
            unit.strength_value_list = {1000, 1100, 1200};
        }
        reply.symbol_list = std::vector<NwoSymbol>(3000);
        for (int32_t i = 0; i < 3000; ++i) {
            NwoSymbol& symbol = reply.symbol_list[size_t(i)];
            symbol.user_symbol_id = i + 1;
            symbol.symbol_id = int32_t(symbols[size_t(i) % symbols.size()]);
            symbol.level = 1 + i % 10;
            // Lists within the list, so that reading nested records is measured too.
            symbol.option_bonus_list = {{1, false, 10}, {2, true, 30}};
            symbol.strength_value_list = {100, 110, 120};
        }
        // The item ids are all different, from 600000000 to 600000999.
        reply.item_list = std::vector<NwoItem>(1000);
        for (uint32_t i = 0; i < 1000; ++i)
            reply.item_list[i] = {.category = 6, .item_id = 600000000 + i, .num = 5, .parameter = 0, .drop_type = 0};
        return JsonMapper::ToJson(reply);
    }();
    return json;
}

// The measure for the others: the text is parsed, but no value is taken out. The parser is kept
// between passes and can use its buffers again, and the padded copy simdjson reads from is made
// before the loop.
void ReadJsonAlone(benchmark::State& state) {
    simdjson::dom::parser parser;
    simdjson::padded_string text(Reply());
    for (auto _ : state) benchmark::DoNotOptimize(parser.parse(text).error());
    state.SetBytesProcessed(int64_t(state.iterations() * Reply().size()));
}
BENCHMARK(ReadJsonAlone)->Unit(benchmark::kMillisecond);

void ReadReply(benchmark::State& state) {
    // Fetched before the loop, so that building the reply is not timed. Creating the objects and
    // freeing them again both are.
    const std::string& json = Reply();
    for (auto _ : state) benchmark::DoNotOptimize(JsonMapper::ToObject<ApiUserLogin::Replace>(json));
}
BENCHMARK(ReadReply)->Unit(benchmark::kMillisecond);

void ApplyReply(benchmark::State& state) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    // Read once, outside the loop, so only the applying counts. From the second pass on, the lists
    // replace data equal to their own.
    auto reply = JsonMapper::ToObject<ApiUserLogin::Replace>(Reply());
    Data::LocalData& local = Data::LocalData::Instance();
    for (auto _ : state) {
        local.ReplaceOwnCharacterByNetworkCharacterList(reply->char_list);
        local.ReplaceSymbolDataAll(reply->symbol_list);
        local.ReplaceItemDataAll(reply->item_list);
    }
}
BENCHMARK(ApplyReply)->Unit(benchmark::kMillisecond);

// All that happens between the reply's last byte and the home screen.
void LogIn(benchmark::State& state) {
    ManagerStore client;
    Accessor::Load(Accessor::LoadType::Resources);
    // Puts the reply into the envelope that a whole response has, with its result code beside the
    // replace part.
    const std::string json = R"({"result_code":"0","replace":)" + Reply() + "}";
    ApiUserLogin api;
    for (auto _ : state) {
        // Each pass fills a new response. The api only points to it, so the pointer is set again
        // before it is applied and must not be used after the pass.
        ApiUserLogin::Response response;
        JsonMapper::Read(json, &response, Described::Of<ApiUserLogin::Response>::type);
        ReflectReply(EndpointOf<ApiUserLogin>(), response);
        api.response = &response;
        Global::ApplyLocalDataByApiUserLogin(api);
    }
}
BENCHMARK(LogIn)->Unit(benchmark::kMillisecond);

}  // namespace
