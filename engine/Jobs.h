// Work on all cores, each job in a process of its own: what crashes or leaves a mess behind spoils no other.
#pragma once
#include <functional>
#include <string>
#include <vector>

struct Job {
    bool isRight = false;                    // it returned true
    std::string said;                        // all that it wrote, and the last word of one that crashed
    static std::vector<Job> DoAll(size_t count, const std::function<bool(size_t)>& job);
};
