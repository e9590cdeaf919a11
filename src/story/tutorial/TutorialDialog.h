// Explains something on a few pages, to be turned by buttons or by swiping. It closes once the last page has been seen.
// With a question, two buttons answer it.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {
class UICenterOnChild;
struct Sprite;
}  // namespace Orvane

namespace Orvane::Tutorial {

class TutorialDialog : public UIPartsBase {
public:
    enum class EventType { Yes, No } lastEventType = EventType::No;  // how it was closed
    struct Answers {
        std::function<void()> yes{};  // none: nothing is asked
        std::function<void()> no{};   // also when it was only read
        int rightMessageId = 0, leftMessageId = 0;
    };

    explicit TutorialDialog(UISceneBase& parent);
    void Initialize() override;
    // One that is open already stays, and this one is told as closed.
    void OpenPages(uint32_t dialogId, Answers answers, bool skipFinishCheck = false);
    void ForceClose();  // and tells nobody
    void Update(float deltaTime) override;

protected:
    void OnClosed() override;
    void OnRelease() override { Reset(); }

private:
    void Show();
    void ShowPage(int page);
    void TurnTo(int page);
    void Answer(EventType answer);
    void Reset();

    struct Page {
        uint32_t dialogId;
        std::shared_ptr<const Sprite> picture{};
    };
    std::vector<Page> pages;
    int loading = 0;        // pictures on their way
    int opening = 0;        // pictures of an earlier one are not wanted any more
    int nowPageNum = 0;
    bool isVisible = false;  // else its pictures are awaited
    bool isFinishedReading = false;
    EventType eventType = EventType::No;
    Answers answers;
    Ref<UICenterOnChild> centerOn;
    std::shared_ptr<void> inputLock;
};

}  // namespace Orvane::Tutorial
