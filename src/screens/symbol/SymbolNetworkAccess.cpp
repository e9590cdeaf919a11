/*
 * Sends the requests that change symbols and turns each end into one callback. Send does the
 * common work and reports the finished request, or null if there is none. SendOrExplain adds the
 * error dialog and reduces the end to true or false. Creation uses Send directly, because its
 * caller wants the result code and explains refusals itself.
 */
#include "screens/symbol/SymbolNetworkAccess.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/DataUtility.h"
#include "net/NetworkManager.h"
#include "net/api/Symbol.h"

namespace Orvane::SymbolNetworkAccess {

template <class Api>
static void Send(typename Api::Request request, Owner owner, std::function<void(Api* done)> onFinish) {
    NetworkManager& network = Global::networkManager();
    // Looks only for requests of the same type, so a lock and a build can overlap. The callback
    // runs before this function returns, so callers must have set their state beforehand.
    if (network.HasRequestApi<Api>()) return onFinish(nullptr);
    Api api;
    api.request = std::move(request);
    // Both callbacks hold a copy of onFinish, as either may be the one that runs. The pointer is
    // to the network's own object and is meant for use during the call only.
    network.Connect(api, std::move(owner), [onFinish](Api& done) { onFinish(&done); }, [onFinish] { onFinish(nullptr); });
}

template <class Api>
static void SendOrExplain(typename Api::Request request, Owner owner, OnFinish onFinish) {
    Send<Api>(std::move(request), std::move(owner), [onFinish = std::move(onFinish)](Api* done) {
        // Null also counts as not done, but opens no dialog: there is no result to explain.
        const bool isDone = done && done->Result() == ApiCore::SUCCESS;
        if (done && !isDone) Global::dialogManger().OpenApiErrorDialog(*done, ErrorDialogType::ButtonOk);
        if (onFinish) onFinish(isDone);
    });
}

void ExecSymbolCreation(uint32_t symbolUid, Owner owner, std::function<void(int32_t result)> onFinish) {
    Send<ApiSymbolCreate>({int32_t(symbolUid)}, std::move(owner), [onFinish = std::move(onFinish)](ApiSymbolCreate* done) {
        // GivenUp stands in for the missing result, so the caller gets a single number in either
        // case.
        if (onFinish) onFinish(done ? done->Result() : GivenUp);
    });
}
void ExecSymbolBuild(int32_t serverId, bool overwritesBonus, Owner owner, OnFinish onFinish) {
    SendOrExplain<ApiSymbolBuild>({serverId, overwritesBonus, DataUtility::IsTutorial()}, std::move(owner), std::move(onFinish));
}
void ExecSymbolLock(int32_t serverId, bool isLock, Owner owner, OnFinish onFinish) {
    SendOrExplain<ApiSymbolLock>({serverId, isLock}, std::move(owner), std::move(onFinish));
}
void ExecSymbolDisassembly(List<int32_t> serverIds, Owner owner, OnFinish onFinish) {
    SendOrExplain<ApiSymbolDisassembly>({std::move(serverIds)}, std::move(owner), std::move(onFinish));
}
void ExecSymbolSale(List<int32_t> serverIds, Owner owner, OnFinish onFinish) {
    SendOrExplain<ApiSymbolSale>({std::move(serverIds)}, std::move(owner), std::move(onFinish));
}

}  // namespace Orvane::SymbolNetworkAccess
