// How guilds are shown, wherever they are: what they say of themselves, their emblem, and rows of them.
#pragma once

#include "data/DataGuild.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

struct GuildStyleDataContainer {
    using Guild = Data::DataGuild;
    Guild::GuildTimeStyleEnum timeStyle = Guild::GuildTimeStyleEnum::AnyTime;
    Guild::GuildPlayStyleEnum playStyle = Guild::GuildPlayStyleEnum::WelcomeBeginer;
    Guild::GuildEventStyleEnum eventStyle = Guild::GuildEventStyleEnum::Mypace;

    GuildStyleDataContainer() = default;
    explicit GuildStyleDataContainer(const Guild& guild)
        : timeStyle(guild.activeTimeStyle), playStyle(guild.playStyle), eventStyle(guild.eventStyle) {}
    bool operator==(const GuildStyleDataContainer&) const = default;
};

namespace GuildView {

// The fragment `GuildStyles`.
struct StyleElements {
    struct {
        uint64_t icon, text;
    } time, play, event;
};
#define GUILD_STYLES_ELEMENTS(KIND)                                                                                    \
    {                                                                                                                  \
        {SAtlas_Time_Icon_##KIND, TxtLabel_Time_Text_##KIND}, {SAtlas_Play_Icon_##KIND, TxtLabel_Play_Text_##KIND}, { \
            SAtlas_Event_Icon_##KIND, TxtLabel_Event_Text_##KIND                                                       \
        }                                                                                                              \
    }
void ShowStyles(const UISceneBase& screen, const StyleElements& elements, const GuildStyleDataContainer& styles,
                int copy = UISceneBase::OriginalObject);
std::string GetAcceptText(Data::DataGuild::AutoAcceptEnum mode);  // empty when the guild has not said

void ShowLines(const UIElementObject& place, const std::string& text);  // those that have no room end in dots

// Each place of a screen has a number of its own. The scene `EmblemSet` must be there.
void ShowEmblem(const UIElementObject& place, const Data::DataGuild& guild, int number);

// The fragment `GuildRow`: guilds that may be joined, or have been asked.
struct RowElements {
    uint64_t row, emblem, name, accept, members, join;  // `join`: the button's text
    StyleElements styles;
};
#define GUILD_ROW_ELEMENTS(ROOT, NAME, KIND)                                                                                                         \
    {                                                                                                                                                \
        ROOT, Node_##NAME##_Emblem_##KIND, Txt_##NAME##_Name_##KIND, TxtLabel_##NAME##_Accept_##KIND, TxtLabel_Members_Number_##KIND, \
            TxtLabel_BtnJoining_Joining_##KIND, GUILD_STYLES_ELEMENTS(KIND)                                                                              \
    }
void ShowRows(UISceneBase& screen, const RowElements& elements, std::span<const std::shared_ptr<Data::DataGuild>> guilds, int firstEmblem);

}  // namespace GuildView
}  // namespace Orvane
