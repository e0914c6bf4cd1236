#pragma once

class Crypto;
class Message;

// Scrambles and compresses a finished message as its context asks, just before it leaves. Throws MessageError.
void EncodeBody(Message& msg, const Crypto& crypto);

// Undoes that on a message that has just arrived. Throws MessageError.
void DecodeBody(Message& msg, const Crypto& crypto);
