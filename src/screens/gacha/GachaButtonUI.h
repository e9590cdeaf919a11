// The buttons that draw: how many are summoned, and for what. They stand in a scene as copies of the fragment `SummonButton`:
//
//     BtnGacha  HLayout  row:center gap:12 pad:0 bottom 630x104
//       Draw  Btn  SummonButton
//
//     GachaButtonUI buttons{*this, GACHA_BUTTON_ELEMENTS};
//     buttons.SetButtonData(offer.button_list);
//     OnClick(Btn_BtnGacha_Draw, [this](int button) { … });
#pragma once

#include "net/records/Gacha.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class GachaButtonUI {
public:
    struct Elements {
        uint64_t button, name, ticket, ticketIcon, ticketNum, gem, gemNum, charge, free, bonus, discount;
    };
    GachaButtonUI(UISceneBase& scene, const Elements& elements) : scene(&scene), elements(elements) {}

    void SetButtonData(std::span<const NwoGachaButton> buttons) const;  // as many as there are
    void SetInteractable(int button, bool isInteractable) const;

private:
    void Fill(const NwoGachaButton& data, int button) const;

    Ref<UISceneBase> scene;
    const Elements elements;
};

// By the names that the fragment gives them.
#define GACHA_BUTTON_ELEMENTS                                                                                                          \
    {.button = Btn_BtnGacha_Draw, .name = TxtLabel_Draw_TextName, .ticket = Node_Price_Ticket, .ticketIcon = SAtlas_Ticket_IconItem,       \
     .ticketNum = Txt_Ticket_NumTicket, .gem = Node_Price_Gem, .gemNum = Txt_Gem_NumGem, .charge = Img_Gem_TextCharge, .free = Img_Draw_IconFree, \
     .bonus = Img_Draw_IconBonus, .discount = Img_Draw_IconDiscount}

}  // namespace Orvane
