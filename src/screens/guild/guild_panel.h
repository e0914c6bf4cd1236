#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;

// Fills the bar and the label with the guild's experience within its level. At the last level the bar is full.
void ShowGuildExp(Link<Image> bar, Link<BCTMPro> label);

// A tab of the guild's scene, which shows and hides it. Its head has the guild's mark, name, level and experience; the template
// "common:GuildHeader" brings all of them.
class GuildPanel : public Component {
public:
    Link<Image> guildMarkImage, guildMarkColorIndexImage;
    Link<BCTMPro> guildLevelText;
    Link<Label> guildNameText;
    Link<BCTMPro> guildExpText;
    Link<Image> guildLevelProgress;
    FIELDS_OF(Component, guildMarkImage, guildMarkColorIndexImage, guildLevelText, guildNameText, guildExpText,
              guildLevelProgress)

    // The player has pressed the tab that is open. What the server has refused is asked for again.
    virtual void PressedAgain() {}

protected:
    // Derived panels wire their controls first, and then call this.
    void Start() override;
    void Shown() override;

    // What the panel tells of the guild, each time it is shown and whenever that changes. Here its head.
    virtual void DrawGuild();

    // Each time the tab is shown, the first time after Start. Here a tab asks the server for what it lists:
    //     query.Send(this, [&] { GameServer::GetGuildShopInfoReq(); }, [this] { ShowGoods(); });
    virtual void Opened() {}

private:
    bool hasStarted = false;
};
