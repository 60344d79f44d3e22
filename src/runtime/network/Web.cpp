#include "runtime/network/Web.h"

#include <algorithm>
#include <curl/curl.h>
#include <fmt/format.h>
#include <fstream>

#include "kit/Log.h"

namespace fs = std::filesystem;

namespace {

// A transfer without a time-out counts as dead after this time.
constexpr long SecondsToConnect = 60;  // a whole folder's files may connect at once, on a slow network
constexpr long SecondsOfSilence = 30;

// Connections and addresses are only kept for a short time, because they become useless when the phone changes its
// network or when the player has logged in to the network of a hotel.
constexpr long SecondsToKeepConnections = 10;
constexpr long SecondsToKeepAddresses = 10;

constexpr std::chrono::seconds LongestPause(1);  // after a longer one the game was in the background

bool IsSameHeader(std::string_view a, std::string_view b) {
    return a.size() == b.size() && curl_strnequal(a.data(), b.data(), a.size());
}

bool HasHeader(const WebHeaders& headers, std::string_view name) {
    return std::ranges::any_of(headers, [name](const auto& header) { return IsSameHeader(header.first, name); });
}

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(blanks);
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(blanks) + 1 - first);
}

// Whether the answer is labelled as a web page. Some servers label their JSON like that, too.
bool IsLabelledAsPage(const WebAnswer& answer) {
    constexpr std::string_view page = "text/html";
    return IsSameHeader(answer.Header("Content-Type").substr(0, page.size()), page);
}

WebFailure FailureOf(CURLcode result) {
    switch (result) {
        case CURLE_OK:
            return WebFailure::None;
        case CURLE_COULDNT_CONNECT:
            return WebFailure::Offline;
        case CURLE_OPERATION_TIMEDOUT:
            return WebFailure::TimedOut;
        case CURLE_COULDNT_RESOLVE_HOST:
        // Somebody else answers in the server's place, as in a hotel, or the phone's clock is years off.
        case CURLE_PEER_FAILED_VERIFICATION:
        case CURLE_SSL_CONNECT_ERROR:
            return WebFailure::UnknownHost;
        case CURLE_WRITE_ERROR:
            return WebFailure::NotSaved;
        default:
            return WebFailure::Other;
    }
}

}  // namespace

std::string_view WebAnswer::Header(std::string_view name) const {
    for (const auto& [key, value] : headers)
        if (IsSameHeader(key, name)) return value;
    return {};
}

bool WebAnswer::IsPage() const { return IsLabelledAsPage(*this) && Trimmed(body).starts_with('<'); }

struct WebExchange::State {
    State(WebRequest sent, Delegate<const WebAnswer&> onAnswer) : request(std::move(sent)), onAnswer(onAnswer) {}
    ~State() { Release(); }

    void Release();  // frees everything but the answer
    void Prepare();
    void Prolong(float seconds);
    void AddLine(const std::string& line) { lines = curl_slist_append(lines, line.c_str()); }
    fs::path PartFile() const { return fmt::format("{}.part{}", request.saveTo.string(), number); }
    bool IsGoingToFile();
    bool IsSurelyWhole() const;
    void Finish(CURLcode result);

    static std::size_t TakeHeader(char* data, std::size_t, std::size_t size, void* state);
    static std::size_t TakeBody(char* data, std::size_t, std::size_t size, void* state);

    WebRequest request;
    Delegate<const WebAnswer&> onAnswer;
    WebAnswer answer;
    bool isRunning = true;
    bool isAnswered = false;
    CURL* easy = curl_easy_init();
    CURLM* multi = nullptr;
    curl_slist* lines = nullptr;
    std::ofstream file;
    char reason[CURL_ERROR_SIZE] = {};

    static inline int lastNumber = 0;
    const int number = ++lastNumber;
};

void WebExchange::State::Release() {
    isRunning = false;
    if (!easy) return;
    file.close();
    std::error_code ignored;  // mostly there is no such file
    if (!request.saveTo.empty()) fs::remove(PartFile(), ignored);
    if (multi) curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(std::exchange(easy, nullptr));
    curl_slist_free_all(lines);
}

void WebExchange::State::Prepare() {
    curl_easy_setopt(easy, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, long(request.redirectLimit > 0));
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, long(request.redirectLimit));
    curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    // With HTTP/1.1, a connection that has gone dead is closed with the first request that gets no answer. With HTTP/2
    // it would stay open, and all later requests would be lost on it, too.
    curl_easy_setopt(easy, CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    curl_easy_setopt(easy, CURLOPT_MAXAGE_CONN, SecondsToKeepConnections);
    curl_easy_setopt(easy, CURLOPT_DNS_CACHE_TIMEOUT, SecondsToKeepAddresses);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
    if (request.timeout <= 0) {
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, SecondsToConnect);
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, SecondsOfSilence);
    }
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, reason);
    curl_easy_setopt(easy, CURLOPT_PRIVATE, this);
    curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &TakeHeader);
    curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &TakeBody);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);

    if (!request.body.empty() || request.method == "POST") {
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.data());
        // Keeps libcurl from adding headers that the caller did not ask for.
        if (!HasHeader(request.headers, "Content-Type")) AddLine("Content-Type:");
        if (!HasHeader(request.headers, "Expect")) AddLine("Expect:");
        if (request.method != "POST") curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    } else if (request.method == "HEAD") {
        curl_easy_setopt(easy, CURLOPT_NOBODY, 1L);
    } else if (request.method != "GET") {
        curl_easy_setopt(easy, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    // If a connection that is used again breaks off, libcurl repeats the request by itself. Only GET and HEAD may be
    // repeated, so all others get a new connection.
    if (request.method != "GET" && request.method != "HEAD") curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, 1L);
    for (const auto& [name, value] : request.headers)
        AddLine(value.empty() ? name + ";" : fmt::format("{}: {}", name, value));
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, lines);
}

void WebExchange::State::Prolong(float seconds) {
    if (request.timeout <= 0) return;
    request.timeout += seconds;
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
}

std::size_t WebExchange::State::TakeHeader(char* data, std::size_t, std::size_t size, void* state) {
    WebAnswer& answer = static_cast<State*>(state)->answer;
    const std::string_view line(data, size);
    if (line.starts_with("HTTP/")) answer.headers.clear();  // the answer after a redirect
    if (const std::size_t colon = line.find(':'); colon != line.npos)
        answer.headers.emplace_back(line.substr(0, colon), Trimmed(line.substr(colon + 1)));
    return size;
}

// Only a good answer goes to the file. What a server sends with an error is for the caller.
bool WebExchange::State::IsGoingToFile() {
    if (request.saveTo.empty() || IsLabelledAsPage(answer)) return false;
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    if (status < 200 || status >= 300) return false;
    if (!file.is_open()) {
        std::error_code ignored;  // if this fails, opening the file fails, too
        fs::create_directories(request.saveTo.parent_path(), ignored);
        file.open(PartFile(), std::ios::binary);
    }
    return true;
}

std::size_t WebExchange::State::TakeBody(char* data, std::size_t, std::size_t size, void* state) {
    State& self = *static_cast<State*>(state);
    if (!self.IsGoingToFile())
        self.answer.body.append(data, size);
    else if (!self.file.write(data, std::streamsize(size)))
        return CURL_WRITEFUNC_ERROR;
    return size;
}

// If the server does not say how long its answer is, one that breaks off looks like a whole one.
bool WebExchange::State::IsSurelyWhole() const {
    curl_off_t size = -1;
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    return size >= 0 || !answer.Header("Transfer-Encoding").empty();
}

void WebExchange::State::Finish(CURLcode result) {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    answer.status = int(status);
    answer.failure = FailureOf(result);
    answer.reason = result == CURLE_OK ? "" : *reason ? reason : curl_easy_strerror(result);
    if (!request.saveTo.empty() && answer.IsGood() && (IsLabelledAsPage(answer) || !IsSurelyWhole())) {
        answer.reason = IsLabelledAsPage(answer) ? "A page came in place of the file" : "The file may have broken off";
        answer.failure = WebFailure::NotSaved;
    }
    if (answer.failure != WebFailure::None || !IsGoingToFile()) return;

    file.close();
    std::error_code error;
    if (!file.fail()) fs::rename(PartFile(), request.saveTo, error);
    if (!file.fail() && !error) return;
    answer.failure = WebFailure::NotSaved;
    answer.reason = fmt::format("{} cannot be written", request.saveTo.string());
}

bool WebExchange::IsRunning() const { return state && state->isRunning; }

float WebExchange::Progress() const {
    if (!IsRunning()) return 1;
    curl_off_t size = 0, received = 0;
    curl_easy_getinfo(state->easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    curl_easy_getinfo(state->easy, CURLINFO_SIZE_DOWNLOAD_T, &received);
    return size > 0 ? std::min(1.f, float(received) / float(size)) : 0;
}

void WebExchange::Cancel() {
    if (state) state->isRunning = false;
}

Until WebExchange::Answered() const {
    return Until([exchange = *this] { return !exchange.IsRunning(); });
}

const WebAnswer& WebExchange::Answer() const {
    static const WebAnswer none{
        .failure = WebFailure::Other, .reason = "There is no answer", .headers = {}, .body = {}};
    return state && state->isAnswered ? state->answer : none;
}

Web::Web() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
}

Web::~Web() {
    for (const auto* exchanges : {&running, &finished})
        for (const auto& exchange : *exchanges) exchange->Release();
    curl_multi_cleanup(multi);
    curl_global_cleanup();
}

WebExchange Web::Send(WebRequest request, Delegate<const WebAnswer&> onAnswer) {
    const auto exchange = std::make_shared<State>(std::move(request), std::move(onAnswer));
    const bool hasLineBreak = std::ranges::any_of(exchange->request.headers, [](const auto& header) {
        return (header.first + header.second).find_first_of("\r\n") != std::string::npos;
    });
    if (hasLineBreak) {
        exchange->answer.failure = WebFailure::Other;
        exchange->answer.reason = "A header with a line break is not sent";
        finished.push_back(exchange);
        return WebExchange(exchange);
    }
    exchange->Prepare();
    exchange->multi = multi;
    curl_multi_add_handle(multi, exchange->easy);
    running.push_back(exchange);
    return WebExchange(exchange);
}

void Web::Poll() {
    std::erase_if(running, [](const auto& exchange) {
        if (!exchange->isRunning) exchange->Release();
        return !exchange->isRunning;
    });
    // An answer that came while nobody polled is not too late, so the requests get that much more time.
    const auto now = std::chrono::steady_clock::now();
    if (const std::chrono::duration<float> missed = now - std::exchange(lastPoll, now); missed > LongestPause)
        for (const auto& exchange : running) exchange->Prolong(missed.count());
    if (!running.empty()) {
        int left = 0;
        curl_multi_perform(multi, &left);
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            if (message->msg != CURLMSG_DONE) continue;
            const auto place = std::ranges::find(running, message->easy_handle, &State::easy);
            (*place)->Finish(message->data.result);
            finished.push_back(std::move(*place));
            running.erase(place);
        }
    }
    // The callbacks may send, cancel or poll again.
    for (const auto& exchange : std::exchange(finished, {})) {
        exchange->isAnswered = exchange->isRunning;
        exchange->Release();
        if (!exchange->isAnswered) continue;
        try {
            exchange->onAnswer(exchange->answer);
        } catch (const std::exception& failure) {
            const std::string_view url = exchange->request.url;  // what follows "?" may be secret
            LogError(fmt::format("The answer from {} could not be handled: {}", url.substr(0, url.find('?')),
                                 failure.what()));
        }
    }
}
