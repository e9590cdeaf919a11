// One card of a list, a reward or a party. The pool of icons (scene 140) makes its elements; whose screen it
// stands on is told by its key.
#pragma once

#include "screens/icons/IconData.h"
#include "ui/parts/UIPartsBase.h"
#include "ui/widgets/CustomButton.h"

namespace Orvane {

class IconSetSceneScript;

// What an icon may bear besides its picture. Kinds that lack a mark leave it out.
enum class IconMark {
    New,
    MultiSelect,
    Rarity,
    PossessionPanel,
    Lock,
    Using,
    Exclamation,
    Omnipotent,
    LuckyChance,
    Max,
    Buff,
    FateBranch,
    TypeBoost,
    Potential,
    // Of events.
    DropEffect,
    EventGainEffect,
    ExperienceEffect,
    AntBonusEffect,
    AntCoinGainEffect,
    MorvaBonusEffect,
    RodBonusEffect,
    RodAttackPartyEffect,
    RodDefencePartyEffect,
    RaidScoreGainEffect,
    BulkGainEffect,
};

class IconBase : public UIPartsBase {
public:
    IconBase(IconSetSceneScript& pool, uint64_t buttonId, int key);

    // Each in the order in which it was added, for as long as its owner is there.
    Event<UIEvent&> onClick, onDisableClick, onLongPress, onLongPressExit;
    void SetEvent(UIEventType eventType, Owner owner, std::function<void(UIEvent&)> handler);

    virtual void Setup(const IconData& newData) = 0;  // shows the icon, or hides it when it cannot show that
    const IconData& GetData() const { return data; }
    virtual void SetDisplayType(int) {}
    virtual void SetMark(IconMark mark, bool isOn);
    void ClearEventMarks();
    virtual void SetStatusText(std::string_view text) = 0;

    void SetButtonEnabled(bool isEnabled);
    void SetIntalactable(bool isOn) { GetRoot().SetButtonInteractable(isOn); }
    void SetLongPressStatus(CustomButton::LongPress mode);
    void SetContinueLongPressOnPointerExit(bool isContinued);

    // A long press, unless a handler makes the event `None`, asks the icon's screen (`IUsingDetail`) to make room for the details. With settings of its
    // own the icon opens them by itself, and only handlers that are added afterwards are told.
    struct Detail {
        UIElementObject outAnimation{};  // plays "Out" before and "In" after
        bool showMaxStatusButton = false, defaultMaxStatus = false;
        std::function<void()> preOpen{}, postClose{};
    };
    void SetDetail(Detail settings);
    const std::optional<Detail>& GetDetail() const { return detail; }
    virtual void ResetLongPressEvent();  // takes the handlers away

    // Whom the details of a Zenbel ask in place of the icon's screen.
    struct DetailHost {
        AnyRef owner;
        IUsingDetail* screen = nullptr;
    };
    template <std::derived_from<IUsingDetail> Host>
    void SetUsingDetailInterface(Host* host) {
        detailHost = {host, host};
    }
    const DetailHost& GetDetailHost() const { return detailHost; }

    int GetKey() const { return duplicateIndex; }
    void OnUIEvent(UIEvent& event) override;

protected:
    struct MarkElement {
        IconMark mark;
        uint64_t element;
        std::string_view animation{};  // played whenever the mark is set
        bool isInverse = false;  // seen without the mark
    };
    virtual std::span<const MarkElement> GetMarks() const = 0;
    virtual uint64_t GetEnabledImage() const = 0;

    void SetPicture(uint64_t elementId, std::string_view name) const;  // none: nothing is seen
    void SetStars(uint64_t elementId, std::string_view format, int rarity) const;
    void OnRelease() override;

    IconData data;
    bool asksForDetail = true;

private:
    IconSetSceneScript& GetPool() const;
    std::optional<Detail> detail;
    DetailHost detailHost;
};

}  // namespace Orvane
