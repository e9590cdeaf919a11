// A dialog whose icons can be looked at more closely. The screen below, if it is told, makes room for that as well.
#pragma once

#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

template <class Dialog>
class IconDialogScene : public DialogSceneScript<Dialog>, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    IconBase::DetailHost parentScene;

    bool RequestOpenDetail(std::function<void()> openDetail) override {
        this->SetActiveRegisterChilds(false);  // the details may end at once
        if (parentScene.owner) parentScene.screen->RequestOpenDetail(std::move(openDetail));
        else openDetail();
        return true;
    }
    void ClosedDetail() override {
        if (parentScene.owner) parentScene.screen->ClosedDetail();
        this->SetActiveRegisterChilds(true);
    }
    bool usingItemDetail() const override { return true; }

protected:
    void OnRelease() override { this->dialog->Release(); }
};

}  // namespace Orvane
