// A giant enters the field: its emblem on the dark, then, over the giant itself, its name. Whoever stages that calls
// the steps; a touch may skip them all.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

class MorvaAppearanceSceneScript : public UISceneBase {
public:
    // `needsBackground`: else the field shows behind the emblem.
    void Play(const Data::Character& giant, bool needsBackground, Owner owner = Owner::Nobody(), std::function<void()> onEnd = {});
    void Open(Owner owner = Owner::Nobody(), std::function<void()> onEnd = {});
    void ShowName(Owner owner = Owner::Nobody(), std::function<void()> onEnd = {});
    void Hide();
    void Skip() { OnHidden(); }
    void SetOnHideCallback(Owner owner, std::function<void()> newOnHide);  // told once, when it has gone

protected:
    void OnInitialize() override;

private:
    struct Kind;
    static const Kind& GetKind(const Data::Character& giant);
    static const Kind Kinds[];
    void ShowPictures(const Data::Character& giant) const;
    void OnHidden();
    UIElementObject root() const;

    const Kind* current = nullptr;  // none: nobody appears
    std::function<void()> onHide;
    int run = 0;  // the end of a former one counts no more
};

}  // namespace Orvane
