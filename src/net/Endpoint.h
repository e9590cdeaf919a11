// For the sources in net/api/: binds an endpoint's struct to its path and to its records.
#pragma once

#include "net/ApiCore.h"
#include "net/records/Notice.h"

namespace Orvane {

struct Endpoint {
    std::string_view path;
    std::string_view code;           // two digits for the family, two for the action
    bool appVersion = true;          // what its requests carry
    bool resVersion = true;
    bool auth = true;
    bool startsService = false;      // asks the built-in host, which names the others
    bool keepsAchievements = false;  // until the screen has shown what else came
    bool changesPlayer = true;       // its replies are applied by the rules of net/Reflection.cpp
    // What the client answers itself when no reply comes: the code that selects the dialog, and its texts.
    int32_t unknownControl = 10;
    int32_t timeoutControl = 11, timeoutTitle = 1202, timeoutText = 1203;
};

struct EndpointType {
    std::string_view name;
    Endpoint endpoint;
    const TypeInfo* response;
    ResponseCore* (*newResponse)();
    void (*deleteResponse)(ResponseCore* response);
    void (*showResponse)(ApiCore& api, ResponseCore* response);  // as its typed `response`
    const TypeInfo* request = nullptr;  // none when it has no fields of its own
    void* (*requestOf)(ApiCore& api) = nullptr;

    template <class Api>
    static constexpr EndpointType Of(std::string_view name, Endpoint endpoint) {
        using Response = typename Api::Response;
        EndpointType type{
            .name = name,
            .endpoint = endpoint,
            .response = &Described::Of<Response>::type,
            .newResponse = []() -> ResponseCore* { return new Response; },
            .deleteResponse = [](ResponseCore* response) { delete static_cast<Response*>(response); },
            .showResponse = [](ApiCore& api,
                               ResponseCore* response) { static_cast<Api&>(api).response = static_cast<Response*>(response); },
        };
        if constexpr (requires { typename Api::Request; }) {
            type.request = &Described::Of<typename Api::Request>::type;
            type.requestOf = [](ApiCore& api) -> void* { return &static_cast<Api&>(api).request; };
        }
        return type;
    }
};

// Defined by ENDPOINT, in any source file.
template <class Api>
const EndpointType& EndpointOf();
bool ListEndpoint(const EndpointType& type);
const std::vector<const EndpointType*>& ListEndpoints();  // all of them

// SECTION(ApiUserLogin, Replace, fields...): the request or a part of the reply. REPLY lists those parts, in the order
// in which they are applied to the player's data.
#define SECTION(Api, Part, ...) RECORD_DEFINE(Api::Part, void, false, __VA_ARGS__)
#define REPLY(Api, ...) RECORD_DEFINE(Api::Response, ResponseCore, false, __VA_ARGS__)
#define ENDPOINT(Api, ...)                                                                             \
    template <>                                                                                        \
    const EndpointType& EndpointOf<Api>() {                                                            \
        static constexpr EndpointType type = EndpointType::Of<Api>(#Api, Endpoint{__VA_ARGS__});       \
        return type;                                                                                   \
    }                                                                                                  \
    Api::Api() : ApiCore(EndpointOf<Api>()) {}                                                         \
    [[maybe_unused]] static const bool is##Api##Listed = ListEndpoint(EndpointOf<Api>());              \
    static_assert(true)

}  // namespace Orvane
