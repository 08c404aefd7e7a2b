namespace Mochuan.Client.Ui.Board;

/// <summary>A service's answer to the question who owns what.</summary>
public interface IJudgement
{
    /// <summary>What to tell the user where there is no judgement; null where there is one.</summary>
    string? Failure { get; }

    /// <summary>The owner of each point, 19 to a row on any board: 1 black, 2 white.</summary>
    string JudgeResultString { get; }

    JudgementForm Form(string whiteName, string blackName);
}
