/*
 * Shows a chain of help pages and reports how the player left them. OpenPages collects the pages
 * and requests their pictures; Update waits until none is outstanding and calls Show. After that,
 * the page buttons and swiping both reach ShowPage through the centering component's onCenter.
 * Answer notes the choice and closes, and OnClosed clears the state before it runs the matching
 * callback. A filled `pages` marks the dialog as taken from OpenPages until Reset, even while
 * nothing is visible yet.
 */
#include "story/tutorial/TutorialDialog.h"

#include "assets/Asset.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "scenes/Tutorial.h"
#include "tables/Accessor.h"
#include "tables/Tutorial.h"
#include "ui/event/EventSystemController.h"
#include "ui/lists/ScrollComponents.h"

namespace Orvane::Tutorial {

using namespace UIElement::Tutorial;

namespace {

constexpr size_t PageCapacity = 10;
constexpr uint32_t OpenSound = 1000005;

}  // namespace

TutorialDialog::TutorialDialog(UISceneBase& parent) : UIPartsBase(parent, Canvas_uiDialogTutorial01) {
    OnClick(Btn_Dialog_BtnPreviousPage, [this] { TurnTo(nowPageNum - 1); });
    OnClick(Btn_Dialog_BtnNextPage, [this] { TurnTo(nowPageNum + 1); });
    // Until the last page has been read, a touch leads on to what is still to read.
    for (const auto& [button, answer] :
         {std::pair(Btn_Dialog_BtnCLOSURE, EventType::No), {Btn_Dialog_BtnLCancel, EventType::No}, {Btn_Dialog_BtnRDecide, EventType::Yes}})
        parent.eventDistributor.AddListenerById(button, [this, answer = answer](UIEvent& event) {
            if (event.eventType == UIEventType::On) Answer(answer);
            else if (event.eventType == UIEventType::DisableOn) TurnTo(nowPageNum + 1);
        });
    parent.eventDistributor.AddListenerById(Canvas_uiDialogTutorial01, [this](UIEvent& event) {
        // The back key counts as a no, also when a question is asked, and does nothing until
        // reading is finished.
        if (event.eventType == UIEventType::BackKey && isFinishedReading) Answer(EventType::No);
    });
}

void TutorialDialog::Initialize() {
    backKeyElementId = Canvas_uiDialogTutorial01;
    UIPartsBase::Initialize();
    GetElement(Node_Dialog_Pageset).SetActive(false);
    if (SceneObject* scroll = GetElement(ScrRect_Dialog_ScrollView).GetSceneObject()) {
        centerOn = &scroll->GetOrAdd<UICenterOnChild>();
        centerOn->nextContentThreshold = 1;
        centerOn->onCenter.Add(this, [this](int page) { ShowPage(page); });
    }
}

void TutorialDialog::OpenPages(uint32_t dialogId, Answers newAnswers, bool skipFinishCheck) {
    if (!dialogId || !pages.empty()) {
        if (newAnswers.no) newAnswers.no();
        return;
    }
    // Held while the pictures load; Show lets go of it, or Reset if the dialog is dropped before
    // that.
    inputLock = EventSystemController::Instance().Lock("TutorialDialog");
    answers = std::move(newAnswers);
    // A close that doesn't come through Answer is thereby reported as a no.
    eventType = EventType::No;
    isFinishedReading = skipFinishCheck;
    // The chain ends at id 0, at an id outside the table or after ten steps. One that loops, such
    // as 5, 6, 5, uses up the ten steps but yields pages 5 and 6 once each.
    for (size_t steps = 0; dialogId && dialogId < Accessor::TutorialHelpDialog.GetSize() && steps < PageCapacity; ++steps) {
        if (std::ranges::find(pages, dialogId, &Page::dialogId) == pages.end()) pages.push_back({dialogId});
        dialogId = uint32_t(Accessor::TutorialHelpDialog[dialogId].nextPage);
    }
    for (size_t i = 0; i < pages.size(); ++i) {
        const std::string_view picture = Accessor::TutorialHelpDialog[pages[i].dialogId].spriteName;
        if (picture.empty()) continue;
        // Counted before the request, so that the number holds even if the answer comes within the
        // call.
        ++loading;
        Global::resourceSystem().RequestAsset(this, picture, [this, i, number = opening](std::shared_ptr<Asset> asset, const std::string&) {
            // Reset has raised `opening` since this request, so `loading` and `pages` now belong
            // to another opening or are empty, and index i may not exist.
            if (number != opening) return;
            --loading;
            // A picture that fails to load has still been counted off above; its page is then
            // shown without one.
            if (const auto* sprite = dynamic_cast<const SpriteAsset*>(asset.get())) pages[i].picture = sprite->sprite;
        });
    }
}

void TutorialDialog::Update(float) {
    if (!pages.empty() && !isVisible && loading == 0) Show();
}

void TutorialDialog::Show() {
    isVisible = true;
    inputLock = nullptr;
    if (answers.leftMessageId > 0) GetElement(TxtLabel_L_TextL).SetMessageId(answers.leftMessageId);
    if (answers.rightMessageId > 0) GetElement(TxtLabel_R_TextR).SetMessageId(answers.rightMessageId);
    GetParent()->FillList(Node_Dialog_Pageset, pages.size(), [this](int i) {
        const Page& page = pages[size_t(i)];
        GetElement(Node_Dialog_Pageset, i).SetParent(HLayout_Viewport_Content, false);
        const UIElementObject picture = GetElement(Img_Pageset_Imagepicture, i);
        picture.SetActive(bool(page.picture));
        if (page.picture) picture.ChangeSprite(page.picture);
        GetElement(TxtLabel_Pageset_TextTitle, i).SetMessageId(Accessor::TutorialHelpDialog[page.dialogId].title);
    });
    Open();
    if (auto* scroll = GetElement(ScrRect_Dialog_ScrollView).GetComponent<ScrollRect>()) scroll->SetNormalizedPosition({0, 0});
    ShowPage(0);
    SoundManager::Instance().PlaySound(OpenSound);
}

void TutorialDialog::ShowPage(int page) {
    if (page < 0 || page >= int(pages.size())) return;
    nowPageNum = page;
    const int last = int(pages.size()) - 1;
    GetElement(Btn_Dialog_BtnNextPage).SetActive(page < last);
    GetElement(Btn_Dialog_BtnPreviousPage).SetActive(page > 0);
    const UIElementObject number = GetElement(TxtLabel_Dialog_TextPageNum);
    number.SetActive(last > 0);
    number.SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", page + 1}, {"MaxNum", last + 1}});
    GetElement(TxtLabel_popopnaSet_TextExplanation).SetMessageId(Accessor::TutorialHelpDialog[pages[size_t(page)].dialogId].text);
    // Stays set when the player turns back, so the ways out remain on earlier pages until Reset.
    if (page == last) isFinishedReading = true;
    // The way on stands where the answer will, or beside the way out for whoever may leave already.
    const bool asks = bool(answers.yes), canLeave = !asks && isFinishedReading && page < last;
    // These two buttons are not moved here, so they serve as fixed marks. With x at -100 and 100,
    // a lone button stands at 0. On page 1 of 3 with nothing asked, the next button is at 0 on the
    // first read; once leaving is allowed, close goes to -100 and next to 100.
    const Vector3 left = GetElement(Btn_Dialog_BtnLCancel).GetLocalPos(), right = GetElement(Btn_Dialog_BtnRDecide).GetLocalPos(),
                  middle = (left + right) * 0.5f;
    GetElement(Btn_Dialog_BtnCLOSURE).SetLocalPos(canLeave ? left : middle);
    GetElement(Btn_Dialog_BtnNextPage).SetLocalPos(asks || canLeave ? right : middle);
    for (uint64_t button : {Btn_Dialog_BtnCLOSURE, Btn_Dialog_BtnLCancel, Btn_Dialog_BtnRDecide}) {
        // With a question this holds for the two answer buttons, without one for the close button
        // alone.
        const bool belongs = (button == Btn_Dialog_BtnCLOSURE) != asks;
        GetElement(button).SetActive(belongs && isFinishedReading);
        GetElement(button).SetButtonInteractableEx(isFinishedReading);
    }
}

void TutorialDialog::TurnTo(int page) {
    // The first page's step back asks for -1 and is dropped here. `nowPageNum` is left alone, as
    // ShowPage sets it when the page is centered.
    if (centerOn && page >= 0 && page < int(pages.size())) centerOn->CenterOn(page, false);
}

void TutorialDialog::Answer(EventType answer) {
    if (!IsShow()) return;
    eventType = answer;
    Close();
}

void TutorialDialog::OnClosed() {
    if (!isVisible) return;  // it was forced to, and the next one may already be on its way
    // Taken out first because Reset empties `answers`. The callback runs last, when `pages` is
    // empty again, so it may itself call OpenPages without being turned away.
    const Answers told = std::move(answers);
    Reset();
    lastEventType = eventType;
    if (const auto& callback = eventType == EventType::Yes ? told.yes : told.no) callback();
}

void TutorialDialog::ForceClose() {
    // Emptied before Close, so that OnClosed finds no callback to run if it is called from there.
    // If it comes after Reset, `isVisible` is already false and it returns early.
    answers = {};
    if (IsShow()) {
        Close();
        SkipAnimation();
    }
    Reset();
}

void TutorialDialog::Reset() {
    // Makes picture requests still under way recognisable as outdated; without it they would count
    // down the `loading` of the next opening.
    ++opening;
    loading = 0;
    isVisible = isFinishedReading = false;
    pages.clear();
    answers = {};
    inputLock = nullptr;
}

}  // namespace Orvane::Tutorial
