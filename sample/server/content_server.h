#pragma once

#include "engine/platform/slow_line.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// Serves the files of a folder over plain http on the loopback address, on a thread of its own. Tests make it misbehave.
class ContentServer {
public:
    enum class Fault {
        NotFound,    // status 404
        ServerError, // status 500
        Stall,       // half of the file, then silence
        Cut,         // half of the file, then the connection ends
        TooShort,    // a faultless answer with half of the file
        Garbled,     // a faultless answer with one byte changed
    };

    static constexpr std::uint16_t AnyPort = 0;
    static constexpr int Always = -1;

    // Throws std::system_error when the port is taken.
    explicit ContentServer(std::string folder, std::uint16_t port = AnyPort);
    ~ContentServer();

    // Such as "http://127.0.0.1:47810".
    std::string Address() const;

    // Paths begin with "/". What is put takes the place of the folder's file.
    void Put(const std::string& path, std::string content);
    void Inject(const std::string& path, Fault fault, int times = Always);
    void ClearFaults();
    void SetLine(const SlowLine& value);

    // The paths that were asked for since KeepRequests, in order.
    void KeepRequests();
    std::vector<std::string> Requests() const;
    std::size_t BytesSent() const;

private:
    struct Site;
    class Connection;

    std::unique_ptr<Site> site;
};
