// Explains over any screen how a Zenbel learns, and shows all that it will ever know.
#pragma once

#include "data/Zenbel.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ZenbelAbilityEffectInfoDialogSceneScript : public UISceneBase, public IUsingDetailAttachedAbilityDetail {
public:
    static void Open(const Data::Zenbel& zenbel);
    bool usingAbilityDetail() const override { return true; }

protected:
    void OnInitialize() override;

private:
    void Show(const Data::Zenbel& zenbel);
    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
