#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Question.h"
#include "server/client/HttpRequest.h"
#include "server/client/HttpResponse.h"

// For developers. As long as it lives, it answers all requests about one thing, such as the repetition of a live event,
// in place of the game server. Each answer takes a moment, and some are failures.
//
//     std::optional<AnswerScript> mock;  // a developers' command fills and empties it
//     mock.emplace(data.eventRepetitionUuId, {{"/leaderboard/", {*this, &Archery::MadeUpBoard}}});
class AnswerScript : public Living {
  public:
    struct Line {
        std::string path;                                    // or a part of it; the first line that matches counts
        Question<std::string, const HttpRequest<>&> answer;  // JSON
    };
    AnswerScript(std::string about, std::vector<Line> lines, float successRate = 0.8f, int failure = 400);

    // Returns false if no line matches.
    bool TryAnswer(const HttpRequest<>& request, const Delegate<const HttpResponse<>&>& onAnswer);

  private:
    const std::string about;
    const std::vector<Line> lines;
    const float successRate;
    const int failure;  // the status of failed answers; 503 stands for no connection
};
