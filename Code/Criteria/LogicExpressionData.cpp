/*
 * Parses a condition into postfix order and evaluates it with stacks. A recursive parser, with a
 * method for each level of precedence, writes the comparisons to logicStatements and the order of
 * joining them to mConnectors; within a comparison, each side records its text, its paths and its
 * arithmetic steps. Evaluation follows the connectors, takes the statements in the order they were
 * written and asks the paths for current values each time. An empty mConnectors means that there
 * is nothing valid to evaluate.
 */
#include "Code/Criteria/LogicExpressionData.h"

#include "data/DebugUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <charconv>
#include <limits>

namespace {

using LogicStatement = LogicExpressionData::LogicStatement;
using Step = LogicStatement::Step;

// In the order of LogicalOperators. Of two with the same beginning, the longer one comes first.
constexpr std::string_view logicalOperatorsStrings[] = {">=", ">", "==", "!=", "<=", "<"};
// The deepest nesting of parentheses.
constexpr int maxDepth = 100;

}

// Parses a text without spaces from front to back.
class LogicExpressionData::Parser {
public:
    Parser(std::string_view inText, LogicExpressionData& outExpression)
        : mRest(inText), mExpression(outExpression) {}

    void ParseAll() {
        ParseAny();
        // Text that is left over is an error: in 1<Age<5, the statement ends after 1<Age and the
        // rest, <5, doesn't fit.
        if (!mRest.empty()) Fail();
    }

private:
    // Alternatives joined by "||".
    void ParseAny() {
        // Bounds the recursion. Groups and arithmetic parentheses share the counter and the
        // outermost call counts as 1, so 99 nested parentheses fit and the 100th fails.
        if (++mDepth > maxDepth) Fail();
        ParseEach();
        while (Take("||")) {
            ParseEach();
            mExpression.mConnectors.push_back(Connector::Or);
        }
        mDepth--;
    }

    // Called from ParseAny, so && binds tighter than ||. Age>1||Level>2&&Round>3 gives the
    // connectors Statement, Statement, Statement, And, Or.
    void ParseEach() {
        ParseStatement();
        while (Take("&&")) {
            ParseStatement();
            mExpression.mConnectors.push_back(Connector::And);
        }
    }

    void ParseStatement() {
        if (BeginsGroup()) {
            Take("(");
            ParseAny();
            Expect(")");
            return;
        }
        LogicStatement statement;
        std::string_view start = mRest;
        ParseSum(statement.left);
        for (size_t i = 0; i < std::size(logicalOperatorsStrings); i++) {
            if (!Take(logicalOperatorsStrings[i])) continue;
            statement.logicOperator = static_cast<LogicalOperators>(i);
            ParseSum(statement.right);
            break;
        }
        statement.expression = start.substr(0, start.size() - mRest.size());
        mExpression.logicStatements.push_back(std::move(statement));
        mExpression.mConnectors.push_back(Connector::Statement);
    }

    // A parenthesis encloses either comparisons (true) or part of a calculation (false).
    bool BeginsGroup() const {
        // Looks ahead for a comparison or logical operator before the matching parenthesis.
        // (Age>18) has one and is a group; in (Age+Level)*2>30 the parenthesis closes first, so it
        // belongs to a calculation. Operators within quotes don't count.
        if (!mRest.starts_with('(')) return false;
        int depth = 0;
        char quote = 0;
        for (char letter : mRest) {
            if (quote) {
                if (letter == quote) quote = 0;
            } else if (letter == '"' || letter == '\'') {
                quote = letter;
            } else if (letter == '(') {
                depth++;
            } else if (letter == ')') {
                if (--depth == 0) return false;
            } else if (std::string_view("<>=!&|").find(letter) != std::string_view::npos) {
                return true;
            }
        }
        return false;
    }

    // An operator is appended after both of its operands: Age-Level*2 gives Path, Path, Number,
    // Multiply, Subtract. Operators of the same rank apply from left to right.
    void ParseSum(LogicStatement::Side& outSide) {
        ParseProduct(outSide);
        while (mRest.starts_with('+') || mRest.starts_with('-')) {
            auto kind = TakeOperator(outSide);
            ParseProduct(outSide);
            outSide.steps.push_back({kind});
        }
    }

    void ParseProduct(LogicStatement::Side& outSide) {
        ParseOperand(outSide);
        while (mRest.starts_with('*') || mRest.starts_with('/')) {
            auto kind = TakeOperator(outSide);
            ParseOperand(outSide);
            outSide.steps.push_back({kind});
        }
    }

    void ParseOperand(LogicStatement::Side& outSide) {
        if (Take("(")) {
            if (++mDepth > maxDepth) Fail();
            ParseSum(outSide);
            Expect(")");
            mDepth--;
            return;
        }
        bool isLiteral = false;
        std::string_view operand = TakeOperand(isLiteral);
        outSide.text += operand;
        if (isLiteral) {
            // A literal that isn't a number is no error here. In Name=='abc' the right side has no
            // path, so only its text is used.
            auto number = Numbers::ParseDouble(operand);
            outSide.steps.push_back(
                {Step::Number, number.value_or(std::numeric_limits<double>::quiet_NaN())});
        } else {
            outSide.paths.push_back(CriteriaData::GetCriteriaData(operand).value());
            outSide.steps.push_back({Step::Path});
        }
    }

    std::string_view TakeOperand(bool& outIsLiteral) {
        outIsLiteral = true;
        for (std::string_view quote : {"\"", "'"}) {
            if (!Take(quote)) continue;
            size_t end = mRest.find(quote);
            if (end == 0 || end == std::string_view::npos) Fail();
            std::string_view text = TakeFront(end);
            Take(quote);
            return text;
        }
        size_t end = std::min(mRest.find_first_of("()+-*/<>=!&|\"'"), mRest.size());
        // Signs belong to a number: -1, 1e-5.
        double number = 0;
        auto parsed = std::from_chars(mRest.data(), mRest.data() + mRest.size(), number);
        auto numberLength = static_cast<size_t>(parsed.ptr - mRest.data());
        // The number has to reach the end of the word, or 5v5 would be cut after the first 5. It
        // may go further: for 1e-5, end is 2 but numberLength is 4.
        if (numberLength > 0 && numberLength >= end) return TakeFront(numberLength);
        if (end == 0) Fail();
        std::string_view word = TakeFront(end);
        // Any other word is taken for a path, so other texts need quotes.
        outIsLiteral = Text::EqualsIgnoringCase(word, "true") || Text::EqualsIgnoringCase(word, "false");
        return word;
    }

    Step::Kind TakeOperator(LogicStatement::Side& outSide) {
        outSide.text += mRest.front();
        // Works only while the operator kinds have their characters as values.
        return static_cast<Step::Kind>(TakeFront(1).front());
    }

    std::string_view TakeFront(size_t inLength) {
        std::string_view front = mRest.substr(0, inLength);
        mRest.remove_prefix(inLength);
        return front;
    }
    bool Take(std::string_view inWord) {
        if (!mRest.starts_with(inWord)) return false;
        mRest.remove_prefix(inWord.size());
        return true;
    }
    void Expect(std::string_view inWord) {
        if (!Take(inWord)) Fail();
    }
    [[noreturn]] void Fail() const {
        throw std::invalid_argument(mRest.empty() ? "The text ends too early"
                                                  : "This does not fit: " + std::string(mRest));
    }

    std::string_view mRest;
    LogicExpressionData& mExpression;
    int mDepth = 0;
};

void LogicExpressionData::ParseExpression(std::string_view inText) {
    originalExpression = inText;
    logicStatements.clear();
    mConnectors.clear();
    if (inText.empty()) return;
    std::string text = Text::Replace(inText, " ", "");
    try {
        Parser(text, *this).ParseAll();
    } catch (const std::invalid_argument& exception) {
        // Statements read before the error may remain in logicStatements. Clearing the connectors
        // is what marks the expression as invalid, so that EvaluateExpression throws.
        mConnectors.clear();
        Log::Error("Could not parse logic expression: " + originalExpression);
        Log::Error(exception.what());
    }
}

bool LogicExpressionData::EvaluateExpression() const {
    if (mConnectors.empty()) throw std::logic_error("Not a logic expression: " + originalExpression);
    std::vector<bool> results;
    auto statement = logicStatements.begin();
    // Each statement is evaluated even if an earlier one has decided the result, so a path that
    // throws on the right of || fails the whole expression. For Age>1||Level>2&&Round>3 with true,
    // false, true, And leaves true, false and Or then leaves true.
    for (Connector connector : mConnectors) {
        if (connector == Connector::Statement) {
            results.push_back((statement++)->GetResult());
            continue;
        }
        bool right = results.back();
        results.pop_back();
        results.back() = connector == Connector::And ? results.back() && right : results.back() || right;
    }
    return results.back();
}

bool LogicStatement::GetResult() const {
    // Tools evaluate conditions without a running game that could answer them.
    if (!DebugUtility::isPlaying && !DebugUtility::matchTestingRunning &&
        !DebugUtility::runningCriteriaInEditor)
        return false;
    // A literal gets its type from the other side: in 18<=Age the left has no path, so Age makes
    // 18 an int32_t. Two literals have no type and throw.
    const Side& typed = left.paths.empty() ? right : left;
    if (typed.paths.empty()) throw std::logic_error("No criteria data for logic expression: " + expression);
    const CriteriaEnum::DataType& type = typed.paths.front().GetDataType();
    return Evaluate(left.GetData(type), right.GetData(type), logicOperator);
}

CriteriaValue LogicStatement::Side::GetData(const CriteriaEnum::DataType& inType) const {
    if (paths.size() == 1) return paths.front().GetData();
    // The text is empty only on the right of a statement without an operator.
    if (paths.empty()) return text.empty() && !inType.isTruth ? CriteriaValue() : inType.fromText(text);

    // A stack of intermediate results. With Age 10 and Level 3, Age-Level*2 goes from 10, 3, 2 to
    // 10, 6 and then 4. The right operand is on top, which matters for subtraction and division.
    std::vector<double> numbers;
    auto path = paths.begin();
    for (const Step& step : steps) {
        if (step.kind == Step::Number) {
            numbers.push_back(step.number);
        } else if (step.kind == Step::Path) {
            std::string value = (path++)->ToString();
            numbers.push_back(GameUtility::ConvertStringToObject<double>(value));
        } else {
            double operand = numbers.back();
            numbers.pop_back();
            double& result = numbers.back();
            switch (step.kind) {
            case Step::Add:
                result += operand;
                break;
            case Step::Subtract:
                result -= operand;
                break;
            case Step::Multiply:
                result *= operand;
                break;
            default:
                result /= operand;
            }
        }
    }
    double result = numbers.back();
    // Whole results become int32_t, so that == can match them with integers: 10/5 gives the
    // int32_t 2, 10/4 the float 2.5. Infinity and NaN, as from a division by zero, stay float.
    bool isWhole = std::trunc(result) == result && std::abs(result) <= std::numeric_limits<int32_t>::max();
    if (isWhole) return static_cast<int32_t>(result);
    return static_cast<float>(result);
}

bool LogicStatement::Evaluate(const CriteriaValue& inLeft, const CriteriaValue& inRight,
                              LogicalOperators inOperator) {
    switch (inOperator) {
    case LogicalOperators::None:
        return false;
    case LogicalOperators::Equal:
        // None equals nothing, not even none. As none != none is false too, neither operator holds
        // for two missing values.
        return !inLeft.IsNone() && inLeft == inRight;
    case LogicalOperators::NotEqual:
        return inLeft != inRight;
    default:
        break;
    }
    // Unlike equality, ordering works across types. An object, or a text that is no number, makes
    // each of these comparisons false.
    auto left = inLeft.ToNumber(), right = inRight.ToNumber();
    if (!left || !right) return false;
    switch (inOperator) {
    case LogicalOperators::GreaterOrEqual:
        return *left >= *right;
    case LogicalOperators::Greater:
        return *left > *right;
    case LogicalOperators::SmallerOrEqual:
        return *left <= *right;
    default:
        return *left < *right;
    }
}
