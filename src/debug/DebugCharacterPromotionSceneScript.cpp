// Arranges the figures of the introductions that new characters have after the login: ./run --scene DebugCharacterPromotion
// What is typed moves the figures here; what stands in the table is what plays.
#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "debug/DebugMenu.h"
#include "debug/DebugWidgets.h"
#include "scenes/DebugCharacterPromotion.h"
#include "screens/common/PictureSlot.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::DebugCharacterPromotion;
using Figure = Data::CharacterPromotion::Figure;

namespace {

// Each row joins the holder of a picture with its three input fields. The rows stand for the base
// character and its first and second evolution, in the same order as figures, pictures and the
// forms in Pick.
constexpr struct {
    uint64_t holder, x, y, scale;
} Places[] = {
    {Node_uiDebugCharacterPromotion_characterWhole, Img_SafeAreaPanel_centerX, Img_SafeAreaPanel_centerY, Img_SafeAreaPanel_centerScale},
    {Node_uiDebugCharacterPromotion_characterLeft, Img_SafeAreaPanel_leftX, Img_SafeAreaPanel_leftY, Img_SafeAreaPanel_leftScale},
    {Node_uiDebugCharacterPromotion_characterRight, Img_SafeAreaPanel_rightX, Img_SafeAreaPanel_rightY, Img_SafeAreaPanel_rightScale}};

template <class Number>
std::string Write(Number number) {
    // to_chars writes the shortest text that reads back as the same number, so 0.1 stays 0.1 and
    // does not become 0.100000. It adds no terminator, hence the string is made from the two
    // pointers.
    std::array<char, 32> text;
    return {text.data(), std::to_chars(text.data(), text.data() + text.size(), number).ptr};
}

}  // namespace

// Picking an introduction loads its three figures from the table into the input fields, and typing
// then changes the copies held here and moves the pictures at once. Start and Home both pass
// through KeepPicked, which decides what is left in the temporary data for the introduction scene.
class DebugCharacterPromotionSceneScript : public UISceneBase {
protected:
    void OnInitialize() override {
        // Home loads this again before it leaves the tool, so the two calls belong together.
        Global::sceneController().UnloadOutGameCommon();
        ShowPanels(true);
        std::vector<uint32_t> uids;
        // A uid of 0 is passed over, which keeps 0 free to mean that nothing is picked.
        for (const CHARACTERPROMOTION& row : Accessor::CharacterPromotion)
            if (row.uid) uids.push_back(row.uid);
        FillList(Btn_Content_ItemNode, uids.size(), [&](int i) {
            const uint32_t base = Accessor::CharacterPromotion[uids[size_t(i)]].baseCharacterId;
            GetElement(Txt_ItemNode_Label, i)
                .SetText(std::to_string(uids[size_t(i)]) + " " + MessageUtility::GetCharacterAnotherFullName(base));
        });
        // The list is copied into the handler, because clicks come long after this method has
        // returned.
        OnClick(Btn_Content_ItemNode, [this, uids](int copy) { Pick(uids[size_t(copy)]); });
        OnClick(Btn_uiDebugCharacterPromotion_Show, [this] { ShowPanels(true); });
        OnClick(Btn_Menu_Close, [this] { ShowPanels(false); });
        OnClick(Btn_Menu_Start, [this] {
            // The choice is put into the temporary list before the change of scene is asked for.
            KeepPicked();
            ShowPanels(false);
            Global::transitionController().ChangeScene(SCENES::CharacterPromotion);
        });
        OnClick(Btn_Menu_Home, [this] {
            // With nothing picked, KeepPicked just empties the list, so no introduction from this
            // tool is left behind.
            picked = 0;
            KeepPicked();
            Global::sceneController().LoadOutGameCommon();
            LeaveTool();
        });
        for (size_t i = 0; i < std::size(Places); ++i) {
            // The index is captured by value, as the handlers outlive the loop. Text that yields
            // no number is ignored by Change, so the figure keeps its last value during typing.
            Hear(Places[i].x, [this, i](std::string_view text) { Change(i, ParseNumber<int32_t>(text), &Figure::x); });
            Hear(Places[i].y, [this, i](std::string_view text) { Change(i, ParseNumber<int32_t>(text), &Figure::y); });
            Hear(Places[i].scale, [this, i](std::string_view text) { Change(i, ParseNumber<float>(text), &Figure::scale); });
        }
    }

private:
    void Hear(uint64_t element, std::function<void(std::string_view)> onText) {
        if (auto* field = GetElement(element).GetComponent<InputField>()) field->onValueChanged.Add(this, std::move(onText));
    }

    void ShowPanels(bool isShown) {
        for (uint64_t panel : {Node_uiDebugCharacterPromotion_Menu, Node_uiDebugCharacterPromotion_Edit})
            GetElement(panel).SetActive(isShown);
        GetElement(Btn_uiDebugCharacterPromotion_Show).SetActive(!isShown);
    }

    void Pick(uint32_t uid) {
        // The exchange stores the new choice and returns the old one. Clicking the same entry
        // again therefore ends here, and what was typed is not overwritten by the table's values.
        if (uid == std::exchange(picked, uid)) return;
        const Data::CharacterPromotion promotion(Data::CharacterPromotion::MakeRecord(Accessor::CharacterPromotion[uid]));
        // The figures must be in place before the pictures are asked for, since the callback of
        // Show places each picture by them.
        figures = {promotion.baseCharacter, promotion.evolutionCharacter1, promotion.evolutionCharacter2};
        const auto base = uint32_t(promotion.rootCharacterId);
        const CHARACTERBASE line = RowOrEmpty(Accessor::CharacterBase, Data::GetCharacterBaseIdFromUid(base));
        const uint32_t forms[] = {base, line.evolutionToCharacterId1, line.evolutionToCharacterId2};
        for (size_t i = 0; i < std::size(Places); ++i) {
            auto write = [this](uint64_t element, auto value) {
                if (auto* field = GetElement(element).GetComponent<InputField>()) field->SetText(Write(value));
            };
            write(Places[i].x, figures[i].x);
            write(Places[i].y, figures[i].y);
            write(Places[i].scale, figures[i].scale);
            // The callback reads the figures when the picture is there, so it also takes in what
            // was typed in the meantime.
            pictures[i].Show(GetObject(Places[i].holder), forms[i], PictureSlot::Party, [this, i](SceneObject*) { Place(i); });
        }
    }

    template <class Number>
    void Change(size_t place, std::optional<Number> number, Number Figure::* value) {
        // Before anything is picked there are no figures to change, so typing has no effect.
        if (!picked || !number) return;
        figures[place].*value = *number;
        Place(place);
    }

    void Place(size_t place) const {
        SceneObject* picture = pictures[place].Get();
        // No picture yet: the figure is already stored, and the callback in Pick calls this again.
        if (!picture) return;
        // The names are bound by position, so this relies on Figure declaring x, y and scale in
        // that order.
        const auto& [x, y, scale] = figures[place];
        picture->SetLocalPosition({float(x), float(y), 0});
        picture->SetLocalScale({scale, scale, scale});
    }

    void KeepPicked() const {
        auto& list = Data::LocalData::Instance().temporary->characterPromotionList;
        list.clear();
        // The record is made anew from the table, not from figures, so typed values do not reach
        // the introduction. The list ends with one entry or none.
        if (picked) list.emplace_back(Data::CharacterPromotion::MakeRecord(Accessor::CharacterPromotion[picked]));
    }

    // The uid of the row on show, or 0 for none.
    uint32_t picked = 0;
    std::array<Figure, 3> figures;
    std::array<PictureSlot, 3> pictures;
};
SCENE_SCRIPT(DebugCharacterPromotionSceneScript);

}  // namespace Orvane
