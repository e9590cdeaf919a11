/*
 * Stages the bonus that two forms of one character share, with their pictures, lit wings and
 * gained values. Callers either give the values to OpenDestinyBonusProduction or let PlayWaiting
 * take those left in the temporary data, if their timing fits. Both ways hand the steps of Play to
 * PlayInTurn. Play borrows the scene, lets Show fill and open it, and calls back once the body has
 * closed.
 */
#include "screens/growth/DestinyBonusProduction.h"

#include "core/Promised.h"
#include "data/Character.h"
#include "data/DestinyBonusUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "scenes/DestinyBonusProduction.h"
#include "screens/common/PictureSlot.h"
#include "screens/common/Stagings.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DestinyBonusProduction;

SCENE_SCRIPT(DestinyBonusProductionSceneScript);

namespace {

// Lights on each side, one for each step of potential.
constexpr int Wings = 4;

// It goes by itself when it has come. A touch, or the back key, hurries it.
struct Body : UIPartsBase {
    explicit Body(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiDestinyBonus01) {
        animatedElementId = AnimGrp_uiDestinyBonus01_Body;
        backKeyElementId = Btn_uiDestinyBonus01_Touch;
        OnClick(Btn_uiDestinyBonus01_Touch, [this] { Close(); });
    }
    // Closing is asked for as soon as the opening is done, so the staging needs no touch to end.
    void OnOpened() override { Close(); }
};

}  // namespace

Steps DestinyBonusProductionSceneScript::Play(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus,
                                              std::function<void()> onEnd) {
    // `seen` links the scene to these steps: the closing of the body fulfils it, and the yield
    // below waits for it before `onEnd` is called.
    Word seen;
    Borrow<DestinyBonusProductionSceneScript>(SceneId, Owner::Nobody(),
                                              [=, end = Promised(Owner::Nobody(), seen)](DestinyBonusProductionSceneScript& screen) {
                                                  screen.Show(characterBaseId, previousLevel, previousStatus);
                                                  screen.body->WhenClosed(Owner::Nobody(), end);
                                              });
    co_yield seen;
    onEnd();
}

void DestinyBonusProductionSceneScript::OpenDestinyBonusProduction(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus,
                                                                   Owner owner, std::function<void()> onEnd) {
    PlayInTurn(Play(characterBaseId, previousLevel, previousStatus, Promised(std::move(owner), std::move(onEnd))));
}

// If something else or nothing is waiting, the callback comes at once, provided its owner is
// alive, so a caller can go on either way. The data stays untouched for its own timing.
void DestinyBonusProductionSceneScript::PlayWaiting(Data::DestinyBonusProductionTiming timing, Owner owner, std::function<void()> onEnd) {
    Data::Temporary& left = *Data::LocalData::Instance().temporary;
    if (left.destinyBonusProductionTiming != timing) {
        if (onEnd && owner.IsAlive()) onEnd();
        return;
    }
    // The tuple holds copies, so the values outlast the reset below. Resetting before the staging
    // keeps the same bonus from being shown twice.
    const auto [base, level, status] =
        std::tuple(left.destinyBonusProductionCharacterBaseId, left.destinyBonusProductionCharacterPreviousLevel,
                   left.destinyBonusProductionCharacterPreviousStatus);
    left.ResetDestinyBonusProductionData();
    OpenDestinyBonusProduction(base, level, status, std::move(owner), std::move(onEnd));
}

void DestinyBonusProductionSceneScript::OnInitialize() {
    body = std::make_shared<Body>(*this);
    body->Initialize();
    for (auto& form : forms) form = std::make_shared<PictureSlot>();
}

void DestinyBonusProductionSceneScript::Show(uint32_t characterBaseId, int32_t previousLevel, int32_t previousStatus) {
    constexpr int Begins = 7451, Rises = 7452, Headings[] = {131, 134, 135, 137};
    // The bonus needs both forms. If either is missing, both pictures are cleared, no wing is lit
    // and the level is 0.
    const auto owned = DestinyBonusUtility::GetEvolutionCharacterFromBaseId(characterBaseId, true);
    const bool hasBoth = owned[0] && owned[1];
    constexpr struct {
        uint64_t place, wing, light;
    } Sides[] = {{CanvasGroup_Body_PosLeft, Node_WingsLeft_WingL, Img_WingL_OnL},
                 {CanvasGroup_Body_PosRight, Node_WingsRight_WingR, Img_WingR_OnR}};
    int32_t level = 0;
    for (size_t side = 0; side < std::size(Sides); ++side) {
        const int32_t potential = hasBoth ? owned[side]->potential : 0;
        // The level is the sum of both potentials: 3 and 2 light three wings on the left and two
        // on the right, and give level 5.
        level += potential;
        FillList(Sides[side].wing, Wings, [&](int i) {
            GetElement(Sides[side].light, i).SetColor(i < potential ? Color{1, 0.9f, 0.6f, 1} : Color{1, 1, 1, 0.15f});
        });
        if (hasBoth) forms[side]->Show(GetObject(Sides[side].place), owned[side]->uid, PictureSlot::Party);
        else forms[side]->Clear();
    }
    // A bonus that was not enabled before shows its level alone, such as "5". One that was shows
    // the step, such as "4 > 5".
    const bool isNew = previousStatus != Data::CharacterDestinyBonus::StatusEnable;
    GetElement(TxtLabel_Body_Level).SetText(isNew ? std::to_string(level) : std::to_string(previousLevel) + " > " + std::to_string(level));
    GetElement(TxtLabel_Body_Text).SetMessageId(isNew ? Begins : Rises);
    const uint32_t row = RowOrEmpty(Accessor::CharacterBase, characterBaseId).destinyBonus;
    const auto values = Accessor::CharacterDestinyBonus[row].values;
    // A level beyond the table takes the last entry: with nine entries, level 10 reads index 8.
    const auto& gained = values[size_t(std::clamp(level, 0, int32_t(values.size()) - 1))];
    // The order must match Headings, since name and value of a line share one index.
    const int32_t gains[] = {gained.hp, gained.attack, gained.defense, gained.agility};
    FillList(Node_Values_Row, std::size(Headings), [&](int i) {
        GetElement(Txt_Row_Name, i).SetMessageId(Headings[i]);
        // A character whose base row names no bonus gets +0 on each line, whatever entry was read
        // above.
        GetElement(Txt_Row_Value, i).SetText("+" + std::to_string(row ? gains[i] : 0));
    });
    // Opened last, when all is filled in, because the body starts to close as soon as it has
    // opened.
    body->Open();
}

}  // namespace Orvane
