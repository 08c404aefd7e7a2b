namespace Mochuan.Rules.Model;

#pragma warning disable CS8981 // the name is fixed

/// <summary>The limits that clients and servers agree on.</summary>
public static class clientconstants
{
    /// <summary>In how many rooms a user may be at a time: anybody at most, one without a membership, a gold and a platinum member.</summary>
    public const int MAX_ROOM_NUM = 10, MAX_ROOM_NORMAL_USER = 4, MAX_ROOM_MEMBER_GOLD = 5, MAX_ROOM_MEMBER_WHITE_GOLD = 6;

    /// <summary>The most coins in one stake, and in one gift.</summary>
    public const int BET_AMOUNT_HARD_LIMIT = 10_000_000, MAX_GIVE_MONEY_PER = 10_000_000;

    /// <summary>How many draw offers, passes and take-backs a player has in a game.</summary>
    public const int MAX_DRAW_PER_GAME = 10, MAX_SKIP_PER_GAME = 3, MAX_RETRACT_PER_GAME = 3;

    /// <summary>Who has played fewer games is a beginner.</summary>
    public const int NEWBIE_GAMES = 5;

    /// <summary>How many messages a user may send in so many seconds, and how many variations.</summary>
    public const int LIMIT_CHAT_SECOND = 10, LIMIT_CHAT_TIMES = 3, LIMIT_BRANCH_SECOND = 45, LIMIT_BRANCH_TIMES = 3;

    /// <summary>The most emoticons in one message.</summary>
    public const int MAX_EXPRESSION_COUNT = 3;

    public const int MAX_NAV_CLIENT_COUNT = 3;
}
