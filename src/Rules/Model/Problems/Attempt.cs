namespace Mochuan.Rules.Model;

/// <summary>What the server is told that the user did with a problem.</summary>
public enum Attempt
{
    Wrong = 0,
    Solved = 1,

    /// <summary>A move that did not end the problem, or studying it.</summary>
    Tried = 2,
    AnswerSeen = 3,
}
