// What changes symbols on the server. The end is told once, in whatever way it came; the player's data is then up to date.
// While a request is under way, another one of its kind ends at once, so that no touch too many pays twice.
#pragma once

#include "core/Record.h"
#include "engine/Object.h"

namespace Orvane::SymbolNetworkAccess {

using OnFinish = std::function<void(bool isDone)>;  // a refusal has been explained already

constexpr int32_t GivenUp = -1;  // not sent, or the queue has dealt with the failure
void ExecSymbolCreation(uint32_t symbolUid, Owner owner, std::function<void(int32_t result)> onFinish);  // explains nothing
void ExecSymbolBuild(int32_t serverId, bool overwritesBonus, Owner owner, OnFinish onFinish);
void ExecSymbolLock(int32_t serverId, bool isLock, Owner owner, OnFinish onFinish);
void ExecSymbolDisassembly(List<int32_t> serverIds, Owner owner, OnFinish onFinish);
void ExecSymbolSale(List<int32_t> serverIds, Owner owner, OnFinish onFinish);

}  // namespace Orvane::SymbolNetworkAccess
