using Mochuan.Practice.Guess;
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Live;

/// <summary>The arena's live room: one game after another, and who holds the ring. Without challengers it shows stored games of the holder.</summary>
public sealed class ArenaBroadcast(PracticeContext practice, RoomKey key, ArenaStore store) : Broadcast(practice, key)
{
    public const string Title = "擂台赛";

    const int ArenaGame = (int)PlayingType.E_PlayingType_Fly_Cutter_Challenge;

    /// <summary>The first game is under way when the service starts, and takes stakes for some minutes more.</summary>
    const int SecondsOfHeadStart = 108;

    const double SecondsForResult = 20;

    readonly Lazy<PlayedGame[]> program = new(() => [.. HouseGames.ReadFlyCutter(practice)]);
    Broadcast? shown;
    double? endedAt;

    public Account Holder => Practice.Accounts[store.Holder == 0 ? program.Value[0].Black : store.Holder];

    public bool IsHeldByUser => store.Holder != 0 && !Practice.Accounts[store.Holder].IsHouse;

    /// <summary>The holder's wins in a row.</summary>
    public int Wins => store.Wins;

    /// <summary>Counts the games shown here, from 1.</summary>
    public int GameNumber => store.Games;

    public override SupportableGame? Supportable => shown?.Supportable;

    public override IEnumerable<Account> Players => endedAt is null ? shown?.Players ?? [] : [];

    public override IEnumerable<GameCountdownNotify> Clocks => shown?.Clocks ?? [];

    /// <summary>Those who have played here know the room by the key of their game.</summary>
    public override bool IsNamedBy(RoomKey other) => base.IsNamedBy(other) || (other.server_id == GameServer.Id && store.HasPlayedIn(other));

    public override RoomSummary Summarize()
    {
        CatchUp();
        var game = shown!.Summarize();
        game.Rule.playing_type = ArenaGame;
        return game with { Title = Title, Champion = Holder.Uid };
    }

    public override void CatchUp()
    {
        shown?.CatchUp();
        if (shown is null || (Holder.IsHouse && Practice.World.Time - endedAt > SecondsForResult))
            ShowStoredGame();
    }

    /// <summary>A challenger's game takes the place of whatever is shown, once it begins.</summary>
    public void Expect(Broadcast game)
    {
        store.PlayIn(game.Key);
        Follow(game);
    }

    /// <summary>The games that may be next, whoever of the house wins the one that is on.</summary>
    internal IEnumerable<PlayedGame> Following => Array.Find(program.Value, game => game.Id == store.Shown.Id) is { } current
        ? new[] { current.Black, current.White }.Select(NextOf).Distinct()
        : [NextOf(Holder.Uid)];

    /// <summary>A game of the house that has stakes. It ends by the calendar, also when a challenger's game has taken its place here.</summary>
    internal Broadcast? HouseGame(RoomKey key)
    {
        CatchUp();
        return shown!.GameKey.IsSame(key) ? shown
            : program.Value.ElementAtOrDefault(key.room_id ?? -1) is { } game ? Replay(game, DateTimeOffset.FromUnixTimeSeconds(key.create_time ?? 0))
            : null;
    }

    public void ReturnRingToHouse() => store.GiveRing(holder: 0, wins: 0);

    /// <summary>The game that was on when the last service ended goes on, or has ended meanwhile.</summary>
    void ShowStoredGame()
    {
        if (shown is null && Array.Find(program.Value, game => game.Id == store.Shown.Id) is { } current)
        {
            Show(current, store.Shown.Begins);
            return;
        }
        // A house player who has won the ring from a user has no stored games to defend it with.
        if (!IsHeldByUser && GamesOf(Holder.Uid).Length == 0)
            ReturnRingToHouse();
        var (next, begins) = (NextOf(Holder.Uid), Practice.Now.AddSeconds(shown is null ? -SecondsOfHeadStart : 0));
        store.Begin(next.Id, begins);
        Show(next, begins);
    }

    void Show(PlayedGame game, DateTimeOffset begins)
    {
        var replay = Replay(game, begins);
        Follow(replay);
        replay.CatchUp();
    }

    ReplayBroadcast Replay(PlayedGame game, DateTimeOffset begins) => ReplayBroadcast.Of(Practice, Key, new(NewGames.Arena, game, begins),
        RoomKeys.Of(Key.server_type, Key.server_id, Array.IndexOf(program.Value, game), begins.ToUnixTimeSeconds()));

    PlayedGame[] GamesOf(long player) => Array.FindAll(program.Value, game => game.Black == player || game.White == player);

    /// <summary>After a restart any game is shown until the user who holds the ring plays the next.</summary>
    PlayedGame NextOf(long holder)
    {
        var games = GamesOf(holder) is { Length: > 0 } own ? own : program.Value;
        return games[GameNumber % games.Length];
    }

    void Follow(Broadcast game) => game.Recorded += (type, body) =>
    {
        if (type == GC_START_SET_PIECE_NOTIFY && game.LastNumber == 1)
            Begin(game, NetMessage.DecodeProto<StartSetPieceNotify>(body)!);
        else if (game != shown || (endedAt is not null && type != GC_SET_GAME_RESULT_NOTIFY))
            return;
        else if (type == GC_SET_GAME_END_NOTIFY)
            End(game, NetMessage.DecodeProto<SetGameEndNotify>(body)!);
        else
            Record(type, body);
    };

    void Begin(Broadcast game, StartSetPieceNotify start)
    {
        ForgetFramesIfUnwatched();
        (shown, endedAt) = (game, null);
        if (game is GameBroadcast played)
            store.Begin(played.Room.Id, Practice.Now);
        start.game_no = GameNumber;
        start.rule.playing_type = ArenaGame;
        (start.room_title_dynamic, start.champion_uid, start.champion_continous_win_count) = (Title, Holder.Uid, Wins);
        Record(GC_START_SET_PIECE_NOTIFY, start);
    }

    /// <summary>The winner holds the ring; a draw leaves it where it is.</summary>
    void End(Broadcast game, SetGameEndNotify end)
    {
        endedAt = Practice.World.Time;
        var rule = game.Summarize().Rule;
        if ((StoneColor?)end.winner switch { StoneColor.SC_BLACK => rule.black_uid, StoneColor.SC_WHITE => rule.white_uid, _ => null } is { } winner)
            store.GiveRing(winner, winner == Holder.Uid ? Wins + 1 : 1);
        store.End();
        (end.champion_uid, end.champion_continous_win_count) = (Holder.Uid, Wins);
        Record(GC_SET_GAME_END_NOTIFY, end);
    }
}
