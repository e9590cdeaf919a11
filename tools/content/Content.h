// The content builder: turns the text files in content/ into the formats that the client reads.
#pragma once

#include "engine/Std.h"

namespace Orvane {

// One run. Errors are collected, so that one run shows them all.
struct ContentBuild {
    std::string source;  // content/
    std::string target;  // what the client's resources are loaded from
    int errors = 0;

    // Prints "content/tables/Skill.json: row 3: there is no field 'powr'".
    void Fail(std::string_view file, std::string_view what);
    std::string Read(std::string_view file);  // relative to `source`; empty after an error
    std::vector<std::string> List(std::string_view folder) const;  // the names of its JSON files, in their order
    void Write(std::string_view file, std::string_view bytes);

    // Texts that stand in the tables' rows become messages of these files, by their number.
    std::map<std::string, std::map<int, std::string>> texts;
};

// The rows of a story's table, as JSON. Throws what is wrong, and where.
std::string ReadStory(const std::string& text);

// One function for each kind of content, in their order.
void BuildTables(ContentBuild& build);
void BuildMessages(ContentBuild& build);

}  // namespace Orvane
