/*
 * Shows the time left of an event phase, reports its end once, and leads the player out of an
 * event that is over.
 */
#include "screens/common/EventPeriod.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/ui/Graphics.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

std::string PeriodCountdown::DaysOrTime(int64_t secondsLeft) {
    constexpr int64_t Day = 86400;
    // Whole days are rounded down: 172799 seconds show as 1 day, and 86399 already as hours and
    // minutes.
    if (secondsLeft >= Day) return MessageManager::GetMessageWithVariables(MsgId::UIRaidTopFram02Period, {{"Period", secondsLeft / Day}});
    return MessageManager::GetMessageWithVariables(MsgId::UIRaidTopFram03Period02,
                                                   {{"Period", StringUtility::SecondsToString(secondsLeft, TimeToStringFormat::HHmm)}});
}

bool PeriodCountdown::Show(uint64_t textElement, int64_t endsAt) {
    if (endsAt == 0) return false;  // it is still to be told
    const int64_t left = GeneralUtility::CalculateTimeDifferenceLong(endsAt, false), shown = std::max<int64_t>(left, 0);
    const UIElementObject element = screen.GetElement(textElement);
    const TextGraphic* text = element.GetText();
    // Written only when the seconds change or something else has replaced the text. shownSeconds
    // starts at -1, which no clamped value equals, so the first call writes.
    if (std::exchange(shownSeconds, shown) != shown || (text && text->GetText() != shownText)) element.SetText(shownText = words(shown));
    // True only if this same end was awaited before. Clearing running makes the next frame answer
    // false.
    if (left < 0) return std::exchange(running, 0) == endsAt;
    running = endsAt;
    return false;
}

void LeaveEndedEvent(ApiCore& api) { LeaveEndedEvent(api, SCENES::Home); }

void LeaveEndedEvent(ApiCore& api, uint32_t sceneId) {
    Global::dialogManger().OpenApiErrorDialog(api, ErrorDialogType::ButtonClose, Owner::Nobody(), {},
                                              [sceneId](DialogButton) { Global::transitionController().ChangeScene(sceneId); });
}

}  // namespace Orvane
