/*
 * Turns a judged game into messages recorded in a live room, round by round. Follow is the way in:
 * it calls Discuss for the rounds not yet covered, which sends the win rate, rates the move just
 * played, sums up at intervals and concludes after the last move. A round is the number of moves
 * played, so round 0 is the start and round n looks back at line.Moves[n - 1]. Remarks, tags and
 * the conclusion go through RecordWorded as functions of the language; win rates and variations go
 * through Record.
 */
using proto.game;
using static proto.game.GoGameMessageID;

namespace Mochuan.Practice.Live;

/// <summary>Puts the engine's view of a game into its live room: the curve, remarks, variations, tags and a conclusion.</summary>
public sealed class Commentator(Broadcast room, PlayedGame game, Curve curve)
{
    const string Name = "澄弈", GlobalName = "Chengyi AI";
    const int TextComment = 1;

    const int MovesBetweenSummaries = 20;

    /// <summary>By how many points the engine's choice must beat its second one for a player to be praised for it.</summary>
    const double RightMoveMargin = 6, FineMoveMargin = 15;

    readonly GameLine line = curve.Game;
    /// <summary>
    /// nextRound is the first round not yet discussed. lastChoices begins at -1, which is no
    /// position, so that the choices at round 0 can still be shown.
    /// </summary>
    int nextRound, lastChoices = -1;

    /// <summary>Has no account, and so no profile to open.</summary>
    public static OperatorUserInfo Person => new() { nickname = Name, globalname = GlobalName, grade = HousePlayers.Bands.Last().Grade, gender = 0, occupation = 0 };

    /// <summary>Says what there is to say about the game up to this move.</summary>
    public void Follow(int moves)
    {
        // A round is discussed once and in order, however the calls come: after Follow(5),
        // Follow(8) covers 6 to 8 and Follow(3) does nothing. The bound on line.Moves.Count keeps
        // a larger number from reading past the game.
        while (nextRound <= Math.Min(moves, line.Moves.Count))
            Discuss(nextRound++);
    }

    /// <summary>The lines that the player to move can choose from. Clients read the notes, and tell from them which choice was played.</summary>
    void ShowChoices(int moves)
    {
        // Two bad moves in a row ask for the same position twice, after the first and before the
        // second. Remembering the latest position is enough, because rounds only go forward.
        if (lastChoices == moves)
            return;
        lastChoices = moves;
        foreach (var choice in curve.Candidates(moves))
        {
            // A variation's first stone is the move after the position, hence moves + 1.
            // next_stone is whoever would answer its last stone, so a choice's line must not be
            // empty. A rate of 0.523 and a lead of 1.5 are noted as 52.3% and +1.5.
            var branch = new proto.game.SetPieceBranch
            {
                start_round = moves + 1,
                next_stone = (int)ChessUtil.GetOpponentStone(choice.Line[^1].Side),
                desc = string.Create(CultureInfo.InvariantCulture,
                    $"orlen[{(choice.Move.Side == StoneColor.SC_BLACK ? "黑" : "白")}{choice.WinRate * 100:0.#}%|{choice.Lead:+0.#;-0.#;0}\u76EE]"),
            };
            branch.set_piece.AddRange(choice.Line.Select(move => new proto.game.SetPiece { x = move.X, y = move.Y, color = (proto.game.StoneColor)move.Side }));
            room.Record(GC_ADD_REF_BRANCH_NOTIFY, new AddRefBranchNotify { branch_type = SetPieceData.NormalBranch, set_piece_branch = branch });
        }
    }

    void Discuss(int round)
    {
        TellChances(round, Recommended(round));
        // Round 0 has no move to rate. A game without moves ends here too, before Conclude, which
        // needs at least one.
        if (round == 0)
            return;
        if (round == 1)
            Say(round, "欢迎观看。胜率、点评和变化图都来自澄弈的计算。");
        if (!line.Moves[round - 1].IsPass)
            Rate(round);
        if (round % MovesBetweenSummaries == 0)
        {
            // A positive BlackLead means that Black is ahead; -3.5 gives White and 3.5. The
            // wording for a close game has no placeholders, so the facts passed with it are
            // ignored.
            var standing = curve.Standings[round];
            var leader = standing.BlackLead > 0 ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
            Say(round, standing.IsClose ? "目前双方形势接近。" : "目前{0}领先约{1}子，胜率{2}%。",
                SideName(leader), Math.Abs(standing.BlackLead), Number(standing.Rate(leader) * 100));
        }
        if (round == line.Moves.Count)
            Conclude();
    }

    Candidate? Recommended(int round) => curve.Candidates(round) is [var best, ..] ? best : null;

    void TellChances(int round, Candidate? recommended)
    {
        var standing = curve.Standings[round];
        // The rate is sent in ten-thousandths, 0.5234 as 5234. The thresholds are those that Rate
        // measures losses against, in percent. The colour is that of the move really played next,
        // or line.ToMove after the last one.
        var chances = new UpdateOrlenWinRateNotify
        {
            round = round,
            black_win_rate = (int)Math.Round(standing.BlackRate * 10_000),
            score = Number(standing.BlackLead),
            first_pos_color = (int)(round < line.Moves.Count ? line.Moves[round].Side : line.ToMove),
            you_xiu_percent_threshold = MoveGrade.ExcellentLoss,
            liang_hao_percent_threshold = MoveGrade.GoodLoss,
            bu_jia_percent_threshold = MoveGrade.PoorLoss,
        };
        chances.orlen_recommends.AddRange((recommended?.Line ?? []).Select(move =>
            new OrlenRecommendPos { x = move.X, y = move.Y, color = (proto.game.StoneColor)move.Side, flag = StoneMoveFlag.E_NOMAL_MOVE }));
        room.Record(GC_UPDATE_ORLEN_WIN_RATE, chances);
    }

    void Rate(int round)
    {
        // The move of this round has index round - 1, as have the candidates and the loss of the
        // position it was chosen in. The loss is turned into percent, the scale of MoveGrade.
        var (move, candidates, lost) = (line.Moves[round - 1], curve.Candidates(round - 1), curve.RateLost(round - 1) * 100);
        // A loss above GoodLoss is blamed on the player only if the engine's first choice was
        // another move; otherwise the change is merely told. Praise needs a small loss, the first
        // choice and a margin of 6 points over the second: 8 earns the lower tag, 16 the higher.
        // Other moves get no remark.
        if (lost > MoveGrade.GoodLoss && candidates is [var better, ..] && better.Move != move)
        {
            Tag(round, lost > MoveGrade.PoorLoss ? "恶手" : "疑问手", TagType.TAG_TYPE_BAD);
            Say(round, "{0}这一手胜率下降{1}%，下在{2}更好。", SideName(move.Side), Number(lost), PointName(better.Move));
            ShowChoices(round - 1);
            ShowChoices(round);
        }
        else if (lost > MoveGrade.GoodLoss)
        {
            // The engine would have played the same, so the move is not blamed.
            Say(round, "形势在这里变了：{0}的胜率下降{1}%。", SideName(move.Side), Number(lost));
            ShowChoices(round);
        }
        else if (lost <= MoveGrade.ExcellentLoss && candidates is [var best, var second, ..] && best.Move == move
            && best.Lead - second.Lead is >= RightMoveMargin and var margin)
        {
            var isFine = margin >= FineMoveMargin;
            Tag(round, isFine ? "妙手" : "正着", isFine ? TagType.TAG_TYPE_GOOD : TagType.TAG_TYPE_POSITIVE);
            Say(round, "{0}下出了首选，比其他下法好约{1}子。", SideName(move.Side), margin);
            ShowChoices(round - 1);
        }
    }

    void Conclude()
    {
        // MaxBy takes the first of equal losses and gives an index, so worst + 1 is the move's
        // number, with passes counted.
        var worst = Enumerable.Range(0, line.Moves.Count).MaxBy(curve.RateLost);
        string[] facts =
        [
            $"{line.Moves.Count(move => !move.IsPass)}", SideName((StoneColor)game.Winner),
            $"{worst + 1}", SideName(line.Moves[worst].Side), Number(curve.RateLost(worst) * 100),
        ];
        room.RecordWorded(GC_ADD_CONCLUSION_NOTIFY, language => new AddConclusionNotify
        {
            content = Word(language, "全局共{0}手，{1}获胜。形势变化最大的是第{2}手：{3}的胜率下降了{4}%。", facts),
        });
    }

    void Tag(int round, string name, TagType type) => room.RecordWorded(GC_ADD_TAG_NOTIFY, language =>
        new AddTagNotify { round = round, tag_name = language.Translate(name), tag_type = (int)type, level = 1, man_set = type != TagType.TAG_TYPE_POSITIVE });

    void Say(int round, string text, params object[] facts) => room.RecordWorded(GC_ADD_COMMENT_NOTIFY, language => new AddCommentNotify
    {
        round = round,
        set_piece_type = 0,
        rich_comment = new() { type = TextComment, text_comment = Word(language, text, facts) },
    });

    /// <param name="facts">Texts, and leads in points.</param>
    static string Word(UserLanguage language, string text, params object[] facts)
    {
        // A fact must be a string or a double; an int would fail in the cast. Doubles are taken
        // for leads and converted for the language, so percentages and counts have to come as
        // text.
        var words = facts.Select(fact => fact is double lead ? Number(language.Lead(lead)) : language.Translate((string)fact));
        return string.Format(CultureInfo.InvariantCulture, language.Translate(text), [.. words]);
    }

    static string SideName(StoneColor side) => side == StoneColor.SC_BLACK ? "黑棋" : "白棋";

    /// <summary>
    /// X 3 and Y 15 give D16. The letters run on without a gap, so X 8 is I.
    /// </summary>
    static string PointName(Move move) => $"{(char)('A' + move.X)}{move.Y + 1}";

    static string Number(double value) => value.ToString("0.#", CultureInfo.InvariantCulture);
}
