/*
 * Shows up to three answer buttons, takes one choice and plays the buttons out, the others before
 * the chosen one, until the panel closes. selectedIndex is set at the touch, while IsActive stays
 * true until the chosen button has left or Close is called.
 */
#include "story/ScenarioBranch.h"

#include "scenes/Event.h"
#include "story/ScenarioSceneScript.h"

namespace Orvane {

using namespace UIElement::Event;

namespace {

constexpr uint64_t ButtonIds[] = {Btn_BtnSelectSet_BtnSelect001, Btn_BtnSelectSet_BtnSelect002, Btn_BtnSelectSet_BtnSelect003};
constexpr uint64_t TextIds[] = {TxtLabel_BtnSelect001_Words, TxtLabel_BtnSelect002_Words, TxtLabel_BtnSelect003_Words};

}  // namespace

void ScenarioBranch::Open(const std::vector<std::string>& answers) {
    ++visit;
    isActive = true;
    isChosen = false;
    GetElement(Node_UIEventMain_BtnSelectSet).SetActive(true);
    for (size_t i = 0; i < BranchMax; ++i) {
        const UIElementObject button = GetElement(ButtonIds[i]);
        button.SetActive(i < answers.size());
        if (i >= answers.size()) continue;
        GetElement(TextIds[i]).SetText(answers[i]);
        button.PlayAnimation("In");
    }
}

// The others leave first.
void ScenarioBranch::Selected(uint64_t buttonId) {
    const auto button = std::ranges::find(ButtonIds, buttonId);
    if (!isActive || isChosen || button == std::end(ButtonIds)) return;
    isChosen = true;
    selectedIndex = int(button - ButtonIds);
    // Runs when the other button has left; a Close or a new Open in between has raised visit and
    // makes it do nothing.
    const auto leave = [this, buttonId, number = visit] {
        if (number != visit || !isActive) return;
        GetElement(buttonId).PlayAnimation("Out", this, [this, number] {
            if (number == visit) Close();
        });
    };
    // One of the others carries the callback, so that it comes once. With the second answer
    // chosen, index 2 just leaves and index 0 leads on to the chosen button.
    const int others = selectedIndex == 0 ? 1 : 0;
    for (int i = 0; i < BranchMax; ++i)
        if (i != selectedIndex && i != others) GetElement(ButtonIds[i]).PlayAnimation("Out");
    GetElement(ButtonIds[others]).PlayAnimation("Out", this, leave);
}

void ScenarioBranch::Close() {
    ++visit;
    isActive = false;
    GetElement(Node_UIEventMain_BtnSelectSet).SetActive(false);
}

}  // namespace Orvane
