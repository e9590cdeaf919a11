/*
 * Fills a panel with a unit's values and, beside them, those of a second, raised unit. Each text
 * row goes through one helper, which shows the second value only where the two differ, while
 * potential and element have their own marks for a rise. The panel keeps no values itself: whether
 * a rise is new is read from the text that is already on screen.
 */
#include "screens/character/ParameterPanel.h"

#include "core/MathUtility.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "data/MessageManager.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

void ParameterPanel::Show(const Data::Character* unit, const Data::Character* raised, const ParameterGains& gains) const {
    using Unit = Data::Character;
    const bool isThere = unit && unit->isValid();
    Get(elements.nobody).SetActive(!isThere);
    // Without a raised unit the unit is compared with itself, so no second values appear except
    // those that gains cause.
    if (!raised || !isThere) raised = unit;

    auto show = [&](const Elements::Row& row, auto getText) {
        ShowRow(row, isThere ? getText(*unit) : "0", isThere ? getText(*raised) : "0");
    };
    show(elements.level, [](const Unit& one) {
        return MessageManager::GetMessageWithVariables(MsgId::UICommonNumSlashMaxNum, {{"Num", one.level}, {"MaxNum", one.GetMaxLevel()}});
    });
    const std::tuple<const Elements::Row&, int64_t, int64_t, int32_t> values[] = {
        {elements.hp, isThere ? unit->totalHp() : 0, isThere ? raised->totalHp() : 0, gains.hp},
        {elements.attack, isThere ? unit->totalAttack() : 0, isThere ? raised->totalAttack() : 0, gains.attack},
        {elements.defence, isThere ? unit->totalDefence() : 0, isThere ? raised->totalDefence() : 0, gains.defence},
        {elements.agility, isThere ? unit->totalAgility() : 0, isThere ? raised->totalAgility() : 0, gains.agility}};
    // Gains go onto the second value only. With 1000 now, 1200 raised and a gain of 50, the row
    // shows 1000 and 1250.
    for (const auto& [row, now, after, gain] : values) ShowRow(row, std::to_string(now), std::to_string(after + gain));

    // The raised unit decides whether this row appears. If the unit itself has no such value yet,
    // the first text stays empty and the new one stands beside it.
    const auto special = isThere ? FateBranchUtility::GetCharacterSpecialParameter(*raised) : std::nullopt;
    Get(elements.specialRow).SetActive(special.has_value());
    if (special) {
        const auto before = FateBranchUtility::GetCharacterSpecialParameter(*unit);
        Get(elements.specialLabel).SetMessageId(special->messageId);
        ShowRow(elements.special, before ? before->ToStr() : "", special->ToStr());
    }

    ShowPotential(isThere ? unit->potential : 0, isThere ? raised->potential : 0);
    const float now = isThere ? unit->totalInitialElementAmount() : 0, after = isThere ? raised->totalInitialElementAmount() : 0;
    Get(elements.elementIcon).SetActive(isThere);
    if (isThere) Get(elements.elementIcon).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(unit->element()));
    // The whole part is the number and the fraction fills the gauge: 2.3 shows 2 and a bar at 0.3.
    // Raised to 2.7, the second bar reaches 0.7; raised to 3.1, it would reach 1.1 and is held at
    // 1. Without a rise it is 0.
    Get(elements.elementNumber).SetNumberToText(Truncate(now));
    Get(elements.elementGauge.now).SetGauge(now - std::floor(now));
    Get(elements.elementGauge.after).SetGauge(after > now ? std::min(after - std::floor(now), 1.0f) : 0);

    const bool hasDestiny = isThere && unit->destinyBonus.isEnabled;
    Get(elements.destiny).SetActive(hasDestiny);
    if (!hasDestiny) return;
    if (unit->destinyBonusLevel < Data::CharacterDestinyBonus::LevelMax())
        Get(elements.destinyLevel).SetNumberToText(unit->destinyBonusLevel);
    else Get(elements.destinyLevel).SetMessageId(MsgId::FateBranchTypeBoostLevelMax);
}

void ParameterPanel::ShowRow(const Elements::Row& row, const std::string& now, const std::string& after) const {
    // The old text must be read before it is overwritten below. Equal values leave it empty, so
    // "Up" plays when a second value first appears and not again when it merely changes.
    const bool changes = now != after, wasThere = !Get(row.after).GetTextString().empty();
    Get(row.now).SetText(now);
    Get(row.after).SetActive(changes);
    Get(row.after).SetText(changes ? after : "");
    if (changes && !wasThere) Get(row.after).PlayAnimation("Up");
}

// Balls below now are full, those from now up to after are rising, the rest are faint. With 1 now
// and 3 after, the first is full, the next two rise and the fourth is faint.
void ParameterPanel::ShowPotential(int32_t now, int32_t after) const {
    constexpr Color Empty{1, 1, 1, 0.2f}, Full{1, 0.85f, 0.48f, 1}, Rising{0.61f, 1, 0.69f, 1};
    for (int32_t i = 0; i < int32_t(std::size(elements.balls)); ++i) {
        const UIElementObject ball = Get(elements.balls[i]);
        const bool rises = i >= now && i < after;
        ball.SetColor(i < now ? Full : rises ? Rising : Empty);
        if (rises) ball.PlayAnimation("Wait");
        else ball.GetAnimationController().Stop("Wait", false);
    }
}

// Show leaves these two bars alone, so a caller that changes the unit must set them as well.
void ParameterPanel::ShowExp(float now, float after) const {
    Get(elements.exp.now).SetGauge(now);
    Get(elements.exp.after).SetGauge(after);
}

}  // namespace Orvane
