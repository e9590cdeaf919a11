#include "screens/granwars/GranWarsView.h"

#include "data/DataGuild.h"
#include "screens/guild/GuildView.h"

namespace Orvane::GranWarsView {

void ShowEmblem(const UIElementObject& place, uint32_t frame, uint32_t emblem, int number) {
    Data::DataGuild guild;
    guild.guildEmblemFrame = frame;
    guild.guildEmblemIcon = emblem;
    GuildView::ShowEmblem(place, guild, number);
}

}  // namespace Orvane::GranWarsView
