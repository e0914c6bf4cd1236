#pragma once

#include "engine/core/log.h"

// Takes the log's place while it lives.
class LogWatch {
public:
    explicit LogWatch(Log::Sink sink) : before(Log::SetSink(std::move(sink))) {}
    LogWatch(const LogWatch&) = delete;
    ~LogWatch() { Log::SetSink(std::move(before)); }

private:
    Log::Sink before;
};
