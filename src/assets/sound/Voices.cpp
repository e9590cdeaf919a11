/*
 * Finds the cue for a unit and an occasion and has SoundManager play it; a cue of 0 stands for
 * silence. The unit's row leads to its voice list, and the list to the cue. On a touch
 * CommunicationVoice prefers lines of the birthday or the hour not yet heard since Reset, else it
 * draws one by weight. The handle of the last line decides whether the next touch may speak.
 */
#include "assets/sound/Voices.h"

#include "core/Global.h"
#include "core/MathUtility.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "engine/Random.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane {

namespace CharacterVoiceUtility {

// An unknown unit is looked up through an empty row. Callers must take null as a unit without
// voices.
const CHARACTERVOICE* FindVoices(uint32_t characterUid) {
    return Accessor::CharacterVoice.Find(RowOrEmpty(Accessor::Character, characterUid).voiceList);
}

SoundHandle Play(uint32_t cueUid, VoiceKind kind) {
    if (cueUid == 0) return {};
    return kind == VoiceKind::Outgame ? SoundManager::Instance().PlayOutgameVoice(cueUid) : SoundManager::Instance().PlaySound(cueUid);
}

SoundHandle PlayVoice(uint32_t characterUid, uint32_t CHARACTERVOICE::* event, VoiceKind kind) {
    const CHARACTERVOICE* voices = FindVoices(characterUid);
    return voices ? Play(voices->*event, kind) : SoundHandle();
}

SoundHandle PlayAntPreBattle(uint32_t characterUid) {
    const CHARACTERVOICE* voices = FindVoices(characterUid);
    std::vector<uint32_t> cues;
    // Zeros go out before the draw, so they take no share of the chance: of 0 and 7, 7 always
    // plays.
    if (voices) std::ranges::copy_if(voices->antPreBattle, std::back_inserter(cues), [](uint32_t cue) { return cue != 0; });
    return cues.empty() ? SoundHandle() : Play(cues[size_t(RandomBetween(0, int64_t(cues.size()) - 1))], VoiceKind::Battle);
}

}  // namespace CharacterVoiceUtility

namespace {

uint32_t GetCue(const CHARACTERVOICECOMMUNICATION& row, uint32_t characterId) {
    const CHARACTERVOICE* voices = CharacterVoiceUtility::FindVoices(characterId);
    return voices && row.type < voices->communication.size() ? voices->communication[row.type] : 0;
}

}  // namespace

// Both ends belong to the range. With begin 1320 and end 300 it runs across midnight: 1380 and 60
// lie inside, 720 does not. Equal ends take the second branch and cover the whole day.
bool CommunicationVoice::CheckInTimeRange(int minuteOfDay, int begin, int end) {
    return begin < end ? begin <= minuteOfDay && minuteOfDay <= end : minuteOfDay >= begin || minuteOfDay <= end;
}

std::vector<uint32_t> CommunicationVoice::GetVoicesOnlyFirstTime(uint32_t characterId, int bond,
                                                                 const std::vector<uint32_t>& exclusiveSounds) const {
    const DateTime now = WebNetwork::Utility::FromUnixTime(WebNetwork::Utility::NowServerUnixTime());
    const auto& player = GlobalData::Instance().user_data;
    std::vector<uint32_t> cues;
    for (const CHARACTERVOICECOMMUNICATION& row : Accessor::CharacterVoiceCommunication) {
        const bool isBirthday = row.timeTable == CHARACTERVOICECONSTANT::TimeOptionBirthDay && now.Month() == player.birth_month &&
                                now.Day() == player.birth_day;
        const bool isTheTime = row.timeTable == CHARACTERVOICECONSTANT::TimeOptionSpan &&
                               CheckInTimeRange(now.Hour() * 60 + now.Minute(), row.timeSpanBegin, row.timeSpanEnd);
        const uint32_t cue = GetCue(row, characterId);
        // Matches keep the order of the table, and Play speaks only the first, so an earlier row
        // wins.
        if (row.bondLevel <= bond && (isBirthday || isTheTime) && !std::ranges::count(exclusiveSounds, cue)) cues.push_back(cue);
    }
    return cues;
}

uint32_t CommunicationVoice::GetRandomVoice(uint32_t characterId, int bond, const std::vector<uint32_t>& exclusiveSounds) const {
    std::vector<int32_t> weights;
    std::vector<uint32_t> cues;
    for (const CHARACTERVOICECOMMUNICATION& row : Accessor::CharacterVoiceCommunication) {
        cues.push_back(GetCue(row, characterId));
        // A barred row gets weight 0 instead of being left out, which keeps weights and cues in
        // step, so the drawn index fits both.
        weights.push_back(row.bondLevel > bond || std::ranges::count(exclusiveSounds, cues.back()) ? 0 : row.randRate);
    }
    const int32_t index = MathUtility::GetRandomIndex(weights);
    return index < 0 ? 0 : cues[size_t(index)];
}

bool CommunicationVoice::Play(uint32_t characterId, bool isForce) {
    if (!isForce && SoundManager::Instance().IsValid(playedLastVoice)) return false;
    const NwoCharacterBase* base = Global::localData().GetCharacterBase(Data::Character::GetCharacterRelatedBaseIdFromUid(characterId));
    if (!base) return false;
    const int bond = int(base->bond);
    const auto first = GetVoicesOnlyFirstTime(characterId, bond, playedOnceVoices);
    // The last cue is kept out of the next draw, so a random line does not repeat the one just
    // before it. Without one this is 0, which bars rows that have no cue.
    const uint32_t last = playedLastVoice.isValid() ? playedLastVoice.playInfo->cueId : 0;
    const uint32_t cue = first.empty() ? GetRandomVoice(characterId, bond, {last}) : first[0];
    // Only the line that is spoken counts as heard; other matches wait for later touches.
    if (!first.empty()) playedOnceVoices.push_back(cue);
    if (cue) playedLastVoice = SoundManager::Instance().PlayOutgameVoice(cue);
    return true;
}

void CommunicationVoice::Stop() { SoundManager::Instance().Stop(playedLastVoice); }

void CommunicationVoice::Reset() {
    playedOnceVoices.clear();
    playedLastVoice = {};
}

SoundHandle SystemVoiceUtility::PlayRandomVoice(const Greeting& greeting) {
    return SoundManager::Instance().PlayOutgameVoice(greeting[size_t(RandomBetween(0, 1))]);
}

}  // namespace Orvane
