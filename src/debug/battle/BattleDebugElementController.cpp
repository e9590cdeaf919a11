// Fills the elements of the player's party, or of one enemy, by hand, while the battle waits for commands.
#include "battle/Controller.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Controller.h"
#include "core/Format.h"
#include "data/ElementUtility.h"
#include "debug/battle/BattleTools.h"
#include "engine/EnumNames.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugBattleCheat.h"

namespace Orvane {
namespace {

using namespace UIElement::DebugBattleCheat;

// Edits are gathered in edited and reach the battle only through Apply. Choose settles whose pool
// is meant and drops earlier edits, Edit notes one amount, and Show draws the rows from the edits
// and the pool together. Apply changes both the member and its twin, the counterpart that the
// display is updated from.
class BattleDebugElementController final : public BattlePage {
public:
    explicit BattleDebugElementController(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_elementController, Btn_elementController_HideElements),
          members(screen, Tog_elementTargets_member, Txt_member_name) {
        members.onChange = [this](int place) { Choose(place); };
        screen.FillList(Node_amounts_amount, ElementNum, [&](int i) {
            // Rows count from 0 but elements from 1, hence the i + 1 wherever a row meets the
            // pool.
            Get(Txt_amount_element, i).SetText(NameOf(Element(i + 1)));
            auto* slider = Get(Sl_amount_slider, i).GetComponent<Slider>();
            auto* field = Get(Img_amount_field, i).GetComponent<InputField>();
            if (!slider || !field) return;
            slider->onValueChanged.Add(this, [this, i](float amount) { Edit(i, amount); });
            field->onEndEdit.Add(this, [this, i](const std::string& text) {
                // Leaving a field untouched must not count as an edit: a pool of 3.14 shows as
                // "3.1", and without this check Apply would bring it down to 3.1. Text that is no
                // number reads as 0.
                if (text != Write(Shown(i))) Edit(i, std::strtof(text.c_str(), nullptr));
            });
        });
        screen.OnPress(Btn_elementController_SetAmountMin, [this] { EditAll(0); });
        screen.OnPress(Btn_elementController_SetAmountDefault, [this] { EditAll(ElementUtility::ElementAmountDefault()); });
        screen.OnPress(Btn_elementController_SetAmountMax, [this] { EditAll(ElementUtility::ElementAmountMax); });
        screen.OnPress(Btn_elementController_ApplyElements, [this] { Apply(); });
    }

    void OnShow() override { Choose(chosen); }

private:
    static std::string Write(float amount) { return Format("{0:F1}", {amount}); }

    // Looked up anew at each call, so the page keeps no pointer to a member. A negative place
    // means nobody.
    Battle::Character* GetOwner() const { return chosen < 0 ? nullptr : BattleMembers::GetMember(screen.model(), chosen); }
    Battle::Elements* GetPool() const { return GetOwner() ? GetOwner()->GetElements() : nullptr; }

    // Who shares a pool with others has the place of the first of them.
    void Choose(int wanted) {
        const Battle::Model& model = screen.model();
        members.Update(model, [&](const Battle::Character& member) {
            // A shared pool is offered once, through the first member on the field, whether or not
            // that one can be targeted. A member with a pool of its own must be targetable.
            const Battle::Elements* pool = member.GetElements();
            return pool && (pool->isElementShered() ? &member == member.team.membersOnField.front() : member.IsTargetable());
        });
        chosen = members.ChooseOne(wanted);
        // Edits belong to the pool they were made for and must not pass to another.
        edited = {};
        Show();
    }

    void Show() {
        const Battle::Elements* pool = GetPool();
        Get(Txt_elementController_targetNameText)
            .SetText(!pool ? "" : "Name: " + (pool->isElementShered() ? GetOwner()->team.ToString() : GetOwner()->name()));
        for (int i = 0; i < ElementNum; ++i) {
            auto* slider = Get(Sl_amount_slider, i).GetComponent<Slider>();
            auto* field = Get(Img_amount_field, i).GetComponent<InputField>();
            if (!slider || !field) continue;
            // Elements that the pool lacks stay visible but cannot be changed.
            const bool isTheirs = pool && pool->Contains(Element(i + 1));
            slider->SetInteractable(isTheirs);
            field->SetInteractable(isTheirs);
            slider->maxValue = pool ? pool->GetAmountMaxByElement(Element(i + 1)) : 0;
            // Set silently, since a change that is announced would call Edit, which calls Show
            // again.
            slider->SetValueSilently(Shown(i));
            field->SetTextSilently(Write(Shown(i)));
        }
    }
    // An edit goes before the pool's own amount; with neither, the row shows 0.
    float Shown(int i) const { return edited[size_t(i)].value_or(GetPool() ? GetPool()->GetAmountByElement(Element(i + 1)) : 0); }

    void Edit(int i, float amount) {
        const Battle::Elements* pool = GetPool();
        // NaN can be typed, as strtof reads "nan", and clamp would let it through.
        if (!pool || !pool->Contains(Element(i + 1)) || std::isnan(amount)) return;
        // Rounds to tenths, then keeps within the pool's range: 3.27 becomes 3.3, and -1 becomes
        // 0.
        edited[size_t(i)] = std::clamp(std::nearbyint(amount * 10) / 10, 0.f, pool->GetAmountMaxByElement(Element(i + 1)));
        Show();
    }
    // One amount for all rows: Edit skips what the pool lacks and cuts the rest to each element's
    // maximum.
    void EditAll(float amount) {
        for (int i = 0; i < ElementNum; ++i) Edit(i, amount);
    }

    // Only what was edited: shown amounts are rounded.
    void Apply() {
        if (!screen.IsWaitingForCommands()) return;
        Battle::Character* owner = GetOwner();
        Battle::Character* twin = owner ? screen.GetTwin(*owner) : nullptr;
        // The battle may have moved on since the choice was made. If the owner, its twin or the
        // right to be chosen is gone, the page chooses afresh and drops the edits.
        if (!twin || !twin->GetElements() || !(GetPool()->isElementShered() || owner->IsTargetable())) return Choose(-1);
        for (int i = 0; i < ElementNum; ++i) {
            if (!edited[size_t(i)]) continue;
            // Worked out once, before either side changes: read again after the owner's turn, it
            // would be about 0 and the twin would get nothing. From 3.14 to an edited 5.0, both
            // get 1.86.
            const float difference = *edited[size_t(i)] - GetPool()->GetAmountByElement(Element(i + 1));
            for (Battle::Character* one : {owner, twin}) one->GetElements()->ModifyAmount(Element(i + 1), difference);
        }
        // Follows the new amounts on both sides, before the display and the commands are
        // refreshed.
        for (const Battle::Character* one : {owner, twin}) one->model.characterController->UpdateSkillContinuousUseCount();
        screen.hud().UpdateElementAmount(twin, *twin);
        screen.RefreshCommands();
        screen.OnCheat();
        // With the edits gone, Show reads the amounts that the pool now really has.
        edited = {};
        Show();
    }

    BattleMembers members;
    int chosen = -1;
    // Empty means untouched, which differs from an edit to 0.
    std::array<std::optional<float>, ElementNum> edited;
};

}  // namespace

std::unique_ptr<BattlePage> MakeBattleDebugElementController(BattleTools& screen) {
    return std::make_unique<BattleDebugElementController>(screen);
}

}  // namespace Orvane
