#pragma once

#include <string_view>

// Remembers from run to run which levels were played as a challenge, each under a key of its own.
class ChallengeRecord {
  public:
    virtual ~ChallengeRecord() = default;

    virtual bool IsPlayed(std::string_view key) const = 0;
    virtual void SetPlayed(std::string_view key) = 0;
};
