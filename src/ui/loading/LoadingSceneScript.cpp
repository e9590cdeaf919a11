/*
 * Shows a progress bar over a gallery of tips that can be leafed through. OnInitialize collects
 * the tips and plays the opening animations, and OnUpdate refreshes the bar each frame. Arrows and
 * swipes lead to ChangeCharacter, which swaps the tip between two animations. isLocked spans each
 * of these changes, so input during one is dropped, not queued.
 */
#include "ui/loading/LoadingSceneScript.h"

#include "assets/DownloadManager.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "engine/draw/Pictures.h"
#include "engine/ui/Graphics.h"
#include "scenes/Loading.h"
#include "tables/Accessor.h"
#include "tables/Text.h"
#include "ui/animation/TeleType.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::Loading;

SCENE_SCRIPT(LoadingSceneScript);

void LoadingSceneScript::OnInitialize() {
    constexpr size_t MostTips = 7;
    constexpr int AnyChapter = 0;
    constexpr uint32_t Music = 10010000;
    // Takes the first seven tips that are bound to no chapter, in table order, and keeps their
    // uids; ShowInfo looks the rows up again.
    for (const TIPSONLONGLOADING& tip : Accessor::TipsOnLongLoading)
        if (tip.conditionOfChapter == AnyChapter && tips.size() < MostTips) tips.push_back(tip.uid);
    ShowInfo();
    GetElement(Img_uiLoadinglong_chwhole01).PlayAnimation("In_Left");
    GetElement(CanvasGroup_uiLoadinglong_uiDialogChara).PlayAnimation("In");
    isLocked = true;
    GetElement(AnimGrp_uicomBgSet08).PlayAnimation("In", this, [this] { isLocked = false; });
    UpdateProgressBar(0);
    SoundManager::Instance().PlaySound(Music);
}

void LoadingSceneScript::ShowInfo() {
    if (tips.empty()) return;
    const TIPSONLONGLOADING tip = Accessor::TipsOnLongLoading[tips[current]];
    GetElement(TxtLabel_BgTop_TextHeadline).SetMessageId(tip.titleId);
    GetElement(Txt_uiDialogChara_TextContent).SetMessageId(tip.tipsId);
    const std::string_view picture = tip.texturePath.View();
    // A tip whose picture is not there changes the texts alone, and the former picture stays.
    if (HasPicture(picture)) GetElement(Img_uiLoadinglong_chwhole01).ChangeSprite(GetPicture(picture));
}

void LoadingSceneScript::DeliverUIEvents(UIEventManagement events) {
    for (const UIEvent& event : events) {
        const bool isSwipe = event.uniqueId == Sw_uiLoadinglong_panelswipe;
        if (event.uniqueId == Btn_uiLoadinglong_IconArrowL || (isSwipe && event.eventType == UIEventType::SwipeLeft)) ChangeCharacter(true);
        if (event.uniqueId == Btn_uiLoadinglong_IconArrowR || (isSwipe && event.eventType == UIEventType::SwipeRight))
            ChangeCharacter(false);
    }
}

void LoadingSceneScript::ChangeCharacter(bool toLeft) {
    if (isLocked || tips.empty()) return;
    isLocked = true;
    // Adding size - 1 steps back without going below zero, which an unsigned index could not hold:
    // of 7 tips, 0 leads to 6 and 6 forward leads to 0.
    current = (current + (toLeft ? tips.size() - 1 : 1)) % tips.size();
    const UIElementObject picture = GetElement(Img_uiLoadinglong_chwhole01);
    // The new tip is filled in after the old picture has left and before it comes in from the
    // other side. The lock opens when that second animation ends.
    picture.PlayAnimation(toLeft ? "Out_Left" : "Out_Right", this, [this, toLeft, picture] {
        ShowInfo();
        picture.PlayAnimation(toLeft ? "In_Right" : "In_Left", this, [this] { isLocked = false; });
    });
}

void LoadingSceneScript::OnUpdate() {
    UpdateProgressBar(progressCalculation ? progressCalculation() : Global::downloadManager().GetProgressByCountPercent());
}

// Takes 0 to 100; the gauge wants 0 to 1.
void LoadingSceneScript::UpdateProgressBar(float percentage) {
    GetElement(TxtLabel_Gage03G1_TextLoading).SetText(std::to_string(std::lround(percentage)) + "%");
    GetElement(Img_Gage03G1_Gagemask).SetGauge(percentage / 100);
}

void LoadingSceneScript::SetProgressText(std::string_view text) {
    const UIElementObject message = GetElement(TxtLabel_Loadingplumble_Loadingtext);
    auto* graphic = message.GetText();
    if (!graphic) return;
    // Counted before SetText, because afterwards the old length is gone.
    const int before = graphic->CountCharacters();
    message.SetText(text);
    // As many letters as before are written anew again and again.
    if (auto* typewriter = message.GetComponent<TeleType>()) {
        // With 20 letters and a start at 17, 3 are being written; a new text of 25 letters then
        // starts at 22. A text shorter than that starts at 0.
        const int written = std::max(before - typewriter->visibleStartCharacterIndex, 0);
        typewriter->visibleStartCharacterIndex = std::max(graphic->CountCharacters() - written, 0);
    }
}

}  // namespace Orvane
