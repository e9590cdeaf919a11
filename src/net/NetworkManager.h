// The one way to the game server: requests go out strictly one after another.
//
//     Global::networkManager().Connect(api, this, [this](ApiHomeNotice& api) { … }, [this] { … });
//
// The first function runs when the request succeeded, and for failures whose control code leaves them to the
// caller (ask `api.Result()`). It may answer false to say that it has not explained the failure to the player.
// Then, and after all other failures, the queue opens the dialog that the reply's control code selects, which may
// send the request again. When it does not, the second function runs: give back there what waits for the answer,
// such as a lock or a timer. Nothing runs any more after a soft restart.
//
// What the player pays for belongs to nobody, so that whoever has left the screen hears of a refusal, too.
#pragma once

#include "core/Singleton.h"
#include "engine/Object.h"
#include "net/ApiCore.h"

namespace Orvane {

class NetworkManager : public Singleton<NetworkManager> {
public:
    template <class Api, class OnResult>
    void Connect(const Api& api, Owner owner, OnResult onResult, std::function<void()> onGivenUp = {}) {
        Queue(
            std::make_shared<Api>(api), typeid(Api), std::move(owner),
            [onResult = std::move(onResult)](ApiCore& done) mutable -> bool {
                if constexpr (std::is_same_v<bool, decltype(onResult(static_cast<Api&>(done)))>) {
                    return onResult(static_cast<Api&>(done));
                } else {
                    onResult(static_cast<Api&>(done));
                    return true;
                }
            },
            std::move(onGivenUp));
    }

    // One of this kind is waiting or running.
    template <class Api>
    bool HasRequestApi() const {
        return HasRequest(typeid(Api));
    }

    void Update();  // one step, each frame

    bool IsPauseState() const { return isPaused; }  // while a failure is dealt with
    void Dispose();

    // Told in every frame whether requests are waiting.
    std::function<void(const std::string& key, bool active)> visibleAction;

    static std::string CreateErrorCode(int32_t result, std::string_view apiCode, uint32_t sceneId);

private:
    struct Request {
        std::shared_ptr<ApiCore> api;
        std::type_index kind;
        Owner owner;
        std::function<bool(ApiCore&)> onResult;
        std::function<void()> onGivenUp;
        Steps flow;
        bool isWaiting = true;
        int failure = 0;  // the last one's number, until it is sent again
        int era = 0;      // a soft restart ends it
    };
    using RequestPointer = std::shared_ptr<Request>;

    void Queue(std::shared_ptr<ApiCore> api, std::type_index kind, Owner owner, std::function<bool(ApiCore&)> onResult,
               std::function<void()> onGivenUp);
    bool HasRequest(std::type_index kind) const;
    Steps Run(Request& request);
    void Advance(RequestPointer request);
    void Route(Request& request);
    bool CallResult(Request& request);
    void OpenCommonErrorDialog(const RequestPointer& request);
    void Retry(const RequestPointer& request);
    void Resume(const RequestPointer& request, int failure);
    void GiveUp(Request& request);
    void ChangeScene(uint32_t sceneId);
    void OpenDialogUpdateResourceVersion(const std::string& version);

    std::deque<RequestPointer> requests;
    bool isPaused = false;
    int lastFailure = 0;  // the one for which the queue is paused
    int era = 0;
    std::set<std::string> offeredVersions;
};

}  // namespace Orvane
