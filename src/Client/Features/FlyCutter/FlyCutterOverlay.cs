using proto.game;

namespace Mochuan.Client.Features.FlyCutter;

/// <summary>What a fly-cutter game adds to the play screen: each side's knives and multiple, and the choice of the multiple.</summary>
public sealed class FlyCutterOverlay(Template screen) : Component
{
    const int Buttons = 4;
    const double Rise = 480;

    readonly Template blades = screen.Child<Template>("Blades"), choice = screen.Child<Template>("FlyDouble");

    public KnifeNotices Notices { get; private set; } = null!;

    /// <summary>The user has chosen this multiple.</summary>
    public event Action<int>? Chosen;

    public void ShowFlyCutterScoreBoard(bool isShown) => screen.Child<Panel>("Head").Classes.Set("knives", isShown);

    public void SetKnives(PlayerSide side, int left, FlyCutterStatus status)
    {
        blades.Child<IconText>(Prefix(side) + "Score").Text = $"{left}";
        var looks = blades.Child<Label>(Prefix(side) + "Knives").Classes;
        looks.Set("river", status == FlyCutterStatus.FlyCutterNormal);
        looks.Set("seal", status == FlyCutterStatus.FlyCutterTrigger);
    }

    /// <param name="odds">0 or less while none is chosen.</param>
    public void SetUserFlyDouble(PlayerSide side, int odds)
    {
        var badge = blades.Child<Label>(Prefix(side) + "DoubleIcon");
        (badge.Content, badge.IsVisible) = ($"×{odds}", odds > 0);
    }

    /// <param name="offered">The multiples besides 1; none closes the choice.</param>
    /// <param name="stake">What the game is about before it is multiplied, in coins.</param>
    /// <param name="isWaiting">The user has chosen, the opponent has not.</param>
    public void ShowFlyDouble(IReadOnlyList<int> offered, long stake, bool isWaiting)
    {
        choice.IsVisible = offered.Count > 0;
        choice.Pages("FlyDoubleWait").Page = isWaiting ? 1 : 0;
        int[] odds = [1, .. offered];
        for (var index = 0; index < Buttons; index++)
        {
            var (button, times) = (choice.Child<Button>($"FlyDouble{index + 1}"), odds.ElementAtOrDefault(index));
            button.IsVisible = index < odds.Length;
            choice.Say($"Odds{index + 1}", $"×{times}");
            var coins = choice.Child<IconText>($"Stake{index + 1}");
            (coins.Text, coins.IsVisible) = (StringHelper.FormatMoneyWithSuffix(stake * times), stake > 0);
            choice.OnClick(button.Name!, () => Chosen?.Invoke(times));
        }
    }

    public void SetFlyDoubleTime(int seconds) => choice.Say("FlyDoubleTime", StrUtil.GetStr("{0}S", seconds));

    /// <summary>The user's multiple rises from the board to his side.</summary>
    public void PlayFlyDoubleTrans() => Run(Flight.From(blades.Child<Label>("LeftDoubleIcon"), new(0, Rise)));

    protected override void OnCreated() => Notices = Object.Add(new KnifeNotices(screen.Child<Template>("Knives")));

    static string Prefix(PlayerSide side) => side == PlayerSide.Own ? "Left" : "Right";
}
