namespace Mochuan.Problems;

/// <summary>Works out the answers of a fight in which Black moves first and must win without a ko.</summary>
sealed class Answers(Fight fight, bool blackAttacks)
{
    const int MostBlackMoves = 5;

    readonly Solver strict = new(fight, attackerWinsKo: !blackAttacks), lenient = new(fight, attackerWinsKo: blackAttacks);

    /// <summary>Null unless Black has exactly one right move and loses by playing elsewhere.</summary>
    public Candidate? Find()
    {
        if (BlackWins(fight.Start, blackMoves: false) || RightMoves(fight.Start) is not [var key] || Continue(key, 1) is not { } right)
            return null;
        var wrong = fight.Moves(fight.Start, blackAttacks).Where(move => move.Point != key.Point).Select(move => Refute(move, key)).ToList();
        return wrong.Count < 2 || wrong.Contains(null) || strict.GaveUp || lenient.GaveUp ? null : new(fight, blackAttacks, right, wrong!);
    }

    bool BlackWins(Position position, bool blackMoves, Solver? solver = null) =>
        (solver ?? strict).AttackerWins(position, blackMoves == blackAttacks) == blackAttacks;

    /// <summary>None where Black could take a ko: the search cannot say that this would be wrong.</summary>
    List<Move> RightMoves(Position position)
    {
        var moves = fight.Moves(position, blackAttacks);
        return moves.Exists(move => move.IsKo) ? [] : moves.FindAll(move => BlackWins(move.After, blackMoves: false));
    }

    /// <summary>A right move with White's best tries and every right answer to them. Null when it goes on too long.</summary>
    Step? Continue(Move move, int number)
    {
        var tries = move.After.Defender.Meets(fight.Target) ? Tries(move.After) : [];
        if (tries.Count == 0)
            return new(move, [], "正解");
        if (number == MostBlackMoves)
            return null;
        var replies = new List<Step>();
        foreach (var (reply, answers) in tries.Take(number == 1 ? 3 : 1))
        {
            var next = answers.ConvertAll(answer => Continue(answer, number + 1));
            if (!next.Contains(null))
                replies.Add(new(reply, next!));
        }
        return replies.Count == 0 ? null : new(move, [.. replies.Take(2)]);
    }

    /// <summary>White's moves that Black must answer, and with care; the hardest to answer first.</summary>
    List<(Move Reply, List<Move> Answers)> Tries(Position position) =>
    [
        .. from reply in fight.Moves(position, !blackAttacks)
           where !reply.IsKo && !BlackWins(reply.After, blackMoves: false)
           let answers = RightMoves(reply.After)
           where answers.Count > 0 && answers.Count <= (fight.IsRace ? 3 : 2)
           orderby answers.Exists(answer => answer.Taken.Meets(reply.Point)), answers.Count
           select (reply, answers),
    ];

    /// <summary>A wrong move with White's answer: one that needs no ko if there is one, and then the point that Black missed.</summary>
    Step? Refute(Move move, Move key)
    {
        var isKo = BlackWins(move.After, blackMoves: false, lenient);
        var reply = fight.Moves(move.After, !blackAttacks)
            .Where(reply => !reply.IsKo)
            .OrderByDescending(reply => fight.IsRace && reply.Taken.Meets(fight.Rival))
            .ThenByDescending(reply => reply.Point == key.Point)
            .FirstOrDefault(reply => !BlackWins(reply.After, blackMoves: true, isKo ? strict : lenient));
        var why = isKo ? Candidate.KoComment : fight.IsRace ? "失败，吃不到白棋了。" : blackAttacks ? "失败，白棋活了。" : "失败，黑棋做不出两只眼。";
        return reply is null ? null : new(move, [new(reply, [], why)]);
    }
}
