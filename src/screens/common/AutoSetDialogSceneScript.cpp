/*
 * Collects elements, types and one sorting priority from toggles and hands them to the caller's
 * onDecide. Open resets the toggles, changes to a group go through CheckDecide, which locks or
 * frees the decide button, and Decide reads the toggles and closes. The choice is held by the
 * toggles themselves, not in members.
 */
#include "screens/common/AutoSetDialogSceneScript.h"

#include "core/Owned.h"
#include "data/Character.h"
#include "data/SortTypes.h"
#include "engine/ui/Controls.h"
#include "scenes/AutoSetDialog.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::AutoSetDialog;

SCENE_SCRIPT(AutoSetDialogSceneScript);

namespace {

constexpr uint64_t Elements[] = {Tog_AttributeSort_ElementF, Tog_AttributeSort_ElementW, Tog_AttributeSort_ElementA,
                                 Tog_AttributeSort_ElementE};
constexpr uint64_t Types[] = {Tog_TypeSort_Type01, Tog_TypeSort_Type02, Tog_TypeSort_Type03,
                              Tog_TypeSort_Type04, Tog_TypeSort_Type05, Tog_TypeSort_Type06};
constexpr std::pair<uint64_t, CharacterSortType> Priorities[] = {
    {Tog_StatusSort_BtnSort01, CharacterSortType::AutoSetTotal},
    {Tog_StatusSort_BtnSort02, CharacterSortType::AutoSetAttack},
    {Tog_StatusSort_BtnSort03, CharacterSortType::AutoSetDefense},
    {Tog_StatusSort_BtnSort04, CharacterSortType::AutoSetAgility},
};

bool IsOn(const UISceneBase& scene, uint64_t id) {
    const Toggle* toggle = scene.GetElement(id).GetToggle();
    return toggle && toggle->IsOn();
}

// The first toggle stands for 1.
template <class Value>
std::vector<Value> GetChosen(const UISceneBase& scene, std::span<const uint64_t> toggles) {
    std::vector<Value> chosen;
    // Toggles 1 and 3 being on gives the values 1 and 3. The id arrays must therefore follow the
    // order of the enums, whose value 0 is not offered.
    for (size_t i = 0; i < toggles.size(); ++i)
        if (IsOn(scene, toggles[i])) chosen.push_back(Value(i + 1));
    return chosen;
}

}  // namespace

void AutoSetDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogAutoSet01, AnimGrp_uiDialogAutoSet01_Dialogset, Btn_Dialog_BtnRETURN);
    // Capturing the spans is fine, as they point to constant arrays that outlive the screen.
    for (std::span<const uint64_t> toggles : {std::span<const uint64_t>(Elements), std::span<const uint64_t>(Types)})
        for (uint64_t id : toggles) eventDistributor.AddListenerById(id, [this, toggles](UIEvent&) { CheckDecide(toggles); });
    dialog->OnClick(Btn_Dialog_BtnAllOn, [this] { SetAll(Elements, true); });
    dialog->OnClick(Btn_Dialog_BtnAllOn02, [this] { SetAll(Types, true); });
    dialog->OnClick(Btn_Dialog_BtnDECIDE, [this] { Decide(); });
}

void AutoSetDialogSceneScript::Open(Owner owner, OnDecide onDecide, std::function<void()> onClosed, bool enableElements) {
    onDecideCallback = Owned(owner, std::move(onDecide));
    dialog->Open();
    dialog->WhenClosed(owner, std::move(onClosed));
    for (uint64_t id : Elements) GetElement(id).SetToggleInteractable(enableElements);
    GetElement(Btn_Dialog_BtnAllOn).SetButtonInteractable(enableElements);
    // Elements must come before types. With enableElements false the first call switches all
    // elements off and so locks the decide button; the second turns the types on and frees it
    // again. The other way round the dialog would open with that button locked.
    SetAll(Elements, enableElements);
    SetAll(Types, true);
    GetElement(Tog_StatusSort_BtnSort01).ToggleSilently(true);
}

void AutoSetDialogSceneScript::SetAll(std::span<const uint64_t> toggles, bool isOn) {
    // The toggles are set without notice to their listeners, so the button is checked once
    // afterwards.
    for (uint64_t id : toggles) GetElement(id).ToggleSilently(isOn);
    CheckDecide(toggles);
}

// Looks at the group it is given and not at the other one: one toggle on in it is enough.
void AutoSetDialogSceneScript::CheckDecide(std::span<const uint64_t> toggles) {
    GetElement(Btn_Dialog_BtnDECIDE).SetButtonInteractable(std::ranges::any_of(toggles, [this](uint64_t id) { return IsOn(*this, id); }));
}

void AutoSetDialogSceneScript::Decide() {
    auto priority = std::ranges::find_if(Priorities, [this](const auto& one) { return IsOn(*this, one.first); });
    // If no priority toggle is on, the plain Total order is used.
    const CharacterSortType sort = priority == std::end(Priorities) ? CharacterSortType::Total : priority->second;
    // The member is emptied before the callback runs, so a callback set during that call is not
    // wiped out.
    std::exchange(onDecideCallback, {})(GetChosen<Element>(*this, Elements), sort, GetChosen<Data::FateBranchType>(*this, Types));
    dialog->Close();
}

}  // namespace Orvane
