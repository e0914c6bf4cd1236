#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/fields.h"
#include "engine/flow/sequence.h"

// The center server of one nation, and its pages.
struct DownloadServerInfo {
    std::int32_t nationID = 0;
    std::string centerServerIP;
    std::int32_t serverport = 0;
    std::int32_t nationName = 0; // a string id
    std::string noticePage;
    std::string guidePage;
    std::string termPage;
    std::string privacyPage;
    std::string supportMail;

    FIELDS(nationID, centerServerIP, serverport, nationName, noticePage, guidePage, termPage, privacyPage, supportMail)
};

// The server directory, which the start-up fills from two files on the content host.
namespace BMServerInfo {

// Which file is fetched depends on the patch-info row; without a row none is.
Sequence UpdateDownloadServerInfo();
Sequence UpdateDownloadDNSInfo();
// Tells that one of the two could not be fetched or read.
Stream<BMError> OnDownloadScriptFile();

std::vector<DownloadServerInfo>& centerInfo();
// The chosen group's center server, else that of the player's nation; none if the directory lacks that. Asking for a beta
// server that takes Korean players only moves the player to that nation and language.
std::optional<DownloadServerInfo> GetServerInfo();
// The nations that the player may choose from.
std::vector<DownloadServerInfo> GetNationServerList();

// Of GetServerInfo; empty without one.
std::string GetServerNoticePageInfo();
std::string GetServerGuidePageInfo();
std::string GetServerTermPageInfo();
std::string GetServerPrivacyPageInfo();
std::string GetServerSupportMailInfo();

// The address to connect to in place of a host name; the name itself when there is none.
std::string GetIp(const std::string& adress);

} // namespace BMServerInfo
