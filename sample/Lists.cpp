// What the lists of what a player owns ask for.
#include "net/api/Character.h"
#include "net/api/Symbol.h"
#include "net/api/Zenbel.h"
#include "sample/Game.h"
#include "sample/Zenbel.h"

namespace Orvane::Sample {

// What has been seen is no longer new.
static const Feature lists([](Game& game) {
    game.On<ApiCharacterAlreadyread>(
        [](Player* player, const ApiCharacterAlreadyread::Request& request, ApiCharacterAlreadyread::Response& reply) {
            // Marked present before the loop, so a request without ids still answers with an empty
            // list.
            reply.update.present = reply.update.character_list.present = true;
            for (int32_t id : request.target_user_character_ids) {
                auto unit = std::ranges::find(player->state.char_list, id, &NwoCharacter::id);
                // An id listed twice is refused at its second turn, because the first has already
                // cleared is_new.
                if (unit == player->state.char_list.end() || !unit->is_new) throw Refusal{ApiCore::ERROR_VALIDATION};
                unit->is_new = false;
                // Copied after the flag is cleared, so the client gets the unit as already seen.
                reply.update.character_list.push_back(*unit);
            }
        });
    game.On<ApiZenbelAlreadyread>([](Player* player, const ApiZenbelAlreadyread::Request& request, ApiZenbelAlreadyread::Response& reply) {
        reply.update.present = reply.update.zenbel_list.present = true;
        for (const uint32_t id : request.target_zenbel_ids) {
            // This handler does not test is_new itself, unlike those for characters and symbols.
            NwoZenbel& zenbel = FindZenbel(*player, id);
            zenbel.is_new = false;
            reply.update.zenbel_list.push_back(zenbel);
        }
    });
    game.On<ApiSymbolConfirmed>([](Player* player, const ApiSymbolConfirmed::Request& request, ApiSymbolConfirmed::Response& reply) {
        for (int32_t id : request.user_symbol_ids) {
            auto symbol = std::ranges::find(player->state.symbol_list, id, &NwoSymbol::user_symbol_id);
            if (symbol == player->state.symbol_list.end() || !symbol->is_new) throw Refusal{ApiCore::ERROR_VALIDATION};
            symbol->is_new = false;
        }
        // Symbols answer through replace with the whole list, where the other two send only the
        // changed entries through update. The copy has to follow the loop to carry the cleared
        // flags.
        reply.replace.present = true;
        reply.replace.symbol_list = player->state.symbol_list;
    });
});

}  // namespace Orvane::Sample
