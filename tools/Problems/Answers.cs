namespace Mochuan.Problems;

/// <summary>Works out the answers of a fight in which Black moves first and must win without a ko.</summary>
sealed class Answers
{
    const int MostBlackMoves = 7;

    readonly Fight fight;
    readonly bool blackAttacks;
    readonly Field field;
    readonly ulong target, rival;
    readonly int mostAnswers;
    readonly Solver strict, lenient;

    public Answers(Fight fight, bool blackAttacks, int mostPositions, bool captureIsFinal = false)
    {
        (this.fight, this.blackAttacks, field) = (fight, blackAttacks, new(fight));
        mostAnswers = fight.IsRace ? 3 : 2;
        captureIsFinal |= fight.IsRace;
        (target, rival) = (field.Pack(fight.Target), field.Pack(fight.Rival));
        (strict, lenient) = (new(field, target, !blackAttacks, mostPositions, captureIsFinal), new(field, target, blackAttacks, mostPositions, captureIsFinal));
    }

    /// <summary>Null unless Black has exactly one right move and loses by playing elsewhere.</summary>
    public Candidate? Find()
    {
        var start = new Stones(field.Pack(fight.Start.Attacker), field.Pack(fight.Start.Defender));
        if (strict.AttackerWins(start, !blackAttacks) == blackAttacks || RightMoves(start, most: 1) is not [var key] || Continue(key, 1) is not { } right)
            return null;
        var wrong = field.Moves(start, blackAttacks).Where(move => move.Point != key.Point).Select(move => Refute(move, key)).ToList();
        return wrong.Count < 2 || wrong.Contains(null) || strict.GaveUp || lenient.GaveUp ? null : new(fight, blackAttacks, right, wrong!);
    }

    bool BlackWins(Play move, bool black, Solver? solver = null) => (solver ?? strict).AttackerWinsAfter(move, black == blackAttacks) == blackAttacks;

    /// <summary>None where Black could take a ko: the search cannot say that this would be wrong.</summary>
    List<Play> RightMoves(Stones stones, int most)
    {
        var moves = field.Moves(stones, blackAttacks);
        return moves.Exists(move => move.IsKo) ? [] : [.. moves.Where(move => BlackWins(move, black: true)).Take(most + 1)];
    }

    Step Show(Play move, List<Step> next, string comment = "") => new(field.Unpack(move.Point), move, next, comment);

    /// <summary>A right move with White's best tries and every right answer to them. Null when it goes on too long.</summary>
    Step? Continue(Play move, int number)
    {
        var tries = (move.Taken & target) == 0 ? Tries(move.After) : [];
        if (tries.Count == 0)
            return Show(move, [], "正解");
        if (number == MostBlackMoves)
            return null;
        var replies = new List<Step>();
        foreach (var (reply, answers) in tries.Take(number == 1 ? 3 : 1))
        {
            var next = answers.ConvertAll(answer => Continue(answer, number + 1));
            if (!next.Contains(null))
                replies.Add(Show(reply, next!));
        }
        return replies.Count == 0 ? null : Show(move, [.. replies.Take(2)]);
    }

    /// <summary>White's moves that Black must answer, and with care; the hardest to answer first.</summary>
    List<(Play Reply, List<Play> Answers)> Tries(Stones stones) =>
    [
        .. from reply in field.Moves(stones, !blackAttacks)
           where !reply.IsKo && (reply.Taken & target) == 0 && strict.AttackerWins(reply.After, !blackAttacks) != blackAttacks
           let answers = RightMoves(reply.After, mostAnswers)
           where answers.Count > 0 && answers.Count <= mostAnswers
           orderby answers.Exists(answer => (answer.Taken & reply.Point) != 0), answers.Count
           select (reply, answers),
    ];

    /// <summary>A wrong move with White's answer: one that needs no ko if there is one, and then the point that Black missed.</summary>
    Step? Refute(Play move, Play key)
    {
        var isKo = BlackWins(move, black: true, lenient);
        var reply = field.Moves(move.After, !blackAttacks)
            .Where(reply => !reply.IsKo)
            .OrderByDescending(reply => (reply.Taken & rival) != 0)
            .ThenByDescending(reply => reply.Point == key.Point)
            .FirstOrDefault(reply => !BlackWins(reply, black: false, isKo ? strict : lenient));
        var why = isKo ? Candidate.KoComment : fight.IsRace ? "失败，吃不到白棋了。" : blackAttacks ? "失败，白棋活了。" : "失败，黑棋做不出两只眼。";
        return reply.Point == 0 ? null : Show(move, [Show(reply, [], why)]);
    }
}
