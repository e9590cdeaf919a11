// The designers' work lists: which characters, enemies and stages they are at. Who has some puts them into content/design,
// as text with a row on each line and commas between its columns; without a number in front, a row is a comment.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class EBInfoManager {
public:
    struct CharacterInfo {
        std::string number, rarity, variation, influence, name, eng_name, eb_scene_name, eb_template_name, data_name, movie_file, scenario;
    };
    struct EnemyInfo {
        std::string number, rarity, variation, attribute, dev_name, eng_name, eb_scene_name, eb_template_name, data_name;
    };
    struct StageInfo {
        std::string number, name, templateName, id;
    };

    void load(const std::string& folder);  // in place of what it knew; a list that is not there is empty

    std::vector<CharacterInfo> m_CharacterInfoList;
    std::vector<EnemyInfo> m_EnemyInfoList;
    std::vector<StageInfo> m_StageInfoList;
};

}  // namespace Orvane
