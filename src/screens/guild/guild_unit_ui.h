#pragma once

#include "base/records/fwd.h"
#include "engine/scene/component.h"

class Button;
class DungeonSearchUnitCanvas;
class Label;

// A member in the hall: his figure with his name, and a bubble in which he says his comment. The player's own stays up, and
// leads to a new comment.
class GuildUnitUI : public Component {
public:
    Link<SceneObject> words; // his name and his bubble, which no other figure covers
    Link<SceneObject> guildMasterTitle;
    Link<SceneObject> namePlate; // comes when the figure stands
    Link<Label> nickName;
    Link<DungeonSearchUnitCanvas> unitInfo;
    Link<Label> ChatUI;
    Link<Button> changeChatBtn;
    Link<SceneObject> chatChatImg;
    FIELDS_OF(Component, words, guildMasterTitle, namePlate, nickName, unitInfo, ChatUI, changeChatBtn, chatChatImg)

    Ref<BRGuildMember> guildMember;

    void Init(const Ref<BRGuildMember>& info);
    // Shows the player's own bubble, and hides that of another, who may have been cut short.
    void ShowMyUnit();
    bool HasSpeech() const;
    Sequence PlaySpeech();

protected:
    void Start() override;

private:
    void ShowComment(const BRGuildMember& member);
    void PlayEntry();
    bool IsOwn() const;
};
