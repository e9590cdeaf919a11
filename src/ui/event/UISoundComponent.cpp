/*
 * Plays one cue on request and keeps its cue sheet loaded from creation to destruction if the
 * sheet's table row marks it as a download, with `holdsSheet` pairing the load with one unload.
 */
#include "ui/event/UISoundComponent.h"

#include "assets/sound/SoundManager.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane {

void UISoundComponent::Play(float volume) const {
    if (soundCueSheetUid && soundCueUid) SoundManager::Instance().PlaySound(soundCueUid, volume);
}

// Sheets that ship with the client need no holding.
void UISoundComponent::OnCreate() {
    constexpr int Download = 1;
    holdsSheet = false;  // a copy holds its own
    // Until the tables are loaded no row can be looked up, so nothing is held.
    if (!soundCueSheetUid || !Accessor::IsLoadComplete()) return;
    const SOUNDCUESHEET* sheet = Accessor::SoundCueSheet.Find(soundCueSheetUid);
    if (!sheet || sheet->loadOption != Download) return;
    SoundManager::Instance().LoadResource(soundCueSheetUid, {});
    holdsSheet = true;
}

void UISoundComponent::OnDestroy() {
    if (std::exchange(holdsSheet, false)) SoundManager::Instance().UnloadResource(soundCueSheetUid, false);
}

}  // namespace Orvane
