#include "sample/server/content_server.h"

#include <asio/error.hpp>
#include <fmt/format.h>

#include <unistd.h>

#include <system_error>

namespace {

// sample/settings.json and the sample's patch-info files name it too.
constexpr std::uint16_t ContentPort = 47810;

} // namespace

int main(int count, char** arguments)
{
    if (count != 2) {
        fmt::print(stderr, "usage: sample_server CDN_FOLDER\n");
        return 2;
    }

    try {
        const ContentServer server(arguments[1], ContentPort);
        while (true)
            pause();
    } catch (const std::system_error& error) {
        // Another sample server is running already, and serves as well.
        if (error.code() == asio::error::address_in_use)
            return 0;
        fmt::print(stderr, "sample_server: {}\n", error.what());
        return 1;
    }
}
