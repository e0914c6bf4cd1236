#pragma once

#include <string>
#include <vector>

class SampleServers;

// A line for each field in which the client's store differs from his account, as "path: the client's, the server's".
std::vector<std::string> StoreDifferences(SampleServers& servers);
