// Shows one unit: an owned one, a friend's, an enemy or a member of a Morva.
#pragma once

#include "screens/icons/IconBase.h"

namespace Orvane {

enum class OrganizedFrame;
enum class CharacterSortType;
enum class Element;
enum class BoostEffectType;

class UnitIcon : public IconBase {
public:
    UnitIcon(IconSetSceneScript& pool, int key);

    // The line below the picture. A display type is one of these and an `OrganizedFrame`.
    enum class StatusText { None, Level, Potential, Date, HP, Attack, Defense, Agility, ElementPower, Empty, AllocateBit = 255 };
    enum class CautionText { None, DisableBattle, DisableMorvaLeader, DisableSelect };

    void Setup(const IconData& newData) override;
    const Data::Character* characterData() const { return GetIf<Data::Character>(data); }

    void SetDisplayType(int type) override;
    void SetupStatusText(StatusText status);
    void SetupOrganizedFrame(OrganizedFrame frame);
    static StatusText GetDispStatusBySortType(CharacterSortType sortType);
    void SetStatusText(std::string_view text) override;
    void SetCautionText(CautionText caution);
    void SetRarity(int rarity);
    void SetLock(bool isLocked) { SetMark(IconMark::Lock, isVisibleLockIcon && isLocked); }
    void SetDestinyBonus(bool isEnabled, int level);

    void ResetLongPressEvent() override;

    void SetTextureBoostEffectIcon(BoostEffectType type);  // what a quest raises for it
    void SetSpecialIcon();     // the marks of the events that run
    void SetRodSpecialIcon();  // of the guild league alone
    void SetRodIcon();         // the unit stands in a party of the guild league
    void SetBonusFlagEffect(uint32_t bonusFlagId);  // a flag of the league favours it; 0: none
    void SetBonusFlag();                            // so does the player's own, while the league's parties are shown

    // All icons change what they show in turns at the same time: `factor` is the common clock, 0 … 1.
    void SetWaitAnimation(float factor, std::optional<CharacterSortType> sortType);

    bool isVisibleLockIcon = true;

protected:
    std::span<const MarkElement> GetMarks() const override;
    uint64_t GetEnabledImage() const override;

private:
    void SetElement(Element element);

    bool isNPC = false;
};

}  // namespace Orvane
