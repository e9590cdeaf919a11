// A guild's emblem, styles, terms and introduction, which its leader may change by touching them. It stands in a scene as
// the fragment `GuildSettings`:
//
//     Settings  GuildSettings
//
//     GuildSettingsPanel settings{screen, scene, GUILD_SETTINGS_ELEMENTS, [this] { Send(settings.guild); }};
//     settings.Show(guild, isLeader);
#pragma once

#include "screens/guild/GuildView.h"

namespace Orvane {

class GuildManagerSceneScript;
class InputField;

class GuildSettingsPanel : public Object {
public:
    struct Elements {
        uint64_t emblem, changeEmblem, changeStyles, changeAccept, accept, introduction;
        GuildView::StyleElements styles;
    };
    GuildSettingsPanel(UISceneBase& scene, const Elements& elements, std::function<void()> onChanged);

    void Show(const Data::DataGuild& guild, bool mayChange);
    Data::DataGuild guild;  // as it is set

    static constexpr int LineLength = 26, Lines = 3;
    // Breaks what is longer than a line, between words where it can, and drops what is longer than all.
    static std::string FormText(std::string_view text, int width = LineLength, int lines = Lines);

private:
    void ShowValues() const;
    void ChangeEmblem();
    void ChangeStyles();
    void ChangeAccept();
    void ChangeIntroduction(const std::string& typed);

    UISceneBase& scene;
    Elements elements;
    std::function<void()> onChanged;
    Ref<InputField> introduction;
};

#define GUILD_SETTINGS_ELEMENTS                                                                                                                  \
    {                                                                                                                                            \
        Node_Emblem_PositionEmblemSet, Btn_Emblem_BtnEmblem, Btn_Says_BtnStyles, Btn_Says_BtnAccept, TxtLabel_Says_Accept, Img_Says_Introduction, \
            GUILD_STYLES_ELEMENTS(1)                                                                                                             \
    }

}  // namespace Orvane
