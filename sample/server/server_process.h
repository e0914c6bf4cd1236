#pragma once

#include <cstdint>
#include <string>

// The program sample_server, for the tests and measures that need a real process and real sockets. It has free ports and a
// fixed date, and is killed with this.
class ServerProcess {
public:
    // Waits until it listens. Throws if it ends instead.
    explicit ServerProcess(const std::string& worldFolder);
    ServerProcess(const ServerProcess&) = delete;
    ~ServerProcess();

    // Runs it to its end, as `./play days` does. False if it fails.
    static bool AddDays(const std::string& worldFolder, int days);

    std::uint16_t CenterPort() const { return centerPort; }

private:
    int processID = 0;
    std::uint16_t centerPort = 0;
};
