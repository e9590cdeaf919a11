// A match of the league as the screens over it share it (scene 317 keeps it): both guilds, the log, whom the player will strike.
#pragma once

#include "core/Steps.h"
#include "data/DataRod.h"
#include "engine/Event.h"
#include "screens/rod/RodInfo.h"

namespace Orvane {

class RodBattlePhase : public Object {
public:
    static RodBattlePhase* Instance();  // none while that screen is not there

    // --- As the server has said it last; anything may be missing
    Maybe<NwoRodEventInfo> eventInfo;
    std::shared_ptr<const Data::RodGuild> playerGuild, enemyGuild;
    uint32_t prevScheduleId = 0;     // of the match before
    uint32_t currentScheduleId = 0;  // of the one that is shown
    List<NwoRodBattleHistory> battleLog;
    int32_t logCount = 0;  // how many the server holds

    void Show(const NwoRodResult& result);  // a match that is over

    RodPhase GetPhase() const { return RodPhase(eventInfo.event_state); }
    Data::RodMember GetUserMember() const;  // the player in their guild; none: they do not fight
    Maybe<NwoRodParty> GetUserAttackerParty() const;
    std::string GetGuildMemberName(uint32_t userId) const;  // of either guild

    // --- Whom the player will strike, until another one is chosen
    uint32_t targetUserId = 0;
    Data::RodMember GetTarget() const;

    // --- What the screens share
    Event<> updateView;  // the guilds have changed
    Event<> switchList;  // the player wants to see the other parties: those that attack the guild, or those that it attacks
    bool defenseView = false;
    bool isPreBattle = false, isLog = false;  // what lies over the lists
    bool requestViewUpdate = false;           // somebody of the guild has done something

    // --- Requests. Each says when it has ended, whatever came of it.
    using Then = std::function<void()>;
    void CallApiRodEventinfo(Then then);
    void CallApiGuildMatchingInfo(Then then);
    void CallApiPreviousResult(Then then);  // of `prevScheduleId`
    struct LogQuery {
        int page = 0;
        int battleType = 0;   // 0: all, 1: attacks, 2: defences
        bool allLog = false;  // from that page to the last one
    };
    void CallApiRodBattlelog(LogQuery query, Then then);  // of `currentScheduleId`

    // The player belongs to no guild any more. Leads home.
    static void TellNoGuild();
};

}  // namespace Orvane
