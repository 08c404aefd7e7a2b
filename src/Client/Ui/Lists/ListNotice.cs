namespace Mochuan.Client.Ui;

/// <summary>Stands in the place of rows that are not there: they are on their way, there are none, or no answer came.</summary>
public sealed class ListNotice : Decorator, IAnswerPlace
{
    const int Nothing = 0, Loading = 1, Empty = 2, NoAnswer = 3;

    readonly Template notice = Template.Load("ui://CommonRes/ListNotice");

    public ListNotice()
    {
        Child = notice;
        // An empty list takes clicks, too.
        ZIndex = 1;
        notice.OnClick("retry", () => Retry?.Invoke());
    }

    /// <summary>The user wants to try again.</summary>
    public event Action? Retry;

    /// <summary>What an empty list says, in Simplified Chinese.</summary>
    public string EmptyText
    {
        set => notice.Say("emptyText", StrUtil.GetStr(value));
    }

    public string EmptyIcon
    {
        set => notice.Child<Icon>("emptyIcon").Kind = value;
    }

    public void ShowLoading() => notice.Pages("state").Page = Loading;

    void IAnswerPlace.ShowAsking() => ShowLoading();

    /// <summary>The answer has come: with rows the notice goes away.</summary>
    public void ShowCount(int rows) => notice.Pages("state").Page = rows == 0 ? Empty : Nothing;

    public void ShowNoAnswer() => notice.Pages("state").Page = NoAnswer;

    public void Clear() => notice.Pages("state").Page = Nothing;
}
