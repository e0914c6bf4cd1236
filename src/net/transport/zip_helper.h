#pragma once

#include <string>
#include <string_view>

class Message;

// Compression of message bodies, and of the large texts that the servers keep for the client.
namespace ZipHelper {

// A compressed body is its plain size as int32, then a zlib stream. An empty body stays as it is.
void CompressToMessage(Message& msg);

// Throws MessageError unless the stream is whole and gives exactly the size that it states.
void UncompressToMessage(Message& msg);

// Base64 of a zlib stream. Empty only if that stream is larger than a message: a failure, never to be stored or sent.
std::string CompressToString(std::string_view src);

// Throws if the text is not one that CompressToString makes.
std::string UncompressToString(std::string_view src);

} // namespace ZipHelper
