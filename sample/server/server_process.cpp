/*
 * Runs sample_server as a child process, either for as long as this object lives or once to its
 * end. Both ways go through Start, which waits for the first line of output, and from that line
 * the constructor takes the port.
 */
#include "sample/server/server_process.h"

#include "engine/core/files.h"

#include <csignal>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

constexpr const char* FixedDate = "2026-06-10T12:00:00";

struct Started {
    pid_t id;
    std::string firstLine;
};

// It ends with this program at the latest.
Started Start(std::vector<std::string> words)
{
    words.insert(words.begin(), Files::ProgramFolder() + "/sample_server");
    // These point into words, which must not change from here on.
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);

    int output[2];
    // The pipe's own ends close when the program is executed; its copy on standard output stays.
    const pid_t id = pipe2(output, O_CLOEXEC) == 0 ? fork() : -1;
    if (id < 0)
        throw std::system_error(errno, std::generic_category(), "sample_server cannot be started");
    if (id == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(output[1], STDOUT_FILENO);
        execv(arguments.front(), arguments.data());
        _exit(1);
    }

    // While this end was open here, the read below would wait forever for a child that had died
    // silently.
    close(output[1]);
    std::string line;
    for (char letter = 0; read(output[0], &letter, 1) == 1 && letter != '\n';)
        line += letter;
    close(output[0]);
    return {id, line};
}

bool EndsWell(pid_t id)
{
    int status = 0;
    // A status of 0 means exit code 0 and no signal.
    return waitpid(id, &status, 0) == id && status == 0;
}

} // namespace

ServerProcess::ServerProcess(const std::string& worldFolder)
{
    const auto [id, line] = Start({worldFolder, "--port", "0", "--date", FixedDate});
    const auto port = ParseInt(Split(line, ' ').back());
    // A child that ends early leaves a line without a number; it is still waited for, so that no
    // zombie remains.
    if (!port) {
        EndsWell(id);
        throw std::runtime_error("sample_server has ended before it listened");
    }
    processID = id;
    centerPort = static_cast<std::uint16_t>(*port);
}

ServerProcess::~ServerProcess()
{
    kill(processID, SIGKILL);
    EndsWell(processID);
}

bool ServerProcess::AddDays(const std::string& worldFolder, int days)
{
    return EndsWell(Start({worldFolder, "--days", std::to_string(days), "--date", FixedDate}).id);
}
