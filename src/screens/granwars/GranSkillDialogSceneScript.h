// A giant calls on its skill of guild wars: who it is, and what its side gains. Battles play it, and the war's map.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class GranSkillDialogSceneScript : public UISceneBase {
public:
    // `onFinish`: it stands there. Another one in its place ends it as well.
    void PlayGranSkillCutIn(uint32_t granSkillId, bool isOwn, Owner owner, std::function<void()> onFinish);
    void PlayOut(Owner owner, std::function<void()> onFinish);
    bool Skip();  // false: its picture is still on its way

    void SwitchSkipButton(bool isVisible) const;
    std::function<void()> onClickSkipButton;

protected:
    void OnInitialize() override;

private:
    void Begin();
    void Finish();

    std::function<void()> onPlayInFinish;
    bool isDownload = false;
    int run = 0;  // what belongs to a former one counts no more
};

}  // namespace Orvane
