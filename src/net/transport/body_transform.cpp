/*
 * Applies to a body what its context names, and takes it off again in the reverse order.
 */
#include "net/transport/body_transform.h"

#include "net/transport/crypto.h"
#include "net/transport/message.h"
#include "net/transport/zip_helper.h"

namespace {

bool IsScrambled(RmiContext context)
{
    return context == RmiContext::FastEncryp || context == RmiContext::FastEncrypCompress;
}

bool IsCompressed(RmiContext context)
{
    return context == RmiContext::ReliableCompress || context == RmiContext::FastEncrypCompress;
}

} // namespace

void EncodeBody(Message& msg, const Crypto& crypto)
{
    // Scrambling comes before compression, so the key sequence counts words of the uncompressed
    // body.
    if (IsScrambled(msg.RmiContextValue()))
        crypto.XOREncrypt(msg.Body());
    if (IsCompressed(msg.RmiContextValue()))
        ZipHelper::CompressToMessage(msg);
}

void DecodeBody(Message& msg, const Crypto& crypto)
{
    // A FastEncrypCompress message passes both tests. The keys fit only the uncompressed words, so
    // this step must come first.
    if (IsCompressed(msg.RmiContextValue()))
        ZipHelper::UncompressToMessage(msg);
    if (IsScrambled(msg.RmiContextValue()))
        crypto.XORDecrypt(msg.Body());
}
