#pragma once
// A condition as design data write it: comparisons of criteria paths with literals or other paths, joined by
// "&&" and "||" and grouped by parentheses.
//
//     LogicExpressionData condition("Match_GoalDelta >= 2 && (League_ID == 3 || IsCupMatch == True)");
//     if (condition.EvaluateExpression()) ...
//
// Spaces are ignored, even inside quotes.

#include "Code/Criteria/CriteriaData.h"
#include "platform/base/Enum.h"
#include "platform/base/EnumUtility.h"

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct LogicExpressionData {
    CLASS_ENUM(LogicalOperators, None = -1, GreaterOrEqual, Greater, Equal, NotEqual, SmallerOrEqual, Smaller)

    struct LogicStatement {
        // A calculation with several paths, in postfix order: operands first. If there is only one path, its
        // value is used, and numbers beside it are ignored.
        struct Step {
            enum Kind : char { Number, Path, Add = '+', Subtract = '-', Multiply = '*', Divide = '/' } kind;
            double number = 0;
        };
        struct Side {
            std::string text; // without quotes and parentheses
            std::vector<CriteriaData> paths;
            std::vector<Step> steps;

            CriteriaValue GetData(const CriteriaEnum::DataType& inType) const;
        };

        std::string expression;
        Side left;
        Side right;
        LogicalOperators logicOperator = LogicalOperators::None;

        // Throws if a value can't be found or compared.
        bool GetResult() const;
        static bool Evaluate(const CriteriaValue& inLeft, const CriteriaValue& inRight,
                             LogicalOperators inOperator);

        // The literal that the paths are compared with, as a number or a text.
        template <class T> T GetData() const {
            const Side& literal = left.paths.empty() && !left.text.empty() ? left : right;
            if (literal.text.empty()) throw std::logic_error("No literal in logic expression: " + expression);
            return GameUtility::ConvertStringToObject<T>(literal.text);
        }
    };

    LogicExpressionData() = default;
    // A text that can't be parsed is logged as an error, and evaluating it throws.
    explicit LogicExpressionData(std::string_view inText) { ParseExpression(inText); }
    void ParseExpression(std::string_view inText);

    // Evaluates every comparison, without short-circuiting. Throws if one of them does.
    bool EvaluateExpression() const;

    std::string originalExpression;
    std::vector<LogicStatement> logicStatements;

private:
    class Parser;
    enum class Connector : uint8_t { Statement, And, Or };

    // How the statements are connected, in the order of evaluation: operands first.
    std::vector<Connector> mConnectors;
};
