namespace Mochuan.Client.Features.Lad;

/// <summary>Keeps the problem that the signed-in user is making on the device, until it is published or given up.</summary>
static class LADDraft
{
    static string Key => $"LADDraft{UserInfoData.Inst.Self.uid}";

    public static bool Exists => Preferences.Has(Key);

    static Preferences Preferences => World.Current.Preferences;

    public static void Store(LADRoom problem)
    {
        if (problem.GetChessData().setPiece.initBranch.empty)
            Clear();
        else
            Preferences.SetText(Key, CSGF.LadToString(problem.GetChessData(), problem.gameInfo));
    }

    /// <summary>Null where no stone has been set up.</summary>
    public static LADRoom? Restore()
    {
        if (!Exists)
            return null;
        var problem = ProblemText.Read(Preferences.GetText(Key), crops: false);
        if (problem?.GetAllPath().Count == 0)
            problem.gameInfo.Sente = StoneColor.SC_NONE;
        return problem;
    }

    public static void Clear() => Preferences.Delete(Key);
}
