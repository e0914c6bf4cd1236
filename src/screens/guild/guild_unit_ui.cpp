/*
 * Draws one member on his stand and plays his speech. Init sets the texts, hides the name plate
 * and the bubble and starts loading the figure; when that is done the entry animation plays, and
 * its end brings the name plate. The bubble is left to ShowMyUnit and PlaySpeech, which the hall's
 * manager calls.
 */
#include "screens/guild/guild_unit_ui.h"

#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "data/rules/items/common_item_info.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "net/game_server/guild_members.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"
#include "widgets/social/chat_lines.h"

COMPONENT(GuildUnitUI)

namespace {

constexpr double SecondsPerCharacter = 0.05;
constexpr double SecondsToRead = 4;
constexpr double FadeSeconds = 0.5;

} // namespace

void GuildUnitUI::Start()
{
    changeChatBtn->OnPress().Subscribe(this, [] { BMPopupBox::ShowPopupBox(Ref<PBGuildChangeText>::Make()); });
    GameServer::OnChangeGuildMemberCommentAck().Subscribe(this, [this] {
        if (IsOwn())
            ShowComment(*BMUserInfo::State().GuildMember);
    });
}

void GuildUnitUI::Init(const Ref<BRGuildMember>& info)
{
    guildMember = info;
    namePlate->Show(false);
    nickName->SetText(info->NickName);
    ShowComment(*info);
    changeChatBtn->SetUsable(IsOwn());
    chatChatImg->Show(IsOwn());
    changeChatBtn->Object()->Show(false);

    DungeonSearchUnitCanvas::Items look;
    if (info->SkinID > 0)
        look = {CommonItemInfo::GetCopyInfo(info->SkinID)};
    unitInfo->InstantiateUnitSDPrefabAsync(info->TitleUnitID, look, [this] {
        unitInfo->Object()->Show(true);
        PlayEntry();
    });
}

// However many lines he has typed, they keep to one bubble.
void GuildUnitUI::ShowComment(const BRGuildMember& member)
{
    ChatUI->SetText(ChatLines::Message(member.Comment));
}

void GuildUnitUI::ShowMyUnit()
{
    changeChatBtn->Object()->Show(IsOwn());
}

bool GuildUnitUI::HasSpeech() const
{
    return !ChatUI->Text().empty();
}

Sequence GuildUnitUI::PlaySpeech()
{
    // The player's own bubble stays up, so there is nothing to type out or fade.
    if (IsOwn())
        co_return;
    const auto bubble = changeChatBtn->Object();
    const auto group = bubble->Get<CanvasGroup>();
    const int characters = ChatUI->CharacterCount();
    // 40 characters take 2 seconds; the text then stands for 4 more and fades in 0.5, so the whole
    // speech lasts 6.5.
    const double typingSeconds = characters * SecondsPerCharacter;
    // An earlier speech ended with a fade to 0, so the alpha has to be restored before the bubble
    // is shown.
    group->SetAlpha(1);
    bubble->Show(true);
    ChatUI->SetVisibleCharacters(0);
    Tweens::Reveal(ChatUI, characters, typingSeconds).SetEase(Ease::Linear);
    co_await Seconds(typingSeconds + SecondsToRead);
    co_await Tweens::Fade(group, 0, FadeSeconds);
}

void GuildUnitUI::PlayEntry()
{
    // The callback holds the figure and the plate instead of this, and does nothing if the figure
    // is gone when the animation ends.
    unitInfo->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [figure = unitInfo, plate = namePlate] {
                                    if (!figure)
                                        return;
                                    plate->Show(true);
                                    figure->WaitAni();
                                }});
}

bool GuildUnitUI::IsOwn() const
{
    // Before Init there is no member, and the answer is no.
    return guildMember && guildMember->AccountID == BMUserInfo::State().AccountID;
}
