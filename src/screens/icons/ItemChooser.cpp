/*
 * Ties item icons to a list of chosen items, so that presses change the counts and the icons show
 * them again. Show fills an icon and hooks up its events; a tap goes straight to Change, a long
 * press goes there through the hold, and the exit events call Stop. Change redraws first and then
 * tells the owner, and does so only when a count has moved.
 */
#include "screens/icons/ItemChooser.h"

#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "tables/Sound.h"

namespace Orvane {

void ItemChooser::Show(size_t place, ItemIcon& icon) {
    if (icons.size() <= place) icons.resize(place + 1);
    icons[place] = &icon;
    icon.Setup(std::make_shared<Data::DataItem>(items.entries.at(place).itemId, items.entries[place].held));
    icon.IgnoreAnimationWait();
    icon.SetContinueLongPressOnPointerExit(true);
    Refresh();

    auto hear = [&](UIEventType type, Event<UIEvent&>& event, int by) {
        event.Clear();  // it may have stood at another place
        event.Add(this, [this, type, place, by](UIEvent& pressed) {
            if (type == UIEventType::PressExit) return Stop();
            if (type == UIEventType::On) return void(Change(place, by));
            pressed.eventType = UIEventType::None;  // it asks for no details
            hold.Start([this, place, by](int steps) {
                // The five handles are used in a ring: the sixth step stops the sound of the first
                // and takes over its handle.
                SoundHandle& sound = sounds[nextSound++ % sounds.size()];
                SoundManager::Instance().Stop(sound);
                sound = SoundManager::Instance().PlaySound(SOUNDCUE::SE_ButtonTapDefault);
                if (by > 0 && icons[place]) icons[place]->PlayIconAnimation("Decide");
                return Change(place, by * steps);
            });
        });
    };
    hear(UIEventType::On, icon.onClick, 1);
    hear(UIEventType::PressLong, icon.onLongPress, 1);
    hear(UIEventType::PressExit, icon.onLongPressExit, 1);
    hear(UIEventType::On, icon.onClickCounter, -1);
    hear(UIEventType::PressLong, icon.onLongPressCounter, -1);
    hear(UIEventType::PressExit, icon.onLongPressExitCounter, -1);
}

// Gives true only when the whole step was taken: if 5 are asked for and the list answers 3, the
// icons are redrawn and onChange is called, but the result is false.
bool ItemChooser::Change(size_t place, int by) {
    const int64_t change = items.Change(place, by);
    if (change == 0) return false;
    Refresh();
    onChange();
    return change == by;
}

void ItemChooser::Refresh() const {
    auto text = [](int64_t number) { return StringUtility::NumberToCommaSeparateStringMax(number, StringUtility::MaxDigit::Digit6); };
    // The two lists may differ in length, and a place may have no icon yet, since Show can leave
    // gaps when it resizes.
    for (size_t place = 0; place < std::min(icons.size(), items.entries.size()); ++place) {
        ItemIcon* icon = icons[place].Get();
        if (!icon) continue;
        const ChosenItems::Entry& entry = items.entries[place];
        icon->SetStatusText(MessageManager::GetMessageWithVariables(MsgId::UICommonNumSlashMaxNum,
                                                                    {{"Num", text(entry.count)}, {"MaxNum", text(entry.held)}}));
        icon->GetCounterButton().SetActive(entry.count > 0);
        icon->SetIntalactable(items.CanAdd(place));
        icon->SetLongPressStatus(entry.count < entry.held ? CustomButton::LongPress::Keep : CustomButton::LongPress::None);
    }
}

}  // namespace Orvane
