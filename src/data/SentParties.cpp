/*
 * Hands out the party sent last until its answer comes, then the stored one.
 */
#include "data/SentParties.h"

#include "data/Party.h"

namespace Orvane::Data {

std::shared_ptr<const Party> SentParties::Latest(int index) const {
    const auto sent = unanswered.find(index);
    if (sent != unanswered.end()) return sent->second;
    return index >= 0 && size_t(index) < stored.size() ? stored[size_t(index)] : nullptr;
}

std::function<void()> SentParties::Send(int index, std::shared_ptr<Party> copy) {
    unanswered[index] = copy;
    return [this, index, sent = std::move(copy)] {
        // An older answer must not drop a newer party: if A and then B were sent, A's answer
        // leaves B.
        if (const auto last = unanswered.find(index); last != unanswered.end() && last->second == sent) unanswered.erase(last);
        onAnswer(index);
    };
}

}  // namespace Orvane::Data
