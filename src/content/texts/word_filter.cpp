/*
 * Keeps each list of forbidden words as a tree of lower-case UTF-16 units, with a separate tree
 * for event words, and searches texts for them. Match walks a tree from the start of the text it
 * is given; Filter and HasSlang call it at one position after another to find words further in.
 * Filter masks what was matched and goes on behind it, while HasSlang stops at the first hit.
 */
#include "content/texts/word_filter.h"

#include "content/texts/slang_node.h"
#include "data/rules/events/event_lookups.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/core/text.h"

namespace BMString {

namespace {

using enum IMPL_SLANG_FILTER;

constexpr char16_t Heart = u'♥';

struct State {
    OrderedMap<IMPL_SLANG_FILTER, IMPL> tImpl; // a list is there once it has a word
    IMPL eventtImpl;
};
Managed<State> state;

// Unit for unit the same text, in lower case.
std::u16string Lowered(std::string_view text)
{
    // Filter depends on this: an index into the lowered text must mean the same unit in the
    // original.
    return ToUtf16(ToLower(text));
}

void AddWord(IMPL& list, std::string_view word)
{
    SlangNode* node = &list.root;
    // Words with the same beginning share its nodes, and adding a word twice changes nothing.
    for (const char16_t unit : Lowered(word))
        node = &node->AddChild(unit);
    node->SetLeafNode(true);
}

} // namespace

void AddSlang(std::string_view slang, IMPL_SLANG_FILTER enType)
{
    AddWord(state->tImpl[enType], slang);
}

void SetEventSlang()
{
    // Without this, words that have left the event list would still be masked.
    ClearEventSlang();
    for (const std::string& word : BMEvent::GetEventSlang())
        AddEventSlang(word);
}

void ClearEventSlang()
{
    SlangNode::DeleteLastNode(state->eventtImpl.root);
}

void AddEventSlang(std::string_view slang)
{
    AddWord(state->eventtImpl, slang);
}

bool IsPunctuation(char16_t c)
{
    return IMPL::s_Punctuations.find(c) != std::u16string_view::npos;
}

std::int32_t Match(std::u16string_view subSlang, const IMPL& hasSlang, IMPL_SLANG_FILTER enType)
{
    const bool isChat = enType == SLANG_FILTER_CHAT;
    const std::u16string_view fillers = isChat ? IMPL::s_Chat : IMPL::s_Punctuations;
    const auto length = static_cast<std::int32_t>(subSlang.size());

    const SlangNode* node = &hasSlang.root;
    std::int32_t longest = 0;
    bool hasLetter = false;
    for (std::int32_t i = 0; i < length; ++i) {
        const char16_t unit = subSlang[i];
        // With "bad" in the list, the chat text "b#a d" gives 5: the # is a filler, and the space
        // is passed over. A space at the very start isn't, so the gap before a word isn't taken
        // for part of it.
        if (isChat && i > 0 && unit == u' ')
            continue;

        const bool isFiller = fillers.find(unit) != fillers.npos;
        // The tree is asked before the fillers, so a punctuation mark that belongs to a listed
        // word counts as a letter of it. A filler without a child leaves the node where it is.
        if (const SlangNode* next = node->FindChild(unit))
            node = next;
        else if (!isFiller)
            return longest;
        hasLetter |= !isFiller;
        // A shorter word is kept if a longer one fails: with "bad" and "badge" listed, "badgx"
        // gives 3. Fillers right after a word count too, so "bad#" gives 4.
        if (node->IsLeafNode())
            longest = i + 1;
    }

    // Spaces between a word and the end of the text belong to the word.
    return hasLetter && node->IsLeafNode() ? length : longest;
}

std::string Filter(std::string_view original, const IMPL& hasSlang)
{
    const std::u16string text = ToUtf16(original);
    const std::u16string lower = Lowered(original);

    std::u16string masked;
    for (std::size_t i = 0; i < text.size();) {
        const std::size_t end = i + Match(std::u16string_view(lower).substr(i), hasSlang, SLANG_FILTER_CHAT);
        // No word starts here, so the unit is copied as it is. That moves i past end, and the loop
        // below does nothing.
        if (end == i)
            masked += text[i++];
        // Each unit becomes one heart, but spaces are dropped: "b a d" turns into three hearts.
        for (; i < end; ++i)
            if (text[i] != u' ')
                masked += Heart;
    }
    return ToUtf8(masked);
}

std::string Filter(std::string_view original)
{
    const IMPL* chat = state->tImpl.Find(SLANG_FILTER_CHAT);
    // Event words go first, so the chat list sees hearts in their place.
    return chat ? Filter(Filter(original, state->eventtImpl), *chat) : std::string(original);
}

bool HasSlang(std::string_view slang, IMPL_SLANG_FILTER enType)
{
    const IMPL* list = state->tImpl.Find(enType);
    // A list without words isn't there yet, and then even punctuation in a nickname is let
    // through.
    if (!list)
        return false;

    const std::u16string lower = Lowered(slang);
    // The text loses its first unit each round, so a word is found wherever it starts: "xbad"
    // matches "bad" in the second round.
    for (std::u16string_view rest = lower; !rest.empty(); rest.remove_prefix(1))
        if ((enType == SLANG_FILTER_NICKNAME && IsPunctuation(rest.front())) || Match(rest, *list, enType) > 0)
            return true;
    return false;
}

} // namespace BMString
