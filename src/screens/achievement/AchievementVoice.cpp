/*
 * Picks one voice line for the achievements just received. Each id leads to a row of the voice
 * table and the rows give a list of cues, of which the first that differs from the last one played
 * and yields a valid handle is kept. That handle is what the next call compares against.
 */
#include "screens/achievement/AchievementVoice.h"

#include "core/ListUtility.h"
#include "screens/achievement/AchievementUtility.h"
#include "tables/Accessor.h"
#include "tables/Achievement.h"

namespace Orvane {
namespace {

template <class T>
void AddOnce(std::vector<T>& list, T value) {
    // Zero cues and null rows are dropped here, so Play can dereference whatever it has gathered.
    if (value && !ListUtility::Contains(list, value)) list.push_back(value);
}

const ACHIEVEMENTRECEIVEDVOICE* FindVoice(uint32_t achievementId, const AchievementVoice::Received& received) {
    const ACHIEVEMENT goal = RowOrEmpty(Accessor::Achievement, achievementId);
    const TermType term{goal.termType};
    const bool isComplete =
        (term == TermType::Daily && received.isDailyComplete) || (term == TermType::Limited && received.isLimitedComplete);
    for (const ACHIEVEMENTRECEIVEDVOICE& voice : Accessor::AchievementReceivedVoice)
        if (voice.termType == goal.termType && (voice.isComplete == 1) == isComplete && voice.trophy == goal.trophy) return &voice;
    return nullptr;
}

}  // namespace

void AchievementVoice::Play(const Received& received, bool isBulkreceived) {
    std::vector<const ACHIEVEMENTRECEIVEDVOICE*> voices;
    for (uint32_t id : received.achievementIds) AddOnce(voices, FindVoice(id, received));
    // The lowest priority number comes first, and rows of equal priority keep the order of the
    // ids. Without bulk the order is shuffled instead.
    if (isBulkreceived) std::ranges::stable_sort(voices, {}, &ACHIEVEMENTRECEIVEDVOICE::priority);

    std::vector<uint32_t> cues;
    for (const ACHIEVEMENTRECEIVEDVOICE* voice : voices) {
        AddOnce(cues, voice->voice);
        if (!isBulkreceived)
            for (uint32_t other : voice->randomAppend) AddOnce(cues, other);
    }
    if (!isBulkreceived) ListUtility::Shuffle(cues);

    for (uint32_t cue : cues) {
        if (cue == GetLastCue()) continue;
        const SoundHandle playing = SoundManager::Instance().PlayOutgameVoice(cue);
        if (!playing.isValid()) continue;
        lastPlayVoice = playing;
        return;
    }
}

}  // namespace Orvane
