// Asks the sample game's server as screens do, and expects of it what a real one would answer.
#pragma once

#include "Play.h"
#include "core/Global.h"
#include "engine/Clock.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Guild.h"
#include "tables/Guild.h"

#include <gtest/gtest.h>

namespace Orvane {

// The result that the caller is told; -1 when the queue deals with it.
template <class Api>
int32_t Send(Play& play, Api& api) {
    int32_t result = -1;
    Global::networkManager().Connect(api, Owner::Nobody(), [&](Api& done) {
        result = done.Result();
        api = done;
    });
    play.Until([&] { return !Global::networkManager().HasRequestApi<Api>(); });
    return result;
}

struct SampleGame : testing::Test {
    explicit SampleGame(Sample::Server::Beginning beginning = Sample::Server::Beginning::Settled) {
        play.server.beginning = beginning;
        Clock::StopAt(1'767'225'600);  // the midnight before the hunts for fire and air
        play.SignIn();
    }

    template <class Api>
    int32_t Send(Api& api) {
        return Orvane::Send(play, api);
    }
    void LogIn() { play.LogIn(); }

    enum AcceptMode { NeedAccept = 1, AutoAccept };
    // In place of the guild that players begin with. Answers its number.
    int32_t FoundGuild(AcceptMode mode) {
        ApiGuildLeave leave;
        leave.request.guild_id = 1;
        EXPECT_EQ(Send(leave), 0);
        ApiGuildCreate found;
        found.request = {.guild_name = "Nine Owls",
                         .picture_id = int32_t(GUILDEMBLEM::Default_EmblemMark),
                         .frame_id = int32_t(GUILDEMBLEM::Default_EmblemFlame),
                         .auto_accept = mode};
        EXPECT_EQ(Send(found), 0);
        return found.response->insert.guild_data.guild_id;
    }

    Play play{{"Loading"}};
    GlobalData& session = GlobalData::Instance();
};

}  // namespace Orvane
