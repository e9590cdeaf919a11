// How code reads a master table, which is declared beside its records:
//
//     #include "tables/Skill.h"
//     const SKILL skill = Accessor::Skill[uid];                // a copy
//     int power = Accessor::Skill[uid].powerOnHits[2];
//     for (const SKILL& skill : Accessor::Skill) …             // in the order of the file
//     if (const SKILL* skill = Accessor::Skill.Find(uid)) …    // good until tables load again: keep copies
#pragma once

#include "tables/TableFile.h"

namespace Orvane {

// The rows of the running client's tables, by their number in the list.
extern const TableRows* const* currentTables;

class TableBase {
public:
    explicit constexpr TableBase(int number) : number(number) {}
    uint32_t GetSize() const { return Rows().GetSize(); }

    int number;

protected:
    const TableRows& Rows() const { return *currentTables[number]; }
    void ReportMissing(uint32_t key) const;
};

template <class Record>
class TableOf : public TableBase {
public:
    using TableBase::TableBase;
    const Record* begin() const { return static_cast<const Record*>(Rows().At(0)); }
    const Record* end() const { return begin() + GetSize(); }

protected:
    Record Copy(const Record* row, uint32_t key) const {
        if (row) return *row;
        ReportMissing(key);
        return {};
    }
};

// What only one table can do: a specialisation beside its record gives it.
template <class Record>
struct OwnOperations {};

// A table that is looked up by uid. A missing row reads as zeros and no texts.
template <class Record>
class KeyedTable : public TableOf<Record>, public OwnOperations<Record> {
public:
    using TableOf<Record>::TableOf;
    Record operator[](uint32_t uid) const { return this->Copy(Find(uid), uid); }
    const Record* Find(uint32_t uid) const { return static_cast<const Record*>(this->Rows().Find(uid)); }
    bool HasUIDRecord(uint32_t uid) const { return this->Rows().Find(uid) != nullptr; }
};

// A table whose rows are known by their place in the file, from 0.
template <class Record>
class RowTable : public TableOf<Record>, public OwnOperations<Record> {
public:
    using TableOf<Record>::TableOf;
    Record operator[](uint32_t number) const { return this->Copy(Find(number), number); }
    const Record* Find(uint32_t number) const { return static_cast<const Record*>(this->Rows().At(number)); }
};

// The row of a uid without copying it, or an empty one; good until the table loads again.
template <class Record>
const Record& RowOrEmpty(const KeyedTable<Record>& table, uint32_t uid) {
    static constexpr Record empty;
    const Record* row = table.Find(uid);
    return row ? *row : empty;
}

}  // namespace Orvane
