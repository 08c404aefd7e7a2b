namespace Mochuan.Client.Features.Play;

/// <summary>The screen after a game: the result, the judged board, and the ways to the next game.</summary>
public sealed class QivGameEndView : EventViewSceneBase
{
    /// <summary>Results of more characters than this take a smaller type.</summary>
    const int LongText = 14;

    QivGameEndController controller = null!;
    RezovEvBoard board = null!;

    public override string SceneName => SceneType.GameEndScene;

    public QivGameEndController Controller => controller;

    public override void OnEscapeKeyBack() => controller.BackClick();

    public void ChessButtonClick() => controller.GetChessRecord().Forget();

    public void InitUserInfoDetial(PlayerBlock left, PlayerBlock right, StoneColor ownColor) => Root.ShowPlayers(left, right, ownColor);

    public void ShowResultState(ResultState state) => Root.Pages("GameResult").Page = (int)state;

    /// <summary>Who has won, and by what.</summary>
    public void SetResultDesc(string text)
    {
        Root.Child<TextBlock>("ResultDesc").Classes.Set("long", text.Length > LongText);
        Root.Say("ResultDesc", text);
    }

    /// <summary>What the game has changed for the user: his record, empty for nothing, and the coins he has won.</summary>
    public void SetResultText(string record, long coins)
    {
        Root.Say("ResultText", record);
        Root.Say("Coins", $"{coins:+0;-0}");
        Root.Pages("isQivMoney").Page = coins != 0 ? 1 : 0;
    }

    public void RefreshBoard(BoardShown shown) => board.Show(shown);

    /// <param name="owners">361 characters, row by row: 1 black's, 2 white's, 0 nobody's.</param>
    public void ShowTrendPoints(string owners, int boardSize) => board.ShowTrendPoints(owners, boardSize);

    /// <param name="againText">What the button for another game says; empty hides it.</param>
    /// <param name="canContinue">The opponent can be asked for another one.</param>
    public void SetButtons(string againText, bool canContinue)
    {
        Root.Child<Button>("AgainButton").Content = againText;
        Root.Child<Button>("AgainButton").IsVisible = againText.Length > 0;
        Root.Child<Button>("ContinueButton").Classes.Set("primary", againText.Length == 0);
        Root.Child<Button>("ContinueButton").IsVisible = canContinue;
    }

    /// <summary>The opponent has been asked for another game. He is not asked again, whatever he says.</summary>
    public void DisableContinue() => Root.Child<Button>("ContinueButton").IsEnabled = false;

    /// <summary>The user has a new grade: celebrates it.</summary>
    public void OpenQivGameEndUpView(QivGameEndUpInfo info) => AppUIManager.Inst.OpenFGUIByWindow(new QivGameEndUpView(info));

    protected override void Bind(Template root)
    {
        board = root.Child<RezovEvBoard>("MainBoard");
        GameResultData.Inst.Skins.ForEach(board.SetSkin);
        root.OnClick("BackBtn", () => controller.BackClick());
        root.OnClick("LeftAvatar", () => RoomProfiles.Open(UserInfoData.Inst.Self.uid));
        root.OnClick("RightAvatar", () => RoomProfiles.Open(PlayerMgr.Inst.OpponentUserInfo?.uid));
        root.OnClick("AgainButton", () => controller.SendAgainMatching());
        root.OnClick("ChessButton", ChessButtonClick);
        root.OnClick("ContinueButton", () => controller.XuZhanClick());
        Object.Add(new Shop.GameEndAdverts(root.Child<Button>("AdvSpace")));
        controller = Object.Add(new QivGameEndController(this));
    }
}
