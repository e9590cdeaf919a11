/*
 * Reads three comma-separated work lists from a folder into lists of records whose fields stay
 * text. One template does it for all three: it is given the record's members in the order of the
 * file's columns and fills them from left to right. Rows that don't begin with a number are passed
 * over.
 */
#include "debug/EBInfoManager.h"

#include "debug/DebugWidgets.h"
#include "engine/Files.h"

namespace Orvane {
namespace {

// Spaces around the number are allowed, so " 12 " passes; an empty field or one of spaces alone
// doesn't.
bool IsNumber(std::string_view text) {
    const size_t first = text.find_first_not_of(' '), last = text.find_last_not_of(' ');
    if (first == text.npos) return false;
    return ParseNumber<int32_t>(text.substr(first, last + 1 - first)).has_value();
}

// What a short row lacks is empty.
template <class Info, class... Column>
std::vector<Info> ReadList(const std::string& path, Column Info::*... columns) {
    // A file that can't be read gives an empty list, not an error.
    std::string text = ReadFile(path).value_or("");
    // "\r\n" becomes two line ends; the empty line between them has fewer than two fields and
    // drops out below.
    std::ranges::replace(text, '\r', '\n');
    std::vector<Info> list;
    for (auto line : std::views::split(text, '\n')) {
        std::vector<std::string> fields;
        for (auto field : std::views::split(line, ',')) fields.emplace_back(field.begin(), field.end());
        if (fields.size() < 2 || !IsNumber(fields[0])) continue;
        // Padded so that each column has a field to read; fields beyond the last column are kept
        // here but not used.
        fields.resize(std::max(fields.size(), sizeof...(columns)));
        Info& info = list.emplace_back();
        size_t next = 0;
        ((info.*columns = fields[next++]), ...);
    }
    return list;
}

}  // namespace

void EBInfoManager::load(const std::string& folder) {
    using C = CharacterInfo;
    using E = EnemyInfo;
    using S = StageInfo;
    // The order of the members is the order of the columns, so a change in the file has to be made
    // here too.
    m_CharacterInfoList =
        ReadList(JoinPath(folder, "character_eb_worklist.csv"), &C::number, &C::rarity, &C::variation, &C::influence, &C::name,
                 &C::eng_name, &C::eb_scene_name, &C::eb_template_name, &C::data_name, &C::movie_file, &C::scenario);
    m_EnemyInfoList = ReadList(JoinPath(folder, "enemy_eb_worklist.csv"), &E::number, &E::rarity, &E::variation, &E::attribute,
                               &E::dev_name, &E::eng_name, &E::eb_scene_name, &E::eb_template_name, &E::data_name);
    m_StageInfoList = ReadList(JoinPath(folder, "stage_id_list.csv"), &S::number, &S::name, &S::templateName, &S::id);
}

}  // namespace Orvane
