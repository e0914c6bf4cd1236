#pragma once

#include "net/transport/message.h"

#include <optional>

// Cuts whole frames out of the bytes of one socket, in whatever pieces those arrive.
class FrameCutter {
public:
    void Append(std::string_view bytes);

    // None until the next frame is whole. Throws MessageError for a length that no frame can have; the stream is then lost.
    std::optional<Message> Next();

private:
    std::string buffer;
    std::size_t start = 0; // of what has not been handed out
};
