#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct BRServerGroupInfo;
struct CenterserverGroupInfo;
struct DownloadServerInfo;

// In the player's language; empty if the server has sent no text id.
std::string GroupName(const BRServerGroupInfo& group);

// One nation of the server-select popup.
class ServerContry : public Component {
public:
    Link<Image> chapterImg;
    Link<BCTMPro> chapterName;
    Link<SceneObject> selectObject;
    FIELDS_OF(Component, chapterImg, chapterName, selectObject)

    void SetNation(std::int32_t index, const DownloadServerInfo& nation);
    // Marks the row if its nation is the player's.
    void SetSelect();

private:
    std::int32_t contryID = -1;
};

// One server group of that popup, coloured by its load, with the player's account in it.
class ServerGroupUIBar : public Component {
public:
    Link<Image> chapterImg, icon;
    Link<BCTMPro> serverName, serverLoad;
    Link<SceneObject> selectObject;
    Link<SceneObject> accountInfo, noneAccount;
    Link<Image> accountUnit;
    Link<BCTMPro> level;
    Link<Label> userName;
    FIELDS_OF(Component, chapterImg, icon, serverName, serverLoad, selectObject, accountInfo, noneAccount, accountUnit, level,
              userName)

    void SetServerGroup(std::int32_t index, const CenterserverGroupInfo& group);
};
