using proto.game;

namespace Mochuan.Practice.Game;

/// <summary>A player's place in a room.</summary>
public sealed class Seat(Account account)
{
    public const int TakeBacks = 3, DrawOffers = 3, Counts = 3, Judges = 3;

    public Account Account { get; } = account;

    public long Uid => Account.Uid;

    public StoneColor Side { get; set; }

    /// <summary>The connection of a person; null while there is no connection, and for a house player.</summary>
    public Session? Session { get; set; }

    public HousePlayer? House { get; init; }

    public bool IsReady { get; set; }

    /// <summary>Has been welcomed in the game's chat.</summary>
    public bool IsGreeted { get; set; }

    /// <summary>The last line of the game's chat that was sent to this player.</summary>
    public long LastLine { get; set; }

    /// <summary>Plays in another room by now, or nowhere.</summary>
    public bool IsAway { get; set; }

    public bool IsOffline => House is null && Session is null;

    /// <summary>Could play another game in this room.</summary>
    public bool IsThere => !IsOffline && !IsAway;

    public double OfflineSecondsLeft { get; set; }

    public int TakeBacksLeft { get; set; }

    public int DrawOffersLeft { get; set; }

    /// <summary>How often this player may still ask the other to count.</summary>
    public int CountsLeft { get; set; }

    /// <summary>How often this player may still call the AI judge.</summary>
    public int JudgesLeft { get; set; }

    /// <summary>Before this move the player cannot claim the win again.</summary>
    public int NextClaim { get; set; }

    /// <summary>How many positions of this game were judged for the player, and one more once he knows the price.</summary>
    public int Estimates { get; set; }

    public string? EstimatedLast { get; set; }

    /// <summary>In the series that this room plays.</summary>
    public int GamesWon { get; set; }

    /// <summary>The latest move of this player that was played, as it was asked for. A pass has no point.</summary>
    public SetPieceRequest? LastMove { get; set; }

    /// <summary>Resets the seat for a new game.</summary>
    public void Begin(GameRule rule)
    {
        Side = Uid == rule.black_uid ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
        OfflineSecondsLeft = rule.offline_timeout_time ?? 0;
        TakeBacksLeft = TakeBacks;
        DrawOffersLeft = DrawOffers;
        CountsLeft = Counts;
        JudgesLeft = Judges;
        (LastMove, IsGreeted, LastLine) = (null, false, 0);
        (NextClaim, Estimates, EstimatedLast) = (0, 0, null);
        IsReady |= House is not null;
    }

    public void Push<T>(GoGameMessageID id, T message) where T : class, IExtensible =>
        Session?.Send(GameServer.Type, (int)id, message);

    /// <summary>The request repeats the last move, because its reply got lost.</summary>
    public bool HasPlayed(SetPieceRequest move) => LastMove is { } last
        && last.x == move.x && last.y == move.y && last.check_syn?.syn_seq_id == move.check_syn?.syn_seq_id;
}
