using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.LogicalTree;

namespace Mochuan.Client.Ui;

/// <summary>The tab bar at the foot of the top-level screens. A screen's template names the screen's own tab: SelectIndex="1".</summary>
public sealed class UI_FSceneBottom : Decorator
{
    public const int HomeTab = 1, RecordsTab = 2, AiTab = 3, ShopTab = 4, TaskTab = 5, LADTab = 7;

    readonly Dictionary<int, Template> tabs = [];

    public UI_FSceneBottom()
    {
        var row = new UniformGrid { Rows = 1 };
        foreach (var (number, icon, caption, open) in FeatureTable.Inst.Tabs)
        {
            var tab = tabs[number] = Template.Load("ui://CommonRes/SceneTab");
            tab.Name = $"tab{number}";
            tab.Child<Icon>("icon").Kind = icon;
            tab.SetGTextFieldText("caption", caption);
            tab.OnClick("tab", () =>
            {
                MarkAsSeen(number);
                open();
            });
            row.Children.Add(tab);
        }
        foreach (var tab in FeatureTable.Inst.Tabs)
        {
            tab.ShowDot?.Invoke(isNew => SetTip(tab.Number, isNew));
            if (tab.Count is not null)
                SetTaskStatusChange(tab.Count());
        }
        Child = new Border { Classes = { "bottom-bar" }, Child = row };
        SetLADTip();
    }

    /// <summary>The number of the tab whose screen this is. A tap does not move the mark: the screen that opens has its own bar.</summary>
    public int SelectIndex
    {
        get;
        set
        {
            field = value;
            foreach (var (number, tab) in tabs)
                tab.Pages("current").Page = number == value ? 1 : 0;
        }
    } = -1;

    /// <summary>The bars of all screens, also of those that wait behind the one that is shown.</summary>
    public static IEnumerable<UI_FSceneBottom> OnStage => AppUIManager.Inst.Stage?.GetLogicalDescendants().OfType<UI_FSceneBottom>() ?? [];

    static string LADTipKey => $"IsDayLADTip{UserInfoData.Inst.Self.uid}";

    static string VisitOfToday => $"{UserInfoData.Inst.Self.uid},{World.Current.Today:O},1";

    /// <summary>Shows how many awards of tasks can be claimed.</summary>
    public void SetTaskStatusChange(int count)
    {
        tabs[TaskTab].Child<Border>("numberGroup").IsVisible = count > 0;
        tabs[TaskTab].Child<Badge>("numberText").Count = count;
    }

    public void SetShopTip(bool isNew) => SetTip(ShopTab, isNew);

    /// <summary>The problems tab shows a reminder once a day.</summary>
    public void SetLADTip() => SetTip(LADTab, World.Current.Preferences.GetText(LADTipKey) != VisitOfToday);

    void SetTip(int tab, bool isNew) => tabs[tab].Child<Border>("Tip").IsVisible = isNew;

    void MarkAsSeen(int tab)
    {
        if (tab == LADTab)
            World.Current.Preferences.SetText(LADTipKey, VisitOfToday);
        SetTip(tab, false);
    }
}
