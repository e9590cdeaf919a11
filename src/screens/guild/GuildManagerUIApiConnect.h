// The requests of the guild's screens. What a reply says of the player's own guilds is kept, also when the screen that
// asked has gone; then that screen is told. A refusal is explained to the player before anybody hears of it.
//
//     ApiGuildLeave api;
//     api.request.guild_id = guild->guildID;
//     requests.Connect<ApiGuildLeave>(api, this, [this](ApiGuildLeave&) { … });
#pragma once

#include "data/DataGuild.h"
#include "data/DataRod.h"
#include "engine/Event.h"

namespace Orvane {

class ApiCore;

class GuildManagerUIApiConnect : public Object {
public:
    static constexpr int32_t GivenUp = -1;  // by the request queue, which has told the player

    template <class Api>
    using OnDone = std::function<void(Api& done)>;
    using OnRefused = std::function<void(int32_t result)>;

    // The guild's name stands in some explanations.
    template <class Api>
    void Connect(const Api& api, Owner owner, OnDone<Api> onDone, OnRefused onRefused = {}, std::string guildName = {});
    // What the player belongs to, has applied for, and what has happened there meanwhile.
    void ConnectGuildParticipatinglist(Owner owner, std::function<void()> onEnd);  // also when it failed

    bool IsConnecting() const { return connecting > 0; }
    std::shared_ptr<void> Hold();  // for what others ask: as if it were connecting, until the last copy has gone
    Event<> onSwitch;

    // News that came with the replies.
    Data::DataGuildBoardMissionNotice guildBoardMissionNotice;
    Data::DataRodSeasonBattleResultNotice seasonBattleResultNotice;

private:
    void Switch(int change);
    template <class Reply>
    void TakeNews(const Reply& reply);
    void Explain(ApiCore& done, std::string_view path, Owner owner, OnRefused onRefused, const std::string& guildName);

    int connecting = 0;
};

}  // namespace Orvane
