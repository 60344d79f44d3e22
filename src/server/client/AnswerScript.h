#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Question.h"
#include "server/client/HttpRequest.h"
#include "server/client/HttpResponse.h"

// For those who make the game: for as long as it lives it answers in place of the game server whatever is asked about
// one thing, such as the repetition of a live event. Each answer takes a moment, and some are failures.
//
//     std::optional<AnswerScript> mock;  // a developers' command fills and empties it
//     mock.emplace(data.eventRepetitionUuId, {{"/leaderboard/", {*this, &Archery::MadeUpBoard}}});
class AnswerScript : public Living {
  public:
    struct Line {
        std::string path;                                    // or a part of it; the first line that fits counts
        Question<std::string, const HttpRequest<>&> answer;  // JSON
    };
    AnswerScript(std::string about, std::vector<Line> lines, float successRate = 0.8f, int failure = 400);

    // False for what it does not know.
    bool TryAnswer(const HttpRequest<>& request, const Delegate<const HttpResponse<>&>& onAnswer);

  private:
    const std::string about;
    const std::vector<Line> lines;
    const float successRate;
    const int failure;  // the status of all others; 503 is for no connection
};
