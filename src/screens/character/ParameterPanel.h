// What a unit is worth, and beside each value what it will be. It stands in a scene as the fragment `ParameterPanel`:
//
//     ParameterSet  ParameterPanel  top left 440x400+360+90
//
//     parameters.emplace(*this, ParameterPanel::Elements PARAMETER_PANEL_ELEMENTS);
//     parameters->Show(model.unit.get(), model.preview.get());
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

struct ParameterGains {  // for a while, by an event
    int32_t hp = 0, attack = 0, defence = 0, agility = 0;
};

class ParameterPanel {
public:
    struct Elements {
        struct Row {
            uint64_t now, after;
        } level, hp, attack, defence, agility, special;
        uint64_t specialRow, specialLabel;
        struct Bar {
            uint64_t now, after;
        } exp, elementGauge;
        uint64_t elementIcon, elementNumber;
        uint64_t balls[4];  // of its potential
        uint64_t destiny, destinyLevel;
        uint64_t nobody;  // asks to choose one; it can be touched
    };

    ParameterPanel(UISceneBase& scene, const Elements& elements) : scene(&scene), elements(elements) {}

    void Show(const Data::Character* unit, const Data::Character* raised = nullptr, const ParameterGains& gains = {}) const;
    void ShowExp(float now, float after) const;  // 0 … 1

private:
    UIElementObject Get(uint64_t id) const { return scene ? scene->GetElement(id) : UIElementObject(); }
    void ShowRow(const Elements::Row& row, const std::string& now, const std::string& after) const;
    void ShowPotential(int32_t now, int32_t after) const;

    Ref<UISceneBase> scene;
    Elements elements;
};

// By the names that the fragment gives them.
#define PARAMETER_PANEL_ELEMENTS                                                                                                                        \
    {                                                                                                                                                   \
        .level = {TxtLabel_Level_Now, TxtLabel_Level_After}, .hp = {TxtLabel_Hp_Now, TxtLabel_Hp_After},                                                \
        .attack = {TxtLabel_Attack_Now, TxtLabel_Attack_After}, .defence = {TxtLabel_Defence_Now, TxtLabel_Defence_After},                              \
        .agility = {TxtLabel_Agility_Now, TxtLabel_Agility_After}, .special = {TxtLabel_Special_Now, TxtLabel_Special_After},                           \
        .specialRow = Node_Values_Special, .specialLabel = TxtLabel_Special_Label, .exp = {Img_Exp_Now, Img_Exp_After},                                 \
        .elementGauge = {Img_ElementGauge_Now, Img_ElementGauge_After}, .elementIcon = SAtlas_Element_Icon, .elementNumber = TxtLabel_Element_Number,   \
        .balls = {Img_Potential_Ball1, Img_Potential_Ball2, Img_Potential_Ball3, Img_Potential_Ball4}, .destiny = Node_Bonus_Destiny,                   \
        .destinyLevel = TxtLabel_Destiny_DestinyLevel, .nobody = Btn_Chosen_Nobody                                                                      \
    }

}  // namespace Orvane
