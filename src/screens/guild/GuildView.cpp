/*
 * Puts what a guild says of itself into the elements of a screen. ShowRows drives the rest for a
 * list: each row passes its own number as the copy, so the same element ids reach that row's
 * objects. ShowStyles, GetAcceptText and ShowEmblem also serve a single guild. ShowLines stands
 * apart and trims free text to its place. Nothing is kept here between calls.
 */
#include "screens/guild/GuildView.h"

#include "core/Unicode.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/ui/Graphics.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "tables/UISprite.h"
#include "ui/TextColors.h"
#include "ui/widgets/Utility.h"

namespace Orvane::GuildView {

using Data::DataGuild;

// Texts need tables because their numbers do not all follow on, while pictures are counted from
// the first: play style 2 shows text 212 and the picture two after GuildPlayStyleNoSet. A value
// past its table leaves icon and text as they were.
void ShowStyles(const UISceneBase& screen, const StyleElements& elements, const GuildStyleDataContainer& styles, int copy) {
    constexpr int TimeTexts[] = {207, 208, 209, 210}, PlayTexts[] = {207, 1269, 212, 213, 214, 215}, EventTexts[] = {207, 216, 217};
    auto show = [&](const auto& element, std::span<const int> texts, auto style, uint32_t firstPicture) {
        const auto value = size_t(style);
        if (value >= texts.size()) return;  // of a later version
        screen.GetElement(element.icon, copy).ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(firstPicture + uint32_t(value)));
        screen.GetElement(element.text, copy).SetMessageId(texts[value]);
    };
    show(elements.time, TimeTexts, styles.timeStyle, TEXTURE::GuildTimeStyleNoSet);
    show(elements.play, PlayTexts, styles.playStyle, TEXTURE::GuildPlayStyleNoSet);
    show(elements.event, EventTexts, styles.eventStyle, TEXTURE::GuildEventStyleNoSet);
}

// The place itself is the measure: each line is written into it and loses letters until its
// preferred width fits, so "abcdef" may go through "abcde…" and "abcd…". Cutting decoded letters
// keeps a UTF-8 sequence whole. The last SetText is needed because the place then holds only the
// last line tried.
void ShowLines(const UIElementObject& place, const std::string& text) {
    TextGraphic* shown = place.GetText();
    if (!shown) return;
    const float room = shown->GetSceneObject()->GetRect().width;
    std::string cut;
    for (const auto line : std::views::split(text, '\n')) {
        const std::string whole(line.begin(), line.end());
        std::u32string letters = Unicode::Decode(whole);
        for (place.SetText(whole); !letters.empty() && shown->GetPreferredSize().x > room; place.SetText(Unicode::Encode(letters) + "…"))
            letters.pop_back();
        cut += (cut.empty() ? "" : "\n") + shown->GetText();
    }
    place.SetText(cut);
}

std::string GetAcceptText(DataGuild::AutoAcceptEnum mode) {
    constexpr int NeedsApproval = 218;
    // The range check comes first because the message number is reckoned from the mode: 1 reads
    // message 218, 2 reads 219.
    return mode >= DataGuild::AutoAcceptEnum::NeedAccept && mode <= DataGuild::AutoAcceptEnum::FollowAccept
               ? MessageManager::GetMessage(NeedsApproval + int(mode) - 1)
               : "";
}

void ShowEmblem(const UIElementObject& place, const DataGuild& guild, int number) {
    GuildUtility::SetEmblem(place.GetSceneId(), place,
                            {uint32_t(guild.guildEmblemFrame), uint32_t(guild.guildEmblemIcon), uint32_t(guild.guildEmblemFrameParam1),
                             std::to_string(guild.guildEmblemFrameParam2)},
                            number);
}

// The pointers must not be null. Emblem numbers run on from `firstEmblem`: three rows from 10 take
// 10, 11 and 12, so another list on the same screen must start beyond them.
void ShowRows(UISceneBase& screen, const RowElements& elements, std::span<const std::shared_ptr<DataGuild>> guilds, int firstEmblem) {
    constexpr int Join = 203, TakeBack = 202;
    screen.FillList(elements.row, guilds.size(), [&](int row) {
        const DataGuild& guild = *guilds[size_t(row)];
        auto element = [&](uint64_t id) { return screen.GetElement(id, row); };
        element(elements.name).SetText(StringSurrogateUtility::ToNameLine(guild.guildName));
        element(elements.accept).SetText(GetAcceptText(guild.autoAccept));
        element(elements.members)
            .SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", guild.memberNumber}, {"MaxNum", DataGuild::guildMemberMaxCount()}});
        element(elements.members).SetColor(guild.memberNumber < DataGuild::guildMemberMaxCount() ? TextColor::Usual : TextColor::Warning);
        element(elements.join).SetMessageId(guild.isApplying() ? TakeBack : Join);
        ShowStyles(screen, elements.styles, GuildStyleDataContainer(guild), row);
        ShowEmblem(element(elements.emblem), guild, firstEmblem + row);
    });
}

}  // namespace Orvane::GuildView
