#include "server/client/AnswerScript.h"

#include <algorithm>

#include "foundation/base/TimeScheduler.h"
#include "kit/Random.h"
#include "server/client/BrisquelServerCommunicationService.h"

AnswerScript::AnswerScript(std::string about, std::vector<Line> lines, float successRate, int failure)
    : about(std::move(about)), lines(std::move(lines)), successRate(successRate), failure(failure) {
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().AnswerBy(*this);
}

bool AnswerScript::TryAnswer(const HttpRequest<>& request, const Delegate<const HttpResponse<>&>& onAnswer) {
    const auto fits = [&request](const Line& line) { return request.path.find(line.path) != std::string::npos; };
    const auto line = std::ranges::find_if(lines, fits);
    const bool isAbout = request.path.find(about) != std::string::npos || request.body.find(about) != std::string::npos;
    if (line == lines.end() || !isAbout) return false;

    Random& chance = Random::Shared();
    const bool succeeds = chance.Unit() < successRate;
    // Every request gets an answer, even if the script is removed meanwhile.
    const auto answer = [script = Ref(*this), request, onAnswer, answer = line->answer, succeeds, failure = failure] {
        onAnswer(script && succeeds ? HttpResponse<>(200, answer(request))
                                    : HttpResponse<>(failure, "MockServer here, Request failed, for whatever reason"));
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(
        chance.Range(0.2f, 0.7f), {ServiceLocator::Find<BrisquelServerCommunicationService>(), answer});
    return true;
}
