namespace Mochuan.Client.Ui;

/// <summary>How a game ended for somebody, as a seal in a row. Class "small" is for a run of results.</summary>
public sealed class ResultSeal : Label
{
    public enum Kind
    {
        Win,
        Loss,
        Draw,
    }

    public ResultSeal() => Classes.Add("result");

    public Kind Result
    {
        get;
        set
        {
            field = value;
            Classes.Set("win", value == Kind.Win);
            Classes.Set("draw", value == Kind.Draw);
            var word = value switch
            {
                Kind.Win => StrUtil.GetStr("胜"),
                Kind.Loss => StrUtil.GetStr("负"),
                _ => StrUtil.GetStr("和"),
            };
            // A seal has room for one letter.
            Content = word[..1];
        }
    }

    protected override Type StyleKeyOverride => typeof(Label);
}
