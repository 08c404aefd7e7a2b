namespace Mochuan.Client.Features.ChessBook;

/// <summary>The records tab: the user's own games, and the live, commented, professional and hand-recorded ones.</summary>
public sealed class NewChessBookListView : EventViewSceneBase
{
    public override string SceneName => SceneType.ChessBookListScene;

    public ChessListPanel Lists { get; private set; } = null!;

    /// <summary>The user's own lists are a screen; another user's are a window above what is shown.</summary>
    public static void ShowNewChessBookListView(User? user)
    {
        if (user is null || user.uid == UserInfoData.Inst.Self.uid)
            AppUIManager.Inst.CreatSceneUI(SceneType.ChessBookListScene);
        else
            AppUIManager.Inst.OpenFGUIByWindow(new OthersChessListView(user));
    }

    /// <summary>Leads back from the replay page to the lists that the record was opened from.</summary>
    public static void ShowAgain()
    {
        var other = NewChessBookListModel.Inst.user;
        if (other is not null)
            AppUIManager.Inst.CreatSceneUI(SceneType.MainScene);
        ShowNewChessBookListView(other);
    }

    protected override void Bind(Template root)
    {
        Lists = Object.Add(new ChessListPanel(
            root, UserInfoData.Inst.Self, [ClickType.myzhannei, ClickType.zhibo, ClickType.jieshuo, ClickType.zhiye, ClickType.Recorded]));
        if (AppData.Inst.ThisVersionInReview)
            root.Child<RadioButton>("tab2").Content = StrUtil.GetStr("大赛");
        root.OnClick("recordChessbtn", Entrances.Open.Recorder);
        root.OnClick("stratRecord", () => AppUIManager.Inst.OpenFGUIByWindow(new StartChessBookPanel()));
        Lists.TabClickHandler(ClickType.myzhannei);
    }

    /// <summary>Games may have been played while the screen was hidden.</summary>
    protected override void OnEnabled()
    {
        NewChessBookListModel.Inst.user = null;
        Lists.Controller.Reload();
    }
}
