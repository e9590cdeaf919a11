// The master tables as the server reads them. The rows are its own: a client beside it may be loading others.
//
//     for (const QUEST& quest : Rows(Accessor::Quest)) …
//     const SPECIALQUEST& event = Row(Accessor::SpecialQuest, quest.specialQuestCondition);   // an empty one when there is none
//
#pragma once

#include "core/Record.h"
#include "tables/Accessor.h"
#include "tables/Quest.h"

namespace Orvane::Sample {

const TableRows& ReadTable(const TableBase& table);
std::string_view ReadText(TableText text);  // of these rows; their own conversion knows the client's alone

template <class Record>
std::ranges::subrange<const Record*> Rows(const TableOf<Record>& table) {
    const TableRows& rows = ReadTable(table);
    const auto* first = static_cast<const Record*>(rows.At(0));
    return {first, first + rows.GetSize()};
}

template <class Record>
const Record* Find(const KeyedTable<Record>& table, uint32_t uid) {
    return static_cast<const Record*>(ReadTable(table).Find(uid));
}

template <class Record>
const Record& Row(const KeyedTable<Record>& table, uint32_t uid) {
    static constexpr Record empty;
    const Record* row = Find(table, uid);
    return row ? *row : empty;
}

// What the server alone knows of its world: the files of sample/world hold the fields of several records, each feature's own.
//
//     struct Fair { std::vector<Booth> booths; };
//     RECORD(Sample::Fair, booths);
//     for (const Booth& booth : World<Fair>().booths) …
void ReadWorld(void* record, const TypeInfo& type);

template <class T>
const T& World() {
    static const T world = [] {
        T read;
        ReadWorld(&read, Described::Of<T>::type);
        return read;
    }();
    return world;
}

}  // namespace Orvane::Sample
