#pragma once

#include "engine/core/enum.h"

struct IMPL;

// The nickname list also holds for the names of guilds.
ENUM(IMPL_SLANG_FILTER, SLANG_FILTER_CHAT = 0, SLANG_FILTER_NICKNAME = 1, NUM_OF_SLANG_FILETER = 2)

// Forbidden words: masked in chat, refused in names. Case doesn't matter.
namespace BMString {

void AddSlang(std::string_view slang, IMPL_SLANG_FILTER enType);

// The words that the server's event list forbids in chat. SetEventSlang takes them anew from that list.
void SetEventSlang();
void ClearEventSlang();
void AddEventSlang(std::string_view slang);

bool IsPunctuation(char16_t c);

// A chat line with hearts in place of event words and listed words. Unchanged until the chat list is loaded.
std::string Filter(std::string_view original);
std::string Filter(std::string_view original, const IMPL& hasSlang);

// How many units at the start of a lower-case text make up a listed word, the longest one; 0 if none do.
std::int32_t Match(std::u16string_view subSlang, const IMPL& hasSlang, IMPL_SLANG_FILTER enType);

// Whether the text holds a word of that list. In a nickname every space and punctuation mark counts as one.
bool HasSlang(std::string_view slang, IMPL_SLANG_FILTER enType);

} // namespace BMString
