// Parties on their way to the server, which may take its time while screens come and go. What it has not answered yet counts
// before what it has, so nobody is shown an old party again, or sends it back:
//
//     edited->Apply(player.sentParties->Latest(index)->ConvertToServerData());         // a screen begins from it
//     player.sentParties->onAnswer.Add(this, [this](int index) { ShowParty(index); });  // and hears of the answer
//
//     auto answered = player.sentParties->Send(index, std::make_shared<Party>(*edited));  // call it at the answer, whatever that is
#pragma once

#include "engine/Event.h"

namespace Orvane::Data {

class Party;

class SentParties {
public:
    using Parties = std::vector<std::shared_ptr<Party>>;

    explicit SentParties(const Parties& stored) : stored(stored) {}

    std::shared_ptr<const Party> Latest(int index) const;  // as the player has left it; none outside
    std::function<void()> Send(int index, std::shared_ptr<Party> copy);
    Event<int> onAnswer;  // after what the answer has changed
    void Forget() { unanswered.clear(); }

    std::map<int, std::shared_ptr<Party>> unanswered;  // the last one that was sent, by its index

private:
    const Parties& stored;  // as the server has them
};

}  // namespace Orvane::Data
