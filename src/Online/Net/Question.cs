using System.Runtime.CompilerServices;

namespace Mochuan.Online.Net;

/// <summary>A request on its way. Awaiting it gives its answer; when nothing was done and the user had clicked for it, he has read why by then.</summary>
public sealed class Question<T>(Awaited<Answer<T>> answer) : INotifyCompletion where T : class
{
    Func<T, string?> refusals = static _ => null;
    bool isWaitedFor;

    /// <summary>Nobody can be asked now.</summary>
    public static Question<T> Unheard(Component owner) => new(Task.FromResult(default(Answer<T>)).For(owner));

    public bool IsCompleted => answer.IsCompleted;

    /// <summary>The answer alone, for callers that say themselves what silence and a refusal mean.</summary>
    public Awaited<Answer<T>> Quietly() => answer;

    /// <summary>Names the texts for refusals; null or empty for one without a text of its own.</summary>
    public Question<T> Saying(Func<T, string?> texts)
    {
        refusals = texts;
        return this;
    }

    /// <summary>Tells the user also when a page or a timer has asked: he sees that it is under way, and waits for it.</summary>
    public Question<T> Aloud()
    {
        isWaitedFor = true;
        return this;
    }

    public Question<T> GetAwaiter() => this;

    public void OnCompleted(Action continuation) => answer.OnCompleted(continuation);

    public Answer<T> GetResult()
    {
        var result = answer.GetResult();
        if (result.Reply is null && (isWaitedFor || World.Current.IsAsked))
            IShell.Inst.TellFailure(result.Refusal is { } refusal ? StringHelper.Either(refusals(refusal), StrUtil.GetStr("操作异常，错误码：{0}", result.Code)) : null);
        return result;
    }
}
