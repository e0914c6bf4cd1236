#pragma once

#include "engine/flow/stream.h"
#include "engine/platform/slow_line.h"
#include "engine/platform/web_result.h"

#include <atomic>
#include <memory>

class Texture;

// Requests over http and https, any number side by side. Certificates are checked, plain http is logged once, and an address
// without a scheme is https. A request begins when its stream is subscribed to and is cancelled when that subscription ends;
// otherwise it gives exactly one result, in a later frame. Nothing is retried here.
namespace WebRequest {

// The body is written into the file as it arrives; after a failure the file holds what had come. A body of more than
// `longest` bytes fails. While `yields` is true, it rests as long as other requests are under way.
Stream<WebResult> GetFile(std::string url, std::string file, std::int64_t longest,
                          std::shared_ptr<const std::atomic<bool>> yields = nullptr);
Stream<WebResult> GetText(std::string url);
// None after a failure, and for data that is no picture.
Stream<Ref<Texture>> GetPicture(std::string url);

// Whether the device is on a network that could lead to this address.
bool IsReachable(const std::string& url);

// For tests and tools: from now on this gives the body for each address, or none for status 404, and nothing leaves the program.
void SetStandIn(std::function<std::optional<std::string>(const std::string& url)> serve);
// And its answers come over this line.
void SetStandInLine(const SlowLine& line);

// How long a server may be silent before its request fails; 20 seconds unless it is set.
void SetStallLimit(double seconds);

} // namespace WebRequest
