namespace Mochuan.Client.Features.Play;

/// <summary>What the game-end controller shows. All texts come in the player's language.</summary>
public interface IQivGameEndView
{
    void InitUserInfoDetial(PlayerBlock left, PlayerBlock right, StoneColor ownColor);

    void ShowResultState(ResultState state);

    /// <summary>Who has won, and by what.</summary>
    void SetResultDesc(string text);

    /// <summary>What the game has changed for the user: his record, empty for nothing, and the coins he has won.</summary>
    void SetResultText(string record, long coins);

    void RefreshBoard(BoardShown board);

    /// <param name="owners">361 characters, row by row: 1 black's, 2 white's, 0 nobody's.</param>
    void ShowTrendPoints(string owners, int boardSize);

    /// <param name="againText">What the button for another game says; empty hides it.</param>
    /// <param name="canContinue">The opponent can be asked for another one.</param>
    void SetButtons(string againText, bool canContinue);

    /// <summary>The opponent has been asked for another game. He is not asked again, whatever he says.</summary>
    void DisableContinue();

    /// <summary>The user has a new grade: celebrates it.</summary>
    void OpenQivGameEndUpView(QivGameEndUpInfo info);
}
