/*
 * Shows a title and a guidance text as two parts that open and close separately, with a stack of
 * earlier texts to return to. `SetTitleAndGuideText` only changes the texts;
 * `RefleshTitleAndGuide` has to follow to put them on the screen.
 */
#include "screens/menus/CommonTitleGuideSceneScript.h"

#include "scenes/CommonTitleGuide.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::CommonTitleGuide;

SCENE_SCRIPT(CommonTitleGuideSceneScript);

void CommonTitleGuideSceneScript::OnInitialize() {
    titleMessageState = std::make_shared<UIPartsBase>(*this, CanvasGroup_uiHeader02_Headerset01);
    guideMessageState = std::make_shared<UIPartsBase>(*this, Img_uiHeader02_Messagebg);
    titleMessageState->Initialize();
    guideMessageState->Initialize();
    // Shows texts that were set before the parts existed, when a refresh had no effect.
    RefleshTitleAndGuide();
}

void CommonTitleGuideSceneScript::SetTitleAndGuideText(const std::string& title, const std::string& guide, bool isStore,
                                                       const std::string& guideAnimName) {
    if (isStore) stored.push_back(current);
    current = {title, guide, guideAnimName};
}

void CommonTitleGuideSceneScript::Show(UIPartsBase& parts, uint64_t textId, const std::string& text) {
    // An empty text closes its part, so a title can stand without guidance.
    if (text.empty()) return parts.Close();
    parts.GetElement(textId).SetText(text);
    parts.Open();
}

void CommonTitleGuideSceneScript::RefleshTitleAndGuide() {
    if (!titleMessageState) return;
    Show(*titleMessageState, TxtLabel_Headerset01_TextHeader, current.title);
    Show(*guideMessageState, Txt_Messagebg_Messagetext, current.guide);
    if (!current.guide.empty())
        GetElement(AnimGrp_uiHeader02).PlayAnimation(current.guideAnimName.empty() ? "Basis" : current.guideAnimName);
}

void CommonTitleGuideSceneScript::RestoreTitleAndGuideMessage() {
    // The last text stored is the first to come back.
    if (stored.empty()) return Close();
    current = std::move(stored.back());
    stored.pop_back();
    RefleshTitleAndGuide();
}

// Unlike `Hide`, this forgets the current texts and the stored ones.
void CommonTitleGuideSceneScript::Close() {
    Hide();
    current = {};
    stored.clear();
}

void CommonTitleGuideSceneScript::Hide() {
    // Both parts are made together, so testing one is enough.
    if (!titleMessageState) return;
    titleMessageState->Close();
    guideMessageState->Close();
}

bool CommonTitleGuideSceneScript::IsAnimationEnd() const {
    // Before the parts exist nothing can be moving, so this counts as ended and nobody waits in
    // vain.
    return !titleMessageState || (titleMessageState->IsAnimationEnd() && guideMessageState->IsAnimationEnd());
}

}  // namespace Orvane
