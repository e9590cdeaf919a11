// Guilds as the player sees them.
#pragma once

#include "net/records/Guild.h"

namespace Orvane {
// Apply takes the profile by reference, so the full type is needed only where it is defined.
struct NwoFriendProfile;
}

namespace Orvane::Data {

struct DataGuild {
    // The numbers are the server's member status, and Apply casts straight to them, so neither
    // reorder these nor insert one in between. Pending must stay last, as it is the upper bound of
    // the check there.
    enum class MyIdentification { OutSide, Leader, Member, Pending };
    // This and the three enums below are cast from the server's numbers too, so their order is
    // fixed as well.
    enum class GuildTimeStyleEnum { NoSet, AnyTime, Noon, Night };
    enum class GuildPlayStyleEnum { NoSet, WelcomeBeginer, NeedHighLevel, NoWordOK, Lively, MainExchange };
    enum class GuildEventStyleEnum { NoSet, Mypace, AimHighRank };
    enum class AutoAcceptEnum { Noset, NeedAccept, AutoAccept, FollowAccept };

    int32_t guildID = 0;
    // Keeps its former value when the server sends a status outside the enum.
    MyIdentification identification = MyIdentification::OutSide;
    int32_t guildEmblemFrame = 0;
    int32_t guildEmblemIcon = 0;
    int32_t guildEmblemFrameParam1 = 0;
    int32_t guildEmblemFrameParam2 = 0;
    std::string guildName;
    std::string displayID;
    int32_t createAt = 0;
    int32_t memberNumber = 0;
    int32_t memberPendingCount = 0;
    std::string guildIntroduction;
    GuildTimeStyleEnum activeTimeStyle = GuildTimeStyleEnum::NoSet;
    GuildPlayStyleEnum playStyle = GuildPlayStyleEnum::NoSet;
    GuildEventStyleEnum eventStyle = GuildEventStyleEnum::NoSet;
    AutoAcceptEnum autoAccept = AutoAcceptEnum::Noset;
    // Apply replaces both lists as a whole, so nothing of an earlier guild is left in them.
    List<NwoGuildEmblemFrame> presentedFrameList;  // emblems that the guild was given
    List<uint32_t> presentedMarkList;
    // From the guild's chat.
    std::string lastMessage;
    // This and the unread count change only through UpdateSkyledgeMessage; Apply leaves them
    // alone.
    int64_t lastGetMessageTime = 0;
    int32_t notReadMessageCount = 0;

    void Apply(const NwoGuildData& guild);
    void UpdateSkyledgeMessage(const std::string& value, const std::string& secondValue, int64_t lastTime, int32_t unread);

    // An applicant is not a member yet: Pending gives false here and true in isApplying.
    bool isMember() const { return identification == MyIdentification::Leader || identification == MyIdentification::Member; }
    bool isApplying() const { return identification == MyIdentification::Pending; }

    // Limits, each at least 1.
    static int32_t guildMemberMaxCount();
    static int32_t guildMemberCountInOnePage();
    static int32_t guildCountInOnePage();
    static int32_t guildSearchPageLimit();
};

struct DataGuildMember {
    // What a list of them is for. Only the first shows applicants, and only `Follow` is open to everybody.
    enum class MemberListType { MemberApproval, LeaderChange, Expulsion, Follow };

    uint32_t userId = 0;
    // Uses the numbering of MyIdentification, so 1 is the leader. A member filled only from a
    // friend profile keeps 0 and is never taken for the leader.
    int32_t status = 0;
    std::string userName;
    int32_t userPictureId = 0;
    int32_t userRank = 0;
    int32_t userLastLoginAt = 0;
    int32_t followState = 0;

    DataGuildMember() = default;
    explicit DataGuildMember(const NwoGuildMember& member);
    void Apply(const NwoFriendProfile& profile);  // the status stays
    bool IsMine() const;
    bool IsLeader() const { return status == int32_t(DataGuild::MyIdentification::Leader); }
};

// Somebody who wants to join.
struct DataGuildPendingMember {
    uint32_t userId = 0;
    std::string userName;
    int32_t userPictureId = 0;
    int32_t userRank = 0;
    // When the request was made, where a full member has the last login instead.
    int32_t userRequestAt = 0;

    DataGuildPendingMember() = default;
    explicit DataGuildPendingMember(const NwoGuildPendingMember& member);
};

// The season of a guild's mission board, as the guild's top page shows it.
struct DataGuildBoardMissionNotice {
    // Unscoped, so that its values compare directly with the plain integers that the server sends.
    enum SeasonState { None, RewardWaits, Seen };

    int64_t startDate = 0;
    int64_t endDate = 0;
    // Never above numberOfMissions when built from a notice, so progress does not pass the full
    // count.
    uint32_t numberOfAchievementMissions = 0;
    uint32_t numberOfMissions = 0;
    // The running season and the previous one have separate states, and confirming one leaves the
    // other as it is.
    int32_t seasonState = None;
    int32_t lastTimeSeasonState = None;

    DataGuildBoardMissionNotice() = default;
    explicit DataGuildBoardMissionNotice(const NwoGuildBoardMissionNotice& notice);
    void ConfirmCurrentBoardMission() { Confirm(seasonState); }
    void ConfirmLastTimeBoardMission() { Confirm(lastTimeSeasonState); }

private:
    // Works on the field itself through the reference. Only a waiting reward moves on to Seen;
    // None stays None, and a second call changes nothing.
    static void Confirm(int32_t& state) {
        if (state == RewardWaits) state = Seen;
    }
};

}  // namespace Orvane::Data
