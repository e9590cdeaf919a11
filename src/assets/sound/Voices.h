// What units say: at the moments that their voice lists know, and when they are touched.
//
//     PlayVoice(characterUid, &CHARACTERVOICE::levelUp);
//     PlayVoice(characterUid, &CHARACTERVOICE::dead, VoiceKind::Battle);
#pragma once

#include "assets/sound/SoundManager.h"
#include "tables/CharacterVoice.h"

namespace Orvane {

namespace CharacterVoiceUtility {

// Outside battles a voice takes the place of every other.
enum class VoiceKind { Outgame, Battle };

const CHARACTERVOICE* FindVoices(uint32_t characterUid);
SoundHandle Play(uint32_t cueUid, VoiceKind kind);  // 0: nothing to say
SoundHandle PlayVoice(uint32_t characterUid, uint32_t CHARACTERVOICE::* event, VoiceKind kind = VoiceKind::Outgame);
template <size_t Count>
SoundHandle PlayVoice(uint32_t characterUid, std::array<uint32_t, Count> CHARACTERVOICE::* event, size_t index,
                      VoiceKind kind = VoiceKind::Battle) {
    const CHARACTERVOICE* voices = FindVoices(characterUid);
    return voices && index < Count ? Play((voices->*event)[index], kind) : SoundHandle();
}
SoundHandle PlayAntPreBattle(uint32_t characterUid);  // one of two, by chance

}  // namespace CharacterVoiceUtility

// The unit that stands on a screen and answers a touch. What it says only now and then comes first, once for
// each visit of the screen.
class CommunicationVoice {
public:
    bool Play(uint32_t characterId, bool isForce = false);  // false: it still speaks, or is not the player's
    void Stop();
    void Reset();

    std::vector<uint32_t> GetVoicesOnlyFirstTime(uint32_t characterId, int bond, const std::vector<uint32_t>& exclusiveSounds) const;
    uint32_t GetRandomVoice(uint32_t characterId, int bond, const std::vector<uint32_t>& exclusiveSounds) const;
    static bool CheckInTimeRange(int minuteOfDay, int begin, int end);  // also across midnight

private:
    std::vector<uint32_t> playedOnceVoices;
    SoundHandle playedLastVoice;
};

// The speaker of some screens welcomes the player with one of two sentences.
namespace SystemVoiceUtility {

using Greeting = std::array<uint32_t, 2>;
inline constexpr Greeting EnterDailyAchievement{2000013, 2000014}, EnterPermanentlyAchievement{2000015, 2000016},
    EnterLimitedAchievement{2000019, 2000020}, EnterCharacterCustomize{2001008, 2001009}, EnterPartyCustomize{2001000, 2001001},
    EnterSymbolCustomize{2001004, 2001005}, EnterZenbelCustomize{2001006, 2001007}, EnterSymbolShop{2003000, 2003001},
    EnterExchangeItem{2003002, 2003003}, EnterCashPointShop{2003004, 2003005}, EnterExpansionShop{2003006, 2003007};
SoundHandle PlayRandomVoice(const Greeting& greeting);

}  // namespace SystemVoiceUtility
}  // namespace Orvane
