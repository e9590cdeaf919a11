// The rooms in which the teams of a guild war talk: who is there, and what they hear of a fight.
#include "sample/Game.h"
#include "sample/GuildWar.h"
#include "sample/Rivals.h"

namespace Orvane::Sample {

// Fills the chat rooms of guild war teams with news of the running battle. When a batch of chat
// calls comes in, the feature at the end picks the players whose account asks for the messages of
// a team room. For these, TellNews replays the current round and says what has happened since
// deeds.toldUntil, the mark of the last telling. A WarNews goes with each message as JSON. At
// login the player moves from the room of the last team into that of the present one.
struct WarNews {
    int32_t category = 0, priority = 0, effectType = 0, roundNumber = 0;
    int32_t teamId = 0, teamMemberId = 0, postedTeamId = 0, postedTeamMember = 0;
    int64_t effectTimeLimit = 0;
    int32_t partyStatus = 0, point = 0, morvaStatus = 0, mainCorePoint = 0, subLawCorePoint = 0, subChaosCorePoint = 0, forceNumber = 0,
            suppressedPoint = 0;
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::WarNews, category, priority, effectType, roundNumber, teamId, teamMemberId, postedTeamId, postedTeamMember, effectTimeLimit,
       partyStatus, point, morvaStatus, mainCorePoint, subLawCorePoint, subChaosCorePoint, forceNumber, suppressedPoint);
}  // namespace Orvane

namespace Orvane::Sample {
namespace {

// The feature below looks for paths that begin with chats/messages/T, so the letter has to be the
// same in both places.
std::string GetRoom(uint32_t team) { return "T" + std::to_string(team); }

// How the player's team sees an attack.
int32_t GetCategory(const WarRound& round, const WarTeam& struck, const WarFighter& target) {
    enum { AttackMorva = 3, AttackParty, DefenseMorva = 6, DefenseParty };
    // Compares addresses, so struck has to be a team inside this very round. A copy of the rival
    // team would count as the player's own.
    if (&struck == &round.rival) return target.isMorva ? AttackMorva : AttackParty;
    return target.isMorva ? DefenseMorva : DefenseParty;
}

void TellNews(Game& game, Player& player) {
    enum { BattleStart = 4, MessageType = 5 };
    WarDeeds& deeds = TurnWarDeeds(player);
    const Phase phase = GetWarPhase();
    if (!deeds.team || phase.kind != Phase::Battle) return;
    // The mark moves on even if nothing turns out to be new. A second call at the same moment
    // finds it equal to Now and leaves.
    const int64_t since = std::exchange(deeds.toldUntil, Now());  // a map may have been out of touch for long
    if (since == Now()) return;
    const WarRound round = GetWarRound(player, phase.season, phase.round, deeds.team, Now());
    auto getName = [&](uint32_t number) { return std::string(GetWarProfile(player, number).name); };
    for (const WarEvent& event : round.events) {
        const Blow& blow = event.blow;
        // Takes the blows after the mark, so none is told twice. What the player struck is left
        // out.
        if (blow.time <= since || blow.striker == Self(player)) continue;
        const WarTeam &striker = blow.side == 0 ? round.own : round.rival, &struck = blow.side == 0 ? round.rival : round.own;
        const NwoGranWarsEffectData& effect = event.effect;
        WarNews news{.category = GetCategory(round, struck, FindWarFighter(round, struck.id, blow.target)),
                     .priority = int32_t(effect.effect_type),
                     .effectType = int32_t(effect.effect_type),
                     .roundNumber = phase.round};
        news.teamId = int32_t(struck.id);
        news.teamMemberId = int32_t(blow.target);
        news.postedTeamId = int32_t(striker.id);
        news.postedTeamMember = int32_t(blow.striker);
        news.partyStatus = news.morvaStatus = int32_t(effect.status);
        news.point = int32_t(effect.party_point);
        news.mainCorePoint = int32_t(effect.main_core_point);
        news.subLawCorePoint = int32_t(effect.sub_law_core_point);
        news.subChaosCorePoint = int32_t(effect.sub_chaos_core_point);
        news.suppressedPoint = int32_t(effect.suppressed_point);
        // A blow that breaks a force also fells its target, so the force is asked about first.
        const std::string text = getName(blow.striker) +
                                 (effect.suppressed_point ? " has broken the force of "
                                  : blow.fells            ? " has felled "
                                                          : " has struck ") +
                                 getName(blow.target) + ".";
        Say(game.server.chat, GetRoom(deeds.team), blow.striker, blow.time, text, MessageType, JsonMapper::ToJson(news));
    }
    for (const WarTeam* team : {&round.own, &round.rival})
        for (const WarFighter& fighter : team->fighters) {
            // fightsUntil less FightLength is when the fight began. With a mark of 1000, a fight
            // begun at 990 is passed over and one begun at 1010 is told.
            if (fighter.fightsUntil - FightLength <= since) continue;
            WarNews news{.category = GetCategory(round, *team, fighter),
                         .effectType = BattleStart,
                         .roundNumber = phase.round,
                         .teamId = int32_t(team->id),
                         .teamMemberId = int32_t(fighter.number),
                         .effectTimeLimit = fighter.fightsUntil};
            // Whoever is attacked says so themselves. If that is the player, the rival's first
            // fighter speaks instead.
            const uint32_t speaker = fighter.number == Self(player) ? round.rival.fighters[0].number : fighter.number;
            Say(game.server.chat, GetRoom(deeds.team), speaker, Now(), "Somebody is attacking " + getName(fighter.number) + ".",
                MessageType, JsonMapper::ToJson(news));
        }
}

}  // namespace

void JoinWarRoom(Game& game, Player& player) {
    WarDeeds& deeds = TurnWarDeeds(player);
    // lastTeam is emptied as it is read, so the old room is left once. With lastTeam 7 and team 12
    // the player leaves T7 and enters T12.
    if (const uint32_t last = std::exchange(deeds.lastTeam, 0); last != deeds.team) LeaveWarRoom(game, player, last);
    if (deeds.team)
        game.server.chat.AddMember(player.GetNumber(), GetRoom(deeds.team), GetGuild(player, GetGuildOf(deeds.team)).data.guild_name);
}

void LeaveWarRoom(Game& game, const Player& player, uint32_t team) {
    if (team) game.server.chat.RemoveMember(player.GetNumber(), GetRoom(team));
}

static const Feature warRooms([](Game& game) {
    game.atLogin.push_back([&game](Player& player) { JoinWarRoom(game, player); });
    game.beforeChat.push_back([&game](const std::string& body) {
        // A body that cannot be read as a list of calls counts as an empty one.
        for (const DatabaseCall& call : JsonMapper::ToObject<std::vector<DatabaseCall>>(body).value_or(std::vector<DatabaseCall>()))
            for (Player& player : game.players)
                if (player.GetChatAccount() == call.account && call.query.path.starts_with("chats/messages/T")) TellNews(game, player);
    });
});

}  // namespace Orvane::Sample
