using Mochuan.Client.App;
using Mochuan.Client.Features.FlyCutter;
using Mochuan.Client.Features.Play;
using Mochuan.Client.Ui.Board;
using proto.game;

namespace Mochuan.Gallery;

/// <summary>The fly-cutter fields, and what a fly-cutter game adds to the play screen.</summary>
static class FlyCutterSamples
{
    const string Opening = """
        ...........
        ....OX.....
        ....OX.X...
        ..O..X...X.
        ........O..
        .OOX.X.....
        ......XXX..
        .....XOO...
        ..O..X..O..
        ......O....
        ...........
        """;

    public static readonly Dictionary<string, Action> ByName = new()
    {
        ["fly-cutter"] = ShowFields,
        ["fly-cutter-cards"] = () => ItemMgrController.ShowItemMgr(2, 5000),
        ["fly-cutter-show-amount"] = () => ShowFlyView.ShowView(ShowFlyAniType.Free, 4),
        ["fly-cutter-show-coins"] = () => ShowFlyView.ShowView(ShowFlyAniType.Win2000),
        ["fly-cutter-show-blade"] = () => ShowFlyView.ShowView(ShowFlyAniType.Right),
        ["fly-cutter-grade-up"] = () => AppUIManager.Inst.OpenFGUIByWindow(
            new QivGameEndUpView(new("听松", "ui://CommonRes/avatar_1", 0, false) { FlyTitle = StrUtil.GetStr("刀圣"), FlyImage = "ui://CommonRes/knifeGoden" })),
        ["fly-cutter-multiple"] = () => ShowGame(overlay =>
        {
            overlay.ShowFlyDouble([2, 4], stake: 5000, isWaiting: false);
            overlay.SetFlyDoubleTime(8);
        }),
        ["fly-cutter-sickle"] = () => ShowGame(overlay =>
        {
            overlay.SetKnives(PlayerSide.Own, 2, FlyCutterStatus.FlyCutterTrigger);
            overlay.Notices.ShowKnife(new() { set_piece_num = KnifeNotices.SickleMoves }, isBlack: false, hasSound: false);
        }),
    };

    static void ShowFields()
    {
        var self = UserInfoData.Inst.Self;
        (self.userName, self.avatar_url, self.qivMoney, self.diamond) = ("听松", "ui://CommonRes/avatar_1", 28_000, 128);
        SceneMgr.Inst.Show(SceneType.ZodereChooseScene);
    }

    static void ShowGame(Action<FlyCutterOverlay> change) => GameSamples.Show(view =>
    {
        view.RefreshBoard(GameSamples.Position(Opening, lastRow: 3, lastCol: 9));
        view.FlyCutter.ShowFlyCutterScoreBoard(true);
        foreach (var side in (PlayerSide[])[PlayerSide.Own, PlayerSide.Opponent])
        {
            view.FlyCutter.SetKnives(side, 3, FlyCutterStatus.FlyCutterNormal);
            view.FlyCutter.SetUserFlyDouble(side, 2);
        }
        change(view.FlyCutter);
    });
}
