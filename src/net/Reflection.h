// What a successful reply changes in the player's data and in the session. The rules stand in the source
// file, by the names of the reply's fields: an endpoint whose reply uses those names needs no code.
#pragma once

#include "net/GlobalData.h"

namespace Orvane {

struct EndpointType;

// Applies the parts that came, in the order in which REPLY lists them.
void ReflectReply(const EndpointType& type, const ResponseCore& reply);

// For screens that apply what the rules leave to them.
namespace NetRefCharacter {
void InsertCharacter(const NwoCharacter& character);
void UpdateCharacter(const NwoCharacter& character);
void DeleteCharacter(const NwoCharacter& character);
void InsertCharacterBase(const NwoCharacterBase& base);
void UpdateCharacterBase(const NwoCharacterBase& base);
void InsertKnownCharacterId(uint32_t id);
}  // namespace NetRefCharacter

namespace NetRefSymbol {
void InsertSymbol(const NwoSymbol& symbol);
void UpdateSymbol(const NwoSymbol& symbol);
void DeleteSymbolList(const List<int32_t>& userSymbolIds);
void InsertKnownSymbolId(uint32_t id);
}  // namespace NetRefSymbol

namespace NetRefUserData {
void UpdateUserData(const NwoUser& user);
void UpdateTutorialProgress(int64_t key);
void UpdateTutorialProgress2(int64_t key);
}  // namespace NetRefUserData

namespace NetRefParty {
void UpdateParty(const NwoParty& party);
}

// The server tells each letter once, and it is read at home: until then the device keeps those of the session.
namespace NetRefLoginMessage {
void SaveLoginMessageList();
}

namespace NetRefCashPurchase {
void ReplaceCashPurchaseList(const List<NwoCashPurchase>& offers, bool isPackage);
}

}  // namespace Orvane
