#pragma once

#include <csignal>
#include <sys/resource.h>

// Nothing can be written into files while it lives.
class FullDisk {
  public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &usual);
        const rlimit full{1, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &usual);
        std::signal(SIGXFSZ, formerHandler);
    }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit usual{};
    void (*formerHandler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};
