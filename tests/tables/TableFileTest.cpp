/*
 * Checks how binary tables are read, refused and replaced, with files put together by hand. Bytes
 * and File make the raw content, Attach hands it to the Accessor of the current ManagerStore, and
 * the rows are then read back through the usual tables. Further tests hold the record descriptions
 * against the sizes of the records, and follow tables through a reload and through damage.
 */
#include "tables/TableFile.h"

#include "core/Record.h"
#include "core/Singleton.h"
#include "tables/Accessor.h"
#include "tables/Ant.h"
#include "tables/Battle.h"
#include "tables/Symbol.h"
#include "tables/TableList.h"

using namespace Orvane;

namespace {

// Appends the numbers as they lie in memory, so their types decide the layout: 1u and -1 take four
// bytes each, a size_t would commonly take eight.
template <class... Numbers>
std::string Bytes(Numbers... numbers) {
    std::string bytes;
    ((bytes.append(reinterpret_cast<const char*>(&numbers), sizeof(numbers))), ...);
    return bytes;
}

// Texts at 48 and records right behind them, so that records start at odd places.
std::string File(uint32_t count, uint32_t recordSize, std::string_view records,
                 std::string_view texts = std::string_view("T\0\xC3\xA9\0", 5)) {
    // Twelve numbers of four bytes make the 48 bytes of the header. With the default texts "T" is
    // at 48, "é" at 50, and the records start at 53.
    const uint32_t dataStart = 48 + uint32_t(texts.size());
    // The sizes come from count and recordSize, not from what is passed as records, so a test can
    // announce more rows than it delivers.
    std::string file =
        Bytes(count, recordSize, 48u, uint32_t(texts.size()), dataStart, count * recordSize, dataStart, 0u, dataStart, 0u, 1u, 0u);
    return file.append(texts).append(records);
}

struct TableFileTest : testing::Test {
    template <class Table>
    bool Attach(const Table& table, std::string_view file) {
        // Callers pass temporary strings and read rows after those are gone, so the table has to
        // keep the bytes itself.
        return Accessor::Instance().Attach(table.number, file);
    }
    ManagerStore client;
};

}  // namespace

TEST_F(TableFileTest, ReadsInnerRecordsWhereTheyLie) {
    std::string record(168, '\0');
    // Each byte holds its own offset, so a value tells where it was read: 31610 is 123 * 256 +
    // 122, the bytes at 122 and 123, low one first.
    std::iota(record.begin(), record.end(), '\0');
    ASSERT_TRUE(Attach(Accessor::SymbolGrowth, File(1, 168, record)));
    const SYMBOLGROWTH growth = Accessor::SymbolGrowth[0];
    EXPECT_EQ(growth.parameterTexts[9].parameterText, 31610);
    EXPECT_EQ(growth.limitedOverwriteParameterTexts[4].factorNumber, 164);
    EXPECT_EQ(growth.level, 166);
}

TEST_F(TableFileTest, SkipsSurplusBytesAndKeepsSigns) {
    // Rows are 11 bytes apart though the layout needs 8. The last row lacks its three surplus
    // bytes and is still accepted, as nothing reads them.
    const std::string file = File(2, 11, Bytes(1000u, -1) + "\xAA\xBB\xCC" + Bytes(1001u, 7));
    ASSERT_TRUE(Attach(Accessor::AntConstant, file));
    EXPECT_EQ(Accessor::AntConstant[1000].value, -1);
    EXPECT_EQ(Accessor::AntConstant[1001].value, 7);
}

TEST_F(TableFileTest, ATextEndsAfterTheSizeOfTheTextArea) {
    // The text starts at 49 and has no terminator, so it runs on into the record at 53. The uid is
    // chosen so that its first byte there is an "A". Reading stops after five bytes, the size of
    // the text area, which gives "BCDEA".
    ASSERT_TRUE(Attach(Accessor::BattleField, File(1, 8, Bytes(16843073u, 49u), "ABCDE")));
    EXPECT_EQ(Accessor::BattleField[16843073].fileName, "BCDEA");
}

TEST_F(TableFileTest, AMissingRowHasNoTextAndAnEmptyTextIsOne) {
    // Row 1 has the text offset 0, which counts as a text that is there, unlike that of row 3,
    // which does not exist.
    ASSERT_TRUE(Attach(Accessor::BattleField, File(2, 8, Bytes(1u, 0u, 2u, 50u))));
    const BATTLEFIELD field = Accessor::BattleField[2];
    EXPECT_EQ(field.fileName, "é");
    EXPECT_FALSE(Accessor::BattleField[1].fileName.IsMissing());
    EXPECT_TRUE(Accessor::BattleField[3].fileName.IsMissing());

    ASSERT_TRUE(Attach(Accessor::BattleField, File(0, 8, "")));
    EXPECT_FALSE(Accessor::BattleField.HasUIDRecord(2));
    EXPECT_EQ(field.fileName, "é") << "a copied row outlives its table";
}

TEST_F(TableFileTest, RefusesWhatIsNotSound) {
    const std::string sound = File(1, 8, Bytes(1u, 48u));
    // Changes one number in a copy of the sound file. The record starts at 53, so 57 is its text
    // offset, and 0 is the row count.
    auto with = [&](size_t offset, auto number) { return std::string(sound).replace(offset, sizeof(number), Bytes(number)); };
    // The endless case has a data size of 0, as anything times 0 is, so comparing that size with
    // the file's length would not catch it.
    const std::pair<const char*, std::string> cases[] = {
        {"a text outside the file", with(57, 1000u)},
        {"a text that is no UTF-8", File(1, 8, Bytes(1u, 48u), "\xC3(")},
        {"a surrogate", File(1, 8, Bytes(1u, 48u), std::string_view("\xED\xA0\x80", 4))},
        {"records behind the end", with(0, 2u)},
        {"endless records of no size", File(0xFFFFFFFF, 0, "")},
        {"records shorter than the layout", File(2, 4, Bytes(1u, 48u, 2u, 48u))},
        {"neither plain nor enciphered", "not a table"},
    };
    for (auto& [what, file] : cases) EXPECT_FALSE(Attach(Accessor::BattleField, file)) << what;
    // The same table takes the sound file afterwards, so the refusals came from the files and
    // leave nothing behind that blocks it.
    EXPECT_TRUE(Attach(Accessor::BattleField, sound));
}

TEST_F(TableFileTest, ARepeatedUidFailsAndLeavesTheRowsBeforeIt) {
    // Reading stops at the second row with uid 1. The first keeps its value of 10, and uid 2
    // behind it is not reached.
    EXPECT_FALSE(Attach(Accessor::AIConstant, File(3, 8, Bytes(1u, 10, 1u, 20, 2u, 30))));
    EXPECT_EQ(Accessor::AIConstant[1].value, 10);
    EXPECT_FALSE(Accessor::AIConstant.HasUIDRecord(2));
}

TEST_F(TableFileTest, FindsEveryRowOfALargeTableInItsOrder) {
    std::string records;
    std::vector<uint32_t> uids;
    // The factor is odd, so products that wrap around at 32 bits stay distinct. They are also out
    // of order: 0, 2654435761, 1013904226. Sorting rows by uid would therefore fail the comparison
    // below.
    for (uint32_t i = 0; i < 5000; ++i) records += Bytes(uids.emplace_back(i * 2654435761u), int(i));
    ASSERT_TRUE(Attach(Accessor::AIConstant, File(5000, 8, records)));
    for (uint32_t i = 0; i < 5000; ++i) ASSERT_EQ(Accessor::AIConstant[uids[i]].value, int(i));
    EXPECT_TRUE(std::ranges::equal(Accessor::AIConstant, uids, {}, &AICONSTANT::uid));
    EXPECT_EQ(Accessor::AIConstant.Find(1), nullptr);
}

// A field that its description lacks would be read as zero and written as garbage.
TEST(TableList, DescribesEveryByteOfEveryRecord) {
    // The lambda gets itself as an argument because it has no name to call itself by. Arrays lead
    // to their element, and records to their fields.
    auto check = [](auto& self, const TypeInfo& type, std::string_view name) -> void {
        if (type.kind == TypeInfo::Array) self(self, *type.element, name);
        if (type.kind != TypeInfo::Record) return;
        size_t end = 0;
        for (const FieldInfo& field : type.record().fields) {
            // Fields must not overlap, and a gap of up to 7 bytes passes as alignment: after an
            // end at 6, the next may start from 6 to 13.
            EXPECT_TRUE(field.offset >= end && field.offset < end + 8) << name << "." << field.name;
            self(self, *field.type, name);
            end = field.offset + field.type->size;
        }
        // Should the fields reach beyond the record, the unsigned difference wraps to a huge
        // number and fails here too.
        EXPECT_LT(type.size - end, 8u) << name;
    };
    for (const TableInfo& table : TableList()) {
        check(check, *table.record, table.name);
        EXPECT_EQ(table.isKeyed, table.record->record().fields[0].name == "uid") << table.name;
    }
}

TEST(AccessorTest, EachClientHasItsOwnTables) {
    ManagerStore first;
    ASSERT_TRUE(Accessor::Instance().Attach(Accessor::AIConstant.number, File(1, 8, Bytes(1u, 10))));
    {
        // Takes over as the current store until the block ends; then the first one and its tables
        // are back in force.
        ManagerStore second;
        ASSERT_TRUE(Accessor::Instance().Attach(Accessor::AIConstant.number, File(1, 8, Bytes(1u, 20))));
        EXPECT_EQ(Accessor::AIConstant[1].value, 20);
    }
    EXPECT_EQ(Accessor::AIConstant[1].value, 10);
}

TEST(AccessorTest, DownloadedTablesReplaceTheOldOnesWhenTheyArrive) {
    ManagerStore client;
    Accessor::Tables& accessor = Accessor::Instance();
    std::map<std::string, Accessor::OnAsset> requests;
    // Has to be set before Reload. It keeps the callbacks instead of fetching, so the test decides
    // when a table arrives.
    accessor.requestAsset = [&](const std::string& name, Accessor::OnAsset onFinished) { requests[name] = onFinished; };
    accessor.Attach(Accessor::AIConstant.number, File(1, 8, Bytes(1u, 10)));

    Accessor::Reload(Accessor::LoadType::AssetBundle);
    EXPECT_EQ(requests.size(), 187u);
    EXPECT_TRUE(Accessor::IsValidateInstance());
    EXPECT_EQ(Accessor::AIConstant[1].value, 10);
    for (auto& [name, deliver] : requests) {
        // Asked before each delivery, so the load may count as complete only after the last one.
        EXPECT_FALSE(Accessor::IsLoadComplete());
        deliver(name == "AIConstant.bytes" ? File(1, 8, Bytes(1u, 20)) : File(0, 8, ""));
    }
    EXPECT_TRUE(Accessor::IsLoadComplete());
    EXPECT_EQ(Accessor::AIConstant[1].value, 20);
}

TEST(AccessorTest, BadTablesAreReportedOnceSomeoneCanTellThePlayer) {
    ManagerStore client;
    int reports = 0;
    // Nobody listens yet, so the failure is remembered and SetReport passes it on at once. Later
    // failures are reported as they happen.
    Accessor::Instance().Attach(Accessor::AIConstant.number, "bad");
    Accessor::Instance().SetReport([&] { ++reports; });
    EXPECT_EQ(reports, 1);
    Accessor::Instance().Attach(Accessor::AIConstant.number, "bad");
    EXPECT_EQ(reports, 2);
}

TEST(AccessorTest, ADamagedTableDoesNotReplaceASoundOne) {
    ManagerStore client;
    // The header announces three rows, so passing two makes a damaged table whose first rows are
    // readable.
    auto attach = [](const std::string& rows) { return Accessor::Instance().Attach(Accessor::AIConstant.number, File(3, 8, rows)); };
    EXPECT_FALSE(attach(Bytes(1u, 10, 2u, 20)));
    EXPECT_EQ(Accessor::AIConstant[2].value, 20) << "without any, those before the damage are better than none";
    EXPECT_TRUE(attach(Bytes(1u, 11, 2u, 21, 3u, 31)));
    // Now there is a sound table to lose, so the readable rows are dropped as well and row 3 keeps
    // its 31.
    EXPECT_FALSE(attach(Bytes(1u, 12, 2u, 22)));
    EXPECT_EQ(Accessor::AIConstant[3].value, 31);
}
