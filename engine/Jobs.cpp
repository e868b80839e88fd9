/*
 * Runs numbered jobs in forked children, at most one per core at a time, and gathers their
 * verdicts and texts. DoAll starts children while a core is free, then waits for one to end before
 * it starts another. Do is the whole life of a child, and TakeText reads the child's memory file
 * back in the parent.
 */
#include "engine/Jobs.h"

#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <iostream>
#include <map>
#include <thread>

[[noreturn]] static void Do(const std::function<bool(size_t)>& job, size_t number, int said) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);            // nobody is left to hear it
    constexpr rlimit SECONDS{300, 300};          // of work: who takes longer goes round in circles
    setrlimit(RLIMIT_CPU, &SECONDS);
    dup2(said, STDOUT_FILENO);
    // Both streams share one position in the file, so neither writes over the other.
    dup2(said, STDERR_FILENO);
    bool isRight = job(number);
    std::cout.flush();
    std::fflush(nullptr);
    // Leaves without the exit handlers and static destructors copied from the parent. It flushes
    // nothing either, hence the flushes before it.
    _exit(isRight ? 0 : 1);
}

static std::string TakeText(int file) {
    std::string text(size_t(lseek(file, 0, SEEK_END)), 0);
    if (pread(file, text.data(), text.size(), 0) < 0) text.clear();
    close(file);
    return text;
}

std::vector<Job> Job::DoAll(size_t count, const std::function<bool(size_t)>& job) {
    std::vector<Job> jobs(count);
    std::map<pid_t, std::pair<size_t, int>> running;  // number, and the file that keeps what it says
    size_t cores = std::max(1u, std::thread::hardware_concurrency()), next = 0;
    // What is still buffered here would be copied by fork and written again by the children.
    std::cout.flush();
    while (next < count || !running.empty()) {
        if (next < count && running.size() < cores) {
            int said = memfd_create("said", MFD_CLOEXEC);
            pid_t child = said < 0 ? -1 : fork();
            if (child == 0) Do(job, next, said);
            if (child < 0) throw std::runtime_error(std::string("no process can be started: ") + std::strerror(errno));
            running[child] = {next++, said};
            continue;
        }
        int status = 0;
        auto ended = running.find(wait(&status));
        if (ended == running.end()) continue;
        auto [number, said] = ended->second;
        running.erase(ended);
        // Filed by number, so the results keep the order of the jobs, whichever ends first.
        jobs[number] = {status == 0, TakeText(said)};
        if (WIFSIGNALED(status)) jobs[number].said += std::string("crashed: ") + strsignal(WTERMSIG(status)) + "\n";
    }
    return jobs;
}
