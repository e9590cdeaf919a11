/*
 * Plays the sounds of a timeline: cues named in its text, and those that belong to the leader of
 * the Morva in the active command. Each clip starts its sound on entering and keeps the handle, by
 * which it can end the sound later. One piece of music is treated apart, for it is paused on
 * leaving and goes on when its clip is entered again.
 */
#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/command/Command.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/timeline/Clips.h"
#include "tables/Accessor.h"
#include "tables/Character.h"

namespace Orvane {

using Battle::BattleDirection;

// Gives 0 as soon as one link is missing: the battle, its active command, the agent or the Morva
// of the agent's team.
uint32_t GetMorvaLeaderId() {
    const BattleDirection* direction = BattleDirection::Instance();
    const Battle::Command* command = direction ? direction->GetActiveCommand() : nullptr;
    const Battle::Morva* morva = command && command->agent ? command->agent->team.morva : nullptr;
    return morva ? morva->coreCharacterUid() : 0;
}

namespace {

// Music that the timeline pauses and resumes with itself; everything else begins anew.
constexpr std::string_view Music = "bgm_system_10050";

class SoundClip : public BattleClip {
public:
    explicit SoundClip(const ActionWords& words) : BattleClip(words), cueName(words.Text()), stops(words.Has("stops")) {
        if (cueName.empty()) throw std::invalid_argument("which sound?");
    }
    void OnEnter() override {
        // Letting go of the pause lets the music go on, so this has to come before the return
        // below, which keeps the running music from being started a second time.
        pause = nullptr;
        if (handle.isValid() && cueName == Music) return;
        handle = SoundManager::PlaySound(WithElement(cueName, *this), 1);
    }
    void OnLeave() override {
        SoundManager& sounds = SoundManager::Instance();
        // Without "stops" a sound rings out beyond its clip.
        if (!stops || !sounds.IsValid(handle)) return;
        if (cueName == Music) pause = sounds.PauseBGM();
        else sounds.Stop(handle);
    }
    // Here the music is stopped too and not just paused, as nobody will enter the clip again.
    void OnStop() override {
        if (stops) SoundManager::Instance().Stop(handle);
    }

private:
    const std::string cueName;
    const bool stops;
    SoundHandle handle;
    std::shared_ptr<void> pause;
};

class MorvaSound : public BattleClip {
public:
    explicit MorvaSound(const ActionWords& words)
        : BattleClip(words), seIndex(words.Whole({})), testCharacterId(uint32_t(words.Whole("test"))) {}
    void OnEnter() override {
        // Within a battle the test character is never used, even if the leader's id comes out as
        // 0.
        const uint32_t uid = BattleDirection::Instance() ? GetMorvaLeaderId() : testCharacterId;
        const auto& sounds = RowOrEmpty(Accessor::Character, uid).morvaElementBlastSE;
        // An index below 0 or past the list plays nothing, and neither does an entry of 0.
        if (seIndex >= 0 && size_t(seIndex) < sounds.size() && sounds[size_t(seIndex)])
            handle = SoundManager::Instance().PlaySound(sounds[size_t(seIndex)]);
    }
    void OnLeave() override {
        // Always ends with its clip, unlike a SoundClip, which needs "stops" for that.
        if (SoundManager::Instance().IsValid(handle)) SoundManager::Instance().Stop(handle);
    }

private:
    const int seIndex;
    const uint32_t testCharacterId;  // outside a battle
    SoundHandle handle;
};

}  // namespace

std::span<const TimelineClipKind> TimelineClips::OfSounds() {
    static constexpr TimelineClipKind kinds[] = {{"Sound", MakeTimelineClip<SoundClip>}, {"MorvaSound", MakeTimelineClip<MorvaSound>}};
    return kinds;
}

}  // namespace Orvane
