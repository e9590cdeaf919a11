/*
 * Turns JSON into records and back, and checks that a full round trip gives the same text,
 * character for character. Null and empty have to stay apart, and input that does not fit the
 * fields is refused with the path to the spot. Indented works on the text alone, without a record.
 */
#include "core/Json.h"

using namespace Orvane;

namespace {

enum class Army : uint8_t { Law = 1, Chaos = 2 };
struct Part {
    Text name;
    int64_t amount = 0;
};
struct Head {
    Text result_code = "0";
    uint32_t id = 0;
};
struct Whole : Head {
    Army army = Army::Law;
    float rate = 0;
    bool delete_ = false;
    Maybe<Part> part;
    List<Part> parts;
    List<List<uint32_t>> ranks;
    Map<std::string, List<Part>> groups;
    Map<int32_t, int32_t> levels;
    std::array<int32_t, 3> slots{};
    std::shared_ptr<Part> shared;
    JsonValue anything;
};

}  // namespace

RECORD(Part, name, amount);
RECORD(Head, result_code, id);
// The base's fields come before Whole's own in the written text. The field delete_ goes by the
// name delete, which is a keyword in C++.
RECORD_WITH_BASE(Whole, Head, army, rate, (delete_, "delete"), part, parts, ranks, groups, levels, slots, shared, anything);

TEST(Json, KeepsEverything) {
    // A double cannot hold -9007199254740993 exactly, and z stands before a, so neither whole
    // numbers nor the order of keys may change on the way.
    const std::string text =
        R"({"result_code":"5","id":4294967295,"army":2,"rate":0.5,"delete":true,"part":{"name":"a\u0000\"b\\\n","amount":-9007199254740993},)"
        R"("parts":[],"ranks":[[1,2],null,[]],"groups":{"z":[{"name":null,"amount":1}],"a":null},"levels":{"-3":7},"slots":[1,2,3],)"
        R"("shared":{"name":"","amount":0},"anything":[1.5,{"b":null,"a":18446744073709551615}]})";
    std::string error;
    auto whole = JsonMapper::ToObject<Whole>(text, &error);
    ASSERT_TRUE(whole) << error;
    EXPECT_EQ(JsonMapper::ToJson(*whole), text);
    // The six are a, a zero byte, a quote, b, a backslash and a line break; the zero byte does not
    // end the text.
    EXPECT_EQ(whole->part.name.size(), 6u);
    EXPECT_EQ(whole->groups.Find("z")->at(0).amount, 1);
    EXPECT_FALSE(whole->parts == nullptr);
    EXPECT_TRUE(*whole->groups.Find("a") == nullptr);
}

TEST(Json, AbsentReadsAsEmptyAndIsWrittenAsNull) {
    auto whole = JsonMapper::ToObject<Whole>(R"({"unknown":{"id":7},"part":null,"id":null,"anything":null})");
    ASSERT_TRUE(whole);
    EXPECT_TRUE(whole->part == nullptr);
    EXPECT_EQ(whole->part.name, "");
    // An absent field keeps its default "0", while an explicit null, as in the next line, replaces
    // it.
    EXPECT_EQ(whole->result_code, "0");
    EXPECT_TRUE(JsonMapper::ToObject<Whole>(R"({"result_code":null})")->result_code == nullptr);
    EXPECT_EQ(JsonMapper::ToJson(Part{}), R"({"name":null,"amount":0})");
    EXPECT_EQ(JsonMapper::ToJson(Part{""}), R"({"name":"","amount":0})");
    EXPECT_EQ(JsonMapper::ToJson(List<Part>()), "null");
    whole->part.name = "put in without a whole record";
    whole->parts.emplace_back();
    EXPECT_NE(JsonMapper::ToJson(*whole).find(R"("parts":[{)"), std::string::npos);
}

TEST(Json, RefusesWhatDoesNotFit) {
    // An empty second text asks for some message, whatever its words. 4294967296 is one more than
    // uint32_t holds, and places in a list count from 0, so parts.1 is the second part.
    const std::pair<const char*, const char*> cases[] = {
        {"", ""},
        {"<html>", ""},
        {R"({"id":1)", ""},
        {R"({"id":1} x)", ""},
        {"[]", "the whole is not an object"},
        {R"({"id":-1})", "id is not a whole number from 0, in range"},
        {R"({"id":4294967296})", "id is not a whole number from 0, in range"},
        {R"({"id":"1"})", "id is not a whole number from 0, in range"},
        {R"({"part":{"amount":1.5}})", "part.amount is not a whole number in range"},
        {R"({"parts":[{},{"name":3}]})", "parts.1.name is not a text"},
        {R"({"parts":{}})", "parts is not a list"},
        {R"({"levels":{"x":1}})", "levels.x is not a whole number as key"},
        {R"({"delete":1})", "delete is not true or false"},
    };
    for (auto [text, expected] : cases) {
        std::string error;
        EXPECT_FALSE(JsonMapper::ToObject<Whole>(text, &error)) << text;
        EXPECT_TRUE(*expected ? error == expected : !error.empty()) << text << ": " << error;
    }
}

TEST(Json, DumpsOneValueOnEachLine) {
    // The brace and the escaped quote inside the string must not open a level, and the empty list
    // stays on one line.
    EXPECT_EQ(JsonMapper::Indented(R"({"a":[],"b":[1,{"c":"x,\"{"}]})"),
              "{\n  \"a\": [],\n  \"b\": [\n    1,\n    {\n      \"c\": \"x,\\\"{\"\n    }\n  ]\n}");
}
