using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;

namespace Mochuan.Client.Ui;

/// <summary>The tab bar at the foot of the top-level screens. A screen's template names the screen's own tab: SelectIndex="1".</summary>
public sealed class UI_FSceneBottom : Decorator
{
    const int LADTab = 7;

    public static readonly StyledProperty<int> SelectIndexProperty = AvaloniaProperty.Register<UI_FSceneBottom, int>(nameof(SelectIndex), -1);

    static readonly (int Number, string Icon, string Caption, string Screen)[] Places =
    [
        (1, "home", "首页", SceneType.MainScene),
        (2, "record", "棋谱", SceneType.ChessBookListScene),
        (3, "ai", "澄弈", SceneType.OrlenScoreScene),
        (LADTab, "problems", "死活题", SceneType.LADScene),
        (5, "task", "任务", SceneType.TaskScene),
        (4, "shop", "商城", SceneType.QivShopScene),
    ];

    readonly Dictionary<int, Template> tabs = [];

    public UI_FSceneBottom()
    {
        var row = new UniformGrid { Rows = 1 };
        foreach (var (number, icon, caption, screen) in Places)
        {
            var tab = tabs[number] = Template.Load("ui://CommonRes/SceneTab");
            tab.Child<Icon>("icon").Kind = icon;
            tab.Child<TextBlock>("caption").Text = StrUtil.GetStr(caption);
            tab.OnClick("tab", () => Open(number, screen));
            row.Children.Add(tab);
        }
        Child = new Border { Classes = { "bottom-bar" }, Child = row };
        SetTip(LADTab, IsLADTip());
    }

    /// <summary>The number of the tab whose screen this is.</summary>
    public int SelectIndex
    {
        get => GetValue(SelectIndexProperty);
        set => SetValue(SelectIndexProperty, value);
    }

    static string LADTipKey => $"IsDayLADTip{UserInfoData.Inst.Self.uid}";

    static string Today => DateTime.Now.ToString("yyyy-MM-dd");

    /// <summary>Shows how many new things wait behind a tab; none hides the badge, and it never counts beyond 99.</summary>
    public void SetCount(int tab, int count)
    {
        if (!tabs.TryGetValue(tab, out var shown))
            return;
        shown.Child<Border>("numberGroup").IsVisible = count > 0;
        shown.Child<Label>("numberText").Content = $"{Math.Min(count, 99)}";
    }

    /// <summary>Marks a tab behind which something new waits.</summary>
    public void SetTip(int tab, bool isNew)
    {
        if (tabs.TryGetValue(tab, out var shown))
            shown.Child<Border>("Tip").IsVisible = isNew;
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == SelectIndexProperty)
            foreach (var (number, tab) in tabs)
                tab.Pages("current").Page = number == SelectIndex ? 1 : 0;
    }

    /// <summary>The problems ask for a visit once a day.</summary>
    static bool IsLADTip() => !World.Current.Preferences.GetText(LADTipKey).Contains(Today);

    void Open(int number, string screen)
    {
        if (number == LADTab)
        {
            World.Current.Preferences.SetText(LADTipKey, $"{UserInfoData.Inst.Self.uid},{Today},1");
            SetTip(LADTab, false);
        }
        if (SceneMgr.Inst.CurSceneName == screen)
            AppUIManager.Inst.ClearAddPanel();
        else
            AppUIManager.Inst.CreatSceneUI(screen);
    }
}
