/*
 * Opens a dialog over a given scene, where sounds and other files can be deleted, and tells the
 * caller when it closes. Show() ties the callback to its owner before the screen is there, then
 * leaves it in onEnd, where the close button finds it.
 */
#include "screens/camp/CacheReductionSceneScript.h"

#include "core/Promised.h"
#include "scenes/CacheReduction.h"
#include "screens/camp/TargetList.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CacheReduction;

SCENE_SCRIPT(CacheReductionSceneScript);

void CacheReductionSceneScript::Show(uint32_t parentSceneId, Owner owner, std::function<void()> onClosed) {
    const auto end = Promised(std::move(owner), std::move(onClosed));
    OpenOver<CacheReductionSceneScript>(SceneId, parentSceneId, [end](CacheReductionSceneScript& screen) {
        // While the dialog is up a second call is ignored, and its onClosed is not stored.
        if (screen.dialog->IsShow()) return;
        screen.onEnd = end;
        screen.dialog->Open();
    });
}

void CacheReductionSceneScript::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiCacheReduction01, AnimGrp_uiCacheReduction01_Dialogset, Btn_Dialog_BtnCloses);
    dialog->OnClick(Btn_Dialog_BtnCloses, [this] {
        std::exchange(onEnd, {})();  // what it lay over is seen as it goes
        dialog->Close();
    });
    // The owner is the dialog's WhileOpen(), so the reduction is bound to the open dialog and not
    // to the screen.
    OnClick(Btn_Others_Delete, [this] { TargetList::Reduce(TargetList::Kind::Others, dialog->WhileOpen()); });
    OnClick(Btn_Sounds_Delete, [this] { TargetList::Reduce(TargetList::Kind::Sound, dialog->WhileOpen()); });
}

}  // namespace Orvane
