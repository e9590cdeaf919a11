/*
 * Collects the chat room's war messages and passes them to the fight's data in batches. `Take`
 * filters each message and merges it into one waiting entry per person; `Update` empties that list
 * every five seconds through `Show` and `Apply`. While a strike is staged the batches rest, but
 * messages are still collected.
 */
#include "screens/granwars/GranWarsRealTimeUpdate.h"

#include "assets/sound/SoundManager.h"
#include "chat/SkyledgeChatController.h"
#include "tables/Sound.h"

namespace Orvane {

void GranWarsRealTimeUpdate::Open(const std::string& room) {
    // A second call does nothing until `Close` has cleared the room.
    if (!roomId.empty()) return;
    roomId = room;
    // Set before listening begins: the room is read from its first message on, and `Take` drops
    // whatever is not later than this.
    start = SkyledgeChatController::ParseTime(SkyledgeChatController::NowText());
    Attach();
}

void GranWarsRealTimeUpdate::Attach() {
    SkyledgeChatController::Instance().Login(false, this, [this](bool isLoggedIn) {
        // The login may answer after `Close`, or after another attempt has already attached; a
        // second listener would count everything twice.
        if (!isLoggedIn || roomId.empty() || listener != 0) return;
        // From its first message on: several may have come while the room was out of reach.
        listener = SkyledgeChatController::Instance().AttachCallbackGetMessage(
            roomId, this, [this](const ChatMessage& message) { Take(message); }, std::string());
    });
}

void GranWarsRealTimeUpdate::Close() {
    // Detaching needs the room's name, so it comes before the clearing.
    if (listener) SkyledgeChatController::Instance().DetachCallbackGetMessage(roomId, std::exchange(listener, 0));
    roomId.clear();
    waiting.clear();
}

void GranWarsRealTimeUpdate::Take(const ChatMessage& message) {
    if (message.type != ChatMessageType::GranWarsSystem || message.time <= start) return;
    const auto news = GranWarsSystemMessageData::Read(message.messageOption);
    GranWarsRoundData& round = data.currentRoundData;
    if (!news || news->roundNumber != data.currentRound() ||
        (uint32_t(news->teamId) != round.ownTeamId && uint32_t(news->teamId) != round.enemyTeamId))
        return;
    if (onNews) onNews(message.message);
    // The start of a battle is not yet an attack made. Attacks are counted at once, for the team
    // that posted them, while points wait for the next batch.
    if (news->effectType != int32_t(SystemMessageEffectType::BattleStart))
        ++(uint32_t(news->postedTeamId) == round.ownTeamId ? round.ownAttackedTime : round.enemyAttackedTime);
    auto known = std::ranges::find_if(
        waiting, [&](const auto& one) { return one.teamId == news->teamId && one.teamMemberId == news->teamMemberId; });
    if (known == waiting.end()) return waiting.push_back(*news);
    // What two fights have taken is gone together; how it looks now is said by the weightier message, else by the later one.
    const bool isLess = news->priority < known->priority;
    // On equal priority the later message wins. If 100 points wait with priority 2 and 50 arrive
    // with priority 1, the waiting look stays and the points become 150.
    GranWarsSystemMessageData both = isLess ? *known : *news;
    const GranWarsSystemMessageData& other = isLess ? *news : *known;
    both.point += other.point;
    both.mainCorePoint += other.mainCorePoint;
    both.subLawCorePoint += other.subLawCorePoint;
    both.subChaosCorePoint += other.subChaosCorePoint;
    both.suppressedPoint += other.suppressedPoint;
    if (!both.partyStatus) both.partyStatus = other.partyStatus;
    if (!both.morvaStatus) both.morvaStatus = other.morvaStatus;
    *known = both;
}

void GranWarsRealTimeUpdate::Update(float deltaTime) {
    constexpr float Interval = 5;
    if (isPaused || roomId.empty()) return;
    time += deltaTime;
    if (time < Interval) return;
    time = 0;
    if (listener) Show();
    else Attach();  // the room could not be reached
}

void GranWarsRealTimeUpdate::Show() {
    std::optional<GranWarsSystemMessageData> strike;
    // The list is emptied before the work begins, so anything arriving meanwhile goes into the
    // next batch.
    for (const GranWarsSystemMessageData& message : std::exchange(waiting, {})) {
        const bool isRival = uint32_t(message.teamId) == data.currentRoundData.enemyTeamId;
        if (isRival && message.HasPoints() && onStrike && data.canPlayDestoryCutInEffect) {
            if (strike) Apply(*strike);  // the last one is staged, the others are seen on the map
            strike = message;
        } else {
            Apply(message);
        }
    }
    if (!strike) return;
    // Set before the call, so that an `onStrike` which reports back immediately is not paused
    // again afterwards. The reference covers this object being gone by then.
    isPaused = true;
    onStrike(*strike, [self = Ref(this)] {
        if (self) self->isPaused = false;
    });
}

void GranWarsRealTimeUpdate::Apply(const GranWarsSystemMessageData& message) {
    const bool isOwn = uint32_t(message.teamId) == data.currentRoundData.ownTeamId;
    const auto known = data.GetTeamData(isOwn, uint32_t(message.teamMemberId));
    if (!known) return;
    GranWarsPlayerData player = *known;
    message.Apply(player);
    if (player.isMorwa && player.isBattleing()) SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgbattle);
    data.DoUpdatePlayerDataBySource(message.HasPoints(), player);
    const GranWarsRoundData& round = data.currentRoundData;
    const auto points = uint32_t(message.GetAllPoint());
    // Points taken from a member go to the other side. At 500 to 300, an enemy's loss of 40 makes
    // it 540 to 300, an own loss of 40 makes it 500 to 340.
    if (points) data.DoChangePoint(round.ownPoint + (isOwn ? 0 : points), round.enemyPoint + (isOwn ? points : 0), false);
}

}  // namespace Orvane
