// What every screen of an event with phases needs: how long one still lasts, and the way out once the event is over.
//
//     void RaidTopSceneScript::ShowPeriod() {
//         if (countdown.Show(TxtLabel_Period_Text, event.end_date)) CallApiRaidGeteventinfo({});  // once, when it ends
//     }
//
//     void RaidTopSceneScript::CallApiRaidGeteventinfo(std::function<void()> onFinish) {
//         Global::networkManager().Connect(ApiRaidGeteventinfo(), this, [=, this](ApiRaidGeteventinfo& done) {
//             if (IsEventOver(done)) return LeaveEndedEvent(done);
//             …
//         });
//     }
#pragma once

#include "engine/Std.h"

namespace Orvane {

class ApiCore;
class UISceneBase;

class PeriodCountdown {
public:
    using Words = std::string (*)(int64_t secondsLeft);

    static std::string DaysOrTime(int64_t secondsLeft);  // whole days, at last hours and minutes
    explicit PeriodCountdown(const UISceneBase& screen, Words words = DaysOrTime) : screen(screen), words(words) {}

    // In each frame, but for those in which its element says something else. Answers whether it ends now. What was over when
    // the screen heard of it does not end any more.
    bool Show(uint64_t textElement, int64_t endsAt);

private:
    const UISceneBase& screen;
    Words words;
    int64_t shownSeconds = -1;
    std::string shownText;
    int64_t running = 0;  // the end that is awaited
};

template <class Api>
bool IsEventOver(const Api& api) {
    return api.Result() == Api::ERROR_OUT_OF_TERM_EVENT;
}
void LeaveEndedEvent(ApiCore& api);                    // says so, and leads home
void LeaveEndedEvent(ApiCore& api, uint32_t sceneId);  // or to another screen

}  // namespace Orvane
