// What the clips of battle timelines share. content/timelines/README.md tells what each does.
#pragma once

#include "battle_view/timeline/TimelinePlayer.h"

namespace Orvane {

class Actor;

class BattleClip : public TimelineClip {
public:
    explicit BattleClip(const ActionWords& words = {}) : isSteady(words.Has("steady")) {}
    TimelinePlayer* GetPlayer() const;  // none: the timeline is played without one

protected:
    ActorProxy* GetActorProxy() const;  // whom its group is about; none: nobody
    Actor* GetActor() const;
    // What goes from one value to another while the clip lasts does so softly, or steadily.
    template <class T>
    T Pass(const std::pair<T, T>& way, double seconds) const {
        const float part = Clamp01(float(seconds / (end - start)));
        return Lerp(way.first, way.second, isSteady ? part : part * part * (3 - 2 * part));
    }

private:
    const bool isSteady;
};

bool IsHuge(const Battle::Character* character);  // a giant or a dragon, filmed from farther away
uint32_t GetMorvaLeaderId();           // of the giant in the team that acts now; 0: there is none
// Names that end in a star are those of the striker's element: "cast*" is "castFire".
std::string WithElement(std::string name, const BattleClip& clip);

Color GetElementColor(const BattleClip& clip);

namespace TimelineClips {

inline constexpr std::string_view Within = "Timeline";  // the word of a timeline within another

std::span<const TimelineClipKind> GetAll();
// By what they are about.
std::span<const TimelineClipKind> OfActors();
std::span<const TimelineClipKind> OfMaterials();
std::span<const TimelineClipKind> OfCutIns();
std::span<const TimelineClipKind> OfLenses();
std::span<const TimelineClipKind> OfSounds();

}  // namespace TimelineClips
}  // namespace Orvane
