#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "kit/Ordered.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"

namespace {

struct Row {
    std::string id;
    int rank = 0;

    void Describe(Fields& field) {
        field("id", id);
        field("rank", rank);
    }
};
struct Board {
    OrderedMap<std::string, Row> top;
    std::vector<Row> rows;
    float share = 0;

    void Describe(Fields& field) {
        field("top", top);
        field("rows", rows);
        field("share", share);
    }
};

TEST(AnswerReadingTest, ReadsNumbersFromTextsAndTextsFromNumbers) {
    const struct {
        const char* answer;
        const char* read;
        bool isWhole = true;
    } cases[] = {
        {R"({"rows": [{"id": 12, "rank": "3"}, {"id": "a", "rank": 4}], "share": "0.5"})",
         R"({"top":{},"rows":[{"id":"12","rank":3},{"id":"a","rank":4}],"share":0.5})"},
        {R"({"top": {"a.b": {"id": 9007199254740993}, "a": {"rank": " 7 "}}})",
         R"({"top":{"a.b":{"id":"9007199254740993","rank":0},"a":{"id":"","rank":7}},"rows":[],"share":0.0})"},
        {R"({"rows": [{"id": 12, "rank": "first"}]})", R"({"top":{},"rows":[{"id":"12","rank":0}],"share":0.0})",
         false},
        {R"({"rows": [{"rank": "99999999999"}, {"rank": ""}, {"id": true}], "share": []})",
         R"({"top":{},"rows":[{"id":"","rank":0},{"id":"","rank":0},{"id":"","rank":0}],"share":0.0})", false},
    };
    for (const auto& [answer, read, isWhole] : cases) {
        Json tree;
        ASSERT_TRUE(ParseJson(answer, tree));
        Board board;
        EXPECT_EQ(bool(ReadAnswer(tree, board)), isWhole) << answer;
        EXPECT_EQ(ToJson(board), read);
    }
}

}  // namespace
