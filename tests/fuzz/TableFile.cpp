// needs: src/tables/Character.cpp src/tables/Scenario.cpp src/tables/TableFile.cpp src/tables/TableText.cpp
// Any file, read as each kind of table: with texts, inner records, and neither.
#include "tables/TableFile.h"
#include "core/Record.h"
#include "tables/Character.h"
#include "tables/Scenario.h"

using namespace Orvane;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* bytes, size_t size) {
    const std::string_view file(reinterpret_cast<const char*>(bytes), size);
    TableHeaderValidation::IsValidateHeader(file);
    for (const TypeInfo* record :
         {&Described::Of<CHARACTER>::type, &Described::Of<SCENARIOCHARACTER>::type, &Described::Of<SCENARIOEDITORBASE>::type}) {
        // A new pool for each type, so that the check at the end sees just the texts of this read.
        TextPool texts;
        const bool keyed = record != &Described::Of<SCENARIOEDITORBASE>::type;
        const TableFile read = TableFile::Read(file, *record, keyed, texts);
        // `rows` may be null, hence the test before it is used.
        for (uint32_t i = 0; read.rows && i < read.rows->GetSize(); ++i) {
            uint32_t uid;
            std::memcpy(&uid, read.rows->At(i), sizeof(uid));
            // Pointers are compared: the key in a row's first four bytes has to lead back to that
            // same row, so two rows with one uid abort as well.
            if (keyed && read.rows->Find(uid) != read.rows->At(i)) std::abort();
        }
        for (uint32_t i = 0; i < texts.GetSize(); ++i)
            if (std::string(texts[i]).find('\0') != std::string::npos) std::abort();
    }
    return 0;
}
