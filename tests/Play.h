// A started client without a window, on the sample game, with a server of its own. Play it: tap what shows a
// text, let frames pass, look at what there is.
//
//     Play play;
//     play.Until([&] { return play.Shows("TAP TO START"); });
//     play.Tap("Retry");
#pragma once

#include "TestFolder.h"
#include "core/Client.h"
#include "sample/Server.h"

namespace Orvane {

class SceneObject;

class Play {
public:
    // Opens these scenes in place of the title. None: the game as players start it.
    explicit Play(const std::vector<std::string>& scenes = {});
    ~Play();

    void Frame(float seconds = 1 / 60.0f);
    void Frames(int count);  // without a look at what is still on its way
    // Lets frames pass, each with all replies that were on their way; answers whether it came true.
    bool Until(const std::function<bool()>& condition, int frames = 1000);
    void Reply();  // waits for the replies of all requests that have been sent

    bool Shows(std::string_view text) const { return FindText(text) != nullptr; }
    bool Tap(std::string_view text);  // presses where this text is seen

    TestFolder folder;
    Sample::Server server;
    std::unique_ptr<Client> client;

private:
    SceneObject* FindText(std::string_view text) const;
};

}  // namespace Orvane
