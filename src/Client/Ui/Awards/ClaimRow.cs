namespace Mochuan.Client.Ui;

/// <summary>A task with its reward and one button: list.ShowRows(rows, ClaimRow.Address, ClaimRow.Show).</summary>
/// <param name="Icon">The kind of icon on its tile.</param>
/// <param name="Pressed">Goes to the task while it is open, claims the reward when that is ready.</param>
public sealed record ClaimRow(string Icon, string Title, string Reward, ClaimState State, Action Pressed)
{
    public const string Address = "ui://CommonRes/ClaimRow";

    /// <summary>The reward is AI points, not coins.</summary>
    public bool IsPoints { get; init; }

    /// <summary>For a reward that is neither coins nor AI points.</summary>
    public string? RewardIcon { get; init; }

    /// <summary>In small print behind the title.</summary>
    public string Note { get; init; } = "";

    /// <summary>What members get.</summary>
    public IReadOnlyList<string> Tags { get; init; } = [];

    /// <summary>In the place of the state's usual words on the button.</summary>
    public string? Caption { get; init; }

    public static void Show(Template row, ClaimRow task)
    {
        row.Pages("state").Page = (int)task.State;
        row.Child<Icon>("icon").Kind = task.Icon;
        row.Say("title", task.Title);
        row.Say("note", task.Note);
        var reward = row.Child<IconText>("reward");
        (reward.Kind, reward.Text) = (task.RewardIcon ?? (task.IsPoints ? "ai" : "coin"), task.Reward);
        reward.Classes.Set("river", task.IsPoints);
        reward.Classes.Set("brass", !task.IsPoints);
        var line = row.Child<WrapPanel>("rewards").Children;
        line.RemoveRange(1, line.Count - 1);
        line.AddRange(task.Tags.Select(tag => new Label { Classes = { "tag", "brass" }, Content = tag }));

        var button = row.Child<Button>("button");
        button.Classes.Set("ready", task.State == ClaimState.Ready);
        button.IsEnabled = task.State != ClaimState.Claimed;
        button.Content = task.Caption ?? task.State switch
        {
            ClaimState.Open => StrUtil.GetStr("去完成"),
            ClaimState.Ready => StrUtil.GetStr("领取"),
            _ => StrUtil.GetStr("已领取"),
        };
        row.OnClick("button", task.Pressed);
    }
}
