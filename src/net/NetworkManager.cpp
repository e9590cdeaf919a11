/*
 * Drives the queue frame by frame: Update advances only the first request, whose coroutine waits
 * for the connection and then routes the outcome. A success goes to the result function. A failure
 * gets a number and pauses the queue, then goes to the caller or to a dialog, whose answers end in
 * Retry or Resume. Because such answers can come late or twice, they are checked against the
 * failure's number and against the era, which Dispose raises.
 */
#include "net/NetworkManager.h"

#include "core/DialogManager.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "engine/Guard.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

void NetworkManager::Queue(std::shared_ptr<ApiCore> api, std::type_index kind, Owner owner, std::function<bool(ApiCore&)> onResult,
                           std::function<void()> onGivenUp) {
    auto request =
        std::make_shared<Request>(Request{std::move(api), kind, std::move(owner), std::move(onResult), std::move(onGivenUp), {}});
    request->era = era;
    // The coroutine keeps a reference to the Request, so it is made only when the record already
    // lies at its lasting address on the heap.
    request->flow = Run(*request);
    requests.push_back(std::move(request));
}

bool NetworkManager::HasRequest(std::type_index kind) const {
    // Route clears isWaiting before it calls the result function, which can therefore ask for the
    // same kind without finding its own request.
    return std::ranges::any_of(requests, [&](const RequestPointer& request) { return request->kind == kind && request->isWaiting; });
}

void NetworkManager::Dispose() {
    // Dialogs still open hold their requests, but with the old era their answers do nothing.
    // lastFailure is not reset, so that a number does not come twice.
    ++era;
    offeredVersions.clear();
    requests.clear();
    isPaused = false;
}

void NetworkManager::Update() {
    if (!isPaused && !requests.empty()) Advance(requests.front());
    if (visibleAction) visibleAction("NetworkManager", !requests.empty());
}

// Takes it by value: its own step may drop every other hold on it.
void NetworkManager::Advance(RequestPointer request) {
    bool isRunning = false;
    // When the step fails, isRunning stays false: the request leaves the queue and is given up
    // instead of blocking those behind it.
    bool isSound = Guarded("A request", [&] { isRunning = request->flow.Advance(); });
    if (isRunning) return;
    std::erase(requests, request);
    if (!isSound) GiveUp(*request);
}

// It is still the first of the queue while its result function runs.
Steps NetworkManager::Run(Request& request) {
    auto connecting = request.api->ConnectingCore();
    co_yield connecting;
    Route(request);
    // This extra step keeps a failed request in the queue, since Update does not advance it again
    // until the pause is lifted.
    co_yield nextFrame;
}

bool NetworkManager::CallResult(Request& request) {
    // True means that nothing is left to explain, so a failure left to an owner who is gone opens
    // no dialog.
    bool answer = true;
    if (request.owner.IsAlive()) Guarded("A request's result", [&] { answer = request.onResult(*request.api); });
    return answer;
}

void NetworkManager::Route(Request& request) {
    request.isWaiting = false;
    if (request.api->Result() == ApiCore::SUCCESS) {
        CallResult(request);
        const GlobalData& session = GlobalData::Instance();
        if (session.resVersionChange()) OpenDialogUpdateResourceVersion(session.new_res_version);
        return;
    }
    isPaused = true;
    const int failure = request.failure = ++lastFailure;
    const uint32_t code = uint32_t(request.api->Reply().control_code);
    const bool isLeftToCaller = code == WEBAPICONTROLCODE::ControlCodeCallErrorAction ||
                                code == WEBAPICONTROLCODE::ControlCodeCallErrorActionHideErrorCode ||
                                code == WEBAPICONTROLCODE::ControlCodeCallErrorActionShowErrorCode;
    // The order counts: the result function runs only when the code is left to the caller and the
    // table knows it. Its false leads on to the dialog below.
    if (isLeftToCaller && Accessor::WebApiControlCode.Find(code) && CallResult(request)) {
        if (lastFailure == failure) isPaused = false;
        return;
    }
    // The dialog's functions outlive this call and must share ownership, so the pointer is fetched
    // from the queue; the reference alone would not do.
    const auto found = std::ranges::find(requests, &request, &RequestPointer::get);
    if (found != requests.end()) OpenCommonErrorDialog(*found);  // else the result function has started the game anew
}

void NetworkManager::OpenCommonErrorDialog(const RequestPointer& request) {
    ApiCore& api = *request->api;
    DialogManager& dialogs = Global::dialogManger();
    const WEBAPICONTROLCODE* row = Accessor::WebApiControlCode.Find(uint32_t(api.Reply().control_code));
    // A code without a row, or a row with scene 0, leads to the title.
    const uint32_t nextSceneId = row && row->sceneId ? row->sceneId : SCENES::Title;
    const auto type = row ? ErrorDialogType(row->errorDialogType) : ErrorDialogType::ButtonDecide;
    auto resume = [this, request, failure = request->failure] { Resume(request, failure); };

    // Whoever gives up may lead elsewhere; the server has the last word.
    if (type == ErrorDialogType::ReturnToHomeNavi) {
        const bool isThere = nextSceneId == Global::sceneController().currentSceneId;
        if (!isThere) Global::UpdateDataByDateUpdate();
        resume();
        if (!isThere) ChangeScene(nextSceneId);
        return;
    }
    if (type != ErrorDialogType::ReturnToTitle) {
        dialogs.OpenApiErrorDialog(api, [this, request] { Retry(request); }, resume);
        return;
    }
    auto leave = [this, resume, nextSceneId](DialogButton) {
        resume();
        ChangeScene(nextSceneId);
    };
    const int32_t result = api.Result();
    if (result == ApiCore::ERROR_MAINTENANCE) {
        dialogs.OpenErrorDialog(ErrorDialogType::ButtonClose, api.ErrorTitle(), api.ErrorText(), Owner::Nobody(), {}, leave);
    } else if (result == ApiCore::ERROR_APPLI_VERSION) {
        std::string store = api.Name() == "ApiAppInit" ? api.GetOptionMessages(0) : "";
        if (store.empty()) store = GlobalData::Instance().weburl_store;
        auto openStore = [store, leave](DialogButton button) {
            // With an address, the scene changes only once the browser call reports back; any
            // other answer leaves at once.
            if (button != DialogButton::Positive || store.empty()) return leave(button);
            GeneralUtility::OpenBrowser(store, {}, [leave, button] { leave(button); });
        };
        dialogs.OpenErrorDialog(ErrorDialogType::GoToStore, api.ErrorTitle(), MessageManager::GetMessage(1210), Owner::Nobody(), {},
                                openStore, {result, std::string(api.ApiCode())});
    } else {
        dialogs.OpenErrorDialog(ErrorDialogType::ReturnToTitle, api.ErrorTitle(), api.ErrorText(), Owner::Nobody(), {}, leave,
                                {result, std::string(api.ApiCode()), api.responseCode});
    }
}

// Sends it again, before all others, with more time.
void NetworkManager::Retry(const RequestPointer& request) {
    if (request->era != era) return;
    ++request->api->retryCount;
    // Say failure 4 is retried: the closing dialog's Resume with 4 no longer matches 0 and gives
    // nothing up. If it has failed anew as 5, lastFailure differs as well and the pause stays.
    request->failure = 0;
    request->isWaiting = true;
    request->flow = Run(*request);
    // Taken out first, since the failed request is still in the queue and would otherwise stand
    // there twice.
    std::erase(requests, request);
    requests.push_front(request);
    isPaused = false;
    Advance(request);
}

// What a dialog does when it is answered and again when it has closed. By then the request may have been
// sent again, and may have failed anew: that failure has its own dialog, and the queue waits for that one.
void NetworkManager::Resume(const RequestPointer& request, int failure) {
    if (request->era != era) return;
    if (lastFailure == failure) isPaused = false;
    if (request->failure == failure) GiveUp(*request);
}

void NetworkManager::GiveUp(Request& request) {
    // The exchange empties the function, so giving up a second time does not call it again.
    auto onGivenUp = std::exchange(request.onGivenUp, {});
    if (request.owner.IsAlive()) Guarded("Giving up a request", onGivenUp);
}

void NetworkManager::ChangeScene(uint32_t sceneId) {
    // Without this, the requests of the next scene would wait behind a failure that is already
    // settled.
    isPaused = false;
    DialogManager::ChangeScene(sceneId);
}

void NetworkManager::OpenDialogUpdateResourceVersion(const std::string& version) {
    // Route comes here after each success while a new version waits; the set makes sure that the
    // player is asked once per version.
    if (!offeredVersions.insert(version).second) return;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonNextPrev, 1211, 1212, Owner::Nobody(),
                                                 [this](DialogButton button) {
                                                     if (button == DialogButton::Positive) ChangeScene(SCENES::Title);
                                                 });
}

std::string NetworkManager::CreateErrorCode(int32_t result, std::string_view apiCode, uint32_t sceneId) {
    // Result 12, code "0304" and scene 7 give "001203040007"; without a code the middle is "0000".
    return Format("{0:0000}{1}{2:0000}", {result, apiCode.empty() ? "0000" : apiCode, sceneId});
}

}  // namespace Orvane
