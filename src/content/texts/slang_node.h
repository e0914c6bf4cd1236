#pragma once

#include <map>
#include <string_view>

// A node in a tree of forbidden words. The path from the root to a leaf spells a word, in UTF-16 units.
class SlangNode {
public:
    // The child for that character, made if it is missing.
    SlangNode& AddChild(char16_t chWord) { return children[chWord]; }

    // Null if there is none.
    const SlangNode* FindChild(char16_t chWord) const
    {
        const auto found = children.find(chWord);
        return found == children.end() ? nullptr : &found->second;
    }

    // A leaf may have children too: one word can be the beginning of another.
    bool IsLeafNode() const { return leafNode; }
    void SetLeafNode(bool leaf) { leafNode = leaf; }

    // Removes all below the node. Its own mark stays.
    static bool DeleteLastNode(SlangNode& node)
    {
        node.children.clear();
        return true;
    }

private:
    std::map<char16_t, SlangNode> children;
    bool leafNode = false;
};

// One list of forbidden words.
struct IMPL {
    // What may stand between the letters of a word without hiding it: in a name, and in a chat line.
    static constexpr std::u16string_view s_Punctuations = uR"x( `~!@#$%^&*()-_=+\|[{]};:'",<.>/?)x";
    static constexpr std::u16string_view s_Chat = uR"x(#%\'")x";

    SlangNode root;
};
