/*
 * Copies the server's guild records into the form that the screens use. A guild is filled by Apply
 * and its chat preview separately by UpdateSkyledgeMessage, while members, applicants and the
 * mission notice are built from one record each. Page sizes and limits come from the constants
 * table on every call.
 */
#include "data/DataGuild.h"

#include "data/Growth.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Guild.h"

namespace Orvane::Data {

void DataGuild::Apply(const NwoGuildData& guild) {
    guildID = guild.guild_id;
    // Only 0 to 3 name a standing, so 2 becomes Member. With another number the previous standing
    // stays.
    if (guild.member_status >= 0 && guild.member_status <= int32_t(MyIdentification::Pending))
        identification = MyIdentification(guild.member_status);
    guildEmblemFrame = guild.frame_id;
    guildEmblemIcon = guild.picture_id;
    guildEmblemFrameParam1 = guild.frame_param_1;
    guildEmblemFrameParam2 = guild.frame_param_2;
    guildName = guild.guild_name;
    displayID = guild.display_id;
    createAt = guild.established_at;
    memberNumber = guild.membership;
    memberPendingCount = guild.member_pending_count;
    guildIntroduction = guild.introduction;
    activeTimeStyle = GuildTimeStyleEnum(guild.active_hours_type);
    playStyle = GuildPlayStyleEnum(guild.play_style_type);
    eventStyle = GuildEventStyleEnum(guild.event_type);
    autoAccept = AutoAcceptEnum(guild.auto_accept);
    presentedFrameList = guild.presented_frame_list;
    presentedMarkList = guild.presented_picture_list;
    // Drops the chat preview, but not its time or unread count. A chat update therefore has to
    // follow Apply, or its text is lost.
    lastMessage.clear();
}

void DataGuild::UpdateSkyledgeMessage(const std::string& value, const std::string& secondValue, int64_t lastTime, int32_t unread) {
    // The second value goes on the upper line: "b" with a second value "a" shows a above b. If the
    // second is empty there is no line break.
    lastMessage = secondValue.empty() ? value : secondValue + "\n" + value;
    lastGetMessageTime = lastTime;
    notReadMessageCount = unread;
}

// A missing row or a value of 0 or less gives 1, so a page size can be used as a divisor.
static int32_t Limit(uint32_t uid) { return std::max(1, RowOrEmpty(Accessor::GuildConstant, uid).value); }
int32_t DataGuild::guildMemberMaxCount() { return Limit(GUILDCONSTANT::MembershipMax); }
int32_t DataGuild::guildMemberCountInOnePage() { return Limit(GUILDCONSTANT::MemberListPageLimit); }
int32_t DataGuild::guildCountInOnePage() { return Limit(GUILDCONSTANT::SearchDisplayLimit); }
int32_t DataGuild::guildSearchPageLimit() { return Limit(GUILDCONSTANT::SearchPageLimit); }

DataGuildMember::DataGuildMember(const NwoGuildMember& member)
    : userId(uint32_t(member.user_id)),
      status(member.status),
      userName(member.user_name),
      userPictureId(member.user_picture_id),
      userRank(member.user_rank),
      userLastLoginAt(member.user_last_login_at),
      followState(member.follow_state) {}

void DataGuildMember::Apply(const NwoFriendProfile& profile) {
    userId = profile.profile_id;
    userName = profile.name;
    // A profile brings no picture id of its own; the avatar's character id takes that place.
    userPictureId = int32_t(profile.avator_character_id);
    userRank = profile.rank;
    userLastLoginAt = int32_t(profile.last_login_at);
    followState = profile.follow_state;
}

// Compares with the player's own profile id, the same kind of id that Apply stores.
bool DataGuildMember::IsMine() const { return userId == GlobalData::Instance().user_profile.profile_id; }

DataGuildPendingMember::DataGuildPendingMember(const NwoGuildPendingMember& member)
    : userId(uint32_t(member.user_id)),
      userName(member.user_name),
      userPictureId(member.user_picture_id),
      userRank(member.user_rank),
      userRequestAt(member.request_at) {}

// The board's own mission, which completes it, is not counted.
DataGuildBoardMissionNotice::DataGuildBoardMissionNotice(const NwoGuildBoardMissionNotice& notice)
    : startDate(notice.start_date),
      endDate(notice.end_date),
      numberOfMissions(notice.number_of_missions ? notice.number_of_missions - 1 : 0),
      seasonState(notice.season_state),
      lastTimeSeasonState(notice.last_time_season_state) {
    // Set in the body because this member is declared before numberOfMissions and would be
    // initialized ahead of it. The cap matters once the board's mission is taken off: 9 achieved
    // of 9 becomes 8 of 8. A notice with 0 missions stays at 0 instead of wrapping around.
    numberOfAchievementMissions = std::min(notice.number_of_achievement_missions, numberOfMissions);
}

}  // namespace Orvane::Data
