#pragma once

#include <csignal>
#include <sys/resource.h>

// While this object exists, no file can grow longer than `longest` bytes. By default nothing can be written.
class FullDisk {
  public:
    explicit FullDisk(rlim_t longest = 1) {
        getrlimit(RLIMIT_FSIZE, &usual);
        const rlimit full{longest, usual.rlim_max};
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
