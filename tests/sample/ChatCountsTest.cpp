// What players say counts among their achievements.
#include "SampleGame.h"
#include "chat/SkyledgeChatController.h"
#include "net/api/Achievement.h"

using namespace Orvane;

TEST_F(SampleGame, TalkingToTheGuildIsAnAchievement) {
    // Asks the server anew at each call, so the count includes what was said just before.
    auto count = [this] {
        ApiAchievementCurrentinfo info;
        EXPECT_EQ(Send(info), 0);
        const auto& all = info.response->replace.achievement_list;
        return std::ranges::count(all, 1u, &NwoAchievement::state);  // reached
    };
    const auto before = count();
    // Friends come first: once the guild has been spoken to, the count stays one higher than
    // before.
    for (ChatRoomType room : {ChatRoomType::Friend, ChatRoomType::Guild}) {
        ApiAchievementChatcount said;
        said.request.chat_room_type = uint32_t(room);
        EXPECT_EQ(Send(said), 0);
        // The comparison adds 0 for friends and 1 for the guild.
        EXPECT_EQ(count(), before + (room == ChatRoomType::Guild));
    }
    ApiAchievementChatcount nowhere;
    nowhere.request.chat_room_type = 1000;
    EXPECT_NE(Send(nowhere), 0);
}
