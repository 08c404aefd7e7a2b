using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.FlyCutter;

/// <summary>The knives of one game: when they come, and what is announced of them. Between the stones of a knife the other side is made to pass.</summary>
sealed class Knives(GameRule rule, IEnumerable<Knife> plan, IKnifeAudience? audience = null)
{
    public const int FirstMove = 11, LastMove = 50;

    static readonly StoneColor[] Sides = [StoneColor.SC_BLACK, StoneColor.SC_WHITE];

    /// <summary>In order. A knife stays here until its last stone is played.</summary>
    readonly List<Knife> left = [.. plan];

    /// <summary>Stones and passes that the players have chosen.</summary>
    int moves;
    int stonesToGo;

    /// <summary>All knives of the game, thrown or not.</summary>
    public IReadOnlyList<Knife> Plan { get; } = [.. plan];

    public bool AreUsedUp => left.Count == 0;

    /// <summary>With the next move the stretch begins in which knives come. One that comes at once announces itself.</summary>
    public bool BeginNext => moves == FirstMove - 1 && stonesToGo == 0;

    /// <summary>Gives both sides the same knives, each at a random place in a stretch of its own. The first move stays free: the game pauses before it.</summary>
    /// <param name="field">The double field and its like between friends have sickles only; null for a game on no field.</param>
    /// <param name="chance">Shuffles them.</param>
    public static List<Knife> Draw(int? field, Random chance)
    {
        var hasSicklesOnly = field == FlyCutterFieldIds.Double || InviteRule.FlyCutterModeOf(field ?? 0) == InviteMode.SickleBrawl;
        int[] stones = hasSicklesOnly ? [Knife.Sickle, Knife.Sickle, Knife.Sickle] : [Knife.FlyCutter, Knife.FlyCutter, Knife.Sickle];
        var knives = Sides.SelectMany(side => stones.Select(count => new Knife(0, side, count))).ToArray();
        chance.Shuffle(knives);
        var stretch = (LastMove - FirstMove + 1) / knives.Length;
        return [.. knives.Select((knife, index) => knife with { Move = FirstMove + index * stretch + 1 + chance.Next(stretch - knife.Stones - 1) })];
    }

    /// <summary>The knives of a recorded game: stones with only a pass between them.</summary>
    public static List<Knife> ThrownIn(Match match)
    {
        var line = GameLine.Of(match).Moves;
        List<Knife> knives = [];
        for (int index = 0, move = 1, stones; index < line.Count && move <= LastMove; index += 2 * stones - 1, move += stones)
        {
            stones = 1;
            while (move >= FirstMove && stones < Knife.Sickle && GoesOn(index + 2 * (stones - 1)))
                stones++;
            if (stones > 1)
                knives.Add(new Knife(move, line[index].Side, stones));
        }
        return knives;

        bool GoesOn(int index) => line.Skip(index).Take(3).ToList() is [{ IsPass: false }, { IsPass: true }, { IsPass: false }];
    }

    public void Describe(GameUserInfo player)
    {
        var side = (StoneColor)player.stone_color!;
        (player.fly_cutter_left_num, player.fly_cutter_status) = (CountOf(side), (int)StatusOf(side));
    }

    /// <summary>The knife that the other side gets after this side's next move, if that move ends the turn.</summary>
    public Knife? Following(StoneColor side) => stonesToGo == 0 ? Due(ChessUtil.GetOpponentStone(side), moves + 2) : null;

    /// <summary>A side has moved; true when it goes on. A pass gives up what is left of a knife.</summary>
    public bool Moved(StoneColor side, bool isPass)
    {
        var before = Array.ConvertAll(Sides, StatusOf);
        moves++;
        if (stonesToGo > 1 && !isPass)
        {
            stonesToGo--;
            audience?.Tell(GC_SET_PIECE_AGAIN_PROMPT_NOTIFY, new SetPieceAgainPromptNotify { uid = UidOf(side) });
            return true;
        }
        if (stonesToGo > 0)
        {
            left.RemoveAt(0);
            audience?.Tell(GC_FLY_CUTTER_LEFT_NUM_NOTIFY, new FlyCutterLeftNumNotify { uid = UidOf(side), left_num = CountOf(side) });
        }
        var next = Due(ChessUtil.GetOpponentStone(side), moves + 1);
        stonesToGo = next?.Stones ?? 0;
        foreach (var changed in Sides.Where((each, index) => StatusOf(each) != before[index]))
            audience?.Tell(GC_FLY_CUTTER_STATUS_CHANGE_NOTIFY,
                new FlyCutterStatusChangeNotify { uid = UidOf(changed), fly_cutter_status = (int)StatusOf(changed) });
        if (next is not null)
            audience?.Tell(GC_USE_FLY_CUTTER_PROMPT_NOTIFY,
                new UseFlyCutterPromptNotify { uid = UidOf(next.Side), set_piece_num = next.Stones, display_3_message = 1 });
        return false;
    }

    Knife? Due(StoneColor side, int move) => left is [var next, ..] && next.Side == side && next.Move <= move ? next : null;

    int CountOf(StoneColor side) => left.Count(knife => knife.Side == side);

    FlyCutterStatus StatusOf(StoneColor side) =>
        stonesToGo > 0 && left[0].Side == side ? FlyCutterStatus.FlyCutterTrigger
        : moves + 1 >= FirstMove && CountOf(side) > 0 ? FlyCutterStatus.FlyCutterNormal
        : FlyCutterStatus.FlyCutterGray;

    long? UidOf(StoneColor side) => side == StoneColor.SC_BLACK ? rule.black_uid : rule.white_uid;
}
