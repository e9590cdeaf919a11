// The characters who stand beside the menus, at most one in each half of the screen, and the giants who
// flash up in battles.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class SoftMaskScript;

enum class CharacterSide { Left, LeftTop, Center, Right, RightTop, Max };

class IClickActiveCharacter {  // a screen that answers to touches of them
public:
    virtual ~IClickActiveCharacter() = default;
    virtual void OnReaction(CharacterSide side, uint32_t characterUid) = 0;
};

class ActiveCharacterSceneScript : public UISceneBase {
public:
    using Side = CharacterSide;

    // Shows a character in a place, in place of whoever stood in that half. `onEnd` runs when they have come.
    void OnCutInCharacter(Side side, uint32_t characterUid, bool canBeTouched, Owner owner = Owner::Nobody(),
                          std::function<void()> onEnd = {});
    void SetCharacterMask(Side side);  // lets them fade towards the middle, until somebody comes in anew
    void Reload(Side side, uint32_t characterUid);  // without a move
    void OnOpen() { BringToFront(Side::Left); }
    void OnClose();  // all go

    void RegisterInterface(UISceneBase* screen) { listener = screen; }
    void ReleaseInterface() { listener = nullptr; }
    void JumpUp(uint32_t characterUid);
    void JumpUp(Side side);
    void SwitchCenterCharacter(bool activeCenter);

    // False, and nothing is called back: there is no such giant.
    bool PlayBattleMorvaCutIn(bool isLeft, uint32_t characterUid, Owner owner, std::function<void()> onEnd);
    void HideBattleMovaCutIn(bool isLeft, Owner owner, std::function<void()> onEnd);

protected:
    void OnInitialize() override;

private:
    struct Place {
        uint32_t characterUid = 0;
        std::string picture;
        int load = 0;  // answers to an older one count no more
        std::shared_ptr<UIPartsBase> figure;
    };
    Place& At(Side side) { return places[size_t(side)]; }
    void LoadResource(Side side, const std::string& picture, std::function<void()> onLoaded);
    void Hide(Side side);
    std::vector<SoftMaskScript*> GetMasks(Side side, bool makesThem) const;
    void BringToFront(Side side) const;
    void StandBeforeField() const;

    std::array<Place, size_t(Side::Max)> places;
    Ref<UISceneBase> listener;
};

}  // namespace Orvane
