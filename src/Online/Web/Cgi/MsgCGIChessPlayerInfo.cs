namespace Mochuan.Online.Web;

/// <summary>A player as the account host describes one.</summary>
public sealed record MsgCGIChessPlayerInfo
{
    public long uid { get; init; }

    public int gender { get; init; }

    public int avatarid { get; init; }

    public string avatar_md5 { get; init; } = "";

    public string nickname { get; init; } = "";

    public string globalname { get; init; } = "";

    public int grade { get; init; }

    public int suregrade { get; init; }

    public int country { get; init; }

    public int occupation { get; init; }

    public int won { get; init; }

    public int lost { get; init; }

    /// <summary>The latest results: "+" for a win and "-" for a loss.</summary>
    public string last_perf { get; init; } = "";

    public int promotion_won { get; init; }

    public int promotion_lost { get; init; }

    public int friend_won { get; init; }

    public int friend_lost { get; init; }

    public int match_won { get; init; }

    public int match_lost { get; init; }

    /// <summary>The full name of a certified player.</summary>
    public string surename { get; init; } = "";

    /// <summary>-1 for none.</summary>
    public int mark { get; init; }

    /// <summary>The address of the picture that an outside account brings along.</summary>
    public string platalbum { get; init; } = "";

    public int clienttype { get; init; }

    public int ai { get; init; }
}
