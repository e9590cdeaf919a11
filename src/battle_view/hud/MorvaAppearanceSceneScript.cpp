/*
 * Shows the entrance of a giant in steps that the caller sets off: Play, Open, ShowName and Hide.
 * Play picks the row of elements and sounds that suits the giant and keeps it in current, which
 * the later steps use and which is null while nobody appears. Hide, when its animation ends, and
 * Skip, at once, both lead to OnHidden, which clears current and calls the hide callback. The
 * counter run tells the end of an old animation from that of the present one.
 */
#include "battle_view/hud/MorvaAppearanceSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Owned.h"
#include "data/Character.h"
#include "data/StringUtility.h"
#include "scenes/MorvaAppearance.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Sound.h"
#include "tables/UISprite.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::MorvaAppearance;

SCENE_SCRIPT(MorvaAppearanceSceneScript);

// The elements and sounds of one look, so that the steps need not ask which look it is. An
// openSound of 0 means silence.
struct MorvaAppearanceSceneScript::Kind {
    uint64_t root, ground, ring, symbol, sign, epithet, name;
    uint32_t beginSound, openSound, nameSound;
};

// GetKind picks rows by number, so their order must stay: normal, zodiacal, first Vorgath, second
// Vorgath.
const MorvaAppearanceSceneScript::Kind MorvaAppearanceSceneScript::Kinds[] = {
    {AnimGrp_uiMorvaAppearance_Normal, Img_Normal_Ground_1, SAtlas_Emblem_Ring_1, SAtlas_Emblem_Symbol_1, SAtlas_Emblem_Sign_1,
     SAtlas_Title_Epithet_1, SAtlas_Title_Name_1, SOUNDCUE::SE_MorvaAppearBeginNormal, 0, SOUNDCUE::SE_MorvaAppearShowName},
    {AnimGrp_uiMorvaAppearance_Zodiacal, Img_Zodiacal_Ground_2, SAtlas_Emblem_Ring_2, SAtlas_Emblem_Symbol_2, SAtlas_Emblem_Sign_2,
     SAtlas_Title_Epithet_2, SAtlas_Title_Name_2, SOUNDCUE::SE_MorvaAppearBeginZodiac, 0, SOUNDCUE::SE_MorvaAppearShowName},
    {AnimGrp_uiMorvaAppearance_VorgathFirst, Img_VorgathFirst_Ground_3, SAtlas_Emblem_Ring_3, SAtlas_Emblem_Symbol_3, SAtlas_Emblem_Sign_3,
     SAtlas_Title_Epithet_3, SAtlas_Title_Name_3, SOUNDCUE::SE_MorvaAppearBeginVG, SOUNDCUE::SE_VG_Appear01, SOUNDCUE::SE_VG_Appear02},
    {AnimGrp_uiMorvaAppearance_VorgathSecond, Img_VorgathSecond_Ground_4, SAtlas_Emblem_Ring_4, SAtlas_Emblem_Symbol_4,
     SAtlas_Emblem_Sign_4, SAtlas_Title_Epithet_4, SAtlas_Title_Name_4, SOUNDCUE::SE_MorvaAppearBeginVG, SOUNDCUE::SE_VG_Appear01,
     SOUNDCUE::SE_VG_Appear02}};

const MorvaAppearanceSceneScript::Kind& MorvaAppearanceSceneScript::GetKind(const Data::Character& giant) {
    // Being zodiacal is asked first and wins over the other looks.
    if (RowOrEmpty(Accessor::Morva, giant.morvaId()).zodiacal == 1) return Kinds[1];
    return Kinds[giant.IsVorgathFirst() ? 2 : giant.IsVorgathSecond() ? 3 : 0];
}

void MorvaAppearanceSceneScript::OnInitialize() {
    for (const Kind& kind : Kinds) GetElement(kind.root).SetActive(false);
}

// Empty while nobody appears. Play and Hide use the result without a check, so they rely on an
// empty element taking these calls.
UIElementObject MorvaAppearanceSceneScript::root() const { return current ? GetElement(current->root) : UIElementObject(); }

void MorvaAppearanceSceneScript::Play(const Data::Character& giant, bool needsBackground, Owner owner, std::function<void()> onEnd) {
    // The former look has to go before current changes, since afterwards root() means the new one.
    // The new run makes a Hide that is still playing end without effect.
    root().SetActive(false);
    ++run;
    current = &GetKind(giant);
    root().SetActive(true);
    ShowPictures(giant);
    // The same elements serve again and again, so each step is set back to its start. "In" comes
    // last, so that its first pose holds where several steps move the same thing.
    for (std::string_view step : {"Hide", "Open", "NameIn", "In"}) root().GetAnimationController().Sample(step, 0, true);
    SoundManager::Instance().PlaySound(current->beginSound);
    GetElement(current->ground).SetActive(needsBackground);
    root().PlayAnimation("In", std::move(owner), std::move(onEnd));
}

void MorvaAppearanceSceneScript::ShowPictures(const Data::Character& giant) const {
    using namespace UI::Utility;
    const MORVA& morva = RowOrEmpty(Accessor::Morva, giant.morvaId());
    GetElement(current->name).ChangeAtlasSprite(morva.appearanceNameTextureName);
    GetElement(current->epithet).ChangeAtlasSprite(morva.appearanceEpithetTextureName);

    // Later choices win: the common symbol first, then that of the zodiac sign, and last the
    // giant's own icon if its row names one.
    std::string symbol = GetTextureSpriteName(TEXTURE::MorvaAppearanceNormalSymbol);
    if (morva.zodiacal == 1) {
        const int sign = GetAriesOriginNumber(ZodiacSign(morva.zodiacSign));
        // The sprite names want two digits: sign 4 becomes "04", sign 11 stays "11".
        const std::string number = (sign < 10 ? "0" : "") + std::to_string(sign);
        symbol = StringUtility::ReplaceString(GetTextureSpriteName(TEXTURE::MorvaAppearanceZodiacalSymbolFormat), "{0}", number);
        GetElement(current->sign)
            .ChangeAtlasSprite(StringUtility::ReplaceString(GetTextureSpriteName(TEXTURE::MorvaAppearanceZodiacSignFormat), "{0}", number));
    }
    if (const std::string_view own = morva.appearanceIconSpriteName; !own.empty()) symbol = own;
    GetElement(current->symbol).ChangeAtlasSprite(symbol);
    const bool isOrvela = giant.morvaId() == MORVA::Orvela || giant.morvaId() == MORVA::Orvela_Nova;
    GetElement(current->ring)
        .ChangeAtlasSprite(
            GetTextureSpriteName(isOrvela ? TEXTURE::MorvaAppearanceOrvelaSymbolBase : TEXTURE::MorvaAppearanceNormalSymbolBase));
}

void MorvaAppearanceSceneScript::Open(Owner owner, std::function<void()> onEnd) {
    // With nobody on show, as after a skip, the step is dropped and onEnd is not called. The
    // caller must not wait for it then.
    if (!current) return;
    GetElement(current->ground).SetActive(false);
    root().PlayAnimation("Open", std::move(owner), std::move(onEnd));
    if (current->openSound) SoundManager::Instance().PlaySound(current->openSound);
}

void MorvaAppearanceSceneScript::ShowName(Owner owner, std::function<void()> onEnd) {
    if (!current) return;
    root().PlayAnimation("NameIn", std::move(owner), std::move(onEnd));
    SoundManager::Instance().PlaySound(current->nameSound);
}

void MorvaAppearanceSceneScript::Hide() {
    // The number of the run is kept with the callback. If Play or Skip came in the meantime, it no
    // longer matches, and the newer entrance is left alone.
    root().PlayAnimation("Hide", this, [this, now = run] {
        if (now == run) OnHidden();
    });
}

void MorvaAppearanceSceneScript::SetOnHideCallback(Owner owner, std::function<void()> newOnHide) {
    onHide = Owned(std::move(owner), std::move(newOnHide));
}

void MorvaAppearanceSceneScript::OnHidden() {
    // A second call, such as a skip after the hiding has ended, finds nothing to do.
    if (!current) return;
    root().SetActive(false);
    current = nullptr;
    ++run;
    // Called last, when the state is clear, so the callback may start the next entrance itself. It
    // is taken out first, which lets it run once and set a new one.
    if (auto hidden = std::exchange(onHide, nullptr)) hidden();
}

}  // namespace Orvane
