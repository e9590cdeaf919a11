/*
 * Keeps one place per CharacterSide and puts character pictures into them. A cut-in clears the
 * other places of its half, loads the picture through LoadResource and slides the figure in once
 * that has arrived; battle giants take the two top places by a similar path. The places remember
 * character, picture and load number, which decide whom a touch or a jump is meant for and which
 * late answers are dropped.
 */
#include "screens/common/ActiveCharacterSceneScript.h"

#include "assets/CharacterResource.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "engine/ui/Graphics.h"
#include "scenes/ActiveCharacter.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/LivingFigure.h"
#include "ui/widgets/Masks.h"

namespace Orvane {

using namespace UIElement::ActiveCharacter;

SCENE_SCRIPT(ActiveCharacterSceneScript);

namespace {

struct Elements {
    uint64_t button, position, aura, auraTarget;
};
// The rows must keep the order of CharacterSide, because Of uses the enum value as index: Right is
// 3 and finds the characterRSet row.
constexpr Elements ElementsOf[] = {
    {Btn_uiComActiveCharacter01_characterLSet, Node_characterLSet_PositioncharacterL, RImg_Charaaura_CharaauraPicture_2,
     Node_characterLSet_PositioncharacterL_1},
    {Btn_uiComActiveCharacter01_characterL2Set, Node_characterL2Set_PositioncharacterL2, RImg_Charaaura_CharaauraPicture_3,
     Node_characterL2Set_PositioncharacterL2_1},
    {Btn_uiComActiveCharacter01_characterCenterSet, Node_characterCenterSet_PositioncharacterCenter, RImg_Charaaura_CharaauraPicture_4,
     Node_characterCenterSet_PositioncharacterCenter_1},
    {Btn_uiComActiveCharacter01_characterRSet, Node_characterRSet_PositioncharacterR, RImg_Charaaura_CharaauraPicture,
     Node_characterRSet_PositioncharacterR_1},
    {Btn_uiComActiveCharacter01_characterR2Set, Node_characterR2Set_PositioncharacterR2, RImg_Charaaura_CharaauraPicture_1,
     Node_characterR2Set_PositioncharacterR2_1},
};
const Elements& Of(CharacterSide side) { return ElementsOf[size_t(side)]; }

// Center counts as left here, so a character in the centre shares the half of Left and LeftTop.
bool IsRight(CharacterSide side) { return side == CharacterSide::Right || side == CharacterSide::RightTop; }
constexpr CharacterSide Sides[] = {CharacterSide::Left, CharacterSide::LeftTop, CharacterSide::Center, CharacterSide::Right,
                                   CharacterSide::RightTop};

// One place's figure. The aura and its target are put out at the start as well as after each
// closing, so that a giant's glow does not stay for whoever comes next.
class Standing : public UIPartsBase {
public:
    Standing(UISceneBase& screen, const Elements& elements) : UIPartsBase(screen, elements.button), elements(elements) {
        Initialize();
        Standing::OnClosed();
    }

protected:
    void OnClosed() override {
        for (uint64_t id : {elements.aura, elements.auraTarget}) GetElement(id).SetActive(false);
    }

private:
    // May be a reference, since it points into the constant table ElementsOf.
    const Elements& elements;
};

}  // namespace

void ActiveCharacterSceneScript::OnInitialize() {
    GetElement(Img_uiComActiveCharacter01_BgBlack).SetActive(false);
    for (Side side : Sides) At(side).figure = std::make_shared<Standing>(*this, Of(side));
    // The two lower outer places alone answer to touches. The listener is looked up at the touch,
    // not here, so it may change or be absent; a screen without IClickActiveCharacter gives null
    // and the touch is ignored, as it is while the place has no character.
    for (Side side : {Side::Left, Side::Right})
        OnClick(Of(side).button, [this, side] {
            auto* screen = dynamic_cast<IClickActiveCharacter*>(listener.Get());
            if (screen && At(side).characterUid) screen->OnReaction(side, At(side).characterUid);
        });
}

// Skipping the animation puts the figure away at once. OnCutInCharacter needs this, so that its
// Open starts from the closed state even if somebody was still standing there.
void ActiveCharacterSceneScript::Hide(Side side) {
    At(side).figure->Close();
    At(side).figure->SkipAnimation();
}

// A picture that the place already has is not requested again, and onLoaded runs before this
// returns. Otherwise it runs when the asset is there.
void ActiveCharacterSceneScript::LoadResource(Side side, const std::string& picture, std::function<void()> onLoaded) {
    Place& place = At(side);
    if (place.picture == picture) return onLoaded();
    place.picture = picture;
    Global::resourceSystem().RequestAsset(
        this, picture,
        [this, side, picture, number = ++place.load, onLoaded = std::move(onLoaded)](std::shared_ptr<Asset> asset, const std::string&) {
            // With two requests in a row the load number goes from 1 to 2. The first answer still
            // carries 1, so it is dropped together with its onLoaded, and a slow older picture
            // cannot replace the newer one.
            if (number != At(side).load) return;
            SceneObject* place = GetObject(Of(side).position);
            if (SceneObject* former = place ? place->Find("Whole") : nullptr) former->Destroy();
            // A picture that was delivered stands still; those whom the client knows itself are alive.
            if (place && !LivingFigure::Show(*place, asset ? "" : CharacterResource::GetModelName(picture), IsRight(side)))
                UICharacterUtility::CorrectCharacterPos(
                    CharacterResource::CreateWholeTextureObject(CharacterResource::GetPictureOf(asset, picture), place),
                    *GetObject(Node_uiComActiveCharacter01_characterFoot), At(side).characterUid);
            onLoaded();
        });
}

// Without a character or a picture name nothing changes, and onEnd is not called.
void ActiveCharacterSceneScript::OnCutInCharacter(Side side, uint32_t uid, bool canBeTouched, Owner owner, std::function<void()> onEnd) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).topResourceName);
    if (uid == 0 || picture.empty()) return;
    // Somebody coming to Left sends away whoever is in LeftTop or Center but leaves Right alone.
    // The uid is set to 0 so that the place counts as empty for touches and jumps.
    for (Side other : Sides)
        if (other != side && IsRight(other) == IsRight(side) && At(other).characterUid) {
            Hide(other);
            At(other).characterUid = 0;
        }
    At(side).characterUid = uid;
    LoadResource(side, picture, [=, this, onEnd = std::move(onEnd)] {
        GetElement(Of(side).button).SetButtonEnabled(canBeTouched);
        // Fades from an earlier SetCharacterMask end here. Passing false finds existing masks
        // without adding new ones.
        for (SoftMaskScript* mask : GetMasks(side, false)) mask->SetEnabled(false);
        Hide(side);
        At(side).figure->Open(owner, onEnd);
    });
}

// Builds a strip 16 pixels wide and 1 high whose alpha is the mask. For Left, columns 0 to 9 stay
// at 255 and columns 10 to 15 fall through 212, 170, 127, 85 and 42 to 0. For Right the strip is
// mirrored, so the fade points to the middle there, too.
void ActiveCharacterSceneScript::SetCharacterMask(Side side) {
    constexpr int Width = 16, Solid = 10;
    std::vector<uint8_t> pixels(Width * 4, 255);
    for (int x = Solid; x < Width; ++x)
        pixels[size_t(side == Side::Left ? x : Width - 1 - x) * 4 + 3] = uint8_t(255 * (Width - 1 - x) / (Width - Solid));
    const auto mask = std::make_shared<Texture>(Width, 1, pixels);
    for (SoftMaskScript* fading : GetMasks(side, true)) {
        fading->AlphaMask = mask;
        fading->MaskArea = GetObject(Of(side).button);
        fading->SetEnabled(true);
    }
}

// Gathers the graphics below the place. With makesThem each of them gets a mask if it has none;
// without it, those lacking one are left out. A missing place gives an empty list.
std::vector<SoftMaskScript*> ActiveCharacterSceneScript::GetMasks(Side side, bool makesThem) const {
    std::vector<Graphic*> pictures;
    std::vector<SoftMaskScript*> masks;
    if (const SceneObject* place = GetObject(Of(side).position)) place->Collect(pictures);
    for (const Graphic* picture : pictures)
        if (makesThem || picture->GetSceneObject()->Get<SoftMaskScript>())
            masks.push_back(&picture->GetSceneObject()->GetOrAdd<SoftMaskScript>());
    return masks;
}

// Changes character and picture but neither opens the figure nor touches masks or the button, so
// whoever stands there is swapped on the spot.
void ActiveCharacterSceneScript::Reload(Side side, uint32_t uid) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).topResourceName);
    if (uid == 0 || picture.empty()) return;
    At(side).characterUid = uid;
    LoadResource(side, picture, [] {});
}

// Uid and picture stay in the places, so the same picture needs no new load when it comes again.
void ActiveCharacterSceneScript::OnClose() {
    for (Place& place : places) place.figure->Close();
}

// The last sibling is drawn over the others: among 5 children it gets index 4.
void ActiveCharacterSceneScript::BringToFront(Side side) const {
    if (SceneObject* object = GetObject(Of(side).button)) object->SetSiblingIndex(int(object->GetParent()->GetChildren().size()) - 1);
}

// A uid of 0 marks an empty place and must not match one. If the character stands in two places,
// the first in the order of Sides jumps.
void ActiveCharacterSceneScript::JumpUp(uint32_t uid) {
    for (Side side : Sides)
        if (uid && At(side).characterUid == uid) return JumpUp(side);
}

void ActiveCharacterSceneScript::JumpUp(Side side) {
    BringToFront(side);
    GetElement(Of(side).button).PlayAnimation("Jump");
    // A still picture has no LivingFigure below it and gets just the animation of the button.
    if (SceneObject* object = GetObject(Of(side).position))
        if (auto* figure = object->GetBelow<LivingFigure>()) figure->Play("Win");
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_ButtonTapDefault);
}

void ActiveCharacterSceneScript::SwitchCenterCharacter(bool activeCenter) {
    GetElement(Of(Side::Left).button).PlayAnimation(activeCenter ? "In_center" : "Out_center");
}

// On other screens they stand behind what is shown. Here they step aside, so that their giant is seen, too.
void ActiveCharacterSceneScript::StandBeforeField() const {
    constexpr int BeforeField = 9;
    constexpr float Aside = 150;
    Canvas* canvas = GetObject(Of(Side::LeftTop).button)->GetAbove<Canvas>();
    // The canvas order doubles as the mark that this was done. The first call finds another order
    // and moves picture and aura by 150 to the outside, left ones by -150 and right ones by +150;
    // later calls find 9 and stop, or the giants would drift further with each cut-in.
    if (std::exchange(canvas->order, BeforeField) == BeforeField) return;
    for (Side side : {Side::LeftTop, Side::RightTop})
        for (uint64_t id : {Of(side).position, Of(side).aura}) {
            const UIElementObject element = GetElement(id);
            element.SetLocalPos(element.GetLocalPos() + Vector3(IsRight(side) ? Aside : -Aside, 0, 0));
        }
}

// Uses the whole picture, not the one for the menus. True comes back before the picture has
// loaded, so onEnd is still to follow then. The uid is not written into the place.
bool ActiveCharacterSceneScript::PlayBattleMorvaCutIn(bool isLeft, uint32_t uid, Owner owner, std::function<void()> onEnd) {
    const std::string picture(RowOrEmpty(Accessor::Character, uid).wholeResourceName);
    if (uid == 0 || picture.empty()) return false;
    const Side side = isLeft ? Side::LeftTop : Side::RightTop;
    StandBeforeField();
    LoadResource(side, picture, [=, this, onEnd = std::move(onEnd)] {
        GetElement(Of(side).aura).SetActive(true);
        GetElement(Of(side).button).SetButtonEnabled(false);
        At(side).figure->Open(owner, onEnd);
    });
    return true;
}

void ActiveCharacterSceneScript::HideBattleMovaCutIn(bool isLeft, Owner owner, std::function<void()> onEnd) {
    At(isLeft ? Side::LeftTop : Side::RightTop).figure->Close(std::move(owner), std::move(onEnd));
}

}  // namespace Orvane
