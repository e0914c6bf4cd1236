#pragma once

#include <cstdint>
#include <string>

// The one result of a web request.
struct WebResult {
    enum class Outcome {
        Success,
        NetworkError, // no connection, no answer, an answer cut short, or a file that could not be written to its end
        NotFound,     // the server has no such file
        ErrorStatus,  // its answer is another error
        NotMade,      // the request could not be made at all
    };

    Outcome outcome = Outcome::NotMade;
    std::string error;     // empty on success
    std::string body;      // unless it went into a file
    std::int64_t size = 0; // of the body
    std::uint32_t crc = 0; // its CRC-32

    bool Succeeded() const { return outcome == Outcome::Success; }
};
