/*
 * Shows a guild's name, number, styles and emblem above a list of its members, and opens the
 * profile of a member who is touched. Show stores and sorts the members, and the list then calls
 * Fill for the copies it needs. List indices are positions in `members`, so its order must not
 * change without telling the list. A profile is requested from the server first and opens only
 * when the answer contains it.
 */
#include "screens/chat/ChatGuildPanel.h"

#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/Chat.h"
#include "screens/friend/FriendNetwork.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/UISprite.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::Chat;

ChatGuildPanel::ChatGuildPanel(UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGuildChat02),
      list(scene, {ScrRect_Ground_MemberView, VLayout_Viewport_Content, Btn_Content_GuildusereSet},
           [this](int index, int copy) { Fill(index, copy); }),
      profile(scene) {
    // The touched copy is not the member's position, as the list decides which entry a copy stands
    // for. GetListIndex translates it.
    OnClick(Btn_Content_GuildusereSet, [this](int copy) { OpenProfile(list.GetListIndex(copy)); });
}

void ChatGuildPanel::Show(const Data::DataGuild& guild, std::vector<Data::DataGuildMember> guildMembers) {
    GetElement(Txt_InfoSet01_TextGuildName).SetText(StringSurrogateUtility::ToNameLine(guild.guildName));
    GetElement(TxtLabel_InfoSet01_TextGuildID).SetMessageId(MsgId::UIGuildDisplayID, {{"Id", guild.displayID}});
    GetElement(TxtLabel_InfoSet01_TextGuildMunber)
        .SetMessageId(MsgId::UIGuildMemberPerMax, {{"Member", guild.memberNumber}, {"Max", Data::DataGuild::guildMemberMaxCount()}});
    // A style is an offset from the "NoSet" texture of its group: style 2 takes the texture two
    // ids further. The ids in the table must therefore follow the order of the styles.
    const std::pair<uint64_t, uint32_t> styles[] = {
        {SAtlas_Styles_Guildinfo01, TEXTURE::ChatGuildTimeStyleNoSet + uint32_t(guild.activeTimeStyle)},
        {SAtlas_Styles_Guildinfo02, TEXTURE::ChatGuildPlayStyleNoSet + uint32_t(guild.playStyle)},
        {SAtlas_Styles_Guildinfo03, TEXTURE::ChatGuildEventStyleNoSet + uint32_t(guild.eventStyle)}};
    for (const auto& [element, texture] : styles) GetElement(element).ChangeAtlasSprite(UI::Utility::GetTextureSpriteName(texture));
    // The emblem is gathered into a value of its own, because `guild` is a reference and the
    // callback may run after this call.
    const GuildUtility::Emblem emblem{uint32_t(guild.guildEmblemFrame), uint32_t(guild.guildEmblemIcon),
                                      uint32_t(guild.guildEmblemFrameParam1), std::to_string(guild.guildEmblemFrameParam2)};
    EmblemSetSceneScript::Load(this,
                               [this, emblem] { GuildUtility::SetEmblem(SceneId, GetElement(Node_InfoSet01_PositionEmblemSet), emblem); });

    members = std::move(guildMembers);
    // Latest login first. Members with equal times keep the order in which they came.
    std::ranges::stable_sort(members, std::greater(), &Data::DataGuildMember::userLastLoginAt);
    Open();
    // The list is told last, since Fill reads `members`, which must already be replaced and
    // sorted.
    list.SetItemNum(int(members.size()));
}

void ChatGuildPanel::Fill(int index, int copy) {
    const Data::DataGuildMember& member = members[size_t(index)];
    GetElement(SAtlas_GuildusereSet_Face, copy)
        .ChangeAtlasSprite(RowOrEmpty(Accessor::Character, uint32_t(member.userPictureId)).iconTextureName);
    GetElement(Txt_GuildusereSet_Textname, copy).SetText(StringSurrogateUtility::ToNameLine(member.userName));
    GetElement(TxtLabel_GuildusereSet_Textday, copy).SetText(ConvertFromTime::LastTimeToString(member.userLastLoginAt));
    GetElement(TxtLabel_GuildusereSet_Textranknum, copy).SetNumberToText(member.userRank);
    // The player's own entry cannot be pressed. OpenProfile tests for it as well.
    GetElement(Btn_Content_GuildusereSet, copy).SetButtonInteractable(!member.IsMine());
}

void ChatGuildPanel::OpenProfile(int index) {
    // An index outside the list is ignored, so a copy without a member behind it does nothing.
    if (index < 0 || index >= int(members.size()) || members[size_t(index)].IsMine()) return;
    FriendNetwork::RequestFriendSearch(members[size_t(index)].userId, this, [this](ApiFriendSearch& done) {
        // Both inner parts of the answer can be absent even when the call succeeds, so each is
        // tested before it is read.
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present && done.response->replace.profile_data.present)
            profile.Open(done.response->replace.profile_data, this, {});
    });
}

}  // namespace Orvane
